#include "audio/tracks/tracks.h"

const Song Tracks::festival = {
	.name = "festival",
	.bpm = 132,
	.key = "D major",
	.mood = "",
	.form = "A A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "accordion", .vol = 0.72f, .mel = true},
			{.name = "glock", .inst = "bell", .vol = 0.3f},
			{.name = "keys", .inst = "piano", .vol = 0.34f, .style = "oompah", .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "root5", .center = 40},
			{.name = "drums", .vol = 0.5f},
		},
	.grooves =
		{
			{"polka", {{"kick", "................"}, {"snare", "................"}, {"tamb", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "polka"},
			{.name = "A2", .base = "A", .lines = {{"glock", "@lead"}}},
			{.name = "B", .chords = "", .lines = {{"lead", ""}}, .groove = "polka"},
		},
};
