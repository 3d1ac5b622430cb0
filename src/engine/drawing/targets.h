#pragma once
// What is drawn into, other than the window. Only the drawing code includes this.
#include "engine/maths.h"

#include <array>

// A picture on the graphics chip that can be drawn into and read by a shader, with or without smooth edges and depth.
class Target {
public:
	struct Kind {
		bool bright = false;  // may hold more than white
		int samples = 1;
		bool depth = false;
	};
	Target() = default;
	~Target() { clear(); }
	Target(const Target&) = delete;
	Target& operator=(const Target&) = delete;

	void fit(ivec2 size, Kind);  // does nothing when it is so already
	void begin() const;          // from now on drawing goes here
	void resolve() const;        // smooth edges: makes the picture that texture() names
	unsigned texture() const { return colour; }
	unsigned frame() const { return samples_frame ? samples_frame : plain_frame; }
	unsigned readable_frame() const { return plain_frame; }
	ivec2 size() const { return extent; }

private:
	void clear();
	ivec2 extent{0};
	Kind kind;
	unsigned made_in = 0;
	unsigned plain_frame = 0, colour = 0, depth = 0;
	unsigned samples_frame = 0, samples_colour = 0;
};

// Where the sun's light is cut off.
class ShadowMap {
public:
	~ShadowMap() { clear(); }
	void fit(ivec2 size);
	void begin() const;
	void bind(int unit) const;
	ivec2 size() const { return extent; }

private:
	void clear();
	ivec2 extent{0};
	unsigned made_in = 0, frame = 0, depth = 0;
};
