#pragma once
// What the recipes of trees, plants, rocks and furniture share. All draw into the kit's transform, in its current kind
// and sway where they don't say otherwise. Draws are spent in the same order at every exactness.
#include "models/cues.h"
#include "models/prop_models.h"

#include <array>

namespace PropModels {
inline float draw(Rng& rng, double low, double high) { return float(rng.real(low, high)); }
inline float any_angle(Rng& rng) { return float(rng.real()) * 2 * PI; }
inline vec3 out_at(float yaw) { return {std::sin(yaw), 0, std::cos(yaw)}; }  // on the ground; yaw 0 is the front

void mat(MeshKit& kit, Surface kind, float sway = 0);
Colour hex(std::string_view told, Colour otherwise);  // of a parameter: blanks around it are fine
Colour vary(Colour colour, Rng& rng, float amount);   // a little lighter or darker; takes one draw
mat3 basis_up(vec3 up);                               // whose second axis points there

// Flat pieces, seen from one side only.
void tri_facing(MeshKit& kit, vec3 a, vec3 b, vec3 c, Colour colour, vec3 want);
void tri_out(MeshKit& kit, vec3 a, vec3 b, vec3 c, Colour colour, vec3 inside);
void poly(MeshKit& kit, std::span<const vec3> points, Colour colour, vec3 inside);  // convex, faces away from inside

// Bodies. An outline is convex; it is drawn out from depth z0 to z1.
void slab(MeshKit& kit, std::span<const vec2> outline, float z0, float z1, Colour colour, vec3 origin = vec3(0),
	const mat3& basis = mat3(1));
void bevel_box(MeshKit& kit, vec3 centre, vec3 size, float bevel, Colour colour, const mat3& basis = mat3(1));
// Turned on a lathe. The profile, points of (radius, height), runs outward below, up outside and inward on top.
void lathe(
	MeshKit& kit, vec3 base, std::span<const vec2> profile, Colour colour, int sides = 10, const mat3& basis = mat3(1));

// Rocks: rings of jittered points, (part of the radius, part of the height), lowest first; open below.
using RockProfile = std::array<vec2, 4>;
constexpr RockProfile ROCK_ROUND = {{{0.86f, -0.06f}, {1, 0.3f}, {0.84f, 0.66f}, {0.5f, 0.9f}}};
constexpr RockProfile ROCK_POINTY = {{{0.9f, -0.05f}, {0.95f, 0.22f}, {0.68f, 0.52f}, {0.38f, 0.78f}}};
constexpr RockProfile ROCK_FLAT = {{{0.92f, -0.08f}, {1, 0.32f}, {0.88f, 0.7f}, {0.52f, 0.93f}}};
constexpr RockProfile ROCK_BLOCK = {{{0.97f, -0.04f}, {1, 0.36f}, {0.95f, 0.72f}, {0.72f, 0.93f}}};
constexpr RockProfile ROCK_SPIRE = {{{1, -0.04f}, {0.72f, 0.22f}, {0.46f, 0.5f}, {0.24f, 0.78f}}};
struct RockFace {
	vec3 centre, normal;
};
std::vector<RockFace> rock(MeshKit& kit, vec3 centre, vec3 radii, Colour colour, Rng& rng, int segments = 7,
	float jitter = 0.12f, const RockProfile& profile = ROCK_ROUND);
// Where ore, crystals and runes sit: up to `count` faces that look to the front or up.
std::vector<RockFace> front_faces(const std::vector<RockFace>& faces, size_t count, Rng& rng);

// Leaves. leaf_out lies outward from its base, folded along the middle; a negative droop turns its tip up.
void leaf_out(MeshKit& kit, vec3 base, float yaw, float length, float width, float lift, float droop, Colour colour);
void blade(MeshKit& kit, vec3 root, float yaw, float height, float width, float lean, Colour colour);
void crown_leaf(MeshKit& kit, vec3 at, const mat3& basis, float width, float length, Colour colour);
void mound(MeshKit& kit, float radius, float height, Colour colour = "7a573a");  // at the foot of a young plant

// A ball of oval leaves, in the current kind. They overlap like shingles, tips outward; what would lie inside one of
// the others is left out.
struct LeafBall {
	vec3 centre, radii;
	Colour colour;
	int leaves;      // over the whole ball
	float size = 1;  // of each leaf, 1: a sixth of the radius wide
	float from = 0;  // where the first is, an angle
	float sway = 0.35f;
	int tufts = 0;  // which simpler versions show instead, see below
};
void leaf_cover(MeshKit& kit, const LeafBall& ball, std::span<const LeafBall> others = {});

// Whose leaves they are, told by their opacity: tree_number() in crowns.glsl gives each its green, its autumn and its
// blossoms. Fruit trees and birches never blossom as wild trees do.
constexpr float WILD = Cue::leaves(Cue::WILD), BEARING = Cue::leaves(Cue::BEARING);
constexpr float OF_OAK = Cue::leaves(Cue::OF_OAK), OF_MAPLE = Cue::leaves(Cue::OF_MAPLE);

// Leaves that always face the viewer (unfold() in crowns.glsl), so that a crown ends in them and not in a line. Only trees
// and bushes may have them; `size` is half a tuft's width, from 0.15 to 0.7 tiles.
void tuft(MeshKit& kit, vec3 at, vec3 out, float size, Colour colour);
// Petals on the ground below a tree with such leaves, seen while it blossoms.
void petals(MeshKit& kit, float reach, float leaves = WILD);

// Makes one body of all that was drawn since `start`: light on top, deep below and inside, so that one tells a crown from
// the next. The radii are those of the whole.
void one_crown(MeshKit& kit, int start, vec3 centre, vec3 radii);

// Crowns and bushes are made of puffs; those that one sees carry leaves.
void puff(MeshKit& kit, vec3 centre, vec3 radii, Colour colour, float sway, float yaw = 0, int segments = 9,
	int rings = 5, Surface kind = KIND_FOLIAGE);
void leafy_puff(
	MeshKit& kit, vec3 centre, vec3 radii, Colour colour, float sway, float yaw, int segments = 9, int rings = 5);
struct Puff {
	vec3 pos;
	float r;
	vec3 dir;  // from the middle of the crown
	Colour col;
	float sway, yaw;
};
using Greens = std::array<Colour, 3>;  // darkest first
struct CrownPlan {
	vec3 centre, radii;
	int count;
	vec2 puff_radius;  // smallest and largest
	Greens greens;
	float sway_max, min_y;   // lower ones are left out
	bool skip_front = true;  // and those that would hide the trunk
};
std::vector<Puff> crown_layout(const CrownPlan& plan, Rng& rng);
void emit_puffs(MeshKit& kit, const std::vector<Puff>& puffs, int segments = 9, int rings = 6);
}
