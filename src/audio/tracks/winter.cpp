#include "audio/tracks/tracks.h"

const Song Tracks::winter = {
	.name = "winter",
	.bpm = 78,
	.meter = "3/4",
	.key = "B-flat major",
	.mood = "",
	.form = "A B A2 B",
	.parts =
		{
			{.name = "lead", .inst = "bell", .vol = 0.55f, .mel = true},
			{.name = "str", .inst = "strings", .vol = 0.5f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.45f, .oct = -1},
			{.name = "keys", .inst = "piano", .vol = 0.26f, .style = "arp3", .center = 62, .len = 1.6},
			{.name = "pad", .inst = "pad", .vol = 0.28f, .style = "pad", .center = 60, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.4f, .style = "waltzb", .center = 38},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}},
			{.name = "B", .chords = "", .lines = {{"str", ""}}},
			{.name = "A2", .base = "A", .lines = {{"flute", "@lead"}}},
		},
};
