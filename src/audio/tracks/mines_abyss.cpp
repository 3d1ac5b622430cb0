#include "audio/tracks/tracks.h"

const Song Tracks::mines_abyss = {
	.name = "mines_abyss",
	.bpm = 70,
	.meter = "3/4",
	.key = "C minor",
	.mood = "",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "bell", .vol = 0.45f, .mel = true, .echo = {0.75, 0.4, 2}},
			{.name = "str", .inst = "strings", .vol = 0.4f, .mel = true},
			{.name = "pad", .inst = "pad", .vol = 0.3f, .style = "pad", .center = 55, .notes = 3},
			{.name = "bass", .inst = "tri", .vol = 0.45f, .style = "drone", .center = 36},
			{.name = "drums", .vol = 0.34f},
		},
	.grooves =
		{
			{"heart", {{"kick", "......"}, {"tom", "......"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "heart"},
			{.name = "B", .chords = "", .lines = {{"str", ""}}, .groove = "heart"},
		},
};
