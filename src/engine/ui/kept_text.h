#pragma once
// Text that stays laid out, and its letters looked up, until it changes. For widgets that show words.
#include "engine/ui/canvas.h"

namespace UI {
class KeptText {
public:
	const TextBlock& lay_out(const std::string&, const TextStyle&);
	const TextBlock& block() const { return laid_out; }
	float unbroken_width(const std::string&, const TextStyle&);
	void draw(Canvas&, vec2 at, const Ink&, int visible = 1 << 30);

private:
	struct Made {
		std::string text;
		TextStyle style;
		Script script = Script::present;
		bool valid = false;
		bool same(const std::string&, const TextStyle&);  // or else it is from now on
	};
	Made made, measured;
	TextBlock laid_out;
	Letters letters;
	float width = 0;
};
}
