#pragma once
// Trees, plants, rocks and furniture. Families as in building_models.h, but each recipe also gets a source of chance
// that depends on the id and on params.seed: the same prop always comes out the same. prop_kit.h has what they share.
//
// A prop's row tells all that others want to know of it, so a new one needs no second place:
//
//	{"fire_ring", always_same<fire_ring>, {.height = 0.22f, .foot_shade = true, .light = {2.6f, 0.7f, 1}}},
#include "base/rng.h"
#include "data/model_params.h"
#include "engine/drawing/mesh_kit.h"

namespace PropModels {
struct Light {  // radius, strength and flicker as in floor_light.h; no radius: it gives none
	float radius = 0, strength = 0.7f, flicker = 0;
	vec3 flame{0};
	float halo = 0;            // how far the air of a room shines around the flame
	float fire = 0;            // the size of open flames, which stand below it (world/effects/flames.h)
	Colour colour = "ffb060";  // seen in the mines only
};
struct Snow {             // lies on it in winter as one cushion: see snow_quilt.h
	float thick = 0;      // tiles; 0: the shader's breath will do
	float from = 0.06f;   // from how high up it lies in one piece; what is lower lies below the snow on the ground
	float steep = 0.73f;  // where it slides off: how far up a normal points there
};
enum class Bulk { none, small, large };  // people step onto it, animals go around: at both ends of a large one
enum class Seen { always, until_winter, on_fair_days, in_winter };  // on fair days: taken home at night and in the rain

struct Info {
	int w = 1, d = 1;  // tiles
	float height = 0.5f;
	bool any_w = false, any_d = false;  // params.w and params.d choose another size
	bool flat = false;                  // throws no shadow
	bool foot_shade = false;            // has soft shade around its foot, where it lies about
	bool ripples = false;               // in water, rings go out from it
	Bulk bulk = Bulk::none;
	float top = 0;      // how high up things can be put down on it; 0: it carries nothing
	bool rich = false;  // a rock that breaks with a jolt
	float tree = 0;     // how tall a tree it is or hangs on, by which it bows in the wind; 0: neither
	bool bush = false;  // its leaves are drawn as those of trees, and one sees the player behind them
	bool sheds_leaves = false;
	bool ripens = false;  // bears fruit from fall on; in spring and summer params.kind is "green"
	Seen seen = Seen::always;
	Snow snow = {};
	Light light = {};
};
struct Recipe {
	std::string_view id;
	void (*draw)(MeshKit&, const ModelParams&, Rng&);
	Info info = {};
};
using Family = std::span<const Recipe>;

std::vector<std::string_view> ids();
const Recipe* find(std::string_view id);                         // null: nobody draws it
Info info(std::string_view id, const ModelParams& params = {});  // of an unknown tree: that of its stand-in
void build(MeshKit& kit, std::string_view id, const ModelParams& params = {});

// For the tables of props: recipes that take no parameters, with chance or without.
template <void (*recipe)(MeshKit&, Rng&)> void by_chance(MeshKit& kit, const ModelParams&, Rng& rng) {
	recipe(kit, rng);
}
template <void (*recipe)(MeshKit&)> void always_same(MeshKit& kit, const ModelParams&, Rng&) { recipe(kit); }
}
