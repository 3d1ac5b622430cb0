// What stands about in the village: fountain, lamps, boards, graves, a swing.
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// ---- the fountain
static void coping(MeshKit& kit, Colour stone) {
	for (int i = 0; i < 8; ++i) {
		const float a = 2 * PI * float(i) / 8, b = 2 * PI * float(i + 1) / 8;
		kit.quad(around(a, 1.2f, 0.53f), around(b, 1.2f, 0.53f), around(b, 1.47f, 0.53f), around(a, 1.47f, 0.53f),
			vary(stone.lightened(0.06f), i, 240, 0.05));
		kit.quad(
			around(a, 1.47f, 0.45f), around(a, 1.47f, 0.53f), around(b, 1.47f, 0.53f), around(b, 1.47f, 0.45f), stone);
	}
}

static void fountain(MeshKit& kit, const ModelParams&) {
	const Colour stone = "c2b9a6";
	kit.kind = KIND_STONE;
	kit.cylinder({}, 1.42f, 1.38f, 0.52f, stone, 8, false);
	coping(kit, stone);
	kit.kind = KIND_GLASS;
	kit.disc({0, 0.49f, 0}, 1.36f, "4f93ad", 8);
	kit.kind = KIND_STONE;
	kit.cylinder({0, 0.3f, 0}, 0.3f, 0.2f, 0.95f, stone, 8);
	kit.cylinder({0, 1.2f, 0}, 0.18f, 0.62f, 0.24f, stone.lightened(0.04f), 10);
	kit.torus({0, 1.44f, 0}, 0.6f, 0.04f, stone.lightened(0.08f), 12, 4);
	kit.kind = KIND_GLASS;
	kit.disc({0, 1.445f, 0}, 0.57f, "5aa0b8", 12);
	kit.kind = KIND_STONE;
	kit.cylinder({0, 1.44f, 0}, 0.1f, 0.08f, 0.3f, stone, 8);
	kit.sphere({0, 1.8f, 0}, 0.13f, stone.lightened(0.05f), 8, 5);
	kit.mark("spray", {});  // the water that moves (world/effects/spray.h)
	kit.kind = KIND_FOLIAGE;
	for (const vec3 pad: {vec3(-0.8f, 0.5f, 0.55f), vec3(0.7f, 0.5f, -0.65f)}) kit.disc(pad, 0.16f, "6f9a4a", 7);
}

// ---- boards
static void notices(MeshKit& kit) {
	constexpr struct {
		float x, y, w, h;
		Colour colour;
	} SHEETS[] = {{-0.52f, 1.45f, 0.34f, 0.26f, "f7f1e2"}, {-0.1f, 1.38f, 0.3f, 0.36f, "f3e3a8"},
		{0.42f, 1.48f, 0.38f, 0.24f, "f7f1e2"}, {-0.45f, 0.98f, 0.3f, 0.3f, "e9c9c4"},
		{0.08f, 0.95f, 0.34f, 0.26f, "f7f1e2"}, {0.5f, 1.02f, 0.26f, 0.32f, "cfe0e6"}};
	kit.kind = KIND_PLAIN;
	int i = 0;
	for (const auto& [x, y, w, h, colour]: SHEETS) {
		kit.box({x, y, 0.065f}, {w, h, 0.01f}, colour, rolled(float(hash(i++, 241) - 0.5) * 0.2f));
		kit.box({x, y - 0.15f * h, 0.072f}, {0.7f * w, 0.015f, 0.005f}, "8a7d6a");
		kit.sphere({x, y + 0.38f * h, 0.08f}, 0.025f, "d8493c", 4, 3);
	}
}

static void bulletin_board(MeshKit& kit, const ModelParams&) {
	kit.kind = KIND_WOOD;
	for (const float x: {-0.82f, 0.82f}) kit.box({x, 1.15f, 0}, {0.12f, 2.3f, 0.12f}, TIMBER);
	kit.box({0, 1.22f, 0}, {1.72f, 1.05f, 0.08f}, TIMBER_DARK);
	kit.box({0, 1.22f, 0.04f}, {1.56f, 0.9f, 0.03f}, "b58a5a");
	sign_board(kit, {0, 1.93f, 0.02f}, 0.95f, 0.2f, {.board = "f4ead2", .frame = TIMBER_DARK, .ink = INK_DARK});
	roof_x(kit, {0, 2.14f, 0}, 1.7f, 0.4f, 0.34f, TERRACOTTA);
	notices(kit);
}

// An arrow on each side, each with a place that lies that way.
static void arrow(MeshKit& kit, float side, float y, Colour board) {
	const float x = 0.26f * side, tip = x + 0.39f * side;
	kit.box({x, y, 0.08f}, {0.78f, 0.26f, 0.05f}, board);
	std::array<vec2, 3> point = {vec2(tip, y - 0.13f), vec2(tip + 0.16f * side, y), vec2(tip, y + 0.13f)};
	if (side < 0) std::swap(point[0], point[2]);
	poly(kit, point, 0.105f, board);
	poly(kit, point, 0.055f, board);
	std::swap(point[0], point[2]);
	poly(kit, point, 0.055f, board);
	kit.box({x, y, 0.11f}, {0.7f, 0.18f, 0.005f}, board.lightened(0.04f));
}

static void signpost(MeshKit& kit, const ModelParams& params) {
	const Colour board = "e8d9b0";
	kit.kind = KIND_WOOD;
	kit.box({0, 0.95f, 0}, {0.12f, 1.9f, 0.12f}, TIMBER);
	kit.cone({0, 1.9f, 0}, 0.11f, 0.12f, TIMBER.darkened(0.1f), 4, yawed(PI / 4));
	arrow(kit, 1, 1.55f, board);
	arrow(kit, -1, 1.12f, board);
	vec3 first(0.26f, 1.55f, 0.12f), other(-0.26f, 1.12f, 0.12f);
	if (params.v == 1) std::swap(first, other);
	kit.mark("sign", first, {0.72f, 0.2f}, INK_DARK);
	kit.mark("other arm", other, {0.72f, 0.2f}, INK_DARK);
	kit.kind = KIND_STONE;
	for (int k = 0; k < 3; ++k)
		kit.blob({-0.15f + 0.15f * float(k), 0.04f, 0.1f + 0.08f * float(k % 2)}, {0.09f, 0.06f, 0.08f},
			vary(STONE, k, 255, 0.1), 0.2f, 5, 3);
}

// ---- lamp and flowers
static void lamp_post(MeshKit& kit, const ModelParams&) {
	const Colour iron = "34463f";
	kit.kind = KIND_METAL;
	kit.cylinder({}, 0.17f, 0.13f, 0.3f, iron, 8);
	kit.cylinder({0, 0.3f, 0}, 0.055f, 0.045f, 2.15f, iron, 8);
	kit.torus({0, 1.1f, 0}, 0.07f, 0.025f, iron, 8, 4);
	kit.box({0, 2.44f, 0}, {0.3f, 0.04f, 0.3f}, iron);
	for (const float x: {-0.12f, 0.12f})
		for (const float z: {-0.12f, 0.12f}) kit.box({x, 2.62f, z}, {0.025f, 0.36f, 0.025f}, iron);
	kit.cone({0, 2.8f, 0}, 0.22f, 0.2f, iron, 4, yawed(PI / 4));
	kit.sphere({0, 3.02f, 0}, 0.04f, iron, 5, 3);
	box(kit, KIND_GLOW, {0, 2.62f, 0}, {0.21f, 0.34f, 0.21f}, "ffd98a");
	kit.mark("light", {0, 2.62f, 0});
}

static void planter(MeshKit& kit, float w, float d, double seed) {
	box(kit, KIND_WOOD, {0, 0.22f, 0}, {w, 0.44f, d}, "8f6a48");
	for (int i = 0; i < 4; ++i)
		kit.box({0, 0.07f + 0.1f * float(i), d / 2 + 0.012f}, {w, 0.08f, 0.02f}, vary("9a7450", i, seed, 0.08));
	kit.box({0, 0.44f, 0}, {w + 0.08f, 0.05f, d + 0.08f}, "a9825a");
	box(kit, KIND_PLAIN, {0, 0.45f, 0}, {w - 0.1f, 0.03f, d - 0.1f}, SOIL);
	const int plants = std::max(2, int(w / 0.42f));
	const float room = w / float(plants);
	for (int i = 0; i < plants; ++i)
		bush(kit, {-w / 2 + (float(i) + 0.5f) * room, 0.44f, float(hash(i, seed) - 0.5) * 0.12f},
			{0.62f * room, 0.22f, 0.42f * d}, vary(LEAF, i, seed, 0.1), 4, seed + i);
	kit.kind = KIND_FOLIAGE;
	kit.sway = 0.2f;
	for (int i = 0; i < 3; ++i)
		kit.leaf({-0.3f * w + 0.3f * w * float(i), 0.42f, d / 2 - 0.02f}, 0.32f, 0.07f, LEAF_DARK, 0, 2.6f);
	kit.sway = 0;
}

// ---- graves
static void headstone(MeshKit& kit, Colour stone) {
	kit.box({0, 0.42f, -0.22f}, {0.56f, 0.62f, 0.15f}, stone);
	kit.cylinder({0, 0.73f, -0.295f}, 0.28f, 0.28f, 0.15f, stone, 12, true, TO_FRONT);
	kit.box({0, 0.62f, -0.14f}, {0.3f, 0.035f, 0.01f}, stone.darkened(0.3f));
	kit.box({0, 0.5f, -0.14f}, {0.22f, 0.03f, 0.01f}, stone.darkened(0.3f));
	bush(kit, {0.18f, 0.02f, 0.08f}, {0.12f, 0.08f, 0.1f}, LEAF, 3, 250);
}

static void obelisk(MeshKit& kit, Colour stone) {
	kit.push(placed(vec3(0, 0.1f, -0.22f), rolled(0.09f)));
	kit.cylinder({}, 0.2f, 0.12f, 0.95f, stone, 4, true, yawed(PI / 4));
	kit.cone({0, 0.95f, 0}, 0.12f, 0.18f, stone, 4, yawed(PI / 4));
	kit.pop();
	kit.kind = KIND_PICKED;
	kit.sway = 0.1f;  // ivy stays green
	kit.blob({-0.1f, 0.35f, -0.1f}, {0.14f, 0.24f, 0.08f}, LEAF_DARK, 0.25f, 6, 4);
	kit.sway = 0;
}

static void tombstone(MeshKit& kit, const ModelParams& params) {
	constexpr Colour STONES[] = {"a7a49c", "9d9a94", "b0a998"};
	const int form = params.v % 3;  // below 0 counts from the end
	const Colour stone = STONES[form < 0 ? form + 3 : form];
	kit.kind = KIND_GRASS;
	kit.blob({0, 0, 0.12f}, {0.34f, 0.1f, 0.4f}, "6f8f4a", 0.1f, 8, 4);
	box(kit, KIND_STONE, {0, 0.06f, -0.22f}, {0.66f, 0.12f, 0.3f}, stone.darkened(0.1f));
	if (form == 0) headstone(kit, stone);
	else if (form == 1) {
		kit.box({0, 0.55f, -0.22f}, {0.14f, 0.9f, 0.12f}, stone);
		kit.box({0, 0.72f, -0.22f}, {0.5f, 0.13f, 0.12f}, stone);
	} else obelisk(kit, stone);
	kit.kind = KIND_FOLIAGE;
	kit.blob({0.12f, form == 2 ? 0.25f : 0.13f, -0.15f}, {0.1f, 0.05f, 0.05f}, "6d8a4a", 0.3f, 5, 3);
}

// ---- swing and rock
static void swing(MeshKit& kit, float x, float forward) {
	kit.kind = KIND_METAL;
	for (const float k: {-0.2f, 0.2f}) kit.rod({x + k, 2.18f, 0}, {x + k, 0.52f, forward}, 0.012f, 0.012f, "9aa0a6", 3);
	box(kit, KIND_WOOD, {x, 0.5f, forward}, {0.5f, 0.05f, 0.2f}, "e2a24e");
}

static void swing_set(MeshKit& kit, const ModelParams&) {
	const Colour red = "c9463a";
	kit.kind = KIND_METAL;
	for (const float x: {-1.32f, 1.32f}) {
		for (const float z: {-0.62f, 0.62f}) kit.rod({x, 0, z}, {x, 2.2f, 0}, 0.05f, 0.045f, red, 6);
		kit.box({x, 0.6f, 0}, {0.05f, 0.05f, 0.9f}, red.darkened(0.1f));
	}
	kit.rod({-1.42f, 2.2f, 0}, {1.42f, 2.2f, 0}, 0.055f, 0.055f, red, 6);
	swing(kit, -0.55f, 0);
	swing(kit, 0.55f, 0.22f);
}

static void cliff_rock(MeshKit& kit, const ModelParams& params) {
	const auto h = float(std::max(0.3, params.h));
	const Colour rock = "9a8f80";
	kit.kind = KIND_STONE;
	kit.blob({0, 0.34f * h, 0}, {0.5f, 0.4f * h, 0.47f}, rock, 0.18f, 7, 4);
	kit.blob({0.06f, 0.7f * h, -0.04f}, {0.38f, 0.3f * h, 0.36f}, rock.lightened(0.05f), 0.2f, 7, 4);
	kit.blob({-0.08f, 0.92f * h, 0.02f}, {0.26f, 0.15f * h, 0.25f}, rock.lightened(0.1f), 0.2f, 6, 3);
	kit.blob({0.32f, 0.14f * h, 0.28f}, {0.18f, 0.15f * h, 0.16f}, rock.darkened(0.06f), 0.25f, 5, 3);
}

static constexpr Recipe rows[] = {
	{"fountain", fountain},
	{"bulletin_board", bulletin_board},
	{"lamp_post", lamp_post},
	{"flower_box", [](MeshKit& kit, const ModelParams&) { planter(kit, 1.8f, 0.55f, 260); }},
	{"tombstone", tombstone},
	{"swing_set", swing_set},
	{"signpost", signpost},
	{"cliff_rock", cliff_rock},
};
constinit const Family BuildingModels::TOWN_FIXTURES = rows;
