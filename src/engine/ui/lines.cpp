#include "engine/ui/canvas.h"
#include "engine/ui/painter.h"

namespace UI {
static vec2 left_of(vec2 way) { return {way.y, -way.x}; }
static float cross(vec2 a, vec2 b) { return a.x * b.y - a.y * b.x; }

// ---- lines: one strip without overlaps, whose outer half pixel fades out. Each row has four corners.
namespace {
struct Strip {
	std::vector<Painter::Corner> corners;
	std::vector<uint32_t> indices;
	Colour colour;
	float reach, fade;  // from the middle: as far as it is full, and to where it is nothing

	Strip(Colour with, float width) : colour(with) {
		reach = std::max(width / 2 - 0.5f, 0.f);
		fade = width / 2 + 0.5f;
		if (width < 1) colour.a *= width;
	}
	// "left" and "right" lead from the middle to the edges of a line of width 2.
	void row(vec2 middle, vec2 left, vec2 right, float strength = 1) {
		const Colour full = colour.faded(colour.a * strength), none = colour.faded(0);
		const uint32_t first = uint32_t(corners.size());
		corners.push_back({middle + left * fade, none});
		corners.push_back({middle + left * reach, full});
		corners.push_back({middle + right * reach, full});
		corners.push_back({middle + right * fade, none});
		if (first > 0) join(first - 4, first);
	}
	void join(uint32_t a, uint32_t b) {
		for (uint32_t i = 0; i < 3; ++i)
			for (const uint32_t index: {a + i, a + i + 1, b + i, b + i, a + i + 1, b + i + 1}) indices.push_back(index);
	}
	// A half circle as rows that grow narrower; "way" leads out of the line.
	void cap(vec2 end, vec2 way, bool begins) {
		constexpr int STEPS = 6;
		const vec2 side = left_of(begins ? -way : way);
		for (int i = 0; i <= STEPS; ++i) {
			const float turn = PI / 2 * float(begins ? STEPS - i : i) / STEPS;
			const float out = std::sin(turn), wide = std::cos(turn);
			const uint32_t first = uint32_t(corners.size());
			row(end, side * wide, -side * wide);
			corners[first].at += way * out * fade;
			corners[first + 3].at += way * out * fade;
			corners[first + 1].at += way * out * reach;
			corners[first + 2].at += way * out * reach;
		}
	}
	// Round on the outer side; on the inner side the edges meet, but not behind the ends of short pieces.
	void bend(vec2 at, vec2 in, vec2 out, float shorter) {
		const float turn = std::atan2(cross(in, out), glm::dot(in, out));
		const int steps = std::max(1, int(std::ceil(std::abs(turn) / 0.35f)));
		const vec2 between = left_of(in) + left_of(out);
		const float squared = glm::dot(between, between);
		const vec2 mitre = squared > 0.01f ? between * (2 / squared) : left_of(in);
		const float longest = std::max(1.f, shorter / std::max(fade, 0.1f));
		const vec2 inner = glm::length(mitre) > longest ? glm::normalize(mitre) * longest : mitre;
		for (int i = 0; i <= steps; ++i) {
			const float angle = turn * float(i) / float(steps);
			const vec2 left = left_of(in);
			const vec2 outer(left.x * std::cos(angle) - left.y * std::sin(angle),
				left.x * std::sin(angle) + left.y * std::cos(angle));
			if (turn > 0) row(at, outer, -inner);
			else row(at, inner, -outer);
		}
	}
};
}

void Canvas::line(std::span<const vec2> points, float width, Colour colour, bool closed) {
	colour.a *= state.opacity;
	std::vector<vec2> way;
	for (const vec2 point: points) {
		const vec2 at = pixel(point);
		if (way.empty() || glm::distance(way.back(), at) > 0.05f) way.push_back(at);
	}
	while (closed && way.size() > 1 && glm::distance(way.back(), way.front()) <= 0.05f) way.pop_back();
	if (way.size() < 2 || colour.a <= 0) return;
	closed = closed && way.size() > 2;
	Strip strip(colour, width * density());
	const size_t count = way.size();
	const auto piece = [&](size_t i) { return way[(i + 1) % count] - way[i % count]; };
	if (!closed) strip.cap(way[0], -glm::normalize(piece(0)), true);
	for (size_t i = closed ? 0 : 1; i < (closed ? count : count - 1); ++i) {
		const vec2 in = piece(i + count - 1), out = piece(i);
		strip.bend(way[i], glm::normalize(in), glm::normalize(out), std::min(glm::length(in), glm::length(out)));
	}
	if (closed) strip.join(uint32_t(strip.corners.size()) - 4, 0);
	else strip.cap(way[count - 1], glm::normalize(piece(count - 2)), false);
	painter.triangles(strip.corners, strip.indices, state.cut);
}

void Canvas::line(vec2 from, vec2 to, float width, Colour colour) {
	const vec2 points[] = {from, to};
	line(points, width, colour);
}

// ---- polygons
// Cuts off one ear after another. The corners go around clockwise as seen on the screen.
static std::vector<uint32_t> triangles_of(const std::vector<vec2>& corners) {
	std::vector<uint32_t> left(corners.size()), result;
	for (size_t i = 0; i < left.size(); ++i) left[i] = uint32_t(i);
	while (left.size() > 2) {
		const size_t count = left.size();
		size_t ear = count;
		for (size_t i = 0; i < count && ear == count; ++i) {
			const vec2 a = corners[left[(i + count - 1) % count]], b = corners[left[i]],
					   c = corners[left[(i + 1) % count]];
			if (cross(b - a, c - b) <= 0) continue;
			const bool free = std::none_of(left.begin(), left.end(), [&](uint32_t other) {
				const vec2 p = corners[other];
				if (p == a || p == b || p == c) return false;
				return cross(b - a, p - a) >= 0 && cross(c - b, p - b) >= 0 && cross(a - c, p - c) >= 0;
			});
			if (free) ear = i;
		}
		if (ear == count) ear = 0;  // it crosses itself, or lies on a line: any will do
		for (const size_t i: {ear + count - 1, ear, ear + 1}) result.push_back(left[i % count]);
		left.erase(left.begin() + ptrdiff_t(ear));
	}
	return result;
}

void Canvas::polygon(std::span<const vec2> corners, std::span<const Colour> colours) {
	if (corners.size() < 3 || colours.empty() || state.opacity <= 0) return;
	std::vector<vec2> at;
	std::vector<Colour> inks;
	for (size_t i = 0; i < corners.size(); ++i) {
		const vec2 next = pixel(corners[i]);
		if (!at.empty() && (glm::distance(at.back(), next) < 0.01f ||
							   (i + 1 == corners.size() && glm::distance(at.front(), next) < 0.01f)))
			continue;
		const Colour& colour = colours[i % colours.size()];
		at.push_back(next);
		inks.push_back(colour.faded(colour.a * state.opacity));
	}
	const size_t count = at.size();
	if (count < 3) return;
	float area = 0;
	for (size_t i = 0; i < count; ++i) area += cross(at[i], at[(i + 1) % count]);
	if (area < 0) {
		std::reverse(at.begin(), at.end());
		std::reverse(inks.begin(), inks.end());
	}

	std::vector<uint32_t> indices = triangles_of(at);
	// The edge fades out over a pixel: the full colour ends half a pixel inside.
	std::vector<Painter::Corner> all(count * 2);
	for (size_t i = 0; i < count; ++i) {
		const vec2 in = glm::normalize(at[i] - at[(i + count - 1) % count]);
		const vec2 out = glm::normalize(at[(i + 1) % count] - at[i]);
		const vec2 sum = left_of(in) + left_of(out);
		const float squared = glm::dot(sum, sum);
		const vec2 outward = squared > 0.25f ? sum / squared : glm::normalize(sum + in * 1e-3f);
		all[i] = {at[i] - outward, inks[i]};
		all[count + i] = {at[i] + outward, inks[i].faded(0)};
		const uint32_t a = uint32_t(i), b = uint32_t((i + 1) % count), c = uint32_t(count);
		for (const uint32_t index: {a, b, a + c, a + c, b, b + c}) indices.push_back(index);
	}
	painter.triangles(all, indices, state.cut);
}

void Canvas::polygon(std::span<const vec2> corners, Colour colour) { polygon(corners, std::span(&colour, 1)); }
}
