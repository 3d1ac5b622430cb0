#include "engine/drawing/mesh_kit.h"
#include "models/sheets.h"
#include "world/people/hair.h"
#include "world/people/stuff.h"

#include <cmath>

// How far skull or jaw reach from the head's axis, at a height and to a side.
static float head_at(float around, float y) {
	const vec2 way(std::sin(around), std::cos(around));
	const auto body = [&](vec3 middle, vec3 radii) {
		const vec2 part = way / vec2(radii.x, radii.z);
		const float high = (y - middle.y) / radii.y, a = glm::dot(part, part), off = middle.z / radii.z,
					b = -part.y * off, c = off * off + high * high - 1, root = b * b - a * c;
		return root > 0 ? (std::sqrt(root) - b) / a : 0;
	};
	return std::max(body({0, 0.15f, 0}, {0.248f, 0.252f, 0.229f}), body({0, 0.062f, 0.06f}, {0.21f, 0.14f, 0.183f}));
}

// It grows from the ears over cheeks and chin, leaves the mouth free, and falls on the chest in locks.
static void draw_full(MeshKit& kit, Colour hair) {
	constexpr float OPEN = 1.6f;  // to either side: up to the ears
	const auto at = [&](float u, float v) {
		const float around = OPEN * (2 * u - 1), side = std::abs(around), lock = std::cos(11 * around + 2.4f * v);
		const float top =
			-0.016f + 0.125f * glm::smoothstep(0.16f, 0.8f, side) + 0.085f * glm::smoothstep(0.8f, OPEN, side);
		const float bottom = -0.2f + 0.2f * std::pow(side / OPEN, 1.5f) + 0.014f * lock;
		const float y = glm::mix(top, bottom, v), below = std::max(0.f, -0.01f - y) / 0.17f;
		const float thick = 0.052f * glm::smoothstep(0.f, 0.35f, v) * (1 + 0.16f * lock) * (1 - 0.5f * side / OPEN);
		const float tuck = 1 - 0.08f * below * below - 0.4f * glm::smoothstep(0.82f, 1.f, v);
		const float out = (head_at(around, std::max(y, -0.01f)) - 0.006f) * tuck + thick;
		return SheetPoint{{out * std::sin(around), y, out * std::cos(around)}, hair.lightened(0.05f * lock + 0.05f)};
	};
	sheet(kit, {kit.steps(44, 0.2f), kit.steps(14, 0.1f)}, at, 0.3f);
}

void draw_beard(MeshKit& kit, const Look& look) {
	const Colour hair(std::string_view(look.hair));
	if (look.beard != Beard::full && look.beard != Beard::mustache) return;
	if (look.beard == Beard::full) draw_full(kit, hair);
	for (const float s: SIDES) {  // both wings of the moustache
		kit.sphere({0.03f * s, 0.092f, 0.25f}, {0.042f, 0.019f, 0.024f}, hair, 14, 8, rolled(-0.2f * s));
		kit.sphere({0.07f * s, 0.083f, 0.236f}, {0.034f, 0.013f, 0.018f}, hair, 12, 6, rolled(0.25f * s));
	}
	make_of(kit, 0, Stuff::hair);
}
