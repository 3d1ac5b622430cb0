#include "entities/animals/wild.h"

#include "api/festivals.h"
#include "rules/farm/farm_rules.h"

constexpr int64_t EVENING = 1930;

void WildModule::enter_map(Ctx& here) {
	wild.reset();
	if (here.def->kind != MapKind::outdoor || game.ask<Festivals>().running()) return;  // too many people
	const auto free = [this](Tile tile) {
		return game.here && !FarmRules::blocks(*game.here, tile) && !game.here->map.soil.find(tile);
	};
	wild.emplace(
		*game.entities, Wildlife::Place{*here.def, game.state->season, game.state->weather, game.state->time, free});
}

void WildModule::frame(float seconds) {
	if (!wild || !game.here) return;
	if (const int birds = wild->advance(seconds, game.player.ground()); birds > 0) game.sfx("flap", -14);
}

void WildModule::tick(int64_t time) {
	if (wild && time == EVENING) wild->nightfall();
}
