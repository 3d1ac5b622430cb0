// What the farmer wears, gives and treasures: rings, hats, the bouquet, the key.
#include "models/items/kit.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

// Towards the viewer; used as the facing of blades and dots and as the direction in which layers
// are stacked.
static const vec3 FRONT(0, 0, 1);
// A torus lies flat by default, as in the flower crown; this quarter turn stands it up.
static const mat3 UPRIGHT = pitched(PI / 2);  // rings and gems that face the viewer

// Rings. The band stands upright; `top` is its highest point.

static vec3 ring_band(MeshKit& kit, const Look& look, float thick) {
	// The kind stays KIND_METAL on return. Callers rely on that for parts that they add next, and
	// set another kind themselves before anything that is not metal.
	kit.kind = KIND_METAL;
	kit.torus({0, 0.25f, 0}, 0.2f, thick, look.c, 22, 7, UPRIGHT);
	// Centre 0.25 plus radius 0.2, plus half of `thick`: 0.471 for the usual 0.042.
	return {0, 0.45f + thick / 2, 0};
}
static vec3 setting(MeshKit& kit, const Look& look) {
	const vec3 top = ring_band(kit, look, 0.042f);
	// The cup starts 0.005 below the top, sunk into the band, and stays open above so that a stone
	// can sit in it.
	lathe(
		kit, top - UP * 0.005f, {{0.03f, 0}, {0.075f, 0.04f}, {0.07f, 0.05f}}, look.c.lightened(0.1f), {.caps = false});
	return top;
}
static void gem_ring(MeshKit& kit, const Look& look) {
	const vec3 top = setting(kit, look);
	kit.kind = KIND_GLASS;
	// Jade gets a smooth ellipsoid and leaves at once; the other rings of this form go on to the
	// faceted stone.
	if (names(look, "jade_ring"))
		return kit.sphere(top + UP * 0.09f, {0.115f, 0.085f, 0.1f}, look.c2, 12, 7);  // polished
	cut_gem(kit, top + UP * 0.085f, 0.115f, 0.055f, 0.08f, 8, 0.5f, look.c2, pitched(0.3f));
}
static void vampire_ring(MeshKit& kit, const Look& look) {
	gem_ring(kit, look);
	// Repeats what ring_band() returns for the thickness of 0.042 in setting(), because gem_ring()
	// doesn't pass its top on. If that thickness changes, this has to follow or the fangs come off
	// the stone.
	const vec3 top(0, 0.471f, 0);
	kit.kind = KIND_PLAIN;
	// Half a turn puts the cones upside down, one to each side of the middle and in front of the
	// stone.
	for (const float side: {-1.f, 1.f})
		kit.cone(top + vec3(0.035f * side, 0.05f, 0.095f), 0.018f, 0.07f, "f4f0e8", 6, pitched(PI));
}
static void glow_ring(MeshKit& kit, const Look& look) {
	const float radius = names(look, "small_glow_ring") ? 0.035f : 0.07f;
	const vec3 top = setting(kit, look);
	kit.kind = KIND_GLOW;
	// Adding the radius keeps the lowest point 0.01 above the band for both sizes, inside the cup,
	// whose edge is 0.045 above it.
	kit.sphere(top + UP * (0.01f + radius), radius, look.c2);
}
static void iridium_band(MeshKit& kit, const Look& look) {
	constexpr float thick = 0.06f;
	ring_band(kit, look, thick);
	kit.kind = KIND_GLASS;
	for (int i = 0; i < 3; ++i) {
		// The angles are 0.42 before the top of the band, the top itself and 0.42 after it. The
		// gems follow the band's own circle of 0.2 around a height of 0.25, moved forward to sit
		// on its face.
		const float a = PI / 2 + 0.42f * float(i - 1);
		cut_gem(kit, vec3(0.2f * std::cos(a), 0.25f + 0.2f * std::sin(a), 0.9f * thick), 0.055f, 0.03f, 0.04f, 6, 0.4f,
			look.c2.lightened(0.1f * float(i)), UPRIGHT);
	}
}
static void magnet_ring(MeshKit& kit, const Look& look) {
	const vec3 middle = ring_band(kit, look, 0.042f) + UP * 0.1f;
	Path shoe;
	for (int i = 0; i < 9; ++i) {
		// From PI to 2 PI is the lower half of a circle, so the shoe opens upwards: both ends lie
		// level with `middle`, and i = 4 is the lowest point.
		const float a = PI + PI * float(i) / 8;
		shoe.push_back(middle + vec3(std::cos(a), std::sin(a), 0) * 0.08f);
	}
	// The tips come before the shoe because the kind is still KIND_METAL from ring_band(); the
	// shoe itself is plain.
	for (const vec3 end: {shoe.front(), shoe.back()}) kit.cylinder(end, 0.03f, 0.03f, 0.05f, "d8dce4");
	kit.kind = KIND_PLAIN;
	tube(kit, shoe, {0.03f}, look.c2);
}
static void lucky_ring(MeshKit& kit, const Look& look) {
	const vec3 middle = ring_band(kit, look, 0.042f) + UP * 0.06f;
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 4; ++i) {
		// Leaves at 45, 135, 225 and 315 degrees. Neighbours are about 0.07 apart and 0.09 wide,
		// so they overlap in the middle. As foliage they end up as KIND_PICKED in item_models.cpp.
		const float a = PI / 4 + PI / 2 * float(i);
		kit.sphere(middle + vec3(std::cos(a), std::sin(a), 0) * 0.05f, {0.045f, 0.045f, 0.02f},
			look.c2.mixed("5fb04a", 0.7f), 9, 5);
	}
}
static void slime_ring(MeshKit& kit, const Look& look) {
	const vec3 top = ring_band(kit, look, 0.042f);
	kit.kind = KIND_GLASS;
	kit.sphere(top + UP * 0.05f, {0.08f, 0.065f, 0.07f}, look.c2);
	kit.kind = KIND_PLAIN;
	// The eyes sit half sunk in the front of the body, whose surface is about 0.063 deep at that
	// spot.
	for (const float side: {-1.f, 1.f})
		kit.sphere(top + vec3(0.025f * side, 0.07f, 0.065f), {0.012f, 0.016f, 0.01f}, "2a2226", 7, 4);
}
static void ring(MeshKit& kit, const Look& look) {
	// Both glow rings share one row; glow_ring() tells them apart by name to choose the radius.
	static constexpr Form<Draw> forms[] = {{"gem", gem_ring}, {"glow", glow_ring, {"small_glow_ring", "glow_ring"}},
		{"magnet", magnet_ring, {"magnet_ring"}}, {"band", iridium_band, {"iridium_band"}},
		{"clover", lucky_ring, {"lucky_ring"}}, {"slime", slime_ring, {"slime_charmer_ring"}},
		{"vampire", vampire_ring, {"vampire_ring"}}};
	const Pose pose(kit, leaned(0.35f));
	chosen(look, forms)(kit, look);
	// The drawers above end in glass, glow, foliage or plain, so the kind is put back once for all
	// of them.
	kit.kind = KIND_PLAIN;
}

// Hats.

static void cowboy_hat(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const auto brim = [](int ring, int j) {  // curled up at the sides
		const float f = float(ring) / 4, r = 0.15f + 0.25f * f, a = 2 * PI * float(j) / 24, x = std::cos(a),
					z = std::sin(a);
		// The height grows with the square of the distance from the crown. At the outer edge the
		// sides reach 0.02 + 0.2 = 0.22, while front and back dip to -0.01. The inner edge is
		// level at 0.02.
		return vec3(r * x, 0.02f + 0.2f * f * f * x * x - 0.03f * f * z * z, 0.85f * r * z);
	};
	// j + 1 reaches 24, a full turn, which closes the brim. Each quad runs anticlockwise as seen
	// from above; the outermost ring is darker as an edge.
	for (int i = 0; i < 4; ++i)
		for (int j = 0; j < 24; ++j)
			poly(kit, {brim(i, j), brim(i, j + 1), brim(i + 1, j + 1), brim(i + 1, j)}, i == 3 ? c.darkened(0.1f) : c);
	// The same 0.85 as in the brim. The crown begins with radius 0.15 at height 0.02, just where
	// the brim's inner edge lies, so both need the same flattening to meet.
	const mat3 oval_basis = stretched({1, 1, 0.85f});
	lathe(kit, {0, 0.02f, 0}, {{0.15f, 0}, {0.16f, 0.12f}, {0.14f, 0.22f}, {0.1f, 0.26f}, {0.04f, 0.24f}, {0, 0.25f}},
		c,
		{.sides = 16,
			.basis = oval_basis,
			.bands = {c, c, c.lightened(0.05f), c.lightened(0.06f), c},
			.lobes = 2,
			.depth = 0.12f,
			.caps = false});
	// Slightly wider than the crown. Sides, lobes and depth must equal the crown's, or the dents
	// would push through the band.
	lathe(kit, {0, 0.03f, 0}, {{0.163f, 0}, {0.164f, 0.05f}}, look.c2,
		{.sides = 16, .basis = oval_basis, .lobes = 2, .depth = 0.12f, .caps = false});
}
static void flower_crown(MeshKit& kit, const Look& look) {
	const Colour green = look.c, pink = look.c2, yellow = "f0c040";
	const Colour petals[] = {pink, "f8f2e8", yellow, pink.lightened(0.15f)};
	kit.torus({0, 0.05f, 0}, 0.2f, 0.02f, green.darkened(0.2f), 18);
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 12; ++i) {
		const vec3 out = around(i, 12);
		// The direction (-z, x) is at a right angle to `out`, so the leaves follow the wreath and
		// rise a little instead of pointing away from it.
		blade(kit, out * 0.2f + UP * 0.05f, {-out.z, 0.15f, out.x}, out + UP, 0.13f, 0.045f,
			green.lightened(i % 2 ? 0.05f : 0), pointed, 0.2f);
	}
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 6; ++i) {
		const vec3 at = around(i, 6, 0.3f) * 0.2f + UP * 0.09f;
		kit.sphere(at, {0.06f, 0.035f, 0.06f}, petals[i % 4], 9, 5, mat3(1), 0.1f);
		// Six flowers share four colours, so the first two colours come round again. The yellow
		// one, i = 2, gets an orange heart, as a yellow one would vanish on it.
		kit.sphere(at + UP * 0.033f, {0.02f, 0.014f, 0.02f}, i % 4 == 2 ? Colour("e87a3a") : yellow, 7, 4);
	}
}
static void witch_hat(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	lathe(
		kit, {}, {{0, 0}, {0.38f, 0}, {0.4f, 0.015f}, {0.37f, 0.035f}, {0, 0.035f}}, c.darkened(0.08f), {.sides = 18});
	Path cone;
	std::vector<float> radii;
	for (int i = 0; i < 8; ++i) {
		const float t = float(i) / 7;
		// The cubes hold the lower part nearly straight and bend the tip: at t = 3/7 the shift is
		// about 0.009, at t = 1 it is 0.12. Each point gets a radius of its own, so both lists
		// must stay equally long.
		cone.push_back({0.12f * t * t * t, 0.03f + 0.46f * t - 0.05f * t * t * t, -0.05f * t * t});
		radii.push_back(glm::mix(0.17f, 0.012f, std::pow(t, 0.9f)));
	}
	tube(kit, cone, radii, c, {.sides = 12});
	lathe(kit, {0, 0.04f, 0}, {{0.175f, 0}, {0.163f, 0.06f}}, look.c2.darkened(0.3f), {.sides = 12, .caps = false});
	kit.kind = KIND_METAL;
	kit.box({0, 0.07f, 0.17f}, {0.09f, 0.07f, 0.02f}, look.c2);
	// Smaller, darker and 0.004 further forward than the buckle, so it shows as the opening in it.
	kit.box({0, 0.07f, 0.174f}, {0.05f, 0.035f, 0.02f}, look.c2.darkened(0.5f));
	kit.kind = KIND_PLAIN;
}
static void beanie(MeshKit& kit, const Look& look) {
	kit.kind = KIND_CLOTH;
	lathe(kit, {}, {{0, 0}, {0.2f, 0}, {0.22f, 0.12f}, {0.19f, 0.24f}, {0.11f, 0.31f}, {0, 0.33f}}, look.c,
		{.sides = 20, .stripes = {look.c, look.c.darkened(0.1f)}});
	// The fold is knitted in ribs: 40 sides for 20 lobes leave two sides to each, the fewest that
	// can still go out and in again.
	lathe(kit, {}, {{0.21f, 0}, {0.235f, 0.02f}, {0.235f, 0.1f}, {0.21f, 0.12f}}, look.c.darkened(0.12f),
		{.sides = 40, .lobes = 20, .depth = 0.03f, .caps = false});
	kit.sphere({0, 0.37f, 0}, {0.08f, 0.075f, 0.08f}, look.c2, 10, 6, mat3(1), 0.18f);
	kit.kind = KIND_PLAIN;
}
static void straw_hat(MeshKit& kit, const Look& look) {
	const Colour c = look.c, shade = c.darkened(0.06f);
	lathe(kit, {}, {{0, 0}, {0.38f, 0}, {0.4f, 0.015f}, {0.37f, 0.03f}, {0, 0.035f}}, c,
		{.sides = 20, .bands = {c, shade, c, shade}});
	// The crown starts at 0.02, inside the brim's thickness, so its open lower end is hidden.
	lathe(kit, {}, {{0.17f, 0.02f}, {0.175f, 0.1f}, {0.165f, 0.17f}, {0.12f, 0.2f}, {0, 0.21f}}, c,
		{.sides = 16, .bands = {c.darkened(0.04f), c, c.lightened(0.05f), c.lightened(0.06f)}, .caps = false});
	lathe(kit, {0, 0.03f, 0}, {{0.18f, 0}, {0.178f, 0.05f}}, look.c2, {.sides = 16, .caps = false});
}
static void hat(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"straw", straw_hat, {"straw_hat"}}, {"cowboy", cowboy_hat, {"cowboy_hat"}},
		{"crown", flower_crown, {"flower_crown"}}, {"witch", witch_hat, {"witch_hat_item"}},
		{"beanie", beanie, {"winter_beanie"}}};
	// The drawer is kept in a variable because the pose depends on it and must be set before
	// drawing. A new hat that is best seen from the side has to join the condition below.
	const Draw draw = chosen(look, forms);
	const Pose pose(kit, draw == witch_hat || draw == beanie ? leaned(0.35f) : pitched(0.22f));  // known by their side
	draw(kit, look);
}

// Gifts and treasures.

static void bouquet(MeshKit& kit, const Look& look) {
	const Colour c = look.c, c2 = look.c2, white = "f8f2e8", yellow = "f0c040";
	const Pose pose(kit, leaned(0.4f) * rolled(-0.5f));
	kit.kind = KIND_CLOTH;
	// The last two points turn back inside and down, which gives the paper an inner face where one
	// looks into it.
	lathe(kit, {}, {{0.03f, 0}, {0.06f, 0.15f}, {0.13f, 0.3f}, {0.19f, 0.42f}, {0.175f, 0.41f}, {0.1f, 0.32f}}, look.c3,
		{.sides = 14, .caps = false});
	kit.torus({0, 0.15f, 0}, 0.075f, 0.016f, c2, 12, 5);
	for (const float side: {-1.f, 1.f}) {
		// The matrices work from right to left: the flat loop is first made wider and narrower,
		// then stood up, then tilted to its side.
		kit.torus({0.06f * side, 0.17f, 0.085f}, 0.035f, 0.012f, c2, 10, 5,
			rolled(0.4f * side) * UPRIGHT * stretched({1.3f, 1, 0.7f}));
		tube(kit, {{0.015f * side, 0.15f, 0.085f}, {0.035f * side, 0.09f, 0.09f}, {0.05f * side, 0.03f, 0.085f}},
			{0.012f}, c2, {.sides = 4});
	}
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 4; ++i) {
		// A fan of -0.75, -0.25, 0.25 and 0.75, even on both sides of the middle.
		const float a = -0.75f + 0.5f * float(i);
		blade(kit, {0.08f * std::sin(a), 0.36f, -0.02f}, {std::sin(a), std::cos(a), -0.1f}, FRONT, 0.26f, 0.05f,
			"5f9a4a", pointed);
	}
	kit.kind = KIND_PLAIN;
	static constexpr vec3 heads[] = {{0, 0.64f, -0.02f}, {-0.11f, 0.58f, 0}, {0.11f, 0.58f, 0}, {0, 0.56f, 0.08f},
		{-0.14f, 0.5f, 0.07f}, {0.14f, 0.5f, 0.07f}, {0, 0.5f, 0.14f}};
	// One colour for each head in the same order; the loop below counts on seven of both.
	const Colour colours[] = {c, white, c2, c.lightened(0.15f), white, c2.mixed(c, 0.5f), c};
	for (int i = 0; i < 7; ++i) {
		kit.sphere(heads[i], {0.068f, 0.062f, 0.05f}, colours[i], 9, 6, mat3(1), 0.12f);
		// Measured from a point low and behind the flowers, so each heart looks outwards from the
		// bunch rather than straight ahead. The third flower has look.c2, yellow by default, and
		// so gets a white heart.
		const vec3 out = glm::normalize(heads[i] - vec3(0, 0.47f, -0.08f));
		kit.sphere(heads[i] + out * 0.052f, 0.018f, i == 2 ? white : yellow, 7, 4);
	}
}

static void pendant(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.6f));
	Path chain;
	for (int i = 0; i < 15; ++i) {
		const float a = PI + PI * float(i) / 14;
		// A hanging half circle: from (-0.2, 0.6) down to 0.3 at i = 7 and up again to (0.2, 0.6).
		// The small ring below reaches 0.302 and so touches its lowest point.
		chain.push_back({0.2f * std::cos(a), 0.6f + 0.3f * std::sin(a), 0});
	}
	kit.kind = KIND_METAL;
	tube(kit, chain, {0.011f}, look.c3, {.sides = 5});
	kit.torus({0, 0.28f, 0}, 0.022f, 0.008f, look.c3, 10, 5, UPRIGHT);
	kit.cylinder({0, 0.225f, 0}, 0.035f, 0.02f, 0.035f, look.c3, 8);
	kit.kind = KIND_GLASS;
	// Pairs around the lowest point: 2 and 12, 4 and 10 both add up to 14. With another number of
	// chain points these would have to change.
	for (const size_t i: {2, 4, 10, 12}) kit.sphere(chain[i], 0.025f, look.c2, 8, 5);
	lathe(kit, {0, 0.02f, 0}, {{0, 0}, {0.04f, 0.05f}, {0.075f, 0.1f}, {0.085f, 0.145f}, {0.065f, 0.19f}, {0, 0.215f}},
		look.c);
	spot(kit, {0, 0.14f, 0}, {-0.03f, 0.03f, 0.07f}, {0.018f, 0.03f}, look.c.lightened(0.5f));
	kit.kind = KIND_PLAIN;
}

static void stardrop(MeshKit& kit, const Look& look) {
	const vec3 centre(0, 0.3f, 0);
	const Pose pose(kit, leaned(0.5f));
	kit.kind = KIND_GLOW;
	kit.sphere(centre, {0.15f, 0.15f, 0.12f}, look.c, 12, 8);
	for (int i = 0; i < 5; ++i) {
		const mat3 turn = rolled(2 * PI * float(i) / 5);
		// One turn both places the lobe and points it away from the centre, so the five make a
		// star.
		kit.sphere(centre + turn * vec3(0, 0.13f, 0), {0.085f, 0.13f, 0.08f}, look.c.lightened(i % 2 ? 0.04f : 0), 10,
			7, turn);
	}
	spot(kit, centre, {-0.05f, 0.06f, 0.12f}, {0.04f, 0.05f}, look.c2);
	for (int i = 0; i < 4; ++i) {
		const float a = PI / 4 + PI / 2 * float(i);
		kit.sphere(centre + vec3(0.36f * std::cos(a), 0.3f * std::sin(a), 0), 0.025f, look.c2.lightened(0.2f), 7, 4);
	}
	kit.kind = KIND_PLAIN;
	// The stem begins at 0.54, within the topmost lobe, which ends at 0.56. It is drawn after the
	// reset so as not to glow.
	kit.rod({0, 0.54f, 0}, {0.02f, 0.61f, 0}, 0.016f, 0.012f, "6a5a30", 5);
	leaf(kit, {0.01f, 0.57f, 0}, 0.16f, 0.06f, look.c3, 0.2f, -1.1f);
}

static void golden_pumpkin(MeshKit& kit, const Look& look) {
	const Colour c = look.c, furrow = c.darkened(0.12f), ridge = c.lightened(0.1f);
	const Pose pose(kit, pitched(0.12f));
	kit.kind = KIND_METAL;
	// The profile starts and ends on the axis but dips at both ends: the pumpkin rests on a circle
	// of radius 0.16, and the stem starts at 0.37, just under the hollow at 0.38. With 32 sides
	// and 8 lobes each rib has four sides, as many as there are stripes, so the furrow colour
	// keeps its place.
	lathe(kit, {},
		{{0, 0.03f}, {0.16f, 0}, {0.28f, 0.06f}, {0.34f, 0.18f}, {0.32f, 0.3f}, {0.22f, 0.39f}, {0.1f, 0.41f},
			{0, 0.38f}},
		c, {.sides = 32, .lobes = 8, .depth = 0.13f, .stripes = {ridge, c, furrow, c}});
	tube(kit, {{0, 0.37f, 0}, {0.01f, 0.46f, 0}, {0.06f, 0.52f, 0.01f}, {0.1f, 0.5f, 0.02f}},
		{0.045f, 0.03f, 0.024f, 0.015f}, look.c2);
	kit.kind = KIND_GLOW;
	for (const vec3 at: {vec3(-0.24f, 0.46f, 0.12f), vec3(0.2f, 0.46f, 0.16f), vec3(-0.08f, 0.52f, 0.12f)})
		kit.sphere(at, 0.025f, "fff4b0", 7, 4);
	kit.kind = KIND_PLAIN;
}

static void key(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.6f) * rolled(-0.75f));
	kit.kind = KIND_METAL;
	kit.torus({0, 0.11f, 0}, 0.1f, 0.032f, look.c, 16, 6, UPRIGHT);
	kit.rod({0, 0.2f, 0}, {0, 0.62f, 0}, 0.03f, 0.03f, look.c, 8);
	// Both teeth start at x = 0.015, inside the shank of radius 0.03, and point the same way; the
	// outer one is longer.
	kit.box({0.06f, 0.575f, 0}, {0.09f, 0.05f, 0.035f}, look.c);
	kit.box({0.05f, 0.49f, 0}, {0.07f, 0.045f, 0.035f}, look.c);
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 4; ++i)
		dot(kit, {0, 0.25f + 0.09f * float(i), 0.028f}, FRONT, 0.02f, i % 2 ? look.c.darkened(0.25f) : look.c3, 0.4f);
}

static void token(MeshKit& kit, const Look& look) {
	const vec3 middle(0, 0.26f, 0);
	const Pose pose(kit, leaned(0.55f));
	kit.kind = KIND_METAL;
	// Disc, rim and star are stacked towards the viewer, the last two at 0.04 and 0.05, so that
	// none is buried in the one before.
	button(kit, middle - FRONT * 0.04f, 0.25f, 0.08f, look.c, 18);
	kit.torus(middle + FRONT * 0.04f, 0.215f, 0.022f, look.c3, 18, 6, UPRIGHT);
	kit.kind = KIND_GLOW;
	slab(kit, middle + FRONT * 0.05f, star_outline(5, 0.16f, 0.07f), 0.035f, look.c2);
	kit.kind = KIND_PLAIN;
}

static void backpack(MeshKit& kit, const Look& look) {
	const auto bag = [&](vec3 at, vec3 size, Colour colour) { rounded_box(kit, at, size, colour, {.edge = 0.4f}); };
	const Pose pose(kit, yawed(0.25f));
	kit.kind = KIND_CLOTH;
	bag({0, 0.25f, 0}, {0.44f, 0.5f, 0.28f}, look.c);
	// The flap is 0.45 wide over a body of 0.44 and reaches forward to 0.155, beyond the body's
	// 0.14. The buckle further down is centred on that front.
	bag({0, 0.41f, 0.055f}, {0.45f, 0.2f, 0.2f}, look.c.darkened(0.12f));
	bag({0, 0.15f, 0.14f}, {0.3f, 0.18f, 0.09f}, look.c2);
	for (const float side: {-1.f, 1.f}) bag({0.225f * side, 0.16f, 0}, {0.07f, 0.2f, 0.18f}, look.c2.darkened(0.08f));
	// Both ends of the handle lie at 0.48, just below the top of the bag at 0.5. The single radius
	// serves the whole path.
	tube(kit,
		{{-0.08f, 0.48f, -0.03f}, {-0.06f, 0.56f, -0.03f}, {0, 0.58f, -0.03f}, {0.06f, 0.56f, -0.03f},
			{0.08f, 0.48f, -0.03f}},
		{0.02f}, look.c.darkened(0.2f));
	kit.kind = KIND_METAL;
	kit.box({0, 0.34f, 0.155f}, {0.07f, 0.06f, 0.02f}, look.c3);
	kit.kind = KIND_PLAIN;
}

static void letter(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.85f));
	kit.kind = KIND_CLOTH;
	rounded_box(kit, {0, 0.2f, 0}, {0.56f, 0.38f, 0.035f}, look.c, {.edge = 0.12f});
	kit.kind = KIND_PLAIN;
	for (const float side: {-1.f, 1.f})
		kit.box({0.13f * side, 0.29f, 0.019f}, {0.31f, 0.01f, 0.006f}, look.c3, rolled(0.52f * side));
	button(kit, {0, 0.2f, 0.012f}, 0.06f, 0.02f, look.c2);
	slab(kit, {0, 0.2f, 0.034f}, star_outline(5, 0.035f, 0.016f), 0.008f, look.c2.lightened(0.2f));
}

// Colours are in the order c, c2, c3 and count only where the item names none. Where an entry is
// null or left out, the recipe gets a default Colour, so each one it reads should be filled; key()
// doesn't read c2. None sets a Size, so k scales them all.
static constexpr Recipe rows[] = {
	{"ring", ring, {"e0c050", "d84a5a"}},
	{"hat", hat, {"e0c070", "c8503a"}},
	{"bouquet", bouquet, {"e87090", "f0d060", "f0e8d8"}},
	{"pendant", pendant, {"4ab0d0", "e8e0d0", "e0c050"}},
	{"stardrop", stardrop, {"c86ad8", "f0b0f0", "5f9a4a"}},
	{"golden_pumpkin", golden_pumpkin, {"f0c040", "b8903a"}},
	{"key", key, {"a8664a", nullptr, "c88a6a"}},
	{"token", token, {"f0c850", "fff0a0", "c8903a"}},
	{"backpack", backpack, {"a8764a", "6a8a4a", "c8a040"}},
	{"letter", letter, {"f2ecd8", "c8503a", "8a8680"}},
};
// The span only refers to `rows`, which has to live as long as the program. The declaration in the
// header makes this constant visible to item_models.cpp.
constinit const Family ItemModels::ACCESSORIES = rows;
