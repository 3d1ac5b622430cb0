#include "engine/text/text_block.h"

#include "bench.h"

static constexpr const char* SENTENCE = "씨앗을 심고 물을 주면 나흘 뒤에 순무가 자랍니다. Parsnips take four days.";

FIGURE("text: the first words", 30, "ms") {
	return milliseconds(5, [] {
		Fonts::set_folder({});  // forgets all
		std::vector<Sprite> sprites;
		TextBlock(SENTENCE, {}).draw(sprites, {}, 1, {});
	});
}

FIGURE("text: 500 new glyphs", 20, "ms") {
	static char32_t letter = U'가';
	return milliseconds(9, [] {
		for (int i = 0; i < 500; ++i) Fonts::glyph(letter++, {}, 17);
	});
}

FIGURE("text: laying out and drawing 200 labels", 1, "ms") {
	static std::vector<Sprite> sprites;
	return milliseconds(50, [] {
		sprites.clear();
		for (int i = 0; i < 200; ++i) TextBlock(SENTENCE, {.width = 200}).draw(sprites, {}, 1, {});
	});
}
