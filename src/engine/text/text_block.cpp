#include "engine/text/text_block.h"

#include "base/text.h"

constexpr float HAIR = 0.01f;  // a text fits into the width that was measured for it, whatever the rounding

static bool one_of(char32_t letter, std::u32string_view list) { return list.find(letter) != std::u32string_view::npos; }
static bool blank(char32_t letter) { return letter == ' ' || letter == '\t' || letter == U'\u3000'; }

// Scripts that are written without blanks. Korean is not among them.
static bool without_blanks(char32_t letter) {
	if (letter >= 0x3130 && letter < 0x3190) return false;
	return (letter >= 0x2E80 && letter < 0xA000) || (letter >= 0xF900 && letter < 0xFB00) ||
		   (letter >= 0xFF00 && letter < 0xFFF0) || letter >= 0x20000;
}

constexpr std::u32string_view NEVER_FIRST =
	U"、。，．・：；？！゛゜ヽヾゝゞ々ー）〕］｝〉》」』】〙〗〟’”ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ"
	U"…—~〜·,.;:!?)]}%°′″";
constexpr std::u32string_view NEVER_LAST = U"（〔［｛〈《「『【〘〖〝‘“([{¥$#";

static bool latin(char32_t letter) {
	return (letter >= 'A' && letter <= 'Z') || (letter >= 'a' && letter <= 'z') || (letter >= 0xC0 && letter < 0x250);
}

static bool may_break(char32_t before, char32_t after) {
	if (blank(after)) return false;  // blanks stay at the end of their line, where nobody sees them
	if (blank(before)) return true;
	if (one_of(after, NEVER_FIRST) || one_of(before, NEVER_LAST)) return false;
	return without_blanks(before) || without_blanks(after);
}

// Marks as wide as a letter are half empty. Where the empty halves of two meet, as in 说：“, one of them is left out.
static float advance(char32_t letter, char32_t next, Font font) {
	constexpr std::u32string_view empty_right = U"，。、；：）」』】》〉”", empty_left = U"（「『【《〈“";
	const float width = Fonts::advance(letter, font);
	const bool gap =
		one_of(next, empty_left) && one_of(letter, empty_right) && width == 1 && Fonts::advance(next, font) == 1;
	return gap ? width / 2 : width;
}

// Japanese has no blanks, but its letters show where a word goes on: 水をやりましょう can break behind を, 14日 nowhere.
static bool inside_word(char32_t before, char32_t after) {
	enum Kind { other, hiragana, katakana, kanji, number };
	const auto kind = [](char32_t letter) {
		if (letter >= 0x3041 && letter < 0x30A0) return hiragana;
		if (letter >= 0x30A1 && letter < 0x3100 && letter != U'・') return katakana;
		if (letter >= '0' && letter <= '9') return number;
		return letter == U'々' || (letter >= 0x4E00 && letter < 0xA000) ? kanji : other;
	};
	const Kind left = kind(before), right = kind(after);
	if (left == other || right == other || before == U'を') return false;
	return left == right || left == number || right == hiragana;
}

struct Broken {
	int lines;
	float last;  // how long that line is
	int words;   // that go on in the next line
};

// A paragraph's last word does not stand alone: the lines above it end a little earlier, as long as they stay as many.
// So they do where that breaks fewer words.
static float room_for_company(float width, auto&& broken_to) {
	const int most = broken_to(width).lines;
	int fewest = most;  // there are more lines than broken words
	float best = width;
	for (float room = width; most > 1 && room > 0.7f * width; room -= 0.03f * width) {
		const Broken now = broken_to(room);
		if (now.lines > most) break;
		if (now.last < 0.25f * width || now.words >= fewest) continue;
		best = room;
		fewest = now.words;
		if (fewest == 0) break;
	}
	return best;
}

TextBlock::TextBlock(std::string_view text, const TextStyle& how) : style(how), text_end(text.size()) {
	letters.reserve(text.size());
	for (std::string_view rest = text; !rest.empty();) {
		const uint32_t place = uint32_t(text.size() - rest.size());
		letters.push_back({Text::take(rest), place, 0, 0});
	}
	for (size_t i = 0; i < letters.size(); ++i) {
		const char32_t next = i + 1 < letters.size() ? letters[i + 1].letter : 0;
		letters[i].advance = advance(letters[i].letter, next, style.font) * style.size;
	}
	const Script script = style.font.script == Script::present ? Fonts::script() : style.font.script;
	const auto paragraph = [&](size_t first, float width) {
		style.width = width;
		for (Broken made{1, 0, 0};; ++made.lines) {
			const size_t end = break_at(first);
			made.last = 0;
			for (size_t i = first; i < end; ++i) made.last += letters[i].advance;
			if (end >= letters.size() || letters[end].letter == '\n') return made;
			made.words += script == Script::japanese && inside_word(letters[end - 1].letter, letters[end].letter);
			first = end;
		}
	};
	size_t first = 0;
	do {
		if (how.width > 0 && (first == 0 || letters[first - 1].letter == '\n'))
			style.width = room_for_company(how.width, [&](float width) { return paragraph(first, width); });
		const size_t end = break_at(first);
		const bool forced = end < letters.size() && letters[end].letter == '\n';
		const bool last = style.most_lines > 0 && line_count() + 1 == style.most_lines;
		add_line(first, end, last && end < letters.size());
		if (last) break;
		first = end + forced;
		if (forced && first == letters.size()) add_line(first, first, false);
	} while (first < letters.size());
	style.width = how.width;
	const float room = style.width > 0 ? style.width : widest;
	for (Line& line: lines) line.x = std::max(0.f, (room - line.width) * style.across);
}

float TextBlock::width_of(std::string_view text, float size, Font font) {
	float sum = 0;
	for (char32_t letter = text.empty() ? 0 : Text::take(text), next; letter; letter = next) {
		next = text.empty() ? 0 : Text::take(text);
		sum += advance(letter, next, font);
	}
	return sum * size;
}

size_t TextBlock::break_at(size_t first) const {
	const auto at = [this](size_t i) { return i < letters.size() ? letters[i].letter : 0; };
	const auto is_unit = [&](size_t i) {  // the G of "1,000 G", which stays beside its number
		return i > first + 1 && at(i) >= 'A' && at(i) <= 'Z' && !latin(at(i + 1)) && blank(at(i - 1)) &&
			   at(i - 2) >= '0' && at(i - 2) <= '9';
	};
	size_t possible = first;
	float x = 0;
	for (size_t i = first; i < letters.size(); ++i) {
		const char32_t letter = letters[i].letter;
		if (letter == '\n') return i;
		if (i > first && may_break(letters[i - 1].letter, letter) && !is_unit(i)) possible = i;
		if (i > first + 1 && letters[i - 1].letter == '-' && !blank(letters[i - 2].letter) && !blank(letter))
			possible = i;
		x += letters[i].advance;
		if (style.width > 0 && x > style.width + HAIR && i > first && !blank(letter))
			return possible > first ? possible : i;  // a word wider than the line is cut
	}
	return letters.size();
}

void TextBlock::add_line(size_t first, size_t end, bool more_follows) {
	Line line{first, end, 0, 0, -1};
	float x = 0;
	const float dots = more_follows ? Fonts::advance(U'…', style.font) * style.size : 0;
	// With dots at its end the line is filled to the last letter, in the middle of a word too.
	if (more_follows)
		while (line.end < letters.size() && letters[line.end].letter != '\n') ++line.end;
	for (size_t i = first; i < line.end; ++i) {
		if (more_follows && style.width > 0 && x + letters[i].advance + dots > style.width + HAIR) {
			line.end = i;
			break;
		}
		letters[i].x = x;
		x += letters[i].advance;
		if (!blank(letters[i].letter)) line.width = x;
	}
	if (more_follows) {
		while (line.end > first + 1 && one_of(letters[line.end - 1].letter, NEVER_LAST)) --line.end;
		while (line.end > first + 1 && blank(letters[line.end - 1].letter)) --line.end;
		if (line.end > first) line.width = letters[line.end - 1].x + letters[line.end - 1].advance;
		line.dots = line.width;
		line.width += dots;
	}
	widest = std::max(widest, line.width);
	lines.push_back(line);
}

vec2 TextBlock::caret(size_t place) const {
	for (size_t i = lines.size(); i-- > 0;) {
		const Line& line = lines[i];
		if (i > 0 && (line.first < letters.size() ? letters[line.first].place : text_end) > place) continue;
		vec2 at{line.x, float(i) * height()};
		for (size_t n = line.first; n < line.end && letters[n].place < place; ++n)
			at.x = line.x + letters[n].x + letters[n].advance;
		return at;
	}
	return {0, 0};
}

void TextBlock::draw(std::vector<Sprite>& into, vec2 at, float density, const Ink& ink, int visible) const {
	const size_t count = size_t(std::max(visible, 0));
	// All outlines lie below all letters, or they would cover their neighbours.
	if (ink.outline_reach > 0) draw_letters(into, at, density, ink.outline, ink.outline_reach * density, count);
	draw_letters(into, at, density, ink.colour, 0, count);
}

Picture TextBlock::picture(float density, const Ink& ink) const {
	const vec2 inside = size() * density;
	Picture picture(ivec2(glm::ceil(inside + 2 * ink.outline_reach * density)) + 4);
	std::vector<Sprite> sprites;
	draw(sprites, (vec2(picture.size) - inside) / 2.f, density, ink);
	Atlas::shared().paint(picture, sprites);
	return picture;
}

void TextBlock::draw_letters(
	std::vector<Sprite>& into, vec2 at, float density, Colour colour, float reach, size_t visible) const {
	const float size = style.size * density;
	const float base = (style.line_height - Fonts::LINE) / 2 + Fonts::BASE;
	for (size_t row = 0; row < lines.size(); ++row) {
		const Line& line = lines[row];
		const float y = std::round(at.y + (float(row) * height() + base * style.size) * density);
		const auto put = [&](char32_t letter, float x) {
			// In quarters of a pixel: even gaps between small letters matter more than the last bit of sharpness.
			const float pen = std::round((at.x + (line.x + x) * density) * 4) / 4;
			const Glyph glyph = Fonts::glyph(letter, style.font, size, reach, pen - std::floor(pen));
			if (glyph.cut.size.x > 0)
				into.push_back(
					Atlas::shared().sprite(glyph.cut, vec2(std::floor(pen), y) + vec2(glyph.offset), colour));
		};
		for (size_t i = line.first; i < line.end && i < visible; ++i)
			if (!blank(letters[i].letter)) put(letters[i].letter, letters[i].x);
		if (line.dots >= 0 && visible >= line.end) put(U'…', line.dots);
	}
}
