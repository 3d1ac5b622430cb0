// The churchyard.
#include "models/outdoors/outdoor_kit.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;
using namespace PropModels;

static void headstone(MeshKit& kit, Colour stone) {
	kit.box({0, 0.42f, -0.22f}, {0.56f, 0.62f, 0.15f}, stone);
	// Laid on its back, the cylinder has the slab's half width as its radius and its centre on the
	// slab's top edge, 0.42 + 0.31 = 0.73. The upper half is the round head, the lower is hidden.
	// Both go from z = -0.295 to -0.145.
	kit.cylinder({0, 0.73f, -0.295f}, 0.28f, 0.28f, 0.15f, stone, 12, true, TO_FRONT);
	// The lines of writing stand out 0.01 from the front at -0.145.
	kit.box({0, 0.62f, -0.14f}, {0.3f, 0.035f, 0.01f}, stone.darkened(0.3f));
	kit.box({0, 0.5f, -0.14f}, {0.22f, 0.03f, 0.01f}, stone.darkened(0.3f));
	bush(kit, {0.18f, 0.02f, 0.08f}, {0.12f, 0.08f, 0.1f}, LEAF, 3, 250);
}

static void obelisk(MeshKit& kit, Colour stone) {
	// Stone and tip share one leaning frame, so they tilt together about the foot. With four
	// sides, the turn of PI / 4 brings a flat face to the front instead of an edge.
	kit.push(placed(vec3(0, 0.1f, -0.22f), rolled(0.09f)));
	kit.cylinder({}, 0.2f, 0.12f, 0.95f, stone, 4, true, yawed(PI / 4));
	kit.cone({0, 0.95f, 0}, 0.12f, 0.18f, stone, 4, yawed(PI / 4));
	kit.pop();
	kit.kind = KIND_PICKED;
	kit.sway = 0.1f;  // ivy stays green
	kit.blob({-0.1f, 0.35f, -0.1f}, {0.14f, 0.24f, 0.08f}, LEAF_DARK, 0.25f, 6, 4);
	// The sway stays set in the kit until changed, and tombstone still adds to the model after
	// this.
	kit.sway = 0;
}

static void tombstone(MeshKit& kit, const ModelParams& params) {
	constexpr Colour STONES[] = {"a7a49c", "9d9a94", "b0a998"};
	const int form = params.v % 3;  // below 0 counts from the end
	const Colour stone = STONES[form < 0 ? form + 3 : form];
	kit.kind = KIND_GRASS;
	kit.blob({0, 0, 0.12f}, {0.34f, 0.1f, 0.4f}, "6f8f4a", 0.1f, 8, 4);
	// The plinth ends at 0.12; the stones begin slightly lower, at about 0.1, and so are set into
	// it.
	box(kit, KIND_STONE, {0, 0.06f, -0.22f}, {0.66f, 0.12f, 0.3f}, stone.darkened(0.1f));
	if (form == 0) headstone(kit, stone);
	else if (form == 1) {
		kit.box({0, 0.55f, -0.22f}, {0.14f, 0.9f, 0.12f}, stone);
		kit.box({0, 0.72f, -0.22f}, {0.5f, 0.13f, 0.12f}, stone);
	} else obelisk(kit, stone);
	kit.kind = KIND_FOLIAGE;
	kit.blob({0.12f, form == 2 ? 0.25f : 0.13f, -0.15f}, {0.1f, 0.05f, 0.05f}, "6d8a4a", 0.3f, 5, 3);
}

// A tile of hewn stone, along x, with a chain between two posts.
static void grave_border(MeshKit& kit) {
	mat(kit, KIND_STONE);
	// Each slab leaves 0.015 free at either end, so the joint between two tiles is 0.03 wide, like
	// the one in the middle.
	for (const float side: {-0.25f, 0.25f})
		kit.box({side, 0.045f, 0}, {0.47f, 0.11f, 0.17f}, side < 0 ? "b3aea2" : "a8a397");
	mat(kit, KIND_METAL);
	// The posts stand on the tile's edges, where those of neighbours in a row coincide.
	for (const float side: {-0.5f, 0.5f}) {
		kit.cylinder({side, 0, 0}, 0.045f, 0.035f, 0.32f, "3a3f42", 6);
		kit.sphere({side, 0.345f, 0}, 0.05f, "3a3f42", 6, 4);
	}
	for (int i = 0; i < 6; ++i) {
		const auto at = [](int k) {
			const float x = float(k) / 6 - 0.5f;
			// A parabola: 0.28 at both posts and 0.18 in the middle, so the chain goes on evenly
			// from tile to tile.
			return vec3(x, 0.28f - 0.1f * (1 - 4 * x * x), 0);
		};
		kit.rod(at(i), at(i + 1), 0.016f, 0.016f, "4b5154", 4);
	}
}

// Flowers in a jar, and a candle behind red glass.
static void grave_gifts(MeshKit& kit) {
	mat(kit, KIND_GLAZE);
	kit.cylinder({-0.1f, 0, 0}, 0.055f, 0.065f, 0.12f, "dfe4df", 8);
	mat(kit, KIND_PICKED);
	kit.blob({-0.1f, 0.16f, 0}, {0.12f, 0.07f, 0.11f}, "4f7a3e", 0.2f, 7, 4);
	mat(kit, KIND_PLAIN);
	constexpr Colour petals[] = {"f7f3e6", "f2c94a", "f7f3e6", "d98aa6", "f7f3e6"};
	for (int i = 0; i < 5; ++i)
		kit.sphere(vec3(-0.1f, 0.215f, 0) + (i ? 0.085f : 0) * out_at(1.57f * float(i)), {0.05f, 0.035f, 0.05f},
			petals[i], 7, 4);
	kit.cylinder({0.16f, 0, 0.04f}, 0.055f, 0.055f, 0.03f, "7a5a2a", 8);
	mat(kit, KIND_GLOW);
	kit.cylinder({0.16f, 0.03f, 0.04f}, 0.048f, 0.055f, 0.12f, "d8382a", 8);
}

// Both namespaces are in use here and each has a Recipe, so the name must be written in full.
static constexpr PropModels::Recipe props[] = {
	{"grave_border", always_same<grave_border>, {.height = 0.4f}},
	{"grave_gifts", always_same<grave_gifts>, {.height = 0.25f}},
};
constinit const PropModels::Family PropModels::GRAVES = props;

static constexpr BuildingModels::Recipe fixtures[] = {
	{"tombstone", tombstone},
};
constinit const BuildingModels::Family BuildingModels::TOMBSTONES = fixtures;
