#pragma once
// Everything meets everything: a farm on which all that the game has is under way, and hands that do anything at any
// moment.
//
//   Crossing one(Hands::pad);
//   one.chance = Rng(number);                                // the same presses
//   one.begin_on(HAPPENINGS[4], HAPPENINGS[7]);                // a fish on the hook, on the day of the soup
//   one.fidget(8);
//   if (one.comes_back()) one.check();
#include "players/digger.h"

#include <map>

struct Crossing;

// Something that can be going on. `before` changes the saved game so that it may begin.
struct Happening {
	const char* name;
	void (*before)(GameState&);
	void (*begin)(Crossing&);
};
extern const std::vector<Happening> HAPPENINGS;
extern const std::vector<Happening> INTERRUPTIONS;  // which may come at any moment

struct Crossing : Digger {
	explicit Crossing(Hands with) : Digger(with) {
		play.watch = [this] { look(); };
	}

	void begin_on(const Happening& first, const Happening& second);  // a day that allows both
	void fidget(double seconds);  // ordinary presses of somebody who does not look at the screen
	bool comes_back();            // within two minutes of reading on and closing: the world takes input
	void check();                 // that all is well with it
	void look();                  // what must hold in each frame
	bool walled_in() const;
	void pass(double seconds);  // as on a slow machine, which takes less time

	void hold(std::string_view item);  // if it is still in the bag
	void meet(std::string_view villager);
	void answer(int choice);  // the question that comes, if one does
	template <class Sort> Sort& module() {
		for (Module* each: game->modules)
			if (auto* const found = dynamic_cast<Sort*>(each)) return *found;
		std::abort();
	}

	void press_keys(), press_pad(), touch_glass();  // one thing of many

	Rng chance;
	int64_t clock = 0;  // in the last frame
	bool waited = false, told = false;
};

// All pieces that the farmer owns, wherever they lie.
std::map<std::string, int64_t> goods_of(const GameState&, const Effects* loose = nullptr);
