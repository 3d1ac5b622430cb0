/*
 * Swings torso and arms through a handwork, laid over the pose the figure already has. The
 * constructor puts tools in the hands, advance moves the arms by the work's row in WAYS, and stop
 * takes the tools away. One weight, up, goes toward 1 at work and toward 0 at rest, and each turn
 * is mixed in by it. So advance comes after the frame's pose is set, and has to go on after work
 * ends until the hands are down.
 */
#include "world/people/busy_hands.h"

#include "engine/drawing/mesh_kit.h"
#include "models/kit_material.h"
#include "world/people/hands.h"
#include "world/people/life.h"

#include <cmath>

namespace {
constexpr float WORKS = 11, RESTS = 4;  // seconds, in turn

// Degrees. An arm's x lifts it forward, its y turns it inward.
struct Way {
	vec2 left, left_swing, right, right_swing;
	float elbow, rate;  // radians a second
	float apart;        // radians between the two hands
	float lean = 0;     // of the torso
};
// Rows stand in the order of Handwork, which is their index. The assert below counts them but does
// not notice two that are swapped.
constexpr Way WAYS[] = {
	{{-42, 8}, {24, 6}, {-42, 8}, {24, 6}, -50, 13, PI, 4},      // drum
	{{-40, 22}, {0, 0}, {-88, 10}, {48, 0}, -34, 5.5f, 0, 12},   // hammer
	{{-52, 14}, {17, 0}, {-52, 14}, {17, 0}, -28, 4.2f, 0, 18},  // plane
	{{-30, 24}, {2, 0}, {-84, 4}, {12, 20}, -16, 2.6f, 0, 0},    // paint
	{{-54, 12}, {5, 7}, {-54, 12}, {5, 0}, -34, 9, 2, 6},        // play
	{{-48, 14}, {4, 3}, {-48, 14}, {4, 3}, -44, 15, PI, 5},      // type
	{{-16, 0}, {0, 0}, {-58, 14}, {9, 17}, -26, 3.6f, 0, 8},     // stir
};
static_assert(std::size(WAYS) == count_of<Handwork>());

// Along +z from the fist.
void draw_tool(MeshKit& kit, Handwork work) {
	kit.kind = KIND_WOOD;
	switch (work) {
	case Handwork::drum: return kit.rod({0, 0, -0.05f}, {0, 0, 0.26f}, 0.013f, 0.01f, "e0c48a", 5);
	case Handwork::hammer:
		kit.rod({0, 0, -0.05f}, {0, 0, 0.26f}, 0.018f, 0.016f, "8a5f3a", 6);
		kit.kind = KIND_METAL;
		return kit.rod({0, -0.08f, 0.26f}, {0, 0.08f, 0.26f}, 0.05f, 0.05f, "6f747c", 8);
	case Handwork::plane: kit.rod({0, -0.03f, -0.1f}, {0, -0.03f, 0.12f}, 0.045f, 0.045f, "b9813f", 6); return;
	case Handwork::paint:
		kit.rod({0, 0, -0.06f}, {0, 0, 0.2f}, 0.012f, 0.01f, "c8924f", 5);
		kit.kind = KIND_CLOTH;
		return kit.rod({0, 0, 0.2f}, {0, 0, 0.27f}, 0.02f, 0.006f, "d9544f", 6);
	case Handwork::stir:
		kit.rod({0, 0, -0.1f}, {0, 0, 0.3f}, 0.015f, 0.015f, "b98a54", 5);
		return kit.rod({0, 0, 0.28f}, {0, 0, 0.36f}, 0.035f, 0.03f, "b98a54", 6);
	case Handwork::play:
	case Handwork::type: return;
	}
}

void turn_to(Object& part, vec3 degrees, float amount) {
	part.rotation = glm::mix(part.rotation, glm::radians(degrees), amount);
}
}

BusyHands::BusyHands(CharacterRig& owner, Handwork work)
	: Object("BusyHands"),
	  does(work),
	  rig(owner),
	  time(WORKS * float(owner.look.height)) {
	if (work == Handwork::play || work == Handwork::type) return;
	const auto tool = std::make_shared<Model>([work](MeshKit& kit) { draw_tool(kit, work); });
	for (const int right: {0, 1}) {
		if (!right && work != Handwork::drum) continue;
		Object& hand = rig.joint(Joint::left_hand, right);
		Shape& shape = hand.add<Shape>("Tool", tool, KitMaterial::shared());
		shape.position = {0, -0.014f, 0.025f};
		tools[right] = shape;
	}
}

void BusyHands::stop() {
	// Tools hang on the hands, not on this object, so they would stay behind if only it were
	// removed.
	for (const Ref<Shape>& tool: tools)
		if (tool) tool->remove();
	remove();
}

void BusyHands::advance(float seconds, bool busy) {
	time += seconds;
	// The clock starts at 11 times the height, so people rest at different times: at 0.9 work goes
	// on for 1.1 seconds, at 1.0 a rest comes first.
	const bool works = busy && std::fmod(time, WORKS + RESTS) < WORKS;
	follow(up, works ? 1.f : 0.f, 7, seconds);
	const Way& way = WAYS[size_t(does)];
	turn_to(rig.joint(Joint::torso), {way.lean, 0, 0}, up);
	for (const int right: {0, 1}) {
		// Relies on each right joint following its left one in Joint.
		const auto side = [&](Joint left_one) -> Object& { return rig.joint(Joint(int(left_one) + right)); };
		const float phase = way.rate * time + (right ? way.apart : 0), inward = right ? -1 : 1;
		// Sine and cosine together lead the arm around a loop. With hands PI apart, one drumming
		// arm is at -18 degrees when the other is at -66.
		const vec2 arm = (right ? way.right : way.left) +
						 (right ? way.right_swing : way.left_swing) * vec2(std::sin(phase), std::cos(phase));
		turn_to(side(Joint::left_arm), {arm.x, inward * arm.y, 0}, up);
		turn_to(side(Joint::left_forearm), {way.elbow, 0, 0}, up);
		// Without a tool are both hands at play and type, and the left one at hammer, plane, paint
		// and stir.
		if (!tools[right]) lay_palm(rig, right, {0, -1, 0}, up);  // on keys or wood
	}
}
