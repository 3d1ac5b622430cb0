/*
 * Puffs one camera-facing sprite out from the mouth; mesh and material are made once and shared,
 * while place, size and tint follow from the time given to show.
 */
#include "world/people/breath.h"

#include "engine/drawing/mesh_kit.h"

#include <cmath>

static const ModelRef& cloud() {
	static const ModelRef model = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}, {});
	});
	return model;
}

static const MaterialRef& haze() {
	static const MaterialRef material = [] {
		auto made = std::make_shared<Material>("sprite", Blend::over);
		made->set("round_fade", 1.f);
		return made;
	}();
	return material;
}

Breath::Breath(CharacterRig& owner) : Shape("Breath", cloud(), haze(), false), rig(owner) { faces_camera = true; }

void Breath::show(float since) {
	constexpr float LONG = 1.5f, THICK = 0.36f;
	const float part = since / LONG;
	visible = part > 0 && part < 1;
	if (!visible) return;
	const vec3 ahead = MOUTH_AT + vec3(0, 0.02f + 0.1f * part, 0.06f + 0.26f * std::sqrt(part));
	position = rig.joint(Joint::head).convert(ahead, rig);
	scale = vec3(0.14f + 0.42f * std::sqrt(part));
	// Opacity rises quickly and fades slowly: after 0.25 seconds, a sixth of the way, it is 0.36 *
	// 1 * 5/6 = 0.3.
	own = {0.97f, 0.98f, 1, THICK * std::min(1.f, 6 * part) * (1 - part)};
}
