#pragma once
// Draws the interface, in units of the widget that draws, y downward. All colours are multiplied by the widget's opacity.
// Everything is gathered and drawn in a few calls: boxes, letters, icons and lines share one shader.
#include "engine/drawing/drawing.h"
#include "engine/text/text_block.h"
#include "engine/ui/style.h"

#include <span>

namespace UI {
// Anything that can be shown as a picture.
struct Art {
	const Drawing* drawing = nullptr;  // lives as long as the program
	Colour ink = NONE;                 // of the drawing; none: the text's colour
	TextureRef texture = {};
	const Atlas* atlas = nullptr;
	Cut cut = {};

	Art() = default;
	Art(const Drawing& lines, Colour colour = NONE) : drawing(&lines), ink(colour) {}
	Art(TextureRef picture) : texture(std::move(picture)) {}
	Art(const Atlas& sheets, Cut part) : atlas(&sheets), cut(part) {}
	static Art made_of(const Picture& pixels);  // at run time; it stays good when drawn small
	explicit operator bool() const { return drawing || texture || atlas; }
	vec2 size() const;  // 0 for drawings, which have none of their own
};

// Colours along a way through an area, whose corners are 0, 0 and 1, 1. Round ones begin in the middle of a circle.
struct Gradient {
	struct Stop {
		float at;
		Colour colour;
	};
	std::vector<Stop> stops;
	vec2 from{0, 0}, to{0, 1};
	bool round = false;
};

// Letters as they were drawn last: what keeps them with its text spares looking up each of them in every frame.
struct Letters {
	std::vector<Sprite> sprites;
	Ink ink;
	float density = 0;
	int visible = 0;
	unsigned generation = 0;
};

class Painter;

class Canvas {
public:
	vec2 size;  // of the widget

	void box(Area, const BoxStyle&);
	void fill(Area, Colour, float radius = 0);
	void disc(vec2 centre, float radius, Colour);
	void ring(vec2 centre, float radius, float width, Colour);
	void gradient(Area, const Gradient&);
	void picture(const Art&, Area, Colour tint = {});  // stretched over it
	void picture(unsigned texture, Area, Colour tint = {});
	void backdrop(const std::string& shader, float time);  // over the whole window: see Backdrop
	void backdrop(const std::string& shader, float time, Area);

	// Smooth, with round ends and corners. See-through lines are even where they bend.
	void line(std::span<const vec2> points, float width, Colour, bool closed = false);
	void line(vec2 from, vec2 to, float width, Colour);
	void polygon(std::span<const vec2> corners, Colour);  // inward corners, too
	void polygon(std::span<const vec2> corners, std::span<const Colour> colours);

	// One line of text, from its base line; across: which part of it stands there, 0 its left end, 1 its right.
	void text(std::string_view, vec2 base, const Lettering&, float across = 0);
	void block(const TextBlock&, vec2 at, const Ink&, int visible = 1 << 30, Letters* kept = nullptr);

	// ---- for what is drawn until the answer is dropped: { const auto kept = canvas.keep(); canvas.turn(0.3f); … }
	class Kept;
	[[nodiscard]] Kept keep();
	void move(vec2 by);
	void turn(float angle);
	void stretch(vec2 by);
	void fade(float opacity);
	void clip(Area);

	float density() const;  // pixels of a unit, here

private:
	friend class Interface;
	friend class Kept;
	struct State {
		mat3 to_pixels{1};
		float opacity = 1;
		Area cut;        // in pixels
		float rest = 1;  // density without what is in motion: letters are made for it
	};
	explicit Canvas(Painter& on) : painter(on) {}
	bool level() const { return state.to_pixels[0].y == 0 && state.to_pixels[1].x == 0; }
	bool at_rest() const;
	vec2 pixel(vec2 point) const { return vec2(state.to_pixels * vec3(point, 1)); }
	Area snapped(Area) const;
	void shape(Area, Colour above, Colour below, float radius, float width, float blur);
	void textured(Area, const TextureRef&, unsigned name, vec2 from, vec2 to, Colour);
	Painter& painter;
	State state;
};

class Canvas::Kept {
public:
	Kept(Canvas& of) : canvas(of), state(of.state) {}
	Kept(const Kept&) = delete;
	~Kept() { canvas.state = state; }

private:
	Canvas& canvas;
	State state;
};

// Lettering as the text's own types. Where it says nothing, the theme does.
TextStyle style_of(const Lettering&, float width = 0, int most_lines = 0, float across = 0);
Ink ink_of(const Lettering&, Colour without = NONE);

inline Canvas::Kept Canvas::keep() { return *this; }
}
