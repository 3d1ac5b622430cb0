#include "audio/tracks/tracks.h"

const Song Tracks::tavern = {
	.name = "tavern",
	.bpm = 144,
	.meter = "6/8",
	.unit = 0.5,
	.key = "D mixolydian",
	.mood = "",
	.form = "A A2 B A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "flute", .vol = 0.68f, .mel = true},
			{.name = "box", .inst = "accordion", .vol = 0.36f},
			{.name = "gtr", .inst = "guitar", .vol = 0.32f, .style = "D-UD-U", .center = 60},
			{.name = "bass", .inst = "bass", .vol = 0.55f, .style = "jigb", .center = 40},
			{.name = "drums", .vol = 0.45f},
		},
	.grooves =
		{
			{"jig", {{"tom", "......"}, {"brush", "......"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "jig"},
			{.name = "A2", .base = "A", .lines = {{"box", "@lead"}}},
			{.name = "B", .chords = "", .lines = {{"lead", ""}}, .groove = "jig"},
		},
};
