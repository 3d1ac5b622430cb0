#include "world/people/manners.h"

#include "engine/mesh_kit.h"
#include "world/kit_material.h"
#include "world/people/aim.h"
#include "world/people/life.h"

#include <cmath>

namespace {
constexpr float CHANGE = 0.45f;            // seconds from one manner to the next
constexpr float LONG = 9, SHORT = 3.2f;    // seconds that one stands so, and that one says something
constexpr float NECK = 1.1f, NOD = 0.35f;  // radians that a head turns
constexpr float GLANCE = 0.65f;            // the eyes do the rest: a face is to be seen

// Where the hands are, of the torso, as the right one has it: for the left x is turned round. Tiles before the body is
// scaled; degrees.
struct Hand {
	vec3 at, elbow, moves{0};  // moves: to and fro around it
};
struct Way {
	std::optional<Hand> left, right;
	float rate = 0;      // of the movement, radians a second
	float apart = 0.9f;  // between the two hands, radians
	vec3 torso{0}, head{0};
	Face face = Face::calm;
	float hop = 0;  // tiles
};
constexpr vec3 OUT{1, -0.1f, -0.35f}, DOWN{0.5f, -1, -0.2f};

// clang-format off
const Way WAYS[] = {
	{},
	{.left = Hand{{0.2f, 0.055f, 0.13f}, OUT}, .right = Hand{{0.2f, 0.055f, 0.13f}, OUT}, .torso = {-3, 0, 0}},
	{.left = Hand{{0.015f, 0.0f, 0.26f}, OUT}, .right = Hand{{0.035f, 0.03f, 0.275f}, OUT}},
	{.left = Hand{{0.06f, 0.02f, -0.23f}, OUT}, .right = Hand{{0.05f, 0.0f, -0.24f}, OUT}, .torso = {-4, 0, 0}},
	{.left = Hand{{0.0f, 0.04f, 0.26f}, OUT}, .right = Hand{{0.08f, 0.27f, 0.34f}, DOWN}, .head = {5, 0, 5}},
	{.left = Hand{{0.3f, 0.14f, 0.26f}, DOWN, {0.05f, 0.07f, 0.03f}},
		.right = Hand{{0.32f, 0.2f, 0.28f}, DOWN, {0.08f, 0.12f, 0.03f}}, .rate = 4.6f, .torso = {3, 0, 0}},
	{.right = Hand{{0.3f, 0.16f, 0.28f}, DOWN, {0.02f, 0.03f, 0.03f}}, .rate = 3.2f, .head = {0, 0, -6}},
	{.right = Hand{{0.5f, 0.42f, 0.34f}, DOWN, {0.02f, 0.03f, 0}}, .rate = 5, .torso = {5, -8, 0},
		.face = Face::glad},
	{.left = Hand{{0.03f, 0.02f, 0.25f}, OUT}, .right = Hand{{0.1f, 0.3f, 0.33f}, DOWN, {0, 0.012f, 0}}, .rate = 17,
		.torso = {-9, 0, 0}, .head = {-12, 0, 5}, .face = Face::laugh},
	{.left = Hand{{0.06f, 0.2f, 0.33f}, DOWN, {0.055f, 0, 0}}, .right = Hand{{0.06f, 0.2f, 0.33f}, DOWN, {0.055f, 0, 0}},
		.rate = 13, .apart = 0, .torso = {4, 0, 0}, .face = Face::laugh},
	{.left = Hand{{0.03f, 0.17f, 0.32f}, DOWN, {0, 0.02f, 0}}, .right = Hand{{0.03f, 0.17f, 0.32f}, DOWN, {0, -0.02f, 0}},
		.rate = 9, .torso = {7, 0, 0}, .head = {6, 0, 0}},
	{.right = Hand{{0.07f, 0.33f, 0.34f}, DOWN}, .head = {-4, 0, 0}, .face = Face::content},
	{.left = Hand{{0.36f, 0.6f, 0.08f}, OUT, {0.03f, 0.03f, 0}}, .right = Hand{{0.36f, 0.6f, 0.08f}, OUT, {0.03f, 0.03f, 0}},
		.rate = 9, .head = {-10, 0, 0}, .face = Face::laugh, .hop = 0.13f},
	{.right = Hand{{0.3f, 0.52f, 0.26f}, DOWN, {0.01f, 0.03f, 0}}, .rate = 4, .head = {-8, 0, 4}, .face = Face::laugh},
	{.left = Hand{{0.24f, 0.17f, 0.3f}, DOWN, {0.03f, 0.04f, 0}}, .right = Hand{{0.05f, 0.12f, 0.27f}, OUT}, .rate = 2.6f,
		.torso = {-5, 0, 0}, .head = {-10, 0, 6}, .face = Face::laugh},
	{.left = Hand{{0.02f, 0.03f, 0.26f}, OUT}, .right = Hand{{0.16f, 0.32f, 0.34f}, DOWN}, .torso = {20, 0, 0},
		.head = {-10, 0, 10}, .face = Face::content},
	{.left = Hand{{0.07f, 0.1f, 0.3f}, OUT}, .right = Hand{{0.07f, 0.1f, 0.3f}, OUT}, .face = Face::glad},
};
// clang-format on
static_assert(std::size(WAYS) == std::size(Names<Manner>::all));

struct Baggage {
	Hand held;
	bool left = false;
};
Baggage baggage(Carried what) {
	if (what == Carried::basket) return {{{0.22f, 0.06f, 0.2f}, OUT}, true};
	if (what == Carried::lantern) return {{{0.3f, 0.1f, 0.25f}, DOWN}};
	return {{{0.17f, 0.12f, 0.28f}, DOWN}};
}

void draw_cup(MeshKit& kit, Colour glaze, Colour drink, float wide, float high) {
	kit.kind = KIND_GLAZE;
	kit.cylinder({0, -0.02f, 0.06f}, wide * 0.85f, wide, high, glaze, 10);
	kit.torus({wide * 1.15f, -0.02f + high / 2, 0.06f}, high * 0.3f, 0.013f, glaze, 10, 4, pitched(PI / 2));
	kit.kind = KIND_PLAIN;
	kit.disc({0, high - 0.017f, 0.06f}, wide * 0.88f, drink, 10);
}

void draw_basket(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.cylinder({0, -0.27f, 0.04f}, 0.11f, 0.15f, 0.14f, "c08a4c", 12);
	kit.torus({0, -0.13f, 0.04f}, 0.15f, 0.018f, "a06c38", 14, 5);
	kit.torus({0, -0.13f, 0.04f}, 0.14f, 0.013f, "a06c38", 14, 4, pitched(PI / 2));
	kit.kind = KIND_PLAIN;
	constexpr Colour GOODS[] = {"d9533f", "f0c24a", "7faa4a", "e8935a", "f4ecd8"};
	for (int i = 0; i < 5; ++i) {
		const float a = 2 * PI * float(i) / 5;
		kit.sphere({0.075f * std::sin(a), -0.12f, 0.04f + 0.075f * std::cos(a)}, 0.052f, GOODS[i], 8, 5);
	}
}

void draw_flowers(MeshKit& kit) {
	kit.kind = KIND_CLOTH;
	kit.cone({0, 0.1f, 0.05f}, 0.075f, -0.2f, "fbf3e6", 8);
	constexpr Colour PETALS[] = {"f7a8b8", "fff4ee", "e88aa0", "fbd36a", "fff4ee", "f7a8b8", "c9b0ec"};
	for (int i = 0; i < 7; ++i) {
		const float a = 2 * PI * float(i) / 6, out = i == 6 ? 0 : 0.075f;
		kit.kind = KIND_PLAIN;
		kit.sphere(
			{out * std::sin(a), 0.13f + (i == 6 ? 0.03f : 0), 0.05f + out * std::cos(a)}, 0.05f, PETALS[i], 8, 5);
	}
}

void draw_lantern(MeshKit& kit) {
	kit.kind = KIND_METAL;
	kit.rod({0, 0, 0.03f}, {0, -0.06f, 0.03f}, 0.008f, 0.008f, "4a4038", 4);
	kit.cone({0, -0.12f, 0.03f}, 0.085f, 0.07f, "4a4038", 8);
	kit.cylinder({0, -0.28f, 0.03f}, 0.07f, 0.07f, 0.025f, "4a4038", 8);
	kit.kind = KIND_GLOW;
	kit.cylinder({0, -0.255f, 0.03f}, 0.055f, 0.06f, 0.135f, "ffc860", 8);
}

void draw_plate(MeshKit& kit) {
	kit.kind = KIND_GLAZE;
	kit.cylinder({0, -0.01f, 0.09f}, 0.08f, 0.125f, 0.025f, "fbf8f0", 14);
	kit.kind = KIND_PLAIN;
	kit.wedge({0, 0.045f, 0.09f}, {0.1f, 0.06f, 0.1f}, 0.02f, "e9b872");
	kit.sphere({0.02f, 0.085f, 0.08f}, 0.026f, "d9433f", 7, 4);
}

const ModelRef& model_of(Carried what) {
	static const ModelRef models[] = {nullptr,
		std::make_shared<Model>([](MeshKit& kit) { draw_cup(kit, "f4e9d4", "b8763a", 0.05f, 0.09f); }),
		std::make_shared<Model>([](MeshKit& kit) { draw_cup(kit, "c8803c", "fff6e0", 0.065f, 0.13f); }),
		std::make_shared<Model>(draw_basket), std::make_shared<Model>(draw_flowers),
		std::make_shared<Model>(draw_lantern), std::make_shared<Model>(draw_plate)};
	return models[size_t(what)];
}

vec3 swing(const Hand& hand, float phase) {
	return hand.at + hand.moves * vec3(std::sin(phase), std::sin(phase * 0.83f + 0.6f), std::cos(phase));
}

void turn(Object& part, vec3 degrees, float amount) { part.rotation += glm::radians(degrees) * amount; }
}

Manners::Manners(CharacterRig& owner)
	: Object("Manners"),
	  rig(owner),
	  time(double(owner.number() % 1013) / 7),
	  chance(uint32_t(owner.number() * 2654435761u) | 1) {}

void Manners::carry(Carried what) {
	if (std::exchange(carried, what) == what) return;
	if (thing) thing->remove();
	if (what == Carried::nothing) return;
	Object& hand = baggage(what).left ? rig.joint(Joint::left_hand) : rig.tool_socket();
	thing = hand.add<Shape>("Carried", model_of(what), KitMaterial::shared(), false);
}

// The same one twice would be no change.
Manner Manners::choose(const Now& now) {
	using enum Manner;
	const auto pick = [&](std::initializer_list<Manner> all) {
		chance ^= chance << 13, chance ^= chance >> 17, chance ^= chance << 5;
		const Manner found = all.begin()[chance % all.size()];
		return found == doing ? all.begin()[(chance + 1) % all.size()] : found;
	};
	const bool cup = carried == Carried::cup || carried == Carried::mug;
	const bool child = rig.look.height < 0.8;
	if (now.merry && child) return pick({cheer, clap, cheer, laugh, point});
	if (now.merry && cup) return now.talks ? pick({toast, laugh, tell}) : pick({sip, laugh, toast});
	if (now.merry && carried == Carried::nothing)
		return now.talks ? pick({laugh, tell, point, lean}) : pick({clap, laugh, clap, cheer});
	if (now.sober) return now.talks ? pick({tell, offer, rest}) : pick({rest, clasped, behind, rest});
	if (now.talks) return pick({tell, offer, tell, point, laugh});
	if (cup) return now.listens ? pick({rest, sip, laugh, rest}) : pick({rest, sip});
	if (carried != Carried::nothing) return now.listens ? pick({rest, laugh}) : rest;
	if (now.cold) return pick({warm, clasped, warm, behind});
	if (now.listens) return pick({hips, clasped, behind, chin, laugh, clasped});
	return pick({hips, behind, clasped, rest, chin});
}

// One leg carries, the other rests; the feet stay where they are.
void Manners::shift_weight(float amount) {
	const float wave = std::clamp(2.2f * float(std::sin(0.31 * time)), -1.f, 1.f) * amount, over = 0.036f * wave;
	const float lean = over / 0.37f;
	Object& hips = rig.joint(Joint::hips);
	hips.position.x += over, hips.rotation.z -= 0.06f * wave;
	rig.joint(Joint::torso).rotation.z += 0.09f * wave;
	rig.joint(Joint::head).rotation.z -= 0.05f * wave;
	for (const int right: {0, 1}) {
		const auto side = [&](Joint left) -> Object& { return rig.joint(Joint(int(left) + right)); };
		const float rests = std::max(0.f, right ? -wave : wave);  // +x is the right
		side(Joint::left_leg).rotation += vec3(-0.16f * rests, 0, -lean + 0.06f * wave);
		side(Joint::left_shin).rotation.x += 0.3f * rests;
		side(Joint::left_foot).rotation += vec3(-0.14f * rests, 0, lean);
	}
}

// Head, then a part of the shoulders. Whoever looks at nobody looks around.
void Manners::look(const Now& now, float seconds) {
	vec2 wanted(0.5f * float(std::sin(0.23 * time)) * float(std::sin(0.71 * time)), 0);
	if (now.looks_at) {
		const vec3 there = rig.from_world(*now.looks_at);
		const float far = std::max(glm::length(vec2(there.x, there.z)), 0.3f);
		const float eyes = 1.05f * rig.avatar.scale.y;
		wanted = {GLANCE * std::atan2(there.x, there.z), std::atan2(there.y - eyes, far)};
		if (std::abs(wanted.x) > 1.5f) wanted = vec2(0);  // behind him
	}
	wanted = glm::clamp(wanted, vec2(-NECK, -NOD), vec2(NECK, NOD));
	follow(gaze, wanted, 5, seconds);
	const float nods = now.listens ? 0.07f * std::max(0.f, float(std::sin(5.2 * time) * std::sin(0.9 * time))) : 0;
	rig.joint(Joint::torso).rotation.y += 0.3f * gaze.x;
	Object& head = rig.joint(Joint::head);
	head.rotation.y += 0.7f * gaze.x, head.rotation.x += nods - gaze.y;
}

void Manners::move_arms(float amount) const {
	const Baggage bag = baggage(carried);
	const bool full = thing && thing->visible;
	const auto reach = [&](const Way& way, bool right, float share) {
		const std::optional<Hand>& hand = right ? way.right : way.left;
		const float side = right ? 1 : -1;
		if (!hand || share <= 0) return;
		const float phase = float(std::fmod(way.rate * time, 200 * PI)) + (right ? 0 : way.apart);
		reach_for(rig, right, swing(*hand, phase) * vec3(side, 1, 1), hand->elbow * vec3(side, 1, 1), share);
	};
	const float in = smoothstep(0, CHANGE, age);
	for (const auto& [manner, share]: {std::pair(before, amount * (1 - in)), std::pair(doing, amount * in)}) {
		const Way& way = WAYS[size_t(manner)];
		turn(rig.joint(Joint::torso), way.torso, share), turn(rig.joint(Joint::head), way.head, share);
	}
	for (const bool right: {false, true}) {
		const bool held = full && right != bag.left, sips = held && (doing == Manner::sip || doing == Manner::toast);
		const float side = right ? 1 : -1;
		if (held && !sips) reach_for(rig, right, bag.held.at * vec3(side, 1, 1), bag.held.elbow * vec3(side, 1, 1), 1);
		if (held && !sips) continue;
		const Way& next = WAYS[size_t(doing)];
		const bool goes_on = right ? next.right.has_value() : next.left.has_value();
		if (in < 1) reach(WAYS[size_t(before)], right, goes_on ? amount : amount * (1 - in));
		reach(next, right, in * amount);
	}
}

// Lips move as one speaks; a laugh comes and goes.
void Manners::show_face(const Now& now) const {
	const bool speaks = now.talks && std::sin(9.7 * time) + std::sin(5.9 * time) > 0.1;
	Face face = WAYS[size_t(doing)].face;
	if (doing == Manner::sing) face = std::sin(4.4 * time) > -0.5 ? Face::laugh : Face::content;
	if (face == Face::calm && speaks) face = Face::glad;
	if (face == Face::calm && now.merry) face = std::fmod(time, 7) < 4.5 ? Face::glad : Face::content;
	if (face != Face::calm) rig.show(face);
}

void Manners::advance(float seconds, const Now& now) {
	time += seconds, age += seconds, until -= seconds;
	follow(standing, now.stands ? 1.f : 0.f, 6, seconds);
	follow(free, now.arms ? 1.f : 0.f, 8, seconds);
	const Manner wanted = now.does ? *now.does : until <= 0 ? choose(now) : doing;
	if (until <= 0) until = (now.talks ? SHORT : LONG) * (0.75f + 0.5f * float(chance % 100) / 100);
	if (wanted != doing) before = std::exchange(doing, wanted), age = 0;
	if (standing > 0.01f) shift_weight(standing);
	look(now, seconds), show_face(now);
	if (const float hop = WAYS[size_t(doing)].hop; hop > 0)
		rig.body.position.y += hop * standing * free * std::abs(float(std::sin(7.5 * time)));
	if (thing) thing->visible = now.hands;
	if (free > 0.01f || thing) move_arms(free);
}
