#include "audio/tracks/tracks.h"

const Song Tracks::title = {
	.name = "title",
	.bpm = 92,
	.key = "F major",
	.mood = "",
	.form = "I A B A2 I",
	.parts =
		{
			{.name = "lead", .inst = "piano", .vol = 0.85f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.75f, .mel = true},
			{.name = "bell", .inst = "bell", .vol = 0.35f},
			{.name = "harp", .inst = "harp", .vol = 0.3f, .style = "arp", .center = 60},
			{.name = "pad", .inst = "pad", .vol = 0.3f, .style = "pad", .center = 64, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.55f, .style = "root5", .center = 41},
			{.name = "drums", .vol = 0.45f},
		},
	.grooves =
		{
			{"soft", {{"kick", "................"}, {"brush", "................"}, {"shaker", "................"}}},
		},
	.sections =
		{
			{.name = "I", .chords = "", .lines = {{"bell", ""}}, .mute = "bass"},
			{.name = "A", .chords = "", .lines = {{"lead", ""}}},
			{.name = "B", .chords = "", .lines = {{"flute", ""}}, .groove = "soft"},
			{.name = "A2", .base = "A", .lines = {{"flute", "@lead"}}, .mute = "lead", .groove = "soft"},
		},
};
