#pragma once
// Waveforms, from which all instruments and sound effects are made when the game starts. Mono, 22,050 samples a second.
// osc, fading and partials add to what is there already.
#include "engine/sound/sound.h"

#include <string>
#include <utility>
#include <vector>

namespace Synth {
constexpr int RATE = Mixer::RATE;
using Buffer = std::vector<float>;

Buffer buf(double seconds);    // silent, at least one sample
double hz(double note);        // 69 is 440 Hz, 60 the middle C
float noise(unsigned number);  // the same for ever, -1 to 1; goes round after 32,768

// ---- tones out of a table that holds one swing
using Table = std::vector<float>;
Table table(const std::vector<float>& harmonics, int size = 256);
int harmonics(double f, double limit = 5000);  // how many of them stay below the limit

struct Second {  // a second voice, out of tune by a part of the frequency
	double off = 0, gain = 0;
};
struct Vibrato {
	double depth = 0, rate = 5, after = 0.2;  // part of the frequency, swings a second, seconds
};
void osc(Buffer&, const Table&, double f, double gain, Second = {}, Vibrato = {});

// Struck strings: two levels that fall at their own speeds while the tone goes from bright to dull.
struct Fall {
	double level1, decay1, level2, decay2, dulling, off = 0;
};
void fading(Buffer&, const Table& bright, const Table& dull, double f, const Fall&);

struct Partial {
	double ratio, level, decay;
};
void partials(Buffer&, double f, const std::vector<Partial>&, int start = 0);

// A plucked string, and the frequency that it really has. t60: seconds until it is 60 dB softer.
std::pair<Buffer, double> pluck(double f, double seconds, double bright, double t60, double pick = 0.18);

// ---- whole buffers
float peak(const Buffer&);
void scale(Buffer&, float by);

struct Sample {
	Buffer data;
	float norm = 1;      // the gain that brings its peak to 1
	double seconds = 0;  // its length
};
Sample finish(Buffer, double attack = 0.002, double tail = 0.02);  // soft ends and a sensible level

bool save_wav(const std::string& path, const Buffer&, int rate = RATE);  // 16 bits; false when it can't be written
}
