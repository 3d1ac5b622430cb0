#pragma once
// What the player does, as events. Positions are pixels of the window's picture, counted from its top left corner.
#include "engine/maths.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Keys by their place on the keyboard, named as on an American one. Left and right Shift, Ctrl and Alt are one key each.
// clang-format off
enum class Key : uint16_t {
	none = 0,
	a = 4, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w, x, y, z,
	n1, n2, n3, n4, n5, n6, n7, n8, n9, n0,
	enter, escape, backspace, tab, space, minus, equal, left_bracket, right_bracket, backslash,
	semicolon = 51, apostrophe, grave, comma, period, slash, caps_lock,
	f1, f2, f3, f4, f5, f6, f7, f8, f9, f10, f11, f12,
	insert = 73, home, page_up, del, end, page_down, right, left, down, up,
	ctrl = 224, shift, alt,
};
// clang-format on

enum class MouseButton : uint8_t { left, middle, right };

// By place, not by what is printed on them: a is the lowest of the four, b the right one, x the left one.
// clang-format off
enum class PadButton : uint8_t {
	a, b, x, y, back, guide, start, left_stick, right_stick, left_shoulder, right_shoulder, up, down, left, right,
};
// clang-format on
enum class PadAxis : uint8_t { left_x, left_y, right_x, right_y, left_trigger, right_trigger };

struct Event {
	enum Kind : uint8_t {
		key_down,
		key_up,
		text,
		composition,  // not yet text: Korean, Chinese and Japanese take several keys
		mouse_down,
		mouse_up,
		mouse_move,
		wheel,
		touch_down,
		touch_up,
		touch_move,
		pad_connected,
		pad_disconnected,
		pad_down,
		pad_up,
		pad_move,
		focus_gained,
		focus_lost,
		shown,
		hidden,
		resized,
		back,  // the back button or gesture of a phone
		quit,  // the window's own close button; the program ends unless this is taken
	};
	Kind kind;
	std::string_view mark = {};  // who made up this event; real ones have none. A text that stays.

	Key key = Key::none;
	char letter = 0;      // what the key writes in the player's layout: for Ctrl+C and its like
	bool repeat = false;  // made by holding the key
	bool ctrl = false, shift = false, alt = false;  // held meanwhile; ctrl is also a Mac's command key

	std::string words = {};  // of text and composition
	int caret = 0;           // in the composition, in characters

	vec2 at{0}, moved{0};  // mouse and touch
	MouseButton button = MouseButton::left;
	int clicks = 1;           // 2 for a double click
	bool from_touch = false;  // a finger that nobody took, sent again as the left mouse button
	vec2 scroll{0};           // notches of the wheel, y away from the player; touchpads send parts of one
	int notches = 0;          // whole ones, for whatever goes on step by step
	int64_t finger = 0;

	int pad = 0;  // its number, new at each connection
	PadButton pad_button = PadButton::a;
	PadAxis axis = PadAxis::left_x;
	float value = 0;  // -1 to 1, right and down positive; triggers 0 to 1
};

// Where an event may be taken, in this order. What is taken goes no further.
// A finger that nobody took comes again as the left mouse button.
enum class Stage : uint8_t { gamepad, early, widgets, rest };

namespace Input {
// The mark of releases that nobody made: the player looked away, and the real ones went to another window.
inline constexpr std::string_view LOOKED_AWAY = "looked away";

bool down(Key);  // now; also when only made-up events say so
bool down(MouseButton);
vec2 pointer();
int fingers();  // on the glass, whoever has taken them

struct Pad {
	int number;
	std::string name;
};
const std::vector<Pad>& pads();    // connected now, the first first
std::string pad_name(int number);  // empty for one that is gone

// Sends a made-up event the whole way, at once or when this frame's work is done.
void send(Event);
void send_at_frame_end(Event);
}
