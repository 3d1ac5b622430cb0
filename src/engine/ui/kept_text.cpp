#include "engine/ui/kept_text.h"

namespace UI {
static bool equal(const TextStyle& a, const TextStyle& b) {
	return a.size == b.size && a.font.weight == b.font.weight && a.font.script == b.font.script && a.width == b.width &&
		   a.most_lines == b.most_lines && a.across == b.across && a.line_height == b.line_height;
}

bool KeptText::Made::same(const std::string& now, const TextStyle& as) {
	const Script present = Fonts::script();  // the same letter is as wide as its language draws it
	if (valid && script == present && equal(style, as) && text == now) return true;
	text = now;
	style = as;
	script = present;
	valid = true;
	return false;
}

const TextBlock& KeptText::lay_out(const std::string& text, const TextStyle& style) {
	if (!made.same(text, style)) {
		laid_out = TextBlock(text, style);
		letters.density = 0;
	}
	return laid_out;
}

float KeptText::unbroken_width(const std::string& text, const TextStyle& style) {
	TextStyle free = style;
	free.width = 0;
	free.most_lines = 0;
	if (!measured.same(text, free)) width = TextBlock(text, free).size().x;
	return width;
}

void KeptText::draw(Canvas& canvas, vec2 at, const Ink& ink, int visible) {
	canvas.block(laid_out, at, ink, visible, &letters);
}
}
