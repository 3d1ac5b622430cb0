#pragma once
// What is heard. For a single effect there is a shorter way, Game::sfx.
//
//   game.ask<Music>().play("festival");                      // until the next map, which has its own
#include "api/module.h"

class Music {
public:
	virtual ~Music() = default;
	virtual void play(const std::string& /*track*/, double /*fade*/ = 1) {}  // seconds; the one that plays goes on
	virtual void stop(double /*fade*/ = 1) {}
	virtual std::string current() const { return {}; }
};

class Sounds {
public:
	virtual ~Sounds() = default;
	virtual void play(std::string_view /*effect*/, float /*volume_db*/ = 0, double /*pitch*/ = 1) {}
};
