/*
 * Fills the far land below the farm with a river, a lane, a bridge, a village, hedges, sheep and
 * walkers. Places are written as an angle and a distance from the eye; off turns them into a shift
 * in x and z, and Land adds the eye and the height of the ground. FarValley::add_to runs it all:
 * it clears the woods that stand in the way first and then sets things down. Heights above the
 * ground build on RAISED, so that meadow, water, lane and feet fit together.
 */
#include "window_valley.h"

#include "window_sky.h"

#include "base/rng.h"
#include "data/villagers.h"
#include "engine/mesh_kit.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/effects/smoke.h"
#include "world/people/figure.h"

namespace {
// Places are told as one sees them from the eye: how many degrees to the right of north, and how many tiles away.
struct Seen {
	float aside, far;
};
// North is toward negative z: {0, 100} gives (0, -100), and {30, 100} gives (50, -86.6).
vec2 off(Seen at) { return at.far * vec2(std::sin(glm::radians(at.aside)), -std::cos(glm::radians(at.aside))); }

struct Land {
	vec3 eye;

	// The height comes from the land alone; of the eye only x and z count. The hills are asked
	// with the same opening each time, so whatever is placed through here stands on the same
	// ground.
	vec3 at(vec2 off, float above = 0) const {
		return {eye.x + off.x, far_height(off, FarValley::HILLS, FarValley::opening()) - 0.4f + above, eye.z + off.y};
	}
	vec3 at(Seen place, float above = 0) const { return at(off(place), above); }
	// A model turned by this has its positive z toward the eye. Due north of the eye that is a
	// turn of 0.
	float toward_eye(Seen place) const { return std::atan2(-off(place).x, -off(place).y); }
};

// It passes all places but the first and the last.
std::vector<vec2> winding(std::span<const Seen> by) {
	// Each stretch between two places is a cubic that starts at b, steered by the neighbours a and
	// d. The river's 11 places give 8 stretches and 128 points. Fewer than four places give none,
	// and draw_ribbon then draws nothing.
	constexpr int STEPS = 16;
	std::vector<vec2> all;
	for (size_t i = 1; i + 2 < by.size(); ++i)
		for (int k = 0; k < STEPS; ++k) {
			const float t = float(k) / STEPS;
			const vec2 a = off(by[i - 1]), b = off(by[i]), c = off(by[i + 1]), d = off(by[i + 2]);
			all.push_back(b + 0.5f * t * (c - a + t * (2.f * a - 5.f * b + 4.f * c - d + t * (3.f * (b - c) + d - a))));
		}
	return all;
}

void draw_ribbon(MeshKit& kit, const Land& land, std::span<const vec2> way, float half, float above, Colour colour) {
	const auto side = [&](size_t i, float out) {
		// The direction is taken from the point before to the point after, and at the ends from
		// the one neighbour there is. Those two points must differ, or there is nothing to
		// normalize.
		const vec2 ahead = half * glm::normalize(way[std::min(i + 1, way.size() - 1)] - way[i ? i - 1 : 0]);
		return land.at(way[i] + out * vec2(ahead.y, -ahead.x), above);
	};
	for (size_t i = 1; i < way.size(); ++i) kit.quad(side(i - 1, 1), side(i - 1, -1), side(i, -1), side(i, 1), colour);
}

constexpr Seen RIVER[] = {{20, 130}, {27, 117}, {33, 106}, {38, 98}, {41.5f, 89}, {42.6f, 82}, {44.5f, 76.5f},
	{48.5f, 74}, {54, 78}, {62, 96}, {68, 120}};
// The lane runs through this very point and the bridge is set on it, so the two move together.
constexpr Seen BRIDGE{44, 77.5f};
constexpr Seen LANE[] = {{52, 30}, {49.6f, 39}, {47, 50}, {43, 61}, {42, 70}, BRIDGE, {47.3f, 85}, {47.6f, 95},
	{45, 103}, {42.7f, 111}, {43.5f, 121}, {40.5f, 137}, {36, 150}, {36, 165}};
constexpr float RAISED = 0.55f;  // above the map's own ground, which ends here and there

void draw_ways(MeshKit& kit, const Land& land) {
	const std::vector<vec2> river = winding(RIVER), lane = winding(LANE);
	kit.kind = KIND_PLAIN;
	// The bank is wider than the water by 0.8 on each side and lies 0.04 below it. The lane is
	// higher than both, so the three do not flicker through one another.
	draw_ribbon(kit, land, river, 3.7f, RAISED + 0.04f, "a9a878");
	draw_ribbon(kit, land, lane, 1.1f, RAISED + 0.12f, "d2bd94");
	kit.kind = KIND_GLASS;
	draw_ribbon(kit, land, river, 2.9f, RAISED + 0.08f, "5fa6c8");
}

// One arch of stone, as long as the river is wide.
void draw_bridge(MeshKit& kit) {
	constexpr int PARTS = 20;
	constexpr float HALF = 5.2f, WIDE = 1.25f, WALL = 0.55f, SPAN = 3.1f;
	const auto deck = [](float x) { return 0.1f + 1.25f * (1 - x * x / (HALF * HALF)); };
	// The opening is 0.7 high in the middle. Beyond SPAN the max keeps the root from a negative
	// number, and the stone goes down to -0.25, below the bridge's own foot.
	const auto arch = [](float x) { return 0.95f * std::sqrt(std::max(0.f, 1 - x * x / (SPAN * SPAN))) - 0.25f; };
	kit.kind = KIND_STONE;
	for (int i = 0; i < PARTS; ++i) {
		const float a = HALF * (2 * float(i) / PARTS - 1), b = a + 2 * HALF / PARTS;
		const Colour stone = i % 2 ? "c9bda6" : "bdb19b";
		kit.quad({a, deck(a), WIDE}, {b, deck(b), WIDE}, {b, deck(b), -WIDE}, {a, deck(a), -WIDE}, "cdbd9c");
		for (const float side: {-1.f, 1.f}) {
			const float out = side * (WIDE + 0.28f), in = side * WIDE;
			// outward swaps the order of the corners, so that the outer face of one wall and the
			// inner face of the other, which look the same way, are wound alike.
			const auto wall = [&](float z, float low_a, float low_b, bool outward) {
				const vec3 p(a, low_a, z), q(b, low_b, z), r(b, deck(b) + WALL, z), t(a, deck(a) + WALL, z);
				if (outward) kit.quad(p, q, r, t, stone);
				else kit.quad(t, r, q, p, stone);
			};
			wall(out, arch(a), arch(b), side > 0);
			wall(in, deck(a), deck(b), side < 0);
			const vec3 p(a, deck(a) + WALL, in), q(b, deck(b) + WALL, in), away(0, 0, out - in);
			if (side > 0) kit.quad(p + away, q + away, q, p, "ded3bc");
			else kit.quad(p, q, q + away, p + away, "ded3bc");
		}
		kit.quad({a, arch(a), -WIDE}, {b, arch(b), -WIDE}, {b, arch(b), WIDE}, {a, arch(a), WIDE}, "6f6758");
	}
}

struct House {
	const char* id;
	Seen at;
	float yaw;
	ModelParams looks = {};
	bool smokes = false;
};
const ModelParams RED{.wall = "e9dcc0", .roof = "8f4f3f"}, BLUE{.wall = "e9dcc0", .roof = "4f6f8f"},
	OCHRE{.wall = "d9c3a0", .roof = "8f4f3f"}, GREEN{.wall = "e2cfae", .roof = "5f7f6a"};

void add_houses(Object& scene, const Land& land) {
	const House houses[] = {{"house_b", {40.8f, 99}, 0.5f, OCHRE, true}, {"smithy", {49.6f, 95}, -0.5f, {}, true},
		{"house_a", {37, 99}, 0.9f, BLUE}, {"general_store", {38.3f, 109}, 0.45f},
		{"tavern", {47.6f, 109}, -0.4f, {}, true}, {"house_b", {52, 107}, -0.9f, GREEN},
		{"house_a", {33.8f, 108}, 0.2f, RED, true}, {"clinic", {45.7f, 121}, -0.2f},
		{"house_a", {40.4f, 120}, 0.8f, RED}, {"house_b", {36, 121}, 0.3f, BLUE, true},
		{"house_a", {50, 120}, -0.7f, OCHRE}, {"village_hall", {42, 134}, 0.05f},
		{"mayor_house", {48, 133}, -0.35f, {}, true}, {"house_b", {37.4f, 134}, 0.6f, OCHRE},
		{"house_a", {45, 146}, -0.4f, GREEN, true}};
	for (const House& each: houses) {
		Shape& house =
			scene.add<Shape>("far house", ModelCache::building(each.id, each.looks), KitMaterial::shared(), false);
		// Sunk a little, so that no gap shows under a house where the ground slopes.
		house.position = land.at(each.at, -0.15f);
		house.rotation.y = land.toward_eye(each.at) + each.yaw;
		if (each.smokes)  // of a fire that has just been lit
			scene.adopt(chimney_smoke(house.position + vec3(1, 4.8f, 0))).scale = vec3(2.2f);
	}
}

// Hedges between the fields, gardens behind the houses, and whoever is up already.
void plant(Object& scene, const Land& land) {
	Rng rng(31);
	std::vector<Copies::Copy> trees;
	const auto grow = [&](Seen at, float size) {
		// A larger tree is sunk deeper, and its turn comes from its distance, so neighbours
		// differ.
		trees.push_back({placed(land.at(at, -0.35f * size), 7 * at.far, size)});
	};
	const std::pair<Seen, Seen> hedges[] = {{{49.5f, 86}, {54, 93}}, {{54, 93}, {57, 112}}, {{34, 90}, {39, 86}},
		{{33, 103}, {28, 118}}, {{57, 112}, {52, 128}}, {{30, 126}, {36, 143}}, {{49, 143}, {54, 130}},
		{{39, 150}, {47, 156}}};
	for (const auto& [from, to]: hedges)
		for (int i = 0; i <= 16; ++i) {
			// size is drawn even where it is not used. The trees 3 and 10 of each hedge stand out
			// at 0.8, about twice as tall as the rest.
			const float way = float(i) / 16, size = float(rng.real(0.3, 0.42));
			grow({glm::mix(from.aside, to.aside, way), glm::mix(from.far, to.far, way)}, i % 7 == 3 ? 0.8f : size);
		}
	const Seen gardens[] = {{50.5f, 67}, {39, 62}, {39.3f, 101}, {43.3f, 102}, {35.4f, 103}, {50.8f, 101}, {36, 113},
		{42, 114}, {49.8f, 112}, {38.2f, 124}, {43.4f, 126}, {47.8f, 125}, {33.6f, 118}, {39.8f, 138}, {45, 137},
		{50.6f, 135}, {42.5f, 148}};
	for (const Seen at: gardens)
		for (int i = 0; i < 3; ++i) {
			const float aside = float(rng.real(-0.9, 0.9)), behind = float(rng.real(0, 3)),
						size = float(rng.real(0.6, 1));
			grow({at.aside + aside, at.far + behind}, size);
		}
	scene.add<Copies>("garden trees", ModelCache::prop("thicket_oak"), KitMaterial::trees(), false)
		.set(std::move(trees));
}

// Fields reach up to the farm where its woods are open.
MeshData meadow(const Land& land) {
	constexpr int ACROSS = 12, DEEP = 12;
	MeshData mesh;
	for (int i = 0; i <= DEEP; ++i)
		for (int j = 0; j <= ACROSS; ++j) {
			const Seen at{36 + 22 * float(j) / ACROSS, 45 + 50 * float(i) / DEEP};
			// The rim stays on the ground and the inside is lifted by RAISED, so the meadow slopes
			// up from its edge instead of ending in a step.
			const bool edge = i == 0 || j == 0 || i == DEEP || j == ACROSS;
			mesh.vertices.push_back({.position = land.at(at, edge ? 0 : RAISED), .normal = pack_normal(UP)});
			if (i == DEEP || j == ACROSS) continue;
			// Each row has 13 points, so d is a + 13 and c is a + 14. Both are added later in the
			// loops, which is why the last row and column start no square.
			const uint32_t a = uint32_t(mesh.vertices.size()) - 1, b = a + 1, c = b + ACROSS + 1, d = a + ACROSS + 1;
			mesh.indices.insert(mesh.indices.end(), {a, d, c, a, c, b});
		}
	return mesh;
}

// On the lane, alone or with a friend.
void add_people(Object& scene, const Land& land) {
	struct Walker {
		const char* who;
		Seen at;
		float yaw;
	};
	const Walker walkers[] = {{"soi", {44.4f, 57}, -0.4f}, {"gichun", {42, 68}, 0.9f}, {"narae", {42.5f, 68.4f}, -0.8f},
		{"dusik", {46.6f, 84}, 0.2f}, {"taeo", {47.9f, 92}, 1.2f}, {"jihoo", {44.2f, 105}, 0},
		{"kongi", {43.7f, 105.5f}, 0.6f}, {"sunrye", {42.9f, 113}, -0.5f}};
	for (const Walker& each: walkers) {
		CharacterRig& body = scene.add<CharacterRig>(VILLAGERS[each.who].look.whole());
		body.position = land.at(each.at, RAISED + 0.12f);
		body.rotation.y = land.toward_eye(each.at) + each.yaw;
		body.scale = vec3(0.42f);  // from so far they would seem as tall as the houses behind them
	}
}

void draw_sheep(MeshKit& kit, const Land& land) {
	Rng rng(8);
	for (int i = 0; i < 9; ++i) {
		const float aside = float(rng.real(45.2, 50)), far = float(rng.real(58, 69)), turn = float(rng.real(0, 6));
		// Everything until pop is in the sheep's own space, with its head toward positive z.
		// Without the pop the next sheep would be placed from this one.
		kit.push_at(land.at(Seen{aside, far}, RAISED), turn, 0.75f);
		kit.sphere({0, 0.5f, 0}, {0.4f, 0.4f, 0.62f}, "f6f0e4", 8, 5);
		kit.sphere({0, 0.7f, 0.62f}, 0.2f, "4a4038", 6, 4);
		kit.pop();
	}
}
}

Valley FarValley::opening() { return {off({43, 88}), 62}; }

void FarValley::add_to(Object& scene, vec3 eye) {
	const Land land{eye};
	// The cleared circles grow with the distance, from 15.4 at 70 tiles to about 29 at 132, so
	// they look about equally wide from the eye.
	for (const Seen at: {Seen{43, 70}, {44, 92}, {43, 112}, {42, 132}})
		clear_near(scene, "far wood", off(at), 0.22f * at.far);
	// Between the trees of the farm one looks down to the river.
	for (float far = 40; far < 80; far += 4) {
		const vec3 gap = land.at(Seen{45.2f, far});
		clear_way(scene, {gap.x, gap.z}, 0.1f * far, far < 46 ? 1.2f : 0.f);
	}
	// draw is run right here and only its mesh is kept, so the lambdas below may hold land by
	// reference.
	const auto add = [&](const char* name, auto draw) -> Shape& {
		return scene.add<Shape>(
			name, std::make_shared<Model>(Model(draw).data(Detail::full)), KitMaterial::shared(), false);
	};
	const auto grass = std::make_shared<Material>("far_land");
	grass->both_sides = true;
	scene.add<Shape>("meadow", std::make_shared<Model>(meadow(land)), grass, false);
	add("ways", [&](MeshKit& kit) { draw_ways(kit, land); });
	add("sheep", [&](MeshKit& kit) { draw_sheep(kit, land); });
	Shape& bridge = add("bridge", draw_bridge);
	// The deck's ends are 0.1 above the bridge's own foot, so this puts them level with RAISED.
	bridge.position = land.at(BRIDGE, RAISED - 0.1f);
	bridge.rotation.y = 0.3f;
	add_people(scene, land);
	add_houses(scene, land);
	plant(scene, land);
}
