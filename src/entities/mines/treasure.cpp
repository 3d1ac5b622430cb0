// Chests. What is in them exists once, so it goes into the bag in one moment, or not at all.
#include "api/juice.h"
#include "data/db.h"
#include "data/l10n.h"
#include "entities/mines/mines.h"
#include "rules/farm/farm_rules.h"
#include "rules/mines/floor.h"
#include "state/inventory.h"

constexpr int64_t A_FIND = 300;  // gold: worth a little more noise

static Placed* chest_at(const Game& game, Tile tile) {
	Placed* const placed = game.here ? std::get_if<Placed>(FarmRules::obj_at(*game.here, tile)) : nullptr;
	return placed && (placed->treasure > 0 || !placed->vault.empty()) ? placed : nullptr;
}

void MinesModule::place_chest(Tile near) {
	const bool opened = game.state->flag(fmt::format("mine_chest_{}", floor_num()));
	if (opened || loot::treasure_at(floor_num()).size() == 0) return;
	const Tile at = MineGen::place_near(*game.here, near, game.player.tile());
	game.here->extra->set(at, Placed{.id = "chest", .items = Slots(), .treasure = floor_num()});
	game.refresh_tiles({at});
	game.fx.burst(Burst::sparkle, middle(at, 0.3f), 16);
}

std::string MinesModule::hint_at(Tile tile) const {
	return visit && chest_at(game, tile) ? L::t("game_systems.update_hint.16") : std::string();
}

bool MinesModule::interact_at(Tile tile) {
	if (!visit) return false;
	if (std::get_if<Ladder>(FarmRules::obj_at(*game.here, tile))) game.start(climb_down());
	else if (chest_at(game, tile)) game.start_here(open_chest(tile));
	else return false;
	return true;
}

// A vault is filled when somebody first tries to open it; the cheapest piece comes first.
static const Slots& goods_of(Placed& chest, Rng& rng) {
	Slots& goods = *chest.items;
	if (!goods.empty()) return goods;
	if (chest.vault.empty())
		for (const Amount& piece: loot::treasure_at(chest.treasure))
			goods.push_back(Stack{std::string(piece.id), piece.n});
	else
		for (int i = 0; i < 3; ++i)
			if (const auto found = loot::roll(MINE_ZONES[chest.vault].vault, rng))
				goods.push_back(Stack{std::string(found->id), found->n});
	const auto worth = [](const Slot& one) { return DB::sell_price(one->id) * one->n; };
	std::stable_sort(goods.begin(), goods.end(), [&](const Slot& a, const Slot& b) { return worth(a) < worth(b); });
	return goods;
}

static bool has_room(const GameState& state, const Slots& goods) {
	Slots bag = state.inventory;
	return std::all_of(goods.begin(), goods.end(),
		[&](const Slot& one) { return Inventory::add_stack(bag, *one, state.backpack) == 0; });
}

Task<> MinesModule::open_chest(Tile tile) {
	{
		const Hold moment = game.holds.hold("chest");
		game.sfx("rattle", -2);
		game.fx.burst(Burst::sparkle, middle(tile, 0.4f), 6, 0.4f);
		game.shake(0.05f);
		co_await seconds(0.55);
	}
	Placed* const chest = visit ? chest_at(game, tile) : nullptr;
	if (!chest) co_return;
	const Slots goods = goods_of(*chest, rng);
	if (!has_room(*game.state, goods)) {
		game.sfx("thud", -6);
		game.ui->toast("@{mines.open_treasure.2}");
		co_return;
	}
	if (chest->treasure > 0) game.state->set_flag(fmt::format("mine_chest_{}", chest->treasure));
	game.here->extra->erase(tile);
	game.refresh_tiles({tile});
	for (const Slot& one: goods) game.give(one->id, one->n);

	game.sfx("treasure");
	game.fx.burst(Burst::gold, middle(tile, 0.4f), 16);
	for (size_t i = 0; i < goods.size(); ++i) {
		if (i > 0) co_await seconds(0.3);
		game.player.show_item(goods[i]->id, 1);
		game.sfx("pickup", -4, game.ask<Juice>().run_note("treasure", 1));
	}
	if (!goods.empty() && DB::sell_price(goods.back()->id) * goods.back()->n >= A_FIND) {
		game.sfx("sparkle", -2);
		game.ask<Juice>().hitstop(0.07f);
		game.fx.burst(Burst::sparkle, game.player.position + vec3(0, 1.4f, 0), 14, 0.9f);
	}
	game.ui->toast("@{mines.open_treasure.1}", 2);
}
