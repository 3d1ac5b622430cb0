// What people and animals of long ago left in the ground: bones, imprints, stone tools.
#include "models/items/kit.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

// A shaft with two knobs at each end. The knobs of a pair lie about 0.117 apart with a radius of
// 0.065, so they overlap and bury the end of the shaft between them.
static void bone(MeshKit& kit, const Look& look) {
	const vec3 ends[] = {{-0.24f, 0.1f, 0.05f}, {0.24f, 0.16f, -0.05f}}, apart(0, 0.05f, 0.03f);
	kit.rod(ends[0], ends[1], 0.045f, 0.045f, look.c, 8);
	for (const vec3 end: ends) {
		kit.sphere(end + apart, 0.065f, look.c.lightened(0.04f));
		kit.sphere(end - apart, 0.065f, look.c);
	}
}

static void chewed_stick(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const vec3 end(0.3f, 0.2f, 0);
	tube(kit, {{-0.32f, 0.05f, 0.02f}, {-0.1f, 0.1f, 0}, {0.1f, 0.14f, 0.02f}, end}, {0.035f, 0.04f, 0.036f, 0.03f}, c,
		{.sides = 7, .bands = {c, c.darkened(0.08f), c}});
	// A copy of the stick before anything is added. The marks below are placed by its surface, so
	// they cannot land on the frayed ends or on each other.
	const MeshKit bare = kit;
	// Splinters fan out from the tip: the middle one runs straight on, the outer ones drift 0.04
	// up or down and 0.03 to the front or back.
	for (int i = -2; i <= 2; ++i)  // frayed where it was chewed
		kit.rod(end, end + vec3(0.06f, 0.02f * float(i), 0.015f * float(i)), 0.012f, 0.004f, c.lightened(0.1f), 3);
	// The starting points climb by 0.02 a step along with the stick; skin() then finds the surface
	// towards the front and a little up.
	for (int i = 0; i < 3; ++i)
		kit.box(skin(bare, {-0.15f + 0.12f * float(i), 0.095f + 0.02f * float(i), 0.01f}, {0, 0.4f, 1}).at,
			{0.015f, 0.03f, 0.01f}, c.darkened(0.35f));
}

static void hand(MeshKit& kit, const Look& look) {
	const Colour c = look.c, light = c.lightened(0.04f);
	// The hand is built upright and this leans it as a whole, so it has to stand before the first
	// shape.
	const Pose pose(kit, leaned());
	kit.sphere({0, 0.2f, 0}, {0.1f, 0.09f, 0.03f}, c);
	kit.rod({0, 0.12f, 0}, {0, -0.02f, 0}, 0.03f, 0.035f, look.c2);
	for (int i = 0; i < 4; ++i) {
		const float x = -0.075f + 0.05f * float(i);
		// Sideways shifts grow with the distance from the middle, so the fingers splay: the outer
		// one goes from 0.075 to 0.0975 and ends at 0.1125, an inner one from 0.025 to 0.0375.
		const vec3 root(x, 0.25f, 0), knuckle = root + vec3(0.3f * x, 0.14f, 0);
		kit.rod(root, knuckle, 0.017f, 0.015f, c);
		kit.rod(knuckle, knuckle + vec3(0.2f * x, 0.09f, 0.02f), 0.015f, 0.012f, light);
		// Wider than both rods that meet here, so it covers the joint.
		kit.sphere(knuckle, 0.02f, look.c2, 7, 4);
	}
	kit.rod({-0.09f, 0.2f, 0}, {-0.18f, 0.28f, 0.01f}, 0.017f, 0.014f, c);
	// Starts at the point and radius where the rod before it ended; change the two together or the
	// thumb comes apart.
	kit.rod({-0.18f, 0.28f, 0.01f}, {-0.22f, 0.36f, 0.02f}, 0.014f, 0.011f, c);
}

static void bones(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"bone", bone, {"bone_fragment"}},
		{"stick", chewed_stick, {"chewing_stick"}}, {"hand", hand, {"skeletal_hand"}}};
	chosen(look, forms)(kit, look);
}

static void skull(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.25f));
	kit.sphere({0, 0.28f, -0.02f}, {0.21f, 0.19f, 0.22f}, look.c, 14, 9);
	rounded_box(kit, {0, 0.13f, 0.1f}, {0.24f, 0.13f, 0.2f}, look.c.darkened(0.05f), {.edge = 0.5f});
	// Sockets and nose are placed by the surface of the bare bone, untouched by what has been
	// added since.
	const MeshKit bare = kit;
	// Each socket's centre is sunk 0.014 behind the bone. With a half depth of 0.04 about 0.026
	// still stands out, so it reads as a dark patch and not as a ball.
	for (const float side: {-1.f, 1.f})
		kit.sphere(
			skin(bare, {0.085f * side, 0.25f, 0}, {0, 0, 1}).at - vec3(0, 0, 0.014f), {0.06f, 0.055f, 0.04f}, look.c2);
	kit.sphere(skin(bare, {0, 0.17f, 0}, {0, 0, 1}).at - vec3(0, 0, 0.006f), {0.025f, 0.03f, 0.02f}, look.c2, 8, 5);
	// Teeth 0.028 wide stand 0.04 apart, which leaves gaps of 0.012. They sit at the front face of
	// the jaw, half inside it.
	for (int i = 0; i < 5; ++i)
		kit.box({-0.08f + 0.04f * float(i), 0.08f, 0.2f}, {0.028f, 0.04f, 0.02f}, look.c.lightened(0.08f));
}

static void dinosaur_egg(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const vec3 centre(0, 0.25f, 0);
	const Pose pose(kit, yawed(0.2f) * leaned(0.3f));
	lathe(kit, {},
		{{0, 0}, {0.13f, 0.02f}, {0.2f, 0.1f}, {0.225f, 0.22f}, {0.2f, 0.36f}, {0.14f, 0.48f}, {0.06f, 0.55f},
			{0, 0.57f}},
		c,
		{.sides = 14,
			.bands = {c.darkened(0.06f), c, c, c.lightened(0.04f), c.lightened(0.06f), c.lightened(0.08f),
				c.lightened(0.08f)}});
	const MeshKit bare = kit;
	// These repeat the egg's profile without two of its points, so a change of shape has to be
	// made here too. Between keys the radius is interpolated: height 0.29 lies halfway from 0.22
	// to 0.36 and gives 0.2125.
	static constexpr float heights[] = {0, 0.1f, 0.22f, 0.36f, 0.48f, 0.57f},
						   radii[] = {0, 0.2f, 0.225f, 0.2f, 0.14f, 0};
	for (int i = 0; i < 11; ++i) {
		const float a = 2 * PI * rnd(i, 3), y = 0.08f + 0.4f * rnd(i, 5);
		const vec3 at = around(a) * lerp_keys(heights, radii, y) + UP * y;
		// The point from the tables is only near the shell. A ray from the centre through it finds
		// the real surface and the normal the spot lies on.
		const auto [place, normal] = skin(bare, centre, at - centre);
		dot(kit, place, normal, 0.035f * (0.7f + 0.5f * rnd(i, 7)), look.c2, 0.3f);
	}
	Path crack;
	// Rough points near the shell, each moved onto it from the centre. Measuring the bare egg
	// keeps the crack from climbing over the spots.
	for (const vec3 at:
		{vec3(-0.05f, 0.47f, 0.12f), vec3(0, 0.43f, 0.15f), vec3(-0.02f, 0.38f, 0.18f), vec3(0.04f, 0.34f, 0.19f)})
		crack.push_back(skin(bare, centre, at - centre).at);
	tube(kit, crack, {0.008f}, c.darkened(0.4f), {.sides = 3, .caps = false});
}

static void arrowhead(MeshKit& kit, const Look& look) {
	// Runs round from the tip and back up the other side. The first point is not repeated at the
	// end.
	const Points outline = {{0, 0.62f}, {0.15f, 0.3f}, {0.17f, 0.12f}, {0.1f, 0}, {0.05f, 0.08f}, {-0.05f, 0.08f},
		{-0.1f, 0}, {-0.17f, 0.12f}, {-0.15f, 0.3f}};
	const Pose pose(kit, leaned(0.75f));
	kit.kind = KIND_STONE;
	slab(kit, {}, outline, 0.05f, look.c);
	Points facet;
	// Shrinks the outline about the point (0, 0.12), to 0.6 across and 0.72 along: the tip goes
	// from 0.62 to 0.48, the base from 0 to 0.034. The facet so stays within the stone, with a
	// margin all round.
	for (const vec2 p: outline) facet.push_back({0.6f * p.x, 0.12f + 0.72f * (p.y - 0.12f)});
	// The facet's front lies at 0.04, before the 0.025 of the stone's own face, so it is not
	// swallowed.
	slab(kit, {0, 0, 0.03f}, facet, 0.02f, look.c.lightened(0.12f));
	kit.kind = KIND_PLAIN;
}

static void hafted_tool(MeshKit& kit, const Look& look) {
	tube(kit, {{-0.3f, 0.05f, 0.02f}, {0, 0.2f, 0}, {0.22f, 0.34f, -0.02f}}, {0.03f, 0.028f, 0.026f}, look.c2);
	// The lashings follow the second half of the handle, which rises 0.14 and goes back 0.02 over
	// a run of 0.22: at x = 0.07 that is y = 0.245. The same three numbers set their axis, so a
	// change to the handle has to be carried over to both.
	for (const float x: {0.07f, 0.105f})  // lashed where the head begins
		kit.torus({x, 0.2f + 0.64f * x, -0.09f * x}, 0.032f, 0.016f, look.c3.darkened(0.2f), 12, 6,
			basis_y({0.22f, 0.14f, -0.02f}));
	kit.kind = KIND_STONE;
	slab(kit, {0.21f, 0.365f, 0}, {{-0.05f, -0.1f}, {0.07f, -0.05f}, {0.14f, 0.12f}, {0, 0.1f}, {-0.09f, 0.02f}}, 0.06f,
		look.c);
	kit.kind = KIND_PLAIN;
}

static void handaxe(MeshKit& kit, const Look& look) {
	// Decided before the pose below, because the hafted tool is laid out at its own slant and must
	// not be leaned again.
	if (names(look, "prehistoric_tool") || look.form == "tool") return hafted_tool(kit, look);
	const Pose pose(kit, leaned(0.75f));
	kit.kind = KIND_STONE;
	slab(kit, {},
		{{0, 0.6f}, {0.12f, 0.45f}, {0.2f, 0.25f}, {0.2f, 0.1f}, {0.1f, 0}, {-0.08f, 0}, {-0.19f, 0.1f},
			{-0.21f, 0.28f}, {-0.12f, 0.46f}},
		0.09f, look.c);
	for (int i = 0; i < 5; ++i) {  // where flakes were struck off; it is narrower above
		// Sideways room shrinks above a height of 0.15: at 0.1 the full spread of 0.1 to either
		// side holds, at 0.5 only 0.03 is left. That keeps the flakes on the narrowing stone.
		const float y = 0.1f + 0.4f * rnd(i, 5), x = (-0.1f + 0.2f * rnd(i, 3)) * std::min(1.f, 1.3f - 2 * y);
		// They start at 0.045, half the stone's thickness, and each lies 0.002 further out than
		// the one before, so overlapping flakes do not share a plane.
		slab(kit, {x, y, 0.045f + 0.002f * float(i)}, oval(5, 0.05f, 0.04f, 0.3f, i), 0.015f,
			look.c.lightened(i % 2 ? 0.11f : 0.06f));
	}
	kit.kind = KIND_PLAIN;
}

// Imprints in stone.

constexpr float FACE = 0.045f;

// Unlike its neighbours this is a solid seed with a pose of its own, and it does not use the
// stone's face.
static void ancient_seed(MeshKit& kit, const Look& look) {
	const Colour c = look.c, pale = look.c.lightened(0.35f);
	const Pose pose(kit, leaned(0.4f) * rolled(0.25f));
	// The basis flattens the turned shape to 0.6 of its depth, front to back.
	lathe(kit, {},
		{{0, 0}, {0.1f, 0.02f}, {0.17f, 0.09f}, {0.19f, 0.18f}, {0.16f, 0.29f}, {0.1f, 0.39f}, {0.04f, 0.46f},
			{0, 0.48f}},
		c, {.sides = 16, .basis = stretched({1, 1, 0.6f}), .stripes = {c.darkened(0.12f), c, pale, c}});
	tube(kit, {{0, 0.46f, 0}, {0.03f, 0.54f, 0.01f}, {0, 0.61f, 0.02f}}, {0.022f, 0.018f}, look.c2.lightened(0.15f));
	kit.kind = KIND_FOLIAGE;
	for (const float side: {-1.f, 1.f})
		blade(kit, {0, 0.6f, 0.02f}, {side, 0.45f, 0}, {0, 0.2f, 1}, 0.17f, 0.06f,
			look.c2.lightened(side < 0 ? 0 : 0.08f), rounded);
	kit.kind = KIND_PLAIN;
}

static void spiral(MeshKit& kit, const Look& look) {
	Path path;
	std::vector<float> radii;
	for (int i = 0; i < 22; ++i) {
		// The angle falls evenly while the radius grows by a constant factor, so the shell widens
		// as it winds: about 1.4 turns, from 0.015 to 0.11.
		const float a = 2 - 0.42f * float(i), r = 0.015f * std::exp(0.095f * float(i));
		path.push_back({r * std::cos(a), 0.26f + r * std::sin(a), FACE});
		// One thickness for each point, added in step with the path. It grows with the coil so
		// that the turns close up: the last point has radius 0.11 and thickness 0.067, the point a
		// turn further in 0.027 and 0.026.
		radii.push_back(0.01f + 0.0027f * float(i));
	}
	tube(kit, path, radii, look.c2, {.sides = 5});
}

static void skeleton(MeshKit& kit, const Look& look) {
	const Colour c = look.c2;
	tube(kit,
		{{-0.2f, 0.3f, FACE}, {-0.08f, 0.27f, FACE}, {0.05f, 0.25f, FACE}, {0.16f, 0.22f, FACE}, {0.25f, 0.18f, FACE}},
		{0.02f, 0.02f, 0.018f, 0.014f, 0.008f}, c, {.sides = 4, .caps = false});
	kit.sphere({-0.23f, 0.31f, FACE}, {0.05f, 0.035f, 0.015f}, c);
	for (int i = 0; i < 5; ++i) {
		// The ribs sink 0.008 a step to follow the slope of the spine, so moving one means moving
		// the other.
		const vec3 at(-0.12f + 0.05f * float(i), 0.28f - 0.008f * float(i), FACE);
		kit.rod(at - UP * 0.04f, at + UP * 0.04f, 0.011f, 0.011f, c, 4);
	}
	// Two pairs of legs. The sign mirrors each leg above and below the spine, and the depth stays
	// the same, so they lie pressed flat.
	for (const vec3 root: {vec3(-0.1f, 0.27f, FACE), vec3(0.12f, 0.23f, FACE)})
		for (const float s: {-1.f, 1.f})
			tube(kit, {root, root + vec3(0.02f, 0.07f * s, 0), root + vec3(-0.03f, 0.1f * s, 0)},
				{0.013f, 0.011f, 0.008f}, c, {.sides = 3, .caps = false});
}

static void trilobite(MeshKit& kit, const Look& look) {
	const Colour c = look.c2;
	kit.sphere({-0.12f, 0.26f, FACE}, {0.09f, 0.1f, 0.02f}, c);
	// Segments are 0.048 wide but only 0.042 apart, so they overlap without gaps. Their half
	// height falls from 0.1 to 0.06, towards the 0.05 of the tail.
	for (int i = 0; i < 6; ++i)
		kit.sphere({-0.02f + 0.042f * float(i), 0.26f, FACE}, {0.024f, 0.1f - 0.008f * float(i), 0.02f},
			c.lightened(i % 2 ? 0.06f : 0));
	kit.sphere({0.24f, 0.26f, FACE}, {0.035f, 0.05f, 0.018f}, c);
	// The ridge spans from the centre of the head at -0.12 to that of the tail at 0.24, raised a
	// little to lie on top of the segments.
	kit.box({0.06f, 0.26f, FACE + 0.018f}, {0.36f, 0.022f, 0.01f}, c.darkened(0.15f));
}

static void fossil(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"spiral", spiral, {"nautilus_fossil"}},
		{"seed", ancient_seed, {"ancient_seed"}}, {"skeleton", skeleton, {"amphibian_fossil"}},
		{"trilobite", trilobite, {"trilobite"}}};
	const Draw draw = chosen(look, forms);
	// The seed leaves here, before the lean and the slab of stone, since it brings its own pose
	// and lies in no rock.
	if (draw == ancient_seed) return draw(kit, look);
	const Pose pose(kit, leaned(0.75f));
	kit.kind = KIND_STONE;
	// The slab is 0.08 thick about zero, so its front is at 0.04 and FACE, at 0.045, lies just
	// before it. A thicker slab would need a larger FACE, or it would swallow the figures.
	plate(kit, {0, 0.26f, 0}, 0.3f, 0.26f, 0.08f, look.c.darkened(0.12f), 0.15f, 5);
	kit.kind = KIND_PLAIN;
	draw(kit, look);
}

// Colours are given only as far as the drawing reads them: the arrowhead uses one, and the third
// of the handaxe serves the lashings of its hafted form.
static constexpr Recipe rows[] = {
	{"bone", bones, {"e8dcc4", "c8b8a0"}},
	{"skull", skull, {"d8ccb0", "3a3030"}},
	{"dino_egg", dinosaur_egg, {"b8c890", "7a8a5a"}},
	{"arrowhead", arrowhead, {"8a8278"}},
	{"handaxe", handaxe, {"9a8a70", "7a5230", "c8b890"}},
	{"fossil", fossil, {"a89a78", "e8dcc0"}},
};
constinit const Family ItemModels::FOSSILS = rows;
