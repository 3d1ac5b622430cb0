#pragma once
// The eye behind and above the player. It stops at the edges of the land, and shows small rooms whole. While somebody has
// something else to show, it looks there: see Game::look_at.
#include "api/game.h"

class FollowCamera {
public:
	static constexpr float FOV = 30, PITCH = 44;  // degrees; the pitch is the way down to the ground

	explicit FollowCamera(Camera&);  // which must outlive it
	void shake(float amount) { jolt = std::max(jolt, std::min(amount, 0.8f)); }
	std::shared_ptr<Sight> look_at(Sight);
	Ref<Object> speaker();  // of the present sight

	struct Focus {
		vec3 at;
		float size;  // tiles from the bottom to the top of the picture
	};
	// `player`: what is looked at while there is nothing else. `shown`: the size on its way there, which others may nudge.
	void follow(const MapDef&, Focus player, float& shown, float aspect, float seconds);
	void jump(const MapDef&, vec3 player, float size, float aspect);  // there at once, after a warp
	vec3 focus() const { return looked_at; }
	vec2 stands{0.5f};  // where in the picture the player does, in parts of it from its upper left corner
	float covered = 0;  // part of it, from below, that lies under the hotbar: outdoors it may show what is beyond
	std::optional<vec3> also;  // comes into view, too, before the player's feet: a float
	float beside = 0;          // tiles beyond the sides of the land that come into view, for who holds his thumbs there

	// What of the ground is seen, in tiles from the point that is looked at.
	struct Footprint {
		float near_half;  // half its width at the lower edge of the picture
		float near, far;  // depths towards the eye, as far as nothing covers it, and away from it
		float far_half;   // half its width at the upper edge
	};
	static Footprint footprint(float size, float aspect, float covered = 0);
	// What lies at this part of the picture, from the point that is looked at, too.
	static vec3 ground_at(vec2 part, float size, float aspect);
	static vec3 clamped(const MapDef&, vec3 player, const Footprint&);

private:
	vec3 goal(const MapDef&, vec3 player, float size, float aspect) const;
	std::optional<Focus> focus_of(const MapDef&, const Sight&, float aspect) const;
	std::shared_ptr<Sight> sight();  // the youngest that lasts
	void glide(Focus to, float& shown, float seconds);
	void place(float size);

	Camera& camera;
	vec3 looked_at{0};
	float jolt = 0, time = 0;
	std::vector<std::weak_ptr<Sight>> sights;
	std::weak_ptr<Sight> showing;
	std::optional<Sight> shows;   // as it was when the way there began
	Focus left{};                 // where that was
	float passed = 0, lasts = 0;  // seconds on the way
};
