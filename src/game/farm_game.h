#pragma once
// The scene root: the running game, whole. It owns everything, tells everybody when it is their turn, and turns what the
// rules answer into pictures, sounds and words. Its functions are cut by task:
//
//   start.cpp    the program's start, new and continued games      input.cpp     keys, mouse, fingers
//   frame.cpp    the order of a frame, the way of the feet         results.cpp   what a rule answered, shown
//   clock.cpp    ten minutes go by                                 player.cpp    things, energy, experience
//   maps.cpp     from one map to the next                          night.cpp     sleep, saving, leaving
//
// Beside it: hand.h (what the player does), camera.h, click_walk.h, modules.h (what they are told), services.h (places that do something), item_use.h.
#include "engine/app.h"
#include "game/camera.h"
#include "game/click_walk.h"
#include "game/gamepad.h"
#include "game/hand.h"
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
	void light_sky() override;

	// ---- what is in the hand
	const Stack* in_hand() const { return state ? state->hotbar_slot() : nullptr; }
	void update_held() { hand.show(); }  // at once; else with the next frame
	bool take_from(int slot, const std::string& id, int64_t n = 1) override;
	void select_hotbar(int64_t slot) override;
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
	void shake(float amount) override { eye.shake(amount); }
	void flash(float strength) override { sky.flash = std::max(sky.flash, strength); }
	void jackpot(vec3) override;
	void play_music() override;
	void set_lamp(Tile, float radius, float strength, float flicker) override;
	std::shared_ptr<Sight> look_at(Sight sight) override { return eye.look_at(std::move(sight)); }
	void harvest_wave(const std::vector<ChainLink>&);

	void stop_charging() override { hand.stop(); }
	void cancel_click_move() override;
	void aim_ahead() override { hand.aim_ahead(); }
	std::optional<Pointed> pointed() const override { return hand.pointed(); }
	double world_time() const { return elapsed; }  // seconds

	bool blocked() const { return holds || ui->blocks_world(); }  // the world takes no input
	bool time_frozen() const;

	// ---- what it is made of. Objects of the current map live and end with `world`
	Sky sky{view};
	FollowCamera eye{view.camera};
	UiRoot root;
	Gamepad pad{root};
	Hand hand{*this};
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
	void arrive();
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
	void step_sound();

	// input.cpp
	bool key(Key);
	bool press(const Event&);
	bool close_window();
	void turn_hotbar(int step);
	void zoom(float by);
	void right_press(vec2 pixel);
	void touch_pad(const std::string& pad, bool down);

	// results.cpp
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
	Ref<Shape> goal_mark;

	double elapsed = 0;       // of the world's seconds
	float tick_time = 0;      // towards the next ten minutes
	float warp_rest = 0;      // seconds in which no way out is taken
	float picture_scale = 1;  // how many pixels the world has for each of the window
	bool warned_of_weakness = false;
	ClickWalk route;
	std::optional<Tile> goal;  // a thing that the route leads up to
	bool was_blocked = false;  // as the present event came in: a press that ends a chat line does nothing else
	int nights = 0;            // a warp that one of them overtakes ends there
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
