/*
 * Turns out a creaking waltz: the bell leads in A, the flute in B. Clipped guitar chords and a
 * quiet organ share the harmony, and the bass changes between root and fifth from bar to bar. That
 * makes the place of a chord in its section as important as the chord.
 */
#include "audio/tracks/tracks.h"

// In B the bass walks C, D, D#, E, as the fifths of Gm and Am surround the root of D#dim7. That
// chord and Bm7b5 are in the third and seventh bars, where roots are played. Shifting them by one
// bar would put a perfect fifth against their flat one.
const Song Tracks::spooky = {
	.name = "spooky",
	.bpm = 112,
	.meter = "3/4",
	.key = "A minor",
	.mood =
		"The old hall after dark: the floorboards creak in waltz time, and the shadows are better dancers than you.",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "bell", .vol = 0.5f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.48f, .mel = true, .echo = {1.0, 0.3, 1}},
			{.name = "pizz", .inst = "guitar", .vol = 0.34f, .style = "waltz", .center = 57, .notes = 3, .gate = 0.5},
			{.name = "org", .inst = "organ", .vol = 0.18f, .style = "pad", .center = 57, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.5f, .style = "waltzb", .center = 40, .gate = 0.6},
			{.name = "drums", .vol = 0.38f},
		},
	.grooves =
		{
			{"spook", {{"tom", "X....."}, {"block", "..x.x.;..x..X;..x.x.;.xx.xX"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Am | E7 | Am/C | D7 | Dm6 | E7 | Am | %",
				.lines = {{"lead", "A5:.5! B5! E5+C6:1! E5+A5! | "
								   "r:1 E5+B5! B4+G#5! | "
								   "A5:.5! C6! A5+E6:1! E5+C6! | "
								   "A5+F#6:2! r:1 | "
								   "A5+F6:2! F5+D6:1! | "
								   "r:1 D6:.5! C6! E5+B5:1! | "
								   "C6:.5! B5! E5+A5:2! | "
								   "r:1 A5! r"}},
				.groove = "spook"},
			{.name = "B",
				.chords = "C | Gm | D#dim7 | Am | Dm | F | Bm7b5 | E7",
				.lines = {{"flute", "E5:1.5 F5:.5? G5:1? | "
									"r:1 Bb4 D5? | "
									"C5:1.5 D5:.5? D#5:1? | "
									"E5:2? r:1 | "
									"F5:1.5 E5:.5? D5:1? | "
									"r:1 C5? A5 | "
									"G5:1.5 F5:.5? D5:1? | "
									"E5:.5? D5? B4:1? r"}},
				.groove = "spook"},
		},
};
