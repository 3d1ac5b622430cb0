// In the hall, a desk for each room tells by its emblem what is still wanted there.
#include "models/furniture/furniture.h"

using namespace PropModels;

// Emblems lie around the middle of the board; each layer a little before the last.
using Emblem = void (*)(MeshKit&, Colour);
static constexpr Colour BOARD = "b8864f";
// These steps are in depth alone. Parts on one layer share a plane, so where they overlap they
// need the same colour, as with a fish and its tail.
static constexpr vec3 SECOND = {0, 0, 0.004f}, THIRD = {0, 0, 0.008f};

static void leaf(MeshKit& kit, Colour c) {
	flat(kit, {{0, -0.13f}, {0.09f, -0.02f}, {0.05f, 0.09f}, {0, 0.13f}, {-0.05f, 0.09f}, {-0.09f, -0.02f}}, {}, c);
	flat(kit, {{-0.008f, -0.12f}, {0.008f, -0.12f}, {0.008f, 0.1f}, {-0.008f, 0.1f}}, SECOND, BOARD.darkened(0.2f));
}

static void fruit(MeshKit& kit, Colour c) {
	flat_disc(kit, {0, -0.02f, 0}, {0.11f, 0.1f}, c, 14);
	flat(kit, {{0, 0}, {0.09f, 0.05f}, {0.03f, 0.08f}}, vec3(0, 0.07f, 0) + SECOND, "9fe07a");
}

static void fish(MeshKit& kit, Colour c) {
	flat_disc(kit, {-0.03f, 0, 0}, {0.12f, 0.07f}, c, 14);
	// The tail starts at x 0.08 while the body reaches -0.03 + 0.12 = 0.09, so the two overlap by
	// 0.01 and leave no gap.
	flat(kit, {{0, 0}, {0.09f, 0.07f}, {0.09f, -0.07f}}, {0.08f, 0, 0}, c);
	flat_disc(kit, vec3(-0.08f, 0.02f, 0) + SECOND, vec2(0.018f), BOARD, 6);
}

static void sun(MeshKit& kit, Colour c) {
	flat_disc(kit, {}, vec2(0.1f), c, 16);
	for (int k = 0; k < 8; ++k) {
		// `side` is `out` turned a quarter and cut to half a ray's width. For k = 0 the ray runs
		// from x 0.08 to 0.14 and y -0.025 to 0.025, its root hidden in the disc of radius 0.1.
		const vec2 out(std::cos(2 * PI * float(k) / 8), std::sin(2 * PI * float(k) / 8)),
			side(0.025f * -out.y, 0.025f * out.x);
		flat(kit, {0.08f * out - side, 0.14f * out - side, 0.14f * out + side, 0.08f * out + side}, {}, c);
	}
	flat_disc(kit, SECOND, vec2(0.04f), BOARD, 10);
}

static void heart(MeshKit& kit, Colour c) {
	for (const float side: SIDES) flat_disc(kit, {0.05f * side, 0.03f, 0}, vec2(0.065f), c);
	// The upper corners lie about 0.066 from the lobes' middles, almost on their 0.065 rims, so
	// the outline passes from curve to point without a step.
	flat(kit, {{-0.113f, 0.01f}, {0.113f, 0.01f}, {0, -0.12f}}, {}, c);
}

static void coin(MeshKit& kit, Colour c) {
	flat_disc(kit, {}, vec2(0.12f), c, 16);
	flat_disc(kit, SECOND, vec2(0.085f), c.darkened(0.25f), 16);
	flat(kit, {{0, -0.06f}, {0.04f, 0}, {0, 0.06f}, {-0.04f, 0}}, THIRD, c);
}

static constexpr struct {
	std::string_view room;
	Colour colour;
	Emblem draw;
} EMBLEMS[] = {{"crafts", "7fd06a", leaf}, {"pantry", "f2b84a", fruit}, {"fish_tank", "6ec3f0", fish},
	{"boiler", "f07a4a", sun}, {"bulletin", "e58ad9", heart}, {"vault", "f5d05a", coin}};

static void acorn(MeshKit& kit, vec3 middle) {
	kit.kind = KIND_PLAIN;
	kit.sphere(middle, {0.055f, 0.065f, 0.055f}, "b57c40", 9, 6);
	kit.sphere(middle + vec3(0, 0.05f, 0), {0.062f, 0.03f, 0.062f}, "6c5033", 9, 4);
	kit.rod(middle + vec3(0, 0.07f, 0), middle + vec3(0.01f, 0.11f, 0), 0.01f, 0.008f, "5a4029", 5);
}

static void plaque(MeshKit& kit, const ModelParams& params, Rng&) {
	// A room that matches no entry keeps the first one, the leaf, so `emblem` points at a real
	// entry whatever the params say.
	auto emblem = std::begin(EMBLEMS);
	for (const auto& known: EMBLEMS)
		if (known.room == params.room) emblem = &known;
	mat(kit, KIND_PLAIN);
	kit.box({0, 0.05f, 0}, {0.34f, 0.1f, 0.3f}, "a39a8e");
	kit.kind = KIND_WOOD;
	kit.box({0, 0.46f, -0.02f}, {0.1f, 0.82f, 0.1f}, DARK_WOOD);

	kit.push(placed({0, 0.92f, 0.02f}, pitched(-0.45f)));  // leans back like a lectern
	arch(kit, arch_outline(0.42f, -0.26f, 0.14f, 0.18f, 10), -0.08f, -0.03f, DARK_WOOD.darkened(0.1f));
	arch(kit, arch_outline(0.38f, -0.22f, 0.14f, 0.15f, 10), -0.03f, 0, BOARD);
	acorn(kit, {0, 0.38f, -0.05f});
	// Width and height grow by 1.55 but depth stays as it is, which keeps the layers 0.004 apart.
	// The longest ray of the sun then reaches 0.14 * 1.55 = 0.217, just inside the board's lower
	// edge at 0.22.
	kit.push(placed(SECOND, mat3(1.55f, 0, 0, 0, 1.55f, 0, 0, 0, 1)));
	kit.kind = KIND_GLOW;
	emblem->draw(kit, emblem->colour);
	kit.pop();
	kit.pop();
}

// The height is that of the acorn's stalk after tilting: 0.92 + 0.49 * cos 0.45 - 0.05 * sin 0.45,
// about 1.34.
static constexpr Recipe rows[] = {{"bundle_plaque", plaque, {.height = 1.34f}}};
constinit const Family PropModels::PLAQUES = rows;
