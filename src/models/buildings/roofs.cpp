/*
 * Builds roofs and the gable walls under them from a middle, a width, a depth and a rise. Plain
 * gabled roofs and their walls go on to Rural, after a quarter turn when the ridge runs along z.
 * Hipped and gambrel roofs are put together from sloping planes, and roof_plane() covers each with
 * an underlay and overlapping courses, before caps, moss and boards hide the seams. kit.kind is
 * shared state: roof_plane() lays slates only if it finds KIND_SNOWCAP there, so whoever calls it
 * sets that first. Irregularities come from hashes of the seed and the position, and kit.skips()
 * leaves out fine detail.
 */
#include "models/buildings/roofs.h"

#include "models/buildings/rural_pieces.h"

#include <cmath>

using namespace BuildingModels;

// A warm colour, with red over 1.35 and green over 1.1 times the blue, gives way to the common
// tile colour. (0.6, 0.35, 0.3) is replaced, as 0.6 > 0.405 and 0.35 > 0.33; a grey stays as it
// is.
static Colour of_tiles(Colour told) { return told.r > 1.35f * told.b && told.g > 1.1f * told.b ? Rural::TILE : told; }

void BuildingModels::roof_x(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour) {
	Rural::roof(kit, c, w, d, rise, of_tiles(colour));
}

void BuildingModels::roof_z(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour, bool boards) {
	// The turned frame already stands at c, so the roof goes to its origin. Its x runs along the
	// world's z, which is why d and w change places.
	kit.push_at(c, PI / 2);
	Rural::roof(kit, {}, d, w, rise, of_tiles(colour), boards);
	kit.pop();
}

// The kind stays set on the kit afterwards, so the caller has to choose again before drawing
// something of another material.
void BuildingModels::gable_walls_x(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour, Surface kind) {
	kit.kind = kind;
	Rural::gable_walls(kit, c, w, d, rise, colour);
}

void BuildingModels::gable_walls_z(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour, Surface kind) {
	kit.push_at(c, PI / 2);
	gable_walls_x(kit, {}, d, w, rise, colour, kind);
	kit.pop();
}

namespace {
struct Shingle {  // how far it reaches to both sides, at its upper and at its lower edge
	// Measured from the middle of the shingle. The two edges can differ, which gives the slanted
	// pieces along a hip.
	float top_from, top_to, bottom_from, bottom_to, half_length;
};
// JOINT is the whole gap between two slates; each gives up half of it.
constexpr float THICKNESS = 0.07f, JOINT = 0.032f;
}

// The frame's axes: across, out of the roof, down the slope. Nobody sees the underside and the upper end.
static void draw(MeshKit& kit, const Shingle& one, vec3 centre, const mat3& frame, Colour colour) {
	// y counts in half thicknesses: 1 is the upper face, -1 the lower.
	const auto at = [&](float x, float y, float z) { return centre + frame * vec3(x, y * THICKNESS / 2, z); };
	const float l = one.half_length;
	const vec3 a = at(one.top_from, 1, -l), b = at(one.top_to, 1, -l), c = at(one.bottom_to, 1, l),
			   d = at(one.bottom_from, 1, l);
	const vec3 low_c = at(one.bottom_to, -1, l), low_d = at(one.bottom_from, -1, l);
	// The corners of the four faces run in the same sense seen from outside. Keep that order, or a
	// face turns its back to the viewer.
	kit.quad(d, c, b, a, colour.lightened(0.03f));
	kit.quad(low_d, low_c, c, d, colour.darkened(0.14f));
	kit.quad(at(one.top_from, -1, -l), low_d, d, a, colour.darkened(0.06f));
	kit.quad(low_c, at(one.top_to, -1, -l), b, c, colour.darkened(0.06f));
}

// No two slates came from the same layer of the quarry, and now and then one has been replaced.
static Colour quarried(Colour told, double i, double j) {
	// One hash picks the kind of slate, the other how strongly it shows, from 0.35 to 1. The
	// limits add up, so the order of the tests matters: 0.3 fails the first two and gets the third
	// tint, and from 0.84 upwards the colour stays as told.
	const double from = hash(i + 0.37, j + 5.1);
	const float much = float(0.35 + 0.65 * hash(j, i + 2.9));
	if (from < 0.05) return told.mixed("93948f", 0.45f);
	if (from < 0.2) return told.mixed("6d6157", 0.6f * much);
	if (from < 0.36) return told.mixed("57695c", 0.6f * much);
	if (from < 0.5) return told.mixed("4c4a5e", 0.55f * much);
	if (from < 0.68) return told.darkened(0.26f * much);
	return from < 0.84 ? told.lightened(0.15f * much) : told;
}

void BuildingModels::ridge_cap(MeshKit& kit, vec3 from, vec3 to, float radius, Colour colour, int sides) {
	// Rounding down keeps the pieces at 0.45 or longer if there are several: 4.2 gives 9 of 0.47.
	// A shorter ridge still gets one.
	const int pieces = kit.skips(0.02f) ? 1 : std::max(1, int(glm::distance(from, to) / 0.45f));
	for (int i = 0; i < pieces; ++i)
		kit.rod(glm::mix(from, to, float(i) / float(pieces)), glm::mix(from, to, float(i + 1) / float(pieces)), radius,
			radius, colour.faded(BANKED), sides);
}

// Cushions of moss along a ridge: in groups, on both its sides.
static void mossy(MeshKit& kit, vec3 from, vec3 to, double seed) {
	// The ridge must not be vertical, or the cross product is zero and cannot be normalized.
	const vec3 way = to - from, aside = glm::normalize(glm::cross(way, UP));
	const int places = int(glm::length(way) / 0.17f);
	for (int i = 0; i < places; ++i) {
		// Five neighbouring places share one hash, so they are kept or left out together; that
		// makes the groups.
		if (hash(0.31 * std::floor(i / 5.0) + seed, 3.3) < 0.5) continue;
		const float side = hash(i, seed) < 0.4 ? -1.f : 1.f, size = float(0.05 + 0.07 * hash(seed, i));
		const vec3 at = from + way * ((float(i) + float(hash(i, seed + 1))) / float(places));
		kit.blob(at + side * 0.1f * aside - vec3(0, 0.05f, 0), {1.35f * size, 0.62f * size, size},
			vary("59652f", i, seed, 0.16), 0.25f, 6, 3);
	}
}

// What lies below the slates, and in winter rises over them as snow. It reaches a little beyond them, and has an edge there
// as thick as it lies.
static void underlay(MeshKit& kit, const RoofPlane& plane, vec3 across, vec3 under, Colour colour) {
	constexpr float BEYOND = 0.13f, ASIDE = 0.05f;  // tiles
	constexpr float TOLD[] = {0, 0.3f, 0.6f, 0.82f, 0.9f, 1};
	const float over = BEYOND / glm::distance(plane.top, plane.bottom);
	// Paired with TOLD by index: where a row lies on the slope, and how near to the edge the snow
	// is told it is. The last two lie beyond the slates, and mix() simply goes on past 1 for them.
	const float rows[] = {0, 0.3f, 0.6f, 0.82f, 1 + 0.8f * over, 1 + over};
	// A top as long as the bottom means open gable ends, which get an extra narrow strip on both
	// sides. The planes of a hip end at their neighbours and get none. A plane 4.2 long has 8
	// inner columns, 10 with the strips.
	const bool gables = plane.top_length > 0.99f * plane.bottom_length;
	const int inner = std::max(3, int(plane.bottom_length / 0.5f)), columns = inner + 2 * gables;
	const auto at = [&](int row, int i) {
		const float length = glm::mix(plane.top_length, plane.bottom_length, rows[row]);
		float aside = length * (float(i - gables) / float(inner) - 0.5f);
		// The two outermost lines on either side leave the even spacing. For a length of 4.2 they
		// lie 2.135 and 2.15 from the middle, so the edge of the snow is steep.
		if (gables && (i <= 1 || i >= columns - 1))
			aside = (i <= 1 ? -1.f : 1.f) * (length / 2 + (i % columns ? 0.7f : 1.f) * ASIDE);
		return glm::mix(plane.top, plane.bottom, rows[row]) + under + across * aside;
	};
	for (int row = 0; row < 5; ++row)
		for (int i = 0; i < columns; ++i) {
			// Taken before the quad is added, so it marks where its corners begin.
			const size_t first = kit.corners.size();
			kit.quad(at(row + 1, i), at(row + 1, i + 1), at(row, i + 1), at(row, i), colour);
			for (int corner = 0; corner < 4; ++corner) {
				// Corners 0 and 1 are on the upper line, 2 and 3 on the lower, left before right.
				// This is not the order in which the quad was given.
				const int line = row + corner / 2, column = i + corner % 2;
				const bool edge = gables && column % columns == 0,
						   shoulder = gables && (column == 1 || column == columns - 1);
				Rural::lay_snow(kit, first, at(line, column), across,
					edge ? 1 : std::max(TOLD[line], shoulder ? 0.9f : 0), Rural::SnowBed::over_slates);
			}
		}
}

void BuildingModels::roof_plane(MeshKit& kit, const RoofPlane& plane, Colour colour) {
	const vec3 down = plane.bottom - plane.top;
	const float run = glm::length(down);
	// A plane without length has no direction, and the divisions by run below would fail.
	if (run < 0.01f) return;
	const vec3 reach = glm::abs(plane.axis) * plane.bottom_length + glm::abs(down);
	// Adding down.y puts the height at that of the lower edge: (2.72 + 2.3 - 0.42) / 2 = 2.3. The
	// absolute values in "reach" make it a size, whichever way the slope faces.
	shelter(kit, (plane.top + plane.bottom + vec3(0, down.y, 0)) / 2.f, {reach.x, reach.z});
	colour = of_tiles(colour);
	const bool slates = kit.kind == KIND_SNOWCAP;
	if (!slates) colour = colour.faded(SMOOTH);
	const vec3 along = down / run;
	vec3 out = glm::normalize(glm::cross(along, plane.axis));
	// The cross product points downwards for half of the slopes, depending on the sign of the
	// axis. Flipping it first and deriving "across" from it keeps the frame right-handed, so the
	// faces in draw() still look outwards.
	if (out.y < 0) out = -out;
	const vec3 across = glm::cross(out, along);
	const float half_top = plane.top_length / 2, half_bottom = plane.bottom_length / 2;
	const vec3 under = -0.012f * out;
	// The underlay is a fine grid that can carry snow. Smooth roofs, and those too small on the
	// screen for a slate's thickness to count, get a single quad.
	if (slates && !kit.skips(THICKNESS)) underlay(kit, plane, across, under, colour.darkened(0.38f));
	else
		kit.quad(plane.bottom - across * half_bottom + under, plane.bottom + across * half_bottom + under,
			plane.top + across * half_top + under, plane.top - across * half_top + under, colour.darkened(0.38f));
	if (kit.skips(THICKNESS)) return;

	const float step = run / float(plane.courses), tile = plane.tile;
	const double seed = plane.seed;
	for (int i = 0; i < plane.courses; ++i) {
		// Every course but the first reaches 0.07 up under the one above. With steps of 0.56 the
		// second goes from 0.49 to 1.12.
		const float from = float(i) * step - (i ? 0.07f : 0), to = float(i + 1) * step, span = to - from;
		// The tilt lifts the lower end by 0.9 of a thickness, so it comes to lie on the next
		// course while the upper end rests on the plane. "half" and "middle" follow from the same
		// 0.9; change them together.
		const float tilt = std::atan2(0.9f * THICKNESS, span);
		const vec3 slope = along * std::cos(tilt) + out * std::sin(tilt);
		const vec3 up = out * std::cos(tilt) - along * std::sin(tilt);
		const mat3 frame(across, up, slope);
		const float half = std::sqrt(span * span + 0.81f * THICKNESS * THICKNESS) / 2;
		const vec3 middle = plane.top + along * ((from + to) / 2) + out * (0.45f * THICKNESS) + up * (0.5f * THICKNESS);
		const auto half_at = [&](float way) {
			return glm::mix(half_top, half_bottom, glm::clamp(way / run, 0.f, 1.f));
		};
		const float upper = half_at(from), lower = half_at(to);
		const Colour row = i % 2 ? colour.darkened(0.02f) : colour.lightened(0.04f);
		// Without a tile width, the course is one piece over the whole breadth.
		if (tile <= 0) {
			draw(kit, {-upper, upper, -lower, lower, half}, middle, frame, vary(row, i, seed, 0.03));
			continue;
		}
		float x = -lower;
		for (int j = 0; x < lower - 0.02f; ++j) {
			float length = tile * float(0.75 + 0.5 * hash(i + 3.1 * seed, j));
			if (j == 0 && i % 2) length /= 2;  // joints never meet
			float end = std::min(x + length, lower);
			// A rest under 0.3 of a tile is joined to this slate, so no slivers appear at the end.
			// With tiles of 0.5, a rest of 0.12 is taken in.
			if (lower - end < 0.3f * tile) end = lower;
			const float a = x + JOINT / 2, b = end - JOINT / 2, centre = (a + b) / 2;
			// The upper edge is cut to the width of the course at that height. Where upper is 1
			// and lower 1.3, a slate from 1.05 to 1.28 has both its upper corners at 1 and becomes
			// a triangle.
			const Shingle one{glm::clamp(a, -upper, upper) - centre, glm::clamp(b, -upper, upper) - centre, a - centre,
				b - centre, half};
			float turn = float((hash(j + seed, i) - 0.5) * 0.07);
			Colour shade = vary(row, 7.3 * i + seed, j, 0.09);
			vec3 at = middle + across * centre;
			mat3 lying = frame;
			if (slates) {
				// Frost has lifted one corner of each a little, and the nail of a few has gone.
				lying = frame * rolled(float(hash(i + seed, j + 0.5) - 0.5) * 0.07f);
				shade = quarried(shade, 3.7 * i + seed, j);
				// About one in 25 slips by 0.1. The lowest course and the slates at both ends are
				// spared, as they would hang out over the edge of the roof.
				if (hash(j + 0.9, i + seed) < 0.04 && i + 1 < plane.courses && j > 0 && end < lower - tile) {
					turn += turn > 0 ? 0.14f : -0.14f;
					at += slope * 0.1f + up * 0.02f;
				}
			}
			draw(kit, one, at, lying * yawed(turn), shade);
			x = end;
		}
	}
}

constexpr float CLEARANCE = 0.025f;  // above the walls, whose edge would show in the joints

void BuildingModels::roof_hip(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour, const HipRoof& how) {
	c.y += CLEARANCE;
	// The slope goes on through the overhang, so the eaves lie below the walls' top: with d = 4, a
	// rise of 1.6 and an overhang of 0.3, by 0.24.
	const float x = w / 2 + how.overhang, z = d / 2 + how.overhang, eaves = c.y - how.overhang * rise / (d / 2);
	// The ridge is w - d long, which gives all four sides the same pitch. With w no larger than d
	// it shrinks to a point; a deeper house should therefore be turned by the caller.
	const float half_ridge = std::max(0.f, x - z);
	const int courses = how.courses ? how.courses : std::max(3, int(std::lround(rise * 3)));
	const vec3 ridge = c + vec3(0, rise, 0);
	const Colour cap = colour.darkened(0.2f);
	kit.kind = KIND_SNOWCAP;
	roof_plane(kit, {ridge, {c.x, eaves, c.z + z}, {1, 0, 0}, 2 * half_ridge, 2 * x, courses, how.tile, 5}, colour);
	// A tile of 0 gives the back slope whole courses instead of single slates.
	roof_plane(
		kit, {ridge, {c.x, eaves, c.z - z}, {1, 0, 0}, 2 * half_ridge, 2 * x, courses, 0, 6}, colour.darkened(0.06f));
	for (const float side: {-1.f, 1.f}) {
		const vec3 end = ridge + vec3(side * half_ridge, 0, 0);
		// With an upper length of 0 the plane is a triangle that ends in the tip of the ridge.
		roof_plane(kit, {end, {c.x + side * x, eaves, c.z}, {0, 0, 1}, 0, 2 * z, courses, how.tile, 7 + double(side)},
			colour.darkened(0.03f));
		for (const float front: {z, -z})
			kit.rod(end + vec3(0, 0.08f, 0), {c.x + side * x, eaves + 0.07f, c.z + front}, 0.085f, 0.085f, cap, 5);
		mossy(kit, end + vec3(0, 0.08f, 0), {c.x + side * x, eaves + 0.07f, c.z + z}, 11 + double(side));
	}
	if (half_ridge <= 0.01f) return;
	const vec3 half(half_ridge, 0, 0), above(0, 0.09f, 0);
	ridge_cap(kit, ridge - half + above, ridge + half + above, 0.1f, cap, 6);
	mossy(kit, ridge - half + above, ridge + half + above, 14);
}

std::array<vec2, 5> BuildingModels::gambrel_outline(float half_width, float eave, float lower, float upper) {
	// The knee at 0.6 is repeated in roof_gambrel(); the two have to stay equal. A half width of
	// 1.575 puts it at 0.945.
	const float knee = 0.6f * half_width;
	return {vec2(-half_width, eave), vec2(half_width, eave), vec2(knee, eave + lower), vec2(0, eave + lower + upper),
		vec2(-knee, eave + lower)};
}

void BuildingModels::roof_gambrel(
	MeshKit& kit, vec3 c, float w, float d, float lower, float upper, Colour colour, const GambrelRoof& how) {
	c.y += CLEARANCE;
	const float half = w / 2, knee_x = 0.6f * half, eaves_x = half + how.over_sides;
	// The overhang continues the steep lower slope: 0.25 * 0.9 / 0.63 takes the eaves 0.36 below
	// the top of the walls.
	const float eaves = c.y - how.over_sides * lower / (half - knee_x);
	const float length = d + 2 * how.over_ends, front = c.z + length / 2 + 0.03f;
	const vec3 ridge = c + vec3(0, lower + upper, 0), along(0, 0, length / 2);
	const Colour cap = colour.darkened(0.2f);
	kit.kind = KIND_SNOWCAP;
	for (const float side: {-1.f, 1.f}) {
		const vec3 knee = c + vec3(side * knee_x, lower, 0), eave(c.x + side * eaves_x, eaves, c.z);
		roof_plane(kit, {ridge, knee, {0, 0, 1}, length, length, 3, how.tile, 7 + double(side)}, colour);
		roof_plane(kit, {knee, eave, {0, 0, 1}, length, length, 4, how.tile, 9 + double(side)}, colour.darkened(0.05f));
		const vec3 above(0, 0.07f, 0);
		// Covers the break between the two slopes, where their courses do not meet.
		kit.rod(knee - along + above, knee + along + above, 0.07f, 0.07f, cap, 5);
	}
	const vec3 above(0, 0.09f, 0), past(0, 0, 0.03f);
	ridge_cap(kit, ridge - along - past + above, ridge + along + past + above, 0.1f, cap, 6);
	for (const float side: {-1.f, 1.f}) {
		// The boards follow the break in two pieces on either side, at the front gable alone.
		// "front" lies 0.03 outside the end of the slates, as far as the ridge cap reaches.
		const vec3 knee(c.x + side * knee_x, c.y + lower + 0.05f, front);
		board(kit, {c.x, ridge.y + 0.07f, front}, knee, 0.17f, 0.07f, how.trim);
		board(kit, knee, {c.x + side * eaves_x, eaves + 0.03f, front}, 0.17f, 0.07f, how.trim);
	}
}
