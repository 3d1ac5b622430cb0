#pragma once
// How open ground is laid out, so that one sees large forms from afar and not an even sprinkle: beds of tall grass with
// calm lawn between them, islands of flowers, leaves and petals where the wind leaves them, and here and there a small
// thing that is worth the way.
#include "engine/picture.h"
#include "world/outline.h"

class Greens {
public:
	static constexpr float APART = 9;  // of sights, in tiles
	enum Sight { mossy_log, boulders, fairy_ring, foxgloves, old_wheel, COUNT };
	struct Place {
		vec2 at;
		Sight kind;
	};

	explicit Greens(const Terrain& terrain);

	const Terrain& terrain() const { return land; }
	float tall(vec2 at) const;     // 1: nobody mows there, 0: short lawn; beds have a clear edge
	float flowers(vec2 at) const;  // 0.5 where the first ones stand, 1 in the heart of an island
	float swept(vec2 at) const;    // how much the wind leaves there of what has fallen
	const std::vector<Place>& sights() const { return places; }
	float to_sight(vec2 at) const;  // in tiles, at most APART

	// Four points a tile. Red: deep in the woods, where little light gets; green: swept, blue: tall, opacity: flowers.
	Picture picture() const;
	// The same below a tree that stands on a tile of its own.
	static void drop_leaves(Picture& picture, const Terrain& terrain, Tile tree);

private:
	void find_sights();
	bool left_alone(vec2 at) const;
	Sight other_than_near(vec2 at) const;

	const Terrain& land;
	Outline woods, stands, ways, meadows;
	std::vector<Place> places;
};
