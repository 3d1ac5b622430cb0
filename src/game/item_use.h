#pragma once
// What things do when they are used, what a tile rule's effects look like, and what modules have a say in.
// `slot` is the inventory's; whatever is used up is taken from there, if it still holds that item.
#include "api/game.h"
#include "rules/farm/daily.h"

namespace ItemUse {
// ---- using
void offer_eat(Game&, int slot);  // asks; never of what makes ill
void eat(Game&, int slot);
bool use_consumable(Game&, const std::string& id, int slot);     // true: it was used up, and took effect
std::string can_place(const Ctx&, Tile, const std::string& id);  // empty: yes
Res place_item(Game&, Tile, const std::string& id);              // Res::consume: pieces that it takes
void use_special_tool(Game&, const std::string& id, Tile);       // those without a swing: milk pail, shears
void swing_weapon(Game&, int slot);
void fishing_press(Game&);
void fishing_release(Game&);

// ---- what follows from a tile rule
void play_fx(Game&, const Fx&);
void fill_pet_bowl(Game&);
void on_rock_broken(Game&, Tile, const Res&);
void add_hay(Game&, int64_t n);
void on_item_obtained(Game&, const std::string& id, int64_t n, int64_t q);

// ---- questions
std::string hint_at(Game&, Tile);           // what a press would do there; empty: nothing
std::optional<Tile> pet_bowl(const Game&);  // where it stands on this map
using Daily::ring_bonus;
bool door_allowed(Game&, const std::string& to);  // false after telling why
bool warp_allowed(Game&, const std::string& to);
}
