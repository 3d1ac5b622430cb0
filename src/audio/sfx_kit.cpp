#include "audio/sfx_kit.h"

#include "base/angles.h"

#include <cmath>

using Synth::RATE;

// Where a layer lies in the buffer, and how loud it is from sample to sample.
struct SfxKit::Stretch {
	float* samples;
	int count, rise, close;
	double level, fall;

	Stretch(Synth::Buffer& out, double at, double lasts, double gain, double decay, double attack, int closing)
		: samples(out.data() + std::min(size_t(at * RATE), out.size())),
		  count(std::min(int(lasts * RATE), int(out.size()) - int(at * RATE))),
		  rise(std::max(1, int(attack * RATE))),
		  close(std::min(count, closing)),
		  level(gain),
		  fall(std::exp(-decay / RATE)) {}

	void add(int i, double value) {
		double now = level;
		if (i < rise) now *= double(i) / rise;
		if (i > count - close) now *= double(count - i) / close;
		samples[i] += float(value * now);
		level *= fall;
	}
};

static double swing(SfxWave wave, double phase) {
	switch (wave) {
	case SIN: return std::sin(FULL_TURN * phase);
	case TRI: return 1 - 4 * std::abs(phase - 0.5);
	case SQR: return phase < 0.5 ? 0.8 : -0.8;
	case SAW: return 2 * phase - 1;
	}
	return 0;
}

// A frequency that glides evenly in pitch and may tremble.
namespace {
struct Glide {
	double f, factor, vib, vib_step, vib_phase = 0, phase = 0;
	Glide(double from, double to, int count, double depth, double rate)
		: f(from),
		  factor(std::pow(to / from, 1. / count)),
		  vib(depth),
		  vib_step(FULL_TURN * rate / RATE) {}
	double next() {
		phase += f * (vib > 0 ? 1 + vib * std::sin(vib_phase) : 1) / RATE;
		phase -= std::floor(phase);
		vib_phase += vib_step;
		f *= factor;
		return phase;
	}
};
}

void SfxKit::tone(SfxWave wave, double from, double to, double at, double lasts, double gain, double decay, Tone more) {
	Stretch stretch(out, at, lasts, gain, decay, more.attack, 132);
	if (stretch.count <= 0) return;
	Glide glide(from, to, stretch.count, more.vib, more.vib_rate);
	double low = 0;
	for (int i = 0; i < stretch.count; ++i) {
		low += more.lp * (swing(wave, glide.next()) - low);
		stretch.add(i, low);
	}
}

void SfxKit::noise(double at, double lasts, double gain, double decay, Noise more) {
	Stretch stretch(out, at, lasts, gain, decay, more.attack, 176);
	if (stretch.count <= 0) return;
	const unsigned start = rng.raw() & 32767;
	double pass = more.lp, low = 0, lower = 0, gate = 1;
	const double sweep = more.lp_end >= 0 ? (more.lp_end - more.lp) / stretch.count : 0;
	for (int i = 0; i < stretch.count; ++i) {
		if (more.crackle > 0 && i % 90 == 0) gate = Synth::noise(7 * unsigned(i) + start) > more.crackle - 1 ? 1 : 0.15;
		low += pass * (Synth::noise(unsigned(i) + start) - low);
		lower += more.hp * (low - lower);
		stretch.add(i, (low - lower) * gate);
		pass += sweep;
	}
}

void SfxKit::voice(
	double from, double to, double at, double lasts, double gain, Mouth mouth, double decay, Voice more) {
	Stretch stretch(out, at, lasts, gain, decay, more.attack, 441);
	if (stretch.count <= 0) return;
	Glide glide(from, to, stretch.count, more.vib, more.vib_rate);
	double centre = mouth.from, low = 0, band = 0;
	const double moves = std::pow(mouth.to / mouth.from, 1. / stretch.count);
	for (int i = 0; i < stretch.count; ++i) {
		const double source = 2 * glide.next() - 1 + more.breath * Synth::noise(5 * unsigned(i));
		const double tuning = 2 * std::sin(FULL_TURN / 2 * std::min(centre, 5000.) / RATE);
		low += tuning * band;
		band += tuning * (source - low - mouth.damping * band);
		stretch.add(i, band);
		centre *= moves;
	}
}

void SfxKit::chime(double f, double at, double lasts, double gain, double decay) {
	const auto partial = [&](double ratio, double length, double level, double falls) {
		// What is too high for our samples would come out as some low tone.
		if (f * ratio < RATE / 2)
			tone(SIN, f * ratio, f * ratio, at, length * lasts, level * gain, falls * decay, {.attack = 0.001});
	};
	partial(1, 1, 1, 1);
	partial(2.76, 0.6, 0.35, 2.2);
	partial(5.4, 0.3, 0.12, 4);
}

void SfxKit::arp(
	SfxWave wave, std::initializer_list<int> notes, double at, double every, double lasts, double gain, double decay) {
	for (const int note: notes) {
		const double f = Synth::hz(note);
		tone(wave, f, f, at, lasts, gain, decay, {.attack = 0.002, .lp = wave == SQR ? 0.35 : 1});
		at += every;
	}
}
