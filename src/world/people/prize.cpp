#include "world/people/prize.h"

#include "engine/drawing/mesh_kit.h"
#include "models/kit_material.h"
#include "world/people/aim.h"
#include "world/people/hands.h"
#include "world/people/life.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float SEEN = 0.95f;                     // as wide as this, where its size allows it
constexpr vec2 SIZES = {1.25f, 1.7f};             // at least and at most
constexpr float RISES = 9;                        // how quickly the arms come up, for a step of exponential easing
constexpr float HELD_OUT = 0.3f, PASSED = 0.65f;  // seconds: until then the giver has it; until then it is on its way
constexpr vec3 BEHIND = {0, 1, -0.25f};           // the middle of the sparks: none before a face
constexpr int GLINTS = 10;                        // around it
constexpr float CHIN = 0.15f;                     // it stays so far above the hands, or lower: the face is to be seen
constexpr vec3 CHEST = {0, 0.27f, 0.34f};         // of the torso: the middle of what is small
constexpr float NARROW = 0.12f, WIDE = 0.5f;      // from the middle to a hand, in tiles

// A star of six points, the same from every side.
void draw_glint(MeshKit& kit) {
	kit.kind = KIND_GLOW;
	for (const float side: {-1.f, 1.f})
		for (const vec3 way: {vec3(1, 0, 0), vec3(0, 1.5f, 0), vec3(0, 0, 1)})
			kit.rod(vec3(0), way * side, 0.2f, 0, "ffdf70", 4);
}

// Fish and flowers are small beside a head: what is shown is drawn larger than what is carried.
float size_of(const Model* thing) {
	return thing ? std::clamp(SEEN / std::max(thing->bounds().size().x, 0.01f), SIZES.x, SIZES.y) : 1;
}

void turn_to(Object& part, vec3 degrees, float amount) {
	part.rotation = glm::mix(part.rotation, glm::radians(degrees), amount);
}
}

Prize::Prize(CharacterRig& owner)
	: Shape("Prize", nullptr, KitMaterial::shared()),
	  rig(owner),
	  glints(owner.add<Copies>("Glints", std::make_shared<Model>(draw_glint), KitMaterial::shared(), false)) {
	visible = glints.visible = false;
}

void Prize::show(ModelRef thing, float seconds, bool sparks) {
	model = std::move(thing);
	left = seconds;
	age = 0;
	proud = sparks;
	giver.reset();
	refused = false;
}

void Prize::receive(ModelRef thing, vec3 from, float seconds, bool sparks) {
	show(std::move(thing), seconds, sparks);
	giver = from;
}

void Prize::refuse(ModelRef thing, vec3 from, float seconds) {
	receive(std::move(thing), from, seconds, false);
	refused = true;
}

void Prize::advance(float seconds) {
	left = std::max(0.f, left - seconds);
	age += seconds;
	if (refused && held()) return shake_head();
	follow(up, held() ? 1.f : 0.f, RISES, seconds);
	if (up < 0.02f) up = held() ? up : 0;
	visible = model && (held() || up > 0.5f);
	glints.visible = visible && proud && (!giver || age > PASSED);
	if (up == 0) return;
	lean_back();
	hold_before_chest();
	if (glints.visible) twinkle();
	if (proud && up > 0.5f) rig.show(Face::glad);
}

// Over the pose that the motion has given. The chin goes up: under a hat's brim nobody sees a smile.
void Prize::lean_back() const {
	turn_to(rig.joint(Joint::torso), {-7, 0, 0}, up);
	turn_to(rig.joint(Joint::head), {-17, 0, 2.5f * std::sin(6 * age)}, up);
}

// The hands have it from both sides.
void Prize::hold_before_chest() {
	if (!model) return;
	const Box& box = model->bounds();
	const float full = size_of(model.get()), size = full * smoothstep(0, 0.6f, up);
	const auto place = [&](float as_large) {
		const float below = std::max(box.size().y * as_large / 2, box.size().y * as_large - CHIN);
		return rig.joint(Joint::torso).convert(CHEST, rig) +
			   vec3(
				   0, -below - box.low.y * as_large + 0.012f * std::sin(6 * age), 0.07f + 0.2f * std::min(below, 0.4f));
	};
	scale = vec3(size);
	position = place(size);
	rotation.y = 0.12f * std::sin(3 * age);
	const vec3 low = place(full) + vec3(0, (box.low.y + 0.48f * box.size().y) * full, 0.06f);
	const float out = std::clamp(0.46f * box.size().x * full, NARROW, WIDE);
	for (const bool right: {false, true}) {
		const float side = right ? 1 : -1;
		const vec3 grip = rig.convert(low + vec3(out * side, 0, 0), rig.joint(Joint::torso));
		reach_for(rig, right, grip, {side, -0.5f, -0.3f}, up);
		shape_hand(rig, right, Fingers::take, up);
		lay_palm(rig, right, {-side, 0.5f, -0.2f}, up);
	}
	if (!giver || age > PASSED) return;
	const float way = smoothstep(HELD_OUT, PASSED, age);
	position = glm::mix(rig.from_world(*giver), position, way) + vec3(0, 0.15f * std::sin(way * PI), 0);
	scale = vec3(full);
}

void Prize::shake_head() {
	visible = bool(model);
	glints.visible = false;
	position = rig.from_world(*giver);
	rotation.y = 0;
	scale = vec3(size_of(model.get()));
	rig.joint(Joint::head).rotation.y += 0.5f * std::sin(9 * age) * smoothstep(HELD_OUT, PASSED, age);
}

// They fly out of it when it comes up, and then go on twinkling in turn.
void Prize::twinkle() {
	std::vector<Copies::Copy> all;
	const float out = 0.3f + 0.7f * smoothstep(0, 0.3f, age);
	for (int i = 0; i < GLINTS; ++i) {
		const float turn = 2 * PI * (float(i) + 0.3f * std::sin(7.f * float(i))) / GLINTS;
		const float shine = std::max(0.f, 0.5f + 0.5f * std::sin(7 * age + 2.4f * float(i)));
		const float far = i % 2 ? 1 : 0.85f, size = (i % 2 ? 0.17f : 0.24f) * shine * smoothstep(0, 0.15f, left);
		all.push_back(
			{placed(BEHIND + vec3(0.95f * std::cos(turn), 0.95f * std::sin(turn), 0) * (far * out), 0, size)});
	}
	glints.set(std::move(all));
}
