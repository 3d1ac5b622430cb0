#pragma once
// The small things that make a room somebody's. What lies stands on its origin; what hangs touches the wall at z 0 and has
// its middle there, or its upper end where it dangles. Furniture and items go by their own ids, in these sizes:
// furniture as told, items half as large as in a hand.
#include "base/rng.h"
#include "models/prop_models.h"

namespace Things {
using PropModels::Light;
struct Recipe {
	std::string_view id;
	void (*draw)(MeshKit&, Rng&);
	Light light = {};
};
using Family = std::span<const Recipe>;
extern const Family ON_TABLES, ON_WALLS, BY_THE_HEARTH, TOOLS;

bool draw(MeshKit& kit, std::string_view id, Rng& rng);  // false: nobody knows it
Light light(std::string_view id);

// What the recipes share.
void item(MeshKit& kit, std::string_view id, vec3 at, float size = 0.5f, float yaw = 0);
}
