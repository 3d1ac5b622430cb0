/*
 * Lays out one song in 3/4 as constant data, in which three written sections fill a form of four
 * because B is named twice. The melody changes hands: the bell has it in A, the strings in B, and
 * in A2 the flute's line points to the lead with "@lead".
 */
#include "audio/tracks/tracks.h"

// Melody bars add up to 3 here, to fit the meter: "F6:1! D6:.5 C6 D6:1!" is 1 + .5 + .5 + 1, where
// C6 keeps the length before it.
const Song Tracks::winter = {
	.name = "winter",
	.bpm = 78,
	.meter = "3/4",
	.key = "B-flat major",
	.mood = "Snow past a lit window: a music box someone wound up long ago, and the warm room behind it.",
	.form = "A B A2 B",
	.parts =
		{
			{.name = "lead", .inst = "bell", .vol = 0.55f, .mel = true},
			{.name = "str", .inst = "strings", .vol = 0.5f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.45f, .oct = -1},
			{.name = "keys", .inst = "piano", .vol = 0.26f, .style = "arp3", .center = 62, .len = 1.6},
			{.name = "pad", .inst = "pad", .vol = 0.28f, .style = "pad", .center = 60, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.4f, .style = "waltzb", .center = 38},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Bbadd9 | Cm7 | Ebmaj7 | Gm7 | Gm7/C | Ebm6 | Bbadd9 | Bb",
				.lines = {{"lead", "F6:1! D6:.5 C6 D6:1! | Bb5:2! r:1 | "
								   "F6:1! D6:.5 C6 Bb5:1! | G5:2! r:1 | "
								   "G5:1 Bb5:.5 C6 D6:1! | Eb6:1! C6:.5 Bb5 C6:1 | "
								   "D6:1! C6:.5 Bb5 F5:1 | G5:1 Bb5:1.5! r:.5"}}},
			{.name = "B",
				.chords = "Gm7 | Dm7 | Ebmaj7 | Bb | Cm7 | Gm | Gbmaj7 | F7",
				.lines = {{"str", "D5+Bb4:2 C5+A4:.5? Bb4+G4? | "
								  "A4+F4:1.5 C5+A4:.5? F4+D4:1? | "
								  "G4+Eb4:1.5 Bb4+G4:.5? D5+Bb4:1 | "
								  "F5+D5:2 r:1 | "
								  "Eb5+C5:2 D5+Bb4:.5? C5+G4? | "
								  "Bb4+G4:1.5 D5+Bb4:.5? G4+D4:1? | "
								  "F5+Db5:1! Db5+Bb4:.5 C5+Ab4? Db5+Bb4:1 | "
								  "C5+A4:2 r:1"}}},
			{.name = "A2", .base = "A", .lines = {{"flute", "@lead"}}},
		},
};
