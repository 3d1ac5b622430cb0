// What the sea brings and leaves on the beach; and where a creek begins and a street goes down to the river.
#include "base/rng.h"
#include "models/outdoors/outdoor_kit.h"
#include "models/outdoors/rocks.h"
#include "models/plants/plants.h"

#include <cmath>

using namespace PropModels;

// Grey with salt, on two beams that reach to the next one.
static void beach_plank(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.box({0, 0.055f, 0}, {1.5f, 0.05f, 0.27f}, "b39b7c");
	// The beams reach up to 0.04 and the plank down to 0.03, so they overlap and no light shows
	// between them.
	for (const float x: {-0.6f, 0.6f}) kit.box({x, 0.01f, 0}, {0.12f, 0.06f, 0.46f}, "6f5c45");
}

static void driftwood(MeshKit& kit) {
	const Colour grey = "b9ab94";
	mat(kit, KIND_WOOD);
	kit.rod({-0.44f, 0.07f, 0.12f}, {0.44f, 0.1f, -0.1f}, 0.085f, 0.055f, grey, 7);
	kit.rod({0.1f, 0.1f, -0.02f}, {0.3f, 0.2f, 0.22f}, 0.04f, 0.02f, grey.lightened(0.05f), 5);
	kit.rod({-0.2f, 0.08f, 0.06f}, {-0.34f, 0.16f, -0.18f}, 0.035f, 0.018f, grey.darkened(0.05f), 5);
	// Rounds off the thick end of the trunk, which would otherwise be a flat cut.
	kit.sphere({-0.47f, 0.08f, 0.12f}, {0.11f, 0.1f, 0.1f}, grey.darkened(0.06f), 7, 4, mat3(1), 0.2f);
}

// Seven ribs fan out from the hinge toward -z over 2.4 radians. Each is two facets that rise to a
// ridge 0.05 high between rims at 0.012, one darker and one lighter, so the ribs show even in flat
// light. It sets no kind of its own: the caller must have done so.
static void scallop(MeshKit& kit) {
	const Colour pink = "f1c4a8";
	const vec3 hinge(-0.05f, 0.015f, 0.12f);
	const auto rim = [&](float angle, float radius, float height) {
		return hinge + vec3(radius * std::cos(angle), height, radius * std::sin(angle));
	};
	for (int i = 0; i < 7; ++i) {
		const float a0 = -PI / 2 - 1.2f + 2.4f * float(i) / 7, a1 = a0 + 2.4f / 7;
		const vec3 ridge = rim((a0 + a1) / 2, 0.21f, 0.05f);
		tri_facing(kit, hinge, rim(a0, 0.2f, 0.012f), ridge, pink.darkened(0.06f), UP);
		tri_facing(kit, hinge, ridge, rim(a1, 0.2f, 0.012f), pink.lightened(0.05f), UP);
	}
	kit.box(hinge + vec3(0, 0, 0.01f), {0.08f, 0.025f, 0.04f}, pink.darkened(0.1f));
}

static void shells(MeshKit& kit) {
	const mat3 lying = rolled(-PI / 2);  // up becomes +x
	mat(kit, KIND_PLAIN);
	scallop(kit);
	kit.cone({0.1f, 0.05f, -0.04f}, 0.06f, 0.17f, "e3cfa6", 7, lying);
	// Bands around the cone laid along +x. They must be wider than the cone where they sit: at x
	// 0.12 it has 0.053 left and the band 0.057, at 0.18 it has 0.032 and the band 0.035.
	kit.cylinder({0.12f, 0.05f, -0.04f}, 0.057f, 0.05f, 0.02f, "b98a5a", 7, false, lying);
	kit.cylinder({0.18f, 0.05f, -0.04f}, 0.035f, 0.03f, 0.015f, "b98a5a", 7, false, lying);
	kit.sphere({0.09f, 0.045f, -0.04f}, {0.03f, 0.045f, 0.045f}, "f4e6cc", 6, 3);
}

// A whole trunk, bleached and rounded by the sea.
static void drift_log(MeshKit& kit) {
	const Colour grey = "c3b59c";
	// Sinks the whole trunk a little into the sand, so that it doesn't look set down on it.
	kit.push_at({0, -0.045f, 0});
	mat(kit, KIND_WOOD);
	kit.rod({-0.95f, 0.09f, 0.06f}, {0.1f, 0.12f, 0}, 0.11f, 0.15f, grey, 8);
	// Begins at the point and with the radius, 0.15, at which the first half ends. Change one and
	// the trunk gets a step.
	kit.rod({0.1f, 0.12f, 0}, {0.85f, 0.14f, 0.1f}, 0.15f, 0.17f, grey.darkened(0.04f), 8);
	// Five broken roots, 1.25 apart, about a fifth of a turn. Their ends form an oval, 0.3 to the
	// sides but 0.14 up and down, so that the lowest hardly dip into the sand.
	for (int i = 0; i < 5; ++i) {
		const float a = 1.25f * float(i) + 0.3f;
		kit.rod({0.84f, 0.15f, 0.1f}, {1.12f, 0.16f + 0.14f * std::sin(a), 0.1f + 0.3f * std::cos(a)}, 0.07f, 0.022f,
			grey.darkened(0.1f), 5);
	}
	kit.rod({-0.35f, 0.14f, 0}, {-0.5f, 0.3f, -0.24f}, 0.045f, 0.02f, grey.lightened(0.06f), 5);
	kit.pop();
}

// Holes, and the sand that crabs have thrown out of them.
static void crab_holes(MeshKit& kit, Rng& rng) {
	mat(kit, KIND_PLAIN);
	for (int i = 0; i < 3; ++i) {
		// The first hole is in the middle, the others around it. `where` is drawn for the first
		// one too, since it also says to which side the sand went.
		const float far = i ? draw(rng, 0.25, 0.42) : 0, where = any_angle(rng), size = draw(rng, 0.045, 0.07);
		const vec3 hole = out_at(where) * far;
		kit.disc(hole + vec3(0, 0.006f, 0), size, "75603f", 8);
		for (int k = 0; k < 7; ++k) {
			// Sand lies on the side away from the middle, within 1.1 radians. It begins 0.03
			// beyond the edge of the hole, and no grain is larger than 0.024, so none covers the
			// hole.
			const float way = where + draw(rng, -1.1, 1.1), off = size + draw(rng, 0.03, 0.15);
			kit.sphere(hole + out_at(way) * off + vec3(0, 0.008f, 0), vec3(draw(rng, 0.014, 0.024)), "c9ae78", 4, 2);
		}
	}
}

// Half sunk, on its side: it came in with a storm that nobody remembers.
static void old_anchor(MeshKit& kit) {
	const Colour rust = "6e4a38", light = "94623f";
	// The two ends of the shank. Arms, ring, chain, stock and barnacles are all measured from
	// them, so the anchor can be laid differently by changing these.
	const vec3 ring(-0.92f, 0.15f, 0.2f), crown(0.62f, 0.05f, -0.1f);
	mat(kit, KIND_METAL);
	kit.rod(ring, crown, 0.055f, 0.085f, rust, 8);
	// `along` runs from the ring to the crown. `aside` is level and square to it but for the 0.27,
	// which lifts the arm on the positive side out of the sand and pushes the other one into it.
	const vec3 along = glm::normalize(crown - ring), aside = glm::normalize(vec3(-along.z, 0.27f, along.x));
	for (const float side: {-1.f, 1.f}) {
		vec3 last = crown;
		for (int i = 1; i <= (side > 0 ? 5 : 2); ++i) {  // an arm bends back toward the ring; one is under the sand
			const float t = float(i) / 5;
			// A point on an arc: the sine carries it aside, one minus the cosine carries it back.
			// At t = 1 that is 0.70 aside and 0.42 back toward the ring.
			const vec3 next =
				crown + aside * side * 0.74f * std::sin(1.25f * t) - along * 0.62f * (1 - std::cos(1.25f * t));
			// Each piece begins as thick as the last one ended, from 0.085 down to 0.05 at the tip
			// of the long arm.
			kit.rod(last, next, 0.085f - 0.007f * float(i - 1), 0.085f - 0.007f * float(i),
				i % 2 ? rust : rust.lightened(0.04f), 7);
			last = next;
		}
		if (side < 0) continue;
		// The fluke is a flat triangle at the tip of the arm: its broad edge, 0.3 wide, lies
		// toward the crown and its point toward the ring.
		const vec3 back = last - along * 0.2f, wide = glm::normalize(glm::cross(along, aside)) * 0.15f;
		const vec3 root = last + along * 0.12f;
		// Two faces 0.07 apart, each drawn in both windings so that it shows from either side.
		for (const float face: {-1.f, 1.f}) {
			const vec3 off = aside * (0.035f * side * face);
			kit.tri(root + off + face * wide, back + off, root + off - face * wide, light);
			kit.tri(root + off - face * wide, back + off, root + off + face * wide, light);
		}
	}
	kit.torus(ring - along * 0.1f, 0.105f, 0.024f, rust, 10, 5, pitched(0.5f));
	// The ring ends 0.205 beyond the shank and this link begins at 0.178, so they hook into each
	// other. The steps between links are at most 0.11, less than a link's 0.124 across, which
	// keeps the chain closed; the changing z makes it curl.
	vec3 link = ring - along * 0.24f;  // its chain goes down into the sand
	for (int i = 0; i < 6; ++i) {
		kit.torus(
			link, 0.062f, 0.02f, i % 2 ? rust : light, 8, 4, yawed(0.5f * float(i)) * pitched(i % 2 ? 1.3f : 0.2f));
		link += vec3(-0.095f, -0.02f, 0.05f - 0.022f * float(i));
	}
	mat(kit, KIND_WOOD);
	// `bar` points mostly downward here. The stock therefore lies across the shank at a slant: its
	// end at +z dips to about 0.02, the other rises to about 0.25.
	const vec3 stock = ring + along * 0.2f, bar = glm::normalize(glm::cross(along, aside));
	kit.rod(
		stock - bar * 0.12f - vec3(0, 0, 0.42f), stock + bar * 0.12f + vec3(0, 0, 0.42f), 0.05f, 0.05f, "9c8a70", 6);
	mat(kit, KIND_PLAIN);
	// The height grows from 0.066 to 0.082 because the shank thickens toward the crown; with one
	// height for all, some would float or drown in the iron.
	for (int i = 0; i < 9; ++i)  // barnacles
		kit.sphere(glm::mix(ring, crown, 0.3f + 0.07f * float(i)) +
					   vec3(0, 0.066f + 0.002f * float(i), 0.03f * float(i % 3 - 1)),
			vec3(0.017f), "e2dccb", 5, 2);
}

// Each arm is two facets from the raised middle to the tip and to a notch 0.38 of `size` out. The
// notches lie a tenth of a turn to each side, so neighbouring arms share them and the star has no
// gaps.
static void starfish(MeshKit& kit, vec3 at, float size, float yaw, Colour colour) {
	for (int i = 0; i < 5; ++i) {
		const float a = yaw + (2 * PI) * float(i) / 5;
		const vec3 tip = at + size * out_at(a), top = at + vec3(0, 0.26f * size, 0);
		for (const float side: {-1.f, 1.f})
			tri_facing(kit, top, tip, at + 0.38f * size * out_at(a + side * (2 * PI) / 10),
				side > 0 ? colour : colour.darkened(0.12f), UP);
	}
}

// What lies in and around a hollow that keeps some of the tide, with those who wait in it for the next one. The hollow and
// its water are the land's (world/land/bed.cpp).
static void tide_pool(MeshKit& kit) {
	constexpr struct {
		vec3 foot;
		float size;
	} stones[] = {{{-1.2f, -0.1f, -0.36f}, 0.4f}, {{-0.72f, -0.12f, -0.6f}, 0.28f}, {{-1.42f, -0.04f, 0.08f}, 0.19f},
		{{-0.36f, -0.1f, -0.66f}, 0.15f}, {{1.3f, -0.08f, 0.36f}, 0.3f}, {{0.98f, -0.1f, 0.58f}, 0.17f},
		{{0.5f, -0.32f, -0.1f}, 0.16f}};
	// A fixed seed, and one Rng for all stones in turn: adding or moving an entry in the list can
	// change the shapes of those after it.
	Rng rng(29);
	mat(kit, KIND_STONE);
	for (int i = 0; i < int(std::size(stones)); ++i) {
		const float size = stones[i].size;
		hewn_stone(kit, stones[i].foot, {size, 0.8f * size + 0.06f, 0.8f * size},
			Colour("8f8876").darkened(0.05f * float(i % 4)), rng, float(i), 0.06f);
	}
	mat(kit, KIND_PLAIN);
	// Heights below zero are down in the hollow. They are fitted to the bed that the land makes,
	// so a change of its depth has to be repeated here.
	starfish(kit, {0.12f, -0.34f, 0.14f}, 0.15f, 0.4f, "e2703a");
	starfish(kit, {-0.6f, -0.26f, 0.06f}, 0.1f, 1.1f, "c9506a");
	for (int i = 0; i < 9; ++i)  // an anemone
		kit.rod({-0.24f, -0.3f, -0.2f}, vec3(-0.24f, -0.2f, -0.2f) + 0.075f * out_at((2 * PI) * float(i) / 9), 0.018f,
			0.01f, i % 2 ? "d98a9c" : "c46f86", 4);
	// The remainder and the whole-number division spread five of them over a small patch: number 2
	// is at column 2, row 1, number 3 at column 0, row 1. No two fall on one spot.
	for (int i = 0; i < 5; ++i)
		kit.sphere({-0.86f + 0.06f * float(i % 3), -0.02f, -0.24f + 0.05f * float(i / 2)}, {0.035f, 0.022f, 0.02f},
			"33405c", 6, 3);
}

// Where the last high tide turned: kelp, twigs and a shell, flat on the sand.
static void wrack(MeshKit& kit, Rng& rng) {
	constexpr Colour weeds[] = {"7d6c3c", "8f7642", "666237", "a08650"};
	mat(kit, KIND_PLAIN);
	for (int i = 0; i < 9; ++i) {
		vec3 at(draw(rng, -0.34, 0.34), 0.012f, draw(rng, -0.1, 0.1));
		// Even and odd strands set out in opposite directions, so the heap grows to both sides of
		// the line.
		float way = draw(rng, -0.5, 0.5) + (i % 2 ? PI / 2 : -PI / 2);
		const float wide = draw(rng, 0.018, 0.034);
		for (int k = 0; k < 4; ++k) {
			// Up 0.016 and down 0.014 by turns: from 0.012 the strand goes over 0.028, 0.014 and
			// 0.030 to 0.016. It ripples but never goes under the sand.
			const vec3 next = at + 0.095f * out_at(way) + vec3(0, k % 2 ? -0.014f : 0.016f, 0),
					   side = wide * (1 - 0.2f * float(k)) * out_at(way + PI / 2);
			kit.quad(at + side, at - side, next - side, next + side, weeds[i % 4].lightened(0.04f * float(k)));
			at = next;
			way += draw(rng, -0.75, 0.75);
		}
		if (i % 3 == 0) kit.sphere(at, {0.03f, 0.024f, 0.024f}, weeds[1].lightened(0.06f), 5, 3);
	}
	const float where = draw(rng, -0.3, 0.3);
	kit.rod({where - 0.16f, 0.025f, 0.09f}, {where + 0.14f, 0.03f, 0.02f}, 0.014f, 0.009f, "b9a583", 4);
	// Mirrored from the twig's place, so that the two seldom lie together.
	kit.sphere({-where, 0.018f, 0.12f}, {0.036f, 0.018f, 0.028f}, "f0e2d0", 6, 3);
}

// Where a street ends at a river: steps that go down into the water, toward +x, for whoever washes or fetches some.
// They stand on its bed, six tenths of a tile below the street.
static void water_steps(MeshKit& kit) {
	const Colour stone = "b3ac9c";
	// Each step begins where the last one ends. Tops are counted from the river bed; the first is
	// 0.625, a little above the street at 0.6, and the rest go down by about 0.08 each.
	constexpr struct {
		float from, to, top;
	} steps[] = {{-0.7f, -0.08f, 0.625f}, {-0.08f, 0.22f, 0.55f}, {0.22f, 0.52f, 0.465f}, {0.52f, 0.84f, 0.38f}};
	mat(kit, KIND_STONE);
	for (int i = 0; i < int(std::size(steps)); ++i)
		for (int k = 0; k < 3; ++k) {
			// Three blocks to a step, with joints of 0.015 both ways. Each is centred at half its
			// height and so stands on the bed. (2 * i + k) % 3 gives neighbours different shades,
			// along a step as well as from one step to the next.
			const auto& step = steps[i];
			kit.box({(step.from + step.to) / 2, step.top / 2, -0.65f + 0.65f * float(k)},
				{step.to - step.from - 0.015f, step.top, 0.635f}, stone.darkened(0.06f * float((2 * i + k) % 3)));
		}
	Rng rng(3);
	for (const float side: {-1.f, 1.f})  // field stones hold the bank on both sides
		for (int i = 0; i < 4; ++i) {
			// Toward the water the stones get smaller and lower, from 0.72 to 0.42, as the steps
			// beside them do.
			const float size = 0.3f - 0.04f * float(i);
			hewn_stone(kit, {-0.3f + 0.34f * float(i), 0, side * (1.14f + 0.05f * float(i % 2))},
				{size, 0.72f - 0.1f * float(i), 0.85f * size}, stone.darkened(0.05f * float(i)), rng, float(i), 0.2f);
		}
}

// Where a creek begins: water wells up between rocks and runs down over ledges into its bed, toward +z.
static void spring(MeshKit& kit) {
	// Raises the origin: the numbers below are measured from the ground, and the bed of the creek
	// is at -0.36.
	kit.push_at({0, 0.36f, 0});
	Rng rng(7);
	constexpr struct {
		vec3 foot, size;
		float block;
	} rocks[] = {{{-0.66f, -0.12f, -0.14f}, {0.52f, 0.66f, 0.4f}, 0.15f},
		{{0.7f, -0.12f, -0.1f}, {0.46f, 0.5f, 0.4f}, 0.1f}, {{0.03f, -0.1f, -0.4f}, {0.42f, 0.56f, 0.22f}, 0.2f},
		{{-1.1f, -0.16f, 0.42f}, {0.32f, 0.36f, 0.36f}, 0}, {{1.14f, -0.16f, 0.4f}, {0.3f, 0.28f, 0.36f}, 0},
		{{-0.74f, -0.18f, 0.78f}, {0.22f, 0.2f, 0.2f}, 0}, {{0.66f, -0.2f, 0.6f}, {0.2f, 0.22f, 0.18f}, 0},
		{{0.98f, -0.2f, 0.98f}, {0.16f, 0.17f, 0.15f}, 0}, {{0, -0.1f, -0.06f}, {0.4f, 0.3f, 0.26f}, 0.3f},
		{{0.06f, -0.16f, 0.24f}, {0.44f, 0.22f, 0.26f}, 0.3f}, {{-0.08f, -0.2f, 0.52f}, {0.4f, 0.15f, 0.24f}, 0.3f}};
	mat(kit, KIND_STONE);
	for (int i = 0; i < int(std::size(rocks)); ++i) {
		// Moves the foot down to the bed and adds the same to the height, so the top stays where
		// the table puts it. The first rock goes from foot -0.12 and height 0.66 to -0.36 and
		// 0.90: its top is 0.54 either way.
		const vec3 sunk(0, rocks[i].foot.y + 0.36f, 0);  // they stand on the bed
		hewn_stone(kit, rocks[i].foot - sunk, rocks[i].size + sunk, Colour("a39a86").darkened(0.05f * float(i % 3)),
			rng, 0.5f * float(i), rocks[i].block);
	}
	// Dark where it lies on a ledge, light where it falls.
	mat(kit, KIND_GLAZE);
	// Cross-sections of the water from the source down. They must alternate, nearly level and then
	// steep, because the colours below take each odd stretch for a fall: 0.23 to 0.21 is a ledge,
	// 0.21 to 0.085 a fall.
	constexpr struct {
		float z, y, half, aside;
	} run[] = {{-0.3f, 0.23f, 0.09f, 0}, {0.1f, 0.21f, 0.15f, 0.02f}, {0.2f, 0.085f, 0.17f, 0.04f},
		{0.42f, 0.07f, 0.25f, 0.05f}, {0.5f, -0.03f, 0.26f, 0}, {0.7f, -0.04f, 0.31f, -0.05f},
		{0.8f, -0.13f, 0.34f, -0.06f}};
	constexpr int STRANDS = 5;
	for (int k = 0; k + 1 < int(std::size(run)); ++k)
		for (int i = 0; i < STRANDS; ++i) {
			// `strand` goes up to STRANDS itself, the far edge. The shape depends only on strand
			// and place, so neighbouring quads meet exactly. The sides sink by 0.02, which makes
			// the water bulge in the middle.
			const auto at = [&](int strand, int place) {
				const auto& one = run[place];
				const float side = 2 * float(strand) / STRANDS - 1;
				return vec3(one.aside + one.half * side, one.y - 0.02f * side * side,
					one.z + 0.03f * std::sin(2.6f * float(strand)));
			};
			const Colour water = k % 2 && (i + k) % 3 == 0 ? "8fb0ad" : k % 2 ? "7d9f9a" : "5f837e";
			kit.quad(at(i, k), at(i, k + 1), at(i + 1, k + 1), at(i + 1, k), water);
		}
	kit.pop();
}

// always_same is for builders that take only the kit, by_chance for those that also draw from an
// Rng; a builder that gains or loses its Rng has to change wrapper here too.
static constexpr Recipe rows[] = {
	{"beach_plank", always_same<beach_plank>, {.w = 2, .height = 0.08f}},
	{"old_anchor", always_same<old_anchor>, {.w = 3, .d = 2, .height = 0.42f}},
	{"tide_pool", always_same<tide_pool>, {.w = 3, .d = 2, .height = 0.3f}},
	{"wrack", by_chance<wrack>, {.height = 0.05f, .flat = true, .seen = Seen::until_winter}},
	{"driftwood_deco", always_same<driftwood>, {.height = 0.22f, .foot_shade = true, .bulk = Bulk::large}},
	{"shell_deco", always_same<shells>, {.height = 0.1f, .flat = true, .seen = Seen::until_winter}},
	{"drift_log", always_same<drift_log>,
		{.w = 2, .height = 0.32f, .foot_shade = true, .bulk = Bulk::large, .snow = {0.1f, 0.12f, 0.6f}}},
	{"crab_holes", by_chance<crab_holes>, {.height = 0.03f, .flat = true, .seen = Seen::until_winter}},
	{"spring", always_same<spring>, {.w = 3, .d = 2, .height = 0.96f}},
	{"water_steps", always_same<water_steps>, {.w = 2, .d = 3, .height = 0.72f}},
};
constinit const Family PropModels::SHORE = rows;
