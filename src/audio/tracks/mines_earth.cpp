#include "audio/tracks/tracks.h"

const Song Tracks::mines_earth = {
	.name = "mines_earth",
	.bpm = 90,
	.key = "D dorian",
	.mood = "",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "chip", .vol = 0.5f, .mel = true, .echo = {0.75, 0.35, 2}},
			{.name = "mar", .inst = "marimba", .vol = 0.6f, .mel = true},
			{.name = "bass", .inst = "tri", .vol = 0.55f, .style = "r--r--f-", .center = 45},
			{.name = "pad", .inst = "pad", .vol = 0.26f, .style = "pad", .center = 57, .notes = 3},
			{.name = "drips", .inst = "bell", .vol = 0.14f, .style = "rain", .center = 84, .density = 16},
			{.name = "drums", .vol = 0.4f},
		},
	.grooves =
		{
			{"cave", {{"kick", "................"}, {"block", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "cave"},
			{.name = "B", .chords = "", .lines = {{"mar", ""}}, .groove = "cave"},
		},
};
