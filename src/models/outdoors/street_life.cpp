// What people leave about in the village: washing between two houses, what children have drawn on the square, and flowers on
// graves.
#include "models/buildings/building_kit.h"
#include "models/plants/plants.h"
#include "models/prop_kit.h"

#include <cmath>

using namespace PropModels;

// ---- washing

static void pegged(MeshKit& kit, float x, float top, vec2 size, Colour cloth) {
	// x is the middle of the cloth and top its upper edge; it hangs size.y down from there.
	mat(kit, KIND_CLOTH, 0.35f);
	constexpr int FOLDS = 4;
	for (int i = 0; i < FOLDS; ++i) {  // it bulges between the pegs
		const auto at = [&](int fold, float down) {
			// The bulge grows with down, as the pegs hold the top: along the first fold's right
			// edge it is 0.013 at the pegs and 0.047 at a hem 0.76 lower.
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
		// Sleeves start 0.14 from the middle, just inside the body's half width of 0.15, so no gap
		// opens at the shoulder.
		const vec3 shoulder(x + side * 0.14f, top, 0), under(x + side * 0.14f, top - 0.14f, 0);
		const vec3 cuff(x + side * 0.3f, top - 0.2f, 0.03f), wrist(x + side * 0.24f, top - 0.28f, 0.03f);
		for (const bool back: {false, true}) {
			// Mirroring a sleeve turns its corner order round, so which order faces front depends
			// on the side; each sleeve gets both.
			if (back == (side > 0)) kit.quad(shoulder, cuff, wrist, under, cloth.darkened(0.04f));
			else kit.quad(under, wrist, cuff, shoulder, cloth.darkened(0.04f));
		}
	}
}

// Hangs from a rope 2.9 long, whose ends are 0.95 above the lowest hem.
static void washing_line(MeshKit& kit) {
	constexpr float HALF = 1.45f, ENDS = 0.95f, SAG = 0.14f;
	// A parabola: 0.95 at both ends, where x * x equals HALF * HALF, and 0.81 in the middle.
	const auto rope = [](float x) { return ENDS - SAG * (1 - x * x / (HALF * HALF)); };
	mat(kit, KIND_CLOTH);
	for (int i = 0; i < 8; ++i) {
		const float a = HALF * (float(i) / 4 - 1), b = a + HALF / 4;
		kit.rod({a, rope(a), 0}, {b, rope(b), 0}, 0.018f, 0.018f, "c9ab7c", 4);
	}
	// Each piece takes its top from the rope at its own middle. With sleeves reaching 0.3 to each
	// side they nearly touch: the second shirt ends at 0.96 and the last cloth begins at 0.97, so
	// a wider piece means moving its neighbours.
	pegged(kit, -0.92f, rope(-0.92f), {0.62f, 0.76f}, "f3eee0");
	shirt(kit, -0.28f, rope(-0.28f), "7fa3bf");
	pegged(kit, 0.2f, rope(0.2f), {0.26f, 0.4f}, "e0b25c");
	shirt(kit, 0.66f, rope(0.66f), "cf6f5e");
	pegged(kit, 1.12f, rope(1.12f), {0.3f, 0.52f}, "eef0ea");
}

// ---- chalk

namespace {
// Lies on the ground. Whoever places it sets it a little below, by which the shader knows that snow covers it.
constexpr float CHALK = 0.05f;

void stroke(MeshKit& kit, vec2 from, vec2 to, Colour chalk) {
	// from and to must differ, since a stroke without length cannot be normalised. The corner
	// order turns the quad upwards.
	const vec2 way = glm::normalize(to - from), aside = 0.02f * vec2(-way.y, way.x);
	const auto at = [](vec2 place) { return vec3(place.x, CHALK, place.y); };
	kit.quad(at(from + aside), at(to + aside), at(to - aside), at(from - aside), chalk);
}

void loop(MeshKit& kit, vec2 middle, float radius, int corners, Colour chalk) {
	for (int i = 0; i < corners; ++i) {
		const auto at = [&](int corner) {
			const float turn = 2 * PI * float(corner) / float(corners);
			return middle + radius * vec2(std::cos(turn), std::sin(turn));
		};
		stroke(kit, at(i), at(i + 1), chalk);
	}
}

void field(MeshKit& kit, vec2 corner, Colour chalk) {
	constexpr float SIDE = 0.4f;
	const vec2 across(SIDE, 0.015f), down(-0.012f, SIDE);
	stroke(kit, corner, corner + across, chalk);
	stroke(kit, corner + across, corner + across + down, chalk);
	stroke(kit, corner + across + down, corner + down, chalk);
	stroke(kit, corner + down, corner, chalk);
}
}

static void chalk_games(MeshKit& kit) {
	const Colour white = "d9d4c8", pink = "dc9aa6", blue = "92b7d0", yellow = "dcc377";
	mat(kit, KIND_PLAIN, LIES_FLAT);
	float row = 1;
	for (const int fields: {1, 2, 1, 2, 1}) {  // to hop through
		// Each row is centred on x = -0.75: a single field starts at -0.955, a pair at -1.16 and
		// -0.75.
		for (int i = 0; i < fields; ++i) field(kit, {-0.75f + (float(i) - 0.5f * float(fields)) * 0.41f, row}, white);
		row -= 0.42f;
	}
	loop(kit, {-0.75f, row + 0.2f}, 0.21f, 9, pink);
	const vec2 sun(0.55f, -0.55f);
	loop(kit, sun, 0.2f, 10, yellow);
	for (int i = 0; i < 8; ++i) {
		const vec2 way(std::cos(PI * float(i) / 4), std::sin(PI * float(i) / 4));
		stroke(kit, sun + 0.27f * way, sun + 0.4f * way, yellow);
	}
	const vec2 house(0.35f, 0.6f);
	field(kit, house, blue);
	// Towards -z is up in this drawing: the roof overhangs the walls by 0.06 and meets above their
	// middle.
	stroke(kit, house + vec2(-0.06f, 0), house + vec2(0.2f, -0.26f), pink);
	stroke(kit, house + vec2(0.2f, -0.26f), house + vec2(0.46f, 0), pink);
}

// ---- the churchyard

// A tile of hewn stone, along x, with a chain between two posts.
static void grave_border(MeshKit& kit) {
	mat(kit, KIND_STONE);
	// Stones 0.47 long leave 0.015 free at each end of the tile, so the joint to a neighbour is
	// 0.03 like the one in the middle.
	for (const float side: {-0.25f, 0.25f})
		kit.box({side, 0.045f, 0}, {0.47f, 0.11f, 0.17f}, side < 0 ? "b3aea2" : "a8a397");
	mat(kit, KIND_METAL);
	// Posts stand on the tile's edges, where those of the next tile in the row fall on the same
	// spot.
	for (const float side: {-0.5f, 0.5f}) {
		kit.cylinder({side, 0, 0}, 0.045f, 0.035f, 0.32f, "3a3f42", 6);
		kit.sphere({side, 0.345f, 0}, 0.05f, "3a3f42", 6, 4);
	}
	for (int i = 0; i < 6; ++i) {
		const auto at = [](int k) {
			// 4 * x * x is 1 at the posts and 0 halfway between them, so the chain drops from 0.28
			// to 0.18.
			const float x = float(k) / 6 - 0.5f;
			return vec3(x, 0.28f - 0.1f * (1 - 4 * x * x), 0);
		};
		kit.rod(at(i), at(i + 1), 0.016f, 0.016f, "4b5154", 4);
	}
}

// Flowers in a jar, and a candle behind red glass.
static void grave_gifts(MeshKit& kit) {
	mat(kit, KIND_GLAZE);
	kit.cylinder({-0.1f, 0, 0}, 0.055f, 0.065f, 0.12f, "dfe4df", 8);
	mat(kit, KIND_PICKED);
	kit.blob({-0.1f, 0.16f, 0}, {0.12f, 0.07f, 0.11f}, "4f7a3e", 0.2f, 7, 4);
	mat(kit, KIND_PLAIN);
	constexpr Colour petals[] = {"f7f3e6", "f2c94a", "f7f3e6", "d98aa6", "f7f3e6"};
	for (int i = 0; i < 5; ++i)
		kit.sphere(vec3(-0.1f, 0.215f, 0) + (i ? 0.085f : 0) * out_at(1.57f * float(i)), {0.05f, 0.035f, 0.05f},
			petals[i], 7, 4);
	kit.cylinder({0.16f, 0, 0.04f}, 0.055f, 0.055f, 0.03f, "7a5a2a", 8);
	mat(kit, KIND_GLOW);
	kit.cylinder({0.16f, 0.03f, 0.04f}, 0.048f, 0.055f, 0.12f, "d8382a", 8);
}

// Heights follow the models: the rope's ends at 0.95, the top of the flowers at 0.215 + 0.035 =
// 0.25, and the chalk at CHALK.
static constexpr Recipe rows[] = {
	{"washing_line", always_same<washing_line>, {.w = 3, .height = 0.95f, .seen = Seen::until_winter}},
	{"grave_border", always_same<grave_border>, {.height = 0.4f}},
	{"grave_gifts", always_same<grave_gifts>, {.height = 0.25f}},
	{"chalk_games", always_same<chalk_games>, {.w = 3, .d = 3, .height = 0.05f, .flat = true}},
};
constinit const Family PropModels::STREET_LIFE = rows;
