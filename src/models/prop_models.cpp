#include "models/prop_models.h"

#include "models/buildings/rural_pieces.h"
#include "models/furniture/furniture.h"
#include "models/kit_material.h"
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
	for (const Family* family: FAMILIES)
		for (const Recipe& recipe: *family)
			if (recipe.id == id) return &recipe;
	return nullptr;
}

Info PropModels::info(std::string_view id, const ModelParams& params) {
	const Recipe* recipe = find(id);
	Info info = recipe ? recipe->info : Info();
	if (info.any_w) info.w = std::max(1, params.w.value_or(info.w));
	if (info.any_d) info.d = std::max(1, params.d.value_or(info.d));
	return info;
}

void PropModels::build(MeshKit& kit, std::string_view id, const ModelParams& params) {
	const Recipe* recipe = find(id);
	if (!recipe) return;
	const uint8_t kind = kit.kind;
	const float sway = kit.sway;
	const uint8_t joint = kit.joint;
	// Trees don't move by joints. There they tell how tall they are, in sixteenths of a tile: see bowed() in crowns.glsl.
	constexpr float FRUIT_TREE = 3.31f, TAPPED = 4.4f;
	const float tall = id.starts_with("fruit_cluster_") ? FRUIT_TREE
					   : id == "tapper_on_tree"         ? TAPPED
														: recipe->info.height;
	if (KitMaterial::is_tree(id)) kit.joint = uint8_t(16 * tall);
	Rng rng(text_hash(id) + uint64_t(params.seed) * 7919);
	const size_t first = kit.corners.size();
	recipe->draw(kit, params, rng);
	if (is_bare(params)) lay_quilt(kit, first, id);
	kit.kind = kind;
	kit.sway = sway;
	kit.joint = joint;
}
