#include "audio/tracks/tracks.h"

const Song Tracks::danger = {
	.name = "danger",
	.bpm = 138,
	.key = "D minor",
	.mood = "",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "chip", .vol = 0.45f, .mel = true},
			{.name = "str", .inst = "strings", .vol = 0.42f, .mel = true},
			{.name = "bass", .inst = "bass", .vol = 0.55f, .style = "pulse8", .center = 38, .gate = 0.7},
			{.name = "drums", .vol = 0.5f},
		},
	.grooves =
		{
			{"alarm", {{"kick", "................"}, {"tom", "................"}, {"hat", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "alarm"},
			{.name = "B", .chords = "", .lines = {{"str", ""}}, .groove = "alarm"},
		},
};
