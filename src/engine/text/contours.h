#pragma once
// Curves before they are pixels: what glyphs and icons are made of. Units are pixels, y is up. Only letters and icons
// include this.
#include "engine/drawing/picture.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <span>

class Contours {
public:
	static FT_Library library();

	Contours() = default;
	Contours(const FT_Outline&, const mat3& to_pixels);

	void move_to(vec2 point);
	void line_to(vec2 point);
	void curve_to(vec2 control1, vec2 control2, vec2 end);
	void close();  // the line just drawn has no ends

	// Moves level strokes onto whole rows of pixels, which makes small letters crisp. "growth" is still to come. Strokes
	// near a fixed one follow it, so that all letters of an alphabet stand in line.
	struct Stroke {
		float low, high;
	};
	void fit_rows(float growth, std::span<const Stroke> fixed);

	Contours grown(float by) const;       // outward, with round corners
	Contours stroked(float width) const;  // the area of a pen's lines, with round ends and corners

	// How far each pixel is covered. "corner" becomes the place of the upper left one, y counted downward.
	Picture coverage(ivec2& corner) const;
	bool empty() const { return points.empty(); }

private:
	template <class T> using Many = std::vector<std::remove_pointer_t<T>>;
	FT_Outline lent() const;  // valid while this lives
	void add(vec2 point, char tag);
	void make_room(unsigned more_points, unsigned more_lines);

	std::vector<FT_Vector> points;  // in 64ths
	Many<decltype(FT_Outline::tags)> tags;
	Many<decltype(FT_Outline::contours)> ends;  // the last point of each line
	std::vector<bool> closed;
};
