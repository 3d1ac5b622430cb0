// Beds, tables, seats, the bookshelf and rugs.
#include "models/furniture/furniture.h"

using namespace PropModels;

// ---- beds: the head is at the back

static void bed(MeshKit& kit, int tiles, Colour blanket) {
	// tiles is 1 or 2 and gives a width of 0.92 or 1.84. more raises the headboard with it: 0.66 +
	// 0.2 + 0.06 = 0.92 for one and 0.98 for two, the heights in the rows.
	const float w = 0.92f * float(tiles), d = 1.86f, more = 0.06f * float(tiles);
	const Colour wood = "a9713f";
	mat(kit, KIND_WOOD);
	four(kit, {0, 0.14f, 0}, {w / 2 - 0.05f, d / 2 - 0.05f}, {0.09f, 0.28f, 0.09f}, wood.darkened(0.1f));
	kit.box({0, 0.25f, 0.02f}, {w, 0.12f, d - 0.06f}, wood);
	arch(kit, arch_outline(w / 2, 0.18f, 0.66f, 0.2f + more, 10), -0.95f, -0.87f, wood);
	arch(kit, arch_outline(w / 2 - 0.1f, 0.36f, 0.62f, 0.14f + more, 10), -0.87f, -0.855f, wood.lightened(0.1f));
	kit.box({0, 0.4f, d / 2 - 0.02f}, {w, 0.32f, 0.07f}, wood);
	kit.box({0, 0.575f, d / 2 - 0.02f}, {w + 0.04f, 0.04f, 0.1f}, wood.lightened(0.06f));
	kit.kind = KIND_CLOTH;
	bevel_box(kit, {0, 0.4f, 0}, {w - 0.06f, 0.16f, d - 0.14f}, 0.05f, LINEN);
	// The blanket's top at 0.525 is above the mattress at 0.48, and its length of about 1.15
	// reaches from the foot to z = -0.28, leaving the pillows free.
	bevel_box(kit, {0, 0.475f, 0.3f}, {w - 0.02f, 0.1f, 0.62f * d}, 0.04f, blanket);
	// Stripes at z = 0.02, 0.3 and 0.58, sunk 0.001 into the blanket so they show as woven bands.
	for (int k = 0; k < 3; ++k)
		kit.box({0, 0.527f, 0.02f + 0.28f * float(k)}, {w - 0.04f, 0.006f, 0.05f}, blanket.lightened(0.18f));
	bevel_box(kit, {0, 0.5f, -0.25f}, {w - 0.02f, 0.07f, 0.17f}, 0.03f, LINEN.darkened(0.03f));  // turned down
	// One pillow a sleeper: centred on a single bed, at -0.43 and 0.43 on a double. The single
	// needs its own case, as the formula would put it at -0.43.
	for (int i = 0; i < tiles; ++i)
		bevel_box(
			kit, {tiles == 1 ? 0 : -0.43f + 0.86f * float(i), 0.54f, -0.62f}, {0.62f, 0.13f, 0.32f}, 0.06f, "fbf6ea");
}

// params.c colours the blanket alone; wood and linen are fixed. The second argument of hex is this
// bed's default.
static void bed_single(MeshKit& kit, const ModelParams& params, Rng&) { bed(kit, 1, hex(params.c, "6f9fd0")); }
static void bed_double(MeshKit& kit, const ModelParams& params, Rng&) { bed(kit, 2, hex(params.c, "d9776a")); }

// ---- tables

static void table_wood(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	bevel_box(kit, {0, 0.73f, 0}, {1.8f, 0.08f, 0.86f}, 0.025f, OAK_WOOD);
	kit.box({0, 0.64f, 0}, {1.62f, 0.1f, 0.7f}, OAK_WOOD.darkened(0.12f));
	four(kit, {0, 0.34f, 0}, {0.8f, 0.34f}, {0.09f, 0.68f, 0.09f}, OAK_WOOD.darkened(0.08f));
	kit.kind = KIND_CLOTH;
	// The runner lies on the top at 0.77 and its stripe ends at 0.784, which is why the row sets
	// .top at 0.786, just clear of the cloth.
	kit.box({0, 0.775f, 0}, {1.3f, 0.01f, 0.34f}, "efe2c4");
	kit.box({0, 0.782f, 0}, {1.3f, 0.004f, 0.04f}, "c0584a");
}

static void table_round(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.cylinder({0, 0.66f, 0}, 0.46f, 0.46f, 0.06f, OAK_WOOD, 48);
	kit.cylinder({0, 0.62f, 0}, 0.38f, 0.44f, 0.04f, OAK_WOOD.darkened(0.12f), 48, false);
	// Ends at 0.67, 0.01 inside the table top, so no gap shows between them.
	kit.cylinder({0, 0.1f, 0}, 0.07f, 0.055f, 0.57f, OAK_WOOD.darkened(0.08f), 16, false);
	kit.sphere({0, 0.12f, 0}, {0.1f, 0.07f, 0.1f}, OAK_WOOD.darkened(0.1f), 8, 4);
	// The PI / 4 start turns the four feet to the diagonals.
	for (int i = 0; i < 4; ++i)
		kit.rod(
			{0, 0.12f, 0}, around(i, 4, PI / 4) * 0.3f + vec3(0, 0.02f, 0), 0.045f, 0.03f, OAK_WOOD.darkened(0.1f), 5);
}

// ---- seats

static void chair(MeshKit& kit) {
	const Colour wood = "b98553";
	mat(kit, KIND_WOOD);
	for (const float x: {-0.19f, 0.19f}) {
		kit.box({x, 0.21f, 0.17f}, {0.06f, 0.42f, 0.06f}, wood.darkened(0.1f));
		// One post from the floor to 0.98 serves as back leg and as side of the backrest; the
		// front legs end inside the seat.
		kit.box({x, 0.49f, -0.19f}, {0.06f, 0.98f, 0.06f}, wood.darkened(0.05f));
		kit.sphere({x, 0.99f, -0.19f}, 0.04f, wood, 6, 3);
	}
	bevel_box(kit, {0, 0.44f, 0}, {0.5f, 0.06f, 0.48f}, 0.02f, wood);
	kit.box({0, 0.66f, -0.19f}, {0.38f, 0.05f, 0.04f}, wood.lightened(0.04f));
	kit.box({0, 0.85f, -0.19f}, {0.38f, 0.09f, 0.04f}, wood.lightened(0.04f));
	kit.kind = KIND_CLOTH;
	bevel_box(kit, {0, 0.485f, 0.02f}, {0.42f, 0.045f, 0.4f}, 0.02f, "d9a14e");
}

// Greens to blues, which take a mustard cushion.
static bool is_cool(Colour c) {
	const float high = std::max({c.r, c.g, c.b}), range = high - std::min({c.r, c.g, c.b});
	// Grey has no range and would divide by zero below. Where red is the largest the hue is within
	// a sixth of red, outside the cool span, so it needs no working out.
	if (range <= 0 || c.r >= high) return false;
	// Hue as a part of the full circle: pure green gives 2 / 6, pure blue 4 / 6. The sofa's own
	// green comes to about 0.28 and counts as cool; the armchair's red was turned away above.
	const float hue = (c.g >= high ? 2 + (c.b - c.r) / range : 4 + (c.r - c.g) / range) / 6;
	return hue > 0.25f && hue < 0.75f;
}

static void seats(MeshKit& kit, int tiles, Colour c) {
	// The 0.4 is two arms of 0.2; what is left is shared by the cushions, 0.72 each on a sofa and
	// 0.5 on an armchair.
	const float w = tiles == 2 ? 1.84f : 0.9f, each = (w - 0.4f) / float(tiles);
	mat(kit, KIND_WOOD);
	four(kit, {0, 0.06f, 0}, {w / 2 - 0.1f, 0.28f}, {0.07f, 0.12f, 0.07f}, "5a3d2a");
	kit.kind = KIND_CLOTH;
	bevel_box(kit, {0, 0.26f, 0}, {w, 0.3f, 0.78f}, 0.06f, c.darkened(0.08f));
	bevel_box(kit, {0, 0.62f, -0.29f}, {w - 0.08f, 0.52f, 0.22f}, 0.08f, c);
	for (const float side: SIDES)
		bevel_box(kit, {side * (w / 2 - 0.1f), 0.5f, 0}, {0.2f, 0.34f, 0.78f}, 0.07f, c.lightened(0.03f));
	// Counted from the inner face of the left arm, so a sofa's cushions are centred at -0.36 and
	// 0.36; the 0.02 taken off leaves a seam.
	for (int i = 0; i < tiles; ++i)
		bevel_box(kit, {-w / 2 + 0.2f + each * (float(i) + 0.5f), 0.47f, 0.06f}, {each - 0.02f, 0.13f, 0.6f}, 0.05f,
			c.lightened(0.07f));
	// Measured from the right end, so it rests by that arm at either width. The product rolls the
	// cushion first and then leans it back.
	bevel_box(kit, {w / 2 - 0.36f, 0.66f, -0.12f}, {0.28f, 0.26f, 0.1f}, 0.05f, is_cool(c) ? "f2c14e" : "efe2c4",
		pitched(-0.3f) * rolled(0.2f));
}

static void sofa(MeshKit& kit, const ModelParams& params, Rng&) { seats(kit, 2, hex(params.c, "7a9a6a")); }
static void armchair(MeshKit& kit, const ModelParams& params, Rng&) { seats(kit, 1, hex(params.c, "c0584a")); }

// ---- books

struct Book {
	float x, width, height;  // x of its left side
	Colour colour;
	// A leaning book takes up 0.2 of the row whatever its width, here and in books.
	bool leans;
};

static std::vector<Book> row_of_books(Rng& rng) {
	std::vector<Book> row;
	// x is the left side of the next book. The row ends when x reaches 0.8 or at 13 books,
	// whichever comes first.
	for (float x = -0.82f; x < 0.8f && row.size() < 13;) {
		const float width = draw(rng, 0.05, 0.09);
		// Leaves a gap of 0.1 about one time in ten. The width was already drawn, so moving these
		// draws about would change the shelves a given seed produces.
		if (rng.real() < 0.1) {
			x += 0.1f;
			continue;
		}
		const float height = draw(rng, 0.24, 0.36);
		const Colour colour = BOOK_COLORS[rng.raw() % std::size(BOOK_COLORS)];
		// The draw stands left of &&, so it is spent even when x is too far right to lean.
		const bool leans = rng.real() < 0.08 && x < 0.7f;
		row.push_back({x, width, height, colour, leans});
		x += leans ? 0.2f : width + 0.005f;
	}
	return row;
}

// Every second row has slid to the other end, or all would leave the same corner empty.
static void books(MeshKit& kit, float y, bool at_right, Rng& rng) {
	const std::vector<Book> row = row_of_books(rng);
	// end is the right side of the last book; slid brings that to 0.83, so a row ending at 0.7
	// moves by 0.13.
	const float end = row.back().x + (row.back().leans ? 0.2f : row.back().width), slid = at_right ? 0.83f - end : 0;
	int count = 0;
	for (const Book& book: row) {
		const float x = book.x + slid, w = book.width, h = book.height;
		// count rises for leaning books too, since it stands first; every other place in the row
		// gets a band if its book is upright.
		const bool has_band = count++ % 2 == 0 && !book.leans;
		// A leaning book is drawn 0.07 wide whatever its own width. Tilted by 0.35 its lowest
		// corner is 0.47 * h + 0.012 below the centre, so this lift sets that corner on the board.
		if (book.leans)
			kit.box({x + 0.1f, y + 0.47f * h + 0.012f, -0.24f}, {0.07f, h, 0.28f}, book.colour, rolled(-0.35f));
		else kit.box({x + w / 2, y + h / 2, -0.24f}, {w, h, 0.28f}, book.colour);
		if (has_band)
			kit.box({x + w / 2, y + 0.72f * h, -0.099f}, {0.7f * w, 0.02f, 0.004f}, book.colour.lightened(0.35f));
	}
}

static void bookshelf(MeshKit& kit, Rng& rng) {
	const Colour wood = "8d5b38";
	mat(kit, KIND_WOOD);
	kit.box({0, 0.95f, -0.45f}, {1.8f, 1.9f, 0.04f}, wood.darkened(0.25f));
	for (const float side: SIDES) kit.box({0.87f * side, 0.95f, -0.26f}, {0.06f, 1.9f, 0.42f}, wood);
	kit.box({0, 1.88f, -0.26f}, {1.86f, 0.06f, 0.46f}, wood.lightened(0.06f));
	kit.box({0, 0.06f, -0.26f}, {1.8f, 0.12f, 0.42f}, wood.darkened(0.08f));
	// Heights of the surfaces the books stand on, so each board's centre is 0.02 lower. The first
	// is the top of the plinth, which is why the loop adds no board for it.
	constexpr float boards[] = {0.12f, 0.56f, 1, 1.44f};
	for (const float y: boards)
		if (y > 0.2f) kit.box({0, y - 0.02f, -0.26f}, {1.74f, 0.04f, 0.4f}, wood);
	kit.kind = KIND_PLAIN;
	// The rows share one rng by reference, so each goes on from where the last stopped and their
	// order matters.
	for (size_t i = 0; i < std::size(boards); ++i) books(kit, boards[i], i % 2 == 1, rng);
}

// ---- rugs

static void diamond(MeshKit& kit, float y, float x, float z, Colour colour) {
	// x and z are half the diamond's extents; the points go round from left to back, right and
	// front.
	const vec3 points[] = {{-x, y, 0}, {0, y, -z}, {x, y, 0}, {0, y, z}};
	poly(kit, points, colour, {0, -1, 0});
}

static void rug(MeshKit& kit, const ModelParams& params, Rng&) {
	const Colour c = hex(params.c, "b8443a"), trim = "f0e2c0";
	// Missing sizes mean 2 tiles and less than 1 becomes 1. The 0.12 leaves a margin, so two tiles
	// give 1.88.
	const float w = float(std::max(1, params.w.value_or(2))) - 0.12f,
				d = float(std::max(1, params.d.value_or(2))) - 0.12f;
	mat(kit, KIND_CLOTH);
	// The shorter side sets the radius, so a round rug stays a circle. Each smaller disc lies a
	// little higher and covers the middle of the one below; the square pattern is skipped.
	if (params.round) {
		const float r = std::min(w, d) / 2;
		kit.cylinder({}, r, r, 0.016f, c, 24);
		kit.disc({0, 0.018f, 0}, 0.82f * r, trim, 24);
		kit.disc({0, 0.021f, 0}, 0.74f * r, c.lightened(0.08f), 24);
		kit.disc({0, 0.024f, 0}, 0.3f * r, trim, 16);
		return;
	}
	kit.box({0, 0.008f, 0}, {w, 0.016f, d}, c);
	for (const float side: SIDES) {
		kit.box({0, 0.018f, side * (d / 2 - 0.1f)}, {w - 0.14f, 0.004f, 0.06f}, trim);
		kit.box({side * (w / 2 - 0.1f), 0.018f, 0}, {0.06f, 0.004f, d - 0.14f}, trim);
		// Seven tassels, spread over 0.8 of the width, start at the rug's edge and reach 0.07
		// beyond it.
		for (int k = 0; k <= 6; ++k)
			kit.box({(-0.4f + 0.8f * float(k) / 6) * w, 0.006f, side * (d / 2 + 0.035f)}, {0.03f, 0.008f, 0.07f}, trim);
	}
	// Woven into its field: a row of small diamonds along the trim, and a paler thread inside.
	const float in = 0.24f, step = 0.2f;
	for (const float side: SIDES) {
		for (const bool along: {true, false}) {
			const float half = (along ? w : d) / 2 - in, off = side * ((along ? d : w) / 2 - in);
			// Rounded down, then the diamonds are spread evenly from -half to half, so the end
			// ones sit exactly in the corners and the spacing is only near step.
			const int many = int(2 * half / step);
			for (int k = 0; k <= many; ++k) {
				const float on = half * (2 * float(k) / float(std::max(many, 1)) - 1);
				const vec3 at = along ? vec3(on, 0.0185f, off) : vec3(off, 0.0185f, on);
				const vec3 points[] = {
					at - vec3(0.05f, 0, 0), at - vec3(0, 0, 0.05f), at + vec3(0.05f, 0, 0), at + vec3(0, 0, 0.05f)};
				// The rows along x own the corners; the others leave out their first and last
				// diamond, or two would lie in one place at one height.
				if (along || (k > 0 && k < many))
					poly(kit, points, k % 2 ? trim.darkened(0.12f) : c.mixed("e0a050", 0.55f), {0, -1, 0});
			}
		}
		kit.box({0, 0.0165f, side * (d / 2 - in - 0.1f)}, {w - 2 * in - 0.2f, 0.003f, 0.02f}, c.mixed("e0a050", 0.5f));
		kit.box({side * (w / 2 - in - 0.1f), 0.0165f, 0}, {0.02f, 0.003f, d - 2 * in - 0.2f}, c.mixed("e0a050", 0.5f));
	}
	// Taken from the shorter side, so the middle diamonds fit a long rug too. They rise from 0.019
	// to 0.0224 as they shrink, which keeps each one visible on the last.
	const float m = 0.28f * std::min(w, d);
	diamond(kit, 0.019f, 1.3f * m, m, trim);
	diamond(kit, 0.022f, 0.7f * m, 0.55f * m, c.lightened(0.12f));
	diamond(kit, 0.0222f, 0.4f * m, 0.3f * m, c.darkened(0.35f));
	diamond(kit, 0.0224f, 0.2f * m, 0.15f * m, trim);
}

// by_chance is for the bookshelf, whose builder takes an Rng. The rug's w and d of 2 repeat its
// fallbacks, and any_w and any_d go with a builder that reads both.
static constexpr Recipe rows[] = {
	{"bed_single", bed_single, {.d = 2, .height = 0.92f}},
	{"bed_double", bed_double, {.w = 2, .d = 2, .height = 0.98f}},
	{"table_wood", always_same<table_wood>, {.w = 2, .height = 0.78f, .top = 0.786f}},
	{"table_round", always_same<table_round>, {.height = 0.72f, .top = 0.72f}},
	{"chair_wood", always_same<chair>, {.height = 1.03f}},
	{"sofa", sofa, {.w = 2, .height = 0.88f}},
	{"armchair", armchair, {.height = 0.88f}},
	{"bookshelf", by_chance<bookshelf>, {.w = 2, .height = 1.91f, .top = 1.91f}},
	{"rug", rug, {.w = 2, .d = 2, .height = 0.02f, .any_w = true, .any_d = true}},
};
constinit const Family PropModels::LIVING_ROOM = rows;
