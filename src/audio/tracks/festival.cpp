/*
 * Describes a polka as data, with the accordion leading both sections. The bell has a line only in
 * A2, which builds on A and refers to the lead's notes, so a change to that melody concerns both
 * parts.
 */
#include "audio/tracks/tracks.h"

// Bars add up to 4, with notes as short as .25, which is also one of the 16 signs in a groove
// pattern. The seventh bar of A holds two chords without lengths; its melody moves with them, from
// D, E, G, B to A, B, C#, E. Both chords share one place between the bar signs, so the count stays
// at eight.
const Song Tracks::festival = {
	.name = "festival",
	.bpm = 132,
	.key = "D major",
	.mood = "Flags across the square, Sunday shoes: a polka that pulls the last wallflower off the bench.",
	.form = "A A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "accordion", .vol = 0.72f, .mel = true},
			{.name = "glock", .inst = "bell", .vol = 0.3f},
			{.name = "keys", .inst = "piano", .vol = 0.34f, .style = "oompah", .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "root5", .center = 40},
			{.name = "drums", .vol = 0.5f},
		},
	.grooves =
		{
			{"polka", {{"kick", "X.......X......."}, {"snare", "....x.......x...;....x.....o.x.oo"},
						  {"tamb", "..o...x...o...x."}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "D | D | G | D | Em | A7 | G A7 | D",
				.lines = {{"lead", "F#5:.5! F#5:.25 G5 A5:.5 F#5 F#5+D6:1! A5 | "
								   "B5:.5 A5:.25 G5 F#5:.5 A5 D5:1! r | "
								   "G5:.5! G5:.25 A5 B5:.5 G5 G5+E6:1! D6 | "
								   "B5:.5 D6:.25 B5 A5:.5 F#5 F#5+A5:1! r | "
								   "G5+B5:.5! B5:1! A5:.5 G5:1 E5 | "
								   "E5+G5:.5! G5:1! F#5:.5 E5:1 C#5 | "
								   "D5:.5 E5 G5 B5 A5 B5 C#6 E6 | "
								   "F#5+D6:1! A5:.5 F#5 D5:1! r"}},
				.groove = "polka"},
			{.name = "A2", .base = "A", .lines = {{"glock", "@lead"}}},
			{.name = "B",
				.chords = "Bm | F#7 | F#7 | Bm | G | D | E7 | A7",
				.lines = {{"lead", "D6+B5:1.5! C#6:.5 B5:1 F#5 | C#6+A#5:1.5 B5:.5 A#5+F#5:2 | "
								   "E6+C#6:1.5! D6:.5 C#6:1 A#5 | B5:.5 C#6 D6 C#6 B5+F#5:1 r | "
								   "B5+G5:1.5! A5:.5 G5:1 D5 | F#5:.5 G5 A5 G5 F#5+D5:1 r | "
								   "G#5:.5 A5 B5+G#5:1! D6+B5 B5:.5 G#5 | B5:.5 A5 G5 F#5 E5:1 r"}},
				.groove = "polka"},
		},
};
