#pragma once
// The scene root: the game as it is lived (lived_game.h), with its window, its picture and the player's hand. It owns
// everything and tells everybody when it is their turn. Its functions are cut by task:
//
//   start.cpp    the program's start            actions.cpp   what the hand holds, used on a tile
//   frame.cpp    the order of a frame           interact.cpp  talk, take, open: a press on a tile
//   input.cpp    keys, mouse, fingers           sights.cpp    what is seen and heard of a map
//   leaving.cpp  the end of the program
//
// Beside it: camera.h, click_walk.h, modules.h (what they are told), services.h (places that do something), item_use.h.
#include "engine/app.h"
#include "game/camera.h"
#include "game/click_walk.h"
#include "game/gamepad.h"
#include "game/lived_game.h"
#include "game/page_hooks.h"
#include "game/services.h"
#include "ui/root.h"
#include "world/map_view.h"
#include "world/object_layer.h"
#include "world/sky.h"

class FarmGame : public LivedGame, public Program {
public:
	explicit FarmGame(Device = Device::present());
	~FarmGame() override;

	// ---- the program
	bool event(Stage, const Event&) override;
	void frame(double real_seconds) override;
	void draw() override;

	void request_exit() override;
	void refresh_tiles(const std::vector<Tile>&) override;
	void light_sky();  // after a change of hour or weather

	// ---- what is in the hand
	const Stack* in_hand() const { return state ? state->hotbar_slot() : nullptr; }
	void update_held();  // shows it, after a change of the inventory
	void select_hotbar(int64_t slot) override;
	void use_selected(int charge_level = 0);
	bool interact(Tile, bool quiet = false);  // true: the press was taken
	void try_roll();

	void shake(float amount) override { eye.shake(amount); }

	void stop_charging() override;
	void cancel_click_move() override;
	void aim_ahead() override { pointed_at = -10; }

	bool blocked() const { return holds || ui->blocks_world(); }  // the world takes no input

	// ---- what it is made of
	Sky sky{view};
	FollowCamera eye{view.camera};
	UiRoot root;
	Gamepad pad{root};

private:
	friend class PageHooks;

	// start.cpp
	void connect();
	void set_up_picture();
	void show_game() override;
	void leave_game() override;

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

	// sights.cpp
	void show_map() override;
	void show_arrival() override;
	void show_hour() override { sky.apply(state->time); }
	void step_sound();

	// input.cpp
	bool key(Key);
	bool press(const Event&);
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

	// interact.cpp
	bool harvest_by_hand(Tile);

	// leaving.cpp
	bool close_window();
	Task<> exit_game();
	Task<> exit_later();

	std::vector<Listener> listeners;
	Ref<MapView> scenery;
	Ref<ObjectLayer> things;
	Ref<Shape> cursor, goal_mark;
	std::shared_ptr<Material> cursor_material;

	double elapsed = 0;       // of the world's seconds
	float warp_rest = 0;      // seconds in which no way out is taken
	float picture_scale = 1;  // how many pixels the world has for each of the window
	double pointed_at = -10;  // when the pointer last moved; it aims for a while
	vec2 pointer{-1};         // where that was
	float charge = 0;         // of the tool in hand, in levels
	bool charging = false;
	bool tap_taken = false;  // a finger's press did something, so that its release does nothing
	ClickWalk route;
	Holds leaving;                     // an exit is asked for or carried out
	std::optional<double> leave_wish;  // when the window's close button was pressed while something else went on
	double real_time = 0;
	PageHooks page{*this};
};
