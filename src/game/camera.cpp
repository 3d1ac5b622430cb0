#include "game/camera.h"

static const float RISE = std::sin(glm::radians(FollowCamera::PITCH)),
				   BACK = std::cos(glm::radians(FollowCamera::PITCH));
static const float HALF = std::tan(glm::radians(FollowCamera::FOV / 2));
constexpr float ABOVE_PLAYER = 0.9f;  // tiles that the focus lies behind the feet

static float distance_for(float size) { return size / (2 * HALF); }

FollowCamera::FollowCamera(Camera& of_view) : camera(of_view) {
	camera.fov = FOV;
	camera.near = 0.5f, camera.far = 160;
}

FollowCamera::Footprint FollowCamera::footprint(float size, float aspect) {
	const float distance = distance_for(size);
	const vec3 eye = vec3(0, RISE, BACK) * distance, right(1, 0, 0), ahead(0, -RISE, -BACK), up(0, BACK, -RISE);
	const auto corner = [&](float edge) {  // -1: the lower one
		vec3 ray = ahead + right * (HALF * aspect) + up * (HALF * edge);
		ray.y = std::min(ray.y, -0.05f);
		return eye + ray * (eye.y / -ray.y);
	};
	const vec3 lower = corner(-1), upper = corner(1);
	return {lower.x, lower.z, -upper.z, upper.x};
}

static float within(float value, float low, float high) {
	return low > high ? (low + high) / 2 : std::clamp(value, low, high);
}

vec3 FollowCamera::clamped(const MapDef& map, vec3 player, const Footprint& seen) {
	const float width = map.width > 0 ? float(map.width) : 20, height = map.height > 0 ? float(map.height) : 20;
	const float row = player.z - ABOVE_PLAYER;
	if (map.kind == MapKind::outdoor)
		return {within(player.x, seen.near_half, width - seen.near_half), 0,
			within(row, seen.far - 2.5f, height - seen.near)};
	return {within(player.x, seen.near_half / 2, width - seen.near_half / 2), 0,
		within(row, seen.far * 0.45f, height - seen.near * 0.45f)};
}

vec3 FollowCamera::goal(const MapDef& map, vec3 player, float size, float aspect) const {
	Footprint seen = footprint(size, aspect);
	seen.near_half -= beside;
	return clamped(map, player, seen);
}

void FollowCamera::follow(const MapDef& map, vec3 player, float size, float aspect, float seconds) {
	time += seconds;
	looked_at += (goal(map, player, size, aspect) - looked_at) * std::min(1.f, 8 * seconds);
	jolt = std::max(0.f, jolt - 2.2f * seconds);
	const float strength = jolt * jolt * 0.6f;
	camera.target = looked_at + vec3(std::sin(71 * time), 0, std::cos(57 * time)) * strength;
	camera.position = camera.target + vec3(0, RISE, BACK) * distance_for(size);
}

void FollowCamera::jump(const MapDef& map, vec3 player, float size, float aspect) {
	looked_at = goal(map, player, size, aspect);
	jolt = 0;
	follow(map, player, size, aspect, 0);
}
