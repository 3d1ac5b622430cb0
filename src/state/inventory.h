#pragma once
// Putting stacks into slots and taking them out. `usable` slots, counted from the first, may receive; -1: all.
#include "state/stack.h"

#include <string_view>

namespace Inventory {
Stack make(std::string_view id, int64_t n = 1, int64_t q = 0, StackData d = {});
bool same_kind(const Stack& stack, std::string_view id, int64_t q, const StackData& d);

// How many did not fit. Stacks of the same kind are filled first, then empty slots.
int64_t add(
	Slots& slots, std::string_view id, int64_t n = 1, int64_t q = 0, const StackData& d = {}, int64_t usable = -1);
int64_t add_stack(Slots& slots, const Stack& stack, int64_t usable = -1);
int64_t space_for(const Slots& slots, std::string_view id, int64_t q = 0, const StackData& d = {}, int64_t usable = -1);

// A recipe may ask for an item id or for any of a kind: "any_fish", "any_egg", "any_milk", "cat:fruit".
bool matches(std::string_view id, std::string_view key);
int64_t count(const Slots& slots, std::string_view id, int64_t min_q = 0);
int64_t count_matching(const Slots& slots, std::string_view key, int64_t min_q = 0);
// All or nothing, the lowest quality first.
bool remove(Slots& slots, std::string_view key, int64_t n = 1, int64_t min_q = 0);
}
