#include "audio/tracks/tracks.h"

const Song Tracks::title = {
	.name = "title",
	.bpm = 92,
	.key = "F major",
	.mood = "Early sun on the gate of a house one has come home to: open, unhurried, a little wistful.",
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
			{"soft", {{"kick", "X.........o....."},
						 {"brush", "....x.......x...;....x.......x...;....x.......x...;....x.......x.oo"},
						 {"shaker", "o.o.o.o.o.o.o.oo"}}},
		},
	.sections =
		{
			{.name = "I",
				.chords = "Fadd9 | Bbmaj7 | Dm7 | C7sus4",
				.lines = {{"bell", "F5+A5:.5! C6! C6+F6+A5:1.5! E6:.5! D6! C6! | "
								   "F5+Bb5+D6:1.5! C6:.5! F5+A5:1! F5+D5! | "
								   "D5+F5:.5! A5! A5+D6+F5:1.5! C6:.5! A5! F5! | "
								   "F5+G5+C6:1.5! Bb5:.5! C5+G5:1! F5"}},
				.mute = "bass"},
			{.name = "A",
				.chords = "F | C/E | Dm7 | Bb C7sus4 | F/A | Bb | Gm7 Bbm6 | F",
				.lines = {{"lead", "r:.5 A4? C5? F5:1.5! E5:.5? D5 | "
								   "C5:1.5 E5:.5? D5:1.5 C5:.5? | "
								   "r:.5 F4? A4? D5:1.5 C5:.5? A4 | "
								   "Bb4:1? A4:.5? Bb4? C5:1.5 r:.5 | "
								   "r:.5 A4? C5? F5:1.5 G5:.5? A5 | "
								   "Bb5:1! A5:.5? F5? G5:1 D5? | "
								   "G5:1.5 F5:.5? Db5:1 G5? | "
								   "F5:2.5 r:1.5"}}},
			{.name = "B",
				.chords = "Dm | Dm/C | Bbmaj7 | F/A | Gm7 | Eb | Bb/C | C7",
				.lines = {{"flute", "A5:2.5? G5:.5? F5? G5? | A5:1.5? D5:.5? G5:1.5 F5:.5? | "
									"D6:2.5 C6:.5? Bb5? A5? | C6:1.5? A5:.5? F5:1? r | "
									"r:.5 G5? Bb5? D6:1.5! C6:.5 Bb5 | Bb5:1 G5? Eb5:1.5 F5:.5? | "
									"D6:1.5 C6:.5? Bb5:1? F5? | G5:2? E5:1? r"}},
				.groove = "soft"},
			{.name = "A2", .base = "A", .lines = {{"flute", "@lead"}}, .mute = "lead", .groove = "soft"},
		},
};
