/*
 * Turns an item id into a mesh by finding the recipe of its family and letting that recipe draw
 * into a kit. The search goes from the id to the item's row, from there to a family name, and on
 * to a Recipe in one of the FAMILIES tables. For a slot the mesh is then centred, stood on the
 * ground and scaled; for a tile it keeps the recipe's own measures. Machine overlays bypass the
 * recipes and draw straight into the kit.
 */
#include "models/item_models.h"

#include "models/items/kit.h"

using namespace ItemModels;

// The order counts: find_family() takes the first match, so of two rows with the same family name
// the one in the earlier table wins. A table that is not listed here is never searched.
static const std::initializer_list<const Family*> FAMILIES = {&ACCESSORIES, &ANIMAL_GOODS, &ARTIFACTS, &BAKING,
	&BERRIES, &BOWLS_AND_DRINKS, &DISHES, &FISH, &FISHING, &FIXTURES, &FLOWERS, &FOSSILS, &FRUIT, &FURNITURE, &LIGHTS,
	&MACHINES, &MINERALS, &MONSTER_LOOT, &MUSHROOMS, &PANTRY, &RESOURCES, &ROOTS_AND_BULBS, &SEA_LIFE, &SEEDS,
	&SUPPLIES, &SWATCHES, &SWORDS_AND_DAGGERS, &TOOLS, &VEGETABLES, &WORKSHOP};

// For items whose row names no family that we know.
static std::string_view usual_family(Category category) {
	switch (category) {
	case Category::none: return {};
	case Category::seeds: return "seed_packet";
	case Category::vegetable:
	case Category::fruit: return "round";
	case Category::flower: return "flower";
	case Category::forage: return "leafy";
	case Category::fish: return "fish";
	case Category::crustacean: return "crustacean";
	case Category::trash: return "trash";
	case Category::bait: return "bait";
	case Category::tackle: return "tackle";
	case Category::resource: return "stone";
	case Category::ore: return "lump";
	case Category::bar: return "bar";
	case Category::gem: return "gem";
	case Category::mineral: return "mineral";
	case Category::geode: return "geode";
	case Category::artifact: return "relic";
	case Category::animal: return "egg";
	case Category::artisan:
	case Category::ingredient: return "jar";
	case Category::cooking: return "dish";
	case Category::craftable: return "chest";
	case Category::fertilizer: return "fertilizer";
	case Category::tool: return "tool_hoe";
	case Category::weapon: return "sword";
	case Category::ring: return "ring";
	case Category::furniture: return "furniture";
	case Category::decor: return "path";
	case Category::monster: return "slime";
	case Category::special: return "token";
	case Category::hat: return "hat";
	}
	// A category without a case ends here, and its empty name goes through find_family() like any
	// other.
	return {};
}

static const Recipe* find_family(std::string_view name) {
	// The result points into the family's own table; nothing is copied.
	for (const Family* family: FAMILIES)
		for (const Recipe& recipe: *family)
			if (recipe.family == name) return &recipe;
	return nullptr;
}

const Recipe* ItemModels::find(std::string_view item_id) {
	const Item* item = ITEMS.find(item_id);
	if (!item) return find_family(item_id);  // what nobody owns: a coin in a scene, a melon on its plant
	// Two tries: a vegetable whose family is in no table is searched again as "round". If that
	// fails too, the caller gets null.
	const Recipe* recipe = find_family(item->model.family);
	return recipe ? recipe : find_family(usual_family(item->cat));
}

static void gift(MeshKit& kit, const Look& look) {
	kit.kind = KIND_CLOTH;
	rounded_box(kit, {0, 0.22f, 0}, {0.46f, 0.44f, 0.46f}, look.c, {.edge = 0.2f, .segments = 8, .rings = 6});
	// The ribbons measure 0.475 around a box of 0.46, so they stand out by 0.0075 on each side
	// instead of sharing its faces.
	kit.box({0, 0.225f, 0}, {0.1f, 0.455f, 0.475f}, look.c2);
	kit.box({0, 0.225f, 0}, {0.475f, 0.455f, 0.1f}, look.c2);
	kit.kind = KIND_PLAIN;
	for (const float side: {-1.f, 1.f})
		kit.sphere(
			{0.08f * side, 0.48f, 0.02f}, {0.09f, 0.05f, 0.06f}, look.c2.lightened(0.1f), 7, 4, rolled(0.5f * side));
}
static constexpr Recipe GIFT = {"mystery", gift, {"c8a0d8", "f0d060"}};

static Colour colour(int told, const char* otherwise) {
	// Negative means that the item names no colour, so 0 is a real black. 0xd8b04a splits into
	// 216, 176 and 74, each divided by 255.
	if (told < 0) return otherwise ? Colour(otherwise) : Colour();
	return {float(told >> 16 & 255) / 255, float(told >> 8 & 255) / 255, float(told & 255) / 255};
}

static void draw(MeshKit& kit, const Recipe& recipe, const Item& item, bool placed) {
	const auto& [c, c2, c3] = recipe.colours;
	const uint8_t kind = kit.kind;
	const float sway = kit.sway;
	// The kit may already hold other corners; those from this index on belong to the item.
	const size_t first = kit.corners.size();
	kit.kind = KIND_PLAIN;
	kit.sway = 0;
	recipe.draw(kit, {.id = item.id,
						 .form = item.model.form,
						 .c = colour(item.model.c, c),
						 .c2 = colour(item.model.c2, c2),
						 .c3 = colour(item.model.c3, c3),
						 .k = float(item.model.k),
						 .size = item.size,
						 .placed = placed});
	// Recipes can use KIND_FOLIAGE freely: what they drew with it becomes KIND_PICKED here, while
	// foliage that was in the kit before stays as it was.
	for (size_t i = first; i < kit.corners.size(); ++i)
		if (kit.corners[i].kind == KIND_FOLIAGE) kit.corners[i].kind = KIND_PICKED;
	kit.kind = kind;
	kit.sway = sway;
}

// Stands on the ground, in the middle, and fits into a tile.
static void fit(MeshKit& kit, const Recipe& recipe, float k) {
	const Box box = kit.bounds();
	const vec3 size = box.size(), middle = box.centre(), foot(middle.x, box.low.y, middle.z);
	const float longest = std::max({size.x, size.y, size.z});
	// An empty or tiny mesh stays where it is, which also keeps the divisions below away from
	// zero.
	if (longest < 0.0001f) return;
	const float wanted = recipe.size == Size::tiles ? 0.78f / longest
						 : recipe.size == Size::own ? 1
													: glm::clamp(k, 0.3f, 2.f);
	// The cap wins over k: with a longest side of 0.5 and k = 2, 0.86 / 0.5 = 1.72 is used.
	// Size::tiles ends at 0.78, below the cap.
	const float scale = std::min(wanted, 0.86f / longest);
	// This moves all corners of the kit, not just the item's, so build() needs a kit that holds
	// nothing else.
	for (MeshKit::Corner& corner: kit.corners) corner.position = (corner.position - foot) * scale;
}

void ItemModels::build(MeshKit& kit, std::string_view item_id) {
	const Recipe* known = find(item_id);
	const Recipe& recipe = known ? *known : GIFT;
	draw(kit, recipe, ITEMS[item_id], false);
	fit(kit, recipe, float(ITEMS[item_id].model.k));
}

void ItemModels::build_placed(MeshKit& kit, std::string_view item_id) {
	// No fit() here, since the recipe already draws in tiles around the middle. Without a recipe
	// the kit stays untouched; there is no gift.
	if (const Recipe* recipe = find(item_id)) draw(kit, *recipe, ITEMS[item_id], true);
}

float ItemModels::part_of_picture(std::string_view item_id) {
	const Recipe* recipe = find(item_id);
	if (!recipe || recipe->size != Size::kept) return 1;
	const Item& item = ITEMS[item_id];
	// Starting from the item's own k keeps the ratio at 1 or below for positive k. With k = 1 and
	// a largest relative of 2, the part is 0.5 squared, 0.25.
	double largest = item.model.k;
	for (const Item& other: ITEMS)
		if (other.model.family == item.model.family) largest = std::max(largest, other.model.k);
	return float(std::pow(item.model.k / largest, 2));  // in a slot of its own the true size would tell little
}

static void ready_bubble(MeshKit& kit) {
	const Pose pose(kit, leaned(0.55f));
	const Colour paper = "fbf3dc";
	slab(kit, {0, 0.3f, 0}, oval(16, 0.2f, 0.17f), 0.07f, paper);
	// A rim: 0.015 larger than the paper all round and set behind it.
	slab(kit, {0, 0.3f, -0.036f}, oval(16, 0.215f, 0.185f), 0.02f, "b89a6a");
	// The tail's upper edge lies at 0.17, above the bubble's lowest point at 0.13, so the two
	// overlap without a gap.
	slab(kit, {-0.04f, 0.1f, 0}, {{-0.07f, 0.07f}, {0.03f, 0.07f}, {-0.1f, -0.08f}}, 0.07f, paper);
	kit.kind = KIND_GLOW;
	slab(kit, {0, 0.3f, 0.045f}, star_outline(5, 0.13f, 0.055f), 0.04f, "f2c230");
	kit.kind = KIND_PLAIN;
}

static void smoke(MeshKit& kit) {
	// The fourth number is the radius, which shrinks on the way up while the loop darkens each
	// puff by a further 0.05.
	static constexpr vec4 puffs[] = {
		{0, 0.07f, 0, 0.09f}, {0.06f, 0.2f, -0.01f, 0.07f}, {-0.02f, 0.32f, 0, 0.05f}, {0.04f, 0.41f, 0, 0.032f}};
	for (int i = 0; i < 4; ++i) {
		const float r = puffs[i].w;
		kit.blob(vec3(puffs[i]), {r, 0.85f * r, r}, Colour("f4f1ea").darkened(0.05f * float(i)), 0.12f);
	}
}

bool ItemModels::machine_overlay(MeshKit& kit, std::string_view state) {
	if (state == "ready") ready_bubble(kit);
	else if (state == "working") smoke(kit);
	else return false;
	return true;
}
