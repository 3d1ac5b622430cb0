#pragma once
// What people have in their hands as they stand about. It hangs from the fist, which is at the origin, and is upright.
#include "base/names.h"
#include "engine/shapes.h"

enum class Carried : uint8_t { nothing, cup, mug, basket, flowers, lantern, plate };
template <> struct Names<Carried> {
	static constexpr std::string_view all[] = {"", "cup", "mug", "basket", "flowers", "lantern", "plate"};
};

// A lantern shines on whoever carries it and on the ground: `ground` is how high that lies, seen from the fist.
Shape& hang_into(Object& hand, Carried);

// Where its rim is, from the fist, before it is tipped: what meets the lips.
constexpr vec3 RIM_OF_CUP{-0.082f, 0.06f, 0};
