// Houses for hens, ducks and rabbits, larger with each tier.
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

namespace {
struct Tier {
	int number;
	float half, back, front, floor, eaves, rise;
	Colour wall, roof, trim, door;
	float door_height, hatch;  // x of the hens' own door
	float window_width;
	std::array<float, 2> windows;
	int window_count;

	float depth() const { return front - back; }
	vec3 middle(float y) const { return {0, y, (front + back) / 2}; }
	Surface surface() const { return number == 2 ? KIND_PLASTER : KIND_WOOD; }
};
constexpr Tier TIERS[] = {
	{0, 2.45f, -1.2f, 0.85f, 0.3f, 2.2f, 0.95f, "b88a57", "98573d", "8a6240", "8a5d3b", 1.38f, 1.35f, 0.58f, {0}, 1},
	{1, 2.6f, -1.25f, 0.9f, 0.3f, 2.35f, 1.05f, "e8d49f", "b85b3c", TRIM, "b3543d", 1.48f, 0.75f, 0.58f, {-0.35f, 1.9f},
		2},
	{2, 2.72f, -1.3f, 0.95f, 0.4f, 2.5f, 1.15f, CREAM, "5f7d8f", TIMBER, SAGE.darkened(0.1f), 1.52f, 0.75f, 0.62f,
		{-0.35f, 1.9f}, 2},
};
}

static void base(MeshKit& kit, const Tier& t) {
	if (t.number == 2) return footing(kit, -t.half, t.half, t.front + 0.04f, t.depth(), t.floor, STONE, 30);
	box(kit, KIND_PLAIN, t.middle(t.floor / 2), {2 * t.half - 0.3f, t.floor, t.depth() - 0.3f}, "3a3027");
	for (const float x: {-t.half + 0.2f, -0.1f, t.half - 0.2f})
		for (const float z: {t.back + 0.2f, t.front - 0.17f})
			box(kit, KIND_STONE, {x, t.floor / 2, z}, {0.32f, t.floor + 0.02f, 0.3f},
				vary(STONE, double(x), double(z), 0.08));
}

static void walls(MeshKit& kit, const Tier& t) {
	const float height = t.eaves - t.floor, middle = (t.floor + t.eaves) / 2, width = 2 * t.half;
	box(kit, t.surface(), t.middle(middle), {width, height, t.depth()}, t.wall);
	kit.kind = KIND_WOOD;
	if (t.number == 0) {
		const int boards = int(width / 0.36f);
		const float step = width / float(boards);
		for (int i = 0; i < boards; ++i)
			kit.box({-t.half + (float(i) + 0.5f) * step, middle, t.front + 0.015f}, {step - 0.03f, height, 0.03f},
				vary(t.wall, i, 1, 0.07));
	} else if (t.number == 1) {
		for (int i = 0; i < int(height / 0.24f); ++i)
			kit.box({0, t.floor + 0.12f + 0.24f * float(i), t.front + 0.02f}, {width, 0.2f, 0.04f},
				vary(t.wall, i, 2, 0.04), pitched(-0.08f));
	}
	for (const float side: {-1.f, 1.f})
		kit.box({side * (t.half - 0.06f), middle, t.front + 0.04f}, {0.14f, height, 0.1f}, t.trim);
	kit.box({0, t.eaves - 0.07f, t.front + 0.05f}, {width + 0.04f, 0.14f, 0.1f}, t.trim);
	gable_walls_x(kit, t.middle(t.eaves), width, t.depth(), t.rise, t.wall, t.surface());
	roof_x(kit, t.middle(t.eaves), width, t.depth(), t.rise, t.roof);
}

static void hatch(MeshKit& kit, const Tier& t) {
	box(kit, KIND_PLAIN, {t.hatch, t.floor + 0.22f, t.front + 0.035f}, {0.38f, 0.42f, 0.03f}, DARK);
	box(kit, KIND_WOOD, {t.hatch + 0.05f, t.floor + 0.62f, t.front + 0.035f}, {0.46f, 0.32f, 0.07f}, t.trim);
	const vec3 sill(t.hatch, t.floor + 0.02f, t.front + 0.05f), ground(t.hatch, 0.03f, t.front + 0.72f);
	const vec3 way = ground - sill;
	const mat3 slope = pitched(std::atan2(-way.y, way.z));
	kit.box((sill + ground) * 0.5f, {0.36f, 0.04f, glm::length(way)}, PLANK, slope);
	for (const float along: {0.2f, 0.48f, 0.76f})
		kit.box(sill + way * along + slope * vec3(0, 0.03f, 0), {0.36f, 0.03f, 0.04f}, PLANK.darkened(0.2f), slope);
}

static void yard(MeshKit& kit, const Tier& t) {
	if (t.number == 0) {
		kit.kind = KIND_CLOTH;
		kit.blob({-2.35f, 0.25f, t.front + 0.3f}, {0.22f, 0.26f, 0.18f}, "d9c49a", 0.1f, 7, 4);
		box(kit, KIND_WOOD, {0.5f, 0.1f, t.front + 0.35f}, {0.6f, 0.2f, 0.22f}, PLANK);
		box(kit, KIND_GLASS, {0.5f, 0.195f, t.front + 0.35f}, {0.5f, 0.02f, 0.14f}, WATER);
		return;
	}
	cupola(kit, {0.75f, t.eaves + t.rise - 0.05f, t.middle(0).z}, t.number == 2, t.roof, 0.72f);
	barrel(kit, {2.35f, 0, t.front + 0.35f}, 0.62f, "9c7a55");
	if (t.number == 1) return;
	lantern(kit, {-0.9f, t.floor + 1.35f, t.front + 0.22f}, 0.2f);
	const vec3 plaque(-2.25f, t.floor + 0.95f, t.front);
	const mat3 taller(1, 0, 0, 0, 1.3f, 0, 0, 0, 1);
	kit.kind = KIND_WOOD;
	kit.cylinder(plaque, 0.22f, 0.22f, 0.05f, TIMBER, 10, true, taller * TO_FRONT);
	kit.kind = KIND_PLAIN;
	kit.sphere(plaque + vec3(0, 0, 0.06f), {0.11f, 0.14f, 0.03f}, "f3e6c6", 8, 4);
	bush(kit, {1.78f, 0, t.front + 0.35f}, {0.32f, 0.3f, 0.25f}, LEAF, 4, 31);
}

static void coop(MeshKit& kit, const Tier& t) {
	base(kit, t);
	walls(kit, t);
	door(kit, {-1.5f, t.floor, t.front}, 0.82f, t.door_height, t.door, {.frame = t.trim, .planks = 3, .step = false});
	steps(kit,
		{.x = -1.5f, .wall = t.front + 0.04f, .height = t.floor, .colour = PLANK, .kind = KIND_WOOD, .run = 0.24f});
	hatch(kit, t);
	for (int i = 0; i < t.window_count; ++i)
		window(kit, {t.windows[size_t(i)], t.floor + 1.02f, t.front}, t.window_width, 0.5f,
			{.frame = t.trim, .cols = 2, .rows = 2, .box = t.number == 2, .light = true});
	yard(kit, t);
}

static constexpr Recipe rows[] = {
	{"coop", [](MeshKit& kit, const ModelParams&) { coop(kit, TIERS[0]); }},
	{"big_coop", [](MeshKit& kit, const ModelParams&) { coop(kit, TIERS[1]); }},
	{"deluxe_coop", [](MeshKit& kit, const ModelParams&) { coop(kit, TIERS[2]); }},
};
constinit const Family BuildingModels::COOPS = rows;
