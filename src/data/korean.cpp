#include "data/korean.h"

#include "base/text.h"

namespace {
constexpr std::u32string_view CLOSING = U"\"'”’」』》〉)]";

bool is_one_of(char32_t letter, std::u32string_view letters) { return letters.find(letter) != letters.npos; }
bool is_latin(char32_t letter) { return letter >= 'a' && letter <= 'z'; }
bool is_vowel(char32_t letter) { return is_one_of(letter, U"aeiou"); }
bool is_mark(char32_t letter) {  // says nothing: blanks, quotes, hearts
	const bool ascii = letter < 0x80 && !is_latin(letter) && !(letter >= '0' && letter <= '9');
	return ascii || (letter >= 0x80 && letter < 0xC0) || (letter >= 0x2000 && letter < 0x2E80) ||
		   (letter >= 0x3000 && letter < 0x3040) || letter >= 0xFE00;
}

// "Tom" is 톰 and "Jane" 제인, but "Kate" is 케이트 and "Robert" 로버트: at the end of a syllable stand l, m, n, ng, and
// b, c, k, p, t right behind a vowel. A letter alone is called by its name.
Korean::Sound latin_sound(std::u32string_view word) {
	using Korean::Sound;
	const auto from_end = [&](size_t place) { return place < word.size() ? word[word.size() - 1 - place] : U' '; };
	const char32_t last = from_end(0);
	if (word.size() == 1)
		return last == 'l' || last == 'r' ? Sound::l : is_one_of(last, U"mn") ? Sound::consonant : Sound::vowel;
	const char32_t sounding = last == 'e' ? from_end(1) : last;  // the e is silent
	if (sounding == 'l') return Sound::l;
	if (is_one_of(sounding, U"mn") || (last == 'g' && from_end(1) == 'n')) return Sound::consonant;
	if (!is_one_of(last, U"bckpt")) return Sound::vowel;
	const bool doubled = from_end(1) == last || (last == 'k' && from_end(1) == 'c');
	return is_vowel(from_end(doubled ? 2 : 1)) ? Sound::consonant : Sound::vowel;
}
}

Korean::Sound Korean::last_sound(std::string_view word) {
	std::u32string letters = Text::letters(word);
	for (char32_t& letter: letters)
		if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
	while (!letters.empty() && is_mark(letters.back())) letters.pop_back();
	if (letters.empty()) return Sound::vowel;
	const char32_t last = letters.back();
	if (last >= U'가' && last <= U'힣') {
		const int end = int(last - U'가') % 28;  // 28 syllables of each beginning: one open, the others closed
		return end == 0 ? Sound::vowel : end == 8 ? Sound::l : Sound::consonant;
	}
	if (last >= U'ㄱ' && last <= U'ㅎ') return last == U'ㄹ' ? Sound::l : Sound::consonant;  // 기역, 리을
	if (last >= '0' && last <= '9')  // 영 일 이 삼 사 오 육 칠 팔 구; 십, 백, 천 and 만 are closed like 영
		return is_one_of(last, U"178") ? Sound::l : is_one_of(last, U"036") ? Sound::consonant : Sound::vowel;
	if (is_latin(last)) {
		size_t begin = letters.size();
		while (begin > 0 && is_latin(letters[begin - 1])) --begin;
		return latin_sound(std::u32string_view(letters).substr(begin));
	}
	return last == U'ん' || last == U'ン' ? Sound::consonant : Sound::vowel;
}

size_t Korean::choose_particle(std::string& out, std::string_view rest) {
	std::string_view pair = rest;
	while (!pair.empty()) {
		std::string_view after = pair;
		if (!is_one_of(Text::take(after), CLOSING)) break;
		pair = after;
	}
	const size_t quotes = rest.size() - pair.size(), close = pair.find('}'), slash = pair.find('/');
	if (pair.substr(0, 1) != "{" || close == pair.npos || slash > close) return 0;
	const std::string_view closed = pair.substr(1, slash - 1), open = pair.substr(slash + 1, close - slash - 1);
	const Sound sound = last_sound(out);
	const bool as_open = sound == Sound::vowel || (sound == Sound::l && closed.substr(0, 3) == "으");
	out.append(rest, 0, quotes);
	out += as_open ? open : closed;
	return quotes + close + 1;
}
