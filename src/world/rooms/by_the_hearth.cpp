// What makes the walls of an inn: its hearth, with what has gathered on the mantelpiece, hops, and shelves of plates and
// mugs. Things here are as large as told when their row says 0.833, for whatever hangs is drawn larger than life.
#include "models/furniture/furniture.h"
#include "world/rooms/things.h"

using namespace PropModels;

namespace {
// Shapes a fireplace and a few other furnishings from boxes, rods, discs and turned outlines, in a
// frame of their own: x runs along the wall, y up and z out into the room. Helpers add their part
// to the MeshKit they are given, whose kind holds for the shapes that come after it, so a part
// sets it first. One Rng runs through a whole drawing, so one more draw from it changes what is
// drawn later. The table at the end ties names to these functions and tells where the hearth has
// its light.
constexpr Colour COPPER = "c9804f", CHINA = "f1e9d8", DELFT = "5b83ad", OLD_OAK = "5f3f2a";

// ---- the hearth: field stones up to the ceiling, no deeper than one may walk past
constexpr float DEEP = 0.2f, HALF = 0.82f, MOUTH = 0.5f, SPRING = 0.68f, RISE = 0.26f, MANTEL = 1.24f;

Colour field_stone(Rng& rng) {
	constexpr Colour KINDS[] = {"9a8b78", "87796a", "a8957a", "7d736b", "94806a"};
	return vary(KINDS[rng.raw() % std::size(KINDS)], rng, 0.08f);
}

// Fills a rectangle with rows of stones, set in mortar whose face lies at 0.16 while theirs lie at
// 0.2 or more, so joints look sunken. The corner from must be left of and below to, or no stone is
// laid.
void stones(MeshKit& kit, Rng& rng, vec2 from, vec2 to) {
	kit.kind = KIND_STONE;
	kit.box({(from + to) / 2.f, DEEP / 2 - 0.02f}, {to - from, DEEP - 0.04f}, "4f463d");  // mortar
	// Rows stretch to fill the height exactly: 1.24 / 0.19 rounds to 7 rows of 0.177. At least one
	// is kept, for the division below.
	const int rows = std::max(1, int(std::lround((to.y - from.y) / 0.19f)));
	const float high = (to.y - from.y) / float(rows);
	for (int row = 0; row < rows; ++row)
		for (float x = from.x; x < to.x - 0.01f;) {
			float wide = draw(rng, 0.17, 0.34);
			// A rest too narrow for a stone goes to this one, and a stone too wide is cut, so rows
			// end flush. In a pillar 0.32 wide, a draw of 0.2 would leave 0.12, so the stone takes
			// all 0.32; a draw of 0.18 leaves 0.14 for another.
			if (to.x - x - wide < 0.13f) wide = to.x - x;
			const vec3 middle(x + wide / 2, from.y + high * (float(row) + 0.5f), DEEP / 2 + draw(rng, 0, 0.025));
			bevel_box(kit, middle, {wide - 0.016f, high - 0.016f, DEEP}, 0.03f, field_stone(rng));
			x += wide;
		}
}

void arch_stones(MeshKit& kit, Rng& rng) {
	constexpr int COUNT = 9;
	kit.kind = KIND_STONE;
	for (int i = 0; i < COUNT; ++i) {
		// Half steps keep the stones off the ends of the arch: nine of them stand at 10, 30 and so
		// on to 170 degrees, and the fifth, at 90, is the taller key.
		const float turn = PI * (float(i) + 0.5f) / COUNT;
		const vec2 out(std::cos(turn), std::sin(turn)), at = out * vec2(MOUTH + 0.07f, RISE + 0.08f);
		const bool key = i == COUNT / 2;
		// On an ellipse the way outward is not the angle itself, so each part is divided by its
		// half axis. The first stone, at 10 degrees, points to about 19; the key comes out at 90,
		// which less a quarter turn leaves it upright.
		bevel_box(kit, {at.x, SPRING + at.y, DEEP / 2 + 0.04f}, {0.17f, key ? 0.27f : 0.21f, DEEP + 0.03f}, 0.025f,
			field_stone(rng).lightened(0.06f), rolled(std::atan2(out.y / RISE, out.x / MOUTH) - PI / 2));
	}
}

// Soot above, and bricks that the fire lights below.
void mouth(MeshKit& kit, Rng& rng) {
	kit.kind = KIND_PLAIN;
	// Wider and higher than the opening, so that its edges stay hidden behind the stones.
	kit.box({0, 0.5f, 0.012f}, {2 * MOUTH + 0.1f, 1, 0.02f}, "120c09");
	constexpr int ROWS = 6;
	for (int row = 0; row < ROWS; ++row)
		for (int i = 0; i < 5; ++i) {
			// Rows shift by a quarter brick to either side, which makes the bond. The light is
			// squared to fade fast: 1 in the lowest row, 0.25 in the fourth, and at the sides up
			// to about half of that is lost.
			const float x = (float(i) - 2 + (row % 2 ? 0.25f : -0.25f)) * 0.2f, lit = 1 - float(row) / ROWS;
			const float off = std::abs(x) / MOUTH;
			const Colour brick = Colour("1c120d").mixed("a34a22", lit * lit * (1 - 0.6f * off * off));
			kit.box({x, 0.12f + 0.09f * float(row), 0.026f}, {0.19f, 0.08f, 0.012f}, vary(brick, rng, 0.06f));
		}
	kit.kind = KIND_METAL;  // fire dogs
	for (const float x: {-0.27f, 0.27f}) {
		kit.box({x, 0.09f, 0.17f}, {0.03f, 0.03f, 0.26f}, IRON);
		kit.rod({x, 0.02f, 0.3f}, {x, 0.24f, 0.3f}, 0.017f, 0.014f, IRON, 6);
		kit.sphere({x, 0.26f, 0.3f}, 0.028f, BRASS, 8, 5);
	}
	kit.kind = KIND_WOOD;
	kit.rod({-0.38f, 0.14f, 0.13f}, {0.36f, 0.13f, 0.16f}, 0.062f, 0.056f, "5a3c28", 9);
	kit.rod({-0.32f, 0.13f, 0.25f}, {0.34f, 0.14f, 0.23f}, 0.055f, 0.06f, "6b4a32", 9);
	kit.rod({-0.24f, 0.23f, 0.16f}, {0.27f, 0.25f, 0.2f}, 0.05f, 0.046f, "4d3424", 9);
	kit.kind = KIND_GLOW;
	kit.box({0, 0.05f, 0.16f}, {0.66f, 0.04f, 0.2f}, "d8481c");
}

void jug(MeshKit& kit, vec3 at, float size, Colour colour, Surface kind) {
	kit.push_at(at, 0.5f, size);
	kit.kind = kind;
	turn(kit, {}, {{0, 0}, {0.07f, 0}, {0.1f, 0.07f}, {0.085f, 0.15f}, {0.05f, 0.2f}, {0.062f, 0.25f}, {0.045f, 0.25f}},
		colour, 14);
	// The ring stands upright and is half sunk in the belly, so only its outer part shows as a
	// handle.
	kit.torus({0.095f, 0.15f, 0}, 0.05f, 0.011f, colour, 12, 5, pitched(PI / 2));
	kit.pop();
}

// Leans against the wall, its painted rim to the room.
void plate(MeshKit& kit, vec3 foot, float radius, Colour rim) {
	// The plate is built along its own normal: the dish ends 0.004 in front of the middle, and the
	// painted spot lies at 0.009, clear of it, so the two don't flicker.
	const mat3 leans = pitched(-0.2f) * FACE_Z;
	const vec3 middle = foot + vec3(0, radius, 0.035f), out = leans * UP;
	kit.kind = KIND_GLAZE;
	kit.cylinder(middle - 0.012f * out, 0.7f * radius, radius, 0.016f, CHINA, 20, true, leans);
	kit.torus(middle + 0.006f * out, 0.84f * radius, 0.011f, rim, 20, 4, leans);
	kit.disc(middle + 0.009f * out, 0.3f * radius, rim.lightened(0.25f), 10, leans);
}

void mantel_clock(MeshKit& kit, vec3 foot) {
	kit.push_at(foot);
	kit.kind = KIND_WOOD;
	arch(kit, arch_outline(0.13f, 0, 0.2f, 0.12f, 10), -0.05f, 0.05f, "7a4426");
	kit.box({0, 0.015f, 0}, {0.34f, 0.03f, 0.14f}, "5d3219");
	kit.kind = KIND_PLAIN;
	kit.disc({0, 0.19f, 0.053f}, 0.086f, "f6efdc", 18, FACE_Z);
	for (const vec2 hand: {vec2(0.03f, 0.05f), vec2(-0.05f, 0.012f)})
		kit.rod({0, 0.19f, 0.058f}, {hand.x, 0.19f + hand.y, 0.058f}, 0.005f, 0.005f, "2e2420", 4);
	kit.kind = KIND_METAL;
	kit.torus({0, 0.19f, 0.053f}, 0.09f, 0.009f, BRASS, 18, 5, FACE_Z);
	kit.pop();
}

void hearth(MeshKit& kit, Rng& rng) {
	kit.kind = KIND_STONE;
	for (int i = 0; i < 4; ++i)  // flags before it, level with the boards
		kit.box({-0.66f + 0.44f * float(i), 0.008f, 0.33f}, {0.43f, 0.016f, 0.5f}, field_stone(rng).darkened(0.1f));
	// On the left side the products change order, so min and max put the smaller x first, as
	// stones() needs.
	for (const float side: SIDES)
		stones(kit, rng, {std::min(side * MOUTH, side * HALF), 0}, {std::max(side * MOUTH, side * HALF), MANTEL});
	stones(kit, rng, {-MOUTH, SPRING + RISE + 0.02f}, {MOUTH, MANTEL});
	stones(kit, rng, {-0.66f, MANTEL}, {0.66f, 2.46f});
	arch_stones(kit, rng);
	mouth(kit, rng);
	kit.kind = KIND_WOOD;
	bevel_box(kit, {0, MANTEL, 0.18f}, {2 * HALF + 0.11f, 0.13f, 0.36f}, 0.02f, OLD_OAK);
	for (const float side: SIDES)
		kit.wedge({0.68f * side, MANTEL - 0.15f, 0.24f}, {0.11f, 0.18f, 0.14f}, 0, OLD_OAK.darkened(0.15f));
	// The beam is 0.13 high around MANTEL, so half of that gives the board on which things stand.
	const float top = MANTEL + 0.065f;
	jug(kit, {-0.72f, top, 0.2f}, 1.1f, COPPER, KIND_METAL);
	jug(kit, {0.73f, top, 0.2f}, 0.85f, DELFT, KIND_GLAZE);
	mantel_clock(kit, {0, top, 0.26f});
	for (const float x: {-0.45f, 0.42f}) {
		// Set anew for each candle, since the one before ends with a glowing flame.
		kit.kind = KIND_METAL;
		turn(kit, {x, top, 0.27f}, {{0, 0}, {0.05f, 0}, {0.015f, 0.03f}, {0.015f, 0.09f}, {0.03f, 0.1f}, {0, 0.1f}},
			BRASS, 10);
		kit.kind = KIND_PLAIN;
		kit.cylinder({x, top + 0.1f, 0.27f}, 0.019f, 0.018f, 0.13f, "f3e6c8", 8);
		kit.kind = KIND_GLOW;
		kit.sphere({x, top + 0.27f, 0.27f}, {0.016f, 0.038f, 0.016f}, "ffcf5a", 8, 6);
	}
	// Borrows another recipe by its name, and moves it out to the face of the chimney, for its own
	// frame begins at a wall.
	kit.push(placed({0, 2.02f, DEEP + 0.01f}, mat3(1.12f)));
	Things::draw(kit, "trophy_fish", rng);
	kit.pop();
}

// ---- on the walls
void shelf_plates(MeshKit& kit, Rng& rng) {
	constexpr float WIDE = 1.7f;
	kit.kind = KIND_WOOD;
	for (const float y: {0.f, 0.36f}) {
		kit.box({0, y - 0.02f, 0.1f}, {WIDE, 0.035f, 0.2f}, DARK_WOOD);
		kit.box({0, y + 0.06f, 0.185f}, {WIDE, 0.02f, 0.016f}, DARK_WOOD.lightened(0.1f));  // keeps plates from falling
	}
	for (const float side: SIDES)
		kit.box({side * WIDE / 2, 0.17f, 0.1f}, {0.035f, 0.5f, 0.21f}, DARK_WOOD.darkened(0.1f));
	// Even places have their plate below and their jug above, odd ones the other way round, so no
	// plate shares its spot with a jug.
	for (int i = 0; i < 6; ++i)
		plate(kit, {-0.68f + 0.272f * float(i), i % 2 ? 0.36f : 0.f, 0.05f}, 0.13f, i % 3 ? DELFT : Colour("b8503c"));
	for (int i = 0; i < 6; ++i)
		jug(kit, {-0.68f + 0.272f * float(i), i % 2 ? 0.f : 0.36f, 0.1f}, draw(rng, 0.72, 0.95),
			i % 2 ? Colour("a86a44") : COPPER, i % 2 ? KIND_GLAZE : KIND_METAL);
	for (int i = 0; i < 6; ++i) {  // mugs on hooks
		const vec3 at(-0.66f + 0.264f * float(i), -0.14f, 0.1f);
		kit.kind = KIND_METAL;
		kit.rod(at + vec3(0, 0.1f, 0), at + vec3(0, 0.04f, 0), 0.006f, 0.006f, BRASS, 4);
		kit.kind = KIND_GLAZE;
		kit.cylinder(
			at - vec3(0.03f, 0.08f, 0), 0.045f, 0.05f, 0.1f, i % 2 ? CHINA : Colour("8a9a7a"), 12, true, rolled(0.25f));
		kit.torus(
			at + vec3(0.035f, -0.01f, 0), 0.028f, 0.008f, i % 2 ? CHINA : Colour("8a9a7a"), 10, 4, pitched(PI / 2));
	}
}

// Dried in fall, and left hanging for the smell.
void hops(MeshKit& kit, Rng& rng) {
	constexpr int STEPS = 44;
	constexpr float LONG = 1.3f;
	constexpr Colour GREENS[] = {"6f7f3a", "8a9448", "5f6f34", "a3a052"}, CONES[] = {"c2bd6a", "b0ae58", "d0c47c"};
	// Goes from -1 to 1 and sags in between: the ends hang at about 0.17, the middle at -0.03,
	// with a small wave on top. Each piece of stem ends where the next begins.
	const auto at = [](float way) { return vec3(LONG * way, 0.14f * way * way - 0.03f * std::cos(9 * way), 0.05f); };
	kit.kind = KIND_PICKED;
	for (int i = 0; i < STEPS; ++i) {
		const vec3 here = at(2 * float(i) / STEPS - 1);
		kit.rod(here, at(2 * float(i + 1) / STEPS - 1), 0.012f, 0.012f, "6b5a34", 4);
		for (int k = 0; k < 2; ++k) {
			const float way = any_angle(rng), size = draw(rng, 0.045, 0.075);
			const vec3 off = 0.04f * vec3(std::cos(way), std::sin(way), 0) + vec3(0, 0, 0.02f * float(k));
			kit.card(here + off, size, 1.5f * size, 0.012f, GREENS[rng.raw() % 4], GREENS[0], 7,
				rolled(way) * pitched(1.2f));
		}
		if (i % 2) continue;
		// Every second step gets a cone. Its three balls shrink from 0.027 to 0.017 and sit 0.024
		// apart, close enough to merge into one body.
		const float low = draw(rng, 0.04, 0.13);
		for (int k = 0; k < 3; ++k)  // a cone of scales
			kit.sphere(here + vec3(0.02f * float(i % 3 - 1), -low - 0.024f * float(k), 0.035f),
				vec3(0.027f - 0.005f * float(k)), CONES[size_t(i + k) % 3], 7, 5);
	}
}

// Braided of old clothes, from the middle outward.
void braided_rug(MeshKit& kit, Rng&) {
	constexpr Colour STRIPS[] = {"7a3b32", "c9a878", "4f5f6a", "b8743f", "e2d2ae", "8a4a3a", "5f7055", "c9a878"};
	constexpr int RINGS = 13;
	constexpr float WIDE = 0.085f, LONGER = 0.5f;
	kit.kind = KIND_CLOTH;
	// From the largest to the smallest, each disc lies 0.0012 higher than the one before and
	// leaves a rim of it in sight. Without that step they would share a plane.
	for (int ring = RINGS; ring > 0; --ring) {
		const float radius = WIDE * float(ring), high = 0.006f + 0.0012f * float(RINGS - ring);
		// Stretching by 1 + 0.4 / radius adds 0.4 to each half length, whatever the ring: the
		// outermost measures 1.505 by 1.105, the next 1.42 by 1.02. So strips are as wide at the
		// ends as along the sides.
		kit.push(placed({0, high, 0}, mat3({1 + LONGER / radius * 0.8f, 0, 0}, {0, 1, 0}, {0, 0, 1})));
		kit.disc({}, radius, STRIPS[size_t(ring) % std::size(STRIPS)], 36);
		kit.pop();
	}
}

constexpr Things::Recipe rows[] = {
	{"hearth", hearth, {.radius = 3.2f, .strength = 0.8f, .flicker = 1, .flame = {0, 0.45f, 0.24f}, .fire = 0.74f}},
	{"shelf_plates", shelf_plates}, {"hops", hops}, {"braided_rug", braided_rug}};
}
constinit const Things::Family Things::BY_THE_HEARTH = rows;
