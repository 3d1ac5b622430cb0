#include "engine/events.h"

#include <algorithm>
#include <bitset>
#include <optional>
#include <utility>

namespace Input {
static std::function<bool(Stage, const Event&)> program;
static std::bitset<512> keys;
static std::bitset<3> buttons;
static vec2 pointer_at{0};
static std::vector<Pad> connected;
static std::optional<int64_t> mouse_finger;  // the one that stands in for the mouse
static std::vector<int64_t> touching;
static std::vector<Event> later;

void open(std::function<bool(Stage, const Event&)> taker) { program = std::move(taker); }

void close() {
	program = nullptr;
	keys.reset();
	buttons.reset();
	pointer_at = vec2(0);
	connected.clear();
	later.clear();
	touching.clear();
	mouse_finger.reset();
}

bool down(Key key) { return keys[size_t(key)]; }
bool down(MouseButton button) { return buttons[size_t(button)]; }
vec2 pointer() { return pointer_at; }
int fingers() { return int(touching.size()); }
const std::vector<Pad>& pads() { return connected; }

std::string pad_name(int number) {
	for (const Pad& pad: connected)
		if (pad.number == number) return pad.name;
	return {};
}

static void note(const Event& event) {
	switch (event.kind) {
	case Event::key_down:
	case Event::key_up: keys[size_t(event.key)] = event.kind == Event::key_down; break;
	case Event::mouse_down:
	case Event::mouse_up: buttons[size_t(event.button)] = event.kind == Event::mouse_down; [[fallthrough]];
	case Event::mouse_move: pointer_at = event.at; break;
	case Event::touch_down:
	case Event::touch_up:
		std::erase(touching, event.finger);
		if (event.kind == Event::touch_down) touching.push_back(event.finger);
		break;
	case Event::focus_lost:  // nor does anybody tell when they are lifted
		touching.clear();
		mouse_finger.reset();
		break;
	case Event::pad_connected: connected.push_back({event.pad, event.words}); break;
	case Event::pad_disconnected:
		std::erase_if(connected, [&](const Pad& pad) { return pad.number == event.pad; });
		break;
	default: break;
	}
}

static bool offer(const Event& event) {
	for (const Stage stage: {Stage::gamepad, Stage::early, Stage::widgets, Stage::rest})
		if (program && program(stage, event)) return true;
	return false;
}

// The first finger that nobody took plays the mouse until it is lifted.
static void follow_finger(const Event& touch, bool taken) {
	Event mouse = touch;
	mouse.from_touch = true;
	if (touch.kind == Event::touch_down && !taken && !mouse_finger) {
		mouse_finger = touch.finger;
		mouse.kind = Event::mouse_down;
		send(mouse);
	} else if (touch.finger == mouse_finger && touch.kind == Event::touch_move && !taken) {
		mouse.kind = Event::mouse_move;
		send(mouse);
	} else if (touch.finger == mouse_finger && touch.kind == Event::touch_up) {
		mouse_finger.reset();
		mouse.kind = Event::mouse_up;
		send(mouse);
	}
}

// Whoever looks away lets go of everything: the releases would go to another window.
static void release_all() {
	for (size_t key = 0; key < keys.size(); ++key)
		if (keys[key]) send({.kind = Event::key_up, .mark = LOOKED_AWAY, .key = Key(key)});
	for (size_t button = 0; button < buttons.size(); ++button)
		if (buttons[button])
			send({.kind = Event::mouse_up, .mark = LOOKED_AWAY, .at = pointer_at, .button = MouseButton(button)});
}

void send(Event event) {
	if (event.kind == Event::focus_lost) release_all();
	note(event);
	const bool taken = offer(event);
	if (event.kind == Event::touch_down || event.kind == Event::touch_up || event.kind == Event::touch_move)
		follow_finger(event, taken);
}

void send_at_frame_end(Event event) { later.push_back(std::move(event)); }

void end_frame() {
	for (Event& event: std::exchange(later, {})) send(std::move(event));
}

void read(const SDL_Event& raw, vec2 pixels_per_point) {
	if (std::optional<Event> event = translate(raw, pixels_per_point)) send(std::move(*event));
}
}
