/*
 * Keeps the emotes and the star as vector paths. Each set is built on first use and handed out by
 * reference, so later calls cost no more than a lookup.
 */
#include "world/effects_signs.h"

static const Drawn BUBBLE{"M 13 8 H 51 A 5 0 1 56 13 V 41 A 5 0 1 51 46 H 36 L 32 56 L 28 46 H 13 A 5 0 1 8 41 V 13 "
						  "A 5 0 1 13 8 Z",
	"5c3a1e", "fff8e6", 3};

// The empty braces take the place of the outline colour, so the path is filled only; stroked()
// leaves the fill empty instead.
static Drawn filled(std::string_view path, const char* colour) { return {path, {}, colour}; }
static Drawn stroked(std::string_view path, const char* colour, float width) { return {path, colour, {}, width}; }

// The number of the emote is the index, without a check of its range, so the rows have to stand in
// the order of Emote. The array takes its size from Names<Emote>::all: a new emote needs its row
// at the same place.
const Drawing& emote_drawing(Emote emote) {
	constexpr const char *RED = "d2553f", *BLUE = "3f7fbf", *GREEN = "4f9a50", *GOLD = "956c2c", *INK = "687565";
	static const std::array<Drawing, std::size(Names<Emote>::all)> drawings = {{
		{{BUBBLE, filled("M 32 50 L 16 34 A 9 0 1 32 23 A 9 0 1 48 34 Z", "e8506a")}, 64},
		{{BUBBLE, filled("R 28 12 8 24 4 O 32 44 4.5", RED)}, 64},
		{{BUBBLE, stroked("M 24 22 A 8 1 1 36 29 Q 32 31 32 36", BLUE, 6), filled("O 32 45 4", BLUE)}, 64},
		{{BUBBLE, stroked("M 26 40 V 16 L 42 12 V 36", GREEN, 5), filled("O 22 40 6 O 38 36 6", GREEN)}, 64},
		{{BUBBLE, filled("M 32 12 C 34 20 42 26 42 34 A 10 0 1 22 34 C 22 26 30 20 32 12 Z", BLUE)}, 64},
		{{BUBBLE, stroked("M 18 18 L 28 26 M 46 18 L 36 26 M 22 42 Q 32 33 42 42", RED, 5)}, 64},
		{{BUBBLE, filled("O 24 26 3.5 O 40 26 3.5", GOLD), stroked("M 20 36 Q 32 48 44 36", GOLD, 5)}, 64},
		{{BUBBLE, stroked("M 20 18 H 34 L 20 34 H 34 M 38 30 H 46 L 38 40 H 46", BLUE, 4)}, 64},
		{{BUBBLE, filled("O 20 32 4 O 32 32 4 O 44 32 4", INK)}, 64},
	}};
	return drawings[size_t(emote)];
}

const Drawing& star_drawing() {
	static const Drawing drawing{{{"M 32 8 L 39.4 23.6 L 56.6 25.7 L 44 37.5 L 47.1 54.5 L 32 46.2 L 16.9 54.5 "
								   "L 20 37.5 L 7.4 25.7 L 24.6 23.6 Z",
									 "5c3a1e", "ffffff", 4}},
		64};
	return drawing;
}
