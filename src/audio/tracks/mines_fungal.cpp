/*
 * Builds a waltz from a marimba tune in A and longer bell notes in B. Harp, pad and a "waltzb"
 * bass carry the chords, and "grotto" gives wood block and shaker six steps a bar. The bass
 * depends on the order of the chords, so moving one changes its path.
 */
#include "audio/tracks/tracks.h"

// With root and fifth by turns, the bass of B goes G, Bb, G, Bb, C, E, F#, F#. F#m7b5 is in the
// seventh bar, where the root is played, because a perfect fifth would clash with its flat one.
const Song Tracks::mines_fungal = {
	.name = "mines_fungal",
	.bpm = 100,
	.meter = "3/4",
	.key = "E minor",
	.mood = "Mushrooms glow and breathe in the dark: a sly waltz creeps up on tiptoe, pounces, and finds only light.",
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
			{"grotto", {{"block", "X..x..;x..o.X;X..x..;x.xo.X"}, {"shaker", "..x.xx"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Em | Em6 | Cmaj7 | Em | Am6 | Cmaj7 | B7 | Em",
				.lines = {{"lead", "G5:.5? A5 A#5 B5:1! r:.5 | G5:.5 F#5? E5:1.5 r:.5 | "
								   "G5:.5? A5 B5 C6:1! r:.5 | B5:.5 A5? G5:1 r | "
								   "D6:.5! C6 B5? A5:1 F#5:.5? | G5:.5? A5 A#5 B5:1! r:.5 | "
								   "A5:.5? F#5 D#5:1 F#5:.5? A5 | G5:.5 F#5? E5:1.5 r:.5"}},
				.groove = "grotto"},
			{.name = "B",
				.chords = "Gmaj7 | Ebmaj7 | Gmaj7 | Ebmaj7 | Cmaj7 | Am7 | F#m7b5 | B7",
				.lines = {{"bell", "D6:2! B5:1 | D6:1.5! C6:.5 Bb5:1 | "
								   "D6:2! F#6:1! | G6:1.5! F6:.5 D6 r | "
								   "E6:2! D6:.5 C6 | C6:1.5! B5:.5 A5:1 | "
								   "A5:2! C6:1! | B5:1.5! A5:.5 r:1"}},
				.groove = "grotto"},
		},
};
