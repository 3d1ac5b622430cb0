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

static void full_wall(MeshKit& kit, Colour paper, bool faces_room) {
	const Colour trim = "7a5a3e";
	kit.kind = KIND_PLASTER;
	kit.box({0, 1.3f, 0}, {1, 2.6f, 1}, paper);
	kit.kind = KIND_WOOD;
	if (faces_room) {
		kit.box({0, 0.12f, 0.49f}, {1, 0.24f, 0.04f}, trim);
		kit.box({0, 2.52f, 0.49f}, {1, 0.12f, 0.05f}, trim.lightened(0.1f));
	}
	kit.box({0, 2.63f, 0}, {1.02f, 0.06f, 1.02f}, trim.darkened(0.2f));
}

static void low_wall(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.18f, 0}, {1, 0.36f, 1}, "7a5a3e");
}

TilePieces::Pieces TilePieces::walls(const MapDef& def, Colour paper) {
	PieceList list;
	if (def.kind != MapKind::indoor) return {};
	const std::string colour = fmt::format("{} {} {}", paper.r, paper.g, paper.b);
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) {
			if (Maps::tile(def, {col, row}) != 'W') continue;
			const bool floor_below = is_one_of(Maps::tile(def, {col, row + 1}), "_+gcxm=-");
			const bool floor_above = is_one_of(Maps::tile(def, {col, row - 1}), "_+gcxm");
			const bool between_rooms = is_one_of(Maps::tile(def, {col - 1, row}), "_+gcxm") &&
									   is_one_of(Maps::tile(def, {col + 1, row}), "_+gcxm");
			const mat4 here = placed(middle(col, row));
			if ((floor_above && !floor_below && !between_rooms) || row == def.height - 1) {
				list.add("low wall", low_wall, here);  // or it would hide the room
			} else {
				list.add((floor_below ? "wall " : "plain wall ") + colour,
					[=](MeshKit& kit) { full_wall(kit, paper, floor_below); }, here);
			}
		}
	return list.take();
}
