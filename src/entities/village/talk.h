#pragma once
// What passes between the player and a villager: words, gifts, promises, and now and then a secret. What is taken, given
// and noted comes together, before anybody speaks: the game may be saved, or end, at every wait.
#include "api/villagers.h"

class Prize;
class VillagersModule;
struct Spot;

class Talk {
public:
	Talk(VillagersModule& all, Game& whole) : village(all), game(whole) {}

	bool interact(const std::string& villager, Tile);     // a press on somebody. True takes it
	std::string hint(const std::string& villager) const;  // what it would do
	bool gives(const std::string& villager) const;
	// The keeper, where a press on his counter is meant for him: the day's first one, or when he would like to have what
	// is in the hand. Empty: the counter itself answers.
	std::string across(const Spot& counter) const;

	Task<> say(std::string villager, std::string text);  // stands still meanwhile, and looks at the player
	void react(const std::string& villager, Emote, std::string line);
	void tell_wedding(const std::string& when) const;

private:
	const Stack* held() const { return game.state->hotbar_slot(); }
	static bool is_promise(const Stack& of) { return of.id == "bouquet" || of.id == "sea_pendant"; }
	bool would_take(const std::string& villager) const;
	bool trades(const Spot& counter) const;  // now

	Task<> meet(std::string villager);
	Task<> chat(std::string villager);
	Task<> at_counter(std::string villager, Spot counter);
	Task<> pause(std::string villager);

	// gifts.cpp
	Task<> give(std::string villager);
	Task<> promise(std::string villager, Stack of, int slot);
	Task<> reveal(std::string villager);
	// The thing goes from hand to hand; they hold it for a moment, and answer with the body and a sign.
	void show_giving(const std::string& villager, const std::string& item, Emote answer, bool promised = false);
	Task<> respond(std::string villager, Emote, bool promised);
	void show_refusal(const std::string& villager, const std::string& item);
	Prize* hold_out(const std::string& villager);  // who would take it; null: not seen here
	vec3 hands() const;                            // the player's, while he holds something out
	void emote(const std::string& villager, Emote);

	VillagersModule& village;
	Game& game;
};
