#include "game/gamepad.h"

constexpr double FIRST_REPEAT = 0.36, REPEAT = 0.12;  // seconds
constexpr float MENU_ZONE = 0.45f;
constexpr float MOUSE_MEANT = 8;  // pixels that a mouse moves at a time when somebody has his hand on it

Gamepad::Gamepad(UiRoot& root) : ui(root), game(root.game) {
	ui.set_input_mode(without_pad(), family);
	if (!Input::pads().empty()) {
		adopt(Input::pads()[0].number);
		use(InputMode::pad);
	}
}

L::Pad Gamepad::family_for(std::string_view name) {
	std::string low(name);
	for (char& letter: low)
		if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
	constexpr std::pair<const char*, L::Pad> makers[] = {{"playstation", L::Pad::playstation},
		{"dualshock", L::Pad::playstation}, {"dualsense", L::Pad::playstation}, {"sony", L::Pad::playstation},
		{"ps4", L::Pad::playstation}, {"ps5", L::Pad::playstation}, {"nintendo", L::Pad::nintendo},
		{"switch", L::Pad::nintendo}, {"joy-con", L::Pad::nintendo}, {"xbox", L::Pad::xbox}, {"xinput", L::Pad::xbox},
		{"x-box", L::Pad::xbox}};
	for (const auto& maker: makers)
		if (low.find(maker.first) != low.npos) return maker.second;
	return L::Pad::generic;
}

InputMode Gamepad::without_pad() const { return ui.touch ? InputMode::touch : InputMode::mouse; }

void Gamepad::use(InputMode mode) {
	if (ui.input_mode() != mode || ui.input_family() != family) ui.set_input_mode(mode, family);
}

void Gamepad::adopt(int pad) {
	device = pad;
	family = family_for(Input::pad_name(pad));
}

vec2 Gamepad::vector() const {
	const vec2 pressed(float(arrows[3]) - float(arrows[2]), float(arrows[1]) - float(arrows[0]));
	if (pressed != vec2(0)) return glm::normalize(pressed);
	const float length = glm::length(stick);
	if (length <= DEAD_ZONE) return vec2(0);
	return stick / length * std::min((length - DEAD_ZONE) / (1 - DEAD_ZONE), 1.f);
}

// ---- which device
static bool is_stick(const Event& event) {
	return event.kind == Event::pad_move && (event.axis == PadAxis::left_x || event.axis == PadAxis::left_y);
}

void Gamepad::observe(const Event& event) {
	switch (event.kind) {
	case Event::pad_down:
	case Event::pad_move:
		if (event.kind == Event::pad_move && (!is_stick(event) || std::abs(event.value) <= DEAD_ZONE)) return;
		family = family_for(Input::pad_name(event.pad));
		return use(InputMode::pad);
	case Event::touch_down: return use(InputMode::touch);
	case Event::key_down:
		// A phone's keyboard has keys, too.
		if (event.mark.empty() && !ui.has_text_focus()) use(InputMode::mouse);
		return;
	case Event::mouse_down:
		if (!event.from_touch) use(InputMode::mouse);
		return;
	case Event::mouse_move:
		if (!event.from_touch && glm::length(event.moved) > MOUSE_MEANT) use(InputMode::mouse);
		return;
	default: return;
	}
}

bool Gamepad::event(const Event& event) {
	observe(event);
	switch (event.kind) {
	case Event::key_up:  // these come before the focus is lost, and would swing the tool
		if (event.mark == Input::LOOKED_AWAY && !held.empty()) reset();
		return false;
	case Event::focus_lost:
	case Event::hidden: reset(); return false;
	case Event::pad_connected:
		if (device < 0) {
			adopt(event.pad);
			use(InputMode::pad);
		}
		return true;
	case Event::pad_disconnected:
		if (event.pad != device) return true;
		reset();
		use(without_pad());
		ui.toast("@{pad.disconnected}");
		return true;
	case Event::pad_down:
	case Event::pad_up:
	case Event::pad_move: break;
	default: return false;
	}
	if (event.kind == Event::pad_move && !is_stick(event)) return true;
	if (event.pad != device) {
		const bool idle =
			event.kind == Event::pad_up || (event.kind == Event::pad_move && std::abs(event.value) <= DEAD_ZONE);
		if (idle) return true;
		reset();
		adopt(event.pad);
	}
	if (ui.input_mode() == InputMode::pad) game.aim_ahead();
	if (event.kind == Event::pad_move) stick[event.axis == PadAxis::left_x ? 0 : 1] = event.value;
	else button(event.pad_button, event.kind == Event::pad_down);
	return true;
}

// ---- buttons
bool Gamepad::in_menu() const { return ui.blocks_world() || !game.state; }

void Gamepad::button(PadButton which, bool down) {
	if (which >= PadButton::up && which <= PadButton::right) {
		arrows[size_t(which) - size_t(PadButton::up)] = down;
		return;
	}
	const auto holds = held.find(which);
	if (!down) {
		if (holds == held.end()) return;
		send_key(holds->second, false);
		held.erase(holds);
		return;
	}
	if (holds != held.end()) return;
	const Key key = key_for(which);
	if (key == Key::none) return;
	held[which] = key;
	send_key(key, true);
}

// What a press means now. Some of them are done at once, without a key.
Key Gamepad::key_for(PadButton which) {
	using enum PadButton;
	const bool shoulder = which == left_shoulder || which == right_shoulder;
	if (in_menu()) {
		const bool leaves = which == b || which == y || which == start;
		if (leaves && ui.current() && ui.current()->stays()) {
			ui.go_back();
			return Key::none;
		}
		ui.focus_gamepad();
		if (shoulder) ui.gamepad_tab(which == left_shoulder);
		return which == a ? Key::space : which == x ? Key::x : leaves ? Key::escape : Key::none;
	}
	if (game.holds) return Key::none;
	game.cancel_click_move();
	ui.widgets.set_focus(nullptr);
	if (shoulder) {
		const int64_t slot = game.state->hotbar, step = which == left_shoulder ? 11 : 1;
		game.select_hotbar(slot / 12 * 12 + (slot % 12 + step) % 12);
		return Key::none;
	}
	switch (which) {
	case a: return Key::c;
	case x: return Key::x;
	case b: return Key::shift;
	case left_stick: return Key::tab;
	default: return ui.key_for(which);
	}
}

// At the end of the frame, so that a press never lands in the middle of what is going on.
void Gamepad::send_key(Key key, bool down) {
	Input::send_at_frame_end({.kind = down ? Event::key_down : Event::key_up, .mark = MARK, .key = key});
}

void Gamepad::frame(double seconds) {
	const vec2 way = in_menu() ? vector() : vec2(0);
	if (glm::length(way) <= MENU_ZONE) {
		last_step = Key::none;
		return;
	}
	const bool across = std::abs(way.x) > std::abs(way.y);
	const Key step = across ? way.x > 0 ? Key::right : Key::left : way.y > 0 ? Key::down : Key::up;
	until_repeat -= seconds;
	if (step == last_step && until_repeat > 0) return;
	until_repeat = step == last_step ? REPEAT : FIRST_REPEAT;
	last_step = step;
	ui.gamepad_navigate(step);
}

void Gamepad::reset() {
	// The charge first: the release of its key would swing the tool.
	game.cancel_click_move();
	game.stop_charging();
	ui.set_charge(0);
	for (const auto& [which, key]: std::exchange(held, {})) send_key(key, false);
	stick = vec2(0);
	std::fill(std::begin(arrows), std::end(arrows), false);
	device = -1;
	last_step = Key::none;
}
