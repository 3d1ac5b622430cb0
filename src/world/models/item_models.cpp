/*
 * Turns an item id into a mesh: the family named by the item picks a recipe, which draws with the
 * item's own colours, form and factor. build then fits the result into a tile, while build_placed
 * keeps the measures it was drawn with. An item whose family is not in the list adds nothing to
 * the kit.
 */
#include "world/models/item_models.h"

using namespace ItemModels;

static const std::initializer_list<const Family*> FAMILIES = {};

const Recipe* ItemModels::find(std::string_view item_id) {
	const std::string_view wanted = ITEMS[item_id].model.family;
	for (const Family* family: FAMILIES)
		for (const Recipe& recipe: *family)
			if (recipe.family == wanted) return &recipe;
	return nullptr;
}

static Colour colour(int told, const char* otherwise) {
	// Zero counts as a told colour, black; only a negative number falls back to the recipe.
	// 0xFF8000 gives 1, 0.502 and 0.
	if (told < 0) return otherwise;
	return {float(told >> 16 & 255) / 255, float(told >> 8 & 255) / 255, float(told & 255) / 255};
}

static void draw(MeshKit& kit, std::string_view item_id, bool placed) {
	const Recipe* recipe = find(item_id);
	if (!recipe) return;
	const Item& item = ITEMS[item_id];
	const auto& [c, c2, c3] = recipe->colours;
	recipe->draw(kit, {.id = item.id,
						  .form = item.model.form,
						  .c = colour(item.model.c, c),
						  .c2 = colour(item.model.c2, c2),
						  .c3 = colour(item.model.c3, c3),
						  .k = float(item.model.k),
						  .size = item.size,
						  .placed = placed});
}

// Stands on the ground, in the middle, and fits into a tile.
static void fit(MeshKit& kit, const Recipe& recipe, float k) {
	const Box box = kit.bounds();
	const vec3 size = box.size(), middle = box.centre(), foot(middle.x, box.low.y, middle.z);
	const float longest = std::max({size.x, size.y, size.z});
	if (longest < 0.0001f) return;
	const float wanted = recipe.size == Size::tiles ? 0.78f / longest
						 : recipe.size == Size::own ? 1
													: glm::clamp(k, 0.3f, 2.f);
	// The cap holds for each way of sizing: a model 2 long gets 0.39 by tiles, but 0.43 instead of
	// 1 at its own size, and so ends 0.86 long.
	const float scale = std::min(wanted, 0.86f / longest);
	// Every corner in the kit moves, so build needs a kit that holds nothing else.
	for (MeshKit::Corner& corner: kit.corners) corner.position = (corner.position - foot) * scale;
}

void ItemModels::build(MeshKit& kit, std::string_view item_id) {
	draw(kit, item_id, false);
	if (const Recipe* recipe = find(item_id)) fit(kit, *recipe, float(ITEMS[item_id].model.k));
}

void ItemModels::build_placed(MeshKit& kit, std::string_view item_id) { draw(kit, item_id, true); }

bool ItemModels::machine_overlay(MeshKit&, std::string_view) { return false; }
