#pragma once
// Where everybody and everything stands at each feast, as one looks down on it.
//
//   const Feast& feast = feast_of("luau");
//   for (const Guest& one: guests_of(feast, *game.here->def)) people.place(one.who, map, one.at, one.side, one.does);
#include "data/model_params.h"
#include "state/map_def.h"
#include "world/people/manners.h"
#include "world/people/poses.h"

struct SetPiece {
	std::string_view id;
	Tile at;  // its middle, from the anchor
	ModelParams params = {};
	bool blocks = true;
};

struct Feast {
	std::string_view id, anchor;
	std::string_view music = "festival";
	std::vector<SetPiece> pieces;
	Tile corner;                                                // of the picture, from the anchor
	std::vector<std::string_view> picture;                      // letters are guests: see feasts.cpp
	std::string_view anglers = "";                              // those who fish
	std::vector<std::pair<std::string_view, Tile>> goods = {};  // lie on the map's benches
	std::optional<Tile> all_look_at = {};                       // from the anchor; else friends face each other
	std::vector<Carried> hands = {};                            // what the guests have with them, in turn
	bool quiet = false;                                         // they watch, and say nothing
	bool wreaths = false;                                       // everybody wears one
};

struct Guest {
	std::string who;
	Tile at, side;
	HumanLoop does = HumanLoop::none;
	Carried carries = Carried::nothing;
	std::optional<Manner> manner = {};  // none: they talk
};

const Feast& feast_of(std::string_view festival);
Tile middle_of(const Feast&, const MapDef&);                // the anchor's tile
std::vector<Guest> guests_of(const Feast&, const MapDef&);  // all eighteen
TileArea ground_of(const SetPiece&, Tile anchor);           // the tiles that it covers
std::string_view host_of(std::string_view festival);        // of its stall; villager
