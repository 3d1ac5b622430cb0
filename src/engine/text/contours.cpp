/*
 * Holds lines and cubic curves as points in 64ths of a pixel, in the arrays that FreeType's
 * outlines use, and turns them into wider shapes and into pixels. A shape comes from a glyph's
 * outline, or from move_to followed by line_to and curve_to. Growing flattens the curves and walks
 * around each contour; stroking and coverage lend the points to FreeType. The stroker and the
 * buffer for corners are shared, so two threads must not stroke or grow at once.
 */
#include "engine/text/contours.h"

#include FT_OUTLINE_H
#include FT_STROKER_H

FT_Library Contours::library() {
	static const FT_Library made = [] {
		FT_Library library = nullptr;
		FT_Init_FreeType(&library);
		return library;
	}();
	return made;
}

static FT_Stroker pen(float radius) {
	static const FT_Stroker made = [] {
		FT_Stroker stroker = nullptr;
		FT_Stroker_New(Contours::library(), &stroker);
		return stroker;
	}();
	FT_Stroker_Set(made, std::lround(radius * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
	return made;
}

Contours::Contours(const FT_Outline& from, const mat3& to_pixels)
	: points(from.points, from.points + from.n_points),
	  tags(from.tags, from.tags + from.n_points),
	  ends(from.contours, from.contours + from.n_contours),
	  closed(size_t(from.n_contours), true) {
	for (FT_Vector& point: points) {
		// The matrix gives pixels, then come 64ths: 500 units at a scale of 0.016 are 8 pixels,
		// kept as 512.
		const vec3 moved = to_pixels * vec3(float(point.x), float(point.y), 1) * 64.f;
		point = {FT_Pos(std::lround(moved.x)), FT_Pos(std::lround(moved.y))};
	}
}

void Contours::add(vec2 point, char tag) {
	points.push_back({FT_Pos(std::lround(point.x * 64)), FT_Pos(std::lround(point.y * 64))});
	tags.push_back(tag);
	// The newest line ends at the newest point, which replaces the 0 from move_to at once. Without
	// a move_to first there is no line to extend.
	ends.back() = short(points.size() - 1);
}

void Contours::move_to(vec2 point) {
	ends.push_back(0);
	closed.push_back(false);
	add(point, FT_CURVE_TAG_ON);
}

void Contours::line_to(vec2 point) { add(point, FT_CURVE_TAG_ON); }

void Contours::curve_to(vec2 control1, vec2 control2, vec2 end) {
	add(control1, FT_CURVE_TAG_CUBIC);
	add(control2, FT_CURVE_TAG_CUBIC);
	add(end, FT_CURVE_TAG_ON);
}

void Contours::close() { closed.back() = true; }

FT_Outline Contours::lent() const {
	// No flags means the non-zero winding rule, so places where an outline overlaps itself stay
	// filled. The arrays are only borrowed: adding points may move them and leave this outline
	// dangling.
	FT_Outline lent{};
	lent.n_points = decltype(lent.n_points)(points.size());
	lent.n_contours = decltype(lent.n_contours)(ends.size());
	lent.points = const_cast<FT_Vector*>(points.data());
	lent.tags = const_cast<decltype(lent.tags)>(tags.data());
	lent.contours = const_cast<decltype(lent.contours)>(ends.data());
	return lent;
}

void Contours::make_room(unsigned more_points, unsigned more_lines) {
	points.resize(more_points);
	tags.resize(more_points);
	ends.resize(more_lines);
	closed.resize(more_lines, true);
}

// The corners of a line that bends at most a hair's breadth away from the curves. Fonts of our kind have only cubic ones.
static void flatten(std::vector<vec2>& corners, std::span<const FT_Vector> points, const char* kinds) {
	const auto at = [&](size_t i) {
		// A contour's last curve may end on its first point, which isn't stored twice: index 8 of
		// 8 is point 0.
		const FT_Vector& point = points[i < points.size() ? i : 0];
		return vec2(float(point.x), float(point.y)) / 64.f;
	};
	const auto add = [&](vec2 corner) {
		// Coinciding corners are dropped, since grown() normalizes the side between neighbours and
		// a length of 0 has no direction.
		if (corners.empty() || glm::distance(corners.back(), corner) > 0.01f) corners.push_back(corner);
	};
	corners.clear();
	for (size_t i = 0; i < points.size(); ++i) {
		if (FT_CURVE_TAG(kinds[i]) == FT_CURVE_TAG_ON) {
			add(at(i));
			continue;
		}
		const vec2 a = corners.back(), b = at(i), c = at(i + 1), d = at(i + 2);
		const float bend = std::max(glm::length(a - 2.f * b + c), glm::length(b - 2.f * c + d));
		// The error shrinks with the square of the pieces: a bend of 0.8 gives the root of 16, so
		// 4 pieces. It stays below 0.04 pixels until the limit of 24 is reached.
		const int pieces = std::clamp(int(std::ceil(std::sqrt(bend * 20))), 1, 24);
		for (int n = 1; n <= pieces; ++n) {
			const float t = float(n) / float(pieces), u = 1 - t;
			add(u * u * u * a + 3 * u * u * t * b + 3 * u * t * t * c + t * t * t * d);
		}
		i += 2;
	}
	while (corners.size() > 1 && glm::distance(corners.back(), corners.front()) <= 0.01f) corners.pop_back();
}

// Every side of the shape is moved outward, and the pen goes around the corners. At inward corners it crosses itself,
// which stays inside the ink. FreeType's own pen is four times slower.
Contours Contours::grown(float by) const {
	if (by * 64 < 1 || empty()) return *this;
	// A chord of this angle lies 0.05 pixels inside the arc. For by = 1 it is 0.635, so a right
	// angle takes 3 pieces; max keeps acos in its range when by is tiny.
	const float step = 2 * std::acos(std::max(0.f, 1 - 0.05f / by));  // of an arc that looks round
	static std::vector<vec2> corners;                                 // kept for its memory
	Contours result;
	result.points.reserve(points.size() * 4);
	size_t first = 0;
	for (const size_t last: ends) {
		flatten(corners, std::span(points).subspan(first, last + 1 - first), &tags[first]);
		first = last + 1;
		const size_t count = corners.size();
		if (count < 3) continue;
		// The ink is on the left of each side.
		const auto outward = [&](size_t i) {
			const vec2 side = glm::normalize(corners[(i + 1) % count] - corners[i]);
			return vec2(side.y, -side.x);
		};
		vec2 before = outward(count - 1);
		bool begun = false;
		for (size_t i = 0; i < count; ++i) {
			const vec2 after = outward(i);
			const float turn = std::atan2(before.x * after.y - before.y * after.x, glm::dot(before, after));
			const int pieces = std::max(1, int(std::ceil(std::abs(turn) / step - 0.01f)));
			for (int n = 0; n <= pieces; ++n) {
				if (n == 0 && std::abs(turn) < 0.1f) continue;  // hardly a corner: one point will do
				const float angle = turn * float(n) / float(pieces), c = std::cos(angle), s = std::sin(angle);
				// Turning the old normal piece by piece ends on the next side's normal, so the
				// moved sides join without a gap.
				const vec2 to = corners[i] + by * vec2(before.x * c - before.y * s, before.x * s + before.y * c);
				begun ? result.line_to(to) : result.move_to(to);
				begun = true;
			}
			before = after;
		}
		result.close();
	}
	return result;
}

Contours Contours::stroked(float width) const {
	const FT_Stroker stroker = pen(width / 2);
	FT_Stroker_Rewind(stroker);
	std::vector<FT_Vector> from = points;  // the stroker wants to be able to write
	size_t i = 0;
	for (size_t line = 0; line < ends.size(); ++line) {
		FT_Stroker_BeginSubPath(stroker, &from[i++], !closed[line]);
		while (i <= size_t(ends[line]))
			if (FT_CURVE_TAG(tags[i]) == FT_CURVE_TAG_ON) FT_Stroker_LineTo(stroker, &from[i++]);
			else {
				FT_Stroker_CubicTo(stroker, &from[i], &from[i + 1], &from[i + 2]);
				i += 3;
			}
		FT_Stroker_EndSubPath(stroker);
	}
	Contours result;
	unsigned point_count = 0, line_count = 0;
	if (FT_Stroker_GetCounts(stroker, &point_count, &line_count)) return result;
	result.make_room(point_count, line_count);
	FT_Outline to = result.lent();
	// Export appends behind the counts it finds, so they start at 0 although the arrays already
	// have their full size.
	to.n_points = 0;
	to.n_contours = 0;
	FT_Stroker_Export(stroker, &to);
	return result;
}

Picture Contours::coverage(ivec2& corner) const {
	if (empty()) return {};
	FT_Outline from = lent();
	FT_BBox box;
	FT_Outline_Get_CBox(&from, &box);
	// Shifting rounds down below zero too: -10 becomes -1, where a division would give 0. Adding
	// 63 first rounds up, so partly covered pixels are kept.
	const int left = int(box.xMin >> 6), bottom = int(box.yMin >> 6);
	const ivec2 size{int((box.xMax + 63) >> 6) - left, int((box.yMax + 63) >> 6) - bottom};
	if (size.x <= 0 || size.y <= 0 || size.x > 4096 || size.y > 4096) return {};
	Picture picture(size, 1);
	FT_Bitmap pixels{};
	pixels.rows = unsigned(size.y);
	pixels.width = unsigned(size.x);
	pixels.pitch = size.x;
	pixels.buffer = picture.pixels.data();
	pixels.pixel_mode = FT_PIXEL_MODE_GRAY;
	pixels.num_grays = 256;
	std::vector<FT_Vector> moved = points;
	for (FT_Vector& point: moved) {
		point.x -= left * 64;
		point.y -= bottom * 64;
	}
	from.points = moved.data();
	if (FT_Outline_Get_Bitmap(library(), &from, &pixels)) return {};
	// The upper edge, turned to count downward: with bottom -3 and 12 rows it is at 9, so y is -9.
	corner = {left, -(bottom + size.y)};
	return picture;
}
