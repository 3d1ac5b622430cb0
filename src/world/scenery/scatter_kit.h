#pragma once
// What the parts of Scatter share.
#include "base/rng.h"
#include "world/scenery/scatter.h"

// Where wild things like to stand together: 0 to 1, changing softly over so many tiles. Each number is a pattern of its
// own; about a third of the land lies above 0.55, a tenth above 0.65.
float drift(vec2 at, float tiles, int number);

// How much grass holds the sand there, 0 to 1: on the crests of the dunes, away from the water and from where people walk,
// and where the meadow has come down the creek.
float dunes(const Terrain& terrain, vec2 at);
float creek_meadow(const Terrain& terrain, vec2 at);  // that alone

// Gathers what is placed, each prop once with all its places.
class Planting {
public:
	explicit Planting(const Terrain& terrain) : land(terrain) {}

	void put(std::string_view prop, const mat4& at);
	std::vector<Scatter::Group> take() { return std::move(groups); }

private:
	const Terrain& land;
	std::vector<Scatter::Group> groups;
};
