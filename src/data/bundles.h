#pragma once
// What the community hall's spirits ask for: six rooms of bundles, each a list of goods or a sum of money.
// Words: "bundles.<id>.name" and ".desc"; "bundles.rooms.<id>.name", ".desc" and ".reward_text".
#include "data/table.h"

#include <vector>

struct HallRoom {
	std::string_view id;
	std::string_view unlock;  // flag that is set when all its bundles are complete
};

struct BundleSlot {
	std::string_view id;
	int n = 1;
	int quality = 0;  // at least
};

struct Bundle {
	std::string_view id, room;
	std::string_view colour;  // six hexadecimal digits
	int money = 0;            // what is paid where there are no slots
	int need = 0;             // slots to fill
	List<BundleSlot> slots;
	Amount reward;
};

extern const Table<HallRoom> ROOMS;
extern const Table<Bundle> BUNDLES;

// `filled`: which slots are, as the saved game keeps it. Missing ones are not.
namespace bundles {
std::vector<const Bundle*> bundles_in_room(std::string_view room);
size_t flags(std::string_view bundle);  // how many `filled` has: one a slot; one for money, set when it is paid
int slot_for(std::string_view bundle, std::string_view item, int64_t quality, int64_t count,
	const std::vector<bool>& filled);  // that this stack fills; -1: none
bool is_complete(std::string_view bundle, const std::vector<bool>& filled);
}
