// What the farmer uses up in the field and the mines, and the chest that keeps it.
#include "models/items/kit.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

// Direction in which the faces and signs look, and along which the totem's front is searched.
static const vec3 FRONT(0, 0, 1);

// Body first, then hoops, cap, fuse and spark, each placed from the ball's radius so that one
// function serves three sizes. The kind set on the kit holds for whatever is drawn after it, so it
// is switched before each part and ends as plain.
static void bomb(MeshKit& kit, const Look& look) {
	enum Kind { usual, cherry, mega };
	static constexpr Form<Kind> forms[] = {
		{"bomb", usual, {"bomb"}}, {"cherry", cherry, {"cherry_bomb"}}, {"mega", mega, {"mega_bomb"}}};
	const Kind kind = chosen(look, forms);
	const float r = kind == cherry ? 0.16f : kind == mega ? 0.25f : 0.2f;
	// Lifted by its own radius, the ball rests on the ground at height 0 whatever its size.
	const vec3 centre(0, r, 0);
	const Colour iron = "8a8a92";
	kit.kind = kind == cherry ? KIND_PLAIN : KIND_METAL;
	kit.sphere(centre, r, look.c, 14, 9);
	kit.kind = KIND_PLAIN;
	spot(kit, centre, {-0.4f, 0.4f, 0.62f}, vec2(0.22f, 0.15f) * r, look.c.lightened(0.45f));
	kit.kind = KIND_METAL;
	// The hoops are 0.5% wider than the ball, or their inner half would not be the only part that
	// sinks into it.
	if (kind == mega)
		for (const float turn: {-0.5f, 0.5f})
			kit.torus(centre, 1.005f * r, 0.018f, iron, 18, 4, yawed(turn) * rolled(PI / 2));
	if (kind != cherry) kit.cylinder(centre + UP * (0.88f * r), 0.06f, 0.055f, 0.06f, iron);
	kit.kind = KIND_PLAIN;
	// The cherry has no cap, so its stem starts inside the ball; the others start 0.05 higher to
	// clear the cap.
	const vec3 from = centre + UP * (0.95f * r + (kind == cherry ? 0 : 0.05f)), tip = from + vec3(0.1f, 0.13f, 0);
	tube(kit, {from, from + vec3(0.01f, 0.07f, 0), tip}, {0.02f, 0.018f, 0.015f},
		kind == cherry ? Colour("5f8a3a") : look.c3, {.sides = 5});
	kit.kind = KIND_GLOW;
	slab(kit, tip, star_outline(5, 0.07f, 0.03f, 0.2f), 0.03f, look.c2, leaned(0.6f));
	kit.sphere(tip, 0.03f, "fff0c0", 8, 5);
	kit.kind = KIND_PLAIN;
}

// Totems: a carved figure, with its sign on the head.

static void leaf_sign(MeshKit& kit, const Look& look) {
	blade(kit, {}, {0.15f, 1, 0}, FRONT, 0.22f, 0.09f, look.c, rounded);
}
static void shell_sign(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.4f));
	for (int i = 0; i < 7; ++i) {
		// Seven ribs in steps of 20 degrees: -60 for the first, 0 for the fourth, which stands
		// upright, and 60 for the last.
		const float a = glm::radians(-60 + 20 * float(i));
		tube(kit, {{}, vec3(std::sin(a), std::cos(a), 0) * 0.14f}, {0.012f, 0.03f}, look.c.lightened(i % 2 ? 0.06f : 0),
			{.sides = 5});
	}
}
static void peak_sign(MeshKit& kit, const Look& look) {
	slab(kit, {}, {{-0.14f, 0}, {0.14f, 0}, {0, 0.19f}}, 0.07f, look.c);
	// The snow follows the slopes: at height 0.11 the peak's half width is 0.14 * (1 - 0.11 /
	// 0.19), about 0.059. Set on the front face at 0.035, it stands out by half its thickness.
	slab(kit, {0, 0, 0.035f}, {{-0.059f, 0.11f}, {0.059f, 0.11f}, {0, 0.19f}}, 0.014f, "f4f6f8");
}
static void drop_sign(MeshKit& kit, const Look& look) {
	lathe(kit, {}, {{0, 0}, {0.05f, 0.015f}, {0.085f, 0.07f}, {0.06f, 0.12f}, {0.02f, 0.17f}, {0, 0.2f}}, look.c);
}
// Draws base and body, fits the face to the body's surface, then lets the function found in the
// table draw the sign on the head. Each sign grows upward from its own origin, and a new one must
// do the same to sit right.
static void totem(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> signs[] = {{"leaf", leaf_sign, {"warp_totem_farm"}},
		{"shell", shell_sign, {"warp_totem_beach"}}, {"peak", peak_sign, {"warp_totem_mountain"}},
		{"drop", drop_sign, {"rain_totem"}}};
	const Colour wood = look.c2, ink = "2a2226";
	const Pose whole(kit, leaned(0.35f));  // its face is what tells it
	kit.kind = KIND_WOOD;
	rounded_box(kit, {0, 0.06f, 0}, {0.3f, 0.12f, 0.26f}, wood.darkened(0.12f), {.edge = 0.3f});
	rounded_box(kit, {0, 0.3f, 0}, {0.24f, 0.38f, 0.22f}, wood, {.edge = 0.3f});
	// A copy taken before the face is drawn. The search below runs on it, so an eye or a brow
	// already added to the kit cannot catch the next feature.
	const MeshKit bare = kit;
	const auto on_face = [&](float x, float y) { return skin(bare, {x, y, 0}, FRONT).at; };
	for (const float side: {-1.f, 1.f}) {
		kit.box(on_face(0.05f * side, 0.36f), {0.05f, 0.035f, 0.02f}, ink);
		// The roll is mirrored with the side, which lowers the inner end of both brows.
		kit.box(on_face(0.05f * side, 0.39f), {0.07f, 0.018f, 0.036f}, wood.darkened(0.3f), rolled(0.2f * side));
		blade(kit, {0.1f * side, 0.26f, 0.02f}, {side, 0.7f, 0}, FRONT, 0.2f, 0.06f, wood.lightened(0.08f), rounded);
	}
	kit.box(on_face(0, 0.25f), {0.1f, 0.03f, 0.02f}, ink);
	kit.kind = KIND_GLOW;
	{
		// The body ends at 0.3 + 0.38 / 2 = 0.49, so a sign that starts at 0.48 is sunk a little
		// into the head and shows no gap. Its size grows by 1.35 about that point.
		const Pose pose(kit, 1.35f * mat3(1), {0, 0.48f, 0});
		chosen(look, signs)(kit, look);
	}
	kit.kind = KIND_PLAIN;
}

// The order of the tests matters, since an id may hold several of the words. With both "retaining"
// and "quality" it gets the drop and a small star beside it; tested for quality first, it would
// lose the drop.
static void fertilizer_mark(MeshKit& kit, const Look& look) {
	const auto has = [&](std::string_view word) { return look.id.find(word) != std::string_view::npos; };
	if (has("speed") || look.form == "speed") {
		slab(kit, {}, {{0, 0.08f}, {-0.07f, 0}, {-0.03f, 0}, {-0.03f, -0.07f}, {0.03f, -0.07f}, {0.03f, 0}, {0.07f, 0}},
			0.015f, look.c2);
	} else if (has("retaining") || look.form == "water") {
		lathe(kit, {0, -0.06f, 0}, {{0, 0}, {0.04f, 0.012f}, {0.055f, 0.045f}, {0.03f, 0.09f}, {0, 0.13f}}, "5a9ad8",
			{.sides = 8, .basis = stretched({1, 1, 0.4f})});
		if (has("quality")) slab(kit, {0.065f, 0.045f, 0}, star_outline(5, 0.045f, 0.02f), 0.015f, "e8b830");
	} else if (has("quality") || has("deluxe") || look.form == "star") {
		slab(kit, {}, star_outline(5, 0.08f, 0.035f), 0.015f, "e8b830");
	} else {
		blade(kit, {-0.03f, -0.06f, 0}, {0.4f, 1, 0}, FRONT, 0.14f, 0.05f, look.c2, rounded);
	}
}
static void fertilizer(MeshKit& kit, const Look& look) {
	{
		const Pose pose(kit, yawed(0.3f) * pitched(-0.2f));
		kit.kind = KIND_CLOTH;
		rounded_box(kit, {0, 0.23f, 0}, {0.4f, 0.46f, 0.22f}, look.c, {.edge = 0.32f});
		kit.box({0, 0.47f, 0}, {0.36f, 0.05f, 0.12f}, look.c.darkened(0.15f));
		kit.kind = KIND_PLAIN;
		slab(kit, {0, 0.23f, 0.108f}, oval(12, 0.13f, 0.11f), 0.012f, look.c3);
		// The label's front is at 0.108 + 0.006 = 0.114. A mark 0.015 thick around 0.12 begins at
		// 0.1125, so it touches the label and still stands out.
		const Pose at_label(kit, mat3(1), {0, 0.23f, 0.12f});
		fertilizer_mark(kit, look);
	}
	// Spilled grains, drawn after the bag's pose has ended so that they lie level on the ground:
	// their centre is as high as their upright radius.
	for (int i = 0; i < 5; ++i)
		kit.sphere({-0.14f + 0.07f * float(i), 0.012f, i % 2 ? 0.23f : 0.2f}, {0.018f, 0.012f, 0.018f},
			look.c.darkened(0.3f), 6, 4);
}

static void chest(MeshKit& kit, const Look& look) {
	constexpr float w = 0.78f, d = 0.54f, h = 0.42f;
	const mat3 lying = rolled(-PI / 2);  // +y becomes +x
	kit.kind = KIND_WOOD;
	kit.box({0, h / 2, 0}, {w, h, d}, look.c);
	for (const float y: {0.14f, 0.28f})
		kit.box({0, y, d / 2 + 0.002f}, {w - 0.02f, 0.018f, 0.006f}, look.c.darkened(0.3f));
	// The lid is a whole cylinder laid along the chest at the height of the rim. Its lower half
	// sinks into the box, so just the upper half shows as a vault.
	kit.cylinder({-w / 2, h, 0}, d / 2, d / 2, w, look.c.lightened(0.05f), 12, true, lying);
	kit.kind = KIND_METAL;
	kit.box({0, h, 0}, {w + 0.012f, 0.04f, d + 0.012f}, look.c2);
	for (const float x: {-0.26f, 0.26f}) {
		// Bands stand out by 0.006 and the dark grooves by 0.005, so the metal covers the grooves
		// where they cross.
		kit.box({x, h / 2, 0}, {0.06f, h + 0.004f, d + 0.012f}, look.c2);
		kit.cylinder({x - 0.03f, h, 0}, d / 2 + 0.008f, d / 2 + 0.008f, 0.06f, look.c2, 12, false, lying);
	}
	kit.box({0, h - 0.03f, d / 2 + 0.008f}, {0.11f, 0.13f, 0.02f}, look.c2.lightened(0.1f));
	kit.kind = KIND_PLAIN;
	// Its front lies at d / 2 + 0.022, just before the lock plate's at d / 2 + 0.018.
	kit.box({0, h - 0.05f, d / 2 + 0.017f}, {0.02f, 0.045f, 0.01f}, "2e2a2e");
}

// Colours stand in the order in which the functions read them, as c, c2 and c3. Totem and chest
// read no c3 and list two.
static constexpr Recipe rows[] = {
	{"bomb", bomb, {"3a3a42", "f8c060", "8a6a44"}},
	{"totem", totem, {"7ab04a", "a8764a"}},
	{"fertilizer", fertilizer, {"c8a070", "6a9a4a", "f0e8d0"}},
	{"chest", chest, {"a8764a", "c8a040"}, Size::tiles},
};
constinit const Family ItemModels::SUPPLIES = rows;
