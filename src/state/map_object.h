#pragma once
// Everything that can stand or lie on a tile of a map. `hp` is written at the first blow; before, the kind decides.
// A thing of `size` 2 or 3 stands at its top-left tile; the other tiles of its square hold a Part.
#include "data/model_params.h"
#include "data/words.h"
#include "state/stack.h"

enum class DebrisKind { stone, twig, weeds, boulder, stump, log };
template <> struct Names<DebrisKind> {
	static constexpr std::string_view all[] = {"stone", "twig", "weeds", "boulder", "stump", "log"};
};

struct Debris {
	static constexpr std::string_view kind = "debris";
	DebrisKind k = DebrisKind::stone;
	int64_t size = 1;
	std::optional<int64_t> hp;
	Extra extra = {};
	void fields(auto& io) { io("k", k), io("size", size, 1), io("hp", hp), io.rest(extra); }
};

struct Tap {
	std::string id = "oak_resin";  // what it gives
	int64_t days = 7, full = 7;    // nights left, of a full cycle
	bool ready = false;
	std::string item = "tapper";  // what was put up, and comes back when the tree falls
	Extra extra = {};
	void fields(auto& io) {
		io("id", id), io("days", days), io("full", full), io("ready", ready), io("item", item), io.rest(extra);
	}
};

struct Tree {
	static constexpr std::string_view kind = "tree";
	static constexpr int64_t STUMP = -1, SEED = 0, GROWN = 4;
	std::string k = "oak";
	int64_t stage = GROWN;
	std::optional<int64_t> hp;
	std::optional<Tap> tap;
	bool shaken = false;  // gave its seed today
	Extra extra = {};
	void fields(auto& io) {
		bool stump = stage < 0;
		io("k", k), io("s", stage), io("hp", hp), io("stump", stump, false), io("tap", tap),
			io("shaken", shaken, false);
		if (stump) stage = STUMP;
		io.rest(extra);
	}
};

struct FruitTree {
	static constexpr std::string_view kind = "ftree";
	std::string k = "cherry";
	int64_t age = 0;    // days since planting
	int64_t fruit = 0;  // hanging on it, 0 to 3
	std::optional<int64_t> hp;
	Extra extra = {};
	void fields(auto& io) { io("k", k), io("age", age), io("fruit", fruit), io("hp", hp), io.rest(extra); }
};

// What somebody put there: machines, chests, gates, fences, sprinklers, lamps, furniture.
struct Placed {
	static constexpr std::string_view kind = "obj";
	std::string id;
	Slot in, out;                // a machine's load, and what it gives
	int64_t min = 0;             // game minutes until it is done
	bool ready = false;          // `out` can be taken
	std::optional<Slots> items;  // a chest's
	bool open = false;           // a gate's
	bool bait = false;           // a crab pot's
	int64_t treasure = 0;        // floor number of a treasure chest in the mines
	std::string vault;           // zone of a vault chest in the mines
	Extra extra = {};
	void fields(auto& io) {
		io("id", id), io("in", in), io("out", out), io("min", min, 0), io("ready", ready, false), io("items", items);
		io("open", open, false), io("bait", bait, false), io("treasure", treasure, 0), io("vault", vault, "");
		io.rest(extra);
	}
};

struct Forage {
	static constexpr std::string_view kind = "forage";
	std::string id;
	std::optional<int64_t> q;  // quality, where it is known before: eggs and wool in the coop
	Extra extra = {};
	void fields(auto& io) { io("id", id), io("q", q), io.rest(extra); }
};

struct DigSpot {  // something lies buried
	static constexpr std::string_view kind = "spot";
	Extra extra = {};
	void fields(auto& io) { io.rest(extra); }
};

struct Dropped {  // left lying when the player left the map
	static constexpr std::string_view kind = "drop";
	Stack s;
	Extra extra = {};
	void fields(auto& io) { io("s", s), io.rest(extra); }
};

struct Grass {
	static constexpr std::string_view kind = "grass";
	int64_t n = 1;  // tufts, 1 to 4
	Extra extra = {};
	void fields(auto& io) { io("n", n), io.rest(extra); }
};

struct GiantCrop {
	static constexpr std::string_view kind = "giant";
	std::string crop;
	int64_t size = 3, hp = 3;
	Extra extra = {};
	void fields(auto& io) { io("crop", crop), io("size", size), io("hp", hp), io.rest(extra); }
};

struct Part {
	static constexpr std::string_view kind = "part";
	Tile of;  // where the whole thing stands
	Extra extra = {};
	void fields(auto& io) { io("of", of), io.rest(extra); }
};

struct RockDrop {
	std::string id;
	int64_t n = 1, q = 0;
	void row(auto& io) { io(id), io(n), io(q); }
};

struct Rock {
	static constexpr std::string_view kind = "rock";
	std::string k = "mine_rock_0";  // its model
	int64_t hp = 1;
	std::vector<RockDrop> drops;
	OrderedMap<Skill, int64_t> xp;
	ModelParams params;
	bool ember = false;  // blows up when it breaks
	Extra extra = {};
	void fields(auto& io) {
		io("k", k), io("hp", hp), io("drops", drops), io("xp", xp), io("params", params, ModelParams());
		io("ember", ember, false), io.rest(extra);
	}
};

struct Ladder {  // down to the next floor of the mines
	static constexpr std::string_view kind = "ladder";
	Extra extra = {};
	void fields(auto& io) { io.rest(extra); }
};

using MapObject = std::variant<Debris, Tree, FruitTree, Placed, Forage, DigSpot, Dropped, Grass, GiantCrop, Part, Rock,
	Ladder, UnknownKind>;
using MapObjects = OrderedMap<Tile, MapObject>;
extern template class OrderedMap<Tile, MapObject>;  // compiled once, in game_state.cpp
