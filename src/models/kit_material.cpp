#include "models/kit_material.h"

#include "models/leafage.h"

namespace {
enum Leaves { GONE_AT_NIGHT = -2, GONE_IN_WINTER, NONE, BROAD };  // the same as in crowns.glsl

std::shared_ptr<Material> made(const char* shader, Leaves leaves) {
	static const auto picture = std::make_shared<Texture>(Leafage::paint(), Texture::Use{true, true, true});
	const auto material = std::make_shared<Material>(shader);
	material->set("leafy", float(leaves));
	material->set("leafage", picture);
	return material;
}

std::shared_ptr<Material> see_through(vec2 opening, Leaves leaves, const char* shader = "kit_reveal") {
	const auto material = made(shader, leaves);
	material->set("opening", opening);
	return material;
}
}

const MaterialRef& KitMaterial::shared() {
	static const MaterialRef material = made("kit", NONE);
	return material;
}

const MaterialRef& KitMaterial::trees() {
	static const MaterialRef material = made("kit_tree", BROAD);
	return material;
}

const MaterialRef& KitMaterial::reveal() {
	static const MaterialRef material = see_through({1.75f, 1.1f}, NONE);
	return material;
}

const MaterialRef& KitMaterial::walls() {
	static const MaterialRef material = see_through({1.4f, 0}, BROAD);
	return material;
}

const MaterialRef& KitMaterial::veil() {
	static const MaterialRef material = [] {
		const auto made = see_through({1.4f, 0}, BROAD, "kit_veil");
		made->blend = Blend::over;
		made->nearest = true;
		return made;
	}();
	return material;
}

const MaterialRef& KitMaterial::of(std::string_view id) {
	if (is_tree(id) || id.starts_with("bush_") || id == "berry_bush") return trees();
	static const MaterialRef herbs = made("kit", GONE_IN_WINTER), green = made("kit", BROAD);
	if (id == "maypole" || id == "lantern_string" || id == "prize_pumpkin")
		return green;  // what doesn't grow stands straight
	if (id == "kite" || id == "picnic") {
		static const MaterialRef taken_home = made("kit", GONE_AT_NIGHT);
		return taken_home;
	}
	constexpr std::string_view covered[] = {"fern", "meadow_patch", "grass_tuft", "spread_net", "shell_deco", "wrack",
		"crab_holes", "sandcastle", "foxgloves", "fairy_ring", "washing_line"};
	if (std::find(std::begin(covered), std::end(covered), id) != std::end(covered)) return herbs;
	return shared();
}

bool KitMaterial::is_tree(std::string_view id) {
	if (id.starts_with("prop:")) id.remove_prefix(5);
	return id == "storybook_tree" || id == "canopy" || id.starts_with("tree_") || id.starts_with("fruit_") ||
		   id.starts_with("thicket_") || id == "tapper_on_tree";  // which moves with its tree
}
