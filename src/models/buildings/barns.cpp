// Red barns for cows, goats, sheep and pigs, larger with each tier.
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

namespace {
struct Tier {
	int number;
	float half, back, front, base, eaves;
	float lower, upper;  // rise of the roof, in two parts but for the first
	Colour red, roof;
	float door_height;

	float depth() const { return front - back; }
	float ridge() const { return eaves + lower + upper; }
	vec3 middle(float y) const { return {0, y, (front + back) / 2}; }
};
constexpr Tier TIERS[] = {
	{0, 2.75f, -1.7f, 1.45f, 0.28f, 2.55f, 2, 0, BARN_RED, SLATE, 2.1f},
	{1, 3.05f, -1.75f, 1.55f, 0.3f, 2.6f, 1.3f, 0.85f, "b34a3a", "5b6a80", 2.1f},
	{2, 3.2f, -1.8f, 1.6f, 0.5f, 2.75f, 1.4f, 0.9f, "ba4a3a", "58677c", 2.15f},
};
}

static void walls(MeshKit& kit, const Tier& t) {
	footing(kit, -t.half, -1.32f, t.front + 0.04f, t.depth(), t.base, STONE, 20 + t.number);
	footing(kit, 1.32f, t.half, t.front + 0.04f, t.depth(), t.base, STONE, 23 + t.number);
	box(kit, KIND_WOOD, t.middle(t.eaves / 2), {2 * t.half, t.eaves, t.depth()}, t.red);
	const int gaps = int(2 * t.half / 0.42f);
	const float height = t.eaves - t.base, middle = (t.eaves + t.base) / 2;
	for (int i = 0; i <= gaps; ++i)
		kit.box({-t.half + 2 * t.half * float(i) / float(gaps), middle, t.front + 0.02f}, {0.06f, height, 0.04f},
			t.red.darkened(0.14f));
	for (const float side: {-1.f, 1.f})
		kit.box({side * (t.half - 0.06f), middle, t.front + 0.05f}, {0.14f, height, 0.1f}, TRIM);
	kit.box({0, t.eaves - 0.06f, t.front + 0.05f}, {2 * t.half + 0.02f, 0.13f, 0.1f}, TRIM);
}

static void gables_and_roof(MeshKit& kit, const Tier& t) {
	const vec3 top = t.middle(t.eaves);
	if (t.number == 0) {
		gable_walls_z(kit, top, 2 * t.half, t.depth(), t.lower, t.red, KIND_WOOD);
		roof_z(kit, top, 2 * t.half, t.depth(), t.lower, t.roof);
	} else {
		std::array<vec2, 5> outline = gambrel_outline(t.half, t.eaves, t.lower, t.upper);
		kit.kind = KIND_WOOD;
		poly(kit, outline, t.front, t.red);
		std::reverse(outline.begin(), outline.end());
		poly(kit, outline, t.back, t.red);
		roof_gambrel(kit, top, 2 * t.half, t.depth(), t.lower, t.upper, t.roof);
	}
	for (int i = -3; i <= 3; ++i) {
		const float x = 0.4f * float(i), height = t.ridge() - 0.25f - 1.1f * std::abs(x) - t.eaves;
		box(kit, KIND_WOOD, {x, t.eaves + height / 2, t.front + 0.02f}, {0.06f, height, 0.04f}, t.red.darkened(0.14f));
	}
}

static void loft_door(MeshKit& kit, const Tier& t) {
	const float y = t.eaves + 0.72f;
	box(kit, KIND_WOOD, {0, y, t.front + 0.04f}, {0.95f, 0.9f, 0.06f}, TRIM);
	kit.box({0, y, t.front + 0.07f}, {0.78f, 0.74f, 0.04f}, t.red.darkened(0.2f));
	for (const float turn: {0.76f, -0.76f}) kit.box({0, y, t.front + 0.1f}, {1, 0.07f, 0.03f}, TRIM, rolled(turn));
}

static void hay_hoist(MeshKit& kit, const Tier& t) {
	const float y = t.ridge() - 0.32f, loft = t.eaves + 0.72f, z = t.front + 0.64f;
	box(kit, KIND_WOOD, {0, y, t.front + 0.25f}, {0.16f, 0.16f, 0.9f}, TIMBER);
	kit.kind = KIND_METAL;
	kit.cylinder({0.04f, y - 0.16f, z}, 0.09f, 0.09f, 0.08f, IRON, 8, true, rolled(PI / 2));
	kit.torus({0, loft + 0.14f, z}, 0.06f, 0.018f, IRON, 8, 4, TO_FRONT);
	kit.kind = KIND_CLOTH;
	kit.rod({0, y - 0.2f, z}, {0, loft + 0.2f, z}, 0.018f, 0.018f, ROPE, 4);
}

static void milk_can(MeshKit& kit, vec3 foot) {
	kit.kind = KIND_METAL;
	kit.cylinder(foot, 0.16f, 0.16f, 0.5f, "c8ccd0", 10);
	kit.cylinder(foot + vec3(0, 0.5f, 0), 0.16f, 0.09f, 0.12f, "c8ccd0", 10);
	kit.cylinder(foot + vec3(0, 0.62f, 0), 0.1f, 0.1f, 0.06f, "aeb3b8", 10);
}

static void yard(MeshKit& kit, const Tier& t) {
	if (t.number == 0) {
		for (const vec3 at: {vec3(-3.12f, 0, 0.6f), vec3(-3.12f, 0, -0.5f), vec3(-3.12f, 0.55f, 0.05f)})
			hay_bale(kit, at, PI / 2, 0.95f);
	} else if (t.number == 1) {
		hay_bale(kit, {2.35f, 0, t.front + 0.45f}, 0.1f, 0.9f);
		hay_bale(kit, {-2.2f, 0, t.front + 0.45f}, -0.08f, 0.9f);
		hay_bale(kit, {-2.3f, 0.52f, t.front + 0.42f}, 0.15f, 0.85f);
	} else {
		cupola(kit, t.middle(t.ridge()), true, t.roof);
		for (const float x: {-1.45f, 1.45f}) lantern(kit, {x, 2, t.front + 0.24f}, 0.2f);
		box(kit, KIND_WOOD, {2.4f, 0.17f, t.front + 0.5f}, {1.1f, 0.34f, 0.4f}, PLANK);
		box(kit, KIND_CLOTH, {2.4f, 0.34f, t.front + 0.5f}, {1, 0.1f, 0.3f}, HAY.faded(STRAW));
		for (const float x: {-2.1f, -2.52f}) milk_can(kit, {x, 0, t.front + 0.45f});
	}
}

static void barn(MeshKit& kit, const Tier& t) {
	walls(kit, t);
	gables_and_roof(kit, t);
	loft_door(kit, t);
	barn_doors(kit, 0, t.front, 2.3f, t.door_height, t.red.darkened(0.12f), 0.4f * t.base);
	box(kit, KIND_STONE, {0, 0.03f, t.front + 0.35f}, {2.6f, 0.08f, 0.7f}, STONE_DARK);
	if (t.number > 0) {
		hay_hoist(kit, t);
		for (const float side: {-1.f, 1.f})
			window(kit, {side * (t.half - 0.72f), 1.5f, t.front}, 0.6f, 0.6f,
				{.cols = 2, .rows = 2, .box = t.number == 2, .light = true});
	}
	yard(kit, t);
}

static constexpr Recipe rows[] = {
	{"barn", [](MeshKit& kit, const ModelParams&) { barn(kit, TIERS[0]); }},
	{"big_barn", [](MeshKit& kit, const ModelParams&) { barn(kit, TIERS[1]); }},
	{"deluxe_barn", [](MeshKit& kit, const ModelParams&) { barn(kit, TIERS[2]); }},
};
constinit const Family BuildingModels::BARNS = rows;
