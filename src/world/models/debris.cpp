// Mushrooms, what the sea brings, what has to be cleared away, and spots to dig.
#include "world/models/building_kit.h"
#include "world/models/plants.h"
#include "world/models/rocks.h"
#include "world/models/trees.h"

#include <cmath>

using namespace PropModels;

// Two outlines of radius and height, turned around the foot. The cap begins at 0.72 of the height
// and the stem ends at 0.85, so the stem's top is hidden inside the cap. Spots go on last, with
// their own kind.
void PropModels::mushroom(MeshKit& kit, vec3 foot, const Mushroom& look) {
	const float h = look.height, r = look.radius;
	const vec2 stem[] = {{0.42f * r, 0}, {0.36f * r, 0.5f * h}, {0.32f * r, 0.85f * h}, {0, 0.85f * h}};
	const vec2 cap[] = {
		{0, 0}, {0.95f * r, 0}, {r, 0.18f * r}, {0.82f * r, 0.55f * r}, {0.45f * r, 0.8f * r}, {0, 0.88f * r}};
	const vec3 neck = foot + vec3(0, 0.72f * h, 0);
	mat(kit, KIND_PLAIN);
	lathe(kit, foot, stem, look.stem, 7);
	lathe(kit, neck, cap, look.cap, 9);
	mat(kit, look.spot_kind);
	for (int k = 0; k < 4; ++k) {
		const float a = 2 * PI * float(k) / 4 + 0.5f, x = std::cos(a), z = std::sin(a);
		// The cap's outline falls from 0.8 at radius 0.45 to 0.55 at 0.82, so at 0.72 it is about
		// 0.62 high and the spot lies on the skin. (0.56, 0.83) is the normal of that same
		// stretch, so new cap points need new numbers here.
		kit.sphere(neck + vec3(0.72f * x, 0.62f, 0.72f * z) * r, {0.2f * r, 0.07f * r, 0.2f * r}, look.spot, 5, 2,
			basis_up({0.56f * x, 0.83f, 0.56f * z}));
	}
}

// No scythe gets to the foot of what lies about: there grass leans on it, now taller, now lower. Snow presses it down.
static void grown_in(MeshKit& kit, vec2 reach, int blades, float tall) {
	// The golden angle in radians: however many blades there are, they spread evenly around
	// without lining up.
	constexpr float GOLDEN = 2.39996f;
	mat(kit, KIND_GRASS, 0.5f);
	for (int i = 0; i < blades; ++i) {
		// Steps of 7 through tenths scatter the values (0, 0.7, 0.4, 0.1 and so on) without an
		// Rng, so the grass is the same on each build. family makes three waves of height around
		// the thing, shifted by its width.
		const float a = GOLDEN * float(i), part = float(i * 7 % 10) / 10,
					family = 0.7f + 0.3f * std::sin(3 * a + 9 * reach.x);
		const vec3 root = vec3(reach.x, 0, reach.y) * out_at(a) * (0.96f + 0.24f * part) - vec3(0, 0.01f, 0);
		const float height = tall * family * (1 - 0.4f * part);
		// Turned back toward the middle, give or take about a radian, so the blades lean against
		// the thing.
		blade(kit, root, a + PI + 2.4f * part - 1.2f, height, 0.042f, 0.3f * height,
			Colour("54803f").lightened(0.05f * part));
	}
}

// Marks wood through its alpha, from the corner numbered first to the end; corners of other kinds
// stay as they are. Take first from kit.corners.size() before drawing the bark, and call this
// before adding wood that must not get the mark, as big_log does with its broken ends.
void PropModels::mossy_bark(MeshKit& kit, size_t first) {
	for (size_t i = first; i < kit.corners.size(); ++i)
		if (kit.corners[i].kind == KIND_WOOD) kit.corners[i].colour.a = 252 / 255.f;
}

static void mushroom_deco(MeshKit& kit) {
	mushroom(kit, {-0.08f, 0, 0.02f}, {.cap = "c8503e"});
	mushroom(kit, {0.14f, 0, 0.1f}, {.height = 0.2f, .radius = 0.095f, .cap = "d0654a"});
	mushroom(kit, {0.05f, 0, -0.14f}, {.height = 0.15f, .radius = 0.07f, .cap = "b9463a"});
}

static void driftwood(MeshKit& kit) {
	const Colour grey = "b9ab94";
	mat(kit, KIND_WOOD);
	kit.rod({-0.44f, 0.07f, 0.12f}, {0.44f, 0.1f, -0.1f}, 0.085f, 0.055f, grey, 7);
	kit.rod({0.1f, 0.1f, -0.02f}, {0.3f, 0.2f, 0.22f}, 0.04f, 0.02f, grey.lightened(0.05f), 5);
	kit.rod({-0.2f, 0.08f, 0.06f}, {-0.34f, 0.16f, -0.18f}, 0.035f, 0.018f, grey.darkened(0.05f), 5);
	kit.sphere({-0.47f, 0.08f, 0.12f}, {0.11f, 0.1f, 0.1f}, grey.darkened(0.06f), 7, 4, mat3(1), 0.2f);
}

// A candle behind glass, on a post beside the way that field stones hold.
static void way_lantern(MeshKit& kit) {
	const Colour iron = "2f3436";
	mat(kit, KIND_STONE);
	for (const vec3 at: {vec3(0.11f, 0.03f, 0.07f), vec3(-0.1f, 0.025f, 0.09f), vec3(0.01f, 0.03f, -0.11f)})
		kit.blob(at, {0.11f, 0.075f, 0.1f}, Colour("98938a").darkened(at.x), 0.2f, 6, 3);
	mat(kit, KIND_WOOD);
	kit.cylinder({0, -0.02f, 0}, 0.075f, 0.06f, 0.17f, "7a5c42", 6);
	mat(kit, KIND_METAL);
	kit.box({0, 0.155f, 0}, {0.24f, 0.025f, 0.24f}, iron);
	for (const float x: {-0.095f, 0.095f})
		for (const float z: {-0.095f, 0.095f}) kit.box({x, 0.25f, z}, {0.028f, 0.18f, 0.028f}, iron);
	// Four sides turned by 45 degrees put the roof's corners above the posts: 0.175 along the
	// diagonal is 0.124 on each axis, just past the posts' outer faces at 0.109.
	kit.cone({0, 0.335f, 0}, 0.175f, 0.09f, iron, 4, yawed(PI / 4));
	mat(kit, KIND_GLOW);
	kit.box({0, 0.25f, 0}, {0.19f, 0.17f, 0.19f}, "ffc766");
}

// Seven wedges fan out from the hinge over 2.4 radians, centred on -z. Each is folded along a
// ridge 0.05 high between rims at 0.012, and its two halves differ in shade so that the ribs show.
// tri_facing is told UP, so the wedges need no care about corner order.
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
	// The bands stand slightly proud of the cone: 0.02 along its length of 0.17 the cone's radius
	// is 0.053, against the band's 0.057. With a wider cone they would vanish inside it.
	kit.cylinder({0.12f, 0.05f, -0.04f}, 0.057f, 0.05f, 0.02f, "b98a5a", 7, false, lying);
	kit.cylinder({0.18f, 0.05f, -0.04f}, 0.035f, 0.03f, 0.015f, "b98a5a", 7, false, lying);
	kit.sphere({0.09f, 0.045f, -0.04f}, {0.03f, 0.045f, 0.045f}, "f4e6cc", 6, 3);
}

static void debris_twig(MeshKit& kit) {
	const Colour bark = Colour("66513d").faded(BuildingModels::SMOOTH);  // too thin for snow
	kit.push_at({0, -0.022f, 0});                                        // it has lain there for long
	const vec3 from(-0.36f, 0.05f, 0.1f), knee(-0.02f, 0.06f, -0.02f), to(0.34f, 0.045f, -0.14f);
	mat(kit, KIND_PLAIN);
	kit.rod(from, knee, 0.055f, 0.047f, bark, 7);
	kit.rod(knee, to, 0.047f, 0.03f, bark.lightened(0.05f), 7);
	kit.sphere(knee, {0.05f, 0.048f, 0.05f}, bark.darkened(0.08f), 7, 4);
	kit.sphere(from, 0.05f, "a48b6a", 6, 3);
	kit.rod(knee + vec3(0.04f, 0, 0), {0.24f, 0.05f, 0.12f}, 0.022f, 0.01f, bark.lightened(0.08f), 5);
	kit.rod({0.16f, 0.05f, -0.07f}, {0.36f, 0.06f, -0.28f}, 0.018f, 0.008f, bark.lightened(0.1f), 5);
	mat(kit, KIND_FOLIAGE, 0.1f);
	leaf_out(kit, {0.24f, 0.055f, 0.12f}, 0.9f, 0.12f, 0.05f, 0, 0.02f, "6b8f3e");
	leaf_out(kit, {0.36f, 0.065f, -0.28f}, -0.6f, 0.11f, 0.045f, 0, 0.02f, "8a9a45");
	leaf_out(kit, {0.3f, 0.05f, -0.13f}, 2.2f, 0.09f, 0.04f, 0, 0.02f, "a8823c");
	// Popped before the grass, which has to grow from the ground and not from the lowered twig.
	kit.pop();
	grown_in(kit, {0.3f, 0.14f}, 22, 0.27f);
}

static void debris_stone(MeshKit& kit, Rng& rng) {
	mat(kit, KIND_STONE);
	// Chance comes from one rng, drawn in this order: a draw added or moved changes the stones
	// after it. The optional third stone comes last, so it shifts nothing before it.
	const float yaw = any_angle(rng), aside = draw(rng, 0.3, 1.3), size = draw(rng, 0.13, 0.2);
	worn_stone(kit, {-0.05f, 0, -0.04f}, {0.36f, draw(rng, 0.36, 0.46), 0.3f}, "9a978f", rng, yaw, 0.1f);
	worn_stone(kit, out_at(aside) * 0.38f, {1.15f * size, size, 0.9f * size}, "a8a59c", rng, yaw + 1, 0.1f);
	if (size > 0.17f) worn_stone(kit, out_at(aside + 2.6f) * 0.4f, vec3(0.1f, 0.08f, 0.085f), "928d84", rng, yaw + 2);
	grown_in(kit, {0.38f, 0.36f}, 44, 0.4f);
}

static void boulder(MeshKit& kit, Rng& rng) {
	mat(kit, KIND_STONE);
	worn_stone(kit, {-0.1f, 0, -0.1f}, {0.9f, 1.04f, 0.8f}, "8e8b84", rng, draw(rng, -0.6, 0.6), 0.1f);
	// What has broken off it lies together: strewn all around it would be the head and feet of a tortoise.
	worn_stone(kit, {0.68f, 0, 0.4f}, {0.4f, 0.42f, 0.33f}, "99968e", rng, any_angle(rng), 0.1f);
	worn_stone(kit, {0.98f, 0, 0.02f}, {0.22f, 0.19f, 0.19f}, "a19e95", rng, any_angle(rng), 0.1f);
	grown_in(kit, {0.95f, 0.88f}, 120, 0.5f);
}

// Bark stands around the rim where the tree broke off: nine splinters, with notches between them.
static void ragged_rim(MeshKit& kit, Rng& rng, Colour bark) {
	constexpr int COUNT = 18;
	vec3 outer[COUNT + 1], inner[COUNT + 1];
	for (int i = 0; i < COUNT; ++i) {
		// Even corners are splinters with a drawn angle and a top between 0.8 and 0.9; odd ones
		// are notches, fixed at 0.76.
		const float a = 2 * PI * float(i) / COUNT + (i % 2 ? 0.f : draw(rng, -0.15, 0.15));
		const float top = 0.74f + (i % 2 ? 0.02f : draw(rng, 0.06, 0.16));
		outer[i] = vec3(0.675f * std::cos(a), top, 0.675f * std::sin(a)), inner[i] = outer[i] * vec3(0.88f, 1, 0.88f);
	}
	// The first corner is copied, not computed again: a new draw would leave a crack where the
	// ring closes.
	outer[COUNT] = outer[0], inner[COUNT] = inner[0];
	// foot flattens a point to the ground and low lifts it to 0.7, just under the stump's top at
	// 0.74, so that no gap opens below the rim.
	constexpr vec3 foot(1, 0, 1), low(0, 0.7f, 0);
	for (int i = 0; i < COUNT; ++i) {
		const vec3 out = (outer[i] + outer[i + 1]) * foot;
		const auto piece = [&](vec3 a, vec3 b, vec3 c, vec3 d, Colour colour, vec3 want) {
			tri_facing(kit, a, b, c, colour, want), tri_facing(kit, a, c, d, colour, want);
		};
		piece(outer[i] * foot + low, outer[i + 1] * foot + low, outer[i + 1], outer[i], bark, out);
		piece(inner[i] * foot + low, inner[i + 1] * foot + low, inner[i + 1], inner[i], bark.darkened(0.15f), -out);
		piece(inner[i], inner[i + 1], outer[i + 1], outer[i], bark.lightened(0.08f), {0, 1, 0});
	}
}

static void big_stump(MeshKit& kit, Rng& rng) {
	const Colour bark = "6e5845", wood = "d6ae78";
	mat(kit, KIND_WOOD);
	rooted(kit, {.low = 0.77f, .high = 0.66f, .height = 0.74f, .reach = 0.19f, .count = 7, .turn = 0.2f}, bark);
	ragged_rim(kit, rng, bark.lightened(0.05f));
	mat(kit, KIND_SNOWCAP);
	kit.cylinder({0, 0.72f, 0}, 0.66f, 0.655f, 0.03f, wood.darkened(0.12f), 14);
	// Rings shrink by 0.13 and rise by 0.003 each, so the smaller lies above the larger and they
	// do not flicker in one plane.
	for (int k = 0; k < 4; ++k)
		kit.disc({0, 0.753f + 0.003f * float(k), 0}, 0.56f - 0.13f * float(k), k % 2 ? wood.darkened(0.1f) : wood, 14);
	mat(kit, KIND_FOLIAGE, 0.3f);
	leaf_out(kit, {0.62f, 0.3f, 0.42f}, 0.9f, 0.2f, 0.06f, 0.12f, 0.02f, "5d8a3e");
	leaf_out(kit, {0.62f, 0.3f, 0.42f}, 2.3f, 0.17f, 0.05f, 0.14f, 0.02f, "6c9444");
	mushroom(kit, {-0.72f, 0, 0.48f}, {.height = 0.2f, .radius = 0.09f, .cap = "c98a4a", .spot = "f3e2c4"});
	grown_in(kit, {0.98f, 0.98f}, 120, 0.5f);
}

// Where a trunk has snapped, its fibres stand out around the rim.
static void splinters(MeshKit& kit, vec3 end, vec3 way, float radius, Colour bark, Colour wood) {
	constexpr int COUNT = 16;
	constexpr float lengths[COUNT] = {
		0.05f, 0.22f, 0.12f, 0.03f, 0.16f, 0.3f, 0.2f, 0.07f, 0.04f, 0.13f, 0.26f, 0.17f, 0.05f, 0.1f, 0.24f, 0.09f};
	const mat3 basis = basis_up(way);
	const auto on_rim = [&](float at) {
		const float a = 2 * PI * at / COUNT;
		return radius * (basis * vec3(std::cos(a), 0, std::sin(a)));
	};
	for (int i = 0; i < COUNT; ++i) {
		// Each fibre's foot is 1.6 steps wide, from 0.3 before its place to 0.3 past the next, so
		// neighbours overlap, and it begins 0.05 inside the trunk. way must have length 1, or
		// depth and lengths would scale with it.
		const vec3 from = end - 0.05f * way + on_rim(float(i) - 0.3f), to = end - 0.05f * way + on_rim(float(i) + 1.3f);
		const vec3 out = on_rim(float(i) + 0.5f), tip = end + lengths[i] * way + 0.9f * out;
		tri_facing(kit, from, to, tip, bark, out), tri_facing(kit, from, to, tip, wood, -out);
	}
}

// What years in the grass have made of a trunk: ridges of bark, a burl, moss that creeps down its sides.
static void aged(MeshKit& kit, vec3 from, vec3 to, Colour bark) {
	// Offsets go in the y-z plane, so this fits a trunk that lies roughly along x.
	const auto skin = [&](float along, float around, float out) {  // around: 0 on top, toward the viewer
		return glm::mix(from, to, along) + out * vec3(0, std::cos(around), std::sin(around));
	};
	mat(kit, KIND_WOOD);
	const size_t first = kit.corners.size();
	for (int i = 0; i < 16; ++i) {  // furrowed, each ridge broken somewhere
		const float around = -1 + 0.19f * float(i), gap = float(i * 7 % 16) / 16,
					end = 0.93f + 0.07f * float(i % 3) / 2;
		const auto ridge = [&](float begin, float stop, float shade) {
			// Pieces under 0.1 are left out. For i = 2 the gap is 14/16 = 0.875 and the end 1, so
			// the second piece would start at 0.905 and be 0.095 long: only the first is drawn.
			if (stop - begin < 0.1f) return;
			kit.rod(skin(begin, around, 0.365f), skin(stop, around + 0.07f, 0.345f), 0.055f, 0.048f,
				bark.darkened(shade), 5);
		};
		ridge(0.02f, gap - 0.02f, 0.04f * float(i % 4)), ridge(gap + 0.03f, end, 0.04f * float((i + 2) % 4));
	}
	// Lit like one round trunk, or snow would lie on it in stripes.
	const vec3 way = glm::normalize(to - from);
	// Just the ridges lie between first and here: burl and stub are added afterwards and keep
	// their own normals.
	for (size_t i = first; i < kit.corners.size(); ++i) {
		const vec3 off = kit.corners[i].position - from, out = glm::normalize(off - way * glm::dot(off, way));
		kit.corners[i].normal = glm::normalize(glm::mix(kit.corners[i].normal, out, 0.65f));
	}
	kit.blob(skin(0.7f, 1.1f, 0.33f), {0.17f, 0.13f, 0.13f}, bark.darkened(0.05f), 0.2f, 8, 5);
	kit.rod(skin(0.27f, 0.8f, 0.3f), skin(0.2f, 0.95f, 0.62f), 0.085f, 0.05f, bark, 6);  // a second stub
}

// No tree is a pipe: thick at its foot, bent, with swellings.
static void grown_askew(MeshKit& kit, size_t first, vec3 from, vec3 to) {
	// Moves the corners since first by their share of the way along the trunk. Thickness falls
	// from about 1.14 at the foot to 0.86 at the tip. The bend is half a sine, so both ends stay
	// on the axis while the middle shifts by 0.13 toward the viewer and sinks by 0.05.
	for (size_t i = first; i < kit.corners.size(); ++i) {
		vec3& at = kit.corners[i].position;
		const float along = glm::dot(at - from, to - from) / glm::dot(to - from, to - from);
		const vec3 middle = glm::mix(from, to, along);
		const float thick = 1.1f - 0.24f * along + 0.045f * std::sin(8 * along + 1.5f);
		at = middle + thick * (at - middle) + vec3(0, -0.05f, 0.13f) * std::sin(PI * along);
	}
}

static void big_log(MeshKit& kit) {
	const Colour bark = "6f5a45", wood = "d6b07a";
	const vec3 from(-0.86f, 0.4f, 0.06f), to(0.86f, 0.37f, -0.06f), way = glm::normalize(to - from);
	const size_t first = kit.corners.size();
	mat(kit, KIND_WOOD);
	kit.rod(from, to, 0.4f, 0.37f, bark, 12);
	kit.rod({0.18f, 0.62f, 0.08f}, {0.36f, 0.95f, 0.3f}, 0.1f, 0.06f, bark, 6);
	aged(kit, from, to, bark);
	mossy_bark(kit, first);
	for (int k = 0; k < 3; ++k) {  // growth rings, square to the log
		const float out = 0.004f + 0.003f * float(k);
		const Colour shade = k % 2 ? wood.darkened(0.12f) : wood;
		kit.disc(to + way * out, 0.35f - 0.1f * float(k), shade, 12, basis_up(way));
		kit.disc(from - way * out, 0.37f - 0.1f * float(k), shade, 12, basis_up(-way));
	}
	kit.sphere({0.36f, 0.95f, 0.3f}, 0.06f, wood, 5, 3);
	splinters(kit, to, way, 0.37f, bark, wood.darkened(0.1f));
	// After all that belongs to the trunk and before fungi, mushrooms and grass: what is drawn
	// earlier bends together, and what comes later is placed to suit the log as bent.
	grown_askew(kit, first, from, to);
	mat(kit, KIND_PLAIN);
	for (const vec4 fungus:
		{vec4(-0.5f, 0.42f, 0.38f, 0.1f), vec4(-0.36f, 0.3f, 0.4f, 0.075f), vec4(0.52f, 0.45f, 0.33f, 0.08f)})
		kit.sphere(vec3(fungus), vec3(1, 0.35f, 0.8f) * fungus.w, "d9b98a", 7, 3);
	mushroom(kit, {0.3f, 0, 0.52f}, {.height = 0.26f, .radius = 0.11f, .cap = "c98a4a", .spot = "f3e2c4"});
	mushroom(kit, {0.14f, 0, 0.56f}, {.height = 0.18f, .radius = 0.08f, .cap = "bd7d42", .spot = "f3e2c4"});
	mushroom(kit, {0.44f, 0, 0.6f}, {.height = 0.14f, .radius = 0.065f, .cap = "d39a58", .spot = "f3e2c4"});
	grown_in(kit, {1.02f, 0.54f}, 120, 0.5f);
}

static void artifact_spot(MeshKit& kit, Rng& rng) {
	// Whoever stirs down there throws it out onto the snow, too.
	const Colour dirt = Colour("5e4330").faded(BuildingModels::SMOOTH),
				 skin = Colour("b98068").faded(BuildingModels::SMOOTH);
	mat(kit, KIND_PLAIN);
	std::vector<vec3> patch;
	for (int i = 0; i < 11; ++i) {
		const float a = 2 * PI * float(i) / 11, r = draw(rng, 0.26, 0.34);
		patch.push_back({r * std::cos(a), 0.012f, 0.85f * r * std::sin(a)});
	}
	poly(kit, patch, dirt, {0, -1, 0});
	for (int i = 0; i < 5; ++i) {
		const float a = 2 * PI * float(i) / 5 + 0.3f;
		kit.sphere(
			{0.26f * std::cos(a), 0.015f, 0.22f * std::sin(a)}, {0.04f, 0.025f, 0.035f}, dirt.lightened(0.1f), 5, 2);
	}
	// Fresh earth lies around it: on sand and at dusk the dark patch alone would be a hole.
	std::vector<vec3> thrown;
	// Spread by 1.24 to 1.46 and pressed to 0.6 of the height: 0.0072 lies below the patch's
	// 0.012, so the dark earth stays visible on top of the light.
	for (size_t i = 0; i < patch.size(); ++i)
		thrown.push_back(patch[i] * vec3(1.24f + 0.1f * float(i * 5 % 3), 0.6f, 1.26f + 0.1f * float(i * 7 % 3)));
	poly(kit, thrown, dirt.lightened(0.26f), {0, -1, 0});
	for (int i = 0; i < 7; ++i) {
		const float a = 2 * PI * float(i) / 7 + 0.12f, size = 0.045f + 0.012f * float(i * 5 % 3);
		kit.sphere({0.33f * std::cos(a), 0.012f, 0.29f * std::sin(a)}, {1.3f * size, 0.6f * size, size},
			dirt.lightened(0.22f + 0.05f * float(i % 3)), 6, 3, yawed(-a));
	}
	// Worms arch out of the earth and back in. They stay low: seen from above, upright ones behind somebody would grow out
	// of their hat.
	struct Worm {
		vec3 middle;
		float yaw, length;
	};
	for (const Worm& worm: {Worm{{-0.09f, 0, -0.04f}, 0.5f, 0.1f}, Worm{{0.1f, 0, -0.07f}, -0.7f, 0.085f},
			 Worm{{0.04f, 0, 0.11f}, 0.1f, 0.095f}}) {
		constexpr int PIECES = 5;
		// i runs over half a turn, so the cosine leads from one end to the other and the sine
		// lifts the middle: the ends lie at 0.012, the top at about 0.05. The doubled angle adds
		// an S-bend sideways.
		const auto at = [&](int i) {
			const float turn = PI * float(i) / PIECES;
			const vec3 along = out_at(worm.yaw), aside(-along.z, 0, along.x);
			return worm.middle - worm.length * std::cos(turn) * along + 0.03f * std::sin(2 * turn) * aside +
				   vec3(0, 0.012f + 0.042f * std::sin(turn), 0);
		};
		for (int i = 0; i < PIECES; ++i)
			kit.rod(at(i), at(i + 1), 0.021f, 0.021f, i == 2 ? skin.lightened(0.12f) : skin.lightened(0.03f), 5);
	}
}

// Id, builder and footprint. by_chance goes with builders that take an Rng, always_same with those
// that build the same each time. Height follows the mesh, so change them together: the lantern's
// roof ends at 0.335 + 0.09 = 0.425, and its row says 0.43.
static constexpr Recipe rows[] = {
	{"mushroom_deco", always_same<mushroom_deco>, {.solid = false, .height = 0.33f}},
	{"driftwood_deco", always_same<driftwood>, {.solid = false, .height = 0.22f}},
	{"shell_deco", always_same<shells>, {.solid = false, .height = 0.1f}},
	{"way_lantern", always_same<way_lantern>, {.solid = false, .height = 0.43f}},
	{"debris_stone", by_chance<debris_stone>, {.height = 0.47f}},
	{"debris_twig", always_same<debris_twig>, {.height = 0.3f}},
	{"boulder", by_chance<boulder>, {.w = 2, .d = 2, .height = 1.13f}},
	{"big_stump", by_chance<big_stump>, {.w = 2, .d = 2, .height = 0.9f}},
	{"big_log", always_same<big_log>, {.w = 2, .d = 2, .height = 1.01f}},
	{"artifact_spot", by_chance<artifact_spot>, {.solid = false, .height = 0.075f}},
};
constinit const Family PropModels::DEBRIS = rows;
