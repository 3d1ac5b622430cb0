#pragma once
// Trees, plants, rocks and furniture. Families as in building_models.h, but each recipe also gets a source of chance
// that depends on the id and on params.seed: the same prop always comes out the same. prop_kit.h has what they share.
#include "base/rng.h"
#include "data/model_params.h"
#include "engine/mesh_kit.h"

namespace PropModels {
struct Info {
	int w = 1, d = 1;  // tiles
	bool solid = true;
	float height = 0.5f;
	bool any_w = false, any_d = false;  // params.w and params.d choose another size
};
struct Recipe {
	std::string_view id;
	void (*draw)(MeshKit&, const ModelParams&, Rng&);
	Info info = {};
};
using Family = std::span<const Recipe>;

std::vector<std::string_view> ids();
const Recipe* find(std::string_view id);  // null: nobody draws it
Info info(std::string_view id, const ModelParams& params = {});
void build(MeshKit& kit, std::string_view id, const ModelParams& params = {});

// For the tables of props: recipes that take no parameters, with chance or without.
template <void (*recipe)(MeshKit&, Rng&)> void by_chance(MeshKit& kit, const ModelParams&, Rng& rng) {
	recipe(kit, rng);
}
template <void (*recipe)(MeshKit&)> void always_same(MeshKit& kit, const ModelParams&, Rng&) { recipe(kit); }
}
