#pragma once
// What things do when they are used, what a tile rule's effects look like, and what modules have a say in.
// `slot` is the inventory's; whatever is used up is taken from there, if it still holds that item.
#include "api/game.h"
#include "data/items.h"
#include "rules/farm/farmer.h"

// What a press on a tile would do. The press itself, its hint and the way to it from afar all ask this.
struct Reach {
	enum By : uint8_t {
		nothing,
		tile,    // it offers something itself: rules/farm/offer.h
		others,  // people, animals and places of modules
		thing,   // it answers at least: a tree is shaken
	} by = nothing;
	std::string hint;    // in the player's words; may be empty. Where there is no answer, it is about what he holds
	bool waits = false;  // for a press of its own, even if one has clicked on it from afar: it might be regretted
};

namespace ItemUse {
Reach reach(Game&, Tile);

// ---- using
void offer_eat(Game&, int slot);  // asks; never of what makes ill
void eat(Game&, int slot);
bool use_consumable(Game&, const std::string& id, int slot);  // true: it took effect, or would change nothing
void use_special_tool(Game&, const std::string& id, Tile);    // without a swing: milk pail, shears, rods
void swing_weapon(Game&, int slot);

// ---- what follows from a tile rule
void play_fx(Game&, const Fx&);
void fill_pet_bowl(Game&);
void on_rock_broken(Game&, Tile, const Res&);
void add_hay(Game&, int64_t n);
void on_item_obtained(Game&, const Stack&);

// ---- questions
bool is_placed(const Item&);                      // it is used by setting it down
bool works_on_tiles(const Item&);                 // it does something to them: tools, seeds, all that is placed
std::optional<Tile> pet_bowl(const Game&);        // where it stands on this map
bool door_allowed(Game&, const std::string& to);  // false after telling why
bool warp_allowed(Game&, const std::string& to);
}
