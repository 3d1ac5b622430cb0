/*
 * Adds stacks to slots, counts them and takes them out. Adding goes by exact kind, meaning id,
 * quality and data together, while removing goes by a key that may cover many items. Both work
 * directly on the caller's slots, but adding may stop halfway and return the rest, whereas
 * removing counts first and changes nothing if there is too little.
 */
#include "state/inventory.h"

#include "data/db.h"
#include "data/fish.h"

#include <algorithm>

namespace {
// Items that have no quality get 0, so that they do not split into separate stacks.
int64_t true_quality(std::string_view id, int64_t q) { return DB::has_quality(id) ? std::clamp<int64_t>(q, 0, 3) : 0; }

size_t usable_slots(const Slots& slots, int64_t usable) {
	return usable < 0 ? slots.size() : std::min(slots.size(), size_t(usable));
}
}

Stack Inventory::make(std::string_view id, int64_t n, int64_t q, StackData d) {
	return {std::string(id), n, true_quality(id, q), std::move(d)};
}

// Compares `q` as it is given; callers here pass it through true_quality() first.
bool Inventory::same_kind(const Stack& stack, std::string_view id, int64_t q, const StackData& d) {
	return stack.id == id && stack.q == q && stack.d == d;
}

int64_t Inventory::add(Slots& slots, std::string_view id, int64_t n, int64_t q, const StackData& d, int64_t usable) {
	const std::string own_id(id);  // it may belong to a stack in these very slots
	const int64_t limit = DB::stack_limit(own_id);
	const size_t end = usable_slots(slots, usable);
	q = true_quality(own_id, q);
	n = std::max<int64_t>(n, 0);
	// With a limit of 10, adding 15 to a stack of 8 puts 2 there, then 10 and 3 into empty slots.
	for (size_t i = 0; i < end && n > 0; ++i) {
		if (!slots[i] || slots[i]->n >= limit || !same_kind(*slots[i], own_id, q, d)) continue;
		const int64_t fits = std::min(n, limit - slots[i]->n);
		slots[i]->n += fits;
		n -= fits;
	}
	for (size_t i = 0; i < end && n > 0; ++i) {
		if (slots[i]) continue;
		slots[i] = Stack{own_id, std::min(n, limit), q, d};
		n -= slots[i]->n;
	}
	return n;
}

int64_t Inventory::add_stack(Slots& slots, const Stack& stack, int64_t usable) {
	return add(slots, stack.id, stack.n, stack.q, stack.d, usable);
}

// Follows the same rules as add(), so what fits by this count is also taken there.
int64_t Inventory::space_for(const Slots& slots, std::string_view id, int64_t q, const StackData& d, int64_t usable) {
	const int64_t limit = DB::stack_limit(id);
	q = true_quality(id, q);
	int64_t space = 0;
	for (size_t i = 0; i < usable_slots(slots, usable); ++i) {
		if (!slots[i]) space += limit;
		else if (same_kind(*slots[i], id, q, d)) space += std::max<int64_t>(limit - slots[i]->n, 0);
	}
	return space;
}

bool Inventory::matches(std::string_view id, std::string_view key) {
	if (id == key) return true;
	if (key == "any_fish") return DB::category(id) == Category::fish;
	if (key == "any_egg") return has(ITEMS[id].tags, "egg");
	if (key == "any_milk") return has(ITEMS[id].tags, "milk");
	// substr(4) is reached only when the key has those four characters; on a shorter one it would
	// throw.
	return key.substr(0, 4) == "cat:" && to_text(DB::category(id)) == key.substr(4);
}

int64_t Inventory::count(const Slots& slots, std::string_view id, int64_t min_q) {
	int64_t total = 0;
	for (const Slot& slot: slots)
		if (slot && slot->q >= min_q && slot->id == id) total += slot->n;
	return total;
}

int64_t Inventory::count_matching(const Slots& slots, std::string_view key, int64_t min_q) {
	int64_t total = 0;
	for (const Slot& slot: slots)
		if (slot && slot->q >= min_q && matches(slot->id, key)) total += slot->n;
	return total;
}

bool Inventory::remove(Slots& slots, std::string_view key, int64_t n, int64_t min_q) {
	const std::string own_key(key);  // it may belong to a stack that is used up
	if (count_matching(slots, own_key, min_q) < n) return false;
	for (const bool legendary: {false, true}) {  // caught once in a life: they go last
		// Taking 3 from 2 of quality 0 and 2 of quality 1 leaves 1 of quality 1.
		for (int64_t q = min_q; q <= 3; ++q) {
			for (Slot& slot: slots) {
				if (n <= 0) return true;
				if (!slot || slot->q != q || !matches(slot->id, own_key)) continue;
				if (FISH[slot->id].legendary != legendary) continue;
				const int64_t taken = std::min(n, slot->n);
				slot->n -= taken;
				n -= taken;
				if (slot->n <= 0) slot.reset();
			}
		}
	}
	return true;
}
