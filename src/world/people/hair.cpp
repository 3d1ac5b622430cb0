/*
 * Puts hair on a head in layers: round bodies give the mass, pointed locks break up its outline,
 * and the style adds its own shapes last. draw_hair runs the whole sequence and decides by the hat
 * which layers are drawn. The locks go through draw_lock, either in even rows from draw_row or
 * from a table that draw_fringe adapts to the hat and to the person's leading side. Angles around
 * the head start at the front and grow toward +x.
 */
#include "world/people/hair.h"

#include "engine/drawing/mesh_kit.h"
#include "world/people/wardrobe.h"

#include <cmath>
#include <span>

// What tells a style from plain short hair.
static void draw_style(MeshKit& kit, HairStyle style, Colour hair) {
	// short_cut adds nothing to the common hair, and bald does not get this far, as draw_hair
	// returns before.
	switch (style) {
	case HairStyle::short_cut:
	case HairStyle::bald: break;
	case HairStyle::bob:
		for (const float s: SIDES) kit.sphere({0.18f * s, 0.12f, -0.02f}, {0.06f, 0.15f, 0.13f}, hair, 24, 14);
		kit.sphere({0, 0.12f, -0.12f}, {0.2f, 0.16f, 0.1f}, hair, 24, 14);
		break;
	case HairStyle::long_hair:
		kit.sphere({0, 0, -0.13f}, {0.2f, 0.3f, 0.09f}, hair, 24, 14);
		for (const float s: SIDES)  // they end on the shoulders, where the arms move
			kit.sphere({0.18f * s, 0.1f, -0.04f}, {0.055f, 0.17f, 0.11f}, hair, 24, 14);
		break;
	case HairStyle::ponytail:
		kit.sphere({0, 0.22f, -0.2f}, vec3(0.06f), hair.darkened(0.1f), 12, 7);
		kit.sphere({0, 0.05f, -0.27f}, {0.07f, 0.19f, 0.07f}, hair, 24, 14);
		break;
	case HairStyle::bun: kit.sphere({0, 0.42f, -0.1f}, vec3(0.1f), hair, 24, 14); break;
	case HairStyle::spiky:
		for (int i = 0; i < 7; ++i) {
			// Seven spikes fan out from -1.2 to 1.2, each rolled to the side on which it stands.
			const float a = -1.2f + 0.4f * float(i);
			kit.cone({0.12f * std::sin(a), 0.36f, 0.05f * std::cos(a) - 0.02f}, 0.06f, 0.17f, hair, 5,
				rolled(-0.6f * a) * pitched(-0.4f));
		}
		break;
	case HairStyle::curly:
		for (int i = 0; i < 11; ++i) {
			// Steps of 2.4, close to the golden angle, spread the curls around the head without
			// lining them up.
			const float a = 2.4f * float(i), y = 0.33f + 0.04f * std::cos(1.7f * float(i));
			kit.sphere({0.17f * std::sin(a), y, 0.15f * std::cos(a) - 0.03f}, vec3(0.075f), hair, 12, 7);
		}
		break;
	case HairStyle::braid:
		for (int i = 0; i < 4; ++i)
			kit.sphere({0, 0.12f - 0.09f * float(i), -0.21f - 0.02f * float(i)}, vec3(0.055f), hair, 12, 7);
		break;
	case HairStyle::twintail:
		for (const float s: SIDES) {
			kit.sphere({0.22f * s, 0.2f, -0.06f}, vec3(0.05f), hair.darkened(0.15f), 12, 7);
			kit.sphere({0.26f * s, 0.03f, -0.08f}, {0.06f, 0.17f, 0.06f}, hair, 24, 14);
		}
		break;
	case HairStyle::messy:
		for (int i = 0; i < 6; ++i) {
			// Six steps of 1.05 make about one full turn. Every other tuft is closer in, flatter
			// in its tilt and a little lighter.
			const float a = 1.05f * float(i) + 0.52f, out = i % 2 ? 0.8f : 1.1f;
			kit.sphere({0.13f * out * std::sin(a), 0.375f - 0.03f * out, 0.12f * out * std::cos(a) - 0.02f},
				{0.075f, 0.05f, 0.105f}, i % 2 ? hair.lightened(0.05f) : hair, 14, 8,
				yawed(a + (i % 2 ? 0.5f : -0.4f)) * pitched(0.55f * out));
		}
		break;
	case HairStyle::mohawk:
		kit.sphere({0, 0.37f, -0.04f}, {0.065f, 0.09f, 0.19f}, hair, 24, 14);
		for (int i = 0; i < 5; ++i)  // a brush, not a horn: the tips lean to both sides in turn
			for (const float s: SIDES)
				kit.cone({0.02f * s, 0.41f, 0.12f - 0.08f * float(i)}, 0.045f, 0.15f, hair, 7,
					rolled(-s * (i % 2 ? 0.42f : 0.16f)) * pitched(0.5f - 0.25f * float(i)));
		break;
	}
}

namespace {
struct Body {
	vec3 centre, radii;
};

// It lies on a round body of hair, its tip down: so it is seen that this is hair and no cap.
struct Lock {
	float around, height;  // of its middle: angles around the body, 0 is the front, and up
	vec3 size;             // half the width, half the length, thickness
	float lean;            // how far its tip is to the side, in half lengths; to +x
};
}

// Bends a leaf-shaped sheet over the body. It has no underside: its rim is sunk into the body
// instead, so the body must be drawn as well or the edge would show.
static void draw_lock(MeshKit& kit, const Body& body, const Lock& lock, Colour colour) {
	struct Point {
		vec3 at, normal;
	};
	// The mean radius turns lengths into angles. On a body with a mean radius of 0.162, a half
	// length of 0.1 reaches about 0.62 up and down from the middle.
	const float out = (body.radii.x + body.radii.y + body.radii.z) / 3;
	const auto point = [&](float across, float along) {  // both from -1 to 1, which is the tip
		// Widest, at about 1, a third of the way from the root; the root keeps a quarter of that,
		// the tip about 4%. The 0.003 keeps both ends from shrinking to a single point, where
		// triangles would have no area.
		const float way = (1 + along) / 2, wide = 1.9f * std::pow(way + 0.003f, 0.35f) * std::pow(1.003f - way, 0.65f);
		const float x = across * wide * lock.size.x + lock.lean * along * lock.size.y;
		// Circles around the body get smaller with height, so the angle is divided by the cosine
		// to keep the width. A lock's middle must therefore stay away from the pole. Going along
		// lowers h, which is why the tip points down.
		const float a = lock.around + x / (out * std::cos(lock.height)), h = lock.height - along * lock.size.y / out;
		const vec3 to(std::sin(a) * std::cos(h), std::sin(h), std::cos(a) * std::cos(h));
		// Dividing by the radii gives the true normal of a stretched sphere; the direction from
		// the centre would be wrong wherever the radii differ.
		const vec3 up = glm::normalize(to / body.radii), side = glm::normalize(glm::cross(UP, up));
		// The middle ridge rises by about 0.7 of the thickness, while sides, root and tip lie 0.3
		// or less of it below the surface.
		const float thick = lock.size.z * (wide * (1 - across * across) - 0.3f);
		return Point{body.centre + to * body.radii + up * thick,
			glm::normalize(up + side * (0.9f * across) - glm::cross(up, side) * (0.6f * along))};
	};
	// Two columns are the least that have a ridge between the sunken sides; with one, the whole
	// lock would be buried.
	const int columns = std::max(2, kit.steps(24, lock.size.x) / 3), rows = std::max(3, kit.steps(24, lock.size.y) / 2);
	for (int row = 0; row < rows; ++row)
		for (int column = 0; column < columns; ++column) {
			const auto corner = [&](int right, int down) {
				return point(2 * float(column + right) / float(columns) - 1, 2 * float(row + down) / float(rows) - 1);
			};
			const Point a = corner(0, 0), b = corner(1, 0), c = corner(1, 1), d = corner(0, 1);
			kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
			kit.tri_smooth(a.at, c.at, d.at, a.normal, c.normal, d.normal, colour);
		}
}

// Side by side from one angle to the other.
static void draw_row(MeshKit& kit, Colour hair, const Body& body, int count, vec2 around, float height, vec3 size) {
	for (int i = 0; i < count; ++i) {
		// Each lock sits in the middle of its share of the range: two between 0.95 and 1.75 are at
		// 1.15 and 1.55.
		const float at = glm::mix(around.x, around.y, (float(i) + 0.5f) / float(count));
		// Tips lean away from the middle of the back, to +x on that side and to -x on the other.
		draw_lock(
			kit, body, {at, height, size, std::sin(at) > 0.1f ? 0.3f : -0.3f}, i % 2 ? hair : hair.lightened(0.03f));
	}
}

// Over the forehead. A parting shows a little of it, and no two locks are as long.
constexpr Lock SWEPT[] = {{0.72f, 0.36f, {0.05f, 0.1f, 0.026f}, 0.75f}, {1.05f, 0.12f, {0.042f, 0.085f, 0.024f}, 0.3f},
	{0.26f, 0.5f, {0.05f, 0.12f, 0.032f}, -1.15f}, {-0.02f, 0.4f, {0.055f, 0.125f, 0.034f}, -1.1f},
	{-0.4f, 0.28f, {0.055f, 0.12f, 0.03f}, -0.85f}, {-0.78f, 0.2f, {0.05f, 0.11f, 0.028f}, -0.5f},
	{-1.1f, 0.1f, {0.042f, 0.09f, 0.024f}, -0.2f}};
// Mirrored pairs that lean away from the middle, so the forehead shows between the first two.
constexpr Lock PARTED[] = {{0.38f, 0.42f, {0.05f, 0.13f, 0.034f}, 1.1f}, {-0.38f, 0.42f, {0.05f, 0.13f, 0.034f}, -1.1f},
	{0.76f, 0.2f, {0.055f, 0.13f, 0.03f}, 0.75f}, {-0.76f, 0.2f, {0.055f, 0.13f, 0.03f}, -0.75f},
	{1.12f, -0.12f, {0.042f, 0.14f, 0.026f}, 0.1f}, {-1.12f, -0.12f, {0.042f, 0.14f, 0.026f}, -0.1f}};
// Little lean, and the four inner tips end at nearly one height; the outer two hang lower and
// frame the face.
constexpr Lock STRAIGHT[] = {{-0.98f, 0.06f, {0.05f, 0.13f, 0.026f}, 0.1f},
	{-0.6f, 0.2f, {0.052f, 0.115f, 0.028f}, 0.12f}, {-0.2f, 0.24f, {0.055f, 0.11f, 0.03f}, 0.2f},
	{0.2f, 0.22f, {0.05f, 0.12f, 0.03f}, -0.06f}, {0.58f, 0.22f, {0.055f, 0.11f, 0.028f}, -0.2f},
	{0.98f, 0.06f, {0.05f, 0.13f, 0.026f}, -0.1f}};
// Neighbours mostly lean against each other, so the tips cross.
constexpr Lock TOUSLED[] = {{-1, 0.16f, {0.046f, 0.1f, 0.026f}, -0.4f}, {-0.66f, 0.32f, {0.05f, 0.09f, 0.034f}, 0.5f},
	{-0.3f, 0.26f, {0.046f, 0.12f, 0.034f}, -0.6f}, {0.06f, 0.36f, {0.05f, 0.1f, 0.036f}, 0.7f},
	{0.42f, 0.24f, {0.046f, 0.12f, 0.032f}, 0.5f}, {0.7f, 0.34f, {0.046f, 0.085f, 0.034f}, -0.4f},
	{1.04f, 0.12f, {0.046f, 0.1f, 0.026f}, 0.35f}};
// Set high and leaning outward, which leaves the forehead free. The last two are thin strands at
// the temples.
constexpr Lock BACK[] = {{-0.9f, 0.42f, {0.055f, 0.11f, 0.024f}, -0.9f}, {-0.42f, 0.62f, {0.06f, 0.09f, 0.026f}, -0.7f},
	{0.06f, 0.66f, {0.06f, 0.085f, 0.028f}, 0.4f}, {0.5f, 0.58f, {0.06f, 0.095f, 0.026f}, 0.8f},
	{0.95f, 0.4f, {0.055f, 0.11f, 0.024f}, 0.9f}, {1.12f, -0.06f, {0.02f, 0.12f, 0.02f}, 0.25f},
	{-1.08f, 0, {0.018f, 0.1f, 0.02f}, -0.35f}};

// The tables live as long as the program, so the span stays valid for the caller.
static std::span<const Lock> locks_of(Fringe fringe) {
	switch (fringe) {
	case Fringe::parted: return PARTED;
	case Fringe::straight: return STRAIGHT;
	case Fringe::tousled: return TOUSLED;
	case Fringe::back: return BACK;
	default: return SWEPT;
	}
}

// A fringe given to the person outranks the one that goes with the hair style; of_style means that
// there is none.
static Fringe fringe_of(const Look& look) {
	if (const Fringe own = person_of(look).fringe; own != Fringe::of_style) return own;
	switch (look.hair_style) {
	case HairStyle::long_hair:
	case HairStyle::braid: return Fringe::parted;
	case HairStyle::bob:
	case HairStyle::twintail: return Fringe::straight;
	case HairStyle::spiky:
	case HairStyle::curly:
	case HairStyle::messy: return Fringe::tousled;
	case HairStyle::ponytail:
	case HairStyle::mohawk:
	case HairStyle::bun: return Fringe::back;
	default: return Fringe::swept;
	}
}

// Hair is seen below its brim.
static bool sits_high(Hat hat) { return hat == Hat::straw || hat == Hat::cowboy; }

static void draw_fringe(MeshKit& kit, const Look& look, Colour hair) {
	const Body forehead{{0, 0.275f, 0.03f}, {0.195f, 0.12f, 0.172f}};
	const bool brimmed = sits_high(look.hat), capped = look.hat != Hat::none && !brimmed;
	const Fringe fringe = fringe_of(look);
	const auto side = float(leading_side(look));
	int odd = 0;
	// Under a closed hat, hair combed back would be out of sight, so swept locks take its place.
	// The lock is a copy: the tables are shared and stay as they are.
	for (Lock lock: locks_of(capped && fringe == Fringe::back ? Fringe::swept : fringe)) {
		// Position and lean must change sign together, or the locks would lean against their own
		// sweep.
		lock.around *= side;
		lock.lean *= side;
		if (brimmed) lock.height -= 0.1f;
		if (capped) {  // only its lower end comes out
			// High locks come down to one limit: 0.5 becomes 0.25, is cut to 0.12 and ends at
			// 0.08, while 0.1 ends at 0.01.
			lock.height = std::min(0.5f * lock.height, 0.12f) - 0.04f;
			lock.size *= vec3(1.05f, look.hat == Hat::cap || look.hat == Hat::witch ? 0.68f : 0.88f, 0.62f);
			lock.lean *= 0.7f;
		}
		draw_lock(kit, forehead, lock, hair.lightened(0.03f * float(odd++ % 2)));
	}
}

void draw_hair(MeshKit& kit, const Look& look) {
	const Colour hair(std::string_view(look.hair));
	// Marks where the hair begins, so that spherize below leaves alone what the kit held before.
	const int start = kit.vertex_count();
	if (look.hair_style == HairStyle::bald) {
		for (const float s: SIDES) kit.sphere({0.172f * s, 0.17f, -0.06f}, {0.045f, 0.065f, 0.09f}, hair, 24, 14);
		return;
	}
	// The crown leans back: so the forehead is seen where hair parts.
	const Body crown{{0, 0.26f, -0.05f}, {0.222f, 0.155f, 0.21f}}, back{{0, 0.154f, -0.045f}, {0.21f, 0.18f, 0.179f}};
	const Body pressed{{0, 0.24f, -0.02f}, {0.206f, 0.135f, 0.185f}};
	// These hats need a lower crown, or hair would come through them. None of them gets the locks
	// that lie on the full crown, so those never float above the pressed one.
	const bool flat = look.hat == Hat::witch || look.hat == Hat::sailor || look.hat == Hat::chef ||
					  look.hat == Hat::bucket || look.hat == Hat::beret;
	for (const Body& body: {flat ? pressed : crown, back}) kit.sphere(body.centre, body.radii, hair, 32, 18);
	for (const float s: SIDES) kit.sphere({0.176f * s, 0.235f, 0.045f}, {0.026f, 0.08f, 0.045f}, hair, 18, 12);
	// Must come before the locks, which are not to be rounded with the rest.
	kit.spherize(start, {0, 0.18f, -0.02f}, 0.6f);  // one head of hair

	const bool bare = look.hat == Hat::none;
	if (sits_high(look.hat))
		for (const float s: SIDES) draw_row(kit, hair, crown, 2, s * vec2(0.95f, 1.75f), 0.36f, {0.062f, 0.1f, 0.018f});
	// Leaves an angle of 1 on either side of the front free for the fringe. Beneath other hats
	// this row would be hidden or stick out.
	if (bare) draw_row(kit, hair, crown, 8, {1, 2 * PI - 1}, 0.72f, {0.066f, 0.13f, 0.02f});
	draw_row(kit, hair, back, 7, {1.75f, 2 * PI - 1.75f}, -0.2f, {0.058f, 0.11f, 0.016f});
	draw_fringe(kit, look, hair);
	draw_style(kit, look.hair_style, hair);
}
