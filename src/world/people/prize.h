#pragma once
// What somebody has just found, caught or been given: held out before the chest with both hands, among sparks.
//
//   Prize& prize = body.add<Prize>(body);
//   prize.show(ModelCache::item("stardrop"), 2);
//   motion.advance(seconds), prize.advance(seconds);         // in this order
#include "world/people/figure.h"

#include <optional>

class Prize : public Shape {
public:
	explicit Prize(CharacterRig& owner);

	void show(ModelRef thing, float seconds, bool sparks = true);
	// From somebody else's hands, which are there in the world: it passes over before it is looked at.
	void receive(ModelRef thing, vec3 from, float seconds, bool sparks);
	// It stays in the other's hands, and this one shakes the head at it.
	void refuse(ModelRef thing, vec3 from, float seconds);
	void put_away() { left = 0; }
	bool held() const { return left > 0; }
	float raised() const { return up; }  // 0 to 1: how far the arms are there

	void advance(float seconds);

private:
	void lean_back() const;
	void hold_before_chest();
	void shake_head();
	void twinkle();

	CharacterRig& rig;
	Copies& glints;
	float left = 0, age = 0, up = 0;
	bool proud = false, refused = false;
	std::optional<vec3> giver;
};
