#pragma once
// Feet. One that stands keeps its spot of the world, whatever the body above it does; the leg between them turns and
// stretches. Then it swings to where it will be needed next. Only motion.cpp uses this.
//
//   steps.move_on(cow, velocity, seconds, now);   // tells the pose what gait it is
//   steps.plant(cow, outline, loose);                      // once the body has taken its pose
#include "world/creatures/motion_outline.h"
#include "world/creatures/poses.h"

class Steps {
public:
	explicit Steps(const Creature&);

	void move_on(const Creature&, vec2 velocity, float tempo, float seconds, CreatureMoment&);
	bool none() const { return feet.empty(); }  // legs are a part of the body
	void plant(const Creature&, const Outline&, const CreaturePose&);

private:
	struct Foot {
		Limb leg;
		float walks, trots, runs;  // how far it is behind, as a part of a turn
		vec3 home;                 // below its hip, in the resting body
		vec2 spot{0}, from{0};     // in the world
		float lifted = 0;
		bool swings = false;
	};
	void turn_along(const Creature&, const mat4& at, float seconds);

	std::vector<Foot> feet;
	bool shifts;                   // feet without legs, or many as one: they are moved, not turned
	float duty = 0.65f, high = 0;  // how long a foot stands, of a cycle; how high it is lifted
	float reach = 0;               // how far it may be from below its hip
	float yaw = 0;                 // of the body, a frame ago
	bool placed = false;
};
