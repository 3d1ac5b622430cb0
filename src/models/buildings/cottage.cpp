/*
 * Assembles a one-storey cottage from boxes, rods and cylinders added to a MeshKit, with a porch
 * deck, a lamp and a sign at its front. Rural::cottage() turns the centre, half width, front and
 * back of the Cottage into wall measures and calls the two helpers, which place their parts from
 * the same values. Pieces drawn through kit take the kind last set on it, so each helper sets one
 * before it draws.
 */
#include "models/buildings/building_kit.h"
#include "models/buildings/rural_pieces.h"

using BuildingModels::box;
using namespace Rural;

constexpr float FLOOR = 0.28f, EAVES = 2.65f, RISE = 1.06f;

static void veranda(MeshKit& kit, const Cottage& house) {
	const float w = 2 * house.half_width, wall = house.front;
	kit.kind = KIND_WOOD;
	for (const float x: {house.x - house.half_width + 0.08f, house.door - 0.64f, house.door + 0.64f,
			 house.x + house.half_width - 0.08f})
		kit.cylinder({x, FLOOR, wall + 0.055f}, 0.105f, 0.09f, EAVES - FLOOR, WOOD, 10);
	kit.box({house.x, EAVES - 0.1f, wall + 0.07f}, {w + 0.16f, 0.18f, 0.16f}, WOOD);
	kit.box({house.x, 0.31f, wall + 0.28f}, {w, 0.17f, 0.59f}, WOOD.darkened(0.12f));
	// Boards 0.057 deep at a pitch of 0.069 leave gaps of 0.012. They sink 0.001 into the base,
	// whose top is at 0.395.
	for (int i = 0; i < 8; ++i)
		kit.box({house.x, 0.408f, wall + 0.025f + 0.069f * float(i)}, {w - 0.07f, 0.028f, 0.057f},
			WOOD.lightened(i % 2 ? 0.145f : 0.12f));
	box(kit, KIND_STONE, {house.door, 0.16f, wall + 0.6f}, {1.35f, 0.32f, 0.25f}, Rural::STONE.lightened(0.05f));
	kit.box({house.door, 0.065f, wall + 0.8f}, {1.5f, 0.13f, 0.2f}, Rural::STONE);
}

static void door_lamp(MeshKit& kit, float x, float wall) {
	kit.kind = KIND_METAL;
	kit.rod({x, 2.18f, wall}, {x, 2.18f, wall + 0.24f}, 0.022f, 0.022f, "bd995e", 6);
	kit.kind = KIND_GLOW;
	kit.cylinder({x, 1.78f, wall + 0.22f}, 0.095f, 0.095f, 0.27f, "f8daa3", 10);
	kit.kind = KIND_WOOD;
	// The caps start at 1.77 and 2.045 and close over both ends of the glow, which runs from 1.78
	// to 2.05.
	for (const float y: {1.77f, 2.045f}) kit.cylinder({x, y, wall + 0.22f}, 0.11f, 0.11f, 0.045f, WOOD, 10);
	BuildingModels::light(kit, {x, 1.95f, wall + 0.22f});
}

void Rural::cottage(MeshKit& kit, const Cottage& house) {
	const float w = 2 * house.half_width, depth = house.front - house.back, middle = (house.front + house.back) / 2;
	const float left = house.x - house.half_width, right = house.x + house.half_width, wall = house.front;
	box(kit, KIND_STONE, {house.x, 0.12f, middle}, {w + 0.06f, 0.24f, depth + 0.08f}, Rural::STONE);
	box(kit, KIND_PLASTER, {house.x, (EAVES + FLOOR) / 2, middle}, {w, EAVES - FLOOR, depth}, PLASTER);
	gable_walls(kit, {house.x, EAVES, middle}, w, depth, RISE, PLASTER);
	veranda(kit, house);
	lattice_door(kit, {house.door, 1.23f, wall + 0.025f}, 1.08f, 1.78f);
	for (const float x: house.windows) window(kit, {x, 1.42f, wall + 0.027f}, 1.13f, 1.16f);
	roof(kit, {house.x, EAVES, middle}, w, depth, RISE);
	door_lamp(kit, house.door + 0.83f, wall);
	// Just under the top of the boards in veranda(), 0.408 + 0.014 = 0.422, so the jars do not
	// float.
	const float deck = 0.42f;
	jar(kit, {left + 0.37f, deck, wall + 0.3f}, 0.62f);
	jar(kit, {left + 0.98f, deck, wall + 0.3f}, 0.46f);
	jar(kit, {right - 0.38f, deck, wall + 0.3f}, 0.51f);
	box(kit, KIND_WOOD, {house.door, 2.36f, wall + 0.06f}, {1.56f, 0.28f, 0.065f}, WOOD.darkened(0.16f));
	BuildingModels::sign(kit, {house.door, 2.36f, wall + 0.105f}, {1.43f, 0.25f});
	for (const float x: house.windows) BuildingModels::light(kit, {x, 1.42f, wall + 0.1f});
}
