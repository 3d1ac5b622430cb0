#pragma once
// Somebody who comes to the village's feasts.
//
//   FeastGuest one(wanted, false);
//   if (one.go_to(feast)) one.wait(), one.meet_mayor();      // and what he opens begins
#include "shot.h"

#include "api/villagers.h"
#include "maps/maps.h"
#include "players/farmer.h"
#include "state/calendar.h"

struct FeastGuest : Farmer {
	FeastGuest(const Wanted& wanted, bool phone)
		: Farmer(phone ? Hands::fingers : Hands::keys, phone ? ivec2(2400, 1080) : wanted.size) {}

	bool go_to(const Festival& feast, int64_t time = 0) {  // 0: as it begins
		begin();
		wait();
		state().season = feast.season;
		state().day = feast.day;
		state().time = time > 0 ? time : feast.start - 60;
		state().weather = feast.season == Season::winter ? Weather::snow : Weather::sun;
		state().npc_state("narae").pts = 1500;
		for (const char* const item: {"kale", "melon", "pumpkin", "diamond", "wine"}) game->give(item, 3, 1, {}, false);
		Hooks::before_day_start(*game, false);
		game->start(game->warp_to(std::string(feast.map), {-1, -1}, {0, 1}, true));
		return play.until([&] { return game->here && map() == feast.map && game->root.hud_away; }, 5);
	}
	// Beside the mayor, on this side of him.
	void meet_mayor() {
		const Object* const mayor = game->ask<Villagers>().body("dubong");
		if (!mayor) return;
		const Tile at = tile_at(mayor->position);
		const Tile beside = game->free_place(at + Tile{0, 1}, &game->player).value_or(at + Tile{0, 1});
		game->player.position = middle(beside);
		game->player.face(at - beside);
		play.seconds(0.6);
		talk();
	}
	void fish() {
		const std::optional<Tile> pond = Maps::anchor(*game->here->def, "forest_pond");
		game->player.position = middle(pond.value_or(Tile()) + Tile{1, -2});
		game->player.face({0, -1});
		use(0.3);
	}
};
