/*
 * Keeps slow moments, runs of rising notes and signs of danger on a clock of real seconds. Callers
 * leave entries that are dated by that clock, and real_frame() moves it on, drops the slow moments
 * and dangers that have run out, and sets the game's speed, the music's volume and the heartbeat
 * from the rest.
 */
#include "entities/juice.h"

#include "engine/sound/sound.h"

#include <cmath>

constexpr int LADDER[] = {0, 2, 4, 7, 9, 12, 14, 16, 19, 21, 24};  // semitones: a scale without a wrong note
constexpr int MILESTONES[] = {5, 10, 20, 30, 50};
constexpr std::string_view ANNOUNCED[] = {"rock", "kill", "ember", "crow"};
constexpr double DANGER_LASTS = 0.25, UNTIL_HEARTBEAT = 0.4;  // seconds

template <class List, class Value> static bool holds(const List& list, const Value& value) {
	return std::find(std::begin(list), std::end(list), value) != std::end(list);
}

static float between(float from, float to, float part) { return from + (to - from) * part; }

// Moves toward its goal by the same share in equal times. "left" is what is left of the way after 1/60 s.
static void follow(float& value, float goal, float left, double seconds) {
	// Two frames of 1/60 s at 0.9 leave 0.81 of the way, just as one of 1/30 s does.
	value = between(value, goal, 1 - std::pow(left, float(60 * seconds)));
}

JuiceModule::JuiceModule(Game& whole) : Module(whole) {}
// The mixer is shared, so music lowered here would otherwise stay low.
JuiceModule::~JuiceModule() { Sound::mixer().set_factor(Mixer::music, 1); }

// ---- hit-stop

void JuiceModule::slow(float scale, float seconds) {
	if (seconds <= 0) return;
	slownesses.push_back({std::clamp(scale, 0.02f, 1.f), now + seconds});
	set_time_scale();
}

void JuiceModule::set_time_scale() {
	std::erase_if(slownesses, [this](const Slowness& one) { return one.until <= now; });
	game.time_scale = 1;
	// The slowest one wins; they do not multiply.
	for (const Slowness& one: slownesses) game.time_scale = std::min(game.time_scale, one.scale);
}

// ---- runs

double JuiceModule::run_note(const std::string& kind, double window) {
	Run& run = runs[kind];
	if (now - run.at > window) run.length = 0;
	run.at = now;
	const int length = ++run.length;
	if (holds(MILESTONES, length) && holds(ANNOUNCED, kind)) announce(length);
	// The first note has pitch 1, the sixth 2, and from the eleventh on it stays at 4.
	return std::exp2(LADDER[std::min(length, int(std::size(LADDER))) - 1] / 12.0);
}

void JuiceModule::announce(int length) {
	const vec3 at = game.player.position;
	game.fx.text(at + vec3(0, 0.5f, 0), fmt::format("×{}", length), "ffe08a", 52);
	game.fx.burst(Burst::sparkle, at + vec3(0, 1, 0), 8 + length / 2, 0.9f);
	game.sfx("combo", -6, 1 + std::min(0.5, 0.01 * length));
}

// ---- danger

void JuiceModule::tension(const std::string& source, float level) {
	if (level <= 0) dangers.erase(source);
	else dangers[source] = {std::min(level, 1.f), now + DANGER_LASTS};
}

float JuiceModule::danger() {
	float highest = 0;
	std::erase_if(dangers, [this](const auto& source) { return source.second.until < now; });
	for (const auto& [source, one]: dangers) highest = std::max(highest, one.level);
	return highest;
}

void JuiceModule::beat(float volume_db) {
	game.sfx("heartbeat", volume_db);
	game.ui->pulse(0.55f);
	game.shown_size -= 0.35f;
}

void JuiceModule::real_frame(double seconds) {
	now += seconds;
	set_time_scale();

	const float level = danger();
	if (level <= 0.05f) danger_since.reset();
	else if (!danger_since) danger_since = now;
	// A short scare passes without a heartbeat: the level must stay above 0.05 for more than 0.4
	// s.
	const bool on = danger_since && now - *danger_since > UNTIL_HEARTBEAT;
	follow(felt, on ? level : 0, 0.92f, seconds);
	follow(duck_db, -9 * felt, 0.9f, seconds);
	// Full danger means -9 dB, a factor of about 0.35.
	Sound::mixer().set_factor(Mixer::music, std::pow(10.f, duck_db / 20));

	if (!on || now < next_beat) return;
	next_beat = now + between(0.98f, 0.52f, level);
	beat(between(-12, -3, level));
}
