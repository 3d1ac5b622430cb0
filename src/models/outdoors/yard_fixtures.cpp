// What stands on a tile of its own in farmyards and villages.
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// About 0.2 radians: a drop of 0.16 over a depth of 0.78, the same numbers that shipping_bin gives
// its wedge. Change them together.
static const float LID_SLOPE = std::atan2(0.16f, 0.78f);  // the top of the shipping bin falls toward the front

// Around its hinge, which runs along x.
static void bin_lid(MeshKit& kit) {
	const Colour wood = "b0804f";
	// The lid is laid out flat and tilted as a whole. It starts at z = 0 and reaches forward, so
	// turning it about the origin turns it about the hinge.
	kit.push(placed(vec3(0), pitched(LID_SLOPE)));
	for (int i = 0; i < 4; ++i)
		box(kit, KIND_WOOD, {0, 0.035f, (float(i) + 0.5f) * 0.215f}, {1.84f, 0.07f, 0.195f}, vary(wood, i, 9, 0.07));
	for (const float x: {-0.82f, 0.82f}) kit.box({x, 0.08f, 0.43f}, {0.12f, 0.03f, 0.82f}, wood.darkened(0.2f));
	box(kit, KIND_METAL, {0, 0.1f, 0.78f}, {0.5f, 0.05f, 0.05f}, IRON);
	for (const float x: {-0.55f, 0.55f}) kit.box({x, 0.05f, 0.06f}, {0.14f, 0.03f, 0.14f}, IRON);
	kit.pop();
}

static void shipping_bin(MeshKit& kit, const ModelParams& params) {
	const Colour wood = "9c7048";
	kit.kind = KIND_WOOD;
	kit.wedge({0, 0.43f, 0}, {1.7f, 0.86f, 0.78f}, 0.16f, wood.darkened(0.08f));
	// 0.78 is the depth seen from above. Along the slope it is 0.78 / cos(0.2), about 0.796, and
	// 0.14 less leaves a margin around the dark panel.
	kit.box({0, 0.785f, 0}, {1.54f, 0.02f, 0.78f / std::cos(LID_SLOPE) - 0.14f}, DARK, pitched(LID_SLOPE));
	for (int i = 0; i < 3; ++i)
		kit.box({0, 0.14f + 0.22f * float(i), 0.405f}, {1.58f, 0.19f, 0.04f}, vary(wood, i, 3, 0.08));
	// Front posts end at 0.7 and rear ones at 0.86, which follows the fall of 0.16.
	for (const float x: {-0.81f, 0.81f}) {
		kit.box({x, 0.35f, 0.42f}, {0.1f, 0.7f, 0.07f}, wood.darkened(0.22f));
		kit.box({x, 0.43f, -0.36f}, {0.1f, 0.86f, 0.07f}, wood.darkened(0.22f));
	}
	kit.kind = KIND_METAL;
	for (const float x: {-0.8f, 0.8f})
		for (const float y: {0.1f, 0.6f}) kit.box({x, y, 0.46f}, {0.16f, 0.1f, 0.02f}, IRON);
	kit.cylinder({0, 0.38f, 0.42f}, 0.11f, 0.11f, 0.03f, BRASS, 10, true, TO_FRONT);

	const vec3 hinge(0, 0.88f, -0.41f);
	// Marked before the lid is asked about, so a bin without one still tells where it hangs. The
	// recipe shipping_bin_lid builds the same lid around its own origin.
	kit.mark("lid_pivot", hinge);
	if (!params.lid) return;
	kit.push_at(hinge);
	bin_lid(kit);
	kit.pop();
}

static void mailbox(MeshKit& kit, const ModelParams&) {
	const Colour paint = "5f8f8b", door = paint.lightened(0.12f);
	box(kit, KIND_WOOD, {0, 0.5f, 0}, {0.12f, 1, 0.12f}, TIMBER);
	kit.box({0, 0.99f, 0}, {0.22f, 0.06f, 0.6f}, TIMBER.darkened(0.1f));
	box(kit, KIND_METAL, {0, 1.16f, 0}, {0.36f, 0.3f, 0.56f}, paint);
	// The axis lies at 1.31, the top of the box below (1.16 + 0.15), and the radius is half the
	// box's width: the upper half shows as a round roof.
	kit.cylinder({0, 1.31f, -0.28f}, 0.18f, 0.18f, 0.56f, paint, 10, true, TO_FRONT);
	kit.box({0, 1.17f, 0.285f}, {0.3f, 0.26f, 0.02f}, door);
	kit.cylinder({0, 1.31f, 0.275f}, 0.15f, 0.15f, 0.02f, door, 10, true, TO_FRONT);
	kit.box({0, 1.32f, 0.3f}, {0.08f, 0.04f, 0.03f}, BRASS);
	box(kit, KIND_PLAIN, {0, 1.12f, 0.3f}, {0.14f, 0.08f, 0.01f}, TRIM);
	kit.mark("flag_pivot", {0.195f, 1.2f, -0.1f});
}

// Built around the point that mailbox marks as flag_pivot: the staff reaches from -0.01 to 0.31,
// so the flag swings about its own origin.
static void mailbox_flag(MeshKit& kit, const ModelParams&) {
	box(kit, KIND_METAL, {0.015f, 0.15f, 0}, {0.025f, 0.32f, 0.04f}, "d8493c");
	kit.box({0.015f, 0.27f, 0.075f}, {0.02f, 0.1f, 0.13f}, "e0503f");
	kit.cylinder({}, 0.03f, 0.03f, 0.03f, IRON, 6, true, rolled(-PI / 2));
}

static void pet_bowl(MeshKit& kit, const ModelParams& params) {
	const Colour glaze = "5c8fc4";
	const vec3 foot(0, 0, 0.05f);
	kit.kind = KIND_PLAIN;
	kit.cylinder(foot, 0.2f, 0.26f, 0.13f, glaze, 12);
	kit.torus(foot + vec3(0, 0.13f, 0), 0.24f, 0.025f, TRIM, 12, 5);
	// The discs lie 0.002 apart in height, as surfaces in one plane would flicker. Water goes
	// above both.
	kit.disc(foot + vec3(0, 0.131f, 0), 0.22f, "a89a80", 12);  // in the shade of its rim
	kit.disc(foot + vec3(0, 0.133f, 0.015f), 0.17f, "eadfc6", 12);
	if (!params.full) return;
	kit.kind = KIND_GLASS;
	kit.disc(foot + vec3(0, 0.135f, 0), 0.21f, WATER, 12);
}

static void trash_can(MeshKit& kit, const ModelParams&) {
	const Colour tin = "6f8a7a";
	kit.kind = KIND_METAL;
	kit.cylinder({}, 0.3f, 0.34f, 0.72f, tin, 12, false);
	// One radius serves all three bands: 0.345 clears even the widest part of the wall, 0.34 at
	// its top.
	for (const float y: {0.12f, 0.4f, 0.62f})
		kit.cylinder({0, y, 0}, 0.345f, 0.345f, 0.05f, tin.darkened(0.18f), 12, false);
	kit.cylinder({0, 0.72f, 0}, 0.37f, 0.33f, 0.07f, tin.lightened(0.12f), 12, false);
	kit.disc({0, 0.79f, 0}, 0.33f, tin.lightened(0.18f), 12);
	kit.box({0, 0.81f, 0}, {0.22f, 0.05f, 0.06f}, IRON);
}

static constexpr Recipe rows[] = {
	{"shipping_bin", shipping_bin},
	{"shipping_bin_lid", [](MeshKit& kit, const ModelParams&) { bin_lid(kit); }},
	{"mailbox", mailbox},
	{"mailbox_flag", mailbox_flag},
	{"pet_bowl", pet_bowl},
	{"bench", [](MeshKit& kit, const ModelParams&) { bench(kit, {}, 1.7f); }},
	{"hay_bale", [](MeshKit& kit, const ModelParams&) { hay_bale(kit, {}); }},
	{"barrel", [](MeshKit& kit, const ModelParams&) { barrel(kit, {}); }},
	{"trash_can", trash_can},
	{"crate",
		[](MeshKit& kit, const ModelParams&) {
			crate(kit, {}, {0.74f, 0.66f, 0.66f});
		}},
};
// With constinit the compiler refuses this unless it can be set before any code runs, so other
// static initialisers may read it.
constinit const Family BuildingModels::YARD_FIXTURES = rows;
