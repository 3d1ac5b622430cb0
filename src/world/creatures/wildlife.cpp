/*
 * Fills one map with the small animals that its haunts name, and lets them live there. The
 * constructor collects obstacles and open ground; then settle looks for homes and appear gives an
 * animal its body. Each frame advance notes who is about, brings back those that were away, scares
 * those near the player and hands the others to live, which walks, flies or flutters them. What
 * comes next depends on the state in doing and the countdown in left. Spots are chosen by
 * somewhere, which asks lives_at whether the ground is right and room_at how crowded it is.
 */
#include "world/creatures/wildlife.h"

#include "base/ground.h"
#include "maps/maps.h"
#include "models/prop_models.h"
#include "world/creatures/haunts.h"
#include "world/land/ground.h"
#include "world/land/ripples.h"
#include "world/people/figure.h"
#include "world/scenery/scatter.h"

#include <cmath>

namespace {
constexpr int64_t MORNING = 600, EVENING = 1930;
constexpr float SHY = 2.1f, FLOCK = 1.8f;  // tiles from the player, and around one that took off
constexpr float BACK = 24, UNSEEN = 9;     // seconds until it comes back, where the player is so far away
constexpr float FLIGHT = 2.2f;             // seconds until a bird is out of sight
constexpr float SEEN = 22;                 // tiles around the player; farther away time stands still
constexpr int ROOM = 170;                  // tiles of open ground for each group that roams

float speed_of(Habit habit) {
	switch (habit) {
	case Habit::pecks: return 0.8f;
	case Habit::hops: return 1.6f;
	case Habit::swims: return 0.35f;
	default: return 0.5f;
	}
}

// Butterflies of several kinds share their flowers.
std::string_view coat_of(const Species& who, size_t number) {
	constexpr std::string_view WARM[] = {"yellow", "white", "orange"}, COOL[] = {"blue", "pink", "white", "purple"};
	if (who.habit != Habit::flutters) return who.coat;
	return who.coat == "blue" ? COOL[number % std::size(COOL)] : WARM[number % std::size(WARM)];
}

// Half as wide as it stands, with a little air around it.
float width_of(const Species& who) { return 0.75f * float(who.size) * CREATURES.find(who.creature)->radius + 0.06f; }

// A larger thing counts as three points along its own x axis, so that a mere distance to points
// also keeps animals off its ends.
std::vector<vec2> things_on(const MapDef& def) {
	std::vector<vec2> found;
	for (const Scatter::Group& group: Scatter::lying_about(Terrain(def))) {
		const PropModels::Bulk bulk = PropModels::info(group.prop).bulk;
		if (bulk == PropModels::Bulk::none) continue;
		for (const mat4& at: group.places) {
			const vec2 middle(at[3].x, at[3].z), along(at[0].x, at[0].z);
			found.push_back(middle);
			if (bulk == PropModels::Bulk::small) continue;
			found.push_back(middle + 0.7f * along);
			found.push_back(middle - 0.7f * along);
		}
	}
	return found;
}
}

// Things, chance and night are made from place, so it has to stay before them in the class.
Wildlife::Wildlife(Object& in, Place at)
	: all(in.add<Object>("Wildlife")),
	  place(std::move(at)),
	  things(things_on(place.def)),
	  chance(text_hash(place.def.id) + uint64_t(place.season)),
	  night(place.time >= EVENING || place.time < MORNING) {
	if (place.season == Season::winter) ice = Ground::ponds(place.def);
	look_for_people(in);
	for (const Haunt& one: haunts())
		if (one.map == place.def.id) settle(one, one.at);
	std::vector<const Haunt*> kinds;
	for (const Haunt& one: roamers())
		if (one.map == place.def.id) kinds.push_back(&one);
	std::vector<Tile> open;
	for (int row = 3; row < place.def.height - 3; ++row)
		for (int col = 3; col < place.def.width - 3; ++col)
			if (place.free({col, row})) open.push_back({col, row});
	// The kinds take turns: 510 open tiles and two kinds give three groups, of the first, the
	// second and the first again. Fewer than 170 tiles give none.
	for (size_t i = 0; !kinds.empty() && i < open.size() / ROOM; ++i)
		settle(*kinds[i % kinds.size()], open[size_t(chance.whole(0, int64_t(open.size()) - 1))]);
}

void Wildlife::settle(const Haunt& of, Tile middle) {
	const bool wet = place.weather == Weather::rain || place.weather == Weather::storm;
	const bool flowers = place.season == Season::spring || place.season == Season::summer;
	if (of.who.habit == Habit::flutters && !flowers) return;
	if ((place.season == Season::winter && !of.who.winter) || (wet && !of.who.rain) || (night && !of.who.night)) return;
	for (int i = 0; i < of.count; ++i) {
		const vec2 home = of.around > 0 ? somewhere(of, middle_on_map(middle), of.around) : middle_on_map(middle);
		if (of.height == 0 && !lives_at(of, home)) continue;
		// somewhere returns its best spot even if that is too narrow. Such an animal is left out,
		// so a group can be smaller than its count.
		if (of.around > 0 && room_at(home, of.who) < 0) continue;
		animals.push_back({.of = &of, .home = home, .goal = home, .left = between(1, 6)});
		// It must be in the list already: appear reads its number, and so its coat, from where it
		// lies there. Only settle lets the list grow, so references to animals hold during a
		// frame.
		appear(animals.back());
	}
}

void Wildlife::appear(Animal& one) {
	const Species& who = one.of->who;
	const std::string coat(coat_of(who, size_t(&one - animals.data())));
	Creature& body = all->add<Creature>(who.creature, ModelParams{.c = coat, .color = coat, .scale = who.size});
	const bool swims = who.habit == Habit::swims;
	body.position = {one.home.x, swims ? Terrain::WATER - 0.03f : one.of->height, one.home.y};
	// From above one knows an animal by its side: legs, neck and tail.
	const float aside = between(1.2, 1.8);
	body.rotation.y = chance.chance(0.5) ? aside : -aside;
	body.avatar.own = {who.tint.r, who.tint.g, who.tint.b, 0};
	one.body = body;
	one.motion = body.add<CreatureMotion>(body);
	one.motion->set_loop(swims                          ? CreatureLoop::swim
						 : who.habit == Habit::grazes   ? CreatureLoop::graze
						 : who.habit == Habit::flutters ? CreatureLoop::fly
						 : who.habit == Habit::sleeps   ? CreatureLoop::sleep
														: CreatureLoop::idle);
	if (swims) Ripples::follow(body, 0.22f);
	one.doing = Doing::rests;
}

bool Wildlife::lives_at(const Haunt& of, vec2 at) const {
	if (of.who.habit == Habit::flutters) return true;
	const Tile tile = tile_at(at);
	if (of.who.habit != Habit::swims) return place.free(tile);
	// Without ice the list is empty and all water is open. Otherwise it goes row by row: on a map
	// 40 wide, column 5 of row 2 is entry 85.
	return Maps::is_water(place.def, tile) &&
		   (ice.empty() || !ice[size_t(tile.row) * size_t(place.def.width) + size_t(tile.col)]);
}

void Wildlife::look_for_people(const Object& in) {
	people.clear();
	for (const auto& one: in.children())
		if (dynamic_cast<const CharacterRig*>(one.get())) people.push_back({one->position.x, one->position.z});
}

// Whoever stands right behind another grows into it for the eye, which looks down from the front.
float Wildlife::room_at(vec2 at, const Species& who, const Animal* itself) const {
	if (who.habit == Habit::flutters) return 1;
	const float wide = width_of(who);
	// Before a house stand pots and benches.
	float room = who.habit != Habit::swims && !place.free(tile_at(at - vec2(0, 0.7f))) ? -0.02f : 9;
	// A fence runs along the middle of its tile: large animals would have their heads in it.
	if (who.habit == Habit::grazes)
		for (const vec2 side: {vec2(1, 0), vec2(-1, 0), vec2(0, 1)})
			if (!place.free(tile_at(at + side * (wide + 0.15f)))) room = std::min(room, -0.03f);
	for (const vec2 thing: things) room = std::min(room, glm::distance(at, thing) - wide - 0.25f);
	for (const vec2 one: people) room = std::min(room, glm::length((at - one) * vec2(1, 0.75f)) - wide - 0.35f);
	for (const Animal& other: animals) {
		if (&other == itself || !other.body || other.of->height > 0 || other.of->who.habit == Habit::flutters) continue;
		const vec2 off = at - vec2(other.body->position.x, other.body->position.z);
		room = std::min(room, glm::length(off * vec2(1, 0.6f)) - wide - width_of(other.of->who));
	}
	return room;
}

vec2 Wildlife::somewhere(const Haunt& of, vec2 around, float within, const Animal* itself) {
	vec2 best = around;
	float most = lives_at(of, around) ? room_at(around, of.who, itself) : -99;
	for (int tries = 0; tries < 12; ++tries) {
		// The root spreads the points evenly over the disc; without it they would gather around
		// the middle.
		const float turn = between(0, 2 * PI), far = within * std::sqrt(between(0, 1));
		const vec2 at = around + far * vec2(std::cos(turn), std::sin(turn));
		if (!lives_at(of, at)) continue;
		const float room = room_at(at, of.who, itself);
		if (room > 0) return at;
		if (room > most) {
			best = at;
			most = room;
		}
	}
	// No try had room: the least crowded spot has to do, or the middle itself, even where the
	// animal can't live.
	return best;
}

void Wildlife::nightfall() {
	night = true;
	// The fright is put one tile before its home, so a bird at home flies off to the back. night
	// stays set, which keeps advance from bringing it back.
	for (Animal& one: animals)
		if (one.body && !one.of->who.night && one.of->who.habit == Habit::pecks) flee(one, one.home + vec2(0, 1));
}

// ---- each frame
int Wildlife::advance(float seconds, vec2 player) {
	time += seconds;
	if (all) {
		look_for_people(*all->parent());
		people.push_back(player);
	}
	int startled = 0;
	for (Animal& one: animals) {
		if (!one.body) {
			one.left -= seconds;
			const bool out = !night || one.of->who.night;
			if (one.doing == Doing::away && one.left <= 0 && out && glm::distance(player, one.home) > UNSEEN && all)
				appear(one);
			continue;
		}
		const vec2 at(one.body->position.x, one.body->position.z);
		if (glm::distance(at, player) > SEEN) continue;
		if (one.doing != Doing::flees && glm::distance(at, player) < SHY && flee(one, player)) {
			const bool bird = one.of->who.habit == Habit::pecks;
			startled += bird;
			// A bird takes its neighbours along. They are fleeing from then on, so their own turn
			// in the outer loop neither scares them again nor counts them.
			for (Animal& other: animals)
				if (bird && other.body && other.of == one.of && other.doing != Doing::flees &&
					glm::distance(at, vec2(other.body->position.x, other.body->position.z)) < FLOCK)
					flee(other, player);
		}
		live(one, seconds);
		// live may have ended a flight and removed the body.
		if (one.body) one.motion->advance(seconds);
	}
	return startled;
}

bool Wildlife::flee(Animal& one, vec2 player) {
	const Habit habit = one.of->who.habit;
	if (habit != Habit::pecks && habit != Habit::hops) return false;
	const vec2 at(one.body->position.x, one.body->position.z), from = at - player;
	// With the player right on top of it there is no direction to normalize, so it goes to the
	// back.
	one.way = glm::length(from) > 0.01f ? glm::normalize(from) : vec2(0, -1);
	one.doing = Doing::flees;
	if (habit == Habit::pecks) {
		one.left = FLIGHT + between(-0.2, 0.2);
		one.motion->set_loop(CreatureLoop::fly);
		one.body->rotation.y = yaw_of(one.way);
		return true;
	}
	const vec2 ahead = at + one.way * 3.2f;
	one.goal = lives_at(*one.of, ahead) ? ahead : somewhere(*one.of, ahead, 2.5f);
	// Time enough: at 4.2 tiles a second it could cover 8.4, and the goal is at most 5.7 away.
	one.left = 2;
	return true;
}

void Wildlife::live(Animal& one, float seconds) {
	const Habit habit = one.of->who.habit;
	if (habit == Habit::flutters) return flutter(one, seconds);
	if (habit == Habit::sleeps) return;
	one.left -= seconds;
	if (one.doing == Doing::flees) {
		if (habit == Habit::pecks) return fly(one, seconds);
		go(one, 4.2f, seconds);
		if (one.left <= 0) {
			one.doing = Doing::rests;
			one.home = one.goal;
		}
		return;
	}
	if (one.doing == Doing::goes) {
		go(one, speed_of(habit), seconds);
		if (one.left > 0 && glm::distance(one.goal, vec2(one.body->position.x, one.body->position.z)) > 0.08f) return;
		one.doing = Doing::rests;
		one.left = between(2, 7);
		one.motion->set_velocity(vec2(0));
		if (habit == Habit::grazes) one.motion->set_loop(CreatureLoop::graze);
		return;
	}
	// Scaled by the length of the frame, so that it pecks about 0.6 times a second at any usual
	// frame rate.
	if (habit == Habit::pecks && chance.chance(0.6 * double(seconds))) one.motion->play(Gesture::peck);
	const vec2 at(one.body->position.x, one.body->position.z);
	const bool crowded = one.of->around > 0 && room_at(at, one.of->who, &one) < -0.1f;  // it makes way
	if (one.left > 0 && !crowded) return;
	one.doing = Doing::goes;
	one.left = 5;
	one.goal = somewhere(*one.of, one.home, std::min(one.of->around, 1.5f), &one);
	// It walks across the picture rather than up and down, and so it shows its side.
	const vec2 level(one.goal.x, glm::mix(one.body->position.z, one.goal.y, 0.4f));
	// The flatter way is taken if there is room: from z 10 to a goal at 12 it ends at 10.8.
	// Otherwise the first goal stays.
	if (lives_at(*one.of, level) && room_at(level, one.of->who, &one) > 0) one.goal = level;
}

void Wildlife::go(Animal& one, float speed, float seconds) {
	const vec2 at(one.body->position.x, one.body->position.z), way = one.goal - at;
	const float far = glm::length(way);
	if (far < 0.02f) return one.motion->set_velocity(vec2(0));
	const vec2 step = way * std::min(1.f, speed * seconds / far);
	// Too little room stops it only if the step makes it worse, as one that already stands in a
	// crowd must be able to leave.
	const float room = room_at(at + step, one.of->who, &one);
	if (!lives_at(*one.of, at + step) || (room < 0 && room < room_at(at, one.of->who, &one))) {
		one.left = 0;  // something is in the way: it will try another one
		return one.motion->set_velocity(vec2(0));
	}
	one.body->position += vec3(step.x, 0, step.y);
	// The shorter way round: from 3 to -3 it turns by 0.28, not by -6.
	const float turn = std::remainder(yaw_of(way) - one.body->rotation.y, 2 * PI);
	one.body->rotation.y += turn * std::min(1.f, 8 * seconds);
	one.motion->set_velocity(way * (speed / far));
}

void Wildlife::fly(Animal& one, float seconds) {
	// Seconds since it took off, give or take 0.2. It climbs faster and faster, from about 2.6 to
	// 7 tiles a second.
	const float up = FLIGHT - one.left;
	one.body->position += vec3(one.way.x * 3.6f, 2.6f + 2 * up, one.way.y * 3.6f) * seconds;
	one.motion->set_velocity(one.way * 3.6f);
	if (one.left > 0) return;
	one.body->remove();
	one.doing = Doing::away;
	one.left = BACK + between(0, 10);
}

// In loops around its flowers, up and down.
void Wildlife::flutter(Animal& one, float seconds) const {
	const float own = float(one.body->number() % 97), t = 0.55f * time + own, wide = std::min(one.of->around, 1.6f);
	// The spot follows from time, not from the last spot, so a long frame can't lead it astray.
	// Sines of unequal pace keep the loops from looking alike.
	const vec2 to = one.home + wide * vec2(std::sin(t) + 0.3f * std::sin(2.7f * t), std::cos(0.8f * t + own));
	const vec2 before(one.body->position.x, one.body->position.z), step = to - before;
	one.body->position = {to.x, 0.25f + 0.25f * std::sin(2.3f * t), to.y};
	if (glm::length(step) > 1e-4f) one.body->rotation.y = yaw_of(step);
	one.motion->set_velocity(step / std::max(seconds, 0.001f));
}
