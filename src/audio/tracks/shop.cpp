#include "audio/tracks/tracks.h"

const Song Tracks::shop = {
	.name = "shop",
	.bpm = 116,
	.key = "F major",
	.mood = "",
	.swing = 0.3,
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "marimba", .vol = 0.8f, .mel = true},
			{.name = "keys", .inst = "epiano", .vol = 0.3f, .style = "c..c....", .center = 62},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "walk", .center = 40, .gate = 0.85},
			{.name = "drums", .vol = 0.4f},
		},
	.grooves =
		{
			{"swing", {{"hat", "........"}, {"brush", "........"}, {"kick", "........"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "swing"},
			{.name = "B", .chords = "", .lines = {{"lead", ""}}, .groove = "swing"},
		},
};
