/*
 * Looks props up by id in the listed families and draws them into a kit, with chance seeded by id
 * and seed alone.
 */
#include "world/models/prop_models.h"

#include "world/models/rocks.h"

using namespace PropModels;

static const std::initializer_list<const Family*> FAMILIES = {&ROCKS};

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

void PropModels::build(MeshKit& kit, std::string_view id, const ModelParams& params) {
	const Recipe* recipe = find(id);
	if (!recipe) return;
	// Recipes set the kit's kind, as meadow_rock does, and would otherwise leave it to whatever is
	// drawn next.
	const uint8_t kind = kit.kind;
	const float sway = kit.sway;
	Rng rng(text_hash(id) + uint64_t(params.seed) * 7919);
	recipe->draw(kit, params, rng);
	kit.kind = kind, kit.sway = sway;
}
