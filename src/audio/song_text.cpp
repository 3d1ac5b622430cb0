/*
 * Turns the short words of written songs into numbers: note names, lengths, chord symbols and
 * meters. Names and chords are read from the front: take_pitch bites off the letter and its signs,
 * and the caller judges what remains. Figures go through number, which refuses a word with
 * anything left over behind them. Only constant tables are shared, so calls may come in any order.
 */
#include "audio/song_text.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

using Chord = Song::Chord;

namespace SongText {
// N signs give N + 1 pieces, so an empty text gives one empty piece. The pieces point into the
// caller's text, which has to outlive them.
std::vector<std::string_view> split(std::string_view text, char sign) {
	std::vector<std::string_view> pieces;
	for (size_t end = text.find(sign); end != text.npos; end = text.find(sign)) {
		pieces.push_back(text.substr(0, end));
		text.remove_prefix(end + 1);
	}
	pieces.push_back(text);
	return pieces;
}

std::vector<std::string_view> words(std::string_view text) {
	std::vector<std::string_view> all = split(text, ' ');
	std::erase(all, std::string_view());
	return all;
}

// A letter and its signs, taken from the text: C 0 to B 11, and further with signs.
static std::optional<int> take_pitch(std::string_view& text, size_t most_signs) {
	constexpr int PITCHES[] = {9, 11, 0, 2, 4, 5, 7};
	if (text.empty() || text[0] < 'A' || text[0] > 'G') return std::nullopt;
	int pitch = PITCHES[text[0] - 'A'];
	text.remove_prefix(1);
	for (; most_signs > 0 && !text.empty() && (text[0] == '#' || text[0] == 'b'); --most_signs) {
		pitch += text[0] == '#' ? 1 : -1;
		text.remove_prefix(1);
	}
	return pitch;
}

static std::optional<double> number(std::string_view text) {
	// strtod needs a closing zero, which a view need not have.
	const std::string copy(text);
	char* end = nullptr;
	const double value = std::strtod(copy.c_str(), &end);
	if (copy.empty() || *end || !std::isfinite(value)) return std::nullopt;
	return value;
}

std::optional<int> note(std::string_view name) {
	const std::optional<int> pitch = take_pitch(name, name.npos);
	const std::optional<double> octave = number(name);
	if (!pitch || !octave || *octave != std::floor(*octave)) return std::nullopt;
	// Signs may cross the octave, so the pitch isn't wrapped: "Cb4" is 60 - 1 = 59.
	const double found = (*octave + 1) * 12 + *pitch;
	if (found < 0 || found > 127) return std::nullopt;
	return int(found);
}

std::optional<int> ticks(std::string_view length, double unit) {
	const size_t line = length.find('/');
	std::optional<double> value = number(length.substr(0, line));
	if (line != length.npos) {
		const double below = number(length.substr(line + 1)).value_or(0);
		if (below == 0) return std::nullopt;
		value = value.value_or(0) / below;
	}
	if (!value) return std::nullopt;
	// With 48 ticks to a beat, "1/3" is 16, while "1/5" would be 9.6 and is refused instead of
	// rounded.
	const double exact = *value * unit * TICKS, whole = std::round(exact);
	if (whole <= 0 || whole > 1e6 || std::abs(exact - whole) > 0.01) return std::nullopt;
	return int(whole);
}

static const std::vector<int>* quality(std::string_view name) {
	static const std::vector<std::pair<std::string_view, std::vector<int>>> all = {
		{"", {0, 4, 7}},
		{"m", {0, 3, 7}},
		{"7", {0, 4, 7, 10}},
		{"maj7", {0, 4, 7, 11}},
		{"m7", {0, 3, 7, 10}},
		{"6", {0, 4, 7, 9}},
		{"m6", {0, 3, 7, 9}},
		{"9", {0, 4, 7, 10, 14}},
		{"maj9", {0, 4, 7, 11, 14}},
		{"m9", {0, 3, 7, 10, 14}},
		{"add9", {0, 4, 7, 14}},
		{"madd9", {0, 3, 7, 14}},
		{"sus4", {0, 5, 7}},
		{"7sus4", {0, 5, 7, 10}},
		{"dim", {0, 3, 6}},
		{"dim7", {0, 3, 6, 9}},
		{"m7b5", {0, 3, 6, 10}},
		{"aug", {0, 4, 8}},
		{"5", {0, 7}},
		{"mmaj7", {0, 3, 7, 11}},
		{"7b9", {0, 4, 7, 10, 13}},
		{"maj7#11", {0, 4, 7, 11, 18}},
		{"6/9", {0, 4, 7, 9, 14}},
		{"sus2", {0, 2, 7}},
	};
	for (const auto& [known, intervals]: all)
		if (known == name) return &intervals;
	return nullptr;
}

std::optional<Chord> chord(std::string_view symbol) {
	Chord found{.symbol = std::string(symbol)};
	// At most one sign belongs to the root; the rest is left for quality.
	const std::optional<int> root = take_pitch(symbol, 1);
	if (!root) return std::nullopt;
	found.root = found.bass = (*root + 12) % 12;
	// The slash of 6/9 is part of the quality. In "C6/9/E" the last slash still finds the bass.
	const size_t line = symbol == "6/9" ? symbol.npos : symbol.rfind('/');
	if (line != symbol.npos) {
		std::string_view below = symbol.substr(line + 1);
		const std::optional<int> bass = take_pitch(below, below.npos);
		if (!bass || !below.empty()) return std::nullopt;
		// Many flats can take the bass far below 0, so the remainder is lifted into 0 to 11.
		found.bass = (*bass % 12 + 12) % 12;
		symbol = symbol.substr(0, line);
	}
	const std::vector<int>* intervals = quality(symbol);
	if (!intervals) return std::nullopt;
	// "F#m7/A" gives root 6, bass 9 and the notes 6, 9, 1, 4: in the order of the intervals, not
	// sorted.
	for (const int interval: *intervals) found.notes.push_back((found.root + interval) % 12);
	return found;
}

int bar_ticks(std::string_view meter) {
	const size_t line = meter.find('/');
	const double beats = number(meter.substr(0, line)).value_or(4);
	const double value = line == meter.npos ? 4 : number(meter.substr(line + 1)).value_or(4);
	// "6/8" gives 6 * 48 * 4 / 8 = 144. The lower bound keeps a zero under the line from dividing.
	return int(beats * TICKS * 4 / std::max(1., value));
}
}
