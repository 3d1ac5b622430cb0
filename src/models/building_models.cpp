#include "models/building_models.h"

#include <algorithm>

using namespace BuildingModels;

// In the order of a catalogue: farm, village, far places, festivals.
static const std::initializer_list<const Family*> FAMILIES = {
	&FARMHOUSES,
	&YARD_FIXTURES,
	&GREENHOUSES,
	&COOPS,
	&BARNS,
	&OUTBUILDINGS,
	&CONSTRUCTION,
	&SHOPS,
	&HALLS,
	&VILLAGE_HOUSES,
	&TRAILERS,
	&FISH_SHOPS,
	&RANCHES,
	&TOWERS,
	&MOUNTAIN_HOUSES,
	&CAMPS,
	&TOWN_FIXTURES,
	&LAMPS,
	&TOMBSTONES,
	&SWINGS,
	&WATERSIDE,
	&MINE_WAYS,
	&FESTIVAL_PIECES,
};

static const Recipe* find(std::string_view id) {
	for (const Family* family: FAMILIES)
		for (const Recipe& recipe: *family)
			if (recipe.id == id) return &recipe;
	return nullptr;
}

std::vector<std::string_view> BuildingModels::ids() {
	std::vector<std::string_view> all;
	for (const Family* family: FAMILIES)
		for (const Recipe& recipe: *family) all.push_back(recipe.id);
	return all;
}

bool BuildingModels::draws(std::string_view id) { return find(id); }

void BuildingModels::build(MeshKit& kit, std::string_view id, const ModelParams& params) {
	const Recipe* recipe = find(id);
	if (!recipe) return;
	const uint8_t kind = kit.kind;
	const float sway = kit.sway;
	kit.sway = 0;
	recipe->draw(kit, params);
	kit.kind = kind;
	kit.sway = sway;
}

Info BuildingModels::info(std::string_view id, const ModelParams& params) {
	MeshKit kit = MeshKit::marks_only();
	build(kit, id, params);
	const Footprint ground = footprint(id, params);
	Info info{.size = ground.size(), .door = ground.door};
	if (const Recipe* recipe = find(id)) {
		info.slim = recipe->slim;
		info.on_deck = recipe->on_deck;
	}
	for (MeshKit::Mark& mark: kit.marks)
		if (mark.name == "light") info.lights.push_back(mark.point);
		else if (mark.name == "name") info.name_board = std::move(mark);
		else if (mark.name == "roof") info.roofs.push_back(std::move(mark));
		else if (mark.name != "sign") info.marks.push_back(std::move(mark));
		else if (!info.sign) info.sign = std::move(mark);
	return info;
}
