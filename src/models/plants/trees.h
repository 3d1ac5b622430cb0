#pragma once
// Trees at each stage of growth: 0 seed, 1 sprout, 2 sapling, 3 young, 4 grown.
#include "models/prop_kit.h"

namespace PropModels {
extern const Family WILD_TREES, FRUIT_TREES, STUMPS, THICKET;

struct WildTree {
	std::string_view id;
	Colour bark, heartwood;
	Greens leaves;
	std::array<float, 5> height;  // at each stage
};
constexpr Greens leaves_of(float whose, Greens greens) {
	for (Colour& green: greens) green.a = whose;
	return greens;
}
// Oaks have dark bark, maples pale: in winter one tells them by it.
inline constexpr WildTree OAK = {
	"oak", "54402e", "d9b27a", leaves_of(OF_OAK, {{"5c7e49", "6a8d53", "7b9a5e"}}), {0.19f, 0.31f, 0.81f, 1.62f, 4.2f}};
inline constexpr WildTree MAPLE = {"maple", "8f8172", "ddc49a", leaves_of(OF_MAPLE, {{"698343", "7a944f", "8aa15f"}}),
	{0.12f, 0.29f, 0.72f, 1.64f, 4.32f}};
inline constexpr WildTree PINE = {
	"pine", "6b4c39", "d0a066", {{"567650", "658552", "77925c"}}, {0.15f, 0.33f, 0.82f, 1.71f, 4.82f}};

// A conifer's crown, from the lowest layer of its boughs to the top. It hangs from `top` down by `height`.
struct Boughs {
	float top, radius, height;
	int count = 6;
	bool arched = false;  // as seen from close by
};
void needles(MeshKit& kit, std::span<const Boughs> layers, vec3 foot, vec3 lean, Colour colour, Rng& rng);

// The foot of a trunk: a ring of roots that swell out of it and dive into the ground.
struct Roots {
	float low, high, height;  // radii of the trunk between them, and how far up they begin
	float reach;              // beyond the trunk
	int count = 5;
	float turn = 0.35f;  // where the first is
};
void rooted(MeshKit& kit, const Roots& roots, Colour bark);

// Broad-leaved trees and bushes stand bare in winter: their recipes are told so by params.kind (ModelCache::bare).
inline bool is_bare(const ModelParams& params) { return params.kind == "bare"; }
struct BareCrown {
	vec3 low, high;  // between them boughs leave the trunk
	int boughs;
	float reach, thick;  // of the lowest, with all its twigs
	Colour bark;
	Colour twigs = "43352e";
	float rise = 0.45f, turn = 0;  // how steep the lowest is; the highest goes on upward
	int forks = 2;
	Surface kind = KIND_PLAIN;  // so that it makes way with the snow on it (reveal() in kit.glsl)
};
std::vector<vec3> bare_crown(MeshKit& kit, const BareCrown& plan, Rng& rng);  // the tips of its boughs

std::vector<LeafBall> grown_tree(MeshKit& kit, const WildTree& kind, bool bare, Rng& rng);  // what its branches carry
}
