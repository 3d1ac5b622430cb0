/*
 * Describes a fast song in which two melody parts take turns: the lead has the lines of A, the
 * strings those of B, over one groove that both sections name.
 */
#include "audio/tracks/tracks.h"

// Notes joined by + share one length, so F5+A5:1.5 fills 1.5 beats, not 3. With it the first bar
// is 4 * .5 + 1.5 + .5 = 4. The signs ! add no time. Keep eight bars of melody to the eight chords
// when changing either.
const Song Tracks::danger = {
	.name = "danger",
	.bpm = 138,
	.key = "D minor",
	.mood = "Something is wrong at the bridge: doors slam, somebody runs for help and does not look back.",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "chip", .vol = 0.45f, .mel = true},
			{.name = "str", .inst = "strings", .vol = 0.42f, .mel = true},
			{.name = "bass", .inst = "bass", .vol = 0.55f, .style = "pulse8", .center = 38, .gate = 0.7},
			{.name = "drums", .vol = 0.5f},
		},
	.grooves =
		{
			{"alarm", {{"kick", "X...X...X...X..."}, {"tom", "...x..x....x..x.;...x..x...x.x.xX"},
						  {"hat", "..x...x...x...xx"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Dm | A7/C# | Fm | C7/E | Gm | Dm/A | Bb | A7",
				.lines = {{"lead", "D5:.5! F5 E5! D5 F5+A5:1.5! r:.5 | G5:.5! F5 E5! C#5 C#5+E5:1! r | "
								   "F5:.5! Ab5 G5! F5 Ab5+C6:1.5! r:.5 | Bb5:.5! Ab5 G5! E5 E5+G5:1! r | "
								   "D6:.5! C6 Bb5! G5 C6:1! Bb5 | A5:.5! Bb5 A5! F5 G5:1! D5 | "
								   "D5+F5:.5! r D5+F5! r F5+Bb5:1! A5:.5 G5 | E5+A5:1! G5:.5 E5 C#5:1 r"}},
				.groove = "alarm"},
			{.name = "B",
				.chords = "Gm | Eb | Cm | D7 | Gm/Bb | Bdim7 | Dm/A | A7",
				.lines = {{"str", "Bb4+D5:2 C5:1 Bb4 | G4+Bb4:1.5 G4+Eb5:1.5 r:1 | "
								  "C5+Eb5:2.5 D5:.5 C5:1 | C5+F#5:1.5! A4+D5:1.5 r:1 | "
								  "D5+G5:2.5 A5:.5 Bb5:1 | F5+Ab5:1.5! D5+F5:1.5 r:1 | "
								  "D5+F5:1.5 E5:.5 F5:1 A5 | C#5+G5:1.5! E5:.5 C#5:1 r"}},
				.groove = "alarm"},
		},
};
