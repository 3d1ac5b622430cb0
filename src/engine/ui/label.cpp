#include "engine/ui/label.h"

namespace UI {
float Label::width_needed() {
	if (shrink_to > 0 || (most_lines > 0 && wrap <= 0)) return 0;
	const float whole = std::ceil(kept.unbroken_width(text.shown(), style_of(lettering)));
	return wrap > 0 ? std::min(whole, wrap) : whole;
}

float Label::height_needed() {
	Lettering type = lettering;
	const std::string& shown = text.shown();
	if (shrink_to > 0 && wrap <= 0) {
		const float whole = kept.unbroken_width(shown, style_of(lettering)), usual = style_of(lettering).size;
		if (whole > size.x) type.size = std::max(shrink_to, std::floor(usual * size.x / whole));
	}
	const bool broken = wrap > 0, cut = most_lines > 0 || shrink_to > 0;
	kept.lay_out(shown,
		style_of(type, broken || cut ? size.x : 0, cut && !broken ? std::max(most_lines, 1) : most_lines, across));
	return std::ceil(kept.block().size().y);  // one line without words, too: nothing jumps when they come
}

void Label::draw(Canvas& canvas) {
	const vec2 needs = kept.block().size();
	const bool in_width = wrap > 0 || most_lines > 0 || shrink_to > 0;
	kept.draw(canvas, {in_width ? 0 : (size.x - needs.x) * across, (size.y - needs.y) * down}, ink_of(lettering),
		visible_letters);
}

Widget::Words Label::words() const {
	Words told{text.shown()};
	if (wrap <= 0) {
		told.need = TextBlock(told.text, style_of(lettering)).size().x;
		told.have = size.x;
	}
	if (shrink_to > 0 && !kept.block().shortened()) told.need = std::min(told.need, told.have);
	return told;
}
}
