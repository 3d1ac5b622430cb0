// How dogs and cats sit and lie. Their feet are told, their legs find the way there.
#include "world/creatures/posing.h"

using enum Limb;

namespace {
struct Rest {
	float pitch;       // of the body: up
	vec2 move;         // of the body, up and ahead
	vec2 haunch;       // of the hind legs along the body, likewise
	vec3 front, back;  // feet, from its place; the right ones are told
	vec3 head, tail;   // turns
	float sink = 0;    // of the head
};
constexpr Rest DOG_SITS{
	0.7f, {-0.037f, 0.2f}, {0.08f, 0.043f}, {0.08f, 0, 0.15f}, {0.125f, 0, 0.03f}, {0.66f, 0, 0}, {-0.45f, 0.3f, 0}},
	DOG_LIES{0.06f, {-0.21f, 0}, {0.02f, 0.02f}, {0.075f, 0, 0.42f}, {0.15f, 0, 0.03f}, {0.78f, 0, 0.06f},
		{-1.3f, 0.5f, 0}, 0.08f},
	CAT_SITS{0.78f, {-0.035f, 0.15f}, {0.06f, 0.03f}, {0.045f, 0, 0.1f}, {0.095f, 0, 0.01f}, {0.74f, 0, 0},
		{-0.6f, 1.5f, 0}},
	DOG_BOWS{-0.48f, {-0.1f, -0.115f}, {0, 0}, {0.1f, 0, 0.43f}, {0.115f, 0, -0.22f}, {-0.6f, 0, 0}, {0.1f, 0, 0}},
	CAT_LIES{-0.08f, {-0.15f, 0}, {0.01f, 0.01f}, {0.05f, 0, 0.31f}, {0.11f, 0, -0.08f}, {0.5f, 0.15f, 0.1f},
		{-1.3f, 1.3f, 0}, 0.05f};

void lay(const Posing& p, const Rest& rest, float w) {
	if (w < 0.001f) return;
	p.turn(body, {-rest.pitch * w, 0, 0});
	p.move(body, vec3(0, rest.move) * w);
	for (const Limb leg: {leg3, leg4}) p.move(leg, vec3(0, rest.haunch) * w);
	p.turn(head, rest.head * w);
	p.move(head, {0, -rest.sink * w, 0});
	p.turn(tail, rest.tail * w);
	const float before = p.pose.rests, after = std::min(before + w, 1.f);
	for (int i = 0; i < 4; ++i) {
		const vec3 foot = (i < 2 ? rest.front : rest.back) * vec3(i % 2 ? 1 : -1, 1, 1);
		p.pose.feet[size_t(i)] = glm::mix(p.pose.feet[size_t(i)], foot, w / (before + w));
	}
	p.pose.rests = after;
}
}

// Now and then a dog gives its paw, and a cat washes hers.
static void lift_paw(const Posing& p, bool dog) {
	const float up = smoothstep(0.8f, 0.92f, p.wave(0.42)) * p.now.sit * (1 - p.now.walk), lick = p.wave(7) * up;
	if (up < 0.001f) return;
	vec3& paw = p.pose.feet[1];
	paw = glm::mix(paw, dog ? vec3(0.08f, 0.27f, 0.34f) : vec3(0.03f, 0.25f + 0.02f * lick, 0.2f), up);
	p.turn(body, {0, 0, -0.05f * up});
	p.turn(head, dog ? vec3(-0.1f, 0, 0.16f) * up : vec3(0.25f * up + 0.1f * lick, 0.2f * up, 0));
}

void rest_pet(const Posing& p) {
	const bool dog = p.now.id == "dog";
	// Whoever gets up from one to the other does half of each.
	const float both = std::max(p.now.sit + p.now.sleep + (dog ? p.now.dance : 0), 1.f);
	lay(p, dog ? DOG_SITS : CAT_SITS, p.now.sit / both);
	lay(p, dog ? DOG_LIES : CAT_LIES, p.now.sleep / both);
	lift_paw(p, dog);
	if (dog && p.now.dance > 0.001f) {  // as they ask others to play: chest down, tail up, paws that pat the ground
		lay(p, DOG_BOWS, p.now.dance / both);
		for (const size_t paw: {0, 1})
			p.pose.feet[paw].y += 0.09f * p.now.dance * std::max(0.f, (paw ? 1.f : -1.f) * p.wave(6));
	}
	const float curls = dog ? 0.4f : 0.9f;  // the tail, around whoever rests
	p.turn(tip, {-0.3f * std::max(p.now.sit, p.now.sleep), curls * std::max(p.now.sit, p.now.sleep), 0});
	p.pose.below = std::max(p.pose.below, 0.04f * p.now.height * p.now.sleep);  // soft bellies give way
}
