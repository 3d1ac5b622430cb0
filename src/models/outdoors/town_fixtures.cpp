// What stands about in the village: fountain, boards, flowers, market stalls.
#include "models/buildings/facades.h"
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
	// The water lies 0.04 under the coping and reaches 1.36 out, beyond the coping's inner edge at
	// 1.2, so its own edge is hidden.
	kit.disc({0, 0.49f, 0}, 1.36f, "4f93ad", 8);
	kit.kind = KIND_STONE;
	kit.cylinder({0, 0.3f, 0}, 0.3f, 0.2f, 0.95f, stone, 8);
	kit.cylinder({0, 1.2f, 0}, 0.18f, 0.62f, 0.24f, stone.lightened(0.04f), 10);
	kit.torus({0, 1.44f, 0}, 0.6f, 0.04f, stone.lightened(0.08f), 12, 4);
	kit.kind = KIND_GLASS;
	// 0.005 above the bowl's upper end, with its edge inside the ring, whose tube reaches in to
	// 0.56.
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
	// Middles and sizes of the sheets, measured against the inner board in bulletin_board, which
	// spans x from -0.78 to 0.78 and y from 0.77 to 1.67; moving one means moving the other.
	constexpr struct {
		float x, y, w, h;
		Colour colour;
	} SHEETS[] = {{-0.52f, 1.45f, 0.34f, 0.26f, "f7f1e2"}, {-0.1f, 1.38f, 0.3f, 0.36f, "f3e3a8"},
		{0.42f, 1.48f, 0.38f, 0.24f, "f7f1e2"}, {-0.45f, 0.98f, 0.3f, 0.3f, "e9c9c4"},
		{0.08f, 0.95f, 0.34f, 0.26f, "f7f1e2"}, {0.5f, 1.02f, 0.26f, 0.32f, "cfe0e6"}};
	kit.kind = KIND_PLAIN;
	int i = 0;
	for (const auto& [x, y, w, h, colour]: SHEETS) {
		// i gives each sheet its own tilt, so one put in between changes those after it. Sheets
		// start at 0.06, just before the board's front at 0.055; the line and the pin do not tilt
		// along.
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
	// The board reaches from 0.13 beyond the post's middle to 0.65 on its own side, where the
	// point goes on to 0.81.
	const float x = 0.26f * side, tip = x + 0.39f * side;
	kit.box({x, y, 0.08f}, {0.78f, 0.26f, 0.05f}, board);
	std::array<vec2, 3> point = {vec2(tip, y - 0.13f), vec2(tip + 0.16f * side, y), vec2(tip, y + 0.13f)};
	// On the left the point is mirrored, which turns its corner order round; the swap makes it
	// face the front again.
	if (side < 0) std::swap(point[0], point[2]);
	poly(kit, point, 0.105f, board);
	poly(kit, point, 0.055f, board);
	// Turned once more, the point also faces backwards, level with the board's rear at 0.055.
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
	// Only the words change places: with v at 1, "sign" goes to the lower left arm and "other arm"
	// to the upper right one. Both lie at 0.12, before the arrows' light faces at 0.1125.
	if (params.v == 1) std::swap(first, other);
	kit.mark("sign", first, {0.72f, 0.2f}, INK_DARK);
	kit.mark("other arm", other, {0.72f, 0.2f}, INK_DARK);
	kit.kind = KIND_STONE;
	for (int k = 0; k < 3; ++k)
		kit.blob({-0.15f + 0.15f * float(k), 0.04f, 0.1f + 0.08f * float(k % 2)}, {0.09f, 0.06f, 0.08f},
			vary(STONE, k, 255, 0.1), 0.2f, 5, 3);
}

// ---- flowers
static void planter(MeshKit& kit, float w, float d, double seed) {
	box(kit, KIND_WOOD, {0, 0.22f, 0}, {w, 0.44f, d}, "8f6a48");
	// Slats 0.08 high, one every 0.1, stand 0.002 before the box so that the two faces do not
	// coincide.
	for (int i = 0; i < 4; ++i)
		kit.box({0, 0.07f + 0.1f * float(i), d / 2 + 0.012f}, {w, 0.08f, 0.02f}, vary("9a7450", i, seed, 0.08));
	kit.box({0, 0.44f, 0}, {w + 0.08f, 0.05f, d + 0.08f}, "a9825a");
	box(kit, KIND_PLAIN, {0, 0.45f, 0}, {w - 0.1f, 0.03f, d - 0.1f}, SOIL);
	// At least two plants, otherwise as many as fit 0.42 apart: a width of 1.8 gives 4, each with
	// 0.45 of room.
	const int plants = std::max(2, int(w / 0.42f));
	const float room = w / float(plants);
	for (int i = 0; i < plants; ++i)
		bush(kit, {-w / 2 + (float(i) + 0.5f) * room, 0.44f, float(hash(i, seed) - 0.5) * 0.12f},
			{0.62f * room, 0.22f, 0.42f * d}, vary(LEAF, i, seed, 0.1), 4, seed + i);
	kit.kind = KIND_FOLIAGE;
	kit.sway = 0.2f;
	for (int i = 0; i < 3; ++i)
		kit.leaf({-0.3f * w + 0.3f * w * float(i), 0.42f, d / 2 - 0.02f}, 0.32f, 0.07f, LEAF_DARK, 0, 2.6f);
	// The sway stays on the kit, and without this whatever is added next would have it too.
	kit.sway = 0;
}

// ---- a rock
static void cliff_rock(MeshKit& kit, const ModelParams& params) {
	// Only heights follow h, which is at least 0.3. The lumps overlap by the same share at each
	// height: the lowest reaches 0.74 of h, the second starts at 0.4 of it.
	const auto h = float(std::max(0.3, params.h));
	const Colour rock = "9a8f80";
	kit.kind = KIND_STONE;
	kit.blob({0, 0.34f * h, 0}, {0.5f, 0.4f * h, 0.47f}, rock, 0.18f, 7, 4);
	kit.blob({0.06f, 0.7f * h, -0.04f}, {0.38f, 0.3f * h, 0.36f}, rock.lightened(0.05f), 0.2f, 7, 4);
	kit.blob({-0.08f, 0.92f * h, 0.02f}, {0.26f, 0.15f * h, 0.25f}, rock.lightened(0.1f), 0.2f, 6, 3);
	kit.blob({0.32f, 0.14f * h, 0.28f}, {0.18f, 0.15f * h, 0.16f}, rock.darkened(0.06f), 0.25f, 5, 3);
}

// ---- the market
static void goods(MeshKit& kit) {
	constexpr Colour HARVEST[] = {"d9533f", "e9c64d", "88b45a"}, JARS[] = {"e8a33c", "b8403a", "7aa84f", "d8b25a"};
	for (int i = 0; i < 3; ++i) {
		// 0.96 is the top of the counter in stall (0.93 + 0.03), and 1.28 for the jars is the top
		// of its shelf (1.25 + 0.03). Goods must move with them.
		const vec3 basket(-0.85f + 0.85f * float(i), 0.96f, 0.42f);
		kit.kind = KIND_WOOD;
		kit.cylinder(basket, 0.24f, 0.3f, 0.16f, "b08a5a", 10);
		kit.kind = KIND_PLAIN;
		for (int j = 0; j < 5; ++j) {
			const float angle = 2 * PI * float(j) / 5;
			const vec3 at(0.14f * std::cos(angle), 0.2f + 0.03f * float(j % 2), 0.12f * std::sin(angle));
			kit.sphere(basket + at, {0.1f, 0.09f, 0.1f}, vary(HARVEST[i], j, 270, 0.08), 6, 4);
		}
	}
	kit.kind = KIND_GLASS;
	for (int j = 0; j < 4; ++j) kit.cylinder({-0.9f + 0.6f * float(j), 1.28f, -0.7f}, 0.08f, 0.08f, 0.2f, JARS[j], 8);
}

static void stall(MeshKit& kit, const ModelParams& params) {
	const Colour accent = colour_or(params.color, "d9644f"), cream = "f4ead6";
	kit.kind = KIND_WOOD;
	for (const float x: {-1.35f, 1.35f})
		for (const float z: {0.78f, -0.8f}) kit.box({x, 1.2f, z}, {0.1f, 2.4f, 0.1f}, TIMBER);
	kit.box({0, 0.45f, 0.42f}, {2.6f, 0.9f, 0.55f}, PLANK);
	// Five panels against the counter's front at 0.695, with the accent at both ends because the
	// even ones have it.
	for (int i = 0; i < 5; ++i)
		kit.box(
			{-1.04f + 0.52f * float(i), 0.45f, 0.705f}, {0.48f, 0.82f, 0.02f}, i % 2 ? cream : accent.darkened(0.1f));
	kit.box({0, 0.93f, 0.42f}, {2.75f, 0.06f, 0.66f}, PLANK_LIGHT);
	kit.box({0, 1.25f, -0.7f}, {2.6f, 0.06f, 0.3f}, PLANK_LIGHT);
	awning(kit, {.x = 0,
					.wall = -0.86f,
					.width = 2.9f,
					.top = 2.62f,
					.depth = 1.8f,
					.drop = 0.4f,
					.even = accent,
					.odd = cream});
	// The awning ends at -0.86 + 1.8 = 0.94, and the sign hangs just before it.
	sign_board(kit, {0, 2.44f, 0.98f}, 1.5f, 0.3f, {.board = cream, .frame = accent.darkened(0.3f), .ink = INK_DARK});
	if (params.kind != "bare") goods(kit);  // or something of its own lies there
}

// planter takes its size and seed directly, so a lambda fits it to the table.
static constexpr Recipe rows[] = {
	{"fountain", fountain},
	{"bulletin_board", bulletin_board},
	{"flower_box", [](MeshKit& kit, const ModelParams&) { planter(kit, 1.8f, 0.55f, 260); }},
	{"stall", stall},
	{"signpost", signpost},
	{"cliff_rock", cliff_rock},
};
constinit const Family BuildingModels::TOWN_FIXTURES = rows;
