#pragma once
// What moves by itself: drifting petals, bursts of sparks, a sky made by a shader.
#include "base/rng.h"
#include "engine/ui/canvas.h"
#include "engine/ui/containers.h"

namespace UI {
// A shader over the whole window, as its text. It defines vec4 shade(vec2 at): the colour, opacity not multiplied in, at
// a place from 0, 0 in the upper left corner to 1, 1. It may use "float time" in seconds and "vec2 size" in pixels.
class Backdrop : public Fluent<Backdrop> {
public:
	explicit Backdrop(std::string text) : shader(std::move(text)) {}
	std::string shader;
	double time = 0;

	const char* kind() const override { return "backdrop"; }
	void draw(Canvas& canvas) override { canvas.backdrop(shader, float(time)); }
	void frame(double seconds) override { time += seconds; }
};

// Soft dots, or any picture. Lengths are units, angles in degrees.
struct Drift {
	struct Range {
		float from, to;
	};
	int count = 24;  // alive at a time
	float life = 4;  // seconds of each
	Area source;     // where they begin
	vec2 heading{0, 1};
	float spread = 0;  // to either side of it
	Range speed{20, 40};
	vec2 pull{0};  // units a second, each second
	Range spin{0, 0}, scale{1, 1};
	float side = 24;                                        // of the picture
	std::vector<Gradient::Stop> colours = {{0, Colour()}};  // over its life
	Art art = {};                                           // none: a soft dot
	bool once = false;                                      // all at once, and never again
};

class Flurry : public Fluent<Flurry> {
public:
	explicit Flurry(Drift how, double ahead = 0);  // as if it had begun so many seconds ago
	Drift drift;
	void burst();  // all of them, now

	const char* kind() const override { return "particles"; }
	void draw(Canvas&) override;
	void frame(double seconds) override;

private:
	struct Grain {
		vec2 at, speed;
		float turn, spin, scale, age;
	};
	Grain born();
	void go_on(float seconds);
	std::vector<Grain> grains;
	float due = 0;
	Rng rng{1};
};
}
