#include "game/camera.h"

#include "base/ground.h"

static const float RISE = std::sin(glm::radians(FollowCamera::PITCH)),
				   BACK = std::cos(glm::radians(FollowCamera::PITCH));
static const float HALF = std::tan(glm::radians(FollowCamera::FOV / 2));
constexpr float ABOVE_PLAYER = 0.9f;  // tiles that the focus lies behind the feet
constexpr float ROOM_EDGE = 0.45f;    // part of the picture's depth that a room's edge may come near to its middle
constexpr float WIDEST = 40;          // of a sight, in tiles
constexpr float FEET = 1, HEAD = 3;   // tiles around somebody who is seen whole

static float distance_for(float size) { return size / (2 * HALF); }

FollowCamera::FollowCamera(Camera& of_view) : camera(of_view) {
	camera.fov = FOV;
	camera.near = 0.5f;
	camera.far = 160;
}

vec3 FollowCamera::ground_at(vec2 part, float size, float aspect) {
	const vec3 eye = vec3(0, RISE, BACK) * distance_for(size), right(1, 0, 0), ahead(0, -RISE, -BACK),
			   up(0, BACK, -RISE);
	vec3 ray = ahead + right * (HALF * aspect * (2 * part.x - 1)) + up * (HALF * (1 - 2 * part.y));
	ray.y = std::min(ray.y, -0.05f);
	return eye + ray * (eye.y / -ray.y);
}

FollowCamera::Footprint FollowCamera::footprint(float size, float aspect, float covered) {
	const auto corner = [&](float down) { return ground_at({1, down}, size, aspect); };
	const vec3 lower = corner(1), upper = corner(0);
	return {lower.x, corner(1 - covered).z, -upper.z, upper.x};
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
		within(row, seen.far * ROOM_EDGE, height - seen.near * ROOM_EDGE)};
}

vec3 FollowCamera::goal(const MapDef& map, vec3 player, float size, float aspect) const {
	const Footprint clear = footprint(size, aspect, covered);
	Footprint seen = clear;
	// A room fills the whole picture, but its last row is not hidden.
	if (map.kind != MapKind::outdoor) seen.near = std::min(footprint(size, aspect).near, clear.near / ROOM_EDGE);
	seen.near_half -= beside;
	vec3 to = clamped(map, player - ground_at(stands, size, aspect), seen);
	if (also) to.z = std::max(to.z, std::min(also->z + FEET - clear.near, player.z + clear.far - HEAD));
	return to;
}

// ---- something else than the player
std::shared_ptr<Sight> FollowCamera::look_at(Sight wanted) {
	auto made = std::make_shared<Sight>(std::move(wanted));
	sights.push_back(made);
	return made;
}

std::shared_ptr<Sight> FollowCamera::sight() {
	std::erase_if(sights, [](const auto& each) { return each.expired(); });
	return sights.empty() ? nullptr : sights.back().lock();
}

Ref<Object> FollowCamera::speaker() {
	const std::shared_ptr<Sight> now = sight();
	return now ? now->speaker : nullptr;
}

// The middle of all, from so far away that all are seen.
std::optional<FollowCamera::Focus> FollowCamera::focus_of(const MapDef& map, const Sight& of, float aspect) const {
	std::vector<vec3> all;
	for (const Ref<Object>& each: of.people)
		if (each) all.push_back(each->world_position());
	for (const Tile tile: of.places) all.push_back(middle(tile));
	if (all.empty()) return {};
	vec3 low = all[0], high = all[0];
	for (const vec3 each: all) {
		low = glm::min(low, each);
		high = glm::max(high, each);
	}
	const vec3 middle = vec3(low.x + high.x, 0, low.z + high.z) * 0.5f + vec3(0, 0, of.below);

	Focus made{middle, of.tiles};
	for (; made.size < WIDEST; made.size += 0.5f) {
		const Footprint seen = footprint(made.size, aspect);
		made.at = of.beyond ? middle : clamped(map, middle + vec3(0, 0, ABOVE_PLAYER), seen);
		const auto is_seen = [&](vec3 each) {
			const float up = made.at.z - each.z, part = (up + seen.near) / (seen.near + seen.far);
			const float half = glm::mix(seen.near_half, seen.far_half, part);
			return up > -seen.near + FEET && up < seen.far - HEAD && std::abs(each.x - made.at.x) < half - FEET;
		};
		if (std::all_of(all.begin(), all.end(), is_seen)) break;
	}
	return made;
}

static bool same(const Sight& a, const Sight& b) {
	return a.people == b.people && a.places == b.places && a.tiles == b.tiles && a.below == b.below;
}

void FollowCamera::glide(Focus to, float& shown, float seconds) {
	passed += seconds;
	if (passed >= lasts) {
		if (lasts == 0) {
			looked_at = to.at;
			shown = to.size;
		}
		lasts = -1;
		return;
	}
	const float way = passed / lasts, part = way * way * (3 - 2 * way);
	looked_at = glm::mix(left.at, to.at, part);
	shown = glm::mix(left.size, to.size, part);
}

// ---- each frame
void FollowCamera::follow(const MapDef& map, Focus player, float& shown, float aspect, float seconds) {
	time += seconds;
	const std::shared_ptr<Sight> now = sight();
	std::optional<Focus> to = now ? focus_of(map, *now, aspect) : std::nullopt;
	if (bool(to) != bool(shows) || (to && !same(*now, *shows))) {
		left = {looked_at, shown};
		passed = 0;
		lasts = shows && showing.expired() ? shows->seconds : now->seconds;  // back as it came
		shows = to ? std::optional(*now) : std::nullopt;
		showing = now;
	}
	if (to) shows->seconds = now->seconds;
	if (!to) to = {goal(map, player.at, shown, aspect), player.size};
	if (lasts >= 0) {
		glide(*to, shown, seconds);
	} else {
		shown += (to->size - shown) * std::min(1.f, 6 * seconds);
		looked_at += (to->at - looked_at) * std::min(1.f, 8 * seconds);
	}
	jolt = std::max(0.f, jolt - 2.2f * seconds);
	place(shown);
}

void FollowCamera::place(float size) {
	const float strength = jolt * jolt * 0.6f;
	camera.target = looked_at + vec3(std::sin(71 * time), 0, std::cos(57 * time)) * strength;
	camera.position = camera.target + vec3(0, RISE, BACK) * distance_for(size);
}

void FollowCamera::jump(const MapDef& map, vec3 player, float size, float aspect) {
	looked_at = goal(map, player, size, aspect);
	jolt = 0;
	lasts = -1;
	shows.reset();
	place(size);
}
