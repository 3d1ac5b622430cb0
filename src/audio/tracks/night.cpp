#include "audio/tracks/tracks.h"

const Song Tracks::night = {
	.name = "night",
	.bpm = 88,
	.key = "D-flat major",
	.mood = "",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "piano", .vol = 0.75f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.5f, .mel = true},
			{.name = "keys", .inst = "epiano", .vol = 0.26f, .style = "half", .center = 60},
			{.name = "stars", .inst = "bell", .vol = 0.16f, .style = "rain", .center = 84, .density = 18},
			{.name = "pad", .inst = "pad", .vol = 0.24f, .style = "pad", .center = 64, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.42f, .style = "root", .center = 37},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}},
			{.name = "B", .chords = "", .lines = {{"flute", ""}}},
		},
};
