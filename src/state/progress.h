#pragma once
// What is under way in the saved game: orders, quests, meals, the mines.
#include "data/words.h"
#include "state/stack.h"

struct ToolUpgrade {  // the tool that lies at the smith
	std::string tool;
	int64_t lv = 1;    // the level it will have
	int64_t days = 0;  // nights left
	bool ready = false;
	Extra extra = {};
	void fields(auto& io) { io("tool", tool), io("lv", lv), io("days", days), io("ready", ready), io.rest(extra); }
};

struct Construction {  // the farm building that the carpenter works on
	std::string building;
	int64_t x = 0, y = 0;            // top-left tile on the farm
	int64_t days = 0;                // nights left
	std::optional<int64_t> upgrade;  // number of the building that becomes this one
	Extra extra = {};
	void fields(auto& io) {
		io("building", building), io("x", x), io("y", y), io("days", days), io("upgrade", upgrade), io.rest(extra);
	}
};

struct House {
	int64_t level = 0;         // 0 to 3
	int64_t upgrade_days = 0;  // nights left, 0: nobody works on it
	std::string wallpaper, flooring;
	Value::List furniture;
	Extra extra = {};
	void fields(auto& io) {
		io("level", level), io("upgrade_days", upgrade_days), io("wallpaper", wallpaper), io("flooring", flooring);
		io("furniture", furniture), io.rest(extra);
	}
};

struct Quest {
	std::string id;
	int64_t n = 0;  // how much is done
	Extra extra = {};
	void fields(auto& io) { io("id", id), io("n", n), io.rest(extra); }
};

enum class RequestType { deliver, fish, gather, slay };
template <> struct Names<RequestType> {
	static constexpr std::string_view all[] = {"deliver", "fish", "gather", "slay"};
};

struct Request {  // on the board in the town square
	RequestType type = RequestType::deliver;
	std::string npc;           // who asks
	std::string item;          // item id, or the family of monsters to slay
	int64_t count = 1, n = 0;  // wanted, done
	int64_t reward = 0;
	int64_t days = 0;         // left, counted from when it is accepted
	std::string title, desc;  // finished text, in the language of that morning
	bool accepted = false;
	Extra extra = {};
	void fields(auto& io) {
		io("type", type), io("npc", npc), io("item", item), io("count", count), io("n", n), io("reward", reward);
		io("days", days), io("title", title), io("desc", desc), io("accepted", accepted, false), io.rest(extra);
	}
};

enum class MealKind { food, drink };
template <> struct Names<MealKind> { static constexpr std::string_view all[] = {"food", "drink"}; };

struct ActiveBuff {   // what a meal or a drink still gives
	std::string src;  // item id
	MealKind kind = MealKind::food;
	OrderedMap<std::string, int64_t> stats;
	int64_t minutes = 0;  // game minutes left
	std::string text;     // its shown name
	Extra extra = {};
	void fields(auto& io) {
		io("src", src), io("kind", kind), io("stats", stats), io("minutes", minutes), io("text", text), io.rest(extra);
	}
};

struct ItemCount {
	std::string id;
	int64_t n = 0;
	void row(auto& io) { io(id), io(n); }
};

struct MineProgress {
	int64_t deepest = 0;           // floor
	int64_t elevator = 0;          // its deepest stop
	int64_t streak = 0;            // floors in a row on this run
	std::vector<ItemCount> pouch;  // picked up on this run
	std::optional<int64_t> faint;  // the money that it took, until the night tells of it; not saved
	Extra extra = {};
	void fields(auto& io) {
		io("deepest", deepest), io("elevator", elevator), io("pouch", pouch), io("streak", streak, 0), io.rest(extra);
	}
};
