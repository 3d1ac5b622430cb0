/*
 * Builds three stumps, one for each row of the table at the end. The recipe takes bark and
 * heartwood from its tree, lets rooted() raise the trunk, then sets pieces of bark around the open
 * top and closes it with wood. mat() comes before the parts it is meant for.
 */
#include "models/plants/trees.h"

#include <cmath>

using namespace PropModels;

// Bark stands around the rim, no piece like the next, and leans on the wood.
static void flakes(MeshKit& kit, Colour bark, Rng& rng) {
	constexpr float OUT = 0.27f;
	for (int i = 0; i < 6; ++i) {
		const float a = 2 * PI * float(i) / 6 + draw(rng, -0.2, 0.2), h = draw(rng, 0.04, 0.1);
		const float wide = 0.065f + 0.5f * h, tip = i % 2 ? 0.4f * wide : -0.6f * wide;
		const vec2 outline[] = {{-wide, -0.11f}, {wide, -0.11f}, {0.85f * wide, (i % 3 ? 0.6f : 0.25f) * h},
			{tip, 1.15f * h}, {-0.9f * wide, 0.25f * h}};
		slab(kit, outline, -0.016f, 0.016f, bark.lightened(i % 2 ? 0.05f : 0),
			{std::cos(a) * OUT, 0.44f, std::sin(a) * OUT}, yawed(PI / 2 - a) * pitched(-0.22f));
	}
}

// A cut trunk with spreading roots and growth rings; snow settles on the cut.
template <const WildTree& kind> static void stump(MeshKit& kit, const ModelParams&, Rng& rng) {
	const Colour bark = kind.bark, wood = kind.heartwood;
	mat(kit, KIND_WOOD);
	rooted(kit, {.low = 0.35f, .high = 0.28f, .height = 0.44f, .reach = 0.14f, .turn = 0.3f}, bark);
	flakes(kit, bark, rng);
	if (kind.id == PINE.id) {
		mat(kit, KIND_GLASS);
		// Its centre is about 0.295 from the axis, where the trunk measures about 0.29, so part of
		// it bulges out of the bark.
		kit.sphere({0.12f, 0.3f, 0.27f}, {0.03f, 0.045f, 0.025f}, "d99a3a", 5, 3);
	}
	mat(kit, KIND_SNOWCAP);
	kit.cylinder({0, 0.43f, 0}, 0.275f, 0.27f, 0.02f, wood.darkened(0.12f), 10);
	// The wood ends at 0.45; each disc lies 0.002 or 0.003 above the last, or they would flicker
	// into each other.
	kit.disc({0, 0.452f, 0}, 0.21f, wood, 10);
	kit.disc({0, 0.455f, 0}, 0.14f, wood.darkened(0.1f), 10);
	kit.disc({0, 0.458f, 0}, 0.08f, wood.lightened(0.05f), 8);
	kit.disc({0, 0.461f, 0}, 0.025f, wood.darkened(0.2f), 6);
}

static constexpr Recipe rows[] = {
	{"stump_oak", stump<OAK>, {.height = 0.52f, .snow = {0.13f, 0.25f}}},
	{"stump_maple", stump<MAPLE>, {.height = 0.53f, .snow = {0.13f, 0.25f}}},
	{"stump_pine", stump<PINE>, {.height = 0.52f, .snow = {0.13f, 0.25f}}},
};
constinit const Family PropModels::STUMPS = rows;
