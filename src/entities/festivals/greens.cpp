#include "entities/festivals/greens.h"

#include "engine/drawing/shapes.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "models/outdoors/star_tree.h"

#include <cmath>

void hang_greens(Object& onto, const MapDef& village) {
	static const ModelRef wreath = std::make_shared<Model>(BuildingModels::fir_wreath),
						  garland = std::make_shared<Model>(BuildingModels::fir_garland);
	for (const Building& house: village.buildings) {
		const BuildingModels::Info& info = ModelCache::building_info(house.id, house.params);
		if (info.door < 0 || house.id.ends_with("_ruin")) continue;
		const vec3 foot = ModelCache::foot_of(house);
		for (const MeshKit::Mark& mark: info.marks)
			if (mark.name == "door") {
				Shape& hung = onto.add<Shape>("wreath", wreath, KitMaterial::shared(), false);
				hung.position = foot + mark.point;
				hung.scale = vec3(1.4f);
			}
		const std::optional<MeshKit::Mark>& sign = info.name_board ? info.name_board : info.sign;
		if (!sign || std::abs(sign->turn[2].x) > 0.1f) continue;  // one that hangs across the street
		const int bows = std::max(1, int(std::lround(sign->size.x)));
		const float wide = sign->size.x / float(bows);
		for (int i = 0; i < bows; ++i) {
			Shape& bow = onto.add<Shape>("garland", garland, KitMaterial::shared(), false);
			bow.position =
				foot + sign->point + vec3(wide * (float(i) + 0.5f) - sign->size.x / 2, -sign->size.y / 2 - 0.06f, 0);
			bow.scale = vec3(wide, 1.35f, 1.35f);
		}
	}
}
