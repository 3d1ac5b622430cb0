// What the village celebrates.
#include "window.h"

#include "entities/scenes/scenes.h"
#include "guest.h"

namespace {
// On arrival, or so many seconds after the mayor has opened what people come for. `off`: from the middle of the feast.
struct Feast {
	const char* id;
	double after;
	vec2 off;
	float tiles;
	std::optional<Tile> guest = {};
	Tile facing = {0, -1};
	int64_t time = 0;  // that he comes
	float down = 0;    // 0: as the game looks
	vec2 at = {0, 0};  // of the feast's middle, for a view of its own
	bool bareheaded = false;
};
Picture feast(const Wanted& wanted, const Feast& what, void (*touch)(Studio<FeastGuest>&) = nullptr) {
	Studio<FeastGuest> one(wanted, false);
	for (const Festival& each: Calendar::FESTIVALS)
		if (each.id == what.id && !one.go_to(each, what.time)) return {};
	one.state().seed = 3;  // who gives to whom
	one.wait(), one.play.seconds(1);
	const Hold hands = one.game->empty_hands.hold("picture");
	if (one.state().season == Season::winter) one.dress(warm(one.state().profile.look));
	if (what.bareheaded) {
		Look look = one.state().profile.look;
		look.hat = Hat::none;
		one.dress(look), one.game->player.wear({.wreath = true});
	}
	if (what.after > 0) one.meet_mayor();
	for (double passed = 0; passed < what.after; passed += 0.1) {
		one.play.seconds(0.1);
		const DialogueBox& card = *one.game->root.dialogue;
		if (card.is_open() && !card.typing()) one.go_on();
	}
	if (what.guest) one.game->player.position = middle(*what.guest), one.game->player.face(what.facing);
	const vec3 focus = one.game->eye.focus();
	one.aim({int(focus.x + what.off.x), int(focus.z + what.off.y)}, what.tiles);
	if (what.down > 0)
		one.finish = [&] {
			one.clear_edges(*one.game->entities);
			one.game->player.character().show(Face::laugh);
		};
	if (what.down > 0) one.look(focus + vec3(what.at.x, 0.7f, what.at.y), what.tiles, what.down);
	if (touch) touch(one);
	return one.see();
}
}

Picture Moments::blossom_dance(const Wanted& wanted) {
	return feast(wanted, {"flower_dance", 15, {0, -2}, 8.6f, {}, {}, 1130, 30, {0, -1}, true});
}

Picture Moments::jellyfish(const Wanted& wanted) {
	return feast(wanted, {"jelly_night", 16, {0, -1}, 10.5f, Tile{21, 28}, {0, 1}});
}

Picture Moments::winter_star(const Wanted& wanted) {
	return feast(wanted, {"star_feast", 11.4, {0, -1}, 9.8f}, [](Studio<FeastGuest>& one) {
		one.look({30.8f, 0.9f, 22.85f}, 9.5f, 33);
		one.finish = [&one] {
			one.game->player.rotation.y = 0.4f;
			one.game->player.character().show(Face::laugh);
		};
	});
}

// His pumpkin is the heaviest of the year.
Picture Moments::harvest_fair(const Wanted& wanted) {
	Studio<FeastGuest> one(wanted, false);
	for (const Festival& each: Calendar::FESTIVALS)
		if (each.id == "harvest_fair" && !one.go_to(each, 1440)) return {};
	one.wait(), one.play.seconds(4);
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	arrange(
		one, {{"dubong", {27.6f, 25.9f}, 0.45f, {}, Manner::point}, {"kongi", {28.2f, 27.2f}, 0.35f, {}, Manner::cheer},
				 {"soi", {31.35f, 26.5f}, -0.8f, {}, Manner::clap}, {"taeo", {26.6f, 27}, 0.9f, {}, Manner::clap},
				 {"dasom", {25.5f, 27.9f}, 1.1f, {}, Manner::cheer}, {"sunrye", {37.5f, 29.5f}},
				 {"narae", {38.5f, 31.5f}}, {"sea", {39.5f, 31.5f}}, {"jihoo", {36.5f, 31.5f}}});
	place(one, {30.35f, 26.15f}, -0.2f);
	one.aim({29, 25}, 7);
	one.look({27.85f, 1, 26.2f}, wanted.number("tiles", 5.1f), wanted.number("down", 26), wanted.number("around", -13));
	one.game->player.motion().set_loop(HumanLoop::cheer);
	return one.see(wanted.number("after", 1.2f));
}

Picture Moments::wedding(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	one.begin(), one.wait();
	one.state().spouse = "taeo";
	one.set({Season::spring, 20, 600});
	one.enter("town", {28, 29});
	Look white;
	white.hair_style = HairStyle::long_hair, white.shirt = "fbf6ee", white.dress = true, white.hat = Hat::none;
	one.dress(white);
	ScenesModule* module = nullptr;
	for (Module* each: one.game->modules)
		if (auto* found = dynamic_cast<ScenesModule*>(each)) module = found;
	bool reached = false;
	const Listener listener =
		module->stepped.listen([&](const SceneStep* step) { reached |= step && step->what == SceneStep::picture; });
	one.game->start(module->play(*find_scene("wedding")));
	for (int i = 0; i < 900 && !reached; ++i) {
		if (one.talking()) one.go_on();
		one.play.seconds(0.1);
	}
	one.aim({27, 25}, 7.2f);
	one.play.seconds(1.6);
	const vec3 bride = one.game->player.position;
	one.game->fx.burst(Burst::heart, bride + vec3(0.5f, 2.6f, 0), 14);
	one.look(bride + vec3(0.6f, 0.9f, -0.6f), 5.6f, 26);
	one.finish = [&] {
		one.game->player.rotation.y = 0.85f;  // half to us
		one.clear_edges(*one.game->entities);
	};
	return one.see(0.35);
}
