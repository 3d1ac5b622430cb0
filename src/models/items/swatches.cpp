// Wallpapers and floorings: a roll with its sheet, a tile of the floor, and the panel that shows their pattern.
#include "data/coverings.h"
#include "models/items/kit.h"

#include <cmath>

using namespace ItemModels;

namespace {
// A square panel of this side that faces the viewer. What is on it stands out, or it would flicker.
struct Panel {
	MeshKit& kit;
	float side;
	// Patterns derive their shades from these two, so that any pair of colours works with any
	// pattern.
	Colour base, accent;
	bool hangs;            // from its roll, which hides the upper end
	bool on_wall = false;  // of a whole room: seen from afar, and there is much of it
	// Its default reads on_wall, so it must be declared after it: members are set in the order of
	// their declaration.
	float line = on_wall ? 0.022f : 0.014f;

	// Place and size are shares of the panel's side, from -0.5 to 0.5 about the middle, but z and
	// the thickness are not scaled. Strips that cross need different z, or their faces would
	// coincide.
	void strip(vec2 at, vec2 size, Colour colour, float turn = 0, float z = 0.003f) const {
		kit.box(vec3(at * side, z), vec3(size * side, 0.004f), colour, rolled(turn));
	}
	// The outline is centred on its plane, so half of the doubled thickness stands out in front.
	void spot(vec2 at, vec2 radii, Colour colour, int sides, float thick = 0.004f) const {
		piece(at, oval(sides, radii.x * side, radii.y * side), 2 * thick, colour);
	}
	// Here the place is a share of the side, but the outline comes already scaled. On a room's
	// wall just a fan of triangles for the front is drawn: an eight-sided dot costs eight. The fan
	// needs an outline whose every edge can be seen from its origin, as with ovals and stars.
	void piece(vec2 at, const Points& outline, float thick, Colour colour) const {
		if (!on_wall) return slab(kit, vec3(at * side, 0.003f), outline, thick, colour);
		const vec3 middle(at * side, 0.003f + thick / 2);
		for (size_t i = 0; i < outline.size(); ++i) {
			const vec2 from = outline[i], to = outline[(i + 1) % outline.size()];
			kit.tri(middle, middle + vec3(from, 0), middle + vec3(to, 0), colour);
		}
	}
	void grid(int columns, auto&& call) const {
		for (int i = 0; i < columns; ++i)
			for (int j = 0; j < columns; ++j) call(i, j);
	}
	// The lines across lie 0.0005 higher than the upright ones, so they do not flicker where they
	// meet.
	void lines(std::initializer_list<float> at) const {
		for (const float x: at) {
			strip({x, 0}, {line, 1}, accent);
			strip({0, x}, {1, line}, accent, 0, 0.0035f);
		}
	}
	// Centres run evenly about the middle: with 4 columns each is 0.25 wide, the first at -0.375
	// and the last at 0.375. The 0.006 taken off leaves a seam of the base colour.
	void cells(int columns, auto&& filled, Colour colour) const {
		const float each = 1 / float(columns);
		grid(columns, [&](int i, int j) {
			if (filled(i, j)) strip(vec2(i, j) * each + (each - 1) / 2, vec2(each - 0.006f), colour);
		});
	}
	void star(vec2 at) const { piece(at, star_outline(5, 0.1f * side, 0.045f * side), 0.006f, accent); }
};
using Pattern = void (*)(const Panel&);
}

static vec2 third(int i, int j) { return {0.33f * float(i - 1), 0.33f * float(j - 1)}; }
static bool checked(int i, int j) { return (i + j) % 2 == 0; }

// ---- floors

static void planks(const Panel& on) {
	// Five boards, each 0.2 high, with a seam along the lower edge and one joint across. The
	// joint's place comes from the board's index, so it is the same at every drawing.
	for (int i = 0; i < 5; ++i) {
		const float y = -0.5f + (float(i) + 0.5f) / 5;
		on.strip({0, y - 0.1f}, {1, 0.016f}, on.base.darkened(0.3f));
		on.strip({-0.3f + 0.6f * rnd(i, 3), y}, {0.016f, 0.2f}, on.base.darkened(0.3f), 0, 0.0035f);
	}
}
static void tinted_planks(const Panel& on) {
	// Boards 0, 2 and 4 are tinted at z 0, below the seams that planks lays over them.
	for (int i = 0; i < 5; i += 2)
		on.strip({0, -0.5f + (float(i) + 0.5f) / 5}, {1, 0.19f}, on.accent.mixed(on.base, 0.2f), 0, 0);
	planks(on);
}
static void checks(const Panel& on) { on.cells(4, checked, on.accent); }
// Takes the even cells of a checkerboard and adds some of the odd ones, picked by a number of
// their own for each cell.
static void mosaic(const Panel& on) {
	on.cells(
		6, [](int i, int j) { return checked(i, j) || rnd(6 * i + j, 5) > 0.5f; }, on.accent.mixed(on.base, 0.15f));
}
// Turned pieces are wider than the 0.16 between columns and overlap their neighbours, so every
// other column is raised by 0.0007.
static void herringbone(const Panel& on) {
	for (int i = 0; i < 6; ++i)
		for (int j = 0; j < 3; ++j)
			on.strip({-0.4f + 0.16f * float(i), -0.33f + 0.33f * float(j)}, {0.24f, 0.06f},
				checked(i, j) ? on.accent : on.base.darkened(0.15f), j % 2 ? -0.7f : 0.7f,
				0.003f + 0.0007f * float(i % 2));
}
static void tiles(const Panel& on) { on.lines({-0.33f, 0, 0.33f}); }
static void pebbles(const Panel& on) {
	for (int i = 0; i < 16; ++i)
		on.spot({-0.375f + 0.25f * float(i % 4) + 0.08f * (rnd(i, 3) - 0.5f),
					-0.375f + 0.25f * float(i / 4) + 0.08f * (rnd(i, 5) - 0.5f)},
			{0.1f, 0.08f}, on.accent.darkened(0.15f).mixed(on.base, 0.3f * rnd(i, 7)), 8, 0.006f);
}
// Three layers, each 0.003 above the last. The second covers all but a rim of (0.9 - 0.78) / 2 =
// 0.06 of the first.
static void inlay(const Panel& on) {
	on.strip({}, vec2(0.9f), on.accent);
	on.strip({}, vec2(0.78f), on.base, 0, 0.006f);
	on.strip({}, vec2(0.36f), on.accent, PI / 4, 0.009f);
}

// ---- walls

static void stripes(const Panel& on) {
	for (int i = 0; i < 5; ++i) on.strip({-0.4f + 0.2f * float(i), 0}, {0.07f, 1}, on.accent);
}
static void dots(const Panel& on) {
	on.grid(4, [&](int i, int j) {
		// Even rows move by a quarter of the spacing. The last dot then ends at 0.4375 + 0.055 =
		// 0.4925, still on the panel.
		on.spot({-0.375f + 0.25f * float(i) + (j % 2 ? 0 : 0.0625f), -0.375f + 0.25f * float(j)}, vec2(0.055f),
			on.accent, 8);
	});
}
static void diamonds(const Panel& on) {
	on.grid(3, [&](int i, int j) { on.strip(third(i, j), vec2(0.15f), on.accent, PI / 4); });
}
static void borders(const Panel& on) {
	// The roll hides the sheet's upper end, where a border at 0.4 would mostly vanish; on a
	// hanging sheet it moves down to 0.22.
	for (const float y: {-0.4f, on.hangs ? 0.22f : 0.4f}) on.strip({0, y}, {1, 0.13f}, on.accent.darkened(0.1f));
}
static void zigzags(const Panel& on) {
	for (int j = 0; j < 3; ++j) {
		Path line;
		// Nine points make the first and last equally high, so the line runs on unbroken into the
		// next panel of a wall.
		for (int i = 0; i < 9; ++i)
			line.push_back(
				vec3(-0.5f + float(i) / 8, -0.3f + 0.3f * float(j) + (i % 2 ? -0.04f : 0.04f), 0.003f) * on.side);
		tube(on.kit, line, {on.line}, on.accent, {.sides = 3, .caps = false});
	}
}
static void flowers(const Panel& on) {
	on.grid(3, [&](int i, int j) {
		const vec2 at = third(i, j) + vec2(j % 2 ? 0.05f : -0.05f, 0);
		for (int q = 0; q < 5; ++q) {
			const float a = 2 * PI * float(q) / 5;
			on.spot(at + vec2(std::cos(a), std::sin(a)) * 0.05f, vec2(0.04f), on.accent, 6);
		}
		// Thicker than the petals, so the heart lies above them where they meet.
		on.spot(at, vec2(0.028f), on.base.darkened(0.35f), 6, 0.007f);
	});
}
static void lattice(const Panel& on) { on.lines({-0.4f, -0.2f, 0, 0.2f, 0.4f}); }
static void stars(const Panel& on) {
	on.grid(3, [&](int i, int j) { on.star(third(i, j)); });
}

// An item's number picks the entry, so a new order changes how existing items look. Both tables
// need eight entries to match the remainder taken in pattern_of.
static constexpr Pattern FLOORS[] = {planks, checks, herringbone, tiles, pebbles, inlay, tinted_planks, mosaic};
static constexpr Pattern WALLS[] = {stripes, dots, diamonds, borders, zigzags, flowers, lattice, stars};

static void panel(MeshKit& kit, float side, const Look& look, bool wall) {
	kit.box({0, 0, -0.01f}, {side, side, 0.02f}, look.c);
	(wall ? WALLS : FLOORS)[pattern_of(look.id)]({kit, side, look.c, look.c2, !look.placed});
}

// Counts from 1 and starts over after eight: flooring_9 gives (9 - 1) % 8 = 0, the same as
// flooring_1.
int ItemModels::pattern_of(std::string_view id) {  // wallpaper_3: 2
	int number = 0;
	// Without an underscore the rest is empty, the number stays 0 and is raised to 1, which gives
	// the first pattern. The same holds for an empty id.
	for (const char letter: id.substr(std::min(id.find('_'), id.size() - 1) + 1))
		if (letter >= '0' && letter <= '9') number = 10 * number + letter - '0';
	return (std::max(number, 1) - 1) % 8;
}

// Covers a wall with square panels, then stretches them sideways to fit. A wall of 5 by 3 in two
// rows has a side of 1.5, so 3 columns and a stretch of 5 / 4.5, about 1.11. Only the pattern is
// drawn, without the backing that panel() adds.
void ItemModels::draw_wallpaper(MeshKit& kit, const Item& paper, vec2 wall) {
	const Pattern pattern = WALLS[pattern_of(paper.id)];
	// Borders belong at the foot and the top of the wall, so a second row would put a pair across
	// its middle.
	const int rows = pattern == borders ? 1 : 2;
	const float side = wall.y / float(rows);
	// At least one column, or a very narrow wall would lead to a division by zero in the stretch.
	const int columns = std::max(1, int(std::lround(wall.x / side)));
	const std::string base = Coverings::colour(paper), accent = Coverings::accent(paper);
	const float stretch = wall.x / (side * float(columns));
	kit.push(glm::scale(mat4(1), vec3(stretch, 1, 1)));
	for (int row = 0; row < rows; ++row)
		for (int column = 0; column < columns; ++column) {
			const Pose pose(kit, mat3(1), {(float(column) + 0.5f) * side, (float(row) + 0.5f) * side, 0});
			pattern({kit, side, std::string_view(base), std::string_view(accent), false, true});
		}
	kit.pop();
}

// Placed in a room, it is a bare panel of one tile; otherwise it is a leaning roll with its sheet,
// or a tile with a thick edge.
static void swatch(MeshKit& kit, const Look& look) {
	const bool wall = look.id.starts_with("wallpaper") || look.form == "wall";
	if (look.placed) {
		// A floor is turned to face up and raised by 0.02, the thickness of its backing, so that
		// it lies on the ground.
		const Pose pose(kit, wall ? mat3(1) : pitched(-PI / 2), wall ? vec3(0, 0.5f, -0.48f) : vec3(0, 0.02f, 0));
		return panel(kit, 1, look, wall);
	}
	const Pose pose(kit, leaned(wall ? 0.45f : 0.9f));
	if (wall) {
		kit.cylinder({-0.32f, 0.62f, 0}, 0.08f, 0.08f, 0.64f, look.c.darkened(0.05f), 12, true, rolled(-PI / 2));
		// In front of the roll's axis but behind its foremost line at 0.08, so the sheet seems to
		// come out from under the roll.
		const Pose sheet(kit, mat3(1), {0, 0.31f, 0.06f});
		panel(kit, 0.62f, look, true);
	} else {
		kit.box({0, 0.34f, -0.045f}, {0.68f, 0.68f, 0.06f}, look.c.darkened(0.25f));
		const Pose tile(kit, mat3(1), {0, 0.34f, 0});
		panel(kit, 0.66f, look, false);
	}
}

static constexpr Recipe rows[] = {{"swatch", swatch, {"f0e6cc", "e890a8"}, Size::tiles}};
constinit const Family ItemModels::SWATCHES = rows;
