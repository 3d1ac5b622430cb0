/*
 * Builds a curved tile roof, the gable walls that fit under it and a few country props, adding
 * them to a MeshKit. One profile, Slope, ties the roof together: roof() makes one for either side
 * of the ridge, and tiles, soffits, tile ends and icicles take their heights from it, as
 * gable_walls() does. Snow is a second pass: once a tile's corners are in the kit, lay_snow()
 * finds them again by position and writes a code into their opacity. The kit's kind and transform
 * are state carried from call to call, so the order of drawing matters.
 */
#include "models/buildings/rural_pieces.h"

#include "models/buildings/building_kit.h"
#include "models/buildings/roofs.h"

#include <cmath>

namespace {
// roof() and gable_walls() add the same overhangs to the plan; if one of them used others, the
// walls would no longer follow the tiles. BULGE is also the yardstick by which roof() picks its
// detail.
constexpr float OVERHANG = 0.34f, GABLE_OVERHANG = 0.31f, BULGE = 0.052f;

// Leaves the kind set, and later boxes rely on that: the board that closes the gaps at the eaves
// is wood because the one before it was.
void box_kind(MeshKit& kit, Surface kind, vec3 centre, vec3 size, Colour colour) {
	kit.kind = kind;
	kit.box(centre, size, colour);
}

// Half of a roof, from the ridge (t = 0) down to the eaves (t = 1): steep above, flat below, with a kick at the end.
struct Slope {
	// half runs along the ridge and depth from the ridge outwards, both with the overhang; side is
	// -1 or 1, the sign of z.
	float half, depth, rise, side;
	float thinned = 1;  // how thin snow becomes down to the eaves; on another roof it reaches over them

	// At the ridge this is rise, at the eaves 0.18, a little above the wall tops. With a rise of
	// 1, t = 0.5 gives 0.39 + 0.006, well below the 0.5 of a straight roof. The max keeps pow from
	// a negative base should t pass 1.
	float height(float t) const { return rise * std::pow(std::max(0.f, 1 - t), 1.35f) + 0.18f * std::pow(t, 5.f); }
	vec3 point(float x, float t, float across) const {  // across a column of tiles, 0 to 1
		// Turns the corners of the roof up: by 0.15 at the gable end of the eaves, but by less
		// than 0.001 halfway there, and by nothing at the ridge.
		const float lift = 0.15f * std::pow(std::abs(x) / half, 8.f) * t;
		return {x, height(t) + BULGE * std::sin(across * PI) + lift, side * depth * t};
	}
	// Made from the derivatives of height() and of the bulge, so a change to either curve must be
	// repeated here. The lift at the gables is left out.
	vec3 normal(float t, float across, float width) const {
		const float fall = -1.35f * rise * std::pow(std::max(0.f, 1 - t), 0.35f) + 0.9f * std::pow(t, 4.f);
		return glm::normalize(vec3(-BULGE * PI * std::cos(across * PI) / width, 1, -side * fall / depth));
	}
};
}

// Each tile came out of the kiln a little different.
static Colour tile_colour(Colour told, float left, int row) {
	// Depends on the column's left edge and the row alone, so the strips of one tile share a
	// colour.
	const double own = BuildingModels::hash(3.1 * double(left), row + 0.4);
	const auto much = float(BuildingModels::hash(row, double(left)));
	if (own < 0.06) return told.lightened(0.22f);
	if (own < 0.2) return told.mixed("75675c", 0.6f * much);
	if (own < 0.36) return told.mixed("566b5f", 0.6f * much);
	if (own < 0.62) return told.darkened(0.24f * much);
	return told.lightened(0.08f * much);
}

// Corners are found by exact comparison, so "at" must be the very value that was drawn, under the
// same transform. "first" keeps older corners that share the place from being overwritten.
void Rural::lay_snow(MeshKit& kit, size_t first, vec3 at, vec3 across, float from_ridge, SnowBed bed) {
	const vec3 way = glm::abs(mat3(kit.xform) * across), place = apply(kit.xform, at);
	const int begins =
		(way.x >= way.z ? Cue::ACROSS_X : Cue::ACROSS_Z) + (bed == SnowBed::over_slates ? Cue::ON_SLATES : 0);
	const bool lapped =
		bed == SnowBed::lapped && glm::length(way) > 0.9f;  // tiles of a small roof are too thin to tell
	// Distance goes in even steps, and a lapped edge takes the odd number below: halfway down
	// gives begins + 24, or begins + 23 if lapped. A lapped edge at the ridge itself would fall
	// below begins, so tile_column() calls its first row plain tiles.
	const int told = begins + 2 * int(std::lround(24 * from_ridge)) - lapped;
	for (size_t i = first; i < kit.corners.size(); ++i)
		if (kit.corners[i].position == place) kit.corners[i].colour.a = Cue::opacity(told);
}

static void tile_column(MeshKit& kit, const Slope& slope, float left, float width, int arcs, int rows, Colour colour) {
	const bool flat = arcs == 1;
	// Its lower end lies on the next one, which begins a hand higher up.
	const float lift = flat ? 0 : 0.035f, under = flat ? 0 : 0.035f;
	for (int row = 0; row < rows; ++row)
		for (int arc = 0; arc < arcs; ++arc) {
			vec3 at[4], normal[4];
			const Colour fired = flat ? colour : tile_colour(colour, left, row);
			for (int corner = 0; corner < 4; ++corner) {
				const float across = float(arc + (corner == 1 || corner == 2)) / float(arcs);
				const bool low = corner >= 2;
				// With 8 rows the second tile spans t = 0.09 to 0.25 instead of 0.125 to 0.25 and
				// so slips under the first. The first row has nothing above it and starts at the
				// ridge.
				const float t = float(row + low) / float(rows) - (low || row == 0 ? 0 : under);
				at[corner] =
					slope.point(left + across * width, t, across) + vec3(0, low && row + 1 < rows ? lift : 0, 0);
				normal[corner] = slope.normal(t, across, width);
			}
			const size_t first = kit.corners.size();
			kit.tri_smooth(at[0], at[1], at[2], normal[0], normal[1], normal[2], fired);
			kit.tri_smooth(at[0], at[2], at[3], normal[0], normal[2], normal[3], fired);
			for (int corner = 0; corner < 4; ++corner) {
				// At the gables the snow ends as it does at the eaves, hence 1 there. Elsewhere
				// the whole row counts, without the overlap, so that both edges at a joint tell
				// the same distance.
				const bool low = corner >= 2, gable = std::abs(at[corner].x) > slope.half - 0.01f;
				Rural::lay_snow(kit, first, at[corner], {1, 0, 0},
					gable ? 1 : slope.thinned * float(row + low) / float(rows),
					flat || low || row == 0 ? Rural::SnowBed::tiles : Rural::SnowBed::lapped);
			}
		}
}

// Tiles have no underside. Where they stand out beyond the gables one looks up at it from the street.
static void gable_soffit(MeshKit& kit, const Slope& slope, float wall, Colour colour) {
	constexpr int STEPS = 4;
	kit.kind = KIND_WOOD;
	for (int i = 0; i < STEPS; ++i)
		for (const float end: {-1.f, 1.f}) {
			const auto at = [&](float x, int step) {
				const float t = float(step) / STEPS;
				return vec3(end * x, slope.height(t) - 0.01f, slope.side * slope.depth * t);
			};
			const vec3 a = at(wall, i), b = at(slope.half, i), c = at(slope.half, i + 1), d = at(wall, i + 1);
			// Mirroring by end or by side turns the quad's winding round, mirroring by both
			// restores it; the product tells which.
			if (end * slope.side > 0) kit.quad(a, b, c, d, colour);
			else kit.quad(d, c, b, a, colour);
		}
}

// In groups, as the sun has let them grow. The shader shows them in snow only (roof_snow.glsl).
static void icicles(MeshKit& kit, const Slope& slope) {
	const auto ice = Colour("c4dcea").faded(Cue::opacity(Cue::ICICLE));
	kit.kind = KIND_GLAZE;
	for (int i = 0; i < int(2 * slope.half / 0.13f); ++i) {
		// Five neighbours share one group number: below 0.55 the whole group is missing, above it
		// a larger number also makes longer icicles. The second hash leaves single gaps.
		const double group = BuildingModels::hash(i / 5, slope.half + slope.side);
		if (group < 0.55 || BuildingModels::hash(i, slope.depth) < 0.25) continue;
		const auto length = float(0.16 + 0.34 * group * BuildingModels::hash(i, slope.half));
		const vec3 top =
			slope.point(-slope.half + 0.13f * (float(i) + 0.5f), 1, 0.5f) + vec3(0, -0.13f, slope.side * 0.065f);
		kit.cone(top, 0.03f, length, ice, 3, pitched(PI));
	}
}

// So small that the kit would make it a hexagon, but there are many in a row.
static void tile_end(MeshKit& kit, vec3 middle, float radius, float side, Colour colour) {
	const int sides = kit.skips(0.015f) ? 6 : 12;
	const vec3 out(0, 0, side);
	const auto rim = [&](int i) {
		const float angle = 2 * PI * float(i % sides) / float(sides);
		return middle + radius * vec3(std::cos(angle), std::sin(angle), 0);
	};
	for (int i = 0; i < sides; ++i) kit.tri_smooth(middle, rim(i), rim(i + 1), out, out, out, colour);
}

void Rural::roof(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour, bool boards) {
	const float half = w / 2 + GABLE_OVERHANG, depth = d / 2 + OVERHANG;
	const bool flat = kit.skips(BULGE);  // only its shadow is wanted: a little lower, or it would fall on the tiles
	// The finest column has 4 x 8 strips, 64 triangles; the flat one has 8.
	const int arcs = flat ? 1 : kit.skips(BULGE / 6) ? 2 : 4, rows = flat ? 4 : kit.skips(BULGE / 3) ? 6 : 8;
	// Counted from the plan but spread over the overhangs too: w = 5 gives 15 columns, each 5.62 /
	// 15 = 0.375 wide.
	const int columns = flat ? 8 : std::max(8, int(w / 0.32f));
	const float width = 2 * half / float(columns);
	BuildingModels::shelter(kit, c, {2 * half, 2 * depth});
	kit.push_at(flat ? c - vec3(0, 0.09f, 0) : c);
	for (const float side: {-1.f, 1.f}) {
		const Slope slope{half, depth, rise, side, boards ? 1 : 0.78f};
		kit.kind = KIND_SNOWCAP;
		for (int i = 0; i < columns; ++i) {
			const float left = -half + float(i) * width;
			const Colour shade = colour.lightened(0.025f * std::sin(3.7f * float(i) + c.x));
			tile_column(kit, slope, left, width, arcs, rows, shade);
			if (!flat && boards)
				tile_end(kit, slope.point(left + width / 2, 1, 0.5f) + vec3(0, -0.28f * width, side * 0.008f),
					0.31f * width, side, shade.mixed("6b665f", 0.45f).darkened(0.1f));
		}
		if (!flat) gable_soffit(kit, slope, w / 2, WOOD.darkened(0.3f));
		if (!boards) continue;
		if (!kit.skips(0.02f)) icicles(kit, slope);
		// The board under the eaves, and behind it what closes the gaps between the round ends of the tiles.
		box_kind(kit, KIND_WOOD, {0, 0.01f, side * depth}, {w + 0.45f, 0.12f, 0.09f}, WOOD.darkened(0.16f));
		kit.box({0, 0.12f, side * (depth - 0.03f)}, {2 * half - 0.04f, 0.22f, 0.03f}, WOOD.darkened(0.4f));
	}
	// The soffits and boards left the kind at wood.
	kit.kind = KIND_SNOWCAP;
	const Colour ridge = colour.lightened(0.1f);
	BuildingModels::ridge_cap(kit, {-half, rise + 0.055f, 0}, {half, rise + 0.055f, 0}, 0.115f, ridge, 10);
	for (const float side: {-1.f, 1.f})
		kit.sphere({side * half, rise + 0.12f, 0}, {0.12f, 0.15f, 0.14f}, ridge.faded(BuildingModels::WHITENED), 8, 5);
	kit.pop();
}

// They follow the curve of the tiles: straight ones would show above them.
void Rural::gable_walls(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour) {
	// Must stay even, so that one point of the outline falls on z = 0, the ridge.
	constexpr int STEPS = 8;
	const Slope slope{w / 2 + GABLE_OVERHANG, d / 2 + OVERHANG, rise, 1};
	std::vector<vec3> top = {{0, 0, d / 2}};
	for (int i = 0; i <= STEPS; ++i) {
		const float z = d * (0.5f - float(i) / STEPS);
		// Divided by the depth with its overhang, not by d / 2, to meet the tiles' own curve; the
		// 0.015 keeps the wall under them.
		top.push_back({0, slope.height(std::abs(z) / slope.depth) - 0.015f, z});
	}
	top.push_back({0, 0, -d / 2});
	for (const float side: {-1.f, 1.f}) {
		const vec3 foot = c + vec3(side * w / 2, 0, 0);
		for (size_t i = 1; i < top.size(); ++i) {
			const vec3 a = foot + top[i - 1], b = foot + top[i];
			// A fan around the foot, turned round for the left wall so that both face outwards. It
			// is drawn in whatever kind the caller has set.
			kit.tri(foot, side > 0 ? b : a, side > 0 ? a : b, colour.darkened(0.03f));
		}
	}
}

static void lattice(MeshKit& kit, vec3 p, float w, float h) {
	using namespace Rural;
	// Built in layers towards +z: frame, lit paper, upright laths, cross laths 0.004 further out
	// so that their faces don't coincide, and the middle post foremost.
	box_kind(kit, KIND_WOOD, p, {w + 0.16f, h + 0.16f, 0.07f}, WOOD.darkened(0.18f));
	box_kind(kit, KIND_GLOW, p + vec3(0, 0, 0.045f), {w - 0.07f, h - 0.08f, 0.025f}, "eadbb8");
	kit.kind = KIND_WOOD;
	const Colour lath = WOOD.lightened(0.08f);
	for (int i = 0; i < 7; ++i) kit.box(p + vec3(w * (float(i) / 6 - 0.5f), 0, 0.065f), {0.027f, h, 0.025f}, lath);
	for (int i = 0; i < 5; ++i) kit.box(p + vec3(0, h * (float(i) / 4 - 0.5f), 0.069f), {w, 0.032f, 0.025f}, lath);
	kit.box(p + vec3(0, 0, 0.085f), {0.065f, h + 0.04f, 0.06f}, WOOD);
}

void Rural::window(MeshKit& kit, vec3 middle, float w, float h) { lattice(kit, middle, w, h); }

void Rural::lattice_door(MeshKit& kit, vec3 middle, float w, float h) {
	lattice(kit, middle, w, h);
	kit.kind = KIND_METAL;
	for (const float side: {-1.f, 1.f})
		kit.torus(middle + vec3(side * 0.09f, -0.17f, 0.12f), 0.045f, 0.008f, "bda16b", 10, 4, pitched(PI / 2));
}

void Rural::jar(MeshKit& kit, vec3 foot, float size) {
	const Colour clay = "795443";
	kit.kind = KIND_GLAZE;
	// The jar is modelled about 0.9 high on the origin and scaled here, so the numbers below are
	// not final sizes.
	kit.push_at(foot, 0, size);
	kit.sphere({0, 0.43f, 0}, {0.38f, 0.43f, 0.38f}, clay, 12, 8);
	kit.cylinder({0, 0.71f, 0}, 0.24f, 0.26f, 0.1f, clay, 12);
	kit.torus({0, 0.79f, 0}, 0.255f, 0.025f, clay.lightened(0.1f), 12, 5);
	kit.sphere({0, 0.815f, 0}, {0.285f, 0.045f, 0.285f}, clay.darkened(0.08f), 12, 4);
	kit.sphere({0, 0.867f, 0}, {0.055f, 0.035f, 0.055f}, clay, 8, 4);
	kit.pop();
}

void Rural::wall(MeshKit& kit, float width) {
	kit.kind = KIND_STONE;
	for (int row = 0; row < 3; ++row)
		for (int i = 0; i < 4; ++i) {
			// Stones lie 0.25 apart with a radius of 0.15, so they overlap without gaps; the
			// middle row is shifted to break the joints.
			const float x = (-0.375f + 0.25f * float(i) + (row == 1 ? 0.045f : 0.f)) * width;
			kit.sphere({x, 0.12f + 0.19f * float(row), 0.015f * std::sin(3 * float(i))}, {0.15f * width, 0.14f, 0.19f},
				STONE.lightened(0.06f * std::sin(float(4 * row + i))), 8, 4);
		}
	box_kind(kit, KIND_SNOWCAP, {0, 0.67f, 0}, {width + 0.03f, 0.09f, 0.4f}, TILE);
}
