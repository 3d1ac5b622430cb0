#pragma once
// What people and their clothes are made of, for pelt.glsl. Weaves (wardrobe.h) and the pelts of creatures are told likewise.
//
//   const int start = kit.vertex_count();
//   kit.sphere(...);
//   make_of(kit, start, Stuff::leather);
#include "engine/drawing/mesh_kit.h"
#include "models/cues.h"

enum class Stuff : uint8_t {
	drop = Cue::DROP,
	face = Cue::FACE,
	skin = Cue::SKIN,
	hair = Cue::HAIR,
	straw = Cue::STRAW,
	denim = Cue::DENIM,
	leather = Cue::LEATHER,
	wool = Cue::WOOLLEN,
	cotton = Cue::COTTON,
};

void make_of(MeshKit&, int start, Stuff);  // all corners from there on

enum class Joint : uint8_t;
// A body keeps light off itself: it is darker below the chin, under the arms and between the legs. For the finished piece
// that moves with this joint.
void shade_hollows(MeshKit&, Joint);

// The wind moves all corners from `start` on that lie below `from`, by `amount` at `to`.
void let_blow(MeshKit&, int start, float from, float to, float amount);

// Rain gathers along a brim and falls from it. Seen in the rain only.
void hang_drops(MeshKit&, vec3 middle, vec2 radii);
