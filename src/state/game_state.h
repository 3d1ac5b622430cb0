#pragma once
// The whole saved game. Rules and screens read and change its fields directly.
#include "state/map_state.h"
#include "state/market.h"
#include "state/memory.h"
#include "state/people.h"
#include "state/progress.h"

extern template class OrderedMap<std::string, MapState>;  // compiled once, in game_state.cpp
extern template class OrderedMap<Tile, Soil>;

struct GameState {
	static constexpr int64_t VERSION = 3;
	static constexpr size_t SLOTS = 36;

	static GameState new_game(Profile profile, int64_t seed = 0);  // seed 0: a random one
	static std::optional<GameState> from_json(std::string_view text);
	std::string to_json() const;

	const Stack* hotbar_slot() const { return const_cast<GameState*>(this)->hotbar_slot(); }
	Stack* hotbar_slot();  // null for an empty hand
	MapState& map_state(const std::string& map_id) { return maps[map_id]; }
	// Both make the friendship if there is none yet, and the order in which they were made counts: of two hearts equally
	// near, the evening names the older friendship's. Who only looks asks `npc.find`.
	Friendship& npc_state(const std::string& id) { return npc[id]; }
	int64_t hearts(const std::string& id) { return npc_state(id).pts / Friendship::HEART; }

	bool flag(const std::string& name) const { return flags.named.get(name); }
	void set_flag(const std::string& name, bool value = true) { flags.named.set(name, value); }
	int64_t stat(const std::string& key) const { return stats.counts.get(key); }
	void add_stat(const std::string& key, int64_t amount = 1) { stats.counts[key] += amount; }

	int64_t level(Skill skill) const { return levels.get(skill); }
	int64_t skill_level(Skill skill) const;  // with what a meal adds
	int64_t buff_total(const std::string& key) const;
	bool has_profession(std::string_view key) const;  // its id, or what it does: "artisan_40"
	Weekday weekday() const;
	int64_t absolute_day() const;  // 1 on the first day of the first year

	int64_t version = VERSION;
	Profile profile;
	int64_t seed = 0;                 // for draws that must come out the same again
	int64_t money = 500, earned = 0;  // in hand, of a whole life
	double energy = 270.0;            // may fall below 0
	int64_t max_energy = 270, health = 100, max_health = 100;
	Slots inventory = Slots(SLOTS);
	int64_t backpack = 12;  // usable slots: 12, 24 or 36
	int64_t hotbar = 0;     // selected slot
	int64_t year = 1;
	Season season = Season::spring;
	int64_t day = 1, time = 600;  // 1 to 28; hours * 100 + minutes, up to 2600
	Weather weather = Weather::sun, tomorrow = Weather::sun;
	double luck = 0.0;  // today's
	int64_t days_played = 1;
	OrderedMap<Skill, int64_t> skills, levels;  // experience, level
	std::vector<LevelUp> pending_levels;        // not yet shown: that is done at night
	std::vector<std::string> professions;
	Recipes recipes;
	OrderedMap<std::string, MapState> maps;
	std::vector<FarmBuilding> buildings;
	OrderedMap<std::string, Friendship> npc;
	Flags flags;
	std::vector<std::string> mailbox, mail_read;  // letter ids, oldest first
	std::vector<Quest> quests;
	std::vector<std::string> quests_done;
	std::optional<Request> board;
	OrderedMap<std::string, std::vector<bool>> bundles;  // which slots are filled
	std::vector<std::string> rooms_done;
	std::vector<std::string> museum;  // item ids, in the order of giving
	Collections collections;
	Stats stats;
	Slots shipping;                      // in the bin, sold tonight
	std::vector<Shipped> shipped_today;  // what last night sold
	std::optional<ToolUpgrade> tool_upgrade;
	std::optional<Construction> construction;
	House house;
	std::string spouse;        // villager id
	int64_t wedding_day = -1;  // absolute day, -1: none
	Pet pet;
	std::optional<Horse> horse;
	MineProgress mines;
	std::optional<Market> market;  // none until the first night
	Contest rival;
	std::vector<ActiveBuff> buffs;
	std::array<std::string, 2> rings;  // worn, empty: none
	std::vector<std::string> achievements;
	std::vector<int64_t> stardrops;  // the days on which they were eaten
	std::vector<Stack> owed;  // handed over at night, or in the mines to a full bag: given on the next map outside
	Location location;
	int64_t save_count = 0, last_saved = 0;  // last_saved: Unix time in seconds

	void fields(auto& io);  // in game_state.cpp
};
