// What the village celebrates.
#include "window.h"

#include "data/villagers.h"
#include "entities/scenes/scenes.h"
#include "guest.h"
#include "world/people/aim.h"

#include <algorithm>

namespace {
// On arrival, or so many seconds after the mayor has opened what people come for. `off`: from the middle of the feast.
struct Feast {
	const char* id;
	double after;
	vec2 off;
	float tiles;
	int64_t time = 0;  // that he comes
};
// By the straw hat one knows the farmer: nobody else wears one in these pictures.
void keep_his_hat(Object& among, const CharacterRig& farmer) {
	for (const auto& thing: among.children()) {
		auto* const body = dynamic_cast<CharacterRig*>(thing.get());
		if (!body) keep_his_hat(*thing, farmer);
		else if (body != &farmer && body->look.hat == Hat::straw) body->joint(Joint::hat).scale = vec3(0);
	}
}

// Whoever plays a part in a scene has a body of his own for it: he is known by his hair.
CharacterRig* on_stage(Object& among, std::string_view who) {
	for (const auto& thing: among.children())
		if (auto* const body = dynamic_cast<CharacterRig*>(thing.get()))
			if (body->shown() && body->look.hair == VILLAGERS[who].look.hair) return body;
	return nullptr;
}

Picture feast(const Wanted& wanted, const Feast& what, const std::function<void(Studio<FeastGuest>&)>& touch) {
	Studio<FeastGuest> one(wanted, false);
	for (const Festival& each: Calendar::FESTIVALS)
		if (each.id == what.id && !one.go_to(each, what.time)) return {};
	one.state().seed = 3;  // who gives to whom
	one.wait(), one.play.seconds(1);
	const Hold hands = one.game->empty_hands.hold("picture");
	if (one.state().season == Season::winter) one.dress(warm(one.state().profile.look));
	one.meet_mayor();
	for (double passed = 0; passed < what.after; passed += 0.1) {
		one.play.seconds(0.1);
		const DialogueBox& card = *one.game->root.dialogue;
		if (card.is_open() && !card.typing()) one.go_on();
	}
	const vec3 focus = one.game->eye.focus();
	one.aim({int(focus.x + what.off.x), int(focus.z + what.off.y)}, what.tiles);
	touch(one);
	return one.see();
}
}

// He dances with the others, and beams at us.
Picture Moments::blossom_dance(const Wanted& wanted) {
	const Feast what{"flower_dance", wanted.number("after", 8.2f), {0, -2}, 8.6f, 1130};
	return feast(wanted, what, [&](Studio<FeastGuest>& one) {
		one.look(one.game->player.position + vec3(wanted.number("x", 0.1f), 1, wanted.number("z", -1.55f)),
			wanted.number("tiles", 5.2f), wanted.number("down", 32), wanted.number("around", 22));
		one.finish = [&one] {
			one.clear_edges(*one.game->entities);
			keep_his_hat(*one.game->entities, one.game->player.character());
			CharacterRig& body = one.game->player.character();
			body.show(Face::laugh), body.joint(Joint::head).rotation.y -= 0.8f;
			reach_for(body, false, {-0.5f, 0.05f, 0.3f}, {-0.8f, -0.4f, -0.2f}, 1);  // not before his face
			if (CharacterRig* const partner = on_stage(*one.game->entities, "narae")) {
				partner->joint(Joint::head).rotation.y += 0.6f;
				reach_for(*partner, true, {0.5f, 0.05f, 0.3f}, {0.8f, -0.4f, -0.2f}, 1);
			}
		};
	});
}

// From the pier he shows somebody the largest of them.
Picture Moments::jellyfish(const Wanted& wanted) {
	return feast(wanted, {"jelly_night", 16, {0, -1}, 10.5f}, [](Studio<FeastGuest>& one) {
		one.look({22.2f, 0.8f, 27.7f}, 6.9f, 32);
		one.finish = [&one] {
			one.clear_edges(*one.game->entities);
			keep_his_hat(*one.game->entities, one.game->player.character());
			CharacterRig& body = one.game->player.character();
			place(one, {21.75f, 28.6f}, 0.85f);
			body.show(Face::glad);
			body.joint(Joint::right_arm).rotation = {-1.35f, 0, 0.25f};
			if (CharacterRig* const other = one.people().body("mir"))
				other->position = {20.85f, other->position.y, 27.7f};
		};
	});
}

// The tree is alight, and he shows the little one its star.
Picture Moments::winter_star(const Wanted& wanted) {
	return feast(wanted, {"star_feast", 11.4, {0, -1}, 9.8f}, [&](Studio<FeastGuest>& one) {
		one.look({wanted.number("x", 30.75f), wanted.number("y", 2), 22.8f}, wanted.number("tiles", 8.6f), 22);
		for (const char* part: {"fountain", "water"})  // a corner of it
			if (Object* const found = one.game->view.scene.find(part)) found->visible = false;
		one.finish = [&one] {
			keep_his_hat(*one.game->entities, one.game->player.character());
			Object& scene = *one.game->entities;
			const Role around_the_tree[] = {{"jihoo", {25.3f, 23.6f}, 0.8f}, {"dasom", {26.7f, 23.5f}, 0.6f},
				{"sunrye", {28.25f, 23.2f}, 0.4f}, {"kongi", {28.25f, 25.9f}, 0.9f}, {"narae", {26.95f, 26.1f}, 0.9f},
				{"gangsan", {33.2f, 23.5f}, -0.5f}, {"gichun", {34.6f, 23.3f}, -0.6f},
				{"dubong", {33.75f, 25.7f}, -0.8f}, {"dusik", {35.3f, 25.3f}, -0.8f}};
			for (const Villager& each: VILLAGERS) {
				CharacterRig* const body = on_stage(scene, each.id);
				if (!body) continue;
				const Role* const role = std::find_if(std::begin(around_the_tree), std::end(around_the_tree),
					[&](const Role& known) { return known.who == each.id; });
				body->visible = role != std::end(around_the_tree);
				if (!body->visible) continue;
				body->position = {role->at.x, body->position.y, role->at.y}, body->rotation.y = role->yaw;
				body->tool_socket().visible = false;
				for (const float side: {-1.f, 1.f})  // hands before them, not at their ears
					reach_for(*body, side > 0, {0.06f * side, 0.16f, 0.33f}, {0.5f * side, -1, -0.2f}, 1);
			}
			place(one, {29.3f, 25.7f}, 0.55f);
			CharacterRig& he = one.game->player.character();
			he.show(Face::laugh);
			reach_for(he, true, {0.55f, 0.62f, 0.15f}, {0.5f, -1, -0.2f}, 1);
			reach_for(he, false, {-0.3f, 0, 0.12f}, {-1, -0.2f, -0.3f}, 1);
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
	arrange(one,
		{{"dubong", {27.25f, 26.3f}, 0.5f, {}, Manner::point}, {"kongi", {28.2f, 27.2f}, 0.35f, {}, Manner::cheer},
			{"soi", {31.35f, 26.5f}, -0.8f, {}, Manner::clap}, {"taeo", {36.5f, 32.5f}},
			{"dasom", {26.25f, 27.2f}, 0.8f, {}, Manner::cheer}, {"sunrye", {37.5f, 29.5f}}, {"narae", {38.5f, 31.5f}},
			{"sea", {39.5f, 31.5f}}, {"jihoo", {36.5f, 31.5f}}, {"manseok", {38.5f, 32.5f}}});
	place(one, {30.35f, 26.15f}, -0.2f);
	one.aim({29, 25}, 7);
	if (Object* const table = one.game->view.scene.find("grange_display")) table->visible = false;  // half of it
	for (const auto& thing: one.game->entities->children())  // they would grow out of heads
		if (thing->name == "good" && thing->position.x < 28) thing->visible = false;
	one.look({wanted.number("x", 28.5f), 1.1f, 26}, wanted.number("tiles", 4.7f), wanted.number("down", 24),
		wanted.number("around", -18));
	one.game->player.motion().set_loop(HumanLoop::cheer);
	return one.see(wanted.number("after", 1.2f));
}

Picture Moments::wedding(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	one.begin(), one.wait();
	one.state().spouse = "soi";
	one.set({Season::spring, 20, 600});
	one.enter("town", {28, 29});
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
	const vec3 groom = one.game->player.position;
	one.game->fx.burst(Burst::heart, groom + vec3(0.5f, 2.6f, 0), 14);
	one.look(groom + vec3(0.75f, 0.95f, -0.2f), wanted.number("tiles", 4.3f), wanted.number("down", 22),
		wanted.number("around", -10));
	if (Object* const board = one.game->view.scene.find("bulletin_board"))  // nothing ugly in the arch
		for (const auto& thing: board->parent()->children())
			if (thing->name == board->name || thing->name == "trash_can") thing->visible = false;
	one.finish = [&] {
		one.game->player.rotation.y = 0.5f;  // half to us
		Object& scene = *one.game->entities;
		if (CharacterRig* const bride = on_stage(scene, "soi")) {
			bride->position.x += 0.25f, bride->rotation.y = -0.5f;
			bride->joint(Joint::head).rotation.y = 0.15f;
			for (const float side: {-1.f, 1.f})  // her hands before her, not before her face
				reach_for(*bride, side > 0, {0.12f * side, 0.02f, 0.36f}, {0.8f * side, -0.6f, 0}, 1);
		}
		for (const char* who: {"gyeoul", "sunrye", "mir"})  // the edges would cut them
			if (CharacterRig* const body = on_stage(scene, who)) body->visible = false;
		if (CharacterRig* const mayor = on_stage(scene, "dubong"))
			mayor->position = groom + vec3(0.7f, 0, -0.8f), mayor->rotation.y = -0.1f;
		one.clear_edges(*one.game->entities);
	};
	return one.see(0.35);
}
