/*
 * Looks up models by id and draws them. The recipes of the listed families are gathered once into
 * a map, which info asks for measures and build for the recipe to run. For an id without a recipe,
 * info tries the one that Fallback names and else gives default measures, while build draws
 * nothing.
 */
#include "models/prop_models.h"

#include "models/buildings/rural_pieces.h"
#include "models/fallback_models.h"
#include "models/furniture/furniture.h"
#include "models/mines/mine_kit.h"
#include "models/outdoors/outdoor_kit.h"
#include "models/outdoors/rocks.h"
#include "models/plants/plants.h"
#include "models/plants/trees.h"
#include "models/snow_quilt.h"

using namespace PropModels;

static constexpr Recipe rows[] = {
	{"rural_wall", [](MeshKit& kit, const ModelParams&, Rng&) { Rural::wall(kit); }, {.height = 0.72f}},
	{"onggi", [](MeshKit& kit, const ModelParams&, Rng&) { Rural::jar(kit, {}); }, {.height = 0.55f}},
};
static constinit const Family YARD = rows;

static const std::initializer_list<const Family*> FAMILIES = {&WILD_TREES, &FRUIT_TREES, &STUMPS, &THICKET, &PLANTS,
	&MEADOW, &MUSHROOMS, &LANTERNS, &OUTDOOR_SEATS, &PLAYTHINGS, &OUTDOOR_WORK, &BOATS, &FISHING_GEAR, &FIRES,
	&DIGGINGS, &GRAVES, &DEBRIS, &SHORE, &ROCKS, &YARD, &LIVING_ROOM, &HEARTHS, &KITCHEN, &WALLS, &SHOPS, &HOBBIES,
	&WORKSHOP, &PLAQUES, &LEISURE, &STORAGE, &MINE_ROCKS, &CAVE_DECORATIONS};

std::vector<std::string_view> PropModels::ids() {
	std::vector<std::string_view> all;
	for (const Family* family: FAMILIES)
		for (const Recipe& recipe: *family) all.push_back(recipe.id);
	return all;
}

const Recipe* PropModels::find(std::string_view id) {
	// Filled on the first call. The keys only view the ids of the recipes, so those must live as
	// long as the program; if two families share an id, the first in FAMILIES wins.
	static const auto all = [] {  // every tile of a map asks
		std::unordered_map<std::string_view, const Recipe*> by_id;
		for (const Family* family: FAMILIES)
			for (const Recipe& recipe: *family) by_id.emplace(recipe.id, &recipe);
		return by_id;
	}();
	const auto found = all.find(id);
	return found == all.end() ? nullptr : found->second;
}

Info PropModels::info(std::string_view id, const ModelParams& params) {
	const Recipe* recipe = find(id);
	if (!recipe) recipe = find(Fallback::known_tree(id));
	Info info = recipe ? recipe->info : Info();
	if (info.any_w) info.w = std::max(1, params.w.value_or(info.w));
	if (info.any_d) info.d = std::max(1, params.d.value_or(info.d));
	return info;
}

void PropModels::build(MeshKit& kit, std::string_view id, const ModelParams& params) {
	const Recipe* recipe = find(id);
	if (!recipe) return;
	// Recipes change these freely; they are put back at the end, so that what is drawn next is not
	// affected.
	const uint8_t kind = kit.kind;
	const float sway = kit.sway;
	const uint8_t joint = kit.joint;
	// Trees don't move by joints. There they tell how tall they are, in sixteenths of a tile: see bowed() in crowns.glsl.
	if (recipe->info.tree > 0) kit.joint = uint8_t(16 * recipe->info.tree);
	// Id and seed alone decide where the draws start, so the same pair gets the same numbers each
	// time.
	Rng rng(text_hash(id) + uint64_t(params.seed) * 7919);
	// The kit may already hold other things, so the quilt is told where this model begins.
	const size_t first = kit.corners.size();
	recipe->draw(kit, params, rng);
	if (is_bare(params)) lay_quilt(kit, first, recipe->info.snow);
	kit.kind = kind;
	kit.sway = sway;
	kit.joint = joint;
}
