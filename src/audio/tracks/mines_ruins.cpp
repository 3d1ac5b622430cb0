#include "audio/tracks/tracks.h"

const Song Tracks::mines_ruins = {
	.name = "mines_ruins",
	.bpm = 92,
	.key = "D minor",
	.mood = "",
	.form = "A B A B",
	.parts =
		{
			{.name = "flute", .inst = "flute", .vol = 0.52f, .mel = true, .echo = {1.0, 0.3, 1}},
			{.name = "str", .inst = "strings", .vol = 0.42f, .mel = true},
			{.name = "harp", .inst = "harp", .vol = 0.24f, .style = "arp", .center = 62},
			{.name = "pad", .inst = "pad", .vol = 0.22f, .style = "pad", .center = 57, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.4f, .style = "halves", .center = 38},
			{.name = "drips", .inst = "bell", .vol = 0.1f, .style = "rain", .center = 81, .density = 10},
			{.name = "drums", .vol = 0.26f},
		},
	.grooves =
		{
			{"hall", {{"tom", "................"}, {"shaker", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"flute", ""}}, .groove = "hall"},
			{.name = "B", .chords = "", .lines = {{"str", ""}}, .groove = "hall"},
		},
};
