/*
 * Draws the parts of a snowman, each as a mesh around its own origin, so that they can be placed
 * and moved apart from one another. Body and head are balls of snow, and what is stuck on them is
 * set by solving the ball's ellipsoid for its depth, so sizes there and in the ball must be
 * changed together. Colours that are not snow go through `bare`, or snow would settle on them.
 * Fixed seeds keep the straw the same from one drawing to the next.
 */
#include "window_snowman.h"

#include "base/rng.h"
#include "models/buildings/building_kit.h"
#include "models/outdoors/snow_balls.h"
#include "models/snow_quilt.h"

using namespace PropModels;

static const Colour SNOW = Colour("f4f7fc").faded(QUILT);

static Colour bare(Colour colour) { return colour.faded(BuildingModels::SMOOTH); }  // no snow stays on it

// What the lawn has left in the snow that was rolled over it.
static void stick_straw(MeshKit& kit, vec3 centre, float wide, int count, uint64_t seed) {
	constexpr Colour STRAW[] = {"a98a4e", "8a7a3c", "6f5a34", "b89a5e"};
	Rng rng(seed);
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < count; ++i) {
		// `around` stays within 1.9 radians of +z, so the back gets none. `up` stays well short of
		// a right angle, so `out` is never parallel to UP and the cross product below can be
		// normalized. The order of these draws decides where each straw lies.
		const auto around = float(rng.real(-1.9, 1.9)), up = float(rng.real(-0.5, 0.75)), turn = float(rng.real(0, PI)),
				   length = float(rng.real(0.04, 0.1));
		const vec3 out(std::sin(around) * std::cos(up), std::sin(up), std::cos(around) * std::cos(up));
		const vec3 side = glm::normalize(glm::cross(UP, out)),
				   along = std::cos(turn) * side + std::sin(turn) * glm::cross(out, side);
		// It starts a little below the surface, for a ball of 0.53 at 0.511, and runs along it, as
		// `along` is at right angles to `out`.
		const vec3 at = centre + 0.965f * wide * out;
		kit.rod(at, at + length * along + 0.006f * out, 0.0045f, 0.003f, bare(STRAW[i % 4]), 4);
	}
}

static void scarf(MeshKit& kit) {
	const Colour wool = bare("cf3a2c"), light = bare("f2e6d4");
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < 2; ++i)
		kit.torus({0, 1.36f + 0.05f * float(i), 0.005f}, 0.215f - 0.02f * float(i), 0.055f, wool, 36, 10,
			pitched(0.06f) * rolled(i ? -0.07f : 0.05f));
	kit.sphere({0.15f, 1.37f, 0.2f}, {0.075f, 0.065f, 0.06f}, wool, 18, 10);  // its knot
	for (const float other: {0.f, 1.f}) {                                     // both ends lie on his belly
		vec3 last(0.15f + 0.02f * other, 1.35f, 0.235f);
		const int parts = other > 0 ? 5 : 7;
		for (int i = 1; i <= parts; ++i) {
			const float down = 0.062f * float(i);
			// The depth of the belly at this height, from an ellipse around y = 1.02. For the
			// fourth piece y is 1.102 and the belly 0.361, so the scarf lies at 0.396. Near the
			// neck, where the ellipse falls away, 0.2 is the least.
			const float y = 1.35f - down,
						belly = 0.37f * std::sqrt(std::max(0.f, 1 - std::pow((y - 1.02f) / 0.38f, 2.f)));
			const vec3 next(
				0.15f + (other > 0 ? 0.15f : -0.03f) * down * 2.2f, y, std::max(belly, 0.2f) + 0.035f - 0.02f * other);
			const vec3 way = next - last;
			// Each piece is 0.012 longer than its way, so no gap opens at the bends. It is tilted
			// to follow the belly and the drift aside.
			kit.box((last + next) / 2.f, {0.115f, glm::length(way) + 0.012f, 0.03f}, i % 3 == 2 ? light : wool,
				rolled(std::atan2(way.x, -way.y)) * pitched(-std::atan2(way.z, -way.y)));
			last = next;
		}
		for (int i = -2; i <= 2; ++i)
			kit.rod(last + vec3(0.022f * float(i), 0, 0), last + vec3(0.026f * float(i), -0.06f, 0.005f), 0.008f,
				0.005f, wool, 5);
	}
}

void Snowman::draw_body(MeshKit& kit) {
	// The lowest ball reaches 0.07 below the ground, so it sits in the snow and doesn't touch it
	// at a point.
	snow_ball(kit, {0, 0.42f, 0}, {0.54f, 0.49f, 0.53f}, SNOW, 4);
	snow_ball(kit, {0.015f, 1.03f, 0.01f}, {0.39f, 0.36f, 0.385f}, SNOW, 9);
	snow_ball(kit, {0.01f, 0.78f, 0}, {0.375f, 0.1f, 0.37f}, SNOW, 6);  // what holds the two together
	stick_straw(kit, {0, 0.42f, 0}, 0.53f, 20, 5);
	stick_straw(kit, {0.015f, 1.03f, 0.01f}, 0.38f, 7, 6);
	kit.kind = KIND_STONE;
	// The root gives the ball's depth at each button: at 1.14 it is 0.368, so z is 0.378. There is
	// no guard here, so heights must stay within 0.37 of 1.03.
	for (const float high: {0.86f, 1.f, 1.14f})
		kit.blob(
			{0.015f * std::sin(17 * high), high, 0.01f + 0.385f * std::sqrt(1 - std::pow((high - 1.03f) / 0.37f, 2.f))},
			{0.036f, 0.034f, 0.022f}, bare("2b292c"), 0.25f, 9, 6);
	kit.kind = KIND_WOOD;
	for (const float side: {-1.f, 1.f}) {
		// Adding a share of `side` makes the arms unequal: one tip is at 1.52, the other at 1.32.
		const vec3 elbow(0.66f * side, 1.2f + 0.05f * side, 0.05f), tip(0.92f * side, 1.42f + 0.1f * side, 0.1f);
		kit.rod({0.3f * side, 1.08f, 0}, elbow, 0.026f, 0.02f, bare("6e5039"), 9);
		kit.rod(elbow, tip, 0.02f, 0.009f, bare("6e5039"), 8);
		kit.rod(elbow, elbow + vec3(0.2f * side, 0.03f, 0.03f), 0.014f, 0.007f, bare("6e5039"), 7);
		kit.rod(glm::mix(elbow, tip, 0.5f), glm::mix(elbow, tip, 0.5f) + vec3(0.04f * side, 0.15f, 0), 0.011f, 0.006f,
			bare("6e5039"), 6);
	}
	scarf(kit);
}

void Snowman::draw_head(MeshKit& kit) {
	snow_ball(kit, {}, {HEAD, 0.275f, HEAD}, SNOW, 14);
	stick_straw(kit, {}, 0.28f, 4, 9);
	kit.kind = KIND_STONE;
	const auto set = [&](float aside, float up, float size) {
		// For the first eye this gives 0.898, so it sits at z = 0.247; the factor 0.95 presses the
		// stones into the snow.
		const float deep = std::sqrt(std::max(0.f, 1 - std::pow(aside / HEAD, 2.f) - std::pow(up / 0.275f, 2.f)));
		kit.blob({aside, up, 0.95f * HEAD * deep}, {size, size, 0.65f * size}, bare("29272a"), 0.22f, 10, 7);
	};
	set(-0.1f, 0.075f, 0.041f);
	set(0.1f, 0.085f, 0.037f);
	// The square lifts the corners of the mouth: the middle stone is at -0.125, the outer ones at
	// -0.069.
	for (int i = -2; i <= 2; ++i) set(0.062f * float(i), -0.125f + 0.014f * float(i * i), 0.019f);
}

void Snowman::draw_carrot(MeshKit& kit) {
	constexpr float WIDE[] = {0.036f, 0.056f, 0.058f, 0.053f, 0.046f, 0.038f, 0.029f, 0.019f, 0.006f};
	constexpr int PARTS = int(std::size(WIDE)) - 1;
	kit.kind = KIND_PLAIN;
	// Each piece ends as wide as the next begins, so the outline has no steps. Nine widths make
	// eight pieces, and the length stays CARROT if widths are added.
	for (int i = 0; i < PARTS; ++i) {
		const float from = CARROT * float(i) / PARTS;
		kit.cylinder({0, 0, from}, WIDE[i], WIDE[i + 1], CARROT / PARTS, bare("f47a1c"), 18, i == 0, pitched(PI / 2));
		if (i % 2) kit.torus({0, 0, from}, WIDE[i], 0.003f, bare("c9550f"), 18, 5, pitched(PI / 2));
	}
}

void Snowman::draw_pail(MeshKit& kit) {
	kit.kind = KIND_METAL;
	kit.cylinder({0, 0, 0}, 0.2f, 0.15f, 0.27f, bare("8199ad"), 32);
	for (const vec2 ring: {vec2(0.205f, 0.005f), vec2(0.184f, 0.1f), vec2(0.155f, 0.265f)})
		kit.torus({0, ring.y, 0}, ring.x, 0.011f, bare("a9bccb"), 32, 6);
}

void Snowman::draw_block(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.cylinder({0, -0.03f, 0}, 0.33f, 0.285f, BLOCK + 0.02f, bare("70503a"), 18);
	for (int i = 0; i < 13; ++i) {  // bark
		const float turn = 2 * PI * float(i) / 13;
		kit.rod({0.315f * std::sin(turn), -0.03f, 0.315f * std::cos(turn)},
			{0.283f * std::sin(turn + 0.05f), BLOCK - 0.03f, 0.283f * std::cos(turn + 0.05f)}, 0.034f, 0.028f,
			bare(i % 3 ? "5d4230" : "7b5a42"), 6);
	}
	// The cut face ends exactly at BLOCK, 0.01 above the trunk, so whatever is put on the block
	// belongs at that height.
	kit.cylinder({0, BLOCK - 0.012f, 0}, 0.275f, 0.27f, 0.012f, bare("d9ae78"), 24);
	for (const float ring: {0.08f, 0.15f, 0.215f})
		kit.torus({0.01f, BLOCK - 0.004f, 0.01f}, ring, 0.005f, bare("b98a55"), 24, 4);
}
