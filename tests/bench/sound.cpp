#include "audio/music_box.h"
#include "audio/sfx.h"

#include "bench.h"

FIGURE("sound: making all instruments and effects", 200, "ms") {
	return milliseconds(1, [] {
		Sfx::make();
		Orchestra::make();
	});
}

FIGURE("sound: one second of 32 voices", 20, "ms") {
	static const Synth::Buffer samples(5 * Mixer::RATE, 0.01f);
	Synth::Buffer out(Mixer::RATE);
	return milliseconds(9, [&] {
		Mixer mixer;
		for (int i = 0; i < Mixer::VOICES; ++i) mixer.start(i, {.samples = samples, .rate = 1.3});
		mixer.mix(out);
	});
}
