#pragma once
// A bare hall in the mines, with walls around it, and a fight in it.
//
//   Pit pit(7);                                              // the seventh floor's zone
//   const FoeRef slime = pit.fight.spawn("slime", {8, 6});
//   pit.player.at = {12.5f, 6.5f}, pit.pass(2);
#include "data/db.h"
#include "maps/maps.h"
#include "rules/mines/fight.h"

struct Pit {
	explicit Pit(
		int floor, uint64_t seed = 1, std::function<void(MapDef&)> change = [](MapDef&) {})
		: Pit(make(floor, change), seed) {}
	Pit(std::shared_ptr<const MapDef> def, uint64_t seed)  // any floor, with its rocks
		: state(GameState::new_game({}, 7)),
		  rng(seed),
		  here{state, "pit", def, state.map_state("pit"), rng, std::make_shared<MapObjects>(def->mine->objects)},
		  fight(here, Rng(seed)) {}

	GameState state;
	Rng rng;
	Ctx here;
	MineFight fight;
	Delver player{{12.5f, 10.5f}};
	std::vector<FightEvent> seen;  // all that has happened

	void step(float seconds = 1 / 60.f) {
		fight.step(seconds, player);
		player.invincible = std::max(0.f, player.invincible - seconds);
		for (FightEvent& one: fight.take_news()) {
			if (const auto* hurt = std::get_if<FightNews::PlayerHurt>(&one); hurt && hurt->flinches)
				player.invincible = 1;
			seen.push_back(std::move(one));
		}
	}
	void pass(float seconds) {
		for (float left = seconds; left > 0.0001f; left -= 1 / 60.f) step();
	}
	template <class News> int count() const {
		return int(
			std::count_if(seen.begin(), seen.end(), [](const auto& one) { return std::holds_alternative<News>(one); }));
	}

	static std::shared_ptr<const MapDef> make(int floor, const std::function<void(MapDef&)>& change) {
		const MineZone& zone = loot::zone_of(floor);
		MapDef def;
		def.id = "pit";
		def.kind = MapKind::mine;
		def.mine_theme = zone.id;
		def.width = 26;
		def.height = 20;
		def.rows.assign(20, "#" + std::string(24, 'm') + "#");
		def.rows.front() = def.rows.back() = std::string(26, '#');
		def.mine.emplace();
		def.mine->floor_num = floor;
		def.mine->hazard = MineHazard::dark;
		def.mine->depth = double(floor - zone.floors.min) / (zone.floors.max - zone.floors.min);
		change(def);
		return std::make_shared<const MapDef>(std::move(def));
	}
};
