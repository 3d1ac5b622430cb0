// Leaves, blades and puffs, and how a crown is laid out.
#include "models/prop_kit.h"

#include <algorithm>
#include <cmath>

using namespace PropModels;

// A kite of base, left, tip and right, with separate triangles for its upper and under side. width
// is half the breadth, hence the first test asks about twice that. The full form folds the upper
// side along a raised crease; the simpler one saves two triangles.
void PropModels::leaf_out(
	MeshKit& kit, vec3 base, float yaw, float length, float width, float lift, float droop, Colour colour) {
	if (kit.skips(2 * width)) return;
	const vec3 way = out_at(yaw), side = vec3(way.z, 0, -way.x) * width;
	const vec3 middle = base + way * (0.45f * length) + vec3(0, lift, 0);
	const vec3 tip = base + way * length + vec3(0, lift - droop, 0);
	const vec3 left = middle + side, right = middle - side, crease = middle + vec3(0, 0.3f * width, 0);
	const Colour under = colour.darkened(0.2f);
	if (kit.skips(0.4f * width)) {  // nobody sees the fold
		tri_facing(kit, base, left, tip, colour.lightened(0.02f), UP);
		tri_facing(kit, base, left, tip, under, -UP);
		tri_facing(kit, base, tip, right, colour, UP);
		tri_facing(kit, base, tip, right, under, -UP);
		return;
	}
	tri_facing(kit, base, left, crease, colour, UP);
	tri_facing(kit, crease, left, tip, colour.lightened(0.05f), UP);
	tri_facing(kit, base, crease, right, colour.darkened(0.03f), UP);
	tri_facing(kit, crease, tip, right, colour.lightened(0.02f), UP);
	tri_facing(kit, base, left, tip, under, -UP);
	tri_facing(kit, base, tip, right, under, -UP);
}

void PropModels::blade(MeshKit& kit, vec3 root, float yaw, float height, float width, float lean, Colour colour) {
	const vec3 way = out_at(yaw), half = vec3(way.z, 0, -way.x) * (width / 2);
	const vec3 a = root - half, b = root + half, tip = root + way * lean + vec3(0, height, 0);
	const vec3 across = glm::cross(b - a, tip - a);
	// Must come before the normalize below: with no width, or with tip and root in one point, the
	// cross product is zero and has no direction.
	if (glm::dot(across, across) < 1e-12f || kit.skips(width)) return;
	// Both sides are lit like the ground that it grows from.
	const vec3 g = glm::normalize(across) * 0.6f, up = UP * 0.8f;
	const vec3 front = glm::normalize(up + g), back = glm::normalize(up - g);
	kit.tri_smooth(a, b, tip, front, front, front, colour);
	kit.tri_smooth(a, b, tip, back, back, back, colour.darkened(0.08f));
}

void PropModels::crown_leaf(MeshKit& kit, vec3 at, const mat3& basis, float width, float length, Colour colour) {
	kit.card(at, width, length, 0.036f, colour, colour.darkened(0.03f), 8, basis);
}

// Adds a square only 0.004 across. The size asked for reaches the mesh only as a number in the
// corners' alpha, so alpha is no opacity here.
void PropModels::tuft(MeshKit& kit, vec3 at, vec3 out, float size, Colour colour) {
	if (kit.skips(0.07f)) return;  // what is below throws the shadow
	constexpr float POINT = 0.002f;
	const mat3 frame = basis_up(out);
	const vec3 x = frame[0] * POINT, z = frame[2] * POINT, corners[] = {at - x - z, at - x + z, at + x + z, at + x - z};
	// Steps of 0.05 from 0.15 up: 0.27 gives 2. Smaller sizes end at 0, larger ones at the last
	// step.
	const int step = glm::clamp(int(std::lround((size - 0.15f) / 0.05f)), 0, Cue::TUFT_SIZES - 1);
	const int whose = int(std::lround((WILD - colour.a) / (WILD - BEARING)));
	for (const std::array<int, 3> one: {std::array{0, 1, 2}, std::array{0, 2, 3}}) {
		const size_t before = kit.corners.size();
		kit.tri_smooth(corners[one[0]], corners[one[1]], corners[one[2]], out, out, out, colour);
		// Packs corner, step and whose into one whole number over 255: corner 2 at step 3 with
		// whose 0 gives 2 + 4 * 3 = 14. This needs tri_smooth to append its corners in the order
		// given, three at most.
		for (size_t i = before; i < kit.corners.size(); ++i)
			kit.corners[i].colour.a = float(one[i - before] + 4 * (step + Cue::TUFT_SIZES * whose)) / 255;
	}
}

void PropModels::petals(MeshKit& kit, float reach, float leaves) {
	mat(kit, KIND_FOLIAGE);
	tuft(kit, {0, 0.02f, 0}, -UP, reach / 4, Colour("ffffff").faded(leaves));
}

static void tufts(MeshKit& kit, const LeafBall& ball, std::span<const LeafBall> others) {
	// Shrinks with the root of the count, so that few tufts cover about as much as many. Radii of
	// 0.5 and 12 tufts give 0.65; halved and varied below, that is 0.26 to 0.39.
	const float size = 2.6f * (ball.radii.x + ball.radii.y) / std::sqrt(float(ball.tufts) + 4);
	for (int i = 0; i < ball.tufts; ++i) {
		// y stays above -0.7, which leaves the underside bare. 2.39996 is the golden angle in
		// radians; it spreads the tufts evenly.
		const float y = 1 - 1.7f * (float(i) + 0.5f) / float(ball.tufts), a = ball.from + 2.39996f * float(i);
		const float ring = std::sqrt(1 - y * y);
		const vec3 dir(std::cos(a) * ring, y, std::sin(a) * ring), at = ball.centre + dir * ball.radii * 0.9f;
		// Measured in the other ball's radii, where 1 is its surface. The list may hold this ball
		// as well, so equal centres are passed over.
		const bool hidden = std::any_of(others.begin(), others.end(), [&](const LeafBall& other) {
			return other.centre != ball.centre && glm::length((at - other.centre) / other.radii) < 0.75f;
		});
		if (hidden) continue;
		kit.sway = ball.sway + 0.004f * float(i % 17);  // its last digits are the tuft's chance
		tuft(kit, at, dir, 0.5f * size * (0.8f + 0.13f * float(i % 4)),
			ball.colour.lightened(0.03f + 0.1f * std::max(0.f, y)).darkened(0.25f * std::max(0.f, -y)));
	}
}

void PropModels::leaf_cover(MeshKit& kit, const LeafBall& ball, std::span<const LeafBall> others) {
	if (kit.skips(0.07f)) return;  // the core's shadow will do
	if (ball.tufts > 0 && kit.skips(0.001f)) return tufts(kit, ball, others);
	const auto hidden = [&](vec3 at) {
		return std::any_of(others.begin(), others.end(), [&](const LeafBall& other) {
			return other.centre != ball.centre && glm::length((at - other.centre) / other.radii) < 0.8f;
		});
	};
	// Taken before the first leaf, so that spherize at the end starts with this ball's leaves and
	// not with older mesh.
	const int start = kit.vertex_count();
	// Sprays of needles are longer and narrower than leaves.
	const vec2 leaf = (kit.kind == KIND_SNOWCAP ? vec2(0.09f, 0.36f) : vec2(0.17f, 0.24f)) * ball.size;
	const bool far = kit.skips(0.01f);
	const float lowest = far ? -0.6f : -1;  // the game looks down on them
	kit.sway = ball.sway;
	for (int i = 0; i < ball.leaves; ++i) {
		const float y = 1 - 2 * (float(i) + 0.5f) / float(ball.leaves), a = ball.from + 2.39996f * float(i);
		const float ring = std::sqrt(1 - y * y);
		const vec3 dir(std::cos(a) * ring, y, std::sin(a) * ring), at = ball.centre + dir * ball.radii * 0.91f;
		// When far is set, a ball of 20 leaves loses numbers 16 to 19, which lie below -0.6, and
		// 4, 9 and 14 of the rest: at most 13 remain.
		if (y < lowest || (far && i % 5 == 4) || hidden(at)) continue;
		const float darker = std::max(0.f, -y) * 0.25f + 0.06f * float(i % 3);
		const Colour shade = ball.colour.lightened(0.03f + std::max(0.f, y) * 0.1f).darkened(darker);
		const mat3 frame = basis_up(dir) * yawed(a) * pitched(0.38f);
		crown_leaf(kit, at, frame, ball.radii.x * leaf.x, ball.radii.z * leaf.y, shade);
	}
	kit.spherize(start, ball.centre, 0.65f);
}

void PropModels::one_crown(MeshKit& kit, int start, vec3 centre, vec3 radii) {
	for (size_t i = size_t(start); i < kit.corners.size(); ++i) {
		MeshKit::Corner& one = kit.corners[i];
		const vec3 out = (one.position - centre) / radii;
		const float far = std::max(glm::length(out), 0.01f);
		one.normal = glm::normalize(glm::mix(one.normal, glm::normalize(out / radii), 0.65f));
		// 0 at the bottom or deep inside, 1 on the outside at the top. At out.y = 0.075 on the
		// surface it is 0.5, so the colour is darkened by 0.25, then lightened by 0.035.
		const float light = glm::smoothstep(-0.7f, 0.85f, out.y) * glm::smoothstep(0.3f, 0.85f, far);
		one.colour = one.colour.darkened(0.5f * (1 - light)).lightened(0.07f * light);
	}
}

void PropModels::mound(MeshKit& kit, float radius, float height, Colour colour) {
	mat(kit, KIND_PLAIN);
	// Centre at -0.4 and radius at 1.4 of the height put the top at exactly height, with the lower
	// part under the ground.
	kit.sphere({0, -0.4f * height, 0}, {radius, 1.4f * height, 0.9f * radius}, colour, 9, 3);
	kit.sphere({0.92f * radius, 0, 0.35f * radius}, {0.035f, 0.025f, 0.03f}, colour.darkened(0.1f), 5, 2);
}

void PropModels::puff(MeshKit& kit, vec3 centre, vec3 radii, Colour colour, float sway, float yaw, int segments,
	int rings, Surface kind) {
	mat(kit, kind, sway);
	kit.sphere(centre, radii, colour, segments, rings, yawed(yaw), 0.035f);
}

static LeafBall leaves_of(vec3 centre, vec3 radii, Colour colour, float sway, float yaw) {
	// Leaves sit at 0.91 * 1.04 = 0.946 of the puff's radii, just outside its core, which is drawn
	// at 0.9.
	return {.centre = centre,
		.radii = radii * 1.04f,
		.colour = colour,
		.leaves = 20,
		.size = 1.5f,
		.from = yaw,
		.sway = sway,
		.tufts = 7};
}

void PropModels::leafy_puff(
	MeshKit& kit, vec3 centre, vec3 radii, Colour colour, float sway, float yaw, int segments, int rings) {
	puff(kit, centre, radii * 0.9f, colour.darkened(0.08f), sway, yaw, segments, rings);
	leaf_cover(kit, leaves_of(centre, radii, colour, sway, yaw));
}

std::vector<Puff> PropModels::crown_layout(const CrownPlan& plan, Rng& rng) {
	const float golden = PI * (3 - std::sqrt(5.f)), offset = any_angle(rng);
	std::vector<Puff> puffs;
	for (int i = 0; i < plan.count; ++i) {
		const float y = 1 - 2 * (float(i) + 0.5f) / float(plan.count), ring = std::sqrt(std::max(0.f, 1 - y * y));
		const float a = offset + golden * float(i);
		// All draws are made before a puff may be dropped, so dropping one does not change those
		// after it. Declared one by one, they also keep a fixed order.
		const float dx = draw(rng, -0.1, 0.1), dy = draw(rng, -0.08, 0.08), dz = draw(rng, -0.1, 0.1);
		const vec3 dir(std::cos(a) * ring + dx, y + dy, std::sin(a) * ring + dz);
		const float r = draw(rng, double(plan.puff_radius.x), double(plan.puff_radius.y));
		// greens must not be empty: a remainder by zero is undefined.
		const Colour green = plan.greens[rng.raw() % plan.greens.size()];
		const float yaw = any_angle(rng);
		if (dir.y < plan.min_y || (plan.skip_front && dir.z > 0.3f && dir.y < -0.12f)) continue;
		// The direction is not yet normalized here, so its jitter also moves puffs in and out.
		// Sway grows from a quarter at the axis to the full amount at the side.
		puffs.push_back({.pos = plan.centre + dir * plan.radii * 0.74f,
			.r = r,
			.dir = glm::normalize(dir),
			.col = green.lightened(glm::clamp(dir.y, 0.f, 1.f) * 0.09f).darkened(glm::clamp(-dir.y, 0.f, 1.f) * 0.1f),
			.sway = plan.sway_max * glm::clamp(0.25f + 0.75f * glm::length(vec2(dir.x, dir.z)), 0.f, 1.f),
			.yaw = yaw});
	}
	return puffs;
}

void PropModels::emit_puffs(MeshKit& kit, const std::vector<Puff>& puffs, int segments, int rings) {
	// All balls are gathered first, since the leaves of each are tested against the others and
	// would otherwise show inside puffs that come later.
	std::vector<LeafBall> balls;
	for (const Puff& one: puffs) {
		const vec3 radii(one.r, 0.86f * one.r, one.r);
		puff(kit, one.pos, radii * 0.9f, one.col.darkened(0.08f), one.sway, one.yaw, segments, rings);
		balls.push_back(leaves_of(one.pos, radii, one.col, one.sway, one.yaw));
	}
	for (const LeafBall& ball: balls) leaf_cover(kit, ball, balls);
}
