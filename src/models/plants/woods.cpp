// What fills the depth of the woods between the canopies, where nobody gets to: few triangles each, as many are seen.
#include "models/plants/trees.h"

#include <cmath>

using namespace PropModels;

// A layer of boughs around the trunk: they arch out and hang down, and between their tips one sees into the dark.
static void layer(MeshKit& kit, const Boughs& boughs, vec3 foot, float turn, Colour colour, bool top) {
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
		const Colour made = out == 0 ? colour.darkened(0.45f)
							: i % 2  ? colour.darkened(0.26f)
									 : colour.lightened(0.05f * out);
		return made.faded(1 - 0.1f * (top ? std::max(out, 0.5f) : out));  // the shader asks: out_on_bough()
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
		made[0].colour = shade(a.spoke, a.out);
		made[1].colour = shade(b.spoke, b.out);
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
		layer(kit, one, foot + lean * one.top + vec3(x, 0, z), any_angle(rng), colour.lightened(0.03f * float(number)),
			number + 1 == layers.size());
		++number;
	}
}

static void fir(MeshKit& kit, Rng& rng) {
	constexpr Boughs layers[] = {
		{1.75f, 0.98f, 1.15f}, {2.45f, 0.82f, 1.1f}, {3.1f, 0.62f, 1}, {3.65f, 0.42f, 0.85f}, {4.1f, 0.24f, 0.7f}};
	mat(kit, KIND_WOOD);
	kit.rod({0, -0.05f, 0}, {0, 1.5f, 0}, 0.13f, 0.08f, PINE.bark.darkened(0.1f), 5);
	needles(kit, layers, {}, {}, "4f7048", rng);
}

// An oak of which one sees little but the crown: boughs that end in leaves, light above and deep below.
static void far_oak(MeshKit& kit, Rng& rng) {
	constexpr int BOUGHS = 9;
	mat(kit, KIND_WOOD);
	kit.rod({0, -0.05f, 0}, {0, 2, 0}, 0.15f, 0.1f, OAK.bark, 5);
	const int start = kit.vertex_count();
	puff(kit, {0, 2.6f, 0}, {1, 0.95f, 1}, OAK.leaves[0].darkened(0.1f).faded(WILD), 0.18f, any_angle(rng), 7, 5);
	for (int i = 0; i < BOUGHS; ++i) {
		const float up = (float(i) + 0.5f) / BOUGHS, reach = 1.15f * std::sqrt(1 - up * up);
		const vec3 way = out_at(2.4f * float(i)), at = way * reach + vec3(0, 2 + 1.55f * up, 0);
		const Colour green = OAK.leaves[size_t(i % 3)].faded(WILD);  // a wood has all colours
		const float size = draw(rng, 0.5, 0.64);
		puff(kit, at, vec3(1.05f, 0.8f, 1.05f) * size, green.darkened(0.06f), 0.18f, any_angle(rng), 5, 3);
		for (int k = 0; k < 3; ++k) {
			const vec3 out = glm::normalize(way * (0.4f + up) + 0.8f * out_at(2.4f * float(i) + 2.1f * float(k)) +
											vec3(0, 0.5f + 0.3f * float(k), 0));
			kit.sway = 0.18f + 0.004f * float(3 * i + k);
			tuft(kit, at + 0.75f * size * out, out, 0.8f * size, green.lightened(0.05f * float(k)));
		}
	}
	one_crown(kit, start, {0, 2.6f, 0}, {1.6f, 1.4f, 1.6f});
}

// A birch: two slim white stems from one foot, dark below and marked above, and a light crown in loose tufts.
static void birch(MeshKit& kit, const ModelParams& params, Rng& rng) {
	constexpr Colour BARK = "dcd8cc", FOOT = "6b625a", MARK = "3a3531";
	struct Stem {
		vec3 lean;  // for each tile up
		float thick, tall;
	};
	constexpr Stem stems[] = {{{0.07f, 1, -0.03f}, 0.082f, 3.2f}, {{-0.26f, 1, 0.05f}, 0.062f, 2.5f}};
	for (const Stem& stem: stems) {
		const auto trunk = [&](float y) { return stem.lean * y; };
		const auto thick = [&](float y) { return stem.thick * (1 - 0.27f * y); };
		const float top = is_bare(params) ? stem.tall : stem.tall - 0.5f;  // its tip would stick out of the leaves
		mat(kit, KIND_WOOD);
		float from = -0.05f;
		for (const float part: {0.1f, 0.4f, 0.7f, 1.f}) {  // in pieces: the shader bends what stands high
			const float to = part * top;
			kit.rod(trunk(from), trunk(to), thick(from), thick(to), from < 0 ? FOOT : BARK, 6);
			from = to;
		}
		for (int i = 0; i < 6; ++i) {  // on the side that one sees, whichever way it is turned
			const float y = 0.42f + 0.3f * float(i) + draw(rng, -0.08, 0.08), around = 2.4f * float(i), wide = thick(y);
			kit.box(trunk(y) + out_at(around) * (0.75f * wide), {1.3f * wide, i % 3 ? 0.026f : 0.06f, 0.75f * wide},
				MARK, yawed(around));
		}
		if (is_bare(params))
			bare_crown(kit,
				{.low = trunk(0.36f * stem.tall),
					.high = trunk(0.96f * stem.tall),
					.boughs = 8,
					.reach = 0.56f * stem.tall,
					.thick = 0.032f,
					.bark = "b9b0a4",
					.twigs = "5a3d36",
					.rise = 0.75f,
					.turn = stem.tall,
					.forks = 1},
				rng);
	}
	if (is_bare(params)) return;
	const int leaves = kit.vertex_count();
	constexpr int TUFTS = 19;
	for (int i = 0; i < TUFTS; ++i) {
		const Stem& stem = stems[i % 3 == 1];
		const float high = (float(i) + 0.5f) / TUFTS, reach = (0.8f - 0.62f * high) * (i % 3 ? 1.f : 0.5f);
		const vec3 way = out_at(2.4f * float(i)), foot = stem.lean * (stem.tall * (0.4f + 0.58f * high)),
				   at = foot + way * reach + vec3(0, 0.16f, 0);
		const float size = draw(rng, 0.27, 0.38) * (1.1f - 0.35f * high);
		const Colour green = Colour(i % 2 ? "8fae5c" : "a0bb68").faded(BEARING);
		mat(kit, KIND_WOOD);
		kit.tri_smooth(foot - vec3(0, 0.03f, 0), foot + vec3(0, 0.03f, 0), at, UP, UP, UP, "8c8273");
		puff(kit, at, vec3(0.85f, 0.7f, 0.85f) * size, green, 0.3f, any_angle(rng), 5, 3);
		const vec3 out = glm::normalize(way + vec3(0, 0.5f, 0));
		kit.sway = 0.3f + 0.004f * float(i);
		tuft(kit, at + 0.3f * size * out, out, 1.25f * size, green.lightened(0.06f));
		tuft(kit, at + 0.5f * size * vec3(way.z, -0.3f, -way.x), out, 1.05f * size, green.darkened(0.08f));
	}
	kit.spherize(leaves, {0, 1.9f, 0}, 0.45f);
}

static constexpr Recipe rows[] = {
	{"thicket_fir", by_chance<fir>, {.height = 4.1f, .tree = 4.1f}},
	{"thicket_oak", by_chance<far_oak>, {.height = 4.1f, .tree = 4.1f}},
	{"thicket_birch", birch, {.height = 4, .tree = 4, .sheds_leaves = true}},
};
constinit const Family PropModels::THICKET = rows;
