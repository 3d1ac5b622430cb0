// Nets, floats, stakes and pots: on the beach and in the water, whose surface is the ground of what swims.
#include "models/outdoors/outdoor_kit.h"
#include "models/plants/plants.h"

#include <cmath>

using namespace PropModels;

// One float, and its rope to the next, half a tile ahead.
static void net_float(MeshKit& kit) {
	mat(kit, KIND_GLAZE);
	// The surface of the sea is y = 0 here, so a float centred at 0.02 with a radius of 0.09 sits
	// with nearly half of itself under water.
	kit.sphere({0, 0.02f, 0}, {0.11f, 0.09f, 0.11f}, "d9763a", 7, 4);
	mat(kit, KIND_CLOTH);
	// The rope runs from z = 0.005 to 0.535, a little past the half tile, so that it ends inside
	// the next float and a row of them shows no gap.
	kit.box({0, 0.05f, 0.27f}, {0.035f, 0.02f, 0.53f}, "e6d8b4");  // above the swell
}

static void buoy(MeshKit& kit) {
	const Colour red = "c9463a", white = "f2eee4";
	mat(kit, KIND_GLAZE);
	// Each part starts where the one below ends: -0.1 + 0.22 = 0.12, then 0.42, then 0.66. Change
	// one height and the parts above it must move too.
	kit.cylinder({0, -0.1f, 0}, 0.3f, 0.34f, 0.22f, red, 10);
	kit.cylinder({0, 0.12f, 0}, 0.25f, 0.17f, 0.3f, white, 10);
	kit.cylinder({0, 0.42f, 0}, 0.17f, 0.1f, 0.24f, red, 10);
	mat(kit, KIND_METAL);
	// The ring's lowest point, 0.72 - 0.07 - 0.018 = 0.632, lies under the top at 0.66, which is
	// what joins it to the buoy.
	kit.torus({0, 0.72f, 0}, 0.07f, 0.018f, "3a3f42", 8, 3, pitched(PI / 2));
}

// Rammed into the bed; a line ends at it.
static void net_stake(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.cylinder({0, -0.1f, 0}, 0.085f, 0.07f, 0.9f, "7d6448", 7);
	mat(kit, KIND_PLAIN);
	// The stake has narrowed to 0.073 at this height, so the painted band at 0.078 lies just
	// outside the wood.
	kit.cylinder({0, 0.62f, 0}, 0.078f, 0.077f, 0.13f, "efe9dc", 7, false);
	mat(kit, KIND_CLOTH);
	for (const float y: {0.05f, 0.11f, 0.17f}) kit.torus({0, y, 0}, 0.085f, 0.025f, "e6d8b4", 8, 3);
}

// Tells whose net lies below it, when it stands in the sea.
static void net_marker(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.rod({0, 0, 0}, {0.16f, 2.1f, 0}, 0.034f, 0.024f, "d8c49a", 6);
	mat(kit, KIND_GLAZE);
	// The pole leans 0.16 over 2.1, which makes x about 0.047 at y = 0.62; the float and the
	// collar below it are shifted to stay threaded on it.
	kit.sphere({0.05f, 0.62f, 0}, {0.15f, 0.17f, 0.15f}, "e0683a", 9, 6);
	kit.cylinder({0.035f, 0.44f, 0}, 0.08f, 0.11f, 0.08f, "f3ead6", 8);
	mat(kit, KIND_CLOTH);
	// The flag is drawn twice, facing either way along z, to be seen from both sides.
	for (const float side: {-1.f, 1.f})
		tri_facing(kit, {0.16f, 2.08f, 0}, {0.13f, 1.68f, 0}, {0.56f, 1.84f, 0.05f}, "d8402f", {0, 0.2f, side});
}

// A heap of net within a circle of 1, drawn out to the sides.
static float fold(vec2 at) { return std::sin(6.4f * at.x + 1.5f * std::sin(2.3f * at.y + 0.6f)); }

// Lifts a point of the flat plan into the heap. The smoothstep has its edges reversed: it gives 1
// up to 0.4 from the middle, 0.5 at 0.7 and 0 from 1 outward, where the net lies flat at 0.008. At
// full strength the height stays between 0.023 and 0.233, so no fold dips under the ground.
static vec3 net_at(vec2 at) {
	const float heap = glm::smoothstep(1.f, 0.4f, glm::length(at));
	const float high = 0.008f + heap * (0.12f + 0.085f * fold(at) + 0.02f * std::sin(11 * at.y));
	return {(0.9f + 0.08f * std::sin(3 * at.y + 1)) * at.x, high, (0.56f + 0.1f * std::sin(2.6f * at.x)) * at.y};
}

// Takes the slope from two points 0.04 to either side along each axis. The order of the cross
// product matters: z by x points up, x by z would turn the light upside down.
static vec3 net_normal(vec2 at) {
	constexpr vec2 X(0.04f, 0), Z(0, 0.04f);
	return glm::normalize(glm::cross(net_at(at + Z) - net_at(at - Z), net_at(at + X) - net_at(at - X)));
}

// The many layers below, which one can't tell apart.
static void net_heap(MeshKit& kit, Colour twine, Colour shade) {
	// Laid out as rings around the middle, which follow the ragged rim better than a square grid
	// would.
	constexpr int AROUND = 20, RINGS = 6;
	const auto knot = [](int ring, int side) {
		// The remainder brings side 20 back to exactly the knot of side 0, so the last strip
		// closes without a seam.
		const float turn = 2 * PI * float(side % AROUND) / AROUND;
		const float ragged = 1 + 0.07f * std::sin(3 * turn) + 0.05f * std::sin(7 * turn);
		return vec2(std::cos(turn), std::sin(turn)) * (ragged * float(ring) / RINGS);
	};
	for (int ring = 0; ring < RINGS; ++ring)
		for (int side = 0; side < AROUND; ++side) {
			const vec2 a = knot(ring, side), b = knot(ring + 1, side), c = knot(ring + 1, side + 1),
					   d = knot(ring, side + 1);
			const vec3 first = net_at(a), across = net_at(c), na = net_normal(a), nc = net_normal(c);
			// The share of twine goes from 0 in a trough to 0.6 on a crest, which makes the folds
			// readable from above.
			const Colour colour = shade.mixed(twine, 0.3f + 0.3f * fold((a + c) * 0.5f));
			kit.tri_smooth(first, net_at(b), across, na, net_normal(b), nc, colour);
			// In the innermost ring a and d are both the middle, so the second triangle would have
			// no area.
			if (ring > 0) kit.tri_smooth(first, across, net_at(d), na, nc, net_normal(d), colour);
		}
}

// A narrow ribbon that follows net_at in short steps, as one straight piece would cut through the
// folds.
static void net_thread(MeshKit& kit, vec2 from, vec2 to, Colour colour) {
	constexpr int STEPS = 11;
	for (int i = 0; i < STEPS; ++i) {
		const vec2 a = glm::mix(from, to, float(i) / STEPS), b = glm::mix(from, to, float(i + 1) / STEPS);
		// Threads are given from z = -1 to 1 without regard to the round rim; pieces whose middle
		// is beyond 0.9 are dropped here.
		if (glm::length((a + b) * 0.5f) > 0.9f) continue;
		// Raised by 0.013 along the normal, so that the ribbon doesn't share a plane with the
		// heap.
		const vec3 up = net_normal(a), p = net_at(a) + 0.013f * up, q = net_at(b) + 0.013f * net_normal(b);
		const vec3 side = 0.008f * glm::normalize(glm::cross(q - p, up));
		kit.quad(p + side, q + side, q - side, p - side, colour);
	}
}

// Hauled out and dropped: it lies in folds, and the line with its floats comes out on one side.
static void spread_net(MeshKit& kit) {
	const Colour twine = "a8a27e";
	mat(kit, KIND_PLAIN);
	net_heap(kit, twine, "5a5a45");
	// Each pair crosses at z = 0: for i = 0 one thread goes from x = -0.4 to 0.4 and the other
	// back, which gives the diamond mesh.
	for (int i = -9; i <= 9; ++i)
		for (const float lean: {-0.4f, 0.4f})
			net_thread(kit, {float(i) / 8 - lean, -1}, {float(i) / 8 + lean, 1}, twine.lightened(0.15f));
	vec3 before(0);
	for (int i = 0; i < 9; ++i) {
		// From 0.35 to 2.99, just under half a turn, which keeps the line on one side. The
		// distance steps through 0.8, 0.9 and 1, so it wanders.
		const float turn = 0.35f + 0.33f * float(i);
		const vec2 on = vec2(std::cos(turn), std::sin(turn)) * (0.8f + 0.2f * float(i % 3) / 2);
		const vec3 at = net_at(on) + vec3(0, 0.035f, 0);
		kit.kind = KIND_CLOTH;
		// The first float has no predecessor, and before is still the origin then.
		if (i > 0) kit.rod(before, at, 0.014f, 0.014f, "d8c49a", 4);
		kit.kind = KIND_GLAZE;
		kit.sphere(at, {0.07f, 0.055f, 0.055f}, i % 4 == 2 ? "e9e2d0" : "d9763a", 7, 4, yawed(turn));
		before = at;
	}
}

// Traps for lobsters, set out to dry, and the floats that tell whose they are.
static void lobster_pots(MeshKit& kit) {
	// Builds one pot around its own origin. The push and the pop must stay paired, or the next pot
	// would be placed within this one.
	const auto pot = [&](vec3 foot, float yaw) {
		kit.push_at(foot, yaw);
		mat(kit, KIND_WOOD);
		kit.box({0, 0.02f, 0}, {0.62f, 0.035f, 0.36f}, "8f7350");
		for (const float x: {-0.29f, 0.f, 0.29f})
			for (int i = 0; i < 5; ++i) {
				// Five straight pieces make the half hoop, from z = 0.17 over the top to -0.17.
				const float a = PI * float(i) / 5, b = PI * float(i + 1) / 5;
				kit.rod({x, 0.03f + 0.17f * std::sin(a), 0.17f * std::cos(a)},
					{x, 0.03f + 0.17f * std::sin(b), 0.17f * std::cos(b)}, 0.016f, 0.016f, "a5875f", 5);
			}
		for (int i = 0; i < 7; ++i) {
			// The half step puts each slat in the middle of its seventh; i = 3 gives a quarter
			// turn, the ridge at 0.202.
			const float a = PI * (0.5f + float(i)) / 7;
			kit.rod({-0.3f, 0.03f + 0.172f * std::sin(a), 0.172f * std::cos(a)},
				{0.3f, 0.03f + 0.172f * std::sin(a), 0.172f * std::cos(a)}, 0.012f, 0.012f, "b99a70", 4);
		}
		mat(kit, KIND_CLOTH);
		for (const float x: {-0.15f, 0.15f})
			kit.torus({x, 0.05f, 0}, 0.13f, 0.012f, "5d8f86", 10, 3, yawed(0.2f) * rolled(PI / 2));
		kit.pop();
	};
	pot({-0.4f, 0, -0.12f}, 0.1f);
	pot({0.34f, 0, -0.08f}, -0.12f);
	pot({0.02f, 0, -0.62f}, 0.3f);
	pot({0.95f, 0, 0.42f}, 1.1f);
	mat(kit, KIND_GLAZE);
	constexpr Colour painted[] = {"d9553a", "f0e8d6", "3f7fae", "e8b13c"};
	for (int i = 0; i < 7; ++i) {
		// The height equals the float's upright radius, so each one rests on the ground.
		const vec3 at = vec3(-0.45f + 0.17f * float(i), 0.075f, 0.44f + 0.07f * float(i % 3));
		kit.sphere(at, {0.085f, 0.075f, 0.075f}, painted[i % 4], 8, 5, yawed(0.7f * float(i)));
	}
	coil(kit, {-0.95f, 0, 0.3f}, 0.19f);
}

// The heights are written by hand after the shapes: the buoy's ring ends at 0.72 + 0.07 + 0.018 =
// 0.808, hence 0.81. Whoever reshapes a model has to adjust its row.
static constexpr Recipe rows[] = {
	{"net_float", always_same<net_float>, {.height = 0.11f, .ripples = true}},
	{"buoy", always_same<buoy>, {.height = 0.81f, .ripples = true}},
	{"net_stake", always_same<net_stake>, {.height = 0.8f, .ripples = true, .bulk = Bulk::large}},
	{"net_marker", always_same<net_marker>, {.height = 2.1f}},
	{"spread_net", always_same<spread_net>, {.w = 2, .d = 2, .height = 0.25f, .seen = Seen::until_winter}},
	{"lobster_pots", always_same<lobster_pots>, {.w = 2, .d = 2, .height = 0.22f, .bulk = Bulk::large}},
};
// With constinit the compiler insists on a constant value, so the family is there before any
// initialiser that runs at startup.
constinit const Family PropModels::FISHING_GEAR = rows;
