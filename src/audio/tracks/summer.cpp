/*
 * Skips along on a marimba tune in A and hands over to the flute in B, with strummed guitar and a
 * calypso bass. A2 is A with the pad added, so it needs nothing but a base and a style. A change
 * to A is therefore heard three times in the form A A2 B A2.
 */
#include "audio/tracks/tracks.h"

// The tune of A jumps the bar line: the first bar ends with C#6 for half a beat and the second
// opens with "-:.5", so the next note comes off the beat. In the sixth bar of B the flute moves
// from C#6 to C6, since Dm7 G7 has C natural.
const Song Tracks::summer = {
	.name = "summer",
	.bpm = 100,
	.key = "A major",
	.mood = "Noon in the high field, bees and hot dust: the tune skips from shade to shade, then watches clouds.",
	.swing = 0.15,
	.form = "A A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "marimba", .vol = 0.85f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.62f, .mel = true},
			{.name = "gtr", .inst = "guitar", .vol = 0.3f, .style = "strum", .center = 62},
			{.name = "pad", .inst = "pad", .vol = 0.22f, .center = 64, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "calypso", .center = 40},
			{.name = "drums", .vol = 0.45f},
		},
	.grooves =
		{
			{"sun", {{"kick", "X.......X..o....;X.......X..o....;X.......X..o....;X.....o.X..o..o."},
						{"shaker", "o.xo.oxoo.xo.oxo"}, {"block", "......o..x......;......o..x..x.o."}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "A | Bm7 | C#m7 | D | A/E | F#m7 | Bm7 E7 | A",
				.lines = {{"lead", "C#5+A5:1.5 E5:.5? F#5? A5:1 C#6:.5! | "
								   "-:.5 B5:1 A5:.5? F#5:1? r | "
								   "B4+G#5:1.5 E5:.5? F#5? G#5:1 B5:.5! | "
								   "-:.5 A5:1 F#5:.5? D5:1.5? C#5:.5? | "
								   "E5:.5 E5+C#6:1.5 B5:.5? A5? B5:1 | "
								   "C#5+A5:1.5 F#5:.5? C#5:1? r | "
								   "D5:.5 F#5 A5:1! G#5:.5 F#5 E5 D5 | "
								   "C#5:.5 A4:1.5 r:1 E5:.5? G#5?"}},
				.groove = "sun"},
			{.name = "A2", .base = "A", .styles = {{"pad", "pad"}}},
			{.name = "B",
				.chords = "Dmaj7 | C#m7 | Bm7 | E7 | Dmaj7 | Dm7 G7 | A/E | E7",
				.lines = {{"flute", "r:.5 A5? B5? A5? F#5:2? | r:.5 G#5? A5? G#5? E5:2? | "
									"r:.5 F#5? A5? B5? D6:1.5 C#6:.5? | B5:2.5? r:1.5 | "
									"r:.5 A5? B5? A5? C#6:2 | C6:1.5 A5:.5? F5:1? G5? | "
									"F#5:1? E5:.5? A5? C#6:1 B5? | B5:1? G#5:2? r:1"}},
				.styles = {{"pad", "pad"}},
				.groove = "sun"},
		},
};
