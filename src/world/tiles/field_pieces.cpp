/*
 * Builds the shapes that lie or stand on one tile: the soil bed, floors and fences. Soil is a
 * single model and a single material, made at the first call and shared from then on. Floors and
 * fences go through ModelCache instead, where the key spells out the item and, for fences, the
 * mask and the open state. The recipes may therefore depend on nothing but what is in the key, and
 * their random numbers start from fixed seeds.
 */
#include "world/tiles/field_pieces.h"

#include "models/model_cache.h"
#include "models/outdoors/rocks.h"

#include <cmath>

const ModelRef& FieldPieces::soil() {
	// The shader raises it into a bed and rounds it off where the field ends: it needs corners to move.
	static const ModelRef model = std::make_shared<Model>([] {
		// The corners run from -0.5 to 0.5, so the outer ones lie exactly on the tile's edge and
		// meet those of the next tile. Nine steps give 81 quads.
		constexpr int STEPS = 9;
		MeshKit kit;
		const auto at = [](int x, int z) { return vec3(float(x) / STEPS - 0.5f, 0.024f, float(z) / STEPS - 0.5f); };
		for (int z = 0; z < STEPS; ++z)
			for (int x = 0; x < STEPS; ++x) kit.quad(at(x, z), at(x, z + 1), at(x + 1, z + 1), at(x + 1, z), {});
		return kit.commit();
	}());
	return model;
}

const MaterialRef& FieldPieces::soil_material() {
	static const MaterialRef material = std::make_shared<Material>("soil");
	return material;
}

static void stepping_stones(MeshKit& kit) {
	const Colour stone = "b8b0a0";
	kit.kind = KIND_STONE;
	kit.cylinder({-0.15f, 0, -0.12f}, 0.24f, 0.22f, 0.04f, stone, 7);
	kit.cylinder({0.2f, 0, 0.18f}, 0.2f, 0.18f, 0.04f, stone.darkened(0.05f), 7);
}

// Three by three, so that a path goes on evenly from tile to tile.
static void cobbles(MeshKit& kit) {
	// The seed is fixed, so the stones come out the same whenever the model is built. Another
	// order of draws below would give another pattern.
	Rng rng(4);
	kit.kind = KIND_STONE;
	for (int i = 0; i < 9; ++i) {
		const float x = float(rng.real(-0.025, 0.025)), z = float(rng.real(-0.025, 0.025)),
					turn = float(rng.real(0, 1));
		const float radius = float(rng.real(0.155, 0.185)), height = float(rng.real(0.028, 0.045));
		// The remainder of i gives the column and the quotient the row: stone 5 stands at x 1/3, z
		// 0, before its small shift.
		kit.cylinder({float(i % 3 - 1) / 3 + x, 0, float(i / 3 - 1) / 3 + z}, radius, radius - 0.025f, height,
			Colour("a8a08e").darkened(0.06f * float(i * 5 % 4)), 7, true, yawed(turn));
	}
}

static void planks(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	// The planks are 0.23 wide and 0.25 apart, which leaves a gap of 0.02. Their number is even,
	// so light and dark go on alternating into the next tile.
	for (int i = 0; i < 4; ++i)
		kit.box({0, 0.015f, -0.375f + 0.25f * float(i)}, {0.98f, 0.03f, 0.23f},
			Colour("b0804f").darkened(0.07f * float(i % 2)));
}

ModelRef FieldPieces::floor(const std::string& item_id) {
	return ModelCache::get("floor:" + item_id, [item_id](MeshKit& kit) {
		if (item_id == "stepping_stone_path") return stepping_stones(kit);
		if (item_id == "cobblestone_path") return cobbles(kit);
		if (item_id == "wood_floor") return planks(kit);
		// Whatever item has no shape of its own ends here as a flat slab; an id that isn't named
		// at all gets the last colour.
		const bool crystal = item_id == "crystal_path";
		kit.kind = crystal ? KIND_GLASS : KIND_PLAIN;
		kit.box({0, 0.015f, 0}, {0.98f, 0.03f, 0.98f},
			crystal                    ? "a8d8e8"
			: item_id == "straw_floor" ? "d8c27a"
									   : "b0a080");
	});
}

// In the order of the mask's bits: side i belongs to bit 1 << i, north first, then east, south and
// west.
static constexpr vec3 SIDES[] = {{0, 0, -0.5f}, {0.5f, 0, 0}, {0, 0, 0.5f}, {-0.5f, 0, 0}};

// Laid without mortar: a tall stone, and two courses of small ones toward each neighbour.
static void stone_fence(MeshKit& kit, int mask) {
	const Colour stone = "a8a296";
	// Seeded by the mask, so each way of joining has its own stones but gets the same ones every
	// time.
	Rng rng{uint64_t(mask) + 3};
	kit.kind = KIND_STONE;
	PropModels::hewn_stone(kit, {}, {0.25f, 0.76f, 0.25f}, stone, rng, 0.4f, 0.25f);
	for (int side = 0; side < 4; ++side)
		for (int i = 0; (mask & 1 << side) && i < 4; ++i) {
			// For i from 0 to 3 this gives 0.22, 0.43, 0.14 and 0.35: the upper course sits 0.08
			// further in, over the joints of the lower. SIDES are half a tile long, hence the
			// doubling below.
			const float away = (i % 2 ? 0.43f : 0.22f) - (i / 2 ? 0.08f : 0.f), yaw = float(rng.real(0, 6));
			const vec3 foot = SIDES[side] * (2 * away) + vec3(0, i / 2 ? 0.24f : 0.f, 0);
			PropModels::hewn_stone(kit, foot, {0.17f, 0.3f, 0.17f}, stone.darkened(0.04f * float(i)), rng, yaw, 0.3f);
		}
}

static void post(MeshKit& kit, vec3 foot, Colour colour) {
	kit.box(foot + vec3(0, 0.45f, 0), {0.14f, 0.9f, 0.14f}, colour);
	kit.box(foot + vec3(0, 0.93f, 0), {0.18f, 0.07f, 0.18f}, colour.lightened(0.1f));
}

static void rail_fence(MeshKit& kit, int mask, Colour colour) {
	post(kit, {}, colour);
	// A rail is half a tile long with its middle a quarter out, so it reaches from the post to the
	// tile's edge, where the neighbour's rail takes over. Odd sides are east and west and run
	// along x.
	for (int i = 0; i < 4; ++i)
		for (const float height: {0.33f, 0.7f})
			if (mask & 1 << i)
				kit.box(SIDES[i] * 0.5f + vec3(0, height, 0),
					i % 2 ? vec3(0.5f, 0.09f, 0.06f) : vec3(0.06f, 0.09f, 0.5f), colour);
}

// Two posts with a leaf between them, across the way that the fence runs.
static void gate(MeshKit& kit, int mask, bool open) {
	const Colour wood = "b88a58";
	kit.kind = KIND_WOOD;
	// 10 is east and west together. A gate joined only to north or south is turned a quarter; one
	// with no neighbours, or at a corner, stays along x.
	kit.push_at({}, (mask & 10) == 0 && mask != 0 ? PI / 2 : 0);
	for (const float x: {-0.43f, 0.43f}) post(kit, {x, 0, 0}, wood);
	// From here x counts from the hinge, so that the leaf swings about its end and not its middle.
	// Its rails reach from 0.01 to 0.71, just clear of both posts.
	kit.push_at({-0.36f, 0, 0}, open ? -1.45f : 0);
	for (const float height: {0.25f, 0.74f}) kit.box({0.36f, height, 0}, {0.7f, 0.09f, 0.05f}, wood.lightened(0.08f));
	for (const float x: {0.05f, 0.36f, 0.67f}) kit.box({x, 0.5f, 0.01f}, {0.08f, 0.64f, 0.05f}, wood.lightened(0.04f));
	kit.rod({0.06f, 0.27f, 0.03f}, {0.66f, 0.72f, 0.03f}, 0.03f, 0.03f, wood.darkened(0.08f), 4);
	kit.pop();
	kit.pop();
}

ModelRef FieldPieces::fence(const std::string& item_id, int mask, bool open) {
	// Mask and state belong in the key, as in "fence:gate:5:open"; without them the first fence
	// built would be shown for all the others.
	return ModelCache::get(fmt::format("fence:{}:{}{}", item_id, mask, open ? ":open" : ""), [=](MeshKit& kit) {
		if (item_id == "gate") return gate(kit, mask, open);
		if (item_id == "stone_fence") return stone_fence(kit, mask);
		const bool iron = item_id == "iron_fence";
		kit.kind = iron ? KIND_METAL : KIND_WOOD;
		rail_fence(kit, mask, iron ? "5a6068" : "c9a36c");
	});
}
