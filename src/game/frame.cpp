// The order of a frame, and the way of the feet.
#include "api/animals.h"
#include "api/fishing.h"
#include "game/farm_game.h"
#include "game/item_use.h"
#include "maps/maps.h"
#include "rules/farm/world_gen.h"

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
	if (blocked()) return stand_still(seconds);  // the tick has begun something
	vec2 way = into_way_out(wish());
	const vec2 before = player.ground();
	if (glm::length(way) > 0.01f) {
		cancel_click_move();
		aim_ahead();
	} else if (route.going()) {
		way = route.steer(before, Player::BASE_SPEED + player.speed_bonus, seconds, feet());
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

// ---- the way to where the player has clicked
ClickWalk::Free FarmGame::feet() const {
	return [this](vec2 point) { return player.is_free(point); };
}

bool FarmGame::set_off(std::vector<vec2> way) {
	if (!route.begin(std::move(way))) return false;
	goal_mark->position = {route.goal().x, 0.12f, route.goal().y};
	goal_mark->visible = true;
	return true;
}

void FarmGame::lead_to(const SeenThing& thing) {
	const ivec2 size(here->def->width, here->def->height);
	const vec2 from = player.ground();
	hand.aim_at(thing);
	if (set_off(thing.door ? ClickWalk::route(size, from, middle_on_map(thing.tile), feet())
						   : ClickWalk::route_beside(size, from, thing.tile, feet())))
		goal = thing;
	else sfx("thud", -8);
}

void FarmGame::arrive() {
	player.velocity = vec2(0);
	if (!goal) return;
	SeenThing thing = *std::exchange(goal, {});
	thing.follow(*this);
	if (thing.door) return;
	if (!hand.beside(thing.tile)) return lead_to(thing);  // it has walked on, or somebody stands in the way
	hand.arrive_at(thing);
}

void FarmGame::cancel_click_move() {
	route.stop();
	goal.reset();
	if (goal_mark) goal_mark->visible = false;
}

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

// Who meets a way out with half of his feet slides into it.
vec2 FarmGame::into_way_out(vec2 way) {
	constexpr int NEAR = 3;  // tiles: some ways lead between trees
	const float length = glm::length(way);
	if (length < 0.1f || !here) return way;
	const Tile ahead = Player::dir4(way);
	const vec2 straight(ahead.col, ahead.row);
	if (glm::dot(way, straight) < 0.9f * length || player.is_free(player.ground() + 0.1f * straight)) return way;
	Tile tile = player.tile() + ahead;
	for (int far = 1; far < NEAR && walkable(tile) && !leads_out(tile); ++far) tile = tile + ahead;
	if (!walkable(tile) || !leads_out(tile)) return way;
	const vec2 off = middle_on_map(player.tile()) - player.ground(), aside = off - straight * glm::dot(off, straight);
	if (glm::length(aside) < 0.01f) return way;
	return glm::normalize(straight + 0.8f * glm::normalize(aside)) * length;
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

// ---- the ways out of a map
bool FarmGame::leads_out(Tile tile) {
	return here->def->door_at(tile) || ask<Animals>().door_at(tile) || Maps::way_out(*here->def, tile);
}

void FarmGame::check_ways_out(float seconds) {
	if (blocked() || !here) return;
	if (warp_rest > 0) {
		warp_rest -= seconds;
		return;
	}
	const Tile tile = player.tile();
	if (const Door* door = here->def->door_at(tile)) return take_door(*door);
	if (const std::optional<std::string> rooms = ask<Animals>().door_at(tile)) return take_door({tile, *rooms});
	if (const Warp* way = Maps::way_out(*here->def, tile)) take_way_out(*way);
}

void FarmGame::take_door(const Door& door) {
	if (ItemUse::door_allowed(*this, door.to)) {
		const auto room = Maps::get_def(door.to, WorldGen::map_ctx(*state));
		return start(warp_to(door.to, room->entry.value_or(Tile{-1, -1}), {0, -1}));
	}
	cancel_click_move();  // or he would walk right back, to hear it again
	warp_rest = 1;
	player.position.z += 0.4f;
}

void FarmGame::take_way_out(const Warp& warp) {
	if (!ItemUse::warp_allowed(*this, warp.to)) {
		warp_rest = 1;
		return;
	}
	const auto next = Maps::get_def(warp.to, WorldGen::map_ctx(*state));
	const std::optional<Tile> outside = warp.at ? std::nullopt : ask<Animals>().exit_landing(here->map_id);
	const Tile landing = warp.at   ? Maps::warp_landing(here->map_id, warp, player.tile(), *next)
						 : outside ? *outside
								   : Maps::door_landing(*next, here->map_id);
	start(warp_to(warp.to, landing, step(warp.facing)));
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
