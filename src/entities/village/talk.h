#pragma once
// What passes between the player and a villager.
#include "api/villagers.h"

class VillagersModule;

class Talk {
public:
	Talk(VillagersModule& all, Game& whole) : village(all), game(whole) {}

	bool interact(const std::string& villager);           // a press on somebody. True takes it
	std::string hint(const std::string& villager) const;  // what it would do
	Task<> say(std::string villager, std::string text);   // stands still meanwhile, and looks at the player
	void react(const std::string& villager, Emote, std::string line);
	Taste taste(const std::string& villager, const std::string& item) const;

private:
	VillagersModule& village;
	Game& game;
};
