#pragma once
// How things of the interface look: boxes, letters, and the theme that holds the looks of all widgets.
// Lengths are units of the interface.
#include "engine/colour.h"
#include "engine/maths.h"
#include "engine/text/font.h"

#include <memory>

namespace UI {
constexpr Colour NONE{0, 0, 0, 0};

struct Area {
	vec2 at{0}, size{0};

	vec2 end() const { return at + size; }
	vec2 centre() const { return at + size * 0.5f; }
	bool has(vec2 point) const {
		return point.x >= at.x && point.y >= at.y && point.x < at.x + size.x && point.y < at.y + size.y;
	}
	Area grown(float by) const { return {at - by, size + 2 * by}; }  // negative: smaller on every side
	Area shared_with(const Area& other) const;                       // what lies in both
	bool operator==(const Area& other) const { return at == other.at && size == other.size; }
};

struct Margins {
	float left = 0, top = 0, right = 0, bottom = 0;

	constexpr Margins() = default;
	constexpr Margins(float all) : left(all), top(all), right(all), bottom(all) {}
	constexpr Margins(float across, float down) : left(across), top(down), right(across), bottom(down) {}
	constexpr Margins(float l, float t, float r, float b) : left(l), top(t), right(r), bottom(b) {}
	vec2 start() const { return {left, top}; }
	vec2 sum() const { return {left + right, top + bottom}; }
};

struct Shadow {
	Colour colour = NONE;
	float blur = 0;  // how far it fades out
	vec2 offset{0};
};

struct BoxStyle {
	Colour fill = NONE;
	Colour fill_below = NONE;  // at the lower edge, when it is another one
	Colour edge = NONE;
	float edge_width = 0, radius = 0;
	Shadow shadow = {};
	Colour light = NONE;  // a thin line inside the upper edge, as where light falls on it
	float beyond = 0;     // drawn so much larger than the widget on every side
	Margins pad = {};     // for what lies inside
};

struct Lettering {
	float size = 0;        // 0: the theme's
	Colour colour = NONE;  // none: the theme's, or the button's
	Weight weight = Weight::regular;
	Colour outline = NONE;
	float outline_reach = 0;  // beyond the letters
	float line_height = Fonts::LINE;
};
constexpr Lettering plain(float size = 0, Colour colour = NONE) { return {size, colour}; }
constexpr Lettering bold(float size = 0, Colour colour = NONE) { return {size, colour, Weight::bold}; }

// The boxes and text colours of a button in each of its states.
struct Faces {
	BoxStyle normal, hovered, pressed, disabled;
	Colour text, text_hovered, text_pressed, text_disabled;
};
using ButtonStyle = std::shared_ptr<const Faces>;

struct Theme {
	Lettering text = {17, "4a3a2a"};            // of labels and whatever else says nothing
	ButtonStyle button, accent, quiet, choice;  // choice: a row of a drop-down list
	BoxStyle panel, focus;                      // focus: around whatever has it, for keyboard and gamepad
	BoxStyle field, field_focused;
	Colour placeholder, caret, selection;
	BoxStyle list, tip;
	Colour tip_text;
	BoxStyle track, filled, knob, knob_hovered;  // of sliders and progress bars
	float track_height = 8, knob_size = 22;
	Colour bar, bar_hovered, bar_held;  // of scroll areas
	float bar_width = 8;
	Colour separator;
};
Theme& theme();  // warm paper and wood; the game sets its own before it builds its screens
}
