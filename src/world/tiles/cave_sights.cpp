/*
 * Chooses and builds what stands along a mine wall. The zone of the wall and a few random draws
 * pick a shape, which goes into the piece list together with a light of its colour; litter goes in
 * without light. The shapes are built around the origin with +z toward the viewer, and the wall's
 * foot places them. Both entry points draw from the caller's generator, so the number and order of
 * draws affect whatever is chosen after them.
 */
#include "world/tiles/cave_sights.h"

#include "models/mines/mine_kit.h"

#include <cmath>

using PropModels::crystal, PropModels::rock, PropModels::Crystal;

namespace {
constexpr float FAR = 4, NEAR = 3;  // tiles that their light reaches

void add_lit(PieceList& list, const char* name, Colour colour, void (*shape)(MeshKit&, Colour), const mat4& at,
	float reach = FAR) {
	// The colour is built into the shape, so the name must contain it: the same crystals in two
	// colours need two names. The light is filed under the same key.
	const std::string key = fmt::format("{} {:.3f} {:.3f} {:.3f}", name, colour.r, colour.g, colour.b);
	list.add(
		key, [=](MeshKit& kit) { shape(kit, colour); }, at);
	list.shine(key, colour, reach);
}

// ---- crystals
void grow(MeshKit& kit, Colour colour, std::initializer_list<Crystal> all) {
	// Neighbours differ in tone so that they stand out from each other: the 1st, 3rd and 5th keep
	// the colour, those between are darker.
	int i = 0;
	for (const Crystal& one: all) crystal(kit, one, i++ % 2 ? colour.darkened(0.16f) : colour);
}

void tall_crystals(MeshKit& kit, Colour colour) {
	kit.kind = KIND_GLOW;
	grow(kit, colour,
		{{{0, -0.1f, -0.08f}, {0.1f, 1, 0.22f}, 0.15f, 1.35f}, {{-0.24f, -0.1f, 0}, {-0.42f, 1, 0.3f}, 0.115f, 0.92f},
			{{0.25f, -0.1f, 0}, {0.5f, 1, 0.26f}, 0.11f, 0.8f},
			{{-0.08f, -0.08f, 0.12f}, {-0.2f, 0.8f, 0.8f}, 0.085f, 0.5f},
			{{0.15f, -0.08f, 0.14f}, {0.42f, 0.7f, 0.9f}, 0.07f, 0.42f},
			{{-0.42f, -0.06f, 0.06f}, {-0.9f, 0.7f, 0.5f}, 0.07f, 0.46f}});
}

void wide_crystals(MeshKit& kit, Colour colour) {
	kit.kind = KIND_GLOW;
	grow(kit, colour,
		{{{-0.14f, -0.1f, -0.06f}, {-0.3f, 1, 0.2f}, 0.14f, 1.02f},
			{{0.16f, -0.1f, -0.04f}, {0.28f, 1, 0.35f}, 0.12f, 0.78f},
			{{0.4f, -0.08f, 0.02f}, {0.85f, 0.8f, 0.3f}, 0.09f, 0.58f},
			{{-0.42f, -0.08f, 0.04f}, {-0.8f, 0.9f, 0.4f}, 0.085f, 0.56f},
			{{0.02f, -0.06f, 0.14f}, {0.05f, 0.7f, 0.9f}, 0.075f, 0.4f}});
}

// ---- fungi: brackets one above the other, bright below their rims
void brackets(MeshKit& kit, Colour colour) {
	// x, y and z are the middle of a shelf, w is its radius.
	const vec4 shelves[] = {{-0.16f, 0.32f, 0, 0.27f}, {0.2f, 0.6f, 0, 0.34f}, {-0.12f, 0.95f, -0.03f, 0.25f},
		{0.14f, 1.22f, -0.06f, 0.17f}};
	for (const vec4& one: shelves) {
		const vec3 at(one);
		kit.kind = KIND_PLAIN;
		kit.sphere(at, {one.w, 0.085f, 0.85f * one.w}, colour.darkened(0.42f), 12, 5);
		kit.kind = KIND_GLOW;
		// The ring is squeezed to 0.85 in depth like the shelf above it, and sits slightly lower
		// and further in, so that the glow shows at the underside of the rim.
		kit.torus(at - vec3(0, 0.015f, 0), 0.94f * one.w, 0.028f, colour, 14, 4,
			mat3(vec3(1, 0, 0), vec3(0, 1, 0), vec3(0, 0, 0.85f)));
		for (int i = 0; i < 4; ++i) {
			// From 0.5 to 2.75 radians the sine stays positive, which keeps all four spots on the
			// front half of the shelf.
			const float angle = 0.5f + 0.75f * float(i);
			const vec3 spot(0.6f * one.w * std::cos(angle), 0.066f, 0.5f * one.w * std::sin(angle));
			kit.sphere(at + spot, {0.034f, 0.015f, 0.034f}, colour.lightened(0.3f), 6, 3);
		}
	}
}

// ---- fire
void flame(MeshKit& kit, vec3 at, float size) {
	kit.kind = KIND_GLOW;
	kit.cone(at, 0.085f * size, 0.34f * size, "ff8a2a", 7);
	kit.cone(at + vec3(0.015f, 0.01f, 0.03f) * size, 0.05f * size, 0.22f * size, "ffd870", 6);
}

// The colour is unused and there only to fit add_lit(); the flame has fixed colours of its own.
void torch(MeshKit& kit, Colour) {
	kit.kind = KIND_METAL;
	kit.box({0, 0.72f, 0.02f}, {0.13f, 0.2f, 0.04f}, "4a443c");
	kit.rod({0, 0.7f, 0.03f}, {0, 0.88f, 0.2f}, 0.022f, 0.022f, "4a443c", 5);
	kit.kind = KIND_WOOD;
	kit.rod({0, 0.66f, 0.15f}, {0, 1.02f, 0.24f}, 0.03f, 0.045f, "6e4a2c", 6);
	flame(kit, {0, 1, 0.24f}, 1.25f);
}

// A lantern on a post that somebody has left burning, and his tools.
void miners_lantern(MeshKit& kit, Colour) {
	kit.kind = KIND_WOOD;
	kit.rod({0, -0.05f, 0.06f}, {0.02f, 1.5f, 0.04f}, 0.055f, 0.045f, "7a5432", 6);
	kit.rod({-0.04f, 1.36f, 0.05f}, {0.36f, 1.46f, 0.16f}, 0.032f, 0.028f, "7a5432", 5);
	kit.rod({-0.34f, 0, 0.26f}, {-0.16f, 0.82f, 0.08f}, 0.022f, 0.022f, "a5794a", 5);
	kit.kind = KIND_METAL;
	kit.rod({-0.36f, 0.72f, 0.16f}, {0.06f, 0.84f, 0.06f}, 0.02f, 0.03f, "8a8c90", 5);
	// From here on the parts hang on one axis, x 0.34 and z 0.16, and meet in height: the base
	// ends at 0.97, where the glass begins, and the glass ends at 1.22, where the hood begins.
	// Move them together.
	kit.rod({0.34f, 1.44f, 0.16f}, {0.34f, 1.3f, 0.16f}, 0.01f, 0.01f, "3a3430", 4);
	kit.cone({0.34f, 1.22f, 0.16f}, 0.1f, 0.1f, "3a3430", 8);
	kit.cylinder({0.34f, 0.94f, 0.16f}, 0.085f, 0.085f, 0.03f, "3a3430", 8);
	kit.kind = KIND_GLOW;
	kit.cylinder({0.34f, 0.97f, 0.16f}, 0.068f, 0.068f, 0.25f, "ffc860", 8);
}

// ---- stone and bones
void obsidian(MeshKit& kit, Colour colour) {
	kit.kind = KIND_GLASS;
	// The large crystals are dark in any colour; only the small ones in front glow in the colour
	// of the wall.
	grow(kit, "2c2430",
		{{{0, -0.1f, -0.06f}, {0.14f, 1, 0.2f}, 0.16f, 1.2f}, {{-0.27f, -0.1f, 0.02f}, {-0.5f, 1, 0.3f}, 0.11f, 0.74f},
			{{0.27f, -0.1f, 0.02f}, {0.6f, 1, 0.3f}, 0.1f, 0.66f}});
	kit.kind = KIND_GLOW;
	grow(kit, colour,
		{{{0.1f, -0.08f, 0.14f}, {0.2f, 0.9f, 0.7f}, 0.07f, 0.44f},
			{{-0.14f, -0.08f, 0.16f}, {-0.5f, 0.8f, 0.8f}, 0.06f, 0.36f},
			{{0.4f, -0.08f, 0.1f}, {0.9f, 0.6f, 0.5f}, 0.05f, 0.3f}});
}

void spires(MeshKit& kit) {
	// A fixed seed builds the same spires each time, as one name stands for them all.
	Rng rng(31);
	kit.kind = KIND_STONE;
	// Here y is the height and w the width; the foot of each is always at -0.02.
	for (const vec4& one:
		{vec4(-0.02f, 0.72f, -0.05f, 0.15f), {0.2f, 0.42f, 0.03f, 0.11f}, {-0.22f, 0.3f, 0.06f, 0.1f}})
		rock(kit, {one.x, -0.02f, one.z}, {one.w, one.y, one.w}, {}, rng, 6, 0.1f, PropModels::ROCK_SPIRE);
}

void bones(MeshKit& kit) {
	constexpr Colour bone("d8ceb4");
	kit.kind = KIND_PLAIN;
	kit.sphere({-0.1f, 0.09f, 0.04f}, {0.105f, 0.095f, 0.12f}, bone, 10, 6);
	kit.box({-0.1f, 0.035f, 0.13f}, {0.1f, 0.06f, 0.07f}, bone.darkened(0.06f));
	for (const float side: {-0.045f, 0.045f}) kit.sphere({-0.1f + side, 0.095f, 0.145f}, 0.028f, "2a2420", 6, 4);
	for (int i = 0; i < 4; ++i) {  // ribs
		// The ribs get lower toward the far end, from 0.17 to 0.11, and each bends over at its top
		// and comes down in front to 0.8 of that height.
		const float x = 0.1f + 0.075f * float(i), high = 0.17f - 0.02f * float(i);
		kit.rod({x, 0, -0.09f}, {x + 0.02f, high, -0.03f}, 0.014f, 0.013f, bone, 4);
		kit.rod({x + 0.02f, high, -0.03f}, {x, 0.8f * high, 0.08f}, 0.013f, 0.009f, bone, 4);
	}
	kit.rod({0, 0.02f, 0.24f}, {0.24f, 0.02f, 0.2f}, 0.018f, 0.018f, bone.darkened(0.1f), 5);
}
}

void add_cave_sight(PieceList& list, const CaveWall& wall, Rng& rng) {
	// Yaw, size and the kind of crystal are drawn before the zone is looked at, even where they go
	// unused. Drawing them later or in another order would change what the following walls get.
	const float yaw = float(rng.real(-0.25, 0.25)), size = float(rng.real(0.85, 1.2));
	const mat4 at = placed(wall.foot, yaw, size);
	const bool other = rng.chance(0.5);
	const auto crystals = other ? wide_crystals : tall_crystals;
	const char* const name = other ? "wide crystals" : "tall crystals";
	if (wall.zone == "fungal") {  // they follow the rock, or the upper ones would hang in the air
		mat4 along(1);
		// Shifts z by lean for each unit of height. Turning and scaling come first, so the height
		// counts as placed: with a lean of -0.2 and a size of 1.2, the shelf at 1.22 moves back by
		// about 0.29.
		along[1].z = wall.lean;
		return add_lit(list, "brackets", wall.light, brackets, placed(wall.foot) * along * placed({}, yaw, size));
	}
	if (wall.zone == "ruins") return add_lit(list, "torch", "ff9a4a", torch, placed(wall.foot), FAR);
	if (wall.zone == "lava") return add_lit(list, "obsidian", wall.light, obsidian, at, NEAR);
	// Only an earth wall makes this fourth draw; when it fails, the wall gets crystals like any
	// zone not named above.
	if (wall.zone == "earth" && rng.chance(0.45))
		return add_lit(list, "miner's lantern", "ffb060", miners_lantern, placed(wall.foot, yaw), FAR);
	add_lit(list, name, wall.light, crystals, at);
}

void add_cave_litter(PieceList& list, const CaveWall& wall, float yaw, Rng& rng) {
	const float size = float(rng.real(0.75, 1.25));
	// Bones may lie in any zone and ignore the drawn size. Otherwise spires appear, except in
	// ruins, which then stay bare. The stone colour goes to the list, not into the shape, so the
	// name needs no colour.
	if (rng.chance(0.22)) list.add("bones", bones, placed(wall.foot, yaw, 0.9f));
	else if (wall.zone != "ruins") list.add("spires", spires, placed(wall.foot, yaw, size), wall.stone);
}
