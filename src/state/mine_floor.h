#pragma once
// What a floor of the mines has beside an ordinary map. Colours are six hexadecimal digits.
#include "state/map_object.h"

struct MineLight {
	std::string sun, ambient;
	double sun_strength = 0.3, ambient_strength = 0.3;
};

struct MineVent {
	Tile tile;
	bool lava = false;  // else spores
};

struct MineTrap {
	Tile tile;
	double phase = 0.0;  // [0, 1): where in its cycle it begins
};

struct MineMonster {
	std::string id;
	Tile tile;
	std::string elite;  // kind, empty: an ordinary one
};

struct MineBoss {
	std::string id;
	Tile at;
};

struct MineFloor {
	int floor_num = 1;
	MineSpecial special = MineSpecial::none;
	MineHazard hazard = MineHazard::rockfall;
	double depth = 0.0;  // 0 to 1, within its zone
	bool dark = false;
	std::string floor_color = "6e5440", liquid_color, lamp = "ffd9a0";
	std::vector<std::string> rock_colors, glow_colors;
	double glow_chance = 0.06;
	MineLight light;
	MapObjects objects;  // copied when the player arrives
	std::vector<MineMonster> monsters;
	std::optional<MineBoss> boss;
	std::vector<MineVent> vents;
	std::vector<MineTrap> traps;
	std::optional<Tile> ladder_at;  // there from the start
};
