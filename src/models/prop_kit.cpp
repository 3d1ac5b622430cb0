/*
 * Builds solid bodies out of triangles for a MeshKit. The flat ones, slab, bevel_box and rock,
 * hand their corners down to tri_facing, which picks the winding by a wanted direction, such as
 * away from a point inside the body, so that callers need not mind the order of corners. lathe
 * reckons its own smooth normals instead and depends on which way its profile runs. The faces that
 * rock returns can go to front_faces, which picks places on them.
 */
#include "models/prop_kit.h"

#include <cmath>

using namespace PropModels;

void PropModels::mat(MeshKit& kit, Surface kind, float sway) {
	kit.kind = kind;
	kit.sway = sway;
}

Colour PropModels::hex(std::string_view told, Colour otherwise) {
	constexpr std::string_view blanks = " \t\r\n";
	const size_t first = told.find_first_not_of(blanks);
	if (first == told.npos) return otherwise;
	return Colour::parse(told.substr(first, told.find_last_not_of(blanks) + 1 - first)).value_or(otherwise);
}

Colour PropModels::vary(Colour colour, Rng& rng, float amount) {
	const float by = draw(rng, -double(amount), double(amount));
	return by > 0 ? colour.lightened(by) : colour.darkened(-by);
}

mat3 PropModels::basis_up(vec3 up) {
	const vec3 y = glm::normalize(up);
	// Near the vertical the cross product with UP shrinks to nothing and could not be normalised,
	// so the z axis takes over there. A zero up has no direction and must not be passed.
	const vec3 x = glm::normalize(glm::cross(y, std::abs(y.y) > 0.9f ? vec3(0, 0, 1) : UP));
	return {x, y, glm::cross(x, y)};
}

void PropModels::tri_facing(MeshKit& kit, vec3 a, vec3 b, vec3 c, Colour colour, vec3 want) {
	if (glm::dot(glm::cross(b - a, c - a), want) < 0) std::swap(b, c);
	kit.tri(a, b, c, colour);
}

void PropModels::tri_out(MeshKit& kit, vec3 a, vec3 b, vec3 c, Colour colour, vec3 inside) {
	tri_facing(kit, a, b, c, colour, (a + b + c) / 3.f - inside);
}

// A fan from the first point: four points give the triangles 0 1 2 and 0 2 3. All share one wanted
// direction, from inside to the mean of the points, so the outline must be flat.
void PropModels::poly(MeshKit& kit, std::span<const vec3> points, Colour colour, vec3 inside) {
	if (points.size() < 3) return;
	vec3 centre(0);
	for (const vec3 point: points) centre += point / float(points.size());
	for (size_t i = 1; i + 1 < points.size(); ++i)
		tri_facing(kit, points[0], points[i], points[i + 1], colour, centre - inside);
}

void PropModels::slab(
	MeshKit& kit, std::span<const vec2> outline, float z0, float z1, Colour colour, vec3 origin, const mat3& basis) {
	const size_t count = outline.size();
	if (count < 3) return;
	vec2 middle(0);
	std::vector<vec3> front, back;
	for (const vec2 point: outline) {
		middle += point / float(count);
		front.push_back(origin + basis * vec3(point, z1));
		back.push_back(origin + basis * vec3(point, z0));
	}
	const vec3 inside = origin + basis * vec3(middle, (z0 + z1) / 2);
	poly(kit, front, colour, inside);
	poly(kit, back, colour.darkened(0.12f), inside);
	for (size_t i = 0; i < count; ++i) {
		const size_t j = (i + 1) % count;
		const vec2 edge = outline[j] - outline[i];
		// Judged in the outline's own axes, before basis. In a square from 0 to 1 the upper edge
		// lies at 1, above the middle 0.5, and is lightened; the lower and the upright ones are
		// darkened.
		const bool top = std::abs(edge.x) > std::abs(edge.y) && (outline[i].y + outline[j].y) / 2 > middle.y;
		const vec3 side[] = {front[i], front[j], back[j], back[i]};
		poly(kit, side, top ? colour.lightened(0.04f) : colour.darkened(0.06f), inside);
	}
}

void PropModels::bevel_box(MeshKit& kit, vec3 centre, vec3 size, float bevel, Colour colour, const mat3& basis) {
	float side[3] = {size.x, size.y, size.z};
	std::sort(side, side + 3);
	if (kit.skips(side[1])) return;
	// Keeps h above zero: with a thinnest side of 0.1, a bevel of 0.2 becomes 0.045 and leaves
	// 0.05 - 0.045 = 0.005.
	float b = std::min(bevel, 0.45f * side[0]);
	if (kit.skips(b)) b = 0;  // nobody sees it: a plain box
	const vec3 h = size * 0.5f - b;
	const auto face = [&](std::initializer_list<vec3> local) {
		vec3 sum(0), points[4];
		size_t count = 0;
		for (const vec3 p: local) {
			sum += p;
			points[count++] = centre + basis * p;
		}
		const float up = glm::normalize(basis * sum).y;
		poly(kit, {points, count},
			up > 0.5f    ? colour.lightened(0.05f)
			: up < -0.5f ? colour.darkened(0.25f)
						 : colour,
			centre);
	};
	// The corner with these signs, moved outward along one axis.
	const auto corner = [&](vec3 signs, int axis) {
		// For size 1 and bevel 0.1, h is 0.4 and the corner (1, 1, 1) along axis 0 lies at (0.5,
		// 0.4, 0.4). A bevelled corner is thus three points, one on each face that meets there.
		vec3 p = signs * h;
		p[axis] += signs[axis] * b;
		return p;
	};
	const float both[] = {-1, 1};
	for (int axis = 0; axis < 3; ++axis) {
		const int u = (axis + 1) % 3, v = (axis + 2) % 3;
		const auto signs = [&](float a, float su, float sv) {
			vec3 s;
			s[axis] = a;
			s[u] = su;
			s[v] = sv;
			return s;
		};
		for (const float a: both)
			face({corner(signs(a, -1, -1), axis), corner(signs(a, 1, -1), axis), corner(signs(a, 1, 1), axis),
				corner(signs(a, -1, 1), axis)});
		for (const float su: both)  // the edges along this axis
			for (const float sv: both)
				if (b > 0)
					face({corner(signs(-1, su, sv), u), corner(signs(1, su, sv), u), corner(signs(1, su, sv), v),
						corner(signs(-1, su, sv), v)});
	}
	for (int i = 0; b > 0 && i < 8; ++i) {
		const vec3 signs(both[i & 1], both[i >> 1 & 1], both[i >> 2]);
		face({corner(signs, 0), corner(signs, 1), corner(signs, 2)});
	}
}

void PropModels::lathe(
	MeshKit& kit, vec3 base, std::span<const vec2> profile, Colour colour, int sides, const mat3& basis) {
	float widest = 0;
	for (const vec2 point: profile) widest = std::max(widest, point.x);
	if (kit.skips(2 * widest)) return;
	sides = kit.steps(sides, widest * largest_scale(mat4(basis)));
	for (size_t row = 0; row + 1 < profile.size(); ++row) {
		const vec2 p0 = profile[row], p1 = profile[row + 1], way = p1 - p0;
		if (glm::length(way) < 1e-5f) continue;
		// The step of the profile, turned a quarter: up (0, 1) gives outward (1, 0), and inward
		// (-1, 0) gives up (0, 1). A profile told from top to bottom would get normals that point
		// inward.
		const vec2 m = glm::normalize(vec2(way.y, -way.x));
		const Colour shade = m.y > 0.6f ? colour.lightened(0.05f) : m.y < -0.6f ? colour.darkened(0.2f) : colour;
		for (int s = 0; s < sides; ++s) {
			// The last side ends at angle 0 itself and not at a rounded full turn, so that the
			// ring closes without a gap.
			const float a0 = 2 * PI * float(s) / float(sides), a1 = 2 * PI * float((s + 1) % sides) / float(sides);
			const vec3 d0(std::cos(a0), 0, std::sin(a0)), d1(std::cos(a1), 0, std::sin(a1));
			const auto at = [&](vec3 d, vec2 p) { return base + basis * (d * p.x + UP * p.y); };
			const auto normal = [&](vec3 d) { return glm::normalize(basis * (d * m.x + UP * m.y)); };
			const vec3 n0 = normal(d0), n1 = normal(d1);
			// Where the profile touches the axis, a ring shrinks to a point and one of the two
			// triangles would have no area.
			if (p0.x > 0.0001f) kit.tri_smooth(at(d0, p0), at(d1, p0), at(d1, p1), n0, n1, n1, shade);
			if (p1.x > 0.0001f) kit.tri_smooth(at(d0, p0), at(d1, p1), at(d0, p1), n0, n1, n0, shade);
		}
	}
}

static void rock_face(
	MeshKit& kit, vec3 a, vec3 b, vec3 c, Colour colour, vec3 inside, Rng& rng, std::vector<RockFace>& faces) {
	vec3 n = glm::cross(b - a, c - a);
	// A face without area has no normal: it is neither drawn nor recorded, and takes no random
	// numbers.
	if (glm::dot(n, n) < 1e-12f) return;
	const vec3 centre = (a + b + c) / 3.f;
	n = glm::normalize(glm::dot(n, centre - inside) < 0 ? -n : n);
	Colour shade = colour.lightened(glm::clamp(n.y, 0.f, 1.f) * 0.08f);
	const bool darker = rng.real() < 0.5;
	const float by = draw(rng, 0, darker ? 0.08 : 0.05);
	shade = darker ? shade.darkened(by) : shade.lightened(by);
	tri_facing(kit, a, b, c, shade, n);
	faces.push_back({centre, n});
}

std::vector<RockFace> PropModels::rock(MeshKit& kit, vec3 centre, vec3 radii, Colour colour, Rng& rng, int segments,
	float jitter, const RockProfile& profile) {
	const int start = kit.vertex_count();
	if (kit.skips(0.07f)) radii *= 0.93f;  // what throws the shadow lies within, or the shadow would fall on the rock
	const float twist = any_angle(rng);
	std::array<std::vector<vec3>, 4> rings;
	for (size_t r = 0; r < profile.size(); ++r)
		for (int s = 0; s < segments; ++s) {
			// Odd rings are turned by half a segment, about 26 degrees of 7 segments, so that
			// points stand over the gaps of the ring below.
			const float a = twist + 2 * PI * (float(s) + 0.5f * float(r % 2)) / float(segments);
			const float k = profile[r].x * (1 + draw(rng, -double(jitter), double(jitter)));
			const float dy = r == 0 ? 0 : draw(rng, -double(jitter), double(jitter)) * 0.3f;
			rings[r].push_back(centre + radii * vec3(std::cos(a) * k, profile[r].y + dy, std::sin(a) * k));
		}
	const float x = draw(rng, -0.1, 0.1), z = draw(rng, -0.1, 0.1);
	const vec3 apex = centre + radii * vec3(x, 1, z), inside = centre + vec3(0, 0.35f * radii.y, 0);

	std::vector<RockFace> faces;
	const auto face = [&](vec3 a, vec3 b, vec3 c) { rock_face(kit, a, b, c, colour, inside, rng, faces); };
	for (size_t r = 0; r < rings.size(); ++r)
		for (size_t s = 0; s < size_t(segments); ++s) {
			const size_t next = (s + 1) % size_t(segments);
			const vec3 l0 = rings[r][s], l1 = rings[r][next];
			if (r + 1 == rings.size()) {
				face(l0, l1, apex);
				continue;
			}
			const vec3 u0 = rings[r + 1][s], u1 = rings[r + 1][next];
			// The diagonal follows that half segment: above an even ring u0 stands between l0 and
			// l1, above an odd one u1 does. The same split for both would give long, thin
			// triangles.
			if (r % 2 == 0) {
				face(l0, l1, u0);
				face(u0, l1, u1);
			} else {
				face(l0, u1, u0);
				face(l0, l1, u1);
			}
		}
	kit.spherize(start, inside, 0.55f);
	return faces;
}

// Faces that look neither forward nor up enough are dropped, the rest ranked with some chance: one
// straight to the front scores 0.7 to 1.2, one straight up 0.4 to 0.9. A draw is spent on each
// face that passes, whatever count is, and fewer than count may come back.
std::vector<RockFace> PropModels::front_faces(const std::vector<RockFace>& faces, size_t count, Rng& rng) {
	std::vector<std::pair<float, RockFace>> scored;
	for (const RockFace& face: faces)
		if (face.normal.z > 0.05f || face.normal.y > 0.55f)
			scored.push_back({0.7f * face.normal.z + 0.4f * face.normal.y + 0.5f * float(rng.real()), face});
	std::stable_sort(scored.begin(), scored.end(), [](const auto& a, const auto& b) { return a.first > b.first; });
	std::vector<RockFace> best;
	for (size_t i = 0; i < std::min(count, scored.size()); ++i) best.push_back(scored[i].second);
	return best;
}
