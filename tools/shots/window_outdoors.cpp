// On the farm and by the sea.
#include "window.h"

#include "angler.h"
#include "api/animals.h"
#include "entities/animals/animals.h"
#include "world/creatures/creature.h"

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

Picture Moments::spring_farm(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	GameState state = lived_on(Season::spring);
	MapState& farm = state.map_state("farm");
	farm.objects.erase({23, 17}), set_out(farm, "scarecrow", {{31, 20}});  // its hat is like his
	begin(one, std::move(state), {Season::spring, 18, 920});
	graze(one.state(), {{25.6f, 17.6f}, {26.7f, 18.7f}, {27.6f, 17.3f}, {22.4f, 13.4f}, {28.2f, 20.4f}, {20.2f, 17.4f}},
		{{31.3f, 13.3f}, {34.2f, 18.6f}, {33.9f, 20.9f}});
	one.enter("farm", {23, 17}, {0, 1});
	one.stand("narae", {27, 15}, {-1, 0}), one.people().equip("narae", Carried::basket, Manner::offer);
	one.stand("kongi", {28, 17}, {0, 1}, HumanLoop::cheer);
	one.aim({26, 17}, 9);
	one.play.seconds(0.7);
	one.state().inventory[0] = Stack{"watering_can"};
	one.take("watering_can"), one.play.tap(Key::space);
	one.feel("narae", Emote::heart);
	one.look({24.7f, 0.62f, 17.15f}, 5.3f, 26, -10);
	one.finish = [&one] {
		one.game->player.character().show(Face::glad);
		call_back(
			one, {{{25.7f, 17.5f}, -0.5f}, {{26.9f, 18.5f}, -0.8f}, {{27.5f, 17.2f}, -0.4f}, {{22.6f, 14.3f}, 0.7f},
					 {{28.3f, 19.1f}, -0.6f}, {{21.4f, 17.3f}, 1}, {{30.1f, 14.2f}, -0.8f}});
	};
	return one.see(wanted.number("after", 0.62f));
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
		one, {{"narae", {25.75f, 19.2f}, -0.35f, sit_low, Manner::laugh},
				 {"jihoo", {26.75f, 19.85f}, -0.8f, sit_low, Manner::toast, Carried::mug},
				 {"sea", {23.1f, 19.3f}, 0.7f, none, Manner::laugh}, {"gichun", {22.1f, 20.3f}, 1, none, Manner::warm},
				 {"kongi", {27.95f, 21.15f}, -0.9f, none, Manner::cheer}, {"yurang", {21, 28}}});
	one.aim({25, 21}, 7);
	one.look({wanted.number("x", 24.7f), 0.7f, wanted.number("z", 20.6f)}, wanted.number("tiles", 6.7f),
		wanted.number("down", 24), wanted.number("around", 10));
	one.play.seconds(2);
	place(one, {24.3f, 19.35f}, 0.35f);
	one.game->player.motion().set_loop(sit_low);
	if (Object* const rock = one.game->view.scene.find("meadow_rock"))  // a grey lump beside the pier
		for (const auto& thing: rock->parent()->children())
			if (thing->name == rock->name) thing->visible = false;
	return one.see(0.6);
}
