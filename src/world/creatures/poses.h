#pragma once
// How creatures hold themselves: for each limb what is added to its rest, at every moment. Nothing here keeps a state.
// Lengths are those of a body of size 1, angles radians: a positive x turns the head down and swings a hanging leg back,
// a positive y turns to the creature's right (+x), a positive z lifts what is on that side.
#include "base/names.h"
#include "world/creatures/creature.h"

#include <array>

enum class CreatureLoop : uint8_t { idle, graze, sleep, dance, fly, swim, sit };
template <> struct Names<CreatureLoop> {
	static constexpr std::string_view all[] = {"idle", "graze", "sleep", "dance", "fly", "swim", "sit"};
};

enum class Gesture : uint8_t { eat, peck, happy, hit, die, attack, jump, spin };
template <> struct Names<Gesture> {
	static constexpr std::string_view all[] = {"eat", "peck", "happy", "hit", "die", "attack", "jump", "spin"};
};

struct CreaturePose {
	struct Part {
		vec3 move{0}, turn{0}, scale{1};
	};
	std::array<Part, LIMBS> parts{};
	float loose = 0;  // 0: feet that can reach the ground stand there, 1: they go along with the legs as told
	float mouth = 0;  // 1: it touches the grass
	float step = 0;   // how far the left foot of those on two legs is put forward
	float below = 0;  // above 0: may be under the ground
	float rests = 0;  // 1: the feet lie where they are told here, from the creature's place
	std::array<vec3, 4> feet{};

	Part& operator[](Limb limb) { return parts[size_t(limb)]; }
	const Part& operator[](Limb limb) const { return parts[size_t(limb)]; }
	CreaturePose mixed(const CreaturePose& to, float amount) const;
};

// What a pose is made of.
struct CreatureMoment {
	CreatureFamily family = CreatureFamily::quad;
	std::string_view id;
	float height = 1, leg = 0.3f, hover = 0;  // of a body of size 1

	double time = 0;          // seconds of its own clock
	float phase = 0;          // of its steps: a whole number is a full turn, in which each foot stands and swings once
	float period = 1;         // seconds a turn takes
	vec2 way{0};              // over the ground, in the body's frame (x to its right, y ahead), lengths a second
	float walk = 0;           // 0 stands, 1 goes
	float trot = 0, run = 0;  // how far walking has become trotting, and that a gallop
	float graze = 0, sleep = 0, dance = 0, fly = 0, swim = 0, sit = 0;  // how much of each loop, 0 to 1
};

namespace CreaturePoses {
CreaturePose loops(const CreatureMoment&);  // moving and resting, all that goes on by itself
// On top of it. "blow": the seconds from the beginning of an attack until it lands.
void add(CreaturePose&, const CreatureMoment&, Gesture, float seconds, float blow);
float duration(Gesture, float blow = 0.4f);
}
