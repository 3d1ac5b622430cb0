/*
 * Tells a quiet night without drums: the piano has the tune in A, the flute in B. Electric piano,
 * bell, pad and bass are played from styles and take their notes from the chords. With no drums
 * part there are no grooves, and the sections name none.
 */
#include "audio/tracks/tracks.h"

// Bars are counted by "|", not by chord names: "Ebm7 Ab7sus4" is one bar of A, set against one bar
// of tune. Amaj7 and B6 in B are spelled in sharps, and so is the flute above them: its C#6 there
// is the same key as the Db6 before and after.
const Song Tracks::night = {
	.name = "night",
	.bpm = 88,
	.key = "D-flat major",
	.mood = "Lamp out, crickets, stars over the lane: a slow walk home, until the moon finds a gap in the clouds.",
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "piano", .vol = 0.75f, .mel = true},
			{.name = "flute", .inst = "flute", .vol = 0.5f, .mel = true},
			{.name = "keys", .inst = "epiano", .vol = 0.26f, .style = "half", .center = 60},
			{.name = "stars", .inst = "bell", .vol = 0.16f, .style = "rain", .center = 84, .density = 18},
			{.name = "pad", .inst = "pad", .vol = 0.24f, .style = "pad", .center = 64, .notes = 3},
			{.name = "bass", .inst = "bass", .vol = 0.42f, .style = "root", .center = 37},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Db | Abm6 | Gbmaj7 | Ebm9 | Db6 | Abm6 | Ebm7 Ab7sus4 | Db",
				.lines = {{"lead", "Ab4:1 Db5:.5 Eb5 F5:1.5! r:.5 | Eb5:1.5 Db5:.5 Cb5:1? r | "
								   "Bb4:1 Db5:.5 Eb5 F5:1 Ab5 | Gb5:1.5! F5:.5 Db5:1? r | "
								   "Ab4:1 Db5:.5 Eb5 F5:1 Ab5:.5 Bb5 | Cb6:.5! Bb5 Ab5:1 Eb5? r | "
								   "r:.5 Gb5 F5 Eb5:1 Db5:.5 Bb4:1? | Eb5:.5? Db5:2? r:1.5"}}},
			{.name = "B",
				.chords = "Gbmaj7 | Ab/Gb | Fm7 | Bbm7 | Amaj7 | B6 | Ebm7 | Ab7sus4 Ab7",
				.lines = {{"flute", "Db6:2.5? Bb5:.5? C6? Db6? | Bb5:1? Ab5? Eb5? r | "
									"Ab5:1.5? Bb5:.5? C6:1? Eb6? | Db6:2? Bb5:1? r | "
									"r:.5 E5? A5? B5? C#6:1.5 B5:.5? | r:.5 F#5? B5? C#6? D#6:1.5 C#6:.5? | "
									"Db6:1.5? Bb5:.5? Gb5:1? Bb5? | Ab5:1.5? Gb5:.5? Eb5:1? r"}}},
		},
};
