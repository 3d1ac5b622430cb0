/*
 * Sets a slow 3/4 piece out as data: two eight-bar sections take turns, the bell with the tune in
 * A and the strings in B. Pad, drone and the "heart" groove lie under both. The header has to come
 * first, as its extern declaration lets songs() reach this const object from another file.
 */
#include "audio/tracks/tracks.h"

// A length holds until the next one is given: "C6:.5! D6 Ab5+Eb6:1! r" counts .5 + .5 + 1 + 1 = 3
// beats, a full bar. The basses written at the end of B go C, Cb, Bb, B, which leads back to the C
// minor of A.
const Song Tracks::mines_abyss = {
	.name = "mines_abyss",
	.bpm = 70,
	.meter = "3/4",
	.key = "C minor",
	.mood = "Below everything the lantern finds no walls: one's own heartbeat, and far off a bell that nobody rings.",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "bell", .vol = 0.45f, .mel = true, .echo = {0.75, 0.4, 2}},
			{.name = "str", .inst = "strings", .vol = 0.4f, .mel = true},
			{.name = "pad", .inst = "pad", .vol = 0.3f, .style = "pad", .center = 55, .notes = 3},
			{.name = "bass", .inst = "tri", .vol = 0.45f, .style = "drone", .center = 36},
			{.name = "drums", .vol = 0.34f},
		},
	.grooves =
		{
			{"heart", {{"kick", "Xx...."}, {"tom", "......;....x."}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Cm | Fm/C | Gm/Bb | Ab | Cm | Ddim | Fm/Ab | Cm",
				.lines = {{"lead", "G5:1! C5+C6:2! | C6:.5! D6 Ab5+Eb6:1! r | "
								   "Bb5+D6:1! D5+G5:2! | C5+Ab5:2! r:1 | "
								   "G5:1! C5+C6:2! | D6:.5! Eb6 Ab5+F6:1! Eb6:.5! D6 | "
								   "C6+Eb6:1! F5+C6:1.5! Ab5:.5 | C5+G5:2.5! r:.5"}},
				.groove = "heart"},
			{.name = "B",
				.chords = "Fm | Ebm | Db | Ab/Eb | Ab/C | Abm/Cb | Eb/Bb | G7/B",
				.lines = {{"str", "Ab4+C5:2! Ab4:.5 Bb4 | Gb4+Bb4:2! Gb4:.5 Ab4 | "
								  "F4+Ab4:2! F4:.5 Gb4 | C4+Eb4:2! r:1 | "
								  "C4+Eb4:1! Eb4+Ab4 Ab4+C5 | Cb5+Eb5:1.5! Db5:.5 Ab4+Cb5:1! | "
								  "G4+Bb4:1.5! Ab4:.5 Eb4+G4:1 | D4+F4:1! B3+D4 r"}},
				.groove = "heart"},
		},
};
