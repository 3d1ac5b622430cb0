// Seats, tables, beds, and the large pieces of a room. Wide ones grow with their size in tiles.
#include "models/items/furniture.h"

using namespace ItemModels;
using namespace ItemModels::Furniture;

// Pieces face towards positive z and have their backs at negative z, so details on a front are
// pushed out along this direction.
static const vec3 FRONT(0, 0, 1);

// ---- seats

static void seat(MeshKit& kit, float width, Colour c) {
	// The board spans 0.41 to 0.47 in height and the legs are given 0.42, so they end inside it
	// and leave no gap. The kit is still on wood when this returns, which bench() relies on for
	// its extra slats.
	kit.kind = KIND_WOOD;
	kit.box({0, 0.44f, 0.03f}, {width, 0.06f, 0.44f}, c.lightened(0.05f));
	legs(kit, {width - 0.04f, 0.4f}, 0.42f, 0.03f, c.darkened(0.1f));
	// The posts start at 0.42, inside the board. They are 0.05 deep against 0.035 for the rails at
	// the same z, so the front faces do not coincide where the two cross.
	for (const float side: {-1.f, 1.f}) kit.box({side * (width / 2 - 0.04f), 0.7f, -0.17f}, {0.05f, 0.56f, 0.05f}, c);
	for (const float y: {0.62f, 0.8f}) kit.box({0, y, -0.17f}, {width - 0.04f, 0.07f, 0.035f}, c.lightened(0.08f));
}
static void chair(MeshKit& kit, const Look& look) {
	seat(kit, 0.46f, look.c);
	// The kind stays on the kit until it is set again, so the cushion has to change it after
	// seat(). Its underside at 0.46 lies just below the top of the board at 0.47.
	kit.kind = KIND_CLOTH;
	rounded_box(
		kit, {0, 0.49f, 0.03f}, {0.4f, 0.06f, 0.38f}, accent(look, look.c.mixed("c8503a", 0.6f)), {.edge = 0.4f});
}
static void bench(MeshKit& kit, const Look& look) {
	const float width = 0.85f * float(look.size.col);
	seat(kit, width, look.c);
	// Two slats at the quarters of the width, at 0.425 to either side for a bench of two tiles.
	// They are thinner than the rails, so they show only above, between and below them.
	for (const float side: {-1.f, 1.f}) kit.box({side * width / 4, 0.7f, -0.17f}, {0.05f, 0.3f, 0.03f}, look.c);
}
static void stool(MeshKit& kit, const Look& look) {
	kit.kind = KIND_WOOD;
	kit.cylinder({0, 0.46f, 0}, 0.22f, 0.22f, 0.06f, look.c.lightened(0.05f), 16);
	for (int i = 0; i < 4; ++i) {
		// The eighth of a turn puts the legs on the diagonals.
		const vec3 out = around(i, 4, PI / 4);
		kit.rod(out * 0.15f + UP * 0.46f, out * 0.2f, 0.025f, 0.025f, look.c, 5);
	}
	// The legs lean from 0.15 out at the seat to 0.2 on the floor, which makes about 0.18 at this
	// height. The ring has that radius and so runs through all four; change the lean and it must
	// follow.
	kit.torus({0, 0.18f, 0}, 0.18f, 0.012f, look.c.darkened(0.1f), 12, 4);
}
static void upholstered(MeshKit& kit, const Look& look, float width, int cushions) {
	const Colour c = look.c;
	kit.kind = KIND_CLOTH;
	rounded_box(kit, {0, 0.22f, 0.02f}, {width, 0.3f, 0.78f}, c.darkened(0.08f), {.edge = 0.3f});
	rounded_box(kit, {0, 0.62f, -0.28f}, {width - 0.1f, 0.56f, 0.22f}, c);
	for (const float side: {-1.f, 1.f})
		rounded_box(
			kit, {side * (width / 2 - 0.08f), 0.46f, 0.04f}, {0.17f, 0.3f, 0.74f}, c.lightened(0.04f), {.edge = 0.4f});
	// The 0.32 is 0.16 for each arm. A sofa of two tiles is 1.8 wide, which leaves 1.48, or 0.74
	// for each of two cushions, with middles at -0.37 and 0.37. Each is drawn 0.02 narrower so
	// that a joint shows.
	const float each = (width - 0.32f) / float(cushions);
	for (int i = 0; i < cushions; ++i)
		rounded_box(kit, {-width / 2 + 0.16f + each * (float(i) + 0.5f), 0.43f, 0.08f}, {each - 0.02f, 0.13f, 0.6f},
			c.lightened(0.08f), {.edge = 0.4f});
	kit.kind = KIND_WOOD;
	legs(kit, {width - 0.06f, 0.7f}, 0.08f, 0.035f, "6a4a30");
}
// The cushions grow with the sofa: there are two of them however many tiles it covers.
static void sofa(MeshKit& kit, const Look& look) { upholstered(kit, look, 0.9f * float(look.size.col), 2); }
static void armchair(MeshKit& kit, const Look& look) { upholstered(kit, look, 0.9f, 1); }

// ---- tables

static void table(MeshKit& kit, const Look& look) {
	const float w = 0.9f * float(look.size.col), d = 0.8f * float(look.size.row);
	const Colour c = look.c;
	kit.kind = KIND_WOOD;
	kit.box({0, 0.7f, 0}, {w, 0.07f, d}, c.lightened(0.05f));
	legs(kit, {w - 0.06f, d - 0.06f}, 0.67f, 0.035f, c.darkened(0.1f));
	// The frame under the top reaches up to 0.67 and the top begins at 0.665, so they overlap
	// slightly. It is set in by 0.05 on each side.
	kit.box({0, 0.62f, 0}, {w - 0.1f, 0.1f, d - 0.1f}, c.darkened(0.08f));
	kit.kind = KIND_CLOTH;
	// The runner's upper face is at 0.745, a hundredth above the wood, and it sticks out as far at
	// both ends. Flush with the table, the two surfaces would flicker.
	kit.box({0, 0.72f, 0}, {0.35f * w, 0.05f, d + 0.02f}, accent(look, "c8503a"));
}
static void round_table(MeshKit& kit, const Look& look) {
	// The shorter side decides, so the top stays a circle within its tiles: 3 by 2 gives a radius
	// of 0.84.
	const float r = 0.42f * float(std::min(look.size.col, look.size.row));
	const Colour c = look.c;
	kit.kind = KIND_WOOD;
	kit.cylinder({0, 0.68f, 0}, r, r, 0.06f, c.lightened(0.05f), 48);
	kit.cylinder({0, 0.08f, 0}, 0.08f, 0.07f, 0.6f, c.darkened(0.1f));
	kit.cylinder({}, 0.32f, 0.26f, 0.08f, c.darkened(0.15f), 12);
	kit.kind = KIND_PLAIN;
	const Colour blooms[] = {"e87090", "f0c040", "f8f2e8"};
	// The shift undoes what the scaling does to the vase's foot: 1.5 * 0.74 - 0.37 is 0.74 again,
	// and x and z work out likewise. The vase and its flowers thus grow by half but still stand on
	// the table. Move the foot and this shift must be worked out anew.
	const Pose vase(kit, 1.5f * mat3(1), vec3(-0.05f, -0.37f, -0.025f));
	lathe(kit, {0.1f, 0.74f, 0.05f}, {{0, 0}, {0.08f, 0}, {0.1f, 0.1f}, {0.05f, 0.2f}, {0.06f, 0.24f}}, "e8dcc0");
	for (int i = 0; i < 3; ++i) {
		const float f = float(i);
		kit.kind = KIND_FOLIAGE;
		blade(kit, {0.1f, 0.96f, 0.05f}, {-0.5f + 0.5f * f, 1, 0.2f}, FRONT, 0.16f, 0.05f, "5f9a4a", rounded, 0.3f);
		kit.kind = KIND_PLAIN;
		kit.sphere({0.03f + 0.07f * f, 1.07f + 0.04f * float(i % 2), 0.08f}, 0.05f, blooms[i], 8, 5);
	}
}

// ---- beds

// As large as the house's own: two tiles long, with its head at the back of the tile that it was set on.
static void bed(MeshKit& kit, const Look& look, int pillows) {
	// The width comes from the number of pillows and not from the size in tiles: 0.84 for one,
	// 1.68 for two.
	const float w = 0.84f * float(pillows), l = 1.86f;
	// Moves the bed by 0.43, so that its head end goes from -0.93 to -0.5, the back edge of a tile
	// around the origin. Everything below is measured from the middle of the bed.
	const Pose pose(kit, mat3(1), {0, 0, (l - 1) / 2});
	const Colour c = look.c, blanket = accent(look, "5a8ac0");
	kit.kind = KIND_WOOD;
	kit.box({0, 0.44f, -l / 2 + 0.05f}, {w + 0.08f, 0.88f, 0.1f}, c);
	kit.box({0, 0.89f, -l / 2 + 0.05f}, {w + 0.14f, 0.07f, 0.13f}, c.lightened(0.08f));
	kit.box({0, 0.29f, l / 2 - 0.04f}, {w + 0.08f, 0.58f, 0.08f}, c);
	// A hundredth shorter than the whole bed, so its ends stay inside the head and foot boards.
	kit.box({0, 0.2f, 0}, {w, 0.2f, l - 0.01f}, c.darkened(0.1f));
	kit.kind = KIND_CLOTH;
	rounded_box(kit, {0, 0.38f, 0}, {w - 0.04f, 0.2f, l - 0.14f}, "f4efe4", {.edge = 0.3f});
	// The blanket is a little wider than the frame and hides its upper edge. The folded strip
	// after it is wider still and lies across the end nearest the pillows.
	rounded_box(kit, {0, 0.43f, 0.14f * l}, {w + 0.02f, 0.16f, 0.66f * l}, blanket, {.edge = 0.3f});
	kit.box({0, 0.5f, -0.18f * l}, {w + 0.03f, 0.07f, 0.16f}, blanket.lightened(0.25f));
	// Works for one or two pillows only. With two, w is 1.68 and the middles are about 0.4 to
	// either side; in both cases a pillow is 0.64 wide.
	for (int i = 0; i < pillows; ++i)
		rounded_box(kit, {pillows == 1 ? 0 : (-0.24f + 0.48f * float(i)) * w, 0.54f, -l / 2 + 0.3f},
			{w / float(pillows) - 0.2f, 0.14f, 0.34f}, "fbf8f0", {.edge = 0.45f});
}
static void single_bed(MeshKit& kit, const Look& look) { bed(kit, look, 1); }
static void double_bed(MeshKit& kit, const Look& look) { bed(kit, look, 2); }

// ---- along the walls

static void bookcase(MeshKit& kit, const Look& look) {
	const float w = 0.85f * float(look.size.col), right = w / 2 - 0.1f;
	const Colour c = look.c;
	kit.kind = KIND_WOOD;
	kit.box({0, 0.9f, -0.2f}, {w, 1.8f, 0.04f}, c.darkened(0.2f));
	for (const float side: {-1.f, 1.f}) kit.box({side * w / 2, 0.9f, -0.02f}, {0.06f, 1.8f, 0.4f}, c);
	// Five boards 0.43 apart make four shelves. They are slightly less deep than the sides, so
	// their front edges do not share a plane.
	for (int i = 0; i < 5; ++i) kit.box({0, 0.03f + 0.43f * float(i), -0.02f}, {w, 0.05f, 0.395f}, c.lightened(0.05f));
	kit.kind = KIND_PLAIN;
	const Colour covers[] = {"c8503a", "4a7ab0", "e0b040", "5f9a4a", "8a5ab0", "e8dcc0", "3a6a5a"};
	for (int s = 0; s < 4; ++s) {
		float x = -w / 2 + 0.06f;
		// A shelf is filled until the room runs out, not to a fixed count. The loop ends because a
		// book is at least 0.09 thick.
		for (int k = 0; x < right; ++k) {
			// A step of 20 gives each shelf its own run of numbers, as long as no shelf holds more
			// than 20 books.
			const int n = 20 * s + k;
			// The numbers depend on n alone, so a bookcase looks the same each time it is built. A
			// book is at most 0.36 high and stands at 0.055 above its board's middle, which keeps
			// an upright one below the next board, whose underside is 0.405 above that middle.
			const float thick = 0.09f + 0.05f * rnd(n, 3), high = 0.26f + 0.1f * rnd(n, 5);
			// The first 0.15 is a share, about one book in seven; the second is the angle in
			// radians.
			const mat3 lean = rolled(rnd(n, 7) <= 0.15f ? 0.15f : 0);
			kit.box({x + thick / 2, 0.055f + 0.43f * float(s) + high / 2, 0}, {thick - 0.006f, high, 0.28f},
				covers[(3 * s + k) % 7], lean);
			x += thick;
		}
	}
}
static void dresser(MeshKit& kit, const Look& look) {
	const float w = 0.8f * float(look.size.col);
	const Colour c = look.c;
	kit.kind = KIND_WOOD;
	kit.box({0, 0.5f, 0}, {w, 0.86f, 0.5f}, c);
	kit.box({0, 0.95f, 0}, {w + 0.06f, 0.05f, 0.56f}, c.lightened(0.08f));
	legs(kit, {w - 0.04f, 0.44f}, 0.08f, 0.035f, c.darkened(0.2f));
	for (int row = 0; row < 3; ++row)
		for (int j = 0; j < 2; ++j) {
			const vec3 at(-w / 4 + w / 2 * float(j), 0.22f + 0.27f * float(row), 0.255f);
			// Set again in every round, as the knob of the drawer before has left the kit on
			// metal.
			kit.kind = KIND_WOOD;
			kit.box(at, {w / 2 - 0.06f, 0.23f, 0.025f}, c.lightened((row + j) % 2 ? 0.14f : 0.08f));
			kit.kind = KIND_METAL;
			kit.sphere(at + FRONT * 0.02f, {0.035f, 0.035f, 0.025f}, BRASS, 8, 5);
		}
}
static void fireplace(MeshKit& kit, const Look& look) {
	const float w = 0.85f * float(look.size.col);
	const Colour c = look.c, log = "7a5230", flame = "f08a3a";
	kit.kind = KIND_STONE;
	kit.box({0, 0.55f, -0.12f}, {w, 1.1f, 0.5f}, c);
	kit.box({0, 1.45f, -0.2f}, {0.6f * w, 0.7f, 0.34f}, c.darkened(0.06f));
	for (int i = 0; i < 8; ++i) {
		// The stones sit on the front face at z 0.13. Odd and even ones differ in depth, so two
		// that overlap by chance do not share a front.
		const vec3 at(-w / 2 + 0.12f + (w - 0.24f) * rnd(i, 3), 0.15f + 0.85f * rnd(i, 5), 0.13f);
		kit.box(at, {0.2f, 0.09f, 0.024f + 0.006f * float(i % 2)}, i % 2 ? c.lightened(0.07f) : c.darkened(0.05f));
	}
	kit.kind = KIND_WOOD;
	kit.box({0, 1.12f, -0.06f}, {w + 0.12f, 0.08f, 0.66f}, "8a5a34");
	kit.kind = KIND_PLAIN;
	// The opening's front is at 0.155 and the stones reach 0.145 at most, so it covers those that
	// fall in its place. It is 0.8 wide whatever the size of the fireplace.
	slab(kit, {0, 0.08f, 0.14f},
		{{-0.4f, 0}, {0.4f, 0}, {0.4f, 0.5f}, {0.3f, 0.64f}, {0, 0.7f}, {-0.3f, 0.64f}, {-0.4f, 0.5f}}, 0.03f, DARK);
	kit.kind = KIND_WOOD;
	// Each pair is height and depth, not x and y. The quarter turn lays a log along x, from -0.22
	// to 0.22.
	for (const vec2 at: {vec2(0.14f, 0.16f), vec2(0.22f, 0.13f)})  // both before the opening
		kit.cylinder({-0.22f, at.x, at.y}, 0.06f, 0.06f, 0.44f, log, 7, true, rolled(-PI / 2));
	kit.kind = KIND_GLOW;
	for (int i = 0; i < 4; ++i)
		kit.cone({-0.18f + 0.12f * float(i), 0.16f, 0.15f}, 0.08f, 0.3f + 0.1f * float(i % 2),
			flame.lightened(0.15f * float(i % 2)), 6);
	for (const float x: {-0.3f, 0.32f}) {
		kit.kind = KIND_PLAIN;
		kit.cylinder({x, 1.16f, 0}, 0.04f, 0.04f, 0.14f, "f4ecd8", 10);
		kit.kind = KIND_GLOW;
		kit.cone({x, 1.3f, 0}, 0.025f, 0.06f, "f8d060", 5);
	}
}
// What is in the water lies on the front of its glass.
static void aquarium(MeshKit& kit, const Look& look) {
	const float w = 0.85f * float(look.size.col);
	kit.kind = KIND_WOOD;
	kit.box({0, 0.3f, 0}, {w, 0.6f, 0.5f}, "8a5a34");
	kit.kind = KIND_GLASS;
	kit.box({0, 0.88f, 0}, {w - 0.08f, 0.52f, 0.42f}, "6ab0d8");
	kit.kind = KIND_METAL;
	for (const float y: {1.15f, 0.62f}) kit.box({0, y, 0}, {w - 0.04f, 0.04f, 0.46f}, look.c);
	kit.kind = KIND_PLAIN;
	// The sand's front at 0.22 is before the plants at 0.216 and hides their feet, which start at
	// 0.7, below its top at 0.715.
	kit.box({0, 0.675f, 0}, {w - 0.06f, 0.08f, 0.44f}, "e8d8a8");
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 4; ++i)
		blade(kit, {-0.35f * w + 0.12f * float(i), 0.7f, 0.216f}, {0.1f * (float(i) - 1.5f), 1, 0}, FRONT,
			0.34f - 0.06f * float(i % 2), 0.04f, "4a9a5a", pointed, 0.2f);
	kit.kind = KIND_PLAIN;
	const Colour fish[] = {"f08a3a", "f0c040", "e05a8a"};
	for (int i = 0; i < 3; ++i) {
		const vec3 at(0.04f + 0.22f * float(i), 0.84f + 0.14f * float(i % 2), 0.216f);
		kit.sphere(at, {0.1f, 0.065f, 0.014f}, fish[i], 10, 5);
		// The tail's point lies inside the body, which is 0.1 long to each side, so the two join.
		// The eye is at the other end: the fish swim towards negative x.
		poly(kit, {at + vec3(0.065f, 0, 0.006f), at + vec3(0.13f, -0.045f, 0.006f), at + vec3(0.13f, 0.045f, 0.006f)},
			fish[i]);
		kit.sphere(at + vec3(-0.045f, 0.012f, 0.012f), {0.011f, 0.011f, 0.006f}, DARK, 6, 4);
	}
}
static void piano(MeshKit& kit, const Look& look) {
	const float w = 0.8f * float(look.size.col), keys = w - 0.14f;
	const Colour c = look.c;
	kit.kind = KIND_WOOD;
	kit.box({0, 0.7f, -0.45f}, {w, 1.4f, 0.5f}, c);
	kit.box({0, 1.42f, -0.45f}, {w + 0.06f, 0.05f, 0.56f}, c.lightened(0.1f));
	kit.box({0, 0.68f, -0.08f}, {w - 0.01f, 0.1f, 0.36f}, c.lightened(0.05f));
	for (const float side: {-1.f, 1.f}) kit.box({side * (w / 2 - 0.05f), 0.32f, -0.08f}, {0.08f, 0.64f, 0.08f}, c);
	kit.box({0, 0.42f, 0.45f}, {0.45f * w, 0.06f, 0.36f}, c.lightened(0.08f));
	legs(kit, {0.45f * w - 0.04f, 0.32f}, 0.4f, 0.03f, c, {0, 0, 0.45f});
	kit.kind = KIND_PLAIN;
	kit.box({0, 0.74f, -0.03f}, {keys, 0.03f, 0.2f}, "f8f4ec");
	// The white keys are one strip, and the black ones sit on its joints, 0.06 apart. Leaving out
	// 2 and 6 of every seven gives the groups of two and three of a real keyboard. Two tiles make
	// keys 1.46 and so 24 joints.
	for (int i = 0; i < int(keys / 0.06f); ++i)
		if (const int in_octave = i % 7; in_octave != 2 && in_octave != 6)
			kit.box({-keys / 2 + 0.06f * float(i + 1), 0.765f, -0.07f}, {0.03f, 0.03f, 0.12f}, DARK);
	kit.box({0, 1, -0.17f}, {0.5f, 0.26f, 0.02f}, "f4ecd8", pitched(-0.2f));
}
static void crate(MeshKit& kit, const Look& look) {
	const Colour c = look.c, batten = c.darkened(0.3f);
	kit.kind = KIND_WOOD;
	kit.box({0, 0.3f, 0}, {0.6f, 0.6f, 0.6f}, c);
	// Planks, battens and the diagonal end at 0.307, 0.32 and 0.325, so each layer lies visibly
	// over the one before.
	for (const float y: {0.1f, 0.3f, 0.5f}) kit.box({0, y, 0.302f}, {0.58f, 0.14f, 0.01f}, c.lightened(0.1f));
	for (const float x: {-0.27f, 0.27f}) {
		kit.box({x, 0.3f, 0.305f}, {0.07f, 0.598f, 0.03f}, batten);
		kit.box({x, 0.602f, 0}, {0.07f, 0.02f, 0.6f}, batten);
	}
	kit.box({0, 0.3f, 0.315f}, {0.74f, 0.07f, 0.02f}, batten, rolled(0.78f));
}

static void furniture(MeshKit& kit, const Look& look) {
	struct Piece {
		void (*draw)(MeshKit&, const Look&);
		bool on_wall = false;
	};
	// A new piece needs its word here, and true if its back is to touch the wall.
	static constexpr Form<Piece> forms[] = {{"crate", {crate}}, {"chair", {chair}}, {"stool", {stool}},
		{"bench", {bench}}, {"table", {table}}, {"round_table", {round_table}}, {"sofa", {sofa}},
		{"armchair", {armchair}}, {"bookcase", {bookcase}}, {"plant", {plant}}, {"lamp", {lamp}},
		{"fireplace", {fireplace}}, {"rug", {rug}}, {"painting", {painting, true}}, {"clock", {clock, true}},
		{"bed", {single_bed}}, {"double_bed", {double_bed}}, {"dresser", {dresser}}, {"aquarium", {aquarium}},
		{"shelf", {shelf, true}}, {"candles", {candles}}, {"piano", {piano}}, {"globe", {globe}},
		{"pet_bed", {pet_bed}}, {"snowman", {snowman}}, {"deco_pumpkin", {pumpkins}}};
	const Piece& piece = chosen(look, forms);
	// For a piece one tile deep this is z -0.47. A picture frame reaches 0.03 behind its origin,
	// so its back meets the tile's edge at -0.5.
	const vec3 wall(0, 1, -float(look.size.row) / 2 + 0.03f);
	// A placed wall piece is moved up to the wall; one in a slot stays at the origin and is
	// tilted. Pieces for the floor get neither.
	const Pose pose(
		kit, leaned(piece.on_wall && !look.placed ? 0.3f : 0), piece.on_wall && look.placed ? wall : vec3(0));
	piece.draw(kit, look);
	// Pieces leave the kit on the kind they used last, such as cloth after a bed, so it is put
	// back for whatever is drawn next.
	kit.kind = KIND_PLAIN;
}

static constexpr Recipe rows[] = {{"furniture", furniture, {"a8764a", "6a9a4a", "e8dcc0"}, Size::tiles}};
// constinit makes the compiler refuse a value that would need code at startup, so other static
// objects can use this without depending on the order of initialisation.
constinit const Family ItemModels::FURNITURE = rows;
