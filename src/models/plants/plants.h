#pragma once
// What grows on the land. Some of it others use again: ferns in pots, mushrooms in caves.
#include "models/cues.h"
#include "models/prop_kit.h"

namespace PropModels {
extern const Family PLANTS, MEADOW, MUSHROOMS;

void fern(MeshKit& kit, Rng& rng, Surface kind, const Greens& greens);

struct Mushroom {
	float height = 0.3f, radius = 0.13f;  // of the cap
	Colour cap, stem = "efe4cc", spot = "f6efe2";
	Surface spot_kind = KIND_PLAIN;
};
void mushroom(MeshKit& kit, vec3 foot, const Mushroom& look);

// By how much they sway the shader knows what winter does to them (kit.glsl): nothing is seen of what
// lies flat on the ground, and of the grass that sways most only tips look out of the snow.
constexpr float LIES_FLAT = Cue::sway(Cue::LIES_FLAT), BURIED = Cue::sway(Cue::BURIED);

// Moss creeps over the top of all bark drawn since then.
constexpr float MOSSY = Cue::opacity(Cue::MOSSY);
void mossy_bark(MeshKit& kit, size_t first);

// What grows wild for whoever comes by, as it stands in the earth; null: it only lies there.
Model::Recipe wild_plant(std::string_view item_id, bool in_snow = false);
}
