/*
 * Holds one song as plain data: parts, a drum groove and sections that refer to each other by
 * name. Renaming a part, groove or section means changing each string that mentions it, the form
 * included.
 */
#include "audio/tracks/tracks.h"

// A and B each have eight chords and eight bars of melody, and the lengths in a bar add up to 4. A
// length holds until the next one, even across a bar line: the second bar starts with three notes
// of .5 from the first, then 1 and 1.5.
const Song Tracks::beach = {
	.name = "beach",
	.bpm = 100,
	.key = "F major",
	.mood = "Low tide, shoes in hand: the tune ambles along the water, stoops for a shell, ambles on.",
	.swing = 0.12,
	.form = "A A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "marimba", .vol = 0.85f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.55f, .mel = true},
			{.name = "gtr", .inst = "guitar", .vol = 0.32f, .style = "offbeat", .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "calypso", .center = 41},
			{.name = "drums", .vol = 0.45f},
		},
	.grooves =
		{
			{"island", {{"kick", "X.....o.X.....x.;X.....o.X...o.x."}, {"shaker", "x.oox.oox.oox.oo"},
						   {"block", "x..o..x...o.x..."}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "F | C7 | C7 | F | F7/A | Bb | C7 | F",
				.lines = {{"lead", "A5:.5 r A5? G5 r G5? F5 r | "
								   "E5 F5? G5? E5:1 r:1.5 | "
								   "Bb5:.5 r Bb5? G5 r G5? E5 r | "
								   "D5 E5? G5? F5:1 r:1.5 | "
								   "A5:.5 r A5? C6 r C6? A5 r | "
								   "Bb5 C6? D6? Bb5:1 r:1.5 | "
								   "Bb5:.5 A5? G5? E5:1 D5:.5? C5? E5? | "
								   "F5:1.5 r:2.5"}},
				.groove = "island"},
			{.name = "A2", .base = "A", .lines = {{"flute", "@lead"}}},
			{.name = "B",
				.chords = "Bb | G7/B | F/C | D7 | Gm7 | C7 | F | C7sus4",
				.lines = {{"flute", "D6:2.5 C6:.5? Bb5? A5? | B5:1.5? D6? r:1 | "
									"C6:2.5 Bb5:.5? A5? G5? | F#5:1.5? A5? r:1 | "
									"D6:1.5 C6? Bb5:1? | r:.5 C6? D6? E6:1 D6:.5? C6? Bb5? | "
									"A5:1.5 G5? F5:1? | G5:2? r"}},
				.groove = "island"},
		},
};
