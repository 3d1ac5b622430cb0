// What has to be cleared away: twigs, stones, stumps, logs.
#include "models/buildings/building_kit.h"
#include "models/outdoors/outdoor_kit.h"
#include "models/outdoors/rocks.h"
#include "models/plants/plants.h"
#include "models/plants/trees.h"
#include "models/snow_quilt.h"

#include <cmath>

using namespace PropModels;

// No scythe gets to the foot of what lies about: there grass leans on it, now taller, now lower. Snow presses it down.
static void grown_in(MeshKit& kit, vec2 reach, int blades, float tall) {
	mat(kit, KIND_GRASS, 0.5f);
	for (int i = 0; i < blades; ++i) {
		const float a = GOLDEN * float(i), part = float(i * 7 % 10) / 10,
					family = 0.7f + 0.3f * std::sin(3 * a + 9 * reach.x);
		const vec3 root = vec3(reach.x, 0, reach.y) * out_at(a) * (0.96f + 0.24f * part) - vec3(0, 0.01f, 0);
		const float height = tall * family * (1 - 0.4f * part);
		blade(kit, root, a + PI + 2.4f * part - 1.2f, height, 0.042f, 0.3f * height,
			Colour("54803f").lightened(0.05f * part));
	}
}

static void debris_twig(MeshKit& kit, const ModelParams& params, Rng&) {
	const Colour bark = Colour("66513d").faded(BuildingModels::SMOOTH);  // too thin for snow
	kit.push_at({0, -0.022f, 0});                                        // it has lain there for long
	const vec3 from(-0.36f, 0.05f, 0.1f), knee(-0.02f, 0.06f, -0.02f), to(0.34f, 0.045f, -0.14f);
	mat(kit, KIND_PLAIN);
	kit.rod(from, knee, 0.055f, 0.047f, bark, 7);
	kit.rod(knee, to, 0.047f, 0.03f, bark.lightened(0.05f), 7);
	kit.sphere(knee, {0.05f, 0.048f, 0.05f}, bark.darkened(0.08f), 7, 4);
	kit.sphere(from, 0.05f, Colour("a48b6a").faded(BuildingModels::SMOOTH), 6, 3);
	kit.rod(knee + vec3(0.04f, 0, 0), {0.24f, 0.05f, 0.12f}, 0.022f, 0.01f, bark.lightened(0.08f), 5);
	kit.rod({0.16f, 0.05f, -0.07f}, {0.36f, 0.06f, -0.28f}, 0.018f, 0.008f, bark.lightened(0.1f), 5);
	if (is_bare(params)) {  // a white line along it, broken at the knee
		const Colour snow = Colour("ffffff").faded(QUILT);
		kit.rod(
			glm::mix(from, knee, 0.1f) + 0.046f * UP, glm::mix(from, knee, 0.8f) + 0.046f * UP, 0.02f, 0.025f, snow, 6);
		kit.rod(
			glm::mix(knee, to, 0.1f) + 0.038f * UP, glm::mix(knee, to, 0.75f) + 0.034f * UP, 0.024f, 0.01f, snow, 6);
		return kit.pop();
	}
	mat(kit, KIND_FOLIAGE, 0.1f);
	leaf_out(kit, {0.24f, 0.055f, 0.12f}, 0.9f, 0.12f, 0.05f, 0, 0.02f, "6b8f3e");
	leaf_out(kit, {0.36f, 0.065f, -0.28f}, -0.6f, 0.11f, 0.045f, 0, 0.02f, "8a9a45");
	leaf_out(kit, {0.3f, 0.05f, -0.13f}, 2.2f, 0.09f, 0.04f, 0, 0.02f, "a8823c");
	kit.pop();
	if (!is_bare(params)) grown_in(kit, {0.3f, 0.14f}, 22, 0.27f);
}

static void debris_stone(MeshKit& kit, const ModelParams& params, Rng& rng) {
	mat(kit, KIND_STONE);
	const float yaw = any_angle(rng), aside = draw(rng, 0.3, 1.3), size = draw(rng, 0.13, 0.2);
	worn_stone(kit, {-0.05f, 0, -0.04f}, {0.36f, draw(rng, 0.36, 0.46), 0.3f}, "9a978f", rng, yaw, 0.1f);
	worn_stone(kit, out_at(aside) * 0.38f, {1.15f * size, size, 0.9f * size}, "a8a59c", rng, yaw + 1, 0.1f);
	if (size > 0.17f) worn_stone(kit, out_at(aside + 2.6f) * 0.4f, vec3(0.1f, 0.08f, 0.085f), "928d84", rng, yaw + 2);
	if (!is_bare(params)) grown_in(kit, {0.38f, 0.36f}, 44, 0.4f);
}

static void boulder(MeshKit& kit, const ModelParams& params, Rng& rng) {
	mat(kit, KIND_STONE);
	worn_stone(kit, {-0.1f, 0, -0.1f}, {0.9f, 1.04f, 0.8f}, "8e8b84", rng, draw(rng, -0.6, 0.6), 0.1f);
	// What has broken off it lies together: strewn all around it would be the head and feet of a tortoise.
	worn_stone(kit, {0.68f, 0, 0.4f}, {0.4f, 0.42f, 0.33f}, "99968e", rng, any_angle(rng), 0.1f);
	worn_stone(kit, {0.98f, 0, 0.02f}, {0.22f, 0.19f, 0.19f}, "a19e95", rng, any_angle(rng), 0.1f);
	if (!is_bare(params)) grown_in(kit, {0.95f, 0.88f}, 120, 0.5f);
}

// An old giant, felled long ago. It was sawn from the front, low and aslant, until it broke: there its fibres stand up.
// Up to where the saw went is told for a trunk that stands straight (big_stump() tilts it).
constexpr float SAWN = 0.4f, STUMP = 0.4f;  // how high, and how thick there

static void broken_edge(MeshKit& kit, Rng& rng, Colour wood, float tall) {
	constexpr int COUNT = 13;
	for (int i = 0; i < COUNT; ++i) {
		const float turn = -PI / 2 + 1.9f * (float(i) + 0.5f - COUNT / 2.f) / COUNT, half = 0.12f;  // behind
		const float back = 1 - std::abs(2 * float(i) / (COUNT - 1) - 1),
					high = tall * (0.05f + 0.3f * back) * draw(rng, 0.35, 1);
		const auto at = [&](float aside, float out, float up) {
			return vec3(out * std::cos(turn + aside), SAWN + up, out * std::sin(turn + aside));
		};
		const vec3 a = at(-half, STUMP, -0.03f), b = at(half, STUMP, -0.03f), tip = at(0.05f, 0.95f * STUMP, high),
				   c = at(half, 0.74f * STUMP, 0), d = at(-half, 0.74f * STUMP, 0), out = at(0, 1, 0) - at(0, 0, 0);
		tri_facing(kit, a, b, tip, wood.darkened(0.5f), out);
		tri_facing(kit, c, d, tip, wood.lightened(0.05f * float(i % 3)), UP - out);
		tri_facing(kit, a, d, tip, wood.darkened(0.2f), UP);
		tri_facing(kit, b, c, tip, wood.darkened(0.1f), UP);
	}
}

// Arms that run on from the swellings of the trunk, each its own way, and dive into the ground.
static void running_roots(MeshKit& kit, Rng& rng, int count, float first, Colour bark) {
	for (int i = 0; i < count; ++i) {
		const float turn = first + 2 * PI * float(i) / float(count), bend = draw(rng, -0.5, 0.5),
					reach = draw(rng, 0.8, 1.06);
		const auto at = [&](float out, float up) {
			const float way = turn + bend * out * out;
			return vec3(out * std::cos(way), up, out * std::sin(way));
		};
		const vec3 start = at(0.5f, 0.07f), knee = at(0.55f + 0.5f * (reach - 0.55f), 0.035f), end = at(reach, -0.07f);
		kit.rod(start, knee, 0.13f, 0.09f, bark, 7);
		kit.rod(knee, end, 0.09f, 0.05f, bark.darkened(0.06f), 6);
		if (i % 2) continue;
		const vec3 fork = knee + 0.3f * vec3(std::cos(turn + bend + 0.9f), -0.3f, std::sin(turn + bend + 0.9f));
		kit.rod(knee, fork, 0.065f, 0.03f, bark.darkened(0.04f), 5);
	}
}

// It isn't dead: from its foot come shoots with leaves of their own.
static void side_shoots(MeshKit& kit, bool bare) {
	for (int i = 0; i < 4; ++i) {
		const vec3 foot(0.5f + 0.05f * float(i % 2), 0.1f, 0.3f + 0.06f * float(i)),
			lean = 0.14f * out_at(0.9f + 1.1f * float(i));
		const vec3 tip = foot + lean + vec3(0, 0.42f + 0.11f * float(i * 5 % 4), 0);
		mat(kit, KIND_WOOD);
		kit.rod(foot - vec3(0, 0.08f, 0), tip, 0.018f, 0.01f, "7d6a4a", 4);
		if (bare) continue;
		mat(kit, KIND_FOLIAGE, 0.3f);
		for (int k = 0; k < 5; ++k)
			leaf_out(kit, glm::mix(foot, tip, 0.36f + 0.16f * float(k)), 2.4f * float(k) + float(i), 0.17f, 0.06f,
				0.04f, 0.04f, k % 2 ? "5d8a3e" : "72994a");
	}
}

static void big_stump(MeshKit& kit, const ModelParams& params, Rng& rng) {
	const Colour bark = "6e5845", wood = "d6ae78";
	constexpr float TURN = 0.35f;
	const size_t first = kit.corners.size();
	mat(kit, KIND_WOOD);
	rooted(kit, {.low = 0.48f, .high = STUMP, .height = SAWN, .reach = 0.24f, .count = 5, .turn = TURN}, bark);
	broken_edge(kit, rng, wood, is_bare(params) ? 0.35f : 1);
	if (!is_bare(params)) running_roots(kit, rng, 5, TURN, bark);  // they lie below the snow
	kit.disc({0, SAWN - 0.004f, 0}, 0.99f * STUMP, bark.lightened(0.12f), 18);
	for (int ring = 0; ring < 5; ++ring)
		kit.disc({0.012f * float(ring), SAWN + 0.003f * float(ring), -0.014f * float(ring)},
			0.91f * STUMP - 0.085f * float(ring), ring % 2 ? wood.darkened(0.13f) : wood.lightened(0.03f * float(ring)),
			16);
	for (const float turn: {0.7f, 2.9f, 4.4f}) {  // it has dried and split from the heart
		const vec3 way(std::cos(turn), 0, std::sin(turn)), side(-way.z, 0, way.x), heart(0.03f, SAWN + 0.018f, -0.03f);
		tri_facing(kit, heart, heart + 0.37f * way + 0.02f * side, heart + 0.37f * way - 0.02f * side, "4a3626", UP);
	}
	for (size_t i = first; i < kit.corners.size(); ++i) {  // the cut leans to the front
		vec3& at = kit.corners[i].position;
		at.y -= 0.3f * at.z * glm::smoothstep(0.12f, SAWN, at.y);
	}
	side_shoots(kit, is_bare(params));
	if (!is_bare(params))
		mushroom(kit, {-0.66f, 0, 0.42f}, {.height = 0.2f, .radius = 0.09f, .cap = "c98a4a", .spot = "f3e2c4"});
	if (!is_bare(params)) grown_in(kit, {0.86f, 0.86f}, 100, 0.42f);
}

// Where a trunk has snapped, its fibres stand out around the rim.
static void splinters(MeshKit& kit, vec3 end, vec3 way, float radius, Colour bark, Colour wood) {
	constexpr int COUNT = 16;
	constexpr float lengths[COUNT] = {
		0.05f, 0.22f, 0.12f, 0.03f, 0.16f, 0.3f, 0.2f, 0.07f, 0.04f, 0.13f, 0.26f, 0.17f, 0.05f, 0.1f, 0.24f, 0.09f};
	const mat3 basis = basis_up(way);
	const auto on_rim = [&](float at) {
		const float a = 2 * PI * at / COUNT;
		return radius * (basis * vec3(std::cos(a), 0, std::sin(a)));
	};
	for (int i = 0; i < COUNT; ++i) {
		const vec3 from = end - 0.05f * way + on_rim(float(i) - 0.3f), to = end - 0.05f * way + on_rim(float(i) + 1.3f);
		const vec3 out = on_rim(float(i) + 0.5f), tip = end + lengths[i] * way + 0.9f * out;
		tri_facing(kit, from, to, tip, bark, out);
		tri_facing(kit, from, to, tip, wood, -out);
	}
}

// What years in the grass have made of a trunk: ridges of bark, a burl, moss that creeps down its sides.
static void aged(MeshKit& kit, vec3 from, vec3 to, Colour bark) {
	const auto skin = [&](float along, float around, float out) {  // around: 0 on top, toward the viewer
		return glm::mix(from, to, along) + out * vec3(0, std::cos(around), std::sin(around));
	};
	mat(kit, KIND_WOOD);
	const size_t first = kit.corners.size();
	for (int i = 0; i < 16; ++i) {  // furrowed, each ridge broken somewhere
		const float around = -1 + 0.19f * float(i), gap = float(i * 7 % 16) / 16,
					end = 0.93f + 0.07f * float(i % 3) / 2;
		const auto ridge = [&](float begin, float stop, float shade) {
			if (stop - begin < 0.1f) return;
			kit.rod(skin(begin, around, 0.365f), skin(stop, around + 0.07f, 0.345f), 0.055f, 0.048f,
				bark.darkened(shade), 5);
		};
		ridge(0.02f, gap - 0.02f, 0.04f * float(i % 4));
		ridge(gap + 0.03f, end, 0.04f * float((i + 2) % 4));
	}
	// Lit like one round trunk, or snow would lie on it in stripes.
	const vec3 way = glm::normalize(to - from);
	for (size_t i = first; i < kit.corners.size(); ++i) {
		const vec3 off = kit.corners[i].position - from, out = glm::normalize(off - way * glm::dot(off, way));
		kit.corners[i].normal = glm::normalize(glm::mix(kit.corners[i].normal, out, 0.65f));
	}
	kit.blob(skin(0.7f, 1.1f, 0.33f), {0.17f, 0.13f, 0.13f}, bark.darkened(0.05f), 0.2f, 8, 5);
	kit.rod(skin(0.27f, 0.8f, 0.3f), skin(0.2f, 0.95f, 0.62f), 0.085f, 0.05f, bark, 6);  // a second stub
}

// No tree is a pipe: thick at its foot, bent, with swellings.
static void grown_askew(MeshKit& kit, size_t first, vec3 from, vec3 to) {
	for (size_t i = first; i < kit.corners.size(); ++i) {
		vec3& at = kit.corners[i].position;
		const float along = glm::dot(at - from, to - from) / glm::dot(to - from, to - from);
		const vec3 middle = glm::mix(from, to, along);
		const float thick = 1.1f - 0.24f * along + 0.045f * std::sin(8 * along + 1.5f);
		at = middle + thick * (at - middle) + vec3(0, -0.05f, 0.13f) * std::sin(PI * along);
	}
}

static void big_log(MeshKit& kit, const ModelParams& params, Rng&) {
	const Colour bark = "6f5a45", wood = "d6b07a";
	const vec3 from(-0.86f, 0.4f, 0.06f), to(0.86f, 0.37f, -0.06f), way = glm::normalize(to - from);
	const size_t first = kit.corners.size();
	mat(kit, KIND_WOOD);
	kit.rod(from, to, 0.4f, 0.37f, bark, 12);
	kit.rod({0.18f, 0.62f, 0.08f}, {0.36f, 0.95f, 0.3f}, 0.1f, 0.06f, bark, 6);
	aged(kit, from, to, bark);
	mossy_bark(kit, first);
	for (int k = 0; k < 3; ++k) {  // growth rings, square to the log
		const float out = 0.004f + 0.003f * float(k);
		const Colour shade = k % 2 ? wood.darkened(0.12f) : wood;
		kit.disc(to + way * out, 0.35f - 0.1f * float(k), shade, 12, basis_up(way));
		kit.disc(from - way * out, 0.37f - 0.1f * float(k), shade, 12, basis_up(-way));
	}
	kit.sphere({0.36f, 0.95f, 0.3f}, 0.06f, wood, 5, 3);
	splinters(kit, to, way, 0.37f, bark, wood.darkened(0.1f));
	grown_askew(kit, first, from, to);
	mat(kit, KIND_PLAIN);
	for (const vec4 fungus:
		{vec4(-0.5f, 0.42f, 0.38f, 0.1f), vec4(-0.36f, 0.3f, 0.4f, 0.075f), vec4(0.52f, 0.45f, 0.33f, 0.08f)})
		kit.sphere(vec3(fungus), vec3(1, 0.35f, 0.8f) * fungus.w, "d9b98a", 7, 3);
	mushroom(kit, {0.3f, 0, 0.52f}, {.height = 0.26f, .radius = 0.11f, .cap = "c98a4a", .spot = "f3e2c4"});
	mushroom(kit, {0.14f, 0, 0.56f}, {.height = 0.18f, .radius = 0.08f, .cap = "bd7d42", .spot = "f3e2c4"});
	mushroom(kit, {0.44f, 0, 0.6f}, {.height = 0.14f, .radius = 0.065f, .cap = "d39a58", .spot = "f3e2c4"});
	if (!is_bare(params)) grown_in(kit, {1.02f, 0.54f}, 120, 0.5f);
}

static constexpr Recipe rows[] = {
	{"debris_stone", debris_stone, {.height = 0.47f, .snow = {0.14f}}},
	{"debris_twig", debris_twig, {.height = 0.3f, .sheds_leaves = true}},
	{"boulder", boulder, {.w = 2, .d = 2, .height = 1.13f, .snow = {0.22f}}},
	{"big_stump", big_stump, {.w = 2, .d = 2, .height = 0.9f, .snow = {0.14f, 0.28f}}},
	{"big_log", big_log, {.w = 2, .d = 2, .height = 1.01f, .snow = {0.17f, 0.3f}}},
};
constinit const Family PropModels::DEBRIS = rows;
