/*
 * Simulates and draws grains, each born with random values from the ranges in Drift. A flurry that
 * happens once is filled by burst() when built; otherwise go_on() adds grains steadily, with the
 * part of a grain still owed kept in due. frame() only calls go_on(), and draw() takes the colour
 * from how much of its life a grain has behind it.
 */
#include "engine/ui/effects.h"

namespace UI {
constexpr float STEP = 1.f / 15;  // for what happened before it was first seen

Flurry::Flurry(Drift how, double ahead) : drift(std::move(how)) {
	if (drift.once) burst();
	// Small steps, so that grains are born and die on the way: 4 seconds ahead are about 60 steps.
	for (double left = ahead; left > 0; left -= STEP) go_on(STEP);
}

static vec2 turned(vec2 way, float degrees) {
	const float angle = glm::radians(degrees), c = std::cos(angle), s = std::sin(angle);
	return {way.x * c - way.y * s, way.x * s + way.y * c};
}

Flurry::Grain Flurry::born() {
	// A range whose end lies below its start yields just the start.
	const auto draw = [this](float from, float to) { return float(rng.real(from, std::max(to, from))); };
	const float x = draw(0, 1), y = draw(0, 1), aside = draw(-drift.spread, drift.spread);
	const float speed = draw(drift.speed.from, drift.speed.to), spin = draw(drift.spin.from, drift.spin.to);
	const float scale = draw(drift.scale.from, drift.scale.to), turn = spin != 0 ? draw(0, 360) : 0;
	const vec2 heading = glm::length(drift.heading) > 0 ? glm::normalize(drift.heading) : vec2(0, 1);
	return {drift.source.at + drift.source.size * vec2(x, y), turned(heading, aside) * speed, turn, spin, scale, 0};
}

void Flurry::burst() {
	for (int i = 0; i < drift.count; ++i) grains.push_back(born());
}

void Flurry::go_on(float seconds) {
	for (Grain& grain: grains) {
		grain.speed += drift.pull * seconds;
		grain.at += grain.speed * seconds;
		grain.turn += grain.spin * seconds;
		grain.age += seconds;
	}
	std::erase_if(grains, [this](const Grain& grain) { return grain.age >= drift.life; });
	if (drift.once) return;
	// With 24 grains of 4 seconds, 6 are born a second, which keeps about 24 alive. At 60 frames a
	// second each frame adds 0.1, so one is born about every tenth frame.
	due += seconds * float(drift.count) / std::max(drift.life, 0.01f);
	for (; due >= 1; due -= 1) grains.push_back(born());
}

void Flurry::frame(double seconds) { go_on(float(seconds)); }

static Colour colour_at(const std::vector<Gradient::Stop>& stops, float at) {
	size_t next = 0;
	while (next < stops.size() && stops[next].at < at) ++next;
	// Outside the stops the nearest one counts. Past this line from.at < at <= to.at holds, so the
	// division below has no zero divisor.
	if (next == 0 || next == stops.size()) return stops.empty() ? Colour() : stops[next == 0 ? 0 : next - 1].colour;
	const Gradient::Stop &from = stops[next - 1], &to = stops[next];
	return from.colour.mixed(to.colour, (at - from.at) / (to.at - from.at));
}

void Flurry::draw(Canvas& canvas) {
	for (const Grain& grain: grains) {
		const Colour colour = colour_at(drift.colours, grain.age / drift.life);
		const float side = drift.side * grain.scale;
		if (colour.a <= 0) continue;
		if (!drift.art) {
			const float radius = side / 4;  // and fades out over as much
			canvas.box({grain.at - radius, vec2(2 * radius)}, {.radius = radius, .shadow = {colour, radius}});
			continue;
		}
		const auto kept = canvas.keep();
		canvas.move(grain.at);
		canvas.turn(glm::radians(grain.turn));
		canvas.picture(drift.art, {vec2(-side / 2), vec2(side)}, colour);
	}
}
}
