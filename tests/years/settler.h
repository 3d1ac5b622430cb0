#pragma once
// A player who does everything: he farms, keeps animals, talks and gives, fishes, mines, cooks, builds, answers letters and
// requests, goes to every feast, restores the hall and marries. He plays the real game by its rules, without a window.
//
//   Settler one(3);                                          // the same seed and chance live the same years
//   Settler miner(3, true);                                  // goes down the mines every day, once they are open
//   while (one.game().year < 4) one.live_a_day();
//   one.book.pages, one.book.table(one.game());              // his diary, and what came of it
//
//   settler.cpp   a day, time, what he hears          village.cpp   shops, services, hall, museum, board
//   things.cpp    chests, food, what he keeps         people.cpp    talks, gifts, hints, his sweetheart
//   making.cpp    crafts, dishes, machines            feasts.cpp    the village's feasts
//   field.cpp     beds, sprinklers, trees             wild.cpp      fishing, woods
//   stock.cpp     animals, buildings                  pits.cpp      the mines
#include "players/simple_farmer.h"

#include "api/story.h"
#include "data/villagers.h"
#include "entities/mines/mines.h"
#include "entities/village/villagers.h"
#include "years/chronicle.h"

#include <deque>

struct FarmBuildingKind;
struct MachineRule;

class Settler : public SimpleFarmer {
public:
	explicit Settler(uint64_t seed, bool only_mines = false);
	~Settler() override { life.ui = &life.visitor; }
	void live_a_day();

	Chronicle book;

private:
	// Hears everything for the diary, and answers: as it was told before, or else what is offered first.
	struct Ear : GameUI {
		explicit Ear(Settler& all) : whose(all) {}
		Task<int> ask(std::string question, std::vector<std::string> offers, Speaker) override;
		Task<> say(std::string text, Speaker) override;
		Task<std::string> show(std::string name, Opening) override;
		void toast(std::string text, float) override;
		void notify_text(std::string text, Colour) override { toast(std::move(text), 0); }
		Settler& whose;
		std::deque<int> answers;
	};

	// ---- settler.cpp
	void farm_all_day(), mine_all_day();
	void at_home();
	void on_the_farm();
	void out();
	void night();
	bool over() const { return state.days_played != today; }  // he has slept, or fallen asleep somewhere
	bool fresh(double energy = 20) const { return !over() && state.time < 2300 && state.energy > energy; }
	void spend(int64_t minutes);
	void real(float seconds);  // of the clock on the wall: a fight, a fish
	void travel(const std::string& map);
	void count(std::string_view source);  // the money that has come or gone since the last time
	void ask_for(Service, int answer = 0);

	// ---- things.cpp: `key` as recipes name things
	void make_wishes();
	void wish_for_the_hall();
	void wish_for_friends_and_dishes();
	void want(std::string_view id, int64_t n) { wishes[std::string(id)] = std::max(wishes[std::string(id)], n); }
	int64_t wished(const std::string& id) const;
	int64_t spare(const std::string& id) const { return owns(id) - wished(id); }
	template <class Each> void each_chest(Each each) const {
		for (auto& [tile, object]: state.map_state("farm").objects)
			if (Placed* const one = std::get_if<Placed>(&object); one && one->id == "chest" && one->items)
				each(*one->items);
	}
	int64_t chests() const, free_slots() const;  // of the bag
	int64_t stored(std::string_view key, int64_t quality = 0) const;
	int64_t owns(std::string_view key, int64_t quality = 0) const;
	bool fetch(std::string_view key, int64_t n = 1, int64_t quality = 0);  // from the chests into the bag
	int64_t store(Stack);                                                  // how many found no room
	void put_away();                                                       // and ships the rest
	void put_away(Slot&);
	void eat(double until);
	bool heal();  // by what he eats; false: he has nothing

	// ---- making.cpp
	bool make(std::string_view recipe);
	void cook();
	void craft();
	void mind_machines();
	std::string best_load(const Placed& machine) const;

	// ---- field.cpp
	bool waters_itself(Tile) const override;
	int64_t purse() const override { return std::max<int64_t>(0, state.money - saving); }
	bool clear(const Ctx& farm, Tile);
	bool place(const Ctx& farm, Tile, std::string_view thing);  // from the bag
	bool set_up(std::string_view thing);                        // where things of its kind stand
	void cut_weeds();
	void sow_what_is_wanted();
	void lay_sprinklers();
	void gather_on_the_farm();
	void tap_trees();
	void plant_trees();
	bool plant_tree(const std::string& sapling);

	// ---- stock.cpp
	void mind_animals();
	void mind_animals(size_t building);
	void plan_building();
	void build();
	std::optional<Tile> site_for(std::string_view building);  // cleared

	// ---- people.cpp
	bool meet(std::string_view villager);  // if he is on this map
	void press_on(const Neighbour&);
	void offer(const Neighbour&, size_t slot);
	bool is_wanted(const std::string& villager, const Stack&) const;
	double pleases(std::string_view villager, const Stack&) const;
	void go_and_meet(std::string_view villager);
	void greet_everybody();
	void visit_friends();  // in the evening, and whoever a quest names
	void follow_hints();
	void pack_gifts();
	void court();
	void find_what_was_lost();

	// ---- village.cpp
	void visit_the_village();
	void pack();
	bool at_counter(const std::string& shop);
	int64_t buy_in(std::string_view shop, std::string_view id, int64_t n = 1);
	void learn_at(std::string_view shop);
	std::optional<std::pair<std::string_view, int64_t>> next_tool();  // that the smith could better, and its level
	void go_shopping(), see_the_smith(), see_the_carpenter(), see_the_rancher();
	void see_the_hall(), see_the_museum(), see_the_board();

	// ---- feasts.cpp
	void go_to(const Festival&);
	void pack_the_best();
	void stand_beside(Tile);
	void hunt_eggs(float seconds);

	// ---- wild.cpp
	void go_fishing(int64_t until), go_fishing_here(int64_t until);
	std::string best_water() const;
	bool cast(Tile bobber);
	void fell_trees(int64_t wood);
	void walk_in_the_wild(const std::string& map);
	void open_the_woods();

	// ---- pits.cpp
	void go_mining();
	void pack_for_the_mines();
	void ride_down();
	void open_chests();
	bool find_ladder();
	bool use_staircase();
	void dig(Tile);
	bool fight();
	bool must_fight(const MineFight&) const;
	void make_room();
	void see_the_guild();
	std::string_view best_blade() const;

	const bool miner;
	Ear ear{*this};
	Story& story;
	VillagersModule* people = nullptr;
	MinesModule* mines = nullptr;
	std::string sweetheart, plan;                           // plan: the building that he saves for
	std::map<std::string, int64_t> wishes, fine, promised;  // he keeps so many; so many of gold; and gives none away
	int64_t today = 0, counted = 0, idle = 0, saving = 0;
	float wall_clock = 0;
	std::vector<std::string> learned;
	std::vector<Tile> shut;         // where the carpenter said no
	std::vector<FoeRef> unreached;  // he lets them be
};
