#pragma once
// Somebody who goes down the mines with keys and mouse, a gamepad or fingers.
//
//   Digger one(Hands::fingers);
//   one.game->continue_game(Digger::outfit()), one.wait();
//   one.open(*one.place_of(SpotKind::mine_down));
//   if (const auto ladder = one.find_ladder()) one.open(*ladder);
#include "farmer.h"

struct Digger : Farmer {
	using Farmer::Farmer;

	static GameState outfit();  // at the entrance of the mines, with what one takes along

	template <class Thing> std::optional<Tile> nearest() const {
		std::vector<Tile> all = places<Thing>();
		return all.empty() ? std::nullopt : std::optional(all.front());
	}
	template <class Thing> std::vector<Tile> places() const {  // the nearest first
		std::vector<Tile> all;
		for (const auto& [tile, object]: *game->here->extra)
			if (std::get_if<Thing>(&object)) all.push_back(tile);
		std::sort(all.begin(), all.end(), [this](Tile a, Tile b) { return away(a) < away(b); });
		return all;
	}
	float away(Tile tile) const { return glm::distance(game->player.ground(), vec2(tile.col, tile.row) + 0.5f); }

	bool go_beside(Tile);             // and turns to it
	void open(Tile);                  // a ladder, a chest, the elevator
	bool dig(Tile);                   // until the rock there has broken
	void defend(double at_most = 6);  // against whoever is near
	std::optional<Tile> find_ladder();
};
