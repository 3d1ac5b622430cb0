/*
 * Gives the chip the tune in A and the marimba in B, over a sparse bass, a pad, quiet bell drips
 * and the groove "cave". Chords and tune run side by side, bar by bar, so a bar added to one has
 * to be added to the other. The form plays the pair of sections twice, 32 bars in all.
 */
#include "audio/tracks/tracks.h"

// A "%" keeps the place of a bar in the chord row, so B still counts eight bars with two of them.
// The bass spells out its rhythm in eight characters for four beats, half a beat each. A keeps the
// B natural of the dorian mode in G/B, G and Em7. B turns to Bbmaj7 instead, and its last chord,
// A7b9, leads back to Dm7.
const Song Tracks::mines_earth = {
	.name = "mines_earth",
	.bpm = 90,
	.key = "D dorian",
	.mood =
		"First floors, lantern up: water drips on clay, something small scuttles off, a whistle keeps up its courage.",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "chip", .vol = 0.5f, .mel = true, .echo = {0.75, 0.35, 2}},
			{.name = "mar", .inst = "marimba", .vol = 0.6f, .mel = true},
			{.name = "bass", .inst = "tri", .vol = 0.55f, .style = "r--r--f-", .center = 45},
			{.name = "pad", .inst = "pad", .vol = 0.26f, .style = "pad", .center = 57, .notes = 3},
			{.name = "drips", .inst = "bell", .vol = 0.14f, .style = "rain", .center = 84, .density = 16},
			{.name = "drums", .vol = 0.4f},
		},
	.grooves =
		{
			{"cave", {{"kick", "X.....o...x.....;X.....o...x..o.."},
						 {"block", "....x..........o;..o.........x.x.;....x..........o;..x..x....o.x.x."}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Dm7 | G/B | Dm7 | C | F6 | G | Em7 | Dm",
				.lines = {{"lead", "D5:.75! E5:.25! A4+F5:1! D5:.5! r:1.5 | "
								   "r:1 D5:.75! E5:.25! D5:.5! G4+B4:1.5! | "
								   "D5:.75! E5:.25! F5:.5! G5! D5+A5:1.5! r:.5 | "
								   "r:1 G5:.75! F5:.25! E5:.5! G4+C5:1.5! | "
								   "G5:.75! A5:.25! F5+C6:1.5! A5:.5! r:1 | "
								   "r:1 B5:.75! A5:.25! G5:.5! B4+D5:1.5! | "
								   "G5:.75! A5:.25! G5+B5:1! G5:.5! E5! r:1 | "
								   "r:.5 F5! E5! C5! A4+D5:1.5! r:.5"}},
				.groove = "cave"},
			{.name = "B",
				.chords = "Bbmaj7 | % | Am7 | % | Gm7 | C7 | Gm6 | A7b9",
				.lines = {{"mar", "F5:.5 F5:.25? G5? A5:.5! r F5:1 r | F5:.5 E5? D5 C5? D5:1.5 r:.5 | "
								  "E5:.5 E5:.25? F5? G5:.5! r E5:1 r | E5:.5 D5? C5 B4? C5:1.5 r:.5 | "
								  "D5:.5 D5:.25? F5? G5:.5 A5 Bb5:1! G5:.5 F5? | "
								  "E5:.5 G5 Bb5:.25? C6? Bb5? C6? D6:1! C6:.5 r | "
								  "Bb5:.5! A5:.25? G5? E5:1 D5? r | C#5:.5? D5? E5 G5 E5:1 r"}},
				.groove = "cave"},
		},
};
