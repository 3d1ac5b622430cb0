#pragma once
// The country around the farm, with a mark where the player is.
//
//   page.add<WorldMap>(ui, game).at_least(900, 440);
//
// Its pictures are kept until the next day. A new one takes 5 to 40 ms, so they are painted one a frame.
#include "api/game.h"
#include "engine/ui/ui.h"

class WorldMap : public UI::Fluent<WorldMap> {
public:
	explicit WorldMap(Game& of) : game(of) {}
	const char* kind() const override { return "map"; }
	void frame(double seconds) override;
	void draw(UI::Canvas&) override;

	struct Place {
		std::string area;  // one of the outdoor maps
		Tile tile;         // indoors: the house's door; in the mines: their entrance
	};
	static Place place_of(const GameState&, const std::string& map_id, Tile);

private:
	void draw_name(UI::Canvas&, std::string_view map, UI::Area picture) const;
	void draw_mark(UI::Canvas&, vec2 at) const;
	Game& game;
	float clock = 0;
};
