#pragma once
// The farm with somebody on it who can do the work: run into walls, swing tools, plant, pick up what lies about.
// It stands in for the running game.
#include "audio/sfx.h"
#include "entities/juice.h"
#include "stages/visit.h"

class Yard : public Game {
public:
	Yard();
	void choose(int slot);  // of the inventory
	void use();             // what is in the hand, on the tile ahead
	void touch();           // that tile, with the hand
	void step(vec2 wish, double real_seconds);
	const Stack* in_hand() const { return farm.state.hotbar_slot(); }

	void sfx(std::string_view sound, float volume_db = 0, double pitch = 1) override {
		sounds.play(sound, volume_db, pitch);
	}
	void apply_result(const Res&, Tile) override;

	Visit farm{view, "farm"};

private:
	void work(const Player::Done&);
	bool collect(Stack&);

	Sfx sounds{Sound::mixer()};
	JuiceModule juice{*this};
	std::vector<Listener> listeners;
};
