#include "audio/tracks/tracks.h"

const Song Tracks::rain = {
	.name = "rain",
	.bpm = 88,
	.key = "E-flat major",
	.mood = "",
	.swing = 0.18,
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "piano", .vol = 0.72f, .mel = true},
			{.name = "str", .inst = "strings", .vol = 0.45f, .mel = true},
			{.name = "keys", .inst = "epiano", .vol = 0.3f, .style = "half", .center = 60},
			{.name = "drops", .inst = "bell", .vol = 0.15f, .style = "rain", .center = 84, .density = 28},
			{.name = "bass", .inst = "bass", .vol = 0.5f, .style = "root5", .center = 39},
			{.name = "drums", .vol = 0.38f},
		},
	.grooves =
		{
			{"lofi", {{"kick", "................"}, {"brush", "................"}, {"hat", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "lofi"},
			{.name = "B", .chords = "", .lines = {{"str", ""}}, .groove = "lofi"},
		},
};
