#include "audio/tracks/tracks.h"

const Song Tracks::spring = {
	.name = "spring",
	.bpm = 108,
	.key = "G major",
	.mood = "",
	.form = "A A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "flute", .vol = 0.8f, .mel = true},
			{.name = "counter", .inst = "marimba", .vol = 0.5f, .mel = true},
			{.name = "gtr", .inst = "guitar", .vol = 0.42f, .style = "travis", .center = 60},
			{.name = "pad", .inst = "strings", .vol = 0.16f, .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "root5", .center = 40},
			{.name = "drums", .vol = 0.45f},
		},
	.grooves =
		{
			{"light", {{"kick", "................"}, {"shaker", "................"}}},
			{"hop", {{"kick", "................"}, {"brush", "................"}, {"shaker", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "light"},
			{.name = "A2", .base = "A", .lines = {{"counter", ""}}, .groove = "hop"},
			{.name = "B", .chords = "", .lines = {{"lead", ""}}, .styles = {{"pad", "pad"}}, .groove = "hop"},
		},
};
