/*
 * Keeps a lazy, slightly swung beat under a piano tune in A and a string tune in B. The electric
 * piano and the bell drops fill in from the chords, and "lofi" drums run through both sections.
 * The swing is set once for the song, not part by part.
 */
#include "audio/tracks/tracks.h"

// The tune of A leans off the beat: "G5:.5 G5:1! F5:.5 D5:1.5? r:.5" starts its second note half a
// beat in and still adds up to 4. A bass that goes from root to fifth meets the second chord of a
// bar on its fifth, so Abm6 gets Eb and Bb6 gets F.
const Song Tracks::rain = {
	.name = "rain",
	.bpm = 88,
	.key = "E-flat major",
	.mood = "Rain on a tin roof, nothing to be done today: a warm kitchen, a thought that keeps trailing off.",
	.swing = 0.18,
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "piano", .vol = 0.72f, .mel = true},
			{.name = "str", .inst = "strings", .vol = 0.45f, .mel = true},
			{.name = "keys", .inst = "epiano", .vol = 0.3f, .style = "half", .center = 60},
			{.name = "drops", .inst = "bell", .vol = 0.15f, .style = "rain", .center = 84, .density = 28},
			{.name = "bass", .inst = "bass", .vol = 0.5f, .style = "root5", .center = 39},
			{.name = "drums", .vol = 0.38f},
		},
	.grooves =
		{
			{"lofi", {{"kick", "X......o..x.....;X......o..x..o.."}, {"brush", "....x.......x..o"},
						 {"hat", "o.o.o.oo.oo.o.o."}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "Ebmaj7 | Cm7 | Fm9 | Bb7sus4 | Gm7 | C7b9 | Fm7 Abm6 | Bb7sus4",
				.lines = {{"lead", "G5:.5 G5:1! F5:.5 D5:1.5? r:.5 | Eb5:.5 Eb5:1! D5:.5 Bb4:1.5? r:.5 | "
								   "C5:.5 C5:1! D5:.5 Eb5:1 G5? | F5:1.5 Eb5:.5 C5:1? r | "
								   "Bb5:.5 Bb5:1! G5:.5 F5:1.5? r:.5 | E5:.5 G5:1! E5:.5 Db5:1.5? r:.5 | "
								   "C5:1 Eb5:.5 F5 Eb5:1! Cb5? | Bb4:2? C5:.5? D5? r:1"}},
				.groove = "lofi"},
			{.name = "B",
				.chords = "Abmaj7 | G7 | Cm7 | F7sus4 | Abmaj7 | Bb7/D | Gm7 Bb6 | Ebmaj7",
				.lines = {{"str", "C5:2.5! Eb5:.5 D5 C5 | B4:2! D5:1 r | "
								  "Eb5:2.5! G5:.5 F5 Eb5 | C5:2! G4:1 r | "
								  "Eb5:.5 Eb5:1! F5:.5 G5:1.5! r:.5 | Ab5:1.5! F5:.5 D5:1 r | "
								  "G5:.5 G5:1! F5:.5 D5:1 F5 | Eb5:2! r"}},
				.groove = "lofi"},
		},
};
