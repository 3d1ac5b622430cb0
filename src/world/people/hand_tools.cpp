/*
 * Models what a hand holds and keeps each model for reuse, by item id and level. HandTools::mesh
 * looks a model up or makes it with draw_tool, which picks the shape by the item's tool. The fist
 * is at the origin and long tools reach toward +z. For a rod, level is no quality but tells
 * whether a fish pulls: bent swaps between the two models and rod_tip tells where the line leaves
 * them. pose_for chooses the matching grip on its own, without a model.
 */
#include "world/people/hand_tools.h"

#include "data/db.h"
#include "engine/drawing/mesh_kit.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

static const Colour WOOD = "916c47";

static Colour metal_of(int level) {
	constexpr Colour LEVEL_METAL[] = {"7a8a8c", "c87533", "b8c4cc", "e8c040", "a070d8"};
	// Levels outside the table take its nearest end: 7 gives the last metal.
	return LEVEL_METAL[std::clamp(level, 0, 4)];
}

// Six digits with leading zeros, as a colour is written: 255 becomes "0000ff". Negative numbers
// become black. The text is a temporary, so the colour has to be made within this one expression.
static Colour paint(int told) { return std::string_view(fmt::format("{:06x}", std::max(told, 0))); }

// Starts behind the fist and leaves the kit set to metal, which the tool heads drawn next rely on.
static void draw_handle(MeshKit& kit, vec3 end, float radius) {
	kit.kind = KIND_WOOD;
	kit.rod({0, -0.014f, -0.2f}, end, radius, 0.02f, WOOD, 10);
	kit.kind = KIND_METAL;
}

static void draw_hoe(MeshKit& kit, Colour metal) {
	draw_handle(kit, {0, 0.07f, 0.66f}, 0.022f);
	kit.box({0, 0.07f, 0.63f}, {0.24f, 0.05f, 0.13f}, metal, pitched(-0.25f));
}

static void draw_axe(MeshKit& kit, Colour metal) {
	draw_handle(kit, {0, 0.05f, 0.64f}, 0.024f);
	kit.box({0.07f, 0.08f, 0.6f}, {0.16f, 0.06f, 0.2f}, metal);
	kit.box({0.16f, 0.08f, 0.6f}, {0.05f, 0.05f, 0.28f}, metal.lightened(0.15f));
}

static void draw_pickaxe(MeshKit& kit, Colour metal) {
	draw_handle(kit, {0, 0.05f, 0.64f}, 0.024f);
	kit.rod({-0.26f, 0.02f, 0.62f}, {0.26f, 0.02f, 0.62f}, 0.03f, 0.03f, metal, 6);
	for (const float s: {1.f, -1.f})
		kit.cone({0.25f * s, 0.02f, 0.62f}, 0.035f, 0.12f, metal.lightened(0.1f), 5, rolled(-PI / 2 * s));
}

static void draw_scythe(MeshKit& kit, Colour metal) {
	draw_handle(kit, {0, 0.1f, 0.7f}, 0.022f);
	for (int i = 0; i < 5; ++i) {
		// Five pieces on an arc with a radius of 0.3. They are 0.084 apart and 0.1 long, so they
		// overlap, and each is turned by its own angle to follow the curve.
		const float a = 0.28f * float(i);
		kit.box({-0.06f - 0.3f * std::sin(a), 0.1f, 0.68f - 0.3f * (1 - std::cos(a))}, {0.1f, 0.02f, 0.05f}, metal,
			yawed(-a));
	}
}

static void draw_watering_can(MeshKit& kit, Colour metal) {
	// Lowers the can by 0.13, the radius of its handle, which brings the top of the ring to the
	// height of the fist.
	kit.push_at({0, -0.13f, -0.1f});
	kit.kind = KIND_METAL;
	kit.cylinder({0, -0.22f, 0.14f}, 0.145f, 0.13f, 0.25f, metal, 12);
	kit.rod({0, -0.15f, 0.24f}, {0, 0.03f, 0.49f}, 0.046f, 0.034f, metal.lightened(0.1f), 10);
	kit.rod({0, 0.02f, 0.475f}, {0, 0.062f, 0.54f}, 0.036f, 0.078f, "d9b65c", 14);
	kit.torus(
		{0, 0, 0.13f}, 0.13f, 0.018f, metal.darkened(0.2f), 18, 5, rolled(PI / 2));  // its top runs through the fist
	kit.pop();
}

// Shared by draw_rod and rod_tip, so that the line starts exactly where the drawn rod ends.
constexpr vec3 STRAIGHT_TIP(0, 0.92f, 0.88f), PULLED_TIP(0, 0.46f, 0.99f);

// A fish bends it over, the more the thinner it gets. Thinner, it would be missing from afar.
static void draw_rod(MeshKit& kit, Colour shaft, bool pulled) {
	const int pieces = pulled ? 16 : 9;
	const vec3 foot(0, -0.036f, -0.034f), tip = pulled ? PULLED_TIP : STRAIGHT_TIP;
	// Inner points at one and two thirds make the curve a straight line, so both rods go through
	// the same code. The pulled one rises to its high point and then turns down to the tip.
	const vec3 low = pulled ? vec3(0, 0.42f, 0.4f) : glm::mix(foot, tip, 1 / 3.f),
			   high = pulled ? vec3(0, 0.82f, 0.72f) : glm::mix(foot, tip, 2 / 3.f);
	const auto at = [&](float t) {
		const vec3 a = glm::mix(foot, low, t), b = glm::mix(low, high, t), c = glm::mix(high, tip, t);
		// A cubic curve by repeated mixing: it starts at foot for t = 0 and ends at tip for t = 1.
		return glm::mix(glm::mix(a, b, t), glm::mix(b, c, t), t);
	};
	for (int i = 1; i < pieces; ++i) {  // the first piece is the grip
		const float from = float(i) / float(pieces), to = float(i + 1) / float(pieces);
		kit.kind = KIND_WOOD;
		kit.rod(at(from), at(to), 0.031f - 0.018f * from, 0.031f - 0.018f * to, shaft, 8);
		// Three rings either way: at pieces 3, 5 and 7 of the straight rod, at 4, 8 and 12 of the
		// bent one, which has more pieces.
		if (i % (pulled ? 4 : 2) != (pulled ? 0 : 1) || i < 3) continue;
		kit.kind = KIND_METAL;  // the line runs through these
		kit.torus(at(from) + vec3(0, -0.02f, 0.02f), 0.02f, 0.005f, "8a8f96", 8, 4, pitched(PI / 4));
	}
	kit.kind = KIND_PLAIN;
	// Reaches to 0.13, past the end of the skipped first piece (1/9 or 1/16), so no gap is left.
	kit.rod(foot - vec3(0, 0.07f, 0.07f), at(0.13f), 0.042f, 0.036f, "c99a62", 8);  // cork
	const vec3 reel = at(0.17f) + vec3(0, -0.045f, 0.045f);
	kit.cylinder(reel + vec3(0.035f, 0, 0), 0.058f, 0.058f, 0.07f, "3c4654", 14, true, rolled(PI / 2));
	kit.cylinder(reel + vec3(0.046f, 0, 0), 0.03f, 0.03f, 0.092f, "d9b65c", 10, true, rolled(PI / 2));
	kit.rod(reel + vec3(0.05f, 0, 0), reel + vec3(0.06f, 0.05f, 0.03f), 0.009f, 0.009f, "d9b65c", 5);
	kit.sphere(reel + vec3(0.072f, 0.055f, 0.033f), 0.018f, "7a3a2a", 7, 5);
}

static void draw_milk_pail(MeshKit& kit) {
	kit.kind = KIND_METAL;
	kit.cylinder({0, -0.34f, 0.02f}, 0.12f, 0.14f, 0.22f, "b8c0c4", 12);
	kit.torus({0, -0.12f, 0.02f}, 0.14f, 0.012f, "808890", 14, 4);
	// Centre 0.13 below the fist and radius 0.13: the handle passes through the hand.
	kit.torus({0, -0.13f, 0.02f}, 0.13f, 0.01f, "808890", 18, 4, rolled(PI / 2));
}

static void draw_shears(MeshKit& kit) {
	kit.kind = KIND_METAL;
	for (const float s: {1.f, -1.f}) kit.box({0.03f * s, 0, 0.3f}, {0.03f, 0.02f, 0.36f}, "c8d0d4", yawed(0.12f * s));
	for (const float s: {1.f, -1.f}) kit.torus({0.05f * s, 0, 0.06f}, 0.04f, 0.012f, "c04040", 10, 4);
}

// One piece from the guard to the tip: a groove along its middle, flats beside it, and ground edges that catch the light.
static void draw_blade(MeshKit& kit, Colour colour, float length) {
	constexpr float ROOT = 0.1f, TIP = 0.13f, WIDE = 0.07f, THICK = 0.019f;
	// How far along, and how wide there as a share of WIDE. The last width is 0, so the sides meet
	// in a point.
	constexpr vec2 OUTLINE[] = {
		{0, 1}, {0.3f, 0.95f}, {0.62f, 0.88f}, {0.78f, 0.78f}, {0.88f, 0.6f}, {0.95f, 0.36f}, {1, 0}};
	enum { EDGE, GROUND, FLAT, GROOVE };
	const Colour shine[] = {colour.lightened(0.8f), colour.darkened(0.08f), colour.darkened(0.42f)};
	const auto at = [&](const vec2& where, int part, float side, float face) {
		const float left = std::clamp((0.74f - where.x) / 0.1f, 0.f, 1.f);  // of the groove: it ends before the tip
		// From the edge to the middle. Once left is 0, flat and groove fall together on the ridge
		// and the strip between them has no width. With this outline, the groove is whole at 0.62
		// and gone at 0.78.
		const float x[] = {1, 0.62f, 0.3f * left, 0}, y[] = {0, 0.75f, 1, 1 - 0.75f * left};
		// The root lets thickness shrink more slowly than width: at 0.36 of the width, 0.6 of the
		// thickness is left.
		return vec3(side * x[part] * WIDE * where.y, face * y[part] * THICK * std::sqrt(where.y),
			ROOT + where.x * (length + TIP));
	};
	for (size_t i = 1; i < std::size(OUTLINE); ++i)
		for (const float side: {-1.f, 1.f})
			for (const float face: {-1.f, 1.f})
				for (int part = EDGE; part < GROOVE; ++part) {
					const vec3 a = at(OUTLINE[i - 1], part, side, face), b = at(OUTLINE[i], part, side, face);
					const vec3 c = at(OUTLINE[i], part + 1, side, face), d = at(OUTLINE[i - 1], part + 1, side, face);
					const Colour lit = shine[part].lightened(side * face > 0 ? 0.12f : 0);
					// Mirroring one way turns the order of the corners around, mirroring both ways
					// restores it. Two of the four quarters therefore need the other order, or
					// their faces would look inward.
					if (side * face > 0) {
						kit.tri(a, c, b, lit);
						kit.tri(a, d, c, lit);
					} else {
						kit.tri(a, b, c, lit);
						kit.tri(a, c, d, lit);
					}
				}
}

// Wide as a toy's, so that it is seen at a glance from any side. In the colours of the item.
static void draw_sword(MeshKit& kit, Colour blade, Colour grip, float length) {
	constexpr Colour GOLD = "e8b840";
	kit.kind = KIND_CLOTH;  // leather, wound around the tang
	kit.cylinder({0, 0, -0.09f}, 0.027f, 0.032f, 0.18f, grip, 9, true, pitched(PI / 2));
	// The windings are tilted by 0.35, so that they look like one strap running around the grip.
	for (int i = 0; i < 6; ++i)
		kit.torus({0, 0, -0.07f + 0.026f * float(i)}, 0.029f, 0.0075f, grip.lightened(i % 2 ? 0.1f : 0.2f), 10, 4,
			pitched(PI / 2 + 0.35f));
	kit.kind = KIND_METAL;
	kit.sphere({0, 0, -0.105f}, {0.043f, 0.034f, 0.043f}, GOLD, 10, 6);
	kit.sphere({0, 0.027f, -0.105f}, {0.02f, 0.012f, 0.02f}, "b8463a", 8, 4);
	kit.sphere({0, 0, 0.1f}, {0.05f, 0.034f, 0.036f}, GOLD.lightened(0.1f), 10, 6);
	for (const float s: {-1.f, 1.f}) {  // the guard bends toward the tip
		kit.rod({0.02f * s, 0, 0.095f}, {0.1f * s, 0, 0.102f}, 0.026f, 0.022f, GOLD, 8);
		kit.rod({0.1f * s, 0, 0.102f}, {0.145f * s, 0, 0.128f}, 0.022f, 0.02f, GOLD, 8);
		kit.sphere({0.15f * s, 0, 0.132f}, 0.033f, "f2cc58", 9, 6);
	}
	// The blade begins at 0.1, inside the middle of the guard, which hides its open root.
	draw_blade(kit, blade, length);
}

static Colour shaft_of(std::string_view rod) {
	return rod == "rod_fiberglass" ? "d0d8e0"
		   : rod == "rod_iridium"  ? "9a70d0"
		   : rod == "rod_training" ? "c8b080"
								   : "a8904e";
}

static void draw_tool(MeshKit& kit, std::string_view id, int level) {
	const Colour metal = metal_of(level);
	const Item& item = DB::item(id);
	switch (item.tool) {
	case Tool::hoe: return draw_hoe(kit, metal);
	case Tool::axe: return draw_axe(kit, metal);
	case Tool::pickaxe: return draw_pickaxe(kit, metal);
	case Tool::scythe: return draw_scythe(kit, item.wide ? "e8c040" : "c8d0d4");
	case Tool::watering_can: return draw_watering_can(kit, level == 0 ? Colour("497e7b") : metal);
	// Here level is the pull, 0 or more, and does not change the colour; that comes from the id.
	case Tool::rod: return draw_rod(kit, shaft_of(id), level > 0);
	case Tool::milk_pail: return draw_milk_pail(kit);
	case Tool::shears: return draw_shears(kit);
	case Tool::none:
		// Things that are neither tool nor weapon get a plain sword, so there is a shape for each
		// id.
		if (item.cat != Category::weapon) return draw_sword(kit, "c8d2da", "5a3a28", 0.6f);
		return draw_sword(kit, paint(item.model.c), paint(item.model.c2), item.wtype == "dagger" ? 0.36f : 0.6f);
	}
}

// Made at the first call. Entries stay, and a map does not move them when it grows, so references
// to them remain good.
static std::map<std::pair<std::string, int>, ModelRef>& made() {
	static std::map<std::pair<std::string, int>, ModelRef> all;
	return all;
}

// Finds the model by identity, not by shape, so it has to come from mesh or bent; others count as
// straight. Ask for rods only, since for other tools the second part of the key is a metal level.
vec3 HandTools::rod_tip(const ModelRef& rod) {
	for (const auto& [key, model]: made())
		if (model == rod) return key.second > 0 ? PULLED_TIP : STRAIGHT_TIP;
	return STRAIGHT_TIP;
}

ModelRef HandTools::bent(const ModelRef& rod, bool pulled) {
	for (const auto& [key, model]: made())
		if (model == rod && DB::item(key.first).tool == Tool::rod) return mesh(key.first, pulled);
	return rod;
}

ModelRef HandTools::mesh(std::string_view tool, int level) {
	// Makes an empty entry if there is none, which is filled below. Later calls with the same id
	// and level share that model, and the searches above depend on this.
	ModelRef& model = made()[{std::string(tool), level}];
	if (!model)
		model = std::make_shared<Model>(
			[tool = std::string(tool), level](MeshKit& kit) { draw_tool(kit, tool, level); }, 4);
	return model;
}

// The tool decides first, then the category. So a scythe swings whatever its category, and an item
// that is neither tool nor weapon is carried overhead.
Grip HandTools::pose_for(std::string_view id, Category category) {
	switch (DB::item(id).tool) {
	case Tool::watering_can: return Grip::can;
	case Tool::rod: return Grip::rod;
	case Tool::milk_pail:
	case Tool::shears: return Grip::small;
	case Tool::none: break;
	default: return Grip::swing;
	}
	if (category == Category::weapon) return Grip::swing;
	return id.empty() ? Grip::empty : Grip::overhead;
}
