#pragma once
// The one door to the models of this floor. Each is made once and then shared, so that equal things are one call.
// Nobody is left without: what has no recipe gets a plain stand-in.
#include "models/building_models.h"
#include "state/map_def.h"

namespace ModelCache {
ModelRef building(std::string_view id, const ModelParams& params = {});
ModelRef prop(std::string_view id, const ModelParams& params = {});
ModelRef prop(const Prop& on_map);     // fitted to its tiles where the model does not know them
ModelRef bare(const ModelRef& prop);   // as it stands in winter: without its leaves, or under snow
ModelRef item(std::string_view id);    // as it lies on the ground or in a hand
ModelRef placed(std::string_view id);  // as it stands on its tile
ModelRef machine_overlay(std::string_view state);
ModelRef crop(std::string_view id, int stage);  // 0 to 4
ModelRef dead_crop();
ModelRef giant_crop(std::string_view id);

const BuildingModels::Info& building_info(std::string_view id, const ModelParams& params = {});
vec3 foot_of(const Building& on_map);  // where the model stands: the middle of its ground
vec3 foot_of(const Prop& on_map);      // or hangs

// Models that others make and share here: a recipe runs only when a version of the model is needed.
ModelRef get(const std::string& key, Model::Recipe recipe, float shown_at = 1);  // stored when it is new
void clear();
}
