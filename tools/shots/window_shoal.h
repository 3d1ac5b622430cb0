#pragma once
// The jellyfish of the picture of their night, and the stall that is named after them. For the last touch.
#include "window_sky.h"

#include "entities/festivals/sea_glow.h"
#include "world/people/carried.h"

// One in the sea: its middle, how large, how it leans, and its colour.
struct Drifting {
	vec3 heart;
	float size;
	vec2 leans;
	const char* colour;
};
inline constexpr Drifting SHOAL[] = {{{24.4f, -0.5f, 27.1f}, 1.3f, {-0.1f, 0.28f}, "b48ce6"},
	{{26.05f, -0.3f, 26.7f}, 1.15f, {0, -0.35f}, "a8ffd8"}, {{24.3f, -0.24f, 24.1f}, 0.75f, {0.1f, 0.3f}, "9ad0ff"},
	{{27.2f, -0.28f, 25.3f}, 0.95f, {0, 0.4f}, "d0a8ff"}, {{23.2f, -0.5f, 26.8f}, 0.75f, {0, 0.2f}, "a8ffd8"},
	{{18.6f, -0.4f, 28.1f}, 1.2f, {0, 0.3f}, "a8ffd8"}, {{28.2f, -0.5f, 27.1f}, 1, {0, -0.3f}, "a8ffd8"},
	{{25.6f, -0.45f, 24.6f}, 0.7f, {0, 0.3f}, "a8ffd8"}};

// They swim below the surface, and each lights the water around itself.
inline void let_drift(Object& scene, vec3 eye) {
	constexpr float PIER = 22;
	for (const auto& thing: scene.children())
		if (thing->name == "light" && thing->scale.x > 3) thing->visible = false;  // where they were a moment ago
	size_t next = 0;
	for (Creature* const jelly: all_of(scene, "moon_jelly")) {
		jelly->visible = next < std::size(SHOAL);
		if (!jelly->visible) continue;
		const Drifting& one = SHOAL[next++];
		const Colour colour = one.colour;
		jelly->set_look({.c = one.colour}), jelly->scale = vec3(one.size);
		jelly->rotation = {one.leans.x + 0.75f, 0, one.leans.y};  // one looks down on their bells
		jelly->position = one.heart, jelly->position += one.heart - jelly->to_world({0, 0.5f, 0});
		static const MaterialRef deep = [&] {  // the sand below them is nearer than their arms are long
			const auto made = std::make_shared<Material>(*jelly->avatar.material);
			made->depth_test = made->nearest = false;
			return made;
		}();
		if (one.heart.x > PIER) jelly->avatar.material = deep;
		jelly->avatar.own = {0.6f, 0.74f, 0.88f, 0};  // there is water over them
		Shape& light = SeaGlow::around(scene, colour);
		constexpr float SURFACE = 0.025f;  // it shines where one sees them through it
		light.position = glm::mix(eye, one.heart, (eye.y - SURFACE) / (eye.y - one.heart.y)),
		light.scale *= vec3(0.45f + 0.5f * one.size, 1, 0.45f + 0.5f * one.size);
	}
}

// To both ends of the counter: between them one sees who sells them.
inline void part_wares(Object& scene, float middle) {
	for (const auto& thing: scene.children())
		if (thing->name == "good") {
			const float off = thing->position.x - middle;
			thing->position.x = middle + (off < 0 ? -1 : 1) * (std::abs(off) < 0.5f ? 0.62f : 0.98f);
		}
}

// The middle of what is laid out there.
inline vec3 wares_at(const Object& scene) {
	vec3 sum(0);
	float many = 0;
	for (const auto& thing: scene.children())
		if (thing->name == "good") sum += thing->position, ++many;
	return sum / std::max(many, 1.f);
}

// Little ones of glass hang from the awning: by them one knows the stall from afar.
inline void hang_lanterns(Object& scene, vec3 stall) {
	constexpr const char* COLOURS[] = {"9ad0ff", "d0a8ff", "a8ffd8", "f5b9d8"};
	constexpr float ASIDE[] = {-1.05f, -0.62f, 0.62f, 1.05f};  // the seller looks out between them
	for (int i = 0; i < 4; ++i) {
		Creature& lantern = scene.add<Creature>("moon_jelly", ModelParams{.c = COLOURS[i]});
		lantern.scale = vec3(0.46f), lantern.avatar.shadow = false, lantern.shade.visible = false;
		lantern.position = stall + vec3(ASIDE[i], 1.64f - 0.05f * float(i % 2), 0.4f);
		const Colour colour = COLOURS[i];
		add_shine(
			scene, lantern.to_world({0, 0.5f, 0}), 0.9f, {0.4f * colour.r, 0.4f * colour.g, 0.4f * colour.b, 0.6f});
	}
}
