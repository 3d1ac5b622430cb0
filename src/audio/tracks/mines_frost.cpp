#include "audio/tracks/tracks.h"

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
				.chords = "Emadd9 | Cmaj7#11 | Gmaj7/D | Bm7 | Cmaj7#11 | Am9 | Fmaj7 | Em",
				.lines = {{"lead", "E6:.5! F#6! G5+B5:1.5! r:.5 | E6:.5! F#6! B5+G6:1.5! r:.5 | "
								   "B5+F#6:1! E6:.5! D6 G5+B5:1! | F#5+A5:2! r:1 | "
								   "E6:.5! F#6! E5+B5:1.5! r:.5 | E6:.5! G6! C6+A6:1.5! r:.5 | "
								   "C6+G6:1! F6:.5! E6 A5+C6:1! | E5+B5:2.5! r:.5"}},
				.groove = "ice"},
			{.name = "B",
				.chords = "Cmaj9 | D/C | Cmaj9 | Cm6 | Em/B | A7 | Am9 | B7sus4",
				.lines = {{"flute", "D5:1? G5:1.5 E5:.5? | F#5:2? r:1 | "
									"G5:1? B5:1.5 A5:.5? | G5:1? Eb5:1.5 D5:.5? | "
									"E5:2 F#5:.5? G5? | B5:1 A5:1.5? G5:.5? | "
									"C6:1 B5? G5? | F#5:2? r:1"}},
				.groove = "ice"},
		},
};
