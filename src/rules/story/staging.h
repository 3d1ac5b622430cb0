#pragma once
// Where the people of a scene stand and go, so that nobody walks through a tree or stands in the kale.
//
//   const Tile aside = Staging::room_for(def, Staging::ground_of(def, scene, 0, {{"player", here}}), free);
//   for (const Tile corner: Staging::way(def, from, to, free)) ...
#include "data/scenes.h"
#include "state/map_def.h"

#include <functional>
#include <map>
#include <set>

namespace Staging {
using Free = std::function<bool(Tile)>;      // one can walk there
using People = std::map<std::string, Tile>;  // who stands where

Tile place_of(const MapDef&, const SceneStep&, Tile player);  // an anchor that the map lacks is the player's tile

// All on which people stand and walk and things are laid, from that step to the next fade.
using Ground = std::set<Tile>;
Ground ground_of(const MapDef&, const Scene&, size_t from, People);

// How far this part moves because something grows or stands there: to the nearest place that is free and has its water
// where the old one has it. Nothing: there is no such place. Rooms stay as they are.
std::optional<Tile> room_for(const MapDef&, Ground, const Free&);

// Where somebody turns on his way, the goal last. Straight on, as long as nothing is in the way; straight through it
// where there is no way round. Both ends may be taken: people sit down on chairs.
std::vector<Tile> way(const MapDef&, Tile from, Tile to, const Free&);
}
