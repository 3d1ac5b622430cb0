// What lies on tables, counters and shelves, and a few things on the floor that nobody stumbles over.
#include "models/furniture/furniture.h"
#include "world/rooms/things.h"

using namespace PropModels;

namespace {
constexpr Colour CHINA = "f4efe2", PAPER = "f6efdd", WICKER = "b98a52";

// The point at is the middle of the foot. The drink lies 0.002 above the rim, as it would
// otherwise be hidden in the solid body. The kit is left at the plain kind, so a caller that goes
// on with glaze has to set it again.
void cup(MeshKit& kit, vec3 at, Colour colour) {
	kit.kind = KIND_GLAZE;
	kit.cylinder(at, 0.034f, 0.044f, 0.075f, colour, 8);
	kit.torus(at + vec3(0.052f, 0.04f, 0), 0.022f, 0.007f, colour, 8, 4, pitched(PI / 2));
	kit.kind = KIND_PLAIN;
	kit.disc(at + vec3(0, 0.077f, 0), 0.036f, "6b4a32", 8);
}

void candle(MeshKit& kit, vec3 at, float height) {
	kit.kind = KIND_PLAIN;
	kit.cylinder(at, 0.026f, 0.024f, height, "f3e6c8", 7);
	kit.kind = KIND_GLOW;
	// The middle of the flame is lifted by its own half height, so that its lower tip just touches
	// the wax.
	kit.sphere(at + vec3(0, height + 0.045f, 0), {0.019f, 0.045f, 0.019f}, "ffcf5a", 6, 4);
}

void candle_stick(MeshKit& kit, Rng&) {
	kit.kind = KIND_METAL;
	kit.cylinder({}, 0.075f, 0.07f, 0.014f, BRASS, 10);
	kit.torus({0.085f, 0.014f, 0}, 0.022f, 0.006f, BRASS, 8, 4);
	// The wax starts at 0.012, a little below the top of the 0.014 dish, so no slit shows between
	// them. This puts the middle of the flame at 0.012 + 0.13 + 0.045 = 0.187, close to the height
	// of 0.2 given in CANDLE.
	candle(kit, {0, 0.012f, 0}, 0.13f);
}

void tea_light(MeshKit& kit, Rng&) {  // in a jar, for tables where people throw their arms about
	kit.kind = KIND_GLOW;
	kit.sphere({0, 0.06f, 0}, {0.045f, 0.055f, 0.045f}, "ffb75a", 8, 5);
	kit.kind = KIND_METAL;
	kit.torus({0, 0.115f, 0}, 0.04f, 0.008f, BRASS, 10, 4);
	kit.cylinder({}, 0.05f, 0.046f, 0.02f, BRASS, 10);
}

void tea(MeshKit& kit, Rng&) {
	kit.kind = KIND_GLAZE;
	kit.sphere({0, 0.08f, 0}, {0.09f, 0.08f, 0.09f}, "6f9fb0", 10, 6);
	kit.cylinder({0, 0.15f, 0}, 0.04f, 0.03f, 0.02f, "5b8a9a", 8);
	kit.sphere({0, 0.18f, 0}, 0.014f, BRASS, 6, 4);
	kit.rod({0.07f, 0.07f, 0}, {0.15f, 0.14f, 0}, 0.02f, 0.012f, "6f9fb0", 6);
	// The handle is a ring stood upright; the part of it inside the pot is hidden by the belly.
	kit.torus({-0.1f, 0.09f, 0}, 0.04f, 0.01f, "6f9fb0", 10, 4, pitched(PI / 2));
	cup(kit, {0.2f, 0, 0.08f}, CHINA);
}

void book(MeshKit& kit, vec3 at, vec3 size, Colour colour, float yaw) {
	// Everything until pop() is measured from the middle of the book's underside, so books() can
	// stack by height alone.
	kit.push_at(at, yaw);
	kit.kind = KIND_PLAIN;
	kit.box({0, size.y / 2, 0}, size, colour);
	// The paper is as long and wide as the cover but pushed 0.006 and 0.004 aside, so it peeps out
	// on two sides and stays inside on the others. At 0.7 of the thickness it leaves a cover above
	// and below.
	kit.box({0.006f, size.y / 2, 0.004f}, {size.x, 0.7f * size.y, size.z}, PAPER);
	kit.pop();
}

void books(MeshKit& kit, Rng& rng) {
	float height = 0;
	for (int i = 0; i < 3; ++i) {
		// Thickness is kept because it lifts the next book: three of them reach between 0.105 and
		// 0.15. Each is 0.02 shorter than the one below, from 0.24 down to 0.2.
		const float thick = draw(rng, 0.035, 0.05), yaw = draw(rng, -0.4, 0.4);
		const Colour colour = BOOK_COLORS[rng.raw() % std::size(BOOK_COLORS)];
		book(kit, {0, height, 0}, {0.24f - 0.02f * float(i), thick, 0.17f}, colour, yaw);
		height += thick;
	}
}

void open_book(MeshKit& kit, Rng&) {
	kit.kind = KIND_PLAIN;
	kit.box({0, 0.008f, 0}, {0.36f, 0.014f, 0.25f}, "8a4a3a");
	for (const float side: SIDES) {
		// Multiplying both place and tilt by side mirrors the two halves about the spine. The
		// lines of print take the same tilt, or they would sink into the page.
		kit.box({0.082f * side, 0.026f, 0}, {0.16f, 0.02f, 0.23f}, PAPER, rolled(-0.12f * side));
		for (int i = 0; i < 4; ++i)
			kit.box({0.082f * side, 0.04f, -0.07f + 0.045f * float(i)}, {0.11f, 0.003f, 0.01f}, "8f8474",
				rolled(-0.12f * side));
	}
}

void papers(MeshKit& kit, Rng&) {
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 3; ++i) {
		const mat3 turn = yawed(0.35f * float(i) - 0.3f);
		// The sheets lie 0.005 apart and are 0.004 thick, so even where they overlap their faces
		// stay clear of each other.
		const vec3 at(0.06f * float(i) - 0.06f, 0.004f + 0.005f * float(i), 0.02f * float(i));
		kit.box(at, {0.17f, 0.004f, 0.23f}, PAPER.darkened(0.05f * float(2 - i)), turn);
		// Only the top sheet, i == 2, has writing. Its lines are moved by turn as well as turned
		// by it, so they stay on the page.
		for (int k = 0; i == 2 && k < 4; ++k)
			kit.box(at + turn * vec3(0, 0.004f, -0.07f + 0.04f * float(k)), {0.12f, 0.003f, 0.009f}, "7f8794", turn);
	}
	kit.rod({0.1f, 0.02f, 0.12f}, {0.24f, 0.02f, 0.02f}, 0.009f, 0.009f, "e0a43a", 5);
}

void ledger(MeshKit& kit, Rng& rng) {  // with the pen beside it: who pays later is written down
	open_book(kit, rng);
	kit.kind = KIND_GLAZE;
	// The open book reaches to x 0.18 and the ink pot begins at 0.235, so they stand apart. The
	// pen starts at 0.04, inside the 0.05 high pot.
	kit.cylinder({0.27f, 0, -0.06f}, 0.035f, 0.03f, 0.05f, "2e3a5a", 8);
	kit.kind = KIND_PLAIN;
	kit.rod({0.27f, 0.04f, -0.06f}, {0.33f, 0.22f, -0.1f}, 0.008f, 0.02f, "f2ead6", 5);
}

void vase_of(MeshKit& kit, Rng& rng, Colour vase, std::initializer_list<Colour> heads) {
	kit.kind = KIND_GLAZE;
	// The profile is given as pairs of radius and height, from the foot up. It begins and ends at
	// radius 0, which closes the vase below and above.
	turn(kit, {}, {{0, 0}, {0.045f, 0}, {0.06f, 0.06f}, {0.03f, 0.13f}, {0.038f, 0.15f}, {0, 0.15f}}, vase, 9);
	kit.kind = KIND_PLAIN;
	int i = 0;
	for (const Colour head: heads) {
		const float far = draw(rng, 0.05, 0.1), high = draw(rng, 0.24, 0.32);
		// The heads are spread evenly round the vase, whatever their number, and only reach and
		// height are random. An empty list gives a bare vase. The stems start at 0.13, below the
		// closed top at 0.15, so their ends are hidden.
		const vec3 tip = around(i++, int(heads.size()), 0.4f) * far + vec3(0, high, 0);
		kit.rod({0, 0.13f, 0}, tip, 0.007f, 0.006f, "5f8a4a", 4);
		kit.sphere(tip, {0.042f, 0.03f, 0.042f}, head, 7, 4);
		kit.sphere(tip + vec3(0, 0.022f, 0), 0.015f, "f7e38a", 5, 3);
	}
}
void vase(MeshKit& kit, Rng& rng) { vase_of(kit, rng, "7fb0c9", {"e0584a", "f2c14e", "f2a9c4", "e8836a"}); }
void daisies(MeshKit& kit, Rng& rng) {
	vase_of(kit, rng, "e9dfc8", {"fbf6ea", "fbf6ea", "f6e27a", "fbf6ea", "f6e27a"});
}

void basket(MeshKit& kit, float radius, float height) {
	kit.kind = KIND_WOOD;
	// The outline climbs the outside, crosses the rim and comes down again inside to a floor at
	// 0.03, so the basket is truly hollow. height must therefore be above 0.03. With radius 0.16
	// the rim runs from 0.144 to 0.16, and the ring below sits on its middle.
	turn(kit, {},
		{{0, 0}, {0.78f * radius, 0}, {radius, height}, {0.9f * radius, height}, {0.72f * radius, 0.03f}, {0, 0.03f}},
		WICKER, 12);
	kit.torus({0, height, 0}, 0.95f * radius, 0.012f, WICKER.darkened(0.15f), 12, 4);
}

void bread_basket(MeshKit& kit, Rng&) {
	basket(kit, 0.16f, 0.08f);
	Things::item(kit, "bread", {-0.03f, 0.04f, -0.02f}, 0.45f, 0.6f);
	Things::item(kit, "bread", {0.05f, 0.05f, 0.05f}, 0.38f, -0.5f);
}

void fruit(MeshKit& kit, Rng&) {
	constexpr std::string_view kinds[] = {"apple", "orange", "peach", "apple"};
	kit.kind = KIND_GLAZE;
	// A shallow bowl: the last point brings the inside down to 0.03 in the middle, and the fruit
	// is placed above that. Three pieces lie around the middle at 0.05 and the fourth rests on
	// them at 0.1.
	turn(kit, {}, {{0, 0}, {0.07f, 0}, {0.15f, 0.08f}, {0.14f, 0.085f}, {0, 0.03f}}, "e8dcc4", 12);
	for (int i = 0; i < 4; ++i)
		Things::item(
			kit, kinds[i], around(i, 4) * (i < 3 ? 0.065f : 0.01f) + vec3(0, i < 3 ? 0.05f : 0.1f, 0), 0.24f, float(i));
}

void eggs(MeshKit& kit, Rng&) {
	basket(kit, 0.15f, 0.09f);
	// Numbers 0 and 3 are brown. Odd ones lie further out than even ones, so the ring looks less
	// regular.
	for (int i = 0; i < 6; ++i)
		Things::item(kit, i % 3 ? "egg" : "brown_egg", around(i, 6) * (i % 2 ? 0.07f : 0.05f) + vec3(0, 0.05f, 0), 0.2f,
			float(i));
}

void scales(MeshKit& kit, Rng&) {
	kit.kind = KIND_METAL;
	kit.cylinder({}, 0.09f, 0.07f, 0.03f, BRASS, 10);
	kit.rod({0, 0.03f, 0}, {0, 0.3f, 0}, 0.013f, 0.011f, BRASS, 6);
	kit.rod({-0.17f, 0.28f, 0}, {0.17f, 0.3f, 0}, 0.01f, 0.01f, BRASS, 5);
	for (const float side: SIDES) {
		// The hooks repeat the slope of the beam, 0.28 on the left and 0.3 on the right. Whoever
		// tilts the beam has to change this too. Each pan hangs 0.17 below its hook, and the cords
		// end within the pan's 0.02 height.
		const vec3 hook(0.17f * side, 0.29f + 0.01f * side, 0);
		kit.cylinder(hook - vec3(0, 0.17f, 0), 0.045f, 0.075f, 0.02f, BRASS.lightened(0.15f), 10);
		for (const float edge: SIDES) kit.rod(hook, hook + vec3(0.06f * edge, -0.155f, 0), 0.005f, 0.005f, IRON, 3);
	}
}

void bell(MeshKit& kit, Rng&) {
	kit.kind = KIND_WOOD;
	kit.cylinder({}, 0.07f, 0.065f, 0.02f, DARK_WOOD, 10);
	kit.kind = KIND_METAL;
	// The lower half is sunk in the wooden foot and the table, which leaves a dome.
	kit.sphere({0, 0.025f, 0}, {0.055f, 0.05f, 0.055f}, BRASS, 10, 6);
	kit.sphere({0, 0.08f, 0}, 0.013f, BRASS, 5, 4);
}

void jars(MeshKit& kit, Rng& rng) {
	constexpr std::string_view kinds[] = {"honey", "jelly", "pickles", "honey"};
	for (int i = 0; i < 4; ++i) {
		// Both draws are made in statements of their own, which fixes their order; as arguments of
		// one call they could be taken either way round.
		const float out = draw(rng, -0.03, 0.03), yaw = draw(rng, -0.6, 0.6);
		Things::item(kit, kinds[i], {0.14f * float(i) - 0.21f, 0, out}, 0.5f, yaw);
	}
}

void ship(MeshKit& kit, Rng&) {  // in full sail
	kit.kind = KIND_WOOD;
	kit.box({0, 0.015f, 0}, {0.3f, 0.03f, 0.1f}, DARK_WOOD);
	kit.sphere({0, 0.085f, 0}, {0.17f, 0.045f, 0.05f}, "9a5f3a", 10, 5);
	kit.box({0, 0.1f, 0}, {0.26f, 0.02f, 0.07f}, OAK_WOOD);
	for (const float x: {-0.07f, 0.05f}) kit.rod({x, 0.1f, 0}, {x, 0.37f, 0}, 0.007f, 0.005f, DARK_WOOD, 4);
	kit.kind = KIND_CLOTH;
	// The same two x values as for the masts, so each pair of sails belongs to a mast and has to
	// move with it. The half width shrinks with height, from 0.085 at 0.18 to 0.075 at 0.28.
	for (const float x: {-0.07f, 0.05f})
		for (const float y: {0.18f, 0.28f})
			kit.sphere({x + 0.02f, y, 0}, {0.018f, 0.045f, 0.085f - 0.1f * (y - 0.18f)}, LINEN, 6, 4);
}

void skull(MeshKit& kit, Rng&) { Things::item(kit, "fossilized_skull", {}, 0.5f); }

// ---- on the floor, as flat as a rug

void doormat(MeshKit& kit, Rng&) {
	kit.kind = KIND_CLOTH;
	kit.box({0, 0.008f, 0}, {0.8f, 0.014f, 0.46f}, "8f6a3f");
	// The stripes reach 0.018 and the mat 0.015, just enough to tell the two apart.
	for (const float z: {-0.17f, 0.17f}) kit.box({0, 0.016f, z}, {0.74f, 0.004f, 0.04f}, "c9a05f");
}

void runner(MeshKit& kit, Colour colour) {  // long, for halls
	kit.kind = KIND_CLOTH;
	kit.box({0, 0.006f, 0}, {4.6f, 0.012f, 1.1f}, colour);
	for (const float side: SIDES) {
		kit.box({0, 0.014f, 0.44f * side}, {4.5f, 0.004f, 0.05f}, "e6cf9a");
		// The fringe goes from 2.28 to 2.38 while the cloth ends at 2.3, so each tassel is rooted
		// in it. Nine of them at 0.12 span z from -0.48 to 0.48.
		for (int i = 0; i < 9; ++i)
			kit.box({2.33f * side, 0.005f, -0.48f + 0.12f * float(i)}, {0.1f, 0.008f, 0.03f}, "e6cf9a");
	}
	for (int i = 0; i < 5; ++i)
		kit.box({-1.8f + 0.9f * float(i), 0.014f, 0}, {0.22f, 0.004f, 0.22f}, colour.lightened(0.25f), yawed(PI / 4));
}
void red_runner(MeshKit& kit, Rng&) { runner(kit, "9c4a44"); }
void green_runner(MeshKit& kit, Rng&) { runner(kit, "5c7a62"); }
void blue_runner(MeshKit& kit, Rng&) { runner(kit, "4f6d8c"); }

void shavings(MeshKit& kit, Rng& rng) {
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 26; ++i) {
		// An even draw of the distance, not of the area, crowds the shavings toward the middle, as
		// the inner rings are smaller.
		const float turn = draw(rng, 0, 6.28), far = draw(rng, 0.05, 0.7), yaw = draw(rng, 0, 6.28),
					size = draw(rng, 0.03, 0.055);
		const vec3 out = around(turn) * far;
		kit.box(out + vec3(0, 0.006f, 0), {size * 1.8f, 0.008f, 0.6f * size}, i % 3 ? "e8c88e" : "d2a86e", yawed(yaw));
	}
}

void leaflets(MeshKit& kit, Rng& rng) {  // thrown at the basket, and missed
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 5; ++i) {
		// Braces evaluate from left to right, so x is drawn before z with every compiler. Round
		// brackets would leave that order open.
		const vec3 at{draw(rng, -0.5, 0.5), 0.004f, draw(rng, -0.35, 0.35)};
		kit.box(at, {0.17f, 0.004f, 0.22f}, PAPER.darkened(0.04f * float(i % 3)), yawed(draw(rng, 0, 3)));
	}
}

// What the wind has carried in: thick in the middle, a few far out.
void fallen_leaves(MeshKit& kit, Rng& rng) {
	constexpr Colour KINDS[] = {"8c5f2e", "6f4a28", "a27c3c", "655a34", "7e4628"};
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 80; ++i) {
		// The power pushes the even draw outward only a little: 0.5 becomes 0.57, or 1.03 from the
		// middle, so the heap still thins toward its edge. The scale below by 0.7 makes it an oval
		// that reaches 1.8 in x and 1.26 in z.
		const float turn = draw(rng, 0, 6.28), far = 1.8f * std::pow(draw(rng, 0, 1), 0.8f), yaw = draw(rng, 0, 6.28),
					size = draw(rng, 0.13, 0.2), high = draw(rng, 0.006, 0.014);
		const Colour colour = vary(KINDS[rng.raw() % std::size(KINDS)], rng, 0.08f);
		kit.push_at(vec3(1, 1, 0.7f) * far * around(turn) + vec3(0, high, 0), yaw, size);
		const vec3 stalk(-0.75f, 0, 0), tip(0.8f, 0, 0), left(-0.05f, 0.12f, -0.42f), right(-0.05f, 0.08f, 0.42f);
		// Two triangles share the line from stalk to tip, and their outer corners are raised so
		// that the leaf curls. The second lists its corners the other way round, so that both face
		// upward.
		kit.tri(stalk, tip, left, colour);
		kit.tri(stalk, right, tip, colour.darkened(0.12f));
		kit.pop();
	}
}

void fallen_laths(MeshKit& kit, Rng& rng) {  // with the plaster that hung on them
	for (int i = 0; i < 7; ++i) {
		// Each lath lies 0.002 higher than the one before, so the tops of crossing laths don't
		// flicker.
		const vec3 at{draw(rng, -1.4, 1.4), 0.012f + 0.002f * float(i), draw(rng, -0.8, 0.8)};
		const float length = draw(rng, 0.35, 0.95), yaw = draw(rng, -0.7, 0.7);
		kit.kind = KIND_WOOD;
		kit.box(at, {length, 0.02f, 0.075f}, vary("6f5a44", rng, 0.12f), yawed(yaw));
	}
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 22; ++i) {
		// Crumbs keep at least 0.2 from the middle along x, and they rest on the floor, as half
		// their 0.016 thickness is 0.008.
		const float turn = draw(rng, 0, 6.28), far = draw(rng, 0.2, 1.5), yaw = draw(rng, 0, 3),
					size = draw(rng, 0.04, 0.11);
		kit.box(vec3(1, 1, 0.65f) * far * around(turn) + vec3(0, 0.008f, 0), {size, 0.016f, 0.7f * size},
			vary("b3aa92", rng, 0.08f), yawed(yaw));
	}
}

constexpr Things::Light CANDLE = {1.1f, 0.32f, 1, {0, 0.2f, 0}}, TEA_LIGHT = {1.2f, 0.36f, 1, {0, 0.12f, 0}};
// Each entry joins a name to its builder, and some add a light. That is why all builders take an
// Rng, even those that draw nothing. An entry without a light gets the default one.
constexpr Things::Recipe rows[] = {{"candle_stick", candle_stick, CANDLE}, {"tea_light", tea_light, TEA_LIGHT},
	{"tea", tea}, {"books", books}, {"open_book", open_book}, {"papers", papers}, {"ledger", ledger}, {"vase", vase},
	{"daisies", daisies}, {"bread_basket", bread_basket}, {"fruit", fruit}, {"eggs", eggs}, {"scales", scales},
	{"bell", bell}, {"jars", jars}, {"ship", ship}, {"skull", skull}, {"doormat", doormat}, {"red_runner", red_runner},
	{"green_runner", green_runner}, {"blue_runner", blue_runner}, {"shavings", shavings}, {"leaflets", leaflets},
	{"fallen_leaves", fallen_leaves}, {"fallen_laths", fallen_laths}};
}
// constinit makes the compiler refuse any initialiser that would have to run at start-up, so the
// family is ready before other static objects are built.
constinit const Things::Family Things::ON_TABLES = rows;
