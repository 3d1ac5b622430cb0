/*
 * Builds a single fruit around the origin from a few overlapping spheres, rods and leaves. The
 * caller places and scales it beforehand, as fruit_cluster() does, and sets the sway. The kind is
 * picked by comparing ids, and one that matches none of the five tested is drawn as an apple.
 */
#include "models/plants/fruit.h"

using namespace PropModels;

static constexpr Colour STALK = "6b4f2e";

static void cherries(MeshKit& kit, Colour red, Colour green) {
	const vec3 top(0, 0.15f, -0.02f);
	for (const float side: {-1.f, 1.f}) {
		// The left cherry sits 0.024 higher than the right. Their centres are 0.058 off the middle
		// and they are 0.064 half wide, so they overlap there.
		const vec3 body(side * 0.058f, -side * 0.012f, 0);
		kit.sphere(body, {0.064f, 0.06f, 0.064f}, red, 8, 5);
		kit.sphere(body + vec3(-0.022f, 0.026f, 0.045f), {0.017f, 0.012f, 0.012f}, red.lightened(0.35f), 4, 2);
		kit.rod(body + vec3(0, 0.045f, 0), top, 0.008f, 0.006f, STALK, 4);
	}
	leaf_out(kit, top, 0.9f, 0.11f, 0.04f, 0.02f, 0.03f, green);
}

void PropModels::fruit(MeshKit& kit, const FruitTree& kind) {
	const Colour skin = kind.fruit, green = kind.leaf;
	kit.kind = KIND_PLAIN;
	if (kind.id == CHERRY.id) {
		cherries(kit, skin, green);
	} else if (kind.id == APRICOT.id) {
		kit.sphere({}, {0.1f, 0.095f, 0.1f}, skin, 8, 5);
		// The blush is a second sphere sunk into the first: it reaches z = 0.105, where the skin
		// beside it ends at about 0.094.
		kit.sphere({0.035f, 0, 0.07f}, {0.05f, 0.05f, 0.035f}, "e8783a", 6, 3);
		kit.rod({0, 0.08f, 0}, {0, 0.13f, -0.01f}, 0.01f, 0.008f, STALK, 4);
		leaf_out(kit, {0, 0.1f, 0}, 2.3f, 0.1f, 0.035f, 0.02f, 0.02f, green);
	} else if (kind.id == ORANGE.id) {
		kit.sphere({}, {0.12f, 0.115f, 0.12f}, skin, 9, 6, mat3(1), 0.03f);
		kit.sphere({0, 0.11f, 0}, {0.025f, 0.012f, 0.025f}, "5f7a3a", 5, 2);
		leaf_out(kit, {0, 0.1f, 0}, 2.4f, 0.12f, 0.045f, 0.02f, 0.02f, green);
	} else if (kind.id == PEACH.id) {
		kit.sphere({}, {0.115f, 0.11f, 0.11f}, skin, 9, 6);
		kit.sphere({0.04f, 0.01f, 0.065f}, {0.07f, 0.07f, 0.05f}, "ec7d73", 7, 4);
		leaf_out(kit, {0, 0.1f, 0}, 2, 0.13f, 0.04f, 0.02f, 0.03f, green);
	} else if (kind.id == POMEGRANATE.id) {
		kit.sphere({}, {0.125f, 0.12f, 0.125f}, skin, 9, 6);
		kit.cylinder({0, 0.1f, 0}, 0.035f, 0.048f, 0.05f, skin.darkened(0.25f), 6);
		kit.sphere({-0.06f, 0.048f, 0.097f}, {0.03f, 0.022f, 0.02f}, skin.lightened(0.3f), 5, 2);
	} else {
		kit.sphere({}, {0.12f, 0.11f, 0.12f}, skin, 9, 6);
		kit.sphere({-0.055f, 0.049f, 0.092f}, {0.03f, 0.022f, 0.02f}, skin.lightened(0.3f), 5, 2);
		// Starts below the skin's top at 0.11, so that no gap shows.
		kit.rod({0, 0.09f, 0}, {0.015f, 0.16f, 0}, 0.011f, 0.009f, STALK, 4);
		leaf_out(kit, {0.012f, 0.14f, 0}, 1.9f, 0.12f, 0.045f, 0.02f, 0.03f, green);
	}
}
