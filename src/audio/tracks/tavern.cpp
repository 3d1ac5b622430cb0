/*
 * Plays a jig in 6/8 with lengths counted in eighths. The flute has the tune in both sections, and
 * the accordion joins it in A2. The form returns to A2 after each B, which makes six sections and
 * 48 bars.
 */
#include "audio/tracks/tracks.h"

// The unit of 0.5 makes a length of 1 an eighth: "A5:2 B5:1? A5? G5? F#5?" is 2 + 4 = 6, one bar.
// "C:3 G:3" splits a bar into halves of three. The guitar pattern and the drum lanes have six
// characters a bar for the same reason.
const Song Tracks::tavern = {
	.name = "tavern",
	.bpm = 144,
	.meter = "6/8",
	.unit = 0.5,
	.key = "D mixolydian",
	.mood = "Friday night, boots on the boards: an uncle on the whistle, the squeezebox close behind him.",
	.form = "A A2 B A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "flute", .vol = 0.68f, .mel = true},
			{.name = "box", .inst = "accordion", .vol = 0.36f},
			{.name = "gtr", .inst = "guitar", .vol = 0.32f, .style = "D-UD-U", .center = 60},
			{.name = "bass", .inst = "bass", .vol = 0.55f, .style = "jigb", .center = 40},
			{.name = "drums", .vol = 0.45f},
		},
	.grooves =
		{
			{"jig", {{"tom", "X..o..;X..x.o;X..o..;X.oxoo"}, {"brush", "o.xo.x"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "D | D | C | G | D | Am | C:3 G:3 | D",
				.lines = {{"lead", "A5:2 B5:1? A5? G5? F#5? | E5:1? F#5? G5? A5:2 F#5:1? | "
								   "G5:2 A5:1? G5? E5? D5? | B4:1 D5? E5? G5:2? r:1 | "
								   "A5:2 B5:1? A5? G5? F#5? | E5:1? G5? A5? C6:2 A5:1? | "
								   "G5:1? A5? G5? B5 A5? G5? | F#5:1 E5:.5? F#5? E5:1? D5:2 r:1"}},
				.groove = "jig"},
			{.name = "A2", .base = "A", .lines = {{"box", "@lead"}}},
			{.name = "B",
				.chords = "G | D/F# | Em | Am | G | D/F# | C | Am:3 D:3",
				.lines = {{"lead", "D6:3? B5:1? C6? D6? | A5:3? F#5:1? G5? A5? | "
								   "B5:2 A5:1? G5? F#5? E5? | C6:2 A5:1? E5:2? r:1 | "
								   "D6:3 B5:1? C6? D6? | A5:1 B5? A5? F#5:2? D5:1? | "
								   "E5:1? F#5? G5? A5? B5? C6? | C6:1 A5? G5? F#5:2? r:1"}},
				.groove = "jig"},
		},
};
