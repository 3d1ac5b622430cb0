// The sheep, in its wool or shorn.
#include "world/creatures/bodies.h"
#include "world/creatures/legs.h"

#include <cmath>

static void shape_trunk(Plush& plush, float wool) {
	plush.add({0, 0.62f, -0.07f}, vec3(0.23f, 0.22f, 0.33f) + wool);
	plush.add({0, 0.64f, 0.17f}, vec3(0.19f, 0.21f, 0.2f) + wool);
}

// Locks lie on the fleece like shingles on a roof; a golden angle from one to the next spreads them evenly.
static void shape_fleece(Plush& fleece) {
	constexpr int LOCKS = 25;
	constexpr vec3 MIDDLE{0, 0.64f, -0.04f}, RADII{0.31f, 0.3f, 0.42f};
	shape_trunk(fleece, 0.07f);
	std::array<vec3, LOCKS> places, ways;
	// Places and ways are found while the fleece holds the trunk alone. Were each lock added in
	// this same loop, later ones would be measured on earlier locks instead of on the trunk.
	for (int i = 0; i < LOCKS; ++i) {
		// The height falls from 0.97 to 0.97 - 1.38 = -0.41, which leaves the underside without
		// locks.
		const float around = 2.39996f * float(i), up = 0.97f - 1.38f * float(i) / (LOCKS - 1);
		const float ring = std::sqrt(std::max(0.f, 1 - up * up));
		places[size_t(i)] = fleece.on(MIDDLE, vec3(std::cos(around) * ring, up, std::sin(around) * ring) * RADII);
		ways[size_t(i)] = fleece.normal(places[size_t(i)]);
	}
	// Set after the trunk and left so: in wool, the tail and the forelock that draw_sheep adds
	// later melt by this amount too.
	fleece.melt = 0.02f;
	for (size_t i = 0; i < LOCKS; ++i)
		fleece.add(places[i] - 0.03f * ways[i], {0.142f, 0.142f, 0.115f}, facing(ways[i]));
}

void draw_sheep(Rig& rig) {
	const Colour wool = "f5efe2", skin = "ead6c3", face = "6d5c53", shins = "5d4f48";
	const bool woolly = rig.look.wool;
	Plush plush(rig, face), fleece(rig, wool);
	plush.grain = 2;
	plush.melt = 0.07f;
	fleece.grain = 2;
	rig.joint("Body", {0, 0, 0}, "");
	if (woolly) {
		shape_fleece(fleece);
	} else {
		shape_trunk(plush, 0);
		plush.both({0.13f, 0.57f, 0.25f}, {0.08f, 0.17f, 0.11f});
		plush.both({0.13f, 0.57f, -0.3f}, {0.09f, 0.18f, 0.14f});
	}
	draw_hooves(rig, plush,
		{{0.16f, 0.44f, 0.26f}, {0.16f, 0.44f, -0.3f}, 0.075f, 0.042f, 0.06f, shins.darkened(0.25f), shins});

	rig.joint("Tail", {0, 0.72f, -0.48f});
	// The tail follows the rear of the trunk, which ends at -0.07 - 0.33 = -0.4 when shorn and at
	// -0.47 in wool.
	fleece.add({0, 0.68f, woolly ? -0.5f : -0.42f}, {0.06f, 0.1f, 0.05f});

	rig.grown_joint("Head", {0, 0.76f, 0.36f});
	rig.marker("Muzzle", {0, 0.67f, 0.72f});
	plush.add({0, 0.76f, 0.44f}, {0.105f, 0.13f, 0.13f});
	plush.add({0, 0.825f, 0.545f}, {0.125f, 0.125f, 0.13f});
	plush.both({0.045f, 0.765f, 0.6f}, {0.07f, 0.08f, 0.085f});
	plush.add({0, 0.755f, 0.665f}, {0.085f, 0.075f, 0.09f});
	for (const vec4 lock: {vec4(0, 0.955f, 0.5f, 0.1f), vec4(0.075f, 0.93f, 0.56f, 0.07f),
			 vec4(-0.075f, 0.935f, 0.55f, 0.075f), vec4(0, 0.95f, 0.6f, 0.065f)})
		fleece.add(vec3(lock), {lock.w, 0.8f * lock.w, lock.w});

	// The bare trunk is part of the plush, whose own colour is the face's, so the skin has to be
	// painted over it. In wool the trunk belongs to the fleece.
	if (!woolly) plush.paint({0, 0.66f, -0.1f}, {0.4f, 0.32f, 0.52f}, skin);
	plush.paint({0, 0.76f, 0.76f}, vec3(0.12f), face.lightened(0.12f), 0.04f);
	plush.grow();
	fleece.grow(Pelt::wool);
	plush.ears({0.185f, 0.83f, 0.5f}, {0.11f, 0.022f, 0.055f}, rolled(-0.25f) * pitched(0.8f), "9a7468");
	plush.spots(plush.on({0, 0.77f, 0.6f}, {0.95f, -0.1f, 0.3f}), {0.03f, 0.019f}, "c98a80");
	plush.eyes(plush.on({0, 0.81f, 0.56f}, {0.68f, 0.28f, 0.72f}), {0.031f, 0.036f}, Rig::EYE, "6a4630", "f4ecde");
	rig.shade = {0.42f, 0.62f};
}
