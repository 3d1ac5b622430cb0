#include "world/models/star_tree.h"

#include "world/models/facades.h"

#include <cmath>

using namespace BuildingModels;

namespace {
constexpr vec3 GROWN(1.15f, 1.45f, 1.15f);

// Four tiers, and between them shorter boughs. Each bough is a ridge that sinks to its neighbours on both sides.
struct Ring {
	float foot, radius, height;
	int boughs;
};
constexpr Ring RINGS[] = {{0.5f, 0.98f, 1.15f, 13}, {0.81f, 0.87f, 0.98f, 12}, {1.1f, 0.78f, 1, 11},
	{1.39f, 0.67f, 0.84f, 10}, {1.65f, 0.58f, 0.9f, 9}, {1.91f, 0.47f, 0.76f, 8}, {2.15f, 0.37f, 0.8f, 7},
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

void ring_of_boughs(MeshKit& kit, int ring, Colour needles) {
	const Ring& of = RINGS[ring];
	for (int k = 0; k < of.boughs; ++k) {
		const Bough one = bough_of(ring, k);
		for (const int side: {-1, 1}) {
			const float next = turn_of(ring, (k + side + of.boughs) % of.boughs);
			const float between = one.turn + std::remainder(next - one.turn, 2 * PI) / 2;
			const vec3 low = around(between, 0.74f * of.radius, of.foot + 0.17f * of.height);
			const vec3 high = around(between, 0.37f * of.radius, of.foot + 0.49f * of.height);
			const Colour shade = vary(side > 0 ? needles : needles.darkened(0.1f), k, 327 + ring, 0.1);
			const auto face = [&](vec3 a, vec3 b, vec3 c, Colour colour) {
				side > 0 ? kit.tri(a, c, b, colour) : kit.tri(a, b, c, colour);
			};
			face(one.top, one.middle, high, shade);
			face(one.middle, one.tip, low, shade.lightened(0.03f)), face(one.middle, low, high, shade);
		}
	}
}

// It lies on the boughs as it has fallen: a soft ridge that thins out to both sides and breaks off before the tip.
void snow_on(MeshKit& kit, int ring) {
	const Ring& of = RINGS[ring];
	constexpr Colour WHITE = "f3f7fc";
	for (int k = 0; k < of.boughs; ++k) {
		const float chance = float(hash(k, ring + 328));
		if (chance < (ring % 2 ? 0.62 : 0.2)) continue;
		const Bough one = bough_of(ring, k);
		const vec3 out = around(one.turn, 1, 0);
		const vec3 from = glm::mix(one.middle, one.tip, 0.42f - 0.2f * chance),
				   to = glm::mix(one.middle, one.tip, 0.93f);
		const vec3 ridge[] = {from, glm::mix(from, to, 0.2f), glm::mix(from, to, 0.75f), to};
		constexpr float WIDE[] = {0.12f, 0.45f, 0.5f, 0.2f}, HIGH[] = {0.02f, 0.05f, 0.06f, 0.035f};
		for (const int side: {-1, 1}) {
			const float next = turn_of(ring, (k + side + of.boughs) % of.boughs);
			const float between = one.turn + std::remainder(next - one.turn, 2 * PI) / 2;
			const vec3 low = around(between, 0.74f * of.radius, of.foot + 0.17f * of.height);
			const vec3 aside = glm::normalize(low - ridge[2]), up = glm::normalize(UP + 0.5f * out);
			const auto edge = [&](int i) { return glm::mix(ridge[i], low, WIDE[i]) + 0.014f * up; };
			const auto top = [&](int i) { return ridge[i] + HIGH[i] * up; };
			const vec3 steep = glm::normalize(0.5f * up + 0.8f * aside + 0.3f * out);
			const auto face = [&](vec3 a, vec3 b, vec3 c, vec3 nb, vec3 nc) {
				side > 0 ? kit.tri_smooth(a, c, b, up, nc, nb, WHITE) : kit.tri_smooth(a, b, c, up, nb, nc, WHITE);
			};
			for (int i = 0; i < 3; ++i) {
				face(top(i), top(i + 1), edge(i + 1), up, steep);
				face(top(i), edge(i + 1), edge(i), steep, steep);
			}
		}
	}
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
	const Colour needles = "3f6b4a";
	kit.push(glm::scale(mat4(1), GROWN));
	kit.kind = KIND_PLAIN;
	kit.cylinder({}, 0.32f, 0.38f, 0.38f, "b8463a", 14);
	kit.torus({0, 0.3f, 0}, 0.37f, 0.03f, BRASS, 14, 4);
	kit.kind = KIND_WOOD;
	kit.cylinder({0, 0.3f, 0}, 0.1f, 0.09f, 0.4f, TIMBER, 6);
	for (int ring = 0; ring < COUNT; ++ring) {
		kit.kind = KIND_SNOWCAP;
		ring_of_boughs(kit, ring, needles.lightened(0.02f * float(ring)).faded(SMOOTH));
		kit.kind = KIND_PLAIN;
		snow_on(kit, ring);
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
