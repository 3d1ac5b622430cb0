#pragma once
// Words to read. Texts are Wordings: "@{shop.buy}" reads anew in another language.
#include "engine/ui/containers.h"
#include "engine/ui/kept_text.h"

namespace UI {
class Label : public Fluent<Label> {
public:
	explicit Label(Wording words = {}, Lettering type = {}) : text(std::move(words)), lettering(type) {}
	Wording text;
	Lettering lettering;
	float across = 0;     // where its lines stand: 0 left, 0.5 in the middle, 1 right
	float down = 0.5f;    // and all of them, in more height than they need
	float wrap = 0;       // above 0: lines are broken, and it asks for no more width than this
	int most_lines = 0;   // what is left out is shown by "…"; with 1, it needs no width of its own
	float shrink_to = 0;  // letters may become as small as this to fit the width; it then needs none of its own
	int visible_letters = 1 << 30;

	Label& wrapping(float width = 1) {
		wrap = width;
		return *this;
	}
	Label& lines(int most) {
		most_lines = most;
		return *this;
	}
	Label& shrinking(float to = 11) {
		shrink_to = to;
		return *this;
	}
	Label& aligned(float part) {
		across = part;
		return *this;
	}
	int letter_count() const { return kept.block().letter_count(); }

	const char* kind() const override { return "label"; }
	void draw(Canvas&) override;
	Words words() const override;
	float width_needed() override;
	float height_needed() override;

private:
	KeptText kept;
};
}
