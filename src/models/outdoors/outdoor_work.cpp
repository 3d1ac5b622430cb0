// What people are at work on outdoors: timber, hives, hay, the washing; and a wheelbarrow that has retired.
#include "models/outdoors/outdoor_kit.h"
#include "models/outdoors/rocks.h"

#include <cmath>

using namespace PropModels;

// A trunk on two bearers, half of it sawn into boards; what has been sawn lies beside it.
static void timber_yard(MeshKit& kit) {
	mat(kit, KIND_PLAIN);
	for (int i = 0; i < 15; ++i)  // sawdust
		kit.disc(out_at(GOLDEN * float(i)) * (0.17f * std::sqrt(float(i))) * vec3(1.5f, 0, 0.8f) +
					 vec3(0.25f, 0.006f + 0.0005f * float(i), 0.1f),
			0.2f + 0.03f * float(i % 4), i % 3 ? "dfc291" : "d2b27e", 9);
	mat(kit, KIND_WOOD);
	for (const float x: {-0.75f, 0.8f})
		log_piece(kit, {x, 0.06f, -0.38f}, {x + 0.06f, 0.06f, 0.36f}, 0.07f, BARK.darkened(0.1f), 7);
	log_piece(kit, {-1.25f, 0.27f, 0}, {0.4f, 0.27f, 0.02f}, 0.155f, BARK, 12);
	for (int i = 0; i < 4; ++i)  // the slices still hang together where the saw has stopped
		kit.box({0.85f, 0.155f + 0.068f * float(i), 0.02f + 0.015f * float(i % 2)},
			{0.95f, 0.05f, 0.3f - 0.05f * float(i == 3)}, FRESH.lightened(0.03f * float(i)));
	for (int layer = 0; layer < 5; ++layer)  // boards, laid crosswise to dry
		for (int i = 0; i < 4; ++i) {
			const float off = 0.19f * (float(i) - 1.5f), y = 0.03f + 0.05f * float(layer);
			if (layer % 2) {
				if (i % 3 == 0) kit.box({0.2f + 1.9f * off, y, 1.02f}, {0.07f, 0.054f, 0.74f}, FRESH.darkened(0.14f));
			} else
				kit.box({0.2f + 0.03f * float((i * 7 + layer) % 3), y, 1.02f + off}, {1.5f, 0.054f, 0.165f},
					FRESH.darkened(0.03f * float((i + layer) % 4)));
		}
	for (int row = 0; row < 3; ++row)
		for (int i = 0; i < 5 - row; ++i) {
			const float z = 0.55f + 0.17f * (float(i) + 0.5f * float(row));
			log_piece(kit, {-1.42f + 0.03f * float((i + row) % 3), 0.08f + 0.125f * float(row), z},
				{-0.88f + 0.03f * float(i % 2), 0.08f + 0.125f * float(row), z}, 0.083f,
				BARK.darkened(0.05f * float((2 * i + row) % 3)), 7);
		}
	log_piece(kit, {1.55f, 0, 0.75f}, {1.55f, 0.22f, 0.75f}, 0.17f, BARK, 11);  // the block, and what bites into it
	kit.rod({1.6f, 0.25f, 0.76f}, {1.98f, 0.37f, 0.88f}, 0.022f, 0.018f, "b98a55", 6);
	mat(kit, KIND_METAL);
	kit.box({1.585f, 0.25f, 0.755f}, {0.05f, 0.14f, 0.12f}, "9aa2a8", rolled(0.3f));
}

// Straw hives on a board, out of the wind, where the flowers are. Each keeper plaits his own.
static void straw_hives(MeshKit& kit) {
	constexpr Colour straw = "d8ac58";
	mat(kit, KIND_STONE);
	Rng rng(8);
	for (const float x: {-1.05f, 0.f, 1.05f}) hewn_stone(kit, {x, -0.02f, 0}, {0.16f, 0.08f, 0.2f}, "a8a294", rng, x);
	mat(kit, KIND_WOOD);
	kit.box({0, 0.07f, 0}, {2.6f, 0.045f, 0.46f}, "9a7a55");
	for (int hive = 0; hive < 4; ++hive) {
		const vec3 foot(-0.96f + 0.64f * float(hive), 0.09f, hive % 2 ? 0.02f : -0.03f);
		const float size = hive % 3 ? 1.f : 0.9f;
		mat(kit, KIND_CLOTH);
		for (int ring = 0; ring < 7; ++ring) {
			const float up = float(ring) / 7, wide = 0.2f * std::sqrt(1 - 0.9f * up * up);
			kit.torus(foot + vec3(0, size * (0.025f + 0.046f * float(ring)), 0), size * wide, 0.032f,
				ring % 2 ? straw : straw.darkened(0.1f), 14, 5);
		}
		kit.sphere(foot + vec3(0, 0.3f * size, 0), vec3(0.09f, 0.045f, 0.09f) * size, straw.lightened(0.06f), 9, 4);
		mat(kit, KIND_PLAIN);
		kit.sphere(foot + vec3(0, 0.03f, 0.215f * size), {0.055f, 0.03f, 0.03f}, "3a2a1c", 7, 4);
	}
	bucket(kit, {1.62f, 0, 0.2f}, 0.1f, "c9a13e", "e8a92c");  // honey
}

// Mown, turned and heaped up before the evening; two rows still lie as the scythe has left them.
static void haycocks(MeshKit& kit) {
	constexpr Colour hay = "d0b268";
	constexpr vec3 heaps[] = {{-1.9f, 0.5f, -0.9f}, {-0.55f, 0.6f, -1.15f}, {0.95f, 0.52f, -0.95f},
		{2.2f, 0.44f, -1.2f}, {-1.2f, 0.58f, 0.35f}, {0.25f, 0.5f, 0.25f}, {1.65f, 0.62f, 0.4f}};  // y: how wide
	Rng rng(23);
	mat(kit, KIND_CLOTH);
	for (const vec3 heap: heaps) {
		const vec3 foot(heap.x, 0, heap.z);
		constexpr float HIGH = 0.4f;
		const auto lies = [&](float turn, float up, float out) {
			return foot + (heap.y * std::cos(up) + out) * out_at(turn) + vec3(0, HIGH * std::sin(up) + out, 0);
		};
		const vec2 shape[] = {{heap.y, -0.01f}, {0.92f * heap.y, 0.39f * HIGH}, {0.7f * heap.y, 0.71f * HIGH},
			{0.38f * heap.y, 0.92f * HIGH}, {0, HIGH}};
		lathe(kit, foot, shape, hay.darkened(0.2f), 12);
		for (int i = 0; i < 110; ++i) {  // it hangs down all around, layer on layer
			const float turn = any_angle(rng), up = std::asin(draw(rng, 0.12, 0.99)), aslant = draw(rng, -0.35, 0.35);
			const vec3 root = lies(turn, up, 0.015f),
					   tip = lies(turn + aslant, std::max(up - draw(rng, 0.35, 0.7), 0.f), 0.03f);
			const vec3 side = draw(rng, 0.03, 0.055) * out_at(turn + PI / 2);
			tri_facing(kit, root - side, root + side, tip, hay.darkened(draw(rng, -0.12, 0.2)), out_at(turn) + UP);
		}
	}
	for (int i = 0; i < 60; ++i) {
		const vec3 at(-2.4f + 0.16f * float(i % 30), 0.02f, 1.35f + 0.75f * float(i / 30) + draw(rng, -0.09, 0.09));
		const vec3 along = out_at(draw(rng, -0.7, 0.7));
		kit.quad(at - 0.2f * along - vec3(0.07f, 0, 0), at - 0.2f * along + vec3(0.07f, 0, 0),
			at + 0.2f * along + vec3(0.06f, 0.03f, 0), at + 0.2f * along + vec3(-0.06f, 0.03f, 0),
			hay.darkened(draw(rng, 0, 0.16)));
	}
}

static void hay_fork(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.rod({0, 0, 0}, {0.1f, 1.35f, 0.04f}, 0.03f, 0.026f, "b98a55", 6);
	kit.rod({-0.11f, 1.35f, 0.04f}, {0.31f, 1.35f, 0.04f}, 0.024f, 0.024f, "a07548", 5);
	for (const float x: {-0.1f, 0.1f, 0.3f})
		kit.rod({x, 1.34f, 0.04f}, {x + 0.02f, 1.68f, 0.1f}, 0.021f, 0.01f, "a07548", 5);
}

// The guild's recruits have hit it a thousand times.
static void straw_man(MeshKit& kit) {
	constexpr Colour straw = "c8a564";
	mat(kit, KIND_WOOD);
	kit.rod({0, 0, 0}, {0, 1.7f, 0}, 0.05f, 0.045f, "8a6a48", 7);
	kit.rod({-0.24f, 1.12f, 0}, {0.24f, 1.15f, 0}, 0.035f, 0.035f, "8a6a48", 6);
	mat(kit, KIND_CLOTH);
	constexpr vec2 body[] = {{0.13f, 0.55f}, {0.2f, 0.68f}, {0.24f, 1}, {0.19f, 1.22f}, {0.06f, 1.27f}, {0, 1.27f}};
	lathe(kit, vec3(0), body, straw, 10);
	for (const float y: {0.72f, 1.16f}) kit.torus({0, y, 0}, 0.21f, 0.022f, "7a5a3a", 10, 4);
	for (const float side: {-1.f, 1.f}) kit.sphere({0.24f * side, 1.14f, 0}, {0.07f, 0.09f, 0.09f}, straw, 7, 5);
	constexpr Colour rings[] = {"f3ead6", "c8402f", "f3ead6", "c8402f"};
	for (int i = 0; i < 4; ++i)
		kit.disc({0, 0.94f, 0.235f + 0.006f * float(i)}, 0.17f - 0.042f * float(i), rings[i], 12, pitched(PI / 2));
	kit.sphere({0, 1.42f, 0}, {0.16f, 0.17f, 0.16f}, straw.lightened(0.08f), 10, 6);
	mat(kit, KIND_METAL);
	constexpr vec2 pot[] = {{0.21f, 1.45f}, {0.2f, 1.56f}, {0.13f, 1.68f}, {0, 1.72f}};
	lathe(kit, vec3(0), pot, "8b949a", 10);
}

static void pegged(MeshKit& kit, float x, float top, vec2 size, Colour cloth) {
	mat(kit, KIND_CLOTH, 0.35f);
	constexpr int FOLDS = 4;
	for (int i = 0; i < FOLDS; ++i) {  // it bulges between the pegs
		const auto at = [&](int fold, float down) {
			const float across = float(fold) / FOLDS;
			return vec3(x + size.x * (across - 0.5f), top - down, 0.05f * std::sin(2.6f * PI * across) * (0.3f + down));
		};
		const vec3 a = at(i, size.y), b = at(i + 1, size.y), c = at(i + 1, 0), d = at(i, 0);
		const Colour fold = i % 2 ? cloth.darkened(0.05f) : cloth;
		kit.quad(a, b, c, d, fold);
		kit.quad(d, c, b, a, fold.darkened(0.08f));
	}
}

static void shirt(MeshKit& kit, float x, float top, Colour cloth) {
	pegged(kit, x, top, {0.3f, 0.46f}, cloth);
	for (const float side: {-1.f, 1.f}) {
		const vec3 shoulder(x + side * 0.14f, top, 0), under(x + side * 0.14f, top - 0.14f, 0);
		const vec3 cuff(x + side * 0.3f, top - 0.2f, 0.03f), wrist(x + side * 0.24f, top - 0.28f, 0.03f);
		for (const bool back: {false, true}) {
			if (back == (side > 0)) kit.quad(shoulder, cuff, wrist, under, cloth.darkened(0.04f));
			else kit.quad(under, wrist, cuff, shoulder, cloth.darkened(0.04f));
		}
	}
}

// Hangs from a rope 2.9 long, whose ends are 0.95 above the lowest hem.
static void washing_line(MeshKit& kit) {
	constexpr float HALF = 1.45f, ENDS = 0.95f, SAG = 0.14f;
	const auto rope = [](float x) { return ENDS - SAG * (1 - x * x / (HALF * HALF)); };
	mat(kit, KIND_CLOTH);
	for (int i = 0; i < 8; ++i) {
		const float a = HALF * (float(i) / 4 - 1), b = a + HALF / 4;
		kit.rod({a, rope(a), 0}, {b, rope(b), 0}, 0.018f, 0.018f, "c9ab7c", 4);
	}
	pegged(kit, -0.92f, rope(-0.92f), {0.62f, 0.76f}, "f3eee0");
	shirt(kit, -0.28f, rope(-0.28f), "7fa3bf");
	pegged(kit, 0.2f, rope(0.2f), {0.26f, 0.4f}, "e0b25c");
	shirt(kit, 0.66f, rope(0.66f), "cf6f5e");
	pegged(kit, 1.12f, rope(1.12f), {0.3f, 0.52f}, "eef0ea");
}

// The grandfather's wheelbarrow carries nothing any more, so flowers have moved in. Its wheel is toward +x.
static void flower_barrow(MeshKit& kit) {
	constexpr Colour wood = "b5804e", petals[] = {"f3ead6", "e8718a", "f2b83c", "9a7fd0"};
	mat(kit, KIND_WOOD);
	for (const float side: {-1.f, 1.f}) {
		kit.box({0, 0.23f, 0.27f * side}, {0.86f, 0.2f, 0.035f}, wood, pitched(0.25f * side));
		kit.rod({0.62f, 0.14f, 0.1f * side}, {-0.92f, 0.24f, 0.3f * side}, 0.03f, 0.028f, wood.darkened(0.15f), 6);
		kit.rod({-0.36f, 0, 0.24f * side}, {-0.34f, 0.2f, 0.25f * side}, 0.03f, 0.03f, wood.darkened(0.15f), 6);
		kit.box({0.43f * side, 0.23f, 0}, {0.035f, 0.2f, 0.5f}, wood.darkened(0.06f));
	}
	kit.torus({0.64f, 0.155f, 0}, 0.13f, 0.028f, "6f4d32", 14, 5, pitched(PI / 2));
	for (int i = 0; i < 3; ++i) {
		const vec3 spoke(std::cos(PI * float(i) / 3), std::sin(PI * float(i) / 3), 0);
		kit.rod(
			vec3(0.64f, 0.155f, 0) - 0.13f * spoke, vec3(0.64f, 0.155f, 0) + 0.13f * spoke, 0.016f, 0.016f, wood, 4);
	}
	mat(kit, KIND_PLAIN);
	kit.box({0, 0.27f, 0}, {0.82f, 0.06f, 0.5f}, "4a3424");
	for (int i = 0; i < 34; ++i) {
		const float out = std::sqrt((float(i) + 0.5f) / 34), turn = 2.39996f * float(i);
		const vec3 at(0.42f * out * std::cos(turn), 0.4f - 0.07f * out * out, 0.27f * out * std::sin(turn));
		mat(kit, KIND_PICKED);
		kit.blob(at - vec3(0, 0.05f, 0), {0.075f, 0.045f, 0.07f}, i % 2 ? "5d8a3c" : "74a048", 0.2f, 6, 3);
		mat(kit, KIND_PLAIN);
		if (i % 3 != 2) kit.sphere(at, {0.05f, 0.03f, 0.05f}, petals[i / 3 % 4], 6, 3);
	}
}

static constexpr Recipe rows[] = {
	{"timber_yard", always_same<timber_yard>, {.w = 4, .d = 3, .height = 0.45f, .bulk = Bulk::large}},
	{"straw_hives", always_same<straw_hives>, {.w = 3, .height = 0.45f, .bulk = Bulk::large}},
	{"haycocks", always_same<haycocks>,
		{.w = 5, .d = 5, .height = 0.43f, .bulk = Bulk::large, .snow = {0.09f, 0.25f, 0.6f}}},
	{"hay_fork", always_same<hay_fork>, {.height = 1.68f}},
	{"straw_man", always_same<straw_man>, {.height = 1.72f}},
	{"washing_line", always_same<washing_line>, {.w = 3, .height = 0.95f, .seen = Seen::until_winter}},
	{"flower_barrow", always_same<flower_barrow>,
		{.w = 2, .height = 0.43f, .bulk = Bulk::small, .snow = {0.08f, 0.25f}}},
};
constinit const Family PropModels::OUTDOOR_WORK = rows;
