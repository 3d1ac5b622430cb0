/*
 * Turns shapes made of lines and curves into grown shapes, strokes and grey pictures with
 * FreeType. The data lies as FreeType wants it: points in 64ths of a pixel with y up, a tag for
 * each point, and for each contour the index of its last point. Shapes come from a glyph or are
 * drawn with move_to() first, then lines and curves. grown() and stroked() return new outlines and
 * go through one shared stroker.
 */
#include "engine/outline.h"

#include FT_OUTLINE_H
#include FT_STROKER_H

FT_Library Outline::library() {
	static const FT_Library made = [] {
		FT_Library library = nullptr;
		FT_Init_FreeType(&library);
		return library;
	}();
	return made;
}

// The one stroker is set anew for each use, so finish with it before asking for another pen. The
// radius is in 64ths: 1.5 pixels become 96.
static FT_Stroker pen(float radius) {
	static const FT_Stroker made = [] {
		FT_Stroker stroker = nullptr;
		FT_Stroker_New(Outline::library(), &stroker);
		return stroker;
	}();
	FT_Stroker_Set(made, std::lround(radius * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
	return made;
}

Outline::Outline(const FT_Outline& from, const mat3& to_pixels)
	: points(from.points, from.points + from.n_points),
	  tags(from.tags, from.tags + from.n_points),
	  ends(from.contours, from.contours + from.n_contours),
	  closed(size_t(from.n_contours), true) {
	for (FT_Vector& point: points) {
		// The third coordinate of 1 lets the matrix shift as well as turn and scale.
		const vec3 moved = to_pixels * vec3(float(point.x), float(point.y), 1) * 64.f;
		point = {FT_Pos(std::lround(moved.x)), FT_Pos(std::lround(moved.y))};
	}
}

// Needs a contour begun by move_to(), whose 0 in "ends" is only a placeholder: each new point
// becomes the contour's last.
void Outline::add(vec2 point, char tag) {
	points.push_back({FT_Pos(std::lround(point.x * 64)), FT_Pos(std::lround(point.y * 64))});
	tags.push_back(tag);
	ends.back() = short(points.size() - 1);
}

void Outline::move_to(vec2 point) {
	ends.push_back(0);
	closed.push_back(false);
	add(point, FT_CURVE_TAG_ON);
}

void Outline::line_to(vec2 point) { add(point, FT_CURVE_TAG_ON); }

void Outline::curve_to(vec2 control1, vec2 control2, vec2 end) {
	add(control1, FT_CURVE_TAG_CUBIC);
	add(control2, FT_CURVE_TAG_CUBIC);
	add(end, FT_CURVE_TAG_ON);
}

// Matters to stroked() alone, which puts round caps on lines left open. Filling and growing treat
// each contour as closed.
void Outline::close() { closed.back() = true; }

// Borrows the vectors' memory: the result is valid only until they are resized or this outline
// goes.
FT_Outline Outline::lent() const {
	FT_Outline lent{};
	lent.n_points = decltype(lent.n_points)(points.size()), lent.n_contours = decltype(lent.n_contours)(ends.size());
	lent.points = const_cast<FT_Vector*>(points.data());
	lent.tags = const_cast<decltype(lent.tags)>(tags.data());
	lent.contours = const_cast<decltype(lent.contours)>(ends.data());
	return lent;
}

void Outline::make_room(unsigned more_points, unsigned more_lines) {
	points.resize(more_points), tags.resize(more_points);
	ends.resize(more_lines), closed.resize(more_lines, true);
}

Outline Outline::grown(float by) const {
	// Less than a 64th of a pixel can't be expressed, so the shape stays as it is.
	if (by * 64 < 1 || empty()) return *this;
	FT_Outline from = lent();
	const FT_Stroker stroker = pen(by);
	const FT_StrokerBorder outside = FT_Outline_GetOutsideBorder(&from);
	unsigned point_count = 0, line_count = 0;
	if (FT_Stroker_ParseOutline(stroker, &from, false) ||
		FT_Stroker_GetBorderCounts(stroker, outside, &point_count, &line_count))
		return *this;
	Outline result;
	result.make_room(point_count, line_count);
	// Lent only after make_room(), since resizing can move the memory.
	FT_Outline to = result.lent();
	to.n_points = 0, to.n_contours = 0;  // it is added to what is there
	FT_Stroker_ExportBorder(stroker, outside, &to);
	return result;
}

Outline Outline::stroked(float width) const {
	// The pen reaches to both sides of the line, hence half the width.
	const FT_Stroker stroker = pen(width / 2);
	FT_Stroker_Rewind(stroker);
	std::vector<FT_Vector> from = points;  // the stroker wants to be able to write
	size_t i = 0;
	for (size_t line = 0; line < ends.size(); ++line) {
		// Contours are fed by hand because each may be open or closed. "i" runs on through all of
		// them, and "ends" is inclusive. A point off the curve must be the first of a cubic's two
		// controls, followed by its end.
		FT_Stroker_BeginSubPath(stroker, &from[i++], !closed[line]);
		while (i <= size_t(ends[line]))
			if (FT_CURVE_TAG(tags[i]) == FT_CURVE_TAG_ON) FT_Stroker_LineTo(stroker, &from[i++]);
			else FT_Stroker_CubicTo(stroker, &from[i], &from[i + 1], &from[i + 2]), i += 3;
		FT_Stroker_EndSubPath(stroker);
	}
	Outline result;
	unsigned point_count = 0, line_count = 0;
	if (FT_Stroker_GetCounts(stroker, &point_count, &line_count)) return result;
	result.make_room(point_count, line_count);
	FT_Outline to = result.lent();
	to.n_points = 0, to.n_contours = 0;
	FT_Stroker_Export(stroker, &to);
	return result;
}

Picture Outline::coverage(ivec2& corner) const {
	if (empty()) return {};
	FT_Outline from = lent();
	FT_BBox box;
	FT_Outline_Get_CBox(&from, &box);
	// Rounds outwards to whole pixels: from 70 to 130 gives left 1 and right 3, so a width of 2.
	const int left = int(box.xMin >> 6), bottom = int(box.yMin >> 6);
	const ivec2 size{int((box.xMax + 63) >> 6) - left, int((box.yMax + 63) >> 6) - bottom};
	if (size.x <= 0 || size.y <= 0 || size.x > 4096 || size.y > 4096) return {};
	Picture picture(size, 1);
	FT_Bitmap pixels{};
	pixels.rows = unsigned(size.y), pixels.width = unsigned(size.x), pixels.pitch = size.x;
	pixels.buffer = picture.pixels.data();
	pixels.pixel_mode = FT_PIXEL_MODE_GRAY, pixels.num_grays = 256;
	std::vector<FT_Vector> moved = points;
	// Shifting by whole pixels keeps the fractions, and with them the soft edges.
	for (FT_Vector& point: moved) point.x -= left * 64, point.y -= bottom * 64;
	from.points = moved.data();
	if (FT_Outline_Get_Bitmap(library(), &from, &pixels)) return {};
	// Here y points down: with bottom -2 and height 10 the top is 8 above the origin, so the
	// corner's y is -8.
	corner = {left, -(bottom + size.y)};
	return picture;
}
