/*
 * Shows the bobber and the line that hangs between it and the tip of the rod. show() puts both
 * into the scene if they aren't there yet, then moves the bobber and works out the whole line anew
 * on each call; take_in() removes them. The line is one small model copied 16 times, each copy
 * turned and stretched to cover one piece of the curve.
 */
#include "entities/fishing/line.h"

#include "engine/mesh_kit.h"
#include "engine/window.h"
#include "world/kit_material.h"
#include "world/model_cache.h"

constexpr int PIECES = 16;
constexpr float THICK = 2.4f;  // pixels, however near the camera is

static void draw_bobber(MeshKit& kit) {
	kit.sphere({0, 0.06f, 0}, {0.09f, 0.08f, 0.09f}, "f2f0e8", 12, 7);
	kit.sphere({0, 0.1f, 0}, {0.07f, 0.05f, 0.07f}, "d9533f", 12, 6);
	kit.rod({0, 0.13f, 0}, {0, 0.23f, 0}, 0.012f, 0.009f, "d9533f", 5);
}

// One unit long and one across, so the scales in show() are length and thickness themselves.
static void draw_piece(MeshKit& kit) { kit.rod({0, 0, 0}, {0, 0, 1}, 0.5f, 0.5f, "f4f2e6", 4); }

// Takes the first visible shape with a model in the hand, and of its bounds the upper end in y and
// z. With none there, the line starts 1.2 above the player's position.
vec3 FishingLine::tip() const {
	const Object& hand = game.player.character().tool_socket();
	for (const auto& held: hand.children())
		if (const auto* const rod = dynamic_cast<const Shape*>(held.get()); rod && rod->model && rod->visible) {
			const Box& box = rod->model->bounds();
			return rod->to_world({0, box.high.y, box.high.z});
		}
	return game.player.position + vec3(0, 1.2f, 0);
}

void FishingLine::show(vec3 at, float slack) {
	if (!bobber) {
		Object& scene = game.view.scene;
		bobber =
			scene.add<Shape>("bobber", ModelCache::get("fishing:bobber", draw_bobber), KitMaterial::shared(), false);
		line = scene.add<Copies>("line", ModelCache::get("fishing:line", draw_piece), KitMaterial::shared(), false);
	}
	bobber->position = at;
	// Just below the top of the bobber's stick, which ends at 0.23.
	const vec3 from = tip(), to = at + vec3(0, 0.21f, 0);
	// Turns pixels into lengths of the world: with 20 shown on a height of 1000 pixels, 2.4 * 20 /
	// 1000 = 0.048. The lower bound keeps a window without height from dividing by zero.
	const float thick = THICK * game.shown_size / std::max(1.f, float(Window::size().y));
	std::vector<Copies::Copy> pieces;
	vec3 last = from;
	for (int i = 1; i <= PIECES; ++i) {
		const float part = float(i) / PIECES;
		// The sine is zero at both ends, so the line meets rod and bobber whatever the slack, and
		// hangs lowest halfway.
		const vec3 next = glm::mix(from, to, part) - vec3(0, slack * std::sin(part * PI), 0), way = next - last;
		const float length = glm::length(way);
		// Turns the piece's z axis along `way`. The lower bound covers two points that coincide,
		// whose length is zero.
		const mat3 turn = yawed(std::atan2(way.x, way.z)) * pitched(-std::asin(way.y / std::max(length, 1e-4f)));
		pieces.push_back({placed(last, turn * mat3(vec3(thick, 0, 0), vec3(0, thick, 0), vec3(0, 0, length)))});
		last = next;
	}
	line->set(std::move(pieces));
}

void FishingLine::take_in() {
	if (bobber) bobber->remove();
	if (line) line->remove();
}
