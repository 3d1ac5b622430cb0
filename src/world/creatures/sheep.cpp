// The sheep, in its wool or shorn.
#include "world/creatures/bodies.h"

#include <cmath>

enum { TRUNK, NECK, HEAD };

static void shape_sheep(Clay& clay, bool woolly) {
	clay.soft = 0.07f;
	const float thick = woolly ? 0.07f : 0;
	clay.add({0, 0.62f, -0.07f}, vec3(0.23f, 0.22f, 0.33f) + thick);
	clay.add({0, 0.64f, 0.17f}, vec3(0.19f, 0.21f, 0.2f) + thick);
	if (!woolly) {
		clay.pair({0.13f, 0.57f, 0.25f}, {0.08f, 0.17f, 0.11f});
		clay.pair({0.13f, 0.57f, -0.3f}, {0.09f, 0.18f, 0.14f});
	}
	clay.next();
	clay.add({0, 0.76f, 0.44f}, {0.105f, 0.13f, 0.13f});
	clay.next();
	clay.add({0, 0.825f, 0.545f}, {0.125f, 0.125f, 0.13f});
	clay.pair({0.045f, 0.765f, 0.6f}, {0.07f, 0.08f, 0.085f});
	clay.add({0, 0.755f, 0.665f}, {0.085f, 0.075f, 0.09f});
}

// Locks lie on the fleece like shingles on a roof; a golden angle from one to the next spreads them evenly.
static void draw_wool(Rig& rig, Colour wool) {
	constexpr int LOCKS = 25;
	constexpr vec3 MIDDLE{0, 0.64f, -0.04f}, RADII{0.31f, 0.3f, 0.42f};
	const int sides = rig.kit.skips(0.004f) ? 7 : 14;
	for (int i = 0; i < LOCKS; ++i) {
		const float around = 2.39996f * float(i), up = 0.97f - 1.38f * float(i) / (LOCKS - 1);
		const float ring = std::sqrt(std::max(0.f, 1 - up * up));
		const vec3 way = vec3(std::cos(around) * ring, up, std::sin(around) * ring) * RADII;
		const vec3 at = rig.on_skin(TRUNK, MIDDLE, way, 0.035f);
		const float wide = 0.15f + 0.02f * std::sin(1.7f * float(i));
		rig.lens(at, {wide, wide, 0.115f}, wool, facing(rig.clay.normal(at)), sides);
	}
}

void draw_sheep(Rig& rig) {
	MeshKit& kit = rig.kit;
	const Colour wool = "f5efe2", skin = "ead6c3", face = "6d5c53", shins = "5d4f48";
	const bool woolly = rig.look.wool;
	rig.pelt = woolly ? Pelt::wool : Pelt::fur;
	shape_sheep(rig.clay, woolly);
	const Rig::Hoofed legs{
		{0.16f, 0.44f, 0.26f}, {0.16f, 0.44f, -0.3f}, 0.075f, 0.042f, shins, shins.darkened(0.25f), 0.06f};
	rig.shape_legs(legs);

	rig.joint("Body", {0, 0, 0}, "");
	constexpr vec3 SPINE[] = {{0, 0.62f, -0.25f}, {0, 0.63f, 0.2f}};
	rig.skin(TRUNK, SPINE, woolly ? 5 : 7, woolly ? 9 : 12, [=](vec3) { return woolly ? wool.darkened(0.12f) : skin; });
	if (woolly) draw_wool(rig, wool);

	rig.hoofed_legs(legs);

	rig.joint("Tail", {0, 0.72f, -0.48f});
	kit.sphere({0, 0.68f, woolly ? -0.5f : -0.42f}, {0.06f, 0.1f, 0.05f}, woolly ? wool : skin, 8, 5);

	rig.grown_joint("Head", {0, 0.76f, 0.36f});
	rig.marker("Muzzle", {0, 0.67f, 0.72f});
	for (const vec4 lock: {vec4(0, 0.955f, 0.5f, 0.1f), vec4(0.075f, 0.93f, 0.56f, 0.07f),
			 vec4(-0.075f, 0.935f, 0.55f, 0.075f), vec4(0, 0.95f, 0.6f, 0.065f)})
		kit.sphere(vec3(lock), {lock.w, 0.8f * lock.w, lock.w}, wool, 8, 5);
	kit.kind = KIND_PLAIN;
	constexpr vec3 NAPE[] = {{0, 0.74f, 0.36f}, {0, 0.8f, 0.52f}},
				   FACE[] = {{0, 0.82f, 0.53f}, {0, 0.78f, 0.61f}, {0, 0.755f, 0.66f}};
	rig.skin(
		NECK, NAPE, 3, 9, [=](vec3) { return face; }, true);
	rig.skin(HEAD, FACE, 6, 12, [=](vec3 at) { return face.lightened(0.12f * glm::smoothstep(0.62f, 0.7f, at.z)); });
	for (const float s: SIDES) {
		rig.ear({0.185f * s, 0.83f, 0.5f}, {0.11f, 0.022f, 0.055f}, rolled(-0.25f * s) * pitched(0.8f), face, "9a7468");
	}
	rig.cheeks(HEAD, {0, 0.77f, 0.6f}, {0.95f, -0.1f, 0.3f}, 0.03f, "c98a80");
	rig.set_eyes(HEAD, {0, 0.81f, 0.56f}, {0.68f, 0.28f, 0.72f}, 0.026f, Rig::EYE, 1.5f);
	rig.shade = {0.42f, 0.62f};
}
