#pragma once
// The scene root: the game as it is lived (lived_game.h), with its window, its picture and the player's hand. It owns
// everything and tells everybody when it is their turn. Its functions are cut by task:
//
//   start.cpp    the program's start                      input.cpp     keys, mouse, fingers
//   sights.cpp   what is seen and heard of a map          leaving.cpp   the end of the program
//   frame.cpp    the order of a frame                     feet.cpp      to a click, around corners, through doors
//
// Beside it, a task each:
//
//   hand.h          aims, charges, uses, reaches          camera.h         the eye behind the player
//   hints.cpp       what a press would do                 picture_size.h   how finely the world is drawn
//   seen_thing.h    what a pixel shows: thing or door     gamepad.h        plays as keys
//   click_walk.h    the way to a click                    page_hooks.h     for scripts on the page
//   item_use.h      things in use; who may pass a door    words.h          the player's language
//   services.h      bed, bin, counters, television.h      elsewhere.h      while another copy plays
//   rehearsal.h     the first maps, behind the title
//   modules.h       what modules are told and asked       main.cpp         where the program begins
//
// So a right click on a door goes through FarmGame::right_press, Hand::reach_for, lead_to and take_door.
#include "engine/app.h"
#include "game/camera.h"
#include "game/click_walk.h"
#include "game/gamepad.h"
#include "game/hand.h"
#include "game/lived_game.h"
#include "game/page_hooks.h"
#include "game/picture_size.h"
#include "game/rehearsal.h"
#include "game/services.h"
#include "ui/root.h"
#include "world/map_view.h"
#include "world/sky/sky.h"
#include "world/tiles/object_layer.h"

class FarmGame : public LivedGame, public Program {
public:
	explicit FarmGame(Device = Device::present());
	~FarmGame() override;

	// ---- the program
	bool event(Stage, const Event&) override;
	void frame(double real_seconds) override;
	void draw() override;
	bool put_away() override { return !state || write_game(); }
	bool go_on_unseen(double seconds) override;

	void request_exit() override;

	// ---- what is in the hand
	const Stack* in_hand() const { return state ? state->hotbar_slot() : nullptr; }
	void update_held() { hand.show(); }  // at once; else with the next frame
	void select_hotbar(int64_t slot) override;
	void try_roll();

	// ---- what is seen
	void light_sky() override;
	void refresh_tiles(const std::vector<Tile>&) override;
	void put_up(const Building&) override;
	float footing(vec2 point) const override;
	void shake(float amount) override { eye.shake(amount); }
	void flash(float strength) override { sky.flash = std::max(sky.flash, strength); }
	void set_lamp(Tile, float radius, float strength, float flicker) override;
	std::shared_ptr<Sight> look_at(Sight sight) override { return eye.look_at(std::move(sight)); }

	void stop_charging() override { hand.stop(); }
	// As near as is worth it, and there does what takes nothing from the player. False: no step brings him nearer.
	bool lead_to(const SeenThing&);
	bool lead_to(vec3 place);  // or up to what stands there
	void stay(vec3 place);     // turns there, and a thud tells that no way leads nearer
	void cancel_click_move() override;
	void aim_ahead() override { hand.aim_ahead(); }
	std::optional<Pointed> pointed() const override { return hand.pointed(); }
	double world_time() const { return elapsed; }  // seconds

	bool blocked() const { return holds || ui->blocks_world(); }  // the world takes no input

	// ---- what it is made of
	Sky sky{view};
	FollowCamera eye{view.camera};
	UiRoot root;
	Gamepad pad{root};
	Hand hand{*this};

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
	void show_touch_controls();
	void fit_eye();
	void look(float seconds);
	vec2 wish() const;  // where keys, stick and gamepad point, at most 1 long
	float aspect() const;

	// feet.cpp
	ivec2 map_size() const { return {here->def->width, here->def->height}; }
	ClickWalk::Free feet() const;
	ClickWalk::Free ways_to(Tile meant);
	bool set_off(std::vector<vec2> way, vec2 to);
	bool walk_to(vec2);
	std::vector<vec2> way_to(const SeenThing&);
	Tile nearest_part(Tile hit);
	std::optional<vec2> before_house(vec3 ground) const;
	bool hides(const SeenThing&) const;
	void keep_up(float seconds);
	void arrive();
	vec2 into_gap(vec2 way) const;
	std::optional<Tile> way_out_before(vec3 place) const;
	bool leads_out(Tile);
	void check_ways_out(float seconds);
	void take_door(const Door&);
	void take_way_out(const Warp&);

	// sights.cpp
	void show_map() override;
	void show_arrival() override;
	void show_hour() override { sky.apply(state->time); }
	void step_sound();

	// input.cpp
	bool key(Key);
	bool press(const Event&);
	bool pinch(const Event&);
	void turn_hotbar(int step);
	struct Click {  // with the right button
		std::optional<SeenThing> thing;
		vec3 ground;
		std::optional<vec2> before_house;  // if he means one: what stands there is not touched
		double when;                       // in the world's seconds
	};
	void right_press(vec2 pixel);
	void answer(Click);
	void answer_late_click();
	void touch_pad(const std::string& pad, bool down);

	// leaving.cpp
	bool close_window();
	Task<> exit_game();
	Task<> exit_later();

	std::vector<Listener> listeners;
	Ref<MapView> scenery;
	std::vector<Building> put_up_later;  // asked for while the map was still being built
	std::vector<std::function<void()>> lamps_later;
	Ref<ObjectLayer> things;
	Ref<Shape> goal_mark;

	struct Finger {
		int64_t id;
		vec2 at;
	};
	std::vector<Finger> fingers;  // on the ground

	double elapsed = 0;   // of the world's seconds
	float warp_rest = 0;  // seconds in which no way out is taken
	PictureSize finely;
	Rehearsal rehearsal{view, sky, root.icons, tasks};
	ClickWalk route;
	std::optional<SeenThing> goal;     // what the route leads up to
	float looks_again = 0;             // seconds until he looks where that has gone
	std::optional<Click> late;         // it waits for the end of a swing
	Holds leaving;                     // an exit is asked for or carried out
	std::optional<double> leave_wish;  // when the window's close button was pressed while something else went on
	bool told_unsaved = false;         // that then nothing could be saved
	double real_time = 0;
	PageHooks page{*this};
};
