#include "audio/tracks/tracks.h"

const Song Tracks::fall = {
	.name = "fall",
	.bpm = 96,
	.meter = "3/4",
	.key = "E minor",
	.mood = "",
	.form = "A B A2 B",
	.parts =
		{
			{.name = "lead", .inst = "piano", .vol = 0.8f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.6f, .mel = true},
			{.name = "gtr", .inst = "guitar", .vol = 0.35f, .style = "waltz", .center = 60, .notes = 3},
			{.name = "pad", .inst = "strings", .vol = 0.16f, .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.55f, .style = "waltzb", .center = 40},
			{.name = "drums", .vol = 0.35f},
		},
	.grooves =
		{
			{"w", {{"kick", "......"}, {"brush", "......"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "w"},
			{.name = "B", .chords = "", .lines = {{"flute", ""}}, .styles = {{"pad", "pad"}}, .groove = "w"},
			{.name = "A2", .base = "A", .lines = {{"flute", "@lead"}}, .styles = {{"pad", "pad"}}},
		},
};
