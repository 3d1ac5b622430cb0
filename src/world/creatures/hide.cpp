// The hide over a body's clay, and legs that end in hooves.
#include "world/creatures/rig.h"

#include <cmath>

namespace {
// One corner of a surface still being planned: its place and its normal. Rings lie flat in one
// vector, so corner s of ring r has the index r * sides + s.
struct Point {
	vec3 at, normal;
};

// Corners in rings, one after the other; a ring of radius 0 is a tip.
void join(MeshKit& kit, const std::vector<Point>& corners, int sides, const Rig::Paint& paint) {
	const auto triangle = [&](const Point& a, const Point& b, const Point& c) {
		// Around a tip two corners of a triangle coincide. The test is exact, so a tip works only
		// when its corners are copies of one position.
		if (a.at == b.at || b.at == c.at || a.at == c.at) return;
		const size_t first = kit.corners.size();
		kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, paint(a.at));
		// When tri_smooth has added nothing, the two lines that set colours would write past the
		// corners.
		if (kit.corners.size() == first) return;
		// So far the whole triangle has the paint of a. Where b and c ended up depends on the
		// winding: if the cross product agrees with the normals, c stands before b.
		const bool swapped = glm::dot(glm::cross(b.at - a.at, c.at - a.at), a.normal + b.normal + c.normal) >= 0;
		kit.corners[first + 1].colour = paint(swapped ? c.at : b.at);
		kit.corners[first + 2].colour = paint(swapped ? b.at : c.at);
	};
	// The last ring starts no band: 8 rings of 9 make 72 corners, ring runs from 0 to 54, and that
	// gives 7 bands.
	for (size_t ring = 0; ring + size_t(sides) < corners.size(); ring += size_t(sides))
		for (int side = 0; side < sides; ++side) {
			const size_t here = ring + size_t(side), next = ring + size_t((side + 1) % sides);
			const Point &a = corners[here], &b = corners[next], &c = corners[next + size_t(sides)],
						&d = corners[here + size_t(sides)];
			triangle(a, b, c), triangle(a, c, d);
		}
}
}

// Lays rings around the spine and moves each corner out as far as the clay reaches. The spine
// needs two or more points with no equal neighbours, and rings must be at least 2, because segment
// lengths and rings - 1 are divisors. A rooted skin stays open at its ends.
void Rig::skin(int part, std::span<const vec3> spine, int rings, int sides, const Paint& paint, bool rooted) {
	float length = 0;
	for (size_t i = 1; i < spine.size(); ++i) length += glm::distance(spine[i - 1], spine[i]);
	const bool coarse = kit.skips(0.004f);
	const vec3 within = spine[spine.size() / 2];
	sides = kit.steps(sides, clay.reach(within, {1, 0, 0}, part, false));
	// Coarse turns 10 rings into 7 but keeps at least 2; otherwise 8 sides become 12.
	if (coarse) rings = std::max(2, (2 * rings + 1) / 3);
	else sides = sides * 3 / 2;
	std::vector<Point> corners;
	// Rays leave the spine across it; at its ends they fan out to a tip.
	const auto ring = [&](float along, float fan) {
		// Walks the segments until the rest fits into one. With segments of 0.3 and 0.2, along 0.8
		// is 0.4 of the way: 0.3 is used up, and the ring sits 0.1 into the second. The bound on i
		// keeps along 1 on the last segment despite rounding.
		size_t i = 1;
		float left = along * length;
		while (i + 1 < spine.size() && left > glm::distance(spine[i - 1], spine[i]))
			left -= glm::distance(spine[i - 1], spine[i]), ++i;
		const vec3 way = glm::normalize(spine[i] - spine[i - 1]), from = spine[i - 1] + left * way;
		const auto tangent = [&](size_t at) {  // it turns slowly around a bend
			return glm::normalize(spine[std::min(at + 1, spine.size() - 1)] - spine[at > 0 ? at - 1 : 0]);
		};
		const float part_way = left / glm::distance(spine[i - 1], spine[i]);
		const vec3 ahead = glm::normalize(glm::mix(tangent(i - 1), tangent(i), part_way));
		// For a spine without sideways bends this is a unit vector square to x, and it points up
		// when the spine runs towards +z. A spine along x would make it zero.
		const vec3 up = glm::cross(ahead, vec3(1, 0, 0));
		for (int side = 0; side < sides; ++side) {
			// The half step puts no corner at angle 0, and makes the left and right of a ring
			// mirror each other.
			const float angle = 2 * PI * (float(side) + 0.5f) / float(sides);
			const vec3 out = std::sin(angle) * vec3(1, 0, 0) + std::cos(angle) * up;
			// Fan 0 looks straight out from the spine, PI / 2 along it, and a negative fan
			// backwards.
			const vec3 ray = glm::normalize(std::cos(fan) * out + std::sin(fan) * ahead);
			corners.push_back({from + clay.reach(from, ray, part) * ray, ray});
		}
	};
	const std::vector<float> ends = rooted   ? std::vector<float>()
									: coarse ? std::vector<float>{PI / 4, PI / 2}
											 : std::vector<float>{PI / 6, PI / 3, PI / 2};
	// Backwards through the ends, so that the corners run in one sequence from the rear tip over
	// the rings to the front tip, as join needs them.
	for (size_t i = ends.size(); i-- > 0;) ring(0, -ends[i]);
	for (int i = 0; i < rings; ++i) ring(float(i) / float(rings - 1), 0);
	for (const float fan: ends) ring(1, fan);
	// The cosine of PI / 2 isn't exactly 0 in floating point, so the corners of a tip differ
	// slightly. Copying one position to the whole ring lets join drop the empty triangles.
	for (size_t i = 0; i < corners.size(); ++i)  // tips
		if (!rooted && (i < size_t(sides) || i + size_t(sides) >= corners.size()))
			corners[i].at = corners[i < size_t(sides) ? 0 : corners.size() - size_t(sides)].at;
	const size_t first_corner = kit.corners.size();
	join(kit, corners, sides, paint);
	if (!rooted) return;
	// A neck grows out of the trunk: there its hide stays when the head goes down, and stretches.
	const mat4 back = glm::inverse(frame);
	const vec3 ahead = glm::normalize(spine[1] - spine[0]), pivot = bones.bones[size_t(current)].pivot;
	for (size_t i = first_corner; i < kit.corners.size(); ++i) {
		// Corners are stored relative to the current bone; adding its pivot gives the place in the
		// body. Those behind the spine's start, or less than 0.004 ahead of it, are stored again
		// without the pivot, for joint 0.
		const vec3 at = apply(back, kit.corners[i].position) + pivot;
		if (glm::dot(at - spine[0], ahead) < 0.004f)
			kit.corners[i].position = apply(frame, at), kit.corners[i].joint = 0;
	}
}

void Rig::set_eyes(int part, vec3 from, vec3 way, float size, Colour iris, float white) {
	const vec3 right = on_skin(part, from, way);
	// One joint for both eyes, set in the middle by clearing x.
	joint("Eyes", right * vec3(0, 1, 1), "Head");
	kit.kind = KIND_PLAIN;
	for (const float s: SIDES) {
		const vec3 mirror(s, 1, 1);
		// Halfway between the skin's own direction and the gaze, so that eyes on the side of a
		// head still look ahead a little. Mirroring comes last and keeps the length at 1.
		const vec3 out = glm::normalize(clay.normal(right) + 0.6f * glm::normalize(way)) * mirror;
		const vec3 at = right * mirror - 0.12f * size * out;
		const mat3 turn = facing(out);
		if (white > 0) lens(at - 0.3f * size * out, vec3(white, white, 0.6f) * size, "f4ecde", turn);
		lens(at, vec3(1, 1.16f, 0.46f) * size, iris, turn);
		lens(at + turn * vec3(-0.3f, 0.42f, 0.33f) * size, vec3(0.42f, 0.42f, 0.16f) * size, SHINE, turn, 6);
	}
}

void Rig::fleck(vec3 at, vec3 radii, Colour colour, const mat3& turn) {
	// The kind is put back at the end, so a fleck can be drawn in the midst of fur.
	const uint8_t kind = std::exchange(kit.kind, uint8_t(KIND_PLAIN));
	const int sides = kit.steps(9, 4 * std::max(radii.x, radii.y));
	const auto edge = [&](int side) {
		const float angle = 2 * PI * float(side) / float(sides);
		return vec3(std::cos(angle), std::sin(angle), 0);
	};
	const vec3 tip = turn[2];
	for (int side = 0; side < sides; ++side) {
		const vec3 a = edge(side), b = edge(side + 1);
		kit.tri_smooth(at + radii.z * tip, at + turn * (radii * a), at + turn * (radii * b), tip,
			glm::normalize(tip + 0.5f * (turn * a)), glm::normalize(tip + 0.5f * (turn * b)), colour);
	}
	kit.kind = kind;
}

// The ray is mirrored but its start isn't, so the two cheeks match only if from has x = 0.
void Rig::cheeks(int part, vec3 from, vec3 way, float size, Colour colour) {
	for (const float s: SIDES) {
		const vec3 at = on_skin(part, from, way * vec3(s, 1, 1));
		fleck(at, vec3(1, 0.62f, 0.2f) * size, colour, facing(clay.normal(at)));
	}
}

void Rig::nostrils(int part, vec3 from, vec3 way, vec2 size, Colour colour) {
	for (const float s: SIDES) {
		const vec3 at = on_skin(part, from, way * vec3(s, 1, 1));
		fleck(at, vec3(size, 0.006f), colour, facing(clay.normal(at)));
	}
}

void Rig::ear(vec3 at, vec3 radii, const mat3& turn, Colour outside, Colour inside) {
	kit.sphere(at, radii, outside, 8, 4, turn);
	// The pitch turns the fleck's tip towards the ear's y axis. Its middle ends at 0.75 + 0.4 =
	// 1.15 of radii.y, outside the ear's own surface.
	fleck(at + turn * vec3(0, 0.75f * radii.y, 0), vec3(0.7f * radii.x, 0.62f * radii.z, 0.4f * radii.y), inside,
		turn * pitched(-PI / 2));
}

// ---- legs

namespace {
struct Ring {
	float up, ahead;    // parts of the hip's height above the hoof
	float thigh, shin;  // how much of each radius
	float deep = 1;     // from the side it is broader
};
constexpr Ring FRONT[] = {{1.4f, 0, 0, 0}, {0.9f, 0, 0.86f, 0, 1.22f}, {0.68f, 0.005f, 0.55f, 0.25f, 1.15f},
	{0.5f, 0.022f, 0, 1.16f, 1.08f}, {0.41f, 0.024f, 0, 1.12f, 1.05f}, {0.24f, 0.006f, 0, 0.86f, 1.05f},
	{0.06f, -0.004f, 0, 1.06f, 1.08f}, {-0.04f, 0, 0, 0.96f, 1}};
constexpr Ring HIND[] = {{1.4f, 0.03f, 0, 0}, {0.92f, 0.035f, 0.9f, 0, 1.65f}, {0.72f, -0.015f, 0.6f, 0.15f, 1.45f},
	{0.55f, -0.105f, 0.05f, 0.96f, 1.3f}, {0.45f, -0.13f, 0, 1.04f, 1.2f}, {0.26f, -0.09f, 0, 0.88f, 1.08f},
	{0.06f, -0.02f, 0, 1.06f, 1.08f}, {-0.04f, -0.004f, 0, 0.96f, 1}};
// The joint itself lies midway between rings 3 and 4; on a front leg that is at (0.5 + 0.41) / 2 =
// 0.455 of the height above the hoof.
constexpr int KNEE = 4;  // the first ring below it
}

// Adds the shoulders and haunches to the clay. The upper rings of hoofed_legs are fitted against
// that clay, so this has to come first.
void Rig::shape_legs(const Hoofed& legs) {
	clay.next();
	const vec3 fore = legs.front * vec3(1, 0.82f, 1), hind = legs.back * vec3(1, 0.88f, 1);
	clay.pair(fore, {0.8f * legs.thigh, 0.34f * legs.front.y, 0.96f * legs.thigh});
	clay.pair(hind + vec3(0, 0, 0.02f * hind.y), {0.82f * legs.thigh, 0.33f * legs.back.y, 1.35f * legs.thigh},
		pitched(0.15f));
}

void Rig::hoofed_legs(const Hoofed& legs) {
	static constexpr std::string_view NAMES[] = {"LegFL", "LegFR", "LegBL", "LegBR"},
									  KNEES[] = {"KneeFL", "KneeFR", "KneeBL", "KneeBR"},
									  ANKLES[] = {"AnkleFL", "AnkleFR", "AnkleBL", "AnkleBR"};
	const int sides = kit.skips(0.004f) ? kit.steps(6, legs.thigh) : 9;
	for (int leg = 0; leg < 4; ++leg) {
		const vec3 hip = (leg < 2 ? legs.front : legs.back) * vec3(SIDES[leg % 2], 1, 1);
		const auto& rings = leg < 2 ? FRONT : HIND;
		const float tall = hip.y - legs.hoof;
		const auto middle = [&](const Ring& ring) {
			return vec3(hip.x, legs.hoof + ring.up * tall, hip.z + ring.ahead * hip.y);
		};
		std::vector<Point> corners;
		for (const Ring& ring: rings)
			for (int side = 0; side < sides; ++side) {
				const float angle = 2 * PI * (float(side) + 0.5f) / float(sides);
				const vec3 out(std::sin(angle), 0, std::cos(angle));
				const float thick = ring.thigh * legs.thigh + ring.shin * legs.shin;
				vec3 at = middle(ring) + thick * out * vec3(1, 1, ring.deep);
				float grown = 0;  // into the body
				// A corner that clay.off puts below the surface moves out by that depth, measured
				// anew up to three times, and by at most a third of clay.soft in all. Rings
				// without a thigh part are left alone.
				for (int i = 0; i < 3 && ring.thigh > 0; ++i)
					grown = std::min(grown + std::max(-clay.off(at + grown * out), 0.f), clay.soft / 3);
				corners.push_back({at + grown * out, out});
			}
		// Adding sides before the remainder lets side -1 mean the last corner of the ring.
		const auto corner = [&](int ring, int side) {
			return corners[size_t(ring * sides + (side + sides) % sides)].at;
		};
		for (int i = 0; i < int(corners.size()); ++i) {
			const int ring = i / sides, side = i % sides, last = int(std::size(rings)) - 1;
			const vec3 along = corner(std::max(ring - 1, 0), side) - corner(std::min(ring + 1, last), side);
			const vec3 normal = glm::cross(corner(ring, side + 1) - corner(ring, side - 1), along);
			corners[size_t(i)].normal = glm::normalize(normal);
		}
		joint(NAMES[leg], hip);
		const size_t first_corner = kit.corners.size();
		join(kit, corners, sides, [&](vec3) { return legs.fur; });
		// The hide goes on over the knee: its corners there belong to the shin.
		const vec3 knee = (middle(rings[KNEE - 1]) + middle(rings[KNEE])) / 2.f;
		joint(KNEES[leg], knee, NAMES[leg]);
		const mat4 back = glm::inverse(frame);
		// Corners below the knee change from hip to knee coordinates and to the new joint, which
		// must be open by now. The band between rings 3 and 4 then has corners on both joints and
		// bends.
		for (size_t i = first_corner; i < kit.corners.size(); ++i) {
			const vec3 at = apply(back, kit.corners[i].position) + hip;
			if (at.y < knee.y) kit.corners[i].position = apply(frame, at - knee), kit.corners[i].joint = kit.joint;
		}
		// Opened before the hoof is drawn, so that the hoof hangs on the ankle.
		joint(ANKLES[leg], {hip.x, legs.hoof, hip.z}, KNEES[leg]);
		hoof(hip, legs);
	}
}

// Longer in front; cloven ones have a notch there.
void Rig::hoof(vec3 below, const Hoofed& legs) {
	constexpr int SIDES_OF_IT = 8;
	kit.kind = KIND_PLAIN;
	std::vector<Point> corners;
	for (const float up: {0.f, 1.f})
		for (int side = 0; side < SIDES_OF_IT; ++side) {
			const float angle = 2 * PI * float(side) / SIDES_OF_IT, ahead = std::cos(angle);
			const bool notch = legs.cloven && side == 0 && up == 0;
			// With a shin of 0.06 the foot is 0.082 wide at the ground and 0.07 at the top. Side 0
			// is the front, where out stretches it by 1.3 and the notch cuts it to 0.7.
			const float wide = legs.shin * (1.36f - 0.2f * up) * (notch ? 0.7f : 1);
			const vec3 out(std::sin(angle), 0, ahead * (ahead > 0 ? 1.3f - 0.15f * up : 1));
			corners.push_back({vec3(below.x, up * legs.hoof * 1.1f, below.z) + wide * out,
				glm::normalize(vec3(out.x, 0.25f, out.z))});
		}
	join(kit, corners, SIDES_OF_IT, [&](vec3) { return legs.horn; });
}
