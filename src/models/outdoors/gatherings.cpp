// Where people come together out of doors, large enough to be known from afar: a green with lampions, a table that was an
// oak, a boat drawn up for the winter, and the hearth of the one who is better left alone.
#include "models/outdoors/places.h"
#include "models/plants/plants.h"

#include <cmath>

using namespace PropModels;

namespace {
constexpr Colour FRESH = "dcb77e", BARK = "7a5c42", TWINE = "e2d3ac", IRON = "2f3436";
// The chain's pennants take the second and third of these, its lampions the first three in order.
constexpr Colour PAPER[] = {"e2564b", "f4a03c", "f5d46d", "5fa8a0"};

// The stripes end 0.005 above the cloth and are 0.004 deeper than it, so they show on top and at
// the edges without sharing a plane with it.
void blanket(MeshKit& kit, float x, float y, Colour colour) {
	mat(kit, KIND_CLOTH);
	kit.box({x, y, 0.01f}, {0.44f, 0.03f, 0.36f}, colour, yawed(0.05f));
	for (const float side: {-0.13f, 0.13f})
		kit.box({x + side, y + 0.012f, 0.01f}, {0.05f, 0.016f, 0.364f}, "f3ead6", yawed(0.05f));
}
}

// Half a trunk on two short ones, its flat side up.
static void log_seat(MeshKit& kit, const ModelParams&, Rng& rng) {
	mat(kit, KIND_WOOD);
	for (const float x: {-0.5f, 0.5f})
		log_piece(kit, {x, 0.07f, -0.19f}, {x, 0.07f, 0.19f}, 0.08f, BARK.darkened(0.12f), 7);
	log_piece(kit, {-0.82f, 0.18f, 0}, {0.82f, 0.18f, 0.01f}, 0.17f, BARK, 10);
	kit.box({0, 0.325f, 0}, {1.6f, 0.04f, 0.3f}, FRESH.darkened(0.04f));
	// Half the blanket is 0.22 wide, so even at 0.4 it ends at 0.62, well within the seat's 0.8.
	// It starts at 0.335, slightly inside the board whose top is at 0.345, so no gap shows
	// beneath.
	blanket(kit, draw(rng, -0.4, 0.4), 0.35f, "b8483e");
}

// So thin that one simply walks round it.
static void lampion_pole(MeshKit& kit) {
	mat(kit, KIND_STONE);
	// Steps of 1.6 are slightly more than a quarter turn, so the four stones around the foot don't
	// stand quite square.
	for (int i = 0; i < 4; ++i)
		kit.blob(out_at(1.6f * float(i)) * 0.12f + vec3(0, 0.04f, 0), {0.11f, 0.09f, 0.1f}, "b3ac9c", 0.2f, 6, 4);
	mat(kit, KIND_WOOD);
	kit.cylinder({0, 0, 0}, 0.055f, 0.042f, 2.8f, "a9835a", 7);
	// The pole narrows upward, so one radius serves both bands: they lie just outside the wood at
	// 0.5 and more loosely at 2.1.
	for (const float y: {0.5f, 2.1f}) kit.cylinder({0, y, 0}, 0.058f, 0.056f, 0.16f, "f0e6d0", 7, false);
	mat(kit, KIND_GLAZE);
	// The knob reaches down to 2.755 and so swallows the end of the pole at 2.8.
	kit.sphere({0, 2.84f, 0}, 0.085f, "f0b93c", 8, 5);
}

// From one pole to the next, CHAIN tiles along x; its lowest lampion is at its place.
static void lampion_chain(MeshKit& kit) {
	constexpr int PARTS = 12;
	constexpr float HANGS = 0.78f;  // below its ends
	// A point on the rope, with part from 0 at one end to 1 at the other. Half a sine wave stands
	// in for the sag: both ends are at 0.78, the middle at 0.42. Rope, pennants and lampions all
	// ask here, so they stay together when the sag is changed.
	const auto line = [](float part) {
		return vec3(LAMPION_CHAIN * (part - 0.5f), HANGS - 0.36f * std::sin(PI * part), 0);
	};
	for (int i = 0; i < PARTS; ++i) {
		const vec3 from = line(float(i) / PARTS), to = line(float(i + 1) / PARTS);
		mat(kit, KIND_CLOTH);
		kit.rod(from, to, 0.016f, 0.016f, "6b5a48", 3);
		// With 12 parts this leaves out 1, 2, 5, 6, 9 and 10, the two on either side of each
		// lampion. Another number of PARTS would need both this test and the lampions' places
		// worked out anew.
		if (i % 4 == 1 || i % 4 == 2) continue;  // there the lampions hang
		const vec3 tip = 0.5f * (from + to) - vec3(0, 0.24f, 0);
		// For the parts that are left, 0, 3, 4, 7, 8 and 11, the colour index comes out as 1, 2,
		// 1, 2, 1, 2. Each pennant has two faces, one for either side.
		for (const float side: {-1.f, 1.f}) tri_facing(kit, from, to, tip, PAPER[(i * 3 + 1) % 4], {0, 0.3f, side});
	}
	for (int i = 0; i < 3; ++i) {
		// The lampions hang at the joints 2, 6 and 10 of the rope. The middle one is centred at
		// 0.42 - 0.23 = 0.19 with a radius of 0.18, so it ends 0.01 above the model's origin; a
		// deeper sag would push it below.
		const vec3 at = line((4.f * float(i) + 2) / PARTS) - vec3(0, 0.23f, 0);
		mat(kit, KIND_GLOW);
		kit.sphere(at, {0.17f, 0.18f, 0.17f}, PAPER[i], 10, 6);
		mat(kit, KIND_WOOD);
		// Rings of wood close the lampion at both ends: the lower covers -0.17 to -0.14, the upper
		// 0.15 to 0.18, flush with the top of the paper.
		for (const float end: {-0.17f, 0.15f}) kit.cylinder(at + vec3(0, end, 0), 0.07f, 0.07f, 0.03f, "5a4636", 7);
	}
}

// Felled when it was three hundred years old, and too broad for any saw to finish: now it is the table.
static void stump_table(MeshKit& kit) {
	constexpr float HIGH = 0.33f, WIDE = 0.95f;
	mat(kit, KIND_WOOD);
	// Pairs of radius and height, from the ground up. It begins at -0.02 so that no gap shows on
	// uneven ground, and the last point at radius 0 closes the top, 0.01 below the rings.
	constexpr vec2 bark[] = {{1.24f, -0.02f}, {1.08f, 0.07f}, {0.99f, 0.2f}, {WIDE, HIGH - 0.01f}, {0, HIGH - 0.01f}};
	lathe(kit, vec3(0), bark, BARK.darkened(0.08f), 18);
	for (int i = 0; i < 7; ++i) {
		// Seven steps of 0.9 make 6.3, about a full turn; the sine shifts each root a little, so
		// they don't stand like spokes.
		const vec3 out = out_at(0.9f * float(i) + 0.2f * std::sin(5 * float(i)));
		// Each root starts at 0.78, well inside the bark, and leaves it on its way down; i % 3
		// gives three lengths, 1.28, 1.38 and 1.48.
		kit.rod(0.78f * out + vec3(0, 0.12f, 0), (1.28f + 0.1f * float(i % 3)) * out + vec3(0, 0.02f, 0), 0.2f, 0.1f,
			BARK.darkened(0.04f * float(i % 3)), 7);
	}
	// Discs laid on one another, each 0.115 smaller and 0.0022 higher. Without the step in height
	// they would share a plane and flicker. The small shift sideways sets the heart of the tree
	// off centre.
	for (int ring = 0; ring < 8; ++ring)  // it has seen more than that
		kit.disc({0.012f * float(ring), HIGH + 0.0022f * float(ring), 0.01f * float(ring)},
			0.93f - 0.115f * float(ring), ring % 2 ? FRESH.darkened(0.16f) : FRESH.lightened(0.04f), 20);
	// The topmost ring is at 0.33 + 7 * 0.0022 = 0.3454, and the runner's underside at 0.35 -
	// 0.004 = 0.346. More rings or bigger steps would come through the cloth.
	const float top = HIGH + 0.02f;
	mat(kit, KIND_CLOTH);  // a runner across it
	kit.box({0, top, 0}, {1.5f, 0.008f, 0.42f}, "c8483e", yawed(0.35f));
	// The same turn as the red cloth beneath, and 0.004 higher, so that it lies along its middle
	// as a stripe.
	kit.box({0, top + 0.004f, 0}, {1.5f, 0.008f, 0.2f}, "f6ecd8", yawed(0.35f));
	mat(kit, KIND_GLAZE);
	for (int i = 0; i < 5; ++i) {
		// Five places around the table; each cup has the colour its plate has not. As five is odd,
		// the last place and the first look alike.
		const vec3 at = 0.66f * out_at(2 * PI * float(i) / 5 + 0.2f) + vec3(0, top, 0);
		kit.cylinder(at, 0.12f, 0.15f, 0.014f, i % 2 ? "5b8fb4" : "f4f0e4", 14);
		kit.cylinder(at + vec3(0.17f, 0, 0.05f), 0.042f, 0.046f, 0.085f, i % 2 ? "f4f0e4" : "5b8fb4", 7);
	}
	kit.cylinder({0, top, 0}, 0.17f, 0.24f, 0.05f, "4f8a86", 12);
	// Six steps of 1.05 go once around the bowl. The fruit is centred at 0.035, below the rim at
	// 0.05, so it lies in the bowl and still shows above it.
	for (int i = 0; i < 6; ++i)
		kit.sphere(vec3(0, top + 0.035f, 0) + 0.11f * out_at(1.05f * float(i)), vec3(0.06f, 0.05f, 0.06f),
			i % 2 ? "c43a2e" : "e2a83c", 7, 5);
}

// A piece of the same oak, with a cushion.
static void stump_seat(MeshKit& kit, const ModelParams&, Rng& rng) {
	constexpr Colour cushions[] = {"c8483e", "e2a83c", "4f8a86"};
	constexpr vec2 bark[] = {{0.34f, -0.02f}, {0.28f, 0.07f}, {0.27f, 0.24f}, {0, 0.24f}};
	mat(kit, KIND_WOOD);
	lathe(kit, vec3(0), bark, BARK, 11);
	// Lies 0.003 above the closed end of the bark, so the fresh wood wins over it.
	kit.disc({0, 0.243f, 0}, 0.25f, FRESH, 11);
	mat(kit, KIND_CLOTH);
	// Cutting off the fraction gives 0, 1 or 2; an upper bound of 3 could reach past the last
	// cushion. The cushion's lower half is sunk into the wood, which leaves a flat dome.
	kit.sphere({0, 0.255f, 0}, {0.23f, 0.05f, 0.23f}, cushions[int(draw(rng, 0, 2.99))], 11, 4);
}

// A crook as shepherds have it, rammed into the ground, with a storm lantern.
static void lantern_crook(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.rod({0, 0, 0}, {0.03f, 1.5f, 0}, 0.048f, 0.036f, "8a6a48", 7);
	vec3 last(0.03f, 1.5f, 0);
	for (int i = 1; i <= 6; ++i) {
		// Half a circle around (0.2, 1.5) with a radius of 0.17. It begins at x = 0.03, exactly
		// where the staff ends, and comes down at x = 0.37.
		const float turn = PI * float(i) / 6;
		const vec3 next(0.2f - 0.17f * std::cos(turn), 1.5f + 0.17f * std::sin(turn), 0);
		kit.rod(last, next, 0.036f, 0.034f, "8a6a48", 6);
		last = next;
	}
	// The same x as the end of the hook, so the lantern hangs plumb. If the arc changes, this has
	// to follow.
	const vec3 lamp(0.37f, 1.12f, 0);
	mat(kit, KIND_METAL);
	kit.rod(last, lamp + vec3(0, 0.2f, 0), 0.014f, 0.014f, IRON, 4);
	kit.cone(lamp + vec3(0, 0.13f, 0), 0.17f, 0.11f, IRON, 8);
	// The lantern's parts meet: the base ends at -0.12 from the lamp's middle, where the light
	// begins, and the light ends at 0.13, where the roof begins.
	kit.cylinder(lamp - vec3(0, 0.17f, 0), 0.14f, 0.12f, 0.05f, IRON, 8);
	for (int i = 0; i < 4; ++i) {
		// Four bars on the diagonals, at 0.125 just outside the light with its radius of 0.11;
		// closer in they would vanish in it.
		const vec3 out = 0.125f * out_at(PI * (0.25f + 0.5f * float(i)));
		kit.rod(lamp + out - vec3(0, 0.14f, 0), lamp + out + vec3(0, 0.14f, 0), 0.013f, 0.013f, IRON, 4);
	}
	mat(kit, KIND_GLOW);
	kit.cylinder(lamp - vec3(0, 0.12f, 0), 0.11f, 0.11f, 0.25f, "ffc766", 8);
}

// Keel up on two trunks, freshly painted. It lies along x.
static void upturned_boat(MeshKit& kit) {
	constexpr int ALONG = 14, ROUND = 10;
	constexpr float LONG = 1.62f, HIGH = 0.33f;
	// A point of the hull: i goes along the boat, k from one rim over the keel to the other. The
	// width falls to 0 at both ends, which closes the bow and the stern without extra faces.
	// Amidships the keel is at 0.075 + 0.33 = 0.405, at the ends at about 0.315. The power of 0.62
	// makes the sides steep and the bottom broad.
	const auto at = [](int i, int k) {
		const float way = 2 * float(i) / ALONG - 1, turn = PI * float(k) / ROUND;
		// Without the max, rounding could leave a tiny negative number, whose fractional power is
		// not a number; the same holds for the sine below, at half a turn.
		const float wide = 0.66f * std::pow(std::max(1 - std::pow(std::abs(way), 2.4f), 0.f), 0.62f);
		const float side = std::cos(turn);
		const float high =
			HIGH * (1 - 0.12f * way * way) * std::pow(std::max(std::sin(turn), 0.f), 0.62f) - 0.05f * way * way;
		return vec3(LONG * way, 0.075f + high, wide * side);
	};
	mat(kit, KIND_WOOD);
	// The trunks reach z = 0.72 on either side, beyond the hull's greatest half width of 0.66, so
	// the boat lies on them and not between them.
	for (const float x: {-0.75f, 0.75f}) log_piece(kit, {x, 0.05f, -0.72f}, {x, 0.05f, 0.72f}, 0.075f, BARK, 8);
	for (int k = 0; k < ROUND; ++k) {
		// Counts from the nearer rim, so both sides are painted alike: 0 to 4 and back to 0. Plank
		// 1 is the pale stripe, and of the inner ones only plank 3 is darkened.
		const int plank = std::min(k, ROUND - 1 - k);
		const Colour paint = plank == 1 ? Colour("f3ead6") : Colour("c94a38");
		for (int i = 0; i < ALONG; ++i)
			kit.quad(at(i, k), at(i + 1, k), at(i + 1, k + 1), at(i, k + 1),
				paint.darkened(plank > 1 ? 0.07f * float(plank % 2) : 0));
	}
	// Leaves out the first and the last piece, where the hull runs to a point. ROUND / 2 is the
	// ridge only as long as ROUND is even.
	for (int i = 1; i + 1 < ALONG; ++i)  // the keel
		kit.rod(at(i, ROUND / 2), at(i + 1, ROUND / 2), 0.032f, 0.032f, "f3ead6", 5);
	for (const float side: {-1.f, 1.f}) {  // its oars lean on it
		const vec3 blade(1.15f + 0.2f * side, 0.03f, 0.95f);
		kit.rod({-0.5f + 0.2f * side, 0.035f, 0.82f + 0.06f * side}, blade, 0.026f, 0.024f, "d0b084", 6);
		// The blade is 0.42 long and centred 0.2 beyond the shaft's end, so the two overlap by
		// about 0.01.
		kit.box(blade + vec3(0.2f, 0.005f, 0.015f), {0.42f, 0.024f, 0.15f}, "f3ead6", yawed(-0.06f));
	}
}

// Tells whose net lies below it, when it stands in the sea.
static void net_marker(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	// fishing_gear.cpp has a static function of the same name and measures; if both are to look
	// alike, change both.
	kit.rod({0, 0, 0}, {0.16f, 2.1f, 0}, 0.034f, 0.024f, "d8c49a", 6);
	mat(kit, KIND_GLAZE);
	kit.sphere({0.05f, 0.62f, 0}, {0.15f, 0.17f, 0.15f}, "e0683a", 9, 6);
	kit.cylinder({0.035f, 0.44f, 0}, 0.08f, 0.11f, 0.08f, "f3ead6", 8);
	mat(kit, KIND_CLOTH);
	for (const float side: {-1.f, 1.f})
		tri_facing(kit, {0.16f, 2.08f, 0}, {0.13f, 1.68f, 0}, {0.56f, 1.84f, 0.05f}, "d8402f", {0, 0.2f, side});
}

// Mown, turned and heaped up before the evening; two rows still lie as the scythe has left them.
static void haycocks(MeshKit& kit) {
	constexpr Colour hay = "d0b268";
	// A heap's y is its radius and not a height, so it is taken out before the heap is placed.
	constexpr vec3 heaps[] = {{-1.9f, 0.5f, -0.9f}, {-0.55f, 0.6f, -1.15f}, {0.95f, 0.52f, -0.95f},
		{2.2f, 0.44f, -1.2f}, {-1.2f, 0.58f, 0.35f}, {0.25f, 0.5f, 0.25f}, {1.65f, 0.62f, 0.4f}};  // y: how wide
	// The field has its own fixed seed, so it is the same in every place. Each draw changes all
	// that follow: add one in the middle and the rest of the hay lies differently. Keep two draws
	// out of the arguments of one call, whose order the language leaves open.
	Rng rng(23);
	mat(kit, KIND_CLOTH);
	for (const vec3 heap: heaps) {
		const vec3 foot(heap.x, 0, heap.z);
		constexpr float HIGH = 0.4f;
		// A point on the dome: turn goes around it, up climbs from 0 at the foot to a quarter turn
		// at the top, and out lifts it off the surface. With up at 0 it is at the heap's full
		// radius, and only out above the ground.
		const auto lies = [&](float turn, float up, float out) {
			return foot + (heap.y * std::cos(up) + out) * out_at(turn) + vec3(0, HIGH * std::sin(up) + out, 0);
		};
		// The solid core beneath the tufts, nearly the same curve as lies gives: 0.7 and 0.71 are
		// the point halfway up, at an eighth of a turn. It is darker, so gaps between the tufts
		// look like shade.
		const vec2 shape[] = {{heap.y, -0.01f}, {0.92f * heap.y, 0.39f * HIGH}, {0.7f * heap.y, 0.71f * HIGH},
			{0.38f * heap.y, 0.92f * HIGH}, {0, HIGH}};
		lathe(kit, foot, shape, hay.darkened(0.2f), 12);
		for (int i = 0; i < 110; ++i) {  // it hangs down all around, layer on layer
			// The arcsine of an even draw spreads the tufts evenly by height; drawing the angle
			// itself would crowd them at the top.
			const float turn = any_angle(rng), up = std::asin(draw(rng, 0.12, 0.99)), aslant = draw(rng, -0.35, 0.35);
			// The tip hangs lower than the root by 0.35 to 0.7 and stands off further, 0.03
			// against 0.015, so it covers the roots beneath as thatch does. The max stops it at
			// the foot; otherwise the lowest tufts would go into the ground.
			const vec3 root = lies(turn, up, 0.015f),
					   tip = lies(turn + aslant, std::max(up - draw(rng, 0.35, 0.7), 0.f), 0.03f);
			// A quarter turn from the outward direction, so the tuft's root lies flat along the
			// heap.
			const vec3 side = draw(rng, 0.03, 0.055) * out_at(turn + PI / 2);
			tri_facing(kit, root - side, root + side, tip, hay.darkened(draw(rng, -0.12, 0.2)), out_at(turn) + UP);
		}
	}
	for (int i = 0; i < 60; ++i) {
		// The remainder is the place within a row, the whole quotient the row: i = 0 to 29 lie
		// near z = 1.35, 30 to 59 near 2.1.
		const vec3 at(-2.4f + 0.16f * float(i % 30), 0.02f, 1.35f + 0.75f * float(i / 30) + draw(rng, -0.09, 0.09));
		const vec3 along = out_at(draw(rng, -0.7, 0.7));
		// The far edge is 0.03 higher than the near one, so overlapping wisps don't lie in one
		// plane.
		kit.quad(at - 0.2f * along - vec3(0.07f, 0, 0), at - 0.2f * along + vec3(0.07f, 0, 0),
			at + 0.2f * along + vec3(0.06f, 0.03f, 0), at + 0.2f * along + vec3(-0.06f, 0.03f, 0),
			hay.darkened(draw(rng, 0, 0.16)));
	}
}

static void hay_fork(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.rod({0, 0, 0}, {0.1f, 1.35f, 0.04f}, 0.03f, 0.026f, "b98a55", 6);
	kit.rod({-0.11f, 1.35f, 0.04f}, {0.31f, 1.35f, 0.04f}, 0.024f, 0.024f, "a07548", 5);
	// The tines stand 0.2 apart around x = 0.1, where the handle meets the bar, and start 0.01
	// below its middle, so they are joined to it.
	for (const float x: {-0.1f, 0.1f, 0.3f})
		kit.rod({x, 1.34f, 0.04f}, {x + 0.02f, 1.68f, 0.1f}, 0.021f, 0.01f, "a07548", 5);
}

// The guild's recruits have hit it a thousand times.
static void straw_man(MeshKit& kit) {
	constexpr Colour straw = "c8a564";
	mat(kit, KIND_WOOD);
	// The post goes through body and head and ends at 1.7, hidden by the helmet, which closes at
	// 1.72.
	kit.rod({0, 0, 0}, {0, 1.7f, 0}, 0.05f, 0.045f, "8a6a48", 7);
	kit.rod({-0.24f, 1.12f, 0}, {0.24f, 1.15f, 0}, 0.035f, 0.035f, "8a6a48", 6);
	mat(kit, KIND_CLOTH);
	constexpr vec2 body[] = {{0.13f, 0.55f}, {0.2f, 0.68f}, {0.24f, 1}, {0.19f, 1.22f}, {0.06f, 1.27f}, {0, 1.27f}};
	lathe(kit, vec3(0), body, straw, 10);
	for (const float y: {0.72f, 1.16f}) kit.torus({0, y, 0}, 0.21f, 0.022f, "7a5a3a", 10, 4);
	for (const float side: {-1.f, 1.f}) kit.sphere({0.24f * side, 1.14f, 0}, {0.07f, 0.09f, 0.09f}, straw, 7, 5);
	constexpr Colour rings[] = {"f3ead6", "c8402f", "f3ead6", "c8402f"};
	// Each ring is 0.042 smaller and 0.006 further forward than the last. The first, at 0.235,
	// only just clears the straw, whose radius at this height is about 0.233; a fatter body would
	// swallow the target.
	for (int i = 0; i < 4; ++i)
		kit.disc({0, 0.94f, 0.235f + 0.006f * float(i)}, 0.17f - 0.042f * float(i), rings[i], 12, pitched(PI / 2));
	kit.sphere({0, 1.42f, 0}, {0.16f, 0.17f, 0.16f}, straw.lightened(0.08f), 10, 6);
	mat(kit, KIND_METAL);
	constexpr vec2 pot[] = {{0.21f, 1.45f}, {0.2f, 1.56f}, {0.13f, 1.68f}, {0, 1.72f}};
	lathe(kit, vec3(0), pot, "8b949a", 10);
}

// Round shields and wooden swords, put down where the last ones ran out of breath.
static void practice_arms(MeshKit& kit) {
	constexpr Colour painted[] = {"3f6fa0", "c8402f", "e2a83c"};
	for (int i = 0; i < 3; ++i) {
		// The shields are 0.72 apart and 0.62 across, so they don't touch; the middle one is moved
		// forward a little to break the row.
		const vec3 at(-0.75f + 0.72f * float(i), 0.06f, 0.12f * float(i % 2));
		mat(kit, KIND_WOOD);
		kit.cylinder(at, 0.31f, 0.3f, 0.035f, painted[i], 16, true, pitched(0.12f));
		kit.box(at + vec3(0, 0.04f, 0), {0.56f, 0.012f, 0.09f}, "f3ead6", yawed(0.7f * float(i)) * pitched(0.12f));
		mat(kit, KIND_METAL);
		kit.torus(at + vec3(0, 0.035f, 0), 0.3f, 0.025f, "8b949a", 16, 4, pitched(0.12f));
		kit.sphere(at + vec3(0, 0.05f, 0), {0.08f, 0.05f, 0.08f}, "a9b1b6", 8, 4);
	}
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 3; ++i) {
		const vec3 grip(-0.7f + 0.6f * float(i), 0.04f, 0.62f), way = out_at(1.2f + 0.3f * float(i));
		kit.rod(grip, grip + 0.75f * way, 0.035f, 0.02f, "cfa66e", 5);
		// The sword's direction turned by a quarter within the ground plane, so the guard crosses
		// the blade squarely however the sword lies.
		const vec3 guard = grip + 0.17f * way, across(way.z, 0, -way.x);
		kit.rod(guard - 0.12f * across, guard + 0.12f * across, 0.026f, 0.026f, "8a6a48", 5);
	}
}

// The grandfather's wheelbarrow carries nothing any more, so flowers have moved in. Its wheel is toward +x.
static void flower_barrow(MeshKit& kit) {
	constexpr Colour wood = "b5804e", petals[] = {"f3ead6", "e8718a", "f2b83c", "9a7fd0"};
	mat(kit, KIND_WOOD);
	for (const float side: {-1.f, 1.f}) {
		// One pass makes a long board, a shaft, a leg and an end board. The sign of side mirrors
		// the first three across z, and the last along x. It also turns the tilt around, so the
		// long boards lean opposite ways.
		kit.box({0, 0.23f, 0.27f * side}, {0.86f, 0.2f, 0.035f}, wood, pitched(0.25f * side));
		// The shafts are 0.2 apart at the wheel and 0.6 at the grips, and so run past the wheel on
		// either side.
		kit.rod({0.62f, 0.14f, 0.1f * side}, {-0.92f, 0.24f, 0.3f * side}, 0.03f, 0.028f, wood.darkened(0.15f), 6);
		kit.rod({-0.36f, 0, 0.24f * side}, {-0.34f, 0.2f, 0.25f * side}, 0.03f, 0.03f, wood.darkened(0.15f), 6);
		kit.box({0.43f * side, 0.23f, 0}, {0.035f, 0.2f, 0.5f}, wood.darkened(0.06f));
	}
	// Radius and thickness together are 0.158 and the axle is at 0.155, so the wheel just touches
	// the ground, as the legs do.
	kit.torus({0.64f, 0.155f, 0}, 0.13f, 0.028f, "6f4d32", 14, 5, pitched(PI / 2));
	for (int i = 0; i < 3; ++i) {
		// Each rod is a whole diameter, so three of them, a sixth of a turn apart, look like six
		// spokes.
		const vec3 spoke(std::cos(PI * float(i) / 3), std::sin(PI * float(i) / 3), 0);
		kit.rod(
			vec3(0.64f, 0.155f, 0) - 0.13f * spoke, vec3(0.64f, 0.155f, 0) + 0.13f * spoke, 0.016f, 0.016f, wood, 4);
	}
	mat(kit, KIND_PLAIN);
	kit.box({0, 0.27f, 0}, {0.82f, 0.06f, 0.5f}, "4a3424");
	for (int i = 0; i < 34; ++i) {
		// The golden angle, about 2.4, with the root of the index: every plant gets the same area
		// and no rows appear. The first is 0.12 of the way out, the last 0.99, so none leaves the
		// box.
		const float out = std::sqrt((float(i) + 0.5f) / 34), turn = 2.39996f * float(i);
		// The bed is domed, from 0.4 in the middle to 0.33 at the edge, and stretched to 0.42 by
		// 0.27 to fit the barrow.
		const vec3 at(0.42f * out * std::cos(turn), 0.4f - 0.07f * out * out, 0.27f * out * std::sin(turn));
		mat(kit, KIND_PICKED);
		kit.blob(at - vec3(0, 0.05f, 0), {0.075f, 0.045f, 0.07f}, i % 2 ? "5d8a3c" : "74a048", 0.2f, 6, 3);
		mat(kit, KIND_PLAIN);
		// Every third plant has leaves only. Whole division gives the two blossoms between them
		// one colour: 0 and 1 the first, 3 and 4 the second, and from 12 on it begins again.
		if (i % 3 != 2) kit.sphere(at, {0.05f, 0.03f, 0.05f}, petals[i / 3 % 4], 6, 3);
	}
}

static void toadstools(MeshKit& kit) {
	for (int i = 0; i < 9; ++i) {
		// The sizes repeat in fours, 0.1, 0.135, 0.17 and 0.205, while the caps change in threes,
		// so size and colour don't go together.
		const float turn = 0.35f + 0.68f * float(i), size = 0.1f + 0.035f * float((i * 5) % 4);
		const vec3 foot = (1.5f + 0.14f * std::sin(3 * float(i))) * out_at(turn);
		mushroom(kit, foot, {.height = 2.1f * size, .radius = 1.25f * size, .cap = i % 3 ? "c8402f" : "8d5bb0"});
	}
}

// What the witch cooks has been on the fire for years. Beside it stand what goes in and what came out.
static void witch_hearth(MeshKit& kit) {
	mat(kit, KIND_PLAIN);
	kit.disc({0, 0.02f, 0}, 0.95f, "4a4038", 14);
	mat(kit, KIND_GLOW);
	// The embers wind outward from 0.08 to 0.44, inside the ring of stones at 0.78.
	for (int i = 0; i < 9; ++i)
		kit.blob(out_at(2.4f * float(i)) * (0.08f + 0.045f * float(i)) + vec3(0, 0.05f, 0), {0.09f, 0.06f, 0.08f},
			i % 2 ? "f08a2c" : "e85a24", 0.2f, 6, 3);
	mat(kit, KIND_STONE);
	for (int i = 0; i < 10; ++i)
		kit.blob(0.78f * out_at(2 * PI * float(i) / 10) + vec3(0, 0.07f, 0),
			{0.19f, 0.15f + 0.02f * float(i % 3), 0.17f}, Colour("8f8a90").darkened(0.05f * float(i % 3)), 0.25f, 7, 4);
	mat(kit, KIND_WOOD);
	const vec3 top(0, 2.15f, 0);
	for (int i = 0; i < 3; ++i) {
		const vec3 out = out_at(2 * PI * float(i) / 3 + PI);
		// Each pole goes past the middle and ends 0.12 on the other side, so the three cross at a
		// height of about 2.09, just below the rope that binds them at 2.15.
		kit.rod(0.98f * out, top - 0.12f * out + vec3(0, 0.2f, 0), 0.06f, 0.045f, "5e4936", 7);
	}
	mat(kit, KIND_CLOTH);
	kit.torus(top, 0.09f, 0.035f, TWINE, 9, 4);
	mat(kit, KIND_METAL);
	for (const float x: {-0.56f, 0.56f}) kit.rod({x, 1.06f, 0}, top, 0.018f, 0.018f, IRON, 4);
	// The outline climbs the outside, turns over the lip at 1.07 and comes back down inside to
	// 0.97. The brew closes it: at 0.99 the inner wall is 0.528 from the middle and the disc 0.53,
	// so no slit is left.
	constexpr vec2 pot[] = {
		{0.2f, 0.3f}, {0.5f, 0.42f}, {0.63f, 0.68f}, {0.57f, 0.94f}, {0.64f, 1.06f}, {0.56f, 1.07f}, {0.52f, 0.97f}};
	lathe(kit, vec3(0), pot, "33363c", 16);
	mat(kit, KIND_GLOW);
	kit.disc({0, 0.99f, 0}, 0.53f, "86e35c", 16);
	// The bubbles go out to 0.38, and the outermost is 0.09 big, so they stay within the rim.
	for (int i = 0; i < 6; ++i)
		kit.sphere(0.13f * std::sqrt(float(i)) * 1.3f * out_at(2.4f * float(i)) + vec3(0, 1, 0),
			vec3(0.05f + 0.02f * float(i % 3)), "b6f58a", 7, 4);
	mat(kit, KIND_WOOD);
	kit.rod({0.15f, 1, 0.1f}, {0.62f, 1.6f, 0.28f}, 0.028f, 0.028f, "b98a55", 5);
	constexpr vec2 stump[] = {{0.44f, -0.02f}, {0.34f, 0.1f}, {0.32f, 0.42f}, {0, 0.42f}};
	// The stump and its bottles are built around their own origin; the pop has to come before the
	// toadstools, which stand around the hearth.
	kit.push_at({-1.55f, 0, 0.25f});
	lathe(kit, vec3(0), stump, BARK.darkened(0.1f), 11);
	kit.disc({0, 0.425f, 0}, 0.3f, FRESH.darkened(0.1f), 11);
	constexpr Colour brews[] = {"b06ae0", "5fd0e0", "f0a03c"};
	for (int i = 0; i < 3; ++i) {
		// A third of a turn apart the bottles are 0.28 from each other, more than their width of
		// 0.18. They stand at 0.43, just above the cut wood at 0.425.
		const vec3 at = 0.16f * out_at(2.1f * float(i)) + vec3(0, 0.43f, 0);
		mat(kit, KIND_GLOW);
		kit.sphere(at + vec3(0, 0.09f, 0), 0.09f, brews[i], 8, 6);
		mat(kit, KIND_WOOD);
		kit.cylinder(at + vec3(0, 0.16f, 0), 0.03f, 0.035f, 0.09f, "a98258", 6);
	}
	kit.pop();
	toadstools(kit);
}

// Builders that take only the kit go through always_same; log_seat and stump_seat are entered as
// they are, since they draw the blanket's place and the cushion's colour.
static constexpr Recipe rows[] = {
	{"log_seat", log_seat, {.w = 2, .height = 0.37f, .foot_shade = true, .bulk = Bulk::large, .snow = {0.1f, 0.2f}}},
	{"lampion_pole", always_same<lampion_pole>, {.height = 2.93f, .light = {1.9f, 0.5f}}},
	{"lampion_chain", always_same<lampion_chain>, {.w = 3, .height = 0.8f}},
	{"stump_table", always_same<stump_table>,
		{.w = 3, .d = 3, .height = 0.45f, .foot_shade = true, .bulk = Bulk::large, .snow = {0.13f, 0.2f}}},
	{"stump_seat", stump_seat, {.height = 0.31f, .foot_shade = true, .snow = {0.1f, 0.2f}}},
	{"lantern_crook", always_same<lantern_crook>, {.height = 1.71f, .light = {2.4f}}},
	{"upturned_boat", always_same<upturned_boat>,
		{.w = 4, .d = 2, .height = 0.45f, .foot_shade = true, .bulk = Bulk::large, .snow = {0.08f, 0.3f, 0.85f}}},
	{"net_marker", always_same<net_marker>, {.height = 2.1f}},
	{"haycocks", always_same<haycocks>,
		{.w = 5, .d = 5, .height = 0.43f, .bulk = Bulk::large, .snow = {0.09f, 0.25f, 0.6f}}},
	{"hay_fork", always_same<hay_fork>, {.height = 1.68f}},
	{"straw_man", always_same<straw_man>, {.height = 1.72f}},
	{"practice_arms", always_same<practice_arms>, {.w = 2, .d = 2, .height = 0.17f, .bulk = Bulk::large}},
	{"flower_barrow", always_same<flower_barrow>, {.w = 2, .height = 0.43f, .snow = {0.08f, 0.25f}}},
	{"witch_hearth", always_same<witch_hearth>,
		{.w = 4, .d = 3, .height = 2.4f, .bulk = Bulk::large, .light = {2.6f, 0.7f, 1}}},
};
constinit const Family PropModels::GATHERINGS = rows;
