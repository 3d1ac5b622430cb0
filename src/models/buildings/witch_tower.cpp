// A round tower under a crooked hat.
#include "models/buildings/openings.h"

#include <cmath>

using namespace BuildingModels;

namespace {
constexpr float TOP = 6.2f;
const Colour ROCK = "8e8a9c", HAT = "6a4a8e";

// The taper for whatever is set on the wall: 1.75 at the ground, 1.6 at y 3.1 and 1.45 at TOP,
// which is also the upper radius of the cylinder in walls. Change both together.
float radius_at(float y) { return 1.75f - 0.3f * y / TOP; }
}

// What follows lies on the wall, with +z straight out of it; an angle of PI / 2 is the front.
static void push_on_wall(MeshKit& kit, float angle, float y) {
	const float radius = radius_at(y);
	// At PI / 2 this gives x 0, z radius and no turn; at angle 0, x radius and a quarter turn. The
	// frame stays on the kit until the caller pops it.
	kit.push_at({radius * std::cos(angle), y, radius * std::sin(angle)}, PI / 2 - angle);
}

// Flat on one of the twelve sides, and not around their edges.
static void raised_stone(MeshKit& kit, int i) {
	constexpr float side = PI / 6;
	const float angle = 0.3f + (PI - 0.6f) * float(hash(i, 1)), y = 0.65f + 5.1f * float(hash(i, 2));
	// The angle is rounded to the middle of its 30-degree side. Angle 1 at y 3.1 falls on the side
	// with its middle at 0.785; a stone 0.5 wide has 0.41 - 0.25 = 0.16 of room there, so the
	// wanted shift of -0.34 is clamped to -0.16.
	const float width = 0.36f + 0.3f * float(hash(i, 3)), middle = (std::floor(angle / side) + 0.5f) * side;
	// The max keeps the clamp's bounds in order, should a stone be wider than its side.
	const float radius = radius_at(y), room = std::max(radius * std::sin(side / 2) - width / 2, 0.f);
	kit.push_at({0, y, 0}, PI / 2 - middle);
	kit.box({glm::clamp(radius * (middle - angle), -room, room), 0, radius * std::cos(side / 2) + 0.02f},
		{width, 0.24f, 0.07f}, vary(ROCK, i, 5, 0.13));
	kit.pop();
}

static void walls(MeshKit& kit) {
	kit.kind = KIND_STONE;
	kit.cylinder({0, -0.05f, 0}, 1.93f, 1.81f, 0.5f, ROCK.darkened(0.18f), 12);
	kit.cylinder({0, 0.4f, 0}, 1.75f, 1.45f, TOP - 0.4f, ROCK, 12, false);
	for (int i = 0; i < 30; ++i) raised_stone(kit, i);
	for (const float y: {2.1f, 4.3f}) kit.torus({0, y, 0}, radius_at(y) + 0.02f, 0.07f, ROCK.darkened(0.12f), 14, 4);

	const vec2 windows[] = {{-0.5f, 2.6f}, {0.55f, 4}, {-0.2f, 5.35f}};  // from the front, height
	for (const vec2 at: windows) {
		push_on_wall(kit, PI / 2 + at.x, at.y);
		box(kit, KIND_STONE, {0, 0.05f, -0.04f}, {0.74f, 0.8f, 0.12f}, ROCK.darkened(0.12f));
		window(kit, {}, 0.42f, 0.52f,
			{.frame = "4a3a5a", .cols = 1, .rows = 2, .arch = true, .light = true, .glass = clear("b6f0c6")});
		kit.pop();
	}
	const float wall = 1.77f;  // before the wall's edge, set in stone
	box(kit, KIND_STONE, {0, 1, wall - 0.11f}, {1.4f, 1.4f, 0.22f}, ROCK.darkened(0.12f));
	// The radius is half the width of the box below and the depth is the same, so both join into
	// one round-headed surround with its face at z 1.77.
	kit.cylinder({0, 1.68f, wall - 0.22f}, 0.7f, 0.7f, 0.22f, ROCK.darkened(0.12f), 12, true, TO_FRONT);
	door(kit, {0, 0.3f, wall}, 0.95f, 1.85f, "5a3f5e",
		{.frame = ROCK.darkened(0.3f), .planks = 3, .arch = true, .step = false});
	box(kit, KIND_STONE, {0, 0.12f, 2.05f}, {1.3f, 0.24f, 0.5f}, ROCK.darkened(0.08f));
}

static void hat(MeshKit& kit) {
	kit.kind = KIND_SNOWCAP;
	kit.cylinder({0, 6.12f, 0}, 2, 0.87f, 1.25f, HAT, 12);
	kit.torus({0, 6.16f, 0}, 1.95f, 0.07f, HAT.darkened(0.25f), 14, 4);
	// Each piece starts about 0.05 below the end of the one before, so that the bends show no gap.
	// This one ends near (0.15, 8.16) and the next starts at (0.18, 8.12). If one moves, those
	// above it must follow, and the tip too.
	kit.cylinder({0.05f, 7.32f, 0}, 0.899f, 0.52f, 0.85f, HAT.lightened(0.04f), 10, true, rolled(-0.12f));
	kit.cylinder({0.18f, 8.12f, 0}, 0.53f, 0.3f, 0.7f, HAT, 10, true, rolled(-0.35f));
	kit.cone({0.42f, 8.72f, 0}, 0.31f, 0.62f, HAT.lightened(0.05f), 8, rolled(-0.8f));
	const vec3 tip(0.93f, 9.06f, 0);
	kit.kind = KIND_GLOW;
	kit.sphere(tip, 0.1f, "f7d35e", 6, 4);
	light(kit, tip);
	kit.kind = KIND_METAL;
	kit.rod({-0.95f, 6.6f, 0.3f}, {-1.2f, 7.7f, 0.45f}, 0.08f, 0.08f, IRON, 6);
	kit.cone({-1.2f, 7.7f, 0.45f}, 0.16f, 0.14f, IRON, 6);
}

static void at_its_foot(MeshKit& kit) {
	struct Toadstool {
		float x, z, size;
		bool glows;
	};
	constexpr Toadstool all[] = {{-1.35f, 1.4f, 0.22f, false}, {-1, 1.75f, 0.15f, false}, {1.3f, 1.45f, 0.18f, true},
		{1.55f, 1.1f, 0.12f, true}, {-1.6f, 0.9f, 0.1f, false}};
	for (const Toadstool& one: all) {
		// All five stand nearer than 2.05 to the axis, so all are pushed out to that circle:
		// (-1.35, 1.4) at 1.94 becomes (-1.42, 1.48).
		const vec3 foot = vec3(one.x, 0, one.z) * std::max(1.f, 2.05f / std::hypot(one.x, one.z));  // off the plinth
		kit.kind = KIND_PLAIN;
		kit.cylinder(foot, 0.35f * one.size, 0.3f * one.size, 1.1f * one.size, "efe6d2", 6);
		kit.kind = one.glows ? KIND_GLOW : KIND_PLAIN;
		kit.sphere(
			foot + vec3(0, 1.1f * one.size, 0), vec3(1, 0.6f, 1) * one.size, one.glows ? "7fd6e8" : "d8493c", 8, 4);
	}
	light(kit, {1.3f, 0.4f, 1.45f});

	struct Crystal {
		float x, z, lean;
	};
	kit.kind = KIND_GLASS;
	// The first element names its type, and the list takes its type from it; the others can be
	// bare braces.
	for (const Crystal& one: {Crystal{0.95f, 1.85f, 0.3f}, {0.75f, 2, -0.4f}, {-0.75f, 2.1f, 0.5f}})
		kit.cone({one.x, 0, one.z}, 0.1f, 0.4f, "b48ae0", 5, rolled(one.lean));

	const vec3 broom(-0.72f, 0.05f, 1.95f);
	kit.kind = KIND_WOOD;
	// The stick leans on the door's stone surround, whose face is at z 1.77; move them together.
	kit.rod(broom, {-0.62f, 1.25f, 1.77f}, 0.025f, 0.025f, PLANK_LIGHT, 4);
	kit.kind = KIND_CLOTH;
	kit.cylinder(broom, 0.12f, 0.03f, 0.38f, HAY.darkened(0.1f), 6);
}

static void witch_tower(MeshKit& kit, const ModelParams&) {
	walls(kit);
	hat(kit);
	at_its_foot(kit);
}

static constexpr Recipe rows[] = {{"witch_tower", witch_tower}};
constinit const Family BuildingModels::TOWERS = rows;
