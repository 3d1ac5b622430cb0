/*
 * Hands a stately tune from the flute in A to the strings in B. Harp, pad and a bass in "halves"
 * keep the pace, with faint bell drips above and a tom pattern of four bars below. The form goes
 * through both sections twice.
 */
#include "audio/tracks/tracks.h"

// "D5" means two things here: in the chords it is D and A without a third, in a line it is the
// note D of octave 5. In the first bar of A the flute's F5 supplies the minor third that the chord
// leaves open. The C# that ends B over A7 leads back to D.
const Song Tracks::mines_ruins = {
	.name = "mines_ruins",
	.bpm = 92,
	.key = "D minor",
	.mood = "Fallen pillars, a mosaic under the dust: they danced here once, and the hall half remembers the steps.",
	.form = "A B A B",
	.parts =
		{
			{.name = "flute", .inst = "flute", .vol = 0.52f, .mel = true, .echo = {1.0, 0.3, 1}},
			{.name = "str", .inst = "strings", .vol = 0.42f, .mel = true},
			{.name = "harp", .inst = "harp", .vol = 0.24f, .style = "arp", .center = 62},
			{.name = "pad", .inst = "pad", .vol = 0.22f, .style = "pad", .center = 57, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.4f, .style = "halves", .center = 38},
			{.name = "drips", .inst = "bell", .vol = 0.1f, .style = "rain", .center = 81, .density = 10},
			{.name = "drums", .vol = 0.26f},
		},
	.grooves =
		{
			{"hall", {{"tom", "X.......x...x...;X.......x.......;X.......x...x...;X.......x.x.x.xx"},
						 {"shaker", "....x.......x.x."}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "D5 | Am | Bbmaj7 | F | Gm | A | D5 | Dm",
				.lines = {{"flute", "A5:2? F5:1? G5? | A5:1.5? G5:.5? E5:1? r | "
									"D6:2 A5:1? Bb5? | C6:1.5? Bb5:.5? A5:1? r | "
									"Bb5:1? D6:1.5 C6:.5? Bb5:1? | A5:1? B5:.5? C#6? E6:2 | "
									"A5:2? F5:1? r | r:1 E5:.5? F5? D5:2?"}},
				.groove = "hall"},
			{.name = "B",
				.chords = "F | Eb | Bb6 | F/A | Gm | Eb | Dm/A | A7",
				.lines = {{"str", "C5:2.5! Bb4:.5 C5:1 | "
								  "Bb4:2! G4:1 r | "
								  "D5:2.5! C5:.5 D5:1 | "
								  "C5:2! A4:1 r | "
								  "Bb4:1! D5! G5:2! | "
								  "F5:1! Eb5! Bb4:2! | "
								  "A4:1! D5! F5:2! | "
								  "E5:1.5! D5:.5 C#5:1! r"}},
				.groove = "hall"},
		},
};
