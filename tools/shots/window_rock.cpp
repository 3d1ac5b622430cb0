/*
 * Rock is made here in two stages. Blocks::near turns the cells around a point into scattered
 * block centres and tells how deep in its block the point lies. Sculpture samples a distance of
 * that sort on a grid, sets one point into each cell that the surface crosses, smooths these
 * points and then gives them normals and shading values. The constructor does all of that; draw()
 * only colours the finished points and joins them into triangles.
 */
#include "window_rock.h"

// The same cell and number give the same value each time, so that calls for neighbouring points
// agree on where a block lies. Both 0 and 1 can come out.
static float chance(ivec3 at, int number) {
	uint32_t mixed = uint32_t(at.x) * 0x8da6b343u ^ uint32_t(at.y) * 0xd8163841u ^ uint32_t(at.z) * 0xcb1ab31fu ^
					 uint32_t(number) * 0x9e3779b9u;
	mixed = (mixed ^ mixed >> 15) * 0x2c1b3c6du;
	mixed = (mixed ^ mixed >> 12) * 0x297a2d39u;
	return float((mixed ^ mixed >> 15) & 0xffff) / 65535.f;
}

std::array<Blocks::Block, 3> Blocks::near(vec3 at) const {
	constexpr int ALL = 27;
	constexpr vec3 STRAYS(0.85f, 0.3f, 0.85f);  // a heart from its place, in parts of a block
	struct Heart {
		vec3 at;
		float far;  // squared; large blocks reach further
		ivec3 cell;
	} hearts[ALL];
	const vec3 place = at / size;
	for (int i = 0; i < ALL; ++i) {
		const int row = int(std::floor(place.y)) + i / 3 % 3 - 1;
		const vec2 moved(row & 1 ? 0.5f : 0.f, row & 1 ? 0.3f : 0.f);
		// The row's shift is taken off before rounding down, so the 27 cells stay centred on the
		// point in shifted rows too.
		const ivec3 cell(
			int(std::floor(place.x - moved.x)) + i % 3 - 1, row, int(std::floor(place.z - moved.y)) + i / 9 - 1);
		const vec3 strays(chance(cell, pattern), chance(cell, pattern + 1), chance(cell, pattern + 2));
		const vec3 heart = size * (vec3(cell) + vec3(moved.x, 0, moved.y) + 0.5f + STRAYS * (strays - 0.5f));
		// Taken off a squared distance, this pushes the planes towards the neighbours but keeps
		// them flat, so blocks of unlike size still fill space without gaps.
		const float large = 0.22f * size.y * size.y * chance(cell, pattern + 3);
		hearts[i] = {heart, glm::dot(at - heart, at - heart) - large, cell};
	}
	std::array<Block, 3> found;
	for (size_t n = 0; n < found.size(); ++n) {
		// Only the first three places get sorted. The loop below needs hearts[n] and found[n] to
		// be the same block.
		std::swap(
			hearts[n], *std::min_element(hearts + n, hearts + ALL, [](auto& a, auto& b) { return a.far < b.far; }));
		const Heart& one = hearts[n];
		found[n] = {
			one.at, -9, {chance(one.cell, pattern + 4), chance(one.cell, pattern + 5), chance(one.cell, pattern + 6)}};
	}
	for (size_t n = 0; n < found.size(); ++n) {
		float out = -9, other = -9;  // the two planes between it and its neighbours that are nearest
		for (size_t i = 0; i < ALL; ++i) {
			if (i == n) continue;
			// Signed distance to the plane between two blocks. With equal sizes, hearts 0.8 apart
			// and the point 0.1 from this one towards the other: (0.01 - 0.49) / 1.6 = -0.3, so
			// 0.3 within.
			const float way = (hearts[n].far - hearts[i].far) / (2 * glm::distance(hearts[n].at, hearts[i].at));
			if (way > out) {
				other = out;
				out = way;
			} else other = std::max(other, way);
		}
		found[n].side = meet(out, other, 0.05f);
	}
	return found;
}

Sculpture::Sculpture(vec3 low, vec3 high, float pace, const std::function<float(vec3)>& away)
	: corner(low),
	  apart(pace),
	  count(ivec3((high - low) / pace) + 1) {
	// From 0 to 1 at a pace of 0.25 there are 5 samples. x runs fastest, as number() counts. Each
	// axis needs two samples or more, since read() takes pairs.
	values.reserve(size_t(count.x) * size_t(count.y) * size_t(count.z));
	for (int z = 0; z < count.z; ++z)
		for (int y = 0; y < count.y; ++y)
			for (int x = 0; x < count.x; ++x) values.push_back(away(corner + apart * vec3(x, y, z)));
	find_skin();
}

float Sculpture::read(vec3 at) const {
	// With 5 samples the place ends at 3.99, so low + 1 is at most 4, the last one. Points outside
	// the grid read its border.
	const vec3 place = glm::clamp((at - corner) / apart, vec3(0), vec3(count) - 1.01f);
	const ivec3 low(place);
	const vec3 part = place - vec3(low);
	float sum = 0;
	for (int i = 0; i < 8; ++i) {
		const ivec3 off(i & 1, i >> 1 & 1, i >> 2);
		const vec3 share = glm::mix(1.f - part, part, vec3(off));
		sum += share.x * share.y * share.z * values[number(low + off)];
	}
	return sum;
}

// Where one block stands before the next, the steps of the grid would be seen as teeth.
void Sculpture::smooth(const std::vector<ivec3>& cells) {
	for (int pass = 0; pass < 3; ++pass) {
		// Each pass reads the old places, so the result does not depend on the order of the
		// points.
		const std::vector<Skin> before = points;
		for (size_t i = 0; i < points.size(); ++i) {
			vec3 sum(0);
			float count_near = 0;
			for (int side = 0; side < 6; ++side) {
				ivec3 next = cells[i];
				next[side / 2] += side % 2 ? 1 : -1;
				if (glm::any(glm::lessThan(next, ivec3(0))) || glm::any(glm::greaterThanEqual(next, count - 1)))
					continue;
				if (const int other = point_of[number(next)]; other >= 0) {
					sum += before[size_t(other)].at;
					++count_near;
				}
			}
			// Points with two neighbours or fewer, as at a rim, keep their place.
			if (count_near > 2) points[i].at = glm::mix(before[i].at, sum / count_near, 0.5f);
		}
	}
}

// One point in each cell that the surface passes, in the middle of where it cuts the edges.
void Sculpture::find_skin() {
	point_of.assign(values.size(), -1);
	std::vector<ivec3> cells;
	for (int z = 0; z + 1 < count.z; ++z)
		for (int y = 0; y + 1 < count.y; ++y)
			for (int x = 0; x + 1 < count.x; ++x) {
				const ivec3 cell(x, y, z);
				float value[8];
				int within = 0;
				for (int i = 0; i < 8; ++i) {
					value[i] = values[number(cell + ivec3(i & 1, i >> 1 & 1, i >> 2))];
					within += value[i] < 0;
				}
				if (within == 0 || within == 8) continue;
				vec3 sum(0);
				float cuts = 0;
				for (int i = 0; i < 8; ++i)
					for (int axis = 0; axis < 3; ++axis) {
						const int next = i | 1 << axis;
						// An edge is taken from its lower end only, so each of the twelve counts
						// once.
						if (next == i || (value[i] < 0) == (value[next] < 0)) continue;
						vec3 at(i & 1, i >> 1 & 1, i >> 2);
						// Values of -0.1 and 0.3 cut the edge at 0.25. The signs differ, so the
						// divisor is never 0.
						at[axis] = value[i] / (value[i] - value[next]);
						sum += at;
						++cuts;
					}
				point_of[number(cell)] = int(points.size());
				cells.push_back(cell);
				points.push_back({corner + apart * (vec3(cell) + sum / cuts), UP, 0, 0});
			}
	// Normals and shading are read where the points end up, so smoothing comes first.
	smooth(cells);
	for (Skin& one: points) {
		const float off = 1.2f * apart;
		vec3 rises;
		for (int axis = 0; axis < 3; ++axis) {
			vec3 way(0);
			way[axis] = off;
			rises[axis] = read(one.at + way) - read(one.at - way);
		}
		one.normal = glm::normalize(rises + vec3(0, 1e-6f, 0));
		// On a flat face the distance read equals the step outwards and adds nothing; in a cleft
		// it is smaller. Reading 0.055 at 0.11 adds half of 0.35. The weights sum to 1. This needs
		// `away` to be a real distance, not just a sign.
		for (const vec2 far: {vec2(0.05f, 0.3f), vec2(0.11f, 0.35f), vec2(0.24f, 0.35f)})
			one.hidden += far.y * glm::clamp(1 - read(one.at + far.x * one.normal) / far.x, 0.f, 1.f);
		one.edge = glm::clamp(1 + read(one.at - 0.07f * one.normal) / 0.07f, 0.f, 1.f);
	}
}

void Sculpture::draw(MeshKit& kit, const std::function<Colour(const Skin&)>& paint) const {
	std::vector<Colour> colours;
	for (const Skin& one: points) colours.push_back(paint(one));
	const auto piece = [&](int a, int b, int c) {
		const int all[] = {a, b, c};
		for (const int each: all)
			if (each < 0) return;
		const auto of = [&](int i) -> const Skin& { return points[size_t(i)]; };
		const size_t first = kit.corners.size();
		kit.tri_smooth(of(a).at, of(b).at, of(c).at, of(a).normal, of(b).normal, of(c).normal, {});
		// Colours are matched by exact position, so the order in which tri_smooth adds corners
		// does not matter.
		for (size_t i = first; i < kit.corners.size(); ++i)
			for (const int each: all)
				if (kit.corners[i].position == apply(kit.xform, of(each).at))
					kit.corners[i].colour = colours[size_t(each)];
	};
	// Starting at 1 keeps the cells at - aside - up within the grid. Rock that runs into the
	// border is left open there.
	for (int z = 1; z + 1 < count.z; ++z)
		for (int y = 1; y + 1 < count.y; ++y)
			for (int x = 1; x + 1 < count.x; ++x)
				for (int axis = 0; axis < 3; ++axis) {  // around each edge that is cut lie four cells
					const ivec3 at(x, y, z);
					ivec3 ahead(0), aside(0), up(0);
					ahead[axis] = 1;
					aside[(axis + 1) % 3] = 1;
					up[(axis + 2) % 3] = 1;
					if ((values[number(at)] < 0) == (values[number(at + ahead)] < 0)) continue;
					const int a = point_of[number(at)], b = point_of[number(at - aside)],
							  c = point_of[number(at - aside - up)], d = point_of[number(at - up)];
					piece(a, b, c);
					piece(a, c, d);
				}
}
