#include "world/models/star_tree.h"

#include "world/models/facades.h"
#include "world/models/sheets.h"

#include <cmath>

using namespace BuildingModels;

namespace {
constexpr vec3 GROWN(1.15f, 1.45f, 1.15f);

// Four tiers, and between them shorter boughs.
struct Ring {
	float foot, radius, height;
	int boughs;
};
constexpr Ring RINGS[] = {{0.5f, 0.98f, 1.15f, 13}, {0.81f, 0.7f, 0.98f, 12}, {1.1f, 0.78f, 1, 11},
	{1.39f, 0.52f, 0.84f, 10}, {1.65f, 0.58f, 0.9f, 9}, {1.91f, 0.36f, 0.76f, 8}, {2.15f, 0.37f, 0.8f, 7},
	{2.4f, 0.26f, 0.5f, 7}, {2.6f, 0.17f, 0.34f, 6}};
constexpr int COUNT = int(std::size(RINGS));

float turn_of(int ring, int bough) {
	return 2 * PI * (float(bough) + 0.37f * float(ring) + 0.16f * float(hash(ring, bough + 325))) /
		   float(RINGS[ring].boughs);
}

struct Bough {
	vec3 top, middle, tip;
	float turn;
};
Bough bough_of(int ring, int bough) {
	const Ring& of = RINGS[ring];
	const float turn = turn_of(ring, bough), far = of.radius * (0.96f + 0.12f * float(hash(bough, ring + 326)));
	return {{0, of.foot + of.height, 0}, around(turn, 0.47f * far, of.foot + 0.45f * of.height),
		around(turn, far, of.foot - 0.03f), turn};
}

vec3 bend_of(int ring, vec3 out) {
	return 0.66f * RINGS[ring].radius * out + vec3(0, RINGS[ring].foot + 0.24f * RINGS[ring].height, 0);
}

// It hangs down and lifts its tip. Twigs stand off it to both sides and upward, each a brush of needles, dark at its root.
void draw_bough(MeshKit& kit, int ring, int k, Colour needles) {
	const Ring& of = RINGS[ring];
	const Bough one = bough_of(ring, k);
	const vec3 out = around(one.turn), side(out.z, 0, -out.x);
	const vec3 root = 0.12f * of.radius * out + vec3(0, of.foot + 0.46f * of.height, 0);
	const vec3 bend = bend_of(ring, out);
	const auto spine = [&](float t) { return glm::mix(glm::mix(root, bend, t), glm::mix(bend, one.tip, t), t); };
	const auto twig = [&](vec3 from, vec3 way, float length, Colour colour) {
		const vec3 wide = (0.028f + 0.1f * length) * glm::normalize(glm::cross(way, UP));
		const vec3 faces = glm::normalize(out + 1.1f * UP + 0.5f * glm::normalize(way));
		const size_t first = kit.corners.size();
		kit.tri_smooth(from + length * way, from + wide, from - wide, faces, faces, faces, colour.darkened(0.5f));
		if (kit.corners.size() > first) kit.corners[first].colour = colour;
	};
	constexpr int TWIGS = 9;
	const Colour own = vary(needles, k, 327 + ring, 0.12);
	for (int i = 0; i < TWIGS; ++i) {
		const float t = (float(i) + 0.8f) / TWIGS, length = of.radius * (0.36f - 0.2f * t) + 0.06f;
		for (const float s: {-1.f, 1.f})
			twig(spine(t), glm::normalize(0.8f * out + 0.85f * s * side - 0.3f * UP), length, own.lightened(0.16f * t));
		twig(spine(t), glm::normalize(out + (i % 2 ? 0.3f : -0.3f) * side + 0.06f * UP), 0.75f * length,
			own.lightened(0.1f + 0.14f * t));
	}
}

// It lies on a tier as one soft blanket that hangs down along the boughs, here farther, there less.
void snow_on(MeshKit& kit, int ring) {
	const Ring& of = RINGS[ring];
	const auto hangs = [&](float turn) {
		float most = 0;
		for (int k = 0; k < of.boughs; ++k) {
			const float off = std::remainder(turn - turn_of(ring, k), 2 * PI) * float(of.boughs) / 2.1f;
			most = std::max(most, (0.2f + 0.8f * float(hash(k, ring + 328))) * std::exp(-off * off));
		}
		return most;
	};
	const auto blanket = [&](float u, float v) {
		const float turn = -2 * PI * u, far = glm::mix(0.16f, 0.52f + 0.48f * hangs(turn), v),
					t = 0.95f * (far - 0.12f) / 0.88f;
		const float lies = of.foot + of.height * (0.46f * (1 - t) * (1 - t) + 0.48f * t * (1 - t)) - 0.03f * t * t;
		const float thick = 0.13f * std::sqrt(std::max(0.f, 1 - std::pow(v, 5.f))) - 0.015f;
		return SheetPoint{around(turn, (far + 0.05f * v) * of.radius, lies + thick * (0.5f + 0.5f * of.radius)),
			Colour("b4c3e2").mixed("f8fafd", std::min(2.2f * v, 1.f))};
	};
	sheet(kit, {std::max(3, kit.steps(10, 0.25f) / 2) * of.boughs, 7}, blanket);
}

// How far from the trunk the boughs reach there.
float surface(float high) {
	float far = 0;
	for (const Ring& of: RINGS)
		if (const float down = (of.foot + of.height - high) / of.height; down > 0 && down < 1.02f)
			far = std::max(far, of.radius * (down < 0.55f ? 0.85f * down : 0.47f + 1.18f * (down - 0.55f)));
	return far;
}

void baubles(MeshKit& kit) {
	constexpr Colour COLOURS[] = {"d8493c", "f5d46d", "6fa7c8", "f7f1e2"};
	for (int k = 0; k < 16; ++k) {
		const Ring& tier = RINGS[2 * (k % 4)];
		const float up = 0.25f + 0.45f * float(hash(k, 320)), angle = 0.2f + (PI - 0.4f) * float(hash(320, k));
		const vec3 at = around(angle, surface(tier.foot + tier.height * up) + 0.035f, tier.foot + tier.height * up);
		kit.kind = k % 3 ? KIND_GLAZE : KIND_GLOW;
		kit.sphere(at, 0.1f / GROWN, COLOURS[k % 4], 10, 7);
		kit.kind = KIND_METAL;
		kit.cylinder(at + vec3(0, 0.062f, 0), 0.02f, 0.02f, 0.02f, BRASS, 6);
	}
}

void present(MeshKit& kit, vec3 foot, Colour paper, float size, float yaw) {
	kit.push_at(foot, yaw);
	const vec3 middle(0, size / 2, 0);
	box(kit, KIND_PLAIN, middle, {1.2f * size, size, size}, paper);
	box(kit, KIND_CLOTH, middle, {1.22f * size, size + 0.01f, 0.05f}, "f5d46d");
	box(kit, KIND_CLOTH, middle, {0.05f, size + 0.01f, size + 0.02f}, "f5d46d");
	for (const float side: {-1.f, 1.f})  // a bow
		kit.torus(
			{0.055f * side, size + 0.035f, 0}, 0.045f, 0.014f, "f5d46d", 9, 4, pitched(PI / 2) * rolled(0.5f * side));
	kit.pop();
}
}

vec3 BuildingModels::star_tree_light(int which) {
	const int ring = std::min(which * COUNT / STAR_TREE_LIGHTS, COUNT - 1), many = RINGS[ring].boughs;
	const float wanted = 0.25f + (PI - 0.5f) * std::fmod(0.3f + 0.618f * float(which), 1.f);  // where one sees it
	int nearest = 0;
	const auto off = [&](int bough) { return std::abs(std::remainder(turn_of(ring, bough) - wanted, 2 * PI)); };
	for (int k = 1; k < many; ++k)
		if (off(k) < off(nearest)) nearest = k;
	return GROWN * (bough_of(ring, nearest).tip + around(turn_of(ring, nearest), 0.01f, -0.02f));
}

void BuildingModels::star_tree(MeshKit& kit, const ModelParams&) {
	const Colour needles = "4f8458";
	kit.push(glm::scale(mat4(1), GROWN));
	kit.kind = KIND_PLAIN;
	kit.cylinder({}, 0.32f, 0.38f, 0.38f, "b8463a", 14);
	kit.torus({0, 0.3f, 0}, 0.37f, 0.03f, BRASS, 14, 4);
	kit.kind = KIND_WOOD;
	kit.cylinder({0, 0.3f, 0}, 0.1f, 0.09f, 0.4f, TIMBER, 6);
	for (int ring = 0; ring < COUNT; ++ring) {
		const Ring& of = RINGS[ring];
		const Colour green = needles.lightened(0.02f * float(ring)).faded(SMOOTH);
		kit.kind = KIND_PICKED;
		kit.cone({0, of.foot + 0.14f * of.height, 0}, 0.6f * of.radius, 0.86f * of.height, green.darkened(0.55f), 12);
		for (int k = 0; k < of.boughs; ++k) draw_bough(kit, ring, k, green);
		kit.kind = KIND_PLAIN;
		if (ring % 2 == 0) snow_on(kit, ring);
	}
	baubles(kit);
	kit.mark("light", {0, 1.4f, 0.7f});
	kit.kind = KIND_GLOW;
	star(kit, {0, 3, 0.03f}, 0.22f, 0.1f, 0.08f, "ffd65a");
	kit.mark("light", {0, 3, 0.1f});
	kit.pop();
	constexpr Colour LIGHTS[] = {"ffd27a", "ff8f6a", "ffe9b0", "ffb860"};
	for (int i = 0; i < STAR_TREE_LIGHTS; ++i) kit.sphere(star_tree_light(i), 0.045f, LIGHTS[i % 4], 7, 5);
	present(kit, {-0.62f, 0, 0.6f}, "6fa7c8", 0.3f, 0.25f);
	present(kit, {0.56f, 0, 0.66f}, "d8493c", 0.26f, -0.3f);
	present(kit, {0.05f, 0, 0.86f}, "8fbf6a", 0.22f, 0.1f);
	for (MeshKit::Corner& corner: kit.corners)
		if (corner.kind == KIND_PLAIN) corner.colour.a = SMOOTH;
}
