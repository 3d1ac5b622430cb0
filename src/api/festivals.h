#pragma once
// The village's eight feasts.
#include "api/module.h"

class Festivals {
public:
	virtual ~Festivals() = default;
	virtual bool running() const { return false; }  // the player is at one, and the clock stands still
	virtual bool contest() const { return false; }  // against the clock: presses are for the hands, not for talks
	virtual void on_fish_caught() {}                // for the contest on the ice
};
