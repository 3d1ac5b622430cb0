#include "models/kit_material.h"

#include "models/leafage.h"
#include "models/prop_models.h"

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

const MaterialRef& KitMaterial::garlands() {
	static const MaterialRef material = see_through({0, 0}, BROAD);
	return material;
}

const MaterialRef& KitMaterial::of(std::string_view id) {
	const PropModels::Info info = PropModels::info(id);
	if (info.tree > 0 || info.bush) return trees();
	static const MaterialRef until_winter = made("kit", GONE_IN_WINTER), by_day = made("kit", GONE_AT_NIGHT);
	if (info.seen == PropModels::Seen::until_winter) return until_winter;
	return info.seen == PropModels::Seen::on_fair_days ? by_day : shared();
}
