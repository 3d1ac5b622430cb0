/*
 * Holds two constant tables of the animals that live on the maps and hands them out as spans. The
 * species come first, each a model id with a habit and, for some, a look. Rows of HAUNTS put them
 * at a place on a map; those of ROAMERS name a map but no place. Nothing here makes a creature or
 * changes at run time, and both tables mix all maps, so whoever reads a span has to pick the rows
 * of its map by name.
 */
#include "world/creatures/haunts.h"

namespace {
using enum Habit;

// clang-format off
constexpr Species PIGEON{"seagull", pecks, 0.78, {}, "pigeon", true, false};
// Pigeon, sparrow and robin are the "seagull" model with another look, so the id alone does not
// tell which bird it is.
constexpr Species SPARROW{"seagull", pecks, 0.58, {}, "sparrow", true, false};
constexpr Species ROBIN{"seagull", pecks, 0.6, {}, "robin", true, false};
constexpr Species GULL{"seagull", pecks, 1.1, {1.08f, 1.08f, 1.1f}};
constexpr Species YOUNG_GULL{"seagull", strolls, 0.98, {1.04f, 1.04f, 1.04f}, "young"};
constexpr Species DARK_GULL{"seagull", sleeps, 1.32, {1.06f, 1.06f, 1.08f}, "dark"};
// A constant has one habit, so gulls on the water need one of their own beside GULL.
constexpr Species FLOATING_GULL{"seagull", swims, 1.05, {1.08f, 1.08f, 1.1f}};
constexpr Species CROW{"crow", pecks, 0.9, {}, {}, true, false};
constexpr Species CAT{"cat", strolls, 1, {}, "grey", true, false, true};
constexpr Species TABBY{"cat", sleeps, 1, {}, "orange", true, false, true};
// Differs from CAT in the habit alone and from TABBY in the look alone.
constexpr Species SLEEPER{"cat", sleeps, 1, {}, "grey", true, false, true};
constexpr Species DOG{"dog", sleeps, 1, {}, "brown", true, true, true};
constexpr Species SQUIRREL{"squirrel", hops, 1.1, {0.7f, 0.86f, 1.2f}, {}, true, false};  // chestnut, with a white belly
constexpr Species RABBIT{"rabbit", hops, 0.95, {0.86f, 0.84f, 0.82f}, "grey", true, true, true};
// Here the look is a hex colour where the others have a word.
constexpr Species FROG{"frog", hops, 1.15, {}, "6f8040", false, true, true};
constexpr Species BUTTERFLY{"butterfly", flutters, 0.7, {}, "yellow", false, false};
constexpr Species BLUE{"butterfly", flutters, 0.64, {}, "blue", false, false};
constexpr Species DUCK{"duck", swims, 0.95, {0.72f, 0.74f, 0.78f}, "mallard"};
constexpr Species DRAKE{"duck", swims, 0.95, {}, "drake"};
constexpr Species WHITE_DUCK{"duck", swims, 0.95};
constexpr Species HEN{"chicken", strolls, 0.95, {}, "brown", false, false};
constexpr Species WHITE_HEN{"chicken", strolls, 0.95, {}, "white", false, false};
constexpr Species SHEEP{"sheep", grazes, 1};
// The look is left empty. That is not "brown", so draw_cow gives the pale hide with dark spots.
constexpr Species COW{"cow", grazes, 1, {}, {}, false};
constexpr Species GOAT{"goat", grazes, 0.95, {}, "brown"};
constexpr Species DOE{"goat", grazes, 1.12, {}, "doe"};
// draw_deer compares the look with "stag" to the letter, so another spelling costs the antlers.
constexpr Species STAG{"goat", grazes, 1.22, {}, "stag"};

// A mixed group takes one row for each species, with the place and the fifth value repeated: {56,
// 14} in the town has 2 DUCK and 1 DRAKE, both with 1.2. Move one row alone and the group splits.
// A sixth value is given only in rows with 1 and 0 before it, such as those on the ridge; the
// other rows leave it at its default.
constexpr Haunt HAUNTS[] = {
	{"town", PIGEON, {35, 25}, 6, 1.8f}, {"town", PIGEON, {27, 31}, 4, 1.5f}, {"town", PIGEON, {10, 12}, 4, 1.5f},
	{"town", PIGEON, {30, 45}, 3, 1.2f}, {"town", SPARROW, {20, 33}, 4, 1.3f}, {"town", SPARROW, {48, 31}, 3, 1.2f},
	{"town", SPARROW, {31, 6}, 4, 1.4f}, {"town", ROBIN, {40, 36}, 1, 0.5f},
	{"town", TABBY, {26, 24}, 1, 0, 0.47f}, {"town", CAT, {8, 39}, 1, 1.5f}, {"town", CAT, {49, 40}, 1, 1.5f}, {"town", CAT, {20, 32}, 1, 2}, {"town", DOG, {46, 22}, 1, 0},
	{"town", PIGEON, {25, 38}, 1, 0, 5.86f}, {"town", PIGEON, {26, 38}, 1, 0, 5.86f}, {"town", PIGEON, {30, 38}, 1, 0, 5.86f},
	{"town", SLEEPER, {28, 38}, 1, 0, 5.9f},  // all of them on the ridge of the museum
	{"town", DUCK, {56, 14}, 2, 1.2f}, {"town", DRAKE, {56, 14}, 1, 1.2f}, {"town", WHITE_DUCK, {56, 27}, 2, 0.6f}, {"town", DUCK, {56, 42}, 2, 1.2f}, {"town", DRAKE, {56, 42}, 1, 1.2f},
	{"town", SQUIRREL, {61, 22}, 2, 2}, {"town", SQUIRREL, {38, 46}, 2, 2}, {"town", SQUIRREL, {4, 17}, 1, 1.5f},
	{"town", CROW, {60, 40}, 2, 1.5f}, {"town", BUTTERFLY, {18, 8}, 3, 2}, {"town", BLUE, {60, 31}, 3, 2.5f},
	{"town", BUTTERFLY, {33, 45}, 2, 1.5f}, {"town", BLUE, {6, 26}, 2, 1.5f},

	{"forest", SHEEP, {42, 19}, 3, 2.6f}, {"forest", COW, {47, 20}, 2, 2.2f}, {"forest", GOAT, {40, 22}, 1, 1},
	{"forest", HEN, {46, 14}, 3, 1.6f}, {"forest", WHITE_HEN, {40, 14}, 2, 1.4f}, {"forest", DOG, {41, 13}, 1, 0},
	{"forest", DUCK, {38, 32}, 2, 2}, {"forest", DRAKE, {38, 32}, 2, 2}, {"forest", DUCK, {49, 43}, 2, 1.8f}, {"forest", DRAKE, {49, 43}, 1, 1.8f}, {"forest", WHITE_DUCK, {8, 43}, 2, 1.2f},
	{"forest", FROG, {44, 47}, 3, 1.2f}, {"forest", FROG, {32, 39}, 2, 1}, {"forest", BUTTERFLY, {16, 20}, 5, 4},
	{"forest", BLUE, {14, 23}, 4, 3.5f}, {"forest", RABBIT, {18, 13}, 3, 2}, {"forest", CROW, {11, 52}, 3, 1.6f},

	{"mountain", DUCK, {31, 16}, 2, 2.2f}, {"mountain", DRAKE, {31, 16}, 2, 2.2f}, {"mountain", WHITE_DUCK, {27, 20}, 2, 1.2f}, {"mountain", DOE, {36, 9}, 2, 2.5f}, {"mountain", STAG, {36, 9}, 1, 2.5f},
	{"mountain", DOE, {54, 18}, 1, 1}, {"mountain", FROG, {38, 18}, 2, 1}, {"mountain", CROW, {41, 12}, 2, 1.2f},
	{"mountain", BUTTERFLY, {33, 31}, 3, 3}, {"mountain", BLUE, {15, 23}, 3, 3},

	{"beach", GULL, {26, 20}, 2, 2}, {"beach", YOUNG_GULL, {27, 21}, 1, 1.6f}, {"beach", DARK_GULL, {25, 21}, 1, 1.2f}, {"beach", GULL, {14, 23}, 2, 1.6f}, {"beach", YOUNG_GULL, {14, 22}, 1, 1.6f},
	{"beach", GULL, {46, 20}, 1, 1.8f}, {"beach", DARK_GULL, {47, 21}, 1, 1}, {"beach", YOUNG_GULL, {45, 20}, 1, 1.4f}, {"beach", GULL, {35, 14}, 1, 1.4f}, {"beach", YOUNG_GULL, {36, 14}, 1, 1.4f}, {"beach", CAT, {14, 17}, 1, 1},
	{"beach", FLOATING_GULL, {15, 32}, 3, 1.5f}, {"beach", FLOATING_GULL, {25, 34}, 2, 0.9f}, {"beach", FLOATING_GULL, {49, 31}, 3, 1.6f},
	{"beach", GULL, {11, 34}, 1, 0, 0.5f}, {"beach", GULL, {12, 34}, 1, 0, 0.5f}, {"beach", GULL, {36, 34}, 1, 0, 0.5f}, {"beach", BUTTERFLY, {12, 5}, 3, 3},

	{"farm", DUCK, {45, 8}, 1, 1.4f}, {"farm", DRAKE, {45, 8}, 1, 1.4f}, {"farm", FROG, {42, 9}, 2, 0.8f}, {"farm", BUTTERFLY, {20, 18}, 4, 6},
	{"farm", BLUE, {38, 20}, 3, 5}, {"farm", SQUIRREL, {5, 22}, 1, 1}, {"farm", ROBIN, {34, 11}, 1, 0.8f},
};

// Kept apart from HAUNTS since the place is empty, which would read there as a real one. A map may
// have several rows, and they are not grouped: the forest has four, with 3 + 1 + 2 + 1 = 7
// animals, so a search must not stop at the first match.
constexpr Haunt ROAMERS[] = {
	{"town", SPARROW, {}, 3, 1.2f}, {"forest", SPARROW, {}, 3, 1.2f}, {"forest", SQUIRREL, {}, 1, 1},
	{"mountain", SPARROW, {}, 3, 1.2f}, {"forest", RABBIT, {}, 2, 1.4f}, {"mountain", RABBIT, {}, 2, 1.4f},
	{"mountain", SQUIRREL, {}, 1, 1}, {"beach", GULL, {}, 2, 1.2f}, {"forest", ROBIN, {}, 1, 0.6f},
	{"farm", SPARROW, {}, 3, 1.2f}, {"farm", RABBIT, {}, 1, 1}, {"town", ROBIN, {}, 1, 0.6f}, {"town", SQUIRREL, {}, 1, 1},
};
// clang-format on
}

// A view of an array that lives as long as the program, so the span may be kept. Its length comes
// from the array: a new row needs no count changed.
std::span<const Haunt> haunts() { return HAUNTS; }
std::span<const Haunt> roamers() { return ROAMERS; }
