#include "engine/sound/sound.h"

#include <algorithm>
#include <cmath>

static constexpr int ENDING = 2 * Mixer::STEP;  // 10 ms: deep notes click when they end sooner
static constexpr float LOUDEST = 0.9f;          // the limiter leaves alone what stays below
static constexpr float RECOVERY = 0.02f;        // of the limiter, each block: a quarter of a second from half to full

void Mixer::ramp(Voice& voice, float goal, int samples) {
	voice.goal = goal;
	voice.slope = (goal - voice.gain) / float(samples);
	voice.ramp = samples;
}

void Mixer::end(Voice& voice) {
	if (!voice.samples || voice.ending) return;
	ramp(voice, 0, ENDING);
	voice.ending = true;
}

void Mixer::start(int number, const Source& sound) {
	Voice& voice = playing[size_t(number)];
	if (voice.samples) {
		// The faintest of those that leave makes way when there are too many. Each stays on its own bus.
		const bool music = number >= FIRST_MUSIC;
		const auto first = leaving.begin() + (music ? FIRST_MUSIC : FIRST_EFFECT);
		Voice& free = *std::min_element(first, first + (music ? MUSIC : EFFECTS),
			[](const Voice& a, const Voice& b) { return (a.samples ? a.gain : -1) < (b.samples ? b.gain : -1); });
		free = voice;
		end(free);
	}
	voice = {.samples = sound.samples.data(),
		.count = int(sound.samples.size()),
		.at = sound.from * RATE,
		.rate = std::clamp(sound.rate, 0.05, 4.0),
		.gain = sound.gain,
		.goal = sound.gain};
}

void Mixer::set_gain(int number, float gain) {
	Voice& voice = playing[size_t(number)];
	if (!voice.ending && gain != voice.goal) ramp(voice, gain, STEP);
}

void Mixer::stop(int number) { end(playing[size_t(number)]); }

void Mixer::forget_effects() {
	for (auto* voices: {&playing, &leaving}) std::fill_n(voices->begin() + FIRST_EFFECT, EFFECTS, Voice());
}

// A smooth curve through four neighbours. Straight lines between two would add a hiss to everything that is slowed down.
static float between(float before, float from, float to, float after, float part) {
	const float slope = (to - before) * 0.5f, next_slope = (after - from) * 0.5f;
	const float rest = from - to;
	return from + part * (slope + part * (-3 * rest - 2 * slope - next_slope + part * (2 * rest + slope + next_slope)));
}

void Mixer::add(Voice& voice, Block& out) {
	const float* samples = voice.samples;
	const auto sample = [&](int place) { return place >= 0 && place < voice.count ? samples[place] : 0; };
	for (float& sum: out) {
		const int place = int(voice.at);
		if (place >= voice.count) {
			voice = {};
			return;
		}
		const float part = float(voice.at - place);
		const bool inside = place > 0 && place + 2 < voice.count;
		sum += voice.gain *
			   (inside ? between(samples[place - 1], samples[place], samples[place + 1], samples[place + 2], part)
					   : between(sample(place - 1), sample(place), sample(place + 1), sample(place + 2), part));
		voice.at += voice.rate;
		if (voice.ramp == 0) continue;
		voice.gain += voice.slope;
		if (--voice.ramp > 0) continue;
		voice.gain = voice.goal;
		if (voice.ending) {
			voice = {};
			return;
		}
	}
}

void Mixer::mix_bus(Bus bus, int first, int count, Block& out) {
	Block sum{};
	for (int i = first; i < first + count; ++i)
		for (Voice* voice: {&playing[size_t(i)], &leaving[size_t(i)]})
			if (voice->samples) add(*voice, sum);
	Level& level = buses[bus];
	const float goal = level.volume * level.factor * buses[master].volume * buses[master].factor;
	const float slope = (goal - level.heard) / STEP;
	for (size_t i = 0; i < out.size(); ++i) out[i] += sum[i] * (level.heard += slope);
	level.heard = goal;
}

// Each block is turned down as far as it or the next one needs, in straight ramps: loud moments keep their shape.
void Mixer::next_block() {
	Block fresh{};
	{
		const auto locked = lock();
		if (each_step) each_step();
		mix_bus(music, FIRST_MUSIC, MUSIC, fresh);
		mix_bus(effects, FIRST_EFFECT, EFFECTS, fresh);
	}
	float next_peak = 0;
	for (const float value: fresh) next_peak = std::max(next_peak, std::abs(value));
	const auto room = [](float loudest) { return loudest > LOUDEST ? LOUDEST / loudest : 1; };
	const float goal = std::min({room(peak), room(next_peak), limit + RECOVERY});
	for (size_t i = 0; i < ready.size(); ++i) ready[i] = waiting[i] * (limit + (goal - limit) * float(i + 1) / STEP);
	waiting = fresh;
	peak = next_peak;
	limit = goal;
	taken = 0;
}

void Mixer::mix(std::span<float> out) {
	for (float& value: out) {
		gate = std::clamp(gate + (held ? -1.f : 1.f) / STEP, 0.f, 1.f);
		if (gate == 0) {
			value = 0;
			continue;
		}
		if (taken == STEP) next_block();
		value = ready[size_t(taken++)] * gate;
	}
}
