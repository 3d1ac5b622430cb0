/*
 * Swings a marimba tune over a walking bass, short electric piano chords and brushes. The marimba
 * leads in both sections, so B sets itself apart by its chords and longer notes. "swing" is the
 * groove of both.
 */
#include "audio/tracks/tracks.h"

// The groove is written in eight steps a bar, half a beat each. A lane of 16 would need all its
// bars rewritten. The chords of B move by fifths, A7, D7, G7 and C7, with minor chords between,
// and C7 falls to the F6 that opens A.
const Song Tracks::shop = {
	.name = "shop",
	.bpm = 116,
	.key = "F major",
	.mood = "A bell over the door, jars up to the ceiling: someone hums, adds up, and starts again from the top.",
	.swing = 0.3,
	.form = "A B A B",
	.parts =
		{
			{.name = "lead", .inst = "marimba", .vol = 0.8f, .mel = true},
			{.name = "keys", .inst = "epiano", .vol = 0.3f, .style = "c..c....", .center = 62},
			{.name = "bass", .inst = "bass", .vol = 0.6f, .style = "walk", .center = 40, .gate = 0.85},
			{.name = "drums", .vol = 0.4f},
		},
	.grooves =
		{
			{"swing", {{"hat", "x.xox.xo"}, {"brush", "..x...x.;..x...x.;..x...x.;..x..oxx"}, {"kick", "X...o..o"}}},
		},
	.sections =
		{
			{.name = "A",
				.chords = "F6 | D7/F# | Gm7 | C7 | F7/A | Bb6 | Gm7 C7 | F6",
				.lines = {{"lead", "r:.5 C5 D5 C5 F5+A4:1 D5:.5 C5 | D5:.5 F#5:1 A5! r:1.5 | "
								   "Bb5:1! A5:.5 G5 D5:1 F5 | D5:.5 E5:1.5! r:1 C5:.5 D5 | "
								   "r:.5 C5 D5 C5 A5+Eb5:1! G5:.5 F5 | C5:.5 D5 F5:1 Bb5:1.5! r:.5 | "
								   "r:.5 Bb5 A5 G5 E5:1 G5:.5 E5 | F5:1! r:.5 C5 F5:1! r"}},
				.groove = "swing"},
			{.name = "B",
				.chords = "A7 | Em7 A7 | D7 | Am7 D7 | G7 | Dm7 G7 | Gm7 | C7",
				.lines = {{"lead", "G5:1.5! F#5:.5 E5:1 r:.5 C#5 | D5:1 r:.5 B4 C#5:1 r | "
								   "C6:1.5! B5:.5 A5:1 r:.5 F#5 | G5:1 r:.5 E5 F#5:1 r | "
								   "F5:2.5! r:1.5 | r:.5 A4 C5 D5 F5:1! G5 | "
								   "Bb5:1! A5:.5 G5 F5:1 D5 | E5:1 G5:.5 E5 C5:1 r"}},
				.groove = "swing"},
		},
};
