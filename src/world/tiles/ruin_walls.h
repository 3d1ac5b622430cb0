#pragma once
// The walls between the rooms of buried ruins: masonry with a broken upper edge. Earth has gathered on them, so that from
// above they are one dark, uneven body, on which kit.glsl lets moss grow; the floor stands out against it.
#include "world/tiles/piece_list.h"

#include <array>

class RuinWalls {
public:
	RuinWalls(ivec2 map, int around);  // in tiles: the map, and how far they go on beyond it
	void add(Tile at, float top, Colour colour) { walls[number(at)] = {top, colour}; }
	void add_edges(PieceList&) const;  // loose stones along each side that is open
	TilePieces::Piece body() const;

private:
	struct Wall {
		float top = 0;  // 0: there is none
		Colour colour;
	};
	struct Corner {
		vec3 at;
		Colour colour;
	};
	size_t number(Tile at) const { return size_t(at.row + margin) * size_t(size.x) + size_t(at.col + margin); }
	const Wall* find(Tile) const;
	void each(auto&& call) const;       // with each tile and its wall
	void each_open(auto&& call) const;  // and the way to each side where none follows
	Corner corner(ivec2 at) const;      // where tiles meet: what the walls there have in common
	std::array<Corner, 2> ends(Tile, Tile open) const;
	vec3 normal(ivec2 at) const;
	void top(MeshKit&, Tile, const Wall&) const;
	void side(MeshKit&, Tile, Tile open) const;

	ivec2 size;
	int margin;
	std::vector<Wall> walls;
};
