#pragma once
// The ways of the village: where its named places are today, which door leads where, and how to walk there. Built anew
// each morning, with all that blocks the player; only where no other way is left do villagers walk through it.
//
//   Ways ways(state);
//   const Ways::Place* bar = ways.anchor("tavern_bar");
//   for (const Tile step: ways.path("town", from, to)) ...
#include "base/paths.h"
#include "state/ctx.h"

#include <map>

class Ways {
public:
	struct Place {
		std::string map;
		Tile tile;
	};
	struct Link {  // from one map to the next
		std::string to;
		Tile exit, entry;  // on the old map, on the new one
	};

	explicit Ways(GameState& game);  // outlives this

	const Place* anchor(std::string_view name) const;  // null: no map has it
	const MapDef& def(const std::string& map) const { return *maps.at(map).def; }
	bool knows(const std::string& map) const { return maps.count(map); }

	// The maps to enter one after the other, with the fewest crossings; none when already there.
	std::vector<std::string> route(const std::string& from, const std::string& to) const;
	const Link* link(const std::string& from, const std::string& to) const;  // null: no direct way

	std::vector<Tile> path(const std::string& map, Tile from, Tile to);  // without `from`; at least `to`
	void look_again(const std::string& map);                             // things have changed there

	// Where one can stand for a while: no door, no way out, no spot. The nearest such place that one gets to from `near`.
	bool has_room(const std::string& map, Tile);
	// A chair at the table there, or else at another one; null: there is no table, or none is free.
	const Prop* seat(const std::string& map, Tile at, const std::function<bool(Tile)>& free) const;
	Tile free_place(const std::string& map, Tile near, const std::function<bool(Tile)>& free);

private:
	struct Ground {
		std::shared_ptr<const MapDef> def;
		std::vector<Link> links;
		std::optional<PathGrid> today, bare;  // with all that lies about; only what is built
	};
	void connect(const std::string& map);
	Ground& ground(const std::string& map);  // with its grids

	GameState& state;
	std::map<std::string, Ground, std::less<>> maps;
	std::map<std::string, Place, std::less<>> anchors;
};
