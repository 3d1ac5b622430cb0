#pragma once
// The lines around all that lies above 0 on a field of points, and the surface within them.
//
//   const Contour rock({-9, -9}, 0.25f, size, [&](vec2 at) { return outline.way(at); });
//   for (const Contour::Loop& loop: rock.loops(0.15f)) ...
#include "engine/maths.h"

#include <functional>
#include <vector>

class Contour {
public:
	using Loop = std::vector<vec2>;  // closed; going along it, what is inside lies to the left seen from above

	// So many points from the first, each a step further. What lies beyond them is outside.
	Contour(vec2 first, float step, ivec2 size, const std::function<float(vec2)>& height);

	std::vector<Loop> loops(float error) const;  // with as few corners as the error, in tiles, allows

	// What of each square is inside, as convex pieces.
	void fill(const std::function<void(const std::vector<vec2>&)>& piece) const;

private:
	float at(ivec2 point) const { return values[size_t(point.y * size.x + point.x)]; }
	vec2 place(ivec2 point) const { return first + step * vec2(point); }
	vec2 crossing(ivec2 from, ivec2 to) const;

	vec2 first;
	float step;
	ivec2 size;
	std::vector<float> values;
};
