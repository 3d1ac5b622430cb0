/*
 * Lays a cushion of snow over triangles that are already in the kit. The constructor of Quilt lets
 * them fall onto a grid seen from above, which keeps the highest surface at each point, and
 * settle() smooths the heights and the spread of the snow. Then draw() goes from cell to cell,
 * cuts each one off at the rim and hangs a rounded edge from it.
 */
#include "models/snow_quilt.h"

#include "base/tile.h"
#include "models/buildings/building_kit.h"
#include "models/outdoors/rocks.h"
#include "models/plants/plants.h"

#include <algorithm>
#include <cmath>

namespace {
// The thing as snow finds it: a grid from above, with a border of nothing around it.
class Quilt {
public:
	// The corners are read in here and not kept: draw() adds to the same vector, which may move
	// while it grows.
	Quilt(std::span<const MeshKit::Corner> thing, const PropModels::Snow& snow, float finest)
		: told(snow),
		  thick(snow.thick) {
		Box box;
		for (size_t i = 0; i + 2 < thing.size(); i += 3)
			if (bears(thing[i]))
				for (size_t k = i; k < i + 3; ++k) box.add(thing[k].position);
		const vec3 size = box.high - box.low;
		// Without breadth both ways wide and deep stay 0, and draw() finds no cell.
		if (size.x <= 0 || size.z <= 0) return;
		// At most about 24 paces along the longer side, and none finer than the cushion needs. For
		// 1.3 tiles, thick 0.08 and finest 0.075 it is max(0.054, 0.06) = 0.06, and wide becomes
		// 21 + 6 = 27.
		pace = std::max(std::max(size.x, size.z) / 24, std::min(finest, 0.75f * thick));
		wide = int(size.x / pace) + 6;
		deep = int(size.z / pace) + 6;
		// Centres the grid, with 2 to 2.5 paces to spare on each side. node() reads the neighbours
		// of a point without checking that they exist, so it needs this border.
		from = vec2(box.low.x, box.low.z) + 0.5f * (vec2(size.x, size.z) - pace * vec2(wide - 1, deep - 1));
		top.assign(size_t(wide * deep), NOTHING);
		lies = top;
		for (size_t i = 0; i + 2 < thing.size(); i += 3)
			if (bears(thing[i])) fall_on(&thing[i]);
		settle();
	}

	void draw(MeshKit& kit) const {
		for (int z = 0; z + 1 < deep; ++z)
			for (int x = 0; x + 1 < wide; ++x) cell(kit, x, z);
	}

private:
	static constexpr float NOTHING = -1, EDGE = 0.5f;

	struct Point {
		vec3 at, normal, out;
		bool edge = false, leaves = false;
	};

	// What sways bears none, for the cushion is drawn without sway and would not move along.
	static bool bears(const MeshKit::Corner& corner) {
		const uint8_t kind = corner.kind;
		return corner.sway == 0 && kind != KIND_GRASS && kind != KIND_PICKED && kind != KIND_FOLIAGE &&
			   kind != KIND_GLOW;
	}
	size_t index(int x, int z) const { return size_t(z * wide + x); }
	vec2 place(int x, int z) const { return from + pace * vec2(x, z); }

	void fall_on(const MeshKit::Corner* piece) {
		const auto flat = [](vec3 at) { return vec2(at.x, at.z); };
		const vec2 a = flat(piece[0].position), ab = flat(piece[1].position) - a, ac = flat(piece[2].position) - a;
		const float area = ab.x * ac.y - ab.y * ac.x;
		if (std::abs(area) < 1e-7f) return;
		const vec2 low = (glm::min(a, glm::min(a + ab, a + ac)) - from) / pace,
				   high = (glm::max(a, glm::max(a + ab, a + ac)) - from) / pace;
		for (int z = int(std::ceil(low.y)); z <= int(high.y); ++z)
			for (int x = int(std::ceil(low.x)); x <= int(high.x); ++x) {
				const vec2 way = place(x, z) - a;
				// Shares of the second and third corner; the first has the rest. A negative share
				// means that the point is outside the triangle.
				const float v = (way.x * ac.y - way.y * ac.x) / area, w = (ab.x * way.y - ab.y * way.x) / area;
				if (v < 0 || w < 0 || v + w > 1) continue;
				const auto between = [&](auto part) {
					return (1 - v - w) * piece[0].*part + v * piece[1].*part + w * piece[2].*part;
				};
				const float height = between(&MeshKit::Corner::position).y;
				const vec3 normal = between(&MeshKit::Corner::normal);
				const float level = normal.y / std::max(glm::length(normal), 1e-4f);
				if (level < told.steep - 0.28f) continue;  // splinters and steep sides pierce it
				if (height < told.from || height < top[index(x, z)]) continue;
				top[index(x, z)] = height;
				// For a steep of 0.73 no snow lies up to 0.62, half at 0.73 and all from 0.84 on.
				// Between 0.45 and 0.62 a surface still counts for the height.
				lies[index(x, z)] = glm::smoothstep(told.steep - 0.11f, told.steep + 0.11f, level);
			}
	}

	// Each point takes something of its neighbours, as much as `weight` gives them.
	template <class Weight> std::vector<float> blurred(const std::vector<float>& values, Weight weight) const {
		// Results go into a copy, so no point sees a neighbour that is already blurred. Where all
		// weights are 0 a point keeps its value, as the outermost ones do.
		std::vector<float> made = values;
		for (int z = 1; z + 1 < deep; ++z)
			for (int x = 1; x + 1 < wide; ++x) {
				float sum = 0, all = 0;
				for (int i = 0; i < 9; ++i) {
					const size_t other = index(x + i % 3 - 1, z + i / 3 - 1);
					const float part = (i == 4 ? 4.f : i % 2 ? 2.f : 1.f) * weight(index(x, z), other);
					sum += part * values[other];
					all += part;
				}
				if (all > 0) made[index(x, z)] = sum / all;
			}
		return made;
	}

	void settle() {
		for (float& one: lies) one = std::max(one, 0.f);
		for (int z = 1; z + 1 < deep; ++z)
			for (int x = 1; x + 1 < wide; ++x)
				for (const int by: {-1, 1, -wide, wide})  // each stone has a cushion of its own
					if (top[size_t(int(index(x, z)) + by)] > top[index(x, z)] + 1.35f * pace) lies[index(x, z)] = 0;
		// Makes a slope out of the hard step from 1 to 0, so that the rim can run between the
		// points of the grid.
		for (int i = 0; i < 2; ++i) lies = blurred(lies, [](size_t, size_t) { return 1.f; });
		for (int z = 0; z < deep; ++z)
			for (int x = 0; x < wide; ++x) {  // no rim is drawn with compasses
				const vec2 at = place(x, z);
				// At most 0.09 either way: it shifts the place where the slope passes EDGE, but
				// makes no snow where the value is 0 and no hole where it is 1.
				lies[index(x, z)] +=
					0.09f * std::sin(6.3f * at.x + 2.1f * at.y) * std::sin(5.2f * at.y - 1.9f * at.x + 1);
			}
		deep_in = lies;
		for (int i = 0; i < 5; ++i) deep_in = blurred(deep_in, [](size_t, size_t) { return 1.f; });
		const float storey = 2 * pace + 0.5f * thick;  // none is drawn up or down to another
		const std::vector<float> bare = top;
		// Each round an empty point beside filled ones takes their mean, so the rim finds heights
		// outside the thing too. Filled points mix with those less than a storey away: 0.16 for a
		// pace of 0.06 and thick 0.08.
		for (int i = 0; i < 5; ++i) {
			top = blurred(top, [&](size_t here, size_t other) {
				if (top[other] < 0) return 0.f;
				return top[here] < 0 || std::abs(top[here] - top[other]) < storey ? 1.f : 0.f;
			});
			for (size_t k = 0; i > 2 && k < top.size(); ++k) top[k] = std::max(top[k], bare[k]);  // no edge pierces it
		}
	}

	float height(int x, int z) const {
		// A quarter circle, from 0.3 of the thickness near the rim to all of it further in. A
		// deep_in of 0.6 gives inside 0.5, a root of 0.87 and so 0.91 of the thickness.
		const float inside = glm::clamp((deep_in[index(x, z)] - 0.3f) / 0.6f, 0.f, 1.f);
		return top[index(x, z)] + thick * (0.3f + 0.7f * std::sqrt(1 - (1 - inside) * (1 - inside)));
	}

	Point node(int x, int z) const {
		const vec2 at = place(x, z);
		// The mean of the rises on both sides, each held to 45 degrees. An empty neighbour counts
		// as one pace down, so the normal leans outwards there.
		const auto slope = [&](int dx, int dz) {
			const auto rise = [&](int sign) {
				const size_t other = index(x + sign * dx, z + sign * dz);
				return top[other] < 0 ? float(-sign) * pace
									  : float(sign) * (height(x + sign * dx, z + sign * dz) - height(x, z));
			};
			return (std::max(std::min(rise(1), pace), -pace) + std::max(std::min(rise(-1), pace), -pace)) / (2 * pace);
		};
		const vec2 down = {
			lies[index(x - 1, z)] - lies[index(x + 1, z)], lies[index(x, z - 1)] - lies[index(x, z + 1)]};
		return {vec3(at.x, height(x, z), at.y), glm::normalize(vec3(-slope(1, 0), 1, -slope(0, 1))),
			vec3(down.x, 0, down.y)};
	}

	// Where the rim crosses the way from one point of the grid to the next. From both sides it must be the same.
	Point rim(int x, int z, int to_x, int to_z) const {
		// The two cells beside this line walk it in opposite directions. In one fixed order both
		// get exactly the same point, and no crack opens between them.
		if (std::pair(to_z, to_x) < std::pair(z, x)) {
			std::swap(x, to_x);
			std::swap(z, to_z);
		}
		// Asked only where one end is above EDGE and the other is not, so b - a is never 0. From
		// 0.8 to 0.2 the crossing lies halfway.
		const float a = lies[index(x, z)], b = lies[index(to_x, to_z)], part = (EDGE - a) / (b - a);
		const Point one = node(x, z), other = node(to_x, to_z);
		Point made{glm::mix(one.at, other.at, part), {}, glm::mix(one.out, other.out, part), true};
		// The rim keeps to the height of its covered end, at most half a pace above it. Otherwise
		// an empty point outside, at -1, would pull it down.
		const float inner = top[a > b ? index(x, z) : index(to_x, to_z)],
					outer = top[a > b ? index(to_x, to_z) : index(x, z)];
		made.at.y = glm::clamp(outer, inner, inner + 0.5f * pace) + 0.45f * thick;
		made.out = glm::normalize(made.out + vec3(1e-5f, 0, 0));
		made.normal = glm::normalize(0.8f * made.out + UP);
		return made;
	}

	void cell(MeshKit& kit, int x, int z) const {
		const Tile around[] = {{x, z}, {x, z + 1}, {x + 1, z + 1}, {x + 1, z}};
		Point outline[8];
		int count = 0;
		const auto covered = [&](const Tile& one) { return lies[index(one.col, one.row)] > EDGE; };
		for (int i = 0; i < 4; ++i) {
			const Tile &here = around[i], &next = around[(i + 1) % 4];
			if (covered(here)) outline[count++] = node(here.col, here.row);
			if (covered(here) == covered(next)) continue;
			outline[count] = rim(here.col, here.row, next.col, next.row);
			outline[count++].leaves = covered(here);
		}
		const auto piece = [&](const Point& a, const Point& b, const Point& c) {
			kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, Colour("ffffff").faded(PropModels::QUILT));
		};
		// The outline runs round the cell, so a fan from its first point fills it. Two covered
		// points across from each other are joined over the middle.
		for (int i = 2; i < count; ++i) piece(outline[0], outline[i - 1], outline[i]);
		for (int i = 0; i < count; ++i) {
			const Point &a = outline[i], &b = outline[(i + 1) % count];
			// Rim runs from where the outline leaves the snow to the next point, where it comes
			// back. The last point may be followed by the first.
			if (!a.edge || !b.edge || !a.leaves) continue;
			const bool round = !kit.skips(0.3f * thick);
			// For a thick of 0.1 the bulge stands 0.042 out and 0.04 down. The tucked edge ends
			// 0.01 inside the rim and 0.085 below it, deeper than the 0.045 by which the rim was
			// raised, so it closes against the thing.
			const Point a1 = round ? hanging(a) : a, b1 = round ? hanging(b) : b, a2 = tucked(a), b2 = tucked(b);
			if (round) {
				piece(b, a, a1);
				piece(b, a1, b1);
			}
			piece(b1, a1, a2);
			piece(b1, a2, b2);
		}
	}

	Point hanging(const Point& rim) const {
		return {rim.at + thick * (0.42f * rim.out - 0.4f * UP), glm::normalize(rim.out - 0.1f * UP), rim.out};
	}
	Point tucked(const Point& rim) const {
		return {rim.at - thick * (0.1f * rim.out + 0.85f * UP), glm::normalize(0.6f * rim.out - UP), rim.out};
	}

	const PropModels::Snow& told;
	float thick, pace = 0;
	int wide = 0, deep = 0;
	vec2 from{0};
	std::vector<float> top;            // how high it is at each point
	std::vector<float> lies, deep_in;  // how well snow lies there, and how far from its rim, 0 to 1
};
}

// Corners are taken by threes from `first` on, so a triangle must begin there.
void PropModels::lay_quilt(MeshKit& kit, size_t first, const Snow& snow) {
	if (snow.thick <= 0 || kit.skips(0.09f)) return;  // it throws no shadow of its own
	const Quilt quilt(
		{kit.corners.data() + first, kit.corners.size() - first}, snow, kit.skips(0.014f) ? 0.1f : 0.075f);
	for (size_t i = first; i < kit.corners.size(); ++i) {  // else it would lie there twice
		MeshKit::Corner& one = kit.corners[i];
		if (one.kind == KIND_STONE) one.colour.a = one.colour.a == WORN ? WORN_BELOW : BuildingModels::SMOOTH;
		if (one.kind == KIND_WOOD && one.colour.a == MOSSY) one.colour.a = BuildingModels::SMOOTH;
	}
	kit.kind = KIND_PLAIN;
	kit.sway = 0;
	kit.push(glm::inverse(kit.xform));  // it has measured the thing where it stands
	quilt.draw(kit);
	kit.pop();
}
