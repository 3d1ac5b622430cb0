/*
 * Builds a crop's plant for each stage of growth, from a mound of earth at stage 0 to fruit at
 * stage 4, and its withered and giant forms. The giant is the stage 4 plant, built by the same
 * method inside a pushed transform.
 */
#include "world/models/crop_models.h"

#include "base/rng.h"
#include "data/crops.h"

#include <cmath>

// Five leaves in the crop's own green, higher with each stage; the ripe plant carries something bright.
void CropModels::build(MeshKit& kit, std::string_view crop_id, int stage) {
	const CropLook& look = CROPS[crop_id].look;
	const Colour leaf = look.leaf.empty() ? Colour("6f9a4a") : Colour(look.leaf);
	// With a height of 1, stage 4 gives 0.14 + 0.88 = 1.02.
	const float grown = 0.14f + float(look.height) * 0.22f * float(stage);
	if (stage == 0) return kit.sphere({0, 0.02f, 0}, {0.16f, 0.05f, 0.13f}, "5b3f2c", 8, 4);
	kit.kind = KIND_FOLIAGE, kit.sway = 0.3f;
	for (int i = 0; i < 5 + stage; ++i)
		kit.leaf({}, grown, 0.06f + 0.02f * float(stage), i % 2 ? leaf : leaf.darkened(0.18f), 2.4f * float(i),
			0.35f + 0.15f * float(i % 3));
	if (stage < 4) return;
	// Derived from the id, so a crop bears the same colour each time it is built.
	const uint32_t hue = uint32_t(text_hash(crop_id) % 4);
	const Colour fruit[] = {"e07a3f", "d9534a", "efc14e", "b06ab8"};
	for (int i = 0; i < 3; ++i)
		kit.sphere({0.13f * std::sin(2.1f * float(i)), grown * 0.6f, 0.13f * std::cos(2.1f * float(i))}, 0.08f,
			fruit[hue], 8, 5);
}

void CropModels::dead(MeshKit& kit) {
	kit.kind = KIND_FOLIAGE, kit.sway = 0.15f;
	for (int i = 0; i < 5; ++i) kit.leaf({}, 0.32f, 0.06f, "8a7650", 1.3f * float(i), 0.9f);
}

void CropModels::giant(MeshKit& kit, std::string_view crop_id) {
	kit.push_at({}, 0, 3.4f);
	build(kit, crop_id, 4);
	kit.pop();
}
