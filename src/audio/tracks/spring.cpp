/*
 * Grows a flute tune by layers over picked guitar and bass. A is light, A2 repeats it with a
 * marimba counter-melody and busier drums, and B brings new chords and the string pad. A2 builds
 * on A through its base, so a change to the chords or tune of A reaches A2 as well and has to suit
 * the marimba there.
 */
#include "audio/tracks/tracks.h"

// "pad" has no style of its own and gets one from the styles of B, so it stays out of A and A2.
// The marimba rests on the first beat in the first six bars of A2, "r:1 G4:.5 B4 D5:1 B4" for 4
// beats, which leaves room for the flute. Its lowest note is G4, just inside the range that
// tracks.h advises.
const Song Tracks::spring = {
	.name = "spring",
	.bpm = 108,
	.key = "G major",
	.mood = "First warm morning: wet grass, birds quarrelling in the hedge, everything about to begin.",
	.form = "A A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "flute", .vol = 0.8f, .mel = true},
			{.name = "counter", .inst = "marimba", .vol = 0.5f, .mel = true},
			{.name = "gtr", .inst = "guitar", .vol = 0.42f, .style = "travis", .center = 60},
			{.name = "pad", .inst = "strings", .vol = 0.16f, .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "root5", .center = 40},
			{.name = "drums", .vol = 0.45f},
		},
	.grooves =
		{
			{"light", {{"kick", "X.......o......."}, {"shaker", "o.x.o.x.o.x.o.x."}}},
			{"hop", {{"kick", "X.....o.X......."},
						{"brush", "....x.......x..o;....x.......x...;....x.......x..o;....x..o..o.x.ox"},
						{"shaker", "o.x.o.x.o.x.o.xo"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "G | C/G | G | D/F# | Em7 | C | Am7 D7 | G",
				.lines = {{"lead", "B5:.5? G5? D6:1.5 C6:.5? B5:1? | "
								   "C6:.5? A5? E5:1? G5:2? | "
								   "r:.5 A5? B5? C6? D6:1? B5? | "
								   "B5:.5? A5:1.5? r:1 F#5:.5? A5? | "
								   "B5:.5? G5? D6:1.5? C6:.5? B5:1? | "
								   "C6:.5? D6? E6:1.5 D6:.5? C6:1? | "
								   "A5:1? B5:.5? C6? A5:1? F#5? | "
								   "G5:2.5? r:1.5"}},
				.groove = "light"},
			{.name = "A2",
				.base = "A",
				.lines = {{"counter", "r:1 G4:.5 B4 D5:1 B4 | r:1 G4:.5 C5 E5:1 C5:.5 E5 | "
									  "r:1 G4:.5 B4 D5:1 B4 | r:1.5 A4:.5 D5 F#5 D5:1 | "
									  "r:1 G4:.5 B4 E5:1 B4 | r:1 G4:.5 C5 E5:1 C5 | "
									  "E5:1 C5 A4 C5 | B4:1 D5:.5 B4 G4:1 r"}},
				.groove = "hop"},
			{.name = "B",
				.chords = "Em7 | Bm7 | C | G/B | Am7 | E7/G# | Am7 | D7",
				.lines = {{"lead", "E5:2? G5:1.5? F#5:.5? | "
								   "E5:1? D5:2? r:1 | "
								   "C5:1? D5? E5:2 | "
								   "D5:2.5? r:1.5 | "
								   "r:.5 C5? D5? E5? G5:1.5 E5:.5? | "
								   "G#5:1.5 F#5:.5? E5:2? | "
								   "C5:.5? E5? A5:1.5? G5:.5? E5:1? | "
								   "F#5:1? G5:.5? A5? C6:1? r"}},
				.styles = {{"pad", "pad"}},
				.groove = "hop"},
		},
};
