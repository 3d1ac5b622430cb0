#pragma once
// How open ground is laid out, so that one sees large forms from afar and not an even sprinkle: beds of tall grass with
// calm lawn between them, islands of flowers, leaves and petals where the wind leaves them, and on each wide lawn one
// place that is worth the way.
#include "engine/drawing/picture.h"
#include "world/land/outline.h"

#include <span>

class Greens {
public:
	static constexpr float FAR = 9;  // in tiles; no sight shapes the land from further away
	enum Sight {
		mossy_log,
		boulders,
		fairy_ring,
		foxgloves,
		old_wheel,
		picnic,
		stone_spiral,
		timber_yard,
		straw_hives,
		excavation,
		play_lawn,  // of kites, and of a snow fort
		anglers_seat,
		dancing_green,  // a fire and lampions within a wreath of flowers
		oak_table,
		boat_ashore,
		witch_hearth,
		hay_meadow,
		practice_ground
	};
	struct Place {
		vec2 at;
		Sight kind;
		float room = 1;  // in tiles around it: there the grass is short
	};

	explicit Greens(const Terrain& terrain);

	const Terrain& terrain() const { return land; }
	float tall(vec2 at) const;     // 1: nobody mows there, 0: short lawn; beds have a clear edge
	float flowers(vec2 at) const;  // 0.5 where the first ones stand, 1 in the heart of an island
	float swept(vec2 at) const;    // how much the wind leaves there of what has fallen
	float glade(vec2 at) const;    // 1: deep in a wood, and yet no tree stands there
	std::span<const Place> sights() const { return places; }
	bool covered(vec2 at) const;    // by a cloth, through which no grass comes
	float to_sight(vec2 at) const;  // in tiles to the room of the nearest, below 0 within it; at most FAR

	// Four points a tile. Red: deep in the woods, where little light gets; green: swept, blue: tall, opacity: flowers.
	Picture picture() const;
	// The same below a tree that stands on a tile of its own.
	static void drop_leaves(Picture& picture, const Terrain& terrain, Tile tree);

	// Where the grandfather had his fields one still sees it, in the grass and in the snow. x: how much of it is left
	// there, y: 1 on a bed, 0 in the furrow beside it.
	static vec2 old_beds(const Terrain& terrain, vec2 at);

private:
	const Terrain& land;
	Outline woods, stands, ways, meadows;
	std::span<const Place> places;
};
