// A home on wheels that has not moved for years, with a patio before it.
#include "models/buildings/facades.h"
#include "models/buildings/openings.h"

#include <cmath>

using namespace BuildingModels;

namespace {
// MIDDLE lies half the body's depth of 1.8 behind FRONT: 0.85 - 0.9 = -0.05. Move one and the
// other must follow, as the body is built around MIDDLE while the door and the stickers hang at
// FRONT.
constexpr float FRONT = 0.85f, FLOOR = 0.5f, TOP = 2.5f, MIDDLE = -0.05f;
const Colour BODY = "cfd8d0";
}

static void shell(MeshKit& kit) {
	for (const float x: {-0.95f, -0.25f}) {
		kit.kind = KIND_PLAIN;
		kit.cylinder({x, 0.3f, 0.77f}, 0.3f, 0.3f, 0.14f, "2e2b2a", 10, true, TO_FRONT);
		kit.cylinder({x, 0.3f, 0.9f}, 0.13f, 0.13f, 0.03f, "b9bcbf", 8, true, TO_FRONT);
	}
	for (const float x: {-2.3f, 2.3f}) box(kit, KIND_STONE, {x, 0.25f, MIDDLE}, {0.4f, 0.5f, 0.8f}, "9a9791");
	box(kit, KIND_METAL, {0, (FLOOR + TOP) / 2, MIDDLE}, {4, TOP - FLOOR, 1.8f}, BODY);
	// The radius of 0.9 is half the body's depth, so the round ends run on from its sides without
	// a ledge.
	for (const float x: {-2.f, 2.f}) kit.cylinder({x, FLOOR, MIDDLE}, 0.9f, 0.9f, TOP - FLOOR, BODY, 12);
	const Colour roof = BODY.lightened(0.06f);
	box(kit, KIND_SNOWCAP, {0, TOP + 0.04f, MIDDLE}, {4.1f, 0.1f, 1.7f}, roof);
	for (const float x: {-2.f, 2.f}) kit.cylinder({x, TOP, MIDDLE}, 0.85f, 0.8f, 0.1f, roof, 12);
	box(kit, KIND_PLAIN, {0, 1.28f, FRONT + 0.012f}, {4, 0.2f, 0.02f}, "c2528a");
	kit.box({0, 1.08f, FRONT + 0.012f}, {4, 0.06f, 0.02f}, "3a3547");
}

static void windows_and_door(MeshKit& kit) {
	// Frame, glass and curtain reach out to 0.89, 0.905 and 0.92, so that none is buried in the
	// one behind it.
	for (const float x: {-1.9f, -0.55f, 0.85f}) {
		box(kit, KIND_METAL, {x, 1.82f, 0.87f}, {0.82f, 0.58f, 0.04f}, "8d9893");
		box(kit, KIND_GLOW, {x, 1.82f, 0.89f}, {0.7f, 0.46f, 0.03f}, GLASS);
		box(kit, KIND_CLOTH, {x - 0.2f, 1.86f, 0.91f}, {0.24f, 0.42f, 0.02f}, "e58fb4");
	}
	light(kit, {-0.55f, 1.82f, 1});
	door(kit, {2, FLOOR, FRONT}, 0.72f, 1.68f, "9fb1a8",
		{.frame = "8c9892", .planks = 1, .window = true, .step = false});
	for (int i = 0; i < 2; ++i) {
		// Splits the floor's 0.5 into three equal rises, with treads at 0.33 and 0.17. Each is
		// 0.28 deep and the second lies 0.28 further out, so they meet edge to edge. They stand in
		// for the door's own step, which is turned off.
		const float top = FLOOR * float(2 - i) / 3, z = 1.03f + 0.28f * float(i);
		box(kit, KIND_METAL, {2, top, z}, {0.8f, 0.05f, 0.28f}, IRON);
		kit.box({2, top / 2, z}, {0.7f, top, 0.03f}, IRON.darkened(0.2f));
	}
}

static void stickers(MeshKit& kit) {
	kit.kind = KIND_PLAIN;
	// The frame turns by 15 degrees about the axis of the round end, so the star follows the
	// curve. The pop has to come before the flat stickers, whose places count from the trailer's
	// own origin.
	kit.push_at({-2, 0, MIDDLE}, -PI / 12);  // where the round end begins
	star(kit, {0, 1.22f, 0.88f}, 0.16f, 0.07f, 0.02f, "f5d46d");
	kit.pop();
	const vec2 lightning[] = {
		{1.23f, 1.02f}, {1.33f, 0.72f}, {1.29f, 0.86f}, {1.44f, 0.88f}, {1.35f, 1.18f}, {1.38f, 1.02f}};
	// 0.025 puts it just before the dark stripe that it crosses, whose face is at 0.022.
	poly(kit, lightning, FRONT + 0.025f, "f2a24e");
	struct Sticker {
		vec2 at;
		Colour colour;
	};
	const Sticker round[] = {
		{{-1.25f, 0.8f}, "6fbfb0"}, {{-0.25f, 0.75f}, "f7f1e2"}, {{0.35f, 0.9f}, "8fbf6a"}, {{-1.9f, 0.82f}, "e2665b"}};
	for (const Sticker& one: round) kit.cylinder({one.at, FRONT}, 0.11f, 0.11f, 0.02f, one.colour, 8, true, TO_FRONT);
	kit.box({-0.9f, 2.28f, FRONT + 0.01f}, {0.42f, 0.14f, 0.02f}, "3a3547");
}

static void hitch_and_dish(MeshKit& kit) {
	const vec3 end(-3.35f, 0.5f, MIDDLE);
	kit.kind = KIND_METAL;
	for (const float z: {-0.4f, 0.3f}) kit.rod({-2.7f, 0.55f, z}, end, 0.04f, 0.04f, IRON, 4);
	kit.cylinder({end.x, 0, end.z}, 0.04f, 0.04f, 0.5f, IRON, 5);
	kit.cylinder({-1.9f, 2.58f, MIDDLE}, 0.03f, 0.03f, 0.3f, IRON, 5);
	kit.cylinder({-1.9f, 2.84f, 0}, 0.28f, 0.24f, 0.06f, "e3e5e2", 10, true, pitched(0.7f));
}

static void string_lights(MeshKit& kit) {
	// The sine makes the wire sag by 0.12 in the middle, to 1.80 at i = 3, and by nothing at i = 0
	// and 6, from where it runs up to the posts.
	const auto along = [](float i) { return vec3(0.45f + 0.37f * i, 1.92f - 0.12f * std::sin(PI * i / 6), 1.75f); };
	kit.kind = KIND_METAL;
	for (const float x: {0.4f, 2.7f}) kit.cylinder({x, 0, 1.67f}, 0.025f, 0.025f, 2.14f, IRON, 5);
	kit.rod({0.4f, 2.06f, 1.67f}, along(0), 0.012f, 0.012f, IRON, 3);
	for (int i = 0; i < 6; ++i) kit.rod(along(float(i)), along(float(i + 1)), 0.012f, 0.012f, IRON, 3);
	kit.rod(along(6), {2.7f, 2.06f, 1.67f}, 0.012f, 0.012f, IRON, 3);
	const Colour bulbs[] = {"ffd27a", "f28ab2", "8fd6e8", "c3f08a"};
	kit.kind = KIND_GLOW;
	// Lowered by their own upright radius of 0.06, the bulbs touch the wire from below.
	for (int i = 0; i < 7; ++i)
		kit.sphere(along(float(i)) - vec3(0, 0.06f, 0), {0.045f, 0.06f, 0.045f}, bulbs[i % 4], 5, 3);
	light(kit, {1.55f, 1.85f, 1.75f});
}

static void patio(MeshKit& kit) {
	kit.kind = KIND_WOOD;  // a deck chair
	for (const float x: {-1.73f, -1.17f}) {
		kit.rod({x, 0, 1.95f}, {x, 0.75f, 1.4f}, 0.025f, 0.025f, PLANK_LIGHT, 4);
		kit.rod({x, 0, 1.45f}, {x, 0.4f, 1.9f}, 0.025f, 0.025f, PLANK_LIGHT, 4);
	}
	kit.rod({-1.73f, 0.75f, 1.4f}, {-1.17f, 0.75f, 1.4f}, 0.025f, 0.025f, PLANK_LIGHT, 4);
	kit.rod({-1.73f, 0.4f, 1.9f}, {-1.17f, 0.4f, 1.9f}, 0.025f, 0.025f, PLANK_LIGHT, 4);
	// 0.35 and 0.5 are the differences in y and z between the two bars, so the cloth slopes by 35
	// degrees and is 0.61 long. If a bar moves, these and the middle of the cloth have to change
	// too.
	const float fall = std::atan2(0.35f, 0.5f), length = std::hypot(0.35f, 0.5f);  // from bar to bar
	for (int i = 0; i < 3; ++i)
		box(kit, KIND_CLOTH, {-1.63f + 0.18f * float(i), 0.575f, 1.65f}, {0.18f, 0.03f, length},
			i == 1 ? "f7f1e2" : "e2665b", pitched(fall));

	const vec3 table(-0.55f, 0.35f, 1.55f);
	kit.kind = KIND_PLAIN;
	kit.cylinder(table, 0.22f, 0.22f, 0.18f, "c9463a", 10);
	kit.disc(table + vec3(0, 0.185f, 0), 0.21f, "f2ecdf", 10);
	kit.kind = KIND_METAL;
	for (int i = 0; i < 3; ++i) {
		const float angle = 2 * PI * float(i) / 3;
		kit.rod(table + vec3(0, 0.01f, 0), {table.x + 0.22f * std::cos(angle), 0, table.z + 0.22f * std::sin(angle)},
			0.015f, 0.015f, IRON, 3);
	}
	box(kit, KIND_PLAIN, {-2.35f, 0.2f, 1.5f}, {0.55f, 0.4f, 0.38f}, "4f86b8");
	kit.box({-2.35f, 0.42f, 1.5f}, {0.58f, 0.06f, 0.4f}, "f2ecdf");
}

static void trailer(MeshKit& kit, const ModelParams&) {
	shell(kit);
	windows_and_door(kit);
	stickers(kit);
	hitch_and_dish(kit);
	awning(kit, {1.55f, FRONT, 2.5f, 2.42f, 0.85f, 0.28f, "6fbfb0", "f2eadb"});
	string_lights(kit);
	patio(kit);
}

static constexpr Recipe rows[] = {{"trailer", trailer}};
// constinit makes the compiler refuse an initialiser that would have to run at start-up, so the
// table is ready before any static constructor could ask for it.
constinit const Family BuildingModels::TRAILERS = rows;
