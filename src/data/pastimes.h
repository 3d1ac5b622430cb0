#pragma once
// What villagers do at the places where they stay, and from which side.
//
//   if (const Pastime* does = pastimes::at("smithy_anvil", "cheolmin")) facing = does->facing;
#include "base/tile.h"

#include <cstdint>
#include <string_view>

enum class Handwork : uint8_t { drum, hammer, plane, paint, play, type, stir };

struct Pastime {
	std::string_view anchor;
	Handwork does;
	Tile facing, step = {0, 0};  // step: from the anchor to where they stand for it
	std::string_view who = {};   // nobody else does it there
	float aside = 0;             // tiles from that tile's middle: before the middle of something wide
};

namespace pastimes {
const Pastime* at(std::string_view anchor, std::string_view villager);  // null: nothing in particular
}
