#pragma once
// The eye behind and above the player. It stops at the edges of the land, and shows small rooms whole.
#include "engine/view.h"
#include "state/map_def.h"

class FollowCamera {
public:
	static constexpr float FOV = 30, PITCH = 44;  // degrees; the pitch is the way down to the ground
	static constexpr float SMALLEST = 10, LARGEST = 22;

	explicit FollowCamera(Camera&);  // which must outlive it
	void shake(float amount) { jolt = std::max(jolt, std::min(amount, 0.8f)); }
	void follow(const MapDef&, vec3 player, float size, float aspect, float seconds);
	void jump(const MapDef&, vec3 player, float size, float aspect);  // there at once, after a warp
	vec3 focus() const { return looked_at; }
	float beside = 0;  // tiles beyond the sides of the land that come into view, for who holds his thumbs there

	// What of the ground is seen, in tiles from the point that is looked at.
	struct Footprint {
		float near_half;  // half its width at the lower edge of the picture
		float near, far;  // depths towards the eye and away from it
		float far_half;   // half its width at the upper edge
	};
	static Footprint footprint(float size, float aspect);
	static vec3 clamped(const MapDef&, vec3 player, const Footprint&);

private:
	vec3 goal(const MapDef&, vec3 player, float size, float aspect) const;
	Camera& camera;
	vec3 looked_at{0};
	float jolt = 0, time = 0;
};
