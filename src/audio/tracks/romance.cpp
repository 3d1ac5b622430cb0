#include "audio/tracks/tracks.h"

const Song Tracks::romance = {
	.name = "romance",
	.bpm = 72,
	.meter = "3/4",
	.key = "E-flat major",
	.mood = "",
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
			{.name = "A", .chords = "", .lines = {{"lead", ""}}},
			{.name = "B", .chords = "", .lines = {{"str", ""}}},
			{.name = "A2", .base = "A", .lines = {{"str2", "@lead"}}},
		},
};
