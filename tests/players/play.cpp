#include "play.h"

#include <SDL.h>

#include <doctest/doctest.h>

#include <cmath>
#include <cstring>
#include <map>

static vec2 window_size() {
	ivec2 size{1};
	if (SDL_Window* window = SDL_GetWindowFromID(1)) SDL_GetWindowSize(window, &size.x, &size.y);
	return size;
}

static void push(SDL_Event event) {
	event.key.windowID = 1;
	SDL_PushEvent(&event);
}

struct Play::Pads {
	std::map<int, SDL_Joystick*> open;
};

Play::Play(App::Make make, ivec2 window) : pads(std::make_unique<Pads>()) {
	SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");  // a window without a display never has the focus
	ended = !App::open({"test", window}, std::move(make));
	CHECK(!ended);
}

Play::~Play() {
	while (!pads->open.empty()) unplug(pads->open.begin()->first);
	App::close();
}

void Play::frames(int count) {
	for (; count > 0 && !ended; --count) {
		ended = !App::step(1.0 / 60, false);
		if (watch && !ended) watch();
	}
}
void Play::seconds(double length) { frames(int(std::lround(length * 60))); }

bool Play::until(const std::function<bool()>& reached, double at_most) {
	for (double passed = 0; !reached(); passed += 1.0 / 60) {
		if (passed >= at_most || ended) return false;
		frames();
	}
	return true;
}

Picture Play::look() { return ended ? Picture() : App::picture(); }

// ---- keyboard
static void key(Uint32 type, Key which) {
	SDL_Event event{};
	event.type = type;
	event.key.state = type == SDL_KEYDOWN;
	event.key.keysym.scancode = SDL_Scancode(which);
	event.key.keysym.sym = SDL_GetKeyFromScancode(event.key.keysym.scancode);
	push(event);
}
void Play::press(Key which) {
	++presses;
	key(SDL_KEYDOWN, which);
}
void Play::release(Key which) { key(SDL_KEYUP, which); }
void Play::tap(Key which) {
	press(which);
	frames();
	release(which);
	frames();
}

void Play::type(std::string_view text) {
	while (!text.empty()) {
		size_t length = 1;
		while (length < text.size() && (text[length] & 0xC0) == 0x80) ++length;
		SDL_Event event{};
		event.type = SDL_TEXTINPUT;
		std::memcpy(event.text.text, text.data(), length);
		push(event);
		text.remove_prefix(length);
		frames();
	}
}

// ---- mouse
void Play::point(vec2 to) {
	SDL_Event event{};
	event.type = SDL_MOUSEMOTION;
	event.motion.x = int(to.x);
	event.motion.y = int(to.y);
	event.motion.xrel = int(to.x - pointer.x);
	event.motion.yrel = int(to.y - pointer.y);
	pointer = to;
	push(event);
}

static void mouse_button(Uint32 type, MouseButton which, vec2 at) {
	SDL_Event event{};
	event.type = type;
	event.button.button = Uint8(SDL_BUTTON_LEFT + int(which));
	event.button.clicks = 1;
	event.button.x = int(at.x);
	event.button.y = int(at.y);
	push(event);
}
void Play::press(MouseButton which) {
	++presses;
	mouse_button(SDL_MOUSEBUTTONDOWN, which, pointer);
}
void Play::release(MouseButton which) { mouse_button(SDL_MOUSEBUTTONUP, which, pointer); }
void Play::click(vec2 at, MouseButton which) {
	point(at);
	frames();
	press(which);
	frames();
	release(which);
	frames();
}

void Play::wheel(int notches) {
	SDL_Event event{};
	event.type = SDL_MOUSEWHEEL;
	event.wheel.y = notches;
	event.wheel.preciseY = float(notches);
	push(event);
}

// ---- fingers
static void finger_event(Uint32 type, int finger, vec2 from, vec2 to) {
	const vec2 at = to / window_size(), moved = (to - from) / window_size();
	SDL_Event event{};
	event.type = type;
	event.tfinger.fingerId = finger;
	event.tfinger.x = at.x;
	event.tfinger.y = at.y;
	event.tfinger.dx = moved.x;
	event.tfinger.dy = moved.y;
	event.tfinger.windowID = 1;
	SDL_PushEvent(&event);
}
void Play::touch(int finger, vec2 at) {
	++presses;
	finger_event(SDL_FINGERDOWN, finger, at, fingers[finger] = at);
}
void Play::drag(int finger, vec2 to) {
	const vec2 from = std::exchange(fingers[finger], to);
	finger_event(SDL_FINGERMOTION, finger, from, to);
}
void Play::lift(int finger) { finger_event(SDL_FINGERUP, finger, fingers[finger], fingers[finger]); }
void Play::tap(vec2 at) {
	touch(0, at);
	frames();
	lift(0);
	frames();
}

// ---- window
static void window_event(Uint8 what) {
	SDL_Event event{};
	event.type = SDL_WINDOWEVENT;
	event.window.event = what;
	push(event);
}
void Play::focus(bool on) { window_event(on ? SDL_WINDOWEVENT_FOCUS_GAINED : SDL_WINDOWEVENT_FOCUS_LOST); }
void Play::resize(ivec2 size) { SDL_SetWindowSize(SDL_GetWindowFromID(1), size.x, size.y); }
void Play::close_window() {
	SDL_Event event{};
	event.type = SDL_QUIT;
	push(event);
}

// ---- gamepads: the system's own kind without a device
int Play::plug_in(const char* name) {
	SDL_VirtualJoystickDesc pad{};
	pad.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION;
	pad.type = SDL_JOYSTICK_TYPE_GAMECONTROLLER;
	pad.naxes = SDL_CONTROLLER_AXIS_MAX;
	pad.nbuttons = SDL_CONTROLLER_BUTTON_MAX;
	pad.nhats = 1;
	pad.name = name;
	SDL_Joystick* joystick = SDL_JoystickOpen(SDL_JoystickAttachVirtualEx(&pad));
	CHECK(joystick);
	const int number = SDL_JoystickInstanceID(joystick);
	pads->open[number] = joystick;
	frames();  // the program takes it
	for (const PadAxis trigger: {PadAxis::left_trigger, PadAxis::right_trigger}) tilt(number, trigger, 0);
	frames();
	return number;
}

void Play::unplug(int pad) {
	SDL_JoystickClose(pads->open[pad]);
	pads->open.erase(pad);
	for (int index = 0; index < SDL_NumJoysticks(); ++index)
		if (SDL_JoystickGetDeviceInstanceID(index) == pad) SDL_JoystickDetachVirtual(index);
	frames();
}

// The system numbers buttons and axes as a known make does.
static void set_button(SDL_Joystick* joystick, PadButton which, bool down) {
	SDL_GameController* pad = SDL_GameControllerFromInstanceID(SDL_JoystickInstanceID(joystick));
	const auto place = SDL_GameControllerGetBindForButton(pad, SDL_GameControllerButton(which));
	const auto& hat = place.value.hat;
	if (place.bindType == SDL_CONTROLLER_BINDTYPE_HAT)
		SDL_JoystickSetVirtualHat(joystick, hat.hat, down ? Uint8(hat.hat_mask) : SDL_HAT_CENTERED);
	else SDL_JoystickSetVirtualButton(joystick, place.value.button, down);
}
void Play::press(int pad, PadButton button) {
	const bool step =
		button == PadButton::up || button == PadButton::down || button == PadButton::left || button == PadButton::right;
	if (!step) ++presses;
	set_button(pads->open[pad], button, true);
}
void Play::release(int pad, PadButton button) { set_button(pads->open[pad], button, false); }
void Play::tap(int pad, PadButton button) {
	press(pad, button);
	frames();
	release(pad, button);
	frames();
}
void Play::tilt(int pad, PadAxis axis, float value) {
	const bool trigger = axis >= PadAxis::left_trigger;  // at rest they lie at the lower end
	SDL_Joystick* joystick = pads->open[pad];
	SDL_GameController* controller = SDL_GameControllerFromInstanceID(SDL_JoystickInstanceID(joystick));
	const auto place = SDL_GameControllerGetBindForAxis(controller, SDL_GameControllerAxis(axis));
	SDL_JoystickSetVirtualAxis(joystick, place.value.axis, Sint16((trigger ? value * 2 - 1 : value) * 32767));
}
