/*
 * Describes a slow song without drums as data: bell melody in A, flute melody in B, over harp, pad
 * and bass, with no groove in either section.
 */
#include "audio/tracks/tracks.h"

// Lengths count eighths here, so each bar adds up to 6. With the unit 0.5, SongText::ticks makes 6
// * 0.5 * 48 = 144 of that, just what bar_ticks gives for "6/8"; a unit of 1 would double it. The
// last bar of B splits its chords by the same count, 3 and 3.
const Song Tracks::jelly = {
	.name = "jelly",
	.bpm = 84,
	.meter = "6/8",
	.unit = 0.5,
	.key = "E major (lydian colour)",
	.mood = "Moonless water, and the first blue lamps rise from below: everyone on the pier forgets to speak.",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "bell", .vol = 0.48f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.48f, .mel = true},
			{.name = "harp", .inst = "harp", .vol = 0.24f, .style = "012345654321", .center = 64, .len = 2.0},
			{.name = "pad", .inst = "pad", .vol = 0.3f, .style = "pad", .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.34f, .style = "jigb", .center = 40},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Eadd9 | F#/E | Eadd9 | F#/E | C#m7 | F#7/A# | B7sus4 | Eadd9",
				.lines = {{"lead", "B4+E5:4! F#5:1! G#5! | "
								   "C#5+A#5:4! r:2 | "
								   "B4+E5:4! G#5:1! B5! | "
								   "F#5+C#6:3! C#5+A#5:2! r:1 | "
								   "E5+B5:3! G#5:2! F#5:1 | "
								   "F#5:2! A#5:1! A#5+E6:3! | "
								   "F#5+C#6:2! B5:1! E5+C#6:2! D#6:1! | "
								   "G#5+B5+E6:5! r:1"}}},
			{.name = "B",
				.chords = "Amaj7 | F#m7 | Cmaj7 | Emaj7/B | Amaj7 | Am6 | E/G# | F#7/A#:3 B7sus4:3",
				.lines = {{"flute", "C#6:4? B5:1? A5? | E6:2? C#6:1? A5:2? r:1 | "
									"B5:4? C6:1? D6? | B5:3? G#5:2? r:1 | "
									"C#6:3? E6:2? C#6:1? | C6:3? E6:2 C6:1? | "
									"B5:2? C#6:1? B5? G#5? F#5? | E5:3? F#5:2? r:1"}}},
		},
};
