#pragma once
// The game as it is lived, without its picture: what happens to the farmer, ten minutes, the way from one map to the next,
// the night. The scene root adds what is seen, and the hand; tests live whole days in one that notes what it hears.
//
//   games.cpp   new and continued games          player.cpp    things, energy, experience
//   clock.cpp   ten minutes go by                results.cpp   what a rule answered: told, given and counted
//   maps.cpp    from one map to the next         night.cpp     sleep and saving
#include "base/ground.h"
#include "game/modules.h"
#include "rules/farm/farm_rules.h"

class LivedGame : public Game {
public:
	// ---- sequences. One that may warp or end the day belongs to the game
	void start(Task<> task) override { played.start(std::move(task)); }
	void start_here(Task<> task) override { on_map.start(std::move(task)); }

	// ---- games and days
	void new_game(Profile) override;
	void continue_game(GameState) override;
	Task<bool> save_game() override;
	bool write_game();  // the same at once, for who may end the next moment
	Task<> try_sleep() override;
	Task<> end_day(bool passed_out) override;
	void pass_out();
	void ten_minutes();
	void let_pass(int64_t until) override;
	void run_machines(int64_t minutes) override;
	bool time_frozen() const;

	// ---- maps
	Task<> warp_to(std::string map_id, Tile, Tile facing = {0, 1}, bool instant = false) override;
	bool walkable(Tile) const override;
	std::optional<Tile> free_place(
		Tile near, const Object* who = nullptr, std::optional<Tile> reach = {}) const override;

	// ---- what happens to the player
	int64_t give(
		const std::string& id, int64_t n = 1, int64_t q = 0, const StackData& = {}, bool notify = true) override;
	void hand_over(const Stack&) override;
	bool take_from(int slot, const std::string& id, int64_t n = 1) override;
	void learn_recipe(const std::string& id) override;
	void add_xp(Skill, int64_t amount) override;
	void spend_energy(double) override;
	void apply_buffs() override;
	void apply_result(const Res&, Tile) override;
	void harvest_wave(const std::vector<ChainLink>&);

	void refresh_hud() override;
	void jackpot(vec3) override;
	void play_music() override;
	void sfx(std::string_view sound, float volume_db = 0, double pitch = 1) override;

protected:
	LivedGame();
	// All that goes on. Whoever adds something calls it first in the destructor: tasks and modules may use that.
	void end();

	// ---- what there is to see of it
	virtual void show_game() {}     // one has begun
	virtual void show_map() {}      // it is built below `world`, and its people stand there
	virtual void show_arrival() {}  // the player stands somewhere else
	virtual void show_hour() {}     // the clock goes on

	virtual void leave_game();  // the old one, when another begins
	void advance_clock(float seconds);

	Ref<Object> world;  // all that is seen of the current map, and ends with it
	std::vector<std::unique_ptr<Module>> own_modules;
	Scope scope{tasks};  // of what begins a game

private:
	// games.cpp
	Task<> begin();
	Task<> begin_new(Profile);
	Task<> begin_saved(GameState);

	// clock.cpp
	void show_flow(const std::vector<Move>&);
	Task<> flow_sound(float after);

	// maps.cpp
	Task<> travel(std::string map_id, std::optional<Tile>, Tile facing, bool instant);
	Task<> travel_and_tell(std::string map_id, std::optional<Tile>, Tile facing, bool instant);
	void load_map(const std::string& map_id, std::optional<Tile> to);
	void place_player(Tile facing);
	void store_drops(GameState&, const std::vector<Effects::Loose>&) const;
	void stash_drops();
	void loosen_drops();

	// results.cpp
	Task<> warn_exhausted();
	struct Gathered {  // one tile of a harvest wave, shown when its turn comes
		Res res;
		Tile tile;
		double pitch = 1;
		int64_t quality = 0;
		bool sounds = true, loud = true;
	};
	Task<> show_harvest(float after, Gathered);
	Task<> praise_chain(float after, int length);
	void show(const Gathered&);

	// player.cpp, night.cpp
	int64_t put_in_bag(Stack, bool notify = true);  // how many did not fit
	void set_down(const Stack&);                    // what did not
	bool collect(Stack&);
	void take_back(Stack);
	GameState to_write();
	Task<> night(bool passed_out);
	Task<> night_and_tell(bool passed_out);

	float tick_time = 0;  // towards the next ten minutes
	int nights = 0;       // a warp that one of them overtakes ends there
	bool sleeping = false;
	Signal<> travelled, woken;
	Scope played{tasks};  // of the game that is played: with it ends all that it has begun
	Scope on_map{tasks};  // of the map that the player is on
};
