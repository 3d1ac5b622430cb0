// Boats: at anchor, drawn up for the winter, on trestles. The smaller one on the beach is in waterside.cpp.
#include "models/outdoors/boats.h"

#include "models/outdoors/outdoor_kit.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

namespace {
constexpr Colour BLUE = "4f86b8", WHITE = "efe9dc", INSIDE = "b58d5e", RAIL = "9a6c44", OAR = "c49c6b", ROPE = "d8c49a";

// Of the hull, from stern to bow: the rail, the bilge and the keel.
struct Station {
	float x, rail, rail_half, bilge, bilge_half, keel;
};
constexpr Station HULL[] = {{-1.3f, 0.56f, 0.42f, 0.2f, 0.33f, 0.08f}, {-0.6f, 0.5f, 0.57f, 0.15f, 0.45f, 0.02f},
	{0.2f, 0.5f, 0.6f, 0.15f, 0.46f, 0.02f}, {0.9f, 0.56f, 0.42f, 0.22f, 0.3f, 0.1f},
	{1.42f, 0.76f, 0.02f, 0.42f, 0.02f, 0.3f}};
constexpr int LONG = 16, STRAKES = 5;

// Through all stations without a bend. `way`: 0 at the stern, 1 at the bow.
Station between(float way) {
	constexpr int LAST = int(std::size(HULL)) - 1;
	const float place = way * LAST;
	const int i = std::min(int(place), LAST - 1);
	const float t = place - float(i);
	const auto bent = [&](float Station::*part) {
		const auto of = [&](int k) {
			if (k < 0) return 2 * HULL[0].*part - HULL[1].*part;
			return k > LAST ? 2 * HULL[LAST].*part - HULL[LAST - 1].*part : HULL[k].*part;
		};
		const float a = of(i - 1), b = of(i), c = of(i + 1), d = of(i + 2);
		return b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
	};
	return {bent(&Station::x), bent(&Station::rail), bent(&Station::rail_half), bent(&Station::bilge),
		bent(&Station::bilge_half), bent(&Station::keel)};
}

// From the rail (down 0) to the keel (1), that far within the boards.
vec3 skin(float way, float down, float side, float within = 0) {
	const Station here = between(way);
	const vec2 rail(here.rail_half, here.rail), keel(0, here.keel), bilge(here.bilge_half, here.bilge);
	const vec2 bow = 2.f * bilge - 0.5f * (rail + keel);
	const vec2 at = glm::mix(glm::mix(rail, bow, down), glm::mix(bow, keel, down), down);
	return {here.x, at.y + within * down, side * std::max(at.x - within, 0.f)};
}

// Each board lies over the one below it.
void draw_hull(MeshKit& kit, float side) {
	constexpr float LAPS = 0.016f, THICK = 0.035f;
	const auto piece = [&](float way, float down, float next, float top, float low, Colour colour, bool out) {
		const float on = way + 1.f / LONG;
		const vec3 a = skin(way, down, side, top), b = skin(on, down, side, top), c = skin(on, next, side, low),
				   d = skin(way, next, side, low);
		const bool turned = (side > 0) == out;
		if (turned) kit.quad(d, c, b, a, colour);
		else kit.quad(a, b, c, d, colour);
	};
	for (int i = 0; i < LONG; ++i)
		for (int k = 0; k < STRAKES; ++k) {
			const float way = float(i) / LONG, down = float(k) / STRAKES, next = float(k + 1) / STRAKES;
			const Colour paint = k < 3 ? BLUE.darkened(0.05f * float(k % 2)) : WHITE;
			kit.kind = KIND_GLAZE;
			piece(way, down, next, 0, -LAPS, paint, true);
			piece(way, next, next + 0.001f, -LAPS, 0, paint.darkened(0.35f), true);
			kit.kind = KIND_WOOD;
			piece(way, down, next, THICK, THICK, INSIDE.darkened(0.06f * float(k % 2) + 0.02f * float(k)), false);
		}
	for (int i = 1; i < 8; ++i)  // ribs
		for (int k = 0; k < 4; ++k)
			kit.rod(skin(float(i) / 8, 0.06f + 0.22f * float(k), side, 0.04f),
				skin(float(i) / 8, 0.28f + 0.22f * float(k), side, 0.04f), 0.017f, 0.017f, RAIL.lightened(0.1f), 5);
	kit.kind = KIND_GLAZE;
	for (int i = 0; i < LONG; ++i)
		kit.rod(skin(float(i) / LONG, 0, side) + vec3(0, 0.015f, 0),
			skin(float(i + 1) / LONG, 0, side) + vec3(0, 0.015f, 0), 0.038f, 0.038f, RAIL, 7);
}

void draw_stern(MeshKit& kit) {
	for (const float out: {1.f, 0.f})
		for (int k = 0; k < STRAKES; ++k) {
			const float x = out > 0 ? 0.f : 0.03f, down = float(k) / STRAKES, next = float(k + 1) / STRAKES;
			const vec3 in(x, 0, 0), a = skin(0, down, -1) + in, b = skin(0, down, 1) + in, c = skin(0, next, 1) + in,
									d = skin(0, next, -1) + in;
			kit.kind = out > 0 ? KIND_GLAZE : KIND_WOOD;
			if (out > 0) kit.quad(a, d, c, b, k < 3 ? BLUE : WHITE);
			else kit.quad(b, c, d, a, INSIDE);
		}
	kit.kind = KIND_WOOD;
	kit.rod(skin(0, 0, -1) + vec3(0, 0.02f, 0), skin(0, 0, 1) + vec3(0, 0.02f, 0), 0.042f, 0.042f, RAIL, 7);
}

void draw_oar(MeshKit& kit, vec3 grip, vec3 blade) {
	const vec3 way = glm::normalize(blade - grip);
	kit.kind = KIND_WOOD;
	kit.rod(grip, grip + 0.16f * way, 0.02f, 0.024f, RAIL, 8);
	kit.rod(grip + 0.16f * way, blade, 0.03f, 0.024f, OAR, 8);
	const mat3 along = PropModels::basis_up(way);
	kit.box(blade + 0.17f * way, {0.14f, 0.4f, 0.022f}, OAR.lightened(0.12f), along);
	kit.box(blade + 0.34f * way, {0.142f, 0.07f, 0.024f}, "c9463a", along);
}
}

void PropModels::rowing_boat(MeshKit& kit) {
	for (const float side: {-1.f, 1.f}) draw_hull(kit, side);
	draw_stern(kit);
	kit.kind = KIND_WOOD;
	kit.rod(skin(1, 0, 1) + vec3(0.01f, 0.05f, 0), skin(1, 1, 1) + vec3(-0.03f, 0, 0), 0.034f, 0.03f, RAIL, 8);
	for (int i = -2; i <= 2; ++i)
		kit.box({-0.2f, 0.15f, 0.115f * float(i)}, {1.7f, 0.025f, 0.1f}, INSIDE.darkened(0.12f + 0.05f * float(i & 1)));
	constexpr struct { float x, wide; } SEATS[] = {{-1, 0.9f}, {-0.25f, 1.12f}, {0.55f, 0.98f}};
	for (const auto& [x, wide]: SEATS)
		for (const float half: {-0.075f, 0.075f}) kit.box({x + half, 0.37f, 0}, {0.14f, 0.045f, wide}, OAR);
	draw_oar(kit, {-1.05f, 0.43f, -0.12f}, {0.88f, 0.66f, -0.3f});
	draw_oar(kit, {-0.95f, 0.43f, 0.1f}, {0.95f, 0.64f, 0.26f});
	kit.push_at({-0.62f, 0.39f, 0.26f}, 0.6f, 0.62f);
	BuildingModels::bucket(kit, {});
	kit.pop();
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < 3; ++i)
		kit.torus({0.95f, 0.34f + 0.03f * float(i), 0}, 0.13f - 0.01f * float(i), 0.022f, ROPE, 14, 5);
}

using namespace PropModels;

// At anchor: its rope goes down over the bow.
static void moored_boat(MeshKit& kit) {
	kit.push_at({0, -0.1f, 0});
	rowing_boat(kit);
	kit.pop();
	mat(kit, KIND_CLOTH);
	kit.rod({1.38f, 0.5f, 0}, {2.24f, -0.09f, 0.12f}, 0.02f, 0.02f, "d8c49a", 4);
}

// Keel up on two trunks, freshly painted. It lies along x.
static void upturned_boat(MeshKit& kit) {
	constexpr int ALONG = 14, ROUND = 10;
	constexpr float HALF = 1.62f, HIGH = 0.33f;
	const auto at = [](int i, int k) {
		const float way = 2 * float(i) / ALONG - 1, turn = PI * float(k) / ROUND;
		const float wide = 0.66f * std::pow(std::max(1 - std::pow(std::abs(way), 2.4f), 0.f), 0.62f);
		const float side = std::cos(turn);
		const float high =
			HIGH * (1 - 0.12f * way * way) * std::pow(std::max(std::sin(turn), 0.f), 0.62f) - 0.05f * way * way;
		return vec3(HALF * way, 0.075f + high, wide * side);
	};
	mat(kit, KIND_WOOD);
	for (const float x: {-0.75f, 0.75f}) log_piece(kit, {x, 0.05f, -0.72f}, {x, 0.05f, 0.72f}, 0.075f, BARK, 8);
	for (int k = 0; k < ROUND; ++k) {
		const int plank = std::min(k, ROUND - 1 - k);
		const Colour paint = plank == 1 ? Colour("f3ead6") : Colour("c94a38");
		for (int i = 0; i < ALONG; ++i)
			kit.quad(at(i, k), at(i + 1, k), at(i + 1, k + 1), at(i, k + 1),
				paint.darkened(plank > 1 ? 0.07f * float(plank % 2) : 0));
	}
	for (int i = 1; i + 1 < ALONG; ++i)  // the keel
		kit.rod(at(i, ROUND / 2), at(i + 1, ROUND / 2), 0.032f, 0.032f, "f3ead6", 5);
	for (const float side: {-1.f, 1.f}) {  // its oars lean on it
		const vec3 blade(1.15f + 0.2f * side, 0.03f, 0.95f);
		kit.rod({-0.5f + 0.2f * side, 0.035f, 0.82f + 0.06f * side}, blade, 0.026f, 0.024f, "d0b084", 6);
		kit.box(blade + vec3(0.2f, 0.005f, 0.015f), {0.42f, 0.024f, 0.15f}, "f3ead6", yawed(-0.06f));
	}
}

// Beside a boat that leaks: planks cut to size, tar, paint, and the oars out of the way.
static void boat_yard(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 4; ++i)
		kit.box({-0.1f + 0.06f * float(i % 2), 0.025f + 0.038f * float(i / 2),
					-0.62f + 0.2f * float(i % 2) + 0.07f * float(i / 2)},
			{1.7f - 0.22f * float(i), 0.036f, 0.17f}, FRESH.darkened(0.05f * float(i)), yawed(0.05f * float(i)));
	for (const float x: {-0.42f, 0.42f})  // a trestle, with a rib clamped to it
		for (const float side: {-1.f, 1.f})
			kit.rod({x, 0, 0.1f + 0.17f * side}, {x, 0.3f, 0.1f + 0.03f * side}, 0.03f, 0.026f, "a98258", 6);
	kit.box({0, 0.3f, 0.1f}, {1.2f, 0.06f, 0.11f}, "b08a5e");
	for (int i = 0; i < 5; ++i) {
		const float a = 0.32f * float(i) - 0.64f, b = a + 0.32f;
		kit.rod({0.65f * std::sin(a), 0.34f, 0.62f - 0.55f * std::cos(a)},
			{0.65f * std::sin(b), 0.34f, 0.62f - 0.55f * std::cos(b)}, 0.03f, 0.03f, "c99a62", 6);
	}
	for (const float side: {-1.f, 1.f}) {  // oars
		const vec3 from(-1.1f, 0.035f + 0.02f * side, 0.78f + 0.14f * side),
			to(0.55f, 0.04f + 0.02f * side, 0.78f - 0.14f * side);
		kit.rod(from, to, 0.028f, 0.026f, "d0b084", 6);
		kit.box(to + vec3(0.2f, 0, -0.03f * side), {0.46f, 0.025f, 0.15f}, side > 0 ? "3f7fae" : "e8e2d2",
			yawed(0.16f * side));
	}
	for (int i = 0; i < 16; ++i) {  // shavings
		const vec3 at =
			vec3(0, 0.014f, 0.2f) + 0.17f * std::sqrt(float(i)) * out_at(GOLDEN * float(i)) * vec3(1.3f, 0, 0.7f);
		kit.torus(at, 0.026f, 0.011f, "ecd3a2", 6, 3, pitched(0.4f * float(i % 3)));
	}
	bucket(kit, {1.05f, 0, -0.35f}, 0.12f, "3a3634", "1c1816");
	bucket(kit, {1.34f, 0, -0.1f}, 0.085f, "e8e2d2", "3f7fae");
	bucket(kit, {1.1f, 0, 0.08f}, 0.075f, "b8bcc0", "e8e2d2");
	mat(kit, KIND_WOOD);
	kit.rod({1.33f, 0.12f, -0.1f}, {1.42f, 0.3f, -0.18f}, 0.014f, 0.012f, "b98a55", 5);
	coil(kit, {-1.1f, 0, 0.05f}, 0.2f);
}

static constexpr Recipe rows[] = {
	{"moored_boat", always_same<moored_boat>, {.w = 4, .d = 2, .height = 0.7f, .ripples = true, .bulk = Bulk::large}},
	{"upturned_boat", always_same<upturned_boat>,
		{.w = 4, .d = 2, .height = 0.45f, .foot_shade = true, .bulk = Bulk::large, .snow = {0.08f, 0.3f, 0.85f}}},
	{"boat_yard", always_same<boat_yard>, {.w = 3, .d = 2, .height = 0.38f, .bulk = Bulk::large}},
};
constinit const Family PropModels::BOATS = rows;
