// A map's buildings, with their signs, lamps, fires and smoke.
#include "data/l10n.h"
#include "engine/text/sign.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/effects/flames.h"
#include "world/effects/smoke.h"
#include "world/effects/spray.h"
#include "world/map_view.h"

#include <cmath>

// On the board, as large as fits; without one, floating before the house.
static std::unique_ptr<Object> name_sign(
	const std::string& text, const std::optional<MeshKit::Mark>& board, int depth) {
	Ink ink{board ? board->ink : "fff4d8", "2b1a12", 1.5f};
	if (ink.colour.g < 0.45f) ink.outline = "e3bd72";  // dark letters have a golden rim
	auto sign = std::make_unique<TextSign>("sign", L::k(text), TextStyle{.size = 44, .font = {Weight::painted}}, ink);
	sign->lit = true;
	sign->by_hand = true;
	sign->position = vec3(0, 2.4f, float(depth) / 2 + 0.09f);
	if (!board) return sign;
	const vec3 along = glm::normalize(board->turn[0]), ahead = board->turn[2];
	sign->position = board->point + 0.02f * glm::normalize(ahead);
	sign->rotation = {0, std::atan2(ahead.x, ahead.z), std::asin(along.y)};
	sign->board = board->size;
	return sign;
}

// What a building tells kit_reveal.glsl, so that it makes way as a whole for whoever walks behind it: half its width, how
// far behind its middle it ends, and how high its eaves reach over the land there, as the camera sees it, which looks down
// by 44 degrees. Without a roof, what is small or thin hides nobody, and stays whole: its width is 0.
static vec4 hides(const BuildingModels::Info& info) {
	constexpr float STEEP = 0.966f;
	if (info.size.col * info.size.row <= 2 && info.roofs.empty()) return {0, 0, 0, 1};
	float over = 0;
	for (const MeshKit::Mark& roof: info.roofs)
		over = std::max(over, roof.point.y + STEEP * (roof.size.y / 2 - roof.point.z));
	return over > 0 ? vec4(vec2(info.size.col, info.size.row) / 2.f, over, 1) : NO_TINT;
}

void MapView::add_building(const Building& building) {
	const vec3 middle = ModelCache::foot_of(building);
	const BuildingModels::Info& info = ModelCache::building_info(building.id, building.params);
	Shape& house = add<Shape>(building.id, ModelCache::building(building.id, building.params),
		info.slim ? KitMaterial::garlands() : KitMaterial::walls());
	house.position = middle;
	if (!info.slim) house.own = hides(info);
	if (!info.slim && house.own.x > 0)
		house.add<Shape>("veil", house.model, KitMaterial::veil(), false).own = house.own;
	for (const vec3 lamp: info.lights) {
		const vec3 at = middle + lamp;
		if (lamp.y > 2.4f) lights.push_back({{at.x, 0.03f, at.z}, 3, 1});
		else
			lights.push_back({.at = {at.x, 0.03f, at.z + (info.on_deck ? 1.35f : 0.55f)},
				.radius = 1.7f,
				.strength = info.on_deck ? 0.45f : 0.6f,
				.window = true});
	}
	for (const MeshKit::Mark& mark: info.marks)
		if (mark.name == "smoke") house.adopt(chimney_smoke(mark.point));
		else if (mark.name == "spray") house.adopt(fountain_spray(mark.point));
		else if (mark.name == "fire") {
			static_cast<Copies&>(house.adopt(flames())).set({flames_at(mark.point, mark.size.x)});
			lights.push_back({{middle.x + mark.point.x, 0.03f, middle.z + mark.point.z}, 3 * mark.size.x, 1.2f, 1});
		}
	// On a signpost the two stand on an arm each.
	const auto arm = std::find_if(
		info.marks.begin(), info.marks.end(), [](const MeshKit::Mark& mark) { return mark.name == "other arm"; });
	const bool two = arm != info.marks.end() && !building.sign.empty();
	if (two) house.adopt(name_sign(building.sign, *arm, building.h));
	const std::string& text = building.sign.empty() || two ? building.params.text : building.sign;
	if (!text.empty()) house.adopt(name_sign(text, info.name_board ? info.name_board : info.sign, building.h));
}

void MapView::put_up(const Building& building) {
	add_building(building);
	make_room(building);
	later.push_back(building);
	lamps_changed = true;
}
