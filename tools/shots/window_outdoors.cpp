// On the farm and by the sea.
#include "window.h"

#include "angler.h"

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
	one.look({25.6f, 0.5f, 17.2f}, 6.6f, 29, -10);
	return one.see(0.7);
}

Picture Moments::fall_farm(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::fall), {Season::fall, 20, 1640});
	graze(one.state(), {{31.4f, 20.4f}, {30.2f, 20.8f}, {32.4f, 21.4f}},
		{{36.4f, 20.6f}, {38.4f, 21.6f}, {40.6f, 20.8f}, {37.2f, 23.4f}, {40, 23.8f}});
	one.enter("farm", {33, 20}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture");
	arrange(one,
		{{"soi", {34.75f, 20.5f}, -0.7f, {}, Manner::clap}, {"kongi", {30.75f, 20.25f}, 0.35f, {}, Manner::cheer}});
	one.aim({33, 19}, 10.5f);
	one.look({34, 0.7f, 19.8f}, 8.2f, 33);
	one.play.seconds(2);
	one.game->player.show_item("pumpkin", 5);
	one.game->player.motion().face = Face::laugh;
	return one.see(0.8);
}

// A fire on the beach, and the last light on the water.
Picture Moments::evening_sea(const Wanted& wanted) {
	Studio<Angler> one(Hands::keys, wanted.size, uint64_t(1));
	one.set({Season::summer, 16, 1940});
	set_out(one.state().map_state("beach"), "campfire", {{25, 20}});
	one.enter("beach", {21, 25}, {1, 0});
	one.take_rod({.bait = 5});
	one.stand("soi", {24, 19}, {1, 0}, HumanLoop::sit_low), one.stand("jihoo", {26, 19}, {-1, 0}, HumanLoop::sit_low);
	one.stand("yurang", {27, 20}, {-1, 0}, HumanLoop::sit_low), one.stand("sea", {23, 20}, {1, 0});
	one.stand("gichun", {21, 21}, {0, 1}), one.stand("kongi", {28, 21}, {0, 1}, HumanLoop::cheer);
	const std::tuple<const char*, Carried, Manner> merry[] = {{"soi", Carried::nothing, Manner::laugh},
		{"jihoo", Carried::mug, Manner::laugh}, {"sea", Carried::nothing, Manner::tell},
		{"gichun", Carried::nothing, Manner::laugh}};
	for (const auto& [who, has, does]: merry) one.people().equip(who, has, does);
	one.aim({24, 22}, 9.5f);
	one.cast(0.5);
	one.look({23.6f, 0.6f, 22.4f}, 7.4f, 27, 24);
	return one.see(1.5);
}
