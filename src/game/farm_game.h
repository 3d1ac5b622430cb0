#pragma once
// The scene root: the running game, whole. It owns everything, tells everybody when it is their turn, and turns what the
// rules answer into pictures, sounds and words. Its functions are cut by task:
//
//   start.cpp    the program's start, new and continued games      actions.cpp   what the hand holds, used on a tile
//   frame.cpp    the order of a frame, the way of the feet         interact.cpp  talk, take, open: a press on a tile
//   clock.cpp    ten minutes go by                                 results.cpp   what a rule answered, shown
//   maps.cpp     from one map to the next                          player.cpp    things, energy, experience
//   input.cpp    keys, mouse, fingers                              night.cpp     sleep, saving, leaving
//
// Beside it: camera.h, click_walk.h, modules.h (what they are told), services.h (places that do something), item_use.h.
#include "engine/app.h"
#include "game/camera.h"
#include "game/click_walk.h"
#include "game/gamepad.h"
#include "game/modules.h"
#include "game/page_hooks.h"
#include "game/services.h"
#include "rules/farm/farm_rules.h"
#include "ui/root.h"
#include "world/map_view.h"
#include "world/object_layer.h"
#include "world/sky.h"

struct Clockwork {
	Tasks tasks;  // outlives all that belongs to the game
};

class FarmGame : public Clockwork, public Game, public Program {
public:
	explicit FarmGame(Device = Device::present());
	~FarmGame() override;

	// ---- the program
	bool event(Stage, const Event&) override;
	void frame(double real_seconds) override;
	void draw() override;

	// ---- sequences. One that may warp or end the day belongs to the game, as do all that are started here
	void start(Task<> task) override { played.start(std::move(task)); }

	// ---- beginning, leaving, sleeping
	void new_game(Profile) override;
	void continue_game(GameState) override;
	bool save_game() override;
	void request_exit() override;
	Task<> end_day(bool passed_out) override;
	Task<> try_sleep() override;
	void pass_out();

	// ---- maps
	Task<> warp_to(std::string map_id, Tile, Tile facing = {0, 1}, bool instant = false) override;
	void refresh_tiles(const std::vector<Tile>&) override;
	bool walkable(Tile) const;
	void light_sky();  // after a change of hour or weather

	// ---- what is in the hand
	const Stack* in_hand() const { return state ? state->hotbar_slot() : nullptr; }
	void update_held();  // shows it, after a change of the inventory
	bool take_from(int slot, const std::string& id, int64_t n = 1) override;
	void select_hotbar(int64_t slot) override;
	void use_selected(int charge_level = 0);
	bool interact(Tile, bool quiet = false);  // true: the press was taken
	void try_roll();

	// ---- what happens to the player
	int64_t give(
		const std::string& id, int64_t n = 1, int64_t q = 0, const StackData& = {}, bool notify = true) override;
	void hand_over(const Stack&) override;
	void add_xp(Skill, int64_t amount) override;
	void learn_recipe(const std::string& id) override { Services::learn_recipe(*this, id); }
	void spend_energy(double) override;
	void restore(double energy, double health) override;
	void apply_buffs() override;  // speed, magnet, highest energy

	// ---- what is seen and heard
	void apply_result(const Res&, Tile) override;
	void refresh_hud() override;
	void sfx(std::string_view sound, float volume_db = 0, double pitch = 1) override;
	void put_up(const Building&) override;
	void shake(float amount) override { eye.shake(amount); }

	void stop_charging() override;
	void cancel_click_move() override;
	void aim_ahead() override { pointed_at = -10; }

	bool blocked() const { return holds || ui->blocks_world(); }  // the world takes no input
	bool time_frozen() const;

	// ---- what it is made of. Objects of the current map live and end with `world`
	Sky sky{view};
	FollowCamera eye{view.camera};
	UiRoot root;
	Gamepad pad{root};
	Ref<Object> world;

private:
	friend class PageHooks;

	// start.cpp
	void connect();
	void set_up_picture();
	void leave_game();  // the old one, when another begins
	Task<> begin();
	Task<> begin_new(Profile);
	Task<> begin_saved(GameState);

	// frame.cpp
	void play(float seconds);
	void walk(float seconds);
	void stand_still(float seconds);
	void check_ways_out(float seconds);
	void take_door(const Door&);
	void take_way_out(const Warp&);
	void show_touch_controls();
	void look(float seconds);
	vec2 wish() const;  // where keys, stick and gamepad point, at most 1 long
	float aspect() const;

	// clock.cpp
	void advance_clock(float seconds);
	void ten_minutes();
	void run_machines();
	void show_flow(const std::vector<Move>&);
	Task<> flow_sound(float after);

	// maps.cpp
	Task<> travel(std::string map_id, std::optional<Tile>, Tile facing, bool instant);
	Task<> travel_and_tell(std::string map_id, std::optional<Tile>, Tile facing, bool instant);
	void load_map(std::string map_id);
	void build_world();
	void place_player(std::optional<Tile>, Tile facing);
	void store_drops(GameState&, const std::vector<Effects::Loose>&) const;
	void stash_drops();
	void play_music();
	void step_sound();

	// input.cpp
	bool key(Key);
	bool press(const Event&);
	bool close_window();
	void turn_hotbar(int step);
	void zoom(float by);
	void walk_or_touch(vec2 pixel);
	void touch_pad(const std::string& pad, bool down);

	// actions.cpp
	void aim();
	void show_cursor();
	bool aims_at_tile() const;  // the thing in the hand is used on one
	void primary_pressed();
	void primary_released();
	void grow_charge(float seconds);
	int charge_levels() const;
	void begin_tool(const std::string& id, int charge_level);
	void begin_quick(Deed::Kind);
	std::vector<Tile> charge_tiles(Tile centre, int level) const;
	void take_effect(const Player::Done&);
	void swing_lands(const Deed&);
	void harvest_with_scythe(std::vector<Tile>& tiles);

	// interact.cpp, results.cpp
	bool harvest_by_hand(Tile);
	void harvest_wave(const std::vector<ChainLink>&);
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
	void jackpot(Tile);
	bool collect(Stack&);

	// night.cpp
	Task<> night(bool passed_out);
	Task<> night_and_tell(bool passed_out);
	Task<> exit_game();
	Task<> exit_later();

	std::vector<std::unique_ptr<Module>> own_modules;
	std::vector<Listener> listeners;
	std::vector<Stack> owed;  // handed over while there was no map, as at night
	Ref<MapView> scenery;
	Ref<ObjectLayer> things;
	Ref<Shape> cursor, goal_mark;
	std::shared_ptr<Material> cursor_material;

	double elapsed = 0;       // of the world's seconds
	float tick_time = 0;      // towards the next ten minutes
	float warp_rest = 0;      // seconds in which no way out is taken
	float picture_scale = 1;  // how many pixels the world has for each of the window
	double pointed_at = -10;  // when the pointer last moved; it aims for a while
	vec2 pointer{-1};         // where that was
	float charge = 0;         // of the tool in hand, in levels
	bool charging = false;
	bool tap_taken = false;  // a finger's press did something, so that its release does nothing
	bool warned_of_weakness = false;
	ClickWalk route;
	int nights = 0;  // a warp that one of them overtakes ends there
	bool sleeping = false;
	Holds leaving;                     // an exit is asked for or carried out
	std::optional<double> leave_wish;  // when the window's close button was pressed while something else went on
	double real_time = 0;
	PageHooks page{*this};
	Signal<> travelled, woken;
	Scope scope{tasks};   // of what begins a game
	Scope played{tasks};  // of the game that is played: with it ends all that it has begun
};

inline vec3 middle(Tile tile, float height = 0) { return {float(tile.col) + 0.5f, height, float(tile.row) + 0.5f}; }
