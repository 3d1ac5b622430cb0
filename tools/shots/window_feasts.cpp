// What the village celebrates.
#include "window_sky.h"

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

// One end at the top of the pole, the other in a hand beside the head.
void stretch(Shape& ribbon, const CharacterRig& dancer, bool right) {
	const vec3 way =
		dancer.joint(right ? Joint::right_hand : Joint::left_hand).to_world({0, -0.04f, 0.03f}) - ribbon.position;
	const float far = glm::length(way);
	ribbon.rotation = {std::asin(-way.y / far), std::atan2(way.x, way.z), 0}, ribbon.scale = {1, 1, far};
}

// A hand goes to a place in the world, or as near as it gets.
void reach_up(CharacterRig& dancer, bool right, vec3 where) {
	const vec3 place = dancer.joint(Joint::torso).from_world(where);
	lend_shoulder(dancer, right, place, 1), reach_for(dancer, right, place, {right ? 0.8f : -0.8f, -0.6f, 0}, 1);
}

void stand(CharacterRig& body, vec3 at, float yaw) {
	body.position = {at.x, body.position.y, at.z}, body.rotation.y = yaw;
}

// The ring stands open toward us, and there he dances with her.
void dance_around(Studio<FeastGuest>& one, vec3 pole) {
	Object& scene = *one.game->entities;
	one.clear_edges(scene);
	std::vector<Shape*> ribbons;
	for (const auto& thing: scene.children())
		if (thing->name == "Ribbon") ribbons.push_back(static_cast<Shape*>(thing.get()));
	const struct {
		const char* who;
		vec3 at;
		float yaw;
	} others[] = {{"sea", {3.1f, 0, 1.2f}, -0.7f}, {"taeo", {2.9f, 0, -1}, -0.5f}, {"gyeoul", {-2.75f, 0, 1.4f}, 0.7f},
		{"gangsan", {-4.3f, 0, -0.8f}, 0.6f}, {"sunrye", {-2, 0, -2.2f}, 0.3f}};
	CharacterRig &he = one.game->player.character(), *const she = on_stage(scene, "narae");
	CharacterRig* const keeper = on_stage(scene, "gichun");  // of the stall
	std::vector<CharacterRig*> ring;
	for (const auto& each: others) ring.push_back(on_stage(scene, each.who));
	for (const auto& thing: scene.children())  // nobody right behind them
		if (auto* const body = dynamic_cast<CharacterRig*>(thing.get())) body->visible = body == keeper;
	size_t next = 0;
	for (size_t i = 0; i < ring.size() && i < ribbons.size(); ++i) {
		if (!ring[i]) continue;
		stand(*ring[i], pole + others[i].at, others[i].yaw), ring[i]->visible = true;
		const float side = others[i].at.x < 0 ? 1 : -1;
		reach_for(*ring[i], side > 0, {0.44f * side, 0.5f, 0.16f}, {0.8f * side, -0.4f, -0.2f}, 1);
		stretch(*ribbons[next++], *ring[i], side > 0);
	}
	keep_his_hat(scene, he);
	place(one, {pole.x - 0.56f, pole.z + 2.5f}, 0.5f);
	he.show(Face::laugh);
	if (!she || next + 2 > ribbons.size()) return;
	she->visible = true;
	stand(*she, pole + vec3(0.56f, 0, 2.5f), -0.5f), she->show(Face::laugh);
	// Hand in hand, and each has a ribbon in the other one.
	reach_up(he, true, pole + vec3(-0.03f, 0.72f, 2.85f)), reach_up(*she, false, pole + vec3(0.03f, 0.72f, 2.85f));
	reach_up(he, false, pole + vec3(-1.3f, 1.5f, 2.4f)), reach_up(*she, true, pole + vec3(1.3f, 1.5f, 2.4f));
	stretch(*ribbons[next++], he, false), stretch(*ribbons[next++], *she, true);
	while (next < ribbons.size()) ribbons[next++]->visible = false;
	open_country(one, Skies::SPRING);
}

// Where they dance the grass is mown.
void mow(Studio<FeastGuest>& one, vec2 middle, float far) {
	MapObjects& growing = one.state().map_state(one.map()).objects;
	std::vector<Tile> places;
	for (const auto& [tile, thing]: growing)
		if (glm::distance(vec2(tile.col, tile.row) + 0.5f, middle) < far) places.push_back(tile);
	for (const Tile tile: places) growing.erase(tile);
	one.game->refresh_tiles(places);
}
}

Picture Moments::blossom_dance(const Wanted& wanted) {
	const Feast what{"flower_dance", wanted.number("after", 8.2f), {0, -2}, 8.6f, 1130};
	return feast(wanted, what, [&](Studio<FeastGuest>& one) {
		const vec3 pole = one.game->view.scene.find("maypole")->world_position();
		pick_all(one), mow(one, {pole.x, pole.z + 1}, 8);
		gaze(one, wanted, pole + vec3(-1.2f, 1.7f, 11.5f), pole + vec3(0.2f, 2.05f, 0), 28.5f);
		one.finish = [&one, pole] { dance_around(one, pole); };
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
			place(one, {21.8f, 29.3f}, 0.85f);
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

// They hold hands under the arch, and the others stand in two wings, where we see them.
static void wed(Studio<>& one, vec3 groom, vec3 between) {
	Object& scene = *one.game->entities;
	if (Object* const arch = scene.find("arch")) arch->position = between - vec3(0, 0, 1.1f);
	CharacterRig &he = one.game->player.character(), *const she = on_stage(scene, "soi");
	if (!she) return;
	place(one, {groom.x, groom.z}, 1.25f, Face::content);
	stand(*she, groom + vec3(1.16f, 0, 0), -1.25f);
	for (CharacterRig* const each: {&he, she}) {
		each->show(Face::content);
		for (const Joint part: {Joint::torso, Joint::head}) each->joint(part).rotation = vec3(0);
		for (const float depth: {-0.1f, 0.1f})
			reach_up(*each, (each == &he) == (depth < 0), between + vec3(0, 0.68f, depth));
	}
	const std::pair<const char*, vec2> places[] = {{"kongi", {-2.3f, -0.9f}}, {"jihoo", {-3.25f, -0.3f}},
		{"sea", {-4.2f, -1.2f}}, {"narae", {2.75f, -1.2f}}, {"taeo", {3.7f, -1.9f}}};
	std::vector<CharacterRig*> seen;
	for (const auto& [who, off]: places)
		if (CharacterRig* const body = on_stage(scene, who)) {
			stand(*body, between + vec3(off.x, 0, off.y), off.x < 0 ? 0.7f : -0.7f);
			seen.push_back(body);
		}
	for (const auto& thing: scene.children())  // who stands before them, or behind somebody at the left
		if (auto* const body = dynamic_cast<CharacterRig*>(thing.get())) {
			const vec3 off = body->world_position() - between;
			const bool asked = std::find(seen.begin(), seen.end(), body) != seen.end();
			body->visible &= off.z < 0.9f && (off.x > -1.5f || asked);
		}
	one.clear_edges(scene), clear_front(scene, between.z + 1);
	if (CharacterRig* const mayor = on_stage(scene, "dubong")) stand(*mayor, between + vec3(0.14f, 0, -0.9f), 0);
	open_country(one, Skies::SPRING);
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
	const vec3 groom = one.game->player.position, between = groom + vec3(0.58f, 0, 0);
	one.game->fx.burst(Burst::heart, between + vec3(0, 2.6f, 0), 14);
	gaze(one, wanted, between + vec3(-1.6f, 1.7f, 9.5f), between + vec3(0.2f, 2.15f, 0), 33.5f);
	if (Object* const board =
			one.game->view.scene.find("bulletin_board"))  // nothing in the arch, and nothing before them
		for (const auto& thing: board->parent()->children())
			if (thing->name == board->name || thing->name == "trash_can" || thing->name == "flower_box" ||
				thing->name == "lamp_post")
				thing->visible = false;
	one.finish = [&] { wed(one, groom, between); };
	return one.see(0.35);
}
