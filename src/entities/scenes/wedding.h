#pragma once
// The square on the wedding morning: an arch of flowers, petals in the air, wreaths on three heads. As the bell rings,
// the village wakes up and comes running.
#include "entities/scenes/troupe.h"

class Wedding {
public:
	Wedding(Game&, Troupe&, Tile square);  // in the dark
	~Wedding();
	void ring();
	void celebrate();
	void frame(float seconds);

private:
	void lay_table();
	Task<> come(std::string who, Tile from, Tile to);

	Game& game;
	Troupe& stage;
	const Tile square;
	bool wed = false;  // from then on they hold hands
	Ref<Shape> arch;
	std::vector<Ref<Shape>> feast;
	Ref<Particles> petals;
	Scope guests{game.tasks};
};
