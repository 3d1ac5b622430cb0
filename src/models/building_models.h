#pragma once
// Houses, fixtures of farm and village, festival pieces. Ask the model cache for them; this is where they are told.
//
// A family is one file, most of them in buildings/: its recipes, and at the end the table that names them.
//
//	static void coop(MeshKit& kit, int tier) { ... }
//	static void house_a(MeshKit& kit, const ModelParams& params) { ... }
//	constexpr Recipe rows[] = {
//		{"house_a", house_a},
//		{"big_coop", [](MeshKit& kit, const ModelParams&) { coop(kit, 1); }},
//	};
//	constinit const Family BuildingModels::COOPS = rows;
//
// building_models.cpp lists the families. An id in no family gets the cache's stand-in.
//
// Origin: the middle of the footprint, on the ground. The front, with door and sign, faces +z; sizes are in tiles.
// A recipe runs for each level of detail, and once for its marks alone: always the same calls, no chance, no clock.
#include "data/model_params.h"
#include "engine/drawing/mesh_kit.h"
#include "maps/footprints.h"

#include <optional>

namespace BuildingModels {
struct Recipe {
	std::string_view id;
	void (*draw)(MeshKit&, const ModelParams&);
	bool slim = false;     // a pole or a low table: nobody is lost behind it
	bool on_deck = false;  // its light falls over the deck onto the sand
};
using Family = std::span<const Recipe>;
extern const Family FARMHOUSES, YARD_FIXTURES, GREENHOUSES, COOPS, BARNS, OUTBUILDINGS, CONSTRUCTION;
extern const Family SHOPS, HALLS, VILLAGE_HOUSES, TRAILERS, FISH_SHOPS, RANCHES, TOWERS, MOUNTAIN_HOUSES, CAMPS;
extern const Family TOWN_FIXTURES, LAMPS, TOMBSTONES, SWINGS, WATERSIDE, MINE_WAYS, FESTIVAL_PIECES;

// What else a recipe tells, in its own frame: the first sign counts, other marks have names of their own.
constexpr Colour INK_LIGHT = "f6ecd2", INK_DARK = "3b2a1f";
inline void light(MeshKit& kit, vec3 at) { kit.mark("light", at); }
inline void sign(MeshKit& kit, vec3 middle, vec2 size, Colour ink = INK_LIGHT) { kit.mark("sign", middle, size, ink); }
// Where the name is written instead, when that is no proper sign.
inline void name_board(MeshKit& kit, vec3 middle, vec2 size, Colour ink = INK_LIGHT) {
	kit.mark("name", middle, size, ink);
}

// What lies below it stays dry: the middle of its lowest edge's height, and how far it reaches along x and z.
inline void shelter(MeshKit& kit, vec3 middle, vec2 size) { kit.mark("roof", middle, size); }

struct Info {
	Tile size;                           // columns and rows
	int door = -1;                       // its column, counted from the left
	bool slim = false, on_deck = false;  // as its recipe tells
	std::optional<MeshKit::Mark> sign, name_board;
	std::vector<vec3> lights;
	std::vector<MeshKit::Mark> roofs;
	std::vector<MeshKit::Mark> marks;  // all others
};

std::vector<std::string_view> ids();
bool draws(std::string_view id);
void build(MeshKit& kit, std::string_view id, const ModelParams& params = {});
Info info(std::string_view id, const ModelParams& params = {});
}
