/*
 * Describes a waltz as data: piano melody in A, flute in B, and A2, which builds on A and points
 * the flute at the lead's line instead of writing it out again.
 */
#include "audio/tracks/tracks.h"

// The lengths in each bar add up to 3. The groove has 6 signs to a bar, so each is half a beat,
// and the brush has four such patterns to the kick's one. The % fills the eighth place of the
// chords in A; SongText::chord has no answer to it, as it starts with no letter.
const Song Tracks::fall = {
	.name = "fall",
	.bpm = 96,
	.meter = "3/4",
	.key = "E minor",
	.mood = "Last apples, woodsmoke, geese going over: a waltz with its collar up that lets its leaves fall.",
	.form = "A B A2 B",
	.parts =
		{
			{.name = "lead", .inst = "piano", .vol = 0.8f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.6f, .mel = true},
			{.name = "gtr", .inst = "guitar", .vol = 0.35f, .style = "waltz", .center = 60, .notes = 3},
			{.name = "pad", .inst = "strings", .vol = 0.16f, .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.55f, .style = "waltzb", .center = 40},
			{.name = "drums", .vol = 0.35f},
		},
	.grooves =
		{
			{"w", {{"kick", "X....."}, {"brush", "..x.o.;..o.xo;..x.o.;..xoxo"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Em | G | C | Em | Am7 | B7 | Em | %",
				.lines = {{"lead", "G5:1.5 F#5:.5? E5? B4? | D5:2? r:1 | "
								   "E5:1.5? D5:.5? C5? G4? | B4:2? r:1 | "
								   "C5:1? D5:.5? E5? G5? A5? | B5:1.5 A5:.5? F#5? D#5? | "
								   "E5:2.5? r:.5 | r:.5 B4? E5? F#5? G5:1?"}},
				.groove = "w"},
			{.name = "B",
				.chords = "G | Bm7 | Dm7/F | E7 | Am7 | Cm6 | G/B | B7",
				.lines = {{"flute", "B5:2? A5:.5? G5? | A5:2? F#5:1? | "
									"G5:1? F5:.5? A5? C6:1? | B5:1.5? G#5:.5? r:1 | "
									"r:.5 A5? B5? C6? E6:1 | Eb6:1.5 D6:.5? C6? A5? | "
									"D6:1.5 B5:.5? A5? G5? | F#5:2? r:1"}},
				.styles = {{"pad", "pad"}},
				.groove = "w"},
			{.name = "A2", .base = "A", .lines = {{"flute", "@lead"}}, .styles = {{"pad", "pad"}}},
		},
};
