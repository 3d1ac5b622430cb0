#include "audio/tracks/tracks.h"

const Song Tracks::mines_fungal = {
	.name = "mines_fungal",
	.bpm = 100,
	.meter = "3/4",
	.key = "E minor",
	.mood = "",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "marimba", .vol = 0.62f, .mel = true},
			{.name = "bell", .inst = "bell", .vol = 0.42f, .mel = true, .echo = {0.75, 0.35, 2}},
			{.name = "harp", .inst = "harp", .vol = 0.22f, .style = "arp3", .center = 64},
			{.name = "pad", .inst = "pad", .vol = 0.24f, .style = "pad", .center = 57, .notes = 3},
			{.name = "bass", .inst = "tri", .vol = 0.45f, .style = "waltzb", .center = 40},
			{.name = "drums", .vol = 0.34f},
		},
	.grooves =
		{
			{"grotto", {{"block", "......"}, {"shaker", "......"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "grotto"},
			{.name = "B", .chords = "", .lines = {{"bell", ""}}, .groove = "grotto"},
		},
};
