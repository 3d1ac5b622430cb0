/*
 * Builds the land around a lake for a picture: far snowy peaks, a cliff's foot with stones and
 * firs, a waterfall with its brook, a distant shoulder of rock and a moored boat. The add
 * functions put shapes into the scene, and whole turns a draw function into a finished model. The
 * fall is measured before it is drawn: way_down feels for the rock column by column, Fall joins
 * the columns into one surface, and both the water and its foam are placed by that. mirror_land
 * photographs the scene from under the water for the lake's surface, so what should be mirrored
 * must stand before it runs.
 */
#include "window_lake.h"

#include "window_sky.h"

#include "engine/mesh_kit.h"
#include "maps/painter.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "models/outdoors/boats.h"
#include "models/outdoors/rocks.h"
#include "world/effects/blade_light.h"
#include "world/land/cliffs.h"
#include "world/land/terrain.h"
#include "world/people/carried.h"
#include "world/scenery/scatter_kit.h"

#include <cmath>

namespace {
// ---- far mountains
constexpr float NEAR = 175, FAR = 330;

// Folds the noise at its middle, which makes sharp crests: 0.5 becomes 1, while 0.25 and 0.75 both
// become 0.5.
float ridge(vec2 at, float wide, int number) { return 1 - std::abs(2 * drift(at, wide, number) - 1); }

float peak_height(vec2 at) {  // from the eye, in tiles
	// The angle is 0 straight ahead, toward negative z, and grows to the right.
	const float far = glm::length(at), aside = std::atan2(at.x, -at.y);
	// The range rises from nothing at 175 to its full height at 250, and beyond 260 it sinks again
	// to half.
	const float chain = glm::smoothstep(NEAR, 250.f, far) * (1 - 0.5f * glm::smoothstep(260.f, FAR, far));
	// The main summit is almost straight ahead, at -0.02, and a lesser one to the right, at 0.3;
	// elsewhere 0.62 remains.
	const float stands = 0.62f + 0.5f * std::exp(-std::pow((aside + 0.02f) / 0.13f, 2.f)) +
						 0.25f * std::exp(-std::pow((aside - 0.3f) / 0.1f, 2.f));
	// Four sizes of ridge, whose weights add up to 1, so rock stays within 0 and 1 as long as the
	// noise does.
	const float rock = 0.5f * ridge(at, 62, 301) + 0.28f * ridge(at, 27, 302) + 0.14f * ridge(at, 12, 303) +
					   0.08f * ridge(at, 5.5f, 304);
	// Squaring keeps the crests and flattens what lies between. The highest possible is 52 * 1.12
	// * 1.1, about 64.
	return 52 * chain * stands * (0.25f + 0.85f * rock * rock);
}

// What lies on them: snow, but for ribs of rock that are too steep for it, and blue air between them and us.
Colour peak_colour(vec3 at, vec3 up) {
	const vec3 TO_LIGHT = glm::normalize(vec3(-1, 0.7f, 0.5f));
	// Height counts for only 0.16 in this noise, so its pattern is drawn out about six times and
	// runs down the slopes as ribs.
	const vec2 on(at.x, at.z), down(0.9f * at.x + 0.3f * at.z, 0.16f * at.y);
	const float ribs = 0.6f * ridge(down, 4.5f, 313) + 0.4f * ridge(down, 1.7f, 314);
	// Greater means flatter here, since up.y is 1 on level ground. Ribs over 0.68 take from it and
	// height over 26 adds to it. With up.y 0.7 at a height of 26 and the noise at its middle, ribs
	// of 1 give 0.52 and stay bare, while ribs of 0.5 give 0.8 and are white.
	const float steep = up.y + 0.3f * (drift(on, 8, 311) - 0.5f) - 0.55f * (ribs - 0.68f) + 0.006f * (at.y - 26);
	// Snow needs both a slope that holds it and enough height; the noise shifts its lower border
	// by up to 5 either way.
	const float lies =
		glm::smoothstep(0.6f, 0.7f, steep) * glm::smoothstep(9.f, 20.f, at.y + 10 * (drift(on, 11, 312) - 0.5f));
	// With the greater edge first, smoothstep runs backwards: 1 at a height of 8 and lower, 0 from
	// 16 up. The same turn is used for the haze below and in much of the water.
	const Colour rock = Colour("1c2438").mixed("5a5e70", ribs).mixed("5f7a78", 0.6f * glm::smoothstep(16.f, 8.f, at.y));
	const float lit = glm::smoothstep(0.1f, 0.7f, glm::dot(up, TO_LIGHT));
	const Colour bright = rock.mixed("fffaf0", lies), shade = rock.darkened(0.55f).mixed("6288cc", lies);
	// The haze covers 0.04 of the summits and 0.54 of whatever is lower than 8.
	return shade.mixed(bright, lit).mixed("b4d0ea", 0.04f + 0.5f * glm::smoothstep(22.f, 8.f, at.y));
}

void draw_peaks(MeshKit& kit) {
	constexpr int ACROSS = 420, DEEP = 130;
	constexpr float WIDE = 0.5f;
	kit.kind = KIND_PLAIN;
	struct Point {
		vec3 at;
		Colour colour;
	};
	// Each point is worked out once and shared by the cells around it, so that neighbours agree in
	// place and colour.
	std::vector<Point> points;
	for (int i = 0; i <= DEEP; ++i)
		for (int j = 0; j <= ACROSS; ++j) {
			// The grid is a fan before the eye, half a radian to either side. Its near edge is at
			// NEAR, where the height is still 0.
			const float far = glm::mix(NEAR, 290.f, float(i) / DEEP), aside = WIDE * (2 * float(j) / ACROSS - 1);
			const vec2 at = far * vec2(std::sin(aside), -std::cos(aside)), x(0.7f, 0), z(0, 0.7f);
			// The slope comes from heights 0.7 to either side, and 1.4 is the distance between the
			// two. Level ground gives straight up.
			const vec3 up = glm::normalize(
				vec3(peak_height(at - x) - peak_height(at + x), 1.4f, peak_height(at - z) - peak_height(at + z)));
			const vec3 place(at.x, peak_height(at), at.y);
			points.push_back({place, peak_colour(place, up)});
		}
	// All corners get this one normal, because peak_colour has already put light and shade into
	// the colours.
	const vec3 up = glm::normalize(vec3(-0.3f, 0.8f, 0.5f));  // their light is painted
	for (int i = 0; i < DEEP; ++i)
		for (int j = 0; j < ACROSS; ++j) {
			// A row has ACROSS + 1 points, one more than it has cells, so the same place in the
			// next row is that much further on.
			const Point* const near = &points[size_t(i * (ACROSS + 1) + j)];
			const Point* const far = near + ACROSS + 1;
			for (const auto& piece: {std::array{near, near + 1, far + 1}, std::array{near, far + 1, far}}) {
				const vec3 a = piece[0]->at, b = piece[1]->at, c = piece[2]->at;
				const size_t first = kit.corners.size();
				kit.tri_smooth(a, b, c, up, up, up, {});
				// The colour differs at each corner, so it is filled in afterwards. Corners are
				// found by their position, which is copied unchanged, and not by the order in
				// which the kit stored them.
				for (size_t k = first; k < kit.corners.size(); ++k)
					for (const Point* const each: piece)
						if (kit.corners[k].position == each->at) kit.corners[k].colour = each->colour;
			}
		}
}

ModelRef whole(void (*draw)(MeshKit&)) { return std::make_shared<Model>(Model(draw).data(Detail::full)); }

// ---- at the foot of the cliffs
// A larch that lightning has struck.
void draw_snag(MeshKit& kit) {
	constexpr Colour GREY = "b3a998", DARK = "7d7264";
	Rng rng(14);
	kit.kind = KIND_WOOD;
	// The line of the trunk from 0 at the root to 1 at the break, 3.3 high and leaning 0.28 aside.
	// Branches and splinters start from it too, so they follow any change.
	const auto trunk = [](float t) {
		return vec3(0.28f * t * t + 0.04f * std::sin(9 * t), 3.3f * t, 0.05f * std::sin(7 * t));
	};
	for (int i = 0; i < 12; ++i) {
		const float from = float(i) / 12, to = float(i + 1) / 12;
		kit.rod(trunk(from), trunk(to), 0.17f - 0.12f * from, 0.17f - 0.12f * to, DARK.mixed(GREY, to), 9);
	}
	for (int i = 0; i < 3; ++i)  // where it broke
		kit.cone(trunk(1) + vec3(0.02f * float(i - 1), -0.02f, 0.015f * float(i % 2)), 0.025f,
			0.22f + 0.12f * float(i % 2), GREY, 5, rolled(0.15f * float(1 - i)));
	// Each branch is 2.4 radians further round than the last, and the higher it starts, from 0.24
	// to 0.9 of the trunk, the shorter it is.
	for (int i = 0; i < 13; ++i) {
		const float up = 0.24f + 0.055f * float(i), around = 2.4f * float(i),
					length = float(rng.real(0.5, 1.15)) * (1.25f - up);
		const vec3 out(std::cos(around), -0.12f, 0.6f * std::sin(around)), from = trunk(up),
																		   elbow = from + 0.6f * length * out;
		kit.rod(from, elbow, 0.05f, 0.034f, GREY, 6);
		// Sinks slightly as far as the elbow and rises from there, as 0.5 is added to -0.12.
		kit.rod(elbow, elbow + 0.5f * length * (out + vec3(0, 0.5f, 0)), 0.034f, 0.01f, GREY, 6);
	}
}

void draw_scree(MeshKit& kit) {
	constexpr Colour STONES[] = {"8c8474", "a39a86", "857c6b"};
	Rng rng(6);
	kit.kind = KIND_STONE;
	for (int i = 0; i < 64; ++i) {
		const bool heap = i % 3;  // most have come down in two places
		// All three are drawn for every stone, used or not. Another draw here would change all the
		// stones that follow.
		const auto chance = float(rng.real()), off = float(rng.real(-1, 1)), turn = float(rng.real(0, 6));
		const float x = heap ? (i % 2 ? 29.3f : 36.4f) + 1.7f * off : 20 + 19 * chance;
		// Squaring the chance makes small stones common and large ones rare. Every ninth begins at
		// 0.24 instead of 0.07.
		const float size = (i % 9 ? 0.07f : 0.24f) + 0.26f * chance * chance,
					z = 5.75f + 1.5f * float(rng.real()) * (heap ? 1 : 0.6f);
		PropModels::worn_stone(
			kit, {x, -0.1f * size, z}, {size, 0.85f * size, 0.8f * size}, STONES[i % 3], rng, turn, 0.25f);
	}
}

// ---- a brook that comes down from them
constexpr float FALL = 31.5f, HALF = 0.44f;  // its x, and how wide it is
// At least two are needed, as Fall mixes each column with the next.
constexpr int COLUMNS = 9;
constexpr float SOURCE = 3;  // z of its foot

// How far out the rock stands, for each height from the top down. What has fallen clear of it stays so.
std::vector<vec3> way_down(const std::vector<ModelRef>& rock, float x) {
	constexpr float TOP = 5, PACE = 0.1f, OFF = 0.05f;
	// Fifty rows, from a height of 5 down to 0.1; -9 stands for no rock found.
	std::vector<float> out(size_t(TOP / PACE), -9.f);
	for (const ModelRef& part: rock) {
		const MeshData& mesh = part->data(Detail::full);
		for (size_t i = 0; i < mesh.indices.size(); i += 3) {
			vec3 corner[3];
			for (size_t k = 0; k < 3; ++k) corner[k] = mesh.vertices[mesh.indices[i + k]].position;
			// Dropping z looks at the triangle from the front, so the question is only whether it
			// covers a point of x and y.
			const vec2 a(corner[0]), b(corner[1]), c(corner[2]);
			const auto area = [](vec2 p, vec2 q, vec2 r) {
				return (q.x - p.x) * (r.y - p.y) - (q.y - p.y) * (r.x - p.x);
			};
			const float whole_area = area(a, b, c);
			// A triangle seen edge on has no area to divide by, and one wholly to the left or
			// right of x cannot cover it.
			if (std::abs(whole_area) < 1e-6f || std::min({a.x, b.x, c.x}) > x || std::max({a.x, b.x, c.x}) < x)
				continue;
			for (size_t row = 0; row < out.size(); ++row) {
				const vec2 at(x, TOP - PACE * float(row));
				// The shares of the three corners in this point, which add up to 1. Dividing by
				// the signed area makes them positive inside, whichever way round the triangle
				// goes.
				const vec3 part_of = vec3(area(b, c, at), area(c, a, at), area(a, b, at)) / whole_area;
				if (std::min({part_of.x, part_of.y, part_of.z}) < 0) continue;
				// Where several surfaces lie behind each other, the one nearest to us counts.
				out[row] =
					std::max(out[row], part_of.x * corner[0].z + part_of.y * corner[1].z + part_of.z * corner[2].z);
			}
		}
	}
	// The first row where rock stands out to 1.5. If none does, the search ends at the last row.
	size_t lip = 0;  // above it there is only land further back
	while (lip + 1 < out.size() && out[lip] < 1.5f) ++lip;
	std::vector<vec3> way;
	float z = -9;
	for (size_t row = 0; row < out.size(); ++row) {
		const size_t on = std::max(row, lip);
		// The water never goes back under an overhang: each row is at least 0.012 further out than
		// the one above. After 2.05, rock at 1.6 gives 2.062 and not 1.65.
		if (row >= lip) z = std::max(z + 0.012f, out[row] + OFF);
		// Rows above the lip all fall together on its point. So every column has the same number
		// of rows, and they can be mixed row by row.
		way.push_back({x, TOP - PACE * float(on), row < lip ? out[lip] + OFF : z});
	}
	return way;
}

struct Fall {
	std::vector<std::vector<vec3>> ways;  // from one side of it to the other
	// Asks the first column for all of them, so there has to be one and they must be equally long.
	size_t rows() const { return ways[0].size(); }
	// -1 is its left side, 1 its right one; it spreads on its way.
	vec3 at(float aside, size_t row) const {
		// Stopping at 0.999 leaves a next column to mix with even at the right edge: with nine
		// columns, 7.992 lies between 7 and 8.
		const float place = std::clamp(0.5f + 0.5f * aside, 0.f, 0.999f) * float(ways.size() - 1);
		const size_t low = size_t(place);
		const vec3 on = glm::mix(ways[low][row], ways[low + 1][row], place - float(low));
		// Height and depth come from the columns, but x is worked out anew: the half width grows
		// from 0.32 in the first row to 0.51 in the fiftieth.
		return {FALL + HALF * aside * (0.72f + 0.009f * float(row)), on.y, on.z};
	}
};

// Ropes of white water before a thin veil, through which one sees the rock. Torn at its sides.
void draw_fall(MeshKit& kit, const Fall& fall) {
	constexpr int THREADS = 64;
	// The veil goes first, so that the ropes are laid over it.
	for (const bool ropes: {false, true}) {
		const auto corner = [&](size_t row, int thread) {
			const float aside = 2 * float(thread) / THREADS - 1, down = float(row);
			// The noise changes quickly across and slowly downward, which draws it out into
			// threads.
			const float fine = drift({9 * aside + 0.25f * std::sin(0.21f * down), 0.09f * down}, 1, ropes ? 601 : 603),
						broad = drift({2.3f * aside, 0.06f * down}, 1, 602);
			// The broad noise moves the border in and out. At 0.4 the water ends at the very side,
			// at 0.8 already at 0.72 of the way there.
			const float edge = glm::smoothstep(1.f, 0.6f, std::abs(aside) + 0.7f * (broad - 0.4f));
			const float thick = glm::smoothstep(0.42f, 0.72f, 0.72f * fine + 0.4f * broad);
			const Colour colour = Colour("8fb6c8").mixed("ffffff", ropes ? 0.6f + 0.4f * thick : 0.3f * fine);
			// Ropes stand 0.05 to 0.1 before the veil, so the two never lie in the same plane.
			const vec3 off(0, 0, ropes ? 0.05f + 0.05f * thick : 0);
			return std::pair(fall.at(aside, row) + off, colour.faded(edge * (ropes ? 0.95f * thick : 0.5f)));
		};
		for (size_t row = 0; row + 1 < fall.rows(); ++row)
			for (int thread = 0; thread < THREADS; ++thread)
				BladeLight::piece(kit, {corner(row, thread), corner(row, thread + 1), corner(row + 1, thread + 1),
										   corner(row + 1, thread)});
	}
}

// From its foot to the lake, along the way that one looks up: 0 to 1.
vec3 brook(float along) {
	// The bends set in gradually over the first 2.5 tiles, so the brook begins exactly below the
	// fall. Its height stays at 0.04 until z 12.4 and has reached the lake at 13.4.
	const float z = glm::mix(SOURCE, 13.9f, along), far = z - SOURCE;
	return {FALL - 0.235f * far - 0.3f * std::sin(1.1f * far) * std::min(0.4f * far, 1.f),
		glm::mix(0.04f, Terrain::WATER + 0.02f, glm::smoothstep(12.4f, 13.4f, z)), z};
}
// Half the width at this place: 0.92 at the foot, about 0.44 at a fifth of the way, where the pool
// has ended, and then slowly wider toward the lake.
float brook_half(float along) {  // with a pool below the fall
	return 0.42f + 0.4f * along + 0.06f * std::sin(23 * along) + 0.5f * glm::smoothstep(0.2f, 0.02f, along);
}

// It mirrors sky and trees, and draws threads of foam.
void draw_brook(MeshKit& kit) {
	constexpr int LONG = 110, WIDE = 24;
	const auto corner = [](int i, int j) {
		const float along = float(i) / LONG, off = 2 * float(j) / WIDE - 1;
		const float foam = drift({4.5f * off + 1.5f * std::sin(9 * along), 6 * along}, 1, 611) +
						   0.45f * glm::smoothstep(0.2f, 0.f, along);
		const Colour mirrored =
			Colour("48636a").mixed("8fb3c4", glm::smoothstep(0.35f, 0.65f, drift({1.6f * off, 13 * along}, 1, 612)));
		// Fades out at both sides and both ends, so that no hard edge shows on the ground or in
		// the lake.
		const float edge = glm::smoothstep(1.f, 0.82f, std::abs(off)),
					ends = glm::smoothstep(1.f, 0.86f, along) * glm::smoothstep(0.f, 0.05f, along);
		// The width is laid along x and not square to the course, which suits a brook that runs
		// mostly along z.
		return std::pair(brook(along) + vec3(off * brook_half(along), 0, 0),
			mirrored.mixed("f4fafc", 0.85f * glm::smoothstep(0.6f, 0.78f, foam)).faded(0.9f * edge * ends));
	};
	for (int i = 0; i < LONG; ++i)
		for (int j = 0; j < WIDE; ++j)
			BladeLight::piece(kit, {corner(i, j), corner(i + 1, j), corner(i + 1, j + 1), corner(i, j + 1)});
}

void draw_banks(MeshKit& kit) {
	constexpr Colour STONES[] = {"8c8474", "a39a86", "6f6a60"};
	Rng rng(31);
	kit.kind = KIND_STONE;
	for (int i = 0; i < 74; ++i) {  // it has washed them free
		const auto along = float(rng.real(0, 0.97)), chance = float(rng.real()), turn = float(rng.real(0, 6)),
				   off = float(rng.real(0.9, 1.25));
		// One in nine lies in the water, halfway to the bank; the rest line the banks, left and
		// right by turns.
		const bool within = i % 9 == 0;
		const float size = 0.08f + 0.2f * chance * chance, side = i % 2 ? 1 : -1;
		const vec3 at = brook(along) + vec3((within ? 0.5f : off) * side * brook_half(along), -0.06f - 0.2f * size, 0);
		PropModels::worn_stone(kit, at, {size, 0.8f * size, 0.85f * size}, STONES[i % 3], rng, turn, 0.2f);
	}
}

// ---- the shoulder of rock
constexpr vec3 SHOULDER(10, 0, -24);
constexpr float SIZE = 2.1f;
constexpr vec4 FAR_OFF{0.74f, 0.9f, 1.12f, 0};  // the air before it is blue

MapDef shoulder() {
	Painter map(22, 12, '.');
	// How many rows of rock each column has, counted from the back; there must be one number for
	// each of the 22 columns.
	constexpr int LOW[] = {6, 7, 8, 8, 8, 7, 7, 6, 6, 5, 5, 6, 6, 7, 7, 6, 5, 5, 4, 4, 3, 3};
	for (int col = 0; col < 22; ++col) map.rect('#', {col, 0}, 1, LOW[col]);
	map.def.id = "shoulder";
	map.def.kind = MapKind::outdoor;
	return map.def;
}
}

void add_peaks(Object& scene, vec3 eye) {
	Shape& peaks = scene.add<Shape>("peaks", whole(draw_peaks), KitMaterial::shared(), false);
	// The peaks are made around the eye, so they go where it goes.
	peaks.position = {eye.x, -1, eye.z};
	peaks.own = {1.4f, 1.36f, 1.3f, 0};  // the air before them takes half of it
}

void moor_boat(Object& scene, vec2 at, float yaw, vec3 post) {
	Shape& boat = scene.add<Shape>("boat", whole(PropModels::rowing_boat), KitMaterial::shared());
	boat.position = {at.x, Terrain::WATER - 0.08f, at.y};
	boat.rotation = {0.03f, yaw, 0.02f};
	// Asked only after the boat has its place and tilt, so that the rope ends at the bow as it
	// really lies.
	const vec3 bow = boat.to_world({1.4f, 0.72f, 0});
	// Takes copies of post and bow, because this model may be drawn when the function has long
	// returned.
	const auto rope = std::make_shared<Model>([=](MeshKit& kit) {
		kit.kind = KIND_CLOTH;
		constexpr int PARTS = 12;
		// The sag is 0 at both ends and greatest in the middle, 1.1 * 0.25 = 0.275.
		const auto hangs = [&](int i) {
			const float t = float(i) / PARTS;
			return glm::mix(post, bow, t) - vec3(0, 1.1f * t * (1 - t), 0);
		};
		for (int i = 0; i < PARTS; ++i) kit.rod(hangs(i), hangs(i + 1), 0.018f, 0.018f, "d8c49a", 6);
		for (int i = 0; i < 3; ++i)
			kit.torus(post + vec3(0, 0.035f * float(i - 1), 0), 0.105f, 0.018f, "d8c49a", 16, 6);
	});
	scene.add<Shape>("rope", rope, KitMaterial::shared());
}

void add_foot(Object& scene) {
	scene.add<Shape>("scree", whole(draw_scree), KitMaterial::shared());
	Shape& snag = scene.add<Shape>("snag", whole(draw_snag), KitMaterial::shared());
	snag.position = {33.1f, -0.05f, 6.7f};
	snag.rotation = {0, 0.3f, -0.09f};
	constexpr struct {
		vec2 at;
		float size, lean;
	} FIRS[] = {{{29.9f, 6.4f}, 0.5f, 0.04f}, {{17.3f, 7.2f}, 0.74f, 0.03f}, {{24.1f, 6.6f}, 0.62f, 0.16f},
		{{36.7f, 7}, 0.78f, -0.05f}};
	for (const auto& one: FIRS) {
		Shape& fir = scene.add<Shape>("fir", ModelCache::prop("thicket_fir"), KitMaterial::trees());
		fir.position = {one.at.x, 0, one.at.y};
		// The x of its place serves as its turn too, so that the same fir shows each time from
		// another side.
		fir.rotation = {0, one.at.x, one.lean};
		fir.scale = vec3(one.size);
	}
}

void add_fall(Object& scene) {
	// The rock is built again from the map and not looked up in the scene. The fall fits only
	// where the scene shows this same land, unmoved.
	const auto def = Maps::get_def("mountain", {});
	const std::vector<ModelRef> rock = Cliffs(Terrain(*def)).models();
	Fall fall;
	// Nine columns across 0.9 of the width, from x 31.1 to 31.9.
	for (int i = 0; i < COLUMNS; ++i)
		fall.ways.push_back(way_down(rock, FALL + 0.9f * HALF * (2 * float(i) / (COLUMNS - 1) - 1)));
	const Model drawn([&](MeshKit& kit) { draw_fall(kit, fall); });
	const auto water = std::make_shared<Material>("sprite", Blend::over);
	water->both_sides = true;
	scene.add<Shape>("fall", std::make_shared<Model>(drawn.data(Detail::full)), water, false).own = {
		0.88f, 0.92f, 0.96f, 1};
	scene.add<Shape>("brook", whole(draw_brook), water, false).own = vec4(1);
	scene.add<Shape>("banks", whole(draw_banks), KitMaterial::shared());
	// Clears the bed at 25 places, some 0.45 apart in z, each as wide as the brook is there and
	// 0.14 more.
	for (int i = 0; i <= 24; ++i) {
		const float along = float(i) / 24;
		const vec3 at = brook(along);
		clear_way(scene, {at.x, at.z}, brook_half(along) + 0.14f, 0);
	}
	// It foams where it meets a ledge, and most at its foot, where the air is full of it.
	Rng rng(33);
	// Squares gather the foam: most of it stays low, and most flecks are small. It spreads to both
	// sides but only upward.
	const auto foam = [&](vec3 at, int count, vec3 reach, vec2 sizes, float dense) {
		for (int i = 0; i < count; ++i) {
			const auto x = float(rng.real(-1, 1)), y = float(rng.real()), z = float(rng.real(-1, 1)),
					   size = float(rng.real());
			add_shine(scene, at + reach * vec3(x, y * y, z), glm::mix(sizes.x, sizes.y, size * size),
				{0.95f, 0.98f, 1, dense});
		}
	};
	// A ledge is where the water moves out by more than 0.1 from one row to the next; on a smooth
	// wall it may be just 0.012.
	for (size_t row = 1; row + 1 < fall.rows(); ++row)
		if (const vec3 at = fall.at(0, row); at.z - fall.at(0, row - 1).z > 0.1f)
			foam(at + vec3(0, 0.02f, 0.1f), 26, {0.3f, 0.13f, 0.06f}, {0.06f, 0.26f}, 0.5f);
	// Keeps x and z of the last row but takes the height from the ground, as that row ends a
	// little above it.
	const vec3 foot = fall.at(0, fall.rows() - 1) * vec3(1, 0, 1) + vec3(0, 0.05f, 0.2f);
	foam(foot, 70, {0.75f, 0.4f, 0.3f}, {0.08f, 0.4f}, 0.5f);
	// A few large and very faint ones make the mist.
	foam(foot + vec3(0, 0.1f, 0.2f), 14, {0.9f, 1.3f, 0.3f}, {0.9f, 1.9f}, 0.11f);
}

void add_shoulder(Object& scene) {
	const MapDef def = shoulder();
	const Terrain land(def);
	const Cliffs cliffs(land);
	Object& all = scene.add<Object>("shoulder");
	// Place and size belong to the parent, so rock and plants below it keep the measures of the
	// map.
	all.position = SHOULDER;
	all.scale = vec3(SIZE);
	for (const ModelRef& part: cliffs.models())
		all.add<Shape>("rock", std::make_shared<Model>(part->data(Detail::full)), KitMaterial::shared(), false).own =
			FAR_OFF;
	for (const Scatter::Group& group: cliffs.plants()) {
		std::vector<Copies::Copy> copies;
		// The parent enlarges by 2.1, so 0.46 brings the plants back to about their own size,
		// 0.97.
		for (const mat4& at: group.places) copies.push_back({at * glm::scale(mat4(1), vec3(0.46f)), FAR_OFF});
		all.add<Copies>(group.prop, ModelCache::prop(group.prop), KitMaterial::of(group.prop), false)
			.set(std::move(copies));
	}
}

// Hides land and water, which would block the view from below. Only what was visible is noted, so
// that things hidden for other reasons stay hidden afterwards.
static void hide_for_mirror(Object& among, std::vector<Object*>& hidden) {
	for (const auto& thing: among.children()) {
		const auto* const shape = dynamic_cast<Shape*>(thing.get());
		const bool flat = shape && shape->material &&
						  (shape->material->shader == "water_tiles" || shape->material->shader == "ripples");
		if (thing->visible && (flat || thing->name == "land" || thing->name == "lily_pad")) {
			thing->visible = false;
			hidden.push_back(thing.get());
		}
		hide_for_mirror(*thing, hidden);
	}
}

// Searches in depth and gives the first shape with that shader, or null if there is none.
static Shape* water_of(Object& among) {
	for (const auto& thing: among.children()) {
		auto* const shape = dynamic_cast<Shape*>(thing.get());
		if (shape && shape->material && shape->material->shader == "water_tiles") return shape;
		if (Shape* const found = water_of(*thing)) return found;
	}
	return nullptr;
}

void mirror_land(View& view, ivec2 size) {
	Shape* const water = water_of(view.scene);
	if (!water) return;
	const Camera above = view.camera;
	const Tone tone = view.tone;
	const int samples = view.samples;
	std::vector<Object*> hidden;
	hide_for_mirror(view.scene, hidden);
	// Reflects eye and goal in the water's plane: what was 1.5 above it is now 1.5 below, and the
	// view looks up as steeply as it looked down.
	for (vec3* const at: {&view.camera.position, &view.camera.target}) at->y = 2 * Terrain::WATER - at->y;
	// No film here, since the image goes through the view's own tone once more when it is seen on
	// the lake.
	view.tone = {.film = false, .exposure = 0.5f};
	view.size = size;
	view.samples = 1;
	for (int i = 0; i < 3; ++i) view.draw();  // new models come a few at a time
	const auto still = std::make_shared<Material>("still_water", Blend::over, -10);
	// The image has to be read before anything else is drawn into the view.
	still->set("image", std::make_shared<Texture>(view.read()));
	water->material = still;
	view.camera = above;
	view.tone = tone;
	view.samples = samples;
	for (Object* const thing: hidden) thing->visible = true;
}
