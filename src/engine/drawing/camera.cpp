/*
 * Makes a camera's matrices and converts between pixels of the screen and points of the world.
 * ground_at goes backward through the same view and projection that screen_at goes forward
 * through, so the two agree.
 */
#include "engine/drawing/view.h"

#include <cmath>

mat4 Camera::view() const {
	const vec3 along = glm::normalize(target - position);
	// Straight down, the top of the picture is -z.
	return glm::lookAt(position, target, std::abs(along.y) > 0.9999f ? vec3(0, 0, -1) : UP);
}

mat4 Camera::projection(float aspect) const {
	// Without a height the picture is in perspective. A height of 20 at an aspect of 1.5 shows 30
	// by 20.
	if (height <= 0) return glm::perspective(glm::radians(fov), aspect, near, far);
	const float up = height / 2, side = up * aspect;
	return glm::ortho(-side, side, -up, up, near, far);
}

std::optional<vec3> Camera::ground_at(vec2 point, vec2 screen, float level) const {
	const mat4 back = glm::inverse(projection(screen.x / screen.y) * view());
	// Pixels count downward, the chip's -1 to 1 upward: (200, 150) of 800 by 600 becomes (-0.5,
	// 0.5).
	const vec2 place = vec2(point.x / screen.x, 1 - point.y / screen.y) * 2.f - 1.f;
	vec4 from = back * vec4(place, -1, 1), to = back * vec4(place, 1, 1);
	const vec3 a = vec3(from) / from.w, along = vec3(to) / to.w - a;
	if (std::abs(along.y) < 1e-6f) return std::nullopt;
	const float way = (level - a.y) / along.y;
	// The level lies behind the near plane.
	if (way < 0) return std::nullopt;
	return a + along * way;
}

std::optional<vec2> Camera::screen_at(vec3 point, vec2 screen) const {
	const vec4 place = projection(screen.x / screen.y) * view() * vec4(point, 1);
	if (place.w <= 0) return std::nullopt;
	return vec2(place.x / place.w + 1, 1 - place.y / place.w) / 2.f * screen;
}

void DistantLight::turn(float pitch, float yaw) {
	direction = yawed(glm::radians(yaw)) * pitched(glm::radians(pitch)) * vec3(0, 0, -1);
}
