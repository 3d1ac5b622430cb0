#include "audio/tracks/tracks.h"

const Song Tracks::wedding = {
	.name = "wedding",
	.bpm = 88,
	.key = "G major",
	.mood = "",
	.form = "A B A2 B2",
	.parts =
		{
			{.name = "lead", .inst = "strings", .vol = 0.62f, .mel = true},
			{.name = "bells", .inst = "bell", .vol = 0.32f, .oct = 1},
			{.name = "org", .inst = "organ", .vol = 0.26f, .style = "pad", .center = 60},
			{.name = "harp", .inst = "harp", .vol = 0.24f, .center = 60},
			{.name = "bass", .inst = "bass", .vol = 0.5f, .style = "root5", .center = 38},
			{.name = "drums", .vol = 0.4f},
		},
	.grooves =
		{
			{"walk", {{"tom", "................"}}},
			{"proc", {{"tom", "................"}, {"crash", "................"}}},
		},
	.sections =
		{
			{.name = "A", .chords = "", .lines = {{"lead", ""}}, .groove = "walk"},
			{.name = "B", .chords = "", .lines = {{"lead", ""}}, .styles = {{"harp", "arp"}}, .groove = "walk"},
			{.name = "A2", .base = "A", .lines = {{"bells", "@lead"}}, .groove = "proc"},
			{.name = "B2", .base = "B", .lines = {{"bells", "@lead"}}},
		},
};
