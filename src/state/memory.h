#pragma once
// What the game remembers for good: recipes, collections, flags and counts. Also where the player stood.
#include "base/record.h"
#include "data/words.h"

struct Recipes {  // known ones
	bool knows(std::string_view id) const;
	bool learn(std::string_view id);  // false: it was known

	std::vector<std::string> crafting, cooking;
	Extra extra = {};
	void fields(auto& io) { io("crafting", crafting), io("cooking", cooking), io.rest(extra); }
};

struct FishRecord {
	int64_t n = 0, max = 0;  // caught, the longest
	Extra extra = {};
	void fields(auto& io) { io("n", n), io("max", max), io.rest(extra); }
};

struct Collections {  // item id to count
	OrderedMap<std::string, int64_t> shipped;
	OrderedMap<std::string, FishRecord> fish;
	OrderedMap<std::string, int64_t> found, cooked, crafted;
	Extra extra = {};
	void fields(auto& io) {
		io("shipped", shipped), io("fish", fish), io("found", found), io("cooked", cooked), io("crafted", crafted);
		io.rest(extra);
	}
};

struct Flags {
	std::vector<std::string> bought_once;  // shop rows that are sold only once
	OrderedMap<std::string, bool> named;
	void fields(auto& io) { io("bought_once", bought_once, std::vector<std::string>()), io.rest(named); }
};

struct Stats {
	OrderedMap<std::string, int64_t> monsters;  // slain, by monster id
	OrderedMap<std::string, int64_t> counts;
	void fields(auto& io) { io("monsters", monsters), io.rest(counts); }
};

struct LevelUp {
	Skill skill = Skill::farming;
	int64_t level = 1;
	void row(auto& io) { io(skill), io(level); }
};

struct Location {
	std::string map = "farmhouse";
	std::optional<Tile> tile;  // nothing: where that map is entered
	Extra extra = {};
	void fields(auto& io) {
		int x = tile ? tile->col : -1, y = tile ? tile->row : -1, facing = 2;
		io("map", map), io("x", x), io("y", y), io("facing", facing), io.rest(extra);
		tile = x < 0 || y < 0 ? std::nullopt : std::optional(Tile{x, y});
	}
};
