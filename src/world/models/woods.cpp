// What fills the depth of the woods between the canopies, where nobody gets to: few triangles each, as many are seen.
#include "world/models/trees.h"

#include <cmath>

using namespace PropModels;

// A layer of boughs around the trunk: they arch out and hang down, and between their tips one sees into the dark.
static void layer(MeshKit& kit, const Boughs& boughs, vec3 foot, float turn, Colour colour) {
	const auto spoke = [&](int i, float out) {
		const bool tip = i % 2 == 0;
		const vec3 way = out_at(turn + PI * float(i) / float(boughs.count));
		const float down = boughs.height * std::pow(out, 1.3f) * (tip ? 1.f : 0.86f);
		return foot + way * boughs.radius * out * (tip ? 1.f : 0.7f) + vec3(0, boughs.top - down, 0);
	};
	const auto outward = [&](vec3 at) {
		return glm::normalize(vec3(at.x - foot.x, 0.55f * boughs.radius, at.z - foot.z));
	};
	// Dark under the layer above and in the notches, light along the tips.
	const auto shade = [&](int i, float out) {
		return out == 0 ? colour.darkened(0.45f) : i % 2 ? colour.darkened(0.26f) : colour.lightened(0.05f * out);
	};
	struct Corner {
		int spoke;
		float out;
	};
	const auto piece = [&](Corner a, Corner b, Corner c) {
		const vec3 at[] = {spoke(a.spoke, a.out), spoke(b.spoke, b.out), spoke(c.spoke, c.out)};
		const vec3 top = outward(0.5f * (at[1] + at[2]));
		kit.tri_smooth(at[0], at[1], at[2], a.out == 0 ? top : outward(at[0]), outward(at[1]), outward(at[2]), colour);
		const auto made = kit.corners.end() - 3;
		made[0].colour = shade(a.spoke, a.out), made[1].colour = shade(b.spoke, b.out);
		made[2].colour = shade(c.spoke, c.out);
	};
	const float arch = boughs.arched && !kit.skips(0.06f) ? 0.55f : 1.f;
	for (int i = 0; i < 2 * boughs.count; ++i) {
		piece({i, 0}, {i, arch}, {i + 1, arch});
		if (arch == 1) continue;
		piece({i, arch}, {i, 1}, {i + 1, 1});
		piece({i, arch}, {i + 1, 1}, {i + 1, arch});
	}
}

void PropModels::needles(MeshKit& kit, std::span<const Boughs> layers, vec3 foot, vec3 lean, Colour colour, Rng& rng) {
	mat(kit, KIND_SNOWCAP, 0.2f);
	size_t number = 0;
	for (const Boughs& one: layers) {
		const float x = draw(rng, -0.04, 0.04) * one.radius, z = draw(rng, -0.04, 0.04) * one.radius;
		layer(
			kit, one, foot + lean * one.top + vec3(x, 0, z), any_angle(rng), colour.lightened(0.03f * float(number++)));
	}
}

static void fir(MeshKit& kit, Rng& rng) {
	constexpr Boughs layers[] = {
		{1.75f, 0.98f, 1.15f}, {2.45f, 0.82f, 1.1f}, {3.1f, 0.62f, 1}, {3.65f, 0.42f, 0.85f}, {4.1f, 0.24f, 0.7f}};
	mat(kit, KIND_WOOD);
	kit.rod({0, -0.05f, 0}, {0, 1.5f, 0}, 0.13f, 0.08f, PINE.bark.darkened(0.1f), 5);
	needles(kit, layers, {}, {}, "4f7048", rng);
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
