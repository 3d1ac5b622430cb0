/*
 * Reads a text of commands and numbers into contours. Each letter is carried out with the numbers
 * behind it, and may be left out when the same command follows again. Circles, arcs and boxes all
 * end up as lines and cubic curves. Positions stay in the path's units, with y down, until they
 * are handed to the contours, where they are scaled and y is flipped. The first error ends the
 * reading with a warning, and what was built by then is returned.
 */
#include "engine/path.h"

#include "base/log.h"

namespace {
class Reader {
public:
	Reader(std::string_view path, float scale) : to_pixels(scale, -scale), rest(path) {}

	void read() {
		char command = 0;
		while (more()) {
			if (std::isalpha(static_cast<unsigned char>(rest[0]))) {
				command = rest[0];
				rest.remove_prefix(1);
			}
			const size_t before = rest.size();
			// Small letters come after all capitals in ASCII.
			relative = command >= 'a';
			if (!carry_out(char(std::toupper(command))) || wrong) {
				Log::warn("A path can't be read from \"{}\" on.", rest);
				return;
			}
			// Further pairs after a move are lines: "M0 0 5 5" draws a line to 5, 5.
			if (command == 'm' || command == 'M') command = relative ? 'l' : 'L';
			if (before == rest.size()) command = 0;  // more numbers would go on for ever
		}
	}

	Contours lines;

private:
	bool more() {
		skip();
		return !rest.empty();
	}
	void skip() {
		while (!rest.empty() && (rest[0] == ' ' || rest[0] == ',')) rest.remove_prefix(1);
	}

	// Gathers all digits as a whole number and divides at the end: "1.25" is 125 / 100. A second
	// point or a minus begins the next number, so "1.5.5-2" reads as 1.5, 0.5 and -2.
	float number() {
		skip();
		const bool negative = !rest.empty() && rest[0] == '-';
		if (negative) rest.remove_prefix(1);
		float value = 0, unit = 1;
		bool digits = false, behind_point = false;
		for (; !rest.empty(); rest.remove_prefix(1)) {
			if (rest[0] == '.' && !behind_point) {
				behind_point = true;
				continue;
			}
			if (rest[0] < '0' || rest[0] > '9') break;
			digits = true;
			value = value * 10 + float(rest[0] - '0');
			if (behind_point) unit *= 10;
		}
		wrong |= !digits;
		return (negative ? -value : value) / unit;
	}

	vec2 point() {
		// Two declarations fix the order; as arguments of one call, y might be read first.
		const float x = number(), y = number();
		return relative ? at + vec2(x, y) : vec2(x, y);
	}

	void begin(vec2 to) {
		at = start = to;
		lines.move_to(to * to_pixels);
	}
	void line_to(vec2 to) {
		at = to;
		lines.line_to(to * to_pixels);
	}
	void curve_to(vec2 control1, vec2 control2, vec2 to) {
		at = to;
		lines.curve_to(control1 * to_pixels, control2 * to_pixels, to * to_pixels);
	}

	bool carry_out(char command) {
		switch (command) {
		case 'M': begin(point()); return true;
		case 'O': {
			relative = false;
			const vec2 centre = point();
			circle(centre, number());
			return true;
		}
		case 'R': {
			relative = false;
			const vec2 from = point(), size = point();
			box(from, from + size, number());
			return true;
		}
		}
		// Only a move, a circle or a box can come first: the rest need a contour to go on with.
		if (lines.empty()) return false;
		switch (command) {
		case 'L': line_to(point()); return true;
		case 'H': line_to({number() + (relative ? at.x : 0), at.y}); return true;
		case 'V': line_to({at.x, number() + (relative ? at.y : 0)}); return true;
		case 'Z':
			lines.close();
			at = start;
			return true;
		case 'C': {
			// Relative points all count from the old position, since "at" moves only in
			// curve_to().
			const vec2 control1 = point(), control2 = point();
			curve_to(control1, control2, point());
			return true;
		}
		case 'Q': {
			const vec2 control = point(), end = point(), from = at;
			// The same curve as a cubic: from 0 by way of 3 to 6, the controls are at 2 and 4.
			curve_to(from + (control - from) * (2.f / 3), end + (control - end) * (2.f / 3), end);
			return true;
		}
		case 'A': {
			const float radius = number();
			const bool large = number() != 0, clockwise = number() != 0;
			arc(radius, large, clockwise, point());
			return true;
		}
		}
		return false;
	}

	void arc(float radius, bool large, bool clockwise, vec2 to) {
		const vec2 half = (to - at) / 2.f;
		const float reach = glm::length(half);
		// Also avoids dividing by zero below.
		if (reach < 1e-4f) return;
		// Too small a radius can't span the distance and becomes a half circle.
		radius = std::max(radius, reach);
		// The centre lies beside the middle of the chord. From 0, 0 to 6, 0 with radius 5 it is 4
		// away, at 3, 4 for the small clockwise arc.
		const vec2 aside = vec2(-half.y, half.x) * (std::sqrt(radius * radius - reach * reach) / reach);
		const vec2 centre = at + half + (large == clockwise ? -aside : aside);
		const vec2 first = at - centre, last = to - centre;
		float turn = std::atan2(first.x * last.y - first.y * last.x, glm::dot(first, last));
		// atan2 gives the shorter way round; a full turn is added or taken off when that is the
		// wrong direction.
		if (clockwise && turn < 0) turn += 2 * PI;
		if (!clockwise && turn > 0) turn -= 2 * PI;
		arc_around(centre, turn);
		at = to;
	}

	// Positive turns are clockwise, since y points down.
	void arc_around(vec2 centre, float turn) {
		// A piece spans at most a quarter turn, where a cubic is close to a circle. The 0.001
		// keeps rounding from splitting an exact quarter in two.
		const int pieces = std::max(1, int(std::ceil(std::abs(turn) / (PI / 2) - 0.001f)));
		const float step = turn / float(pieces), reach = 4.f / 3 * std::tan(step / 4);
		const float c = std::cos(step), s = std::sin(step);
		for (int i = 0; i < pieces; ++i) {
			const vec2 from = at - centre, to{from.x * c - from.y * s, from.x * s + from.y * c};
			const vec2 control1 = at + vec2(-from.y, from.x) * reach,
					   control2 = centre + to - vec2(-to.y, to.x) * reach;
			curve_to(control1, control2, centre + to);
		}
	}

	void circle(vec2 centre, float radius) {
		begin(centre + vec2(radius, 0));
		arc_around(centre, 2 * PI);
		lines.close();
	}

	void box(vec2 from, vec2 to, float radius) {
		begin({from.x + radius, from.y});
		const vec2 corners[] = {{to.x, from.y}, to, {from.x, to.y}, from};
		vec2 along{1, 0};
		// With radius 2, a box of 10 x 10 at 0, 0 begins at 2, 0, runs to 8, 0 and bends to 10, 2.
		// The fourth bend ends at the beginning.
		for (vec2 corner: corners) {
			line_to(corner - along * radius);
			const vec2 next{-along.y, along.x};
			if (radius > 0) arc(radius, false, true, corner + next * radius);
			along = next;
		}
		lines.close();
	}

	vec2 to_pixels;
	std::string_view rest;
	vec2 at{0}, start{0};
	bool relative = false, wrong = false;
};
}

Contours read_path(std::string_view path, float scale) {
	Reader reader(path, scale);
	reader.read();
	return std::move(reader.lines);
}
