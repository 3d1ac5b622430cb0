#pragma once
// A part of the game that lives by itself: villagers, fishing, mines, the story. The scene root builds each once, for the
// whole run, and calls these hooks; game/modules.cpp has the order. Each has a neutral default: a module overrides what it
// cares about. What it offers to others is a small class of its own beside this file: see Game::ask.
//
// A sequence begun in a hook (a conversation, a scene) goes on after the hook has returned. After anything that may warp,
// end the day or free, look again.
#include "api/game.h"
#include "state/summary.h"

// What the player's hand does in the world, with whichever device. Every press comes to the modules first, for one that has
// taken over the hand: a reel, a contest, a building that looks for its place. What nothing on the tile took comes again.
struct Press {
	enum Kind : uint8_t {
		use,      // left button, C, Space, a gamepad's A, the touch button, a finger on the ground
		release,  // of that
		stop,     // in place of the release of a press that a module took: the slot was changed, a screen has opened
		talk,     // right button, X, the touch button
		escape,
	} kind = use;
	Tile at;             // what it aims at; a right click may aim far away
	bool tap = false;    // a finger or the right button on the ground itself, which may also just point
	bool again = false;  // the tile has no answer, and the hand itself comes next. Only for use and talk
};

class Module {
public:
	explicit Module(Game& whole) : game(whole) {}
	virtual ~Module() = default;
	Module(const Module&) = delete;

	// ---- games and days
	virtual void on_new_game() {}
	// `first`: a game was begun or continued. Then nothing is given twice.
	virtual void before_day_start(bool /*first*/) {}  // the day's records, before its first map is built by them
	virtual void on_day_started(bool /*first*/) {}
	virtual void before_day_end(bool /*passed_out*/) {}  // what is handed over and finds no room stays on the last map
	virtual void after_day_end(const Summary&) {}

	// ---- maps
	virtual void enter_map(Ctx&) {}  // while it is built: put people into game.entities, things into Ctx::extra
	virtual void on_map_entered(const std::string& /*map_id*/) {}  // once the player sees it

	// ---- time
	virtual void frame(float /*seconds*/) {}        // of the world; while a game runs, also during fades and screens
	virtual void real_frame(double /*seconds*/) {}  // always, even at the title screen
	virtual void tick(int64_t /*time*/) {}          // every ten minutes of the game
	virtual bool time_frozen() const { return false; }

	// ---- the hand. True takes the press; the others are not asked
	virtual bool press(const Press&) { return false; }
	virtual std::string press_hint(Tile) const { return {}; }  // what it would do, while all presses are this module's

	// ---- tiles. What a tile itself offers comes before these: see rules/farm/offer.h
	virtual bool interact_at(Tile) { return false; }
	virtual bool use_spot(const Spot&, Tile) { return false; }
	virtual bool blocks(Tile) const { return false; }       // nobody walks here
	virtual std::string hint_at(Tile) const { return {}; }  // what a press would do, in the player's words
	virtual bool takes_at(Tile) const { return false; }     // it would take something from him: a gift, strength
	virtual std::optional<bool> may_enter(const std::string& /*map_id*/) { return {}; }  // false after telling why

	// ---- things
	virtual void on_item_obtained(const Stack&) {}

protected:
	Game& game;
};

// A module by what it offers, or else that class itself, whose functions have neutral defaults.
template <class Face> Face& Game::ask() {
	for (Module* each: modules)
		if (auto* face = dynamic_cast<Face*>(each)) return *face;
	static Face nobody;
	return nobody;
}
