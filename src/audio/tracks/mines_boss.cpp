/*
 * Drives a fast piece with a running arpeggio and a pulsing bass, while the tune passes between
 * the chip in A and the strings in B. Both sections share the groove "fight", so a change to it is
 * heard throughout. No meter is given, and the bars add up to four beats.
 */
#include "audio/tracks/tracks.h"

// In the groove a ";" parts one bar from the next, and a bar has 16 steps. Kick and hat have one
// bar, the snare two and the toms four, numbers that go evenly into the eight bars of a section,
// so the fullest tom bar closes each half. Both sections end with A# in the bass before B7, a
// semitone below its root.
const Song Tracks::mines_boss = {
	.name = "mines_boss",
	.bpm = 148,
	.key = "E minor",
	.mood = "It wakes and the ceiling shakes: all teeth and running feet, and once, between two blows, a thought of "
			"daylight.",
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
			{"fight", {{"kick", "X..x..x.X..x..x."}, {"snare", "....X.......X..o;....X.......X.ox"},
						  {"hat", "x.oox.oox.oox.oo"},
						  {"tom", "................;..........x.xx..;................;........X.xxXxXX"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Em | Em/D | Cmaj7 | B7 | Em/G | Am | F#7/A# | B7",
				.lines = {{"lead", "B4+E5:1! r:.5 E5 E5+G5:1! A5 | G5+B5:1! A#5:.5 A5 E5+G5:1! r | "
								   "C5+E5:1! r:.5 E5 E5+G5:1! B5 | A5+D#6:1.5! C#6:.5 F#5+B5:1! r | "
								   "B5+E6:1! D6:.5 E6 G5+B5:1! G5 | A5+C6:1! B5:.5 C6 E5+A5:1! r | "
								   "A#5:.5! B5 C#6! A#5 F#5:1! C#5 | D#5:.5 F#5 A5! C6 F#5+B5:1.5! r:.5"}},
				.groove = "fight"},
			{.name = "B",
				.chords = "Am | D | Gmaj7 | C | Am/C | Em/B | A#dim7 | B7",
				.lines = {{"str", "C5+E5:2! A5:1 G5 | E5:1! A4+F#5:1.5 E5:.5 D5:1 | "
								  "B4+G5:2! B5:1.5 C6:.5 | A5:1! G5:.5 F#5 C5+E5:1 r | "
								  "E5+A5:2! C6:1.5 B5:.5 | E5+B5:2.5! A5:.5 G5:1 | "
								  "E5+C#6:2! A#5:1 G5 | D#5+F#5:2! A5:.5 F#5 r:1"}},
				.groove = "fight"},
		},
};
