#include "engine/page_calls.h"
#include "engine/sound/sound.h"

#include "base/log.h"

#include <SDL.h>

#include <utility>

namespace Sound {
static SDL_AudioDeviceID device = 0;
static bool heard = false;

Mixer& mixer() {
	static Mixer shared;
	return shared;
}

static void give(std::span<float> out) {
	Mixer& mixer = Sound::mixer();
	// A page is silent until the player's first key or press, and is not asked for sound before.
	if (!std::exchange(heard, true)) {
		const auto lock = mixer.lock();
		mixer.forget_effects();
	}
	mixer.hold(page_hidden());
	mixer.mix(out);
}

#ifdef __EMSCRIPTEN__
extern "C" EMSCRIPTEN_KEEPALIVE float* page_sound(int count) {
	static std::vector<float> samples;
	samples.resize(size_t(count));
	give(samples);
	return samples.data();
}
#endif

void open() {
	heard = false;
	if (page_open_sound(Mixer::RATE)) return;
	SDL_AudioSpec wanted{};
	wanted.freq = Mixer::RATE;
	wanted.format = AUDIO_F32SYS;
	wanted.channels = 1;
	wanted.callback = [](void*, Uint8* bytes, int size) {
		give({reinterpret_cast<float*>(bytes), size_t(size) / sizeof(float)});
	};
#ifdef __EMSCRIPTEN__
	wanted.samples = 1024;  // at the browser's own rate: 21 ms, longer than a frame, which shares our only thread
#else
	wanted.samples = 256;  // 12 ms
#endif
	if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
	if (device) SDL_PauseAudioDevice(device, 0);
	else Log::warn("no sound: {}", SDL_GetError());
}

void close() {
	page_close_sound();
	if (device) SDL_CloseAudioDevice(std::exchange(device, 0));
}
}
