/*
 * Lets piano and strings answer each other in 3/4, with harp, pad and bass but no drums. The form
 * is A B A2 B, so the piano's section comes back changed while B returns as it was. A2 takes its
 * music from A and adds a second string part.
 */
#include "audio/tracks/tracks.h"

// "str2" has no style and no line but "@lead" in A2, where it copies the piano an octave lower:
// the first note, Eb4, becomes Eb3. The copy goes by name, so renaming "lead" means changing
// "@lead" as well.
const Song Tracks::romance = {
	.name = "romance",
	.bpm = 72,
	.meter = "3/4",
	.key = "E-flat major",
	.mood = "Two people on a bridge at evening, neither quite saying it: it leans in, draws back, leans further.",
	.form = "A B A2 B",
	.parts =
		{
			{.name = "lead", .inst = "piano", .vol = 0.8f, .mel = true},
			{.name = "str", .inst = "strings", .vol = 0.52f, .mel = true},
			{.name = "str2", .inst = "strings", .vol = 0.3f, .oct = -1},
			{.name = "harp", .inst = "harp", .vol = 0.28f, .style = "arp3", .center = 60},
			{.name = "pad", .inst = "pad", .vol = 0.18f, .style = "pad", .center = 60, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.42f, .style = "waltzb", .center = 39},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Eb | Gm7 | Cm7 | Eb7 | Abmaj7 | D7 | Eb/Bb | Bb7",
				.lines = {{"lead", "Eb4:1 C5:1.5! Bb4:.5 | Bb4:.5 A4 Bb4:1 r | "
								   "G4:1 F5! Eb5 | Db5:.5 C5 Db5:1 r | "
								   "C5:1 Ab5! G5 | F#5:1 D5:.5 C5 A4:1 | "
								   "Bb4:1 G5! F5 | F5:.5 Eb5 D5:1? r"}}},
			{.name = "B",
				.chords = "Abmaj7 | G7 | Cm | Bb7 | Eb/G | Bb7 | Eb | %",
				.lines = {{"str", "C5+Eb4:1? Eb5+G4:2 | D5+F4:1? F5+B4:2 | "
								  "Eb5+G4:1 G5+C5:1.5 F5+D5:.5? | F5+Bb4:1 Ab5+D5:2 | "
								  "Bb5+G5:2! Ab5+F5:.5 G5+Eb5 | D5+Bb4:1 Ab5+D5:1.5 F5+D5:.5 | "
								  "G5+Bb4:2 F5+Bb4:1? | F5+Bb4:.5? Eb5+G4:1.5? r:1"}}},
			{.name = "A2", .base = "A", .lines = {{"str2", "@lead"}}},
		},
};
