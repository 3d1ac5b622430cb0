/*
 * A lit room is built at its full depth behind the doorway and then turned into a thin picture of
 * itself in front of the closed door. taproom() gathers the triangles from draw_room, splits them
 * finely, bakes light into their corners, cuts them to the doorway as seen from the eye, and
 * slides what is left along the lines of sight. Light must come before the pressing, because lit()
 * needs the true distances. Everything is relative to the doorstep, with the door at z = 0 and the
 * room towards -z, and the result holds for that one camera position.
 */
#include "window_room.h"

#include "data/villagers.h"
#include "engine/mesh_kit.h"
#include "world/people/motion.h"

#include <cmath>

namespace {
using Corner = MeshKit::Corner;
constexpr float BACK = -4.2f, HEARTH = -0.34f;  // of the room; the door stands at 0
constexpr float BRIGHTEST = 2.2f;

struct Light {
	vec3 at, colour;
};
// These stand apart from the things that seem to shine: the first before the fire, the second just
// above the candle that draw_table sets at x 0.16, z -3.15. Move them together.
constexpr Light LIGHTS[] = {{{HEARTH, 0.55f, BACK + 0.6f}, {2.5f, 1.1f, 0.4f}},
	{{0.16f, 1, -3.1f}, {0.4f, 0.25f, 0.12f}}, {{0, 2.3f, -1.6f}, {0.8f, 0.52f, 0.3f}}};

void add_guest(MeshKit& kit, std::string_view who, vec3 at, float yaw) {
	Look look = VILLAGERS[who].look.whole();
	look.hat = Hat::none;
	CharacterRig body(look);
	auto& motion = body.add<HumanMotion>(body);
	motion.set_loop(HumanLoop::sit);
	// Thirty steps bring the body into the sitting pose before its joints are read; the rig itself
	// is gone when the function ends.
	for (int i = 0; i < 30; ++i) motion.advance(0.05f);
	body.show(Face::laugh);
	body.position = at, body.rotation.y = yaw, body.scale = vec3(0.82f);  // he is far in
	const MeshData& mesh = body.avatar.model->data(Detail::near);
	for (const uint32_t index: mesh.indices) {
		const Vertex& vertex = mesh.vertices[index];
		const Object& joint = *body.avatar.joints[vertex.joint];
		const mat4 moved = joint.world_transform();
		// Corners of hidden joints all fall onto one point. Their triangles lose their area, but
		// the corners still come in threes, as taproom() needs.
		const vec3 place = joint.shown() ? apply(moved, vertex.position) : at;
		kit.corners.push_back(
			{place, glm::normalize(mat3(moved) * unpack_normal(vertex.normal)), vertex.colour(), KIND_CLOTH, 0, 0});
	}
}

void draw_hearth(MeshKit& kit) {
	constexpr Colour STONES[] = {"a08a78", "8a7666", "b39c86", "94806e"};
	for (int row = 0; row < 9; ++row)
		for (int i = 0; i < 6; ++i) {
			const float x = HEARTH + 0.21f * (float(i) - 2.5f + 0.25f * float(row % 2 ? 1 : -1)),
						y = 0.11f + 0.19f * float(row);
			// Leaves the fire's opening free: the lowest four rows, up to y = 0.68, keep just the
			// outermost stone on each side.
			if (y < 0.75f && std::abs(x - HEARTH) < 0.4f) continue;
			kit.box(
				{x, y, BACK + 0.16f}, {0.195f, 0.175f, 0.3f + 0.03f * float((i + row) % 3)}, STONES[(i * 3 + row) % 4]);
		}
	kit.box({HEARTH, 0.38f, BACK + 0.02f}, {0.86f, 0.78f, 0.04f}, "2c1a14");
	kit.box({HEARTH, 0.83f, BACK + 0.2f}, {1.5f, 0.1f, 0.48f}, "6b4226");
	for (const float x: {-0.92f, -0.7f, -0.06f, 0.16f}) {  // jugs and plates
		kit.cylinder({x, 0.88f, BACK + 0.26f}, 0.055f, 0.075f, 0.13f, x < -0.3f ? "4f7f8c" : "c9853c", 10);
		kit.sphere({x, 1.01f, BACK + 0.26f}, {0.05f, 0.05f, 0.05f}, x < -0.3f ? "4f7f8c" : "c9853c", 10, 6);
	}
	for (const float s: {-1.f, 1.f})
		kit.rod({HEARTH - 0.33f * s, 0.08f, BACK + 0.22f}, {HEARTH + 0.24f * s, 0.19f, BACK + 0.2f}, 0.055f, 0.05f,
			"5a3522", 8);
	// The kind sticks to whatever is added until it is set back, and lit() gives glowing corners a
	// fixed light. Without the reset below, the table would glow too.
	kit.kind = KIND_GLOW;
	constexpr Colour FLAMES[] = {"ff8a2a", "ffb53c", "ffe08a"};
	// Three layers of three flames. Each layer stands 0.09 nearer to the door and is narrower,
	// lower and paler; the middle flame is the tallest, and the outer ones lean.
	for (int i = 0; i < 9; ++i) {
		const int heat = i / 3;
		const float x = HEARTH + (0.19f - 0.05f * float(heat)) * float(i % 3 - 1),
					high = (i % 3 == 1 ? 0.5f : 0.34f) * (1 - 0.24f * float(heat));
		kit.sphere({x, 0.16f + 0.3f * high, BACK + 0.2f + 0.09f * float(heat)},
			{0.12f - 0.028f * float(heat), 0.3f * high, 0.04f}, FLAMES[heat], 12, 8);
		kit.cone({x, 0.16f + 0.42f * high, BACK + 0.2f + 0.09f * float(heat)}, 0.1f - 0.025f * float(heat),
			0.75f * high, FLAMES[heat], 10, rolled(0.12f * float(1 - i % 3)));
	}
	kit.kind = KIND_PLAIN;
}

void draw_table(MeshKit& kit) {
	const vec3 at(0.5f, 0, -3.05f);
	for (int i = 0; i < 4; ++i)
		kit.box(at + vec3(0, 0.6f, -0.225f + 0.15f * float(i)), {1.25f, 0.06f, 0.145f}, i % 2 ? "a8713f" : "9a6536");
	for (const float x: {-0.54f, 0.54f})
		for (const float z: {-0.2f, 0.2f}) kit.box(at + vec3(x, 0.3f, z), {0.08f, 0.6f, 0.08f}, "7a4a28");
	kit.box(at + vec3(0, 0.3f, 0.27f), {1.3f, 0.6f, 0.02f}, "a8433f");  // a cloth down to the floor
	kit.box(at + vec3(0, 0.07f, 0.285f), {1.3f, 0.05f, 0.01f}, "f0d9a8");
	for (const vec2 mug: {vec2(-0.5f, 0.08f), vec2(0.12f, -0.08f)}) {
		// 0.63 is the top of the boards: their middle at 0.6 and half of their 0.06.
		const vec3 foot = at + vec3(mug.x, 0.63f, mug.y);
		kit.cylinder(foot, 0.055f, 0.055f, 0.13f, "c08a4e", 12);
		kit.torus(foot + vec3(0.06f, 0.065f, 0), 0.035f, 0.011f, "8a5a30", 10, 5, pitched(PI / 2));
		kit.sphere(foot + vec3(0, 0.135f, 0), {0.058f, 0.028f, 0.058f}, "fff4dc", 12, 6);
	}
	kit.cylinder(at + vec3(-0.34f, 0.63f, -0.1f), 0.02f, 0.02f, 0.13f, "f4e6c4", 8);
	kit.kind = KIND_GLOW;
	kit.sphere(at + vec3(-0.34f, 0.8f, -0.1f), {0.018f, 0.04f, 0.018f}, "ffe6a0", 8, 6);
	kit.kind = KIND_PLAIN;
}

void draw_room(MeshKit& kit) {
	constexpr Colour BOARDS[] = {"a8764a", "9c6a40", "b08052", "936238"};
	// Adding 50 keeps the index from going below 0: i = -9 gives 5 % 4 = 1. The gaps of 0.012
	// between boards show the dark box underneath.
	for (int i = -9; i <= 9; ++i)
		kit.box({0.19f * float(i), -0.03f, BACK / 2}, {0.178f, 0.06f, -BACK}, BOARDS[(i * 5 + 50) % 4]);
	kit.box({0, -0.05f, BACK / 2}, {3.8f, 0.04f, -BACK}, "3c2414");
	constexpr Colour RUG[] = {"7a2f34", "d9b277", "a8433f"};
	for (int i = 0; i < 3; ++i) {
		// Each inner disc is 0.015 higher than the one around it, so that it is not hidden.
		const float far = 0.62f - 0.07f * float(i);
		kit.cylinder({HEARTH + 0.05f, 0, BACK + 1.05f}, far, far, 0.015f + 0.015f * float(i), RUG[i], 28);
	}
	kit.box({0, 1.3f, BACK - 0.05f}, {4, 2.7f, 0.1f}, "c99a66");
	for (const float x: {-1.15f, 1.05f}) kit.box({x, 1.3f, BACK + 0.03f}, {0.15f, 2.7f, 0.1f}, "5f3a22");
	kit.box({0, 0.4f, BACK + 0.01f}, {4, 0.8f, 0.05f}, "8a5a36");
	kit.box({0, 0.82f, BACK + 0.03f}, {4, 0.05f, 0.08f}, "5f3a22");
	for (const float s: {-1.f, 1.f}) kit.box({1.85f * s, 1.3f, BACK / 2}, {0.1f, 2.7f, -BACK}, "b98a58");
	draw_hearth(kit), draw_table(kit);
	kit.box({0.5f, 0.28f, -3.55f}, {1.1f, 0.06f, 0.28f}, "7f4f2c");  // a bench behind the table
	add_guest(kit, "gangsan", {0.36f, 0, -3.5f}, -0.1f);
}

// What the fire and the candles make of it.
Colour lit(const Corner& corner) {
	const Colour& own = corner.colour;
	const vec3 colour(std::pow(own.r, 2.2f), std::pow(own.g, 2.2f), std::pow(own.b, 2.2f));
	vec3 light = corner.kind == KIND_GLOW ? vec3(1.7f) : vec3(0.3f, 0.19f, 0.14f);
	for (const Light& one: LIGHTS) {
		if (corner.kind == KIND_GLOW) break;
		const vec3 way = one.at - corner.position;
		const float far = glm::length(way);
		// A face turned sideways to a light still gets a quarter, and one turned well away gets
		// none. Straight on at a distance of 1, the fire's red adds 2.5 / 1.3, about 1.9.
		light += one.colour * std::max(0.f, 0.75f * glm::dot(corner.normal, way) / far + 0.25f) / (0.3f + far * far);
	}
	const vec3 seen = glm::clamp(colour * light / BRIGHTEST, vec3(0), vec3(1));
	return {std::pow(seen.r, 1 / 2.2f), std::pow(seen.g, 1 / 2.2f), std::pow(seen.b, 1 / 2.2f)};
}

Corner between(const Corner& a, const Corner& b, float t) {
	Corner made = a;
	made.position = glm::mix(a.position, b.position, t), made.normal = glm::mix(a.normal, b.normal, t);
	made.colour = a.colour.mixed(b.colour, t);
	return made;
}

using Shapes = std::vector<std::array<Corner, 3>>;
// Light is worked out at corners alone, so big faces need more of them. The longest edge is halved
// until it is below 0.16: an edge of 1 goes to 0.5, 0.25 and 0.125. Both halves keep the winding.
void split(Shapes& into, const std::array<Corner, 3>& face) {  // light changes within a board
	constexpr float LONGEST = 0.16f;
	for (size_t i = 0; i < 3; ++i) {
		const Corner &a = face[i], &b = face[(i + 1) % 3], &c = face[(i + 2) % 3];
		const float length = glm::distance(a.position, b.position);
		if (length < LONGEST || length < glm::distance(b.position, c.position) ||
			length < glm::distance(c.position, a.position))
			continue;
		const Corner middle = between(a, b, 0.5f);
		return split(into, {a, middle, c}), split(into, {middle, b, c});
	}
	into.push_back(face);
}

// What is seen through the door.
std::vector<Corner> cut(std::vector<Corner> face, vec3 eye) {
	constexpr float HALF = 0.6f, STRAIGHT = 1.75f;
	std::vector<vec3> rim = {{HALF, 0, 0}};
	for (int i = 0; i <= 16; ++i)
		rim.push_back({HALF * std::cos(PI * float(i) / 16), STRAIGHT + HALF * std::sin(PI * float(i) / 16), 0});
	rim.push_back({-HALF, 0, 0});
	for (size_t i = 0; i < rim.size() && !face.empty(); ++i) {
		const vec3 inward = glm::cross(rim[i] - eye, rim[(i + 1) % rim.size()] - eye);
		// The point (0, 1, 0) is within the doorway, so its side counts as inside, whichever way
		// the cross product points.
		const float side = glm::dot(inward, vec3(0, 1, 0) - eye) > 0 ? 1.f : -1.f;
		const auto off = [&](const Corner& corner) { return side * glm::dot(inward, corner.position - eye); };
		std::vector<Corner> left;
		for (size_t j = 0; j < face.size(); ++j) {
			const Corner &a = face[j], &b = face[(j + 1) % face.size()];
			const float from = off(a), to = off(b);
			if (from >= 0) left.push_back(a);
			// Distances of 0.3 and -0.1 put the new corner at 0.75 of the way.
			if ((from >= 0) != (to >= 0)) left.push_back(between(a, b, from / (from - to)));
		}
		face = std::move(left);
	}
	return face;
}
}

std::unique_ptr<Shape> taproom(vec3 foot, const Camera& camera) {
	constexpr float NEAREST = 0.075f, FARTHEST = 0.03f;  // before the closed door
	const vec3 eye = camera.position - foot;
	// Chosen so that z = 0 lands at NEAREST and endless depth at FARTHEST. With the eye at z = 5,
	// bend is about 0.046 and the back wall lands near 0.055. The eye must be further out than
	// NEAREST.
	const float all = eye.z - FARTHEST, bend = all * eye.z / (eye.z - NEAREST) - eye.z;
	MeshKit whole, seen;
	draw_room(whole);
	Shapes faces;
	for (size_t i = 0; i + 2 < whole.corners.size(); i += 3)
		split(faces, {whole.corners[i], whole.corners[i + 1], whole.corners[i + 2]});
	for (auto& face: faces) {
		for (Corner& corner: face) corner.colour = lit(corner);
		std::vector<Corner> left = cut({face.begin(), face.end()}, eye);
		for (Corner& corner: left) {
			const float far = eye.z - corner.position.z;
			// Corners move only along their line of sight, so the picture stays the same from this
			// eye. Flat faces stay flat, and nearer things stay in front.
			corner.position = eye + (corner.position - eye) * (all / (far + bend));
		}
		// A fan from the first corner: five corners give three triangles, an empty face none.
		for (size_t i = 2; i < left.size(); ++i)
			for (const size_t at: {size_t(0), i - 1, i}) seen.corners.push_back(left[at]);
	}
	auto room = std::make_unique<Shape>(
		"taproom", std::make_shared<Model>(seen.commit()), std::make_shared<Material>("sprite"), false);
	// Undoes the division by BRIGHTEST in lit(), after the same gamma. That leaves room in the
	// corner colours for light above 1.
	const float bright = std::pow(BRIGHTEST, 1 / 2.2f);
	room->position = foot, room->own = {bright, bright, bright, 1};
	return room;
}
