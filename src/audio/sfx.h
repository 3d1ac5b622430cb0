#pragma once
// Sound effects by name: sfx.play("coin"). All are made once, before the first one sounds, and 14 can sound together.
#include "audio/synth.h"

#include "base/rng.h"

#include <functional>
#include <string_view>

class Sfx {
public:
	explicit Sfx(Mixer&);
	~Sfx();
	Sfx(const Sfx&) = delete;

	// At 0 dB an effect is as loud as it is meant to be. Without a pitch of the caller's own, some vary theirs a little.
	void play(std::string_view sound, float volume_db = 0, double pitch = 1);
	static inline std::function<void(std::string_view sound)> told;  // of each that begins: for strips of pictures

	struct Effect {
		const char* name;
		Synth::Sample sample;
		float level;
		bool varies;
	};
	static const Effect* find(std::string_view sound);
	static const std::vector<Effect>& all();
	static std::vector<Effect> make();  // all anew

private:
	int free_voice();
	Mixer& mixer;
	Rng rng;
	int next = 0;
};
