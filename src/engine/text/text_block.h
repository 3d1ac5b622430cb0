#pragma once
// Text laid out in lines. Measuring needs no window; drawing gives sprites that are sorted in with everything else.
// Lengths are in units of the interface until draw(), which turns them into pixels.
#include "engine/text/font.h"

struct TextStyle {
	float size = 17;
	Font font;
	float width = 0;                  // lines are broken to fit into it; 0: only where the text says so
	int most_lines = 0;               // what is left out is shown by "…"; 0: any number
	float across = 0;                 // in the width, or else in the widest line: 0 left, 0.5 in the middle, 1 right
	float line_height = Fonts::LINE;  // as a part of the size
};

struct Ink {
	Colour colour;
	Colour outline;
	float outline_reach = 0;  // beyond the letters, in units
};

class TextBlock {
public:
	TextBlock() = default;
	TextBlock(std::string_view text, const TextStyle&);                   // the text is read only here
	static float width_of(std::string_view text, float size, Font = {});  // on one line

	vec2 size() const { return {widest, float(lines.size()) * height()}; }
	int line_count() const { return int(lines.size()); }
	int letter_count() const { return int(letters.size()); }
	bool shortened() const { return !lines.empty() && lines.back().dots >= 0; }

	// The caret before the letter that begins at this byte of the text, as the upper end of its line.
	vec2 caret(size_t place) const;

	// "at" is the upper left corner in pixels of the screen, "density" the pixels of a unit. Letters beyond the first
	// "visible" are left out, for text that is typed out.
	void draw(std::vector<Sprite>& into, vec2 at, float density, const Ink&, int visible = 1 << 30) const;
	// The whole block with its outline as one picture; the block stands in its middle.
	Picture picture(float density, const Ink&) const;

private:
	struct Letter {
		char32_t letter;
		uint32_t place;  // in the text, in bytes
		float x, advance;
	};
	struct Line {
		size_t first, end;  // letters
		float x, width;
		float dots;  // where "…" stands, or -1
	};
	float height() const { return style.size * style.line_height; }
	size_t break_at(size_t first) const;
	void add_line(size_t first, size_t end, bool more_follows);
	void draw_letters(std::vector<Sprite>&, vec2 at, float density, Colour, float reach, size_t visible) const;

	TextStyle style;
	std::vector<Letter> letters;
	std::vector<Line> lines;
	size_t text_end = 0;
	float widest = 0;
};
