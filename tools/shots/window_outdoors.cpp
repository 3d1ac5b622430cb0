// On the farm and by the sea.
#include "window_sky.h"

#include "angler.h"
#include "api/animals.h"
#include "entities/animals/animals.h"
#include "world/creatures/creature.h"
#include "world/people/aim.h"

// Animals wander off: at the last moment each stands where the picture needs it, those of the coop first.
static void call_back(Studio<>& one, std::initializer_list<std::pair<vec2, float>> places) {
	const auto& herd = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>()).herd();
	auto place = places.begin();
	for (const auto& each: herd) {
		if (place == places.end()) return;
		Creature& body = each->beast.shown();
		body.position = {place->first.x, body.position.y, place->first.y}, body.rotation.y = place->second;
		++place;
	}
}

// A summer's day: he waters his field, and behind the farm lies the valley.
Picture Moments::summer_farm(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	GameState state = lived_on(Season::summer);
	MapState& farm = state.map_state("farm");
	for (auto& [tile, soil]: farm.soil)
		if (soil.crop) soil.crop->d = soil.crop->need;
	for (const Tile sown: {Tile{25, 21}, {24, 22}, {25, 22}}) farm.soil[sown].crop->d = 3;
	for (const Tile torch: {Tile{25, 26}, {28, 26}}) farm.objects.erase(torch);
	begin(one, std::move(state), {Season::summer, 12, 1000});
	graze(one.state(), {{28.2f, 22.4f}, {28.9f, 23}, {19.4f, 17}}, {{35, 20.3f}, {37.2f, 21.5f}, {33.6f, 21.6f}});
	one.enter("farm", {26, 21}, {-1, 0});
	one.aim({26, 17}, 9);
	one.play.seconds(0.7);
	one.state().inventory[0] = Stack{"watering_can"};
	one.take("watering_can"), one.play.tap(Key::space);
	const vec3 from(wanted.number("x", 20.5f), wanted.number("y", 3.6f), wanted.number("z", 31));
	const vec3 to(wanted.number("tx", 30), wanted.number("ty", 2), wanted.number("tz", 15));
	one.eye = Camera{.position = from, .target = to, .fov = wanted.number("fov", 34), .near = 0.3f};
	one.finish = [&one] {
		CharacterRig& he = one.game->player.character();
		he.show(Face::glad);
		reach_for(he, false, {-0.42f, -0.12f, 0.05f}, {-0.8f, -0.3f, -0.6f}, 1);  // not before his face
		call_back(one, {{{27.7f, 22.6f}, -0.9f}, {{28.7f, 23.3f}, -0.5f}, {{25.2f, 20}, 0}, {{33.5f, 19.4f}, -0.9f},
						   {{39, 24}, -0.9f}, {{35.3f, 19.9f}, -0.4f}});
		open_country(one, Skies::SUMMER);
	};
	return one.see(wanted.number("after", 0.52f));
}

Picture Moments::fall_farm(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::fall), {Season::fall, 20, 1640});
	graze(one.state(), {{31.4f, 20.4f}, {30.2f, 20.8f}, {32.4f, 21.4f}},
		{{36.9f, 19.9f}, {38.6f, 21.7f}, {41.2f, 19.8f}, {36.9f, 22.9f}, {40, 24.3f}});
	one.enter("farm", {33, 20}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture");
	arrange(one,
		{{"soi", {34.75f, 20.5f}, -0.7f, {}, Manner::clap}, {"kongi", {30.75f, 20.25f}, 0.35f, {}, Manner::cheer}});
	one.aim({33, 19}, 10.5f);
	one.look({33.9f, 0.8f, 20}, 6.6f, 28);
	one.finish = [&one, placed = one.finish] {
		placed();
		call_back(one,
			{{{31.4f, 20.6f}, 0.4f}, {{29.9f, 20.9f}, 0.8f}, {{32.3f, 21.7f}, -0.3f}, {{37.1f, 20.1f}, -0.7f},
				{{38.5f, 21.5f}, -0.9f}, {{39.1f, 19.3f}, -0.5f}, {{35.8f, 22.3f}, 0.6f}, {{37.7f, 22.9f}, -0.8f}});
	};
	one.play.seconds(2);
	one.game->player.show_item("pumpkin", 5);
	one.game->player.motion().face = Face::laugh;
	return one.see(0.8);
}

// A fire on the beach, and the last light on the water.
Picture Moments::evening_sea(const Wanted& wanted) {
	Studio<Angler> one(Hands::keys, wanted.size, uint64_t(1));
	one.set({Season::summer, 16, 2010});
	set_out(one.state().map_state("beach"), "campfire", {{25, 20}});
	one.enter("beach", {24, 21}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	using enum HumanLoop;
	arrange(
		one, {{"soi", {25.75f, 19.2f}, -0.35f, sit_low, Manner::laugh},
				 {"jihoo", {26.75f, 19.85f}, -0.8f, sit_low, Manner::toast, Carried::mug},
				 {"sea", {23.1f, 19.3f}, 0.7f, none, Manner::tell}, {"gichun", {22.1f, 20.3f}, 1, none, Manner::warm},
				 {"kongi", {27.3f, 21.1f}, -0.9f, none, Manner::cheer}, {"yurang", {21, 28}}});
	one.aim({25, 21}, 7);
	one.look(
		{24.5f, 0.6f, 20.9f}, wanted.number("tiles", 5.6f), wanted.number("down", 25), wanted.number("around", 10));
	one.play.seconds(2);
	place(one, {24.3f, 19.35f}, 0.35f);
	one.game->player.motion().set_loop(sit_low);
	return one.see(0.6);
}
