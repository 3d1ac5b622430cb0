// A fight in the mouth of a cave, where spring looks in.
#include "window_company.h"
#include "window_sky.h"

#include "api/mines.h"
#include "engine/mesh_kit.h"
#include "world/creatures/motion.h"
#include "world/flames.h"
#include "world/kit_material.h"
#include "world/models/rocks.h"

#include <cmath>

namespace {
// Seen from within: the mouth stands across z = 0, and the cave comes toward us.
constexpr float AROUND = 0.36f;  // radians
const vec3 MOUTH(18.2f, 0, 12.6f);

vec3 inside(vec3 at) { return MOUTH + yawed(AROUND) * at; }

void draw_cave(MeshKit& kit) {
	Rng rng(21);
	constexpr Colour ROCK[] = {"7d7468", "8b8173", "6f675e"};
	const auto random = [&](double low, double high) { return float(rng.real(low, high)); };
	kit.kind = KIND_STONE;
	// Rings of stones around the opening, each a little wider and nearer.
	for (int ring = 0; ring < 5; ++ring) {
		const float wide = 3.05f + 0.62f * float(ring), high = 3.0f + 0.62f * float(ring);
		const int count = 15 + 3 * ring;
		for (int i = 0; i <= count; ++i) {
			const float way = PI * (float(i) + random(-0.2, 0.2)) / float(count);
			const vec3 at(wide * std::cos(way), high * std::sin(way) - 0.35f,
				0.15f + 0.5f * float(ring % 3) + random(-0.25, 0.2));
			const float size = random(0.55, 0.85);
			const mat3 turn = rolled(way) * yawed(random(-0.5, 0.5));
			kit.push(placed(at, turn));
			PropModels::hewn_stone(
				kit, {0, -0.5f * size, 0}, vec3(0.95f, 1.15f, 0.95f) * size, ROCK[size_t(i + ring) % 3], rng, 0, 0.25f);
			kit.pop();
		}
	}
	// Its roof keeps the sun off.
	kit.box({0, 4.6f, 4.6f}, {16, 0.6f, 9}, ROCK[0]);
	for (const float side: {-1.f, 1.f}) kit.box({6.6f * side, 2.2f, 4.6f}, {1, 5, 9}, ROCK[0]);
	// Slabs on the floor, and what has come off the walls.
	for (int row = 0; row < 8; ++row)
		for (int col = -6; col <= 6; ++col) {
			const vec3 at(0.95f * float(col) + random(-0.12, 0.12) + 0.45f * float(row % 2), -0.13f,
				0.35f + 0.85f * float(row) + random(-0.1, 0.1));
			PropModels::hewn_stone(kit, at, {random(0.52, 0.62), random(0.15, 0.18), random(0.46, 0.54)},
				ROCK[size_t(rng.whole(0, 2))], rng, random(0, 3), 0.3f);
		}
	for (int i = 0; i < 16; ++i) {
		const float side = i % 2 ? 1.f : -1.f, size = random(0.1, 0.3);
		PropModels::hewn_stone(kit, {side * random(1.9, 2.7), 0, random(0.2, 3)}, vec3(1, 0.8f, 0.9f) * size,
			ROCK[size_t(i) % 3], rng, random(0, 3), 0.1f);
	}
}

void draw_torch(MeshKit& kit) {
	kit.kind = KIND_METAL;
	kit.rod({0, 0.1f, -0.3f}, {0, 0.16f, 0}, 0.035f, 0.03f, "3c3632", 8);
	kit.torus({0, 0.18f, 0}, 0.07f, 0.02f, "3c3632", 16, 6);
	kit.kind = KIND_WOOD;
	kit.rod({0, -0.25f, -0.04f}, {0, 0.42f, 0.03f}, 0.04f, 0.06f, "7a5230", 10);
	kit.kind = KIND_CLOTH;
	kit.rod({0, 0.36f, 0.02f}, {0, 0.52f, 0.04f}, 0.085f, 0.075f, "4a3a2c", 12);
}

// Nothing grows in there.
void clear_ground(Object& among) {
	for (const auto& thing: among.children()) {
		clear_ground(*thing);
		auto* const many = dynamic_cast<Copies*>(thing.get());
		if (!many) continue;
		const mat4 here = many->world_transform();
		std::vector<Copies::Copy> kept;
		for (const Copies::Copy& each: many->copies()) {
			const vec3 at = yawed(-AROUND) * (vec3((here * each.at)[3]) - MOUTH);
			if (at.z < 0.1f || at.z > 12 || std::abs(at.x) > 8) kept.push_back(each);
		}
		if (kept.size() < many->copies().size()) many->set(std::move(kept));
	}
}
}

Picture Moments::mine_fight(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::spring), {Season::spring, 9, 1000});
	one.enter("forest", {18, 14}, {1, 0});
	const Hold hands = one.game->empty_hands.hold("picture");
	one.aim({18, 12}, 8), pick_all(one);
	Object& scene = *one.game->entities;
	const vec3 hero = inside({-0.75f, 0, 1.7f}), target = inside({0.65f, 0, 1.95f});
	const auto call = [&](const char* id, vec3 at, float yaw, const char* colour) -> Creature& {
		Creature& made = scene.add<Creature>(id, ModelParams{.c = colour});
		made.position = inside(at), made.rotation.y = AROUND + yaw;
		made.add<CreatureMotion>(made).advance(0.1f);
		return made;
	};
	Creature& slime = call("slime", {0.8f, 0, 1.95f}, -0.5f, "ffb638");
	call("slime", {2.1f, 0, 1.1f}, -0.7f, "6fc8f0"), call("bat", {1.7f, 0.7f, 0.7f}, -0.6f, "");
	one.state().inventory[0] = Stack{"silver_saber"};
	one.take("silver_saber");
	one.play.seconds(1);
	const float yaw = std::atan2(target.x - hero.x, target.z - hero.z);
	one.game->player.position = hero;
	one.game->ask<Mines>().swing({"silver_saber"});
	one.game->player.rotation.y = yaw;
	const vec3 from = inside({0.3f, 1.55f, 8.2f}), to = inside({0.2f, 1.2f, 0});
	gaze(one, wanted, from, to, 33);
	one.finish = [&] {
		clear_ground(one.game->view.scene);
		Shape& cave = scene.add<Shape>("cave", std::make_shared<Model>(draw_cave), KitMaterial::shared());
		cave.position = MOUTH, cave.rotation.y = AROUND;
		Shape& torch = scene.add<Shape>("torch", std::make_shared<Model>(draw_torch), KitMaterial::shared());
		torch.position = inside({-2.35f, 1.5f, 1.5f}), torch.rotation.y = AROUND + 0.6f;
		static_cast<Copies&>(scene.adopt(flames())).set({flames_at(torch.position + vec3(0, 0.5f, 0), 0.5f)});
		place(one, {hero.x, hero.z}, yaw, Face::fierce);
		CharacterRig& he = one.game->player.character();
		he.show(Face::fierce);
		glance(he, target + vec3(0, 0.5f, 0));
		he.joint(Joint::head).rotation.y -= 0.35f;      // so that we see him
		slime.avatar.scale *= vec3(1.2f, 0.78f, 1.1f);  // the blow throws it back
		slime.avatar.rotation.z -= 0.35f, slime.raise(0.22f);
		open_country(one, Skies::SPRING);
	};
	one.play.seconds(0.1);
	one.game->fx.burst(Burst::slime, target + vec3(0, 0.5f, 0), 16),
		one.game->fx.burst(Burst::sparkle, target + vec3(-0.1f, 0.6f, 0), 10);
	return one.see(wanted.number("after", 0.1f));
}
