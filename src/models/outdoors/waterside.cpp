// Footbridge, mooring post and rowboat, lighthouse. More boats are in boats.cpp.
#include "models/buildings/openings.h"

#include <cmath>

using namespace BuildingModels;

// ---- the footbridge
static void bridge_rail(MeshKit& kit, int span, float z) {
	const auto length = float(span);
	for (int i = 0; i <= span; ++i) {
		// Posts stand 0.12 in from the ends: with span 4 they run from -1.88 to 1.88 in steps of
		// 0.94. span must be at least 1, as its length divides here; bridge sees to that.
		const float x = -length / 2 + 0.12f + (length - 0.24f) * float(i) / length;
		kit.box({x, 0.47f, z}, {0.12f, 0.94f, 0.12f}, TIMBER);
		kit.cone({x, 0.94f, z}, 0.1f, 0.1f, TIMBER.darkened(0.1f), 4, yawed(PI / 4));
		// A pile under every second post and always under the last, so a span of 3 has piles at 0,
		// 2 and 3.
		if (i % 2 == 0 || i == span) kit.box({x, -0.5f, z}, {0.18f, 0.9f, 0.18f}, TIMBER_DARK);
	}
	kit.box({0, 0.86f, z}, {length - 0.12f, 0.08f, 0.1f}, PLANK_LIGHT);
	kit.box({0, 0.46f, z}, {length - 0.12f, 0.06f, 0.06f}, PLANK);
}

static void bridge(MeshKit& kit, const ModelParams& params) {
	const int span = std::max(1, params.len.value_or(4));
	const auto length = float(span);
	// Built along x and turned as a whole; the pop at the end undoes it for whatever comes next.
	kit.push_at({}, params.axis == "z" ? PI / 2 : 0);
	kit.kind = KIND_WOOD;
	for (const float z: {-1.05f, 0.f, 1.05f}) kit.box({0, -0.13f, z}, {length, 0.2f, 0.18f}, TIMBER_DARK);
	// Planks are stretched to fill the length exactly: 4 gives 13 of 0.308, each drawn 0.035
	// narrower for the gap.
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
	// The post ends at 1.05; the pale cut lies 0.001 above so that the two faces do not coincide.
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
// Each station is a cross section; side is -1 or 1 and mirrors it. rowboat joins each to the next,
// so they must stay in order of x. At the bow the two sides come together to 0.04.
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
	// Callers need not mind the corner order: it is turned round if the normal of a, b, c points
	// against outward. These three must not lie on one line, so a triangle repeats its corner as c
	// and d.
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
	// At x = -0.55 and 0.38 up the hull is about 0.53 wide to each side, so half of 0.98 stays
	// inside it.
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
	// The tower's own taper, 1 at 0.45 and 0.72 at 5.4, plus 0.012 so that the red bands lie
	// outside the white wall: at 1.55 it gives 0.950. It repeats the numbers of the white cylinder
	// below, and the bands need the same 12 sides to lie along it.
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
	// 0.45 is the top of the stone foot, where the door stands too. The steps start at 1.16,
	// inside the foot, so they run into it without a gap.
	steps(kit, {.wall = 1.16f, .width = 1.1f, .height = 0.45f, .run = 0.17f});
	kit.kind = KIND_SNOWCAP;
	kit.gable_roof({0, 2.03f, 1.05f}, 1.1f, 0.42f, 0.3f, red.darkened(0.1f), 0.08f, 0.07f);
	kit.kind = KIND_PLASTER;
	kit.gable_end({0, 2.03f, 1.2f}, 1.08f, 0.28f, white);
	// Depths follow the taper, 0.861 at 2.9 and 0.760 at 4.7; both windows keep clear of the
	// bands.
	for (const vec3 place: {vec3(0, 2.9f, 0.86f), vec3(0, 4.7f, 0.76f)})
		window(kit, place, 0.22f, 0.32f, {.frame = white.darkened(0.1f), .cols = 1, .rows = 1});
	kit.kind = KIND_METAL;
	kit.cylinder({0, 5.4f, 0}, 1.02f, 1.02f, 0.12f, IRON, 12);
	// Uprights stand on the gallery at 5.52 and end at 5.96, where the ring lies.
	for (int k = 0; k < 12; ++k) kit.box(around(2 * PI * float(k) / 12, 0.95f, 5.74f), {0.03f, 0.44f, 0.03f}, IRON);
	kit.torus({0, 5.96f, 0}, 0.95f, 0.025f, IRON, 16, 3);
	kit.kind = KIND_GLOW;
	kit.cylinder({0, 5.52f, 0}, 0.52f, 0.52f, 0.78f, "ffe07a", 10);
	kit.mark("light", {0, 5.9f, 0});
	kit.kind = KIND_METAL;
	// The bars span the lamp's height, from 5.52 to 6.3, where the roof begins.
	for (int k = 0; k < 5; ++k)
		kit.box(around(2 * PI * float(k) / 5 + 0.3f, 0.53f, 5.91f), {0.05f, 0.78f, 0.05f}, IRON);
	kit.kind = KIND_SNOWCAP;
	kit.cone({0, 6.3f, 0}, 0.72f, 0.55f, red, 12);
	kit.kind = KIND_METAL;
	kit.sphere({0, 6.9f, 0}, 0.07f, IRON, 6, 4);
}

static constexpr Recipe rows[] = {
	{"bridge", bridge},
	{"dock_post", dock_post},
	{"rowboat", rowboat},
	{"lighthouse", lighthouse},
};
constinit const Family BuildingModels::WATERSIDE = rows;
