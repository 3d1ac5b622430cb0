#include "engine/maths.h"

#include <algorithm>
#include <cmath>

mat4 placed(vec3 position, float yaw, float scale) { return placed(position, yawed(yaw) * scale); }

mat4 placed(vec3 position, const mat3& linear) {
	mat4 m(linear);
	m[3] = vec4(position, 1);
	return m;
}

float largest_scale(const mat4& m) {
	const auto squared = [&](int axis) { return glm::dot(vec3(m[axis]), vec3(m[axis])); };
	return std::sqrt(std::max({squared(0), squared(1), squared(2)}));
}
