#include "audio/tracks/tracks.h"

const Song Tracks::mines_lava = {
	.name = "mines_lava",
	.bpm = 126,
	.key = "C minor",
	.mood = "",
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
			{"lava", {{"kick", "................"}, {"snare", "................"}, {"hat", "................"},
						 {"tom", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "lava"},
			{.name = "B", .chords = "", .lines = {{"lead", ""}}, .groove = "lava"},
		},
};
