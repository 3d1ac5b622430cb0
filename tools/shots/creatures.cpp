// All creatures beside a person: close by, and as the game shows them.
#include "shot.h"

#include "stages/people.h"
#include "world/creatures/creature.h"
#include "world/effects/mine_effects.h"
#include "world/map_view.h"
#include "world/sky/sky.h"

#include <cmath>

namespace {
struct Stand {
	std::string id;  // empty: a person
	ModelParams look = {};
	std::function<void(Creature&)> dress = {};
};

std::function<void(Creature&)> crowned(Limb limb, vec3 at) {
	return [limb, at](Creature& boss) { boss.hang(MineEffects::crown(), limb, at); };
}

void arm_knight(Creature& boss) {
	boss.hang(MineEffects::knight_helm(), Limb::head);
	boss.hang(MineEffects::knight_sword(), Limb::right_arm);
}

std::vector<Stand> colours_of(const char* id, std::initializer_list<const char*> names) {
	std::vector<Stand> list;
	for (const char* name: names) {
		list.push_back({id});
		list.back().look.color = list.back().look.c = list.back().look.kind = name;
	}
	return list;
}

std::vector<Stand> young() {
	std::vector<Stand> list;
	for (const char* id:
		{"chicken", "duck", "rabbit", "cow", "goat", "sheep", "pig", "horse", "dog", "cat", "squirrel"}) {
		list.push_back({id});
		list.push_back({id, {.baby = true}});
	}
	return list;
}

std::vector<Stand> coats() {
	std::vector<Stand> list;
	for (const auto& some: {colours_of("chicken", {"white", "brown", "blue", "void"}),
			 colours_of("duck", {"", "mallard"}), colours_of("rabbit", {"white", "brown", "grey", "black"}),
			 colours_of("cow", {"white", "brown"}), colours_of("goat", {"white", "brown"}),
			 colours_of("pig", {"", "spotted"}), colours_of("horse", {"brown", "chestnut", "black", "white", "grey"}),
			 colours_of("dog", {"brown", "black", "white", "gold", "grey"}),
			 colours_of("cat", {"orange", "black", "white", "grey", "tabby"}), colours_of("squirrel", {"", "grey"})})
		list.insert(list.end(), some.begin(), some.end());
	list.push_back({"sheep"});
	list.push_back({"sheep", {.wool = false}});
	return list;
}

std::vector<Stand> variants() {
	std::vector<Stand> list;
	for (const auto& some: {colours_of("slime", {"green", "blue", "red", "purple", "yellow"}),
			 colours_of("bat", {"normal", "frost", "lava"}), colours_of("rock_crab", {"", "lava"}),
			 colours_of("spore_cap", {"", "queen"}), colours_of("moon_jelly", {"9ad0ff", "c8a8ff", "a8ffd8", "gold"}),
			 colours_of(
				 "acorn_spirit", {"acorn", "green", "yellow", "blue", "purple", "orange", "red", "pink", "white"}),
			 colours_of("butterfly", {"yellow", "blue", "white", "orange", "pink", "purple"})})
		list.insert(list.end(), some.begin(), some.end());
	return list;
}

std::vector<Stand> bosses() {
	return {{"duggy", {.scale = 2.3}, crowned(Limb::head, {0, 0.8f, 0.05f})},
		{"spore_cap", {.kind = "queen", .scale = 2.6}, crowned(Limb::cap, {0, 0.74f, 0})},
		{"bat", {.kind = "frost", .scale = 2.3}, crowned(Limb::body, {0, 1.15f, 0})},
		{"skeleton", {.kind = "knight", .scale = 1.85}, arm_knight},
		{"rock_crab", {.kind = "lava", .scale = 2.5}, crowned(Limb::cap, {0, 0.5f, -0.03f})},
		{"big_slime", {.c = "purple", .scale = 1.25}}};
}

std::vector<Stand> wanted_ones(const Wanted& wanted) {
	const std::string set = wanted.text("set", "all");
	std::vector<Stand> list = set == "young"      ? young()
							  : set == "colours"  ? coats()
							  : set == "variants" ? variants()
							  : set == "bosses"   ? bosses()
												  : std::vector<Stand>();
	if (list.empty())
		for (const CreatureKind& kind: CREATURES)
			if (set == "all" || ("," + set + ",").find("," + std::string(kind.id) + ",") != std::string::npos)
				list.push_back({std::string(kind.id)});
	if (list.size() > 1) list.insert(list.begin(), Stand());
	return list;
}

Object& put(Object& scene, const Stand& one, vec3 at, float yaw) {
	Object* body = nullptr;
	if (one.id.empty()) {
		body = &Sample::person(scene, at, yaw);
	} else {
		Creature& creature = scene.add<Creature>(one.id, one.look);
		if (one.dress) one.dress(creature);
		body = &creature;
	}
	body->position = at;
	body->rotation.y = yaw;
	return *body;
}

// One picture of each, all equally large on it.
Picture close_by(const Wanted& wanted) {
	std::vector<Picture> pictures;
	const int box = int(wanted.number("box", 240));
	const float yaw = glm::radians(wanted.number("yaw", 0)), pitch = glm::radians(wanted.number("pitch", 20));
	for (const Stand& one: wanted_ones(wanted)) {
		View view;
		view.size = ivec2(box);
		view.finest = wanted.number("full", 0) > 0 ? Detail::full : Detail::near;
		Sample::light(view, Sample::Hour::noon);
		view.scene.add<Shape>("ground", Sample::ground(12, 12), Sample::solid(), false).position = {-6, 0, -6};
		put(view.scene, one, {0, 0, 0}, yaw);
		float high = 1.5f, wide = 0.5f;
		if (const CreatureKind* kind = CREATURES.find(one.id)) {
			const float size = float(one.look.scale) * (one.look.baby ? 0.56f : 1);
			high = kind->height * size;
			wide = kind->radius * size;
		}
		const float seen = std::max(high * 1.2f, wide * 2.5f) + 0.1f;
		view.camera.target = {0, high * 0.48f, 0};
		view.camera.position = view.camera.target + vec3(0, std::sin(pitch), std::cos(pitch)) * 20.f;
		view.camera.height = wanted.number("tiles", seen);
		view.camera.fov = 30;
		view.draw();
		pictures.push_back(view.read());
	}
	return sheet(pictures, std::min(int(wanted.number("columns", 7)), int(pictures.size())));
}

// In rows on a meadow, seen as the player sees them.
Picture in_the_game(const Wanted& wanted) {
	const std::vector<Stand> all = wanted_ones(wanted);
	const int columns = int(wanted.number("columns", 9));
	const float gap = wanted.number("gap", 2.4f), width = float(columns) * gap;
	const float depth = std::ceil(float(all.size()) / float(columns)) * gap;
	MapDef plain;
	plain.id = "meadow";
	plain.width = int(width) + 16;
	plain.height = int(depth) + 16;
	plain.rows.assign(size_t(plain.height), std::string(size_t(plain.width), 'd'));
	View view;
	view.size = wanted.size;
	Sky sky(view);
	MapView& map = view.scene.add<MapView>(std::make_shared<MapDef>(plain));
	map.light(view.values);
	for (size_t i = 0; i < all.size(); ++i)
		put(view.scene, all[i],
			{8 + (float(i % size_t(columns)) + 0.5f) * gap, 0, 8 + (float(i / size_t(columns)) + 0.5f) * gap},
			glm::radians(wanted.number("yaw", 0)));
	sky.enter(plain, Weather::sun, Season::spring);
	sky.apply(int64_t(wanted.number("time", 1200)));
	const vec3 focus(8 + width / 2, 0, 8 + depth / 2);
	Sample::aim(view.camera, focus, wanted.number("tiles", 13.5f));
	sky.follow(focus, focus);
	view.time = 20;
	view.draw();
	return view.read();
}
}

static const Shot creatures("creatures",
	"set=all|young|colours|variants|bosses|cow,... yaw=0 tiles=13.5 (from top to bottom) columns=9 gap=2.4 time=1200; "
	"close=1: each by itself, pitch=20 box=240 full=1 (as exact as told)",
	[](const Wanted& wanted) { return wanted.number("close", 0) > 0 ? close_by(wanted) : in_the_game(wanted); });
