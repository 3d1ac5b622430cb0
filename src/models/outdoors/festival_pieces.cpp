// What is set up for a feast, and gone the next morning.
#include "models/buildings/facades.h"
#include "models/buildings/openings.h"
#include "models/outdoors/star_tree.h"
#include "models/outdoors/wedding_arch.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// ---- a table full of good things
static void spread(MeshKit& kit) {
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
	box(kit, KIND_CLOTH, {0, 0.82f, 0}, {2.9f, 0.03f, 0.84f}, cloth);
	kit.box({0, 0.7f, 0.425f}, {2.9f, 0.26f, 0.02f}, cloth);
	for (int i = 0; i < 14; ++i) kit.box({-1.35f + 0.208f * float(i), 0.6f, 0.44f}, {0.1f, 0.06f, 0.01f}, "d8493c");
	spread(kit);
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
	kit.kind = KIND_FOLIAGE;
	kit.sway = 0.1f;
	kit.torus({0, 3.92f, 0}, 0.17f, 0.07f, LEAF, 10, 4);
	kit.kind = KIND_PLAIN;
	for (int k = 0; k < 6; ++k)
		kit.sphere(around(2 * PI * float(k) / 6, 0.2f, 3.97f), {0.06f, 0.05f, 0.06f}, flower_colour(k, 300), 5, 3);
	kit.kind = KIND_CLOTH;
	kit.sway = 0.35f;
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
	kit.disc({0, 1.2f, 0}, 0.72f, "d98a3a", 14);
	constexpr Colour PIECES[] = {"88b45a", "f2ecdf", "e38b3a"};
	for (int k = 0; k < 9; ++k)
		kit.sphere(around(float(hash(k, 311)) * 2 * PI, 0.15f + 0.45f * float(hash(311, k)), 1.22f),
			{0.06f, 0.03f, 0.06f}, PIECES[k % 3], 5, 3);
	kit.kind = KIND_WOOD;
	kit.rod({0.2f, 1.1f, 0.15f}, {-0.35f, 1.95f, 0.55f}, 0.035f, 0.035f, PLANK_LIGHT, 5);
	kit.sphere({0.22f, 1.12f, 0.15f}, {0.14f, 0.07f, 0.14f}, PLANK_LIGHT, 8, 4);
}

// ---- the fair's table
static void exhibits(MeshKit& kit) {
	constexpr Colour COLOURS[] = {
		"e38b3a", "d9533f", "e9c64d", "88b45a", "b99edc", "f2ecdf", "c9463a", "6d4a86", "f5d46d"};
	constexpr vec2 ROWS[] = {{0.85f, 0.35f}, {1.08f, -0.6f}, {1.63f, -0.6f}};  // y, z
	for (int i = 0; i < 9; ++i) {
		const vec3 foot(-0.9f + 0.9f * float(i % 3), ROWS[i / 3].x, ROWS[i / 3].y);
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
	const mat3 face = pitched(PI / 2 - 0.45f);
	kit.push(placed(at) * mat4(face));
	kit.kind = KIND_CLOTH;
	for (const float side: {-1.f, 1.f})
		kit.box({0.08f * side, -0.005f, 0.27f}, {0.11f, 0.012f, 0.36f}, colour.darkened(0.12f), yawed(0.24f * side));
	for (int i = 0; i < 14; ++i) {  // pleats
		const float turn = 2 * PI * float(i) / 14;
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
	const vec3 middle = foot + vec3(0, 0.85f * r, 0), face = middle + lean * vec3(0, 0.05f * r, 1.01f * r);
	const auto glow = [&](vec2 a, vec2 b, vec2 c) {  // in whichever order: it looks to the front
		const float turn = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
		if (turn < 0) std::swap(b, c);
		const auto at = [&](vec2 point) { return face + lean * vec3(1.25f * r * point, 0); };
		kit.tri(at(a), at(b), at(c), "ffd05a");
	};
	for (const float side: {-1.f, 1.f}) glow({0.45f * side, 0.05f}, {0.2f * side, 0.05f}, {0.32f * side, 0.3f});
	constexpr vec2 MOUTH[] = {{-0.55f, -0.2f}, {-0.3f, -0.42f}, {0, -0.3f}, {0.3f, -0.42f}, {0.55f, -0.2f}};
	for (int i = 0; i < 4; ++i) glow(MOUTH[i], MOUTH[i + 1], {(MOUTH[i].x + MOUTH[i + 1].x) / 2, -0.12f});
	kit.mark("light", foot + vec3(0, 0.9f * r, 0.99f * r));
}

static void cobweb(MeshKit& kit) {
	constexpr Colour THREAD = "e8e6e0";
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

static constexpr Recipe rows[] = {
	{"wedding_arch", wedding_arch},
	{"festival_table", festival_table},
	{.id = "maypole", .draw = maypole, .slim = true},
	{"soup_pot", soup_pot},
	{"star_tree", star_tree},
	{"grange_display", grange_display},
	{"scare_stand", scare_stand},
	{.id = "prize_pumpkin", .draw = prize_pumpkin, .slim = true},
};
constinit const Family BuildingModels::FESTIVAL_PIECES = rows;
