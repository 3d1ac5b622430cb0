#include "audio/instruments.h"

#include <cmath>

using namespace Synth;

const std::vector<Instrument>& instruments() {
	static const std::vector<Instrument> all = {
		{"piano", {48, 72}, 1.0, 0.8f, 0.35},
		{"epiano", {64}, 1.0, 0.7f, 0.3},
		{"guitar", {50, 64}, 1.0, 0.75f, 0.2},
		{"harp", {55, 72}, 1.1, 0.65f, 0.9},
		{"bass", {40}, 1.0, 0.95f, 0.1},
		{"tri", {45}, 0.7, 0.6f, 0.05, 0.12},
		{"flute", {69, 81}, 1.0, 0.6f, 0.12, 0.3},
		{"chip", {74}, 0.7, 0.4f, 0.05, 0.15},
		{"strings", {60, 72}, 1.0, 0.5f, 0.35, 0.35},
		{"pad", {60}, 1.0, 0.4f, 0.6, 0.4},
		{"organ", {60}, 0.8, 0.4f, 0.08, 0.12},
		{"accordion", {64, 76}, 0.8, 0.45f, 0.08, 0.15},
		{"bell", {84}, 0.9, 0.45f, 0.9},
		{"marimba", {60, 72}, 0.6, 0.8f, 0.3},
		{"kick", {}, 0.3, 0.9f},
		{"snare", {}, 0.22, 0.55f},
		{"brush", {}, 0.22, 0.4f},
		{"hat", {}, 0.07, 0.3f},
		{"shaker", {}, 0.1, 0.28f},
		{"block", {}, 0.1, 0.4f},
		{"tom", {}, 0.35, 0.7f},
		{"tamb", {}, 0.18, 0.3f},
		{"clap", {}, 0.18, 0.45f},
		{"crash", {}, 0.7, 0.25f},
	};
	return all;
}

const Instrument* find_instrument(std::string_view name) {
	for (const Instrument& instrument: instruments())
		if (instrument.name == name) return &instrument;
	return nullptr;
}

// The levels of harmonics 1 to count.
template <class Level> static Table harmonic_table(int count, Level level) {
	std::vector<float> levels;
	for (int h = 1; h <= count; ++h) levels.push_back(float(level(h)));
	return table(levels);
}

// A hammer, a key, a nail: a short burst at the start.
static void click(Buffer& out, double seconds, double amount) {
	const int count = std::min(int(out.size()), int(seconds * RATE));
	double low = 0;
	for (int i = 0; i < count; ++i) {
		low += 0.35 * (noise(13 * unsigned(i) + 977) - low);
		out[size_t(i)] += float(low * amount * (1 - double(i) / count));
	}
}

static void breath(Buffer& out, double level, double chiff) {
	constexpr double LENGTH = 0.08 * RATE;
	double low = 0;
	for (size_t i = 0; i < out.size(); ++i) {
		low += 0.2 * (noise(unsigned(i)) - low);
		out[i] += float(low * (level + chiff * std::max(0., 1 - double(i) / LENGTH)));
	}
}

static void epiano(Buffer& out, double f) {
	const double dulling = std::exp(-7. / RATE), fall = std::exp(-1.7 / RATE);
	double phase = 0, bright = 1.3, level = 1;
	for (float& sample: out) {
		sample = float(std::sin(phase + (bright + 0.15) * std::sin(phase)) * level);
		phase += 2 * M_PI * f / RATE;
		bright *= dulling;
		level *= fall;
	}
	partials(out, 7 * f, {{1, 0.1, 40}});
}

// ---- drums
// A skin: its pitch falls by `bend` hertz while it fades.
static void skin(Buffer& out, double f, double bend, double bend_decay, double decay, double overtone) {
	const double settle = std::exp(-bend_decay / RATE), fall = std::exp(-decay / RATE);
	double phase = 0, bent = 1, level = 1;
	for (float& sample: out) {
		phase += 2 * M_PI * (f + bend * bent) / RATE;
		sample = float((std::sin(phase) + overtone * bent * std::sin(2 * phase)) * level);
		bent *= settle;
		level *= fall;
	}
}

struct Rattle {
	double decay, high, low, rise = 0;
};
template <class Shape> static void rattle(Buffer& out, const Rattle& drum, Shape shape) {
	const double fall = std::exp(-drum.decay / RATE);
	double level = 1, high = 0, low = 0;
	for (size_t i = 0; i < out.size(); ++i) {
		const double t = double(i) / RATE;
		high += drum.high * (noise(3 * unsigned(i) + 101) - high);
		low += drum.low * (high - low);
		const double rising = drum.rise > 0 ? std::min(1., t / drum.rise) : 1;
		out[i] = float((high - low) * level * rising * shape(t));
		level *= fall;
	}
}

static void drum(std::string_view name, Buffer& out) {
	const auto even = [](double) { return 1.; };
	if (name == "kick") {
		skin(out, 46, 78, 32, 11, 0);
		click(out, 0.003, 0.4);
	}
	if (name == "tom") {
		skin(out, 92, 60, 14, 8.5, 0.15);
		click(out, 0.005, 0.35);
	}
	if (name == "block") partials(out, 1040, {{1, 1, 45}, {2.2, 0.45, 60}});
	if (name == "snare") {
		rattle(out, {20, 0.9, 0.12}, even);
		partials(out, 185, {{1, 0.55, 28}, {1.6, 0.25, 34}});
	}
	if (name == "clap")  // many hands: three bursts, then the rest
		rattle(out, {16, 0.55, 0.1}, [](double t) { return t <= 0.033 ? 1.2 * (1 - std::fmod(t, 0.011) / 0.011) : 1; });
	if (name == "brush") rattle(out, {13, 0.45, 0.1, 0.018}, even);
	if (name == "hat") rattle(out, {70, 1, 0.55}, even);
	if (name == "shaker") rattle(out, {32, 0.9, 0.45, 0.012}, even);
	if (name == "tamb") {
		rattle(out, {17, 1, 0.5}, [](double t) { return 0.55 + 0.45 * std::abs(std::sin(190 * t)); });
		partials(out, 3900, {{1, 0.08, 17}, {1.37, 0.06, 20.4}, {1.83, 0.05, 23.8}});
	}
	if (name == "crash") {
		rattle(out, {3.4, 1, 0.35}, even);
		partials(out, 3100, {{1, 0.08, 3.4}, {1.37, 0.06, 4.08}, {1.83, 0.05, 4.76}});
	}
}

// Fills the buffer with a note of f hertz; answers with its attack in seconds.
static double sound(std::string_view name, Buffer& out, double f) {
	const int count = harmonics(f);
	if (name == "piano") {
		const Table bright = harmonic_table(count, [](int h) { return std::pow(h, -1.1) * std::exp(-0.22 * h); });
		fading(out, bright, table({1, 0.3f, 0.08f}), f, {0.6, 3.2, 0.4, 1, 5, 0.0015});
		click(out, 0.012, 0.3);
	} else if (name == "epiano") {
		epiano(out, f);
	} else if (name == "bass") {
		fading(out, table({1, 0.55f, 0.28f, 0.14f, 0.07f, 0.03f}), table({1, 0.3f}), f, {0.7, 2.5, 0.3, 0.8, 6});
		click(out, 0.006, 0.2);
	} else if (name == "tri") {
		const auto level = [](int h) { return h % 2 == 0 ? 0 : (h % 4 == 1 ? 1. : -1.) / (h * h); };
		osc(out, harmonic_table(std::min(count, 15), level), f, 1);
		return 0.005;
	} else if (name == "flute") {
		osc(out, table({1, 0.2f, 0.06f}), f, 1, {}, {0.006, 5.1, 0.2});
		breath(out, 0.06, 0.4);
		return 0.045;
	} else if (name == "chip") {
		const auto level = [](int h) { return std::sin(M_PI * h / 3) / h; };
		osc(out, harmonic_table(std::min(count, 24), level), f, 1, {0.0025, 0.45}, {0.005, 5.8, 0.15});
		return 0.004;
	} else if (name == "strings") {
		const auto level = [](int h) { return std::exp(-0.09 * h) / h; };
		osc(out, harmonic_table(count, level), f, 1, {0.0045, 0.8}, {0.005, 5.4, 0.25});
		return 0.12;
	} else if (name == "pad") {
		osc(out, harmonic_table(count, [](int h) { return std::exp(-0.3 * h) / h; }), f, 1, {0.006, 0.8});
		return 0.3;
	} else if (name == "accordion") {
		const auto level = [](int h) { return (h % 2 ? 0.8 : 0.45) * std::exp(-0.12 * h) / std::sqrt(h); };
		osc(out, harmonic_table(count, level), f, 1, {0.007, 0.8});
		return 0.03;
	} else if (name == "organ") {
		constexpr double STOPS[] = {0.8, 0.5, 0.28, 0.2, 0, 0.08, 0, 0.05};
		osc(out, harmonic_table(std::min(count, 8), [&](int h) { return STOPS[h - 1]; }), f, 1, {0.0015, 0.8});
		click(out, 0.004, 0.25);
		return 0.012;
	} else if (name == "bell") {
		partials(out, f, {{1, 1, 2.6}, {2.76, 0.4, 5.5}, {5.4, 0.15, 10}});
		click(out, 0.002, 0.3);
		return 0.001;
	} else if (name == "marimba") {
		partials(out, f, {{1, 1, 6}, {3.93, 0.14, 15}});
		click(out, 0.004, 0.25);
		return 0.0015;
	}
	return 0.002;
}

static Orchestra::Tone make(const Instrument& instrument, double root) {
	constexpr double TAIL = 0.03;
	const std::string_view name = instrument.name;
	Buffer out = buf(instrument.seconds);
	double attack = 0.0005;
	if (instrument.drum()) {
		drum(name, out);
	} else if (name == "guitar" || name == "harp") {
		auto [string, real] = name == "guitar" ? pluck(hz(root), instrument.seconds, 0.3, 1.3, 0.2)
											   : pluck(hz(root), instrument.seconds, 0.6, 2.4, 0.3);
		out = std::move(string);
		root = 69 + 12 * std::log2(real / 440);
		attack = 0.002;
	} else {
		attack = sound(name, out, hz(root));
	}
	return {finish(std::move(out), attack, TAIL), root};
}

Orchestra Orchestra::make() {
	Orchestra all;
	for (const Instrument& instrument: instruments()) {
		std::vector<Orchestra::Tone>& tones = all.tones.emplace_back();
		for (const int root: instrument.roots) tones.push_back(::make(instrument, root));
		if (instrument.drum()) tones.push_back(::make(instrument, 60));
	}
	return all;
}

const Orchestra& Orchestra::shared() {
	static const Orchestra orchestra = make();
	return orchestra;
}

const Orchestra::Tone& Orchestra::pick(size_t instrument, int note) const {
	const std::vector<Tone>& all = tones[instrument];
	const Tone* nearest = &all[0];
	for (const Tone& tone: all)
		if (std::abs(tone.root - note) < std::abs(nearest->root - note)) nearest = &tone;
	return *nearest;
}
