#include "audio/tracks/tracks.h"

const Song Tracks::mines_frost = {
	.name = "mines_frost",
	.bpm = 84,
	.meter = "3/4",
	.key = "E minor",
	.mood = "",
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
			{"ice", {{"kick", "......"}, {"shaker", "......"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "ice"},
			{.name = "B", .chords = "", .lines = {{"flute", ""}}, .groove = "ice"},
		},
};
