#pragma once
// Some pieces of one item, as they lie in a slot, a chest or on the ground. Rules for them: state/inventory.h.
#include "data/stack_data.h"

struct Stack {
	std::string id;
	int64_t n = 1;
	int64_t q = 0;  // quality: 0 plain, 1 silver, 2 gold, 3 iridium
	StackData d = {};
	bool own = false;  // on its way back to the farmer, or made by him: he has not found it
	Extra extra = {};

	friend bool operator==(const Stack&, const Stack&) = default;
	void fields(auto& io) { io("id", id), io("n", n), io("q", q), io("d", d), io("own", own, false), io.rest(extra); }
};

using Slot = std::optional<Stack>;
using Slots = std::vector<Slot>;
