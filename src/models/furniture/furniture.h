#pragma once
// What the recipes of furniture share. Fronts face +z; what stands at the back wall has its back at z -0.45 to -0.5, what
// hangs there touches z -0.5: the middle of its tile is half a tile in front of the wall.
#include "models/cues.h"
#include "models/prop_kit.h"

#include <cmath>

namespace PropModels {
extern const Family LIVING_ROOM, HEARTHS, KITCHEN, WALLS, SHOPS, HOBBIES, WORKSHOP, PLAQUES, LEISURE, STORAGE;

constexpr Colour OAK_WOOD = "b8864f", DARK_WOOD = "7a5236", WALNUT = "6a4330";
constexpr Colour IRON = "4b4f55", BRASS = "c9a24a", LINEN = "f3ecdc", SOIL_DARK = "5e4330";
// Of panes in rooms: they are as bright as it is outside, while lamps shine at night (is_pane in matter.glsl).
constexpr Colour DAYLIGHT = Colour("cfe6ef").faded(Cue::opacity(Cue::DAYLIGHT));
constexpr Colour OUTLOOK = DAYLIGHT.faded(Cue::opacity(Cue::OUTLOOK));  // the same, and through it one sees the land
constexpr Greens PLANT_GREENS = {{"3f7a3e", "4b8a47", "5a9a52"}};
constexpr Colour BOOK_COLORS[] = {
	"b8443a", "3f6f9a", "d9a441", "5f8a4a", "8a5a8a", "e0d0b0", "6b4a3a", "c96b3c", "4a6b8a"};

// Turns what is drawn upright toward the front, or toward +x.
inline const mat3 FACE_Z = {{1, 0, 0}, {0, 0, 1}, {0, -1, 0}}, ALONG_X = {{0, -1, 0}, {1, 0, 0}, {0, 0, 1}};

inline vec3 around(float angle) { return {std::cos(angle), 0, std::sin(angle)}; }
inline vec3 around(int i, int count, float start = 0) { return around(start + 2 * PI * float(i) / float(count)); }

// Four equal boxes, at x and z on either side of the middle.
void four(MeshKit& kit, vec3 middle, vec2 away, vec3 size, Colour colour);
// A round piece that stands out toward the viewer, with its back at this place.
inline void knob(MeshKit& kit, vec3 back, float radius, float length, Colour colour, int sides = 8) {
	kit.cylinder(back, radius, radius, length, colour, sides, true, FACE_Z);
}

// Pictures are laid on as flat shapes that face the front, each a little before the one that it covers.
using Outline = std::vector<vec2>;
void flat(MeshKit& kit, const Outline& points, vec3 origin, Colour colour);  // all seen from the first
void flat_disc(MeshKit& kit, vec3 centre, vec2 radii, Colour colour, int sides = 12);
Outline arch_outline(float half_width, float y0, float y1, float rise, int steps = 8);  // from y0 straight up to y1
inline void arch(MeshKit& kit, const Outline& outline, float z0, float z1, Colour colour) {
	slab(kit, outline, z0, z1, colour);
}
inline void turn(MeshKit& kit, vec3 foot, const Outline& profile, Colour colour, int sides = 10) {
	lathe(kit, foot, profile, colour, sides);
}

float pot(MeshKit& kit, float radius, float height, Colour colour);  // on the origin; answers how high its soil lies
// A small plant for sills and shelves, with four leaves.
struct SmallPlant {
	float radius = 0.05f, yaw = 0.4f, length = 0.12f, lift = 0.08f, droop = 0.05f;
};
void small_plant(MeshKit& kit, vec3 foot, const SmallPlant& look);

// Of cellars and mines. The yards' own are others.
void barrel(MeshKit& kit, float radius, float height, Colour wood, Colour hoop);  // on the origin
void crate(MeshKit& kit, float size, Colour plank, Colour frame);
}
