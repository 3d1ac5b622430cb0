#include "world/kit_material.h"

const MaterialRef& KitMaterial::shared() {
	static const MaterialRef material = std::make_shared<Material>("kit");
	return material;
}

static MaterialRef see_through(vec2 opening) {
	const auto made = std::make_shared<Material>("kit_reveal");
	made->set("opening", opening);
	return made;
}

const MaterialRef& KitMaterial::reveal() {
	static const MaterialRef material = see_through({2.1f, 1.2f});
	return material;
}

const MaterialRef& KitMaterial::walls() {
	static const MaterialRef material = see_through({1.4f, 0});
	return material;
}

bool KitMaterial::is_tree(std::string_view id) {
	if (id.starts_with("prop:")) id.remove_prefix(5);
	return id == "storybook_tree" || id == "canopy" || id.starts_with("tree_") || id.starts_with("fruit_tree_");
}
