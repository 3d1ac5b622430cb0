#pragma once
// The people of the village, as others need them. Talking to them, their hints and their doors are hooks of Module.
//
//   Villagers& people = game.ask<Villagers>();
//   people.freeze("dusik", true), people.place("dusik", "town", {30, 22}, {0, 1}, HumanLoop::cheer);
//   co_await people.say("dusik", "$hSoup's ready!");
//   people.freeze("dusik", false), people.catch_up();                          // back to where the day has them
#include "api/module.h"
#include "rules/village/taste.h"
#include "world/people/manners.h"

class Villagers {
public:
	virtual ~Villagers() = default;

	// ---- where they are
	virtual std::string near(Tile) const { return {}; }  // who stands there and in reach of the player; empty: nobody
	virtual std::string witness(Tile, float /*within*/ = 7) { return {}; }  // the nearest who sees it; empty: nobody
	virtual CharacterRig* body(const std::string& /*villager*/) { return nullptr; }  // only of who is on this map
	virtual bool serves(const std::string& /*shop*/) { return true; }                // its keeper stands at the counter

	// ---- for festivals and scenes. Who is frozen keeps place, facing and loop until it is undone
	virtual void freeze(const std::string& /*villager*/, bool) {}
	virtual void place(const std::string& /*villager*/, const std::string& /*map*/, Tile, Tile /*facing*/ = {0, 1},
		HumanLoop = HumanLoop::none) {}
	// What they have in their hands and do with them meanwhile; nothing: as one does in company.
	virtual void equip(const std::string& /*villager*/, Carried, std::optional<Manner> = {}) {}
	virtual void catch_up() {}  // all, to where their day has them now
	Holds still;                // any: all stand, sit or lie as they are

	// ---- for clicks
	// Where a press on somebody's picture counts: on his own tile, or on the counter that he keeps. Nothing: a stranger.
	virtual std::optional<Tile> answers_at(const Object& /*body*/) const { return {}; }
	bool exact = false;  // only a press on somebody's own tile means him, not one on the ground beside

	// ---- what they say
	virtual Task<> say(std::string /*villager*/, std::string /*text*/) {
		co_return;
	}  // {name}, {farm}, {pet} are filled
	virtual void react(const std::string& /*villager*/, Emote, std::string /*line*/) {}
};
