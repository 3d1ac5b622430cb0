// The way into the mines, and the tent of the man who lives outdoors.
#include "models/buildings/openings.h"
#include "models/outdoors/rocks.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// ---- the mine's entrance

// Broken out of the cliff behind it: one mass, with what fell off it at its foot.
static void rocks(MeshKit& kit, Colour rock) {
	// Each pair is a place and a size. The two blocks near the middle, at x 0 and 0.15, lie at y
	// 2.15 and 2.35; the others are 1.5 or more to the side. That leaves room for the tunnel's
	// mouth, which spans x -0.76 to 0.76.
	const vec3 blocks[][2] = {{{0, 2.15f, -0.45f}, {1.95f, 0.95f, 1.2f}}, {{-1.65f, 0, 0.15f}, {0.78f, 1.8f, 0.9f}},
		{{1.66f, 0, 0.05f}, {0.78f, 2.25f, 0.9f}}, {{0.15f, 2.35f, -0.15f}, {1.25f, 0.85f, 0.8f}},
		{{-1.5f, 0, -0.65f}, {0.7f, 2.8f, 0.95f}}, {{1.5f, 0, -0.65f}, {0.7f, 2.8f, 0.95f}},
		{{-1.85f, -0.1f, 0.85f}, {0.45f, 0.6f, 0.36f}}, {{1.95f, -0.1f, 0.92f}, {0.4f, 0.45f, 0.36f}}};
	// The seed is fixed, so the cliff comes out the same at each build.
	Rng chance(17);
	kit.kind = KIND_STONE;
	// The turn follows i % 3 and goes -0.2, 0, 0.2, so that neighbours in the list don't stand
	// parallel. The seeds 210 to 212 in this file keep rocks, sleepers and pebbles from sharing
	// one pattern of shades.
	for (int i = 0; i < int(std::size(blocks)); ++i)
		PropModels::hewn_stone(
			kit, blocks[i][0], blocks[i][1], vary(rock, i, 210, 0.08), chance, 0.2f * float(i % 3 - 1), 0.3f);
	for (int i = 0; i < 6; ++i)  // pebbles
		kit.blob({-1.3f + 2.6f * float(hash(i, 1)), 0.05f, 1.2f + 0.4f * float(hash(i, 2))}, {0.14f, 0.1f, 0.12f},
			vary(rock, i, 212, 0.12), 0.2f, 5, 3);
}

// One looks down into it from the front: the floor with its rails runs in below timbers, past a lamp, into the dark.
static void tunnel(MeshKit& kit) {
	constexpr float FRONT = 1.05f, BACK = -1.4f, HALF = 0.76f, HIGH = 2.25f;
	constexpr int PARTS = 6;
	const auto dry = [](Colour colour) { return colour.faded(SMOOTH); };  // no snow gets in here
	// Cuts the 2.45 of length into six slices of about 0.41; slice i runs from depth(i) back to
	// depth(i + 1), so z falls as i grows.
	const auto depth = [](int i) { return glm::mix(FRONT, BACK, float(i) / PARTS); };
	const vec3 lamp(-0.47f, 0.5f, 0.12f);
	for (int i = 0; i < PARTS; ++i) {  // daylight ends soon; around the lamp it is warm
		// The root lets the darkness come fast and then level off: 0 in the first slice, 0.41 in
		// the second, 0.91 in the last.
		const float from = depth(i), to = depth(i + 1), dark = std::sqrt(float(i) / PARTS);
		// The edges are given far one first, so the value rises towards the lamp: nothing beyond
		// 0.9, full within 0.1. Slice 2 has its middle at z 0.03, 0.09 from the lamp, and gets the
		// whole 0.75.
		const float warm = 0.75f * glm::smoothstep(0.9f, 0.1f, std::abs((from + to) / 2 - lamp.z));
		const Colour earth = Colour("6b5138").mixed("17110d", dark).mixed("a5682f", warm),
					 rock = Colour("5d5548").mixed("15110f", dark).mixed("9a5f2c", warm);
		kit.kind = KIND_PLAIN;
		kit.quad({-HALF, 0.015f, from}, {HALF, 0.015f, from}, {HALF, 0.015f, to}, {-HALF, 0.015f, to}, dry(earth));
		// The two walls list their corners in opposite directions, so that both face into the
		// tunnel. Swapping from and to in one of them would turn it to the rock.
		kit.quad({-HALF, 0, from}, {-HALF, 0, to}, {-HALF, HIGH, to}, {-HALF, HIGH, from}, dry(rock));
		kit.quad({HALF, 0, to}, {HALF, 0, from}, {HALF, HIGH, from}, {HALF, HIGH, to}, dry(rock));
	}
	kit.quad({-HALF, 0, BACK}, {HALF, 0, BACK}, {HALF, HIGH, BACK}, {-HALF, HIGH, BACK}, dry("0d0b0a"));
	for (int i = 0; i < 7; ++i) {
		// The seven sleepers run from 0.63 back to -1.29, just short of the end wall. Those
		// outside start at 0.95 with the same step of 0.32, so the row goes on unbroken through
		// the portal.
		const float at = 0.63f - 0.32f * float(i), lit = glm::smoothstep(1.2f, 0.1f, std::abs(at - lamp.z));
		box(kit, KIND_PLAIN, {0, 0.035f, at}, {0.95f, 0.06f, 0.14f}, dry(Colour("2a1f16").mixed("c08a50", lit)));
	}
	// Here part holds the near and the far z of a piece of rail. The near piece is light and the
	// one behind -0.35 dark; part.x > 0 tells them apart.
	for (const float x: {-0.3f, 0.3f})
		for (const vec2 part: {vec2(0.92f, -0.35f), vec2(-0.35f, BACK)})
			box(kit, KIND_PLAIN, {x, 0.09f, (part.x + part.y) / 2}, {0.055f, 0.07f, part.x - part.y},
				dry(part.x > 0 ? "8d8477" : "3a332c"));
	for (const float at: {0.3f, -0.6f}) {
		const Colour timber = dry(TIMBER.darkened(at > 0 ? 0.1f : 0.45f));
		// The outer side of a post is at 0.74, just within the wall at 0.76; the beam above ends
		// at 2.19, below the wall's top edge.
		for (const float side: {-1.f, 1.f}) box(kit, KIND_WOOD, {0.66f * side, 1.1f, at}, {0.16f, 2.2f, 0.16f}, timber);
		box(kit, KIND_WOOD, {0, 2.1f, at}, {1.4f, 0.18f, 0.18f}, timber);
	}
	box(kit, KIND_GLOW, lamp, {0.15f, 0.19f, 0.15f}, "ffb13f");
	// Lid and base close the glowing body at 0.12 above and below its middle. The base is centred
	// on y 0.38, the top of the crate, so lamp.y and the crate's height have to change together.
	box(kit, KIND_METAL, lamp + vec3(0, 0.12f, 0), {0.21f, 0.04f, 0.21f}, IRON);
	box(kit, KIND_METAL, lamp - vec3(0, 0.12f, 0), {0.21f, 0.04f, 0.21f}, IRON);
	box(kit, KIND_WOOD, {lamp.x, 0.19f, lamp.z}, {0.26f, 0.38f, 0.26f}, dry(PLANK));  // on a crate
}

static void portal(MeshKit& kit) {
	tunnel(kit);
	kit.kind = KIND_WOOD;
	for (const float side: {-1.f, 1.f}) {
		// The post covers x 0.71 to 0.93 and so hides the front edge of the tunnel's wall at 0.76.
		kit.box({0.82f * side, 1.15f, 1.08f}, {0.22f, 2.3f, 0.22f}, TIMBER);
		kit.rod({0.72f * side, 1.85f, 1.1f}, {0.3f * side, 2.26f, 1.1f}, 0.05f, 0.05f, TIMBER.darkened(0.1f), 4);
	}
	kit.box({0, 2.38f, 1.08f}, {2.1f, 0.26f, 0.26f}, TIMBER);
	// The board stands on the beam: 2.76 less half its height, 0.17, and less the moulding of 0.08
	// gives 2.51, where the beam ends.
	sign_board(kit, {0, 2.76f, 1.14f}, 1.2f, 0.34f, {"e8d9b0", TIMBER_DARK, INK_DARK});
	kit.kind = KIND_METAL;
	kit.rod({0.6f, 2.27f, 1.18f}, {0.6f, 1.98f, 1.24f}, 0.012f, 0.012f, IRON, 3);
	// An arm of 0 leaves out the lantern's own bracket, since it hangs from the rod above. The rod
	// ends at 1.98, inside the lantern's roof, whose tip is at 2.01.
	lantern(kit, {0.6f, 1.78f, 1.24f}, 0);
}

static void mine_entrance(MeshKit& kit, const ModelParams&) {
	rocks(kit, "958b7a");
	portal(kit);
	for (int i = 0; i < 5; ++i)
		box(kit, KIND_WOOD, {0, 0.03f, 0.95f + 0.32f * float(i)}, {0.95f, 0.06f, 0.14f}, vary(TIMBER, i, 211, 0.08));
	// These rails begin at z 0.925, where the tunnel's own begin at 0.92; moving one set means
	// moving the other.
	for (const float x: {-0.3f, 0.3f}) box(kit, KIND_METAL, {x, 0.09f, 1.6f}, {0.06f, 0.07f, 1.35f}, "7d7f84");
	crate(kit, {-1.55f, 0, 1.4f}, {0.6f, 0.5f, 0.5f}, "9a7650", 0.3f);
	kit.kind = KIND_WOOD;
	kit.rod({-1.05f, 0.02f, 1.55f}, {-0.98f, 1, 1.24f}, 0.025f, 0.025f, PLANK_LIGHT, 4);
	// The iron head sits on the upper end of the handle, so both lines share the point (-0.98, 1,
	// 1.24).
	box(kit, KIND_METAL, {-0.98f, 1, 1.24f}, {0.5f, 0.06f, 0.06f}, IRON, rolled(0.25f));
}

// ---- the tent

static void canvas(MeshKit& kit) {
	constexpr float back = -1.2f, front = 0.55f;
	const Colour cloth = "d9c9a0";
	// Draws the triangle twice with opposite windings, as cloth is seen from both sides and has a
	// colour for each.
	const auto both = [&](vec3 a, vec3 b, vec3 c, Colour face, Colour reverse) {
		kit.tri(a, b, c, face);
		kit.tri(a, c, b, reverse);
	};
	kit.kind = KIND_CLOTH;
	for (const float side: {-1.f, 1.f}) {
		// A straight side would pass y 0.875 halfway down; the middle point is 0.06 lower.
		const vec2 line[] = {{0, 1.75f}, {0.575f * side, 0.815f}, {1.15f * side, 0}};  // it sags a little
		const Colour outer = side < 0 ? cloth.darkened(0.25f) : cloth.darkened(0.05f);
		const Colour inner = side < 0 ? cloth : cloth.darkened(0.29f);
		for (int i = 0; i < 2; ++i) {
			const vec3 a(line[i], back), b(line[i], front), c(line[i + 1], front), d(line[i + 1], back);
			// Mirroring x turns the winding round: the same order of corners faces out on the
			// right and in on the left. The colours are swapped on the left to make up for it,
			// otherwise inside and outside would change places there.
			both(a, b, c, side < 0 ? inner : outer, side < 0 ? outer : inner);
			both(a, c, d, side < 0 ? inner : outer, side < 0 ? outer : inner);
		}
	}
	kit.tri({1.15f, 0, back}, {-1.15f, 0, back}, {0, 1.75f, back}, cloth.darkened(0.1f));
	kit.kind = KIND_PLAIN;
	// A dark sheet 0.05 behind the front edge stands for the inside.
	kit.tri({-0.828f, 0, 0.5f}, {0.828f, 0, 0.5f}, {0, 1.67f, 0.5f}, "2e2620");
	kit.kind = KIND_CLOTH;
	const Colour light = cloth.lightened(0.05f), dark = cloth.darkened(0.2f);
	// Nothing is swapped here, so from the front the left flap shows the light colour and the
	// right one the dark.
	for (const float side: {-1.f, 1.f})  // the flaps, tied back
		both({0.2f * side, 1.44f, 0.56f}, {1.127f * side, 0.02f, 0.6f}, {0.713f * side, 0.02f, 0.77f}, light, dark);
}

static void poles(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.rod({0, 0, 0.57f}, {0, 2, 0.57f}, 0.03f, 0.03f, TIMBER, 5);
	kit.rod({0, 1.75f, -1.3f}, {0, 1.75f, 0.7f}, 0.025f, 0.025f, TIMBER, 4);
	kit.kind = KIND_CLOTH;
	const vec3 high(0, 2, 0.57f), tip(0.3f, 1.92f, 0.57f), low(0, 1.84f, 0.57f);
	// The pennant is flat, so it is drawn once for each direction.
	kit.tri(high, tip, low, "d8493c");
	kit.tri(high, low, tip, "d8493c");
	const vec3 lines[][2] = {{{0, 1.75f, 0.65f}, {0.45f, 0, 1.2f}}, {{0, 1.75f, -1.2f}, {-0.35f, 0, -1.45f}}};
	for (const auto& line: lines) {
		// The kind is set anew for each rope because a wooden peg is drawn between them.
		kit.kind = KIND_CLOTH;
		kit.rod(line[0], line[1], 0.008f, 0.008f, ROPE, 3);
		box(kit, KIND_WOOD, line[1] + vec3(0, 0.06f, 0), {0.05f, 0.14f, 0.05f}, TIMBER);
	}
}

static void campfire(MeshKit& kit, vec3 f) {
	kit.kind = KIND_STONE;
	for (int i = 0; i < 8; ++i) {
		const float angle = float(i) * PI / 4;
		kit.blob(f + vec3(0.32f * std::cos(angle), 0.05f, 0.32f * std::sin(angle)), {0.11f, 0.08f, 0.1f},
			vary(STONE, i, 220, 0.12), 0.15f, 5, 3);
	}
	kit.kind = KIND_WOOD;
	// The logs cross: one rises from left to right, the other falls, both between 0.05 and 0.12.
	kit.rod(f + vec3(-0.22f, 0.05f, -0.1f), f + vec3(0.22f, 0.12f, 0.1f), 0.05f, 0.05f, "6d4a30", 5);
	kit.rod(f + vec3(-0.2f, 0.12f, 0.12f), f + vec3(0.2f, 0.05f, -0.12f), 0.05f, 0.05f, "6d4a30", 5);
	kit.kind = KIND_GLOW;
	kit.disc(f + vec3(0, 0.05f, 0), 0.2f, "ff7a33", 9);
	kit.mark("fire", f + vec3(0, 0.04f, 0), vec2(0.8f));
}

static void guitar(MeshKit& kit, vec3 foot) {
	// One matrix both turns the offsets about the foot and tilts the parts themselves. A part
	// given only one of the two would come away from the others.
	const mat3 leaning = pitched(-0.35f) * rolled(0.25f);
	const Colour wood = "c98a4a";
	kit.kind = KIND_PLAIN;
	kit.sphere(foot + leaning * vec3(0, 0.18f, 0), {0.16f, 0.18f, 0.06f}, wood, 8, 4, leaning);
	kit.sphere(foot + leaning * vec3(0, 0.4f, 0), {0.12f, 0.13f, 0.055f}, wood, 8, 4, leaning);
	kit.box(foot + leaning * vec3(0, 0.75f, 0.02f), {0.05f, 0.5f, 0.03f}, "5a3f2a", leaning);
	kit.sphere(foot + leaning * vec3(0, 0.3f, 0.05f), {0.05f, 0.05f, 0.01f}, DARK, 6, 3, leaning);
}

static void tent(MeshKit& kit, const ModelParams&) {
	canvas(kit);
	poles(kit);
	campfire(kit, {0.82f, 0, 1});
	kit.kind = KIND_WOOD;
	// Radius and height are both 0.15, so the log lies on the ground; the guitar's foot stands
	// just before it.
	kit.rod({-0.95f, 0.15f, 1.15f}, {-0.1f, 0.15f, 1.2f}, 0.15f, 0.15f, "8a6242", 7);
	guitar(kit, {-0.72f, 0.02f, 1.38f});
	kit.kind = KIND_WOOD;  // a fishing rod leans on the ridge
	kit.rod({1.3f, 0, 0.3f}, {-0.1f, 2.1f, 0.66f}, 0.02f, 0.008f, PLANK_LIGHT, 4);
}

static constexpr Recipe rows[] = {{"mine_entrance", mine_entrance}, {"tent", tent}};
// Being constinit, the family is ready before any code runs, so other static objects may read it
// whatever their order. A new model needs its function and a row here.
constinit const Family BuildingModels::CAMPS = rows;
