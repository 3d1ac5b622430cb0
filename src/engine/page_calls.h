#pragma once
// What the page does for us: functions of web/page.js. Without a page they do nothing. Only src/engine includes this.
#ifdef __EMSCRIPTEN__
#include <emscripten.h>
#define PAGE(type, function) type function
#else
#define PAGE(type, function)                                                                                           \
	[[maybe_unused]] static inline type function { return type(); }                                                    \
	static_assert(true)
#endif

extern "C" {
PAGE(void, page_start());        // once there is something to show
PAGE(void, page_cannot_draw());  // instead
// Those marked * leave a text, which Page::answer() takes.
PAGE(void, page_origin());            // *
PAGE(int, page_query(const char*));   // *
PAGE(void, page_value(const char*));  // *
PAGE(void, page_language());          // *
PAGE(void, page_publish(const char*, const char*));
PAGE(void, page_call(const char*, const char*));
PAGE(void, page_offer(const char*, const char*, int));
PAGE(void, page_withdraw(const char*, const char*, int));
PAGE(void, page_keep_files());
PAGE(int, page_kept());    // as Files::Kept
PAGE(void, page_leave());  // to where the player came from

PAGE(void, page_fetch(int, const char*, const char*, const char*, const char*, double));
PAGE(void, page_open_socket(int, const char*));
PAGE(void, page_send(int, const char*));
PAGE(void, page_close_socket(int));

PAGE(int, page_open_sound(int));  // samples a second; false: the page has no quick way
PAGE(void, page_close_sound());

PAGE(int, page_hidden());  // behind another tab or window, or the page lets the game stand still
PAGE(int, page_handheld());
PAGE(double, page_density());
PAGE(double, page_edge(int));          // hidden by a notch, in pixels: left, top, right
PAGE(double, page_keyboard_height());  // in pixels
PAGE(void, page_copy(const char*));
PAGE(void, page_type(float, float, float, float));
PAGE(void, page_stop_typing());
PAGE(void, page_text_fields(const float*, int));  // x, y, width, height of each, in pixels
}
#undef PAGE

namespace Page {
std::string answer();
}
