/*
 * Draws five garden crops from simple solids: tomato and parsnip have functions of their own,
 * while kale, cauliflower and red cabbage share one. garden_crop() picks among them, and
 * is_garden_crop() tells a caller which ids it is meant for. The kit's sway and kind hold for the
 * shapes that follow, so they are set before the parts they belong to. Stage 3 and stage 4 are
 * where the looks change: below 3 the functions draw the same shape.
 */
#include "models/crop_models.h"
#include "models/prop_kit.h"

#include <cmath>

using CropModels::veined_leaf, PropModels::out_at;

// In radians, about 137.5 degrees, the golden angle: successive leaves don't line up above each
// other.
static constexpr float TURN = 2.399f;   // spreads leaves and fruit without a pattern
static constexpr float THICK = 0.039f;  // half a leaf: from 0.04 on, simpler versions take twice the triangles

void CropModels::veined_leaf(MeshKit& kit, vec3 root, float yaw, float length, float width, float rise, Colour colour) {
	// The blade is the slanted side of a triangle: length 0.26 and rise 0.07 give about 0.269.
	// Pitching by the same two numbers brings t = 1 to exactly that far out and up.
	const float span = std::hypot(length, rise);
	const mat3 frame = yawed(yaw) * pitched(-std::atan2(rise, length));
	const auto at = [&](float x, float y, float t) { return root + frame * vec3(x, y, t * span); };
	// Height of the midrib above the blade's middle plane. Halfway along it is 0.043 against the
	// blade's 0.039, so the vein stands out there.
	const auto dome = [](float t) { return 0.043f * std::sin(PI * t); };
	kit.sphere(at(0, 0, 0.5f), {width, THICK, span / 2}, colour, 16, 8, frame);
	const Colour vein = colour.lightened(0.22f);
	// Five straight pieces follow the curve, each beginning where the last one ended and with the
	// same thickness.
	for (int i = 0; i < 5; ++i) {
		const float t = 0.2f * float(i), next = t + 0.2f;
		kit.rod(
			at(0, dome(t), t), at(0, dome(next), next), 0.005f * (1 - 0.7f * t), 0.005f * (1 - 0.7f * next), vein, 5);
	}
	// Side veins widen with the blade through the same sine, and the factor 0.72 ends them short
	// of its edge.
	for (const float t: {0.2f, 0.4f, 0.6f})
		for (const float side: {-1.f, 1.f})
			kit.rod(at(0, dome(t), t), at(side * width * std::sin(PI * t) * 0.72f, 0.035f, t + 0.08f), 0.0025f, 0.0015f,
				vein, 4);
}

// Five leaflets that hang from a stem which bends over.
static void feathered_leaf(MeshKit& kit, vec3 root, float yaw, float length, Colour colour) {
	constexpr struct {
		float along, aside, size, tilt;
	} LEAFLETS[] = {{0.3f, 0.85f, 0.5f, 1.75f}, {0.3f, -0.85f, 0.5f, 1.75f}, {0.6f, 0.7f, 0.55f, 1.9f},
		{0.6f, -0.7f, 0.55f, 1.9f}, {0.72f, 0, 0.62f, 1.95f}};
	const auto stem = [&](float t) {
		// Rises, then falls: highest at t = 0.4 with a tenth of the length, and back at the root's
		// height near t = 0.8.
		return root + out_at(yaw) * (length * t) + vec3(0, length * (0.5f * t - 0.62f * t * t), 0);
	};
	kit.rod(root, stem(0.7f), 0.009f, 0.006f, colour.darkened(0.1f), 3);
	for (const auto& one: LEAFLETS)
		kit.leaf(stem(one.along), one.size * length, 0.17f * length, one.aside == 0 ? colour.lightened(0.05f) : colour,
			yaw + one.aside + PI / 2, one.tilt);
}

// It has been tied to a stake.
static void tomato(MeshKit& kit, int stage, Colour leaf) {
	if (stage >= 3) {
		kit.kind = KIND_WOOD;
		kit.rod({-0.045f, -0.05f, -0.03f}, {-0.03f, 1.04f, -0.035f}, 0.021f, 0.018f, "a07a50", 6);
		// Back to plain before the ties, as the kind would otherwise stay wood for the whole
		// plant.
		kit.kind = KIND_PLAIN;
		for (const float y: {0.38f, 0.74f})
			kit.torus({-0.015f, y, -0.015f}, 0.04f, 0.009f, "e2cf9a", 6, 3, rolled(0.25f));
	}
	kit.sway = 0.12f;
	kit.rod({}, {0.015f, 0.86f, 0}, 0.026f, 0.012f, leaf.darkened(0.18f), 8);
	for (int i = 0; i < 8; ++i) {
		// Higher leaves sway more, from 0.2 up to 0.41, while stem and fruit keep 0.12.
		kit.sway = 0.2f + 0.03f * float(i);
		feathered_leaf(kit, {0, 0.24f + 0.085f * float(i), 0}, TURN * float(i) + 1.2f, 0.4f - 0.02f * float(i),
			leaf.darkened(0.06f * float(i % 3)));
	}
	for (int i = 0; i < 7; ++i) {
		kit.sway = 0.2f + 0.035f * float(i);
		veined_leaf(kit, {0, 0.17f + 0.088f * float(i), 0}, TURN * float(i), 0.26f, 0.105f, 0.07f,
			i % 2 ? leaf.lightened(0.08f) : leaf);
	}
	kit.sway = 0.12f;
	// The stage is part of the loop's condition, so an unripe plant skips it altogether. The fruit
	// hang at 0.26, 0.44, 0.62 and 0.26 again.
	for (int i = 0; stage >= 4 && i < 4; ++i) {
		const vec3 at = out_at(TURN * float(i) + 0.5f) * 0.18f + vec3(0, 0.26f + 0.18f * float(i % 3), 0);
		kit.sphere(at, {0.13f, 0.115f, 0.13f}, Colour("d95435").lightened(0.018f * float(i)), 14, 8);
		for (int j = 0; j < 5; ++j)
			kit.leaf(at + vec3(0, 0.103f, 0), 0.069f, 0.02f, leaf.darkened(0.1f), 2 * PI * float(j) / 5, 1.2f);
	}
	constexpr Colour RIPENS[] = {"9cb04a", "e08a3c", "d95435"};  // what comes after them
	for (int i = 0; stage >= 4 && i < 5; ++i) {
		// Three sizes, 0.045, 0.058 and 0.071, go with the three colours below: the greener, the
		// smaller.
		const float size = 0.045f + 0.013f * float(i % 3);
		const vec3 at =
			out_at(TURN * float(i) + 1.7f) * (0.13f + 0.02f * float(i % 2)) + vec3(0, 0.8f - 0.095f * float(i), 0);
		kit.sphere(at, vec3(1, 0.92f, 1) * size, RIPENS[i % 3], 7, 4);
	}
}

static void parsnip(MeshKit& kit, int stage, Colour leaf) {
	const bool ripe = stage >= 4;
	if (ripe) {
		kit.sphere({0, 0.085f, 0}, {0.11f, 0.16f, 0.11f}, "eed6a1", 16, 9);
		// Turned upside down, so that the root tapers into the ground below the sphere.
		kit.cone({0, -0.095f, 0}, 0.055f, 0.07f, "dcb87b", 10, pitched(PI));
	}
	kit.sway = 0.25f;
	// A ripe root pushes out of the earth, so the leaves start at 0.18, within its top at 0.245,
	// and otherwise close to the ground.
	for (int i = 0; i < 7; ++i)
		veined_leaf(kit, {0, ripe ? 0.18f : 0.02f, 0}, 2 * PI * float(i) / 7, 0.34f, 0.087f, 0.26f,
			leaf.lightened(0.035f * float(i % 3)));
}

static void curd(MeshKit& kit) {
	kit.sphere({0, 0.25f, 0}, {0.23f, 0.18f, 0.23f}, "efe5bf", 14, 8);
	for (int i = 0; i < 14; ++i) {
		// Goes down the upper half of a ball: i = 0 gives y = 1 and no ring, the very top; i = 7
		// gives y = 0.5 and a ring of 0.156. y stays above 0, so the root is defined.
		const float y = 1 - float(i) / 14, ring = 0.18f * std::sqrt(1 - y * y);
		kit.sphere(out_at(TURN * float(i)) * ring + vec3(0, 0.24f + 0.13f * y, 0), 0.078f,
			Colour("f5eccf").darkened(0.025f * float(i % 3)), 8, 5);
	}
}

static void heart(MeshKit& kit, Colour colour, float size) {
	// Scales about the ground, so a small heart stays on it: at 0.6 the top sinks from 0.47 to
	// 0.28.
	kit.push_at({}, 0, size);
	kit.sphere({0, 0.24f, 0}, {0.215f, 0.23f, 0.21f}, colour, 18, 10);
	for (int i = 0; i < 5; ++i)
		veined_leaf(kit, {0, 0.13f, 0}, 2 * PI * float(i) / 5, 0.22f, 0.13f, 0.28f, colour.lightened(0.07f));
	kit.pop();
}

static void cabbage(MeshKit& kit, std::string_view id, int stage, Colour leaf) {
	const bool red = id == "red_cabbage", cauliflower = id == "cauliflower";
	const Colour green = red ? Colour("72814a") : leaf;
	kit.sway = 0.2f;
	for (int i = 0; i < 9; ++i)
		veined_leaf(kit, {0, 0.025f, 0}, 2 * PI * float(i) / 9 + 0.3f, 0.42f, 0.185f, 0.18f,
			green.darkened(0.045f * float(i % 3)));
	for (int i = 0; i < 6; ++i)
		veined_leaf(kit, {0, 0.09f, 0}, 2 * PI * float(i) / 6 + 0.6f, 0.29f, 0.14f, 0.29f,
			green.lightened(0.05f + 0.05f * float(i % 2)));
	kit.sway = 0.06f;
	// A cauliflower is a closed heart of full size at stage 3 and shows its curd from stage 4. The
	// others have a heart of 0.6 at stage 3 and full size later.
	if (cauliflower && stage >= 4) curd(kit);
	else if (stage >= 3)  // what is still growing must be told from what is ripe
		heart(kit, red ? Colour("986a88") : green.lightened(0.15f), stage == 3 && !cauliflower ? 0.6f : 1);
}

bool CropModels::is_garden_crop(std::string_view id) {
	return id == "cauliflower" || id == "red_cabbage" || id == "kale" || id == "parsnip" || id == "tomato";
}

// An id that is neither of the first two is drawn as a cabbage, so ask is_garden_crop()
// beforehand.
void CropModels::garden_crop(MeshKit& kit, std::string_view id, int stage, Colour leaf) {
	if (id == "tomato") tomato(kit, stage, leaf);
	else if (id == "parsnip") parsnip(kit, stage, leaf);
	else cabbage(kit, id, stage, leaf);
	// Sway would otherwise carry over to whatever is drawn next with this kit.
	kit.sway = 0;
}
