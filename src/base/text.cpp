/*
 * Walks UTF-8 text letter by letter, turns it into code points and back, and builds lowering,
 * trimming and number text. What counts as a letter is decided in well_formed_bytes alone. next,
 * previous and take rely on it, and each treats a byte that belongs to no valid letter as a letter
 * of its own, so a walk moves on even through broken text.
 */
#include "base/text.h"

#include <algorithm>
#include <cstdint>

namespace {
constexpr char32_t REPLACEMENT = 0xFFFD;

size_t letter_bytes(std::string_view text) { return std::max<size_t>(Text::well_formed_bytes(text), 1); }
}

namespace Text {
size_t well_formed_bytes(std::string_view text) {
	// Past the end this reads 0, which is no continuation byte, so a letter that is cut off fails
	// in follows() without a length check.
	const auto at = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0u; };
	const auto follows = [&](size_t i) { return (at(i) & 0xC0u) == 0x80u; };
	const unsigned first = at(0);
	if (first < 0x80) return text.empty() ? 0 : 1;
	// C0 and C1 could only begin overlong forms of ASCII, so they fall through to 0.
	if (first >= 0xC2 && first < 0xE0) return follows(1) ? 2 : 0;
	if (first >= 0xE0 && first < 0xF0) {
		const bool overlong = first == 0xE0 && at(1) < 0xA0, surrogate = first == 0xED && at(1) >= 0xA0;
		return follows(1) && follows(2) && !overlong && !surrogate ? 3 : 0;
	}
	if (first >= 0xF0 && first < 0xF5) {
		const bool overlong = first == 0xF0 && at(1) < 0x90, beyond = first == 0xF4 && at(1) >= 0x90;
		return follows(1) && follows(2) && follows(3) && !overlong && !beyond ? 4 : 0;
	}
	return 0;
}

size_t length(std::string_view text) {
	size_t letters = 0;
	for (size_t place = 0; place < text.size(); place = next(text, place)) ++letters;
	return letters;
}

std::string_view first(std::string_view text, size_t letters) {
	size_t place = 0;
	for (; letters > 0 && place < text.size(); --letters) place = next(text, place);
	return text.substr(0, place);
}

size_t next(std::string_view text, size_t place) {
	return place < text.size() ? place + letter_bytes(text.substr(place)) : text.size();
}

size_t previous(std::string_view text, size_t place) {
	place = std::min(place, text.size());
	// A candidate counts only if its letter ends exactly at place; a stray byte matches none and
	// is stepped over alone.
	for (size_t bytes = std::min<size_t>(4, place); bytes > 1; --bytes)
		if (well_formed_bytes(text.substr(place - bytes, bytes)) == bytes) return place - bytes;
	return place > 0 ? place - 1 : 0;
}

char32_t take(std::string_view& rest) {
	const size_t bytes = well_formed_bytes(rest);
	char32_t letter = REPLACEMENT;
	if (bytes == 1) letter = uint8_t(rest[0]);
	if (bytes > 1) {
		// The mask keeps the payload of the lead byte: 0x1F for 2 bytes, 0x0F for 3, 0x07 for 4.
		// For C3 A9, 3 << 6 | 0x29 gives U+00E9.
		letter = uint8_t(rest[0]) & (0x7Fu >> bytes);
		for (size_t i = 1; i < bytes; ++i) letter = letter << 6 | (uint8_t(rest[i]) & 0x3Fu);
	}
	rest.remove_prefix(std::max<size_t>(bytes, 1));
	return letter;
}

std::u32string letters(std::string_view text) {
	std::u32string all;
	while (!text.empty()) all += take(text);
	return all;
}

std::string from_letters(std::u32string_view letters) {
	std::string text;
	for (char32_t letter: letters) {
		if (letter > 0x10FFFF || (letter >= 0xD800 && letter < 0xE000)) letter = REPLACEMENT;
		if (letter < 0x80) {
			text += char(letter);
			continue;
		}
		const int following = letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
		// The shift leaves C0, E0 or F0 as the lead mark for 1, 2 or 3 following bytes. U+20AC has
		// two and becomes E2 82 AC.
		text += char((0xFF00u >> (following + 1) & 0xFFu) | letter >> (6 * following));
		for (int i = following - 1; i >= 0; --i) text += char(0x80u | (letter >> (6 * i) & 0x3Fu));
	}
	return text;
}

std::string lower(std::string_view text) {
	std::u32string all = letters(text);
	// × is left out because 32 places after it stands ÷, which is not its small form.
	for (char32_t& letter: all)
		if ((letter >= U'A' && letter <= U'Z') || (letter >= U'À' && letter <= U'Þ' && letter != U'×')) letter += 32;
	return from_letters(all);
}

std::string_view trim(std::string_view text) {
	constexpr std::string_view wide = "\u3000";  // of Chinese and Japanese keyboards
	while (!text.empty())
		if (uint8_t(text.front()) <= ' ') text.remove_prefix(1);
		else if (text.substr(0, wide.size()) == wide) text.remove_prefix(wide.size());
		else break;
	while (!text.empty())
		if (uint8_t(text.back()) <= ' ') text.remove_suffix(1);
		else if (text.size() >= wide.size() && text.substr(text.size() - wide.size()) == wide)
			text.remove_suffix(wide.size());
		else break;
	return text;
}

std::string money_text(int64_t value) {
	std::string text = std::to_string(value);
	// Works from the right: 1234567 gets a comma at 4, then at 1. A minus sign is not counted as a
	// digit, so -123456 becomes -123,456.
	for (size_t end = text.size(), first = value < 0 ? 1 : 0; end > first + 3;) text.insert(end -= 3, ",");
	return text;
}
}
