#pragma once
// Words in which poses are told. Only poses.cpp, gestures.cpp and rests.cpp include this.
#include "world/creatures/poses.h"
#include "world/people/life.h"

#include <cmath>

struct Posing {
	const CreatureMoment& now;
	CreaturePose& pose;

	void turn(Limb limb, vec3 angles) const { pose[limb].turn += angles; }
	void move(Limb limb, vec3 way) const { pose[limb].move += way; }
	void scale(Limb limb, vec3 by) const { pose[limb].scale *= by; }
	void nod(Limb limb, float angle) const { pose[limb].turn.x += angle; }
	// The outer ends of a pair go up, and back where "ahead" is above 0.
	void lift(Limb left, float amount, float ahead = 0) const {
		turn(left, {ahead, 0, -amount});
		turn(Limb(int(left) + 1), {ahead, 0, amount});
	}
	void wings(float amount) const { lift(Limb::left_wing, amount); }
	void arms(float amount, float ahead = 0) const { lift(Limb::left_arm, amount, ahead); }
	void squash(float amount) const { scale(Limb::body, {1 + 0.6f * amount, 1 - amount, 1 + 0.6f * amount}); }

	float wave(double rate, double shift = 0) const { return float(std::sin(rate * now.time + shift)); }
	float twitch(double rate, int rarity, double shift = 0) const {  // mostly 0, now and then up to 1
		return std::pow(std::max(0.f, wave(rate, shift)), float(rarity));
	}
};

// One bump from 0 to 1 and back.
inline float arc(float at, float from, float to) {
	return at <= from || at >= to ? 0 : std::sin(PI * (at - from) / (to - from));
}

inline float place_in(float phase) { return phase - std::floor(phase); }

void bend_to_grass(const Posing&, float down);  // of those on four legs
void rest_pet(const Posing&);                   // sitting and lying
