// Ripe tomatoes by the pond, and somebody else who likes them.
#include "window_acting.h"
#include "window_lake.h"
#include "window_sky.h"

#include "models/model_cache.h"
#include "models/outdoors/rocks.h"
#include "world/creatures/creature.h"
#include "world/scenery/scatter_kit.h"

namespace {
// Both rows count, as the loops run to LAST_ROW itself: each bed is ten tiles long and the four
// hold 40 vines. with_long_beds and grow_tomatoes go by the same numbers, which keeps each plant
// on wet soil.
constexpr int FIRST_ROW = 14, LAST_ROW = 23;
constexpr int BEDS[] = {42, 43, 48, 49};
constexpr vec2 BASKET(45.6f, 20.95f), GOAT(45.1f, 20.25f);
// Each is x, height and z. The tomatoes laid in summer_farm, the pressed grass in is_bare and the
// pebbles of draw_path all read them, so a tomato that is moved here takes its hollow along.
constexpr vec3 ROLLED_OFF[] = {{46.62f, 0.078f, 21.72f}, {45.25f, 0.08f, 21.75f}};  // tomatoes, out of the basket

// Two long beds that lead to the water, and a meadow between them.
GameState with_long_beds() {
	GameState state = lived_on(Season::summer);
	state.buildings.clear();
	MapState& farm = state.map_state("farm");
	for (int row = 13; row < 32; ++row)
		for (int col = 33; col <= 50; ++col) farm.objects.erase({col, row});
	for (const int col: BEDS)
		for (int row = FIRST_ROW; row <= LAST_ROW; ++row) farm.soil[{col, row}] = {.wet = true};
	return state;
}

ModelRef whole(const ModelRef& model) { return std::make_shared<Model>(model->data(Detail::full)); }

// One leaflet: two halves that rise from its middle, and a tip that hangs.
void leaflet(MeshKit& kit, vec3 root, vec3 way, float size, Colour colour) {
	constexpr vec2 EDGE[] = {
		{0, 0}, {0.16f, 0.24f}, {0.3f, 0.27f}, {0.42f, 0.36f}, {0.6f, 0.25f}, {0.74f, 0.22f}, {1, 0}};
	// way must have length one and must not point straight up or down, or the cross product is
	// zero and cannot be normalized. The callers see to that: they give it a level part and
	// normalize it.
	const vec3 side = glm::normalize(glm::cross(way, UP)), up = glm::cross(side, way);
	for (const float s: {-1.f, 1.f}) {
		const auto at = [&](vec2 on) {
			// The widest point (0.42, 0.36) rises by 0.108 - 0.044 = 0.064 of the length, while
			// the tip (1, 0) drops by 0.25.
			return root + size * (on.x * way + s * on.y * side + (0.3f * on.y - 0.25f * on.x * on.x) * up);
		};
		const vec3 normal = glm::normalize(up - 0.35f * s * side + 0.2f * way);
		const Colour half = s < 0 ? colour : colour.darkened(0.08f);
		// It starts at the second point, so the first 0.144 of the middle line stays open as a
		// notch beside the stalk.
		for (size_t i = 1; i + 1 < std::size(EDGE); ++i) {
			const vec3 a = at({0.9f * EDGE[i].x, 0}), b = at(EDGE[i]), c = at(EDGE[i + 1]),
					   d = at({0.9f * EDGE[i + 1].x, 0});
			// A leaflet has no thickness, so each triangle goes in twice, with the normal turned
			// round and a lighter shade the second time.
			for (const float face: {1.f, -1.f}) {
				const vec3 n = face * normal;
				const Colour shade = face > 0 ? half : half.lightened(0.06f);
				kit.tri_smooth(a, b, c, n, n, n, shade);
				kit.tri_smooth(a, c, d, n, n, n, shade);
			}
		}
	}
}

// Seven leaflets on a stalk that bends over.
void vine_leaf(MeshKit& kit, vec3 root, float turn, float length, Colour colour) {
	const vec3 out(std::sin(turn), 0, std::cos(turn));
	// It climbs until t = 0.35, is back at the height of its root at t = 0.7 and hangs below it
	// from there on.
	const auto stalk = [&](float t) { return root + length * (t * out + (0.42f * t - 0.6f * t * t) * UP); };
	kit.rod(stalk(0), stalk(0.4f), 0.011f, 0.008f, colour.darkened(0.05f), 6);
	kit.rod(stalk(0.4f), stalk(0.8f), 0.008f, 0.005f, colour.darkened(0.05f), 6);
	for (int i = 0; i < 7; ++i) {
		// i / 2 is a whole number, so the leaflets 0 to 5 sit in pairs at 0.3, 0.47 and 0.64, one
		// to each side. The seventh goes straight on near the end.
		const float t = i == 6 ? 0.78f : 0.3f + 0.17f * float(i / 2), aside = i == 6 ? 0 : i % 2 ? 1.1f : -1.1f;
		const vec3 way(std::sin(turn + aside), -0.35f, std::cos(turn + aside));
		leaflet(kit, stalk(t), glm::normalize(way), length * (i == 6 ? 0.52f : 0.44f), colour);
	}
}

// With the green star of its stalk.
void tomato(MeshKit& kit, vec3 at, float size, Colour colour) {
	kit.kind = KIND_GLAZE;
	kit.sphere(at, size * vec3(1, 0.88f, 1), colour, 20, 12);
	// leaflet sets no kind, so it has to be set here. The kit is also left that way, and
	// lay_tomato draws its bit of stalk next without setting one.
	kit.kind = KIND_PICKED;
	for (int k = 0; k < 5; ++k) {
		const float star = 2 * PI * float(k) / 5;
		leaflet(kit, at + UP * 0.86f * size, glm::normalize(vec3(std::sin(star), 0.1f, std::cos(star))), 0.8f * size,
			"4f7f34");
	}
}

// Ripe below, green on top.
void truss(MeshKit& kit, vec3 root, float turn, float ripe) {
	constexpr Colour RIPENS[] = {"a8bc4e", "e89a3c", "e2502c", "d8321f"};
	const vec3 out(std::sin(turn), 0, std::cos(turn)), side(out.z, 0, -out.x);
	for (int i = 0; i < 4; ++i) {
		const float size = (0.068f + 0.01f * float(i % 2)) * (0.7f + 0.3f * ripe);
		const vec3 at = root + (0.17f + 0.03f * float(i % 2)) * out + (i % 2 ? 0.07f : -0.06f) * side -
						(0.05f + 0.085f * float(i)) * UP;
		kit.kind = KIND_PICKED;
		kit.rod(root, at + UP * size, 0.008f, 0.006f, "5f8a3c", 5);
		// The fruits that hang lower are behind in colour. At ripe = 1 the four values are 4,
		// 3.65, 3.3 and 2.95, so three are red and the lowest takes the colour before it. At 0.15
		// all four are green, and the clamp catches the last, which falls below zero.
		tomato(kit, at, size, RIPENS[std::clamp(int(4 * ripe - 0.35f * float(i)), 0, 3)]);
	}
}

// Those of the game are seen from above. This one is looked at from beside it, and as high as a farmer.
void draw_vine(MeshKit& kit) {
	constexpr float HIGH = 1.5f, TURN = 2.4f;
	constexpr Colour GREENS[] = {"4c8136", "5a9140", "437531"};
	kit.kind = KIND_WOOD;
	kit.rod({-0.05f, 0, -0.03f}, {-0.03f, HIGH + 0.16f, -0.03f}, 0.024f, 0.02f, "a67c4e", 9);
	kit.kind = KIND_PICKED;
	kit.rod({}, {0.01f, HIGH - 0.05f, 0}, 0.028f, 0.012f, "5d8a3e", 9);
	for (int i = 0; i < 17; ++i) {
		const float up = float(i) / 17;
		// Steps of 2.4 radians, about 137 degrees, keep leaves from standing right above one
		// another. They shorten from 0.46 at the bottom to about 0.28 at the top.
		vine_leaf(kit, {0, 0.2f + (HIGH - 0.25f) * up, 0}, TURN * float(i), 0.46f - 0.2f * up * up, GREENS[i % 3]);
	}
	for (int i = 0; i < 6; ++i)
		truss(kit, {0, 0.5f + 0.16f * float(i), 0}, TURN * float(i) + 0.9f, 1 - 0.17f * float(i));
}

// From so low one sees between the trunks: no two that stand in front are alike, and what grows at their feet closes
// the wood.
void plant_edge(Object& scene) {
	constexpr struct {
		const char* prop;
		float x, z, wide, high, lean;
	} ALL[] = {{"tree_pine_4", 42.4f, 3.9f, 1, 1.12f, 0.02f}, {"tree_pine_4", 43.5f, 3, 0.7f, 0.68f, 0},
		{"thicket_birch", 45, 4.3f, 1.15f, 1.32f, 0.06f}, {"thicket_birch", 45.9f, 3.5f, 0.95f, 1.05f, -0.09f},
		{"tree_maple_4", 47.5f, 2.6f, 1.05f, 1.1f, -0.04f}, {"tree_pine_4", 49.2f, 3.9f, 0.82f, 0.92f, 0},
		{"tree_pine_3", 44.2f, 5.1f, 0.8f, 0.9f, 0}, {"tree_pine_3", 48.5f, 4.9f, 1.1f, 1.3f, 0},
		{"bush_large", 41.6f, 5, 1, 0.9f, 0}, {"bush_large", 43.4f, 4.9f, 1.1f, 1, 0},
		{"bush_small", 45.6f, 5, 1.1f, 1, 0}, {"bush_large", 46.9f, 4.6f, 1.2f, 1.15f, 0},
		{"bush_small", 50, 5.1f, 1.2f, 1, 0}, {"bush_large", 51.2f, 4.7f, 1.1f, 1.1f, 0}};
	for (const auto& one: ALL) {
		clear_way(scene, {one.x, one.z}, 1.2f);
		Shape& tree = scene.add<Shape>(one.prop, ModelCache::prop(one.prop), KitMaterial::of(one.prop));
		tree.position = {one.x, 0, one.z};
		// The turn comes from the place, so two of the same prop show different sides: the pines
		// at 42.4 and 43.5 are 3.3 radians apart.
		tree.rotation = {0, 3 * one.x, one.lean};
		tree.scale = {one.wide, one.high, one.wide};
	}
}

// The farm ends at a wall that somebody's grandfather has piled up. Here and there stones have come down.
void draw_wall(MeshKit& kit) {
	constexpr Colour STONES[] = {"a39c8c", "b1a998", "938b7b"};
	constexpr float FROM = 39.5f, TO = 54;
	// The seed is fixed, so the wall comes out the same each time. One more draw anywhere in the
	// loops would change the stones after it.
	Rng rng(31);
	kit.kind = KIND_STONE;
	for (int row = 0; row < 3; ++row)
		for (float x = FROM + 0.17f * float(row % 2); x < TO;) {
			const auto wide = float(rng.real(0.15, 0.27)), turn = float(rng.real(-0.3, 0.3)),
					   off = float(rng.real(-0.05, 0.05));
			// This is how many rows stand at x. It stays above 0.5, so the lowest row has no gaps,
			// while the upper two break off wherever the waves dip to 2 or to 1.
			const float stands = 2.6f + 1.3f * std::sin(1.7f * x) + 0.8f * std::sin(0.6f * x);
			// x moves on in two parts, before and after the stone, so that the stone sits inside
			// its own share of the wall: 0.372 tiles for a wide of 0.2.
			x += wide;
			if (float(row) < stands)
				PropModels::worn_stone(kit, {x, 0.17f * float(row) - 0.03f, 5.75f + 0.22f * std::sin(0.5f * x) + off},
					{1.12f * wide, 0.17f, 0.2f}, STONES[size_t(rng.whole(0, 2))], rng, turn, 0.3f);
			x += 0.86f * wide;
		}
	for (int i = 0; i < 9; ++i) {
		const auto x = float(rng.real(FROM, TO)), off = float(rng.real(0.3, 0.6)), size = float(rng.real(0.1, 0.2));
		PropModels::worn_stone(kit, {x, -0.02f, 5.75f + off}, {size, 0.7f * size, size}, STONES[size_t(i) % 3], rng, x);
	}
}

// Where one walks between the beds the grass has gone.
constexpr float PATH_FROM = 12.8f, PATH_TO = 27;
// The half width stays between 0.23 and 0.37. The ground, the pebbles, the clover and the mown
// strip all ask here, so a new bend moves them together.
vec2 path_at(float z) {  // its middle, and half its width
	return {46.42f + 0.2f * std::sin(0.62f * z) + 0.07f * std::sin(1.9f * z), 0.3f + 0.07f * std::sin(1.3f * z + 1)};
}
void draw_path(MeshKit& kit) {
	constexpr float PACE = 0.11f;
	constexpr int WIDE = 12;
	constexpr Colour DRY = "a88458", DAMP = "7a5a38", GREEN = "54762f";
	kit.kind = KIND_PLAIN;
	const auto point = [](int i, int k) {
		const float z = PATH_FROM + PACE * float(i), off = 2 * float(k) / WIDE - 1;
		const vec2 here = path_at(z);
		// The strip is laid about half as wide again as the path, to leave room for the fade into
		// green. Left and right rims wander apart because drift gets another second number past
		// the middle; the change does not show, since off is 0 at k = 6.
		const float wide = 1.5f * here.y * (1 + 0.35f * (drift({z, float(k > WIDE / 2)}, 0.5f, 501) - 0.5f));
		return vec3(here.x + off * wide, 0.012f + 0.012f * off * off, z);
	};
	for (int i = 0; PATH_FROM + PACE * float(i) < PATH_TO; ++i)
		for (int k = 0; k < WIDE; ++k) {
			// The quad goes in without a colour, and the corners it has added are then coloured by
			// where they lie. Quads that meet get the same colour at the same point, so no seams
			// show.
			const size_t first = kit.corners.size();
			kit.quad(point(i, k), point(i + 1, k), point(i + 1, k + 1), point(i, k + 1), {});
			for (size_t at = first; at < kit.corners.size(); ++at) {
				const vec3 here = kit.corners[at].position;
				const float off = std::abs(here.x - path_at(here.z).x) / path_at(here.z).y;
				const float clods = drift({here.x, here.z}, 0.16f, 502), patch = drift({here.x, here.z}, 0.7f, 503);
				// With both drifts at 0.5 the ground is bare up to off = 0.75, about 43 percent
				// green at the path's edge and all green from 1.3, which is inside the laid strip
				// of about 1.5.
				const float grown = glm::smoothstep(0.75f, 1.3f, off + 0.9f * (patch - 0.5f) + 0.5f * (clods - 0.5f));
				kit.corners[at].colour = DAMP.mixed(DRY, 0.2f + 0.9f * clods).mixed(GREEN, grown);
			}
		}
	Rng rng(5);
	kit.kind = KIND_STONE;
	for (int i = 0; i < 60; ++i) {
		const auto z = float(rng.real(PATH_FROM, PATH_TO)), off = float(rng.real(-1, 1)),
				   size = float(rng.real(0.012, 0.045));
		const vec2 at(path_at(z).x + off * path_at(z).y, z);
		// Such a pebble is sunk a tile deep instead of being skipped. hewn_stone is still handed
		// rng, so the pebbles after it do not hang on this test.
		const bool below =
			glm::distance(at, vec2(ROLLED_OFF[0].x, ROLLED_OFF[0].z)) < 0.4f;  // a tomato would float on it
		PropModels::hewn_stone(
			kit, {at.x, below ? -1 : 0.008f, at.y}, vec3(1, 0.6f, 0.9f) * size, i % 2 ? "b8ac98" : "978c7c", rng, z);
	}
}

// Clover in bloom beside it, and what the first dry days have brought down.
void draw_clover(MeshKit& kit) {
	Rng rng(12);
	for (int i = 0; i < 130; ++i) {
		const int patch = int(rng.whole(0, 6));
		const auto turn = float(rng.real(0, 2 * PI)), far = float(rng.real(0.05, 0.55)),
				   high = float(rng.real(0.12, 0.22));
		// The patches follow the path's bends, the odd ones at its right and the even ones at its
		// left, 1.65 tiles apart.
		const float z = 14.5f + 1.65f * float(patch), side = patch % 2 ? 0.8f : -0.85f;
		const vec3 foot(path_at(z).x + side + far * std::cos(turn), 0, z + 1.3f * far * std::sin(turn));
		const vec3 head = foot + vec3(0.03f * std::cos(3 * turn), high, 0.02f);
		kit.kind = KIND_PICKED;
		kit.rod(foot, head, 0.006f, 0.005f, "6f9a44", 4);
		for (int k = 0; k < 3; ++k) {
			const float way = turn + 2.1f * float(k);
			kit.card(foot + vec3(0.035f * std::cos(way), 0.62f * high, 0.035f * std::sin(way)), 0.05f, 0.055f, 0.006f,
				"5f9440", "4c7a34", 7, yawed(way));
		}
		kit.kind = KIND_CLOTH;
		const Colour petals = patch % 3 ? "f4efe4" : "d98ab4";
		for (const auto& [up, wide]: {std::pair(0.f, 0.026f), std::pair(0.016f, 0.021f)})
			kit.sphere(head + vec3(0, up, 0), vec3(wide, 0.8f * wide, wide), petals.darkened(up > 0 ? 0 : 0.1f), 9, 6);
	}
	kit.kind = KIND_PICKED;
	for (int i = 0; i < 26; ++i) {
		const auto x = float(rng.real(44.3, 47.9)), z = float(rng.real(15, 24)), turn = float(rng.real(0, 6)),
				   tilt = float(rng.real(-0.4, 0.4));
		// On the path there is no grass to hold a fallen leaf up, so there it lies lower.
		const bool on_path = std::abs(x - path_at(z).x) < path_at(z).y;
		kit.card({x, on_path ? 0.03f : 0.13f, z}, 0.034f, 0.06f, 0.01f, i % 3 ? "a89a44" : "a8783f", "90803a", 7,
			yawed(turn) * pitched(tilt));
	}
}

bool is_bare(vec2 at) {
	// The hollow is an oval, longer in z and set 0.16 beyond the tomato: for the first one it
	// reaches from z = 21.54 to 22.22.
	for (const vec3 lies: ROLLED_OFF)  // what has fallen has pressed it down
		if (glm::length((at - vec2(lies.x, lies.z + 0.16f)) / vec2(0.2f, 0.34f)) < 1) return true;
	// Only 0.82 of the half width is mown, so grass still leans over both rims of the path.
	return at.y > PATH_FROM && at.y < PATH_TO && std::abs(at.x - path_at(at.y).x) < 0.82f * path_at(at.y).y;
}

// One model serves all the plants. Each copy stands near the middle of its tile, and a shift, a
// turn and a size of its own hide that they are alike.
void grow_tomatoes(Object& scene) {
	Rng rng(12);
	std::vector<Copies::Copy> all;
	for (const int col: BEDS)
		for (int row = FIRST_ROW; row <= LAST_ROW; ++row) {
			const auto aside = float(rng.real(-0.08, 0.08)), turn = float(rng.real(0, 2 * PI)),
					   size = float(rng.real(0.9, 1.08));
			all.push_back({placed({float(col) + 0.5f + aside, 0, float(row) + 0.5f}, turn, size)});
		}
	scene.add<Copies>("tomatoes", whole(std::make_shared<Model>(draw_vine)), KitMaterial::shared()).set(std::move(all));
}

// Of split willow, as wide as two heads.
void draw_basket(MeshKit& kit) {
	constexpr int ROUNDS = 7, RIBS = 18;
	constexpr float FOOT = 0.27f, RIM = 0.36f, HIGH = 0.33f;
	// The root makes the side belly out early: a quarter of the way up it is already halfway from
	// FOOT to RIM, at 0.315.
	const auto wide = [](float up) { return glm::mix(FOOT, RIM, std::sqrt(up)); };
	kit.kind = KIND_WOOD;
	// This lining is a little narrower than the weave and closes the gaps between the rods.
	kit.cylinder({0, 0, 0}, FOOT - 0.03f, RIM - 0.035f, HIGH - 0.03f, "6e4a26", 24);
	for (int i = 0; i < ROUNDS; ++i) {
		const float up = (float(i) + 0.5f) / ROUNDS;
		for (int k = 0; k < RIBS; ++k) {  // over one rib, behind the next
			// RIBS has to be even. With an odd number the last piece of a round and the first
			// would both go over, or both behind, where they meet.
			const float from = 2 * PI * float(k) / RIBS, to = from + 2 * PI / RIBS,
						out = (i + k) % 2 ? 0.014f : -0.012f;
			const auto at = [&](float turn) {
				return vec3(std::sin(turn), 0, std::cos(turn)) * wide(up) + UP * up * HIGH;
			};
			// The middle of a straight piece lies at 0.985 of the radius. The factor 1.042 or
			// 0.964 brings it to about 1.026 outside or 0.949 inside, and that makes the weave.
			const vec3 bulge = (at(from) + at(to)) * 0.5f * vec3(1 + 3 * out, 1, 1 + 3 * out);
			kit.rod(at(from), bulge, 0.021f, 0.025f, i % 3 == 1 ? "b98a4e" : "d2a565", 7);
			kit.rod(bulge, at(to), 0.025f, 0.021f, i % 3 == 1 ? "b98a4e" : "d2a565", 7);
		}
	}
	kit.torus({0, HIGH, 0}, RIM, 0.03f, "a87840", 30, 8);
	// A whole ring stands upright here. Its upper half is the handle, and the lower half runs down
	// inside the weave.
	kit.torus({0, HIGH, 0}, RIM - 0.01f, 0.022f, "a87840", 30, 7, pitched(PI / 2));
}

constexpr float PICKED = 0.165f;  // tiles across, a little more than those that still hang there

// It comes along as far as its stalk holds.
void draw_branch(MeshKit& kit, vec3 from, vec3 stalk) {
	constexpr int PARTS = 12;
	const vec3 over = glm::mix(from, stalk, 0.75f) + vec3(0, 0.24f, 0);
	// A curve that is pulled toward over without touching it. It begins at from and ends exactly
	// at stalk, so the branch meets the fruit in his hand.
	const auto at = [&](float t) { return glm::mix(glm::mix(from, over, t), glm::mix(over, stalk, t), t); };
	kit.kind = KIND_PICKED;
	for (int i = 0; i < PARTS; ++i) {
		const float t = float(i) / PARTS, next = t + 1.f / PARTS;
		kit.rod(at(t), at(next), 0.019f - 0.008f * t, 0.019f - 0.008f * next, "82a850", 7);
	}
	for (const auto& [t, turn]: {std::pair(0.25f, 0.3f), std::pair(0.5f, 3.6f), std::pair(0.7f, -0.5f)})
		vine_leaf(kit, at(t), turn, 0.36f - 0.14f * t, t < 0.4f ? "4c8136" : "5a9140");
	const vec3 hangs = at(0.62f) + vec3(0.03f, -0.14f, 0.04f);
	kit.rod(at(0.62f), hangs, 0.007f, 0.006f, "5f8a3c", 5);
	tomato(kit, hangs - vec3(0, 0.04f, 0), 0.058f, "e89a3c");
}

// The model is built on the first call and shared by all tomatoes. Rotation, scale and position
// have to be set before to_world is asked, because the last step moves the tomato by what its
// box's centre is off from at.
Shape& lay_tomato(Object& in, vec3 at, float size, float turn) {
	static const ModelRef picked = whole(std::make_shared<Model>([](MeshKit& kit) {
		tomato(kit, {}, 0.5f, "d8321f");
		kit.rod({0, 0.42f, 0}, {0.04f, 0.6f, 0.02f}, 0.05f, 0.04f, "5f8a3c", 6);
	}));
	Shape& one = in.add<Shape>("tomato", picked, KitMaterial::shared());
	const Box box = picked->bounds();
	const float scale = size / box.size().x;
	one.rotation = {0.35f * std::sin(3 * turn), turn, 0.35f * std::cos(5 * turn)};
	one.scale = vec3(scale);
	one.position = at;
	one.position += at - one.to_world(box.centre());
	return one;
}
}

// He picks, and behind his back the goat picks too.
Picture Moments::summer_farm(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, with_long_beds(), {Season::summer, 12, int64_t(wanted.number("time", 1000))});
	one.enter("farm", {46, 20}, {1, 0});
	const Hold hands = one.game->empty_hands.hold("picture");
	one.aim({46, 17}, 9);
	gaze(one, wanted, {45.5f, 1.75f, 28}, {46.55f, 1.3f, 20.5f}, 27);
	// The lambda holds one by reference, which is good as long as see runs before this function
	// returns. hills and drift are read beforehand and kept by value; in here drift is that number
	// and hides the function of the same name.
	one.finish = [&one, hills = wanted.number("hills", 0.55f), drift = wanted.number("drift", 0.3f)] {
		Object& scene = one.game->view.scene;
		grow_tomatoes(scene);
		plant_edge(scene);
		mow(scene, is_bare);
		for (void (*const draw)(MeshKit&): {draw_wall, draw_path, draw_clover})
			scene.add<Shape>("meadow", whole(std::make_shared<Model>(draw)), KitMaterial::shared());
		CharacterRig& he = one.game->player.character();
		place(one, {47.3f, 20.7f}, -0.08f);
		step(he, {-6, 8, 4}, {8, 10, 4, 12});
		lean(he, 4, 5);
		const vec3 fruit(48, 1.14f, 21.15f);
		// The fruit is given in the world and turned into the torso's own space, so he must
		// already be placed and leaning. Moving him after this would take the hand off the fruit.
		put_hand(he, true, he.joint(Joint::torso).from_world(fruit));
		put_hand(he, false, {0.15f, 0.08f, 0.38f});
		Shape& ripe = lay_tomato(scene, vec3(0), PICKED, 0.8f);
		ripe.rotation = {0.45f, 0.8f, -0.3f};
		lay_into(ripe, he, true, {-0.25f, 0.95f, 0.12f}, {0.9f, 0.25f, 0.25f});
		// This is the stalk's end from lay_tomato, in the model's own measure. It is asked after
		// lay_into, when the tomato is where it stays, and the branch is then drawn to it.
		const vec3 held = ripe.to_world({0.04f, 0.6f, 0.02f});
		scene.add<Shape>("branch", whole(std::make_shared<Model>([=](MeshKit& kit) {
			draw_branch(kit, {48.45f, 1.42f, 21.5f}, held);
		})),
			KitMaterial::shared());
		Shape& picked = lay_tomato(scene, vec3(0), PICKED, 0);  // its green toward us
		picked.rotation = {0.75f, 0.3f, -0.2f};
		lay_into(picked, he, false, {-0.2f, 0.75f, -0.55f}, {-0.9f, 0.3f, 0.2f});
		// He has heard somebody munch at his basket, and cannot believe it.
		regard(he, {GOAT.x + 0.4f, 0.75f, GOAT.y + 0.3f}, one.eye->position, -0.07f, 0.5f);
		he.joint(Joint::head).rotation.x = 0.06f;
		he.show(Face::glad);
		for (const Joint brow: {Joint::left_brow, Joint::right_brow}) he.joint(brow).position.y += 0.014f;
		Shape& basket = scene.add<Shape>("basket", whole(std::make_shared<Model>(draw_basket)), KitMaterial::shared());
		basket.position = {BASKET.x, 0, BASKET.y};
		basket.rotation.y = 0.5f;
		for (int i = 0; i < 26; ++i) {
			// The same 2.4 radians with a root for the distance spread the heap evenly. The last
			// one lies 0.28 out, inside the rim of 0.36, and about 0.07 lower than the one in the
			// middle.
			const float turn = 2.4f * float(i), far = 0.056f * std::sqrt(float(i));
			lay_tomato(scene,
				{BASKET.x + far * std::cos(turn), 0.45f - 0.9f * far * far, BASKET.y + far * std::sin(turn)}, PICKED,
				turn);
		}
		for (const vec3 at: ROLLED_OFF) {
			lay_tomato(scene, at, PICKED, at.x).rotation = {0.8f, 0.3f, 0};  // its green toward us
			Shape& shade = scene.add<Shape>("shade", FootShade::plane(), FootShade::material(), false);
			shade.position = {at.x, 0.02f, at.z};
			shade.scale = {0.05f, 1, 0.04f};
			shade.own = {0, 0, 0.5f, 1};
		}
		Creature& goat = scene.add<Creature>("sheep");
		goat.position = {GOAT.x, 0, GOAT.y};
		goat.rotation.y = 0.65f;
		// The head gives its place in the world only once the goat has been set down and turned,
		// so this has to follow both.
		const vec3 mouth = goat.joint(Limb::head)->to_world({0, -0.09f, 0.37f});
		lay_tomato(scene, mouth, PICKED, 0.4f);
		constexpr vec2 SWIM[] = {{46.6f, 9.6f}, {47.4f, 8.9f}};  // between the goat and him
		size_t swims = 0;
		for (Creature* const duck: all_of(scene, "duck")) {
			// The first two ducks found get the two places and any others are hidden. With fewer
			// than two, a place just stays empty.
			duck->visible = swims < std::size(SWIM);
			if (!duck->visible) continue;
			duck->position = {SWIM[swims].x, duck->position.y, SWIM[swims].y};
			duck->rotation.y = swims ? -1.2f : 1.1f;
			++swims;
		}
		put_away(scene, {"signpost", "butterfly", "way_lantern"});
		clear_cut(one, scene);
		light_up(one, he);
		for (const char* opens: {"reveal_at", "reveal_target"})
			one.game->view.values.set(opens, vec4(0));  // crowns stay whole
		// This is a copy, so the drift set here leaves Skies::SUMMER as it was.
		SkyColours sky = Skies::SUMMER;
		sky.drift = drift;
		open_country(one, sky, hills);
		mirror_land(one.game->view, Window::size());
	};
	return one.see(wanted.number("after", 0.5f));
}
