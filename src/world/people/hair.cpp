#include "world/people/hair.h"

#include "engine/mesh_kit.h"

#include <cmath>

constexpr float SIDES[] = {-1, 1};  // the person's right is +x

// What tells a style from plain short hair.
static void draw_style(MeshKit& kit, HairStyle style, Colour hair) {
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
			const float a = -1.2f + 0.4f * float(i);
			kit.cone({0.12f * std::sin(a), 0.36f, 0.05f * std::cos(a) - 0.02f}, 0.06f, 0.17f, hair, 5,
				rolled(-0.6f * a) * pitched(-0.4f));
		}
		break;
	case HairStyle::curly:
		for (int i = 0; i < 11; ++i) {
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

// They lie on a round body of hair, their tips down: so it is seen that this is hair and no cap.
struct Strands {
	int count;
	float from, to, height;  // angles: around the body, 0 is the front, and up from its middle
	vec3 size;               // half the width, half the length, thickness
};
}

static void draw_strand(MeshKit& kit, const Body& body, const Strands& all, float around, Colour colour) {
	struct Point {
		vec3 at, normal;
	};
	const float lean = std::sin(around) > 0.1f ? 0.3f : -0.3f, out = (body.radii.x + body.radii.y + body.radii.z) / 3;
	const auto point = [&](float across, float along) {  // both from -1 to 1, which is the tip
		const float wide = std::sqrt(1 - 0.96f * along * along) * (1 - 0.25f * along);
		const float x = across * wide * all.size.x + lean * along * all.size.y;
		const float a = around + x / (out * std::cos(all.height)), h = all.height - along * all.size.y / out;
		const vec3 way(std::sin(a) * std::cos(h), std::sin(h), std::cos(a) * std::cos(h));
		const vec3 up = glm::normalize(way / body.radii), side = glm::normalize(glm::cross(UP, up));
		const float thick = all.size.z * (wide * (1 - across * across) - 0.3f);
		return Point{body.centre + way * body.radii + up * thick,
			glm::normalize(up + side * (0.9f * across) - glm::cross(up, side) * (0.6f * along))};
	};
	const int columns = std::max(2, kit.steps(24, all.size.x) / 3), rows = std::max(3, kit.steps(24, all.size.y) / 2);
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

static void draw_strands(MeshKit& kit, Colour hair, const Body& body, const Strands& all) {
	for (int i = 0; i < all.count; ++i)
		draw_strand(kit, body, all, glm::mix(all.from, all.to, (float(i) + 0.5f) / float(all.count)),
			i % 2 ? hair : hair.lightened(0.03f));
}

void draw_hair(MeshKit& kit, const Look& look) {
	const Colour hair(std::string_view(look.hair));
	const int start = kit.vertex_count();
	if (look.hair_style == HairStyle::bald) {
		for (const float s: SIDES) kit.sphere({0.172f * s, 0.17f, -0.06f}, {0.045f, 0.065f, 0.09f}, hair, 24, 14);
		return;
	}
	const Body crown{{0, 0.26f, -0.035f}, {0.222f, 0.155f, 0.214f}}, back{{0, 0.154f, -0.045f}, {0.21f, 0.18f, 0.179f}};
	const Body pressed{{0, 0.24f, -0.005f}, {0.206f, 0.135f, 0.19f}},
		forehead{{0, 0.275f, 0.03f}, {0.195f, 0.12f, 0.172f}};
	const bool flat = look.hat == Hat::witch || look.hat == Hat::sailor || look.hat == Hat::chef ||
					  look.hat == Hat::bucket || look.hat == Hat::beret;
	for (const Body& body: {flat ? pressed : crown, back}) kit.sphere(body.centre, body.radii, hair, 32, 18);
	kit.sphere({0, 0.278f, 0.1f}, {0.17f, 0.05f, 0.095f}, hair, 24, 12);
	for (const float s: SIDES) kit.sphere({0.172f * s, 0.245f, 0.06f}, {0.031f, 0.072f, 0.05f}, hair, 18, 12);
	kit.spherize(start, {0, 0.18f, -0.02f}, 0.6f);  // one head of hair

	const bool bare = look.hat == Hat::none;
	if (look.hat == Hat::straw)  // it sits high: hair is seen below its brim
		draw_strands(kit, hair, crown, {8, -1.75f, 1.75f, 0.36f, {0.062f, 0.1f, 0.018f}});
	if (bare) draw_strands(kit, hair, crown, {11, 0, 2 * PI, 0.72f, {0.066f, 0.13f, 0.02f}});
	draw_strands(kit, hair, back, {7, 1.75f, 2 * PI - 1.75f, -0.2f, {0.058f, 0.11f, 0.016f}});
	draw_strands(kit, hair, forehead, {6, -1.1f, 1.1f, bare ? 0.25f : 0.12f, {0.05f, bare ? 0.085f : 0.07f, 0.022f}});
	draw_style(kit, look.hair_style, hair);
}
