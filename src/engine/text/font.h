#pragma once
// The letters of every language, in two weights, at any size. Glyphs are made when first needed and kept on the atlas.
#include "engine/drawing/atlas.h"

// Who is asked first. The same letter looks different in China and in Japan: 海. Korean letters also serve English and
// Spanish; what one script lacks comes from the next.
enum class Script : uint8_t { present, korean, chinese, japanese };  // present: of the language that is played in
enum class Weight : uint8_t { regular, bold, logo, painted };  // painted: on boards; only letters that stand there

struct Font {
	Weight weight = Weight::regular;
	Script script = Script::present;
};

struct Glyph {
	Cut cut;
	ivec2 offset{0};  // from the pen on the base line to the upper left corner, in pixels
};

namespace Fonts {
constexpr float LINE = 1.2f;   // height of a line, as a part of the size; the same in every language
constexpr float BASE = 0.97f;  // from the top of the line down to the base line

void set_folder(std::string path);  // the files; the default is assets/fonts in the folder of the game
void set_script(Script);
Script script();

float advance(char32_t letter, Font);  // to the next letter, as a part of the size

// The size is in pixels of the screen, as is the outline: how far it reaches beyond the letter. The outline's glyph is
// the letter grown by it, to be drawn below. "right" moves the letter by a part of a pixel.
Glyph glyph(char32_t letter, Font, float size, float outline = 0, float right = 0);

struct Counts {
	int glyphs = 0;
	size_t file_bytes = 0;
};
Counts counts();
}
