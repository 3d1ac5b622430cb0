/*
 * Leaves the tune to the chip in both sections, with pulsing bass, short organ chords and the
 * groove "lava" pushing beneath. A hammers on one chord of two notes, B holds longer ones. As one
 * part has the tune throughout, the contrast comes from rhythm and chords.
 */
#include "audio/tracks/tracks.h"

// Lengths carry over the bar line too. The fifth bar of B opens "F5+Ab5! F5+Ab5!" with no length
// and takes the 1.5 left by the bar before, so it counts 1.5 + 1.5 + 1 = 4. Changing the end of
// the fourth bar would upset the fifth unless a length is written there.
const Song Tracks::mines_lava = {
	.name = "mines_lava",
	.bpm = 126,
	.key = "C minor",
	.mood = "Red light and hammering heat: the rock has a pulse, and the tune marches over it with clenched teeth.",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "chip", .vol = 0.5f, .mel = true},
			{.name = "bass", .inst = "bass", .vol = 0.55f, .style = "pulse8", .center = 36, .gate = 0.7},
			{.name = "org", .inst = "organ", .vol = 0.22f, .style = "stab", .center = 60, .notes = 3, .gate = 0.6},
			{.name = "drums", .vol = 0.5f},
		},
	.grooves =
		{
			{"lava", {{"kick", "X..x..X...x.X..."}, {"snare", "....X.......X...;....X.......X..o"},
						 {"hat", "o.x.o.x.o.x.o.xx"},
						 {"tom", "..............x.;..............x.;..............x.;........x.x.xxXX"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Cm | % | Ab | Bb | Fm | Cm/Eb | Db | G7",
				.lines = {{"lead", "G4+C5:1.5! G4+C5! G4+C5:1! | "
								   "-:.5 Eb5:1! D5:.5 C5:1! Bb4:.5 D5 | "
								   "Ab4+Eb5:1.5! Ab4+Eb5! Ab4+Eb5:1! | "
								   "-:.5 F5:1! Eb5:.5 D5:1! F5:.5 G5 | "
								   "F5+Ab5:1! G5:.5 Ab5 F5+C6:1.5! Ab5:.5 | "
								   "F5:1! Eb5:.5 C5 G4+Eb5:1! r | "
								   "Ab4+F5:1.5! Ab4+F5! F5+Ab5:1! | "
								   "-:.5 G5! F5 D5 G4+B4:1! r"}},
				.groove = "lava"},
			{.name = "B",
				.chords = "Eb | Bb/D | Db | Ab/C | Fm | D7/F# | G7 | Cm",
				.lines = {{"lead", "G5+Bb5:2.5! G5:.5? Ab5 Bb5 | "
								   "F5+Bb5:1! D5+F5:1.5 r | "
								   "F5+Ab5:2.5! F5:.5? G5 Ab5 | "
								   "Eb5+Ab5:1! C5+Eb5:1.5 r | "
								   "F5+Ab5! F5+Ab5! F5+Ab5:1! | "
								   "-:.5 A5:1! Bb5:.5 F#5+A5:1! F#5:.5 A5 | "
								   "G5+B5:1.5! F5:.5 D5:1! B4 | "
								   "G4+C5:1.5! G4+C5:1! r:1.5"}},
				.groove = "lava"},
		},
};
