/*
 * Makes sound by arithmetic, sample by sample, in buffers of floats. A caller gets a silent buffer
 * from buf, lays tones over each other with osc, fading or partials, or takes a whole string from
 * pluck, and hands the result to finish, which softens the ends and sets the level. Tones of the
 * first two are read from tables that hold one swing. The only shared state is the noise, made at
 * its first use and constant from then on.
 */
#include "audio/synth.h"

#include "base/files.h"
#include "base/rng.h"

#include <cmath>

namespace Synth {
static constexpr double TURN = 2 * M_PI;

Buffer buf(double seconds) { return Buffer(size_t(std::max(1., seconds * RATE))); }
double hz(double note) { return 440 * std::pow(2, (note - 69) / 12); }
int harmonics(double f, double limit) { return std::max(1, int(limit / f)); }

// A plucked string keeps the tone of the noise that it starts with. After so many draws, those of the guitar and the harp
// start with a full one; most others sound thin.
static Buffer make_noise() {
	Rng rng(90210);
	for (int i = 0; i < 80456; ++i) rng.real();
	Buffer values(32768);
	for (float& value: values) value = float(rng.real(-1, 1));
	return values;
}

float noise(unsigned number) {
	static const Buffer values = make_noise();
	// The mask goes round only because the length, 32,768, is a power of two.
	return values[number & 32767];
}

Table table(const std::vector<float>& levels, int size) {
	Table swing(size_t(size) + 1);
	for (size_t k = 0; k < levels.size(); ++k)
		for (int j = 0; j < size && levels[k] != 0; ++j)
			swing[size_t(j)] += levels[k] * float(std::sin(TURN * double(k + 1) * j / size));
	swing.back() = swing.front();  // what lies between two entries never needs to go round
	return swing;
}

static double look_up(const Table& table, double at) {
	// The place has to be at least 0 and below the size without the extra entry, since the next
	// entry is read too.
	const auto place = size_t(at);
	return table[place] + (table[place + 1] - table[place]) * (at - double(place));
}

void osc(Buffer& out, const Table& table, double f, double gain, Second second, Vibrato vibrato) {
	const double size = double(table.size() - 1), step = f * size / RATE;
	const int delay = int(vibrato.after * RATE);
	double at = 0, second_at = 0.37 * size, swing = 0;
	const auto go = [size](double& place, double by) {
		place += by;
		// One subtraction is enough as long as a step is shorter than the table, which means a
		// frequency below RATE.
		if (place >= size) place -= size;
	};
	for (int i = 0; i < int(out.size()); ++i) {
		double factor = 1;
		if (vibrato.depth > 0 && i > delay) {
			// The vibrato swells in over 0.3 seconds after its delay, so the pitch doesn't jump.
			factor += vibrato.depth * std::sin(swing) * std::min(1., (i - delay) / (0.3 * RATE));
			swing += TURN * vibrato.rate / RATE;
		}
		go(at, step * factor);
		double value = look_up(table, at);
		if (second.gain > 0) {
			go(second_at, step * (1 + second.off) * factor);
			value += look_up(table, second_at) * second.gain;
		}
		out[size_t(i)] += float(value * gain);
	}
}

void fading(Buffer& out, const Table& bright, const Table& dull, double f, const Fall& fall) {
	const double size = double(bright.size() - 1), step = f * size / RATE;
	// Each decay is a rate per second: with 2, a level is down to exp(-2), about 0.14, after one
	// second.
	const double fall1 = std::exp(-fall.decay1 / RATE), fall2 = std::exp(-fall.decay2 / RATE);
	const double dulling = std::exp(-fall.dulling / RATE);
	double at = 0, second_at = 0.25 * size, level1 = fall.level1, level2 = fall.level2, brightness = 1;
	for (float& sample: out) {
		at += step;
		if (at >= size) at -= size;
		const double soft = look_up(dull, at);
		// Brightness falls from 1 towards 0, which slides the tone from the bright table to the
		// dull one.
		double value = soft + (look_up(bright, at) - soft) * brightness;
		if (fall.off > 0) {
			second_at += step * (1 + fall.off);
			if (second_at >= size) second_at -= size;
			value += look_up(dull, second_at) * 0.35;
		}
		sample += float(value * (level1 + level2));
		level1 *= fall1;
		level2 *= fall2;
		brightness *= dulling;
	}
}

void partials(Buffer& out, double f, const std::vector<Partial>& all, int start) {
	for (size_t p = 0; p < all.size(); ++p) {
		const double frequency = f * all[p].ratio;
		// Above half the rate a partial would fold back as a wrong, lower tone; this stops a
		// little before that.
		if (frequency >= 0.45 * RATE) continue;
		const double step = TURN * frequency / RATE, fall = std::exp(-all[p].decay / RATE);
		// Shifted phases keep the partials from all starting at the same point of their swing.
		double phase = 0.9 * double(p), level = all[p].level;
		for (size_t i = size_t(start); i < out.size(); ++i) {
			out[i] += float(std::sin(phase) * level);
			phase += step;
			level *= fall;
		}
	}
}

// A burst of noise runs round a loop as long as one swing, and is smoothed a little in each round.
std::pair<Buffer, double> pluck(double f, double seconds, double bright, double t60, double pick) {
	const auto period = size_t(std::max(2., RATE / f));  // smoothing adds the half sample that this lacks
	// Only whole periods fit the loop, so the pitch is a little off: 440 Hz gives 50 samples and
	// really 22050 / 50.5 = 436.6 Hz. The caller gets this value to make up for it.
	const double real = RATE / (double(period) + 0.5);
	// After real * t60 rounds the factors multiply to 0.001, which is 60 dB down.
	const double keep = std::pow(0.001, 1 / (real * t60));

	std::vector<double> burst(period);
	double low = 0, mean = 0;
	for (size_t j = 0; j < period; ++j) {
		low += bright * (noise(unsigned(7 * j + 311)) - low);
		burst[j] = low;
		mean += low / double(period);
	}
	// Averaging neighbours doesn't weaken a constant offset, so it would outlast the tone if it
	// stayed in the loop.
	for (double& value: burst) value -= mean;
	const size_t distance = std::max<size_t>(1, size_t(double(period) * pick));
	std::vector<double> loop(period);
	// Taking away a shifted copy thins out some harmonics, as the place of the pick does. It reads
	// burst and writes loop, so that no changed value is read again. A pick above 1 would take the
	// index below zero.
	for (size_t j = 0; j < period; ++j) loop[j] = burst[j] - 0.8 * burst[(j + period - distance) % period];

	Buffer out = buf(seconds);
	size_t at = 0;
	double previous = loop.back();
	for (float& sample: out) {
		const double now = loop[at];
		// The old value is kept in previous before the next step, so each average uses two values
		// of the same round.
		loop[at] = keep * 0.5 * (now + previous);
		previous = now;
		sample = float(now);
		at = (at + 1) % period;
	}
	return {std::move(out), real};
}

float peak(const Buffer& samples) {
	float highest = 0;
	for (const float sample: samples) highest = std::max(highest, std::abs(sample));
	return highest;
}

void scale(Buffer& samples, float by) {
	for (float& sample: samples) sample *= by;
}

Sample finish(Buffer samples, double attack, double tail) {
	const size_t count = samples.size();
	const auto length = [count](double seconds) { return std::min(count, size_t(std::max(1., seconds * RATE))); };
	const size_t rise = length(attack), fall = length(tail);
	for (size_t i = 0; i < rise; ++i) samples[i] *= float(i) / float(rise);
	for (size_t i = 0; i < fall; ++i) samples[count - 1 - i] *= float(i) / float(fall);
	// Measured after the fades, which may have cut the loudest sample.
	float highest = peak(samples);
	// Levels from 0.2 to 0.98 stay as they are, and so does silence. A peak of 0.15 is raised to
	// 0.9, and the norm becomes 1 / 0.9 = 1.11.
	if (highest > 0.98f || (highest > 0 && highest < 0.2f)) {
		scale(samples, 0.9f / highest);
		highest = 0.9f;
	}
	return {std::move(samples), 1 / std::max(highest, 0.0001f), double(count) / RATE};
}

bool save_wav(const std::string& path, const Buffer& samples, int rate) {
	std::string file;
	const auto number = [&file](uint32_t value, int bytes) {
		for (int i = 0; i < bytes; ++i) file += char(value >> (8 * i) & 255);
	};
	const auto size = uint32_t(samples.size() * 2);
	file += "RIFF";
	// The size counts what follows it: 36 more bytes of header, then two for each sample.
	number(36 + size, 4);
	file += "WAVEfmt ";
	number(16, 4);
	number(1, 2);
	number(1, 2);  // whole numbers, one channel
	number(uint32_t(rate), 4);
	number(uint32_t(rate) * 2, 4);
	number(2, 2);
	number(16, 2);
	file += "data";
	number(size, 4);
	// Clamped first, as a louder sample would wrap round to the other sign in 16 bits. A negative
	// value keeps its sign in the low two bytes.
	for (const float sample: samples) number(uint32_t(int(std::clamp(sample, -1.f, 1.f) * 32767)), 2);
	return Files::replace(path, file);
}
}
