// Cow, goat, sheep, pig and horse.
#include "world/creatures/bodies.h"

#include <cmath>

// Broad at shoulders and hips, with a straight back and a deep belly: an egg on legs would be no cow.
static void square_off(MeshKit& kit, size_t first, const Ellipsoid& body) {
	for (size_t i = first; i < kit.corners.size(); ++i) {
		MeshKit::Corner& corner = kit.corners[i];
		vec3 at = (corner.position - body.centre) / body.radii;
		const float along = std::min(at.z * at.z, 1.f) * (at.z > 0 ? 0.55f : 1.f), wider = std::sqrt(1 + along);
		vec3 normal = corner.normal * body.radii;
		normal.z *= 1 - (1 - along) / (1 + along);
		at.x *= wider, at.y *= at.y > 0 ? 0.97f * wider : 1.14f * wider;
		corner.position = body.centre + at * body.radii, corner.normal = glm::normalize(normal / body.radii);
	}
}

void draw_cow(Rig& rig) {
	MeshKit& kit = rig.kit;
	const bool brown = rig.look.color == "brown";
	const Colour hide = brown ? "a8683f" : "f3ede1", spots = brown ? "e8d5b5" : "574539",
				 muzzle = brown ? "e9cfae" : "f1b6a8";
	const Ellipsoid body{{0, 0.8f, -0.06f}, {0.42f, 0.37f, 0.66f}}, head{{0, 1.07f, 0.8f}, {0.25f, 0.24f, 0.23f}};

	rig.pelt = Pelt::fur, rig.flesh = {body, {{0, 0.96f, 0.58f}, {0.24f, 0.25f, 0.24f}}, head};

	rig.joint("Body", {0, 0, 0}, "");
	const size_t first = kit.corners.size();
	kit.sphere(body.centre, body.radii, hide, 14, 9);
	rig.patch(body, {-0.8f, 0.45f, 0.2f}, {0.27f, 0.2f}, spots, 0.4f);
	rig.patch(body, {0.75f, 0.55f, -0.35f}, {0.3f, 0.21f}, spots, -0.3f);
	rig.patch(body, {-0.35f, 0.9f, -0.3f}, {0.25f, 0.17f}, spots, 0.9f);
	rig.patch(body, {0.3f, 0.85f, 0.35f}, {0.2f, 0.17f}, spots, 0.2f);
	rig.patch(body, {-0.55f, 0.3f, -0.75f}, {0.24f, 0.17f}, spots);

	square_off(kit, first, body);

	rig.legs({{0.24f, 0.56f, 0.38f}, {0.24f, 0.56f, -0.44f}, 0.15f, 0.1f, hide, "4e3f36", 0.09f});

	rig.joint("Tail", {0, 1, -0.68f});
	kit.rod({0, 1.02f, -0.68f}, {0, 0.62f, -0.8f}, 0.03f, 0.022f, hide, 5);
	kit.sphere({0, 0.56f, -0.81f}, {0.06f, 0.1f, 0.06f}, brown ? hide.darkened(0.35f) : spots, 7, 5, mat3(1), 0.1f);

	rig.grown_joint("Head", {0, 0.94f, 0.48f});
	rig.marker("Muzzle", {0, 0.84f, 1.06f});
	kit.sphere({0, 0.96f, 0.58f}, {0.24f, 0.25f, 0.24f}, hide, 10, 7);
	kit.sphere(head.centre, head.radii, hide, 12, 8);
	if (!brown) rig.patch(head, {0.35f, 0.92f, 0.15f}, {0.11f, 0.1f}, spots, 0.3f);  // clear of the eye
	kit.sphere({0, 0.96f, 1}, {0.21f, 0.14f, 0.13f}, muzzle, 12, 7);
	for (const float s: SIDES) {
		kit.sphere({0.31f * s, 1.12f, 0.74f}, {0.13f, 0.045f, 0.075f}, hide, 8, 5, rolled(0.35f * s));
		rig.blush(head, {0.85f * s, -0.1f, 0.52f}, 0.99f, 0.05f);
	}
	kit.kind = KIND_PLAIN;
	const vec3 clasp = rig.collar({0, 0.85f, 0.61f}, pitched(0.45f), 0.06f, "c4523f");
	kit.sphere(clasp - vec3(0, 0.055f, 0), 0.055f, "e6b94e", 7, 5);
	for (const float s: SIDES) {
		kit.sphere({0.075f * s, 0.98f, 1.12f}, {0.028f, 0.021f, 0.012f}, muzzle.darkened(0.45f), 6, 4);
		kit.sphere({0.32f * s, 1.13f, 0.757f}, {0.085f, 0.022f, 0.045f}, "eea69d", 7, 4, rolled(0.35f * s));
	}
	rig.eyes(head, {0.6f, 0.38f, 0.72f}, 0.95f, 0.04f);

	rig.part_of_adults("Horns", head.centre, "Head");
	kit.kind = KIND_PLAIN;
	for (const float s: SIDES) kit.cone({0.12f * s, 1.23f, 0.76f}, 0.046f, 0.17f, "e6d3a8", 6, rolled(-0.5f * s));
	rig.part_of_adults("Udder", body.centre);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.44f, -0.25f}, {0.19f, 0.15f, 0.2f}, "f0aaa0", 9, 5);
	for (const float s: SIDES)
		for (const float z: {-0.33f, -0.17f}) kit.cone({0.085f * s, 0.34f, z}, 0.036f, 0.11f, "e8958c", 5, pitched(PI));
	rig.shade = {0.56f, 0.92f};
}

void draw_goat(Rig& rig) {
	if (rig.look.color == "doe" || rig.look.color == "stag") return draw_deer(rig);
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"white", {"ece4d6", "b9a58a"}}, {"brown", {"a57c5a", "6e4f38"}}};
	const auto [hide, dark] = pick(COATS, rig.look.color);
	const Ellipsoid body{{0, 0.74f, -0.04f}, {0.27f, 0.26f, 0.46f}}, head{{0, 1.02f, 0.56f}, {0.14f, 0.15f, 0.17f}};
	rig.pelt = Pelt::fur, rig.flesh = {body, {{0, 0.92f, 0.42f}, {0.13f, 0.18f, 0.14f}}, head}, rig.socks = dark;

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, hide, 12, 8);

	rig.legs({{0.15f, 0.55f, 0.28f}, {0.15f, 0.55f, -0.32f}, 0.07f, 0.05f, hide, "4e3f36", 0.07f});

	rig.joint("Tail", {0, 0.88f, -0.46f});
	kit.cone({0, 0.88f, -0.47f}, 0.05f, 0.14f, hide, 6, pitched(-0.5f));

	rig.grown_joint("Head", {0, 0.88f, 0.32f});
	rig.marker("Muzzle", {0, 0.87f, 0.76f});
	kit.sphere({0, 0.92f, 0.42f}, {0.13f, 0.18f, 0.14f}, hide, 9, 6);
	kit.sphere(head.centre, head.radii, hide, 11, 8);
	kit.sphere({0, 0.95f, 0.7f}, {0.1f, 0.09f, 0.1f}, hide.lightened(0.05f), 9, 6);
	kit.cone({0, 0.9f, 0.69f}, 0.045f, 0.14f, dark.lightened(0.1f), 6, pitched(PI));
	for (const float s: SIDES)
		kit.sphere({0.18f * s, 1.05f, 0.54f}, {0.11f, 0.035f, 0.05f}, hide, 8, 4, rolled(0.45f * s));
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.97f, 0.795f}, {0.035f, 0.022f, 0.012f}, "c58c86", 6, 4);
	for (const float s: SIDES) {
		rig.blush(head, {0.8f * s, -0.2f, 0.55f}, 0.99f, 0.034f);
		kit.rod({0.06f * s, 1.12f, 0.56f}, {0.09f * s, 1.24f, 0.5f}, 0.032f, 0.025f, "c9b48e", 5);
		kit.rod({0.09f * s, 1.24f, 0.5f}, {0.11f * s, 1.27f, 0.4f}, 0.025f, 0.012f, "c9b48e", 5);
	}
	rig.eyes(head, {0.62f, 0.4f, 0.68f}, 0.95f, 0.03f);
	rig.shade = {0.38f, 0.62f};
}

// A golden angle from one tuft to the next spreads them evenly.
static void draw_wool(MeshKit& kit, Colour wool) {
	const Ellipsoid core{{0, 0.64f, -0.04f}, {0.34f, 0.31f, 0.46f}};
	const int first = kit.vertex_count();
	kit.sphere(core.centre, core.radii, wool, 12, 8, mat3(1), 0.05f);
	for (int i = 0; i < 14; ++i) {
		const float a = 2.39996f * float(i), y = 0.85f - 1.3f * float(i) / 13;
		const float ring = std::sqrt(std::max(0.f, 1 - y * y));
		const vec3 at = core.on({std::cos(a) * ring, y, std::sin(a) * ring}, 0.93f);
		kit.sphere(at, vec3(0.12f + 0.02f * std::sin(1.7f * float(i))), wool, 8, 5, mat3(1), 0.1f);
	}
	// One fleece, not a heap of balls: lit as a whole, and darker where the tufts meet.
	kit.spherize(first, core.centre, 0.5f);
	for (size_t i = size_t(first); i < kit.corners.size(); ++i) {
		const vec3 off = (kit.corners[i].position - core.centre) / core.radii;
		kit.corners[i].colour = wool.darkened(0.17f * glm::smoothstep(1.16f, 0.98f, glm::length(off)));
	}
}

void draw_sheep(Rig& rig) {
	MeshKit& kit = rig.kit;
	const Colour wool = "f5efe2", skin = "ead6c3", face = "6d5c53", legs = "5d4f48";
	const Ellipsoid head{{0, 0.8f, 0.56f}, {0.15f, 0.16f, 0.16f}};
	rig.pelt = rig.look.wool ? Pelt::wool : Pelt::fur;

	rig.joint("Body", {0, 0, 0}, "");
	if (rig.look.wool) draw_wool(kit, wool);
	else kit.sphere({0, 0.62f, -0.04f}, {0.25f, 0.24f, 0.4f}, skin, 12, 8);

	rig.legs({{0.16f, 0.44f, 0.26f}, {0.16f, 0.44f, -0.3f}, 0.06f, 0.05f, legs, legs.darkened(0.25f), 0.06f});

	rig.joint("Tail", {0, 0.72f, -0.48f});
	kit.sphere({0, 0.7f, rig.look.wool ? -0.53f : -0.45f}, {0.07f, 0.09f, 0.06f}, rig.look.wool ? wool : skin, 8, 5,
		mat3(1), 0.08f);

	rig.grown_joint("Head", {0, 0.76f, 0.36f});
	rig.marker("Muzzle", {0, 0.67f, 0.72f});
	kit.sphere({0, 0.95f, 0.52f}, {0.12f, 0.08f, 0.11f}, wool, 9, 5, mat3(1), 0.12f);
	kit.sphere({0.06f, 0.93f, 0.6f}, {0.07f, 0.06f, 0.06f}, wool, 7, 4, mat3(1), 0.1f);
	kit.sphere({-0.07f, 0.94f, 0.58f}, {0.07f, 0.06f, 0.06f}, wool, 7, 4, mat3(1), 0.1f);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.76f, 0.46f}, {0.12f, 0.14f, 0.12f}, face, 8, 5);
	kit.sphere(head.centre, head.radii, face, 11, 8);
	kit.sphere({0, 0.73f, 0.68f}, {0.09f, 0.07f, 0.07f}, face.lightened(0.12f), 9, 5);
	for (const float s: SIDES) {
		rig.blush(head, {0.8f * s, -0.28f, 0.5f}, 0.99f, 0.035f, "c98a80");
		kit.sphere({0.19f * s, 0.82f, 0.5f}, {0.11f, 0.035f, 0.06f}, face, 8, 4, rolled(0.4f * s));
	}
	rig.joint("Eyes", {0, 0.845f, 0.68f}, "Head");
	kit.kind = KIND_PLAIN;
	for (const float s: SIDES) {
		const vec3 ahead = glm::normalize(vec3(0.55f * s, 0.3f, 0.78f)), at = head.on(ahead, 0.93f);
		rig.lens(at, {0.036f, 0.04f, 0.025f}, "f4ecde", facing(ahead));
		rig.eye(at + 0.014f * ahead, 0.025f, ahead);
	}
	rig.shade = {0.42f, 0.62f};
}

void draw_pig(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	const bool spotted = rig.look.color == "spotted";
	const Colour skin = spotted ? "f0c2b4" : "f2b2a8", dark = "de8f86";
	const Ellipsoid body{{0, 0.46f, -0.07f}, {0.28f, 0.285f, 0.46f}}, head{{0, 0.58f, 0.46f}, {0.205f, 0.2f, 0.2f}};
	const Ellipsoid cheeks{{0, 0.51f, 0.6f}, {0.145f, 0.125f, 0.13f}};
	rig.pelt = Pelt::skin, rig.flesh = {body, head, cheeks};

	rig.joint("Body", {0, 0, 0}, "");
	const size_t first = kit.corners.size();
	kit.sphere(body.centre, body.radii, skin, 13, 8);
	if (spotted) {
		rig.patch(body, {-0.7f, 0.6f, -0.2f}, {0.14f, 0.11f}, "6e5148", 0.3f);
		rig.patch(body, {0.5f, 0.8f, 0.3f}, {0.11f, 0.09f}, "6e5148", -0.2f);
	}
	square_off(kit, first, body);

	rig.legs({{0.16f, 0.28f, 0.24f}, {0.16f, 0.28f, -0.26f}, 0.1f, 0.06f, skin, dark.darkened(0.2f), 0.05f});

	rig.joint("Tail", {0, 0.58f, -0.5f});
	const auto curl = [](int i) {
		const float turn = 1.1f * float(i), wide = 0.02f + 0.005f * float(i);
		return vec3(wide * std::cos(turn), 0.6f + wide * std::sin(turn), -0.5f - 0.014f * float(i));
	};
	for (int i = 0; i < 8; ++i) kit.rod(curl(i), curl(i + 1), 0.019f, 0.017f, dark, 4);

	rig.grown_joint("Head", {0, 0.55f, 0.3f});
	rig.marker("Muzzle", {0, 0.45f, 0.8f});
	kit.sphere(head.centre, head.radii, skin, 12, 8);
	kit.sphere(cheeks.centre, cheeks.radii, skin, 9, 5);
	kit.cylinder({0, 0.525f, 0.69f}, 0.085f, 0.094f, 0.095f, dark, 10, true, pitched(PI / 2));
	for (const float s: SIDES) {
		kit.sphere({0.034f * s, 0.53f, 0.787f}, {0.018f, 0.028f, 0.01f}, "9c5a55", 6, 4);
		rig.blush(head, {0.9f * s, -0.1f, 0.5f}, 0.99f, 0.042f, "ee8f88");
		// They flop over the brow.
		const mat3 thin(1, 0, 0, 0, 1, 0, 0, 0, 0.3f);
		kit.cone({0.13f * s, 0.74f, 0.42f}, 0.1f, 0.23f, skin.mixed(dark, 0.5f), 7,
			yawed(0.45f * s) * pitched(1.95f) * thin);
	}
	rig.eyes(head, {0.55f, 0.42f, 0.74f}, 0.95f, 0.032f);
	rig.shade = {0.42f, 0.66f};
}

// Lies over the back and down to the flanks, with a trimmed edge.
static void draw_blanket(MeshKit& kit, const Ellipsoid& back) {
	constexpr float ALONG[] = {-0.34f, -0.31f, -0.1f, 0.06f, 0.23f, 0.26f};
	constexpr float DOWN_TO = 1.35f, EDGE = 0.09f;
	constexpr int STEPS = 10;
	struct Point {
		vec3 at, normal;
	};
	const auto point = [&](int step, float z) {
		const float inner = (float(step - 1) / (STEPS - 2) * 2 - 1) * (DOWN_TO - EDGE);
		const float turn = step == 0 ? -DOWN_TO : step == STEPS ? DOWN_TO : inner;
		const float part = (z - back.centre.z) / back.radii.z, round = std::sqrt(1 - part * part);
		const vec3 unit{std::sin(turn) * round, std::cos(turn) * round, part};
		const vec3 normal = glm::normalize(unit / back.radii);
		return Point{back.on(unit) + 0.014f * normal, normal};
	};
	for (int along = 0; along < 5; ++along)
		for (int step = 0; step < STEPS; ++step) {
			const bool edge = along == 0 || along == 4 || step == 0 || step == STEPS - 1;
			const Point a = point(step, ALONG[along]), b = point(step + 1, ALONG[along]),
						c = point(step + 1, ALONG[along + 1]), d = point(step, ALONG[along + 1]);
			const Colour colour = edge ? "e2c46a" : "b8473b";
			kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
			kit.tri_smooth(a.at, c.at, d.at, a.normal, c.normal, d.normal, colour);
		}
}

static void draw_saddle(MeshKit& kit, const Ellipsoid& back) {
	draw_blanket(kit, back);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 1.5f, -0.05f}, {0.21f, 0.075f, 0.24f}, "7a4a28", 12, 6);
	kit.sphere({0, 1.56f, 0.15f}, {0.08f, 0.07f, 0.06f}, "6a3f22", 8, 5);
	kit.sphere({0, 1.56f, -0.25f}, {0.14f, 0.06f, 0.05f}, "6a3f22", 8, 5);
	for (const float s: SIDES) {
		// The rider's soles rest in the stirrups.
		kit.rod({0.27f * s, 1.43f, -0.02f}, {0.37f * s, 1.27f, 0.08f}, 0.012f, 0.012f, "5a3a22", 4);
		kit.torus({0.375f * s, 1.225f, 0.09f}, 0.045f, 0.013f, "c9b27a", 8, 4, rolled(PI / 2));
	}
}

void draw_horse(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"brown", {"8e5d3d", "3f2c22"}}, {"chestnut", {"a9562e", "6b3018"}},
		{"black", {"423936", "2a2322"}}, {"white", {"ece5d8", "bdb3a6"}}, {"grey", {"9d9894", "5f5a57"}}};
	const auto [hide, mane] = pick(COATS, rig.look.color);
	const mat3 tilt = pitched(0.55f);
	const vec3 head{0, 1.67f, 1}, head_radii{0.16f, 0.17f, 0.3f};
	const Ellipsoid body{{0, 1.17f, -0.05f}, {0.34f, 0.35f, 0.74f}};
	rig.pelt = Pelt::fur, rig.flesh = {body, {{0, 1.36f, 0.56f}, {0.23f, 0.26f, 0.26f}}}, rig.socks = mane;

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, hide, 14, 9);
	rig.marker("Saddle", {0, 1.58f, -0.06f});

	rig.legs({{0.19f, 0.98f, 0.44f}, {0.19f, 0.98f, -0.52f}, 0.1f, 0.075f, hide, "3b302b", 0.1f});

	rig.joint("Tail", {0, 1.37f, -0.75f});
	kit.sphere({0, 1.2f, -0.86f}, {0.1f, 0.27f, 0.1f}, mane, 8, 6, pitched(-0.4f), 0.1f);
	kit.sphere({0, 0.93f, -0.93f}, {0.08f, 0.16f, 0.08f}, mane, 7, 5, pitched(-0.2f), 0.12f);

	rig.grown_joint("Head", {0, 1.33f, 0.52f});
	rig.marker("Muzzle", {0, 1.41f, 1.26f});
	kit.rod({0, 1.28f, 0.5f}, {0, 1.66f, 0.86f}, 0.24f, 0.16f, hide, 10);
	kit.sphere(head, head_radii, hide, 12, 8, tilt);
	kit.sphere({0, 1.52f, 1.2f}, {0.14f, 0.13f, 0.13f}, hide.lightened(0.1f), 10, 6);
	for (int i = 0; i < 6; ++i) {
		const float down = float(i) / 5;
		kit.sphere(
			{0, 1.86f - 0.5f * down, 0.88f - 0.4f * down}, {0.07f, 0.1f, 0.1f}, mane, 7, 5, pitched(-0.6f), 0.1f);
	}
	kit.sphere({0, 1.84f, 1.02f}, {0.08f, 0.06f, 0.09f}, mane, 7, 4, mat3(1), 0.12f);
	for (const float s: SIDES) {
		kit.cone({0.085f * s, 1.83f, 0.9f}, 0.055f, 0.16f, hide, 6, rolled(-0.25f * s) * pitched(-0.15f));
		rig.blush({0.13f * s, 1.58f, 1.1f}, 0.04f, {0.8f * s, -0.1f, 0.5f});
	}
	kit.kind = KIND_PLAIN;
	for (const float s: SIDES)
		kit.sphere({0.06f * s, 1.52f, 1.32f}, {0.022f, 0.03f, 0.012f}, hide.darkened(0.5f), 6, 4);
	rig.joint("Eyes", {0, 1.65f, 1.17f}, "Head");
	for (const float s: SIDES)
		rig.eye(head + tilt * (head_radii * glm::normalize(vec3(0.7f * s, 0.35f, 0.55f)) * 0.9f), 0.036f,
			{0.7f * s, 0.2f, 0.62f});

	rig.part_of_adults("Tack", body.centre);
	draw_saddle(kit, body);
	rig.shade = {0.5f, 1};
}
