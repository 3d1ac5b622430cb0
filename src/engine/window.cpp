/*
 * Puts SDL's window calls, and a browser page's where there is one, behind free functions that
 * share a window handle, a typing flag and a cache of cursors. Text fields come in as pixels and
 * are divided by pixels_per_point() before SDL or the page gets them. What is typed into the
 * page's field is pushed into SDL's queue as events, so it can be read there like that of a
 * keyboard.
 */
#include "engine/window.h"

#include "engine/page_calls.h"
#include "engine/window_state.h"

#include "base/text.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <memory>

namespace Window {
SDL_Window* handle = nullptr;
static bool typing = false;
static std::string copied;

ivec2 size() {
	ivec2 pixels{0};
	if (handle) SDL_GL_GetDrawableSize(handle, &pixels.x, &pixels.y);
	return pixels;
}

vec2 pixels_per_point() {
	ivec2 points{0};
	if (handle) SDL_GetWindowSize(handle, &points.x, &points.y);
	// With no window, or an empty one, the scale is 1 instead of a division by zero. 2400 pixels
	// over 1200 points give 2.
	return points.x > 0 && points.y > 0 ? vec2(size()) / vec2(points) : vec2(1);
}

Edges hidden_edges() { return {float(page_edge(0)), float(page_edge(1)), float(page_edge(2))}; }

static std::array<SDL_Cursor*, 6> cursors{};

void cursor(Cursor wanted) {
	constexpr SDL_SystemCursor shapes[] = {SDL_SYSTEM_CURSOR_ARROW, SDL_SYSTEM_CURSOR_HAND, SDL_SYSTEM_CURSOR_IBEAM,
		SDL_SYSTEM_CURSOR_WAIT, SDL_SYSTEM_CURSOR_SIZEALL, SDL_SYSTEM_CURSOR_NO};
	// Made at first use and kept under the number of the enum, so shapes has to follow the order
	// of Cursor.
	SDL_Cursor*& made = cursors[size_t(wanted)];
	if (!made) made = SDL_CreateSystemCursor(shapes[size_t(wanted)]);
	if (made && SDL_GetCursor() != made) SDL_SetCursor(made);
}

void forget() {
	for (SDL_Cursor*& made: cursors)
		if (made) SDL_FreeCursor(std::exchange(made, nullptr));
	// The next type() has to start text input afresh for a new window.
	typing = false;
}

void copy(std::string_view text) {
	// A string_view need not end in a zero byte, which SDL's call relies on.
	copied = text;
	SDL_SetClipboardText(copied.c_str());
	page_copy(copied.c_str());
}

std::string clipboard() {
	const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
	return text ? text.get() : "";
}

void type(Field field) {
	const vec2 scale = pixels_per_point(), from = field.from / scale, extent = field.size / scale;
	const SDL_Rect place{int(from.x), int(from.y), int(extent.x), int(extent.y)};
	SDL_SetTextInputRect(&place);
	page_type(from.x, from.y, extent.x, extent.y);
#ifndef __EMSCRIPTEN__
	// Called again for a field that moves, type() only hands on the new place; input is started
	// once.
	if (!typing) SDL_StartTextInput();
#endif
	typing = true;
}

void stop_typing() {
	if (!std::exchange(typing, false)) return;
	SDL_StopTextInput();
	page_stop_typing();
}

void text_fields(std::vector<Field> fields) {
	const vec2 scale = pixels_per_point();
	for (Field& field: fields) {
		field.from /= scale;
		field.size /= scale;
	}
	// The page gets a pointer to the first float and the number of fields, so a Field has to be
	// four floats without padding.
	static_assert(sizeof(Field) == 4 * sizeof(float));
	page_text_fields(fields.empty() ? nullptr : &fields[0].from.x, int(fields.size()));
}

#ifdef __EMSCRIPTEN__
// The page's text field hands over what was typed; from here it goes the same way as on the desktop.
extern "C" {
EMSCRIPTEN_KEEPALIVE void page_typed() {
	const std::string text = Page::answer();
	// Cuts the text into pieces that fit the event's 32 bytes, the closing zero included, and only
	// between letters: 70 plain letters go as 31, 31 and 8.
	for (size_t from = 0, to = 0; from < text.size(); from = to) {
		SDL_Event event{};
		event.type = SDL_TEXTINPUT;  // carries a few letters only
		while (to < text.size() && Text::next(text, to) - from < sizeof event.text.text) to = Text::next(text, to);
		text.copy(event.text.text, to - from, from);
		SDL_PushEvent(&event);
	}
}
EMSCRIPTEN_KEEPALIVE void page_composed() {
	const std::string text = Page::answer();
	SDL_Event event{};
	event.type = SDL_TEXTEDITING_EXT;
	event.editExt.text = SDL_strdup(text.c_str());  // freed when it is read
	event.editExt.start = int(Text::length(text));
	SDL_PushEvent(&event);
}
}
#endif

float keyboard_height() { return float(page_keyboard_height()); }
}

namespace Platform {
Build build() {
#if defined(__EMSCRIPTEN__)
	return Build::web;
#elif defined(__ANDROID__) || defined(__IPHONEOS__)
	return Build::phone;
#else
	return Build::desktop;
#endif
}

bool handheld() { return build() == Build::phone || page_handheld(); }

float density() {
	if (build() == Build::web) return float(page_density());
	float dots_per_inch = 0;
	// Android counts 160 dots per inch as density 1, so 480 give 3. Coarser screens and a failed
	// query stay at 1.
	if (build() == Build::phone && SDL_GetDisplayDPI(0, &dots_per_inch, nullptr, nullptr) == 0)
		return std::max(1.f, dots_per_inch / 160);
	return 1;
}

std::string language() {
	std::string found;
	if (build() == Build::web) {
		page_language();
		found = Page::answer();
	} else {
		// SDL ends this list with an entry whose language is null, and the first may already be
		// that one.
		const std::unique_ptr<SDL_Locale, void (*)(void*)> locales(SDL_GetPreferredLocales(), SDL_free);
		if (locales && locales->language) found = locales->language;
	}
	// "pt-BR" and "pt_BR" both become "pt"; without a separator the whole text stays.
	return found.substr(0, found.find_first_of("-_"));
}

std::optional<std::string> variable(const char* name) {
	const char* found = std::getenv(name);
	return found ? std::optional<std::string>(found) : std::nullopt;
}
}
