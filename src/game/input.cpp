// Keys, mouse and fingers.
#include "game/farm_game.h"

bool FarmGame::event(Stage stage, const Event& event) {
	if (stage == Stage::gamepad) return pad.event(event);
	if (root.event(stage, event)) return true;
	if (stage != Stage::rest) return false;
	if (event.kind == Event::quit) return close_window();
	if (!here || blocked()) return false;
	if (event.mark == Input::LOOKED_AWAY) stop_charging();  // or the release would swing the tool
	switch (event.kind) {
	case Event::key_down: return !event.repeat && (key(event.key) || root.open_with(event.key));
	case Event::key_up:
		if (event.key != Key::c && event.key != Key::space) return false;
		return primary_released(), true;
	case Event::mouse_down:
	case Event::mouse_up: return press(event);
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
	if (const int chosen = hotbar_column(key); chosen >= 0) return select_hotbar(row * 12 + chosen), true;
	switch (key) {
	case Key::tab:
		if (rows > 1) select_hotbar((row + 1) % rows * 12 + column);
		return true;
	case Key::e:
	case Key::i:
	case Key::escape: return ui->open_menu("inventory"), true;
	case Key::m: return ui->open_menu("map"), true;
	case Key::f:
	case Key::j: return ui->open_menu("journal"), true;
	case Key::enter:
	case Key::t: return ui->open_chat(), true;
	case Key::c:
	case Key::space: return primary_pressed(), true;
	case Key::shift: return try_roll(), true;
	case Key::x:
		cancel_click_move();
		aim();
		return interact(target), true;
	default: return false;
	}
}

void FarmGame::turn_hotbar(int step) {
	const int64_t column = (state->hotbar % 12 + step % 12 + 12) % 12;
	select_hotbar(state->hotbar / 12 * 12 + column);
}

void FarmGame::zoom(float by) {
	camera_size = std::clamp(camera_size + by, FollowCamera::SMALLEST, FollowCamera::LARGEST);
}

bool FarmGame::press(const Event& event) {
	const bool down = event.kind == Event::mouse_down;
	if (down) pointer = event.at, pointed_at = elapsed;
	if (event.button == MouseButton::right && down) return walk_or_touch(event.at), true;
	if (event.button != MouseButton::left) return false;
	if (!event.from_touch) return down ? primary_pressed() : primary_released(), true;
	if (down) {
		aim();
		tap_taken = interact(target, true);
		if (!tap_taken) primary_pressed();
	} else if (!std::exchange(tap_taken, false)) {
		primary_released();
	}
	return true;
}

// The right button: what is at hand is touched, anything farther is walked to.
void FarmGame::walk_or_touch(vec2 pixel) {
	aim();
	const std::optional<vec3> ground = view.camera.ground_at(pixel, vec2(Window::size()));
	if (!ground) return;
	cancel_click_move();
	const Tile clicked{int(std::floor(ground->x)), int(std::floor(ground->z))}, away = clicked - player.tile();
	if (std::abs(away.col) <= 1 && std::abs(away.row) <= 1 && interact(clicked, true)) return;
	if (player.is_busy() || charging) return;
	const vec2 goal(ground->x, ground->z);
	const MapDef& def = *here->def;
	const auto free = [this](vec2 point) { return player.is_free(point); };
	if (!route.begin(ClickWalk::route({def.width, def.height}, player.ground(), goal, free))) return;
	goal_mark->position = {route.goal().x, 0.12f, route.goal().y};
	goal_mark->visible = true;
}

void FarmGame::touch_pad(const std::string& button, bool down) {
	if (!here || blocked()) return;
	if (button == "use") return down ? primary_pressed() : primary_released();
	if (!down) return;
	if (button == "talk") aim(), interact(target);
	if (button == "bag") ui->open_menu("inventory");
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
