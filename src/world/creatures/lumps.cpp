/*
 * Blends round shapes into one signed field, below zero within, and wraps its zero level in
 * triangles. A query starts from a large value that the lumps pull down one by one, and slopes,
 * projections and ray exits come from sampling that field. For the mesh, a grid is filled block by
 * block, each cell that the surface crosses gets one point, and points of neighbouring cells are
 * joined into quads. Lumps must come in through add(), which measures the ball by which distant
 * ones are skipped.
 */
#include "world/creatures/lumps.h"

#include <meshoptimizer.h>

#include <algorithm>
#include <cmath>

float Lump::off(vec3 point) const {
	if (to) {
		const vec3 along = *to - at, from = point - at;
		// The share of the way along the axis, held to its ends. Beside the middle it is 0.5, so
		// the thickness is halfway between radii.x and end. The two ends must differ, as the
		// squared length divides.
		const float part = std::clamp(glm::dot(from, along) / glm::dot(along, along), 0.f, 1.f);
		return glm::length(from - part * along) - glm::mix(radii.x, end, part);
	}
	// A vector times a rotation applies its inverse, which brings the point into the lump's own
	// frame; dividing by the radii makes the lump a unit ball.
	const vec3 part = (point - at) * turn / radii;
	const float far = glm::length(part), steep = glm::length(part / radii);
	// For a ball of radius 0.2 and a point 0.3 from its centre, far is 1.5 and steep 7.5, which
	// gives 1.5 * 0.5 / 7.5 = 0.1. At the very centre this would be 0 / 0, hence the smallest
	// radius instead.
	return steep < 1e-4f ? -std::min({radii.x, radii.y, radii.z}) : far * (far - 1) / steep;
}

// In the middle of a flat one off() says more.
float Lump::depth(vec3 point) const {
	if (to) return -off(point);
	return (1 - glm::length((point - at) * turn / radii)) * std::min({radii.x, radii.y, radii.z});
}

using glm::ivec3;

// Values further apart than melt give the plain minimum. Two equal ones sink by a quarter of melt:
// 0 and 0 with 0.05 give -0.0125. melt must be above zero.
static float melted(float a, float b, float melt) {
	const float near = std::max(melt - std::abs(a - b), 0.f);
	return std::min(a, b) - near * near / (4 * melt);
}

// Most are too far away to change anything.
static void melt_in(float& off, const Lump& one, vec3 point) {
	const vec3 from = point - one.middle;
	// Beyond this distance from the ball's centre the lump is more than melt further off than the
	// result so far, so melted() would change nothing. The sign is tested first because squaring
	// loses it.
	const float reach = off + one.melt + one.round;
	if (reach > 0 && glm::dot(from, from) < reach * reach) off = melted(off, one.off(point), one.melt);
}

static float off_all(std::span<const Lump* const> lumps, vec3 point) {
	float off = 1e3f;
	for (const Lump* one: lumps) melt_in(off, *one, point);
	return off;
}

template <class Off> static vec3 slope_of(const Off& off, vec3 point) {
	constexpr float STEP = 0.002f;
	constexpr vec3 WAYS[] = {{1, -1, -1}, {-1, -1, 1}, {-1, 1, -1}, {1, 1, 1}};
	vec3 slope(0);
	// The four ways sum to zero, so a constant part of the field cancels, and each axis gathers 4
	// * STEP times its slope.
	for (const vec3 way: WAYS) slope += way * off(point + STEP * way);
	return slope / (4 * STEP);
}

void Lumps::add(Lump one) {
	one.middle = (one.at + one.to.value_or(one.at)) / 2.f;
	// Overwrites what the caller set. melt is left out of the ball, since melt_in() adds it.
	one.round = glm::distance(one.at, one.middle) + std::max({one.radii.x, one.radii.y, one.radii.z, one.end});
	all.push_back(one);
}

template <class Off> static vec3 settled_on(const Off& off, vec3 point, float most, int steps) {
	for (int i = 0; i < steps; ++i) {
		const vec3 slope = slope_of(off, point);
		// A Newton step towards zero. The floor keeps a nearly flat spot from causing a huge leap,
		// and "most" limits the step further.
		const float steep = std::max(glm::dot(slope, slope), 0.05f);
		point -= std::clamp(off(point) / steep, -most, most) * slope;
	}
	return point;
}

float Lumps::off(vec3 point) const {
	float off = 1e3f;
	for (const Lump& one: all) melt_in(off, one, point);
	return off;
}

vec3 Lumps::slope(vec3 point) const {
	return slope_of([&](vec3 at) { return off(at); }, point);
}

vec3 Lumps::settled(vec3 near) const {
	// Four steps of about 0.05 at most, so the start should lie within roughly 0.2 of the skin.
	return settled_on([&](vec3 at) { return off(at); }, near, 0.05f, 4);
}

vec3 Lumps::on(vec3 from, vec3 way) const {
	way = glm::normalize(way);
	float far = 0;
	// Goes only 0.7 of the estimated way, as off() is approximate, but at least 0.002 so that it
	// doesn't stall near the skin. A start outside is merely settled.
	for (int i = 0; i < 60 && off(from + far * way) < 0; ++i) far += std::max(0.7f * -off(from + far * way), 0.002f);
	return settled(from + far * way);
}

// ---- the skin

namespace {
// Space in cells; a point of the skin lies in each cell that it crosses, and neighbours are joined.
class Cells {
public:
	// The blocks keep pointers into this span, so the lumps must stay in place as long as the
	// Cells are used.
	Cells(std::span<const Lump> lumps, float size);
	Skin wrapped();
	vec3 normal(vec3 point);  // of the skin there

private:
	static constexpr int BLOCK = 4;  // cells; each knows the lumps near it
	struct Near {
		std::vector<const Lump*> lumps;
		bool crossed = false;  // by the skin
	};

	size_t index(ivec3 at) const {
		return (size_t(at.z) * size_t(count.y) + size_t(at.y)) * size_t(count.x) + size_t(at.x);
	}
	vec3 place(vec3 at) const { return low + cell * at; }
	Near& near(ivec3 at) {
		at /= BLOCK;
		return blocks[(size_t(at.z) * size_t(blocks_along.y) + size_t(at.y)) * size_t(blocks_along.x) + size_t(at.x)];
	}
	void measure(std::span<const Lump> lumps, ivec3 block);
	template <class Visit> void visit(const Visit&);  // all cells that the skin may cross
	void put_point(Skin&, ivec3 at);
	void join(Skin&, ivec3 at, int axis);

	float cell;
	vec3 low;
	ivec3 count, blocks_along;  // of points
	std::vector<float> offs;
	std::vector<Near> blocks;
	std::vector<uint32_t> points;
	static constexpr uint32_t NONE = ~0u;
};

Cells::Cells(std::span<const Lump> lumps, float size) : cell(size) {
	Box box;
	for (const Lump& one: lumps) {
		const float round = std::max({one.radii.x, one.radii.y, one.radii.z, one.end});
		for (const vec3 end: {one.at, one.to.value_or(one.at)}) {
			box.add(end - round);
			box.add(end + round);
		}
	}
	low = box.low - 2.3f * cell;
	// The box gets 2.3 cells of room on each side, then whole blocks: 10 cells become 14.6, cut to
	// 14, which is 3 blocks and one more, so 16 points.
	blocks_along = ivec3((box.size() + 4.6f * cell) / cell) / BLOCK + 1;
	count = blocks_along * BLOCK;
	offs.resize(size_t(count.x) * size_t(count.y) * size_t(count.z));
	points.assign(offs.size(), NONE);
	blocks.resize(size_t(blocks_along.x) * size_t(blocks_along.y) * size_t(blocks_along.z));
	for (int z = 0; z < blocks_along.z; ++z)
		for (int y = 0; y < blocks_along.y; ++y)
			for (int x = 0; x < blocks_along.x; ++x) measure(lumps, {x, y, z});
}

void Cells::measure(std::span<const Lump> lumps, ivec3 block) {
	const ivec3 first = block * BLOCK;
	const vec3 middle = place(vec3(first) + 0.5f * float(BLOCK));
	const float half = 0.87f * cell * float(BLOCK);  // from there to its corners
	Near& here = near(first);
	float depth = 0;
	for (const Lump& one: lumps) {
		depth = std::max(depth, one.depth(middle));
		// A corner can be nearer to the lump than the middle is by about half, so the bound is
		// wider than that.
		if (one.off(middle) < 1.8f * half + one.melt) here.lumps.push_back(&one);
	}
	const float off = off_all(here.lumps, middle);
	// A block far outside has a large off, one far inside a large depth; the skin can pass only
	// where both are small.
	here.crossed = off < 1.2f * half && depth < 1.2f * half;
	for (int z = 0; z < BLOCK; ++z)
		for (int y = 0; y < BLOCK; ++y)
			for (int x = 0; x < BLOCK; ++x) {
				const ivec3 at = first + ivec3(x, y, z);
				// An uncrossed block takes the value of its middle for all 64 points, which saves
				// sampling them.
				offs[index(at)] = here.crossed ? off_all(here.lumps, place(at)) : off;
			}
}

template <class Visit> void Cells::visit(const Visit& visit) {
	for (int z = 0; z + 1 < count.z; ++z)
		for (int y = 0; y + 1 < count.y; ++y)
			for (int x = 0; x + 1 < count.x; ++x) {
				// Jumps to the last cell of an uncrossed block in this row: from x = 4 to 7, and
				// the loop goes on at 8.
				if (near({x, y, z}).crossed) visit(ivec3(x, y, z));
				else x += BLOCK - 1 - x % BLOCK;
			}
}

void Cells::put_point(Skin& skin, ivec3 at) {
	float corner[8];
	int within = 0;
	for (int i = 0; i < 8; ++i) {
		// The bits of i are the corner's x, y and z, so corner 5 is (1, 0, 1). Setting one clear
		// bit below walks each of the 12 edges once.
		corner[i] = offs[index(at + ivec3(i & 1, i >> 1 & 1, i >> 2))];
		within += corner[i] < 0;
	}
	if (within == 0 || within == 8) return;
	vec3 sum(0);
	float crossings = 0;
	for (int i = 0; i < 8; ++i)
		for (const int step: {1, 2, 4}) {
			const int j = i | step;
			if (i == j || (corner[i] < 0) == (corner[j] < 0)) continue;
			const vec3 a(i & 1, i >> 1 & 1, i >> 2), b(j & 1, j >> 1 & 1, j >> 2);
			// Where the field passes zero on a straight line: corners of -1 and 3 cross at a
			// quarter of the edge.
			sum += glm::mix(a, b, corner[i] / (corner[i] - corner[j]));
			++crossings;
		}
	const auto off = [&](vec3 point) { return off_all(near(at).lumps, point); };
	points[index(at)] = uint32_t(skin.points.size());
	skin.points.push_back(settled_on(off, place(vec3(at) + sum / crossings), 0.6f * cell, 2));
}

vec3 Cells::normal(vec3 point) {
	const Near& here = near(ivec3((point - low) / cell));
	return glm::normalize(slope_of([&](vec3 at) { return off_all(here.lumps, at); }, point));
}

// The four cells around a line of the grid, where it goes through the skin.
void Cells::join(Skin& skin, ivec3 at, int axis) {
	ivec3 on(0), u(0), v(0);
	on[axis] = 1;
	u[(axis + 1) % 3] = 1;
	v[(axis + 2) % 3] = 1;
	const bool within = offs[index(at)] < 0;
	if (within == (offs[index(at + on)] < 0)) return;
	// These cells lie one step back along u and v, so both coordinates must be at least 1;
	// wrapped() sees to that.
	uint32_t around[] = {points[index(at - u - v)], points[index(at - v)], points[index(at)], points[index(at - u)]};
	if (std::find(std::begin(around), std::end(around), NONE) != std::end(around)) return;
	// The order is counter-clockwise seen from at + on, which is right if that end is outside.
	// Otherwise it is reversed to keep the triangles facing out.
	if (!within) std::swap(around[1], around[3]);
	const auto apart = [&](int a, int b) { return glm::distance(skin.points[around[a]], skin.points[around[b]]); };
	// Splits the quad along its shorter diagonal: turn 0 shares corners 0 and 2, turn 1 shares 1
	// and 3.
	const int turn = apart(0, 2) < apart(1, 3) ? 0 : 1;
	for (const int corner: {0, 1, 2, 0, 2, 3}) skin.corners.push_back(around[(corner + turn) % 4]);
}

Skin Cells::wrapped() {
	Skin skin;
	visit([&](ivec3 at) { put_point(skin, at); });
	visit([&](ivec3 at) {
		for (const int axis: {0, 1, 2})
			if (std::min({at.x, at.y, at.z}) > 0) join(skin, at, axis);
	});
	return skin;
}
}

// Fewer triangles where they change little.
static void simplify(Skin& skin, float error) {
	const float* const first = &skin.points[0].x;
	const float scale = meshopt_simplifyScale(first, skin.points.size(), sizeof(vec3));
	std::vector<uint32_t> fewer(skin.corners.size());
	// The library measures error relative to the mesh's extent, hence the division by scale. With
	// a target of 0 triangles, the error alone ends it. Points stay, even those no longer used.
	fewer.resize(meshopt_simplify(fewer.data(), skin.corners.data(), skin.corners.size(), first, skin.points.size(),
		sizeof(vec3), 0, error / scale, 0, nullptr));
	skin.corners = std::move(fewer);
}

Skin Lumps::skin(float cell, float error) const {
	Cells cells(all, cell);
	Skin skin = cells.wrapped();
	if (!skin.corners.empty() && error > 0) simplify(skin, error);
	// Done after simplifying, so that only points still in a triangle cost a normal. Zero marks
	// those not yet worked out.
	skin.normals.resize(skin.points.size(), vec3(0));
	for (const uint32_t i: skin.corners)
		if (skin.normals[i] == vec3(0)) skin.normals[i] = cells.normal(skin.points[i]);
	return skin;
}
