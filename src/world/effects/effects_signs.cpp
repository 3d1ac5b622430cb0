/*
 * Keeps the signs shown over heads as vector paths on a field 64 units wide. An emote is a balloon
 * with a symbol on it, picked from a table by its number in the enum; the star stands alone. Both
 * are built at the first call and handed out by reference, so callers share them.
 */
#include "world/effects/effects_signs.h"

// The body ends at 46 and the tail reaches down to 56, so a symbol has to stay between 8 and 46 in
// height to lie on it.
static const Drawn BUBBLE{"M 13 8 H 51 A 5 0 1 56 13 V 41 A 5 0 1 51 46 H 36 L 32 56 L 28 46 H 13 A 5 0 1 8 41 V 13 "
						  "A 5 0 1 13 8 Z",
	"5c3a1e", "fff8e6", 3};

static Drawn filled(std::string_view path, const char* colour) { return {path, {}, colour}; }
static Drawn stroked(std::string_view path, const char* colour, float width) { return {path, colour, {}, width}; }

const Drawing& emote_drawing(Emote emote) {
	constexpr const char *RED = "d2553f", *BLUE = "3f7fbf", *GREEN = "4f9a50", *GOLD = "956c2c", *INK = "687565";
	static const Drawing drawings[] = {
		// heart
		{{BUBBLE, filled("M 32 42.5 L 18 28.5 A 8.2 0 1 32 19 A 8.2 0 1 46 28.5 Z", "e8506a")}, 64},
		// exclaim
		{{BUBBLE, filled("R 28.2 12.5 7.6 17 3.8 O 32 37 4.2", RED)}, 64},
		// question
		{{BUBBLE, stroked("M 25 20 A 7 1 1 35.5 26.1 Q 32 28 32 30", BLUE, 5.4), filled("O 32 37.6 3.6", BLUE)}, 64},
		// music
		{{BUBBLE, stroked("M 27 35 V 16 L 41 12.5 V 32", GREEN, 4.6), filled("O 23.4 35.4 5.2 O 37.4 32.4 5.2", GREEN)},
			64},
		// sweat
		{{BUBBLE, filled("M 32 11 C 34 18 41 23.5 41 30.5 A 9 0 1 23 30.5 C 23 23.5 30 18 32 11 Z", BLUE)}, 64},
		// angry
		{{BUBBLE, stroked("M 19 16 L 28 23 M 45 16 L 36 23 M 23 37.5 Q 32 29 41 37.5", RED, 5)}, 64},
		// happy
		{{BUBBLE, filled("O 24 21.5 3.5 O 40 21.5 3.5", GOLD), stroked("M 21 30.5 Q 32 42 43 30.5", GOLD, 5)}, 64},
		// sleep
		{{BUBBLE, stroked("M 19 15 H 33 L 19 31 H 33 M 37 27 H 45 L 37 37 H 45", BLUE, 4)}, 64},
		// dots
		{{BUBBLE, filled("O 20 27 4 O 32 27 4 O 44 27 4", INK)}, 64},
	};
	// This checks the number only. The order must follow the enum too: Emote::sweat is 4 and takes
	// the fifth entry.
	static_assert(std::size(drawings) == count_of<Emote>());
	return drawings[size_t(emote)];
}

const Drawing& star_drawing() {
	static const Drawing drawing{{{"M 32 8 L 39.4 23.6 L 56.6 25.7 L 44 37.5 L 47.1 54.5 L 32 46.2 L 16.9 54.5 "
								   "L 20 37.5 L 7.4 25.7 L 24.6 23.6 Z",
									 "5c3a1e", "ffffff", 4}},
		64};
	return drawing;
}
