/*
 * Models a soft animal as lumps that melt into one another, and turns them into a single skin.
 * Shapes and paints are collected first; grow() then makes the mesh, with a colour and a joint for
 * each point. Mouth lines, stripes, eyes and bands are laid on afterwards: they look for the
 * surface of the same lumps and mostly follow the joints of the skin below them. Shapes therefore
 * have to be complete before grow() and before anything is laid on, and paints before grow().
 */
#include "world/creatures/plush.h"

#include "world/creatures/skinned.h"

#include <algorithm>
#include <cmath>

Plush::Plush(Rig& drawn, Colour colour) : rig(drawn), base(colour) { rig.bones.bends = true; }

// ---- its shape

void Plush::add(vec3 at, vec3 radii, const mat3& turn) {
	// Melt and joint are taken as they stand at this moment; a later change of melt leaves earlier
	// lumps alone.
	lumps.add({.at = at, .radii = radii, .turn = turn, .melt = melt, .joint = rig.current});
}

// Mirrors on both sides, so the result is still a proper turn; with one mirror it would be turned
// inside out. A turn about x stays as it is, one about y or z goes the other way.
static mat3 mirrored(const mat3& turn) {
	const mat3 mirror(vec3(-1, 0, 0), vec3(0, 1, 0), vec3(0, 0, 1));
	return mirror * turn * mirror;
}

void Plush::both(vec3 at, vec3 radii, const mat3& turn) {
	add(at, radii, turn);
	add(at * vec3(-1, 1, 1), radii, mirrored(turn));
}

void Plush::limb(vec3 from, vec3 to, float thick, float end) {
	lumps.add({.at = from, .radii = vec3(thick), .to = to, .end = end, .melt = melt, .joint = rig.current});
}

void Plush::limbs(vec3 from, vec3 to, float thick, float end) {
	for (const float s: SIDES) limb(from * vec3(s, 1, 1), to * vec3(s, 1, 1), thick, end);
}

// A cubic curve: it starts at the first point and ends at the last, while the two between only
// pull at it. Just the first piece uses the caller's melt, to grow out of the body; the others
// hardly melt, so the tail does not swell at their seams.
void Plush::tail(const vec3 (&curve)[4], float thick, float middle, float end) {
	constexpr int PIECES = 7;
	const float before = melt;
	const auto at = [&](int i) {
		const float t = float(i) / PIECES, u = 1 - t;
		return u * u * u * curve[0] + 3 * u * u * t * curve[1] + 3 * u * t * t * curve[2] + t * t * t * curve[3];
	};
	const auto wide = [&](int i) {
		const float t = float(i) / PIECES;
		// With widths 0.037, 0.036 and 0.02, i = 4 is at t = 0.57, past the middle, and gives
		// 0.036 - 0.14 * 0.016 = 0.0337.
		return t < 0.5f ? glm::mix(thick, middle, 2 * t) : glm::mix(middle, end, 2 * t - 1);
	};
	for (int i = 0; i < PIECES; ++i) {
		limb(at(i), at(i + 1), wide(i), wide(i + 1));
		melt = 0.004f;
	}
	melt = before;
}

// ---- its colours

void Plush::paint(vec3 at, vec3 radii, Colour colour, float soft, const mat3& turn) {
	paints.push_back({{.at = at, .radii = radii, .turn = turn}, colour, soft});
}

void Plush::paint_both(vec3 at, vec3 radii, Colour colour, float soft, const mat3& turn) {
	paint(at, radii, colour, soft, turn);
	paint(at * vec3(-1, 1, 1), radii, colour, soft, mirrored(turn));
}

Colour Plush::colour_at(vec3 point, vec3 normal) const {
	Colour colour = base;
	// On the rim of a paint, where off() is 0, half of it shows; it is full from soft within and
	// gone from soft outside. Alpha is its strength. Soft has to be above 0, or there is no span
	// to blend over.
	for (const Paint& one: paints)
		colour = colour.mixed(
			one.colour.faded(1), one.colour.a * glm::smoothstep(one.soft, -one.soft, one.where.off(point)));
	return shaded(colour, point, normal);
}

// White ones are white all over.
static Colour in_the_sun(Colour colour, float up) {
	// 1 for middling colours, 0 for very dark and very bright ones: a brightness of 0.5 gives 1,
	// while 0.2 and 0.9 give 0.
	const float bright = 0.3f * colour.r + 0.59f * colour.g + 0.11f * colour.b,
				tinted = glm::smoothstep(0.2f, 0.4f, bright) - glm::smoothstep(0.6f, 0.88f, bright);
	return colour.darkened((0.05f + 0.2f * tinted) * glm::smoothstep(0.3f, 0.95f, up))
		.mixed(Colour("f1e2c8").mixed(colour, 0.25f), 0.55f * tinted * glm::smoothstep(-0.05f, -0.8f, up));
}

// Little light comes to where lumps meet, and below.
Colour Plush::shaded(Colour colour, vec3 point, vec3 normal) const {
	if (sunned) colour = in_the_sun(colour, normal.y);
	float open = 0;
	// Steps out from the skin twice, a little and farther. In the open the distance to the lumps
	// grows as much as the step; near another lump it stays smaller, and that shortfall is the
	// shade.
	for (const float far: {0.035f, 0.11f}) open += 0.5f * std::clamp(lumps.off(point + far * normal) / far, 0.f, 1.f);
	const float shaded = std::min(1 - open + 0.25f * glm::smoothstep(-0.2f, -1.f, normal.y), 1.f);
	// Blue and green lose more than red, so shade looks warm: at 0.5 the factors are 0.83, 0.77
	// and 0.75.
	return colour * Colour(1 - 0.34f * shaded, 1 - 0.46f * shaded, 1 - 0.5f * shaded);
}

// Which joint it follows: between two that hang together it goes along with both.
uint8_t Plush::place_of(vec3 point) const {
	const std::vector<Skeleton::Bone>& bones = rig.bones.bones;
	// Indexed by joint, so a rig may have up to 48. Joints without lumps stay at 1000 and get no
	// share.
	std::array<float, 48> off;
	off.fill(1e3f);
	for (const Lump& one: lumps.list()) {
		float& least = off[size_t(one.joint)];
		least = std::min(least, one.off(point));
	}
	const int nearest = int(std::min_element(off.begin(), off.end()) - off.begin()),
			  above = bones[size_t(nearest)].parent;
	int other = -1;
	// Only the parent and the children of the nearest joint can share the point, as a place names
	// one joint and how much its parent has.
	for (int i = 0; i < int(bones.size()); ++i)
		if (i == above || bones[size_t(i)].parent == nearest)
			if (other < 0 || off[size_t(i)] < off[size_t(other)]) other = i;
	if (other < 0) return uint8_t(SkinnedFigure::place(nearest, 0));
	// Half where both are equally near, falling to nothing where the other is farther by bend. So
	// the nearest joint keeps at least half.
	const float share = 0.5f * glm::smoothstep(bend, 0.f, off[size_t(other)] - off[size_t(nearest)]);
	// If the other one is a child, the place is named after that child, and the nearest joint is
	// the parent: a share of 0.25 becomes 0.75 for the parent. If that rounds to all of it, the
	// place is the nearest joint alone.
	const int part = int(std::lround((other == above ? share : 1 - share) * SkinnedFigure::PARTS));
	const bool whole = part == SkinnedFigure::PARTS;
	return uint8_t(SkinnedFigure::place(whole || other == above ? nearest : other, whole ? 0 : part));
}

void Plush::blush(vec3 cheek, float size, Colour colour) {
	const float pale = 0.3f + 0.3f * (base.r + base.g + base.b) / 3;  // dark fur hides most of it
	paint_both(cheek, vec3(size), colour.faded(pale), 0.8f * size);
}

// ---- drawing it

// A kit that only notes marks takes nothing.
bool Plush::draws() const {
	std::vector<MeshKit::Corner>& drawn = rig.kit.corners;
	const size_t before = drawn.size();
	// Tries one triangle and takes it back by cutting the corners to their former number.
	rig.kit.tri_smooth(vec3(0), UP, vec3(1), UP, UP, UP, base);
	const bool takes = drawn.size() > before;
	drawn.resize(before);
	return takes;
}

void Plush::corner(const Point& point, Colour colour, uint8_t kind, uint8_t place) {
	rig.kit.corners.push_back({apply(rig.frame, point.at), mat3(rig.frame) * point.normal, colour, kind, place, 0});
}

Plush::Exactness Plush::exactness() const {
	constexpr Exactness FULL{0.0125f, 0.0005f, 0.0015f}, NEAR{0.019f, 0.0045f, 0.0035f}, FAR{0.026f, 0.009f, 0.006f};
	// The coarsest is asked for first, since a kit that skips 0.006 would pass the finer test too.
	// A large grain widens cells up to 1.8 times, and a small one never lowers the lift.
	const Exactness& one = rig.kit.skips(0.006f) ? FAR : rig.kit.skips(0.0005f) ? NEAR : FULL;
	return {std::min(grain, 1.8f) * one.cell, grain * one.error, std::max(grain, 1.f) * one.lift};
}

void Plush::grow(Pelt pelt) {
	const bool bare = pelt == Pelt::skin;
	// Set before the early return, because stripes and ears read it later.
	furry = bare ? 1 : fur(base, pelt).a;
	if (!draws()) return;
	const Exactness exact = exactness();
	const Skin skin = lumps.skin(exact.cell, exact.error);
	struct Look {
		Colour colour;
		uint8_t place = 0;
	};
	std::vector<Look> looks(skin.points.size());
	// Points are shared by several triangles, so each look is worked out once. Place 0 means not
	// yet; should it be a real place, the same look is merely worked out again.
	for (const uint32_t i: skin.corners)
		if (looks[i].place == 0)
			looks[i] = {colour_at(skin.points[i], skin.normals[i]).faded(furry), place_of(skin.points[i])};
	// Swaps the second and third corner, which reverses the winding of the triangle.
	for (size_t i = 0; i < skin.corners.size(); i += 3)
		for (const size_t j: {i, i + 2, i + 1}) {
			const uint32_t k = skin.corners[j];
			corner({skin.points[k], skin.normals[k]}, looks[k].colour, bare ? KIND_PLAIN : KIND_CLOTH, looks[k].place);
		}
}

// ---- what lies on it

void Plush::triangle(const Point& a, const Point& b, const Point& c, Colour colour) {
	std::vector<MeshKit::Corner>& drawn = rig.kit.corners;
	const size_t before = drawn.size();
	rig.kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
	if (rigid) return;
	// The kit has applied its own transform and joint. Both are replaced: the position goes back
	// to the creature's space and through rig.frame, and each corner gets the place of the skin
	// there.
	for (size_t i = before; i < drawn.size(); ++i) {  // it bends with the skin below
		const vec3 at = apply(glm::inverse(rig.kit.xform), drawn[i].position);
		drawn[i].position = apply(rig.frame, at);
		drawn[i].joint = place_of(at);
	}
}

void Plush::line(std::initializer_list<vec3> path, float width, Colour colour) {
	if (!draws() || rig.kit.skips(width)) return;
	std::vector<vec3> points;
	// Expects two points or more. Pieces are about 0.016 long: a stretch of 0.03 gets two, unless
	// the kit asks for fewer. Later stretches leave out their first point, which the one before
	// has already added.
	for (const vec3* to = path.begin() + 1; to != path.end(); ++to) {
		const int steps = std::max(1, rig.kit.steps(int(std::ceil(glm::distance(to[-1], *to) / 0.016f)), 0.03f));
		for (int i = points.empty() ? 0 : 1; i <= steps; ++i)
			points.push_back(lumps.settled(glm::mix(to[-1], *to, float(i) / float(steps))));
	}
	const size_t columns = rig.kit.skips(0.0005f) ? 1 : 2;
	std::vector<std::array<Point, 3>> rows;
	for (size_t i = 0; i < points.size(); ++i) {
		const vec3 along = points[std::min(i + 1, points.size() - 1)] - points[i > 0 ? i - 1 : 0];
		const vec3 out = glm::normalize(lumps.slope(points[i])), aside = glm::normalize(glm::cross(out, along));
		// Tapers to both ends. The clamp keeps them from closing to nothing: at 0.02 a quarter of
		// the width is left.
		const float part = float(i) / float(points.size() - 1),
					wide = 0.5f * width * std::sqrt(std::sin(PI * std::clamp(part, 0.02f, 0.98f)));
		std::array<Point, 3>& row = rows.emplace_back();
		for (size_t side = 0; side <= columns; ++side) {
			// Settled once more after the step aside, as the skin curves away under the line. The
			// lift then keeps it clear of the mesh, which only comes near the true surface.
			const vec3 at = lumps.settled(points[i] + (2 * float(side) / float(columns) - 1) * wide * aside),
					   normal = glm::normalize(lumps.slope(at));
			row[side] = {at + exactness().lift * normal, normal};
		}
	}
	const uint8_t kind = std::exchange(rig.kit.kind, uint8_t(KIND_PLAIN));
	for (size_t i = 0; i + 1 < rows.size(); ++i)
		for (size_t side = 0; side < columns; ++side) {
			triangle(rows[i][side], rows[i][side + 1], rows[i + 1][side + 1], colour);
			triangle(rows[i][side], rows[i + 1][side + 1], rows[i + 1][side], colour);
		}
	rig.kit.kind = kind;
}

void Plush::stripe(std::initializer_list<vec3> path, float width, Colour colour) {
	const size_t before = rig.kit.corners.size();
	line(path, width, colour);
	// Recolours just the corners that line() has added, so that they are shaded and furry like the
	// coat around them. If it drew nothing, there is nothing to do.
	for (size_t i = before; i < rig.kit.corners.size(); ++i) {
		MeshKit::Corner& one = rig.kit.corners[i];
		const vec3 at = apply(glm::inverse(rig.frame), one.position);
		one.kind = KIND_CLOTH;
		one.colour = shaded(colour, at, one.normal).faded(furry);
	}
}

// A flat dome over the skin.
struct Plush::Oval {
	vec3 middle;
	mat3 flat;
	vec2 size;
};

Plush::Oval Plush::oval(vec3 at, vec2 size) const {
	const vec3 middle = lumps.settled(at);
	return {middle, facing(normal(middle)), size};
}

// Off and part are measured in the eye's own size, with 1 at its rim. Each layer lies 0.4 of a
// lift above the one before, so that lid, iris, glow and shine do not flicker through one another.
void Plush::lay(const Oval& eye, vec2 off, vec2 part, Colour colour, int layer) {
	const vec3 out = eye.flat[2];
	const float larger = std::max(eye.size.x * part.x, eye.size.y * part.y), up = exactness().lift;
	const int sides = rig.kit.steps(layer < 2 ? 20 : 12, 2.8f * larger), rings = layer == 1 ? 2 : 1;
	const auto point = [&](int ring, int side) {
		const float angle = 2 * PI * float(side % sides) / float(sides), far = float(ring) / float(rings);
		const vec2 on = off + far * part * vec2(std::cos(angle), std::sin(angle));
		const vec3 below = lumps.settled(eye.middle + eye.flat * vec3(on * eye.size, 0));
		// Highest in the middle, 0.26 * 0.034 = 0.0088 for a dog's eye, and 0 at the rim and
		// beyond. All layers share this dome.
		const float dome = 0.26f * eye.size.x * std::max(1 - glm::dot(on, on), 0.f);
		return Point{below + (1.3f * up + 0.4f * up * float(layer) + dome) * out,
			glm::normalize(out + 0.6f * (eye.flat * vec3(on, 0)))};
	};
	const Point tip = point(0, 0);
	for (int ring = 0; ring < rings; ++ring)
		for (int side = 0; side < sides; ++side) {
			const Point a = point(ring + 1, side), b = point(ring + 1, side + 1),
						c = ring > 0 ? point(ring, side) : tip;
			triangle(c, a, b, colour);
			if (ring > 0) triangle(c, b, point(ring, side + 1), colour);
		}
}

void Plush::spots(vec3 at, vec2 size, Colour colour) {
	if (!draws() || rig.kit.skips(size.y)) return;
	const uint8_t kind = std::exchange(rig.kit.kind, uint8_t(KIND_PLAIN));
	for (const float s: SIDES) lay(oval(at * vec3(s, 1, 1), size), {0, 0}, {1, 1}, colour, 0);
	rig.kit.kind = kind;
}

void Plush::ears(vec3 at, vec3 radii, const mat3& turn, Colour inside) {
	MeshKit& kit = rig.kit;
	for (const float s: SIDES) {
		const mat3 here = s > 0 ? turn : mirrored(turn);
		const vec3 middle = at * vec3(s, 1, 1), out = here[1];
		kit.kind = KIND_CLOTH;
		kit.sphere(middle, radii, base.faded(furry), 8, 4, here);
		kit.kind = KIND_PLAIN;
		// The cone is round, with a radius of 0.7 * radii.x. This presses its depth to 0.63 *
		// radii.z, so it is as flat as the ear.
		const mat3 oval = here * mat3(1, 0, 0, 0, 1, 0, 0, 0, 0.9f * radii.z / radii.x);
		kit.cone(middle + 0.75f * radii.y * out, 0.7f * radii.x, 0.4f * radii.y, inside, 9, oval);
	}
}

void Plush::eyes(vec3 at, vec2 size, Colour iris, Colour glow, Colour lid) {
	// One joint midway between the eyes moves both.
	rig.joint("Eyes", at * vec3(0, 1, 1), "Head");
	for (const float s: SIDES) eye(at * vec3(s, 1, 1), size, iris, glow, lid);
}

void Plush::eye(vec3 at, vec2 size, Colour iris, Colour glow, Colour lid) {
	if (!draws()) return;
	const uint8_t kind = std::exchange(rig.kit.kind, uint8_t(KIND_PLAIN));
	const Oval eye = oval(at, size);
	const auto on = [&](float x, float y) {  // from the nose to the ear
		return eye.middle + eye.flat * vec3(vec2(at.x < 0 ? -x : x, y) * size, 0);
	};
	line({on(-0.9f, 0.1f), on(-0.45f, -0.22f), on(0.05f, -0.36f), on(0.5f, -0.34f), on(0.95f, -0.14f)}, 0.26f * size.x,
		lid);
	// From here the corners keep the joint that the kit gave them, so the eye moves as one piece
	// and does not bend with the skin. The line above still bends.
	rigid = true;
	lay(eye, {0, 0.03f}, {1.15f, 1.13f}, lid, 0);
	lay(eye, {0, 0}, {1, 1}, iris, 1);
	lay(eye, {0.04f, -0.46f}, {0.58f, 0.38f}, glow, 2);
	// These offsets are not mirrored as in on(), so the shine is on the same side in both eyes, as
	// from one light.
	lay(eye, {-0.26f, 0.36f}, {0.35f, 0.33f}, Rig::SHINE, 3);
	if (!rig.kit.skips(0.3f * size.x)) lay(eye, {0.34f, -0.3f}, {0.14f, 0.13f}, Rig::SHINE, 3);
	rigid = false;
	rig.kit.kind = kind;
}

vec3 Plush::band(vec3 around, const mat3& turn, float width, Colour colour) {
	const vec3 front = lumps.on(around, turn[2]) + 0.02f * turn[2];
	if (!draws()) return front;
	const int sides = rig.kit.steps(24, 0.16f);
	const auto point = [&](int side, float across) {
		const float angle = 2 * PI * float(side % sides) / float(sides);
		const vec3 way = turn * vec3(std::cos(angle), 0, std::sin(angle)),
				   foot = around + 0.5f * across * width * turn[1];
		const float middle = glm::distance(lumps.on(around, way), around);
		// The middle stands out by 0.017 or more, while both edges go 0.012 below the nearer of
		// two skin distances, at the middle and at the edge. So no gap opens under the rim.
		const float far = across == 0 ? middle + 0.017f * std::max(grain, 1.f)
									  : std::min(middle, glm::distance(lumps.on(foot, way), foot)) - 0.012f;
		return Point{foot + far * way, glm::normalize(way + across * turn[1])};
	};
	const uint8_t kind = std::exchange(rig.kit.kind, uint8_t(KIND_PLAIN));
	for (int side = 0; side < sides; ++side)
		for (const float across: {-1.f, 0.f}) {
			const Point a = point(side, across), b = point(side + 1, across), c = point(side + 1, across + 1),
						d = point(side, across + 1);
			triangle(a, b, c, colour);
			triangle(a, c, d, colour);
		}
	rig.kit.kind = kind;
	return front;
}
