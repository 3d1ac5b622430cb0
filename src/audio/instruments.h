#pragma once
// The instruments of the music: a few samples each, made once. Every other note is a sample played faster or slower.
#include "audio/synth.h"

#include <string_view>

struct Instrument {
	const char* name;
	std::vector<int> roots;  // the notes that are made; none: a drum, always played as it is
	double seconds;          // of each sample
	float gain;
	double release = 0.2;
	double cont = 0;  // sustained ones go on from here, in seconds, when a note is longer than the sample

	bool drum() const { return roots.empty(); }
	bool sustained() const { return cont > 0; }
};
const std::vector<Instrument>& instruments();
const Instrument* find_instrument(std::string_view name);

// With all samples made, in the order of instruments().
struct Orchestra {
	struct Tone : Synth::Sample {
		double root;  // the note that it sounds at its own speed; plucked strings are a little off
	};
	std::vector<std::vector<Tone>> tones;
	static const Orchestra& shared();
	static Orchestra make();                              // anew
	const Tone& pick(size_t instrument, int note) const;  // the nearest
};
