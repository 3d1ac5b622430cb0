#pragma once
// The music of the game, one file a track. How songs are written is told in audio/song.h.
//
// A track is composed to its mood line, which is written first. Its tempo, parts, form and grooves' lanes stand; chords,
// lines and steps are free. "tools/listen spring spring" then makes spring.wav and spring.png and says what is wrong,
// "tools/listen tracks all" compares all tracks. What to know:
//
// - The flute and the strings carry far: most of their notes want a "?", and the plain ones are the accents. The bell and
//   the chip get lost beside a bass: leave them plain, and give the long notes of a loud track a second voice.
// - Struck and plucked notes end with their sample, higher ones sooner: the piano's C4 after 0.5 s, its C#4 after 1.9 s,
//   C5 after 1 s, C6 after 0.5 s. Keep the piano above C4 and the marimba above F#4, and fill long notes with movement.
// - A flute that doubles a struck instrument covers it in long notes. Short ones with rests leave both to be heard.
// - Where the tune and the bass keep meeting in octaves, one of them is lost: let them part on the first beats.
// - Notes reach 14 semitones beyond the ones that an instrument is made from (instruments.cpp), also where a style or
//   the line of another part takes them.
// - In a bar of two chords, the basses that go from root to fifth play the fifth of the second one.
// - "waltzb" plays the root in one bar and the fifth in the next: chords can be chosen so that it walks. The fifth is
//   always a perfect one, so diminished chords belong where the root is played.
// - The drops of "rain" last a beat and a half and ring into the next chord.
// - A note beside the chord on a strong beat is welcome now and then, but not a semitone from one of the chord's.
#include "audio/song.h"

namespace Tracks {
extern const Song title, spring, summer, fall, winter, night, rain, town, beach, mines_earth, mines_frost, mines_lava,
	festival, tavern, shop, spooky, romance, jelly, wedding, danger, mines_fungal, mines_ruins, mines_abyss, mines_boss;
}
