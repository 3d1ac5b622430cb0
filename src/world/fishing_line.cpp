/*
 * Shows a cast line between the rod's tip and the bobber, and what the water does around it.
 * show() makes its shapes when they are first needed and afterwards only moves them, while the
 * line itself is laid anew at each call. It also bends the rod and remembers it, so that take_in()
 * can straighten it and remove the rest.
 */
#include "world/fishing_line.h"

#include "engine/mesh_kit.h"
#include "engine/window.h"
#include "world/kit_material.h"
#include "world/model_cache.h"
#include "world/models/building_kit.h"
#include "world/people/hand_tools.h"
#include "world/terrain.h"

#include <cmath>

constexpr int PIECES = 16;
constexpr float THICK = 0.016f, LEAST = 1.1f;  // tiles; pixels, however far the camera is
constexpr float TAUT = 0.08f;                  // slack, tiles

static void draw_bobber(MeshKit& kit) {
	kit.sphere({0, 0.06f, 0}, {0.09f, 0.08f, 0.09f}, "f2f0e8", 12, 7);
	kit.sphere({0, 0.1f, 0}, {0.07f, 0.05f, 0.07f}, "d9533f", 12, 6);
	kit.rod({0, 0.13f, 0}, {0, 0.23f, 0}, 0.012f, 0.009f, "d9533f", 5);
}

// Dark water, a wet rim, and around it what the saw has thrown out.
static void draw_hole(MeshKit& kit) {
	constexpr int CHIPS = 9;
	kit.kind = KIND_GLOW;  // on everything else lies snow
	kit.disc({0, 0.012f, 0}, 0.34f, "0c2430", 20);
	kit.kind = KIND_STONE;
	kit.torus({0, 0.01f, 0}, 0.36f, 0.035f, "bcdcec", 20, 4);
	for (int i = 0; i < CHIPS; ++i) {
		// The remainder by 3 pushes a chip on by up to 0.8 of a step and outward by up to 0.1, so
		// the ring looks thrown, not laid.
		const float angle = 2 * PI * (float(i) + 0.4f * float(i % 3)) / CHIPS, far = 0.44f + 0.05f * float(i % 3);
		kit.blob({far * std::cos(angle), 0.02f, far * std::sin(angle)},
			vec3(0.07f, 0.04f, 0.055f) * (1 + 0.2f * float(i % 2)), "e6f3fa", 0.2f, 6, 3);
	}
}

// One long and one thick along z, so that the matrix of each copy can scale it straight to the
// length and thickness wanted.
static void draw_piece(MeshKit& kit) { kit.rod({0, 0, 0}, {0, 0, 1}, 0.5f, 0.5f, "f4f2e6", 4); }

// A crown of water that opens outward, blue at its foot and white along its torn rim. Drops fly off its peaks, and around
// it lies foam.
static void draw_splash(MeshKit& kit) {
	constexpr int PEAKS = 9, SIDES = 6 * PEAKS, ROWS = 5;
	constexpr Colour FOAM = "f8fdff";
	const auto chance = [](int i, int which) { return float(BuildingModels::hash(i, 40 + which)); };
	// Six sides make a peak. At its edges near is 0 and the height is 0.1 whatever the peak, so
	// neighbours meet without a step; at the third side it is highest. The remainder by PEAKS
	// takes the last edge, side 54, back to peak 0 and closes the ring.
	const auto high = [&](int side) {
		const int peak = side / 6 % PEAKS;
		const float near = 0.5f - 0.5f * std::cos(2 * PI * float(side % 6) / 6);  // 1 in its middle
		return 0.1f + (0.1f + 0.2f * chance(peak, 1)) * near;
	};
	// The foot lies a little below the surface to hide its edge. Going up, the wall leans out from
	// 0.16 to 0.35.
	const auto at = [&](int side, int row) {
		const float turn = 2 * PI * float(side) / SIDES, up = float(row) / ROWS,
					far = 0.16f + 0.04f * up + 0.15f * up * up;
		return vec3(far * std::cos(turn), high(side) * up - 0.02f, far * std::sin(turn));
	};
	const auto out = [](int side) {
		const float turn = 2 * PI * float(side) / SIDES;
		return glm::normalize(vec3(std::cos(turn), 0.9f, std::sin(turn)));
	};
	kit.kind = KIND_PLAIN;
	for (int side = 0; side < SIDES; ++side)
		for (int row = 0; row < ROWS; ++row) {
			const vec3 a = at(side, row), b = at(side + 1, row), c = at(side + 1, row + 1), d = at(side, row + 1);
			const vec3 na = out(side), nb = out(side + 1), inward(-1, 1, -1);
			// Runs from 0 in the lowest row to 1 in the highest; squared below, it keeps the
			// middle row at a quarter white.
			const float white = float(row) / (ROWS - 1);
			const Colour colour = Colour("66b4e2").mixed(FOAM, white * white);
			kit.tri_smooth(a, d, c, na, na, nb, colour), kit.tri_smooth(a, c, b, na, nb, nb, colour);
			// A little further in: as the back of the same piece it would be dark.
			const vec3 in(0.94f, 1, 0.94f);
			// The corners go round the other way here, so these faces look inward, and their
			// normals are turned inward to match.
			kit.tri_smooth(in * a, in * c, in * d, na * inward, nb * inward, na * inward, colour);
			kit.tri_smooth(in * a, in * b, in * c, na * inward, nb * inward, nb * inward, colour);
		}
	for (int peak = 0; peak < PEAKS; ++peak) {
		// Side 3 of the six is the middle of a peak, where the wall is highest. The upward part of
		// the direction is taken out, as the drops get their own rise.
		const vec3 tip = at(6 * peak + 3, ROWS), way = out(6 * peak + 3) * vec3(1, 0, 1);
		for (int i = 0; i < 3; ++i) {
			const float off = 0.03f + 0.07f * float(i) + 0.04f * chance(peak, 2 + i), size = 0.024f - 0.005f * float(i);
			kit.sphere(
				tip + off * (0.7f * way + (0.5f + chance(peak, 5)) * UP), {size, 1.25f * size, size}, FOAM, 10, 8);
		}
	}
	for (int i = 0; i < 2 * PEAKS; ++i) {
		const float turn = PI * float(i) / PEAKS, far = 0.2f + 0.07f * chance(i, 6);
		kit.sphere({far * std::cos(turn), 0, far * std::sin(turn)}, {0.05f, 0.016f, 0.07f}, FOAM, 10, 5, yawed(-turn));
	}
}

// Takes the first visible shape with a model in the angler's tool socket; null if the hand is
// empty.
static Shape* rod_of(const CharacterRig& angler) {
	for (const auto& held: angler.tool_socket().children())
		if (auto* const rod = dynamic_cast<Shape*>(held.get()); rod && rod->model && rod->visible) return rod;
	return nullptr;
}

// The tip is taken to be where the bounds of the model are highest and furthest forward. Without a
// rod the line starts from a point 1.2 above the angler's feet.
static vec3 tip_of(const Shape* rod, const CharacterRig& angler) {
	if (!rod) return angler.to_world({0, 1.2f, 0});
	const Box& box = rod->model->bounds();
	return rod->to_world({0, box.high.y, box.high.z});
}

// A second call moves the hole that is there instead of adding another.
void FishingLine::cut_hole(vec3 place) {
	if (!hole)
		hole = scene.add<Shape>("hole", ModelCache::get("fishing:hole", draw_hole), KitMaterial::shared(), false);
	hole->position = place;
}

void FishingLine::show(const CharacterRig& angler, vec3 at, float slack, float seen, float churned) {
	if (!bobber) {
		bobber =
			scene.add<Shape>("bobber", ModelCache::get("fishing:bobber", draw_bobber), KitMaterial::shared(), false);
		line = scene.add<Copies>("line", ModelCache::get("fishing:line", draw_piece), KitMaterial::shared(), false);
	}
	bobber->position = at;
	if (churned > 0 && !splash)
		splash =
			scene.add<Shape>("splash", ModelCache::get("fishing:splash", draw_splash, 5), KitMaterial::shared(), false);
	// Once made, the splash stays and is hidden while nothing churns. It keeps to the water's
	// level even if the bobber dips, and only its height grows with churned.
	if (splash)
		splash->visible = churned > 0, splash->position = {at.x, Terrain::WATER, at.z}, splash->scale = {1, churned, 1};
	Shape* const held = rod_of(angler);
	// The rod is bent before its tip is looked up, so the line starts at the end of the bent
	// model.
	if (held) rod = *held, held->model = HandTools::bent(held->model, slack < TAUT);
	const vec3 from = tip_of(held, angler), to = at + vec3(0, 0.21f, 0);
	// With 20 tiles seen on 1000 pixels, 1.1 pixels are 0.022 tiles and win over THICK; with 10
	// tiles THICK wins. A window without height counts as one pixel, which avoids a division by
	// zero.
	const float thick = std::max(THICK, LEAST * seen / std::max(1.f, float(Window::size().y)));
	std::vector<Copies::Copy> pieces;
	vec3 last = from;
	for (int i = 1; i <= PIECES; ++i) {
		const float part = float(i) / PIECES;
		// The sine is 0 at both ends and 1 halfway, so the line stays fastened and hangs lowest in
		// the middle, by just the slack.
		const vec3 next = glm::mix(from, to, part) - vec3(0, slack * std::sin(part * PI), 0), way = next - last;
		const float length = glm::length(way);
		// Turns z, along which the piece lies, into the direction of this stretch. The lower limit
		// keeps a stretch of no length from dividing by zero.
		const mat3 turn = yawed(std::atan2(way.x, way.z)) * pitched(-std::asin(way.y / std::max(length, 1e-4f)));
		pieces.push_back({placed(last, turn * mat3(vec3(thick, 0, 0), vec3(0, thick, 0), vec3(0, 0, length)))});
		last = next;
	}
	line->set(std::move(pieces));
}

// Any of these may never have been made, for instance if the line came in without a splash. The
// rod belongs to the angler, so it stays and is only straightened.
void FishingLine::take_in() {
	if (bobber) bobber->remove();
	if (line) line->remove();
	if (hole) hole->remove();
	if (splash) splash->remove();
	if (rod && rod->model) rod->model = HandTools::bent(rod->model, false);
}
