// By the water, at the market and down in the mine.
#include "models/buildings/facades.h"
#include "models/buildings/openings.h"

#include <cmath>

using namespace BuildingModels;

// ---- the footbridge
static void bridge_rail(MeshKit& kit, int span, float z) {
	const auto length = float(span);
	for (int i = 0; i <= span; ++i) {
		const float x = -length / 2 + 0.12f + (length - 0.24f) * float(i) / length;
		kit.box({x, 0.47f, z}, {0.12f, 0.94f, 0.12f}, TIMBER);
		kit.cone({x, 0.94f, z}, 0.1f, 0.1f, TIMBER.darkened(0.1f), 4, yawed(PI / 4));
		if (i % 2 == 0 || i == span) kit.box({x, -0.5f, z}, {0.18f, 0.9f, 0.18f}, TIMBER_DARK);
	}
	kit.box({0, 0.86f, z}, {length - 0.12f, 0.08f, 0.1f}, PLANK_LIGHT);
	kit.box({0, 0.46f, z}, {length - 0.12f, 0.06f, 0.06f}, PLANK);
}

static void bridge(MeshKit& kit, const ModelParams& params) {
	const int span = std::max(1, params.len.value_or(4));
	const auto length = float(span);
	kit.push_at({}, params.axis == "z" ? PI / 2 : 0);
	kit.kind = KIND_WOOD;
	for (const float z: {-1.05f, 0.f, 1.05f}) kit.box({0, -0.13f, z}, {length, 0.2f, 0.18f}, TIMBER_DARK);
	const int planks = std::max(2, int(length / 0.3f));
	const float wide = length / float(planks);
	for (int i = 0; i < planks; ++i)
		kit.box({-length / 2 + (float(i) + 0.5f) * wide, 0.02f, 0}, {wide - 0.035f, 0.07f, 2.86f},
			vary(PLANK, i, 230, 0.09), yawed(float(hash(i, 231) - 0.5) * 0.04f));
	for (const float z: {-1.36f, 1.36f}) bridge_rail(kit, span, z);
	kit.pop();
}

static void dock_post(MeshKit& kit, const ModelParams&) {
	kit.kind = KIND_WOOD;
	kit.cylinder({0, -0.9f, 0}, 0.19f, 0.17f, 1.95f, TIMBER, 8);
	kit.disc({0, 1.051f, 0}, 0.16f, "c9a577", 8);
	kit.kind = KIND_CLOTH;
	for (const float y: {0.62f, 0.72f, 0.82f}) kit.torus({0, y, 0}, 0.19f, 0.035f, ROPE, 10, 4);
	kit.kind = KIND_METAL;
	kit.torus({0, 0.35f, 0.2f}, 0.08f, 0.018f, IRON, 8, 3, TO_FRONT);
	kit.kind = KIND_STONE;
	for (int k = 0; k < 5; ++k)
		kit.blob(around(1.3f * float(k), 0.17f, 0.05f + 0.05f * float(k)), {0.05f, 0.04f, 0.05f}, "a9a89c", 0.2f, 5, 3);
}

// ---- the rowboat
namespace {
struct Station {  // of the hull, from stern to bow
	float x, gunwale, gunwale_half, chine, chine_half, keel;
	vec3 top(float side) const { return {x, gunwale, side * gunwale_half}; }
	vec3 edge(float side) const { return {x, chine, side * chine_half}; }
	vec3 bottom() const { return {x, keel, 0}; }
} constexpr HULL[] = {{-1.3f, 0.56f, 0.42f, 0.2f, 0.33f, 0.08f}, {-0.6f, 0.5f, 0.57f, 0.15f, 0.45f, 0.02f},
	{0.2f, 0.5f, 0.6f, 0.15f, 0.46f, 0.02f}, {0.9f, 0.56f, 0.42f, 0.22f, 0.3f, 0.1f},
	{1.42f, 0.7f, 0.02f, 0.42f, 0.02f, 0.36f}};

struct Sides {
	Colour out, in;
};

// A board with another colour on each face. It has a thickness, or one colour would show through the other.
void panel(MeshKit& kit, vec3 a, vec3 b, vec3 c, vec3 d, Sides colours, vec3 outward) {
	if (glm::dot(glm::cross(b - a, c - a), outward) < 0) {
		std::swap(a, d);
		std::swap(b, c);
	}
	const vec3 in = -0.015f * glm::normalize(outward);
	kit.quad(a, b, c, d, colours.out);
	kit.quad(a + in, d + in, c + in, b + in, colours.in);  // bent along the same line
}
}

static void rowboat(MeshKit& kit, const ModelParams&) {
	const Colour white = "efe9dc", blue = "4f86b8", inside = "b58d5e";
	for (int i = 0; i + 1 < int(std::size(HULL)); ++i)
		for (const float side: {-1.f, 1.f}) {
			const Station &a = HULL[i], &b = HULL[i + 1];
			panel(kit, a.top(side), b.top(side), b.edge(side), a.edge(side), {blue, inside}, {0, 0, side});
			panel(kit, a.edge(side), b.edge(side), b.bottom(), a.bottom(), {white, inside.darkened(0.1f)},
				{0, -0.6f, side});
		}
	kit.kind = KIND_WOOD;
	const Station& stern = HULL[0];
	panel(kit, stern.top(-1), stern.top(1), stern.edge(1), stern.edge(-1), {white, inside}, {-1, 0, 0});
	panel(kit, stern.edge(-1), stern.edge(1), stern.bottom(), stern.bottom(), {white.darkened(0.05f), inside},
		{-1, 0, 0});
	kit.quad({-1, 0.16f, 0.3f}, {0.5f, 0.16f, 0.3f}, {0.5f, 0.16f, -0.3f}, {-1, 0.16f, -0.3f}, inside.darkened(0.15f));
	for (int i = 0; i + 1 < int(std::size(HULL)); ++i)
		for (const float side: {-1.f, 1.f})
			kit.rod(HULL[i].top(side) + vec3(0, 0.02f, 0), HULL[i + 1].top(side) + vec3(0, 0.02f, 0), 0.035f, 0.035f,
				"8a6040", 4);
	kit.box({-0.55f, 0.38f, 0}, {0.26f, 0.05f, 0.98f}, PLANK_LIGHT);  // thwarts, from side to side
	kit.box({0.45f, 0.38f, 0}, {0.26f, 0.05f, 0.85f}, PLANK_LIGHT);
	for (const float z: {-0.12f, 0.14f}) {
		kit.rod({-1, 0.44f, z}, {0.9f, 0.46f, 1.6f * z}, 0.025f, 0.025f, PLANK_LIGHT, 4);
		kit.box({-0.95f, 0.44f, z}, {0.36f, 0.02f, 0.12f}, PLANK_LIGHT);
	}
	kit.kind = KIND_CLOTH;
	kit.torus({-0.05f, 0.2f, 0}, 0.12f, 0.035f, ROPE, 10, 4);
}

// ---- the lighthouse
static void lighthouse(MeshKit& kit, const ModelParams&) {
	const Colour white = "f2eee4", red = "c9463a";
	const auto radius = [](float y) { return 1 - 0.28f * (y - 0.45f) / 4.95f + 0.012f; };
	kit.kind = KIND_STONE;
	kit.cylinder({0, -0.05f, 0}, 1.38f, 1.3f, 0.5f, STONE, 8);
	kit.kind = KIND_PLASTER;
	kit.cylinder({0, 0.45f, 0}, 1, 0.72f, 4.95f, white, 12, false);
	for (const vec2 band: {vec2(1.55f, 2.3f), vec2(3.55f, 4.25f)})
		kit.cylinder({0, band.x, 0}, radius(band.x), radius(band.y), band.y - band.x, red, 12, false);
	kit.push_at({0, 0.45f, 0.98f});
	door(kit, {}, 0.55f, 1.15f, red.darkened(0.15f),
		{.frame = white.darkened(0.1f), .planks = 2, .arch = true, .step = false});
	kit.pop();
	// The door is low: a porch tells that people go in and out.
	kit.kind = KIND_STONE;
	for (const float x: {-0.47f, 0.47f}) {
		kit.box({x, 1.2f, 1.08f}, {0.17f, 1.54f, 0.26f}, STONE.lightened(0.12f));
		kit.box({x, 1.99f, 1.09f}, {0.24f, 0.09f, 0.32f}, STONE.lightened(0.2f));
	}
	steps(kit, {.wall = 1.16f, .width = 1.1f, .height = 0.45f, .run = 0.17f});
	kit.kind = KIND_SNOWCAP;
	kit.gable_roof({0, 2.03f, 1.05f}, 1.1f, 0.42f, 0.3f, red.darkened(0.1f), 0.08f, 0.07f);
	kit.kind = KIND_PLASTER;
	kit.gable_end({0, 2.03f, 1.2f}, 1.08f, 0.28f, white);
	for (const vec3 place: {vec3(0, 2.9f, 0.86f), vec3(0, 4.7f, 0.76f)})
		window(kit, place, 0.22f, 0.32f, {.frame = white.darkened(0.1f), .cols = 1, .rows = 1});
	kit.kind = KIND_METAL;
	kit.cylinder({0, 5.4f, 0}, 1.02f, 1.02f, 0.12f, IRON, 12);
	for (int k = 0; k < 12; ++k) kit.box(around(2 * PI * float(k) / 12, 0.95f, 5.74f), {0.03f, 0.44f, 0.03f}, IRON);
	kit.torus({0, 5.96f, 0}, 0.95f, 0.025f, IRON, 16, 3);
	kit.kind = KIND_GLOW;
	kit.cylinder({0, 5.52f, 0}, 0.52f, 0.52f, 0.78f, "ffe07a", 10);
	kit.mark("light", {0, 5.9f, 0});
	kit.kind = KIND_METAL;
	for (int k = 0; k < 5; ++k)
		kit.box(around(2 * PI * float(k) / 5 + 0.3f, 0.53f, 5.91f), {0.05f, 0.78f, 0.05f}, IRON);
	kit.kind = KIND_SNOWCAP;
	kit.cone({0, 6.3f, 0}, 0.72f, 0.55f, red, 12);
	kit.kind = KIND_METAL;
	kit.sphere({0, 6.9f, 0}, 0.07f, IRON, 6, 4);
}

// ---- the market stall
static void goods(MeshKit& kit) {
	constexpr Colour HARVEST[] = {"d9533f", "e9c64d", "88b45a"}, JARS[] = {"e8a33c", "b8403a", "7aa84f", "d8b25a"};
	for (int i = 0; i < 3; ++i) {
		const vec3 basket(-0.85f + 0.85f * float(i), 0.96f, 0.42f);
		kit.kind = KIND_WOOD;
		kit.cylinder(basket, 0.24f, 0.3f, 0.16f, "b08a5a", 10);
		kit.kind = KIND_PLAIN;
		for (int j = 0; j < 5; ++j) {
			const float angle = 2 * PI * float(j) / 5;
			const vec3 at(0.14f * std::cos(angle), 0.2f + 0.03f * float(j % 2), 0.12f * std::sin(angle));
			kit.sphere(basket + at, {0.1f, 0.09f, 0.1f}, vary(HARVEST[i], j, 270, 0.08), 6, 4);
		}
	}
	kit.kind = KIND_GLASS;
	for (int j = 0; j < 4; ++j) kit.cylinder({-0.9f + 0.6f * float(j), 1.28f, -0.7f}, 0.08f, 0.08f, 0.2f, JARS[j], 8);
}

static void stall(MeshKit& kit, const ModelParams& params) {
	const Colour accent = colour_or(params.color, "d9644f"), cream = "f4ead6";
	kit.kind = KIND_WOOD;
	for (const float x: {-1.35f, 1.35f})
		for (const float z: {0.78f, -0.8f}) kit.box({x, 1.2f, z}, {0.1f, 2.4f, 0.1f}, TIMBER);
	kit.box({0, 0.45f, 0.42f}, {2.6f, 0.9f, 0.55f}, PLANK);
	for (int i = 0; i < 5; ++i)
		kit.box(
			{-1.04f + 0.52f * float(i), 0.45f, 0.705f}, {0.48f, 0.82f, 0.02f}, i % 2 ? cream : accent.darkened(0.1f));
	kit.box({0, 0.93f, 0.42f}, {2.75f, 0.06f, 0.66f}, PLANK_LIGHT);
	kit.box({0, 1.25f, -0.7f}, {2.6f, 0.06f, 0.3f}, PLANK_LIGHT);
	awning(kit, {.x = 0,
					.wall = -0.86f,
					.width = 2.9f,
					.top = 2.62f,
					.depth = 1.8f,
					.drop = 0.4f,
					.even = accent,
					.odd = cream});
	sign_board(kit, {0, 2.44f, 0.98f}, 1.5f, 0.3f, {.board = cream, .frame = accent.darkened(0.3f), .ink = INK_DARK});
	if (params.kind != "bare") goods(kit);  // or something of its own lies there
}

// ---- in the mine
static void ladder(MeshKit& kit, vec3 from, vec3 to, float width) {
	const Colour wood = "9a7a52";
	const vec3 half(width / 2, 0, 0);
	kit.kind = KIND_WOOD;
	for (const vec3 side: {-half, half}) kit.rod(from + side, to + side, 0.035f, 0.035f, wood, 5);
	const int steps = int(glm::length(to - from) / 0.3f);
	for (int i = 1; i < steps; ++i) {
		const vec3 at = from + (to - from) * (float(i) / float(steps));
		kit.rod(at - half, at + half, 0.022f, 0.022f, wood.lightened(0.08f), 4);
	}
}

static void mine_ladder_down(MeshKit& kit, const ModelParams&) {
	kit.kind = KIND_PLAIN;
	kit.disc({0, 0.012f, 0.02f}, 0.38f, "120e0b", 12);
	kit.kind = KIND_STONE;
	for (int k = 0; k < 9; ++k)
		kit.blob(around(2 * PI * float(k) / 9, 0.42f, 0.04f) + vec3(0, 0, 0.02f), {0.12f, 0.07f, 0.1f},
			vary("7d7468", k, 280, 0.12), 0.2f, 5, 3);
	ladder(kit, {0, -0.6f, 0.05f}, {0, 0.42f, -0.12f}, 0.34f);
}

static void mine_ladder_up(MeshKit& kit, const ModelParams&) {
	ladder(kit, {0, 0, 0.25f}, {0, 3.3f, -0.42f}, 0.46f);
	kit.kind = KIND_STONE;
	for (int k = 0; k < 4; ++k)
		kit.blob({-0.35f + 0.23f * float(k), 0.05f, 0.3f + 0.1f * float(k % 2)}, {0.11f, 0.08f, 0.1f},
			vary("7d7468", k, 281, 0.12), 0.2f, 5, 3);
	kit.kind = KIND_CLOTH;
	kit.torus({0.36f, 0.05f, 0.1f}, 0.13f, 0.035f, ROPE, 10, 4);
	kit.kind = KIND_GLOW;
	kit.disc({0, 3.3f, -0.45f}, 0.3f, "fff0c2", 10);
}

static void cage(MeshKit& kit, Colour iron) {
	box(kit, KIND_METAL, {0, 0.05f, 0}, {1.66f, 0.1f, 1.66f}, "6f7378");
	for (const float x: {-0.8f, 0.8f})
		for (const float z: {-0.8f, 0.8f}) kit.box({x, 1.3f, z}, {0.09f, 2.5f, 0.09f}, iron);
	for (const float y: {2.52f, 1.25f})
		for (const float side: {-0.8f, 0.8f}) {
			kit.box({0, y, side}, {1.68f, 0.08f, 0.08f}, iron);
			kit.box({side, y, 0}, {0.08f, 0.08f, 1.68f}, iron);
		}
	for (int k = 0; k < 7; ++k)
		kit.box({-0.6f + 0.2f * float(k), 1.3f, -0.8f}, {0.03f, 2.4f, 0.03f}, iron.darkened(0.1f));
	kit.kind = KIND_WOOD;
	const float rise = 1.08f, run = 1.56f;
	for (const float x: {-0.8f, 0.8f})
		kit.box({x, 0.66f, 0}, {0.04f, 0.06f, std::hypot(rise, run)}, iron, pitched(-std::atan2(rise, run)));
	for (int k = 0; k < 4; ++k) kit.box({-0.72f + 0.18f * float(k), 1.2f, 0.84f}, {0.03f, 2.2f, 0.03f}, "8a8e94");
	for (const float y: {2.2f, 0.25f}) kit.box({-0.45f, y, 0.84f}, {0.7f, 0.05f, 0.04f}, "8a8e94");
}

static void mine_elevator(MeshKit& kit, const ModelParams&) {
	const Colour iron = "5a5d63";
	const vec3 control(0.62f, 1.2f, 0.88f);
	cage(kit, iron);
	kit.kind = KIND_CLOTH;
	for (const float x: {-0.15f, 0.15f}) kit.rod({x, 2.55f, 0}, {x, 4.2f, 0}, 0.02f, 0.02f, "6d6a64", 4);
	kit.kind = KIND_METAL;
	kit.torus({0, 2.62f, 0}, 0.22f, 0.04f, iron, 12, 4, TO_FRONT);
	kit.box({0, 2.52f, 0}, {1.68f, 0.08f, 0.08f}, iron);
	kit.box(control, {0.24f, 0.34f, 0.1f}, "3f4246");
	kit.rod(control + vec3(0.05f, 0.1f, 0.05f), control + vec3(0.12f, 0.35f, 0.15f), 0.02f, 0.02f, IRON, 4);
	kit.sphere(control + vec3(0.12f, 0.36f, 0.15f), 0.04f, "c9463a", 5, 3);
	kit.kind = KIND_GLOW;
	kit.sphere(control + vec3(-0.05f, -0.05f, 0.06f), {0.035f, 0.035f, 0.02f}, "7cf08a", 5, 3);
	kit.mark("light", control + vec3(0, 0, 0.1f));
	kit.kind = KIND_METAL;
	kit.cylinder({-0.35f, 2.34f, 0.84f}, 0.18f, 0.18f, 0.03f, BRASS, 10, true, TO_FRONT);
	kit.box({-0.3f, 2.38f, 0.88f}, {0.12f, 0.02f, 0.01f}, DARK, rolled(0.6f));
}

// Bands hold its ends together, with a rivet wherever two plates meet, and a ring to couple it.
static void bind_tub(MeshKit& kit, Colour iron) {
	const auto rivet = [&](vec3 at) { kit.sphere(at, 0.016f, iron.lightened(0.32f), 7, 4); };
	for (const float s: {-1.f, 1.f}) {
		for (const float z: {-0.28f, 0.f, 0.28f}) {
			kit.box({0.53f * s, 0.55f, z}, {0.02f, 0.56f, 0.06f}, iron);
			for (const float up: {0.33f, 0.55f, 0.75f}) rivet({0.541f * s, up, z});
		}
		kit.box({0.528f * s, 0.55f, 0}, {0.02f, 0.05f, 0.64f}, iron.lightened(0.06f));
		kit.torus({0.58f * s, 0.3f, 0}, 0.05f, 0.013f, IRON, 12, 5);
	}
	for (const float x: {-0.35f, 0.f, 0.35f})
		for (const float up: {0.33f, 0.55f, 0.75f}) rivet({x, up, 0.336f});
}

static void minecart(MeshKit& kit, const ModelParams&) {
	const Colour rust = "8a5a42";
	kit.kind = KIND_WOOD;
	for (int k = 0; k < 5; ++k)
		kit.box({-0.8f + 0.4f * float(k), 0.03f, 0}, {0.14f, 0.06f, 0.85f}, vary(TIMBER, k, 290, 0.08));
	kit.kind = KIND_METAL;
	for (const float z: {-0.28f, 0.28f}) kit.box({0, 0.09f, z}, {2, 0.07f, 0.06f}, "7d7f84");
	for (const float x: {-0.38f, 0.38f})
		for (const float z: {-0.3f, 0.3f})
			kit.cylinder({x, 0.2f, z - 0.03f}, 0.13f, 0.13f, 0.06f, IRON, 8, true, TO_FRONT);
	kit.box({0, 0.55f, 0}, {1.05f, 0.55f, 0.64f}, rust);
	kit.box({0, 0.84f, 0}, {1.15f, 0.06f, 0.72f}, rust.lightened(0.12f));
	for (const float x: {-0.35f, 0.f, 0.35f}) kit.box({x, 0.55f, 0.325f}, {0.06f, 0.56f, 0.02f}, rust.darkened(0.25f));
	bind_tub(kit, rust.darkened(0.25f));
	kit.kind = KIND_STONE;
	for (int k = 0; k < 7; ++k)
		kit.blob({-0.38f + 0.25f * float(k % 4), 0.88f + 0.05f * float(k / 4), -0.12f + 0.22f * float(k % 2)},
			{0.14f, 0.1f, 0.13f}, k % 3 ? Colour("4a4644") : Colour("c98a4a"), 0.2f, 5, 3);
}

static constexpr Recipe rows[] = {
	{"bridge", bridge},
	{"dock_post", dock_post},
	{"rowboat", rowboat},
	{"lighthouse", lighthouse},
	{"stall", stall},
	{"mine_ladder_down", mine_ladder_down},
	{"mine_ladder_up", mine_ladder_up},
	{"mine_elevator", mine_elevator},
	{"minecart", minecart},
};
constinit const Family BuildingModels::WATERSIDE = rows;
