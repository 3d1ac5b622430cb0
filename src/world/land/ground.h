#pragma once
// The land of a map and its water, each one mesh over all tiles.
#include "engine/drawing/mesh.h"
#include "world/land/terrain.h"

#include <map>

// What a tile's ground looks like: shaders/ground.glsl paints a pattern for each kind.
struct GroundLook {
	enum Kind : uint8_t { natural, paving, boards, sand, slabs, cave, lane };

	Colour colour;    // of the earth under the grass
	float grass = 0;  // how much of it there is, 0 to 1
	Kind kind = natural;

	friend bool operator==(const GroundLook& a, const GroundLook& b) {
		return a.colour == b.colour && a.grass == b.grass && a.kind == b.kind;
	}
};

namespace Ground {
// Shores wander a little off the edges of the tiles, never as far as a middle where somebody stands or fishes: a point of
// the land looks up there, on straight tiles, whether it is wet.
vec2 shore(vec2 at);
GroundLook look(const MapDef& def, char tile, std::string_view flooring);  // flooring: a colour for boards, or empty
// Vertices carry: colour, grass as opacity, kind, and as sway how much of the land around is of the same kind;
// on bare earth how far it is to the next turf.
MeshData land(const Terrain& terrain, std::string_view flooring = {});
std::map<GroundLook::Kind, MeshData> by_kind(const MeshData& land);  // each of them has a shader of its own
// Its vertices tell the shader how far out they are, how deep, how salt, and where the water flows: see water_tiles.glsl.
MeshData water(const Terrain& terrain);
// The last tiles around a map are drawn long: from far away, the eye looks past the woods on them.
void reach_out(MeshData& mesh, const Terrain& terrain);
// Where fresh water stands, row by row: it leaves the map at no edge. In winter such ponds freeze over.
std::vector<bool> ponds(const MapDef& def);
}
