#pragma once
// The light that a swung blade leaves in the air for a moment.
//
//   light.swing(*game.entities, player.position, yaw, speed);
//   light.advance(seconds);                                    // once a frame
#include "engine/drawing/shapes.h"

class BladeLight {
public:
	void swing(Object& in, vec3 by, float yaw, float speed = 1);  // speed: of the arm
	void advance(float seconds);

private:
	Ref<Shape> shown;
	float heading = 0, pace = 1, age = 0;
};
