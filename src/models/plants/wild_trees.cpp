/*
 * Builds oaks, maples and pines at five stages of growth, from a seed in a mound to a full tree. A
 * row of the table binds a tree and a stage at compile time; wild_tree() then calls the one
 * function for that stage, and from stage 2 on tells it whether the tree stands bare. Shapes go
 * into the kit, whose kind and sway hold for what follows until they are set again. Chance comes
 * from the one rng passed along, so an added or dropped draw changes what is drawn after it.
 */
#include "models/plants/trees.h"

#include <cmath>

using namespace PropModels;

static constexpr float TURN = 2.399f;  // spreads branches, leaves and flowers around without a pattern

static bool same(const WildTree& a, const WildTree& b) { return a.id == b.id; }
static Surface leaf_kind(const WildTree& kind) { return same(kind, PINE) ? KIND_SNOWCAP : KIND_FOLIAGE; }

// Three blades from one base: a size of 0.15 gives a middle one of 0.15 and two of 0.12, turned
// 0.55 (about 32 degrees) to either side.
static void maple_leaf(MeshKit& kit, vec3 base, float yaw, float size, Colour colour) {
	leaf_out(kit, base, yaw, size, 0.3f * size, 0.25f * size, 0.1f * size, colour);
	leaf_out(kit, base, yaw + 0.55f, 0.8f * size, 0.24f * size, 0.22f * size, 0.12f * size, colour.darkened(0.04f));
	leaf_out(kit, base, yaw - 0.55f, 0.8f * size, 0.24f * size, 0.22f * size, 0.12f * size, colour.lightened(0.03f));
}

static LeafBall leaf_mass(vec3 centre, vec3 radii, Colour colour, Rng& rng, int leaves) {
	return {
		.centre = centre, .radii = radii, .colour = colour, .leaves = 5 * leaves, .from = any_angle(rng), .tufts = 14};
}

// A dark core in each, dressed with oval leaves.
static void draw_masses(MeshKit& kit, const std::vector<LeafBall>& masses) {
	for (const LeafBall& mass: masses) {
		mat(kit, KIND_FOLIAGE, 0.18f);
		kit.sphere(mass.centre, mass.radii * 0.88f, mass.colour.darkened(0.06f), 12, 7, mat3(1), 0.025f);
	}
	// leaf_cover() gets the whole list beside the mass it covers, so all masses must be known
	// before the first is dressed.
	for (const LeafBall& mass: masses) leaf_cover(kit, mass, masses);
}

namespace {
struct Plate {  // a flat layer of a young maple's crown
	float y, ring, puff;
	int count;
};
}

static void layered_crown(
	MeshKit& kit, Rng& rng, vec3 origin, std::initializer_list<Plate> plates, const Greens& greens, float sway_max) {
	size_t number = 0;
	for (const auto& [y, ring, size, count]: plates) {
		// Plates take the greens from the first on; if there are more plates than greens, the last
		// one repeats.
		const Colour base = greens[std::min(number, greens.size() - 1)];
		mat(kit, KIND_FOLIAGE, 0.25f * sway_max);
		const float turn = any_angle(rng);
		kit.sphere(origin + vec3(0, y + 0.05f * size, 0), {0.78f * ring, 0.6f * size, 0.74f * ring},
			base.darkened(0.1f), 11, 5, yawed(turn), 0.1f);
		const float offset = any_angle(rng);
		for (int k = 0; k < count; ++k) {
			const float a = offset + 2 * PI * float(k) / float(count) + draw(rng, -0.15, 0.15);
			const vec3 dir(std::cos(a), 0, std::sin(a));
			const float dy = draw(rng, -0.06, 0.08), r = size * draw(rng, 0.9, 1.12);
			const Colour colour = greens[rng.raw() % greens.size()];
			const float sway = sway_max * draw(rng, 0.8, 1), yaw = any_angle(rng);
			// Within about 37 degrees of +z the lowest plate stays open. The test follows the
			// draws, so leaving out a puff doesn't shift the chances of the rest.
			if (number == 0 && dir.z > 0.8f) continue;  // the trunk shows
			const vec3 at = origin + vec3(dir.x * ring * 0.8f, y + dy, dir.z * ring * 0.76f);
			leafy_puff(kit, at, {1.18f * r, 0.58f * r, 1.12f * r}, colour.lightened(0.03f * float(number)), sway, yaw);
		}
		++number;
	}
}

static void seed(MeshKit& kit, const WildTree& kind) {
	mound(kit, 0.2f, 0.055f);
	mat(kit, KIND_PLAIN);
	if (same(kind, MAPLE)) {
		const vec3 body(0, 0.07f, 0.03f);
		kit.sphere(body, {0.042f, 0.032f, 0.036f}, "9c6f3e", 6, 3);
		leaf_out(kit, body, 0.9f, 0.19f, 0.05f, 0.035f, 0, "c7a15c");
		leaf_out(kit, body, -0.9f, 0.19f, 0.05f, 0.035f, 0, "bf9852");
	} else if (same(kind, PINE)) {
		kit.sphere({0, 0.08f, 0.03f}, {0.056f, 0.088f, 0.056f}, "8b5c38", 7, 5, rolled(0.5f), 0.22f);
		kit.sphere({-0.03f, 0.12f, 0.05f}, 0.03f, "a8744a", 5, 3);
	} else {
		// Whatever is neither maple nor pine gets an acorn. Its cup is wider than the nut (0.064
		// to 0.055) and overlaps its top, and the stalk begins at 0.15, inside the cup that ends
		// at 0.16.
		kit.sphere({0, 0.08f, 0.03f}, {0.055f, 0.07f, 0.055f}, "b57c40", 8, 5);
		kit.sphere({0, 0.128f, 0.03f}, {0.064f, 0.032f, 0.064f}, "6c5033", 8, 4);
		kit.rod({0, 0.15f, 0.03f}, {0.012f, 0.19f, 0.03f}, 0.011f, 0.008f, "5a4029", 4);
	}
}

static void sprout(MeshKit& kit, const WildTree& kind) {
	mound(kit, 0.17f, 0.045f);
	const auto& [dark, green, light] = kind.leaves;
	const vec3 top(0.01f, 0.24f, 0);
	mat(kit, leaf_kind(kind), 0.15f);
	kit.rod({}, top, 0.017f, 0.012f, green.darkened(0.2f), 5);
	kit.sway = 0.35f;
	if (same(kind, PINE)) {
		for (int i = 0; i < 7; ++i)
			leaf_out(
				kit, top, 2 * PI * float(i) / 7, 0.12f, 0.018f, 0.07f, -0.02f, i % 2 ? green.lightened(0.06f) : green);
		for (int i = 0; i < 4; ++i)
			leaf_out(kit, top - vec3(0, 0.07f, 0), 2 * PI * float(i) / 4 + 0.4f, 0.1f, 0.016f, 0.03f, 0,
				green.darkened(0.05f));
	} else if (same(kind, MAPLE)) {
		maple_leaf(kit, top, 0.5f, 0.15f, green);
		maple_leaf(kit, top, 0.5f + PI, 0.15f, light);
	} else {
		leaf_out(kit, top, 0.7f, 0.16f, 0.065f, 0.04f, 0.03f, green);
		leaf_out(kit, top, 0.7f + PI, 0.16f, 0.065f, 0.04f, 0.03f, light);
		leaf_out(kit, top, 2.2f, 0.1f, 0.045f, 0.06f, 0, dark);
	}
}

static void sapling(MeshKit& kit, const WildTree& kind, bool bare, Rng& rng) {
	mound(kit, 0.2f, 0.05f);
	mat(kit, KIND_WOOD);
	kit.rod({0, -0.02f, 0}, {0.02f, 0.62f, -0.01f}, 0.038f, 0.02f, kind.bark.lightened(0.12f), 6);
	// A pine returns from here: the twigs and the winter crown below are for broad-leaved trees.
	if (same(kind, PINE)) {
		constexpr Boughs layers[] = {{0.44f, 0.27f, 0.3f}, {0.6f, 0.2f, 0.27f}, {0.8f, 0.13f, 0.28f}};
		return needles(kit, layers, {}, {0.02f, 0, -0.01f}, kind.leaves[1], rng);
	}
	kit.rod({0.01f, 0.32f, 0}, {0.15f, 0.46f, 0.04f}, 0.014f, 0.008f, kind.bark, 4);
	kit.rod({0.015f, 0.4f, 0}, {-0.14f, 0.54f, -0.03f}, 0.014f, 0.008f, kind.bark, 4);
	if (bare)
		return void(bare_crown(kit,
			{.low = {0.01f, 0.3f, 0},
				.high = {0.02f, 0.6f, -0.01f},
				.boughs = 4,
				.reach = 0.5f,
				.thick = 0.012f,
				.bark = kind.bark,
				.rise = 0.8f,
				.forks = 0},
			rng));
	// Ends of the two twigs and of the stem, each a little higher (0.48 for a twig that ends at
	// 0.46), so that leaves hide the wood.
	constexpr vec3 tips[] = {{0.15f, 0.48f, 0.04f}, {-0.14f, 0.56f, -0.03f}, {0.02f, 0.68f, -0.01f}};
	for (size_t i = 0; i < 3; ++i) {
		if (same(kind, MAPLE)) {
			mat(kit, KIND_FOLIAGE, 0.4f);
			for (size_t k = 0; k < 3; ++k)
				maple_leaf(kit, tips[i] - vec3(0, i == 2 ? 0.06f : 0.02f, 0), 2 * PI * float(k) / 3 + float(i), 0.13f,
					kind.leaves[(i + k) % 3]);
		} else {
			const vec3 radii = vec3(0.13f, 0.11f, 0.13f) * (i == 2 ? 1.25f : 1.f);
			leafy_puff(kit, tips[i], radii, kind.leaves[(i + 1) % 3], 0.4f, any_angle(rng), 8, 4);
		}
	}
}

static void young_tree(MeshKit& kit, const WildTree& kind, bool bare, Rng& rng) {
	mat(kit, KIND_WOOD);
	rooted(kit, {.low = 0.11f, .high = 0.084f, .height = 0.22f, .reach = 0.08f, .count = 3, .turn = 0.5f}, kind.bark);
	// Starts at 0.2, inside the roots that reach 0.22 with the same radius, so that no seam opens.
	kit.rod({0, 0.2f, 0}, {0.02f, 0.95f, -0.06f}, 0.084f, 0.05f, kind.bark, 7);
	if (same(kind, PINE)) {
		// Each layer hangs down past the top of the one below: the second reaches from 1.14 down
		// to 0.64, while the first has its top at 0.86.
		constexpr Boughs layers[] = {{0.86f, 0.56f, 0.56f, 7, true}, {1.14f, 0.45f, 0.5f, 7, true},
			{1.42f, 0.32f, 0.46f, 6}, {1.69f, 0.19f, 0.42f, 5}};
		needles(kit, layers, {}, {0.01f, 0, -0.04f}, kind.leaves[0], rng);
	} else if (bare) {
		bare_crown(kit,
			{.low = {0.01f, 0.65f, -0.03f},
				.high = {0.02f, 0.95f, -0.06f},
				.boughs = 5,
				.reach = 0.95f,
				.thick = 0.035f,
				.bark = kind.bark,
				.rise = 0.7f,
				.forks = 1},
			rng);
	} else if (same(kind, MAPLE)) {
		layered_crown(
			kit, rng, {0.02f, 0, -0.06f}, {{0.95f, 0.5f, 0.24f, 5}, {1.3f, 0.32f, 0.22f, 4}}, kind.leaves, 0.45f);
		leafy_puff(kit, {0.02f, 1.5f, -0.06f}, {0.2f, 0.15f, 0.2f}, kind.leaves[2], 0.45f, any_angle(rng));
	} else {
		const vec3 centre(0.02f, 1.12f, -0.06f);
		// Taken after the trunk, so that spherize() starts with the crown and not with the wood.
		const int start = kit.vertex_count();
		puff(kit, centre, {0.4f, 0.34f, 0.38f}, kind.leaves[0].darkened(0.06f), 0.1f, any_angle(rng));
		emit_puffs(kit, crown_layout({.centre = centre,
										 .radii = {0.5f, 0.42f, 0.48f},
										 .count = 12,
										 .puff_radius = {0.24f, 0.3f},
										 .greens = kind.leaves,
										 .sway_max = 0.45f,
										 .min_y = -0.5f},
							rng));
		kit.spherize(start, centre - vec3(0, 0.15f, 0), 0.7f);
	}
}

static void pine_crown(MeshKit& kit, const WildTree& kind, Rng& rng) {
	constexpr Boughs layers[] = {{2.1f, 1.14f, 0.92f, 8, true}, {2.62f, 1.02f, 0.95f, 8, true},
		{3.12f, 0.86f, 0.92f, 7, true}, {3.6f, 0.69f, 0.88f, 7, true}, {4.04f, 0.51f, 0.82f, 6, true},
		{4.44f, 0.34f, 0.74f, 6}, {4.8f, 0.19f, 0.66f, 5}};
	mat(kit, KIND_WOOD);
	// grown_tree() ends its trunk at 2.55; this carries it on through the crown, from inside it at
	// 2.3 up to 3.4.
	kit.rod({-0.08f, 2.3f, -0.13f}, {-0.02f, 3.4f, -0.13f}, 0.11f, 0.05f, kind.bark, 9);
	needles(kit, layers, {-0.03f, 0, -0.06f}, {0.005f, 0, -0.02f}, kind.leaves[0], rng);
}

static std::vector<LeafBall> broad_crown(MeshKit& kit, const WildTree& kind, Rng& rng) {
	std::vector<LeafBall> masses;
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 9; ++i) {
		// Six boughs reach 0.73 outward; the last three only 0.44, but 0.45 higher, to fill the
		// middle.
		const float a = TURN * float(i) + 0.8f, reach = i < 6 ? 0.73f : 0.44f;
		const float y = 2.55f + 0.45f * std::sin(1.67f * float(i)) + (i > 5 ? 0.45f : 0.f);
		const vec3 tip = out_at(a) * reach + vec3(0, y, -0.18f);
		kit.rod({-0.05f, 1.6f + 0.09f * float(i), -0.12f}, tip, 0.073f, 0.027f, kind.bark.lightened(0.025f), 8);
		const vec3 radii = vec3(0.76f, 0.63f, 0.72f) * draw(rng, 0.87, 1.06);
		masses.push_back(leaf_mass(tip, radii, kind.leaves[size_t(i % 3)], rng, 13));
	}
	masses.push_back(leaf_mass({0.1f, 3.74f, -0.2f}, {0.53f, 0.43f, 0.5f}, kind.leaves[2], rng, 9));
	const int start = kit.vertex_count();
	draw_masses(kit, masses);
	for (int i = 0; i < 7; ++i) {  // nowhere does one see the bare fork
		const vec3 out = out_at(0.9f * float(i));
		kit.sway = 0.2f + 0.004f * float(i);
		tuft(kit, vec3(-0.07f, 2.2f + 0.16f * float(i % 2), -0.12f) + 0.3f * out, out, 0.5f, kind.leaves[0]);
	}
	one_crown(kit, start, {0, 2.75f, -0.18f}, {1.5f, 1.35f, 1.4f});
	// Alpha isn't opacity in these greens: leaves_of() stores there whose leaves they are.
	petals(kit, 1.6f, kind.leaves[0].a);
	return masses;
}

// Oaks spread wide, maples reach up.
static BareCrown crown_in_winter(const WildTree& kind) {
	// Boughs leave the trunk between `low` and `high`, and `high` is where grown_tree() ends it: a
	// change to the trunk has to be made here too.
	const bool oak = same(kind, OAK);
	return {.low = {-0.05f, 1.65f, -0.09f},
		.high = {-0.08f, 2.55f, -0.13f},
		.boughs = 7,
		.reach = oak ? 2 : 1.85f,
		.thick = 0.075f,
		.bark = kind.bark,
		.rise = oak ? 0.4f : 0.75f,
		.turn = 0.8f};
}

// What comes back depends on the tree: a broad crown gives its ten leaf masses, a bare one only
// the tips of its boughs as centres, with the rest left at defaults, and a pine nothing. The pine
// is asked for first, so `bare` doesn't take its needles.
std::vector<LeafBall> PropModels::grown_tree(MeshKit& kit, const WildTree& kind, bool bare, Rng& rng) {
	mat(kit, KIND_WOOD);
	rooted(kit, {.low = 0.3f, .high = 0.222f, .height = 0.42f, .reach = 0.16f}, kind.bark);
	kit.rod({0, 0.4f, 0}, {-0.08f, 2.55f, -0.13f}, 0.222f, 0.105f, kind.bark, 12);
	// The knot hole lies on the bark, which leans back.
	if (!bare) kit.sphere({-0.02f, 0.95f, 0.15f}, {0.047f, 0.062f, 0.012f}, kind.bark.darkened(0.24f), 10, 5);
	std::vector<LeafBall> carried;
	if (same(kind, PINE)) pine_crown(kit, kind, rng);
	else if (!bare) carried = broad_crown(kit, kind, rng);
	else
		for (const vec3 tip: bare_crown(kit, crown_in_winter(kind), rng)) carried.push_back({.centre = tip});
	return carried;
}

// Each pair of tree and stage becomes a function of its own, which a Recipe can point to. Stages
// from 4 on count as grown; the list that grown_tree() returns isn't needed here and is dropped.
template <const WildTree& kind, int stage> static void wild_tree(MeshKit& kit, const ModelParams& params, Rng& rng) {
	if constexpr (stage == 0) seed(kit, kind);
	else if constexpr (stage == 1) sprout(kit, kind);
	else if constexpr (stage == 2) sapling(kit, kind, is_bare(params), rng);
	else if constexpr (stage == 3) young_tree(kit, kind, is_bare(params), rng);
	else grown_tree(kit, kind, is_bare(params), rng);
}
// Height comes from the tree's array, so OAK at 3 is 1.62. Only the stages that have a bare form,
// 2 to 4, shed leaves, and never a pine. The ids are compared directly, since same() isn't
// constexpr.
template <const WildTree& kind, int stage> static constexpr Recipe row(std::string_view id) {
	const float height = kind.height[stage];
	return {id, wild_tree<kind, stage>,
		{.height = height, .tree = height, .sheds_leaves = stage > 1 && kind.id != PINE.id}};
}

// Tree and stage stand twice in each row, in the template arguments and in the id: they must
// agree.
static constexpr Recipe rows[] = {
	row<OAK, 0>("tree_oak_0"),
	row<OAK, 1>("tree_oak_1"),
	row<OAK, 2>("tree_oak_2"),
	row<OAK, 3>("tree_oak_3"),
	row<OAK, 4>("tree_oak_4"),
	row<MAPLE, 0>("tree_maple_0"),
	row<MAPLE, 1>("tree_maple_1"),
	row<MAPLE, 2>("tree_maple_2"),
	row<MAPLE, 3>("tree_maple_3"),
	row<MAPLE, 4>("tree_maple_4"),
	row<PINE, 0>("tree_pine_0"),
	row<PINE, 1>("tree_pine_1"),
	row<PINE, 2>("tree_pine_2"),
	row<PINE, 3>("tree_pine_3"),
	row<PINE, 4>("tree_pine_4"),
};
constinit const Family PropModels::WILD_TREES = rows;
