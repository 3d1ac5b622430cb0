#pragma once
// Whatever the player can hold, as it lies in a slot and as it stands on a tile. The items' table names for each its
// family, colours and variant (ItemModel). A file in items/ holds some families, with a table at the end:
//
//	static void coin(MeshKit& kit, const Look& look) { ... }
//	constexpr Recipe rows[] = {{"coin", coin, {"d8b04a", "a87a2a"}}, ...};
//	constinit const Family ItemModels::ARTIFACTS = rows;
//
// item_models.cpp lists them.
#include "data/items.h"
#include "engine/drawing/mesh_kit.h"

#include <array>

namespace ItemModels {
struct Look {  // what a recipe is told
	std::string_view id, form;
	Colour c, c2, c3;
	float k = 1;
	Tile size{1, 1};      // of furniture
	bool placed = false;  // in tiles around the middle of its tile, as it stands in the world; else any size
};

enum class Size {
	by_k,   // drawn as told, then k times as large
	kept,   // so, too, but pictures fill their slot only for the largest of the family: eggs, milk
	own,    // the recipe reads k itself
	tiles,  // can be placed: a form of its own on the tile, fitted to one size in the hand
};

struct Recipe {
	std::string_view family;
	void (*draw)(MeshKit&, const Look&);
	std::array<const char*, 3> colours = {};  // of those that it reads, where the item names none
	Size size = Size::by_k;
};
using Family = std::span<const Recipe>;
extern const Family ACCESSORIES, ANIMAL_GOODS, ARTIFACTS, BAKING, BERRIES, BOWLS_AND_DRINKS, DISHES, FISH, FISHING,
	FIXTURES, FLOWERS, FOSSILS, FRUIT, FURNITURE, LIGHTS, MACHINES, MINERALS, MONSTER_LOOT, MUSHROOMS, PANTRY,
	RESOURCES, ROOTS_AND_BULBS, SEA_LIFE, SEEDS, SUPPLIES, SWATCHES, SWORDS_AND_DAGGERS, TOOLS, VEGETABLES, WORKSHOP;

const Recipe* find(std::string_view item_id);               // null: nobody draws it
void build(MeshKit& kit, std::string_view item_id);         // a wrapped gift when nobody does
void build_placed(MeshKit& kit, std::string_view item_id);  // only for those of Size::tiles
float part_of_picture(std::string_view item_id);            // 1: fills it

// ---- wallpapers and floorings
int pattern_of(std::string_view item_id);                         // 0 to 7, among the walls' or the floors'
void draw_wallpaper(MeshKit& kit, const Item& paper, vec2 wall);  // from its lower left corner, that wide and high

bool machine_overlay(MeshKit& kit, std::string_view state);  // false: draws nothing
}
