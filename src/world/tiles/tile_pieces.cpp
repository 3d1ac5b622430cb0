#include "world/tiles/tile_pieces.h"

#include "maps/maps.h"
#include "world/tiles/piece_list.h"

static vec3 middle(int col, int row) { return {float(col) + 0.5f, 0, float(row) + 0.5f}; }

static void post(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.45f, 0}, {0.14f, 0.9f, 0.14f}, "e6d3a3");
	kit.box({0, 0.95f, 0}, {0.18f, 0.08f, 0.18f}, Colour("e6d3a3").lightened(0.1f));
}

static void rails(MeshKit& kit) {  // from one post to the next, eastward
	kit.kind = KIND_WOOD;
	for (const float height: {0.35f, 0.72f}) kit.box({0.5f, height, 0}, {1, 0.1f, 0.07f}, "e6d3a3");
}

TilePieces::Pieces TilePieces::fences(const MapDef& def) {
	PieceList list;
	const auto at = [&](int col, int row) { return Maps::tile(def, {col, row}); };
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) {
			const vec3 here = middle(col, row);
			if (at(col, row) != 'F') continue;
			list.add("fence post", post, placed(here));
			if (at(col + 1, row) == 'F') list.add("fence rails", rails, placed(here));
			if (at(col, row + 1) == 'F') list.add("fence rails", rails, placed(here, -PI / 2));
		}
	return list.take();
}
