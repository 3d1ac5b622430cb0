/*
 * Holds the interface's icons as rows of path strings and hands them out by name. The rows are the
 * only place to edit: on the first call icons() gathers them into one Drawing per name, and icon()
 * and icon_names() both read that table, which doesn't change afterwards. A new icon therefore
 * needs nothing but its rows, and the order of rows with the same name decides what covers what.
 */
#include "ui/kit/icons.h"

// For parts that leave their colour open. A part that must keep its own, like the white of the
// knob or the sign on the coin, names a colour instead.
static constexpr Paint INK = Paint::asked();
// A Paint with nothing set, as {} gives in the rows below. The inner dot of the knob has it as its
// line, so only its filling is INK.
static constexpr Paint NONE;

// Shared by the full and the empty heart, so that one lies exactly over the other when they stand
// in a row. Its halves mirror each other about x = 16: a point moved at 4.6 needs its partner at
// 27.4 moved as well.
static constexpr std::string_view HEART =
	"M 16 27 C 9 21.8 4.6 17.6 4.6 12.4 C 4.6 8.6 7.4 6 10.6 6 C 12.9 6 15 7.4 16 9.6 "
	"C 17 7.4 19.1 6 21.4 6 C 24.6 6 27.4 8.6 27.4 12.4 C 27.4 17.6 23 21.8 16 27 Z";

// Path, line, filling, width of the line. An icon has as many rows as it has parts, the lowest first.
static const struct {
	// Ties the rows of an icon together, so a misspelt name makes a new icon instead of failing.
	// The views point at literals, which last as long as the program; a name built at run time
	// would not do here.
	std::string_view icon;
	// What a row leaves out falls to the defaults of Drawn. To give a width without a filling, the
	// filling must still be written, as "check" does with {} before its 3. In "coin" the disc
	// comes first: the other way round it would hide the sign.
	Drawn part;
} PARTS[] = {
	{"knob", {"O 16 16 13", INK, "fffef8"}},
	{"knob", {"O 16 16 4", NONE, INK}},
	{"ring", {"O 16 20.5 8"}},
	{"ring", {"M 11.6 5 H 20.4 L 23 8.4 L 16 14 L 9 8.4 Z", INK, INK, 1.6f}},
	{"lock", {"R 7 14 18 13.5 3"}},
	{"lock", {"M 11 14 V 10 A 5 0 1 21 10 V 14"}},
	{"lock", {"M 16 19.5 V 22.5"}},
	{"bag", {"M 7.6 11 H 24.4 L 26.4 25 Q 26.6 27.5 24 27.5 H 8 Q 5.4 27.5 5.6 25 Z"}},
	{"bag", {"M 11.4 15 V 9.2 A 4.6 0 1 20.6 9.2 V 15"}},
	{"heart", {HEART, INK, INK}},
	{"heart_empty", {HEART}},
	{"star", {"M 16 4.6 L 19.5 12.1 L 27.7 13.1 L 21.7 18.7 L 23.2 26.8 L 16 22.8 L 8.8 26.8 L 10.3 18.7 L 4.3 13.1 L "
			  "12.5 12.1 Z",
				 INK, INK, 2}},
	{"sun", {"O 16 16 5.6", INK, INK}},
	{"sun", {"M 16 3.4 V 5.6 M 16 26.4 V 28.6 M 3.4 16 H 5.6 M 26.4 16 H 28.6 M 7.1 7.1 L 8.6 8.6 M 23.4 23.4 L 24.9 "
			 "24.9 M 7.1 24.9 L 8.6 23.4 M 23.4 8.6 L 24.9 7.1"}},
	{"rain", {"M 9.6 18 A 4.6 0 1 9.2 8.9 A 7.2 0 1 22.6 8.8 A 4.7 0 1 22.8 18 Z", INK, INK}},
	{"rain", {"M 10.6 22.4 L 9 27 M 17 22.4 L 15.4 27 M 23.4 22.4 L 21.8 27"}},
	{"storm", {"M 9.6 17 A 4.6 0 1 9.2 7.9 A 7.2 0 1 22.6 7.8 A 4.7 0 1 22.8 17 Z", INK, INK}},
	{"storm", {"M 17.6 20.4 L 13.6 24.6 H 18.4 L 14.6 29"}},
	{"snow", {"M 16 4 V 28 M 5.6 10 L 26.4 22 M 26.4 10 L 5.6 22"}},
	{"snow", {"M 12.6 6.4 L 16 9.6 L 19.4 6.4 M 12.6 25.6 L 16 22.4 L 19.4 25.6"}},
	{"wind", {"M 4 12 H 18.4 A 3.8 1 0 14.8 7"}},
	{"wind", {"M 4 17 H 24 A 3.8 1 1 20.4 22.2"}},
	{"wind", {"M 4 22 H 13.4"}},
	{"moon", {"M 18 4.8 A 11.6 1 0 27.2 19 A 9 1 1 18 4.8 Z", INK, INK, 2}},
	{"leaf", {"M 6.4 25.6 C 3.4 13 11 5.4 27 5 C 27.4 20.6 19 28.6 6.4 25.6 Z"}},
	{"leaf", {"M 5 27 L 19.4 12.6"}},
	{"flower", {"M 11.8 11.8 C 6 1.6 26 1.6 20.2 11.8 C 30.4 6 30.4 26 20.2 20.2 C 26 30.4 6 30.4 11.8 20.2 C 1.6 26 "
				"1.6 6 11.8 11.8 Z"}},
	{"flower", {"O 16 16 2", INK, INK}},
	{"snowflake", {"M 16 4.4 V 27.6 M 6 10.2 L 26 21.8 M 26 10.2 L 6 21.8"}},
	{"close", {"M 8 8 L 24 24 M 24 8 L 8 24"}},
	{"coin", {"O 16 16 11.4", INK, INK}},
	{"coin", {"M 16 9.2 V 22.8 M 20 12.8 Q 18.8 11.4 16 11.4 Q 12.2 11.4 12.2 13.8 Q 12.2 16 16 16 Q 19.9 16 19.9 18.3 "
			  "Q 19.9 20.7 16 20.7 Q 13 20.7 11.9 19.2",
				 "fff6de", {}, 2}},
	{"book", {"M 16 9 C 13 6.6 9 6 4.6 6.4 V 24 C 9 23.6 13 24.2 16 26.6 C 19 24.2 23 23.6 27.4 24 V 6.4 C 23 6 19 6.6 "
			  "16 9 Z"}},
	{"book", {"M 16 9 V 26.6"}},
	{"mail", {"R 4.4 7.4 23.2 17.2 3"}},
	{"mail", {"M 5.6 9.6 L 16 17.6 L 26.4 9.6"}},
	{"map", {"M 4.6 8.6 L 12 5.4 L 20 8.8 L 27.4 5.6 V 23.4 L 20 26.6 L 12 23.2 L 4.6 26.4 Z"}},
	{"map", {"M 12 5.4 V 23.2 M 20 8.8 V 26.6"}},
	{"gear", {"O 16 16 7.4"}},
	{"gear", {"M 16 5.6 V 6.8 M 16 25.2 V 26.4 M 5.6 16 H 6.8 M 25.2 16 H 26.4 M 8.6 8.6 L 9.5 9.5 M 22.5 22.5 L 23.4 "
			  "23.4 M 8.6 23.4 L 9.5 22.5 M 22.5 9.5 L 23.4 8.6",
				 INK, {}, 4}},
	{"gear", {"O 16 16 1.6", INK, INK, 1.6f}},
	{"hammer", {"R 6 5 20 8.4 2.4"}},
	{"hammer", {"M 13.8 13.4 V 25.4 A 2.2 0 0 18.2 25.4 V 13.4"}},
	{"trophy", {"M 10 5 H 22 V 12.4 A 6 0 1 10 12.4 Z"}},
	{"trophy", {"M 10 7.6 H 5.4 Q 5.4 13.8 10.6 14.2 M 22 7.6 H 26.6 Q 26.6 13.8 21.4 14.2"}},
	{"trophy", {"M 16 18.6 V 26 M 10.4 26.6 H 21.6"}},
	{"people", {"O 12 10.6 4.4"}},
	{"people", {"M 4 26 Q 4 18.4 12 18.4 Q 20 18.4 20 26"}},
	{"people", {"M 20.4 6.6 A 4.3 0 1 20.4 14.8"}},
	{"people", {"M 22.6 18.8 Q 28 20 28 26"}},
	{"pot", {"M 7 15 H 25 V 21.4 Q 25 27 19.4 27 H 12.6 Q 7 27 7 21.4 Z"}},
	{"pot", {"M 4 15 H 28"}},
	{"pot", {"M 12.6 10.6 Q 10.6 8.6 12.6 6.8 Q 14.4 5 12.8 3.6 M 19.6 10.6 Q 17.6 8.6 19.6 6.8 Q 21.4 5 19.8 3.6"}},
	{"trash", {"M 5.6 9 H 26.4 M 12 9 V 5.4 H 20 V 9"}},
	{"trash", {"M 8 9 L 9.4 25 Q 9.6 27.2 11.8 27.2 H 20.2 Q 22.4 27.2 22.6 25 L 24 9"}},
	{"trash", {"M 13.4 14 V 22 M 18.6 14 V 22"}},
	{"arrow", {"M 5.6 16 H 26 M 18 8 L 26.4 16 L 18 24"}},
	{"check", {"M 6 17 L 13 24 L 26 8.6", INK, {}, 3}},
	{"energy", {"M 18.6 4 L 7.6 18 H 15 L 13.4 28 L 24.4 14 H 17 Z", INK, INK, 2}},
	{"health",
		{"M 12.6 5.6 H 19.4 V 12.6 H 26.4 V 19.4 H 19.4 V 26.4 H 12.6 V 19.4 H 5.6 V 12.6 H 12.6 Z", INK, INK, 2}},
	{"clock", {"O 16 16 11.4"}},
	{"clock", {"M 16 9.4 V 16 L 20.6 18.8"}},
	{"quest", {"M 7.4 4.8 H 19 L 25 10.8 V 27.2 H 7.4 Z"}},
	{"quest", {"M 19 4.8 V 10.8 H 25"}},
	{"quest", {"M 11.6 14.4 H 20.6 M 11.6 18.4 H 20.6 M 11.6 22.4 H 17"}},
};

// Built once, on the first call, and kept to the end of the program, so references into it stay
// good.
static const std::map<std::string_view, Drawing>& icons() {
	static const std::map<std::string_view, Drawing> table = [] {
		std::map<std::string_view, Drawing> whole;
		// The first row of a name creates its Drawing, later ones append: the three rows of "lock"
		// become three parts in the order written.
		for (const auto& row: PARTS) whole[row.icon].parts.push_back(row.part);
		return whole;
	}();
	return table;
}

const Drawing& icon(std::string_view name) {
	const auto found = icons().find(name);
	// at() throws when the name is missing, so the rows of "leaf" can't be removed or renamed
	// without changing this line.
	return found == icons().end() ? icons().at("leaf") : found->second;
}

// Sorted by name, as the map keeps them, not in the order of the rows: "arrow" comes before "bag".
// Each name appears once, however many parts it has.
std::vector<std::string_view> icon_names() {
	std::vector<std::string_view> names;
	for (const auto& [name, drawing]: icons()) names.push_back(name);
	return names;
}
