#include "passers_by.h"

#include "base/ground.h"
#include "entities/village/neighbours.h"
#include "rules/farm/farm_rules.h"
#include "state/calendar.h"
#include "world/creatures/wildlife.h"
#include "world/player.h"

#include <cmath>

// The day goes on for two hours before anybody looks, so that some are on their way.
static VillageDay day_until(GameState& state) {
	const int64_t now = Calendar::to_minutes(state.time), begun = std::max<int64_t>(now - 120, 360);
	const auto clock = [](int64_t minutes) { return minutes / 60 * 100 + minutes % 60; };
	const int64_t time = std::exchange(state.time, clock(begun));
	VillageDay day(state);
	for (int64_t minute = begun; minute <= now; minute += 10) {
		state.time = clock(minute);
		day.tick(state.time);
		for (double second = 0; second < Calendar::SECONDS_PER_TICK; second += 0.25) day.walk(0.25);
	}
	state.time = time;
	return day;
}

static void add_player(View& view, const Visit& visit, vec3 at, Tile facing, float phase) {
	CharacterRig& body = view.scene.add<CharacterRig>(visit.state.profile.look);
	Outfit outfit = outfit_for(*visit.def, visit.state.season, visit.state.weather);
	outfit.muffs = false;
	body.wear(outfit);
	HumanMotion& motion = body.add<HumanMotion>(body);
	motion.set_tool(Grip::empty);
	body.position = at;
	body.rotation.y = std::atan2(float(facing.col), float(facing.row));
	motion.set_locomotion(0.9f);
	for (float time = 0; time < 2 + phase; time += 0.05f) motion.advance(0.05f);
}

vec3 add_passers_by(View& view, Visit& visit, Tile place) {
	constexpr float STEP = 0.05f;
	GameState& state = visit.state;
	VillageDay day = day_until(state);
	std::vector<Tile> taken;
	for (const Walker& one: day.all())
		if (one.map == visit.def->id) taken.push_back(one.tile());
	Rng rng(11);
	const Ctx ctx{state, visit.def->id, visit.def, state.map_state(visit.def->id), rng};
	const auto free = [&](Tile tile) {
		const bool beside = std::any_of(taken.begin(), taken.end(), [&](Tile other) {
			const int64_t nearer = other.row - tile.row;  // who stands before him hides him, two tiles on too
			return std::abs(other.col - tile.col) < 2 && nearer > -2 && nearer < 3;
		});
		return !beside && !FarmRules::blocks(ctx, tile) && !FarmRules::blocks(ctx, tile + Tile{0, 1});
	};
	const Tile at = Maps::nearest(*visit.def, place, free).value_or(place);
	const Tile facing = (at.col + at.row) % 2 ? Tile{1, 0} : Tile{0, 1};
	add_player(view, visit, middle(at), facing, 0.1f * float(at.col % 7));

	const bool night = state.time >= 1900;
	const auto footing = [&](vec2 point) { return visit.map->footing(point, night); };
	const Around around{ctx, view.scene, middle_on_map(at), footing};
	std::deque<Neighbour> people(day.all().size());
	for (size_t i = 0; i < people.size(); ++i) {
		people[i].day = &day.all()[i];
		Neighbours::settle(people[i], around);
	}
	const auto open = [&](Tile tile) { return !FarmRules::blocks(ctx, tile); };
	Wildlife wild(view.scene, {*visit.def, state.season, state.weather, state.time, open});
	for (float time = 0; time < 3; time += STEP) {
		wild.advance(STEP, middle_on_map(at));
		Neighbours::mingle(people, around, time + at.col);
		for (Neighbour& one: people) Neighbours::show(one, around, STEP);
	}
	return middle(at);
}
