/*
 * Works out the small shapes that item models share: outlines, slabs, leaves, gems, crystals and
 * marks that lie on a body. Outlines are plain lists of points until slab() gives them depth. The
 * drawing functions add to the caller's kit, and most first ask it whether a detail is too small,
 * then draw a simpler one or nothing. skin() goes the other way and reads the triangles already in
 * a kit, so a body has to be drawn before spot() or seam() can find its surface.
 */
#include "models/items/kit.h"

#include <cmath>

using namespace ItemModels;

// Whole names only: "fern" does not match "fern_plant", which is why the plant asks for both.
bool ItemModels::names(const Look& look, std::string_view name) { return look.id == name || look.form == name; }

float ItemModels::rnd(int i, int salt) {
	// The digits after the point of a large number serve as chance, yet the same i and salt give
	// the same result every time.
	const double x = std::sin(i * 12.9898 + salt * 78.233 + 0.5) * 43758.5453;
	// A double just below 1 can round up to 1 as a float. The cap keeps the result below 1, so it
	// can be scaled to an index.
	return std::min(float(x - std::floor(x)), 0.9999999f);
}

float ItemModels::lerp_keys(std::span<const float> keys, std::span<const float> values, float at) {
	// Needs at least one key, keys in rising order and as many values as keys. Outside their range
	// the first or last value holds. Keys 0 and 2 with values 10 and 20 give 12.5 at 0.5. Where
	// two keys are equal, the lower bound on their distance prevents a division by zero.
	if (at <= keys[0]) return values[0];
	for (size_t i = 1; i < keys.size(); ++i)
		if (at <= keys[i])
			return glm::mix(values[i - 1], values[i], (at - keys[i - 1]) / std::max(keys[i] - keys[i - 1], 0.0001f));
	return values.back();
}

mat3 ItemModels::basis_y(vec3 up) {
	const vec3 y = glm::normalize(up);
	// The helper axis changes when y is close to z, as the cross product of two parallel vectors
	// is zero and cannot be normalised. For the same reason up itself must not be zero.
	const vec3 x = glm::normalize(glm::cross(y, std::abs(y.z) < 0.9f ? vec3(0, 0, 1) : vec3(1, 0, 0)));
	return {x, y, glm::cross(x, y)};
}

Points ItemModels::star_outline(int points, float outer, float inner, float turn) {
	Points outline;
	for (int i = 0; i < 2 * points; ++i) {
		// Starts at the top with an outer corner and then alternates. Five points make ten
		// corners, 36 degrees apart.
		const float angle = PI / 2 + turn + PI * float(i) / float(points);
		outline.push_back(vec2(std::cos(angle), std::sin(angle)) * (i % 2 ? inner : outer));
	}
	return outline;
}

Points ItemModels::gear_outline(int teeth, float tip, float root) {
	// A quarter of the angle from one tooth to the next. With 8 teeth it is 11.25 degrees: a tip
	// spans 0.7 of that to each side, a foot 1.4, and 1.2 remains between two feet.
	const float w = PI / float(2 * teeth);
	Points outline;
	for (int i = 0; i < teeth; ++i)
		for (const vec2 corner: {vec2(-1.4f, root), vec2(-0.7f, tip), vec2(0.7f, tip), vec2(1.4f, root)}) {
			const float angle = 2 * PI * float(i) / float(teeth) + corner.x * w;
			outline.push_back(vec2(std::cos(angle), std::sin(angle)) * corner.y);
		}
	return outline;
}

Points ItemModels::oval(int sides, float rx, float ry, float wobble, int salt) {
	Points outline;
	for (int i = 0; i < sides; ++i) {
		// A wobble of 0.2 scales each corner by 0.9 to 1.1, and by the same factor both ways.
		const float angle = 2 * PI * float(i) / float(sides), w = 1 + (rnd(i, salt) - 0.5f) * wobble;
		outline.push_back({std::cos(angle) * rx * w, std::sin(angle) * ry * w});
	}
	return outline;
}

void ItemModels::slab(MeshKit& kit, vec3 centre, const Points& outline, float depth, Colour colour, const mat3& basis) {
	// The outline must have at least one point.
	vec2 low = outline[0], high = outline[0];
	for (const vec2 point: outline) {
		low = glm::min(low, point);
		high = glm::max(high, point);
	}
	// Left out only if both the depth and the narrower side are too small: a thin but broad plate
	// is still seen from the front.
	if (kit.skips(std::max(std::min(high.x - low.x, high.y - low.y), depth))) return;
	// The prism grows along the second axis of its basis, so the last two are swapped to give the
	// outline x and y and the depth z. Starting half the depth behind puts the slab around its
	// centre.
	kit.prism(centre - basis[2] * (depth / 2), outline, depth, colour, mat3(basis[0], basis[2], basis[1]));
}

void ItemModels::plate(
	MeshKit& kit, vec3 centre, float rx, float ry, float depth, Colour colour, float wobble, int salt) {
	slab(kit, centre, oval(14, rx, ry, wobble, salt), depth, colour);
}

void ItemModels::quad_out(MeshKit& kit, vec3 a, vec3 b, vec3 c, vec3 d, Colour colour, vec3 inside) {
	// The quad is split from a to c, so the corners have to go round the edge in order.
	tri_out(kit, a, b, c, colour, inside);
	tri_out(kit, a, c, d, colour, inside);
}

void ItemModels::poly(MeshKit& kit, const Path& points, Colour colour, bool with_back) {
	// A fan from the first point, which is right for convex outlines. Fewer than three points draw
	// nothing; written as i + 1, the test also holds for an empty path, where size() - 1 would
	// wrap around.
	for (size_t i = 1; i + 1 < points.size(); ++i) {
		kit.tri(points[0], points[i], points[i + 1], colour);
		if (with_back) kit.tri(points[0], points[i + 1], points[i], colour.darkened(0.15f));
	}
}

void ItemModels::blade(
	MeshKit& kit, vec3 base, vec3 along, vec3 facing, float length, float width, Colour colour, Tip tip, float cup) {
	if (kit.skips(2 * std::min(width, length))) return;
	const vec3 d = glm::normalize(along);
	vec3 side = glm::cross(d, facing);
	// If the leaf points along facing, the cross product vanishes and any other side has to do.
	if (glm::dot(side, side) < 1e-8f) side = glm::cross(d, std::abs(d.z) < 0.9f ? vec3(0, 0, 1) : vec3(1, 0, 0));
	side = glm::normalize(side);
	// facing is only a hint: the true face is worked out again at right angles to the leaf.
	const vec3 face = glm::normalize(glm::cross(side, d));

	// One side from the base to the tip, as parts of length and width; the other side comes back.
	static constexpr vec2 point[] = {{0.45f, 1}}, round[] = {{0.22f, 0.8f}, {0.6f, 1}, {0.88f, 0.6f}},
						  simple[] = {{0.3f, 0.95f}, {0.85f, 0.75f}};
	// The smaller the leaf, the fewer corners a round tip gets: eight in all, then six, and at
	// last the four of a pointed one.
	std::span<const vec2> half = point;
	if (tip == rounded && !kit.skips(0.4f * width)) half = round;
	else if (tip == rounded && !kit.skips(width)) half = simple;
	Path outline = {base};
	for (const vec2 at: half) outline.push_back(base + d * (length * at.x) - side * (width * at.y));
	outline.push_back(base + d * length);
	// Counts down from the tip to the base. The test comes before the decrement, so the unsigned
	// index stops at zero.
	for (size_t i = half.size(); i-- > 0;)
		outline.push_back(base + d * (length * half[i].x) + side * (width * half[i].y));

	const Colour back = colour.darkened(0.14f);
	// Each triangle is drawn once for either side, the back darker, as a leaf is seen from both.
	const auto both = [&](vec3 a, vec3 b, vec3 c, Colour front) {
		tri_facing(kit, a, b, c, front, face);
		tri_facing(kit, a, b, c, back, -face);
	};
	if (kit.skips(width * cup)) {  // so flat that nobody sees it
		for (size_t i = 1; i + 1 < outline.size(); ++i)
			both(base, outline[i], outline[i + 1], colour.lightened(0.025f));
		return;
	}
	// The middle is lifted towards the face by width times cup, 0.015 for a width of 0.05 and a
	// cup of 0.3, and the fan then goes round the whole outline.
	const vec3 middle = base + d * (length / 2) + face * (width * cup);
	for (size_t i = 0; i < outline.size(); ++i)
		both(middle, outline[i], outline[(i + 1) % outline.size()], i % 2 ? colour : colour.lightened(0.05f));
}

// A flat piece on the skin, which faces along the basis's up axis. Of simple balls only a sharp corner would look out.
static void patch(MeshKit& kit, vec3 middle, const mat3& basis, vec2 half_size, Colour colour) {
	if (kit.skips(2 * std::min(half_size.x, half_size.y))) return;
	const auto corner = [&](int i) { return middle + basis * (around(i, 6) * vec3(half_size.x, 0, half_size.y)); };
	const vec3 up = basis[1];
	// A hexagon of four triangles. All its corners share the upward normal, so it is lit evenly.
	for (int i = 1; i < 5; ++i) kit.tri_smooth(corner(0), corner(i), corner(i + 1), up, up, up, colour);
}

// A small squashed ball: half its height lies in the skin.
static void blot(
	MeshKit& kit, vec3 at, const mat3& basis, vec2 half_size, float height, Colour colour, int segments = 6) {
	// If the height is too small to see, a flat piece takes its place where the top of the ball
	// would be.
	if (kit.skips(height)) patch(kit, at + basis[1] * height, basis, half_size, colour);
	else kit.sphere(at, {half_size.x, height, half_size.y}, colour, segments, 3, basis);
}

void ItemModels::dot(MeshKit& kit, vec3 at, vec3 facing, float radius, Colour colour, float flat) {
	blot(kit, at, basis_y(facing), vec2(radius), radius * flat, colour);
}

Skin ItemModels::skin(const MeshKit& kit, vec3 inside, vec3 toward) {
	// Corners are stored with the kit's pose applied, so the ray is taken there too. toward keeps
	// its length: far counts in multiples of it and therefore holds in the caller's space as well.
	const vec3 from = apply(kit.xform, inside), way = mat3(kit.xform) * toward;
	Skin found = {inside, toward};  // where the simpler version has no skin
	float furthest = 0;
	for (size_t i = 0; i + 2 < kit.corners.size(); i += 3) {
		const vec3 a = kit.corners[i].position, ab = kit.corners[i + 1].position - a,
				   ac = kit.corners[i + 2].position - a;
		const vec3 across = glm::cross(way, ac), off = from - a, turned = glm::cross(off, ab);
		const float volume = glm::dot(ab, across);
		// The ray runs along this triangle, or the triangle has no area; dividing by the volume
		// would give nonsense.
		if (std::abs(volume) < 1e-12f) continue;
		const float u = glm::dot(off, across) / volume, v = glm::dot(way, turned) / volume;
		const float far = glm::dot(ac, turned) / volume;
		// The small tolerance keeps a ray from slipping through between two triangles at their
		// edge. The furthest hit wins, so where parts overlap the mark lands on the outermost one;
		// hits behind the start do not count.
		if (u < -1e-4f || v < -1e-4f || u + v > 1.0001f || far <= furthest) continue;
		furthest = far;
		// A vector times a matrix uses its transpose, which is how a normal goes back to the
		// caller's space, even under a stretched pose.
		const vec3 normal = glm::normalize(glm::cross(ab, ac)) * mat3(kit.xform);
		found = {inside + toward * far, glm::dot(normal, toward) < 0 ? -normal : normal};
	}
	found.normal = glm::normalize(found.normal);
	return found;
}

void ItemModels::spot(MeshKit& kit, vec3 inside, vec3 toward, vec2 half_size, Colour colour, float flat) {
	const float thick = std::min(half_size.x, half_size.y) * flat;
	// Asked before skin(), which walks through every triangle of the kit.
	if (kit.skips(2 * std::min(half_size.x, half_size.y))) return;
	const auto [at, y] = skin(kit, inside, toward);
	// x lies level on the body, so half_size.x is the mark's width and half_size.y its extent up
	// and down. Where the surface faces nearly up or down, another axis stands in for UP.
	const vec3 x = glm::normalize(glm::cross(std::abs(y.y) < 0.95f ? UP : vec3(0, 0, -1), y));
	blot(kit, at, {x, y, glm::cross(x, y)}, half_size, thick, colour, half_size.y > 0.025f ? 10 : 6);
}

void ItemModels::seam(MeshKit& kit, const MeshKit& body, vec3 inside, const Path& toward,
	const std::vector<float>& radii, Colour colour) {
	// The points come back in the space of body's pose, so kit must have the same pose. The line
	// is lifted by 0.003 to stay clear of the surface.
	Path line;
	for (const vec3 way: toward) {
		const auto [at, normal] = skin(body, inside, way);
		line.push_back(at + normal * 0.003f);
	}
	tube(kit, line, radii, colour, {.sides = 4});
}

void ItemModels::eye(MeshKit& kit, vec3 at, vec3 facing, float radius, Colour iris) {
	const mat3 basis = basis_y(facing);  // with both poles in front, the iris is round
	const Colour white = "f6f2e8";
	// With too few sides for a ball, two flat pieces do, the iris 0.004 before the white so that
	// they do not flicker.
	if (kit.steps(8, radius) < 6) {
		patch(kit, at + basis[1] * (0.8f * radius), basis, vec2(radius), white);
		return patch(kit, at + basis[1] * (0.8f * radius + 0.004f), basis, vec2(0.6f * radius), iris);
	}
	kit.sphere(at, vec3(radius), white, 8, 5, basis);
	// Reaches 1.13 of the radius, so the iris stands out of the white.
	kit.sphere(at + basis[1] * (0.55f * radius), vec3(0.58f * radius), iris, 8, 4, basis);
}

void ItemModels::cut_gem(MeshKit& kit, vec3 centre, float radius, float crown, float pavilion, int sides, float table,
	Colour colour, const mat3& basis) {
	if (kit.skips(2 * radius)) return;
	const auto at = [&](vec3 local) { return centre + basis * local; };
	const vec3 top = at({0, crown, 0}), culet = at({0, -pavilion, 0}), inside = at({0, (crown - pavilion) * 0.3f, 0});
	for (int i = 0; i < sides; ++i) {
		// Turned by half a step, so a flat side and not a corner lies on the axis. The wrap in b
		// makes the last facet close on exactly the first corner.
		const vec3 a = around(i, sides, PI / float(sides)) * radius;
		const vec3 b = around((i + 1) % sides, sides, PI / float(sides)) * radius;
		const Colour lit = colour.lightened(i % 2 ? 0.08f : 0.22f);
		// table is the part of the radius that the flat top takes up; near zero the crown runs to
		// a point instead.
		if (table > 0.01f) {
			const vec3 ta = at(a * table + vec3(0, crown, 0)), tb = at(b * table + vec3(0, crown, 0));
			tri_out(kit, top, ta, tb, colour.lightened(0.3f), inside);
			quad_out(kit, ta, tb, at(b), at(a), lit, inside);
		} else {
			tri_out(kit, top, at(a), at(b), lit, inside);
		}
		tri_out(kit, at(a), at(b), culet, colour.darkened(i % 2 ? 0.22f : 0.08f), inside);
	}
}

void ItemModels::crystal(MeshKit& kit, vec3 base, vec3 along, float radius, float length, Colour colour, int sides) {
	if (kit.skips(2 * radius)) return;
	const mat3 basis = basis_y(along);
	// shoulder is an offset, to which base and a corner are added below, whereas tip is a finished
	// point.
	const vec3 shoulder = basis[1] * (0.72f * length), tip = base + basis[1] * length;
	const vec3 inside = base + basis[1] * (0.45f * length);
	for (int i = 0; i < sides; ++i) {
		const vec3 a = basis * around(i, sides) * radius, b = basis * around((i + 1) % sides, sides) * radius;
		const Colour shade = i % 3 == 0 ? colour.lightened(0.16f) : i % 3 == 1 ? colour : colour.darkened(0.12f);
		const vec3 foot_a = base + a * 0.85f, foot_b = base + b * 0.85f;
		// The foot is drawn in to 0.85 of the radius, so the crystal widens up to its shoulder at
		// 0.72 of the length.
		quad_out(kit, foot_a, foot_b, base + b + shoulder, base + a + shoulder, shade, inside);
		tri_out(kit, base + a + shoulder, base + b + shoulder, tip, shade.lightened(0.12f), inside);
		tri_out(kit, base, foot_b, foot_a, colour.darkened(0.3f), inside);
	}
}
