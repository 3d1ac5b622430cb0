// What people do when the work is done: music, painting, reading the stars.
#include "models/furniture/furniture.h"

using namespace PropModels;

// kit.kind holds until it is next assigned, so the wooden parts come first and the sheet and keys
// follow the switch to plain. The lid tops out at 1.31 + 0.025 = 1.335, the .top its row gives.
static void piano(MeshKit& kit) {
	const Colour wood = "4a2e22";
	mat(kit, KIND_WOOD);
	bevel_box(kit, {0, 0.65f, -0.26f}, {1.6f, 1.3f, 0.44f}, 0.03f, wood);
	bevel_box(kit, {0, 1.31f, -0.26f}, {1.66f, 0.05f, 0.5f}, 0.015f, wood.lightened(0.05f));
	kit.box({0, 0.73f, 0.03f}, {1.5f, 0.08f, 0.34f}, wood.lightened(0.05f));
	for (const float side: SIDES) {
		kit.box({0.7f * side, 0.36f, 0.12f}, {0.08f, 0.72f, 0.08f}, wood.darkened(0.1f));
		kit.box({0.72f * side, 0.84f, 0.06f}, {0.06f, 0.16f, 0.3f}, wood);
	}
	kit.box({0, 1, -0.02f}, {0.7f, 0.2f, 0.03f}, wood.lightened(0.08f), pitched(-0.2f));
	kit.kind = KIND_PLAIN;
	// Shares the pitch of the stand behind it and sits just off its face; a different angle would
	// sink one edge into the wood.
	kit.box({0, 1.02f, -0.003f}, {0.4f, 0.16f, 0.01f}, "f6efdd", pitched(-0.2f));
	// The white keys are one slab with its top at 0.8; the thin lines below rest on that and
	// divide it.
	kit.box({0, 0.785f, 0.07f}, {1.38f, 0.03f, 0.2f}, "f4efe4");
	for (int k = 0; k < 20; ++k) {
		const float x = -0.66f + 0.066f * float(k);
		kit.box({x, 0.802f, 0.1f}, {0.004f, 0.004f, 0.14f}, "b8b0a0");
		// Seven gaps make an octave: 0, 1, 3, 4 and 5 get a black key, 2 and 6 stay bare. Twenty
		// lines leave 19 gaps, so k < 19 stops a key being set beyond the last line.
		if (k < 19 && std::string_view("1101110")[size_t(k % 7)] == '1')
			kit.box({x + 0.033f, 0.815f, 0.03f}, {0.03f, 0.03f, 0.12f}, "262322");
	}
}

// The drummer sits behind it, so it stands a little away from the wall.
static void drum_kit(MeshKit& kit) {
	const Colour shell = "c0584a", chrome = "c9c9c4", skin = "f2ead6";
	// Coordinates down to the matching pop are relative to this shift; without that pop the offset
	// would stay on the kit for whatever is built next.
	kit.push_at({-0.02f, 0, 0.14f});
	mat(kit, KIND_PLAIN);
	kit.cylinder({0, 0.3f, -0.28f}, 0.3f, 0.3f, 0.36f, shell, 26, true, FACE_Z);
	// The drum ends at -0.28 + 0.36 = 0.08, so the skin floats 0.005 before it and the badge
	// another 0.004, which keeps the faces from fighting for one plane.
	kit.disc({0, 0.3f, 0.085f}, 0.27f, skin, 26, FACE_Z);
	kit.disc({0, 0.3f, 0.089f}, 0.1f, shell.darkened(0.1f), 18, FACE_Z);
	for (const float side: SIDES) {
		const mat3 lean = pitched(0.35f);
		const vec3 foot(0.17f * side, 0.64f, -0.2f);
		kit.cylinder(foot, 0.13f, 0.13f, 0.14f, shell, 18, true, lean);
		// The offset is turned by the same lean as the drum, so the skin lands 0.003 beyond the
		// 0.14 long shell, along its tilted axis.
		kit.disc(foot + lean * vec3(0, 0.143f, 0), 0.115f, skin, 18, lean);
	}
	kit.cylinder({0.58f, 0, 0.04f}, 0.2f, 0.2f, 0.34f, shell, 22);
	kit.disc({0.58f, 0.345f, 0.04f}, 0.18f, skin, 22);
	// Skin of the drum whose chrome shell comes further down, at 0.5 + 0.13 = 0.63; it is made
	// here while the kind is still plain.
	kit.disc({-0.55f, 0.633f, 0.06f}, 0.16f, skin, 22);
	kit.kind = KIND_METAL;
	for (const float side: SIDES)  // carry the upper drums
		kit.rod({0.06f * side, 0.58f, -0.12f}, {0.15f * side, 0.68f, -0.17f}, 0.014f, 0.014f, chrome, 5);
	kit.rod({-0.55f, 0, 0.06f}, {-0.55f, 0.52f, 0.06f}, 0.015f, 0.015f, chrome, 6);
	kit.cylinder({-0.55f, 0.5f, 0.06f}, 0.18f, 0.18f, 0.13f, chrome, 22);
	struct Cymbal {
		vec3 foot;
		float height, radius;
	};
	// Stand and plate are both worked out from top, so a change of height moves them together.
	for (const Cymbal& one: {Cymbal{{-0.78f, 0, -0.25f}, 1.02f, 0.2f}, Cymbal{{0.8f, 0, -0.3f}, 1.12f, 0.22f}}) {
		const vec3 top = one.foot + vec3(0, one.height, 0);
		kit.rod(one.foot, top, 0.014f, 0.012f, chrome, 5);
		kit.cylinder(top, one.radius, 0.03f, 0.03f, "d9b44a", 24, true, pitched(0.2f));
	}
	kit.rod({0, 0, -0.45f}, {0, 0.44f, -0.45f}, 0.02f, 0.02f, "5a5550", 6);
	kit.kind = KIND_CLOTH;
	kit.cylinder({0, 0.44f, -0.45f}, 0.16f, 0.16f, 0.07f, "3a3430", 10);
	kit.kind = KIND_WOOD;
	// The sticks lie on the skin at 0.633: a radius of 0.01 puts the thick end's axis at 0.643.
	kit.rod({-0.66f, 0.643f, 0.02f}, {-0.4f, 0.65f, 0.14f}, 0.01f, 0.008f, "e0c48a", 5);
	kit.rod({-0.64f, 0.643f, 0.1f}, {-0.42f, 0.65f, 0.2f}, 0.01f, 0.008f, "e0c48a", 5);
	kit.pop();
}

// Built in a frame tilted back like the easel. Half its height is 0.33, so the lower edge comes to
// about 0.74, the top of the easel's ledge; move one and the other must follow.
static void canvas(MeshKit& kit) {
	// Gives the depth of each painted shape. The board's face is at 0.015, so layer(0) lies 0.002
	// before it, and a larger forward puts a shape over the earlier ones.
	const auto layer = [](float forward) { return vec3(0, 0, 0.017f + forward); };
	kit.push(placed({0, 1.07f, 0.07f}, pitched(-0.12f)));
	kit.kind = KIND_PLAIN;
	kit.box({}, {0.62f, 0.66f, 0.03f}, "f4efe2");
	flat(kit, {{-0.29f, -0.3f}, {0.29f, -0.3f}, {0.29f, 0.3f}, {-0.29f, 0.3f}}, layer(0), "bfe0ef");
	flat_disc(kit, layer(0.004f) + vec3(-0.14f, 0.14f, 0), vec2(0.06f), "f7d36a");
	flat(kit, {{-0.29f, -0.3f}, {0.29f, -0.3f}, {0.29f, 0.02f}, {0, -0.06f}, {-0.29f, 0.04f}}, layer(0.008f), "8fc27a");
	flat(kit, {{0.04f, -0.3f}, {0.14f, -0.3f}, {0.1f, 0}, {0.08f, 0}}, layer(0.012f), "c99a62");
	flat_disc(kit, layer(0.014f) + vec3(0.09f, 0.03f, 0), {0.08f, 0.07f}, "e89aa8");
	kit.pop();
}

static void easel(MeshKit& kit) {
	const Colour wood = "b98553", paints[] = {"e0584a", "5b8ac2", "f2c14e"};
	mat(kit, KIND_WOOD);
	for (const float side: SIDES)
		kit.rod({0.3f * side, 0, 0.18f}, {0.04f * side, 1.6f, -0.05f}, 0.025f, 0.02f, wood, 6);
	kit.rod({0, 0, -0.42f}, {0, 1.45f, -0.04f}, 0.022f, 0.018f, wood.darkened(0.1f), 6);
	kit.box({0, 0.72f, 0.1f}, {0.64f, 0.04f, 0.1f}, wood);
	kit.box({0, 1.41f, 0.01f}, {0.16f, 0.05f, 0.1f}, wood.darkened(0.1f));
	canvas(kit);
	kit.cylinder({0.16f, 0.74f, 0.14f}, 0.09f, 0.09f, 0.012f, "e0c48a", 10);
	// The blobs step right and zigzag in depth, 0.12, 0.16, 0.12. The count must not pass the
	// three entries of paints.
	for (int k = 0; k < 3; ++k)
		kit.sphere({0.12f + 0.035f * float(k), 0.755f, 0.12f + 0.04f * float(k % 2)}, {0.015f, 0.008f, 0.015f},
			paints[k], 6, 3);
}

static void computer_desk(MeshKit& kit) {
	const Colour wood = "c9a06a", black = "2e3238", grey = "d8d4cc";
	mat(kit, KIND_WOOD);
	bevel_box(kit, {0, 0.74f, -0.1f}, {1.64f, 0.05f, 0.68f}, 0.012f, wood);
	kit.box({-0.56f, 0.36f, -0.1f}, {0.46f, 0.72f, 0.62f}, wood.darkened(0.1f));
	// Two drawers, centred at 0.18 and 0.5, each with a dark handle set 0.06 above its middle.
	for (int k = 0; k < 2; ++k) {
		kit.box({-0.56f, 0.18f + 0.32f * float(k), 0.215f}, {0.4f, 0.26f, 0.012f}, wood.lightened(0.06f));
		kit.box({-0.56f, 0.24f + 0.32f * float(k), 0.225f}, {0.1f, 0.02f, 0.012f}, DARK_WOOD);
	}
	for (const float z: {-0.38f, 0.18f}) kit.box({0.76f, 0.36f, z}, {0.06f, 0.72f, 0.06f}, wood.darkened(0.1f));
	kit.kind = KIND_PLAIN;
	kit.box({0.1f, 0.775f, -0.28f}, {0.18f, 0.02f, 0.14f}, black);
	kit.box({0.1f, 0.88f, -0.3f}, {0.05f, 0.2f, 0.04f}, black);
	bevel_box(kit, {0.1f, 1.08f, -0.27f}, {0.66f, 0.42f, 0.05f}, 0.015f, black);
	kit.box({0.1f, 0.775f, 0.04f}, {0.46f, 0.02f, 0.15f}, grey);
	kit.box({0.1f, 0.787f, 0.04f}, {0.42f, 0.006f, 0.11f}, "a8a49c");
	kit.sphere({0.44f, 0.78f, 0.06f}, {0.035f, 0.02f, 0.05f}, grey, 8, 4);
	// The outline runs up the outside, over the rim and down to an inner floor at 0.08, so the mug
	// is only 0.02 deep inside.
	turn(kit, {-0.5f, 0.765f, 0.02f},
		{{0, 0}, {0.045f, 0}, {0.045f, 0.1f}, {0.038f, 0.1f}, {0.038f, 0.08f}, {0, 0.08f}}, "e07a5f", 8);
	kit.box({0.55f, 0.23f, -0.12f}, {0.2f, 0.46f, 0.46f}, "3a3d44");
	kit.kind = KIND_GLOW;
	kit.box({0.1f, 1.08f, -0.242f}, {0.58f, 0.34f, 0.006f}, "7fc8f0");
	// Lines on the screen: k % 2 indents and colours them, k % 3 varies the length, 0.28, 0.22,
	// 0.16, then 0.28 again. Their backs touch the screen's front at -0.239.
	for (int k = 0; k < 4; ++k)
		kit.box({0.05f * float(k % 2), 1.18f - 0.06f * float(k), -0.237f},
			{0.28f - 0.06f * float(k % 3), 0.018f, 0.004f}, k % 2 ? "b8f0c8" : "f2f7a8");
	kit.box({0.55f, 0.4f, 0.112f}, {0.03f, 0.03f, 0.006f}, "7fffb0");
}

// The museum shows an exhibit on its felt.
static void display_table(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	bevel_box(kit, {0, 0.38f, 0}, vec3(0.76f), 0.03f, "7a4f33");
	kit.box({0, 0.38f, 0.385f}, {0.56f, 0.56f, 0.015f}, "8e5c3b");
	bevel_box(kit, {0, 0.79f, 0}, {0.84f, 0.06f, 0.84f}, 0.02f, "8e5c3b");
	kit.kind = KIND_CLOTH;
	// Lies on the table top at 0.82 and ends at 0.83, the height given in the row.
	kit.box({0, 0.825f, 0}, {0.7f, 0.01f, 0.7f}, "3f5f4a");
	kit.kind = KIND_METAL;
	kit.box({0, 0.62f, 0.395f}, {0.2f, 0.06f, 0.01f}, BRASS);
}

// It looks up to the right: from behind, as the room is seen, it would be a stick.
static void telescope(MeshKit& kit) {
	// way must have length 1, because the tube sections below are measured along it; unnormalised
	// it would stretch them by about 5%.
	const vec3 hub(0, 0.88f, 0), middle(0.02f, 1.02f, 0), way = glm::normalize(vec3(0.86f, 0.56f, -0.2f));
	// Places a section by its distances from middle along way, negative towards the lower end, so
	// the sections share one axis.
	const auto part = [&](float from, float to, float r_from, float r_to, Colour colour, int sides = 12) {
		kit.rod(middle + way * from, middle + way * to, r_from, r_to, colour, sides);
	};
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 3; ++i) kit.rod(hub, around(i, 3, PI / 2) * 0.38f, 0.038f, 0.03f, "7a4a2a", 6);
	kit.kind = KIND_METAL;
	kit.cylinder({0, 0.84f, 0}, 0.08f, 0.08f, 0.12f, IRON);
	// Neighbouring sections overlap by 0.02, here from -0.14 to -0.12, so no gap opens where the
	// radius changes.
	part(-0.42f, -0.12f, 0.06f, 0.06f, BRASS.darkened(0.2f));
	part(-0.14f, 0.2f, 0.088f, 0.088f, BRASS);
	part(0.18f, 0.5f, 0.115f, 0.125f, BRASS.lightened(0.1f));
	for (const float at: {-0.14f, 0.17f}) part(at, at + 0.05f, 0.125f, 0.125f, BRASS.darkened(0.45f));
	part(0.47f, 0.55f, 0.145f, 0.145f, BRASS.darkened(0.45f));
	part(-0.5f, -0.42f, 0.078f, 0.05f, IRON, 8);
	kit.kind = KIND_GLASS;
	part(0.55f, 0.556f, 0.12f, 0.12f, "a8dcf4");
	kit.kind = KIND_METAL;
	// Offset from middle but run along the same way, which keeps the small tube parallel to the
	// big one.
	const vec3 finder = middle + vec3(-0.06f, 0.17f, 0);
	kit.rod(finder - way * 0.1f, finder + way * 0.16f, 0.028f, 0.028f, IRON, 6);
}

// always_same adapts builders that take the kit alone. Sizes here are written by hand, so a change
// to a model's tallest part needs its row changed too.
static constexpr Recipe rows[] = {
	{"piano", always_same<piano>, {.w = 2, .height = 1.33f, .top = 1.335f}},
	{"drum_kit", always_same<drum_kit>, {.w = 2, .height = 1.16f}},
	{"easel", always_same<easel>, {.height = 1.6f}},
	{"computer_desk", always_same<computer_desk>, {.w = 2, .height = 1.29f}},
	{"display_table", always_same<display_table>, {.height = 0.83f}},
	{"telescope", always_same<telescope>, {.height = 1.5f}},
};
// constinit makes the compiler refuse anything but constant initialisation, so the family is ready
// before dynamic initialisers run.
constinit const Family PropModels::HOBBIES = rows;
