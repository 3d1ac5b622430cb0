#include "audio/tracks/tracks.h"

const Song Tracks::mines_boss = {
	.name = "mines_boss",
	.bpm = 148,
	.key = "E minor",
	.mood = "",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "chip", .vol = 0.5f, .mel = true},
			{.name = "str", .inst = "strings", .vol = 0.45f, .mel = true},
			{.name = "arp", .inst = "chip", .vol = 0.16f, .style = "arp16", .center = 69, .gate = 0.5},
			{.name = "bass", .inst = "bass", .vol = 0.55f, .style = "pulse8", .center = 40, .gate = 0.6},
			{.name = "drums", .vol = 0.55f},
		},
	.grooves =
		{
			{"fight", {{"kick", "................"}, {"snare", "................"}, {"hat", "................"},
						  {"tom", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "fight"},
			{.name = "B", .chords = "", .lines = {{"str", ""}}, .groove = "fight"},
		},
};
