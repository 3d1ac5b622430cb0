#pragma once
// Gathers the pieces of a map: each model once, with all its places.
#include "models/model_cache.h"
#include "world/tiles/tile_pieces.h"

class PieceList {
public:
	// The name says which model it is, in every map alike. The tint colours what is drawn white.
	void add(const std::string& name, const Model::Recipe& recipe, const mat4& at, Colour tint = {}) {
		const auto [place, is_new] = places.try_emplace(name, pieces.size());
		if (is_new) pieces.push_back({ModelCache::get("piece:" + name, recipe), {}, {0, 0, 0}, 0});
		const auto light = [](float value) { return std::pow(value, 2.2f); };
		pieces[place->second].copies.push_back({at, {light(tint.r), light(tint.g), light(tint.b), 0}});
	}
	void shine(const std::string& name, Colour colour, float reach) {
		TilePieces::Piece& piece = pieces[places.at(name)];
		piece.shine = colour;
		piece.reach = reach;
	}
	TilePieces::Pieces take() { return std::move(pieces); }

private:
	std::unordered_map<std::string, size_t> places;
	TilePieces::Pieces pieces;
};
