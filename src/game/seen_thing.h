#pragma once
// What a pixel shows: the nearest thing drawn there that answers a press, or a door. Whatever lies on the ground behind its
// picture is not meant. Roofs, trees and stones hide nothing: each has its own tile and no more.
//
//   if (const std::optional<SeenThing> thing = SeenThing::at(game, pixel)) hand.reach_for(*thing);
#include "game/item_use.h"

struct SeenThing {
	Tile tile;             // a press there is for it. A keeper has his counter's
	Ref<Object> who = {};  // it may walk on meanwhile; nothing: it stays where it is
	bool door = false;     // one walks into it

	static std::optional<SeenThing> at(Game&, vec2 pixel);  // nothing: the press means the ground
	// What the tool in the hand would hit, so many tiles from the player: it is for the tree whose crown is there, not for
	// the grass behind it. Nothing: the tile under the pixel is meant.
	static std::optional<Tile> struck(Game&, vec2 pixel, int reach = 1);
	void follow(Game&);         // to where it is by now
	bool answers(Game&) const;  // still
	Reach reach(Game&) const;   // what a press would do
};

struct OnlyWhoStandsThere {  // while it lasts, a press on the ground beside somebody doesn't mean him
	explicit OnlyWhoStandsThere(Game&);
	~OnlyWhoStandsThere() { exact = before; }

private:
	bool& exact;
	const bool before;
};
