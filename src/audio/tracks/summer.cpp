#include "audio/tracks/tracks.h"

const Song Tracks::summer = {
	.name = "summer",
	.bpm = 100,
	.key = "A major",
	.mood = "",
	.swing = 0.15,
	.form = "A A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "marimba", .vol = 0.85f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.62f, .mel = true},
			{.name = "gtr", .inst = "guitar", .vol = 0.3f, .style = "strum", .center = 62},
			{.name = "pad", .inst = "pad", .vol = 0.22f, .center = 64, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "calypso", .center = 40},
			{.name = "drums", .vol = 0.45f},
		},
	.grooves =
		{
			{"sun", {{"kick", "................"}, {"shaker", "................"}, {"block", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "sun"},
			{.name = "A2", .base = "A", .styles = {{"pad", "pad"}}},
			{.name = "B", .chords = "", .lines = {{"flute", ""}}, .styles = {{"pad", "pad"}}, .groove = "sun"},
		},
};
