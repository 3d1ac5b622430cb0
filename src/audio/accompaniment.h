#pragma once
// What plays without a written line: chords, basses and strums after a style, and the drums after a groove.
//
// A style is a name from the table in accompaniment.cpp, "rain", or steps that divide the bar evenly:
//   c  the chord                    r b  its bass note            0 to 9  one note of the chord, from the lowest up
//   D  a strum down, U one up       o    an octave above that     -       holds on
//   f  the fifth                    a    leads to the next bass   .       silence
//   On the basses 3 is the chord's third, and 5 the same as f. ; separates bars that take turns.
#include "audio/song.h"

class Accompaniment {
public:
	int bar_ticks;
	double ticks_a_second;
	uint32_t seed;  // of the song, for "rain"
	std::vector<std::string>& errors;

	std::vector<Song::Note> play(
		const char* style, const std::vector<Song::Bar>&, const Song::Part&, const std::string& label);

	struct Hit {
		int bar, step, ticks;  // of a step
		size_t instrument;
		float velocity;
	};
	std::vector<Hit> drums(const Song&, const Song::Section&, int bars, const std::string& label);

private:
	struct Player;
	std::vector<Song::Note> rain(const std::vector<Song::Bar>&, const Song::Part&, const std::string& label) const;
};

// The notes of a chord that lie best around `center`, rising.
std::vector<int> voicing(const Song::Chord&, int center, int count);
int note_near(int pitch, int center);
