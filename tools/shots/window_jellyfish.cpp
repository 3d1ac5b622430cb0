// The night of the jellyfish, from the pier.
#include "window_acting.h"
#include "window_sky.h"

#include "entities/festivals/sea_glow.h"
#include "world/creatures/creature.h"
#include "world/kit_material.h"
#include "world/model_cache.h"
#include "world/people/aim.h"

namespace {
// One near us: its bell, how large, the way it swims (0 toward us, from above), how steeply, and its colour.
struct Drifting {
	vec3 heart;
	float size, way, steep;
	const char* colour;
};
constexpr const char *BLUE = "9ad0ff", *VIOLET = "c8a8ff", *GREEN = "a8ffd8";
constexpr Drifting NEAR_US[] = {{{23.95f, -0.55f, 28.7f}, 1.8f, 4.3f, 1.15f, BLUE},
	{{24.1f, -0.5f, 30.3f}, 1.35f, 3.6f, 0.8f, VIOLET}, {{25.3f, -0.5f, 29.9f}, 1.3f, 3.1f, 0.75f, GREEN},
	{{23.5f, -0.45f, 32.3f}, 1.1f, 2.2f, 0.9f, GREEN}, {{24.7f, -0.45f, 33.2f}, 1.2f, 4.1f, 0.8f, BLUE},
	{{23, -0.4f, 26.9f}, 0.9f, 4.1f, 0.8f, GREEN}};

void let_swim(Object& scene) {
	for (const Drifting& one: NEAR_US) {
		Creature& jelly = scene.add<Creature>("moon_jelly", ModelParams{.c = one.colour});
		jelly.scale = vec3(one.size), jelly.avatar.shadow = false, jelly.shade.visible = false;
		jelly.rotation = {one.steep, one.way, 0};
		jelly.position = one.heart, jelly.position += one.heart - jelly.to_world({0, 0.5f, 0});
		Shape& light = SeaGlow::around(scene, one.colour);
		light.own.a = 0.55f, light.position = {one.heart.x, 0, one.heart.z},
		light.scale *= vec3(0.25f + 0.48f * one.size, 1, 0.25f + 0.48f * one.size);
	}
}

// Where boats come alongside, the pier has neither ropes nor posts.
void open_side(Object& among, vec2 middle, float half) {
	for (const auto& thing: among.children()) {
		open_side(*thing, middle, half);
		auto* const deck = thing->name == "deck" ? dynamic_cast<Copies*>(thing.get()) : nullptr;
		if (!deck) continue;
		const Box box = deck->model->bounds();
		if (box.high.y < 0.5f && box.low.y > -0.5f) continue;  // planks and beams
		std::vector<Copies::Copy> all = deck->copies();
		std::erase_if(all, [&](const Copies::Copy& each) {
			const vec3 at = apply(each.at, box.centre());
			return std::abs(at.x - middle.x) < 0.3f && std::abs(at.z - middle.y) < half;
		});
		deck->set(std::move(all));
	}
}

// Of paper, on a little raft.
void draw_lampion(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.02f, 0}, {0.34f, 0.04f, 0.34f}, "8a5a34");
	kit.kind = KIND_GLOW;
	kit.box({0, 0.17f, 0}, {0.24f, 0.26f, 0.24f}, "ffb45a");
	kit.kind = KIND_WOOD;
	for (const float x: {-0.125f, 0.125f})
		for (const float z: {-0.125f, 0.125f}) kit.box({x, 0.17f, z}, {0.02f, 0.28f, 0.02f}, "7a4a2c");
	for (const float side: {-0.125f, 0.125f})
		kit.box({0, 0.31f, side}, {0.27f, 0.02f, 0.02f}, "7a4a2c"),
			kit.box({side, 0.31f, 0}, {0.02f, 0.02f, 0.27f}, "7a4a2c");
}

// Up to the horizon: dark water that mirrors the sky, with the lights of the whole swarm.
void spread_sea(Object& scene, vec3 eye, const SkyColours& sky, std::initializer_list<vec4> lanterns) {
	const auto water = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-380, 0, 380}, {380, 0, 380}, {380, 0, 0}, {-380, 0, 0}, "2f5f86");
	});
	const auto sea = std::make_shared<Material>("night_sea", Blend::over, 2);
	constexpr float SHORE = 25.2f;
	sea->set("low", sky.low), sea->set("middle", sky.middle), sea->set("shore", SHORE);
	auto next = lanterns.begin();
	for (const char* name: {"lantern", "lampion", "far_one"})
		sea->set(name, next == lanterns.end() ? vec4(0) : *next++);
	scene.add<Shape>("night sea", water, sea, false).position = {eye.x, -0.04f, SHORE};
}
}

// Two with a lantern look out over a sea that shines up to the horizon. We look southwest: the right is north.
Picture Moments::jellyfish(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::summer), {Season::summer, 28, 2200});
	one.set({Season::summer, 28, 2200});
	one.enter("beach", {21, 29}, {1, 0});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	using enum HumanLoop;
	constexpr float EDGE = 21.78f;
	const vec2 his(EDGE, 28.5f), hers(EDGE, 29.57f);
	arrange(one, {{"soi", hers, PI / 2 + 0.35f, sit}, {"kongi", {21.5f, 30.7f}, PI / 2 + 0.5f},
					 {"narae", {20.35f, 33.72f}, -0.15f, sit}, {"jihoo", {21.6f, 33.72f}, 0.2f, sit}, {"mir", {21, 4}},
					 {"sea", {21, 4}}, {"yurang", {21, 4}}});
	one.aim({22, 29}, 8), pick_all(one);
	for (const char* before: {"net_float", "net_stake", "skerry", "moored_boat", "buoy"})
		clear_near(one.game->view.scene, before, {24, 32}, 40);
	open_side(one.game->view.scene, {22.05f, 29.6f}, 1.1f);
	gaze(one, wanted, {27.5f, 2.05f, 24.4f}, {22.75f, 0.78f, 29.4f}, 36);
	one.play.seconds(2);
	place(one, his, PI / 2 + 0.1f);
	one.game->player.motion().set_loop(sit);
	one.finish = [&one, &wanted, wonder = vec3(24.2f, 0.1f, 28.2f), stand = one.finish] {
		stand();
		Object& scene = one.game->view.scene;
		CharacterRig &he = one.game->player.character(), &she = *one.people().body("soi"),
					 &child = *one.people().body("kongi");
		constexpr float DECK = 0.1f;
		CharacterRig &narae = *one.people().body("narae"), &jihoo = *one.people().body("jihoo");
		for (CharacterRig* const sits: {&he, &she, &narae, &jihoo})
			sits->position.y += DECK - (sits->joint(Joint::hips).world_position().y - 0.1f);
		for (CharacterRig* const out_there: {&narae, &jihoo}) glance(*out_there, {21, 0.9f, 44}, 0.8f);
		child.position.y = DECK;
		const vec3 eye = one.eye->position;
		lean(she, 5, 0, -5), lean(he, 3, 0, 2), lean(child, 9);
		hang_legs(she, {-78, 62, 2}, {-72, 78, 2}), hang_legs(he, {-76, 48, 6}, {-82, 76, 4});
		regard(she, wonder, eye, -0.2f), regard(child, wonder, eye, 0.1f);
		regard(he, face_of(she), eye, 0.1f, 0.6f);  // she is the greater wonder
		for (CharacterRig* const out_there: {&narae, &jihoo}) glance(*out_there, {21, 0.9f, 44}, 0.8f);
		child.position.y = DECK;
		for (CharacterRig* const each: {&he, &she, &child}) glance(*each, wonder, 0.6f);
		he.show(Face::glad), she.show(Face::amazed), child.show(Face::laugh);
		delight(child);
		let_swim(scene);
		const auto lampion = std::make_shared<Model>(Model(draw_lampion).data(Detail::full));
		std::vector<Copies::Copy> rafts;
		for (const vec3 at: {vec3(24.3f, 0.3f, 35), vec3(20.5f, 1.1f, 39), vec3(27.f, 0.7f, 42), vec3(15, 0.2f, 44),
				 vec3(24.5f, 0.2f, 52)})
			rafts.push_back({placed({at.x, -0.05f, at.z}, at.y)}),
				add_shine(scene, {at.x, 0.15f, at.z}, 1.1f, {1, 0.5f, 0.16f, 0.4f});
		scene.add<Copies>("lampions", lampion, KitMaterial::shared(), false).set(std::move(rafts));
		Creature& cat = scene.add<Creature>("cat");  // they look like fish to her
		cat.position = {20.6f, DECK, 27.2f}, cat.rotation.y = PI / 2 + 0.2f;
		cat.avatar.own = {2.4f, 2.2f, 2.3f, 0};
		if (Object* const head = cat.joint(Limb::head)) head->rotation = {0.25f, -0.35f, 0};
		// He holds a lantern out over the water.
		put_hand(he, true, {wanted.number("hx", 0.46f), wanted.number("hy", 0.22f), wanted.number("hz", 0.42f)});
		hold_upright(he, true, {0, 0, 0});
		const Shape& lantern = hang_into(he.joint(Joint::right_hand), Carried::lantern);
		const vec3 flame = lantern.to_world({0, -0.24f, 0});

		const SkyColours sky{"1d3a6c", "0c1a44", "040820", "000000", "33559a"};
		open_country(one, sky, 0);
		Object& around = *scene.find("horizon");
		for (const auto& thing: around.children()) thing->visible = thing->name == "sky";
		put_away(scene, {"motes"});
		if (auto* const above = dynamic_cast<Shape*>(around.find("sky"))) {
			const auto clear = std::make_shared<Material>(*above->material);
			clear->set("stars", 1.f), clear->set("southward", 1.f), above->material = clear;
		}
		spread_sea(scene, one.eye->position, sky, {vec4(flame, 1), {24.3f, 0.15f, 35, 0.8f}, {20.5f, 0.15f, 39, 0.8f}});
		View& view = one.game->view;
		view.values.set("moonlight", wanted.number("moon", 0.14f));
		view.lamp = {.position = flame + vec3(0.25f, 0.1f, 0.1f),
			.colour = "ff9a4a",
			.energy = wanted.number("lamp", 1.5f),
			.range = 4.6f};
		// What shines in the water lights them from below.
		view.fill = {.direction = glm::normalize(vec3(-0.5f, 0.8f, -0.4f)),
			.colour = "3ab4f0",
			.energy = wanted.number("fill", 0.8f)};
		view.tone.exposure *= 0.85f;
		view.sun.energy *= 0.35f, view.ambient_energy *= 0.6f;
	};
	return one.see(0.4);
}
