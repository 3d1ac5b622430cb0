#pragma once
// Vector drawings: icons and other small pictures that are sharp at any size. They are tables in code.
#include "engine/drawing/atlas.h"

#include <optional>
#include <string_view>

// A colour of its own, or the one that the drawing is asked for in.
struct Paint {
	bool given = false;
	std::optional<Colour> own = {};

	constexpr Paint() = default;  // paints nothing
	constexpr Paint(Colour colour) : own(colour) {}
	constexpr Paint(const char* hex) : own(hex) {}
	static constexpr Paint asked() {
		Paint paint;
		paint.given = true;
		return paint;
	}
};

struct Drawn {
	// Letters and numbers, y downward, small letters relative to the last point:
	//   M x y  begin    L x y  line    H x, V y  level and upright line    Z  back to the beginning
	//   C and Q  curve with two or one control points before its end    A radius  large  clockwise  x y  arc of a circle
	//   O x y radius  circle    R x y width height radius  box with round corners
	std::string_view path;
	Paint line = Paint::asked();
	Paint fill = {};
	float width = 2.4f;  // of the line, which has round ends and corners
};

struct Drawing {
	std::vector<Drawn> parts;  // the first is the lowest
	float side = 32;           // of the square that it is drawn in

	Picture picture(int pixels, Colour) const;
	// In the shared atlas, made once for each size. The drawing must live as long as the program.
	Sprite sprite(vec2 at, int pixels, Colour) const;
};
