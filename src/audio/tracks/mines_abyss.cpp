#include "audio/tracks/tracks.h"

const Song Tracks::mines_abyss = {
	.name = "mines_abyss",
	.bpm = 70,
	.meter = "3/4",
	.key = "C minor",
	.mood = "Below everything the lantern finds no walls: one's own heartbeat, and far off a bell that nobody rings.",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "bell", .vol = 0.45f, .mel = true, .echo = {0.75, 0.4, 2}},
			{.name = "str", .inst = "strings", .vol = 0.4f, .mel = true},
			{.name = "pad", .inst = "pad", .vol = 0.3f, .style = "pad", .center = 55, .notes = 3},
			{.name = "bass", .inst = "tri", .vol = 0.45f, .style = "drone", .center = 36},
			{.name = "drums", .vol = 0.34f},
		},
	.grooves =
		{
			{"heart", {{"kick", "Xx...."}, {"tom", "......;....o."}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Cm | Fm/C | Gm/Bb | Ab | Cm | Ddim | Fm | G7",
				.lines = {{"lead", "G5:1? C6:2! | C6:.5? D6? Eb6:1! r | "
								   "D6:1 G5:2? | Ab5:2? r:1 | "
								   "G5:1? C6:2! | D6:.5? Eb6? F6:1! Eb6:.5? D6? | "
								   "Eb6:1 C6:1.5? Ab5:.5? | G5:2? r:1"}},
				.groove = "heart"},
			{.name = "B",
				.chords = "Fm | Ebm | Db | Ab/Eb | Ab/C | Abm/Cb | Eb/Bb | G7/B",
				.lines = {{"str", "C5:2 Ab4:.5? Bb4? | Bb4:2? Gb4:.5? Ab4? | "
								  "Ab4:2? F4:.5? Gb4? | Eb4:2? r:1 | "
								  "Eb4:1? Ab4? C5 | Eb5:1.5! Db5:.5? Cb5:1? | "
								  "Bb4:1.5? Ab4:.5? G4:1? | F4:1? D4? r"}},
				.groove = "heart"},
		},
};
