// A press on a tile: talk, take, open.
#include "data/crops.h"
#include "data/db.h"
#include "game/farm_game.h"
#include "game/item_use.h"
#include "game/services.h"
#include "rules/farm/farm_rules.h"

bool FarmGame::interact(Tile tile, bool quiet) {
	if (!here) return false;
	if (player.is_busy() || holds) return true;
	if (Hooks::interact_at(*this, tile)) return true;
	if (const Spot* spot = here->def->spot_at(tile)) {
		const Spot used = *spot;  // the map may go with what it does
		Services::use_spot(*this, used, tile);
		return true;
	}
	if (harvest_by_hand(tile)) return true;

	const Res res = FarmRules::interact(*here, tile, in_hand());
	if (res.ok) {
		if (res.consume > 0 && in_hand()) take_from(int(state->hotbar), std::string(in_hand()->id), res.consume);
		if (!res.drops.empty() && !res.sound.empty()) player.act(HumanAction::harvest, {}, 2.4f);
		apply_result(res, tile);
		return true;
	}
	if (quiet) return false;
	if (!res.msg.empty()) {
		ui->toast(res.msg, 2.2f);
		sfx("thud", -8);
	} else if (in_hand() && DB::item(in_hand()->id).edible.value_or(-1) >= 0) {
		ItemUse::offer_eat(*this, int(state->hotbar));
	}
	return true;
}

// Several ripe ones side by side are taken as one wave; a single one by the usual rule.
bool FarmGame::harvest_by_hand(Tile tile) {
	const Soil* soil = FarmRules::soil_at(*here, tile);
	if (!soil || !soil->crop || !FarmRules::is_ripe(*soil->crop) || CROPS[soil->crop->id].scythe) return false;
	if (FarmRules::obj_at(*here, tile)) return false;
	const std::vector<ChainLink> chain = FarmRules::harvest_chain(*here, tile);
	if (chain.size() < 2) return false;
	player.act(HumanAction::harvest, {}, 2.4f);
	harvest_wave(chain);
	return true;
}
