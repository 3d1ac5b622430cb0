// A farmhouse with a veranda, and beside it a small barn that carries the sign.
#include "models/buildings/facades.h"
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// Large and small posts in turn, with two rails.
static void picket_fence(MeshKit& kit, vec3 from, vec3 to, float height) {
	// Both ends should be equally high: the length counts a difference in y, but the turn below is
	// about the vertical axis alone.
	const vec3 way = to - from;
	const float length = glm::length(way);
	// At least one gap, since the loop divides by it. 3.15 gives 7 gaps and so 8 posts; 1.15 gives
	// 3 gaps of 0.38.
	const int posts = std::max(1, int(std::lround(length / 0.45f)));
	const mat3 along = yawed(std::atan2(-way.z, way.x));
	kit.kind = KIND_WOOD;
	for (int i = 0; i <= posts; ++i) {
		const vec3 at = from + way * (float(i) / float(posts));
		const float h = i % 2 ? 0.84f * height : height;
		kit.box(at + vec3(0, h / 2, 0), {i % 2 ? 0.08f : 0.1f, h, 0.07f}, i % 2 ? TRIM : TRIM.darkened(0.03f), along);
		// With four sides the cone is a pyramid. The eighth of a turn lines its edges up with
		// those of the square post.
		kit.cone(at + vec3(0, h, 0), 0.07f, 0.1f, TRIM, 4, along * yawed(PI / 4));
	}
	// The rails lie on the -z side of the fence's own frame, so the order of "from" and "to"
	// decides which side they are on.
	for (const float y: {0.3f, 0.68f})
		kit.box((from + to) * 0.5f + vec3(0, y * height, 0) + along * vec3(0, 0, -0.05f), {length, 0.07f, 0.04f},
			TRIM.darkened(0.08f), along);
}

static void rocking_chair(MeshKit& kit, vec3 p) {
	box(kit, KIND_WOOD, p + vec3(0, 0.42f, 0), {0.5f, 0.05f, 0.45f}, PLANK_LIGHT);
	kit.box(p + vec3(0, 0.78f, -0.2f), {0.5f, 0.7f, 0.05f}, PLANK_LIGHT, pitched(-0.2f));
	for (const float x: {-0.24f, 0.24f}) {
		for (const float z: {-0.17f, 0.17f}) kit.box(p + vec3(x, 0.24f, z), {0.05f, 0.36f, 0.05f}, TIMBER);
		vec3 last;
		// The bow is part of a circle of radius 0.68 around a point 0.72 up. Its lowest point is
		// at 0.04, its ends are at 0.18, and at z = 0.17 it is at 0.06, just where the legs end.
		for (int i = -3; i <= 3; ++i) {  // a bow
			const float angle = 0.22f * float(i);
			const vec3 at = p + vec3(x, 0.72f - 0.68f * std::cos(angle), 0.68f * std::sin(angle));
			// The first point has no predecessor, and "last" holds nothing until the end of the
			// first round.
			if (i > -3) kit.rod(last, at, 0.025f, 0.025f, TIMBER, 4);
			last = at;
		}
	}
}

static void veranda(MeshKit& kit, float middle, float width, float front, float floor) {
	// A fixed z, not a depth: the house front has to stay behind it. With a front at 1.55 the deck
	// is 0.85 deep.
	constexpr float edge = 2.4f;
	box(kit, KIND_WOOD, {middle, floor / 2, (front + edge) / 2}, {width, floor, edge - front}, PLANK.darkened(0.15f));
	// Planks 0.11 wide every 0.13 leave gaps of 0.02, in which the darker deck shows.
	for (int i = 0; i < 6; ++i)
		kit.box({middle, floor + 0.012f, front + 0.07f + 0.13f * float(i)}, {width - 0.02f, 0.025f, 0.11f},
			vary(PLANK, i, 183, 0.07));
	// The gap between the two railings, from -1.62 to -0.38, takes the steps, 1.2 wide around x =
	// -1, where the door is too. These numbers do not follow "middle" and "width", so a wider or
	// shifted house needs new ones.
	railing(kit, -4.02f, -1.62f, edge - 0.07f, floor, 0.7f, TRIM);
	railing(kit, -0.38f, 0.92f, edge - 0.07f, floor, 0.7f, TRIM);
	steps(
		kit, {.x = -1, .wall = edge, .width = 1.2f, .height = floor, .colour = PLANK, .kind = KIND_WOOD, .run = 0.24f});
	rocking_chair(kit, {-2.55f, floor + 0.02f, 1.97f});
}

static void house(MeshKit& kit) {
	constexpr float left = -4.1f, right = 1, middle = (left + right) / 2, width = right - left;
	// "back" is the z of the middle of the house, -0.45, as boxes and roofs are placed by their
	// middle. The rear wall is at front - depth = -2.45.
	constexpr float front = 1.55f, depth = 4, back = front - depth / 2, floor = 0.35f, eaves = 2.95f;
	const Colour wall = "efe6d2", red = "a8513e";
	footing(kit, left, right, front + 0.04f, depth, floor, STONE, 180);
	box(kit, KIND_WOOD, {middle, eaves / 2, back}, {width, eaves, depth}, wall.darkened(0.08f));
	clapboard(kit, {{left, floor}, {right, eaves - 0.1f}, front}, wall, 181);
	kit.box({left + 0.07f, 1.65f, front + 0.06f}, {0.14f, 2.6f, 0.08f}, red);
	kit.box({middle, eaves - 0.07f, front + 0.06f}, {width + 0.04f, 0.14f, 0.08f}, red);
	gable_walls_x(kit, {middle, eaves, back}, width, depth, 1.6f, wall, KIND_WOOD);
	// The foot is 0.3 below the eaves, hidden in the house. A height of 2.6 takes the top to 5.25,
	// 0.7 above the ridge at 4.55.
	chimney(kit, {-3.45f, eaves - 0.3f, back - 0.4f}, 0.6f, 0.58f, 2.6f);
	roof_x(kit, {middle, eaves, back}, width, depth, 1.6f, "6f8f5a");
	door(kit, {-1, floor, front}, 0.95f, 1.9f, red, {.frame = red.darkened(0.2f), .window = true, .step = false});
	for (const float x: {-3.f, 0.15f}) window(kit, {x, 1.55f, front}, 0.88f, 0.95f, {.box = true, .light = true});
	lantern(kit, {-0.28f, 2.05f, front + 0.22f}, 0.2f);
	veranda(kit, middle, width, front, floor);
}

static void small_barn(MeshKit& kit) {
	constexpr float half = 1.575f, front = 1.35f, depth = 3.65f, middle = front - depth / 2, eaves = 2.45f;
	// Two footings leave the middle 1.6 free for the doors, which are 1.5 wide and start almost at
	// the ground.
	footing(kit, -half, -0.8f, front + 0.04f, depth, 0.25f, STONE, 184);
	footing(kit, 0.8f, half, front + 0.04f, depth, 0.25f, STONE, 185);
	box(kit, KIND_WOOD, {0, eaves / 2, middle}, {2 * half, eaves, depth}, BARN_RED);
	for (int i = 0; i < 8; ++i)
		kit.box({-half + 0.45f * float(i), eaves / 2, front + 0.02f}, {0.06f, eaves, 0.04f}, BARN_RED.darkened(0.14f));
	// Half width, eaves and both rises have to agree with roof_gambrel() below, or the gable
	// sticks out of the roof or leaves a gap.
	std::array<vec2, 5> gable = gambrel_outline(half, eaves, 0.9f, 0.6f);
	poly(kit, gable, front, BARN_RED);
	// The rear gable looks the other way, so its corners have to run in the opposite order. The
	// front one must be drawn before this.
	std::reverse(gable.begin(), gable.end());
	poly(kit, gable, front - depth, BARN_RED);
	// One corner board is enough, because the left side of the barn stands against the house.
	kit.box({half - 0.06f, eaves / 2, front + 0.05f}, {0.12f, eaves, 0.08f}, TRIM);
	kit.box({0, eaves - 0.06f, front + 0.05f}, {2 * half, 0.12f, 0.08f}, TRIM);
	roof_gambrel(
		kit, {0, eaves, middle}, 2 * half, depth, 0.9f, 0.6f, SLATE, {.over_sides = 0.25f, .over_ends = 0.25f});
	barn_doors(kit, 0, front, 1.5f, 1.85f, BARN_RED.darkened(0.12f), 0.05f);
	sign_board(kit, {0, 2.36f, front + 0.08f}, 1.75f, 0.36f, {"f4ead2", "7a3b2f", "7a3b2f"});
	box(kit, KIND_WOOD, {0, 3.07f, front + 0.04f}, {0.7f, 0.6f, 0.08f}, TRIM);
	kit.box({0, 3.07f, front + 0.07f}, {0.56f, 0.46f, 0.04f}, BARN_RED.darkened(0.2f));
}

static void paddock(MeshKit& kit) {
	// Both fences run so that their rails end up on the inner side: this one towards -z, the next
	// towards -x. They share the corner post, where the tall first post of the second covers the
	// short last one of the first.
	picket_fence(kit, {1.15f, 0, 2.7f}, {4.3f, 0, 2.7f}, 0.75f);
	picket_fence(kit, {4.3f, 0, 2.7f}, {4.3f, 0, 1.55f}, 0.75f);
	hay_bale(kit, {3.55f, 0, 2.05f}, 0.1f, 0.85f);
	kit.kind = KIND_METAL;
	for (const float x: {1.55f, 1.91f}) {  // milk cans
		kit.cylinder({x, 0, 1.95f}, 0.15f, 0.15f, 0.46f, "c8ccd0", 10);
		kit.cylinder({x, 0.46f, 1.95f}, 0.15f, 0.08f, 0.12f, "c8ccd0", 10);
		kit.cylinder({x, 0.58f, 1.95f}, 0.09f, 0.09f, 0.05f, "aeb3b8", 10);
	}
}

static void ranch_house(MeshKit& kit, const ModelParams&) {
	house(kit);
	// 2.575 is the right wall of the house, x = 1, plus half the barn, 1.575, so the two touch.
	// The paddock is given in the yard's own coordinates and comes after the pop().
	kit.push_at({2.575f, 0, 0});
	small_barn(kit);
	kit.pop();
	paddock(kit);
}

static constexpr Recipe rows[] = {{"ranch_house", ranch_house}};
constinit const Family BuildingModels::RANCHES = rows;
