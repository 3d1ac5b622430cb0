#pragma once
// The six kinds of fruit tree, and what hangs on them.
#include "models/prop_kit.h"

namespace PropModels {
struct FruitTree {
	std::string_view id;
	Colour leaf, bark, fruit, blossom;
	vec3 crown;          // half axes of the grown crown
	float fruit_height;  // of the highest fruit
};
inline constexpr FruitTree CHERRY = {"cherry", "5a8a40", "78503f", "b8243a", "f6c3d2", {1.12f, 0.84f, 1}, 2.98f};
inline constexpr FruitTree APRICOT = {"apricot", "668f45", "7b5a44", "f2a445", "fbe3df", {1.02f, 0.86f, 0.96f}, 2.73f};
inline constexpr FruitTree ORANGE = {"orange", "447a3c", "6f5a45", "f28a22", "fdf7ea", {0.98f, 0.96f, 0.96f}, 2.97f};
inline constexpr FruitTree PEACH = {"peach", "6e9548", "76523f", "f6a27c", "f4a3bd", {1.06f, 0.8f, 0.96f}, 3.08f};
inline constexpr FruitTree POMEGRANATE = {
	"pomegranate", "527f3e", "6e5040", "c93a37", "ea5a3f", {1, 0.9f, 0.92f}, 3.08f};
inline constexpr FruitTree APPLE = {"apple", "5b8a42", "735843", "d93b2f", "f8e0e7", {1.1f, 0.9f, 1}, 2.99f};

void fruit(MeshKit& kit, const FruitTree& kind);  // one, around the origin, with stalk and leaf
}
