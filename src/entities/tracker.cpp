#include "entities/tracker.h"

#include "maps/maps.h"
#include "models/kit_material.h"
#include "models/model_cache.h"

constexpr float AHEAD = 0.72f, BESIDE = 1.3f;  // tiles: from the feet to the arrow; so near he sees the find himself
constexpr float LOOKS = 0.3f;                  // seconds from one look around to the next

static void draw_arrow(MeshKit& kit) {
	const auto head = [&](float size, float height, Colour colour) {
		const vec3 tip{0, height, 0.2f * size}, notch{0, height, -0.03f * size},
			side{0.15f * size, height, -0.12f * size};
		kit.tri(tip, side, notch, colour);
		kit.tri(tip, notch, side * vec3(-1, 1, 1), colour);
	};
	kit.kind = KIND_GLOW;
	head(2, 0, "3a2a18");  // a dark seam keeps it visible on sand and snow
	head(1.5f, 0.012f, "fff2c0");
}

std::optional<vec2> TrackerModule::nearest() const {
	if (!game.state->has_profession("tracker") || !Maps::is_outdoor(game.here->map_id)) return {};
	std::optional<vec2> best;
	const vec2 from = game.player.ground();
	for (const auto& [tile, object]: game.here->map.objects) {
		const vec2 there = middle_on_map(tile);
		if (std::holds_alternative<Forage>(object) &&
			(!best || glm::distance(there, from) < glm::distance(*best, from)))
			best = there;
	}
	return best;
}

void TrackerModule::frame(float seconds) {
	if (!game.here || !game.entities) return;
	age += seconds;
	if ((looks_again -= seconds) <= 0) {
		looks_again = LOOKS;
		find = nearest();
	}
	const vec2 way = find ? *find - game.player.ground() : vec2(0);
	const bool shown = glm::length(way) > BESIDE && !game.holds;
	if (!arrow && shown)
		arrow = game.entities->add<Shape>(
			"Tracker", ModelCache::get("tracker:arrow", draw_arrow), KitMaterial::shared(), false);
	if (!arrow) return;
	arrow->visible = shown;
	if (!shown) return;
	const vec2 at = game.player.ground() + glm::normalize(way) * (AHEAD + 0.04f * std::sin(age * 5));
	arrow->position = {at.x, 0.07f, at.y};
	arrow->rotation.y = yaw_of(way);
}
