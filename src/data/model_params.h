#pragma once
// What a recipe for a building, a prop or a creature may be told beside its id. Each reads the few that it knows.
// Colours are six hexadecimal digits.
#include "base/record.h"

struct ModelParams {
	int64_t seed = 0;              // another variant of the same thing
	std::optional<int> w, d, len;  // size in tiles, where it can be chosen: params.w.value_or(2)
	double h = 1.0;                // height factor
	int v = 0;                     // which picture on a painting, which tombstone; 1: the signpost points left
	std::string axis = "x";        // the way a bridge runs: "x" or "z"
	std::string c, color, wall, roof;
	std::string berries;             // their colour; empty: a bare bush
	std::vector<std::string> goods;  // colours of what lies on a shelf
	std::string room;                // whose plaque this is in the hall
	std::string text;                // words on a sign, a text key
	bool lid = false, full = false, blossom = false, round = false;

	// Creatures only; their colours in `c` and `color` may be words.
	std::string
		kind;  // "ice" for a bat, "knight" for a skeleton; the fair's table, a stall and the maypole may be "bare"
	double scale = 1.0;
	bool baby = false, wool = true;

	friend bool operator==(const ModelParams&, const ModelParams&) = default;
	void fields(auto& io) {
		io("seed", seed, 0), io("w", w), io("d", d), io("len", len), io("h", h, 1.0), io("v", v, 0);
		io("axis", axis, "x"), io("c", c, ""), io("color", color, ""), io("wall", wall, ""), io("roof", roof, "");
		io("berries", berries, ""), io("goods", goods, std::vector<std::string>()), io("room", room, "");
		io("text", text, ""), io("lid", lid, false), io("full", full, false), io("blossom", blossom, false);
		io("round", round, false), io("kind", kind, ""), io("scale", scale, 1.0), io("baby", baby, false);
		io("wool", wool, true);
	}
	// Equal for equal params, for keys of caches; empty when nothing was set.
	std::string key() const {
		const std::string all = write_record(*this);
		return all == "{}" ? "" : all;
	}
};
