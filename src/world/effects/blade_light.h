#pragma once
// The light that a swung blade leaves in the air for a moment.
//
//   light.swing(*game.entities, player.position, yaw, speed);
//   light.advance(seconds);                                    // once a frame
#include "engine/mesh_kit.h"
#include "engine/shapes.h"

#include <array>

class BladeLight {
public:
	void swing(Object& in, vec3 by, float yaw, float speed = 1);  // speed: of the arm
	void advance(float seconds);

	// A piece of such a trail: four corners, each with a light of its own.
	static void piece(MeshKit& kit, const std::array<std::pair<vec3, Colour>, 4>& corners);

private:
	Ref<Shape> shown;
	float heading = 0, pace = 1, age = 0;
};
