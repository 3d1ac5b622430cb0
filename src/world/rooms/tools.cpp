// What hangs in barns, workshops and boat houses, and where somebody fights or reads the stars.
#include "models/furniture/furniture.h"
#include "models/outdoors/yard_pieces.h"
#include "world/rooms/things.h"

using namespace PropModels;

namespace {
constexpr Colour HANDLE = "b98553", STEEL = "b9c1c9", ROPE = "c9a86e";

// Leaves the kit on metal, so whoever calls it has to set the kind for what comes next.
void hook(MeshKit& kit, vec3 at) {
	kit.kind = KIND_METAL;
	kit.rod(at, at + vec3(0, 0.015f, 0.07f), 0.012f, 0.014f, IRON, 5);
}

// ---- long tools, hanging by their heads
void pitchfork(MeshKit& kit, Rng&) {
	// The origin is at the hook: the handle hangs 1.2 down from it, and the head stands up above
	// it.
	hook(kit, {0, 0, 0});
	kit.kind = KIND_WOOD;
	kit.rod({0, -1.2f, 0.04f}, {0, 0.05f, 0.05f}, 0.018f, 0.018f, HANDLE, 6);
	kit.kind = KIND_METAL;
	kit.rod({-0.1f, 0.07f, 0.05f}, {0.1f, 0.07f, 0.05f}, 0.013f, 0.013f, IRON, 5);
	// The tines grow thinner from 0.011 to 0.006 and lean a little into the room.
	for (const float x: {-0.1f, 0.f, 0.1f}) kit.rod({x, 0.07f, 0.05f}, {x, 0.33f, 0.07f}, 0.011f, 0.006f, IRON, 5);
}

void shovel(MeshKit& kit, Rng&) {
	hook(kit, {0, 0, 0});
	kit.kind = KIND_WOOD;
	kit.rod({0, -1.15f, 0.04f}, {0, 0.05f, 0.05f}, 0.018f, 0.018f, HANDLE, 6);
	kit.box({0, -1.15f, 0.04f}, {0.14f, 0.035f, 0.035f}, HANDLE.darkened(0.1f));
	kit.kind = KIND_METAL;
	// The outline is drawn around its own origin and then moved up by 0.04, so the tip at 0.3 ends
	// at 0.34.
	slab(kit, Outline{{-0.1f, 0}, {0.1f, 0}, {0.1f, 0.2f}, {0, 0.3f}, {-0.1f, 0.2f}}, -0.006f, 0.006f, STEEL,
		{0, 0.04f, 0.055f});
}

void rake(MeshKit& kit, Rng&) {
	hook(kit, {0, 0, 0});
	kit.kind = KIND_WOOD;
	kit.rod({0, -1.25f, 0.04f}, {0, 0.1f, 0.05f}, 0.017f, 0.017f, HANDLE, 6);
	kit.box({0, 0.12f, 0.06f}, {0.4f, 0.045f, 0.04f}, HANDLE.darkened(0.12f));
	// Seven teeth, 0.057 apart, run from -0.17 to 0.172 and so stay within the bar, which reaches
	// 0.2 to either side.
	for (int i = 0; i < 7; ++i)
		kit.rod({-0.17f + 0.057f * float(i), 0.12f, 0.07f}, {-0.17f + 0.057f * float(i), 0.1f, 0.15f}, 0.009f, 0.007f,
			HANDLE, 4);
}

void broom(MeshKit& kit, Rng&) {
	kit.kind = KIND_WOOD;
	kit.rod({0, -0.55f, 0.05f}, {0, 0.62f, 0.04f}, 0.016f, 0.016f, HANDLE, 6);
	kit.kind = KIND_PLAIN;
	// The brush is 0.42 high and ends at -0.53, just above the lower end of the handle at -0.55,
	// so no gap shows between them.
	kit.cylinder({0, -0.95f, 0.06f}, 0.13f, 0.04f, 0.42f, "d8b75f", 9);
	kit.torus({0, -0.6f, 0.055f}, 0.055f, 0.011f, "b8443a", 9, 4);
}

void rope(MeshKit& kit, Rng&) {
	hook(kit, {0, 0, 0});
	kit.kind = KIND_CLOTH;
	// Each further loop is 0.012 wider but hangs only 0.01 lower, so the tops stay together at the
	// hook, from -0.01 to -0.006, while the lower ends spread out.
	for (int i = 0; i < 3; ++i)
		kit.torus({0.012f * float(i), -0.17f - 0.01f * float(i), 0.05f + 0.02f * float(i)}, 0.16f + 0.012f * float(i),
			0.019f, ROPE.darkened(0.07f * float(i)), 14, 5, FACE_Z);
}

void horseshoe(MeshKit& kit, Rng&) {
	kit.kind = KIND_METAL;
	// Nine rods join ten points, from an angle of -2.5 to 2.54. The gap of about 1.24 that is left
	// lies at the top, so the shoe hangs with its ends up.
	for (int i = 0; i < 9; ++i) {
		const auto at = [](int k) {
			return vec3(0.11f * std::sin(float(k) * 0.56f - 2.5f), -0.13f * std::cos(float(k) * 0.56f - 2.5f), 0.02f);
		};
		kit.rod(at(i), at(i + 1), 0.022f, 0.022f, "8f8a84", 5);
	}
}

void harness(MeshKit& kit, Rng&) {
	hook(kit, {0, 0.02f, 0});
	kit.kind = KIND_CLOTH;
	// The ring is stretched before it is turned to face the room, so its z becomes the height:
	// 0.26 * 1.15 = 0.3 up and down, and 0.26 * 0.75 = 0.195 to the sides. From a middle at -0.28
	// its top comes to the hook at 0.02.
	kit.push(placed({0, -0.28f, 0.07f}, FACE_Z * glm::mat3(0.75f, 0, 0, 0, 1, 0, 0, 0, 1.15f)));
	kit.torus({}, 0.26f, 0.055f, "7a4a30", 16, 6);
	kit.pop();
	kit.kind = KIND_METAL;
	for (const float side: SIDES) kit.sphere({0.17f * side, -0.08f, 0.11f}, 0.028f, BRASS, 6, 4);
	kit.kind = KIND_PLAIN;
	kit.rod({0.1f, -0.5f, 0.06f}, {0.16f, -0.85f, 0.04f}, 0.016f, 0.016f, "6b4028", 5);
	kit.rod({-0.1f, -0.5f, 0.06f}, {-0.13f, -0.75f, 0.04f}, 0.016f, 0.016f, "6b4028", 5);
}

void cowbells(MeshKit& kit, Rng&) {
	for (int i = 0; i < 3; ++i) {
		// The sizes are 1, 0.82 and 0.64. They change the bells but not the straps, and the mouths
		// stay in one line at -0.32.
		const float x = -0.24f + 0.24f * float(i), size = 1 - 0.18f * float(i);
		hook(kit, {x, 0, 0});
		kit.kind = KIND_CLOTH;
		kit.torus({x, -0.09f, 0.06f}, 0.08f, 0.014f, "8a4a38", 10, 4, FACE_Z);
		kit.kind = KIND_METAL;
		kit.cylinder({x, -0.32f, 0.07f}, 0.085f * size, 0.05f * size, 0.15f * size, BRASS, 8);
	}
}

void hay_hatch(MeshKit& kit, Rng& rng) {  // the loft begins above it
	kit.kind = KIND_GLOW;
	// The glow lies furthest back; bars and frame stand in front of it and cut it into panes.
	kit.box({0, 0, 0.012f}, {0.86f, 0.66f, 0.01f}, OUTLOOK);
	kit.kind = KIND_WOOD;
	const Colour white = "e9dcc0";
	kit.box({0, 0, 0.03f}, {0.05f, 0.7f, 0.03f}, white);
	kit.box({0, 0.03f, 0.03f}, {0.86f, 0.05f, 0.03f}, white);
	kit.box({0, -0.4f, 0.14f}, {1.06f, 0.06f, 0.3f}, "8a5c38");  // a shelf for the hay
	for (const float side: SIDES) {
		kit.rod({0.42f * side, -0.62f, 0.02f}, {0.42f * side, -0.42f, 0.24f}, 0.025f, 0.025f, "8a5c38", 5);
		kit.box({0.47f * side, 0, 0.03f}, {0.09f, 0.84f, 0.05f}, white);
		// Here side means above and below, not left and right.
		kit.box({0, 0.38f * side, 0.03f}, {0.86f, 0.09f, 0.05f}, white);
		// The kit is moved to the hinge and the wing is built outward from there. The angle
		// changes its sign with side, so both wings come forward into the room.
		kit.push(placed({0.52f * side, 0, 0.04f}, yawed(-0.5f * side)));  // its wings, half open
		kit.box({0.23f * side, 0, 0.02f}, {0.44f, 0.68f, 0.035f}, "9a4a38");
		kit.box({0.23f * side, 0, 0.045f}, {0.72f, 0.06f, 0.02f}, white, rolled(0.95f * side));
		kit.pop();
	}
	kit.kind = KIND_CLOTH;
	kit.sphere({0.04f, -0.33f, 0.14f}, {0.42f, 0.11f, 0.13f}, Colour("d9bf62").faded(BuildingModels::STRAW), 10, 5,
		mat3(1), 0.2f);
	for (int i = 0; i < 16; ++i) {  // some hangs over the edge
		const float x = draw(rng, -0.36, 0.36), low = draw(rng, -0.55, -0.4);
		// The straws end at z 0.31, just past the shelf's front edge at 0.29, so they hang free of
		// it.
		kit.rod(
			{x, -0.32f, 0.27f}, {x + draw(rng, -0.1, 0.1), low, 0.31f}, 0.01f, 0.007f, i % 3 ? "e0c468" : "c9a548", 3);
	}
}

void barn_door(MeshKit& kit, Rng&) {  // shut, and bolted on the other side
	const Colour red = "9a4a38", white = "e9dcc0";
	kit.kind = KIND_GLOW;
	// The leaves reach 0.825 to either side and the glow 0.86, which leaves a bright line of
	// 0.035. Between the leaves it is 0.07 wide, and between two boards 0.01.
	kit.box({0, -0.02f, 0.008f}, {1.72f, 1.86f, 0.01f}, DAYLIGHT);  // the day around its edges
	kit.kind = KIND_WOOD;
	for (const float side: SIDES) {
		kit.push_at({0.43f * side, 0, 0.03f});
		for (int i = 0; i < 4; ++i)
			kit.box({-0.3f + 0.2f * float(i), 0, 0}, {0.19f, 1.8f, 0.03f}, red.darkened(0.05f * float(i % 2)));
		for (const float y: {-0.82f, 0.f, 0.82f}) kit.box({0, y, 0.022f}, {0.8f, 0.1f, 0.025f}, white);
		// The sign of y * side turns the upper brace against the lower one, and makes one leaf the
		// mirror of the other.
		for (const float y: {-0.41f, 0.41f})
			kit.box({0, y, 0.02f}, {1.06f, 0.08f, 0.02f}, white, rolled(y * side > 0 ? 0.78f : -0.78f));
		kit.pop();
	}
	kit.box({0, 1, 0.05f}, {2.1f, 0.09f, 0.07f}, DARK_WOOD);
	kit.kind = KIND_METAL;
	// Reaches over the slit in the middle onto both leaves.
	kit.rod({-0.28f, 0.1f, 0.08f}, {0.28f, 0.1f, 0.08f}, 0.026f, 0.026f, IRON, 6);
}

void nest_boxes(MeshKit& kit, Rng&) {
	const Colour wood = "b98a52";
	kit.kind = KIND_WOOD;
	kit.box({0, 0, 0.02f}, {1.56f, 0.4f, 0.03f}, wood.darkened(0.3f));
	kit.box({0, 0.23f, 0.17f}, {1.66f, 0.04f, 0.42f}, wood.lightened(0.08f), pitched(0.3f));
	kit.box({0, -0.19f, 0.17f}, {1.6f, 0.04f, 0.34f}, wood);
	kit.box({0, -0.13f, 0.33f}, {1.6f, 0.1f, 0.03f}, wood.lightened(0.05f));
	// Four partitions make three nests: they stand at -0.78, -0.26, 0.26 and 0.78, and the straw
	// below lies halfway between, at -0.52, 0 and 0.52.
	for (int i = 0; i < 4; ++i) kit.box({-0.78f + 0.52f * float(i), 0, 0.17f}, {0.035f, 0.38f, 0.32f}, wood);
	for (int i = 0; i < 3; ++i) {
		const float x = -0.52f + 0.52f * float(i);
		kit.kind = KIND_PLAIN;
		kit.sphere({x, -0.12f, 0.18f}, {0.2f, 0.07f, 0.13f}, "d9bf62", 8, 4, mat3(1), 0.2f);
		// The middle nest stays empty; the left one gets the egg and the right one the brown egg.
		if (i != 1) Things::item(kit, i ? "brown_egg" : "egg", {x, -0.08f, 0.2f}, 0.26f);
	}
}

// ---- the smith and the carpenter
void tongs(MeshKit& kit, Rng&) {
	kit.kind = KIND_METAL;
	kit.rod({-0.5f, 0, 0.05f}, {0.5f, 0, 0.05f}, 0.014f, 0.014f, IRON, 5);
	for (int i = 0; i < 5; ++i) {
		// The lengths repeat after three, so the tongs end at -0.42 or -0.49. The third place
		// would have the longest, but a hammer hangs there.
		const float x = -0.42f + 0.21f * float(i), low = -0.42f - 0.07f * float(i % 3);
		if (i == 2) {
			kit.kind = KIND_WOOD;
			kit.rod({x, 0, 0.06f}, {x, -0.36f, 0.05f}, 0.014f, 0.016f, HANDLE, 5);
			// The kind is back on metal before the loop goes on, as the tongs that follow do not
			// set it themselves.
			kit.kind = KIND_METAL;
			kit.box({x, -0.38f, 0.06f}, {0.2f, 0.09f, 0.08f}, IRON);
			continue;
		}
		// The arms start on one side and end on the other, so they cross like real tongs.
		for (const float side: SIDES)
			kit.rod({x + 0.012f * side, 0, 0.06f}, {x - 0.03f * side, low, 0.05f}, 0.01f, 0.012f,
				i % 2 ? IRON : Colour("77706a"), 5);
		kit.sphere({x, low + 0.08f, 0.055f}, 0.018f, IRON, 5, 4);
	}
}

void shoes(MeshKit& kit, Rng& rng) {  // ready to be fetched
	kit.kind = KIND_METAL;
	kit.rod({-0.4f, 0.14f, 0.04f}, {0.4f, 0.14f, 0.04f}, 0.014f, 0.014f, IRON, 5);
	for (int i = 0; i < 4; ++i) {
		// The single shoe is drawn again at 0.8 of its size. Each push needs its pop, or the next
		// shoe would be placed from this one.
		kit.push_at({-0.3f + 0.2f * float(i), 0.02f, 0.03f}, 0, 0.8f);
		horseshoe(kit, rng);
		kit.pop();
	}
}

void saws(MeshKit& kit, Rng&) {
	for (int i = 0; i < 2; ++i) {
		const vec3 at(-0.02f, -0.05f - 0.27f * float(i), 0.03f);
		kit.kind = KIND_METAL;
		slab(kit, Outline{{-0.4f, -0.03f}, {0.24f, -0.09f}, {0.24f, 0.07f}, {-0.4f, 0.03f}}, -0.005f, 0.005f, "c9ccc8",
			at);
		kit.kind = KIND_WOOD;
		// The grip reaches back to x 0.203 and the blade ends at 0.22, so the two overlap and hold
		// together.
		kit.torus(at + vec3(0.31f, -0.01f, 0), 0.065f, 0.022f, i ? DARK_WOOD : HANDLE, 10, 5, FACE_Z);
	}
	hook(kit, {-0.3f, 0, 0});
	hook(kit, {0.25f, 0.03f, 0});
}

void rails(MeshKit& kit, Rng&) {  // four tiles of them, along z
	// The sleepers lie 0.4 apart from -1.8 to 1.8, and the rails reach from -2 to 2. Pieces laid
	// end to end, four tiles apart, therefore keep the same spacing across the joint.
	for (int i = 0; i < 10; ++i) {
		kit.kind = KIND_WOOD;
		// i % 3 - 1 gives -1, 0 and 1 in turn, which shifts and twists the sleepers a little so
		// that they don't lie like a ruler's marks.
		kit.box({0.03f * float(i % 3 - 1), 0.008f, -1.8f + 0.4f * float(i)}, {0.86f, 0.016f, 0.15f},
			i % 3 ? "6e5236" : "7d6042", yawed(0.05f * float(i % 3 - 1)));
	}
	kit.kind = KIND_METAL;
	for (const float side: SIDES) kit.box({0.27f * side, 0.028f, 0}, {0.045f, 0.03f, 4}, "8a8178");
}

// ---- by the sea
void net(MeshKit& kit, Rng&) {
	// Gives the knot i along and j down. The upper edge is at 0.09 at both ends and sags to 0 in
	// the middle, and rows are 0.12 apart in the middle but closer toward the ends. Odd rows stand
	// 0.02 further out.
	const auto at = [](int i, int j) {
		const float x = -0.75f + 0.15f * float(i);
		return vec3(
			x, 0.12f * std::abs(x) - 0.12f * float(j) * (1 - 0.25f * std::abs(x)), 0.04f + 0.02f * float(j % 2));
	};
	kit.kind = KIND_PLAIN;
	for (int j = 0; j <= 5; ++j)
		for (int i = 0; i < 10; ++i) {
			// Even rows slant to the right and odd ones to the left, which makes the meshes. At i
			// = 0 an odd row would go to -1, so it is held at 0.
			if (j < 5)
				kit.rod(at(i, j), at(i + 1 - (j % 2) * 2 < 0 ? 0 : i + 1 - (j % 2) * 2, j + 1), 0.0075f, 0.0075f,
					"b8a47a", 3);
			// True for rows 0 and 5 only: the thicker cord along the upper and lower edge.
			if (j % 5 == 0) kit.rod(at(i, j), at(i + 1, j), 0.011f, 0.011f, "9a8558", 3);
		}
	for (int i = 0; i <= 10; i += 2) kit.sphere(at(i, 0) + vec3(0, 0, 0.02f), 0.05f, i % 4 ? "e9e2d0" : "d9584a", 7, 5);
}

void life_ring(MeshKit& kit, Rng&) {
	kit.kind = KIND_PLAIN;
	kit.torus({0, 0, 0.06f}, 0.22f, 0.06f, "f4efe2", 18, 6, FACE_Z);
	for (int i = 0; i < 4; ++i) {
		const float turn = PI / 2 * float(i) + PI / 4;
		// The bands are turned with the ring, so their 0.14 lies across its tube. That is 0.12
		// thick, and the bands are larger both ways, so they show all around it.
		kit.box(
			{0.22f * std::cos(turn), 0.22f * std::sin(turn), 0.06f}, {0.14f, 0.09f, 0.135f}, "d9584a", rolled(turn));
	}
}

void oars(MeshKit& kit, Rng&) {
	kit.kind = KIND_WOOD;
	for (const float side: SIDES) {
		// The two oars are 0.04 apart in depth, as much as a shaft is thick, so one passes in
		// front of the other where they cross.
		const vec3 low(-0.75f * side, -0.22f, 0.045f + 0.02f * side), high(0.6f * side, 0.2f, 0.045f + 0.02f * side);
		kit.rod(low, high, 0.02f, 0.02f, "d2a86e", 6);
		// The blade's middle is 0.16 past the shaft's end, and half its length is 0.18, so it
		// still covers the last 0.02 of the shaft.
		kit.box(high + 0.16f * glm::normalize(high - low), {0.36f, 0.13f, 0.02f}, side > 0 ? "5b8ac2" : "d9584a",
			rolled(std::atan2(high.y - low.y, high.x - low.x)));
	}
}

void trophy_fish(MeshKit& kit, Rng&) {
	kit.kind = KIND_WOOD;
	bevel_box(kit, {0, 0, 0.025f}, {0.86f, 0.4f, 0.05f}, 0.02f, WALNUT);
	kit.kind = KIND_PLAIN;
	kit.sphere({-0.03f, 0.01f, 0.08f}, {0.27f, 0.11f, 0.05f}, "6f9fb0", 12, 6);
	kit.sphere({-0.05f, -0.04f, 0.085f}, {0.22f, 0.06f, 0.045f}, "e9e2d0", 10, 5);
	// The tail starts at x 0.22, inside the body, which ends at 0.24, so no gap opens between
	// them.
	flat(kit, {{0, 0}, {0.14f, 0.12f}, {0.11f, 0}, {0.14f, -0.12f}}, {0.22f, 0.01f, 0.09f}, "4f7f98");
	flat(kit, {{-0.1f, 0}, {0.1f, 0}, {0.06f, 0.09f}}, {-0.02f, 0.1f, 0.09f}, "4f7f98");
	kit.sphere({-0.21f, 0.035f, 0.115f}, 0.016f, "262322", 5, 4);
	kit.kind = KIND_METAL;
	kit.box({0, -0.16f, 0.053f}, {0.22f, 0.045f, 0.006f}, BRASS);
}

// ---- the guild, the tower, the hall
void swords(MeshKit& kit, Rng&) {
	kit.kind = KIND_WOOD;
	slab(kit, Outline{{0, -0.3f}, {0.23f, -0.02f}, {0.21f, 0.24f}, {-0.21f, 0.24f}, {-0.23f, -0.02f}}, 0, 0.05f,
		"7a3a34");
	// The smaller field begins at 0.05, where the larger one ends, which leaves a rim of the
	// darker colour.
	slab(kit, Outline{{0, -0.21f}, {0.15f, 0}, {0.14f, 0.17f}, {-0.14f, 0.17f}, {-0.15f, 0}}, 0.05f, 0.06f, "d9b44a");
	for (const float side: SIDES) {
		const mat3 lean = rolled(0.75f * side);
		const vec3 at(0, 0, 0.08f + 0.012f * side);
		kit.kind = KIND_METAL;
		// Blade, guard and grip are set off along the leaning axis, so they stay in one line at
		// any angle. The points are up, and side keeps the blades 0.024 apart in depth.
		kit.box(at + lean * vec3(0, 0.14f, 0), {0.055f, 0.72f, 0.014f}, STEEL, lean);
		kit.box(at + lean * vec3(0, -0.24f, 0), {0.2f, 0.035f, 0.035f}, BRASS, lean);
		kit.kind = KIND_WOOD;
		kit.box(at + lean * vec3(0, -0.33f, 0), {0.035f, 0.16f, 0.03f}, DARK_WOOD, lean);
	}
}

void banner(MeshKit& kit, Rng&) {
	kit.kind = KIND_WOOD;
	kit.rod({-0.36f, 0, 0.05f}, {0.36f, 0, 0.05f}, 0.018f, 0.018f, DARK_WOOD, 6);
	kit.kind = KIND_CLOTH;
	slab(kit, Outline{{-0.3f, -0.95f}, {0, -0.78f}, {0.3f, -0.95f}, {0.3f, 0}, {-0.3f, 0}}, 0.03f, 0.04f, "3f5a7a");
	kit.kind = KIND_PLAIN;
	// Trim, emblem and the light in it lie in layers before the cloth, whose front is at 0.04;
	// without these small steps they would flicker.
	kit.box({0, -0.07f, 0.043f}, {0.6f, 0.05f, 0.006f}, "d9b44a");
	flat(kit, {{-0.1f, -0.12f}, {0.1f, -0.12f}, {0.1f, 0.08f}, {0, 0.17f}, {-0.1f, 0.08f}}, {0, -0.42f, 0.043f},
		"d9b44a");
	kit.kind = KIND_GLOW;
	flat_disc(kit, {0, -0.42f, 0.046f}, vec2(0.05f, 0.07f), "ffd98a", 8);
}

void lamps(MeshKit& kit, Rng&) {  // one for each who is below; a hook is empty
	kit.kind = KIND_WOOD;
	kit.box({0, 0.06f, 0.02f}, {1.5f, 0.09f, 0.04f}, DARK_WOOD);
	for (int i = 0; i < 6; ++i) {
		const float x = -0.62f + 0.25f * float(i);
		hook(kit, {x, 0.05f, 0.03f});
		// The hook is drawn before this, so the fifth place still shows one.
		if (i == 4) continue;
		kit.kind = KIND_METAL;
		kit.torus({x, -0.02f, 0.1f}, 0.05f, 0.007f, IRON, 8, 4, FACE_Z);
		kit.cylinder({x, -0.13f, 0.1f}, 0.055f, 0.02f, 0.05f, BRASS, 7);
		kit.cylinder({x, -0.28f, 0.1f}, 0.055f, 0.05f, 0.035f, BRASS, 7);
		kit.kind = KIND_GLOW;
		// The glass stands from -0.25 to -0.13, between the foot below and the cap above, so the
		// three have to be moved together.
		kit.cylinder({x, -0.25f, 0.1f}, 0.04f, 0.04f, 0.12f, i % 2 ? "ffd98a" : "c9b48a", 7);
	}
}

void star_chart(MeshKit& kit, Rng& rng) {
	kit.kind = KIND_CLOTH;
	kit.box({0, 0, 0.02f}, {0.95f, 0.75f, 0.02f}, "2b2f5a");
	kit.kind = KIND_PLAIN;
	kit.torus({0, 0, 0.032f}, 0.3f, 0.006f, "b8a86a", 20, 4, FACE_Z);
	kit.torus({0, 0, 0.032f}, 0.2f, 0.005f, "b8a86a", 18, 4, FACE_Z);
	kit.kind = KIND_GLOW;
	for (int i = 0; i < 14; ++i) {
		// A star is at most 0.36 from the middle, and 0.324 up or down. The chart reaches 0.475
		// and 0.375, so none falls off its edge.
		const float turn = draw(rng, 0, 6.28), out = draw(rng, 0.05, 0.36), size = draw(rng, 0.01, 0.022);
		flat_disc(kit, {out * std::cos(turn), 0.9f * out * std::sin(turn), 0.036f}, vec2(size), "f4e8b0", 5);
	}
}

void moons(MeshKit& kit, Rng&) {
	kit.kind = KIND_PLAIN;
	kit.rod({-0.6f, 0, 0.05f}, {0.6f, 0, 0.05f}, 0.006f, 0.006f, "8a7a9a", 3);
	for (int i = 0; i < 5; ++i) {
		const vec3 at(-0.5f + 0.25f * float(i), -0.18f - 0.05f * float(i == 2), 0.05f);
		kit.kind = KIND_PLAIN;
		kit.rod(at, {at.x, 0, 0.05f}, 0.004f, 0.004f, "8a7a9a", 3);
		kit.kind = KIND_GLOW;
		flat_disc(kit, at, vec2(0.085f), "e9dca0", 14);
		kit.kind = KIND_PLAIN;
		// A dark disc in front covers part of the bright one. It is shifted by 0.11 on the outer
		// moons and by 0.055 on the inner ones, so those are narrower. The middle one has none and
		// is full.
		if (i != 2) flat_disc(kit, at + vec3(0.055f * float(2 - i), 0, 0.004f), vec2(0.08f), "4a4258", 14);
	}
}

void ivy(MeshKit& kit, Rng& rng) {  // it has found a crack
	kit.kind = KIND_PLAIN;
	for (int strand = 0; strand < 4; ++strand) {
		vec3 at(0.12f * float(strand) - 0.2f, 0, 0.03f);
		for (int i = 0; i < 9; ++i) {
			// Values in braces are worked out from left to right, so the two draws keep their
			// order and a seed gives the same ivy. Nine steps of 0.08 to 0.15 make a strand 0.72
			// to 1.35 long.
			const vec3 next = at + vec3{draw(rng, -0.09, 0.09), -draw(rng, 0.08, 0.15), 0};
			kit.rod(at, next, 0.008f, 0.007f, "5f5a38", 3);
			leaf_out(kit, next, draw(rng, -1.2, 1.2), 0.1f, 0.08f, 0.02f, 0.05f, PLANT_GREENS[size_t(i % 3)]);
			at = next;
		}
	}
}

void cracks(MeshKit& kit, Rng& rng) {  // from the ceiling down
	kit.kind = KIND_PLAIN;
	const auto run = [&](vec3 at, int steps, float aside) {
		for (int i = 0; i < steps; ++i) {
			// The crack grows thinner as it goes: in a run of 8 steps a piece starts 0.016 thick
			// at first and 0.0046 at last.
			const float along = draw(rng, -0.09, 0.09), down = draw(rng, 0.05, 0.13),
						thick = 0.013f * (1 - float(i) / float(steps));
			const vec3 next = at + vec3(along + aside, -down, 0);
			kit.rod(at, next, thick + 0.003f, thick + 0.001f, "5c5342", 3);
			at = next;
		}
	};
	run({0, 0.4f, 0.004f}, 8, 0);
	// A shorter branch starts lower down and drifts to the right by 0.07 a step.
	run({0.02f, 0.14f, 0.004f}, 4, 0.07f);
}

void cobweb(MeshKit& kit, Rng&) {  // in an upper corner on the left
	kit.kind = KIND_CLOTH;
	for (int i = 0; i <= 4; ++i) {
		// Five threads spread from the corner, from straight right to straight down, 22.5 degrees
		// apart.
		const float turn = -PI / 2 * float(i) / 4;
		kit.rod({0, 0, 0.02f}, {0.55f * std::cos(turn), 0.55f * std::sin(turn), 0.02f}, 0.005f, 0.004f, "cfcabc", 3);
		// The cross threads join a thread to the next one, so the last has none.
		for (int k = 1; i < 4 && k < 5; ++k) {
			const float far = 0.12f * float(k), next = turn - PI / 8;
			kit.rod({far * std::cos(turn), far * std::sin(turn), 0.02f},
				{far * std::cos(next), far * std::sin(next), 0.02f}, 0.004f, 0.004f, "cfcabc", 3);
		}
	}
}

// The ids are what a room's dressing asks for, and they need not be the function's name:
// "horseshoes" is drawn by shoes. Only the lamps bring a light of their own.
constexpr Things::Recipe rows[] = {{"pitchfork", pitchfork}, {"shovel", shovel}, {"rake", rake}, {"broom", broom},
	{"rope", rope}, {"horseshoe", horseshoe}, {"harness", harness}, {"cowbells", cowbells}, {"hay_hatch", hay_hatch},
	{"barn_door", barn_door}, {"nest_boxes", nest_boxes}, {"tongs", tongs}, {"horseshoes", shoes}, {"saws", saws},
	{"rails", rails}, {"net", net}, {"life_ring", life_ring}, {"oars", oars}, {"trophy_fish", trophy_fish},
	{"swords", swords}, {"banner", banner}, {"lamps", lamps, {2.0f, 0.5f, 0.3f, {0, -0.2f, 0.25f}}},
	{"star_chart", star_chart}, {"moons", moons}, {"ivy", ivy}, {"cracks", cracks}, {"cobweb", cobweb}};
}
// The family is only a view of rows, which lives as long as the program. It is set at compile
// time, so it is ready before any other static object is built.
constinit const Things::Family Things::TOOLS = rows;
