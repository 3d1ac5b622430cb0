/*
 * Hands out the few materials that solid things are drawn with. Each is made when first asked for
 * and then kept, so equal things hold the same one and can share a call. The see-through ones
 * differ in opening, shader or blending, but use one painted picture of leaves.
 */
#include "world/kit_material.h"

#include "world/leafage.h"

const MaterialRef& KitMaterial::shared() {
	static const MaterialRef material = std::make_shared<Material>("kit");
	return material;
}

static const TextureRef& leafage() {
	static const TextureRef picture =
		std::make_shared<Texture>(Leafage::paint(), Texture::Use{.smooth = true, .repeat = true, .smaller_versions = true});
	return picture;
}

static std::shared_ptr<Material> see_through(vec2 opening, const char* shader = "kit_reveal") {
	const auto made = std::make_shared<Material>(shader);
	made->set("opening", opening);
	made->set("leafage", leafage());
	return made;
}

const MaterialRef& KitMaterial::reveal() {
	static const MaterialRef material = see_through({1.75f, 1.1f});
	return material;
}

const MaterialRef& KitMaterial::walls() {
	static const MaterialRef material = see_through({1.4f, 0});
	return material;
}

const MaterialRef& KitMaterial::veil() {
	static const MaterialRef material = [] {
		const auto made = see_through({1.4f, 0}, "kit_veil");
		made->blend = Blend::over, made->nearest = true;
		return made;
	}();
	return material;
}

bool KitMaterial::is_tree(std::string_view id) {
	// Shortens only its own view of the name. "prop:tree_oak" and "tree_oak" both count, a bare
	// "tree" does not.
	if (id.starts_with("prop:")) id.remove_prefix(5);
	return id == "storybook_tree" || id == "canopy" || id.starts_with("tree_") || id.starts_with("fruit_tree_") ||
		   id.starts_with("thicket_");
}
