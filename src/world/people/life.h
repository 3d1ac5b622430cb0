#pragma once
// What makes people and creatures alive alike: goals are followed, eyes blink, one pose passes over into the next, and
// nobody sinks into the ground.
#include "engine/maths.h"

#include <algorithm>
#include <cmath>
#include <span>

inline float smoothstep(float from, float to, float at) {
	const float way = std::clamp((at - from) / (to - from), 0.f, 1.f);
	return way * way * (3 - 2 * way);
}

// Moves toward its goal by the same share in equal times, however long a frame is.
template <class T> void follow(T& value, T goal, float rate, float seconds) {
	value += (goal - value) * (1 - std::exp(-rate * seconds));
}

// How high the lowest of these points is, once they are moved there.
inline float lowest(const mat4& at, std::span<const vec3> points) {
	float y = 1e30f;
	for (const vec3& point: points) y = std::min(y, at[0].y * point.x + at[1].y * point.y + at[2].y * point.z);
	return y + at[3].y;
}

class Blink {
public:
	explicit Blink(double first) : next(first) {}

	// How far the lids are closed, 0 to 1. "pause": from the beginning of this blink to the next, should one begin now.
	float step(double time, float seconds, float pause) {
		constexpr float LENGTH = 0.16f;
		if (time >= next) {
			age = 0;
			next = time + pause;
		}
		if (age < 0) return 0;
		age += seconds;
		if (age < LENGTH) return std::sin(PI * age / LENGTH);
		age = -1;
		return 0;
	}

private:
	double next;
	float age = -1;
};

// Whatever begins or is broken off: the body gets there in 0.15 s. Pose has mixed(to, amount).
template <class Pose> class Passage {
public:
	void begin(const Pose& from) { entry = from, age = 0; }
	Pose step(const Pose& to, float seconds) {
		age = std::min(age + seconds, LENGTH);
		return age < LENGTH ? entry.mixed(to, smoothstep(0, LENGTH, age)) : to;
	}

private:
	static constexpr float LENGTH = 0.15f;
	Pose entry;
	float age = LENGTH;
};
