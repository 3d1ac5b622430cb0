#pragma once
// What stands about in farmyards and before houses. "foot" is the point of the ground under it.
#include "models/buildings/building_kit.h"
#include "models/cues.h"

namespace BuildingModels {
constexpr float STRAW = Cue::opacity(Cue::BALE);  // hay and straw, of cloth

void bush(MeshKit& kit, vec3 foot, vec3 radii, Colour colour = LEAF, int flowers = 0, double seed = 0);
void pot_plant(MeshKit& kit, vec3 foot, float scale = 1, Colour pot = TERRACOTTA, double seed = 0);
void barrel(MeshKit& kit, vec3 foot, float scale = 1, Colour colour = "a8794f");
void crate(MeshKit& kit, vec3 foot, vec3 size = {0.7f, 0.6f, 0.6f}, Colour colour = "b98d5c", float yaw = 0);
void hay_bale(MeshKit& kit, vec3 foot, float yaw = 0, float scale = 1);
void woodpile(MeshKit& kit, vec3 foot, float scale = 1);
void bench(MeshKit& kit, vec3 foot, float width = 1.6f);
void bucket(MeshKit& kit, vec3 foot);
void sawhorse(MeshKit& kit, vec3 foot);
}
