#include "world/people/faces.h"

#include "engine/mesh_kit.h"
#include "world/people/figure.h"

#include <cmath>

constexpr float SIDES[] = {-1, 1};  // the person's right is +x

static Colour paint(const std::string& hex) { return Colour(std::string_view(hex)); }

// They lie on the face, each turned outward with it.
void Faces::draw_eyes(MeshKit& kit, const Look& look) {
	const Colour iris = paint(look.eyes);
	for (const float s: SIDES) {
		kit.push(placed({0.092f * s, 0, -0.012f}, 0.3f * s));
		const float in = -0.003f * s;  // both look ahead
		kit.sphere({0, -0.003f, -0.004f}, {0.042f, 0.055f, 0.014f}, "fff9ed", 16, 8);
		kit.sphere({in, -0.005f, 0.007f}, {0.031f, 0.043f, 0.008f}, iris, 16, 8);
		kit.sphere({in, -0.012f, 0.014f}, {0.02f, 0.031f, 0.005f}, iris.darkened(0.35f), 12, 6);
		kit.sphere({in - 0.01f, 0.012f, 0.0175f}, {0.011f, 0.013f, 0.004f}, "fffdf5", 8, 4);
		kit.sphere({in + 0.009f, -0.03f, 0.0165f}, vec3(0.004f), "dcd9c7", 6, 3);
		kit.pop();
	}
}

// As wide arcs, to be read from above.
void Faces::draw_smiling_eyes(MeshKit& kit, const Look&) {
	for (const float s: SIDES) {
		kit.push(placed({0.092f * s, 0, -0.009f}, 0.3f * s));
		constexpr vec3 ARC[] = {
			{-0.046f, -0.022f, 0}, {-0.026f, 0.009f, 0}, {0, 0.02f, 0}, {0.026f, 0.009f, 0}, {0.046f, -0.022f, 0}};
		for (size_t i = 1; i < std::size(ARC); ++i) kit.rod(ARC[i - 1], ARC[i], 0.0105f, 0.0105f, "4a2f28", 5);
		kit.pop();
	}
}

void Faces::draw_glasses(MeshKit& kit, const Look& look) {
	if (!look.glasses) return;
	const Colour frame = "554237";
	kit.push_at({0, 0.17f, 0.223f});
	kit.kind = KIND_METAL;
	const bool portrait = !kit.skips(1e-5f);  // from above, the sides would be scratches on the cheeks
	for (const float s: SIDES) {
		kit.torus({0.092f * s, 0, 0.022f}, 0.061f, 0.007f, frame, 20, 5, yawed(0.16f * s) * pitched(PI / 2));
		if (portrait) kit.rod({0.151f * s, 0.012f, 0.012f}, {0.262f * s, 0.004f, -0.2f}, 0.006f, 0.005f, frame, 6);
	}
	kit.rod({-0.031f, 0.013f, 0.031f}, {0.031f, 0.013f, 0.031f}, 0.006f, 0.006f, frame, 6);
	kit.pop();
}

// What is painted on the jaw lies so close to it that it has no rim, and stands off from no side.
// Places are those of the mouth.
static vec3 on_jaw(vec2 at, float off) {
	constexpr vec3 JAW{0, 0.062f, 0.06f}, RADII{0.21f, 0.14f, 0.183f};  // as in draw_face
	const vec2 p = (vec2(MOUTH_AT) + at - vec2(JAW)) / vec2(RADII);
	return {at, JAW.z + RADII.z * std::sqrt(1 - glm::dot(p, p)) - MOUTH_AT.z + off};
}

// From an upper edge to a lower one, both told for -1 to 1 from one corner to the other.
template <class Upper, class Lower>
static void paint_on_jaw(MeshKit& kit, float half, Upper upper, Lower lower, float off, Colour colour) {
	if (kit.skips(half)) return;
	const int columns = std::max(4, kit.steps(14, half)), rows = 2;
	const auto at = [&](int column, int row) {
		const float u = -std::cos(PI * float(column) / float(columns));  // closer together at the corners
		return on_jaw({half * u, glm::mix(upper(u), lower(u), float(row) / rows)}, off);
	};
	const auto normal = [](vec3 place) {
		return glm::normalize(MOUTH_AT + place - vec3(0, 0.11f, 0.01f));
	};  // as the jaw's
	for (int column = 0; column < columns; ++column)
		for (int row = 0; row < rows; ++row) {
			const vec3 a = at(column, row), b = at(column + 1, row), c = at(column + 1, row + 1),
					   d = at(column, row + 1);
			kit.tri_smooth(a, b, c, normal(a), normal(b), normal(c), colour);
			kit.tri_smooth(a, c, d, normal(a), normal(c), normal(d), colour);
		}
}
static float arc(float u) { return std::sqrt(std::max(0.f, 1 - u * u)); }

constexpr Colour INSIDE = "77463e", TONGUE = "d98c80", TEETH = "f3ddcf";

void Faces::draw_mouth(MeshKit& kit, const Look&) {
	const auto point = [](int i) {
		const float across = float(i) / 3 - 1;
		return vec3(0.03f * across, 0.011f * across * across - 0.0055f, 0.0015f - 0.003f * across * across);
	};
	for (int i = 0; i < 6; ++i) kit.rod(point(i), point(i + 1), 0.006f, 0.006f, "9e6757", 6);
}

// Larger than life: it is seen from above and from far away. Its corners are the highest, or it would shout.
void Faces::draw_open_mouth(MeshKit& kit, const Look&) {
	constexpr float HALF = 0.06f;
	const auto lip = [](float u) { return -0.004f + 0.021f * u * u; };
	const auto chin = [&](float u) { return lip(u) - 0.043f * std::pow(arc(u), 1.3f); };
	paint_on_jaw(kit, HALF, lip, chin, 0.0015f, INSIDE);
	paint_on_jaw(
		kit, 0.55f * HALF, [&](float u) { return lip(0.55f * u); },
		[&](float u) { return lip(0.55f * u) - 0.0085f * arc(u); }, 0.003f, TEETH);
	paint_on_jaw(
		kit, 0.5f * HALF, [&](float u) { return chin(0.5f * u) + 0.003f + 0.012f * arc(u); },
		[&](float u) { return chin(0.5f * u) + 0.003f; }, 0.003f, TONGUE);
}

void Faces::draw_round_mouth(MeshKit& kit, const Look&) {
	const auto half = [](float u) { return 0.033f * arc(u); };
	paint_on_jaw(
		kit, 0.026f, half, [&](float u) { return -half(u); }, 0.0015f, INSIDE);
	paint_on_jaw(
		kit, 0.015f, [&](float u) { return -0.026f + 0.011f * arc(u); },
		[](float u) { return -0.026f - 0.003f * arc(u); }, 0.003f, TONGUE);
}

template <int side> void Faces::draw_brow(MeshKit& kit, const Look& look) {
	kit.sphere({0, 0, 0}, {0.041f, 0.012f, 0.009f}, paint(look.hair).lightened(0.1f), 12, 5,
		yawed(0.36f * side) * rolled(-0.03f * side));
}

template void Faces::draw_brow<-1>(MeshKit&, const Look&);
template void Faces::draw_brow<1>(MeshKit&, const Look&);

// Over the cheeks.
void Faces::draw_blush(MeshKit& kit, const Look&) {
	for (const float s: SIDES)
		kit.sphere({0.148f * s, 0.09f, 0.1825f}, {0.058f, 0.033f, 0.012f}, "f08a8a", 14, 6,
			yawed(0.72f * s) * pitched(-0.22f));
}
