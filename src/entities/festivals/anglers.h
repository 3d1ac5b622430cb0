#pragma once
// Who fishes at the ice festival: each on his stool, his line in a hole of its own. Now and then something bites.
#include "api/game.h"
#include "world/effects/fishing_line.h"

HumanMotion* motion_of(const CharacterRig& villager);

class IceAnglers {
public:
	explicit IceAnglers(Game& whole) : game(whole) {}
	void seat(CharacterRig& who, Tile water);
	void frame(float seconds);
	void leave() { all.clear(); }

private:
	struct Angler {
		Ref<CharacterRig> who;
		vec3 hole;
		std::unique_ptr<FishingLine> line;
		float until_bite;  // seconds; below 0 the fish is on its way up
	};
	Game& game;
	std::vector<Angler> all;
	Rng chance{random_seed()};  // of looks
	float time = 0;
};
