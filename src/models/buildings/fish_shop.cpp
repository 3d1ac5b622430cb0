// On stilts, with a landing before it and all that a fisherman hangs on a wall.
#include "models/buildings/facades.h"
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

namespace {
constexpr float HALF = 2.85f, BACK = -2.1f, FRONT = 1.3f, MIDDLE = (FRONT + BACK) / 2, DEPTH = FRONT - BACK;
// DECK is the height on which house and landing stand; LANDING is the z of the landing's outer
// edge.
constexpr float DECK = 0.85f, LANDING = 2.45f, EAVES = 3.2f;
const Colour PAINT = "e8e2d4";
}

static void stilts_and_deck(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	// Each stilt runs from -0.05 to 0.85: a little into the ground and up to the deck.
	for (const float x: {-2.75f, -0.95f, 0.95f, 2.75f})
		for (const float z: {-1.98f, 1.2f, 2.35f}) kit.box({x, 0.4f, z}, {0.16f, 0.9f, 0.16f}, TIMBER_DARK);
	// Each brace ends 1.83 further right, at the x where the next one starts.
	for (const float x: {-2.75f, -0.92f, 0.91f})
		board(kit, {x, 0, 2.43f}, {x + 1.83f, 0.65f, 2.43f}, 0.09f, 0.05f, TIMBER_DARK.lightened(0.05f));
	// Centre 0.175 and depth 4.55 reach from BACK to LANDING, and the top lies at 0.85, which is
	// DECK. These are plain numbers and must follow if those constants change.
	kit.box({0, 0.77f, 0.175f}, {5.9f, 0.16f, 4.55f}, PLANK.darkened(0.15f));
	// Boards of 0.12 every 0.14 leave gaps of 0.02; their top is at 0.865.
	for (int i = 0; i < 8; ++i)
		kit.box({0, 0.855f, FRONT + 0.08f + 0.14f * float(i)}, {5.88f, 0.02f, 0.12f}, vary("b08a62", i, 170, 0.08));

	steps(kit, {.wall = LANDING, .width = 1.1f, .height = DECK, .count = 3, .colour = "b08a62", .kind = KIND_WOOD});
	for (const float x: {-0.6f, 0.6f}) {
		// The side board of the steps falls 0.85 over 0.8, so it is 1.17 long and tilts by 47
		// degrees.
		const vec2 fall(0.8f, -DECK);  // z, y
		box(kit, KIND_WOOD, {x, DECK / 2, LANDING + 0.4f}, {0.05f, 0.14f, glm::length(fall)}, TIMBER_DARK,
			pitched(std::atan2(DECK, 0.8f)));
	}
	// The two railings leave 1.24 open between them for the steps, which are 1.1 wide.
	railing(kit, 0.62f, 2.9f, 2.38f, DECK, 0.72f, PAINT);
	railing(kit, -2.9f, -0.62f, 2.38f, DECK, 0.72f, PAINT);
}

static void house(MeshKit& kit) {
	const Colour wall = "7f98a3";
	// Darker than the boards laid over it, so that their joints show.
	box(kit, KIND_WOOD, {0, (DECK + EAVES) / 2, MIDDLE}, {2 * HALF, EAVES - DECK, DEPTH}, wall.darkened(0.12f));
	clapboard(kit, {{-HALF, DECK}, {HALF, EAVES - 0.1f}, FRONT}, wall, 171);
	for (const float x: {-2.78f, 2.78f}) kit.box({x, (DECK + EAVES) / 2, FRONT + 0.06f}, {0.14f, 2.35f, 0.08f}, PAINT);
	kit.box({0, EAVES - 0.07f, FRONT + 0.06f}, {2 * HALF + 0.04f, 0.14f, 0.08f}, PAINT);
	gable_walls_x(kit, {0, EAVES, MIDDLE}, 2 * HALF, DEPTH, 1.3f, wall, KIND_WOOD);
	roof_x(kit, {0, EAVES, MIDDLE}, 2 * HALF, DEPTH, 1.3f, "a55a45");

	door(kit, {0, DECK, FRONT}, 0.95f, 1.8f, "d8d2c2", {.frame = PAINT, .window = true, .step = false});
	kit.kind = KIND_METAL;
	kit.cylinder({-1.7f, 2.1f, FRONT}, 0.36f, 0.36f, 0.08f, BRASS, 12, true, TO_FRONT);
	kit.kind = KIND_GLOW;
	// Begins inside the brass disc and ends 0.02 before it, so the disc stays visible as a rim.
	kit.cylinder({-1.7f, 2.1f, FRONT + 0.04f}, 0.27f, 0.27f, 0.06f, GLASS, 12, true, TO_FRONT);
	light(kit, {-1.7f, 2.1f, FRONT + 0.2f});
	window(kit, {1.75f, 2.05f, FRONT}, 0.8f, 0.6f, {.frame = PAINT, .cols = 2, .rows = 2, .light = true});
}

static void sign_with_fish(MeshKit& kit) {
	// These stand from 3.1, below the eaves, to 3.9, behind the sign board centred at 3.92.
	for (const float x: {-1.1f, 1.1f}) box(kit, KIND_WOOD, {x, 3.5f, FRONT + 0.1f}, {0.1f, 0.8f, 0.1f}, TIMBER_DARK);
	sign_board(kit, {0, 3.92f, FRONT + 0.16f}, 2.6f, 0.5f, {"f1ead6", "3f6f8a", "2f5f7a"});
	const vec3 fish(0, 4.43f, FRONT + 0.16f);
	const Colour tail = "d8683f";
	kit.kind = KIND_PLAIN;
	kit.blob(fish + vec3(0.1f, 0, 0), {0.5f, 0.2f, 0.08f}, "e0784a", 0.05f, 8, 5);
	// The root lies inside the body, whose left end is at -0.4, so no gap opens before the tail.
	const vec3 root = fish + vec3(-0.35f, 0, 0), low = fish + vec3(-0.72f, -0.2f, 0),
			   high = fish + vec3(-0.72f, 0.2f, 0);
	kit.tri(root, high, low, tail);
	kit.tri(root, low, high, tail);
	kit.sphere(fish + vec3(0.42f, 0.05f, 0.05f), {0.05f, 0.05f, 0.03f}, DARK, 5, 3);
}

static void net(MeshKit& kit) {
	const Colour rope = ROPE.darkened(0.1f);
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < 5; ++i) {
		const float x = -2.65f + 0.32f * float(i);
		kit.rod({x, 3, FRONT + 0.08f}, {x + 0.1f, 1.15f, FRONT + 0.1f}, 0.012f, 0.012f, rope, 3);
	}
	for (int i = 0; i < 4; ++i) {
		// The higher the rope, the more its right end drops: 0.12 for the lowest, 0.21 for the
		// highest.
		const float y = 1.35f + 0.45f * float(i);
		kit.rod(
			{-2.7f, y, FRONT + 0.09f}, {-1.2f, y - 0.12f - 0.03f * float(i), FRONT + 0.09f}, 0.012f, 0.012f, rope, 3);
	}
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 5; ++i)
		kit.sphere({-2.65f + 0.32f * float(i), 3, FRONT + 0.1f}, {0.07f, 0.05f, 0.05f}, "d9a45a", 5, 3);
}

static void buoys(MeshKit& kit) {
	const vec3 ring(1, 2.05f, FRONT + 0.08f);
	kit.kind = KIND_PLAIN;
	kit.torus(ring, 0.22f, 0.07f, TRIM, 12, 5, TO_FRONT);
	for (int i = 0; i < 4; ++i) {
		const float angle = 0.4f + float(i) * PI / 2;
		// The block is 0.16 deep and the ring only 0.14 thick, so the red bands stand out from it.
		kit.box(ring + vec3(0.22f * std::cos(angle), 0.22f * std::sin(angle), 0.01f), {0.1f, 0.1f, 0.16f}, "d8493c",
			rolled(angle));
	}
	for (int i = 0; i < 2; ++i) {
		const vec3 ball(2.35f + 0.3f * float(i), 2.1f - 0.25f * float(i), FRONT + 0.3f);
		kit.kind = KIND_CLOTH;
		kit.rod({ball.x, EAVES + 0.1f, ball.z}, ball, 0.012f, 0.012f, ROPE, 3);
		kit.kind = KIND_PLAIN;
		kit.sphere(ball, {0.15f, 0.17f, 0.15f}, "e0503f", 8, 5);
		kit.cylinder(ball - vec3(0, 0.02f, 0), 0.155f, 0.155f, 0.05f, TRIM, 8, false);
	}
}

static void on_the_landing(MeshKit& kit) {
	// The top of the landing's boards, 0.855 + 0.01.
	const float floor = DECK + 0.015f;
	for (int i = 0; i < 2; ++i) {
		// A step of 0.38, the height of a crate, sets the second one on the first.
		const vec3 at(2.2f, floor + 0.19f + 0.38f * float(i), 1.85f);
		const float w = 0.6f - 0.05f * float(i);
		box(kit, KIND_METAL, at, {w, 0.38f, 0.45f}, "50585c");
		kit.box(at, {w + 0.04f, 0.06f, 0.49f}, "c9a86a");
	}
	kit.kind = KIND_CLOTH;
	kit.torus({-1.9f, floor + 0.06f, 1.9f}, 0.22f, 0.06f, ROPE, 12, 4);
	kit.torus({-1.9f, floor + 0.15f, 1.9f}, 0.16f, 0.06f, ROPE, 12, 4);
	barrel(kit, {-2.45f, DECK, 1.92f}, 0.62f, "8a6a4a");
}

static void fish_shop(MeshKit& kit, const ModelParams&) {
	stilts_and_deck(kit);
	house(kit);
	sign_with_fish(kit);
	net(kit);
	buoys(kit);
	on_the_landing(kit);
}

static constexpr Recipe rows[] = {{.id = "fish_shop", .draw = fish_shop, .on_deck = true}};
constinit const Family BuildingModels::FISH_SHOPS = rows;
