// Dog and cat.
#include "world/creatures/bodies.h"
#include "world/creatures/legs.h"

// ---- the dog

static void shape_dog(Rig& rig, Plush& plush) {
	// A lump notes rig.current when it is added, so each joint has to be opened before the shapes
	// that shall move with it.
	rig.joint("Body", {0, 0, 0}, "");
	plush.add({0, 0.432f, 0.085f}, {0.155f, 0.182f, 0.165f});  // a deep chest
	plush.add({0, 0.4f, 0.165f}, {0.1f, 0.125f, 0.09f});
	plush.add({0, 0.46f, -0.06f}, {0.14f, 0.145f, 0.19f});
	plush.add({0, 0.48f, -0.19f}, {0.12f, 0.108f, 0.15f});  // a tucked belly
	plush.add({0, 0.462f, -0.27f}, {0.122f, 0.128f, 0.1f});
	plush.add({0, 0.395f, -0.275f}, {0.085f, 0.1f, 0.075f});
	plush.limb({0, 0.49f, 0.11f}, {0, 0.55f, 0.19f}, 0.122f, 0.112f);
	// Hips at 0.3 and the default thickness are the measures draw_paws is written in: 0.3 / 0.3 =
	// 1, so nothing is stretched here.
	draw_paws(rig, plush, {{0.1f, 0.3f, 0.17f}, {0.1f, 0.3f, -0.24f}});

	rig.joint("Tail", {0, 0.52f, -0.34f});
	plush.melt = 0.06f;
	plush.limb({0, 0.49f, -0.31f}, {0, 0.585f, -0.405f}, 0.045f, 0.037f);
	// The tip's curve begins at the very point where the root's limb ended, and with the same
	// 0.037, so no step shows between the two joints.
	rig.joint("Tip", {0, 0.6f, -0.415f}, "Tail");
	plush.melt = 0.012f;
	plush.tail(
		{{0, 0.585f, -0.405f}, {0, 0.65f, -0.46f}, {0, 0.73f, -0.46f}, {0, 0.77f, -0.4f}}, 0.037f, 0.036f, 0.02f);

	rig.grown_joint("Head", {0, 0.54f, 0.2f});
	rig.marker("Muzzle", {0, 0.55f, 0.51f});
	plush.melt = 0.05f;
	plush.limb({0, 0.56f, 0.2f}, {0, 0.64f, 0.25f}, 0.112f, 0.108f);
	plush.add({0, 0.7f, 0.275f}, {0.168f, 0.145f, 0.152f});
	plush.both({0.084f, 0.63f, 0.33f}, {0.075f, 0.068f, 0.072f});
	plush.melt = 0.035f;
	plush.add({0, 0.615f, 0.43f}, {0.076f, 0.058f, 0.1f});
	plush.limb({0, 0.672f, 0.4f}, {0, 0.645f, 0.505f}, 0.046f, 0.034f);
	plush.both({0.034f, 0.595f, 0.47f}, {0.043f, 0.04f, 0.052f});  // lips
	plush.add({0, 0.563f, 0.44f}, {0.045f, 0.026f, 0.06f});
	plush.both({0.062f, 0.765f, 0.37f}, {0.042f, 0.026f, 0.03f});  // brows
}

// Soft flaps with a fold at their root.
static void hang_ears(Rig& rig, Colour colour) {
	// A second Plush has lumps and paints of its own: the ears do not melt into the head, and no
	// paint of the face spills onto them.
	Plush ears(rig, colour);
	rig.joint("Ears", {0, 0.77f, 0.24f}, "Head");
	ears.melt = 0.03f;
	ears.limbs({0.11f, 0.79f, 0.245f}, {0.168f, 0.77f, 0.255f}, 0.03f, 0.036f);
	ears.both({0.186f, 0.69f, 0.27f}, {0.024f, 0.1f, 0.07f}, rolled(0.1f) * pitched(0.1f));
	ears.both({0.193f, 0.625f, 0.285f}, {0.026f, 0.066f, 0.063f}, rolled(0.16f));
	ears.grow();
}

// Only notes paints, which grow() mixes in this order, a later one over an earlier one. So it has
// to run before grow(), and the light parts lie over the patches of a white dog.
static void paint_dog(const Rig& rig, Plush& plush, Colour fur, Colour light) {
	const std::string_view name = rig.look.color;
	const Colour dark = fur.darkened(0.18f);
	if (name == "white") {  // some have a patch, and never where one looks for it
		// With paint() and not paint_both() each patch stays on one side: this one at x = 0.1 on
		// the face, the next at -0.08 on the back.
		plush.paint({0.1f, 0.73f, 0.38f}, {0.075f, 0.08f, 0.09f}, dark);
		plush.paint({-0.08f, 0.56f, -0.2f}, {0.12f, 0.1f, 0.13f}, dark);
	}
	plush.paint({0, 0.37f, 0.22f}, {0.11f, 0.17f, 0.12f}, light);
	plush.paint({0, 0.28f, -0.08f}, {0.13f, 0.07f, 0.3f}, light, 0.04f);
	for (const float z: {0.2f, -0.21f}) plush.paint_both({0.1f, 0.02f, z}, {0.1f, 0.075f, 0.12f}, light);
	plush.paint({0, 0.78f, -0.42f}, vec3(0.075f), light);
	plush.paint({0, 0.595f, 0.47f}, {0.1f, 0.078f, 0.12f}, light);
	// Black and grey dogs get two light spots over the eyes, gold ones nothing, and the rest a
	// light stripe down the forehead.
	if (name == "black" || name == "grey")
		plush.paint_both({0.066f, 0.785f, 0.38f}, {0.026f, 0.02f, 0.04f}, light, 0.012f);
	else if (name != "gold") plush.paint({0, 0.72f, 0.41f}, {0.03f, 0.11f, 0.07f}, light, 0.022f);
}

void draw_dog(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"brown", {"c48c55", "f0dcc0"}}, {"black", {"4b423e", "c99a66"}},
		{"white", {"efe7da", "f7f1e8"}}, {"gold", {"dfae63", "f4e2bd"}}, {"grey", {"9c9791", "e3ddd4"}}};
	const auto [fur, light] = pick(COATS, rig.look.color);
	Plush plush(rig, fur);
	shape_dog(rig, plush);
	paint_dog(rig, plush, fur, light);
	// The last paint, so it tints the light fur as well. After grow() another paint would no
	// longer reach the skin.
	plush.blush({0.125f, 0.645f, 0.385f}, 0.036f);
	plush.grow();

	const Colour dark = "3a302c";
	// Lines settle onto the skin of the lumps, so these points need only be near it. Both halves
	// of the mouth start where this one ends, at a height of 0.59.
	plush.line({{0, 0.62f, 0.545f}, {0, 0.59f, 0.54f}}, 0.009f, dark);
	for (const float s: SIDES)
		plush.line(
			{{0, 0.59f, 0.54f}, {0.025f * s, 0.573f, 0.53f}, {0.055f * s, 0.58f, 0.5f}, {0.078f * s, 0.603f, 0.45f}},
			0.009f, dark);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.645f, 0.535f}, {0.038f, 0.028f, 0.026f}, dark, 12, 8);
	// Its centre lies inside the nose (the squared parts add up to about 0.77, below 1), so only a
	// small cap of it shows.
	kit.sphere({-0.01f, 0.662f, 0.55f}, {0.012f, 0.006f, 0.008f}, "8f827c", 6, 4);
	kit.sphere({0, 0.557f, 0.495f}, {0.026f, 0.012f, 0.03f}, "e98c8c", 8, 5);  // the tip of its tongue
	// band() returns a point in front of the skin even when the kit takes no triangles, so the tag
	// has its place in either case.
	const vec3 clasp = plush.band({0, 0.555f, 0.19f}, pitched(0.55f), 0.05f, "d0493f");
	kit.sphere(clasp + vec3(0, -0.03f, 0.004f), {0.028f, 0.032f, 0.012f}, "e8c14f", 10, 6);
	hang_ears(rig, fur.darkened(0.18f));

	// The usual lid is about as dark as black fur, and the rim of the eye would be lost in it;
	// hence a paler one.
	const Colour lid = rig.look.color == "black" ? "9a7450" : "3a2a24";
	plush.eyes({0.086f, 0.705f, 0.42f}, {0.034f, 0.041f}, Rig::EYE, "6a4630", lid);
	rig.shade = {0.26f, 0.42f};
}

// ---- the cat

static void shape_cat(Rig& rig, Plush& plush) {
	rig.joint("Body", {0, 0, 0}, "");
	plush.melt = 0.045f;
	plush.add({0, 0.3f, 0.075f}, {0.115f, 0.13f, 0.12f});
	plush.add({0, 0.275f, 0.13f}, {0.075f, 0.095f, 0.065f});
	plush.add({0, 0.312f, -0.05f}, {0.11f, 0.112f, 0.16f});
	plush.add({0, 0.318f, -0.16f}, {0.106f, 0.1f, 0.12f});
	plush.add({0, 0.31f, -0.205f}, {0.1f, 0.104f, 0.08f});
	plush.limb({0, 0.345f, 0.09f}, {0, 0.385f, 0.145f}, 0.092f, 0.085f);
	// The legs shrink to two thirds in height (0.2 / 0.3) but only to 0.78 in thickness, which
	// makes them stockier than the dog's.
	draw_paws(rig, plush, {{0.08f, 0.2f, 0.13f}, {0.08f, 0.2f, -0.2f}, 0.78f});

	rig.joint("Tail", {0, 0.36f, -0.28f});
	plush.melt = 0.035f;
	plush.tail(
		{{0, 0.335f, -0.245f}, {0, 0.36f, -0.31f}, {0, 0.38f, -0.38f}, {0, 0.43f, -0.42f}}, 0.034f, 0.03f, 0.028f);
	rig.joint("Tip", {0, 0.44f, -0.425f}, "Tail");
	plush.melt = 0.01f;
	// Goes on from the last point and width of the curve before, 0.43 high and 0.028 thick.
	// Whoever moves one end has to move the other.
	plush.tail({{0, 0.43f, -0.42f}, {0, 0.51f, -0.48f}, {0, 0.6f, -0.52f}, {0, 0.68f, -0.44f}}, 0.028f, 0.029f, 0.019f);

	rig.grown_joint("Head", {0, 0.4f, 0.17f});
	rig.marker("Muzzle", {0, 0.4f, 0.35f});
	plush.melt = 0.04f;
	plush.limb({0, 0.39f, 0.15f}, {0, 0.45f, 0.19f}, 0.085f, 0.085f);
	plush.add({0, 0.5f, 0.215f}, {0.158f, 0.128f, 0.132f});
	plush.both({0.088f, 0.455f, 0.24f}, {0.075f, 0.058f, 0.068f});  // cheeks
	plush.melt = 0.02f;
	plush.both({0.026f, 0.446f, 0.33f}, {0.038f, 0.03f, 0.034f});
	plush.add({0, 0.423f, 0.32f}, {0.03f, 0.02f, 0.028f});
	plush.limb({0, 0.5f, 0.32f}, {0, 0.474f, 0.352f}, 0.03f, 0.015f);
}

static void prick_ears(Rig& rig, Colour colour) {
	Plush ears(rig, colour);
	rig.joint("Ears", {0, 0.57f, 0.2f}, "Head");
	ears.melt = 0.03f;
	// The ears end in a tip 0.009 thick. At full detail the body's cells are 0.85 * 0.0125 =
	// 0.0106 wide, too coarse for it; 0.7 makes them 0.00875.
	ears.grain = 0.7f;
	ears.both({0.092f, 0.585f, 0.2f}, {0.06f, 0.07f, 0.034f}, rolled(-0.4f));
	ears.limbs({0.106f, 0.625f, 0.2f}, {0.126f, 0.686f, 0.2f}, 0.03f, 0.009f);
	// Sits in front of the ear and reaches back to about z = 0.22, so the inside turns pink while
	// the back, behind z = 0.2, keeps the colour of the fur.
	ears.paint_both({0.104f, 0.615f, 0.242f}, {0.03f, 0.05f, 0.022f}, "efb0aa", 0.008f, rolled(-0.36f));
	ears.grow();
}

void draw_cat(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<3> COATS[] = {{"orange", {"e59c52", "f6e6d0", "c7773a"}},
		{"black", {"463f42", "5a5256", "2f292c"}}, {"white", {"f1ece3", "fbf7f0", "d9d0c4"}},
		{"grey", {"948f8c", "e6e0d8", "6f6a68"}}, {"tabby", {"a3825f", "efe2cf", "6d543e"}}};
	const auto [fur, light, stripe] = pick(COATS, rig.look.color);
	Plush plush(rig, fur);
	plush.grain = 0.85f;
	shape_cat(rig, plush);
	// Rings are paints and not stripes: a flat ellipsoid wider than the tail colours it all the
	// way round, while a stripe lies along one path on the skin.
	for (const float y: {0.44f, 0.54f})
		plush.paint({0, y, -0.45f}, {0.09f, 0.02f, 0.09f}, stripe, 0.012f, pitched(0.5f));
	plush.paint({0, 0.66f, -0.47f}, vec3(0.06f), stripe);
	plush.paint({0, 0.25f, 0.17f}, {0.08f, 0.13f, 0.09f}, light);
	plush.paint({0, 0.19f, -0.05f}, {0.1f, 0.05f, 0.22f}, light, 0.03f);
	for (const float z: {0.15f, -0.18f}) plush.paint_both({0.08f, 0.01f, z}, {0.08f, 0.06f, 0.1f}, light);
	plush.paint({0, 0.435f, 0.33f}, {0.08f, 0.045f, 0.08f}, light);
	plush.blush({0.105f, 0.455f, 0.295f}, 0.03f);
	plush.grow();

	// Stripes come after grow(), since they take from it how furry the coat is. Each runs from
	// flank to flank over the back, its ends 0.02 further forward than its middle, which gives it
	// a bow.
	for (const float z: {-0.01f, -0.1f, -0.19f})
		plush.stripe({{-0.12f, 0.33f, z + 0.01f}, {-0.085f, 0.4f, z}, {0, 0.43f, z - 0.01f}, {0.085f, 0.4f, z},
						 {0.12f, 0.33f, z + 0.01f}},
			0.036f, stripe);
	plush.stripe({{0, 0.63f, 0.22f}, {0, 0.575f, 0.32f}}, 0.024f, stripe);
	for (const float s: SIDES) {
		plush.stripe({{0.045f * s, 0.625f, 0.23f}, {0.034f * s, 0.58f, 0.315f}}, 0.022f, stripe);
		plush.stripe({{0.165f * s, 0.47f, 0.22f}, {0.12f * s, 0.462f, 0.3f}}, 0.018f, stripe);
		plush.line(
			{{0, 0.455f, 0.37f}, {0.012f * s, 0.436f, 0.36f}, {0.036f * s, 0.434f, 0.35f}, {0.055f * s, 0.445f, 0.33f}},
			0.006f, "5a3d36");
		// Three whiskers fan out from one root: they end at heights of 0.428, 0.455 and 0.482.
		for (const float up: {-0.3f, 0.f, 0.3f})
			kit.rod(
				{0.045f * s, 0.448f, 0.352f}, {0.19f * s, 0.455f + 0.09f * up, 0.33f}, 0.0022f, 0.001f, "fbf7f0", 3);
	}
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.472f, 0.364f}, {0.016f, 0.011f, 0.01f}, "e98c8c", 8, 5);
	prick_ears(rig, fur);

	// On black fur the colours change places: a dark iris with a bright glow, and a pale lid that
	// sets the eye off from the coat.
	const bool black = rig.look.color == "black";
	plush.eyes({0.07f, 0.5f, 0.335f}, {0.031f, 0.036f}, black ? "3b4a2e" : Rig::EYE, black ? "a9b84c" : "6f7a3c",
		black ? "8d8288" : "3a2a24");
	rig.shade = {0.22f, 0.38f};
}
