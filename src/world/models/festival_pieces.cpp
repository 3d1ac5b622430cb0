// What is set up for a feast, and gone the next morning.
#include "world/models/facades.h"
#include "world/models/openings.h"
#include "world/models/star_tree.h"
#include "world/models/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// ---- a table full of good things
static void spread(MeshKit& kit) {
	// Everything stands at 0.84, just above the cloth that festival_table lays with its top at
	// 0.835.
	kit.kind = KIND_PLAIN;
	for (const float x: {-1.05f, -0.35f, 0.35f, 1.05f}) kit.disc({x, 0.84f, 0.18f}, 0.15f, "fbf8f0", 10);
	kit.cylinder({-1.05f, 0.84f, -0.12f}, 0.18f, 0.18f, 0.07f, "d9a45a", 10);
	for (int i = 0; i < 3; ++i)
		kit.box({-1.05f, 0.915f, -0.12f}, {0.34f, 0.02f, 0.03f}, "b8803f", yawed(PI / 3 * float(i)));
	kit.blob({-0.45f, 0.93f, -0.1f}, {0.22f, 0.1f, 0.12f}, "d8a868", 0.1f, 8, 4);
	kit.blob({0.2f, 0.95f, -0.08f}, {0.2f, 0.13f, 0.16f}, "a8683a", 0.08f, 8, 4);
	kit.cylinder({0.75f, 0.84f, -0.1f}, 0.2f, 0.24f, 0.1f, "e8e2d2", 10);
	constexpr Colour FRUIT[] = {"d9533f", "e9a43a", "88b45a"};
	for (int k = 0; k < 5; ++k)
		kit.sphere(vec3(0.75f, 0.99f, -0.1f) + around(2 * PI * float(k) / 5, 0.1f), 0.08f, FRUIT[k % 3], 6, 4);
	kit.cylinder({1.15f, 0.84f, -0.15f}, 0.18f, 0.18f, 0.12f, "f2b8c8", 10);
	kit.cylinder({1.15f, 0.96f, -0.15f}, 0.12f, 0.12f, 0.1f, "f7d8e2", 10);
	kit.sphere({1.15f, 1.09f, -0.15f}, 0.04f, "c9303a", 5, 3);
	kit.kind = KIND_GLASS;
	kit.cylinder({0.45f, 0.84f, 0.15f}, 0.07f, 0.06f, 0.24f, "e8a33c", 8);
	kit.cylinder({-0.7f, 0.84f, 0.2f}, 0.05f, 0.05f, 0.12f, "c96a8a", 8);
}

static void festival_table(MeshKit& kit, const ModelParams&) {
	const Colour cloth = "f6efe0";
	kit.kind = KIND_WOOD;
	for (const float x: {-1.3f, 1.3f})
		for (const float z: {-0.3f, 0.3f}) kit.box({x, 0.38f, z}, {0.08f, 0.76f, 0.08f}, TIMBER);
	kit.box({0, 0.78f, 0}, {2.8f, 0.06f, 0.75f}, PLANK);
	// box leaves the kind at cloth, which the hanging front and the row of red pieces on it rely
	// on.
	box(kit, KIND_CLOTH, {0, 0.82f, 0}, {2.9f, 0.03f, 0.84f}, cloth);
	kit.box({0, 0.7f, 0.425f}, {2.9f, 0.26f, 0.02f}, cloth);
	for (int i = 0; i < 14; ++i) kit.box({-1.35f + 0.208f * float(i), 0.6f, 0.44f}, {0.1f, 0.06f, 0.01f}, "d8493c");
	spread(kit);
	// Goes over the whole kit, not just the table, and has to come after spread to reach the food.
	// Alpha serves as a mark here: all but the wood gets SMOOTH.
	for (MeshKit::Corner& corner: kit.corners)  // nobody eats snow
		if (corner.kind != KIND_WOOD) corner.colour.a = SMOOTH;
}

// ---- the dance's middle
static void maypole(MeshKit& kit, const ModelParams& params) {
	constexpr Colour RIBBONS[] = {"ef8f95", "f5d46d", "6fa7c8", "8fbf6a", "b99edc", "f7f1e2"};
	kit.kind = KIND_WOOD;
	kit.cylinder({}, 0.08f, 0.06f, 4.1f, "f2ead6", 8);
	kit.kind = KIND_METAL;
	kit.sphere({0, 4.15f, 0}, 0.09f, BRASS, 6, 4);
	kit.kind = KIND_FOLIAGE, kit.sway = 0.1f;
	kit.torus({0, 3.92f, 0}, 0.17f, 0.07f, LEAF, 10, 4);
	kit.kind = KIND_PLAIN;
	for (int k = 0; k < 6; ++k)
		kit.sphere(around(2 * PI * float(k) / 6, 0.2f, 3.97f), {0.06f, 0.05f, 0.06f}, flower_colour(k, 300), 5, 3);
	kit.kind = KIND_CLOTH, kit.sway = 0.35f;
	// Two rods per ribbon let it belly out: a straight line to the ground would be 0.42 from the
	// pole at a height of 1.9, but the bend is at 0.55. The kind "bare" leaves the ribbons off.
	for (int k = 0; k < 6 && params.kind != "bare"; ++k) {  // or they hang there to be taken
		const float angle = 2 * PI * float(k) / 6 + 0.3f;
		const vec3 middle = around(angle, 0.55f, 1.9f);
		kit.rod({0, 3.85f, 0}, middle, 0.04f, 0.04f, RIBBONS[k], 3);
		kit.rod(middle, around(angle, 0.82f, 0.05f), 0.04f, 0.03f, RIBBONS[k], 3);
	}
	kit.sway = 0;
	for (int k = 0; k < 3; ++k) kit.torus({0, 1.2f + 0.7f * float(k), 0}, 0.085f, 0.02f, RIBBONS[2 * k], 8, 3);
	for (int k = 0; k < 5; ++k) bush(kit, around(2 * PI * float(k) / 5, 0.35f), {0.14f, 0.1f, 0.14f}, LEAF, 2, 301 + k);
}

// ---- everybody's soup
static void fire(MeshKit& kit) {
	kit.kind = KIND_STONE;
	for (int k = 0; k < 9; ++k)
		kit.blob(
			around(2 * PI * float(k) / 9, 0.82f, 0.12f), {0.2f, 0.15f, 0.17f}, vary(STONE, k, 310, 0.12), 0.15f, 6, 3);
	kit.kind = KIND_WOOD;
	for (int k = 0; k < 3; ++k) {
		const float angle = 2 * PI * float(k) / 3 + 0.4f;
		kit.rod(around(angle, 0.75f, 0.08f), around(angle, 0.1f, 0.12f), 0.06f, 0.05f, "6d4a30", 5);
	}
	kit.kind = KIND_GLOW;
	kit.disc({0, 0.05f, 0}, 0.5f, "ff7a33", 10);
	kit.sway = 0.2f;
	for (int k = 0; k < 4; ++k)
		kit.cone(around(2 * PI * float(k) / 4 + 0.8f, 0.5f, 0.05f), 0.12f, 0.42f,
			k % 2 ? Colour("ffd05a") : Colour("ff9a3c"), 5);
	kit.sway = 0;
	// The marks follow the front of the fire in a shallow arc: x = -0.42 gives z = 0.53 and x =
	// 0.12 gives 0.62.
	for (const float x: {-0.42f, 0.12f, 0.56f}) kit.mark("fire", {x, 0.02f, 0.66f - 0.3f * std::abs(x)}, vec2(0.55f));
}

static void soup_pot(MeshKit& kit, const ModelParams&) {
	const Colour iron = "3f4246";
	fire(kit);
	kit.kind = KIND_METAL;
	kit.sphere({0, 0.55f, 0}, {0.62f, 0.35f, 0.62f}, iron, 12, 5);
	kit.cylinder({0, 0.55f, 0}, 0.62f, 0.74f, 0.7f, iron, 12, false);
	kit.torus({0, 1.25f, 0}, 0.74f, 0.06f, iron.lightened(0.08f), 16, 4);
	for (const float x: {-0.74f, 0.74f}) kit.torus({x, 1.05f, 0}, 0.1f, 0.025f, iron, 8, 3, rolled(PI / 2));
	kit.kind = KIND_PLAIN;
	// Lies 0.05 below the rim at 1.25. The wall's radius is 0.73 at this height, so a disc of 0.72
	// fills the pot without poking through.
	kit.disc({0, 1.2f, 0}, 0.72f, "d98a3a", 14);
	constexpr Colour PIECES[] = {"88b45a", "f2ecdf", "e38b3a"};
	// Swapping the arguments gives a second, unrelated number: one turns the piece around the
	// middle, the other sets it 0.15 to 0.6 away from it, within the soup's 0.72.
	for (int k = 0; k < 9; ++k)
		kit.sphere(around(float(hash(k, 311)) * 2 * PI, 0.15f + 0.45f * float(hash(311, k)), 1.22f),
			{0.06f, 0.03f, 0.06f}, PIECES[k % 3], 5, 3);
	kit.kind = KIND_WOOD;
	kit.rod({0.2f, 1.1f, 0.15f}, {-0.35f, 1.95f, 0.55f}, 0.035f, 0.035f, PLANK_LIGHT, 5);
	kit.sphere({0.22f, 1.12f, 0.15f}, {0.14f, 0.07f, 0.14f}, PLANK_LIGHT, 8, 4);
}

// ---- lanterns
static void lantern_string(MeshKit& kit, const ModelParams& params) {
	constexpr Colour PAPER[] = {"e2665b", "f4a963", "f5d46d", "ef8f95"};
	// At least two lanterns, and four if no length is given. The rope has two parts per lantern:
	// odd joints carry one and even joints none. Four lanterns give eight parts, posts 3.5 apart
	// and lanterns at joints 1, 3, 5 and 7.
	const int lanterns = std::max(2, params.len.value_or(4)), parts = 2 * lanterns;
	const float half = float(lanterns) / 2 - 0.25f, thick = line_thickness(kit);
	kit.kind = KIND_WOOD;
	for (const float x: {-half, half}) {
		kit.cylinder({x, 0, 0}, 0.07f, 0.06f, 2.6f, TIMBER, 6);
		kit.cone({x, 2.6f, 0}, 0.09f, 0.12f, TIMBER.darkened(0.1f), 6);
	}
	const auto point = [&](int j) {
		const float part = float(j) / float(parts);
		// Half a sine, so the rope meets both posts at 2.5 and hangs 0.38 lower in the middle.
		return vec3(-half + 2 * half * part, 2.5f - 0.38f * std::sin(PI * part), 0);
	};
	for (int j = 1; j <= parts; ++j) {
		// Set anew each time round, because the lantern before leaves metal behind.
		kit.kind = KIND_CLOTH;
		kit.rod(point(j - 1), point(j), thick, thick, ROPE, 3);
		if (j % 2 == 0 || j == parts) continue;
		const vec3 below = point(j) - vec3(0, 0.2f, 0);
		kit.kind = KIND_GLOW;
		kit.sphere(below, {0.13f, 0.16f, 0.13f}, PAPER[j / 2 % 4], 8, 5);
		kit.kind = KIND_METAL;
		kit.cylinder(point(j) - vec3(0, 0.06f, 0), 0.05f, 0.05f, 0.05f, IRON, 6);
		kit.mark("light", below);
	}
}

// ---- the fair's table
static void exhibits(MeshKit& kit) {
	constexpr Colour COLOURS[] = {
		"e38b3a", "d9533f", "e9c64d", "88b45a", "b99edc", "f2ecdf", "c9463a", "6d4a86", "f5d46d"};
	// Each y lies just over what carries it: the shelves at 1.05 and 1.6 are 0.05 thick, so their
	// tops are at 1.075 and 1.625. Move a shelf in grange_display and its row must follow.
	constexpr vec2 ROWS[] = {{0.85f, 0.35f}, {1.08f, -0.6f}, {1.63f, -0.6f}};  // y, z
	for (int i = 0; i < 9; ++i) {
		const vec3 foot(-0.9f + 0.9f * float(i % 3), ROWS[i / 3].x, ROWS[i / 3].y);
		// Items 1 and 5 of the nine become glass cylinders, the others balls. A cylinder stands on
		// its foot, but a ball is placed by its middle and so is lifted by half its height.
		kit.kind = i % 4 == 1 ? KIND_GLASS : KIND_PLAIN;
		if (i % 4 == 1) kit.cylinder(foot, 0.1f, 0.1f, 0.26f, COLOURS[i], 8);
		else kit.sphere(foot + vec3(0, 0.13f, 0), {0.15f, 0.13f, 0.15f}, COLOURS[i], 8, 4);
	}
}

static void grange_display(MeshKit& kit, const ModelParams& params) {
	const Colour paint = "7fa0b8";
	box(kit, KIND_WOOD, {0, 1, -0.78f}, {2.8f, 2, 0.1f}, paint);
	poly(kit, std::array{vec2(-1.45f, 2), vec2(1.45f, 2), vec2(0, 2.6f)}, -0.73f, paint.lightened(0.05f));
	for (const float side: {-1.f, 1.f}) {
		kit.box({1.4f * side, 0.7f, -0.2f}, {0.1f, 1.4f, 1.15f}, paint.darkened(0.08f));
		board(kit, {0, 2.62f, -0.7f}, {1.5f * side, 1.98f, -0.7f}, 0.12f, 0.08f, TRIM);
	}
	sign_board(kit, {0, 2.2f, -0.68f}, 1.3f, 0.26f, {.board = "f7eed8", .frame = TIMBER_DARK, .ink = INK_DARK});
	box(kit, KIND_WOOD, {0, 0.4f, 0.35f}, {2.7f, 0.8f, 0.55f}, PLANK);
	kit.box({0, 0.82f, 0.35f}, {2.8f, 0.05f, 0.62f}, PLANK_LIGHT);
	for (const float x: {-0.45f, 0.45f}) kit.box({x, 0.4f, 0.63f}, {0.04f, 0.8f, 0.02f}, PLANK.darkened(0.2f));
	for (const float y: {1.05f, 1.6f}) kit.box({0, y, -0.62f}, {2.6f, 0.05f, 0.28f}, PLANK_LIGHT);
	if (params.kind != "bare") exhibits(kit);
	bunting(kit, {-1.4f, 2.05f, 0.2f}, {1.4f, 2.05f, 0.2f}, 6, 330);
	kit.kind = KIND_WOOD;
	for (const float x: {-1.4f, 1.4f}) kit.box({x, 1.05f, 0.2f}, {0.08f, 2.1f, 0.08f}, TIMBER);
}

// The heaviest of the year, with its ribbon.
static void rosette(MeshKit& kit, vec3 at, Colour colour) {
	// The rosette is built lying flat, face up, and then tipped to the front; stopping 0.45
	// radians short leaves it looking a little upward. push and pop have to stay paired, or what
	// follows is drawn in its frame.
	const mat3 face = pitched(PI / 2 - 0.45f);
	kit.push(placed(at) * mat4(face));
	kit.kind = KIND_CLOTH;
	for (const float side: {-1.f, 1.f})
		kit.box({0.08f * side, -0.005f, 0.27f}, {0.11f, 0.012f, 0.36f}, colour.darkened(0.12f), yawed(0.24f * side));
	for (int i = 0; i < 14; ++i) {  // pleats
		const float turn = 2 * PI * float(i) / 14;
		// Each pleat is longest in z, and the yaw turns that length outward from the middle.
		kit.sphere(around(turn, 0.165f) + vec3(0, 0.01f, 0), {0.045f, 0.018f, 0.075f},
			i % 2 ? colour : colour.lightened(0.12f), 8, 4, yawed(PI / 2 - turn));
	}
	kit.cylinder({0, 0, 0}, 0.15f, 0.14f, 0.035f, "fff6e2", 16);
	kit.kind = KIND_METAL;
	kit.cylinder({0, 0.03f, 0}, 0.1f, 0.09f, 0.02f, "f2c14a", 14);
	kit.pop();
}

static void prize_pumpkin(MeshKit& kit, const ModelParams&) {
	constexpr float TOP = 0.5f;
	kit.kind = KIND_CLOTH;
	kit.cylinder({0, 0, 0}, 0.86f, 0.8f, TOP - 0.02f, "f3e7cf", 20);
	kit.cylinder({0, TOP - 0.13f, 0}, 0.835f, 0.815f, 0.13f, "b8483a", 20);
	kit.kind = KIND_PICKED;
	for (int i = 0; i < 9; ++i) {
		const float turn = 2 * PI * float(i) / 9 + 0.2f;
		kit.blob(around(turn, 0.69f) + vec3(0, TOP + 0.02f, 0), {0.2f, 0.06f, 0.13f}, i % 2 ? "6f9a3e" : "c98a2e", 0.2f,
			7, 4);
	}
	kit.kind = KIND_PLAIN;
	constexpr int RIBS = 11;
	// Each rib is a tall ball set 0.33 out and reaching 0.35 from there, so they all meet in the
	// middle. Neighbours are about 0.19 apart but 0.43 wide: they overlap and leave furrows
	// between. Their feet sink 0.01 into the stand.
	for (int i = 0; i < RIBS; ++i) {
		const float turn = 2 * PI * float(i) / RIBS;
		kit.sphere(around(turn, 0.33f) + vec3(0, TOP + 0.46f, 0), {0.35f, 0.47f, 0.215f}, i % 2 ? "ee8426" : "f19233",
			14, 10, yawed(-turn));
	}
	kit.kind = KIND_WOOD;
	kit.rod({0, TOP + 0.84f, 0}, {0.03f, TOP + 1.02f, 0.01f}, 0.1f, 0.065f, "6f7d3a", 8);
	kit.rod({0.03f, TOP + 1.01f, 0.01f}, {0.13f, TOP + 1.1f, 0.03f}, 0.065f, 0.05f, "7d8b42", 8);
	rosette(kit, {0, TOP + 0.42f, 0.72f}, "3a78c9");
}

// ---- pumpkins that look at you
static void jack_o_lantern(MeshKit& kit, vec3 foot, float r) {
	kit.kind = KIND_PLAIN;
	kit.sphere(foot + vec3(0, 0.85f * r, 0), {1.1f * r, 0.85f * r, r}, "e0782e", 10, 6);
	kit.kind = KIND_WOOD;
	kit.cylinder(foot + vec3(0, 1.6f * r, 0), 0.12f * r, 0.08f * r, 0.3f * r, "5a6a3a", 5);
	kit.kind = KIND_GLOW;
	// Carved a little upward, as one sees it from above.
	const mat3 lean = pitched(-0.5f);
	// 1.01 of r from the middle puts the carving just outside the ball, whose depth is r; any less
	// and it would start to sink in.
	const vec3 middle = foot + vec3(0, 0.85f * r, 0), face = middle + lean * vec3(0, 0.05f * r, 1.01f * r);
	const auto glow = [&](vec2 a, vec2 b, vec2 c) {  // in whichever order: it looks to the front
		// Twice the signed area: negative means clockwise, and two corners are swapped. The left
		// eye gives 0.25 * 0.25 = 0.0625 and is kept; its mirror image gives -0.0625 and is
		// turned.
		const float turn = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
		if (turn < 0) std::swap(b, c);
		const auto at = [&](vec2 point) { return face + lean * vec3(1.25f * r * point, 0); };
		kit.tri(at(a), at(b), at(c), "ffd05a");
	};
	for (const float side: {-1.f, 1.f}) glow({0.45f * side, 0.05f}, {0.2f * side, 0.05f}, {0.32f * side, 0.3f});
	constexpr vec2 MOUTH[] = {{-0.55f, -0.2f}, {-0.3f, -0.42f}, {0, -0.3f}, {0.3f, -0.42f}, {0.55f, -0.2f}};
	// Each triangle spans two neighbouring points of the jagged lower lip and rises to -0.12
	// between them.
	for (int i = 0; i < 4; ++i) glow(MOUTH[i], MOUTH[i + 1], {(MOUTH[i].x + MOUTH[i + 1].x) / 2, -0.12f});
	kit.mark("light", foot + vec3(0, 0.9f * r, 0.99f * r));
}

static void cobweb(MeshKit& kit) {
	constexpr Colour THREAD = "e8e6e0";
	// Counted from the corner where the beam meets the right post: angle 0 runs along the beam,
	// and the last, 1.35, nearly straight down the post. The cross threads use the same angles, so
	// they end on the spokes.
	const auto at = [](float far, float angle) {
		return vec3(0.82f - far * std::cos(angle), 1.85f - far * std::sin(angle), -0.25f);
	};
	kit.kind = KIND_CLOTH;
	for (int k = 0; k < 4; ++k) kit.rod(at(0, 0), at(0.4f, 0.45f * float(k)), 0.006f, 0.006f, THREAD, 3);
	for (const float far: {0.15f, 0.3f})
		for (int k = 0; k < 3; ++k)
			kit.rod(at(far, 0.45f * float(k)), at(far, 0.45f * float(k + 1)), 0.005f, 0.005f, THREAD, 3);
}

static void scare_stand(MeshKit& kit, const ModelParams&) {
	const Colour wood = "6d5a48";
	box(kit, KIND_WOOD, {0, 0.3f, 0.05f}, {1.7f, 0.6f, 0.6f}, wood);
	kit.box({0, 0.75f, -0.18f}, {1.5f, 0.3f, 0.35f}, wood.lightened(0.05f));
	for (const float x: {-0.82f, 0.82f}) kit.box({x, 0.95f, -0.3f}, {0.08f, 1.9f, 0.08f}, wood.darkened(0.15f));
	kit.box({0, 1.9f, -0.3f}, {1.8f, 0.1f, 0.1f}, wood.darkened(0.15f));
	cobweb(kit);
	// Feet at 0.6 and 0.9 are the tops of the lower and the upper step; the last one sits on the
	// ground in front.
	jack_o_lantern(kit, {-0.5f, 0.6f, 0.12f}, 0.25f);
	jack_o_lantern(kit, {0.45f, 0.6f, 0.12f}, 0.22f);
	jack_o_lantern(kit, {-0.35f, 0.9f, -0.18f}, 0.2f);
	jack_o_lantern(kit, {0.3f, 0.9f, -0.18f}, 0.21f);
	jack_o_lantern(kit, {0, 0, 0.62f}, 0.3f);
	kit.kind = KIND_GLOW;
	for (const vec3 candle: {vec3(-0.72f, 0.9f, -0.1f), vec3(0.72f, 0.6f, 0.25f), vec3(0.05f, 0.6f, 0.25f)}) {
		kit.cylinder(candle, 0.03f, 0.03f, 0.12f, "f7eed8", 6);
		kit.cone(candle + vec3(0, 0.12f, 0), 0.02f, 0.06f, "ffc766", 4);
	}
}

// ---- where two are wed
// Leaves around a bent rod, with a blossom here and there.
static void garland(MeshKit& kit, std::span<const vec3> way, float thick, double seed) {
	// One blob and four blossoms for each stretch between two points; fewer than two points draw
	// nothing. A blob reaches 0.62 * 0.9 = 0.56 of the stretch from its middle, a little over
	// half, so on a straight run neighbours overlap and leave no bare joint.
	for (size_t i = 1; i < way.size(); ++i) {
		const vec3 middle = (way[i - 1] + way[i]) / 2.f;
		const float long_one = glm::distance(way[i - 1], way[i]);
		kit.kind = KIND_PICKED;
		kit.blob(middle, vec3(0.62f * long_one, 0.62f * long_one, thick) * 0.9f, vary(LEAF, double(i), seed, 0.12),
			0.2f, 7, 5);
		kit.kind = KIND_PLAIN;
		for (int k = 0; k < 4; ++k) {
			const float turn = 2 * PI * float(hash(double(i) * 4 + k, seed));
			const vec3 out =
				around(turn, 0.8f * thick) + vec3(0, 0.5f * thick * float(hash(k, double(i) + seed)), 0.55f * thick);
			const float size = 0.07f + 0.055f * float(hash(double(i), k + seed));
			constexpr Colour PETALS[] = {"fff6f0", "f9c3cf", "fff6f0", "f09ab0", "fde6b8"};
			const vec3 at = middle + out;
			kit.sphere(at, {size, 0.8f * size, size}, PETALS[(i + size_t(k)) % 5], 7, 5);
			kit.sphere(at + vec3(0, 0.4f * size, 0.5f * size), 0.4f * size, "f3c244", 5, 3);
		}
	}
}

// Thin white cloth that hangs from the bow, is tied to the post at its side, and falls to the ground.
static void curtain(MeshKit& kit, float side, Colour white) {
	constexpr int COLUMNS = 24, ROWS = 14;
	constexpr float TIED = 0.58f;  // of the way down
	const auto at = [&](float across, float down) {
		// bow spreads the top from 0.5 to 1.16, and high is the arch's own ellipse there: 1.64 is
		// 1.28 squared, 1.75 and 0.92 are its foot and rise. Change HALF or HIGH in wedding_arch
		// alone and the cloth leaves the bow.
		const float bow = 0.5f + 0.66f * across, high = 1.75f + 0.92f * std::sqrt(std::max(0.f, 1 - bow * bow / 1.64f));
		// 1 at the bow, 0 where it is tied, 1 again at the ground: it opens the cloth from 0.12
		// wide at the knot and deepens the folds from 0.022 to 0.052.
		const float loose = std::pow(std::abs(down - TIED) / (down < TIED ? TIED : 1 - TIED), 1.4f);
		const float x = 0.93f + 0.12f * across;
		// Above the knot the cloth gathers in from the bow; below it the inner edge swings from
		// 0.93 to 0.67 while the outer one stays at 1.05.
		const float wide = down < TIED ? glm::mix(x, bow, loose) : x - 0.26f * loose * (1 - across);
		const float fold = std::sin(2 * PI * (4 * across + 0.15f * down)) * (0.022f + 0.03f * loose);
		return vec3(side * wide, glm::mix(high, 0.04f, down), -0.05f + fold);
	};
	const auto normal = [&](float across, float down) {
		// Taken from the shape itself, by the difference of points 0.01 to each side, so it
		// follows any change to at. The cross product's sign turns with side, and the flip brings
		// both curtains to face the front.
		constexpr float STEP = 0.01f;
		const vec3 along = at(across + STEP, down) - at(across - STEP, down);
		const vec3 n = glm::normalize(glm::cross(along, at(across, down + STEP) - at(across, down - STEP)));
		return n.z < 0 ? -n : n;
	};
	const auto shade = [&](float across, float down) {  // light comes through where it is thin
		const float deep = 0.5f - 0.5f * std::sin(2 * PI * (4 * across + 0.15f * down));
		return white.mixed("d9cfe0", 0.45f * deep);
	};
	for (int row = 0; row < ROWS; ++row)
		for (int column = 0; column < COLUMNS; ++column) {
			const float u = float(column) / COLUMNS, v = float(row) / ROWS, next = u + 1.f / COLUMNS,
						below = v + 1.f / ROWS;
			const vec3 a = at(u, v), b = at(next, v), c = at(next, below), d = at(u, below);
			const vec3 na = normal(u, v), nb = normal(next, v), nc = normal(next, below), nd = normal(u, below);
			const Colour colour = shade(u + 0.5f / COLUMNS, v);
			kit.tri_smooth(a, b, c, na, nb, nc, colour), kit.tri_smooth(a, c, d, na, nc, nd, colour);
			// The back again, with reversed corners and normals, so the cloth is lit from behind
			// as well.
			kit.tri_smooth(c, b, a, -nc, -nb, -na, colour), kit.tri_smooth(d, c, a, -nd, -nc, -na, colour);
		}
	const vec3 knot(side * 0.99f, glm::mix(2.3f, 0.04f, TIED), 0.02f);  // a bow of ribbon
	kit.torus(knot - vec3(0, 0, 0.06f), 0.085f, 0.022f, "f2a9bb", 14, 6);
	for (const float half: {-1.f, 1.f}) {
		kit.sphere(
			knot + vec3(0.07f * half, 0.02f, 0.03f), {0.065f, 0.042f, 0.02f}, "f7bccb", 10, 6, rolled(0.35f * half));
		kit.sphere(knot + vec3(0.04f * half, -0.1f, 0.03f), {0.02f, 0.09f, 0.01f}, "f2a9bb", 8, 6, rolled(0.3f * half));
	}
}

// Before it lies a way of petals, with a vase at each side.
static void wedding_arch(MeshKit& kit, const ModelParams&) {
	constexpr float HALF = 1.28f, HIGH = 1.75f;
	const Colour white = "f6efe2";
	std::vector<vec3> way;
	// One line of 23 points: up the left post, over the bow, down the right. The posts stop at 0.1
	// + 1.4 = 1.5 and the bow takes over at 1.75, so no point comes twice; two equal ones would
	// give garland a stretch without length.
	for (int i = 0; i < 5; ++i) way.push_back({-HALF, 0.1f + HIGH * float(i) / 5, 0});
	for (int i = 0; i <= 12; ++i) {
		const float a = PI * float(i) / 12;
		way.push_back({-HALF * std::cos(a), HIGH + 0.92f * std::sin(a), 0});
	}
	for (int i = 4; i >= 0; --i) way.push_back({HALF, 0.1f + HIGH * float(i) / 5, 0});
	kit.kind = KIND_WOOD;
	for (const float z: {-0.14f, 0.14f})
		for (size_t i = 1; i < way.size(); ++i)
			kit.rod(way[i - 1] + vec3(0, 0, z), way[i] + vec3(0, 0, z), 0.035f, 0.035f, white, 6);
	garland(kit, way, 0.19f, 341);
	kit.kind = KIND_CLOTH, kit.sway = 0.12f;
	for (const float side: {-1.f, 1.f}) curtain(kit, side, white);
	kit.sway = 0;
	for (const float side: {-1.f, 1.f}) {
		const vec3 foot(side * 1.75f, 0, 0.95f);
		kit.kind = KIND_GLAZE;
		kit.cylinder(foot, 0.13f, 0.2f, 0.42f, "f7f2e8", 12);
		bush(kit, foot + vec3(0, 0.42f, 0), {0.27f, 0.22f, 0.27f}, LEAF, 9, 350 + side);
	}
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 130; ++i) {
		const auto at = [&](double seed) { return float(hash(i, seed)); };
		// Two hashes added thicken the petals along the middle of the way and thin them toward
		// 1.15 on either side. The drawn height helps to keep overlapping discs out of one plane.
		const vec3 place((at(351) + at(352) - 1) * 1.15f, 0.012f + 0.01f * at(356), 0.1f + 3.5f * at(353));
		constexpr Colour PETALS[] = {"f7b4c4", "fff1ee", "f9cdd6"};
		kit.disc(place, 0.04f + 0.025f * at(354), PETALS[i % 3], 6,
			yawed(6 * at(355)) * mat3(1.5f, 0, 0, 0, 1, 0, 0, 0, 0.8f));
	}
}

// Id and builder, without a footprint, so Recipe's defaults hold. The builders defined here take
// the params even where they ignore them, as the rows share one signature.
static constexpr Recipe rows[] = {
	{"wedding_arch", wedding_arch},
	{"festival_table", festival_table},
	{"maypole", maypole},
	{"soup_pot", soup_pot},
	{"star_tree", star_tree},
	{"lantern_string", lantern_string},
	{"grange_display", grange_display},
	{"scare_stand", scare_stand},
	{"prize_pumpkin", prize_pumpkin},
};
constinit const Family BuildingModels::FESTIVAL_PIECES = rows;
