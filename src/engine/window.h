#pragma once
// The window, and what it knows of the machine it stands on.
#include "engine/maths.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Window {
ivec2 size();  // of its picture, in pixels
struct Edges {
	float left = 0, top = 0, right = 0;
};
Edges hidden_edges();  // by the notch of a phone, in pixels

enum class Cursor { arrow, hand, text, wait, move, no };
void cursor(Cursor);

void copy(std::string_view text);  // to the clipboard
std::string clipboard();           // a page tells only what was copied in it; see typing below for the rest

// Typing. Event::text comes only between type() and stop_typing(). In a page a real text field, unseen, then lies over
// ours: it knows composition, the clipboard and the keyboards of phones. Phones open their keyboard only while the
// player taps such a field, so the page must know all of them before: text_fields(), whenever they change.
struct Field {
	vec2 from, size;  // pixels
};
void type(Field field);  // again when the field moves
void stop_typing();
void text_fields(std::vector<Field>);
float keyboard_height();  // how much of the window a phone's keyboard hides, in pixels; it is no resize
}

namespace Platform {
enum class Build { desktop, web, phone };  // phone: also a tablet
Build build();
bool handheld();                                        // a phone or tablet, also when it shows the page
float density();                                        // pixels for each unit of a plain screen
std::string language();                                 // "ko", "en", as the system or the browser has it
std::optional<std::string> variable(const char* name);  // of the environment
}
