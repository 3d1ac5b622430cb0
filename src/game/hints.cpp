// The line that tells what a press would do: a person comes before a place, a place before what lies or grows there.
#include "api/mines.h"
#include "data/db.h"
#include "data/l10n.h"
#include "game/item_use.h"
#include "maps/maps.h"
#include "rules/farm/farm_rules.h"

static const char* place_hint(SpotKind kind) {
	switch (kind) {
	case SpotKind::bed: return "game_systems.update_hint.1";
	case SpotKind::ship: return "game_systems.update_hint.2";
	case SpotKind::mail: return "game_systems.update_hint.3";
	case SpotKind::tv: return "game_systems.update_hint.4";
	case SpotKind::shop: return "game_systems.update_hint.5";
	case SpotKind::board: return "game_systems.update_hint.6";
	case SpotKind::bundle: return "game_systems.update_hint.7";
	case SpotKind::kitchen: return "game_systems.update_hint.8";
	case SpotKind::elevator: return "game_systems.update_hint.9";
	case SpotKind::mine_down: return "game_systems.update_hint.10";
	case SpotKind::pet_bowl: return "game_systems.update_hint.11";
	case SpotKind::minecart: return "game_systems.update_hint.12";
	case SpotKind::trash: return "game_systems.update_hint.13";
	default: return nullptr;
	}
}

static std::string object_hint(Game& game, const MapObject* object) {
	if (!object) return {};
	if (std::holds_alternative<Forage>(*object)) return L::t("game_systems.update_hint.14");
	if (const auto* placed = std::get_if<Placed>(object)) {
		if (placed->ready) return L::t("game_systems.update_hint.15");
		if (placed->id == "chest") return L::t("game_systems.update_hint.16");
	}
	if (!std::holds_alternative<Ladder>(*object)) return {};
	const std::string below = game.ask<Mines>().ladder_hint();
	return L::t("game_systems.update_hint.ladder") + (below.empty() ? "" : "  ·  " + below);
}

// Why it would not grow there: as a press would tell, by the rule for its kind.
static std::string seed_hint(const Ctx& here, Tile tile, const std::string& seed) {
	const Item& item = DB::item(seed);
	if (item.place != Place::nowhere) return {};
	return item.tree.empty() ? FarmRules::can_plant(here, tile, seed) : FarmRules::can_plant_tree(here, tile, seed);
}

static std::string held_hint(const Game& game, const Soil* soil, Tile tile) {
	const Stack* held = game.state->hotbar_slot();
	if (!held) return {};
	const Tool tool = DB::item(held->id).tool;
	if (DB::category(held->id) == Category::seeds) return seed_hint(*game.here, tile, held->id);
	const char* word = nullptr;
	if (tool == Tool::watering_can && soil && soil->wet && soil->crop) word = "watered";
	else if (tool == Tool::watering_can && Maps::is_water(*game.here->def, tile)) word = "refill";
	else if (tool == Tool::hoe && soil && !soil->crop) word = "select_seed";
	return word ? L::t(fmt::format("ui.{}", word)) : std::string();
}

std::string ItemUse::hint_at(Game& game, Tile tile) {
	if (!game.state || !game.here) return {};
	for (const Module* each: game.modules)
		if (std::string hint = each->hint_at(tile); !hint.empty()) return hint;
	const Spot* spot = game.here->def->spot_at(tile);
	if (const char* key = spot ? place_hint(spot->kind) : nullptr) return L::t(key);
	const Soil* soil = FarmRules::soil_at(*game.here, tile);
	if (soil && soil->crop && FarmRules::is_ripe(*soil->crop)) return L::t("game_systems.update_hint.17");
	const std::string hint = object_hint(game, FarmRules::obj_at(*game.here, tile));
	return hint.empty() ? held_hint(game, soil, tile) : hint;
}
