// What the window system reports, in our own words.
#include "engine/events.h"

#include <SDL.h>

#include <algorithm>

namespace Input {
// Key shares SDL's scancode numbers, so most codes are simply cast. The right-hand modifiers and
// the keypad's Enter are folded into their main counterparts first, so that no other code has to
// ask for both. Numbers from 512 on lie beyond SDL's table and become none.
static Key key_of(SDL_Scancode code) {
	switch (code) {
	case SDL_SCANCODE_RCTRL: return Key::ctrl;
	case SDL_SCANCODE_RSHIFT: return Key::shift;
	case SDL_SCANCODE_RALT: return Key::alt;
	case SDL_SCANCODE_KP_ENTER: return Key::enter;
	default: return code < 512 ? Key(code) : Key::none;
	}
}
// These samples from the letters, digits, signs, function keys, arrows and modifiers hold up the
// cast in key_of(): if Key is numbered differently at one of them, the build stops here.
static_assert(
	int(Key::z) == SDL_SCANCODE_Z && int(Key::n0) == SDL_SCANCODE_0 && int(Key::backslash) == SDL_SCANCODE_BACKSLASH);
static_assert(
	int(Key::f12) == SDL_SCANCODE_F12 && int(Key::up) == SDL_SCANCODE_UP && int(Key::alt) == SDL_SCANCODE_LALT);
// Pad buttons and axes are cast by number too, in translate(), which also uses these two values as
// upper limits.
static_assert(int(PadButton::right) == SDL_CONTROLLER_BUTTON_DPAD_RIGHT);
static_assert(int(PadAxis::right_trigger) == SDL_CONTROLLER_AXIS_TRIGGERRIGHT);

static Event with_modifiers(Event event) {
	const int held = SDL_GetModState();
	// The Command or Windows key counts as ctrl. Either source is enough: SDL's modifier state or
	// our own record of keys that are down.
	event.ctrl = held & (KMOD_CTRL | KMOD_GUI) || down(Key::ctrl);
	event.shift = held & KMOD_SHIFT || down(Key::shift);
	event.alt = held & KMOD_ALT || down(Key::alt);
	return event;
}

static std::optional<Event> key_event(const SDL_KeyboardEvent& raw) {
	// The system's back key has no up and down: its press becomes one back event and its release
	// is dropped.
	if (raw.keysym.scancode == SDL_SCANCODE_AC_BACK) {
		if (raw.type == SDL_KEYUP) return std::nullopt;
		return Event{.kind = Event::back};
	}
	const Key key = key_of(raw.keysym.scancode);
	if (key == Key::none) return std::nullopt;
	Event event{.kind = raw.type == SDL_KEYDOWN ? Event::key_down : Event::key_up, .key = key};
	// The scancode names the place on the keyboard, the sym what the layout puts there: on a
	// German keyboard the key at SDL's Z place gives Key::z with the letter 'y'. Only printable
	// ASCII without the blank fits; for é, which is 233, the letter stays unset.
	if (raw.keysym.sym > 32 && raw.keysym.sym < 127) event.letter = char(raw.keysym.sym);
	event.repeat = raw.repeat;
	return with_modifiers(std::move(event));
}

static std::optional<Event> mouse_button(const SDL_MouseButtonEvent& raw, vec2 scale) {
	// SDL counts left, middle and right as 1 to 3, which become 0 to 2 below, so MouseButton has
	// to keep that order. The side buttons, 4 and 5, are dropped.
	if (raw.button < SDL_BUTTON_LEFT || raw.button > SDL_BUTTON_RIGHT) return std::nullopt;
	Event event{.kind = raw.type == SDL_MOUSEBUTTONDOWN ? Event::mouse_down : Event::mouse_up};
	event.at = vec2(raw.x, raw.y) * scale;
	event.button = MouseButton(raw.button - SDL_BUTTON_LEFT);
	event.clicks = std::max<int>(raw.clicks, 1);
	return with_modifiers(std::move(event));
}

static Event wheel(const SDL_MouseWheelEvent& raw) {
	Event event{.kind = Event::wheel, .at = pointer()};
	// Where the system scrolls "naturally", SDL marks the values as flipped; the sign turns them
	// back, so 2 becomes -2. A touchpad may report a fraction such as 0.25 in scroll while notches
	// is still 0.
	const float sign = raw.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
	event.scroll = vec2(raw.preciseX, raw.preciseY) * sign;
	event.notches = raw.y * int(sign);
	return with_modifiers(std::move(event));
}

static Event finger(Event::Kind kind, const SDL_TouchFingerEvent& raw, vec2 scale) {
	// Reported in parts of the window.
	vec2 window(1);
	// The window's size times scale brings the fractions into the units of mouse events: 0.5
	// across a window of 800 points at scale 2 gives 800. If the window is not found, the
	// fractions pass as they are.
	if (SDL_Window* touched = SDL_GetWindowFromID(raw.windowID)) {
		ivec2 points{0};
		SDL_GetWindowSize(touched, &points.x, &points.y);
		window = vec2(points) * scale;
	}
	return {.kind = kind,
		.at = vec2(raw.x, raw.y) * window,
		.moved = vec2(raw.dx, raw.dy) * window,
		.finger = raw.fingerId};
}

// A page knows the name that is on the pad; the system's table elsewhere tells the families apart better.
static std::string name_of(SDL_GameController* pad) {
#ifdef __EMSCRIPTEN__
	const char* name = SDL_JoystickName(SDL_GameControllerGetJoystick(pad));
	if (name && *name) return name;
#endif
	const char* known = SDL_GameControllerName(pad);
	// SDL may know no name, and a std::string must not be made from a null pointer.
	return known ? known : "";
}

static std::optional<Event> pad_connection(const SDL_ControllerDeviceEvent& raw) {
	// SDL uses "which" in two ways: on removal it is the pad's lasting instance number, on arrival
	// only a place in the current list of devices.
	if (raw.type == SDL_CONTROLLERDEVICEREMOVED) {
		if (SDL_GameController* pad = SDL_GameControllerFromInstanceID(raw.which)) SDL_GameControllerClose(pad);
		return Event{.kind = Event::pad_disconnected, .pad = raw.which};
	}
	SDL_GameController* pad = SDL_GameControllerOpen(raw.which);
	if (!pad) return std::nullopt;
	// The instance number is what button, axis and removal events carry later, so the connection
	// has to report this one and not raw.which.
	const int number = SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(pad));
	for (const Pad& known: pads())
		if (known.number == number) return std::nullopt;
	return Event{.kind = Event::pad_connected, .words = name_of(pad), .pad = number};
}

static std::optional<Event> window_event(const SDL_WindowEvent& raw) {
	switch (raw.event) {
	case SDL_WINDOWEVENT_FOCUS_GAINED: return Event{.kind = Event::focus_gained};
	case SDL_WINDOWEVENT_FOCUS_LOST: return Event{.kind = Event::focus_lost};
	case SDL_WINDOWEVENT_SHOWN:
	case SDL_WINDOWEVENT_RESTORED: return Event{.kind = Event::shown};
	case SDL_WINDOWEVENT_HIDDEN:
	case SDL_WINDOWEVENT_MINIMIZED: return Event{.kind = Event::hidden};
	// SDL sends this for every change of size, by the program or by the user.
	// SDL_WINDOWEVENT_RESIZED follows it for the user's changes and is left out, or those would be
	// reported twice.
	case SDL_WINDOWEVENT_SIZE_CHANGED: return Event{.kind = Event::resized};
	default: return std::nullopt;
	}
}

std::optional<Event> translate(const SDL_Event& raw, vec2 scale) {
	switch (raw.type) {
	case SDL_KEYDOWN:
	case SDL_KEYUP: return key_event(raw.key);
	case SDL_TEXTINPUT: return Event{.kind = Event::text, .words = raw.text.text};
	case SDL_TEXTEDITING: return Event{.kind = Event::composition, .words = raw.edit.text, .caret = raw.edit.start};
	case SDL_TEXTEDITING_EXT: {
		Event event{.kind = Event::composition, .words = raw.editExt.text, .caret = raw.editExt.start};
		// SDL hands over the memory of a long composition, so it is freed here, after the event
		// has been made from it. The same raw event must therefore not be translated twice.
		SDL_free(raw.editExt.text);
		return event;
	}
	case SDL_MOUSEBUTTONDOWN:
	case SDL_MOUSEBUTTONUP: return mouse_button(raw.button, scale);
	case SDL_MOUSEMOTION:
		return with_modifiers({.kind = Event::mouse_move,
			.at = vec2(raw.motion.x, raw.motion.y) * scale,
			.moved = vec2(raw.motion.xrel, raw.motion.yrel) * scale});
	case SDL_MOUSEWHEEL: return wheel(raw.wheel);
	case SDL_FINGERDOWN: return finger(Event::touch_down, raw.tfinger, scale);
	case SDL_FINGERUP: return finger(Event::touch_up, raw.tfinger, scale);
	case SDL_FINGERMOTION: return finger(Event::touch_move, raw.tfinger, scale);
	case SDL_CONTROLLERDEVICEADDED:
	case SDL_CONTROLLERDEVICEREMOVED: return pad_connection(raw.cdevice);
	case SDL_CONTROLLERBUTTONDOWN:
	case SDL_CONTROLLERBUTTONUP:
		// Paddles, touchpad and other extras are numbered after the last direction and have no
		// PadButton to be cast to.
		if (raw.cbutton.button > int(PadButton::right)) return std::nullopt;
		return Event{.kind = raw.type == SDL_CONTROLLERBUTTONDOWN ? Event::pad_down : Event::pad_up,
			.pad = raw.cbutton.which,
			.pad_button = PadButton(raw.cbutton.button)};
	case SDL_CONTROLLERAXISMOTION:
		if (raw.caxis.axis > int(PadAxis::right_trigger)) return std::nullopt;
		// The raw value runs from -32768 to 32767. Divided by 32767 the lowest would fall just
		// below -1, so it is held there; the highest gives exactly 1.
		return Event{.kind = Event::pad_move,
			.pad = raw.caxis.which,
			.axis = PadAxis(raw.caxis.axis),
			.value = std::max(float(raw.caxis.value) / 32767, -1.f)};
	case SDL_WINDOWEVENT: return window_event(raw.window);
	case SDL_QUIT: return Event{.kind = Event::quit};
	default: return std::nullopt;
	}
}
}
