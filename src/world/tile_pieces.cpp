/*
 * Walks over a map and lists the wooden pieces for its fences and planks, choosing and turning
 * them by the neighbouring tiles. Small functions build each shape around the origin; the list
 * takes them with a name and a place.
 */
#include "world/tile_pieces.h"

#include "maps/maps.h"
#include "world/piece_list.h"

static bool is_one_of(char tile, std::string_view letters) { return letters.find(tile) != letters.npos; }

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

static void deck(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 4; ++i)
		kit.box(
			{0, 0.06f, -0.375f + 0.25f * float(i)}, {1, 0.08f, 0.23f}, Colour("a9794b").darkened(0.06f * float(i % 2)));
}

static void piling(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.cylinder({0, -0.7f, 0.45f}, 0.07f, 0.07f, 1, "6e5236", 6);
}

TilePieces::Pieces TilePieces::fences(const MapDef& def) {
	PieceList list;
	const auto at = [&](int col, int row) { return Maps::tile(def, {col, row}); };
	const auto wet = [&](int col, int row) { return is_one_of(at(col, row), Maps::WATER); };
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) {
			const vec3 here = middle(col, row);
			if (at(col, row) == 'F') {
				list.add("fence post", post, placed(here));
				if (at(col + 1, row) == 'F') list.add("fence rails", rails, placed(here));
				// Rails are modelled toward +x, and this quarter turn points them at the next row.
				// Looking only east and south gives each gap its rails once.
				if (at(col, row + 1) == 'F') list.add("fence rails", rails, placed(here, -PI / 2));
			}
			if (at(col, row) != '-') continue;
			// With planks to the east or west the boards run along the row; otherwise, as on a
			// lone tile, they are turned.
			const float yaw = at(col + 1, row) == '-' || at(col - 1, row) == '-' ? 0 : PI / 2;
			list.add("deck", deck, placed(here, yaw));
			if ((col + row) % 2 != 0) continue;
			constexpr Tile sides[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
			// The piling is modelled toward +z, so side i needs i quarter turns: i = 1 brings it
			// to the east edge.
			for (int i = 0; i < 4; ++i)  // at the edge, not where people walk
				if (wet(col + sides[i].col, row + sides[i].row))
					list.add("piling", piling, placed(here, PI / 2 * float(i)));
		}
	return list.take();
}
