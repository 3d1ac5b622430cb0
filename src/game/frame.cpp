// The order of a frame, and where keys and eye point.
#include "api/fishing.h"
#include "game/farm_game.h"
#include "maps/maps.h"

void FarmGame::frame(double real_seconds) {
	const float seconds = float(real_seconds) * time_scale;
	real_time += real_seconds;
	elapsed += seconds;
	tasks.frame(real_seconds, time_scale);
	Hooks::real_frame(*this, real_seconds);
	pad.frame(real_seconds);
	page.frame(real_seconds);
	show_touch_controls();
	if (state) play(seconds);
	if (here && !blocked()) finely.frame(real_seconds);
	root.frame(real_seconds);
	tasks.go_on();
}

void FarmGame::play(float seconds) {
	hand.watch_pointer();
	if (blocked()) stand_still(seconds);
	else walk(seconds);
	player.advance(seconds);
	// During the night there is no map: the old one is only looked at, and what it showed may be gone.
	hand.show();
	if (here) hand.frame(seconds);
	fx.player = root.current() ? nullptr : &player;  // or what lies about would fill each slot that he frees in his bag
	fx.advance(seconds);
	if (here) look(seconds);
	Hooks::frame(*this, seconds);
	if (here && things) {
		things->update();
		scenery->update_lamps();
	}
	sky.step(seconds);
	view.time += seconds;
}

void FarmGame::walk(float seconds) {
	advance_clock(seconds);
	answer_late_click();
	if (blocked()) return stand_still(seconds);  // the tick or the click has begun something
	vec2 way = into_gap(wish());
	const vec2 before = player.ground();
	if (glm::length(way) > 0.01f) {
		cancel_click_move();
		aim_ahead();
	} else if (route.going()) {
		keep_up(seconds);
		way = route.steer(before, player.top_speed(), seconds, feet());
		if (!route.going()) arrive();
	}
	player.move(way, seconds);
	if (route.going() && !player.is_busy()) route.moved(glm::distance(before, player.ground()), seconds);
	if (goal_mark) goal_mark->visible = route.going();
	check_ways_out(seconds);
}

// A roll comes to its end, and the player to rest.
void FarmGame::stand_still(float seconds) {
	cancel_click_move();
	stop_charging();
	player.move(vec2(0), seconds);
}

// ---- what he wants
vec2 FarmGame::wish() const {
	if (root.has_text_focus()) return vec2(0);
	const auto held = [](Key one, Key other) { return float(Input::down(one) || Input::down(other)); };
	vec2 way{held(Key::d, Key::right) - held(Key::a, Key::left), held(Key::s, Key::down) - held(Key::w, Key::up)};
	if (root.touch && root.touch->visible) way += root.touch->vector();
	const float length = glm::length(way);
	if (length > 0.5f) way /= length;  // a stick that is pushed half way already means it
	else way *= 1.6f;
	way += pad.vector();
	return glm::length(way) > 1 ? glm::normalize(way) : way;
}

void FarmGame::show_touch_controls() {
	TouchControls* const touch = root.touch;
	if (!touch) return;
	const bool wanted = state && !blocked() && !ask<Fishing>().reeling() && root.input_mode() != InputMode::pad;
	if (touch->visible && !wanted) {
		stop_charging();  // first, or letting go would swing the tool
		touch->reset();
	}
	touch->visible = wanted;
	if (here) touch->set_combat(Maps::mine_floor(here->map_id).has_value());
}

// ---- what is looked at
float FarmGame::aspect() const {
	const vec2 window(Window::size());
	return window.x / std::max(1.f, window.y);
}

// Past what the HUD covers.
void FarmGame::fit_eye() {
	eye.covered = root.hud->covered();
	eye.stands = root.hud->middle();
}

void FarmGame::look(float seconds) {
	fit_eye();
	const std::optional<Tile> bobber = ask<Fishing>().bobber();
	eye.also = bobber ? std::optional(middle(*bobber)) : std::nullopt;
	eye.follow(*here->def, {player.position, camera_size}, shown_size, aspect(), seconds);
	view.values.set("reveal_at", vec4(player.position + vec3(0, 0.85f, 0), 1));
	const Ref<Object> speaker = eye.speaker();
	const vec3 aimed = speaker ? speaker->world_position() + vec3(0, 0.85f, 0) : middle(target, 0.3f);
	const bool near = glm::distance(vec2(aimed.x, aimed.z), player.ground()) < 3;
	view.values.set("reveal_target", vec4(aimed, speaker ? 2 : near));
	sky.follow(eye.focus(), player.position);
}

void FarmGame::put_up(const Building& building) {
	if (scenery) scenery->put_up(building);
	else put_up_later.push_back(building);
}

void FarmGame::set_lamp(Tile tile, float radius, float strength, float flicker) {
	if (scenery) scenery->set_lamp(tile, radius, strength, flicker);
	else lamps_later.push_back([=, this] { set_lamp(tile, radius, strength, flicker); });
}
