#include "audio/tracks/tracks.h"

const Song Tracks::beach = {
	.name = "beach",
	.bpm = 100,
	.key = "F major",
	.mood = "",
	.swing = 0.12,
	.form = "A A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "marimba", .vol = 0.85f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.55f, .mel = true},
			{.name = "gtr", .inst = "guitar", .vol = 0.32f, .style = "offbeat", .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "calypso", .center = 41},
			{.name = "drums", .vol = 0.45f},
		},
	.grooves =
		{
			{"island", {{"kick", "................"}, {"shaker", "................"}, {"block", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "island"},
			{.name = "A2", .base = "A", .lines = {{"flute", "@lead"}}},
			{.name = "B", .chords = "", .lines = {{"flute", ""}}, .groove = "island"},
		},
};
