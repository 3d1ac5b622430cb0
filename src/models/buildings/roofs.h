#pragma once
// Roofs, and the walls that close them. "c" is the middle of the plan at the height of the wall tops; width w runs
// along x, depth d along z. Snow settles on all that are whole roofs.
#include "models/buildings/building_kit.h"

namespace BuildingModels {
// Curved tiles (rural_pieces.h), ridge along x or z. Warm colours come out as the tile grey of the country. Without the
// boards under its eaves it sits well on another roof.
void roof_x(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour);
void roof_z(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour, bool boards = true);
// The walls under their ends.
void gable_walls_x(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour, Surface kind = KIND_PLASTER);
void gable_walls_z(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour, Surface kind = KIND_PLASTER);

struct HipRoof {
	float overhang = 0.3f;
	int courses = 0;     // 0: by the rise
	float tile = 0.55f;  // length of a shingle, 0: whole courses
};
void roof_hip(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour, const HipRoof& = {});

struct GambrelRoof {
	float over_sides = 0.3f, over_ends = 0.3f;
	float tile = 0.55f;
	Colour trim = TRIM;  // of the boards along the front gable
};
// A barn's, ridge along z: "lower" high up to the knee, "upper" from there to the ridge. Leaves the gables open.
void roof_gambrel(
	MeshKit& kit, vec3 c, float w, float d, float lower, float upper, Colour colour, const GambrelRoof& = {});
std::array<vec2, 5> gambrel_outline(float half_width, float eave, float lower, float upper);  // for poly()

// Shingles between two level edges, given by their middles. They run along "axis" and may differ in length. They are of
// the kind set before; of wood or metal they are so smooth that no snow stays.
struct RoofPlane {
	vec3 top, bottom, axis;
	float top_length, bottom_length;
	int courses = 6;
	float tile = 0.55f;
	double seed = 0;
};
void roof_plane(MeshKit& kit, const RoofPlane& plane, Colour colour);
constexpr float BANKED = Cue::opacity(Cue::BANKED), WHITENED = Cue::opacity(Cue::WHITENED);
// The tiles on a ridge, in the current kind, under such a bank.
void ridge_cap(MeshKit& kit, vec3 from, vec3 to, float radius, Colour colour, int sides);
}
