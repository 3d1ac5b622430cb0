#include "audio/tracks/tracks.h"

const Song Tracks::town = {
	.name = "town",
	.bpm = 112,
	.key = "C major",
	.mood = "",
	.form = "A A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "accordion", .vol = 0.75f, .mel = true},
			{.name = "glock", .inst = "bell", .vol = 0.3f, .oct = 1},
			{.name = "keys", .inst = "piano", .vol = 0.32f, .style = "oompah", .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "root5", .center = 40},
			{.name = "drums", .vol = 0.42f},
		},
	.grooves =
		{
			{"stroll", {{"kick", "................"}, {"snare", "................"}, {"shaker", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "stroll"},
			{.name = "A2", .base = "A", .lines = {{"glock", "@lead"}}},
			{.name = "B", .chords = "", .lines = {{"lead", ""}}, .groove = "stroll"},
		},
};
