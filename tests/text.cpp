#include "base/text.h"

#include <doctest/doctest.h>

TEST_CASE("text is walked, cut and typed by letters") {
	const std::string text = "aé퀸🌾z";
	CHECK(Text::length(text) == 5);
	const std::string_view typed[] = {"", "a", "aé", "aé퀸", "aé퀸🌾", "aé퀸🌾z", "aé퀸🌾z"};
	size_t place = 0;
	for (size_t letters = 0; letters < 7; ++letters) {
		CHECK(Text::first(text, letters) == typed[letters]);
		CHECK(place == typed[letters].size());
		if (letters > 0 && letters < 6) CHECK(Text::previous(text, place) == typed[letters - 1].size());
		place = Text::next(text, place);
	}
	CHECK(Text::letters(text) == U"aé퀸🌾z");
	CHECK(Text::from_letters(U"aé퀸🌾z") == text);
	CHECK(Text::previous(text, 0) == 0);
}

TEST_CASE("bytes that are no letter count as one each") {
	for (const char* wrong:
		{"\xff", "\x80", "\xC0\x80", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xE2\x82", "\xF0\x9F\x8C"}) {
		const std::string text = "é" + std::string(wrong) + "é";
		const size_t bytes = std::string(wrong).size();
		CHECK(Text::letters(text) == U"é" + std::u32string(bytes, U'\uFFFD') + U"é");
		size_t back = 0;
		for (size_t place = text.size(); place > 0; place = Text::previous(text, place)) ++back;
		CHECK(back == bytes + 2);
	}
	CHECK(Text::from_letters(std::u32string{0xD800, 0x110000}) == "\uFFFD\uFFFD");
	CHECK(Text::trim(" \t\r\n a b\xE3\x80\x80 ") == "a b\xE3\x80\x80");
	CHECK(Text::trim("  ") == "");
}
