// What children have drawn, built and left lying, and their swing.
#include "base/rng.h"
#include "models/buildings/building_kit.h"
#include "models/outdoors/outdoor_kit.h"
#include "models/plants/plants.h"

#include <cmath>

using namespace BuildingModels;
using namespace PropModels;

// Lies on the ground. Whoever places it sets it a little below, by which the shader knows that snow covers it.
constexpr float CHALK = 0.05f;

// A flat quad 0.04 wide; the y of the two points becomes z in the model. They must differ, as a
// zero vector has no direction to normalise. The side offset is the way turned by a quarter, so
// the corners run counter-clockwise seen from above, whichever way the stroke is drawn.
static void stroke(MeshKit& kit, vec2 from, vec2 to, Colour chalk) {
	const vec2 way = glm::normalize(to - from), aside = 0.02f * vec2(-way.y, way.x);
	const auto at = [](vec2 place) { return vec3(place.x, CHALK, place.y); };
	kit.quad(at(from + aside), at(to + aside), at(to - aside), at(from - aside), chalk);
}

// Straight strokes from corner to corner. The last one runs to a full turn, which is the first
// corner again, and so closes the ring.
static void loop(MeshKit& kit, vec2 middle, float radius, int corners, Colour chalk) {
	for (int i = 0; i < corners; ++i) {
		const auto at = [&](int corner) {
			const float turn = 2 * PI * float(corner) / float(corners);
			return middle + radius * vec2(std::cos(turn), std::sin(turn));
		};
		stroke(kit, at(i), at(i + 1), chalk);
	}
}

static void field(MeshKit& kit, vec2 corner, Colour chalk) {
	constexpr float SIDE = 0.4f;
	// Slightly out of square, yet the four strokes share their end points, so the outline still
	// closes.
	const vec2 across(SIDE, 0.015f), down(-0.012f, SIDE);
	stroke(kit, corner, corner + across, chalk);
	stroke(kit, corner + across, corner + across + down, chalk);
	stroke(kit, corner + across + down, corner + down, chalk);
	stroke(kit, corner + down, corner, chalk);
}

static void chalk_games(MeshKit& kit) {
	const Colour white = "d9d4c8", pink = "dc9aa6", blue = "92b7d0", yellow = "dcc377";
	mat(kit, KIND_PLAIN, LIES_FLAT);
	float row = 1;
	for (const int fields: {1, 2, 1, 2, 1}) {  // to hop through
		// Centres each row on x = -0.75: a single field begins at -0.955, a pair at -1.16 and
		// -0.75. The step is a hair more than a field's side, so neighbours all but share an edge.
		for (int i = 0; i < fields; ++i) field(kit, {-0.75f + (float(i) - 0.5f * float(fields)) * 0.41f, row}, white);
		row -= 0.42f;
	}
	// Five rows have taken the row from 1 to -1.1. The ring's middle is therefore at -0.9 and its
	// edge near -0.69, just short of the last field, which begins at -0.68.
	loop(kit, {-0.75f, row + 0.2f}, 0.21f, 9, pink);
	const vec2 sun(0.55f, -0.55f);
	loop(kit, sun, 0.2f, 10, yellow);
	for (int i = 0; i < 8; ++i) {
		const vec2 way(std::cos(PI * float(i) / 4), std::sin(PI * float(i) / 4));
		stroke(kit, sun + 0.27f * way, sun + 0.4f * way, yellow);
	}
	const vec2 house(0.35f, 0.6f);
	field(kit, house, blue);
	// The eaves reach 0.06 past the walls on both sides, and the peak is over their middle at x =
	// 0.55. Smaller z is up in this drawing.
	stroke(kit, house + vec2(-0.06f, 0), house + vec2(0.2f, -0.26f), pink);
	stroke(kit, house + vec2(0.2f, -0.26f), house + vec2(0.46f, 0), pink);
}

// Come down over the last hedge, its tail still laid out by the wind.
static void kite(MeshKit& kit) {
	constexpr Colour panels[] = {"d8483e", "f0b93c", "3f86b4", "f3ead6"};
	constexpr vec3 heart(0, 0.1f, -0.25f),
		corners[] = {{0, 0.03f, -1}, {0.62f, 0.035f, -0.25f}, {0, 0.03f, 0.8f}, {-0.62f, 0.035f, -0.25f}};
	mat(kit, KIND_CLOTH);
	// A fan around the raised heart makes a shallow tent; the remainder leads the last panel back
	// to the first corner.
	for (int i = 0; i < 4; ++i) tri_facing(kit, heart, corners[i], corners[(i + 1) % 4], panels[i], UP);
	mat(kit, KIND_WOOD);
	for (const vec3 corner: corners)
		kit.rod(corner + vec3(0, 0.01f, 0), heart + vec3(0, 0.01f, 0), 0.018f, 0.018f, "8a6a48", 5);
	// The sine is 0 at t = 0, so the tail begins exactly at the kite's lower corner. Its height
	// stays the same, which keeps the bows' directions level.
	const auto tail = [&](float t) { return corners[2] + vec3(0.42f * std::sin(2.1f * t), 0, t); };
	for (int i = 0; i < 18; ++i) {
		const vec3 at = tail(0.16f * float(i)), next = tail(0.16f * float(i + 1));
		mat(kit, KIND_CLOTH);
		kit.rod(at, next, 0.012f, 0.012f, TWINE, 4);
		// Pieces 2, 5, 8 and so on to 17 carry a bow. Dividing by 3 numbers these from 0 to 5, so
		// the fifth bow has the first panel's colour again.
		if (i % 3 != 2) continue;
		const vec3 way = glm::normalize(next - at), across(way.z, 0, -way.x);
		for (const float side: {-1.f, 1.f}) {
			const vec3 out = at + 0.19f * side * across + vec3(0, 0.02f, 0);
			tri_facing(kit, at, out + 0.09f * way, out - 0.09f * way, panels[(i / 3) % 4], UP);
		}
	}
}

// A keep between four towers, a moat, and what they were made with. The next tide takes it.
static void sandcastle(MeshKit& kit) {
	const Colour sand = "d6b67a", wet = "a98652", red = "c9463a";
	const auto tower = [&](vec3 foot, float radius, float height) {
		kit.cylinder(foot, radius, 0.86f * radius, height, sand, 9);
		const vec3 top = foot + vec3(0, height, 0);
		for (int i = 0; i < 5; ++i)
			kit.box(top + out_at((2 * PI) * float(i) / 5) * 0.68f * radius + vec3(0, 0.014f, 0),
				vec3(0.45f * radius, 0.036f, 0.4f * radius), sand.lightened(0.05f), yawed(-(2 * PI) * float(i) / 5));
	};
	mat(kit, KIND_PLAIN);
	kit.torus({0, -0.012f, 0}, 0.63f, 0.07f, sand.darkened(0.05f), 20, 5);  // thrown out of the moat
	// Wet sand, water and mound are stacked, not cut out. Each disc lies 0.006 above the last so
	// that they don't flicker through one another, and the mound's foot at 0.44 leaves a ring of
	// water out to 0.54.
	kit.disc({0, 0.006f, 0}, 0.6f, wet, 20);
	mat(kit, KIND_GLAZE);
	kit.disc({0, 0.012f, 0}, 0.54f, "8fa489", 20);
	mat(kit, KIND_PLAIN);
	kit.cylinder({0, 0, 0}, 0.44f, 0.38f, 0.07f, sand.darkened(0.08f), 14);
	constexpr float HALF = 0.23f;
	for (int i = 0; i < 4; ++i) {
		const vec3 corner(i % 2 ? HALF : -HALF, 0.06f, i / 2 ? HALF : -HALF);
		tower(corner, 0.085f, 0.15f);
		// Odd numbers give the walls at both ends of x, even ones those at both ends of z. Each is
		// as long as the towers' middles are apart, so its ends vanish inside them.
		const bool along = i % 2;
		kit.box(along ? vec3(i / 2 ? HALF : -HALF, 0.105f, 0) : vec3(0, 0.105f, i / 2 ? HALF : -HALF),
			along ? vec3(0.07f, 0.09f, 2 * HALF) : vec3(2 * HALF, 0.09f, 0.07f), sand.darkened(0.03f));
	}
	tower({0, 0.06f, -0.02f}, 0.12f, 0.21f);
	kit.box({0, 0.085f, HALF + 0.037f}, {0.08f, 0.07f, 0.01f}, "6f5636");  // the gate, and a plank over the moat
	kit.box({0, 0.05f, 0.5f}, {0.1f, 0.018f, 0.36f}, "b39b7c", pitched(0.12f));
	for (int i = 0; i < 5; ++i)  // shells in its wall
		kit.sphere({-0.16f + 0.08f * float(i), 0.115f, HALF + 0.04f}, {0.018f, 0.018f, 0.01f}, "f6ead8", 5, 3);
	// Stands on the keep, whose top is at 0.06 + 0.21 = 0.27. Change the keep's height and the
	// pole and flag must follow.
	kit.rod({0, 0.27f, -0.02f}, {0, 0.435f, -0.02f}, 0.008f, 0.008f, "8a6a48", 4);
	// The same triangle twice with two corners swapped, so that one faces each way and the flag
	// shows from both sides.
	for (const float side: {-1.f, 1.f})
		kit.tri({0, 0.43f, -0.02f}, {side > 0 ? 0.f : 0.13f, side > 0 ? 0.35f : 0.39f, -0.02f},
			{side > 0 ? 0.13f : 0.f, side > 0 ? 0.39f : 0.35f, -0.02f}, red);
	mat(kit, KIND_GLAZE);
	kit.cylinder({0.82f, 0, 0.28f}, 0.085f, 0.115f, 0.17f, "3f7fae", 10);
	kit.torus({0.82f, 0.17f, 0.28f}, 0.112f, 0.014f, "f2eee4", 10, 4);
	mat(kit, KIND_PLAIN);
	kit.disc({0.82f, 0.172f, 0.28f}, 0.1f, sand, 10);
	mat(kit, KIND_WOOD);
	kit.rod({0.66f, 0.02f, 0.56f}, {0.9f, 0.035f, 0.66f}, 0.016f, 0.016f, "c99a5c", 5);
	mat(kit, KIND_GLAZE);
	kit.box({0.6f, 0.02f, 0.535f}, {0.14f, 0.014f, 0.09f}, red, yawed(-0.4f));
}

// Children have piled it up: a wall with a gate, shot, a sledge, and three who keep watch.
static void snow_fort(MeshKit& kit) {
	constexpr Colour white = "f3f6fb", shade = "dfe7f2";
	Rng rng(12);
	mat(kit, KIND_PLAIN);
	for (int row = 0; row < 3; ++row)
		for (int i = 0; i < 17; ++i) {
			// Seventeen steps of 0.275 end 4.4 further round, and the 1.9 left of the full turn is
			// the gate. The odd row is shifted by half a block, so its joints lie over the middles
			// of those below.
			const float turn = 0.9f + 0.275f * (float(i) + 0.5f * float(row % 2));
			if (row == 2 && i % 2) continue;  // battlements
			// Stretches the circle to an oval. Rows rise by 0.135 while blocks are about 0.18
			// high, so they sink into each other and leave no gaps.
			const vec3 at = out_at(turn) * 1.3f * vec3(1.15f, 0, 0.85f) + vec3(0, 0.075f + 0.135f * float(row), 0);
			kit.blob(at, {0.21f, 0.092f, 0.14f}, row % 2 ? shade : white, 0.1f, 8, 5);
		}
	for (int i = 0; i < 10; ++i) {
		// Six at the bottom, three on them, one on top. A step of 1.05 is about a sixth of a turn,
		// which spreads the lowest six all around.
		const int layer = i < 6 ? 0 : i < 9 ? 1 : 2;
		const vec3 at =
			(layer == 2 ? 0.f : 0.13f - 0.05f * float(layer)) * out_at(1.05f * float(i) + 0.5f * float(layer));
		kit.sphere(vec3(0.2f, 0.06f + 0.09f * float(layer), -0.25f) + at, vec3(0.068f), white, 7, 5);
	}
	for (int who = 0; who < 3; ++who) {
		const vec3 foot(-1.95f + 0.34f * float(who), 0, 0.72f + 0.14f * float(who % 2));
		// Sizes 1, 0.84 and 0.68. Offsets from the foot are scaled as well as the parts, or the
		// smaller ones would come apart.
		const float size = 1 - 0.16f * float(who);
		mat(kit, KIND_PLAIN);
		kit.sphere(foot + vec3(0, 0.1f * size, 0), vec3(0.15f, 0.13f, 0.15f) * size, white, 10, 6);
		kit.sphere(foot + vec3(0, 0.27f * size, 0), vec3(0.1f) * size, white, 9, 6);
		for (const float side: {-1.f, 1.f})
			kit.sphere(foot + vec3(0.035f * side, 0.3f, 0.088f) * size, vec3(0.016f) * size, "2a2622", 5, 3);
		kit.rod(foot + vec3(0, 0.27f, 0.09f) * size, foot + vec3(0, 0.26f, 0.19f) * size, 0.02f * size, 0.005f,
			"e8842c", 5);
		mat(kit, KIND_CLOTH);
		constexpr Colour scarfs[] = {"c8403a", "3a7f8a", "e2a83c"};
		kit.torus(foot + vec3(0, 0.2f, 0) * size, 0.085f * size, 0.026f * size, scarfs[who], 10, 4);
		// The cap has the colour of the next one's scarf, so nobody wears one colour twice.
		kit.sphere(foot + vec3(0, 0.36f, 0) * size, vec3(0.085f, 0.05f, 0.085f) * size, scarfs[(who + 1) % 3], 8, 4);
	}
	mat(kit, KIND_WOOD);
	for (const float side: {-1.f, 1.f}) {
		const vec3 aside(0, 0, 0.15f * side);
		kit.rod(vec3(1.45f, 0.03f, 0.95f) + aside, vec3(2.25f, 0.03f, 0.95f) + aside, 0.022f, 0.022f, "8a4a34", 6);
		kit.rod(vec3(2.25f, 0.03f, 0.95f) + aside, vec3(2.42f, 0.16f, 0.95f) + aside, 0.022f, 0.02f, "8a4a34", 6);
		for (const float x: {1.6f, 2.1f})
			kit.rod(vec3(x, 0.03f, 0.95f) + aside, vec3(x, 0.15f, 0.95f) + aside, 0.018f, 0.018f, "8a4a34", 5);
	}
	for (const float x: {1.6f, 2.1f}) kit.rod({x, 0.14f, 0.79f}, {x, 0.14f, 1.11f}, 0.018f, 0.018f, "8a4a34", 5);
	// Slats 0.075 wide at steps of 0.093 leave gaps of 0.018.
	for (int i = 0; i < 4; ++i) kit.box({1.85f, 0.155f, 0.81f + 0.093f * float(i)}, {0.85f, 0.028f, 0.075f}, "c8403a");
	mat(kit, KIND_CLOTH);
	kit.rod({2.42f, 0.15f, 0.95f}, {2.72f, 0.02f, 1.2f}, 0.012f, 0.012f, TWINE, 4);
}

// Round shields and wooden swords, put down where the last ones ran out of breath.
static void practice_arms(MeshKit& kit) {
	constexpr Colour painted[] = {"3f6fa0", "c8402f", "e2a83c"};
	for (int i = 0; i < 3; ++i) {
		// Tilted by 0.12, a shield's rim drops some 0.037 below its middle, so at 0.06 it still
		// clears the ground.
		const vec3 at(-0.75f + 0.72f * float(i), 0.06f, 0.12f * float(i % 2));
		mat(kit, KIND_WOOD);
		kit.cylinder(at, 0.31f, 0.3f, 0.035f, painted[i], 16, true, pitched(0.12f));
		kit.box(at + vec3(0, 0.04f, 0), {0.56f, 0.012f, 0.09f}, "f3ead6", yawed(0.7f * float(i)) * pitched(0.12f));
		mat(kit, KIND_METAL);
		kit.torus(at + vec3(0, 0.035f, 0), 0.3f, 0.025f, "8b949a", 16, 4, pitched(0.12f));
		kit.sphere(at + vec3(0, 0.05f, 0), {0.08f, 0.05f, 0.08f}, "a9b1b6", 8, 4);
	}
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 3; ++i) {
		const vec3 grip(-0.7f + 0.6f * float(i), 0.04f, 0.62f), way = out_at(1.2f + 0.3f * float(i));
		kit.rod(grip, grip + 0.75f * way, 0.035f, 0.02f, "cfa66e", 5);
		// The guard crosses the blade 0.17 from the grip's end, at a right angle to it in the
		// plane of the ground.
		const vec3 guard = grip + 0.17f * way, across(way.z, 0, -way.x);
		kit.rod(guard - 0.12f * across, guard + 0.12f * across, 0.026f, 0.026f, "8a6a48", 5);
	}
}

// Moves the seat along z only and doesn't lift it, so the chains stretch a little: at 0.22 from
// 1.66 to about 1.675. That goes unseen only while the push is small. The chains begin inside the
// beam and end inside the seat.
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
		// At height 0.6 the sloping legs are still 2 * 0.62 * (1 - 0.6 / 2.2), about 0.9, apart,
		// which is the length of this brace. Move it up and it must become shorter.
		kit.box({x, 0.6f, 0}, {0.05f, 0.05f, 0.9f}, red.darkened(0.1f));
	}
	kit.rod({-1.42f, 2.2f, 0}, {1.42f, 2.2f, 0}, 0.055f, 0.055f, red, 6);
	swing(kit, -0.55f, 0);
	swing(kit, 0.55f, 0.22f);
}

// The wrapped functions take nothing but the kit, so their shape can't depend on parameters.
// Heights follow the shapes: the castle's pole ends at 0.435, hence 0.44.
static constexpr PropModels::Recipe props[] = {
	{"chalk_games", always_same<chalk_games>, {.w = 3, .d = 3, .height = 0.05f, .flat = true}},
	{"kite", always_same<kite>, {.w = 2, .d = 7, .height = 0.12f, .seen = Seen::on_fair_days}},
	{"sandcastle", always_same<sandcastle>,
		{.w = 2, .d = 2, .height = 0.44f, .bulk = Bulk::small, .seen = Seen::until_winter}},
	{"snow_fort", always_same<snow_fort>,
		{.w = 5, .d = 3, .height = 0.45f, .bulk = Bulk::large, .seen = Seen::in_winter}},
	{"practice_arms", always_same<practice_arms>, {.w = 2, .d = 2, .height = 0.17f, .bulk = Bulk::large}},
};
// With constinit the compiler refuses a table that would need code at start-up, so other globals
// can't meet it half built.
constinit const PropModels::Family PropModels::PLAYTHINGS = props;

static constexpr BuildingModels::Recipe fixtures[] = {
	{"swing_set", swing_set},
};
constinit const BuildingModels::Family BuildingModels::SWINGS = fixtures;
