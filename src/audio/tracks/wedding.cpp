/*
 * Lays out one song as constant data: the parts that play, two grooves, and four sections with
 * their chords and melody lines. Names tie these together: a line names its part, a section its
 * groove and its base, and the form the sections. So a name that changes has to change in each
 * place that uses it.
 */
#include "audio/tracks/tracks.h"

// Chords and melody in A and B both run for 8 bars. The lengths in a melody bar add up to 4 when a
// note without a length keeps the one before: "B4:1 D5 G5:2!" is 1 + 1 + 2.
const Song Tracks::wedding = {
	.name = "wedding",
	.bpm = 88,
	.key = "G major",
	.mood = "Church door open on a June field: it walks in solemnly, and then it cannot help smiling.",
	.form = "A B A2 B2",
	.parts =
		{
			{.name = "lead", .inst = "strings", .vol = 0.62f, .mel = true},
			{.name = "bells", .inst = "bell", .vol = 0.32f, .oct = 1},
			{.name = "org", .inst = "organ", .vol = 0.26f, .style = "pad", .center = 60},
			{.name = "harp", .inst = "harp", .vol = 0.24f, .center = 60},
			{.name = "bass", .inst = "bass", .vol = 0.5f, .style = "root5", .center = 38},
			{.name = "drums", .vol = 0.4f},
		},
	.grooves =
		{
			{"walk", {{"tom", "X.......o...o..."}}},
			{"proc", {{"tom", "X...o...x...o.o."},
						 {"crash", "x...............;................;................;................"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "G | D7/F# | Em7 | C | G/B | C | Am7 D7 | G",
				.lines = {{"lead", "B4:2.5! C5:.5 D5:1 | "
								   "A4:2.5! B4:.5 C5:1 | "
								   "B4:1 D5 G5:2! | "
								   "E5:2 D5:1 r | "
								   "B4:1 D5 G5:2! | "
								   "A5:2! G5:1 E5 | "
								   "E5:1.5 D5:.5 C5:1 F#5 | "
								   "G5:3! r:1"}},
				.groove = "walk"},
			{.name = "B",
				.chords = "G/B | C | D7 | B7/D# | Em | C | G/D D7 | G",
				.lines = {{"lead", "D5:1? G5:.5? A5? B5:2 | "
								   "C6:1.5! B5:.5 A5:1? G5? | "
								   "F#5:1? A5:.5? B5? C6:2 | "
								   "B5:1.5 A5:.5 F#5:1? r | "
								   "G5:1? B5:.5? C6? D6:2! | "
								   "C6:1.5! B5:.5 G5:1? E5? | "
								   "B5:1? G5:.5? A5? F#5:1.5! A5:.5? | "
								   "G5:3! r:1"}},
				.styles = {{"harp", "arp"}},
				.groove = "walk"},
			{.name = "A2", .base = "A", .lines = {{"bells", "@lead"}}, .groove = "proc"},
			{.name = "B2", .base = "B", .lines = {{"bells", "@lead"}}},
		},
};
