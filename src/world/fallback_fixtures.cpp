// Rough fixtures for streets and mines, until they have recipes.
#include "world/fallback_models.h"

namespace {
constexpr Colour WOOD = "a07a52";

// Each fills about w by d tiles, seen from +z.
using Shape = void (*)(MeshKit& kit, float w, float d);

// Boxes are placed by their middle, so half the height puts the feet on the floor. The posts stand
// at 0.42 of the width and 0.4 of the depth from the middle, inside the edge of the top.
void legs(MeshKit& kit, float w, float d, float height) {
	for (const float x: {-0.42f, 0.42f})
		for (const float z: {-0.4f, 0.4f})
			kit.box({x * w, height / 2, z * d}, {0.09f, height, 0.09f}, WOOD.darkened(0.2f));
}

void table(MeshKit& kit, float w, float d) {
	kit.kind = KIND_WOOD;
	legs(kit, w, d, 0.66f);
	kit.box({0, 0.7f, 0}, {w, 0.08f, d}, WOOD.lightened(0.08f));
}

void counter(MeshKit& kit, float w, float d) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.42f, 0}, {w, 0.84f, d * 0.8f}, WOOD);
	kit.box({0, 0.88f, 0}, {w + 0.08f, 0.08f, d * 0.8f + 0.1f}, WOOD.lightened(0.15f));
	// Front panels 0.6 wide, one each 0.8 from the left end: with w = 2 they stand at -0.5 and
	// 0.3.
	for (float x = 0.5f - w / 2; x < w / 2; x += 0.8f)
		kit.box({x, 0.42f, d * 0.4f}, {0.6f, 0.6f, 0.04f}, WOOD.darkened(0.12f));
}

void plant(MeshKit& kit, float w, float d) {
	// One pot a tile, in the middle of each: w = 2 gives -0.5 and 0.5. A width of 0.9 still gets
	// one, at 0.05.
	for (float x = 0.5f - w / 2; x < w / 2; x += 1) {
		kit.push_at({x, 0, 0}), kit.kind = KIND_STONE;
		kit.cylinder({}, 0.17f, 0.24f, 0.32f, "b3664a", 12);
		kit.kind = KIND_FOLIAGE, kit.sway = 0.2f;
		for (int i = 0; i < 9; ++i)
			kit.leaf({0, 0.3f, 0}, 0.5f * std::min(d + 0.3f, 1.2f), 0.09f, i % 2 ? "5f8f45" : "6c9a4b", 2.4f * float(i),
				0.25f + 0.2f * float(i % 3));
		// The sway has to go back to 0 here, or the next pot and whatever is drawn after it would
		// move with the leaves.
		kit.sway = 0, kit.pop();
	}
}

void lamp(MeshKit& kit, float, float) {
	kit.kind = KIND_METAL;
	kit.cylinder({}, 0.16f, 0.1f, 0.06f, "4b4e55", 10), kit.rod({}, {0, 1.5f, 0}, 0.035f, 0.03f, "4b4e55", 6);
	kit.kind = KIND_GLOW;
	kit.cylinder({0, 1.42f, 0}, 0.2f, 0.12f, 0.28f, "ffd98a", 10);
}

void barrel(MeshKit& kit, float w, float d) {
	const float r = 0.4f * std::min(w, d), height = 0.75f;
	kit.kind = KIND_WOOD;
	// Two cones, wide ends together, make the belly at half height.
	kit.cylinder({}, r * 0.82f, r, height / 2, WOOD, 12),
		kit.cylinder({0, height / 2, 0}, r, r * 0.82f, height / 2, WOOD, 12);
	kit.kind = KIND_METAL;
	for (const float y: {0.14f, 0.55f}) kit.cylinder({0, y, 0}, r * 0.97f, r * 0.97f, 0.06f, "6a6e76", 12);
}

void basin(MeshKit& kit, float w, float d) {
	const float r = 0.48f * std::min(w, d);
	kit.kind = KIND_STONE;
	// The dark floor lies just above the rim and the water 0.01 above that, so no two of these
	// faces share a plane.
	kit.cylinder({}, r, r * 0.96f, 0.5f, "a8a296", 16), kit.disc({0, 0.505f, 0}, r * 0.82f, "857c70", 16);
	kit.kind = KIND_GLASS;
	kit.disc({0, 0.515f, 0}, r * 0.78f, "6cb2c6", 16);
}

void notice_board(MeshKit& kit, float w, float) {
	kit.kind = KIND_WOOD;
	for (const float x: {-0.44f, 0.44f}) kit.box({x * w, 0.75f, 0}, {0.1f, 1.5f, 0.1f}, WOOD.darkened(0.2f));
	kit.box({0, 1.05f, 0}, {w * 0.9f, 0.75f, 0.07f}, WOOD);
	kit.kind = KIND_CLOTH;
	// Four sheets, from -0.3 to 0.3 of the width, raised by turns and tilted by -0.08, 0, 0.08 and
	// -0.08 so that they look pinned by hand.
	for (int i = 0; i < 4; ++i)
		kit.box({w * (0.2f * float(i) - 0.3f), 1.02f + 0.1f * float(i % 2), 0.04f}, {0.2f, 0.26f, 0.02f}, "f4ecd8",
			rolled(0.08f * float(i % 3 - 1)));
}

constexpr struct {
	std::string_view word;  // of the id
	Shape draw;
} SHAPES[] = {{"stall", counter}, {"table", table}, {"bulletin_board", notice_board}, {"flower_box", plant},
	{"lamp_post", lamp}, {"barrel", barrel}, {"fountain", basin}, {"soup_pot", barrel}};
}

// The first row whose word stands anywhere in the id draws it. With false nothing has been drawn,
// and the caller can still put something else there.
bool Fallback::fixture(MeshKit& kit, std::string_view id, float w, float d) {
	for (const auto& shape: SHAPES)
		if (id.find(shape.word) != id.npos) return shape.draw(kit, w, d), true;
	return false;
}
