#include "audio/tracks/tracks.h"

const Song Tracks::jelly = {
	.name = "jelly",
	.bpm = 84,
	.meter = "6/8",
	.unit = 0.5,
	.key = "E major (lydian colour)",
	.mood = "",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "bell", .vol = 0.48f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.48f, .mel = true},
			{.name = "harp", .inst = "harp", .vol = 0.24f, .style = "012345654321", .center = 64, .len = 2.0},
			{.name = "pad", .inst = "pad", .vol = 0.3f, .style = "pad", .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.34f, .style = "jigb", .center = 40},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}},
			{.name = "B", .chords = "", .lines = {{"flute", ""}}},
		},
};
