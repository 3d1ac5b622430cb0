/*
 * Turns a recipe's calls into a skeleton and into triangles. Each joint that is named becomes a
 * bone and moves the kit's origin to its pivot, so whatever is drawn next is stored relative to
 * that bone and carries its number. Parents therefore come before their children, and a marker
 * after its joint. The kit is borrowed: the constructor notes its state and the destructor puts it
 * back. The remaining methods build small surfaces, such as eyes, patches and turned shapes, with
 * normals of their own for smooth shading.
 */
#include "world/creatures/rig.h"

#include <algorithm>
#include <cassert>
#include <cmath>

// What a joint is by its name. Where two kinds of creatures call the same limb differently, poses need not know.
static Limb limb_of(std::string_view name) {
	// Several names may share a limb, but each name stands here once. A new joint name needs a row
	// before a recipe can use it.
	static constexpr struct {
		std::string_view name;
		Limb limb;
	} NAMES[] = {{"Body", Limb::body}, {"Head", Limb::head}, {"Eyes", Limb::eyes}, {"Jaw", Limb::jaw},
		{"Mouth", Limb::jaw}, {"Ears", Limb::ears}, {"Plume", Limb::ears}, {"Flame", Limb::ears}, {"Fuzz", Limb::ears},
		{"Tail", Limb::tail}, {"Tip", Limb::tip}, {"Tentacles", Limb::tail}, {"WingL", Limb::left_wing},
		{"WingR", Limb::right_wing}, {"ArmL", Limb::left_arm}, {"ClawL", Limb::left_arm}, {"PawL", Limb::left_arm},
		{"ArmR", Limb::right_arm}, {"ClawR", Limb::right_arm}, {"PawR", Limb::right_arm}, {"Cap", Limb::cap},
		{"Crown", Limb::cap}, {"Shell", Limb::cap}, {"LegFL", Limb::leg1}, {"LegFR", Limb::leg2}, {"LegBL", Limb::leg3},
		{"LegBR", Limb::leg4}, {"LegsF", Limb::leg1}, {"LegsA", Limb::leg1}, {"LegsL", Limb::leg1},
		{"LegL", Limb::leg1}, {"Feet", Limb::leg1}, {"FootL", Limb::leg1}, {"LegsB", Limb::leg2}, {"LegsR", Limb::leg2},
		{"LegR", Limb::leg2}, {"FootR", Limb::leg2}, {"AnkleFL", Limb::foot1}, {"AnkleFR", Limb::foot2},
		{"AnkleBL", Limb::foot3}, {"AnkleBR", Limb::foot4}, {"AnkleL", Limb::foot1}, {"AnkleR", Limb::foot2},
		{"KneeFL", Limb::knee1}, {"KneeFR", Limb::knee2}, {"KneeBL", Limb::knee3}, {"KneeBR", Limb::knee4},
		{"Mound", Limb::mound}, {"Udder", Limb::grown_up}, {"Horns", Limb::grown_up}, {"Tack", Limb::grown_up}};
	for (const auto& one: NAMES)
		if (one.name == name) return one.limb;
	// The text is never null, so its negation fails whenever asserts are on. Without them an
	// unknown joint moves as the body does.
	assert(!"a joint that no pose would move");
	return Limb::body;
}

int Skeleton::find(std::string_view bone) const {
	for (size_t i = 0; i < bones.size(); ++i)
		if (bones[i].name == bone) return int(i);
	return -1;
}

std::optional<Colour> colour_code(std::string_view text) {
	// The length is tested first, so no other way of writing a colour gets through, whatever parse
	// would accept.
	return text.size() == 6 ? Colour::parse(text) : std::nullopt;
}

// The offset makes up for what the turn does to the point: turn * point + point - turn * point is
// the point again, so it stays in place.
mat4 about(vec3 point, const mat3& turn) { return placed(point - turn * point, turn); }

mat3 facing(vec3 direction) {
	const vec3 ahead = glm::normalize(direction);
	// Within about 16 degrees of upright, UP and the direction are nearly parallel and their cross
	// product nearly vanishes, so +z takes its place. A direction of length zero has no answer
	// here.
	const vec3 right = glm::normalize(glm::cross(std::abs(ahead.y) < 0.96f ? UP : vec3(0, 0, 1), ahead));
	return mat3(right, glm::cross(ahead, right), ahead);
}

// Wherever the kit stands now becomes the creature's frame. The shade is a reference, so a recipe
// writes straight into the skeleton.
Rig::Rig(MeshKit& drawn, const ModelParams& params, Skeleton& skeleton)
	: kit(drawn),
	  look(params),
	  shade(skeleton.shade),
	  frame(drawn.xform),
	  bones(skeleton),
	  kind_before(drawn.kind),
	  joint_before(drawn.joint) {}

Rig::~Rig() {
	kit.xform = frame;
	kit.kind = kind_before;
	kit.joint = joint_before;
}

void Rig::joint(std::string_view name, vec3 pivot, std::string_view parent) {
	// A joint that names itself as parent, as "Body" does by default, is a root; so is one whose
	// parent has not been named yet. Names are kept as views and must outlive the skeleton, as
	// literals do.
	bones.bones.push_back({name, limb_of(name), name == parent ? -1 : bones.find(parent), pivot, false});
	current = int(bones.bones.size()) - 1;
	// Recipes go on telling places in the creature's frame. With a pivot at height 0.4, something
	// drawn at 0.5 is stored at 0.1.
	kit.xform = frame * placed(-pivot);
	kit.kind = fur;
	// Eight bits hold the number, which allows for 256 bones at most.
	kit.joint = uint8_t(current);
}

void Rig::grown_joint(std::string_view name, vec3 pivot, std::string_view parent) {
	joint(name, pivot, parent);
	bones.bones.back().grown = true;
}

// Nothing but the name sets these apart: limb_of gives all three of them Limb::grown_up.
void Rig::part_of_adults(std::string_view name, vec3 pivot, std::string_view parent) { joint(name, pivot, parent); }

// The place stays in the creature's frame; the pivot is not taken off.
void Rig::marker(std::string_view name, vec3 at) { bones.markers.push_back({name, current, at}); }

void Rig::lens(vec3 at, vec3 radii, Colour colour, const mat3& turn, int sides) {
	if (kit.skips(2 * std::min(radii.x, radii.y))) return;
	sides = kit.steps(sides, 3 * std::max(radii.x, radii.y));  // a face is looked at more closely than a flank
	struct Point {
		vec3 at, normal;
	};
	const auto point = [&](int ring, int side) {  // 0: the tip
		// Rings lie at 0, 45 and 90 degrees from the tip, the last being the open rim. The
		// remainder makes the last side end on exactly the corners of the first, without a seam.
		const float out = float(ring) * PI / 4, around = 2 * PI * float(side % sides) / float(sides);
		const vec3 unit{std::sin(out) * std::cos(around), std::sin(out) * std::sin(around), std::cos(out)};
		// Dividing by the radii, not multiplying, keeps the normal upright on a stretched surface.
		return Point{at + turn * (unit * radii), glm::normalize(turn * (unit / radii))};
	};
	const Point tip = point(0, 0);
	for (int side = 0; side < sides; ++side) {
		const Point a = point(1, side), b = point(1, side + 1), c = point(2, side + 1), d = point(2, side);
		kit.tri_smooth(tip.at, a.at, b.at, tip.normal, a.normal, b.normal, colour);
		kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
		kit.tri_smooth(a.at, c.at, d.at, a.normal, c.normal, d.normal, colour);
	}
}

void Rig::eye(vec3 at, float size, vec3 direction, Colour iris) {
	const uint8_t kind = std::exchange(kit.kind, uint8_t(KIND_PLAIN));
	const mat3 turn = facing(direction);
	lens(at, vec3(1, 1.15f, 0.7f) * size, iris, turn);
	// The gleam reaches 0.92 of the size outwards, while the eye's surface is at about 0.62 there,
	// so it is not swallowed. It sits on the same side in both eyes.
	lens(at + turn * vec3(-0.3f, 0.42f, 0.5f) * size, vec3(0.42f * size), SHINE, turn, 6);
	kit.kind = kind;
}

void Rig::blush(vec3 at, float size, vec3 direction, Colour colour) {
	const uint8_t kind = std::exchange(kit.kind, uint8_t(KIND_PLAIN));
	lens(at, vec3(1, 0.62f, 0.3f) * size, colour, facing(direction));
	kit.kind = kind;
}

void Rig::eye(const Ellipsoid& head, vec3 direction, float part, float size, Colour iris) {
	eye(head.on(direction, part), size, direction, iris);
}

void Rig::blush(const Ellipsoid& head, vec3 direction, float part, float size, Colour colour) {
	blush(head.on(direction, part), size, direction, colour);
}

void Rig::patch(const Ellipsoid& body, vec3 direction, vec2 size, Colour colour, float spin) {
	constexpr float ABOVE = 0.006f;  // the body's own corners reach its skin, its faces lie a little below
	const vec3 out = glm::normalize(direction), middle = body.on(out);
	const mat3 frame_there = facing(out / body.radii) * rolled(spin);
	const int told = kit.skips(0.001f) ? 12 : 36;  // looked at closely
	const int sides =
		kit.steps(told, std::max(size.x, size.y) * (size.x > 0.22f ? 2 : 1));  // large ones would have corners
	const int rings = std::max(size.x, size.y) > 0.13f ? 3 : 2;
	struct Point {
		vec3 at, normal;
	};
	const auto point = [&](int ring, int side) {
		const float angle = 2 * PI * float(side % sides) / float(sides);
		// Whole multiples of the angle let the uneven edge close after a full turn. It strays by
		// 0.14 of the size at most.
		const float ragged =
			1 + 0.08f * std::sin(3 * angle + 4 * spin + out.x) + 0.06f * std::sin(5 * angle + 7 * out.z);
		const float part = ragged * float(ring) / float(rings);
		const vec3 flat = middle + frame_there * vec3(vec2(std::cos(angle), std::sin(angle)) * size * part, 0);
		// The outline is first laid on the plane that touches the skin at the middle, then drawn
		// towards the centre onto the skin. However large it is, it cannot reach round to the far
		// half.
		const vec3 through = glm::normalize((flat - body.centre) / body.radii);
		const vec3 normal = glm::normalize(through / body.radii);
		return Point{body.centre + body.radii * through + normal * ABOVE, normal};
	};
	for (int ring = 0; ring < rings; ++ring)
		for (int side = 0; side < sides; ++side) {
			const Point a = point(ring, side), b = point(ring + 1, side), c = point(ring + 1, side + 1),
						d = point(ring, side + 1);
			kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
			// In the innermost ring a and d are both the middle, so this triangle would have no
			// area.
			if (ring > 0) kit.tri_smooth(a.at, c.at, d.at, a.normal, c.normal, d.normal, colour);
		}
}

void Rig::lathe(vec3 base, std::span<const vec2> profile, Colour colour, int sides, float depth) {
	float widest = 0;
	for (const vec2& point: profile) widest = std::max(widest, point.x);
	sides = kit.steps(sides, widest);
	struct Corner {
		vec3 at, normal;
	};
	const auto corner = [&](size_t i, int side) {
		// The slope at a point is taken between its neighbours, at either end between the end and
		// its one neighbour. These two must differ, or the normal has no direction.
		const vec2 along = profile[std::min(i + 1, profile.size() - 1)] - profile[i > 0 ? i - 1 : 0];
		// Points outwards only if the profile runs from the bottom up: a straight wall, (0, 1),
		// gives (1, 0).
		const vec2 normal = glm::normalize(vec2(along.y, -along.x));
		const float angle = 2 * PI * float(side % sides) / float(sides), c = std::cos(angle), s = std::sin(angle);
		// Flattening along z tilts the normals towards z, hence the division; the lower bound
		// keeps a depth of 0 from dividing by zero.
		return Corner{base + vec3(c * profile[i].x, profile[i].y, s * profile[i].x * depth),
			glm::normalize(vec3(c * normal.x, normal.y, s * normal.x / std::max(depth, 0.1f)))};
	};
	for (size_t i = 0; i + 1 < profile.size(); ++i)
		for (int side = 0; side < sides; ++side) {
			const Corner a = corner(i, side), b = corner(i, side + 1), c = corner(i + 1, side + 1),
						 d = corner(i + 1, side);
			// Where the radius is 0 the ring shrinks to a point, and the triangle with two corners
			// on it is left out.
			if (profile[i].x > 0) kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
			if (profile[i + 1].x > 0) kit.tri_smooth(a.at, c.at, d.at, a.normal, c.normal, d.normal, colour);
		}
}
