#pragma once
// A player who does everything: he farms, keeps animals, talks and gives, fishes, mines, cooks, builds, answers letters and
// requests, goes to every feast, restores the hall and marries. He plays the real game by its rules, without a window.
//
//   Settler one(3);                                          // the same seed lives the same years
//   while (one.game().year < 4) one.live_a_day();
//   one.book.pages, one.book.table(one.game());              // his diary, and what came of it
//
//   settler.cpp   a day, chests, things made      field.cpp   field, machines, animals, buildings
//   people.cpp    talks, gifts, shops, hall       feasts.cpp  the village's feasts
//   wild.cpp      fishing, wood                   pits.cpp    the mines
#include "simple_farmer.h"

#include "api/story.h"
#include "data/villagers.h"
#include "entities/mines/mines.h"
#include "entities/village/villagers.h"
#include "years/chronicle.h"

#include <deque>

class Settler : public SimpleFarmer {
public:
	explicit Settler(uint64_t seed);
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
	void at_home();
	void on_the_farm();
	void out();
	void night();
	bool over() const { return state.days_played != today; }  // he fell asleep somewhere
	bool fresh(double energy = 20) const { return !over() && state.time < 2300 && state.energy > energy; }
	void spend(int64_t minutes);
	void real(float seconds);  // of the clock on the wall: a fight, a fish
	void travel(const std::string& map);
	void count(std::string_view source);  // the money that has come or gone since the last time
	void ask_for(Service, int answer = 0);
	void read_letters();
	void eat(double until);
	bool heal();  // by what he eats; false: he has nothing

	void make_wishes();
	void want(std::string_view id, int64_t n) { wishes[std::string(id)] = std::max(wishes[std::string(id)], n); }
	int64_t wished(const std::string& id) const;
	int64_t spare(const std::string& id) const { return owns(id) - wished(id); }
	template <class Each> void each_chest(Each each) const {
		for (auto& [tile, object]: state.map_state("farm").objects)
			if (Placed* const one = std::get_if<Placed>(&object); one && one->id == "chest" && one->items)
				each(*one->items);
	}
	int64_t stored(std::string_view key, int64_t quality = 0) const;
	int64_t owns(std::string_view key, int64_t quality = 0) const;
	bool fetch(std::string_view key, int64_t n = 1, int64_t quality = 0);  // from the chests into the bag
	int64_t store(Stack);                                                  // how many found no room
	void put_away();
	int64_t free_slots() const, chests() const;

	bool make(std::string_view recipe);
	void cook();
	void craft();

	// ---- field.cpp
	bool waters_itself(Tile) const override;
	int64_t purse() const override { return std::max<int64_t>(0, state.money - saving); }
	bool clear(const Ctx& farm, Tile);
	bool set_up(std::string_view thing);
	void cut_weeds();
	void sow_what_is_wanted();
	void lay_sprinklers();
	void gather_on_the_farm();
	void mind_machines();
	bool load(const Ctx& farm, Tile, Placed& machine);
	void mind_animals();
	void plant_trees();
	void tap_trees();
	void plan_building();
	void build();

	// ---- people.cpp
	void visit_the_village();
	void greet_everybody();
	void visit_friends();  // in the evening, and whoever a quest names
	void follow_hints();
	bool meet(std::string_view villager);
	void press_on(const Neighbour&);
	std::optional<size_t> gift_for(const std::string& villager) const;
	void pack(), pack_gifts();
	std::optional<std::pair<std::string_view, int64_t>> next_tool();  // that the smith could better, and its level
	bool at_counter(const std::string& shop);
	int64_t buy_in(std::string_view shop, std::string_view id, int64_t n = 1);
	void go_shopping();
	void see_the_smith();
	void see_the_carpenter();
	void see_the_rancher();
	void see_the_hall();
	void see_the_museum();
	void see_the_board();
	void court();
	void find_what_was_lost();

	// ---- feasts.cpp
	void go_to(const Festival&);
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
	bool find_ladder();
	void see_the_guild();
	void make_room();
	std::string_view best_blade() const;
	bool fight();

	Ear ear{*this};
	Story& story;
	VillagersModule* people = nullptr;
	MinesModule* mines = nullptr;
	std::string sweetheart, plan;                 // plan: the building that he saves for
	std::map<std::string, int64_t> wishes, fine;  // so many he keeps; fine: of gold
	std::map<std::string, int64_t> promised;      // to the hall, the museum, the board: no presents
	int64_t today = 0, counted = 0, idle = 0, saving = 0;
	float wall_clock = 0;
	std::vector<std::string> learned;
	std::vector<Tile> shut;         // where the carpenter said no
	std::vector<FoeRef> unreached;  // he lets them be
};
