/*
 * Draws fruit trees at five stages of growth, and the fruit that hangs on a grown one as a model
 * of its own. The table at the end binds an id to a function made for one kind and one stage,
 * which seeds its own random numbers and calls the drawing function for that stage. Tree and fruit
 * agree on places because both ask crown_of() for the same puffs. Whoever changes the grown crown
 * therefore moves the fruit and the blossoms as well.
 */
#include "models/plants/fruit.h"
#include "models/plants/trees.h"

#include <cmath>

using namespace PropModels;

// Their opacity tells the shader that they don't blossom in spring with the wild trees (kit.glsl).
static Greens greens_of(const FruitTree& kind) {
	// The opacity is set before the other shades are derived, so all three greens start from the
	// marked leaf.
	const Colour leaf = kind.leaf.faded(BEARING);
	return {leaf.darkened(0.08f), leaf, leaf.lightened(0.1f)};
}

// The seed is made of a purpose, the kind's id and the stage, and not of the caller's generator.
// Stages of one kind thus get different seeds, while a repeated call with the same arguments
// starts the same sequence again.
static Rng chance_of(const char* what, const FruitTree& kind, int stage = 0) {
	return Rng(text_hash(std::string(what) + std::string(kind.id)) + uint64_t(stage));
}

// The same for every grown tree of a kind: its fruit hangs on these puffs.
static std::vector<Puff> crown_of(const FruitTree& kind) {
	// A fresh generator on each call is what makes the layout repeatable. Drawing from the tree's
	// own generator here would tear fruit and foliage apart.
	Rng rng = chance_of("fruit_crown_", kind);
	return crown_layout({.centre = {0, 2.2f, -0.15f},
							.radii = kind.crown,
							.count = 18,
							.puff_radius = {0.4f, 0.5f},
							.greens = greens_of(kind),
							.sway_max = 0.55f,
							.min_y = -0.55f},
		rng);
}

static void whip(MeshKit& kit, const FruitTree& kind) {
	const Greens greens = greens_of(kind);
	mound(kit, 0.2f, 0.05f);
	mat(kit, KIND_WOOD);
	// Starts 0.02 below the ground, so that its cut end is hidden.
	kit.rod({0, -0.02f, 0}, {0.01f, 0.46f, 0}, 0.028f, 0.016f, kind.bark.lightened(0.1f), 5);
	mat(kit, KIND_FOLIAGE, 0.35f);
	// Four leaves a quarter turn apart climb from 0.34 to 0.43, just below the tip at 0.46. Greens
	// has three shades, hence the remainder: the fourth leaf takes the first shade again.
	for (int i = 0; i < 4; ++i)
		leaf_out(kit, {0.01f, 0.34f + 0.03f * float(i), 0}, 2 * PI * float(i) / 4 + 0.4f, 0.16f, 0.055f, 0.06f, 0.04f,
			greens[size_t(i % 3)]);
}

static void sapling(MeshKit& kit, const FruitTree& kind, bool bare, Rng& rng) {
	const Greens greens = greens_of(kind);
	const vec3 top(0.02f, 0.78f, 0);
	mound(kit, 0.22f, 0.05f);
	mat(kit, KIND_WOOD);
	kit.rod({0, -0.02f, 0}, top, 0.045f, 0.022f, kind.bark, 6);
	// Both side shoots begin on the stem's axis, and the leafy puffs further down sit 0.02 above
	// their ends. Move a shoot and its puff must follow.
	kit.rod({0.01f, 0.42f, 0}, {0.18f, 0.66f, 0.03f}, 0.018f, 0.01f, kind.bark, 4);
	kit.rod({0.015f, 0.5f, 0}, {-0.16f, 0.72f, -0.02f}, 0.018f, 0.01f, kind.bark, 4);
	// A bare tree keeps its wood and leaves here, before any foliage is made. The cast to void
	// lets the call stand in the return statement whatever it gives back.
	if (bare)
		return void(bare_crown(kit,
			{.low = {0.01f, 0.4f, 0},
				.high = top,
				.boughs = 5,
				.reach = 0.5f,
				.thick = 0.014f,
				.bark = kind.bark,
				.rise = 0.7f,
				.forks = 0},
			rng));
	for (const vec3 at: {vec3(0.18f, 0.68f, 0.03f), vec3(-0.16f, 0.74f, -0.02f), top}) {
		// Drawn in a statement of its own, before the angle below, so that the order of the two
		// random draws is fixed.
		const Colour green = greens[rng.raw() % greens.size()];
		leafy_puff(kit, at, {0.15f, 0.13f, 0.15f}, green, 0.4f, any_angle(rng), 8, 4);
	}
}

static void small_tree(MeshKit& kit, const FruitTree& kind, bool bare, Rng& rng) {
	const Greens greens = greens_of(kind);
	const vec3 centre(0.02f, 1.26f, -0.05f);
	mat(kit, KIND_WOOD);
	rooted(kit, {.low = 0.09f, .high = 0.069f, .height = 0.2f, .reach = 0.06f, .count = 3}, kind.bark);
	// Begins at 0.18, inside the root piece that is 0.2 high, with the same 0.069 for its
	// thickness. The overlap hides the joint; change one number and the other must change too. The
	// two larger trees are joined in the same way.
	kit.rod({0, 0.18f, 0}, {0.02f, 1.02f, -0.05f}, 0.069f, 0.042f, kind.bark, 7);
	if (bare)
		return void(bare_crown(kit,
			{.low = {0.01f, 0.75f, -0.03f},
				.high = {0.02f, 1.02f, -0.05f},
				.boughs = 5,
				.reach = 0.95f,
				.thick = 0.032f,
				.bark = kind.bark,
				.forks = 1},
			rng));
	// A dark core, smaller than the ring of puffs around it (0.36 against 0.5), which fills the
	// gaps between them. Its angle is drawn before the layout, so swapping the two calls would
	// reshape the crown.
	puff(kit, centre, {0.36f, 0.3f, 0.34f}, greens[0].darkened(0.05f), 0.1f, any_angle(rng));
	emit_puffs(kit,
		crown_layout({.centre = centre,
						 .radii = {0.5f, 0.4f, 0.46f},
						 .count = 12,
						 .puff_radius = {0.2f, 0.25f},
						 .greens = greens,
						 .sway_max = 0.45f,
						 .min_y = -0.5f},
			rng),
		8, 5);
}

static void young_tree(MeshKit& kit, const FruitTree& kind, bool bare, Rng& rng) {
	const Greens greens = greens_of(kind);
	const vec3 centre(0, 1.8f, -0.1f);
	mat(kit, KIND_WOOD);
	rooted(kit, {.low = 0.13f, .high = 0.099f, .height = 0.26f, .reach = 0.1f, .count = 3, .turn = 0.6f}, kind.bark);
	kit.rod({0, 0.24f, 0}, {0, 1.36f, -0.1f}, 0.099f, 0.07f, kind.bark, 7);
	// The boughs spring from the stretch between low and high, which follows the upper trunk drawn
	// above.
	if (bare)
		return void(bare_crown(kit,
			{.low = {0, 1, -0.07f},
				.high = {0, 1.36f, -0.1f},
				.boughs = 6,
				.reach = 1.35f,
				.thick = 0.045f,
				.bark = kind.bark,
				.forks = 1},
			rng));
	for (int i = 0; i < 3; ++i) {
		// Three boughs a third of a turn apart. Each starts 0.08 higher than the one before, at
		// 1.1, 1.18 and 1.26, below the trunk's end at 1.36, and they end between 1.65 and 1.85,
		// inside the crown around 1.8.
		const float a = 2 * PI * float(i) / 3 + 0.6f, x = std::cos(a), z = std::sin(a), n = float(i);
		kit.rod({0, 1.1f + 0.08f * n, -0.08f}, {x * 0.45f, 1.65f + 0.1f * n, z * 0.4f - 0.1f}, 0.045f, 0.025f,
			kind.bark, 5);
	}
	puff(kit, centre, {0.55f, 0.45f, 0.52f}, greens[0].darkened(0.05f), 0.1f, any_angle(rng));
	emit_puffs(kit, crown_layout({.centre = centre,
									 .radii = {0.8f, 0.62f, 0.74f},
									 .count = 16,
									 .puff_radius = {0.3f, 0.36f},
									 .greens = greens,
									 .sway_max = 0.5f,
									 .min_y = -0.5f},
						rng));
}

// Five petals on the leaves of a crown.
static void flower(MeshKit& kit, vec3 at, vec3 out, float size, Colour colour) {
	// Petals are laid out in a frame turned towards out, in units of size; point() carries them to
	// the crown.
	const mat3 frame = basis_up(out);
	const auto point = [&](float turn, float reach, float up) {
		return at + frame * (vec3(std::cos(turn) * reach, up, std::sin(turn) * reach) * size);
	};
	for (int i = 0; i < 5; ++i) {
		const float turn = 2 * PI * float(i) / 5;
		// The tip is raised more than the sides, which cups the flower. A petal spans one radian,
		// about 57 degrees, of the 72 it has, so a narrow gap stays between neighbours.
		const vec3 tip = point(turn, 1, 0.3f), left = point(turn - 0.5f, 0.75f, 0.2f),
				   right = point(turn + 0.5f, 0.75f, 0.2f);
		tri_facing(kit, at, left, tip, colour, out);
		// The second half is slightly darker, which shows a crease without a texture.
		tri_facing(kit, at, tip, right, colour.darkened(0.05f), out);
	}
}

static void blossoms(MeshKit& kit, const std::vector<Puff>& puffs, Colour colour, Rng& rng) {
	for (const Puff& puff: puffs) {
		// Puffs on the underside stay without blossom. Those on top or in front get three sprays
		// and the rest one, which saves triangles where few would be seen.
		if (puff.dir.y < -0.35f) continue;
		const int count = puff.dir.y > 0.2f || puff.dir.z > 0.5f ? 3 : 1;
		for (int i = 0; i < count; ++i) {
			// Drawn before the level of detail is decided, so the simple and the full version use
			// up the same numbers and bloom in the same places. As separate declarators they are
			// also drawn in a fixed order.
			const float x = draw(rng, -0.7, 0.7), y = draw(rng, 0, 0.6), z = draw(rng, -0.4, 0.6);
			const Colour shade = colour.lightened(draw(rng, 0, 0.1));
			// From afar one tuft stands for a whole spray of six flowers, which would take sixty
			// petal halves.
			if (kit.skips(0.001f)) {  // the shader knows them by their colour (is_petal() in crowns.glsl)
				const vec3 out = glm::normalize(puff.dir + vec3(x, y, z));
				mat(kit, KIND_FOLIAGE, puff.sway + 0.004f * float(i));
				tuft(kit, puff.pos + out * puff.r, out, 0.3f, shade.faded(BEARING));
				continue;
			}
			mat(kit, KIND_PLAIN, puff.sway);
			for (int k = 0; k < 6; ++k) {  // a spray
				// The first flower sits in the middle and is larger; the other five form a ring
				// around it, k = 1 to 5 giving five even turns.
				const vec3 beside = k ? out_at(2 * PI * float(k) / 5) * 0.34f : vec3(0);
				const vec3 out = glm::normalize(glm::normalize(puff.dir + vec3(x, y, z)) + beside);
				// The factor 1.08 lifts the flowers out of the puff's surface, where leaves would
				// cover them.
				flower(kit, puff.pos + out * puff.r * 1.08f, out, k ? 0.065f : 0.085f, shade);
			}
		}
	}
}

static void grown_tree(MeshKit& kit, const FruitTree& kind, const ModelParams& params, Rng& rng) {
	const Colour bark = kind.bark;
	mat(kit, KIND_WOOD);
	rooted(kit, {.low = 0.215f, .high = 0.168f, .height = 0.36f, .reach = 0.15f, .count = 4, .turn = 0.5f}, bark);
	kit.rod({0, 0.34f, 0}, {0, 1.45f, -0.1f}, 0.168f, 0.12f, bark, 8);
	// Returns before the crown and the blossoms, so a bare tree bears no flowers even if
	// params.blossom is set.
	if (is_bare(params))
		return void(bare_crown(kit,
			{.low = {0, 1.15f, -0.08f},
				.high = {0, 1.45f, -0.1f},
				.boughs = 6,
				.reach = 1.9f,
				.thick = 0.07f,
				.bark = kind.bark,
				.rise = 0.5f,
				.turn = 0.9f},
			rng));
	for (int i = 0; i < 3; ++i) {
		const float a = 2 * PI * float(i) / 3 + 0.9f, n = float(i);
		kit.rod({0, 1.25f + 0.1f * n, -0.1f}, {std::cos(a) * 0.62f, 1.95f + 0.12f * n, std::sin(a) * 0.55f - 0.15f},
			0.07f, 0.035f, bark, 5);
	}
	// Taken from crown_of() and not from rng: fruit_cluster() has to find these same puffs. Its
	// centre is repeated in the core puff below and must stay equal to it.
	const std::vector<Puff> crown = crown_of(kind);
	puff(kit, {0, 2.2f, -0.15f}, {0.78f, 0.64f, 0.72f}, greens_of(kind)[0].darkened(0.06f), 0.1f, 0.7f, 10, 6);
	emit_puffs(kit, crown);
	// With leaves on, this is the sole user of rng, so the crown is the same with and without
	// blossom.
	if (params.blossom) blossoms(kit, crown, kind.blossom, rng);
}

// Kind and stage are template arguments, which leaves a function with the plain signature that a
// Recipe takes. The generator handed in is ignored in favour of a seed of its own.
template <const FruitTree& kind, int stage> static void fruit_tree(MeshKit& kit, const ModelParams& params, Rng&) {
	Rng rng = chance_of("fruit_tree_", kind, stage);
	if constexpr (stage == 0) whip(kit, kind);
	else if constexpr (stage == 1) sapling(kit, kind, is_bare(params), rng);
	else if constexpr (stage == 2) small_tree(kit, kind, is_bare(params), rng);
	else if constexpr (stage == 3) young_tree(kit, kind, is_bare(params), rng);
	else grown_tree(kit, kind, params, rng);
}

// Where fruit hangs: puffs that face the viewer, as far apart as the crown allows.
static std::vector<Puff> front_puffs(const std::vector<Puff>& puffs, size_t count) {
	// Favours puffs that look forward and a little upward; the vector is close to unit length, so
	// the score is nearly the cosine of the angle.
	const auto score = [](const Puff& puff) { return glm::dot(puff.dir, vec3(0, 0.62f, 0.78f)); };
	std::vector<Puff> candidates, taken;
	for (const Puff& puff: puffs)
		if (puff.dir.z > 0.25f && puff.dir.y < 0.75f) candidates.push_back(puff);
	// Stable, so that equal scores keep the order of the layout and the choice doesn't depend on
	// the library's sort.
	std::stable_sort(
		candidates.begin(), candidates.end(), [&](const Puff& a, const Puff& b) { return score(a) > score(b); });
	// The first pass wants 0.55 between fruit; the second fills what is left with 0.3. A puff
	// already taken is at distance 0 from itself and can't be taken twice.
	for (const float spacing: {0.55f, 0.3f})
		for (const Puff& puff: candidates) {
			if (taken.size() == count) return taken;
			if (std::all_of(taken.begin(), taken.end(),
					[&](const Puff& other) { return glm::distance(puff.pos, other.pos) >= spacing; }))
				taken.push_back(puff);
		}
	// Reached with fewer than count if the crown has too few candidates, or if the last one
	// completed the number.
	return taken;
}

template <const FruitTree& kind> static void fruit_cluster(MeshKit& kit, const ModelParams&, Rng&) {
	for (const Puff& puff: front_puffs(crown_of(kind), 3)) {
		const vec3 out = glm::normalize(puff.dir + vec3(0, 0.3f, 0.9f));
		// The fruit's centre lies within the puff at 0.9 of its radius, but at a scale of 1.4 an
		// apple is 0.168 half wide and shows through the leaves.
		kit.push_at(puff.pos + out * puff.r * 0.9f, 0, 1.4f);
		// The same sway as the puff, or the fruit would drift through the foliage in the wind.
		kit.sway = puff.sway;
		fruit(kit, kind);
		kit.pop();
	}
}

// Indexed by stage, so it needs one entry for each of the five.
constexpr float HEIGHTS[] = {0.51f, 0.9f, 1.74f, 2.51f, 3.31f};  // at each stage
template <const FruitTree& kind, int stage> static constexpr Recipe row(std::string_view id) {
	return {id, fruit_tree<kind, stage>, {.height = HEIGHTS[stage], .tree = HEIGHTS[stage], .sheds_leaves = stage > 0}};
}
// Refers to the height of a grown tree, since the cluster is laid out on that crown and fits no
// younger stage.
template <const FruitTree& kind> static constexpr Recipe cluster(std::string_view id) {
	return {id, fruit_cluster<kind>, {.height = kind.fruit_height, .tree = HEIGHTS[4]}};
}

// The digit at the end of an id has to match the stage beside it; nothing checks this.
static constexpr Recipe rows[] = {
	row<CHERRY, 0>("fruit_tree_cherry_0"),
	row<CHERRY, 1>("fruit_tree_cherry_1"),
	row<CHERRY, 2>("fruit_tree_cherry_2"),
	row<CHERRY, 3>("fruit_tree_cherry_3"),
	row<CHERRY, 4>("fruit_tree_cherry_4"),
	row<APRICOT, 0>("fruit_tree_apricot_0"),
	row<APRICOT, 1>("fruit_tree_apricot_1"),
	row<APRICOT, 2>("fruit_tree_apricot_2"),
	row<APRICOT, 3>("fruit_tree_apricot_3"),
	row<APRICOT, 4>("fruit_tree_apricot_4"),
	row<ORANGE, 0>("fruit_tree_orange_0"),
	row<ORANGE, 1>("fruit_tree_orange_1"),
	row<ORANGE, 2>("fruit_tree_orange_2"),
	row<ORANGE, 3>("fruit_tree_orange_3"),
	row<ORANGE, 4>("fruit_tree_orange_4"),
	row<PEACH, 0>("fruit_tree_peach_0"),
	row<PEACH, 1>("fruit_tree_peach_1"),
	row<PEACH, 2>("fruit_tree_peach_2"),
	row<PEACH, 3>("fruit_tree_peach_3"),
	row<PEACH, 4>("fruit_tree_peach_4"),
	row<POMEGRANATE, 0>("fruit_tree_pomegranate_0"),
	row<POMEGRANATE, 1>("fruit_tree_pomegranate_1"),
	row<POMEGRANATE, 2>("fruit_tree_pomegranate_2"),
	row<POMEGRANATE, 3>("fruit_tree_pomegranate_3"),
	row<POMEGRANATE, 4>("fruit_tree_pomegranate_4"),
	row<APPLE, 0>("fruit_tree_apple_0"),
	row<APPLE, 1>("fruit_tree_apple_1"),
	row<APPLE, 2>("fruit_tree_apple_2"),
	row<APPLE, 3>("fruit_tree_apple_3"),
	row<APPLE, 4>("fruit_tree_apple_4"),
	cluster<CHERRY>("fruit_cluster_cherry"),
	cluster<APRICOT>("fruit_cluster_apricot"),
	cluster<ORANGE>("fruit_cluster_orange"),
	cluster<PEACH>("fruit_cluster_peach"),
	cluster<POMEGRANATE>("fruit_cluster_pomegranate"),
	cluster<APPLE>("fruit_cluster_apple"),
};
// With constinit the build fails if the table would need code to run at start-up, so other static
// data may rely on it.
constinit const Family PropModels::FRUIT_TREES = rows;
