// What hangs on the walls, lies on the floor or stands about in a room.
#include "models/cues.h"
#include "models/items/furniture.h"
#include "models/outdoors/snow_balls.h"

using namespace ItemModels;

static const vec3 FRONT(0, 0, 1);

// A round piece that lies flat against what is behind it.
static void flat(MeshKit& kit, vec3 at, vec3 radii, Colour colour, int sides = 12) {
	// Callers give radii as width, height and thickness. The quarter turn brings the ball's y axis
	// to the front, so the last two are swapped here: {0.11, 0.04, 0.012} becomes a cloud 0.04
	// high and 0.012 thick. With a pole in front, sides counts the corners of the visible outline.
	kit.sphere(at, {radii.x, radii.z, radii.y}, colour, sides, 4, pitched(PI / 2));
}

// ---- plants and lights

void Furniture::plant(MeshKit& kit, const Look& look) {
	const float grown = glm::clamp(look.k, 0.5f, 1.4f);
	const Colour pot = look.c2, leaf = look.c;
	// Only one of this pose and the next carries the growth. With k at 2, clamped to 1.4, a placed
	// plant is 1.4 times as large with its pot; in a slot just the leaves are.
	const Pose whole(kit, (look.placed ? grown : 1) * mat3(1));
	// The profile is pairs of radius and height, with one band of colour between each two points:
	// seven points, six bands. The last is the earth, which dips from 0.36 at the rim to 0.33 in
	// the middle. The pot keeps the kind that the kit came with.
	lathe(kit, {}, {{0, 0}, {0.16f, 0}, {0.2f, 0.3f}, {0.23f, 0.31f}, {0.23f, 0.36f}, {0.2f, 0.36f}, {0, 0.33f}}, pot,
		{.sides = 14, .bands = {pot.darkened(0.1f), pot, pot.lightened(0.05f), pot, pot.darkened(0.1f), "6a4a30"}});
	// In a slot all pots are equally large: there the leaves tell a small plant from a large one.
	const Pose above(kit, (look.placed ? 1 : grown) * mat3(1), {0, 0.33f, 0});
	// From here heights count from the earth at 0.33, not from the floor.
	kit.kind = KIND_FOLIAGE;
	if (names(look, "fern") || names(look, "fern_plant")) {
		// Nine fronds, 40 degrees apart, rise outwards from one point. A fern is finished with
		// them and skips the balls of leaves below.
		for (int i = 0; i < 9; ++i) {
			const vec3 out = around(i, 9);
			blade(kit, {}, 0.9f * out + 0.8f * UP, out + 0.4f * UP, 0.5f, 0.08f, leaf.lightened(0.05f * float(i % 2)),
				pointed, 0.4f);
		}
		return;
	}
	kit.sphere({0, 0.24f, 0}, {0.26f, 0.26f, 0.24f}, leaf, 9, 6, mat3(1), 0.16f);
	kit.sphere({-0.14f, 0.17f, 0.08f}, {0.15f, 0.14f, 0.14f}, leaf.lightened(0.07f), 8, 5, mat3(1), 0.16f);
	kit.sphere({0.15f, 0.19f, 0.06f}, {0.14f, 0.13f, 0.13f}, leaf.darkened(0.05f), 8, 5, mat3(1), 0.16f);
	// The crown's lower edge at 0.39 is well inside the large ball, which ends at 0.48, so no gap
	// opens between them.
	kit.sphere({0.02f, 0.51f, -0.02f}, {0.14f, 0.12f, 0.13f}, leaf.lightened(0.04f), 8, 5, mat3(1), 0.16f);
}

void Furniture::lamp(MeshKit& kit, const Look& look) {
	const Colour stand = look.c2, shade = look.c;
	// A k below 1 means the low lamp with a small cupboard of its own; from 1 on it is a standing
	// lamp. The shade, arms and bulb all hang from this height.
	const float top = look.k < 1 ? 0.9f : look.placed ? 1.3f : 1;  // in a slot it would be thin
	if (look.k >= 1) {
		kit.kind = KIND_METAL;
		kit.cylinder({}, 0.2f, 0.18f, 0.05f, stand, 14);
		kit.rod({0, 0.05f, 0}, {0, top, 0}, 0.025f, 0.025f, stand);
	} else {
		kit.kind = KIND_WOOD;
		kit.box({0, 0.3f, 0}, {0.5f, 0.6f, 0.44f}, "a8764a");
		kit.kind = KIND_METAL;
		// The foot starts on the cupboard at 0.6 and is 0.3 high, which ends exactly at the 0.9
		// chosen above. The two have to change together.
		lathe(kit, {0, 0.6f, 0}, {{0, 0}, {0.1f, 0}, {0.11f, 0.03f}, {0.06f, 0.12f}, {0.03f, 0.3f}}, stand);
	}
	// Two crossed rods of 0.185 to each side. The shade narrows from 0.22 to 0.13 over 0.3, so at
	// 0.12 above its lower edge, where the rods are, it is 0.184 wide: they just reach it.
	for (const vec3 arm: {vec3(0.185f, 0, 0), vec3(0, 0, 0.185f)})  // they carry the shade
		kit.rod(UP * top - arm, UP * top + arm, 0.008f, 0.008f, stand, 4);
	kit.kind = KIND_GLOW;
	// The profile climbs the outside, crosses the rim and comes down inside, which gives the shade
	// a wall and a darker inner face. Without caps it stays open, and the bulb can be seen.
	lathe(kit, {0, top - 0.12f, 0}, {{0.22f, 0}, {0.13f, 0.3f}, {0.12f, 0.3f}, {0.2f, 0.02f}}, shade,
		{.sides = 12, .bands = {shade, shade.lightened(0.1f), shade.darkened(0.2f)}, .caps = false});
	kit.sphere({0, top - 0.02f, 0}, {0.06f, 0.07f, 0.06f}, "fff4c8", 8, 5);
}

void Furniture::candles(MeshKit& kit, const Look& look) {
	kit.kind = KIND_METAL;
	kit.cylinder({}, 0.26f, 0.24f, 0.04f, BRASS, 14);
	// x, y and z are the candle's foot, on top of the plate at 0.04, and w is its height.
	for (const vec4 one:
		{vec4(-0.1f, 0.04f, 0.05f, 0.34f), vec4(0.1f, 0.04f, 0.04f, 0.24f), vec4(0, 0.04f, -0.1f, 0.44f)}) {
		const vec3 foot(one), top = foot + UP * one.w;
		kit.kind = KIND_PLAIN;
		kit.cylinder(foot, 0.05f, 0.05f, one.w, look.c, 10);
		kit.sphere(top + vec3(0.045f, -0.03f, 0.01f), {0.015f, 0.03f, 0.015f}, look.c, 6, 4);
		kit.rod(top, top + UP * 0.03f, 0.006f, 0.006f, DARK, 4);
		kit.kind = KIND_GLOW;
		// The flame starts halfway up the wick of 0.03, so the wick's upper end is hidden in it.
		lathe(kit, top + UP * 0.015f, {{0, 0}, {0.035f, 0.03f}, {0.03f, 0.065f}, {0, 0.12f}}, "f8c850", {.sides = 8});
	}
}

// ---- rugs

static void round_rug(MeshKit& kit, float r, Colour c, Colour accent) {
	kit.cylinder({}, r, r, 0.02f, c, 24);
	// Rings at 0.85, 0.6 and 0.35 of the radius, pressed to a quarter of their height so that they
	// rise less than 0.01 above the cloth. The kind must already be cloth; rug() sees to that.
	for (int i = 0; i < 3; ++i)
		kit.torus({0, 0.02f, 0}, r * (0.85f - 0.25f * float(i)), 0.03f, i == 1 ? c.darkened(0.15f) : accent, 24, 4,
			stretched({1, 0.25f, 1}));
	kit.cylinder({}, 0.18f * r, 0.18f * r, 0.026f, accent, 12);
}
void Furniture::rug(MeshKit& kit, const Look& look) {
	// The local name hides the function of the same name, hence the full one in the call.
	const Colour c = look.c, accent = Furniture::accent(look, c.lightened(0.35f));
	const float columns = float(look.size.col), rows = float(look.size.row);
	// In a slot it shrinks, and its layers would lie too close to each other.
	const Pose pose(kit, stretched({1, look.placed ? 1 : 3, 1}));
	kit.kind = KIND_CLOTH;
	// Any rug with equal sides is drawn round, whatever its name: 2 by 2 gives a radius of 0.9.
	if (columns == rows || look.id.find("round") != std::string_view::npos)
		return round_rug(kit, 0.45f * std::min(columns, rows), c, accent);
	const float w = 0.92f * columns, d = 0.88f * rows;
	// Every layer starts on the floor and differs only in where it ends: 0.02, 0.024, 0.028, then
	// 0.032 for the diamonds. Two layers of one height would flicker where they overlap.
	const auto layer = [&](vec2 size, float top, Colour colour) {
		kit.box({0, top / 2, 0}, {size.x, top, size.y}, colour);
	};
	layer({w, d}, 0.02f, c);
	layer({w - 0.16f, d - 0.16f}, 0.024f, accent);
	layer({w - 0.26f, d - 0.26f}, 0.028f, c.lightened(0.05f));
	for (int i = -1; i <= 1; ++i) kit.box({w / 4 * float(i), 0.016f, 0}, {0.3f, 0.032f, 0.3f}, accent, yawed(PI / 4));
	// Eight threads make seven gaps, hence the 7: they run from -0.45 to 0.45 of the depth. Each
	// begins just inside the edge of the rug.
	for (int i = 0; i < 8; ++i)
		for (const float side: {-1.f, 1.f})
			kit.box({side * (w / 2 + 0.03f), 0.008f, -0.45f * d + 0.9f * d * float(i) / 7}, {0.07f, 0.01f, 0.03f},
				accent.lightened(0.2f));
}

// ---- on the wall, with their back at z 0

static void flowers(MeshKit& kit, vec2 canvas, float middle) {
	kit.box({0, middle, 0.032f}, {canvas, 0.01f}, "f0e4c8");
	// Pressed to 0.3 of its depth, so a vase of radius 0.1 stands out by only 0.03 from the
	// picture.
	lathe(kit, {0, 0.1f, 0.042f}, {{0, 0}, {0.08f, 0}, {0.1f, 0.1f}, {0.05f, 0.2f}, {0.06f, 0.22f}}, "5a8ac0",
		{.sides = 10, .basis = stretched({1, 1, 0.3f})});
	const Colour blooms[] = {"e87090", "f0c040", "e05a4a", "f8f2e8", "b890e0"};
	for (int i = 0; i < 5; ++i) {
		// Angles of 18, 54, 90, 126 and 162 degrees spread the blooms over a half oval. The stems
		// all start at 0.3, just below the vase's mouth at 0.32.
		const float a = PI * (0.1f + 0.2f * float(i));
		const vec3 bloom(0.19f * std::cos(a), 0.36f + 0.15f * std::sin(a), 0.052f);
		kit.rod({0, 0.3f, 0.047f}, bloom - FRONT * 0.005f, 0.01f, 0.01f, "5f9a4a", 3);
		flat(kit, bloom, {0.062f, 0.062f, 0.014f}, blooms[i], 8);
	}
}
static void stars(MeshKit& kit, vec2 canvas, vec2 frame) {
	kit.box({0, frame.y / 2, 0.032f}, {canvas, 0.01f}, "2a3050");
	kit.box({0, 0.12f * frame.y, 0.037f}, {canvas.x, 0.08f, 0.012f}, "3a4a3a");
	// The canvas and the ground are drawn before this so that only the stars glow.
	kit.kind = KIND_GLOW;
	slab(kit, {0.08f * frame.x, 0.58f * frame.y, 0.042f}, star_outline(5, 0.16f, 0.07f), 0.014f, "f8e080");
	for (int i = 0; i < 6; ++i)
		flat(kit, {(-0.42f + 0.84f * rnd(i, 3)) * canvas.x, 0.2f * frame.y + 0.7f * canvas.y * rnd(i, 5), 0.04f},
			{0.02f, 0.02f, 0.008f}, "f8f4e0", 6);
}
static void landscape(MeshKit& kit, vec2 canvas, vec2 frame) {
	const vec2 at = canvas;
	kit.box({0, frame.y / 2, 0.032f}, {canvas, 0.01f}, "9ad0e8");
	// top is measured from the lower edge of the frame. The hill stands at 0.06, so that is taken
	// off the arc's height.
	const auto hill = [&](float x, float top, float rx, float z, Colour colour) {  // stands on the meadow's far end
		Points outline = {{-rx, 0}, {rx, 0}};
		// Starts at 1 and stops at 7, since 0 and 8 would repeat the two corners of the foot.
		for (int i = 1; i < 8; ++i) {
			const float a = PI * float(i) / 8;
			outline.push_back({rx * std::cos(a), (top - 0.06f) * std::sin(a)});
		}
		slab(kit, {x, 0.06f, z}, outline, 0.012f, colour);
	};
	// Each nearer part lies 0.004 further out, from 0.035 for the first hill to 0.043 for the
	// meadow, so it covers what is behind it.
	hill(-0.15f * at.x, 0.62f * frame.y, 0.34f * at.x, 0.035f, "6aa84a");
	hill(0.2f * at.x, 0.52f * frame.y, 0.29f * at.x, 0.039f, "5a9a40");
	kit.box({0, 0.05f + 0.13f * at.y, 0.043f}, {at.x, 0.26f * at.y, 0.012f}, "7ab85a");
	flat(kit, {0.3f * at.x, 0.74f * frame.y, 0.037f}, {0.065f, 0.065f, 0.012f}, "f8d060");
	flat(kit, {-0.26f * at.x, 0.78f * frame.y, 0.037f}, {0.11f, 0.04f, 0.012f}, "f8f8f4");
}
void Furniture::painting(MeshKit& kit, const Look& look) {
	// On a wall the picture grows to two tiles, 1.6, and no further; in a slot its width is fixed.
	// The canvas is 0.1 smaller both ways, which leaves a border of 0.05.
	const vec2 frame(look.placed ? 0.8f * float(std::min(look.size.col, 2)) : 0.9f, look.size.col > 1 ? 0.62f : 0.7f);
	const vec2 canvas = frame - 0.1f;
	const auto shows = [&](std::string_view word) { return look.id.find(word) != std::string_view::npos; };
	kit.kind = KIND_WOOD;
	kit.box({0, frame.y / 2, 0}, {frame, 0.06f}, look.c);
	kit.kind = KIND_PLAIN;
	// The first word found decides, so an id with both would show flowers. Any other id gets the
	// landscape.
	if (shows("flower")) flowers(kit, canvas, frame.y / 2);
	else if (shows("star")) stars(kit, canvas, frame);
	else landscape(kit, canvas, frame);
}

void Furniture::clock(MeshKit& kit, const Look& look) {
	const vec3 middle(0, 0.32f, 0);
	kit.kind = KIND_WOOD;
	button(kit, middle - FRONT * 0.04f, 0.3f, 0.07f, look.c, 20);
	kit.kind = KIND_PLAIN;
	button(kit, middle, 0.25f, 0.04f, "f8f2e4", 20);
	for (int i = 0; i < 12; ++i) {
		// Marks every 30 degrees; those at 0, 3, 6 and 9 are the larger quarter marks.
		const float a = PI / 6 * float(i), size = i % 3 == 0 ? 0.04f : 0.022f;
		kit.box(middle + vec3(0.2f * std::cos(a), 0.2f * std::sin(a), 0.042f), {size, size, 0.01f}, DARK);
	}
	kit.box(middle + vec3(0, 0.07f, 0.048f), {0.028f, 0.15f, 0.01f}, DARK);
	// The middle of this hand is off the centre in the very direction of its turn, about -0.5
	// radians, so its inner end meets the pin. A new angle needs a new offset. Each part lies a
	// little further out than the last, with the pin on top.
	kit.box(middle + vec3(0.065f, -0.035f, 0.05f), {0.15f, 0.024f, 0.012f}, DARK, rolled(-0.5f));
	flat(kit, middle + FRONT * 0.055f, {0.024f, 0.024f, 0.01f}, BRASS, 8);
}

void Furniture::shelf(MeshKit& kit, const Look& look) {
	const float w = look.placed ? 0.8f * float(std::min(look.size.col, 2)) : 0.9f;
	kit.kind = KIND_WOOD;
	kit.box({0, 0, 0.1f}, {w, 0.05f, 0.24f}, look.c);
	for (const float side: {-0.35f, 0.35f})
		kit.box({side * w, -0.08f, 0.02f}, {0.04f, 0.16f, 0.06f}, look.c.darkened(0.2f));
	kit.kind = KIND_PLAIN;
	const Colour covers[] = {"c8503a", "4a7ab0", "e0b040", "5f9a4a"};
	for (int i = 0; i < 4; ++i) {
		const float high = 0.24f - 0.03f * float(i % 2);
		// The books start at 0.02, just inside the board, whose top is at 0.025.
		kit.box({-0.4f * w + 0.06f * float(i), 0.02f + high / 2, 0.1f}, {0.055f, high, 0.16f}, covers[i]);
	}
	lathe(kit, {0.05f * w, 0.02f, 0.1f}, {{0, 0}, {0.06f, 0}, {0.075f, 0.12f}, {0, 0.11f}}, "c8704a");
	kit.kind = KIND_GLASS;
	lathe(kit, {0.3f * w, 0.02f, 0.1f}, {{0, 0}, {0.06f, 0}, {0.065f, 0.14f}, {0.04f, 0.17f}}, "e0a040");
	kit.kind = KIND_FOLIAGE;
	kit.sphere({0.05f * w, 0.2f, 0.1f}, {0.09f, 0.08f, 0.08f}, "5f9a4a", 8, 5, mat3(1), 0.15f);
}

// ---- and others

void Furniture::globe(MeshKit& kit, const Look& look) {
	const vec3 middle(0, 0.52f, 0);
	const Colour wood = "8a5a34", land = accent(look, "6ab04a");
	kit.kind = KIND_WOOD;
	kit.cylinder({}, 0.2f, 0.18f, 0.06f, wood, 14);
	kit.rod({0, 0.06f, 0}, {0, 0.28f, 0}, 0.03f, 0.03f, wood);
	kit.kind = KIND_METAL;
	Path meridian;
	for (int i = 0; i < 9; ++i) {
		// Half a circle from the bottom up, leaning by 0.3. Its radius of 0.3 clears the ball of
		// 0.26, and its lowest point at 0.22 is inside the stand, which reaches 0.28.
		const float a = -PI / 2 - 0.3f + PI * float(i) / 8;
		meridian.push_back(middle + vec3(std::cos(a), std::sin(a), 0) * 0.3f);
	}
	tube(kit, meridian, {0.018f}, BRASS, {.sides = 5, .caps = false});
	kit.kind = KIND_PLAIN;
	kit.sphere(middle, vec3(0.26f), look.c, 16, 10, rolled(0.4f));
	// toward gives only a direction, its length does not count; size is the half width along the
	// ball's surface.
	struct Land {
		vec3 toward;
		vec2 size;
	};
	for (const Land& one: {Land{{-0.12f, 0.14f, 0.2f}, {0.11f, 0.08f}}, Land{{0.13f, -0.04f, 0.2f}, {0.08f, 0.11f}},
			 Land{{-0.05f, -0.12f, 0.22f}, {0.06f, 0.08f}}, Land{{0.14f, 0.18f, 0.1f}, {0.1f, 0.07f}},
			 Land{{-0.2f, 0.08f, -0.1f}, {0.1f, 0.1f}}, Land{{0.05f, 0.05f, -0.25f}, {0.11f, 0.12f}}})
		kit.sphere(middle + glm::normalize(one.toward) * 0.25f, {one.size.x, 0.03f, one.size.y}, land, 9, 4,
			basis_y(one.toward));
}

void Furniture::pet_bed(MeshKit& kit, const Look& look) {
	const mat3 narrow = stretched({1, 1, 0.85f});
	kit.kind = KIND_CLOTH;
	kit.torus({0, 0.1f, 0}, 0.32f, 0.11f, look.c, 18, 7, stretched({1, 0.9f, 0.85f}));
	kit.cylinder({}, 0.34f, 0.34f, 0.06f, look.c.darkened(0.12f), 16, true, narrow);
	rounded_box(kit, {0, 0.1f, 0}, {0.5f, 0.1f, 0.42f}, accent(look, "f4ecd8"), {.edge = 0.5f});
	kit.kind = KIND_PLAIN;
	// The paw is measured on this copy, taken before its first pad, so that no pad can land on top
	// of another.
	const MeshKit cushion = kit;
	const auto pad = [&](float x, float z, float r) {
		const Skin on = skin(cushion, {x, 0.1f, z}, UP);
		dot(kit, on.at, on.normal, r, look.c.darkened(0.2f), 0.2f);
	};
	pad(0, 0.04f, 0.065f);  // a paw tells whose it is
	for (const vec2 toe: {vec2(-0.09f, -0.02f), vec2(-0.035f, -0.07f), vec2(0.035f, -0.07f), vec2(0.09f, -0.02f)})
		pad(toe.x, toe.y, 0.032f);
	kit.sphere({0.19f, 0.17f, 0.1f}, 0.05f, "e05a4a", 9, 6);
}

void Furniture::snowman(MeshKit& kit, const Look& look) {
	// In winter he is of snow all over, and none stays on nose and scarf (roof_snow.glsl, kit.glsl).
	constexpr float OF_SNOW = Cue::opacity(Cue::QUILT), SWEPT = Cue::opacity(Cue::SMOOTH);
	// Colours are faded before drawing, so every part carries its own value: one for the snow,
	// another for nose and scarf.
	const Colour c = look.c.faded(OF_SNOW), scarf = Colour("d8402a").faded(SWEPT);
	// Each ball sinks into the one below: the lowest ends at 0.45 and the next begins at 0.375.
	PropModels::snow_ball(kit, {0, 0.22f, 0}, {0.26f, 0.23f, 0.25f}, c, 1);
	PropModels::snow_ball(kit, {0, 0.55f, 0}, {0.19f, 0.175f, 0.18f}, c, 2);
	PropModels::snow_ball(kit, {0, 0.82f, 0}, {0.14f, 0.135f, 0.13f}, c, 3);
	// Eyes and buttons are placed on this copy, so they are measured against bare snow and not
	// against each other.
	const MeshKit body = kit;
	for (const float x: {-0.05f, 0.05f})
		flat(kit, skin(body, {x, 0.86f, 0}, FRONT).at, {0.024f, 0.024f, 0.014f}, DARK, 8);
	for (int i = 0; i < 3; ++i)
		flat(kit, skin(body, {0, 0.46f + 0.075f * float(i), 0}, FRONT).at, {0.024f, 0.024f, 0.014f}, DARK, 8);
	// Turned to point forwards. Its base at 0.12 is inside the head, whose radius there is 0.13.
	kit.cone({0, 0.82f, 0.12f}, 0.03f, 0.15f, Colour("f08a3a").faded(SWEPT), 7, pitched(PI / 2));
	kit.kind = KIND_WOOD;
	for (const float side: {-1.f, 1.f})
		tube(kit, {{0.16f * side, 0.58f, 0}, {0.32f * side, 0.68f, 0}, {0.4f * side, 0.78f, 0}},
			{0.018f, 0.014f, 0.01f}, "7a5230", {.sides = 4, .caps = false});
	kit.kind = KIND_CLOTH;
	kit.torus({0, 0.7f, 0}, 0.14f, 0.04f, scarf, 14, 5);
	kit.box({0.08f, 0.61f, 0.185f}, {0.07f, 0.18f, 0.03f}, scarf, rolled(0.15f));
}

void Furniture::pumpkins(MeshKit& kit, const Look& look) {
	pumpkin(kit, look.c, "6a8a3a");
	// In both gourds the height of the middle equals the upright radius, so they rest on the
	// floor.
	kit.sphere({0.34f, 0.1f, 0.22f}, {0.12f, 0.1f, 0.11f}, "f0e0b0");
	kit.sphere({-0.3f, 0.08f, 0.26f}, {0.1f, 0.08f, 0.09f}, "7aa05a", 9, 6, mat3(1), 0.1f);
}
