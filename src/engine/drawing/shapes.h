#pragma once
// Objects that show something. Whatever has the same model and material is drawn in one call, wherever it stands.
#include "engine/drawing/material.h"
#include "engine/drawing/mesh.h"
#include "engine/object.h"

#include <array>

// Four plain numbers that each thing hands to its shader. Solid things: tint (red, green, blue), then flash 0 to 1.
constexpr vec4 NO_TINT{1, 1, 1, 0};

class Shape : public Object {
public:
	Shape(std::string name, ModelRef model, MaterialRef material, bool shadow = true);

	ModelRef model;
	MaterialRef material;
	vec4 own = NO_TINT;
	bool shadow;  // casts one
	bool faces_camera = false;

	void gather(Gathering&, const mat4& at) const override;
};

// One model in many places, given relative to this object. Cheap to keep, a little dear to change: at most once a frame.
class Copies : public Shape {
public:
	struct Copy {
		mat4 at{1};
		vec4 own = NO_TINT;
	};
	using Shape::Shape;

	void set(std::vector<Copy>);
	const std::vector<Copy>& copies() const { return list; }

	void gather(Gathering&, const mat4& at) const override;

private:
	std::vector<Copy> list;
	uint64_t changed = 0;
};

// A jointed body in one call. Its joints are objects below it: joint n of the model moves with joints[n].
class Figure : public Shape {
public:
	using Shape::Shape;

	std::vector<Object*> joints;  // at most 64; a hidden joint hides what hangs on it
	ModelRef thrown;  // a simple body for the shadow, one call for all who share it; the figure's own throws none

	void gather(Gathering&, const mat4& at) const override;
};

// Many little things that fly and fade, left in the world where they were emitted.
class Particles : public Shape {
public:
	struct Way {
		int count = 40;  // alive at once while emitting
		float life = 1;  // seconds
		vec3 box{0};     // half the size of the box they start in
		vec3 direction{0, 1, 0};
		float spread = 0;                    // degrees off the direction, at most
		vec2 speed{0}, spin{0}, size{1, 1};  // each between two numbers; spin in degrees a second
		vec3 gravity{0};
		std::vector<std::pair<float, Colour>> colours = {{0.f, Colour()}};  // over the life, 0 to 1
	};
	using Shape::Shape;

	Way way;
	bool emitting = false;

	void step(float seconds);
	void clear() { alive.clear(); }
	size_t size() const { return alive.size(); }

	void gather(Gathering&, const mat4& at) const override;

private:
	struct Particle {
		vec3 at, speed, turn, spin;
		float size, age;
	};
	std::vector<Particle> alive;
	float owed = 0;
	uint32_t chance = 1;
};
