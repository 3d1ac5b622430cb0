// Keys, mouse and fingers.
#include "game/farm_game.h"

bool FarmGame::event(Stage stage, const Event& event) {
	if (stage == Stage::gamepad) return pad.event(event);
	if (root.event(stage, event)) return true;
	if (stage != Stage::rest) return false;
	if (event.kind == Event::quit) return close_window();
	if (!here || blocked()) {
		fingers.clear();
		return false;
	}
	if (event.mark == Input::LOOKED_AWAY) stop_charging();  // or the release would swing the tool
	switch (event.kind) {
	case Event::key_down: return !event.repeat && key(event.key);
	case Event::key_up:
		if (event.key != Key::c && event.key != Key::space) return false;
		hand.release();
		return true;
	case Event::mouse_down:
	case Event::mouse_up: return press(event);
	case Event::touch_down:
	case Event::touch_move:
	case Event::touch_up: return pinch(event);
	case Event::focus_lost: fingers.clear(); return false;
	case Event::wheel:
		if (event.notches == 0) return false;
		if (event.ctrl) zoom(float(-event.notches));
		else turn_hotbar(-event.notches);
		return true;
	default: return false;
	}
}

static int hotbar_column(Key key) {
	constexpr Key keys[] = {Key::n1, Key::n2, Key::n3, Key::n4, Key::n5, Key::n6, Key::n7, Key::n8, Key::n9, Key::n0,
		Key::minus, Key::equal};
	const auto found = std::find(std::begin(keys), std::end(keys), key);
	return found == std::end(keys) ? -1 : int(found - std::begin(keys));
}

bool FarmGame::key(Key key) {
	const int64_t row = state->hotbar / 12, column = state->hotbar % 12, rows = state->backpack / 12;
	if (const int chosen = hotbar_column(key); chosen >= 0) {
		select_hotbar(row * 12 + chosen);
		return true;
	}
	switch (key) {
	case Key::tab:
		if (rows > 1) select_hotbar((row + 1) % rows * 12 + column);
		return true;
	case Key::escape: return hand.escape() || root.open_with(key);
	case Key::enter:
		if (root.reads_on()) return true;
		[[fallthrough]];
	case Key::t: ui->open_chat(); return true;
	case Key::c:
	case Key::space: hand.use(); return true;
	case Key::shift: try_roll(); return true;
	case Key::x: hand.talk(); return true;
	default: return root.open_with(key);
	}
}

// ---- the hotbar
void FarmGame::select_hotbar(int64_t slot) {
	if (!state) return;
	stop_charging();
	state->hotbar = std::clamp<int64_t>(slot, 0, state->backpack - 1);
	update_held();
	refresh_hud();
	sfx("select", -14);
}

void FarmGame::turn_hotbar(int step) {
	const int64_t column = (state->hotbar % 12 + step % 12 + 12) % 12;
	select_hotbar(state->hotbar / 12 * 12 + column);
}

// Two fingers zoom. True: this one is no mouse.
bool FarmGame::pinch(const Event& event) {
	const auto apart = [this] { return glm::distance(fingers[0].at, fingers[1].at); };
	const auto finger =
		std::find_if(fingers.begin(), fingers.end(), [&](const Finger& each) { return each.id == event.finger; });
	if (event.kind == Event::touch_up) {
		if (finger != fingers.end()) fingers.erase(finger);
		return false;
	}
	if (finger == fingers.end()) {
		if (event.kind == Event::touch_down) fingers.push_back({event.finger, event.at});
		if (fingers.size() < 2) return false;
		stop_charging();
		return true;
	}
	const float before = fingers.size() < 2 ? 0 : apart();
	finger->at = event.at;
	if (fingers.size() < 2) return false;
	if (before > 1 && apart() > 1) zoom(camera_size * (before / apart() - 1));
	return true;
}

bool FarmGame::press(const Event& event) {
	const bool down = event.kind == Event::mouse_down;
	const bool right = event.button == MouseButton::right;
	const bool may_repeat = right || event.from_touch;
	if (down && !(may_repeat && hand.point_again(event.at))) hand.point_at(event.at);
	if (right && down) {
		right_press(event.at);
		return true;
	}
	if (event.button != MouseButton::left) return false;
	if (down) hand.use(event.from_touch);
	else hand.release(event.from_touch);
	return true;
}

// It means what lies under it now, even if a swing has to end first.
void FarmGame::right_press(vec2 pixel) {
	cancel_click_move();
	const std::optional<vec3> ground = view.camera.ground_at(pixel, vec2(Window::size()));
	if (!ground) return;
	constexpr int AFAR = 12;                                             // tiles
	std::optional<Tile> struck = SeenThing::struck(*this, pixel, AFAR);  // by its crown: not the grass behind it
	// But where he is beside it already he means the ground, which a stone shows, and a tree to whoever is behind it.
	if (struck && hand.beside(*struck) && (player.tile().row < struck->row || !hides({*struck}))) struck.reset();
	const vec3 meant = struck ? middle(*struck) : *ground;
	std::optional<vec2> house = before_house(*ground);
	if (struck && !before_house(meant)) house.reset();  // the tree stands before it or beside it
	const Click click{hand.seen(), meant, house, elapsed};
	if (player.is_busy()) late = click;
	else answer(click);
}

// What is at hand is touched, anything farther is walked to.
void FarmGame::answer(Click click) {
	if (click.thing) click.thing->follow(*this);
	if (click.thing && click.thing->answers(*this)) return hand.reach_for(*click.thing);
	if (hand.talk_to({tile_at(click.ground)})) return;
	if (!here || blocked() || player.is_busy() || hand.charging()) return;
	if (!(click.before_house ? walk_to(*click.before_house) : lead_to(click.ground))) stay(click.ground);
}

void FarmGame::answer_late_click() {
	constexpr double PATIENCE = 1;  // seconds
	if (!late || blocked() || player.is_busy()) return;
	const Click click = *std::exchange(late, {});
	if (elapsed - click.when <= PATIENCE) answer(click);
}

void FarmGame::touch_pad(const std::string& button, bool down) {
	if (!here || blocked()) return;
	if (button == "use") return down ? hand.use() : hand.release();
	if (!down) return;
	if (button == "hint") {  // as a tap on what it tells of
		hand.aim_at(hand.hinted());
		hand.use(true);
		hand.release(true);
	}
	if (button == "talk") hand.talk();
	if (button == "roll") try_roll();
}

void FarmGame::try_roll() {
	if (!here || blocked()) return;
	cancel_click_move();
	stop_charging();
	if (!player.roll(wish())) return;
	fx.burst(Burst::dirt, player.position + vec3(0, 0.05f, 0), 6, 0.6f);
	sfx("roll", -4);
}
