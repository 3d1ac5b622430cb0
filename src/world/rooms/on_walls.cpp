// What hangs on the walls of homes and shops.
#include "models/furniture/furniture.h"
#include "world/rooms/things.h"

using namespace PropModels;

namespace {
// Like the rest of this unnamed namespace, PAPER is private to this source file, so it doesn't
// clash with the one for the tables.
constexpr Colour PAPER = "f6efdd", INK = "4a4038", SLATE = "34423c";

void sheet(MeshKit& kit, vec3 at, vec2 size, Colour colour, float lean = 0) {
	// Several builders draw on right after a sheet without setting a kind, and count on the plain
	// one left here.
	kit.kind = KIND_PLAIN;
	// at is the middle of the sheet, so its front lies 0.004 before at.z. A lean turns the sheet
	// about that middle.
	kit.box(at, {size.x, size.y, 0.008f}, colour, rolled(lean));
}

void framed(MeshKit& kit, vec2 size, Colour frame, Colour canvas) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0, 0.02f}, {size.x + 0.09f, size.y + 0.09f, 0.04f}, frame);
	// The canvas is sunk into the 0.04 deep frame and its front stands at 0.046. What is painted
	// on it must lie further out than that, which is why the pictures below start their layers at
	// 0.047 or more. The frame shows 0.045 wide on every side.
	sheet(kit, {0, 0, 0.042f}, size, canvas);
}

// ---- shelves: a board on two brackets, and what stands on it
void board(MeshKit& kit, float width, Colour wood = OAK_WOOD) {
	kit.kind = KIND_WOOD;
	// The upper side of the board is at y 0, so whatever is placed at height 0 stands on it. The
	// middle of its depth is z 0.13, which the shelves use for their things.
	kit.box({0, -0.02f, 0.13f}, {width, 0.04f, 0.26f}, wood);
	for (const float side: SIDES)
		kit.wedge({(width / 2 - 0.16f) * side, -0.1f, 0.07f}, {0.035f, 0.13f, 0.14f}, 0, wood.darkened(0.2f));
}

void shelf_of(MeshKit& kit, Rng& rng, float width, std::initializer_list<std::string_view> things, float size = 0.52f) {
	board(kit, width);
	float x = -width / 2 + 0.14f;
	// The first and last thing keep 0.14 from the ends. A width of 1.5 with eight things gives
	// steps of 1.22 / 7, about 0.174. The lower limit of 1 avoids a division by zero when there is
	// only one thing, which then stands at the left. An empty list never enters the loop.
	const float step = (width - 0.28f) / float(std::max<size_t>(things.size() - 1, 1));
	for (const std::string_view one: things) {
		// An empty name leaves its place free: nothing is drawn and no number is taken from rng,
		// but x still moves on.
		if (!one.empty()) Things::item(kit, one, {x, 0, 0.13f}, size, draw(rng, -0.4, 0.4));
		x += step;
	}
}

void shelf_wine(MeshKit& kit, Rng& rng) {
	shelf_of(kit, rng, 1.5f, {"wine", "wine", "juice", "oil", "wine", "mead", "juice", "wine"}, 0.6f);
}
void shelf_jars(MeshKit& kit, Rng& rng) {
	shelf_of(kit, rng, 1.3f, {"honey", "jelly", "pickles", "jelly", "honey", "pickles"});
}
void shelf_shells(MeshKit& kit, Rng& rng) {
	shelf_of(kit, rng, 1.2f, {"nautilus_shell", "coral", "clam", "rainbow_shell", "cockle"}, 0.4f);
}
void shelf_stones(MeshKit& kit, Rng& rng) {
	shelf_of(kit, rng, 1.2f, {"amethyst", "geode", "quartz", "frozen_geode", "topaz"}, 0.45f);
}
void shelf_potions(MeshKit& kit, Rng& rng) {
	shelf_of(kit, rng, 1.3f,
		{"energy_tonic", "void_essence", "life_elixir", "fossilized_skull", "muscle_remedy", "oil"}, 0.55f);
}
void shelf_medicine(MeshKit& kit, Rng& rng) {
	shelf_of(kit, rng, 1.1f, {"muscle_remedy", "energy_tonic", "muscle_remedy", "life_elixir", "oil"}, 0.5f);
}
void shelf_cheese(MeshKit& kit, Rng& rng) {
	shelf_of(kit, rng, 1.3f, {"cheese", "milk", "goat_cheese", "milk", "cheese"}, 0.5f);
}
void shelf_cups(MeshKit& kit, Rng& rng) {
	// The empty names spread three pieces over five places, at -0.41, 0 and 0.41.
	shelf_of(kit, rng, 1.1f, {"golden_relic", "", "golden_mask", "", "golden_relic"}, 0.45f);
}
void shelf_finds(MeshKit& kit, Rng& rng) {
	shelf_of(kit, rng, 1.3f, {"chipped_amphora", "ancient_drum", "trilobite", "ancient_doll", "dwarf_gadget"}, 0.45f);
}

void shelf_books(MeshKit& kit, Rng& rng) {
	board(kit, 1.1f);
	kit.kind = KIND_PLAIN;
	// Books are added until one would start at 0.28 or beyond, so their number varies with their
	// widths. The last ends at 0.355 at most, which leaves the right end to the plant at 0.42.
	for (float x = -0.48f; x < 0.28f;) {
		const float wide = draw(rng, 0.045, 0.075), high = draw(rng, 0.2, 0.29);
		// x is the left edge of the book while the box wants its middle, hence the halves. Half
		// the height likewise puts its foot on the board.
		kit.box({x + wide / 2, high / 2, 0.12f}, {wide, high, 0.19f}, BOOK_COLORS[rng.raw() % std::size(BOOK_COLORS)]);
		x += wide + 0.004f;
	}
	small_plant(kit, {0.42f, 0, 0.13f}, {});
}

void shelf_plants(MeshKit& kit, Rng&) {
	board(kit, 1.1f);
	// No random numbers here: the index alone alternates the radius between 0.055 and 0.065 and
	// turns each plant differently.
	for (int i = 0; i < 4; ++i)
		small_plant(
			kit, {-0.39f + 0.26f * float(i), 0, 0.13f}, {.radius = 0.055f + 0.01f * float(i % 2), .yaw = float(i)});
}

// ---- clothes
void coats(MeshKit& kit, Rng&) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0, 0.015f}, {1.1f, 0.1f, 0.03f}, DARK_WOOD);
	kit.kind = KIND_METAL;
	// Four hooks: the coat hangs on the first, the scarf on the third and the hat on the last,
	// each placed at the same x as its hook. The second stays free.
	for (const float x: {-0.42f, -0.14f, 0.14f, 0.42f})
		kit.rod({x, 0, 0.03f}, {x, 0.03f, 0.1f}, 0.012f, 0.016f, BRASS, 5);
	kit.kind = KIND_CLOTH;
	bevel_box(kit, {-0.42f, -0.35f, 0.08f}, {0.26f, 0.66f, 0.11f}, 0.04f, "5f7f6a");
	for (const float side: SIDES)
		bevel_box(
			kit, {-0.42f + 0.15f * side, -0.3f, 0.07f}, {0.08f, 0.5f, 0.08f}, 0.03f, "55735f", rolled(0.12f * side));
	kit.box({0.14f, -0.27f, 0.07f}, {0.08f, 0.6f, 0.03f}, "c9584a");  // a scarf
	kit.box({0.19f, -0.2f, 0.08f}, {0.07f, 0.44f, 0.03f}, "d9776a", rolled(0.08f));
	// The hat is tipped by 1.25 radians, about 72 degrees, so that it hangs nearly flat against
	// the wall. The 0.55 in the matrix shrinks it, which is why item() gets a size of 1. pop() has
	// to follow, or all later pieces would be tipped too.
	kit.push(placed({0.42f, -0.02f, 0.09f}, pitched(1.25f) * 0.55f));
	Things::item(kit, "straw_hat", {}, 1);
	kit.pop();
}

void apron(MeshKit& kit, Rng&) {
	kit.kind = KIND_CLOTH;
	bevel_box(kit, {0, -0.34f, 0.03f}, {0.34f, 0.5f, 0.04f}, 0.015f, LINEN);
	kit.box({0, -0.06f, 0.03f}, {0.2f, 0.16f, 0.03f}, LINEN);
	// The front of the apron is at 0.05 and the pocket spans 0.049 to 0.061, so it is rooted in
	// the cloth and stands out a little.
	kit.box({0, -0.4f, 0.055f}, {0.18f, 0.14f, 0.012f}, "c9584a");
	kit.kind = KIND_METAL;
	kit.rod({0, 0.05f, 0}, {0, 0.07f, 0.07f}, 0.012f, 0.014f, BRASS, 5);
}

void hat_hook(MeshKit& kit, Rng&) {  // its hat has long been away: there the sun has not bleached the wall
	flat_disc(kit, {0, -0.1f, 0.004f}, vec2(0.25f), "cfae74", 20);
	// 0.002 before the larger disc, so that the smaller one isn't lost in it.
	flat_disc(kit, {0, -0.1f, 0.006f}, vec2(0.12f), "bf9a5e", 16);
	kit.kind = KIND_WOOD;
	bevel_box(kit, {0, 0, 0.02f}, {0.24f, 0.14f, 0.04f}, 0.012f, WALNUT);
	kit.kind = KIND_METAL;
	kit.rod({0, -0.01f, 0.03f}, {0, -0.03f, 0.15f}, 0.018f, 0.018f, BRASS, 6);
	// Starts exactly where the first rod ends, so the two make one bent hook, closed by the knob.
	kit.rod({0, -0.03f, 0.15f}, {0, 0.06f, 0.19f}, 0.018f, 0.014f, BRASS, 6);
	kit.sphere({0, 0.065f, 0.19f}, 0.026f, BRASS, 7, 5);
}

// ---- paper
void calendar(MeshKit& kit, Rng&) {
	sheet(kit, {0, 0.14f, 0.01f}, {0.36f, 0.24f}, "7fb0c9");
	// The hill lies 0.006 before the sky and covers its lower part. The page of days begins at y
	// 0.02, right where the picture stops.
	sheet(kit, {0, 0.09f, 0.016f}, {0.36f, 0.1f}, "7fa85f");
	sheet(kit, {0, -0.13f, 0.01f}, {0.36f, 0.3f}, PAPER);
	for (int i = 0; i < 20; ++i)
		sheet(kit, {-0.13f + 0.065f * float(i % 5), -0.03f - 0.065f * float(i / 5), 0.016f}, {0.04f, 0.04f},
			i == 12 ? "d9584a" : "cfc4ac");
}

void notes(MeshKit& kit, Rng& rng) {
	constexpr Colour colours[] = {PAPER, "f2dc8a", "cfe0ea", PAPER, "f2c4b4"};
	framed(kit, {0.9f, 0.56f}, DARK_WOOD, "c39a68");
	for (int i = 0; i < 7; ++i) {
		// Four notes above and three below: number 5 falls in column 1 of the lower row, at x
		// -0.11 and y -0.13. The eighth place stays empty.
		const vec3 at(-0.33f + 0.22f * float(i % 4), 0.13f - 0.26f * float(i / 4), 0.05f);
		sheet(kit, at, {0.16f, 0.19f}, colours[i % 5], draw(rng, -0.12, 0.12));
		// The pin is set above the middle of the note and doesn't follow its lean, which is at
		// most 0.12 radians and shifts the upper edge very little.
		kit.sphere(at + vec3(0, 0.08f, 0.006f), 0.014f, i % 2 ? "d9584a" : "4f7fb8", 5, 3);
	}
}

void map(MeshKit& kit, Rng&) {
	framed(kit, {0.9f, 0.62f}, WALNUT, "ead9ae");
	// Layers from back to front: land at 0.049, the river at 0.052 across it, the dashes at 0.055.
	// The corners run counterclockwise as seen from the room, as in the other outlines on this
	// wall.
	flat(kit, {{-0.4f, -0.26f}, {0.02f, -0.28f}, {0.12f, -0.05f}, {-0.05f, 0.12f}, {-0.36f, 0.2f}}, {0, 0, 0.049f},
		"a9b878");
	flat(kit, {{0.14f, 0.02f}, {0.36f, -0.08f}, {0.38f, 0.2f}, {0.2f, 0.24f}}, {0, 0, 0.049f}, "c9a878");
	flat(kit, {{0.02f, -0.28f}, {0.06f, -0.28f}, {0.16f, -0.05f}, {0.02f, 0.28f}, {-0.02f, 0.28f}, {0.11f, -0.05f}},
		{0, 0, 0.052f}, "6f9fc0");
	for (int i = 0; i < 5; ++i)
		sheet(kit, {-0.28f + 0.13f * float(i), -0.12f + 0.06f * float(i), 0.055f}, {0.035f, 0.012f}, "c0443a", 0.5f);
}

void sea_chart(MeshKit& kit, Rng&) {
	framed(kit, {0.86f, 0.6f}, "e9e6da", "9fc4d6");
	flat(kit, {{-0.4f, -0.28f}, {-0.1f, -0.28f}, {-0.22f, -0.02f}, {-0.14f, 0.14f}, {-0.4f, 0.26f}}, {0, 0, 0.049f},
		"e6d6a8");
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 3; ++i)
		kit.torus({0.16f, 0.02f, 0.05f}, 0.07f + 0.06f * float(i), 0.004f, "5f8fb0", 16, 4, FACE_Z);
	// Four strokes through one middle, 45 degrees apart, make eight points. Half a stroke is 0.2,
	// so it ends just outside the largest ring.
	for (int i = 0; i < 4; ++i) sheet(kit, {0.16f, 0.02f, 0.054f}, {0.4f, 0.007f}, "5f7f98", PI / 4 * float(i));
}

void plans(MeshKit& kit, Rng&) {  // white lines on blue
	sheet(kit, {0, 0, 0.008f}, {0.86f, 0.6f}, "3f6494", 0.02f);
	// The rods are 0.007 thick in radius around 0.016, so they are half sunk into the paper, whose
	// front is at 0.012.
	const auto line = [&](vec2 from, vec2 to) { kit.rod({from, 0.016f}, {to, 0.016f}, 0.007f, 0.007f, "dfeaf4", 4); };
	line({-0.3f, -0.18f}, {0.12f, -0.18f});
	line({0.12f, -0.18f}, {0.12f, 0.02f});
	line({-0.3f, 0.02f}, {0.12f, 0.02f});
	line({-0.3f, -0.18f}, {-0.3f, 0.02f});
	// The two roof lines meet at x -0.09, halfway between the walls at -0.3 and 0.12, and overhang
	// them by 0.04 on either side. Moving a wall means moving the ridge as well.
	line({-0.34f, 0.02f}, {-0.09f, 0.2f});
	line({-0.09f, 0.2f}, {0.16f, 0.02f});
	line({0.22f, -0.2f}, {0.22f, 0.2f});
	line({0.27f, 0.1f}, {0.37f, 0.1f});
	line({0.27f, 0.02f}, {0.37f, 0.02f});
}

void posters(MeshKit& kit, Rng&) {  // of bands that played once
	sheet(kit, {-0.3f, 0.02f, 0.01f}, {0.42f, 0.58f}, "2e2a3e", -0.05f);
	flat_disc(kit, {-0.3f, 0.08f, 0.016f}, vec2(0.14f), "e0486a", 12);
	for (const auto& [size, ink]: {std::pair(0.055f, "f2c14e"), std::pair(0.014f, "2e2a3e")})  // a record
		flat_disc(kit, {-0.3f, 0.08f, 0.018f + 0.02f * (0.055f - size)}, vec2(size), ink, 12);
	// The strip repeats the lean of its poster, or its edges would run askew to the paper.
	sheet(kit, {-0.3f, -0.18f, 0.017f}, {0.3f, 0.06f}, "f2c14e", -0.05f);
	sheet(kit, {0.22f, -0.03f, 0.01f}, {0.4f, 0.52f}, "f0b43a", 0.07f);
	flat(kit,
		{{-0.02f, 0.18f}, {-0.12f, -0.02f}, {-0.02f, -0.02f}, {-0.06f, -0.2f}, {0.12f, 0.04f}, {0.01f, 0.04f},
			{0.06f, 0.18f}},
		{0.22f, -0.02f, 0.016f}, "3a3a6a");
	sheet(kit, {0.22f, -0.245f, 0.017f}, {0.28f, 0.035f}, "3a3a6a", 0.07f);
}

void chart(MeshKit& kit, Rng&) {  // letters that grow smaller
	sheet(kit, {0, 0, 0.01f}, {0.36f, 0.62f}, "fbf8ee");
	for (int row = 0; row < 5; ++row) {
		// Row n has n + 1 letters, and their size falls from 0.1 to 0.032.
		const float size = 0.1f - 0.017f * float(row);
		for (int i = 0; i <= row; ++i)
			sheet(kit, {1.35f * size * (float(i) - float(row) / 2), 0.22f - 0.105f * float(row), 0.017f},
				{0.8f * size, size}, INK);
	}
}

void painted(MeshKit& kit, Rng& rng) {  // sunflowers, in the colours of dusk
	constexpr Colour skies[] = {"5f6fa8", "e0a05a", "7fa8a0"};
	framed(kit, {0.46f, 0.56f}, OAK_WOOD, skies[rng.raw() % 3]);
	for (const vec2 at: {vec2(-0.1f, 0.08f), vec2(0.09f, 0.14f), vec2(0.03f, -0.06f)}) {
		kit.kind = KIND_PLAIN;
		// The stem is drawn from its flower downward, so at.y is taken off again to bring every
		// foot to -0.28, the lower edge of the canvas. For the flower at 0.14 that is 0.42 below
		// it.
		flat(kit, {{-0.01f, -0.28f - at.y}, {0.01f, -0.28f - at.y}, {0.01f, 0}, {-0.01f, 0}}, {at, 0.048f}, "5f7a4a");
		// Petals lie before the stem and the dark heart before the petals, 0.003 apart each time.
		flat_disc(kit, {at, 0.051f}, vec2(0.085f), "f2b93a", 9);
		flat_disc(kit, {at, 0.054f}, vec2(0.038f), "6b432a", 7);
	}
}

void portrait(MeshKit& kit, Rng&) {
	framed(kit, {0.38f, 0.48f}, BRASS, "6f7f78");
	kit.kind = KIND_PLAIN;
	flat(kit, {{-0.15f, -0.24f}, {0.15f, -0.24f}, {0.11f, -0.07f}, {-0.11f, -0.07f}}, {0, 0, 0.049f}, "8a5a6a");
	// The hair is a larger disc behind the face. As its middle is 0.025 higher, it shows mostly
	// above, by 0.055, and hardly at all below the chin.
	flat_disc(kit, {0, 0.055f, 0.051f}, {0.105f, 0.12f}, "6a4a38", 12);
	flat_disc(kit, {0, 0.03f, 0.054f}, {0.078f, 0.09f}, "eac4a4", 12);
}

void photos(MeshKit& kit, Rng&) {
	constexpr struct {
		vec2 at, size;
		Colour sky, land;
	} all[] = {{{-0.3f, 0.08f}, {0.24f, 0.18f}, "cfe0ea", "7f9f6a"},
		{{0.02f, -0.05f}, {0.2f, 0.26f}, "e9dcc0", "8a6a4a"}, {{0.3f, 0.1f}, {0.22f, 0.16f}, "a9c4d8", "4f7f98"}};
	for (const auto& one: all) {
		// framed() builds around the origin, so each photo gets a frame of its own that is removed
		// again before the next.
		kit.push_at({one.at, 0});
		framed(kit, one.size, DARK_WOOD, one.sky);
		// Covers the lower half exactly: for a height of 0.18 its middle is at -0.045 and it
		// reaches from -0.09 up to 0, which becomes the horizon.
		sheet(kit, {0, -one.size.y / 4, 0.047f}, {one.size.x, one.size.y / 2}, one.land);
		kit.pop();
	}
}

// Words in chalk, too far away to be read: joined letters, some of which rise above the others.
void scribble(MeshKit& kit, vec2 from, float wide, float high, Rng& rng) {
	constexpr float LETTER = 0.021f;
	kit.kind = KIND_PLAIN;
	// The pen: each stroke starts where the last one ended, and that joins the letters.
	vec3 last(from, 0.05f);
	const auto stroke = [&](vec2 to) {
		const vec3 next(to, 0.05f);
		kit.rod(last, next, 0.0042f, 0.0042f, "e6e6dc", 3);
		last = next;
	};
	for (float x = 0; x < wide; x += LETTER) {
		// About three letters in ten rise to the full height, the others to half of it.
		const float tall = draw(rng, 0, 1) > 0.7 ? high : 0.5f * high;
		// Some 16 percent of the steps become a gap. The pen is moved on without a line, to where
		// the next letter begins. The draw comes before the test of x, so even the first letter,
		// which can't be a gap, takes its two numbers.
		if (draw(rng, 0, 1) > 0.84 && x > 0) {  // the next word
			last.x += LETTER;
			continue;
		}
		stroke(from + vec2(x + 0.55f * LETTER, tall));
		stroke(from + vec2(x + 0.75f * LETTER, 0));
		stroke(from + vec2(x + LETTER, 0.25f * high));
	}
}

void menu(MeshKit& kit, Rng& rng) {
	framed(kit, {0.62f, 0.74f}, OAK_WOOD, SLATE);
	const vec3 cup(0, 0.25f, 0.05f);  // a steaming one, above what there is today
	const auto line = [&](vec2 from, vec2 to) {
		// All strokes of the cup are given relative to its middle, so moving cup moves bowl,
		// handle and steam together.
		kit.rod(cup + vec3(from, 0), cup + vec3(to, 0), 0.006f, 0.006f, "f2c98a", 4);
	};
	kit.kind = KIND_PLAIN;
	line({-0.07f, 0.03f}, {0.07f, 0.03f});
	line({-0.07f, 0.03f}, {-0.04f, -0.05f});
	line({0.07f, 0.03f}, {0.04f, -0.05f});
	line({-0.04f, -0.05f}, {0.04f, -0.05f});
	line({0.065f, 0.015f}, {0.1f, 0.005f});
	line({0.1f, 0.005f}, {0.05f, -0.025f});
	for (const float x: {-0.03f, 0.025f}) {
		line({x, 0.045f}, {x + 0.015f, 0.065f});
		line({x + 0.015f, 0.065f}, {x, 0.085f});
	}
	for (int i = 0; i < 5; ++i) {
		const float wide = draw(rng, 0.24, 0.34), y = 0.1f - 0.1f * float(i);
		// A dish starts at -0.26 and is at most 0.34 wide. As the last letter may run over by up
		// to 0.021, it ends near 0.1 and stays clear of the price at 0.17.
		scribble(kit, {-0.26f, y}, wide, 0.045f, rng);
		scribble(kit, {0.17f, y}, 0.07f, 0.045f, rng);
	}
}

// ---- light
void lantern(MeshKit& kit, Rng&) {
	kit.kind = KIND_METAL;
	kit.rod({0, 0.2f, 0}, {0, 0.24f, 0.17f}, 0.014f, 0.012f, IRON, 5);
	kit.rod({0, 0.02f, 0}, {0, 0.22f, 0.12f}, 0.01f, 0.01f, IRON, 5);
	kit.cylinder({0, 0.13f, 0.17f}, 0.085f, 0.02f, 0.07f, IRON, 6);
	kit.cylinder({0, -0.12f, 0.17f}, 0.075f, 0.07f, 0.03f, IRON, 6);
	for (int i = 0; i < 4; ++i)
		kit.rod(around(i, 4) * 0.07f + vec3(0, -0.1f, 0.17f), around(i, 4) * 0.07f + vec3(0, 0.14f, 0.17f), 0.007f,
			0.007f, IRON, 3);
	kit.kind = KIND_GLOW;
	// The glow fills the space between foot and roof: it starts at -0.09, where the foot ends, and
	// is 0.22 high, up to the roof at 0.13.
	kit.cylinder({0, -0.09f, 0.17f}, 0.055f, 0.055f, 0.22f, "ffcf7a", 8);
}

void fairy_lights(MeshKit& kit, Rng&) {
	constexpr Colour bulbs[] = {"ffd06a", "ff8a6a", "8ad0ff", "a8e07a"};
	// A wide parabola gives the sag, from about -0.105 in the middle to 0.08 at the ends, and the
	// cosine adds small dips as if the wire were held in several places.
	const auto at = [](float x) { return vec3(x, 0.16f * x * x - 0.14f + 0.035f * std::cos(9 * x), 0.04f); };
	for (int i = 0; i < 16; ++i) {
		const vec3 from = at(-1.2f + 0.15f * float(i)), to = at(-1.2f + 0.15f * float(i + 1));
		// Wire and bulb alternate within the loop, so the kind has to be set anew for each.
		kit.kind = KIND_PLAIN;
		kit.rod(from, to, 0.006f, 0.006f, "3a4438", 3);
		kit.kind = KIND_GLOW;
		// Hung 0.035 below the wire with a half height of 0.034, the bulb all but touches it.
		// Bulbs sit at the far end of each stretch, so the very first point has none.
		kit.sphere(to - vec3(0, 0.035f, 0), {0.024f, 0.034f, 0.024f}, bulbs[i % 4], 6, 4);
	}
}

void pennants(MeshKit& kit, Rng&) {
	constexpr Colour colours[] = {"d9584a", "f2c14e", "5b8ac2", "7fa85f", "f2e6cc"};
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < 11; ++i) {
		const float x = -1.1f + 0.2f * float(i), y = 0.1f * x * x;
		// A pennant is 0.16 wide at steps of 0.2, which leaves 0.04 between neighbours.
		flat(kit, {{-0.08f, 0}, {0, -0.19f}, {0.08f, 0}}, {x + 0.1f, y, 0.03f}, colours[i % 5]);
	}
}

// ---- from garden and kitchen
void herbs(MeshKit& kit, Rng& rng) {
	constexpr Colour greens[] = {"7f9a5a", "a89ac4", "b8a85a", "6f8a52"};
	kit.kind = KIND_WOOD;
	kit.rod({-0.5f, 0, 0.07f}, {0.5f, 0, 0.07f}, 0.014f, 0.014f, DARK_WOOD, 5);
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 5; ++i) {
		const vec3 top(-0.42f + 0.21f * float(i), 0, 0.08f);
		// A negative height turns the cone downward, so it binds the stems from above. They start
		// 0.07 below its base, within its length.
		kit.cone(top, 0.02f, -0.12f, "8a7a4a", 5);
		for (int k = 0; k < 5; ++k) {
			const float length = draw(rng, 0.22, 0.3);
			// k - 2 fans the five stems from -0.07 to 0.07 about the middle. In the colour, k / 4
			// is 0 for the first four and 1 for the last, so one stem in each bundle takes the
			// next colour of the list.
			kit.rod(top - vec3(0, 0.07f, 0), top + vec3(0.035f * float(k - 2), -length, 0.015f * float(k % 2)), 0.008f,
				0.02f, greens[(i + k / 4) % 4], 4);
		}
	}
}

void garlic(MeshKit& kit, Rng&) {
	kit.kind = KIND_PLAIN;
	kit.rod({0, 0.02f, 0.05f}, {0, -0.55f, 0.05f}, 0.015f, 0.015f, "c9b27a", 5);
	for (int i = 0; i < 7; ++i)
		kit.sphere({0.05f * (i % 2 ? 1.f : -1.f), -0.1f - 0.07f * float(i), 0.08f}, {0.05f, 0.05f, 0.045f},
			i % 3 ? "f4ece0" : "e6d2d8", 7, 5);
}

void peppers(MeshKit& kit, Rng&) {
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 12; ++i) {
		const float side = i % 2 ? 1.f : -1.f, y = -0.05f - 0.04f * float(i);
		// Each pepper hangs down 0.1 while the next begins only 0.04 lower, so they overlap into a
		// dense bunch. The second radius is the thin tip.
		kit.rod({0, y, 0.05f}, {0.08f * side, y - 0.1f, 0.07f}, 0.022f, 0.006f, i % 4 ? "c8321f" : "e0602a", 5);
	}
}

void pans(MeshKit& kit, Rng&) {
	kit.kind = KIND_METAL;
	kit.rod({-0.5f, 0, 0.06f}, {0.5f, 0, 0.06f}, 0.012f, 0.012f, IRON, 5);
	constexpr Colour copper = "c9804f";
	for (int i = 0; i < 3; ++i) {
		const float x = -0.34f + 0.3f * float(i), radius = 0.13f - 0.022f * float(i);
		kit.rod({x, 0, 0.07f}, {x, -0.2f, 0.06f}, 0.011f, 0.013f, IRON, 5);
		kit.cylinder(
			{x, -0.2f - radius, 0.02f}, radius, 0.9f * radius, 0.05f, i == 1 ? IRON : copper, 12, true, FACE_Z);
	}
	kit.rod({0.46f, 0, 0.07f}, {0.46f, -0.3f, 0.06f}, 0.008f, 0.01f, "d9d9d2", 5);
	kit.sphere({0.46f, -0.32f, 0.07f}, {0.045f, 0.045f, 0.025f}, "d9d9d2", 7, 4);
}

void mirror(MeshKit& kit, Rng&) {
	kit.kind = KIND_WOOD;
	kit.cylinder({}, 0.25f, 0.24f, 0.04f, OAK_WOOD, 16, true, FACE_Z);
	kit.kind = KIND_METAL;
	// The glass lies 0.003 before the wooden round, whose front is at 0.04, and the wider wood
	// remains as a frame.
	kit.disc({0, 0, 0.043f}, 0.2f, "c4d6dc", 16, FACE_Z);
}

void first_aid(MeshKit& kit, Rng&) {
	kit.kind = KIND_PLAIN;
	bevel_box(kit, {0, 0, 0.09f}, {0.52f, 0.56f, 0.18f}, 0.025f, "f7f7f2");
	kit.box({0, 0, 0.184f}, {0.24f, 0.075f, 0.01f}, "d0443a");
	// The two bars of the cross differ by 0.001 in depth, as equal faces would flicker where they
	// overlap.
	kit.box({0, 0, 0.185f}, {0.075f, 0.24f, 0.01f}, "d0443a");
	kit.kind = KIND_METAL;
	kit.sphere({0.2f, -0.02f, 0.19f}, 0.018f, "c9ccc8", 6, 4);
}

void darts(MeshKit& kit, Rng&) {
	constexpr Colour rings[] = {"2e2a26", "e9dcc0", "b8443a", "e9dcc0", "3f7a4f", "d0443a"};
	kit.kind = KIND_PLAIN;
	kit.cylinder({}, 0.26f, 0.25f, 0.04f, rings[0], 16, true, FACE_Z);
	for (int i = 1; i < 6; ++i)
		kit.disc({0, 0, 0.041f + 0.002f * float(i)}, 0.25f - 0.042f * float(i), rings[i], 16, FACE_Z);
	for (const vec2 at: {vec2(0.05f, 0.04f), vec2(-0.09f, 0.1f)})
		kit.rod({at, 0.05f}, {at.x + 0.02f, at.y + 0.03f, 0.17f}, 0.008f, 0.016f, "e0b04a", 4);
}

// The last vector of LANTERN is at z 0.25, further into the room than the lantern's own middle at
// 0.17.
constexpr Things::Light LANTERN = {2.3f, 0.62f, 0.35f, {0, 0, 0.25f}}, FAIRY = {1.7f, 0.3f, 0, {0, -0.1f, 0.1f}};
// The name in the table is what counts for a lookup and need not match the function: garlic() is
// listed as garlic_string.
constexpr Things::Recipe rows[] = {{"lantern", lantern, LANTERN}, {"fairy_lights", fairy_lights, FAIRY},
	{"shelf_wine", shelf_wine}, {"shelf_jars", shelf_jars}, {"shelf_shells", shelf_shells},
	{"shelf_stones", shelf_stones}, {"shelf_potions", shelf_potions}, {"shelf_medicine", shelf_medicine},
	{"shelf_cheese", shelf_cheese}, {"shelf_cups", shelf_cups}, {"shelf_finds", shelf_finds},
	{"shelf_books", shelf_books}, {"shelf_plants", shelf_plants}, {"coats", coats}, {"apron", apron},
	{"hat_hook", hat_hook}, {"calendar", calendar}, {"notes", notes}, {"map", map}, {"sea_chart", sea_chart},
	{"plans", plans}, {"posters", posters}, {"chart", chart}, {"painted", painted}, {"portrait", portrait},
	{"photos", photos}, {"menu", menu}, {"pennants", pennants}, {"herbs", herbs}, {"garlic_string", garlic},
	{"peppers", peppers}, {"pans", pans}, {"mirror", mirror}, {"first_aid", first_aid}, {"darts", darts}};
}
constinit const Things::Family Things::ON_WALLS = rows;
