/*
 * Hands the models of a scene to a Gathering during a walk over the objects, and moves particles
 * between frames. Each kind of shape passes itself on in its own way: once, as a list of copies,
 * as joint matrices, or particle by particle. Without a model or material nothing is handed over.
 * Particles take two steps: step() ages, moves and emits them in world space, and gather() later
 * turns their state into rows and a colour.
 */
#include "engine/drawing/shapes.h"

#include "engine/drawing/gathering.h"

#include <algorithm>
#include <cassert>
#include <cmath>

Shape::Shape(std::string named, ModelRef shown_model, MaterialRef drawn_with, bool casts)
	: Object(std::move(named)),
	  model(std::move(shown_model)),
	  material(std::move(drawn_with)),
	  shadow(casts) {}

void Shape::gather(Gathering& gathering, const mat4& at) const {
	if (model && material) gathering.one(*this, at);
}

void Copies::set(std::vector<Copy> places) {
	list = std::move(places);
	// Goes to the gathering along with the list, so that a replaced list can be told from the one
	// before.
	++changed;
}

void Copies::gather(Gathering& gathering, const mat4& at) const {
	if (model && material) gathering.many(*this, at, changed);
}

// The transform of something below the figure. Joints that come later in the list mostly hang on earlier ones.
static mat4 joint_transform(
	const Figure& figure, const Object* object, const mat4& at, const std::vector<mat4>& known) {
	if (!object || object == &figure) return at;
	// The search runs backwards and covers joints already worked out. Objects between two joints
	// that are no joints themselves are multiplied in by the recursion.
	for (size_t i = known.size(); i-- > 0;)
		if (figure.joints[i] == object) return known[i];
	// A zero matrix shrinks the joint to a point, and whatever is multiplied onto it below stays
	// zero too.
	if (!object->visible) return mat4(0);
	return joint_transform(figure, object->parent(), at, known) * object->transform();
}

void Figure::gather(Gathering& gathering, const mat4& at) const {
	assert(joints.size() <= 64);
	if (!model || !material || joints.empty()) return;
	static std::vector<mat4> places;
	places.clear();
	for (const Object* joint: joints) places.push_back(joint_transform(*this, joint, at, places));
	gathering.figure(*this, at, places);
}

static float chance_of(uint32_t& state, float low, float high) {
	state = state * 1664525 + 1013904223;  // only for looks
	return low + (high - low) * float(state >> 8) / float(1 << 24);
}

void Particles::step(float seconds) {
	for (Particle& one: alive) {
		one.age += seconds;
		one.speed += way.gravity * seconds;
		one.at += one.speed * seconds;
		one.turn += one.spin * seconds;
	}
	// Stands before the test for emitting, so that particles already in the air live out their
	// time after emission stops.
	alive.erase(std::remove_if(alive.begin(), alive.end(), [&](const Particle& one) { return one.age >= way.life; }),
		alive.end());
	if (!emitting || !shown()) {
		// Otherwise a debt from before the pause would come out at once on the next start.
		owed = 0;
		return;
	}
	// The fraction is carried over: 40 particles with a life of 1 second at 60 frames a second add
	// 0.67 a frame. The cap keeps a long frame from owing more than one full set.
	owed = std::min(owed + seconds * float(way.count) / std::max(way.life, 0.01f), float(way.count));
	const mat4 here = world_transform();
	const auto between = [&](vec2 range) { return chance_of(chance, range.x, range.y); };
	for (; owed >= 1; --owed) {
		if (int(alive.size()) >= way.count) continue;
		Particle one{};
		for (int i = 0; i < 3; ++i) one.at[i] = chance_of(chance, -way.box[i], way.box[i]);
		one.at = apply(here, one.at);
		const vec3 along = glm::normalize(way.direction);
		// The cross product with UP vanishes for a direction close to vertical, so the x axis
		// steps in there.
		const vec3 across = glm::normalize(glm::cross(along, std::abs(along.y) < 0.9f ? UP : vec3(1, 0, 0)));
		const float off = glm::radians(chance_of(chance, 0, way.spread)), around = chance_of(chance, 0, 2 * PI);
		one.speed = turned(around, along) * turned(off, across) * along * between(way.speed);
		one.turn =
			vec3(chance_of(chance, 0, 2 * PI), chance_of(chance, 0, 2 * PI), 0) * (way.spin == vec2(0) ? 0.f : 1.f);
		one.spin = vec3(glm::radians(between(way.spin)), glm::radians(between(way.spin)), 0);
		one.size = between(way.size);
		one.age = chance_of(chance, 0, seconds);  // no waves of those that began in one frame
		alive.push_back(one);
	}
}

static Colour colour_at(const std::vector<std::pair<float, Colour>>& colours, float age) {
	// The list must be sorted by age. With stops at 0 and 0.5, an age of 0.25 mixes them half and
	// half; past the last stop its colour stays.
	for (size_t i = 0; i < colours.size(); ++i) {
		if (colours[i].first < age) continue;
		if (i == 0) return colours[0].second;
		const auto& [from, before] = colours[i - 1];
		return before.mixed(colours[i].second, (age - from) / std::max(colours[i].first - from, 1e-6f));
	}
	return colours.empty() ? Colour() : colours.back().second;
}

// The object's transform is ignored, because step() has already put the particles into the world.
void Particles::gather(Gathering& gathering, const mat4&) const {
	if (!model || !material) return;
	for (const Particle& one: alive) {
		const Colour colour = colour_at(way.colours, one.age / way.life);
		const mat3 turn = faces_camera ? gathering.facing : yawed(one.turn.y) * pitched(one.turn.x);
		const mat4 rows = glm::transpose(placed(one.at, turn * one.size));
		gathering.particle(*this, {{rows[0], rows[1], rows[2]}, {colour.r, colour.g, colour.b, colour.a}});
	}
}
