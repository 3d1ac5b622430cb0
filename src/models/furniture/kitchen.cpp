// The kitchen, and what hums, ticks and plays in a home.
#include "models/furniture/furniture.h"

using namespace PropModels;

// ---- counter and sink are one height and one green, to stand flush side by side

static constexpr Colour GREEN = "9fb59a", FRONT = GREEN.lightened(0.07f);

// Shared by counter and sink, so their heights and depths cannot drift apart: plinth to 0.06, body
// to 0.86, worktop to 0.92. It leaves the kind at wood, so callers set their own before adding
// fronts.
static void cupboard(MeshKit& kit, float w) {
	mat(kit, KIND_PLAIN);
	kit.box({0, 0.46f, -0.12f}, {w, 0.8f, 0.6f}, GREEN);
	// The plinth's front is at 0.14 and the body's at 0.18, which leaves a recess for the toes.
	kit.box({0, 0.03f, -0.14f}, {w - 0.04f, 0.06f, 0.56f}, GREEN.darkened(0.4f));
	kit.kind = KIND_WOOD;
	bevel_box(kit, {0, 0.89f, -0.1f}, {w + 0.02f, 0.06f, 0.66f}, 0.015f, "c9a06a");
}

static void fruit_bowl(MeshKit& kit) {
	constexpr Colour fruit[] = {"d93b2f", "f2a445", "e8c84a"};
	kit.kind = KIND_PLAIN;
	// Stands on the worktop at 0.92. The outline comes back over the rim to 0.03 at the centre,
	// which makes the inside a shallow cone.
	turn(kit, {0.1f, 0.92f, -0.2f}, {{0, 0}, {0.08f, 0}, {0.13f, 0.07f}, {0.12f, 0.075f}, {0, 0.03f}}, "e8dcc4");
	// Three fruits 0.05 from the bowl's axis are about 0.087 apart, a little under two radii of
	// 0.045, so they press together.
	for (int k = 0; k < 3; ++k) kit.sphere(vec3(0.1f, 0.99f, -0.2f) + around(k, 3) * 0.05f, 0.045f, fruit[k], 7, 5);
}

static void kitchen_counter(MeshKit& kit, const ModelParams& params, Rng&) {
	// A missing width means 2 and anything below 1 becomes 1, which also keeps the division by
	// tiles below defined.
	const int tiles = std::max(1, params.w.value_or(2));
	const float w = float(tiles) - 0.04f;
	cupboard(kit, w);
	for (int i = 0; i < tiles; ++i) {
		// Centre of the i-th unit. Two tiles give w = 1.96 and units of 0.98, so the centres are
		// -0.49 and 0.49.
		const float x = -w / 2 + (float(i) + 0.5f) * w / float(tiles);
		kit.kind = KIND_PLAIN;
		kit.box({x, 0.72f, 0.185f}, {0.86f, 0.13f, 0.02f}, FRONT);
		for (const float side: SIDES) kit.box({x + 0.22f * side, 0.34f, 0.185f}, {0.4f, 0.5f, 0.02f}, FRONT);
		kit.kind = KIND_METAL;
		kit.rod({x - 0.08f, 0.72f, 0.2f}, {x + 0.08f, 0.72f, 0.2f}, 0.012f, 0.012f, BRASS, 5);
		for (const float side: SIDES) kit.sphere({x + 0.05f * side, 0.5f, 0.2f}, 0.018f, BRASS, 6, 4);
	}
	kit.kind = KIND_WOOD;
	// The board is measured from the left end and the jars from the right, so they keep to their
	// ends at any width.
	kit.box({-w / 2 + 0.35f, 0.93f, -0.05f}, {0.36f, 0.025f, 0.24f}, "d8b27e");
	kit.kind = KIND_PLAIN;
	for (int k = 0; k < 2; ++k) {
		// The second jar is taller and further in. Its lid ends at 0.92 + 0.18 + 0.025 = 1.125,
		// which the row rounds to 1.13.
		const float h = 0.14f + 0.04f * float(k), x = w / 2 - 0.25f - 0.14f * float(k);
		kit.cylinder({x, 0.92f, -0.25f}, 0.05f, 0.05f, h, k ? "d9e6e2" : "f2e8d2");
		kit.cylinder({x, 0.92f + h, -0.25f}, 0.052f, 0.052f, 0.025f, "c0584a");
	}
	// On one tile the jars stand at x = 0.23 and 0.09, just where the bowl at 0.1 would go.
	if (tiles > 1) fruit_bowl(kit);
}

static void sink(MeshKit& kit) {
	const Colour steel = "d9d9d2";
	// The same 0.96 a one-tile counter gets from 1 - 0.04, so the gaps between neighbours match.
	cupboard(kit, 0.96f);
	kit.kind = KIND_PLAIN;
	for (const float side: SIDES) kit.box({0.22f * side, 0.4f, 0.185f}, {0.4f, 0.6f, 0.02f}, FRONT);
	kit.kind = KIND_METAL;
	kit.box({0, 0.925f, -0.08f}, {0.6f, 0.02f, 0.42f}, "c9ccc8");
	// The basin is a dark sheet 0.002 above the steel's top at 0.935, not a hollow.
	kit.quad(
		{-0.26f, 0.937f, 0.1f}, {0.26f, 0.937f, 0.1f}, {0.26f, 0.937f, -0.26f}, {-0.26f, 0.937f, -0.26f}, "7f8a8e");
	kit.rod({0, 0.92f, -0.34f}, {0, 1.14f, -0.34f}, 0.022f, 0.02f, steel, 6);
	// Starts where the upright ends and reaches forward to z = -0.16, over the basin.
	kit.rod({0, 1.14f, -0.34f}, {0, 1.1f, -0.16f}, 0.02f, 0.016f, steel, 6);
	for (const float x: {-0.12f, 0.12f}) kit.cylinder({x, 0.92f, -0.34f}, 0.03f, 0.025f, 0.08f, steel, 6);
}

static void fridge(MeshKit& kit) {
	const Colour enamel = "cfe6dc";
	mat(kit, KIND_PLAIN);
	bevel_box(kit, {0, 0.89f, -0.14f}, {0.8f, 1.72f, 0.64f}, 0.07f, enamel);
	// The seam parts upper and lower door; the handles below stop at 1.1 and start again at 1.28,
	// so neither crosses it.
	kit.box({0, 1.2f, 0.18f}, {0.74f, 0.015f, 0.012f}, enamel.darkened(0.3f));
	kit.box({0, 0.03f, -0.12f}, {0.7f, 0.06f, 0.56f}, "3f3d3b");
	kit.box({-0.12f, 0.95f, 0.182f}, {0.16f, 0.2f, 0.006f}, "fbf6ea", rolled(0.08f));  // a note, and who holds it
	kit.sphere({-0.12f, 1.04f, 0.19f}, {0.025f, 0.025f, 0.012f}, "d9644f", 8, 4);
	kit.sphere({0.05f, 1.4f, 0.185f}, {0.035f, 0.035f, 0.012f}, "f2c14e", 8, 4);
	kit.kind = KIND_METAL;
	// Each vec2 is a span of heights, x the lower end and y the upper.
	for (const vec2 y: {vec2(1.28f, 1.5f), vec2(0.72f, 1.1f)})
		kit.rod({0.3f, y.x, 0.193f}, {0.3f, y.y, 0.193f}, 0.018f, 0.018f, "d9d9d2", 6);
}

// ---- what hums, ticks and plays

static void tv(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	bevel_box(kit, {0, 0.22f, -0.1f}, {0.9f, 0.44f, 0.46f}, 0.02f, WALNUT);
	kit.box({0, 0.22f, 0.135f}, {0.78f, 0.3f, 0.01f}, WALNUT.lightened(0.08f));
	kit.kind = KIND_PLAIN;
	bevel_box(kit, {0, 0.72f, -0.12f}, {0.74f, 0.56f, 0.46f}, 0.06f, "3d3f45");
	for (const float y: {0.66f, 0.8f}) knob(kit, {0.27f, y, 0.1f}, 0.035f, 0.03f, "c9c9c2");
	kit.kind = KIND_GLOW;
	// Sunk halfway into the set, whose front is at 0.11, so the screen bulges out by 0.01.
	bevel_box(kit, {-0.07f, 0.73f, 0.1f}, {0.5f, 0.4f, 0.04f}, 0.04f, "8fc8d8");
	kit.kind = KIND_METAL;
	// Both aerials rise from one point 0.01 under the set's top at 1.0, so no gap shows at the
	// foot.
	for (const vec3 tip: {vec3(-0.2f, 1.3f, -0.16f), vec3(0.22f, 1.27f, -0.18f)})
		kit.rod({0, 0.99f, -0.14f}, tip, 0.01f, 0.008f, "b8b8b0", 4);
}

static void radio(MeshKit& kit) {
	const Colour wood = "9a6038";
	mat(kit, KIND_WOOD);
	arch(kit, arch_outline(0.24f, 0, 0.22f, 0.18f, 10), -0.1f, 0.1f, wood);
	// The bars reach from 0.107 to 0.117 and the cloth made after them ends at 0.108, so they
	// stand in front of it.
	for (const float x: {-0.08f, 0.f, 0.08f}) kit.box({x, 0.24f, 0.112f}, {0.015f, 0.2f, 0.01f}, wood.darkened(0.15f));
	kit.kind = KIND_CLOTH;
	arch(kit, arch_outline(0.17f, 0.12f, 0.24f, 0.1f), 0.1f, 0.108f, "d8c49a");
	kit.kind = KIND_GLOW;
	kit.box({0, 0.06f, 0.104f}, {0.26f, 0.06f, 0.01f}, "f5d27a");
	kit.kind = KIND_PLAIN;
	for (const float x: {-0.17f, 0.17f}) knob(kit, {x, 0.06f, 0.1f}, 0.03f, 0.03f, "3a2e28");
}

static void clock_wall(MeshKit& kit) {
	// Middle of the clock's back. The rest is offset from it, growing in z from face to marks to
	// hands to cap, so nothing shares a plane.
	const vec3 c(0, 1.72f, -0.5f);
	const Colour wood = "8a5a36", black = "3a2e28";
	mat(kit, KIND_WOOD);
	kit.cylinder(c, 0.25f, 0.24f, 0.06f, wood, 16, true, FACE_Z);
	kit.sphere(c + vec3(0, 0.27f, 0.03f), {0.05f, 0.035f, 0.03f}, wood, 8, 4);
	kit.kind = KIND_PLAIN;
	kit.disc(c + vec3(0, 0, 0.062f), 0.2f, "f6efdd", 16, FACE_Z);
	for (int k = 0; k < 12; ++k) {
		// Sine for x and cosine for y start at the top and run clockwise: k = 3 gives x = 0.16, y
		// = 0, three o'clock.
		const float a = 2 * PI * float(k) / 12;
		const vec3 mark = k % 3 ? vec3(0.01f, 0.02f, 0.004f) : vec3(0.018f, 0.04f, 0.004f);
		// Turning by -a points each mark at the centre. Those with k % 3 == 0 are the larger ones,
		// at 12, 3, 6 and 9.
		kit.box(c + vec3(0.16f * std::sin(a), 0.16f * std::cos(a), 0.066f), mark, black, rolled(-a));
	}
	kit.box(c + vec3(0, 0.05f, 0.07f), {0.018f, 0.11f, 0.005f}, black);
	kit.box(c + vec3(0.05f, 0.01f, 0.072f), {0.12f, 0.014f, 0.005f}, black, rolled(0.35f));
	kit.sphere(c + vec3(0, 0, 0.075f), {0.02f, 0.02f, 0.008f}, BRASS, 6, 3);
}

// The counter is listed without always_same because it reads params; its .w = 2 repeats the
// builder's own fallback, so change both together.
static constexpr Recipe rows[] = {
	{"kitchen_counter", kitchen_counter, {.w = 2, .height = 1.13f, .any_w = true}},
	{"fridge", always_same<fridge>, {.height = 1.75f}},
	{"sink", always_same<sink>, {.height = 1.16f}},
	{"tv", always_same<tv>, {.height = 1.3f}},
	{"radio", always_same<radio>, {.height = 0.4f}},
	{"clock_wall", always_same<clock_wall>, {.height = 2.03f}},
};
constinit const Family PropModels::KITCHEN = rows;
