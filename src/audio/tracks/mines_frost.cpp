/*
 * Sets ringing bell chords in A against a slow flute in B, in 3/4 time. Harp, pad and bass follow
 * the chords beneath them, and the groove "ice" stays thin in both sections. The bars of the tune
 * line up with those of the chords.
 */
#include "audio/tracks/tracks.h"

// Notes joined by "+" share one length: "E5+B5:1! G5+C6+E6:1.5! r:.5" is 1 + 1.5 + .5 = 3 beats,
// however many notes sound. In the first five bars of B no new flute note falls on the first beat,
// which leaves it to the bass.
const Song Tracks::mines_frost = {
	.name = "mines_frost",
	.bpm = 84,
	.meter = "3/4",
	.key = "E minor",
	.mood = "Breath hangs in the air, the walls ring when touched: crystals light up one by one, and a draught sighs "
			"behind them.",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "bell", .vol = 0.5f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.48f, .mel = true},
			{.name = "harp", .inst = "harp", .vol = 0.28f, .style = "arp3", .center = 64},
			{.name = "pad", .inst = "pad", .vol = 0.28f, .style = "pad", .center = 60, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.35f, .style = "waltzb", .center = 40},
			{.name = "drums", .vol = 0.3f},
		},
	.grooves =
		{
			{"ice", {{"kick", "X.....;......"}, {"shaker", "..x..x;....X.;..x..x;.x..Xx"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Emadd9 | Cmaj7#11 | Gmaj7/D | Bm7 | Am9 | Fmaj7 | Emadd9 | Em",
				.lines = {{"lead", "E5+B5:2.5! r:.5 | "
								   "E5+B5:1! G5+C6+E6:1.5! r:.5 | "
								   "G5+B5:.5! E6! B5+D6+F#6:2! | "
								   "F#5+B5:.5! E6! F#6! B5+D6+A6:1.5! | "
								   "A5+C6+G6:1.5! F#6:.5! E6:1! | "
								   "A5+C6+E6:1.5! D6:.5! C6:1! | "
								   "G5+B5:.5! E6! G5+B5+F#6:2! | "
								   "E5+G5+E6:2! r:1"}},
				.groove = "ice"},
			{.name = "B",
				.chords = "Cmaj9 | D/C | Cmaj9 | Cm6 | Em/B | A7 | Am9 | B7sus4",
				.lines = {{"flute", "r:1 B5:2 | "
									"-:.5 A5:1.5 F#5:1? | "
									"r:1 G5:2 | "
									"-:.5 Eb5:2 D5:.5? | "
									"r:1 E5? G5 | "
									"B5:1.5 A5 | "
									"C6:1.5 B5:.5? G5:1? | "
									"F#5:2? r:1"}},
				.groove = "ice"},
		},
};
