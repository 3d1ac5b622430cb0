#pragma once
// What the parts of Scatter share.
#include "base/rng.h"
#include "world/scatter.h"

// Where wild things like to stand together: 0 to 1, changing softly over so many tiles. Each number is a pattern of its
// own; about a third of the land lies above 0.55, a tenth above 0.65.
float drift(vec2 at, float tiles, int number);

// How much turf holds the sand there, 0 to 1: islands of it on the beach, away from the water and from where people walk.
float dunes(const Terrain& terrain, vec2 at);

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
