// What people have left at the water. What swims has the surface for its ground.
#include "base/rng.h"
#include "models/outdoors/boats.h"
#include "models/outdoors/rocks.h"
#include "models/plants/plants.h"

#include <cmath>

using namespace PropModels;

// Grey with salt, on two beams that reach to the next one.
static void beach_plank(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.box({0, 0.055f, 0}, {1.5f, 0.05f, 0.27f}, "b39b7c");
	for (const float x: {-0.6f, 0.6f}) kit.box({x, 0.01f, 0}, {0.12f, 0.06f, 0.46f}, "6f5c45");
}

// One float, and its rope to the next, half a tile ahead.
static void net_float(MeshKit& kit) {
	mat(kit, KIND_GLAZE);
	kit.sphere({0, 0.02f, 0}, {0.11f, 0.09f, 0.11f}, "d9763a", 7, 4);
	mat(kit, KIND_CLOTH);
	kit.box({0, 0.05f, 0.27f}, {0.035f, 0.02f, 0.53f}, "e6d8b4");  // above the swell
}

static void buoy(MeshKit& kit) {
	const Colour red = "c9463a", white = "f2eee4";
	mat(kit, KIND_GLAZE);
	kit.cylinder({0, -0.1f, 0}, 0.3f, 0.34f, 0.22f, red, 10);
	kit.cylinder({0, 0.12f, 0}, 0.25f, 0.17f, 0.3f, white, 10);
	kit.cylinder({0, 0.42f, 0}, 0.17f, 0.1f, 0.24f, red, 10);
	mat(kit, KIND_METAL);
	kit.torus({0, 0.72f, 0}, 0.07f, 0.018f, "3a3f42", 8, 3, pitched(PI / 2));
}

// Rammed into the bed; a line ends at it.
static void net_stake(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.cylinder({0, -0.1f, 0}, 0.085f, 0.07f, 0.9f, "7d6448", 7);
	mat(kit, KIND_PLAIN);
	kit.cylinder({0, 0.62f, 0}, 0.078f, 0.077f, 0.13f, "efe9dc", 7, false);
	mat(kit, KIND_CLOTH);
	for (const float y: {0.05f, 0.11f, 0.17f}) kit.torus({0, y, 0}, 0.085f, 0.025f, "e6d8b4", 8, 3);
}

// A heap of net within a circle of 1, drawn out to the sides.
static float fold(vec2 at) { return std::sin(6.4f * at.x + 1.5f * std::sin(2.3f * at.y + 0.6f)); }
static vec3 net_at(vec2 at) {
	const float heap = glm::smoothstep(1.f, 0.4f, glm::length(at));
	const float high = 0.008f + heap * (0.12f + 0.085f * fold(at) + 0.02f * std::sin(11 * at.y));
	return {(0.9f + 0.08f * std::sin(3 * at.y + 1)) * at.x, high, (0.56f + 0.1f * std::sin(2.6f * at.x)) * at.y};
}
static vec3 net_normal(vec2 at) {
	constexpr vec2 X(0.04f, 0), Z(0, 0.04f);
	return glm::normalize(glm::cross(net_at(at + Z) - net_at(at - Z), net_at(at + X) - net_at(at - X)));
}

// The many layers below, which one can't tell apart.
static void net_heap(MeshKit& kit, Colour twine, Colour shade) {
	constexpr int AROUND = 20, RINGS = 6;
	const auto knot = [](int ring, int side) {
		const float turn = 2 * PI * float(side % AROUND) / AROUND;
		const float ragged = 1 + 0.07f * std::sin(3 * turn) + 0.05f * std::sin(7 * turn);
		return vec2(std::cos(turn), std::sin(turn)) * (ragged * float(ring) / RINGS);
	};
	for (int ring = 0; ring < RINGS; ++ring)
		for (int side = 0; side < AROUND; ++side) {
			const vec2 a = knot(ring, side), b = knot(ring + 1, side), c = knot(ring + 1, side + 1),
					   d = knot(ring, side + 1);
			const vec3 first = net_at(a), across = net_at(c), na = net_normal(a), nc = net_normal(c);
			const Colour colour = shade.mixed(twine, 0.3f + 0.3f * fold((a + c) * 0.5f));
			kit.tri_smooth(first, net_at(b), across, na, net_normal(b), nc, colour);
			if (ring > 0) kit.tri_smooth(first, across, net_at(d), na, nc, net_normal(d), colour);
		}
}

static void net_thread(MeshKit& kit, vec2 from, vec2 to, Colour colour) {
	constexpr int STEPS = 11;
	for (int i = 0; i < STEPS; ++i) {
		const vec2 a = glm::mix(from, to, float(i) / STEPS), b = glm::mix(from, to, float(i + 1) / STEPS);
		if (glm::length((a + b) * 0.5f) > 0.9f) continue;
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
	for (int i = -9; i <= 9; ++i)
		for (const float lean: {-0.4f, 0.4f})
			net_thread(kit, {float(i) / 8 - lean, -1}, {float(i) / 8 + lean, 1}, twine.lightened(0.15f));
	vec3 before(0);
	for (int i = 0; i < 9; ++i) {
		const float turn = 0.35f + 0.33f * float(i);
		const vec2 on = vec2(std::cos(turn), std::sin(turn)) * (0.8f + 0.2f * float(i % 3) / 2);
		const vec3 at = net_at(on) + vec3(0, 0.035f, 0);
		kit.kind = KIND_CLOTH;
		if (i > 0) kit.rod(before, at, 0.014f, 0.014f, "d8c49a", 4);
		kit.kind = KIND_GLAZE;
		kit.sphere(at, {0.07f, 0.055f, 0.055f}, i % 4 == 2 ? "e9e2d0" : "d9763a", 7, 4, yawed(turn));
		before = at;
	}
}

// A whole trunk, bleached and rounded by the sea.
static void drift_log(MeshKit& kit) {
	const Colour grey = "c3b59c";
	kit.push_at({0, -0.045f, 0});
	mat(kit, KIND_WOOD);
	kit.rod({-0.95f, 0.09f, 0.06f}, {0.1f, 0.12f, 0}, 0.11f, 0.15f, grey, 8);
	kit.rod({0.1f, 0.12f, 0}, {0.85f, 0.14f, 0.1f}, 0.15f, 0.17f, grey.darkened(0.04f), 8);
	for (int i = 0; i < 5; ++i) {
		const float a = 1.25f * float(i) + 0.3f;
		kit.rod({0.84f, 0.15f, 0.1f}, {1.12f, 0.16f + 0.14f * std::sin(a), 0.1f + 0.3f * std::cos(a)}, 0.07f, 0.022f,
			grey.darkened(0.1f), 5);
	}
	kit.rod({-0.35f, 0.14f, 0}, {-0.5f, 0.3f, -0.24f}, 0.045f, 0.02f, grey.lightened(0.06f), 5);
	kit.pop();
}

// And what their diggers have thrown out.
static void crab_holes(MeshKit& kit, Rng& rng) {
	mat(kit, KIND_PLAIN);
	for (int i = 0; i < 3; ++i) {
		const float far = i ? draw(rng, 0.25, 0.42) : 0, where = any_angle(rng), size = draw(rng, 0.045, 0.07);
		const vec3 hole = out_at(where) * far;
		kit.disc(hole + vec3(0, 0.006f, 0), size, "75603f", 8);
		for (int k = 0; k < 7; ++k) {
			const float way = where + draw(rng, -1.1, 1.1), off = size + draw(rng, 0.03, 0.15);
			kit.sphere(hole + out_at(way) * off + vec3(0, 0.008f, 0), vec3(draw(rng, 0.014, 0.024)), "c9ae78", 4, 2);
		}
	}
}

// Field stones around ash and charred wood: somebody sat here last night.
static void fire_ring(MeshKit& kit) {
	Rng rng(17);
	mat(kit, KIND_STONE);
	kit.disc({0, 0.008f, 0}, 0.47f, Colour("8a7a62").faded(BARE), 12);  // trodden and sooty
	kit.disc({0, 0.014f, 0}, 0.35f, Colour("4a433d").faded(BARE), 12);
	for (int i = 0; i < 9; ++i) {
		const vec3 at = out_at(2.4f * float(i)) * (0.08f + 0.024f * float(i)) + vec3(0, 0.014f, 0);
		kit.blob(at, {0.07f, 0.014f, 0.055f}, Colour(i % 3 ? "a8a098" : "6b635c").faded(BARE), 0.2f, 6, 2);
	}
	mat(kit, KIND_GLOW);  // below the ash it is still alive
	for (int i = 0; i < 7; ++i)
		kit.blob(out_at(2.4f * float(i) + 1) * (0.03f + 0.03f * float(i)) + vec3(0, 0.03f, 0), {0.045f, 0.03f, 0.04f},
			"e8672c", 0.2f, 6, 3);
	constexpr int STONES = 10;
	mat(kit, KIND_STONE);
	for (int i = 0; i < STONES; ++i) {
		const float size = draw(rng, 0.1, 0.14), tone = draw(rng, 0, 0.14);
		hewn_stone(kit, out_at((2 * PI) * float(i) / STONES) * 0.42f - vec3(0, 0.03f, 0),
			{size, 0.95f * size, 0.9f * size}, Colour("bdb3a2").darkened(tone).faded(BARE), rng, float(i));
	}
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 4; ++i) {
		const vec3 out = out_at(1.5f * float(i) + 0.4f), foot = 0.3f * out + vec3(0, 0.05f, 0);
		const vec3 burnt = -0.02f * out + vec3(0, 0.15f + 0.03f * float(i % 2), 0);
		kit.rod(foot, burnt, 0.045f, 0.034f, i % 2 ? "352c27" : "2a2422", 6);
		if (i % 2)
			kit.rod(foot + 0.1f * out - vec3(0, 0.035f, 0), foot, 0.048f, 0.045f, "7d6248", 6);  // not all of it burnt
	}
}

// A keep between four towers, a moat, and what they were made with. The next tide takes it.
static void sandcastle(MeshKit& kit) {
	const Colour sand = "d6b67a", wet = "a98652", red = "c9463a";
	const auto tower = [&](vec3 foot, float radius, float height) {
		kit.cylinder(foot, radius, 0.86f * radius, height, sand, 9);
		const vec3 top = foot + vec3(0, height, 0);
		for (int i = 0; i < 5; ++i)
			kit.box(top + out_at((2 * PI) * float(i) / 5) * 0.68f * radius + vec3(0, 0.014f, 0),
				vec3(0.45f * radius, 0.036f, 0.4f * radius), sand.lightened(0.05f), yawed(-(2 * PI) * float(i) / 5));
	};
	mat(kit, KIND_PLAIN);
	kit.torus({0, -0.012f, 0}, 0.63f, 0.07f, sand.darkened(0.05f), 20, 5);  // thrown out of the moat
	kit.disc({0, 0.006f, 0}, 0.6f, wet, 20);
	mat(kit, KIND_GLAZE);
	kit.disc({0, 0.012f, 0}, 0.54f, "8fa489", 20);
	mat(kit, KIND_PLAIN);
	kit.cylinder({0, 0, 0}, 0.44f, 0.38f, 0.07f, sand.darkened(0.08f), 14);
	constexpr float HALF = 0.23f;
	for (int i = 0; i < 4; ++i) {
		const vec3 corner(i % 2 ? HALF : -HALF, 0.06f, i / 2 ? HALF : -HALF);
		tower(corner, 0.085f, 0.15f);
		const bool along = i % 2;
		kit.box(along ? vec3(i / 2 ? HALF : -HALF, 0.105f, 0) : vec3(0, 0.105f, i / 2 ? HALF : -HALF),
			along ? vec3(0.07f, 0.09f, 2 * HALF) : vec3(2 * HALF, 0.09f, 0.07f), sand.darkened(0.03f));
	}
	tower({0, 0.06f, -0.02f}, 0.12f, 0.21f);
	kit.box({0, 0.085f, HALF + 0.037f}, {0.08f, 0.07f, 0.01f}, "6f5636");  // the gate, and a plank over the moat
	kit.box({0, 0.05f, 0.5f}, {0.1f, 0.018f, 0.36f}, "b39b7c", pitched(0.12f));
	for (int i = 0; i < 5; ++i)  // shells in its wall
		kit.sphere({-0.16f + 0.08f * float(i), 0.115f, HALF + 0.04f}, {0.018f, 0.018f, 0.01f}, "f6ead8", 5, 3);
	kit.rod({0, 0.27f, -0.02f}, {0, 0.435f, -0.02f}, 0.008f, 0.008f, "8a6a48", 4);
	for (const float side: {-1.f, 1.f})
		kit.tri({0, 0.43f, -0.02f}, {side > 0 ? 0.f : 0.13f, side > 0 ? 0.35f : 0.39f, -0.02f},
			{side > 0 ? 0.13f : 0.f, side > 0 ? 0.39f : 0.35f, -0.02f}, red);
	mat(kit, KIND_GLAZE);
	kit.cylinder({0.82f, 0, 0.28f}, 0.085f, 0.115f, 0.17f, "3f7fae", 10);
	kit.torus({0.82f, 0.17f, 0.28f}, 0.112f, 0.014f, "f2eee4", 10, 4);
	mat(kit, KIND_PLAIN);
	kit.disc({0.82f, 0.172f, 0.28f}, 0.1f, sand, 10);
	mat(kit, KIND_WOOD);
	kit.rod({0.66f, 0.02f, 0.56f}, {0.9f, 0.035f, 0.66f}, 0.016f, 0.016f, "c99a5c", 5);
	mat(kit, KIND_GLAZE);
	kit.box({0.6f, 0.02f, 0.535f}, {0.14f, 0.014f, 0.09f}, red, yawed(-0.4f));
}

// Half sunk, on its side: it came in with a storm that nobody remembers.
static void old_anchor(MeshKit& kit) {
	const Colour rust = "6e4a38", light = "94623f";
	const vec3 ring(-0.92f, 0.15f, 0.2f), crown(0.62f, 0.05f, -0.1f);
	mat(kit, KIND_METAL);
	kit.rod(ring, crown, 0.055f, 0.085f, rust, 8);
	const vec3 along = glm::normalize(crown - ring), aside = glm::normalize(vec3(-along.z, 0.27f, along.x));
	for (const float side: {-1.f, 1.f}) {
		vec3 last = crown;
		for (int i = 1; i <= (side > 0 ? 5 : 2); ++i) {  // an arm bends back toward the ring; one is under the sand
			const float t = float(i) / 5;
			const vec3 next =
				crown + aside * side * 0.74f * std::sin(1.25f * t) - along * 0.62f * (1 - std::cos(1.25f * t));
			kit.rod(last, next, 0.085f - 0.007f * float(i - 1), 0.085f - 0.007f * float(i),
				i % 2 ? rust : rust.lightened(0.04f), 7);
			last = next;
		}
		if (side < 0) continue;
		const vec3 back = last - along * 0.2f, wide = glm::normalize(glm::cross(along, aside)) * 0.15f;
		const vec3 root = last + along * 0.12f;
		for (const float face: {-1.f, 1.f}) {
			const vec3 off = aside * (0.035f * side * face);
			kit.tri(root + off + face * wide, back + off, root + off - face * wide, light);
			kit.tri(root + off - face * wide, back + off, root + off + face * wide, light);
		}
	}
	kit.torus(ring - along * 0.1f, 0.105f, 0.024f, rust, 10, 5, pitched(0.5f));
	vec3 link = ring - along * 0.24f;  // its chain goes down into the sand
	for (int i = 0; i < 6; ++i) {
		kit.torus(
			link, 0.062f, 0.02f, i % 2 ? rust : light, 8, 4, yawed(0.5f * float(i)) * pitched(i % 2 ? 1.3f : 0.2f));
		link += vec3(-0.095f, -0.02f, 0.05f - 0.022f * float(i));
	}
	mat(kit, KIND_WOOD);
	const vec3 stock = ring + along * 0.2f, bar = glm::normalize(glm::cross(along, aside));
	kit.rod(
		stock - bar * 0.12f - vec3(0, 0, 0.42f), stock + bar * 0.12f + vec3(0, 0, 0.42f), 0.05f, 0.05f, "9c8a70", 6);
	mat(kit, KIND_PLAIN);
	for (int i = 0; i < 9; ++i)  // barnacles
		kit.sphere(glm::mix(ring, crown, 0.3f + 0.07f * float(i)) +
					   vec3(0, 0.066f + 0.002f * float(i), 0.03f * float(i % 3 - 1)),
			vec3(0.017f), "e2dccb", 5, 2);
}

static void starfish(MeshKit& kit, vec3 at, float size, float yaw, Colour colour) {
	for (int i = 0; i < 5; ++i) {
		const float a = yaw + (2 * PI) * float(i) / 5;
		const vec3 tip = at + size * out_at(a), top = at + vec3(0, 0.26f * size, 0);
		for (const float side: {-1.f, 1.f})
			tri_facing(kit, top, tip, at + 0.38f * size * out_at(a + side * (2 * PI) / 10),
				side > 0 ? colour : colour.darkened(0.12f), UP);
	}
}

// What lies in and around a hollow that keeps some of the tide, with those who wait in it for the next one. The hollow and
// its water are the land's (world/land/bed.cpp).
static void tide_pool(MeshKit& kit) {
	constexpr struct {
		vec3 foot;
		float size;
	} stones[] = {{{-1.2f, -0.1f, -0.36f}, 0.4f}, {{-0.72f, -0.12f, -0.6f}, 0.28f}, {{-1.42f, -0.04f, 0.08f}, 0.19f},
		{{-0.36f, -0.1f, -0.66f}, 0.15f}, {{1.3f, -0.08f, 0.36f}, 0.3f}, {{0.98f, -0.1f, 0.58f}, 0.17f},
		{{0.5f, -0.32f, -0.1f}, 0.16f}};
	Rng rng(29);
	mat(kit, KIND_STONE);
	for (int i = 0; i < int(std::size(stones)); ++i) {
		const float size = stones[i].size;
		hewn_stone(kit, stones[i].foot, {size, 0.8f * size + 0.06f, 0.8f * size},
			Colour("8f8876").darkened(0.05f * float(i % 4)), rng, float(i), 0.06f);
	}
	mat(kit, KIND_PLAIN);
	starfish(kit, {0.12f, -0.34f, 0.14f}, 0.15f, 0.4f, "e2703a");
	starfish(kit, {-0.6f, -0.26f, 0.06f}, 0.1f, 1.1f, "c9506a");
	for (int i = 0; i < 9; ++i)  // an anemone
		kit.rod({-0.24f, -0.3f, -0.2f}, vec3(-0.24f, -0.2f, -0.2f) + 0.075f * out_at((2 * PI) * float(i) / 9), 0.018f,
			0.01f, i % 2 ? "d98a9c" : "c46f86", 4);
	for (int i = 0; i < 5; ++i)
		kit.sphere({-0.86f + 0.06f * float(i % 3), -0.02f, -0.24f + 0.05f * float(i / 2)}, {0.035f, 0.022f, 0.02f},
			"33405c", 6, 3);
}

// Where the last high tide turned: kelp, twigs and a shell, flat on the sand.
static void wrack(MeshKit& kit, Rng& rng) {
	constexpr Colour weeds[] = {"7d6c3c", "8f7642", "666237", "a08650"};
	mat(kit, KIND_PLAIN);
	for (int i = 0; i < 9; ++i) {
		vec3 at(draw(rng, -0.34, 0.34), 0.012f, draw(rng, -0.1, 0.1));
		float way = draw(rng, -0.5, 0.5) + (i % 2 ? PI / 2 : -PI / 2);
		const float wide = draw(rng, 0.018, 0.034);
		for (int k = 0; k < 4; ++k) {
			const vec3 next = at + 0.095f * out_at(way) + vec3(0, k % 2 ? -0.014f : 0.016f, 0),
					   side = wide * (1 - 0.2f * float(k)) * out_at(way + PI / 2);
			kit.quad(at + side, at - side, next - side, next + side, weeds[i % 4].lightened(0.04f * float(k)));
			at = next;
			way += draw(rng, -0.75, 0.75);
		}
		if (i % 3 == 0) kit.sphere(at, {0.03f, 0.024f, 0.024f}, weeds[1].lightened(0.06f), 5, 3);
	}
	const float where = draw(rng, -0.3, 0.3);
	kit.rod({where - 0.16f, 0.025f, 0.09f}, {where + 0.14f, 0.03f, 0.02f}, 0.014f, 0.009f, "b9a583", 4);
	kit.sphere({-where, 0.018f, 0.12f}, {0.036f, 0.018f, 0.028f}, "f0e2d0", 6, 3);
}

// At anchor: its rope goes down over the bow.
static void moored_boat(MeshKit& kit) {
	kit.push_at({0, -0.1f, 0});
	rowing_boat(kit);
	kit.pop();
	mat(kit, KIND_CLOTH);
	kit.rod({1.38f, 0.5f, 0}, {2.24f, -0.09f, 0.12f}, 0.02f, 0.02f, "d8c49a", 4);
}

// Where a street ends at a river: steps that go down into the water, toward +x, for whoever washes or fetches some.
// They stand on its bed, six tenths of a tile below the street.
static void water_steps(MeshKit& kit) {
	const Colour stone = "b3ac9c";
	constexpr struct {
		float from, to, top;
	} steps[] = {{-0.7f, -0.08f, 0.625f}, {-0.08f, 0.22f, 0.55f}, {0.22f, 0.52f, 0.465f}, {0.52f, 0.84f, 0.38f}};
	mat(kit, KIND_STONE);
	for (int i = 0; i < int(std::size(steps)); ++i)
		for (int k = 0; k < 3; ++k) {
			const auto& step = steps[i];
			kit.box({(step.from + step.to) / 2, step.top / 2, -0.65f + 0.65f * float(k)},
				{step.to - step.from - 0.015f, step.top, 0.635f}, stone.darkened(0.06f * float((2 * i + k) % 3)));
		}
	Rng rng(3);
	for (const float side: {-1.f, 1.f})  // field stones hold the bank on both sides
		for (int i = 0; i < 4; ++i) {
			const float size = 0.3f - 0.04f * float(i);
			hewn_stone(kit, {-0.3f + 0.34f * float(i), 0, side * (1.14f + 0.05f * float(i % 2))},
				{size, 0.72f - 0.1f * float(i), 0.85f * size}, stone.darkened(0.05f * float(i)), rng, float(i), 0.2f);
		}
}

// Where a creek begins: water wells up between rocks and runs down over ledges into its bed, toward +z.
static void spring(MeshKit& kit) {
	kit.push_at({0, 0.36f, 0});
	Rng rng(7);
	constexpr struct {
		vec3 foot, size;
		float block;
	} rocks[] = {{{-0.66f, -0.12f, -0.14f}, {0.52f, 0.66f, 0.4f}, 0.15f},
		{{0.7f, -0.12f, -0.1f}, {0.46f, 0.5f, 0.4f}, 0.1f}, {{0.03f, -0.1f, -0.4f}, {0.42f, 0.56f, 0.22f}, 0.2f},
		{{-1.1f, -0.16f, 0.42f}, {0.32f, 0.36f, 0.36f}, 0}, {{1.14f, -0.16f, 0.4f}, {0.3f, 0.28f, 0.36f}, 0},
		{{-0.74f, -0.18f, 0.78f}, {0.22f, 0.2f, 0.2f}, 0}, {{0.66f, -0.2f, 0.6f}, {0.2f, 0.22f, 0.18f}, 0},
		{{0.98f, -0.2f, 0.98f}, {0.16f, 0.17f, 0.15f}, 0}, {{0, -0.1f, -0.06f}, {0.4f, 0.3f, 0.26f}, 0.3f},
		{{0.06f, -0.16f, 0.24f}, {0.44f, 0.22f, 0.26f}, 0.3f}, {{-0.08f, -0.2f, 0.52f}, {0.4f, 0.15f, 0.24f}, 0.3f}};
	mat(kit, KIND_STONE);
	for (int i = 0; i < int(std::size(rocks)); ++i) {
		const vec3 sunk(0, rocks[i].foot.y + 0.36f, 0);  // they stand on the bed
		hewn_stone(kit, rocks[i].foot - sunk, rocks[i].size + sunk, Colour("a39a86").darkened(0.05f * float(i % 3)),
			rng, 0.5f * float(i), rocks[i].block);
	}
	// Dark where it lies on a ledge, light where it falls.
	mat(kit, KIND_GLAZE);
	constexpr struct {
		float z, y, half, aside;
	} run[] = {{-0.3f, 0.23f, 0.09f, 0}, {0.1f, 0.21f, 0.15f, 0.02f}, {0.2f, 0.085f, 0.17f, 0.04f},
		{0.42f, 0.07f, 0.25f, 0.05f}, {0.5f, -0.03f, 0.26f, 0}, {0.7f, -0.04f, 0.31f, -0.05f},
		{0.8f, -0.13f, 0.34f, -0.06f}};
	constexpr int STRANDS = 5;
	for (int k = 0; k + 1 < int(std::size(run)); ++k)
		for (int i = 0; i < STRANDS; ++i) {
			const auto at = [&](int strand, int place) {
				const auto& one = run[place];
				const float side = 2 * float(strand) / STRANDS - 1;
				return vec3(one.aside + one.half * side, one.y - 0.02f * side * side,
					one.z + 0.03f * std::sin(2.6f * float(strand)));
			};
			const Colour water = k % 2 && (i + k) % 3 == 0 ? "8fb0ad" : k % 2 ? "7d9f9a" : "5f837e";
			kit.quad(at(i, k), at(i, k + 1), at(i + 1, k + 1), at(i + 1, k), water);
		}
	kit.pop();
}

static constexpr Recipe rows[] = {
	{"beach_plank", always_same<beach_plank>, {.w = 2, .height = 0.08f}},
	{"net_float", always_same<net_float>, {.height = 0.11f, .ripples = true}},
	{"buoy", always_same<buoy>, {.height = 0.81f, .ripples = true}},
	{"net_stake", always_same<net_stake>, {.height = 0.8f, .ripples = true, .bulk = Bulk::large}},
	{"spread_net", always_same<spread_net>, {.w = 2, .d = 2, .height = 0.25f, .seen = Seen::until_winter}},
	{"fire_ring", always_same<fire_ring>,
		{.height = 0.22f, .foot_shade = true, .snow = {0.06f, 0.045f, 0.45f}, .light = {2.6f, 0.7f, 1}}},
	{"sandcastle", always_same<sandcastle>, {.w = 2, .d = 2, .height = 0.44f, .seen = Seen::until_winter}},
	{"old_anchor", always_same<old_anchor>, {.w = 3, .d = 2, .height = 0.42f}},
	{"tide_pool", always_same<tide_pool>, {.w = 3, .d = 2, .height = 0.3f}},
	{"wrack", by_chance<wrack>, {.height = 0.05f, .flat = true, .seen = Seen::until_winter}},
	{"drift_log", always_same<drift_log>,
		{.w = 2, .height = 0.32f, .foot_shade = true, .bulk = Bulk::large, .snow = {0.1f, 0.12f, 0.6f}}},
	{"crab_holes", by_chance<crab_holes>, {.height = 0.03f, .flat = true, .seen = Seen::until_winter}},
	{"moored_boat", always_same<moored_boat>, {.w = 4, .d = 2, .height = 0.7f, .ripples = true, .bulk = Bulk::large}},
	{"spring", always_same<spring>, {.w = 3, .d = 2, .height = 0.96f}},
	{"water_steps", always_same<water_steps>, {.w = 2, .d = 3, .height = 0.72f}},
};
constinit const Family PropModels::SHORE = rows;
