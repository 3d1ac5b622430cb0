#pragma once
// Round shapes that melt into one body, like muscles below a hide, and the skin around them.
//
//   Lumps body;
//   body.add({.at = {0, 0.42f, 0.1f}, .radii = {0.17f, 0.19f, 0.17f}});                                  // the chest
//   body.add({.at = {0.1f, 0.3f, 0.1f}, .radii = vec3(0.05f), .to = vec3(0.1f, 0.1f, 0.1f), .end = 0.04f});  // a leg
//   const Skin skin = body.skin(0.015f, 0.002f);
#include "engine/maths.h"

#include <optional>
#include <span>
#include <vector>

struct Lump {
	vec3 at, radii;
	mat3 turn = mat3(1);
	std::optional<vec3> to = {};  // it is drawn out to there, round, and ends as thick as this
	float end = 0;
	float melt = 0.05f;  // how far around a seam it is rounded
	int joint = 0;
	vec3 middle{0};  // of the ball around it, which Lumps measures
	float round = 0;

	float off(vec3 point) const;    // how far a point is from it, about: below 0 within
	float depth(vec3 point) const;  // how deep within it a point lies at least
};

struct Skin {
	std::vector<vec3> points, normals;
	std::vector<uint32_t> corners;  // three a triangle, counter-clockwise from outside; not all points are used
};

class Lumps {
public:
	void add(Lump one);
	std::span<const Lump> list() const { return all; }

	float off(vec3 point) const;
	vec3 slope(vec3 point) const;        // of off(): on the skin it points straight out
	vec3 settled(vec3 near) const;       // the point of the skin that is next to this one
	vec3 on(vec3 from, vec3 way) const;  // where a ray from within leaves it

	// "cell": the smallest thing that can be seen; "error": how far the skin may lie beside where it should.
	Skin skin(float cell, float error) const;

private:
	std::vector<Lump> all;
};
