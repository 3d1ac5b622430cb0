#pragma once
// What people have in their hands as they stand about. It hangs from the fist, which is at the origin, and is upright.
#include "base/names.h"
#include "engine/drawing/shapes.h"

class CharacterRig;

enum class Carried : uint8_t { nothing, cup, mug, basket, flowers, lantern, plate };
template <> struct Names<Carried> {
	static constexpr std::string_view all[] = {"", "cup", "mug", "basket", "flowers", "lantern", "plate"};
};

Shape& hang_into(Object& hand, Carried);

// The hand closes around it, or lies below a plate. After hold_upright.
void hold_carried(CharacterRig&, bool right, Carried);
