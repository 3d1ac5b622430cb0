/*
 * Turns primitives into loose triangles in "corners", three entries each. Round and thin shapes
 * first ask skips() whether they are worth drawing and steps() how many sides they need; then the
 * pieces go through tri() or tri_smooth(), which choose the winding, to emit(). That applies the
 * current transform and stamps kind, joint and sway, so these must be set before a piece is drawn.
 * No corner is shared here: commit() merges them later by exact comparison, so pieces that touch
 * must compute their common points alike.
 */
#include "engine/drawing/mesh_kit.h"

#include <algorithm>
#include <cmath>

MeshKit MeshKit::marks_only() {
	MeshKit kit;
	kit.drawing = false;
	return kit;
}

void MeshKit::push(const mat4& transform) {
	saved.push_back(xform);
	xform = xform * transform;
}

void MeshKit::pop() {
	if (saved.empty()) return;
	xform = saved.back();
	saved.pop_back();
}

static vec3 unit(vec3 v) {
	const float length = glm::length(v);
	return length > 0 ? v / length : UP;
}

// Positions and normals are stored already transformed: a later push() or pop() does not move
// them. The normal is made unit length again because the transform may scale.
void MeshKit::emit(vec3 position, vec3 normal, Colour colour) {
	corners.push_back({apply(xform, position), unit(mat3(xform) * normal), colour, kind, joint, sway});
}

int MeshKit::steps(int told, float radius) const {
	// The full version has no error and takes every step. Otherwise, a radius of 0.5 at scale 1
	// with an error of 0.02 gives inside = 0.936 and 8.7 steps, so 9 if at least 9 were told. A
	// circle smaller than the error allows ends at four steps, or at the told number if that is
	// less.
	if (error <= 0) return told;
	// A chord lies r * (1 - cos(pi / n)) inside its arc; rounded() spreads that to both sides, so more is allowed.
	const float inside = 1 - 1.6f * error / std::max(radius * largest_scale(xform), 1.6f * error);
	return std::clamp(int(std::ceil(PI / std::acos(inside))), std::min(told, 4), told);
}

// The radius that a circle of fewer sides gets. It keeps its area, or it would look thinner.
float MeshKit::rounded(float radius, int sides, int told) const {
	// A shadow must stay behind the flat faces of the drawn shape, which lie nearer to the axis
	// than its corners. With radius 0.5 and 8 told sides they lie 0.038 inside, more than the far
	// version's 0.02 at scale 1, so the result is 0.462. It never falls below half the radius.
	if (caster) {
		const float growth = std::max(largest_scale(xform), 0.0001f);
		const float flat = std::max(radius * (1 - std::cos(PI / float(told))), DETAIL_ERROR[int(Detail::far)] / growth);
		return std::max(radius - flat, radius / 2);
	}
	// Proportional to the area of a polygon with n corners on a unit circle. From 8 sides to 4
	// that is 5.66 against 4, so the radius grows by the root of their ratio, 1.19.
	const auto area = [](int n) { return std::sin(2 * PI / float(n)) * float(n); };
	return sides == told ? radius : radius * std::sqrt(area(told) / area(sides));
}

// At an error of 0.02 anything thinner than 0.025 goes, measured after the transform's scale. With
// no error nothing of zero or more thickness is skipped.
bool MeshKit::skips(float thickness) const { return thickness * largest_scale(xform) < 1.25f * error; }

void MeshKit::tri(vec3 a, vec3 b, vec3 c, Colour colour) {
	if (!drawing) return;
	const vec3 normal = glm::cross(b - a, c - a);
	const float squared = glm::dot(normal, normal);
	// No area, no direction: the division below would fail.
	if (squared < 1e-12f) return;
	const vec3 n = normal / std::sqrt(squared);
	// The cross product looks at corners that run anticlockwise, but fronts are clockwise, hence
	// a, c, b. A mirroring transform turns the order round once more, so the swap undoes that.
	if (mirrored()) std::swap(b, c);
	emit(a, n, colour);
	emit(c, n, colour);
	emit(b, n, colour);
}

void MeshKit::tri_smooth(vec3 a, vec3 b, vec3 c, vec3 na, vec3 nb, vec3 nc, Colour colour) {
	if (!drawing) return;
	emit(a, na, colour);
	// The given normals decide which side is the front, so callers may pass the corners in either
	// order. A triangle that already runs clockwise seen from its normals keeps its order, unless
	// the transform mirrors.
	if ((glm::dot(glm::cross(b - a, c - a), na + nb + nc) < 0) != mirrored()) {
		emit(b, nb, colour);
		emit(c, nc, colour);
	} else {
		emit(c, nc, colour);
		emit(b, nb, colour);
	}
}

void MeshKit::quad(vec3 a, vec3 b, vec3 c, vec3 d, Colour colour) {
	tri(a, b, c, colour);
	tri(a, c, d, colour);
}

// Corners 0 to 3 are the side at -z, 4 to 7 the same four at +z. Each quad lists them so that it
// faces outward.
void MeshKit::solid(const vec3 (&p)[8], Colour colour) {
	quad(p[4], p[5], p[6], p[7], colour);
	quad(p[1], p[0], p[3], p[2], colour);
	quad(p[5], p[1], p[2], p[6], colour.darkened(0.03f));
	quad(p[0], p[4], p[7], p[3], colour.darkened(0.03f));
	quad(p[7], p[6], p[2], p[3], colour.lightened(0.04f));
	quad(p[0], p[1], p[5], p[4], colour.darkened(0.25f));
}

// The grain of boards and poles runs along them.
Colour MeshKit::grained(Colour colour, vec3 along, float length, float width) const {
	// Only wood, and only pieces at least three times as long as wide. The direction is taken
	// after the transform, so a turned board still gets the axis it ends up along; on a tie
	// upright wins, then x.
	if (kind != KIND_WOOD || length < 3 * width) return colour;
	const vec3 way = glm::abs(mat3(xform) * along);
	return colour.faded(way.y >= std::max(way.x, way.z) ? 1 : way.x >= way.z ? GRAIN_ALONG_X : GRAIN_ALONG_Z);
}

void MeshKit::box(vec3 centre, vec3 size, Colour colour, Basis basis) { wedge(centre, size, 0, colour, basis); }

void MeshKit::wedge(vec3 centre, vec3 size, float drop, Colour colour, Basis basis) {
	float side[3] = {std::abs(size.x), std::abs(size.y), std::abs(size.z)};
	std::sort(side, side + 3);
	// The middle side decides: a board of 1 x 0.3 x 0.01 is still seen by its 0.3, while a stick
	// of 1 x 0.02 x 0.02 is gone at an error of 0.02.
	if (!drawing || skips(side[1])) return;
	const vec3 h = size * 0.5f;
	const int longest = std::abs(size.x) == side[2] ? 0 : std::abs(size.y) == side[2] ? 1 : 2;
	colour = grained(colour, basis[longest], side[2], side[1]);
	const auto at = [&](float x, float y, float z) { return centre + basis * vec3(x, y, z); };
	// Only the upper edge at +z is lowered by drop, so the top slopes that way.
	solid({at(-h.x, -h.y, -h.z), at(h.x, -h.y, -h.z), at(h.x, h.y, -h.z), at(-h.x, h.y, -h.z), at(-h.x, -h.y, h.z),
			  at(h.x, -h.y, h.z), at(h.x, h.y - drop, h.z), at(-h.x, h.y - drop, h.z)},
		colour);
}

void MeshKit::cylinder(
	vec3 base, float r_bottom, float r_top, float height, Colour colour, int sides, bool caps, Basis basis) {
	const float radius = std::max(r_bottom, r_top) * largest_scale(mat4(basis));
	// A long thin pole is judged by its diameter, a flat plate by its radius, however low it is.
	if (!drawing || skips(std::min(2 * radius, std::max(radius, std::abs(height))))) return;
	const int told = std::max(3, sides);
	sides = steps(told, radius);
	caps = caps && !skips(radius);
	r_bottom = rounded(r_bottom, sides, told);
	r_top = rounded(r_top, sides, told);
	const vec3 up = basis * UP, top = base + up * height;
	colour = grained(colour, up, height, 2 * radius);
	// On a cone the side normals lean up by this much: from radius 0.5 to 0 over a height of 1 it
	// is 0.5.
	const float slope = (r_bottom - r_top) / std::max(height, 0.0001f);
	const auto around = [&](int i) {
		const float angle = 2 * PI * float(i) / float(sides);
		return vec3(std::cos(angle), 0, std::sin(angle));
	};
	for (int i = 0; i < sides; ++i) {
		// The last side returns to step 0 itself; the sine of a whole turn is not exactly zero,
		// and the seam's corners would not merge.
		const vec3 d0 = around(i), d1 = around((i + 1) % sides);
		const vec3 b0 = base + basis * (d0 * r_bottom), b1 = base + basis * (d1 * r_bottom);
		const vec3 t0 = base + basis * (d0 * r_top + UP * height), t1 = base + basis * (d1 * r_top + UP * height);
		const vec3 s0 = unit(basis * (d0 + UP * slope)), s1 = unit(basis * (d1 + UP * slope));
		// Where the top radius is 0 both upper corners coincide, and commit() leaves this triangle
		// out.
		tri_smooth(b0, t1, t0, s0, s1, s0, colour);
		tri_smooth(b0, b1, t1, s0, s1, s1, colour);
		if (!caps) continue;
		if (r_top > 0.0001f) tri_smooth(top, t0, t1, up, up, up, colour.lightened(0.05f));
		if (r_bottom > 0.0001f) tri_smooth(base, b1, b0, -up, -up, -up, colour.darkened(0.2f));
	}
}

void MeshKit::rod(vec3 from, vec3 to, float r_from, float r_to, Colour colour, int sides) {
	const float length = glm::length(to - from);
	if (length < 0.0001f) return;
	const vec3 axis = (to - from) / length;
	// The cross product with a parallel vector is zero, so a rod close to the x axis takes z as
	// its reference. The frame made from it has the rod as its up axis and does not mirror.
	const vec3 reference = std::abs(axis.x) < 0.9f ? vec3(1, 0, 0) : vec3(0, 0, -1);
	const vec3 x = glm::normalize(glm::cross(axis, reference)), z = glm::normalize(glm::cross(x, axis));
	cylinder(from, r_from, r_to, length, colour, sides, true, mat3(x, axis, z));
}

void MeshKit::blob(vec3 centre, vec3 radii, Colour colour, float wobble, int segments, int rings) {
	sphere(centre, radii, colour, segments, rings, mat3(1), wobble);
}

void MeshKit::cone(vec3 base, float radius, float height, Colour colour, int sides, Basis basis) {
	cylinder(base, radius, 0, height, colour, sides, true, basis);
}

void MeshKit::disc(vec3 centre, float radius, Colour colour, int sides, Basis basis) {
	if (!drawing || skips(2 * radius)) return;
	sides = steps(sides, radius * largest_scale(mat4(basis)));
	const vec3 up = basis * UP;
	const auto rim = [&](int i) {
		const float angle = 2 * PI * float(i % sides) / float(sides);
		return centre + basis * vec3(std::cos(angle) * radius, 0, std::sin(angle) * radius);
	};
	for (int i = 0; i < sides; ++i) tri_smooth(centre, rim(i + 1), rim(i), up, up, up, colour);
}

void MeshKit::torus(
	vec3 centre, float ring_radius, float tube_radius, Colour colour, int segments, int sides, Basis basis) {
	// Fewer than one step would make corner() divide by zero. steps() never returns less than one
	// for the rest.
	if (!drawing || skips(2 * tube_radius) || segments < 1 || sides < 1) return;
	segments = steps(segments, ring_radius + tube_radius);
	sides = steps(sides, tube_radius);
	struct Point {
		vec3 at, normal;
	};
	const auto corner = [&](int p, int q) {
		const float u = 2 * PI * float(p % segments) / float(segments), v = 2 * PI * float(q % sides) / float(sides);
		const vec3 out(std::cos(u), 0, std::sin(u)), n = out * std::cos(v) + UP * std::sin(v);
		return Point{centre + basis * (out * ring_radius + n * tube_radius), basis * n};
	};
	for (int i = 0; i < segments; ++i)
		for (int j = 0; j < sides; ++j) {
			const Point a = corner(i, j), b = corner(i + 1, j), c = corner(i + 1, j + 1), d = corner(i, j + 1);
			tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
			tri_smooth(a.at, c.at, d.at, a.normal, c.normal, d.normal, colour);
		}
}

void MeshKit::leaf(vec3 base, float length, float width, Colour colour, float yaw, float tilt) {
	// The leaf reaches width to either side of its middle, so it is twice that wide.
	if (!drawing || skips(2 * width)) return;
	const mat3 frame = yawed(yaw) * rolled(tilt);
	const vec3 tip = base + frame * vec3(0, length, 0);
	const vec3 left = base + frame * vec3(-width, 0.45f * length, 0);
	const vec3 right = base + frame * vec3(width, 0.45f * length, 0);
	const vec3 fold = base + frame * vec3(0, 0.45f * length, 0.35f * width);
	// Four triangles instead of eight. Each shade lies midway between the two it replaces, such as
	// 0.03 for 0 and 0.06, so the leaf keeps its tone when the version changes.
	if (skips(0.35f * width)) {  // nobody sees the fold
		tri(base, right, tip, colour.darkened(0.01f));
		tri(base, tip, left, colour.lightened(0.03f));
		tri(base, tip, right, colour.darkened(0.08f));
		tri(base, left, tip, colour.darkened(0.06f));
		return;
	}
	tri(base, fold, left, colour);
	tri(fold, tip, left, colour.lightened(0.06f));
	tri(base, right, fold, colour.darkened(0.04f));
	tri(fold, right, tip, colour.lightened(0.02f));
	// The backs use the same corners in the other order, which is how commit() finds the pairs and
	// merges them.
	tri(base, left, fold, colour.darkened(0.08f));
	tri(fold, left, tip, colour.darkened(0.04f));
	tri(base, fold, right, colour.darkened(0.1f));
	tri(fold, tip, right, colour.darkened(0.06f));
}

void MeshKit::card(vec3 at, float width, float length, float dome, Colour front, Colour back, int sides, Basis basis) {
	if (!drawing || skips(2 * std::min(width, length))) return;
	sides = steps(std::max(sides, 3), std::max(width, length));
	const vec3 up = basis * UP, top = at + up * dome;
	const auto rim = [&](int i) {  // a corner at the tip, however few there are
		const float angle = PI / 2 + 2 * PI * float(i % sides) / float(sides);
		return at + basis * vec3(std::cos(angle) * width, 0, std::sin(angle) * length);
	};
	// All normals point straight up or down in spite of the dome, so the card shades as one
	// surface.
	const auto both = [&](vec3 a, vec3 b, vec3 c) {
		tri_smooth(a, b, c, up, up, up, front);
		tri_smooth(a, c, b, -up, -up, -up, back);
	};
	// The limit is three times that for a whole piece: a dome under 0.075 at an error of 0.02. The
	// fan from the tip also saves two triangles a side.
	if (skips(dome / 3)) {  // so low that nobody sees it: a flat polygon
		for (int i = 1; i + 1 < sides; ++i) both(rim(0), rim(i), rim(i + 1));
	} else {
		for (int i = 0; i < sides; ++i) both(top, rim(i), rim(i + 1));
	}
}

void MeshKit::prism(vec3 base, std::span<const vec2> outline, float height, Colour colour, Basis basis) {
	const size_t count = outline.size();
	if (!drawing || count < 3) return;
	vec2 middle(0);
	float area = 0;
	for (size_t i = 0; i < count; ++i) {
		const vec2 a = outline[i], b = outline[(i + 1) % count];
		middle += a / float(count);
		// Twice the signed area; only its sign is used, to tell which way round the outline runs.
		area += a.x * b.y - b.x * a.y;
	}
	const auto at = [&](vec2 point, float y) { return base + basis * vec3(point.x, y, point.y); };
	// Outward for either order of the outline, also when the basis mirrors.
	const bool turn = area * glm::determinant(basis) * height < 0;
	const auto out = [&](vec3 a, vec3 b, vec3 c, Colour shade) { turn ? tri(a, c, b, shade) : tri(a, b, c, shade); };
	for (size_t i = 0; i < count; ++i) {
		const vec2 from = outline[i], to = outline[(i + 1) % count];
		const vec3 a = at(from, 0), b = at(to, 0), c = at(to, height), d = at(from, height);
		out(a, c, b, colour);
		out(a, d, c, colour);
		// The ends are fans about the mean of the corners, so that point must see every edge of
		// the outline.
		out(at(middle, height), c, d, colour.lightened(0.05f));
		out(at(middle, 0), a, b, colour.darkened(0.2f));
	}
}

void MeshKit::gable_roof(
	vec3 base, float width, float depth, float rise, Colour colour, float overhang, float thickness, Basis basis) {
	// The ridge runs along z, and base lies at the height of the eaves. The overhang widens the
	// roof without raising it, so the slope gets flatter: a width of 4 with 0.2 reaches 2.2 to
	// each side.
	const float x = width / 2 + overhang, z = depth / 2 + overhang;
	const auto at = [&](float px, float py, float pz) { return base + basis * vec3(px, py, pz); };
	const vec3 l0 = at(-x, 0, -z), l1 = at(-x, 0, z), r0 = at(x, 0, -z), r1 = at(x, 0, z);
	const vec3 t0 = at(0, rise, -z), t1 = at(0, rise, z), u = basis * vec3(0, thickness, 0);
	quad(l1 + u, t1 + u, t0 + u, l0 + u, colour);
	quad(t1 + u, r1 + u, r0 + u, t0 + u, colour.darkened(0.06f));
	const Colour under = colour.darkened(0.35f), edge = colour.darkened(0.15f);
	quad(l0, t0, t1, l1, under);
	quad(t0, r0, r1, t1, under);
	quad(l1, t1, t1 + u, l1 + u, edge);
	quad(t1, r1, r1 + u, t1 + u, edge);
	quad(t0, l0, l0 + u, t0 + u, edge);
	quad(r0, t0, t0 + u, r0 + u, edge);
}

void MeshKit::gable_end(vec3 base, float width, float rise, Colour colour, Basis basis) {
	const vec3 a = base + basis * vec3(-width / 2, 0, 0), b = base + basis * vec3(width / 2, 0, 0);
	const vec3 c = base + basis * vec3(0, rise, 0);
	tri(a, b, c, colour);
	tri(a, c, b, colour.darkened(0.1f));
}

void MeshKit::spherize(int start, vec3 centre, float amount) {
	// The corners are already transformed, so the centre must be too. Take "start" from
	// vertex_count() in the same run: the number of corners differs between versions.
	const vec3 middle = apply(xform, centre);
	for (size_t i = size_t(std::max(start, 0)); i < corners.size(); ++i) {
		vec3& normal = corners[i].normal;
		normal = unit(normal + (unit(corners[i].position - middle) - normal) * amount);
	}
}

Box MeshKit::bounds() {
	const size_t turn = measured.size();
	// A simpler version repeats the full version's answers in order, so a recipe must ask equally
	// often at every exactness. The last box in measures() is the whole model and no answer, hence
	// the + 1: two questions leave three boxes, and turns 0 and 1 are served from them.
	if (model && error > 0 && turn + 1 < model->measures().size()) {
		measured.push_back(model->measures()[turn]);
	} else {
		Box box;
		for (const Corner& corner: corners) box.add(corner.position);
		measured.push_back(box);
	}
	return measured.back();
}
