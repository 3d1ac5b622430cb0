#include "audio/tracks/tracks.h"

const Song Tracks::spooky = {
	.name = "spooky",
	.bpm = 112,
	.meter = "3/4",
	.key = "A minor",
	.mood = "",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "bell", .vol = 0.5f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.48f, .mel = true, .echo = {1.0, 0.3, 1}},
			{.name = "pizz", .inst = "guitar", .vol = 0.34f, .style = "waltz", .center = 57, .notes = 3, .gate = 0.5},
			{.name = "org", .inst = "organ", .vol = 0.18f, .style = "pad", .center = 57, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.5f, .style = "waltzb", .center = 40, .gate = 0.6},
			{.name = "drums", .vol = 0.38f},
		},
	.grooves =
		{
			{"spook", {{"tom", "......"}, {"block", "......"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "spook"},
			{.name = "B", .chords = "", .lines = {{"flute", ""}}, .groove = "spook"},
		},
};
