#pragma once
// Sound out of memory: 32 voices, mixed into one channel of 22,050 samples a second. Every later change of a level, every
// stop and every voice that is taken over is a short ramp, so nothing clicks; a sound's own start is left as sharp as
// it is.
//
//	Mixer& mixer = Sound::mixer();
//	const auto lock = mixer.lock();
//	mixer.start(3, {.samples = chop, .gain = 0.7f, .rate = 1.1});
//
// The sound device asks from a thread of its own. Whoever touches voices holds the lock, and only for a moment.
#include <array>
#include <atomic>
#include <functional>
#include <mutex>
#include <span>

class Mixer {
public:
	static constexpr int RATE = 22050;                    // samples a second
	static constexpr int STEP = 110;                      // samples between two calls of each_step: 5 ms
	static constexpr int FIRST_EFFECT = 0, EFFECTS = 14;  // the voices of each pool
	static constexpr int FIRST_MUSIC = 14, MUSIC = 18, VOICES = 32;

	// ---- buses: the player's volume, and a factor for the game's own use (danger, muting). Both 0 to 1, without the lock.
	enum Bus : uint8_t { master, music, effects };
	void set_volume(Bus bus, float volume) { buses[bus].volume = volume; }
	void set_factor(Bus bus, float factor) { buses[bus].factor = factor; }
	float volume(Bus bus) const { return buses[bus].volume; }
	float factor(Bus bus) const { return buses[bus].factor; }

	// ---- voices, with the lock
	struct Source {
		std::span<const float> samples;  // they stay where they are until the voice is silent
		float gain = 1;
		double rate = 1;  // 0.05 to 4: 2 is twice as fast and an octave higher
		double from = 0;  // seconds into the samples
	};
	[[nodiscard]] std::unique_lock<std::mutex> lock() { return std::unique_lock(mutex); }
	void start(int voice, const Source&);
	void set_gain(int voice, float gain);
	void stop(int voice);
	bool sounds(int voice) const { return playing[size_t(voice)].samples && !playing[size_t(voice)].ending; }
	void forget_effects();  // at once: for those that nobody could hear

	std::function<void()> each_step;  // called with the lock, before each 5 ms of sound; may not allocate memory

	// ---- what the device or a recording takes
	void mix(std::span<float> out);
	void hold(bool on) { held = on; }  // silent, and nothing goes on

private:
	struct Voice {
		const float* samples = nullptr;  // none: silent
		int count = 0;
		double at = 0, rate = 1;
		float gain = 0, slope = 0, goal = 0;
		int ramp = 0;  // samples left until the goal
		bool ending = false;
	};
	struct Level {
		std::atomic<float> volume{1}, factor{1};
		float heard = 1;  // where its own ramp stands
	};
	using Block = std::array<float, STEP>;

	static void ramp(Voice&, float goal, int samples);
	static void end(Voice&);
	static void add(Voice&, Block&);
	void mix_bus(Bus, int first, int count, Block& out);
	void next_block();

	std::mutex mutex;
	std::array<Level, 3> buses;
	std::array<Voice, VOICES> playing;
	std::array<Voice, VOICES> leaving;  // what sounded on a voice when it was taken over
	Block waiting{}, ready{};           // the limiter looks one block ahead
	int taken = STEP;
	float peak = 0, limit = 1;
	float gate = 1;
	std::atomic<bool> held{false};
};

// The sound device of this computer or page. Without one the game goes on in silence.
namespace Sound {
Mixer& mixer();
void open();
void close();
}
