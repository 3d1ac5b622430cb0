#pragma once
// What a tile rule answers: what happened, and what follows from it. The scene root turns it into sound, pictures and words.
#include "state/map_object.h"

enum class TileFx {
	dirt,
	dig,
	splash,
	water,
	chop,
	leaves,
	tree_fall,
	broken,
	bonk,
	hit_rock,
	grass_cut,
	pop,
	plant,
	sparkle,
	harvest,
	pick,
	shake,
	load,
	place,
};
template <> struct Names<TileFx> {
	static constexpr std::string_view all[] = {"dirt", "dig", "splash", "water", "chop", "leaves", "tree_fall", "break",
		"bonk", "hit_rock", "grass_cut", "pop", "plant", "sparkle", "harvest", "pick", "shake", "load", "place"};
};

struct Fx {
	TileFx name = TileFx::dirt;
	Tile tile;
	std::string of;     // kind of tree, debris or rock; id of a harvested or picked item
	int64_t stage = 0;  // of a tree that is chopped
	bool rock = false;  // a rock broke, no debris
};

struct Reveal {
	Tile tile;
	int64_t q = 0;
};

struct BrokenRock {
	std::string k;
	bool ember = false;
};

struct Res {
	bool ok = false;  // it took effect; only then energy is spent
	std::string msg;  // finished words for the player
	double energy = 0.0;
	std::vector<Stack> drops;  // appear on the tile
	OrderedMap<Skill, int64_t> xp;
	std::vector<Tile> changed;  // to draw again; a tile may stand twice
	std::vector<Fx> fx;
	std::string sound;

	int64_t consume = 0;         // pieces to take from the stack in hand
	std::optional<Stack> back;   // goes into the bag: what they take the place of
	std::vector<Reveal> reveal;  // quality stars to show
	bool jackpot = false;
	std::optional<Tile> open_chest;
	int64_t hay = 0;        // for the silo
	bool pet_bowl = false;  // was filled
	std::optional<BrokenRock> rock_broken;
};
