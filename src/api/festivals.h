#pragma once
// The village's eight feasts.
#include "api/module.h"

class Festivals {
public:
	virtual ~Festivals() = default;
	virtual bool running() const { return false; }  // the player is at one, and the clock stands still
	virtual void on_fish_caught() {}                // for the contest on the ice
};
