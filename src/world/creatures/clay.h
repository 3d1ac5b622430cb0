#pragma once
// Bodies of one skin: lumps that lie close to each other grow together, as muscles do below a hide.
//
//   Clay clay;
//   clay.add({0, 0.8f, -0.1f}, {0.4f, 0.35f, 0.5f});           // the barrel
//   clay.pair({0.26f, 0.7f, -0.44f}, {0.13f, 0.27f, 0.2f});    // both thighs
//   clay.next();                                               // what follows moves by itself: the head
#include "engine/maths.h"

#include <vector>

class Clay {
public:
	static constexpr int ALL = -1;

	float soft = 0.07f;  // how far around a seam it is rounded

	void add(vec3 at, vec3 radii, const mat3& turn = mat3(1));
	void pair(vec3 at, vec3 radii, const mat3& turn = mat3(1));  // the right one is told
	int next() { return ++part; }
	int current() const { return part; }
	bool empty() const { return lumps.empty(); }

	float off(vec3 at, int of = ALL) const;  // how far a point is from the skin, about: below 0 within
	vec3 normal(vec3 at) const;
	// How far it is from a point within a part to where this way leaves it. "grown": with what it grows into.
	float reach(vec3 from, vec3 way, int of, bool grown = true) const;

private:
	struct Lump {
		vec3 at, radii;
		mat3 turn;
		int part;
	};
	std::vector<Lump> lumps;
	int part = 0;
};
