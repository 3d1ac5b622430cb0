#pragma once
// What chance hands out: opened geodes, dug-up spots, treasure chests, recycled trash. And what grows wild.
#include "base/rng.h"
#include "data/table.h"
#include "data/words.h"

#include <optional>
#include <vector>

struct Loot {
	std::string_view id;
	int weight = 1;
	Range n = {1, 1};
};

struct LootTable {
	std::string_view id;
	List<Loot> loot;
};

extern const Table<LootTable> GEODES;
extern const List<Loot> FISHING_TREASURE;

// One answer is one kind of item. An empty table gives none, and so does an id that has no table.
namespace loot {
template <class Loots> std::optional<Amount> roll(const Loots& table, Rng& rng) {
	const Loot* drawn = rng.pick_weighted(table);
	if (!drawn) return std::nullopt;
	return Amount{drawn->id, int(rng.whole(drawn->n.min, drawn->n.max))};
}
std::optional<Amount> open_geode(std::string_view geode, Rng& rng);
std::optional<Amount> recycle(std::string_view trash, Rng& rng);
std::vector<Loot> artifact_table(std::string_view map_id, Season season);

List<std::string_view> forage(std::string_view map_id, Season season);  // items, each as likely as the others
}
