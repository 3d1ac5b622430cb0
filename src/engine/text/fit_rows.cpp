// Letters of 17 pixels have strokes of about one pixel. Where such a stroke lies between two rows, both turn grey.
// So level strokes are found, each is given a place, and everything between them moves along in proportion.
#include "engine/text/contours.h"

namespace {
struct Edge {  // a level part of the shape
	float y, left, right;
	bool below;  // the ink is above it
};
struct Level {  // strokes at the same height move together
	float centre, width, weight;
	float to = 0;
	bool fixed = false;
};
}

using Stroke = Contours::Stroke;

// Where a stroke of this width is sharpest: its middle on the middle of a row, or between two rows when it fills two.
static float row_for(float centre, float width) {
	const float half = std::max(1.f, std::round(width)) / 2;
	return std::round(centre - half) + half;
}

// How grey the rows at its two edges become, 0 to 0.5.
static float greyness(float centre, float width) {
	const auto grey = [](float edge) { return (edge - std::floor(edge)) * (1 - edge + std::floor(edge)); };
	return grey(centre - width / 2) + grey(centre + width / 2);
}

// How white the whitest row between two strokes is, 0 to 1.
static float whitest_row(float from, float to) {
	float best = 0;
	for (float row = std::floor(from); row < to; ++row)
		best = std::max(best, std::min(to, row + 1) - std::max(from, row));
	return best;
}

static std::vector<Edge> level_edges(const std::vector<vec2>& points, const std::vector<size_t>& ends) {
	std::vector<Edge> edges;
	size_t first = 0;
	for (const size_t last: ends) {
		const size_t count = last + 1 - first;
		const auto at = [&](size_t i) { return points[first + i % count]; };
		for (size_t i = 0; i < count;) {
			size_t end = i;
			while (end < i + count && std::abs(at(end + 1).y - at(i).y) < 0.1f) ++end;
			const float length = at(end).x - at(i).x;
			if (std::abs(length) > 1.5f)
				edges.push_back({at(i).y, std::min(at(i).x, at(end).x), std::max(at(i).x, at(end).x), length > 0});
			i = std::max(end, i + 1);
		}
		first = last + 1;
	}
	return edges;
}

static std::vector<Level> levels_of(const std::vector<Edge>& edges, float growth, float thickest) {
	std::vector<Level> found;
	for (const Edge& low: edges) {
		if (!low.below) continue;
		const Edge* top = nullptr;
		for (const Edge& high: edges)
			if (!high.below && high.y > low.y && high.y - low.y < thickest && high.left < low.right &&
				high.right > low.left && (!top || high.y < top->y))
				top = &high;
		if (top) found.push_back({(low.y + top->y) / 2, top->y - low.y + 2 * growth, low.right - low.left});
	}
	std::sort(found.begin(), found.end(), [](const Level& a, const Level& b) { return a.centre < b.centre; });
	std::vector<Level> levels;
	for (const Level& one: found) {
		if (levels.empty() || one.centre - levels.back().centre > 0.6f) {
			levels.push_back(one);
			continue;
		}
		Level& same = levels.back();
		const float sum = same.weight + one.weight;
		same.centre = (same.centre * same.weight + one.centre * one.weight) / sum;
		same.width = (same.width * same.weight + one.width * one.weight) / sum;
		same.weight = sum;
	}
	return levels;
}

// Each stroke may stay or go to the middle or the edge of a near row. The best choice of all moves little, has few grey
// rows, and keeps the strokes apart: running together is worse.
static void choose_rows(std::vector<Level>& levels) {
	constexpr size_t CHOICES = 5;
	struct Way {
		float cost = 0, to = 0;
		size_t before = 0;
	};
	std::vector<std::array<Way, CHOICES>> ways(levels.size());
	const auto best = [&](size_t i) {
		const auto cheaper = [](const Way& a, const Way& b) { return a.cost < b.cost; };
		return size_t(std::min_element(ways[i].begin(), ways[i].end(), cheaper) - ways[i].begin());
	};
	for (size_t i = 0; i < levels.size(); ++i) {
		const Level& level = levels[i];
		for (size_t c = 0; c < CHOICES; ++c) {
			Way& way = ways[i][c];
			way.to = level.fixed ? level.to
					 : c == 4    ? level.centre
								 : std::floor(level.centre * 2) / 2 + float(c) * 0.5f - 0.5f;
			const float moved = way.to - level.centre;
			const float own = level.fixed ? 0 : 2 * greyness(way.to, level.width) + moved * moved;
			way.cost = i ? 1e9f : own;
			if (i == 0) continue;
			const Level& below = levels[i - 1];
			const float halves = (level.width + below.width) / 2, white = level.centre - below.centre - halves;
			for (size_t b = 0; b < CHOICES; ++b) {
				const Way& last = ways[i - 1][b];
				const float top = last.to + below.width / 2, change = way.to - last.to - halves - white;
				const float lost = std::clamp(white, 0.1f, 1.f) - whitest_row(top, way.to - level.width / 2);
				const float cost = last.cost + own + change * change * 0.3f + std::max(lost, 0.f) * 3;
				if (cost < way.cost) {
					way.cost = cost;
					way.before = b;
				}
			}
		}
	}
	for (size_t i = levels.size(), choice = best(i - 1); i-- > 0; choice = ways[i][choice].before)
		levels[i].to = ways[i][choice].to;
}

static float moved(float y, const std::vector<Level>& levels) {
	size_t above = 0;
	while (above < levels.size() && levels[above].centre < y) ++above;
	if (above == 0) return y + levels.front().to - levels.front().centre;
	const Level& low = levels[above - 1];
	if (above == levels.size()) return y + low.to - low.centre;
	const Level& high = levels[above];
	// A stroke keeps its width: only the room between the strokes gives way.
	const float half = std::min((high.centre - low.centre) / 4, 0.8f);
	const float part = std::clamp((y - low.centre - half) / (high.centre - low.centre - 2 * half), 0.f, 1.f);
	return y + glm::mix(low.to - low.centre, high.to - high.centre, part);
}

void Contours::fit_rows(float growth, std::span<const Stroke> fixed) {
	std::vector<vec2> in_pixels;
	for (const FT_Vector& point: points) in_pixels.push_back(vec2(float(point.x), float(point.y)) / 64.f);
	std::vector<Level> levels =
		levels_of(level_edges(in_pixels, {ends.begin(), ends.end()}), growth, std::max(2.f, 3 * growth + 1));
	for (const Stroke& stroke: fixed) {
		const float centre = (stroke.low + stroke.high) / 2, width = stroke.high - stroke.low + 2 * growth;
		std::erase_if(levels, [&](const Level& level) { return std::abs(level.centre - centre) < 0.8f; });
		levels.push_back({centre, width, 1, row_for(centre, width), true});
	}
	if (levels.empty()) return;
	std::sort(levels.begin(), levels.end(), [](const Level& a, const Level& b) { return a.centre < b.centre; });
	choose_rows(levels);
	for (size_t i = 0; i < points.size(); ++i) points[i].y = std::lround(moved(in_pixels[i].y, levels) * 64);
}
