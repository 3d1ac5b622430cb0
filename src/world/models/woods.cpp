// What fills the depth of the woods between the canopies, where nobody gets to: few triangles each, as many are seen.
#include "world/models/trees.h"

#include <cmath>

using namespace PropModels;

// A skirt of branches: their tips hang out, with notches between them.
static void skirt(MeshKit& kit, vec3 top, float radius, float height, float turn, Colour colour) {
	constexpr int BRANCHES = 6;
	const auto rim = [&](int i) {
		const bool tip = i % 2 == 0;
		const vec3 way = out_at(turn + PI * float(i) / BRANCHES);
		return top + way * radius * (tip ? 1.f : 0.7f) - vec3(0, height * (tip ? 1.f : 0.8f), 0);
	};
	const auto outward = [&](vec3 at) { return glm::normalize(vec3(at.x - top.x, 0.55f * radius, at.z - top.z)); };
	for (int i = 0; i < 2 * BRANCHES; ++i) {
		const vec3 a = rim(i), b = rim(i + 1);
		kit.tri_smooth(
			top, a, b, outward(0.5f * (a + b)), outward(a), outward(b), colour.lightened(i % 4 ? 0.f : 0.05f));
		(kit.corners.end() - 3)->colour = colour.darkened(0.45f);  // under the skirt above
	}
}

static void fir(MeshKit& kit, Rng& rng) {
	constexpr struct {
		float top, radius, height;
	} skirts[] = {
		{1.75f, 0.98f, 1.15f}, {2.45f, 0.82f, 1.1f}, {3.1f, 0.62f, 1}, {3.65f, 0.42f, 0.85f}, {4.1f, 0.24f, 0.7f}};
	mat(kit, KIND_WOOD);
	kit.rod({0, -0.05f, 0}, {0, 1.5f, 0}, 0.13f, 0.08f, PINE.bark.darkened(0.1f), 5);
	mat(kit, KIND_SNOWCAP, 0.2f);
	size_t number = 0;
	for (const auto& [top, radius, height]: skirts) {
		const float x = draw(rng, -0.04, 0.04), z = draw(rng, -0.04, 0.04);
		skirt(kit, {x, top, z}, radius, height, any_angle(rng), Colour("4f7048").lightened(0.03f * float(number++)));
	}
}

// A birch: a pale trunk that one sees between the others, and a light crown in loose tufts.
static void birch(MeshKit& kit, Rng& rng) {
	constexpr Colour BARK = "d9d5c8";
	mat(kit, KIND_PLAIN);
	kit.rod({0, -0.05f, 0}, {0.1f, 2.9f, -0.05f}, 0.1f, 0.045f, BARK, 6);
	for (const float y: {0.5f, 0.95f, 1.2f, 1.7f}) {
		const float turn = any_angle(rng);
		const vec3 at = vec3(0.034f * y, y, -0.017f * y) + out_at(0.5f * std::sin(turn)) * 0.06f;
		kit.box(at, {0.09f, 0.035f, 0.06f}, "4a443c");
	}
	const int start = kit.vertex_count();
	for (int i = 0; i < 8; ++i) {
		const float up = 1.6f + 0.27f * float(i), reach = i == 7 ? 0.f : 0.36f - 0.035f * float(i),
					size = draw(rng, 0.42, 0.56);
		const vec3 at = out_at(2.4f * float(i)) * reach + vec3(0.08f, up, -0.04f);
		puff(kit, at, vec3(1, 0.75f, 1) * size * (1 - 0.05f * float(i)), i % 2 ? "8fae5c" : "a0bb68", 0.3f,
			any_angle(rng), 7, 4);
	}
	kit.spherize(start, {0.06f, 2.2f, -0.03f}, 0.4f);
}

static constexpr Recipe rows[] = {
	{"thicket_fir", by_chance<fir>, {.height = 4.1f}},
	{"thicket_birch", by_chance<birch>, {.height = 4}},
};
constinit const Family PropModels::THICKET = rows;
