#pragma once
// One map as it is built for a day: its ground, what stands on it for good, and the ways out. Nobody changes it later.
#include "data/model_params.h"
#include "state/mine_floor.h"

#include <unordered_map>

struct TileArea {  // tiles, both corners included
	Tile from, to;
	bool contains(Tile tile) const {
		return tile.col >= from.col && tile.col <= to.col && tile.row >= from.row && tile.row <= to.row;
	}
};

enum class MapKind { outdoor, indoor, mine };
template <> struct Names<MapKind> { static constexpr std::string_view all[] = {"outdoor", "indoor", "mine"}; };

enum class Facing { up, down, left, right };
template <> struct Names<Facing> { static constexpr std::string_view all[] = {"up", "down", "left", "right"}; };
constexpr Tile step(Facing facing) {
	constexpr Tile steps[] = {{0, -1}, {0, 1}, {-1, 0}, {1, 0}};
	static_assert(std::size(steps) == count_of<Facing>());
	return steps[int(facing)];
}

struct Building {
	std::string id;
	Tile tile;  // top left
	int w = 1, h = 1;
	ModelParams params;
	std::optional<Tile> door;
	std::string sign;  // text key
};

struct Prop {  // drawn in the middle of its w * h tiles
	std::string id;
	Tile tile;
	ModelParams params;
	int w = 1, h = 1;
	bool wall = false;          // hangs on the back wall above its column
	double yaw = 0.0, s = 1.0;  // turn in radians, size
	double lift = 0.0;          // above the floor, for what stands on a counter
};

struct Warp {  // a way out, by walking onto it
	TileArea rect;
	std::string to;                // map id
	std::optional<Tile> at;        // where to land if that map has no way back; nothing: below the door outside
	Facing facing = Facing::down;  // on arrival
};

struct Door {
	Tile tile;
	std::string to;  // map id
};

enum class SpotKind {
	bed,
	tv,
	kitchen,
	ship,
	mail,
	pet_bowl,
	greenhouse_ruin,
	shop,
	board,
	trash,
	minecart,
	big_log,
	bundle,
	mine_down,
	mine_up,
	elevator,
	trough,
	hopper,
	incubator,
};
template <> struct Names<SpotKind> {
	static constexpr std::string_view all[] = {"bed", "tv", "kitchen", "ship", "mail", "pet_bowl", "greenhouse_ruin",
		"shop", "board", "trash", "minecart", "big_log", "bundle", "mine_down", "mine_up", "elevator", "trough",
		"hopper", "incubator"};
};

struct Spot {  // a tile that does something when it is used
	Tile tile;
	SpotKind kind = SpotKind::bed;
	std::string shop;     // shop id
	bool museum = false;  // the counter of the museum
	std::string room;     // of the hall, on a bundle's plaque
	int trough = 0;       // its number
};

struct MapDef {
	std::string id;
	MapKind kind = MapKind::outdoor;
	int width = 0, height = 0;
	std::vector<std::string> rows;  // one letter for each tile
	std::vector<Building> buildings;
	std::vector<Prop> props;
	std::vector<Warp> warps;
	std::vector<Door> doors;                // outdoors only
	OrderedMap<std::string, Tile> anchors;  // named places; a name stands on one map only
	std::vector<Spot> spots;

	std::string music = "season";  // track, "season" or "none"
	std::string water = "pond";    // what its fresh water is for an angler
	std::optional<Tile> entry;     // where one arrives, indoors and in the mines
	char floor = '_';              // of a room, under its furniture
	bool tillable = false, greenhouse = false, furnishable = false;
	bool dim = false;               // the player carries a lamp
	std::string mine_theme;         // zone of the mines
	std::optional<MineFloor> mine;  // a floor of the mines

	// Where things grow by themselves.
	std::optional<TileArea> field;  // of a new farm
	std::vector<TileArea> wild_trees;
	std::optional<TileArea> quarry;
	std::vector<Tile> stumps;

	const Door* door_at(Tile tile) const;
	const Spot* spot_at(Tile tile) const;
	void index();  // once, when doors and spots are complete; of two on one tile the later counts

private:
	std::unordered_map<Tile, size_t> door_index, spot_index;
};
