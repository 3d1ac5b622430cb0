#pragma once
// A part of the game that lives by itself: villagers, fishing, mines, the story. The scene root builds each once, for the
// whole run, and calls these hooks; game/modules.cpp has the order. Each has a neutral default: a module overrides what it
// cares about. What it offers to others is a small class of its own beside this file: see Game::ask.
//
// A sequence begun in a hook (a conversation, a scene) goes on after the hook has returned. After anything that may warp,
// end the day or free, look again.
#include "api/game.h"
#include "state/summary.h"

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

	// ---- tiles. True takes the press; the others are not asked
	virtual bool interact_at(Tile) { return false; }
	virtual bool use_spot(const Spot&, Tile) { return false; }
	virtual bool blocks(Tile) const { return false; }       // nobody walks here
	virtual std::string hint_at(Tile) const { return {}; }  // what a press would do, in the player's words
	virtual std::optional<bool> may_enter(const std::string& /*map_id*/) { return {}; }  // false after telling why

	// ---- things
	virtual void on_item_obtained(const std::string& /*id*/, int64_t /*n*/, int64_t /*q*/) {}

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
