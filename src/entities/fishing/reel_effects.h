#pragma once
// How the reel moves, apart from its rules: the fish's pose, the crank, shakes, flashes, bubbles, drops and sparks. Its
// chance is its own, so that nothing shown changes a fight. Lengths are units of the panel: x runs across the water, whose
// middle is at 23, and y is the depth.
#include "engine/ui/canvas.h"
#include "entities/fishing/fight.h"

class ReelEffects {
public:
	static constexpr float MIDDLE = 23;

	ReelEffects(const Fight&, uint64_t seed);
	void advance(float seconds);

	struct Pose {
		vec2 at{MIDDLE, 0};
		float scale = 1, turn = 0, opacity = 1;
	} fish;
	float bar_top = 0;
	vec2 bar_jitter{0}, fish_jitter{0}, chest_jitter{0}, shake{0};
	float crank = 0, crank_speed = 0;                       // radians, and a second
	float panel_flash = 0, bar_flash = 0, meter_flash = 0;  // meter: -1 red to 1 light
	float meter = float(Reel::START);                       // as it is shown
	float banner = -1, chest_flight = -1;                   // seconds; -1: not begun
	vec2 chest_from{0};
	float hint = 0;  // its opacity

	struct Particle {
		enum Kind : uint8_t { drop, bubble, spark, ring } kind;
		vec2 at, speed{0};
		float life, radius, grown = 0;  // grown: a ring's radius in the end
		Colour colour = {};
		float phase = 0, age = 0;
	};
	std::vector<Particle> particles;
	struct Word {
		vec2 at;
		float age = 0;
	};
	std::vector<Word> words;  // "treasure", floating up

private:
	void react(Reel::Event);
	void pose();
	void pose_catch(float part);
	void pose_escape(float part);
	void fade(float seconds);
	void turn_crank(float seconds);
	void bubble(float seconds);
	void drift(float seconds);
	void start_shake(float seconds, float strength);

	void add(Particle);
	void splash(vec2 at, int count, float speed);
	void add_bubble(vec2 at);
	void sparkle(vec2 at, int count, float radius, Colour);
	void ring(vec2 at, Colour, float from, float to, float life);
	float between(float low, float high) { return float(chance.real(low, high)); }
	vec2 scattered(float x, float y) {
		const float across = between(-x, x);
		return {across, between(-y, y)};
	}
	vec2 fish_place() const { return {MIDDLE, fight.reel.fish_center()}; }

	const Fight& fight;
	Rng chance;
	float shaking = 0, strength = 0;
	float next_bubble = 0, next_trail = 0;
	vec2 outro_from{0};
	bool splashed = false;
	float escapes = 1;  // 1: downward
};
