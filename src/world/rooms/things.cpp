/*
 * Turns an id into a drawn thing and tells its light. Recipes are looked up first, then furniture,
 * then items, so a recipe hides a prop of the same id in both draw and light.
 */
#include "world/rooms/things.h"

#include "models/item_models.h"
#include "models/model_cache.h"
#include "models/prop_models.h"

static const Things::Recipe* find(std::string_view id) {
	for (const Things::Family* family: {&Things::ON_TABLES, &Things::ON_WALLS, &Things::BY_THE_HEARTH, &Things::TOOLS})
		for (const Things::Recipe& recipe: *family)
			if (recipe.id == id) return &recipe;
	return nullptr;
}

void Things::item(MeshKit& kit, std::string_view id, vec3 at, float size, float yaw) {
	kit.append_model(*ModelCache::item(id), placed(at, yaw, size));
}

bool Things::draw(MeshKit& kit, std::string_view id, Rng& rng) {
	// Recipes and models start from the plain kind, whatever was drawn before.
	kit.kind = KIND_PLAIN;
	if (const Recipe* recipe = find(id)) recipe->draw(kit, rng);
	else if (PropModels::find(id)) kit.append_model(*ModelCache::prop(id));
	else if (ItemModels::find(id)) item(kit, id, {});
	else return false;
	return true;
}

Things::Light Things::light(std::string_view id) {
	// Only recipes and props are asked here.
	if (const Recipe* recipe = find(id)) return recipe->light;
	Light light = PropModels::info(id).light;
	light.flame = {0, 0.5f, 0};  // on a table it shines around its middle, not toward the room
	return light;
}
