// Where people sit down outdoors: a picnic, logs and stumps, the place of an angler.
#include "models/outdoors/outdoor_kit.h"

#include <cmath>

using namespace PropModels;

// A checked cloth that lies softly on the grass.
static void cloth(MeshKit& kit, vec2 half, Colour light, Colour dark) {
	// Both counts are odd, so the four corner squares all come out light and the pattern looks the
	// same from either end.
	constexpr int ACROSS = 11, DOWN = 9;
	const auto at = [&](int i, int k) {
		// x and z run from -1 to 1. The ninth power of edge keeps the drop to the rim: at 0.5 it
		// is 0.002, at 1 it is 1, so the cloth lowers by its 0.03 only in the outermost squares
		// and meets the grass there.
		const float x = 2 * float(i) / ACROSS - 1, z = 2 * float(k) / DOWN - 1,
					edge = std::max(std::abs(x), std::abs(z));
		return vec3(half.x * x + 0.03f * std::sin(5 * z),
			0.035f + 0.012f * std::sin(7 * x + 4 * z) - 0.03f * std::pow(edge, 9.f),
			half.y * z + 0.03f * std::sin(4 * x + 1));
	};
	mat(kit, KIND_CLOTH);
	for (int i = 0; i < ACROSS; ++i)
		for (int k = 0; k < DOWN; ++k) {
			// Dyed stripes cross as in woven cloth: 0 is light, 1 is where one stripe passes and
			// gets the half tone, 2 is where two cross and gets the full dark.
			const int dyed = i % 2 + k % 2;
			// The corners run counter-clockwise seen from above, so the front of the cloth faces
			// up.
			kit.quad(at(i, k + 1), at(i + 1, k + 1), at(i + 1, k), at(i, k),
				dyed == 2 ? dark
				: dyed    ? light.mixed(dark, 0.45f)
						  : light);
		}
}

static void hamper(MeshKit& kit, vec3 foot) {
	const Colour wicker = "b98a52";
	mat(kit, KIND_WOOD);
	// Stretches the round basket to an oval. It holds until pop(), so the parts after that add
	// `foot` themselves and keep their own proportions.
	kit.push(glm::translate(mat4(1), foot) * glm::scale(mat4(1), vec3(1.3f, 1, 1)));
	// Each band ends wider than the next one begins, 0.185 against 0.178 for the lowest two, and
	// that small ledge reads as weaving.
	for (int i = 0; i < 4; ++i)
		kit.cylinder({0, 0.05f * float(i), 0}, 0.17f + 0.008f * float(i), 0.185f + 0.008f * float(i), 0.05f,
			wicker.darkened(i % 2 ? 0.1f : 0), 12);
	kit.torus({0, 0.2f, 0}, 0.205f, 0.022f, wicker.lightened(0.1f), 14, 4);
	// A whole ring set upright around the height of the rim. Its lower half disappears inside the
	// basket and the upper half is the handle.
	kit.torus({0, 0.2f, 0}, 0.2f, 0.017f, wicker.lightened(0.04f), 14, 4, pitched(PI / 2));
	kit.pop();
	mat(kit, KIND_CLOTH);
	kit.blob(foot + vec3(0.03f, 0.2f, 0.03f), {0.19f, 0.05f, 0.13f}, "f1ebdd", 0.2f, 8, 4);
	mat(kit, KIND_PLAIN);
	kit.rod(foot + vec3(-0.17f, 0.2f, -0.05f), foot + vec3(0.2f, 0.29f, -0.08f), 0.045f, 0.04f, "d39a52", 7);
}

// Somebody has gone for a walk, and will be back for the pie.
static void picnic(MeshKit& kit) {
	cloth(kit, {1.25f, 0.95f}, "f6ecd8", "c8483e");
	hamper(kit, {-0.62f, 0.02f, -0.42f});
	mat(kit, KIND_CLOTH);
	for (const vec3 at: {vec3(0.85f, 0.08f, -0.48f), vec3(-0.82f, 0.08f, 0.45f)})
		kit.sphere(at, {0.27f, 0.075f, 0.23f}, at.x > 0 ? "4f8a86" : "e2a83c", 12, 5);
	mat(kit, KIND_GLAZE);
	kit.cylinder({0.1f, 0.03f, 0}, 0.17f, 0.21f, 0.045f, "f4f0e4", 14);
	kit.sphere({0.62f, 0.11f, 0.28f}, {0.11f, 0.1f, 0.11f}, "5b8fb4", 10, 6);
	kit.sphere({0.62f, 0.215f, 0.28f}, {0.03f, 0.025f, 0.03f}, "f4f0e4", 6, 3);
	kit.rod({0.7f, 0.12f, 0.28f}, {0.8f, 0.2f, 0.3f}, 0.028f, 0.015f, "5b8fb4", 6);
	for (const vec3 at: {vec3(0.42f, 0.03f, 0.5f), vec3(0.72f, 0.03f, 0.58f), vec3(-0.25f, 0.03f, 0.5f)}) {
		kit.cylinder(at, 0.095f, 0.115f, 0.012f, "f4f0e4", 10);
		kit.cylinder(at + vec3(0, 0.01f, 0), 0.04f, 0.055f, 0.06f, "f4f0e4", 8);
	}
	// Number 0 lies 0.05 higher in the middle; the other three stand 0.06 out and 2.1 apart, a
	// third of a turn, and carry it.
	for (int i = 0; i < 4; ++i)
		kit.sphere(
			vec3(-0.25f, 0.062f, -0.05f) + 0.06f * float(i > 0) * out_at(2.1f * float(i)) + vec3(0, i ? 0 : 0.05f, 0),
			vec3(0.05f), i % 2 ? "c43a2e" : "d9a33a", 7, 5);
	mat(kit, KIND_PLAIN);
	kit.cylinder({0.1f, 0.06f, 0}, 0.16f, 0.175f, 0.06f, "d9994a", 14);
	for (int i = 0; i < 5; ++i)
		for (const float turn: {0.f, PI / 2}) {
			const vec3 across = out_at(turn), along = out_at(turn + PI / 2);
			const vec3 middle = vec3(0.1f, 0.125f, 0) + 0.06f * float(i - 2) * across;
			// Shortens the outer strips to the round of the pie: the middle one reaches 0.15, the
			// outermost, 0.12 off centre, only 0.095, so its ends also lie about 0.15 from the
			// middle, inside the crust of 0.175.
			const float reach = 0.15f * std::sqrt(1 - 0.15f * float((i - 2) * (i - 2)));
			kit.rod(middle - reach * along, middle + reach * along, 0.011f, 0.011f, "efbe72", 4);
		}
	for (const float side: {-1.f, 1.f})  // a book, left open
		kit.box({-0.55f + 0.085f * side, 0.058f, 0.2f}, {0.17f, 0.03f, 0.24f}, "f7f1e2", rolled(-0.12f * side));
	kit.cylinder({-0.1f, 0.02f, 0.72f}, 0.2f, 0.2f, 0.025f, "e6c06a", 14);  // a hat
	kit.sphere({-0.1f, 0.05f, 0.72f}, {0.11f, 0.09f, 0.11f}, "e6c06a", 10, 5);
	kit.torus({-0.1f, 0.06f, 0.72f}, 0.108f, 0.016f, "a84a62", 12, 4);
}

static void blanket(MeshKit& kit, float x, float y, Colour colour) {
	mat(kit, KIND_CLOTH);
	kit.box({x, y, 0.01f}, {0.44f, 0.03f, 0.36f}, colour, yawed(0.05f));
	// The stripes are boxes too. They stand 0.005 above the blanket and 0.002 beyond its ends, so
	// that no two faces share a plane and flicker.
	for (const float side: {-0.13f, 0.13f})
		kit.box({x + side, y + 0.012f, 0.01f}, {0.05f, 0.016f, 0.364f}, "f3ead6", yawed(0.05f));
}

// Half a trunk on two short ones, its flat side up.
static void log_seat(MeshKit& kit, const ModelParams&, Rng& rng) {
	mat(kit, KIND_WOOD);
	for (const float x: {-0.5f, 0.5f})
		log_piece(kit, {x, 0.07f, -0.19f}, {x, 0.07f, 0.19f}, 0.08f, BARK.darkened(0.12f), 7);
	log_piece(kit, {-0.82f, 0.18f, 0}, {0.82f, 0.18f, 0.01f}, 0.17f, BARK, 10);
	kit.box({0, 0.325f, 0}, {1.6f, 0.04f, 0.3f}, FRESH.darkened(0.04f));
	// The only chance in this seat. At 0.4 the blanket, 0.22 to each side, ends at 0.62 and still
	// lies on the board, which ends at 0.8.
	blanket(kit, draw(rng, -0.4, 0.4), 0.35f, "b8483e");
}

// Felled when it was three hundred years old, and too broad for any saw to finish: now it is the table.
static void stump_table(MeshKit& kit) {
	constexpr float HIGH = 0.33f, WIDE = 0.95f;
	mat(kit, KIND_WOOD);
	// Pairs of radius and height from the ground up. It begins below the ground so that no gap
	// shows on uneven land, and ends at radius 0, which closes the top just under the first ring.
	constexpr vec2 bark[] = {{1.24f, -0.02f}, {1.08f, 0.07f}, {0.99f, 0.2f}, {WIDE, HIGH - 0.01f}, {0, HIGH - 0.01f}};
	lathe(kit, vec3(0), bark, BARK.darkened(0.08f), 18);
	// Seven times 0.9 is about one full turn; the sine only shifts the roots a little so that they
	// don't look evenly spaced.
	for (int i = 0; i < 7; ++i) {
		const vec3 out = out_at(0.9f * float(i) + 0.2f * std::sin(5 * float(i)));
		kit.rod(0.78f * out + vec3(0, 0.12f, 0), (1.28f + 0.1f * float(i % 3)) * out + vec3(0, 0.02f, 0), 0.2f, 0.1f,
			BARK.darkened(0.04f * float(i % 3)), 7);
	}
	// Discs that shrink from 0.93 to 0.125, each 0.0022 above the last so that they don't flicker
	// through one another, and each a bit further off centre, as real rings are.
	for (int ring = 0; ring < 8; ++ring)  // it has seen more than that
		kit.disc({0.012f * float(ring), HIGH + 0.0022f * float(ring), 0.01f * float(ring)},
			0.93f - 0.115f * float(ring), ring % 2 ? FRESH.darkened(0.16f) : FRESH.lightened(0.04f), 20);
	// Above the topmost ring, which lies at HIGH + 0.0154. The underside of the runner is at HIGH
	// + 0.016, so more rings or a larger step between them would push wood through the cloth.
	const float top = HIGH + 0.02f;
	mat(kit, KIND_CLOTH);  // a runner across it
	kit.box({0, top, 0}, {1.5f, 0.008f, 0.42f}, "c8483e", yawed(0.35f));
	kit.box({0, top + 0.004f, 0}, {1.5f, 0.008f, 0.2f}, "f6ecd8", yawed(0.35f));
	mat(kit, KIND_GLAZE);
	for (int i = 0; i < 5; ++i) {
		const vec3 at = 0.66f * out_at(2 * PI * float(i) / 5 + 0.2f) + vec3(0, top, 0);
		kit.cylinder(at, 0.12f, 0.15f, 0.014f, i % 2 ? "5b8fb4" : "f4f0e4", 14);
		// The cup stands to the same side of each plate and doesn't turn with the place. At worst
		// it reaches 0.66 + 0.177 + 0.046 = 0.88 from the middle, still on the wood.
		kit.cylinder(at + vec3(0.17f, 0, 0.05f), 0.042f, 0.046f, 0.085f, i % 2 ? "f4f0e4" : "5b8fb4", 7);
	}
	kit.cylinder({0, top, 0}, 0.17f, 0.24f, 0.05f, "4f8a86", 12);
	for (int i = 0; i < 6; ++i)
		kit.sphere(vec3(0, top + 0.035f, 0) + 0.11f * out_at(1.05f * float(i)), vec3(0.06f, 0.05f, 0.06f),
			i % 2 ? "c43a2e" : "e2a83c", 7, 5);
}

// A piece of the same oak, with a cushion.
static void stump_seat(MeshKit& kit, const ModelParams&, Rng& rng) {
	constexpr Colour cushions[] = {"c8483e", "e2a83c", "4f8a86"};
	constexpr vec2 bark[] = {{0.34f, -0.02f}, {0.28f, 0.07f}, {0.27f, 0.24f}, {0, 0.24f}};
	mat(kit, KIND_WOOD);
	lathe(kit, vec3(0), bark, BARK, 11);
	kit.disc({0, 0.243f, 0}, 0.25f, FRESH, 11);
	mat(kit, KIND_CLOTH);
	// Cutting off the fraction of a number up to 2.99 gives 0, 1 or 2, never an index past the
	// three cushions. The lower part of the sphere is sunk in the stump, which leaves a domed
	// cushion.
	kit.sphere({0, 0.255f, 0}, {0.23f, 0.05f, 0.23f}, cushions[int(draw(rng, 0, 2.99))], 11, 4);
}

// Half a trunk to sit on, a rod on its fork, and a bucket that is not yet empty. The water is toward +z.
static void anglers_seat(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	for (const float x: {-0.5f, 0.5f}) log_piece(kit, {x, 0.08f, -0.2f}, {x, 0.08f, 0.2f}, 0.1f, BARK, 8);
	log_piece(kit, {-0.8f, 0.235f, 0}, {0.8f, 0.235f, 0.02f}, 0.12f, BARK.lightened(0.04f), 10);
	kit.box({0, 0.33f, 0.01f}, {1.56f, 0.03f, 0.24f}, FRESH.darkened(0.08f));
	kit.rod({-0.62f, 0, 0.75f}, {-0.62f, 0.28f, 0.75f}, 0.024f, 0.02f, BARK, 5);
	// The stick and the reel are placed by this line: at z 0.75 the rod passes the stick about
	// 0.22 high, at z 0.37 it is at x -0.71 and 0.09 high, where the reel sits. Move one and the
	// others must follow.
	kit.rod({-0.74f, 0.03f, 0.2f}, {-0.54f, 0.42f, 1.35f}, 0.022f, 0.01f, "c99a5c", 6);
	mat(kit, KIND_METAL);
	kit.sphere({-0.71f, 0.1f, 0.37f}, {0.05f, 0.055f, 0.055f}, "9aa2a8", 8, 5);
	bucket(kit, {0.55f, 0, 0.52f}, 0.14f, "6f98a8", "5f93a8");
	mat(kit, KIND_GLAZE);
	kit.sphere({0.52f, 0.215f, 0.5f}, {0.085f, 0.03f, 0.035f}, "d98a4a", 8, 4, yawed(0.6f));
	// The tail: the roll is applied first and lays the cone along +x, then the yaw turns it like
	// the body, so that its point runs into the fish.
	kit.cone({0.45f, 0.215f, 0.55f}, 0.045f, 0.07f, "c8763a", 4, yawed(0.6f) * rolled(-PI / 2));
	mat(kit, KIND_CLOTH);
	kit.box({0.12f, 0.36f, 0}, {0.42f, 0.03f, 0.26f}, "b8483e", yawed(0.06f));  // a folded blanket
	kit.box({0.12f, 0.385f, 0}, {0.4f, 0.025f, 0.08f}, "f0e4c8", yawed(0.06f));
	mat(kit, KIND_WOOD);
	kit.torus({1.15f, 0.03f, 0.3f}, 0.2f, 0.02f, "b98a55", 14, 5);  // a landing net
	kit.rod({1.15f, 0.03f, 0.1f}, {1.05f, 0.03f, -0.45f}, 0.024f, 0.02f, "b98a55", 6);
	mat(kit, KIND_CLOTH);
	for (int i = -2; i <= 2; ++i) {
		// Half the length of a cord at that distance from the middle. 0.036 is about 0.19 squared,
		// so the ends vanish in the hoop of 0.2. The outermost cord, at 0.15, reaches 0.116; one
		// more on each side, at 0.225, would take the root of a negative number.
		const float off = 0.075f * float(i), reach = std::sqrt(0.036f - off * off);
		kit.rod({1.15f + off, 0.02f, 0.3f - reach}, {1.15f + off, 0.02f, 0.3f + reach}, 0.009f, 0.009f, TWINE, 4);
		kit.rod({1.15f - reach, 0.02f, 0.3f + off}, {1.15f + reach, 0.02f, 0.3f + off}, 0.009f, 0.009f, TWINE, 4);
	}
}

// A builder that takes only the kit goes through always_same; those with a choice to make take the
// parameters and the Rng directly.
static constexpr Recipe rows[] = {
	{"picnic", always_same<picnic>, {.w = 3, .d = 2, .height = 0.42f, .bulk = Bulk::large, .seen = Seen::on_fair_days}},
	{"log_seat", log_seat, {.w = 2, .height = 0.37f, .foot_shade = true, .bulk = Bulk::large, .snow = {0.1f, 0.2f}}},
	{"stump_table", always_same<stump_table>,
		{.w = 3, .d = 3, .height = 0.45f, .foot_shade = true, .bulk = Bulk::large, .snow = {0.13f, 0.2f}}},
	{"stump_seat", stump_seat, {.height = 0.31f, .foot_shade = true, .bulk = Bulk::small, .snow = {0.1f, 0.2f}}},
	{"anglers_seat", always_same<anglers_seat>, {.w = 3, .d = 3, .height = 0.43f, .bulk = Bulk::large}},
};
// constinit makes the compiler refuse a table that would have to be filled at startup, so it is
// ready before any other static object asks for it.
constinit const Family PropModels::OUTDOOR_SEATS = rows;
