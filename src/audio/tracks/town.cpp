/*
 * Strolls along with an accordion tune over oompah piano, bass and light drums. A2 repeats A with
 * a bell doubling the tune, and B moves to A minor for contrast. The bell has neither style nor
 * line elsewhere, so it marks the repeats.
 */
#include "audio/tracks/tracks.h"

// The bell copies "@lead" an octave up: the C6 in the fifth bar of A becomes C7, so raising the
// tune raises the bell's top note too. B ends with C6 over G7sus4 and reaches B5 after 1.5 + .5 =
// 2 beats, as the suspended fourth gives way to the third of G7.
const Song Tracks::town = {
	.name = "town",
	.bpm = 112,
	.key = "C major",
	.mood = "Market morning in Quenmoor: a bicycle bell, a nod over the hedge, nobody in a hurry to get past.",
	.form = "A A2 B A2",
	.parts =
		{
			{.name = "lead", .inst = "accordion", .vol = 0.75f, .mel = true},
			{.name = "glock", .inst = "bell", .vol = 0.3f, .oct = 1},
			{.name = "keys", .inst = "piano", .vol = 0.32f, .style = "oompah", .center = 62, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "root5", .center = 40},
			{.name = "drums", .vol = 0.42f},
		},
	.grooves =
		{
			{"stroll", {{"kick", "X.......X..o...."},
						   {"snare", "....o.......o.o.;....o.......o...;....o.......o.o.;....o.....o.o.xo"},
						   {"shaker", "o.o.x.o.o.o.x.o."}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "C | C/E | F | D7/F# | C/G | A7 | Dm7 G7 | C",
				.lines = {{"lead", "G5:.5 F#5 G5:1! E5 C5 | D5:.5 E5 G5:1.5 r:.5 E5:1? | "
								   "A5:.5 G#5 A5:1! F5 C5 | D5:.5 F#5 A5:1.5 r:.5 A5? B5 | "
								   "C6:.5 B5 C6:1! G5 E5 | A5:.5 G5 E5:1 C#5:1.5? r:.5 | "
								   "D5:.5 E5 F5 A5 G5:1 F5:.5 D5? | C5:2.5 r:1.5"}},
				.groove = "stroll"},
			{.name = "A2", .base = "A", .lines = {{"glock", "@lead"}}},
			{.name = "B",
				.chords = "Am | E7/G# | Am/G | D7/F# | F | C/E | D7 | G7sus4 G7",
				.lines = {{"lead", "A4:2 C5:1.5 B4:.5 | B4:2 G#4:1? r | "
								   "A4:2 C5:1.5 D5:.5 | C5:2 A4:1? r | "
								   "A4:.5 G#4 A4 C5! D5:1 F5 | E5:.5 D#5 E5 G5! E5:1 C5? | "
								   "F#5:1 A5:.5 B5 C6:1! A5 | C6:1.5 A5:.5 B5:1? r"}},
				.groove = "stroll"},
		},
};
