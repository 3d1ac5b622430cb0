#pragma once
// What sound effects are made of. Each call adds a layer; one that reaches past the end of the effect is cut there.
// Frequencies in hertz, times in seconds from the start, decay: the level falls as e^(-decay * seconds).
#include "audio/synth.h"

#include "base/rng.h"

#include <initializer_list>
#include <string_view>

enum SfxWave : uint8_t { SIN, TRI, SQR, SAW };

class SfxKit {
public:
	SfxKit(double seconds, Rng& chance) : out(Synth::buf(seconds)), rng(chance) {}
	Synth::Buffer out;

	struct Tone {
		double attack = 0.003, vib = 0, vib_rate = 6, lp = 1;  // lp: 1 lets everything through, less makes it duller
	};
	void tone(SfxWave, double from, double to, double at, double lasts, double gain, double decay, Tone);

	struct Noise {
		double attack = 0.002, lp = 0.5, lp_end = -1, hp = 0,
			   crackle = 0;  // lp moves to lp_end, unless that is below 0
	};
	void noise(double at, double lasts, double gain, double decay, Noise);

	// For the calls of animals: a buzz and some breath through a mouth that changes its shape.
	struct Mouth {
		double from, to, damping;
	};
	struct Voice {
		double attack = 0.02, vib = 0, vib_rate = 6, breath = 0.08;
	};
	void voice(double from, double to, double at, double lasts, double gain, Mouth, double decay, Voice);

	void chime(double f, double at, double lasts, double gain, double decay);
	void arp(
		SfxWave, std::initializer_list<int> notes, double at, double every, double lasts, double gain, double decay);
	double draw() { return rng.real(); }

	// The same with nothing special. (Default arguments can't name the defaults of a struct in its own class.)
	void tone(SfxWave wave, double from, double to, double at, double lasts, double gain, double decay) {
		tone(wave, from, to, at, lasts, gain, decay, {});
	}
	void noise(double at, double lasts, double gain, double decay) { noise(at, lasts, gain, decay, {}); }
	void voice(double from, double to, double at, double lasts, double gain, Mouth mouth, double decay) {
		voice(from, to, at, lasts, gain, mouth, decay, {});
	}

private:
	struct Stretch;
	Rng& rng;
};

struct SfxRecipe {
	const char* name;
	double seconds;
	float level;  // of its peak, when it is played at 0 dB
	bool varies;  // the pitch a little, each time
	void (*make)(SfxKit&);
};
extern const std::array<SfxRecipe, 85> SFX_RECIPES;  // in the order in which they draw from one generator
