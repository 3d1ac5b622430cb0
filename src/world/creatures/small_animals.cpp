// Dog, cat, rabbit, frog, squirrel and butterfly.
#include "world/creatures/bodies.h"

#include <cmath>

void draw_dog(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"brown", {"c48c55", "f0dcc0"}}, {"black", {"4b423e", "c99a66"}},
		{"white", {"efe7da", "f7f1e8"}}, {"gold", {"dfae63", "f4e2bd"}}, {"grey", {"9c9791", "e3ddd4"}}};
	const auto [fur, light] = pick(COATS, rig.look.color);
	const Ellipsoid body{{0, 0.43f, -0.05f}, {0.19f, 0.19f, 0.32f}}, head{{0, 0.67f, 0.3f}, {0.18f, 0.17f, 0.17f}};
	rig.pelt = Pelt::fur, rig.flesh = {body, head};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, fur, 12, 8);
	rig.patch(body, {0, -0.1f, 1}, {0.17f, 0.19f}, light);

	rig.legs({{0.1f, 0.3f, 0.17f}, {0.1f, 0.3f, -0.24f}, 0.055f, 0.045f, fur, light, 0, 0.03f});

	rig.joint("Tail", {0, 0.52f, -0.34f});
	kit.rod({0, 0.52f, -0.34f}, {0, 0.66f, -0.44f}, 0.04f, 0.03f, fur, 6);
	kit.sphere({0, 0.69f, -0.45f}, {0.035f, 0.05f, 0.035f}, light, 7, 5);

	rig.grown_joint("Head", {0, 0.54f, 0.2f});
	rig.marker("Muzzle", {0, 0.55f, 0.51f});
	kit.sphere(head.centre, head.radii, fur, 12, 8);
	kit.sphere({0, 0.61f, 0.44f}, {0.095f, 0.075f, 0.1f}, light, 10, 6);
	for (const float s: SIDES)
		kit.sphere({0.17f * s, 0.66f, 0.26f}, {0.05f, 0.12f, 0.08f}, fur.darkened(0.18f), 8, 5, rolled(0.3f * s));
	kit.kind = KIND_PLAIN;
	const vec3 clasp = rig.collar({0, 0.55f, 0.23f}, pitched(0.5f), 0.055f, "d0493f");
	kit.sphere(clasp - vec3(0, 0.025f, -0.005f), {0.03f, 0.035f, 0.015f}, "e8c14f", 7, 4);
	kit.sphere({0, 0.64f, 0.535f}, {0.038f, 0.03f, 0.028f}, "3a302c", 7, 5);
	kit.sphere({0, 0.555f, 0.48f}, {0.035f, 0.02f, 0.035f}, "e98c8c", 6, 4);
	for (const float s: SIDES) rig.blush(head, {0.78f * s, -0.2f, 0.58f}, 0.99f, 0.035f);
	rig.eyes(head, {0.48f, 0.3f, 0.83f}, 0.93f, 0.033f);
	rig.shade = {0.26f, 0.42f};
}

void draw_cat(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<3> COATS[] = {{"orange", {"e59c52", "f6e6d0", "c7773a"}},
		{"black", {"463f42", "5a5256", "2f292c"}}, {"white", {"f1ece3", "fbf7f0", "d9d0c4"}},
		{"grey", {"948f8c", "e6e0d8", "6f6a68"}}, {"tabby", {"a3825f", "efe2cf", "6d543e"}}};
	const auto [fur, light, stripe] = pick(COATS, rig.look.color);
	const Colour iris = rig.look.color == "black" ? "3b4a2e" : Rig::EYE;
	const Ellipsoid body{{0, 0.3f, -0.04f}, {0.15f, 0.15f, 0.27f}}, head{{0, 0.49f, 0.22f}, {0.165f, 0.14f, 0.14f}};
	rig.pelt = Pelt::fur, rig.flesh = {body, head};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, fur, 12, 8);
	rig.patch(body, {0, -0.1f, 1}, {0.14f, 0.15f}, light);
	for (const float z: {-0.45f, -0.05f, 0.35f}) rig.patch(body, {0, 1, z}, {0.13f, 0.025f}, stripe);

	rig.legs({{0.08f, 0.2f, 0.13f}, {0.08f, 0.2f, -0.2f}, 0.045f, 0.035f, fur, light, 0, 0.02f});

	rig.joint("Tail", {0, 0.36f, -0.28f});
	kit.rod({0, 0.36f, -0.28f}, {0, 0.44f, -0.44f}, 0.035f, 0.032f, fur, 6);
	kit.rod({0, 0.44f, -0.44f}, {0, 0.64f, -0.5f}, 0.032f, 0.03f, fur, 6);
	kit.sphere({0, 0.66f, -0.49f}, {0.032f, 0.04f, 0.032f}, stripe, 6, 4);

	rig.grown_joint("Head", {0, 0.4f, 0.17f});
	rig.marker("Muzzle", {0, 0.4f, 0.35f});
	kit.sphere(head.centre, head.radii, fur, 12, 8);
	kit.sphere({0, 0.45f, 0.32f}, {0.08f, 0.055f, 0.06f}, light, 9, 5);
	for (const float s: SIDES) kit.cone({0.09f * s, 0.57f, 0.2f}, 0.06f, 0.11f, fur, 5, rolled(-0.35f * s));
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.475f, 0.362f}, {0.018f, 0.013f, 0.01f}, "e98c8c", 6, 4);
	for (const float s: SIDES) {
		kit.cone({0.09f * s, 0.575f, 0.215f}, 0.035f, 0.08f, "efb0aa", 5, rolled(-0.35f * s));
		rig.blush(head, {0.78f * s, -0.3f, 0.55f}, 0.99f, 0.03f);
	}
	rig.eyes(head, {0.47f, 0.18f, 0.86f}, 0.93f, 0.032f, iris);
	rig.shade = {0.22f, 0.38f};
}

void draw_rabbit(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"white", {"efe8dd", "f8f2e9"}}, {"brown", {"ad7f58", "e6d3ba"}},
		{"grey", {"a19b94", "ddd6cc"}}, {"black", {"5a524e", "cfc6bb"}}};
	const auto [fur, belly] = pick(COATS, rig.look.color);
	const Ellipsoid body{{0, 0.21f, -0.05f}, {0.17f, 0.165f, 0.21f}}, head{{0, 0.385f, 0.16f}, {0.14f, 0.13f, 0.13f}};
	rig.pelt = Pelt::fur, rig.flesh = {body, head};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, fur, 12, 8);
	rig.patch(body, {0, -0.1f, 1}, {0.15f, 0.16f}, belly);

	rig.joint("Tail", {0, 0.25f, -0.24f});
	kit.sphere({0, 0.26f, -0.27f}, {0.065f, 0.065f, 0.06f}, belly, 8, 6, mat3(1), 0.08f);

	rig.joint("LegsF", {0, 0.13f, 0.08f});
	for (const float s: SIDES) kit.sphere({0.065f * s, 0.055f, 0.12f}, {0.038f, 0.06f, 0.045f}, belly, 8, 5);

	rig.joint("LegsB", {0, 0.15f, -0.1f});
	for (const float s: SIDES) {
		kit.sphere({0.11f * s, 0.13f, -0.1f}, {0.07f, 0.09f, 0.1f}, fur, 9, 6);
		kit.sphere({0.105f * s, 0.03f, -0.03f}, {0.045f, 0.03f, 0.1f}, belly, 8, 4);
	}

	rig.grown_joint("Head", {0, 0.3f, 0.1f});
	rig.marker("Muzzle", {0, 0.3f, 0.27f});
	kit.sphere(head.centre, head.radii, fur, 11, 8);
	for (const float s: SIDES) {
		kit.sphere({0.07f * s, 0.335f, 0.24f}, {0.065f, 0.055f, 0.055f}, belly, 8, 5);
		rig.blush(head, {0.8f * s, -0.28f, 0.55f}, 1, 0.03f);
	}
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.37f, 0.29f}, {0.024f, 0.018f, 0.016f}, "eea7a4", 6, 4);

	rig.joint("Ears", {0, 0.49f, 0.13f}, "Head");
	for (const float s: SIDES) {
		const mat3 lean = rolled(-0.2f * s) * pitched(-0.18f);
		const vec3 middle = vec3(0.055f * s, 0.49f, 0.13f) + lean * vec3(0, 0.14f, 0);
		kit.kind = rig.fur;
		kit.sphere(middle, {0.042f, 0.15f, 0.028f}, fur, 8, 6, lean);
		kit.kind = KIND_PLAIN;
		kit.sphere(middle + lean * vec3(0, 0.01f, 0.018f), {0.024f, 0.11f, 0.012f}, "eea7a4", 7, 5, lean);
	}

	rig.joint("Eyes", {0, 0.41f, 0.265f}, "Head");
	for (const float s: SIDES) rig.eye(head, {0.5f * s, 0.26f, 0.83f}, 0.93f, 0.031f);
}

void draw_frog(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	const Colour skin = colour_code(rig.look.c).value_or("86ba5a"), belly = "eeeab8";
	const Ellipsoid body{{0, 0.13f, 0}, {0.16f, 0.11f, 0.15f}};
	rig.pelt = Pelt::skin, rig.flesh = {body};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, skin, 12, 7);
	rig.patch(body, {0, -0.35f, 1}, {0.12f, 0.07f}, belly);
	rig.patch({body.centre, body.radii * 1.02f}, {0, 0.1f, 1}, {0.12f, 0.008f}, "4c6a33");  // the mouth
	for (const float s: SIDES) {
		rig.blush(body, {0.7f * s, 0.05f, 0.7f}, 0.99f, 0.03f);
		rig.patch(body, {0.4f * s, 0.85f, -0.3f}, {0.03f, 0.025f}, skin.darkened(0.25f));
		rig.patch(body, {0.15f * s, 0.9f, 0.2f}, {0.03f, 0.025f}, skin.darkened(0.25f));
	}

	rig.joint("Jaw", {0, 0.07f, 0.12f});
	kit.sphere({0, 0.075f, 0.12f}, {0.07f, 0.04f, 0.045f}, belly.lightened(0.05f), 12, 7);

	rig.joint("Eyes", {0, 0.22f, 0.06f});
	for (const float s: SIDES) {
		const vec3 bump{0.075f * s, 0.23f, 0.06f};
		kit.sphere(bump, 0.05f, skin, 9, 6);
		rig.lens(bump + vec3(0, 0.005f, 0.03f), {0.036f, 0.038f, 0.025f}, "f3efd8", facing({0.1f * s, 0, 1}));
		rig.eye(bump + vec3(0.004f * s, 0.006f, 0.047f), 0.022f, {0.2f * s, 0.1f, 1});
	}

	rig.joint("LegsF", {0, 0.08f, 0.09f});
	for (const float s: SIDES) {
		kit.rod({0.1f * s, 0.08f, 0.09f}, {0.12f * s, 0.01f, 0.14f}, 0.022f, 0.018f, skin, 5);
		kit.sphere({0.125f * s, 0.008f, 0.16f}, {0.03f, 0.01f, 0.03f}, skin.lightened(0.1f), 6, 3);
	}

	rig.joint("LegsB", {0, 0.09f, -0.06f});
	for (const float s: SIDES) {
		kit.sphere({0.13f * s, 0.06f, -0.05f}, {0.055f, 0.055f, 0.09f}, skin, 8, 5);
		kit.sphere({0.16f * s, 0.012f, 0.02f}, {0.04f, 0.012f, 0.07f}, skin.lightened(0.1f), 7, 3);
	}
	rig.shade = {0.18f, 0.18f};
}

void draw_squirrel(Rig& rig) {
	MeshKit& kit = rig.kit;
	const Colour fur = rig.look.color == "grey" ? "8f8a86" : "bb6b3c", belly = "f1dcbf";
	const Ellipsoid body{{0, 0.17f, -0.02f}, {0.12f, 0.13f, 0.15f}}, head{{0, 0.31f, 0.1f}, {0.1f, 0.095f, 0.1f}};
	rig.pelt = Pelt::fur, rig.flesh = {body, head};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, fur, 12, 8);
	rig.patch(body, {0, -0.05f, 1}, {0.1f, 0.13f}, belly);

	rig.joint("Tail", {0, 0.16f, -0.14f});
	kit.sphere({0, 0.22f, -0.23f}, {0.09f, 0.12f, 0.08f}, fur, 10, 7, pitched(-0.5f), 0.1f);
	kit.sphere({0, 0.38f, -0.27f}, {0.1f, 0.13f, 0.09f}, fur, 10, 7, pitched(0.1f), 0.1f);
	kit.sphere({0, 0.49f, -0.2f}, {0.085f, 0.08f, 0.08f}, fur.lightened(0.08f), 9, 6, mat3(1), 0.12f);
	// One brush, not three beads, with a pale tip that curls over.
	kit.sphere({0, 0.3f, -0.26f}, {0.094f, 0.11f, 0.08f}, fur, 10, 6, pitched(-0.2f));
	kit.sphere({0, 0.45f, -0.25f}, {0.092f, 0.09f, 0.085f}, fur.lightened(0.04f), 10, 6);
	kit.sphere({0, 0.51f, -0.14f}, {0.062f, 0.05f, 0.06f}, belly, 8, 5);

	rig.joint("LegsF", {0, 0.11f, 0.07f});
	for (const float s: SIDES) kit.sphere({0.045f * s, 0.05f, 0.1f}, {0.025f, 0.05f, 0.03f}, belly, 7, 5);

	rig.joint("LegsB", {0, 0.12f, -0.06f});
	for (const float s: SIDES) {
		kit.sphere({0.08f * s, 0.1f, -0.06f}, {0.055f, 0.07f, 0.08f}, fur, 8, 6);
		kit.sphere({0.075f * s, 0.02f, 0}, {0.03f, 0.02f, 0.07f}, fur.darkened(0.1f), 7, 4);
	}

	rig.grown_joint("Head", {0, 0.25f, 0.06f});
	rig.marker("Muzzle", {0, 0.25f, 0.2f});
	kit.sphere(head.centre, head.radii, fur, 11, 8);
	kit.sphere({0, 0.285f, 0.17f}, {0.055f, 0.045f, 0.045f}, belly, 9, 5);
	for (const float s: SIDES) {
		kit.cone({0.06f * s, 0.38f, 0.08f}, 0.03f, 0.08f, fur, 5, rolled(-0.3f * s));
		kit.cone({0.074f * s, 0.425f, 0.08f}, 0.02f, 0.09f, fur.darkened(0.45f), 5, rolled(-0.3f * s));  // tufts
		kit.sphere(head.on({0.7f * s, -0.45f, 0.6f}, 0.72f), 0.045f, belly, 7, 5);
		rig.blush(head, {0.78f * s, -0.25f, 0.55f}, 0.99f, 0.022f);
	}
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.3f, 0.215f}, {0.016f, 0.012f, 0.01f}, "5a3a32", 6, 4);

	rig.joint("Eyes", {0, 0.33f, 0.18f}, "Head");
	for (const float s: SIDES) rig.eye(head, {0.55f * s, 0.3f, 0.78f}, 0.93f, 0.024f);
	rig.shade = {0.16f, 0.2f};
}

void draw_butterfly(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	static constexpr Coat<2> WINGS[] = {{"yellow", {"f4d25a", "e08a3a"}}, {"blue", {"7fb6ee", "3f63a8"}},
		{"white", {"f5f0e2", "9aa7b8"}}, {"orange", {"f2994a", "5a3a2a"}}, {"pink", {"f4a6c8", "b0508a"}},
		{"purple", {"b690e4", "5d4a9c"}}};
	auto [wing, spot] = pick(WINGS, rig.look.c);
	if (const std::optional<Colour> given = colour_code(rig.look.c)) wing = *given, spot = wing.darkened(0.45f);
	const Colour dark = "3d3432", dot = "fbf4e0";

	rig.joint("Body", {0, 0.75f, 0}, "");
	kit.rod({0, 0.75f, -0.09f}, {0, 0.76f, 0.06f}, 0.018f, 0.022f, dark, 6);
	kit.sphere({0, 0.765f, 0.075f}, 0.026f, dark, 7, 5);
	for (const float s: SIDES) {
		kit.rod({0.01f * s, 0.78f, 0.085f}, {0.045f * s, 0.85f, 0.15f}, 0.004f, 0.004f, dark, 4);
		kit.sphere({0.046f * s, 0.852f, 0.152f}, 0.011f, spot, 5, 4);
	}

	for (const float s: SIDES) {
		rig.joint(s < 0 ? "WingL" : "WingR", {0.015f * s, 0.76f, 0});
		// Dark margins: without them both pairs would run into one lump from afar.
		const Colour margin = spot.darkened(0.3f);
		kit.sphere({0.14f * s, 0.762f, 0.05f}, {0.13f, 0.003f, 0.095f}, margin, 12, 4, yawed(0.35f * s));
		kit.sphere({0.11f * s, 0.756f, -0.08f}, {0.09f, 0.003f, 0.075f}, margin, 10, 4, yawed(-0.4f * s));
		kit.sphere({0.133f * s, 0.762f, 0.046f}, {0.112f, 0.006f, 0.078f}, wing, 12, 4, yawed(0.35f * s));
		kit.sphere(
			{0.105f * s, 0.756f, -0.076f}, {0.076f, 0.006f, 0.062f}, wing.darkened(0.06f), 10, 4, yawed(-0.4f * s));
		kit.sphere({0.19f * s, 0.77f, 0.08f}, {0.045f, 0.004f, 0.035f}, spot, 8, 3);
		kit.sphere({0.13f * s, 0.763f, -0.1f}, {0.03f, 0.004f, 0.025f}, spot, 8, 3);
		kit.sphere({0.23f * s, 0.772f, 0.02f}, {0.022f, 0.004f, 0.018f}, dot, 6, 3);
	}
	rig.shade = {0.1f, 0.1f};
}
