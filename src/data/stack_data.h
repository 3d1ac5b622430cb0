#pragma once
// What one stack knows beside its id, count and quality. Two stacks merge only when all of it is equal;
// "no level" and "level 0" are different.
#include "base/record.h"

struct StackData {
	std::optional<int64_t> lv;          // a tool's level, 0 to 4
	std::optional<int64_t> water;       // left in the watering can
	std::optional<int64_t> bait;        // pieces on the fishing rod
	std::optional<std::string> tackle;  // item id of what hangs on the rod
	std::optional<std::string> src;     // item id that a derived good was made from: wine from this grape
	Extra extra = {};

	friend bool operator==(const StackData&, const StackData&) = default;
	void fields(auto& io) {
		io("lv", lv), io("water", water), io("bait", bait), io("tackle", tackle), io("src", src), io.rest(extra);
	}
};
