/*
 * Shows a cast fishing line as shapes in the scene. The first show() makes bobber and line, and
 * later calls move them and lay the line anew from the rod's tip; a splash comes with the first
 * churning, a hole only through cut_hole(). The rod last seen in the angler's hand is remembered,
 * so that take_in(), which the destructor also calls, can straighten it when it removes the rest.
 */
#include "world/effects/fishing_line.h"

#include "engine/drawing/mesh_kit.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/effects/spray.h"
#include "world/land/terrain.h"
#include "world/people/hand_tools.h"

#include <cmath>

constexpr int PIECES = 16;
constexpr float THICK = 0.006f, LEAST = 1.1f;  // tiles; pixels, however far the camera is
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
	// Where a chip lies follows from its number alone, so the ring looks uneven yet is the same
	// each time: chip 1 lies at 1.4 steps of 40 degrees, 56 degrees, and 0.49 out.
	for (int i = 0; i < CHIPS; ++i) {
		const float angle = 2 * PI * (float(i) + 0.4f * float(i % 3)) / CHIPS, far = 0.44f + 0.05f * float(i % 3);
		kit.blob({far * std::cos(angle), 0.02f, far * std::sin(angle)},
			vec3(0.07f, 0.04f, 0.055f) * (1 + 0.2f * float(i % 2)), "e6f3fa", 0.2f, 6, 3);
	}
}

// One unit long toward +z and one wide, so that show() can scale it directly by thickness and
// length.
static void draw_piece(MeshKit& kit) { kit.rod({0, 0, 0}, {0, 0, 1}, 0.5f, 0.5f, "f4f2e6", 4); }

static Shape* rod_of(const CharacterRig& angler) {
	for (const auto& held: angler.tool_socket().children())
		if (auto* const rod = dynamic_cast<Shape*>(held.get()); rod && rod->model && rod->visible) return rod;
	return nullptr;
}

static vec3 tip_of(const Shape* rod, const CharacterRig& angler) {
	if (!rod) return angler.to_world({0, 1.2f, 0});
	return rod->to_world(HandTools::rod_tip(rod->model));
}

void FishingLine::cut_hole(vec3 place) {
	if (!hole)
		hole = scene.add<Shape>("hole", ModelCache::get("fishing:hole", draw_hole), KitMaterial::shared(), false);
	hole->position = place;
}

void FishingLine::show(const CharacterRig& angler, vec3 at, float slack, float pixel, float churned) {
	if (!bobber) {
		bobber =
			scene.add<Shape>("bobber", ModelCache::get("fishing:bobber", draw_bobber), KitMaterial::shared(), false);
		line = scene.add<Copies>("line", ModelCache::get("fishing:line", draw_piece), KitMaterial::shared(), false);
	}
	bobber->position = at;
	if (churned > 0 && !splash) splash = scene.add<Shape>("splash", splash_model(), splash_material(), false);
	if (splash) {
		splash->visible = churned > 0;
		splash->position = {at.x, Terrain::WATER, at.z};
		splash->scale = {1, churned, 1};
	}
	Shape* const held = rod_of(angler);
	if (held) {
		rod = *held;
		// Bent before the tip is asked for below, since the tip is read from the model. The model
		// goes in as it stands, bent or straight.
		held->model = HandTools::bent(held->model, slack < TAUT);
	}
	const vec3 from = tip_of(held, angler), to = at + vec3(0, 0.21f, 0);
	// Seen from afar the pixels decide: at 0.01 tiles a pixel the line is 0.011 thick, at 0.005 it
	// stays 0.006.
	const float thick = std::max(THICK, LEAST * pixel);
	std::vector<Copies::Copy> pieces;
	vec3 last = from;
	for (int i = 1; i <= PIECES; ++i) {
		const float part = float(i) / PIECES;
		// The sine is nothing at both ends and 1 in the middle, so piece 8 of 16 ends a full slack
		// below the straight way while the line still meets tip and bobber.
		const vec3 next = glm::mix(from, to, part) - vec3(0, slack * std::sin(part * PI), 0), way = next - last;
		const float length = glm::length(way);
		// Turns +z onto the way to the next point. The lower bound keeps the division sound when
		// two points fall together.
		const mat3 turn = yawed(std::atan2(way.x, way.z)) * pitched(-std::asin(way.y / std::max(length, 1e-4f)));
		pieces.push_back({placed(last, turn * mat3(vec3(thick, 0, 0), vec3(0, thick, 0), vec3(0, 0, length)))});
		last = next;
	}
	line->set(std::move(pieces));
}

void FishingLine::take_in() {
	if (bobber) bobber->remove();
	if (line) line->remove();
	if (hole) hole->remove();
	if (splash) splash->remove();
	if (rod && rod->model) rod->model = HandTools::bent(rod->model, false);
}
