// What the smith, the carpenter and the ranch do for money. Nothing is taken before all of it is there.
#include "api/animals.h"
#include "base/text.h"
#include "data/buildings.h"
#include "data/db.h"
#include "data/l10n.h"
#include "data/loot.h"
#include "data/shops.h"
#include "data/villagers.h"
#include "entities/story/story.h"
#include "state/inventory.h"

constexpr std::string_view GEODE_KINDS[] = {"geode", "frozen_geode", "magma_geode", "omni_geode"};  // in turn
constexpr std::string_view UPGRADABLE[] = {"hoe", "watering_can", "axe", "pickaxe"};

static Speaker keeper(std::string_view villager, std::string_view name) {
	return {L::t(name), VILLAGERS[villager].look.whole()};
}

Task<bool> StoryModule::shop_service(Service wanted) {
	switch (wanted) {
	case Service::geode: co_await crack_geodes(); co_return true;
	case Service::tool_upgrade: co_await upgrade_tool(); co_return true;
	case Service::house_upgrade: co_await upgrade_house(); co_return true;
	case Service::build:
		game.start(order_building());
		co_return true;  // not awaited: it closes the shop, and with that ends the task that has asked us
	case Service::animals: game.start(sell_animals()); co_return true;
	default: co_return false;
	}
}

// ---- geodes

static void crack(Game& game, const std::string& geode, const Stack& prize) {
	GameState& state = *game.state;
	if (state.money < GEODE_FEE || !Inventory::remove(state.inventory, geode)) return;
	state.money -= GEODE_FEE;
	state.add_stat("geodes");
	game.hand_over(prize);
	game.refresh_hud();
}

Task<> StoryModule::crack_geodes() {
	std::string answer = "again";
	while (answer == "again" && game.state) {
		const Slots& bag = game.state->inventory;
		const auto held = std::find_if(std::begin(GEODE_KINDS), std::end(GEODE_KINDS),
			[&](std::string_view kind) { return Inventory::count(bag, kind) > 0; });
		if (held == std::end(GEODE_KINDS)) co_return game.ui->toast(L::t("story.crack_geodes.1"));
		if (game.state->money < GEODE_FEE) co_return game.ui->toast(L::t("story.crack_geodes.2"));
		const std::string geode(*held);
		const Amount drawn = loot::open_geode(geode, game.rng).value_or(Amount{"stone", 3});
		const Stack prize = {std::string(drawn.id), drawn.n};
		answer = co_await game.ui->show(
			"geode", {.of = geode, .with = prize, .moment = [this, geode, prize] { crack(game, geode, prize); }});
	}
	game.ui->refresh_screen();
}

// ---- the smith

static const ToolTier* next_tier(const Slot& slot) {  // null: no tool that could be better
	if (!slot || std::find(std::begin(UPGRADABLE), std::end(UPGRADABLE), slot->id) == std::end(UPGRADABLE))
		return nullptr;
	const int64_t level = slot->d.lv.value_or(0);
	return level >= 0 && level < int64_t(std::size(TOOL_UPGRADES)) ? &TOOL_UPGRADES[level] : nullptr;
}

// "1,500 G · Copper Bar ×3"; empty: all of it is there.
static std::string lacks(const GameState& state, const ToolTier& tier) {
	const int64_t money = tier.price - state.money,
				  bars = tier.bars.n - Inventory::count(state.inventory, tier.bars.id);
	std::string all = money > 0 ? Text::money_text(money) + " G" : "";
	if (bars > 0) all += fmt::format("{}{} ×{}", all.empty() ? "" : " · ", DB::item_name(tier.bars.id), bars);
	return all;
}

void StoryModule::fetch_tool() {
	GameState& state = *game.state;
	const ToolUpgrade order = *state.tool_upgrade;
	const StackData data = {.lv = order.lv};
	if (Inventory::space_for(state.inventory, order.tool, 0, data, state.backpack) == 0)
		return game.ui->toast(L::t("story.tool_upgrade.10"));
	state.tool_upgrade.reset();
	game.give(order.tool, 1, 0, data);
	game.player.show_item(order.tool, 1.6f);
	game.ui->toast(L::f("story.tool_upgrade.1", DB::item_name(order.tool, data)), 3);
	on_event(Goal::upgrade_tool, order.tool);
}

Task<> StoryModule::upgrade_tool() {
	if (const std::optional<ToolUpgrade>& order = game.state->tool_upgrade) {
		if (order->ready) fetch_tool();
		else game.ui->toast(L::t("story.tool_upgrade.2"));
		co_return;
	}
	std::vector<size_t> places;
	std::vector<std::string> offers;
	for (size_t i = 0; i < game.state->inventory.size() && int64_t(i) < game.state->backpack; ++i) {
		const Slot& slot = game.state->inventory[i];
		const ToolTier* tier = next_tier(slot);
		if (!tier) continue;
		places.push_back(i);
		offers.push_back(L::f("story.tool_upgrade.3", DB::item_name(slot->id, slot->d),
			L::t(fmt::format("shops.tool_upgrades.{}.name", tier->level)), Text::money_text(tier->price),
			DB::item_name(tier->bars.id), tier->bars.n));
	}
	if (places.empty()) co_return game.ui->toast(L::t("story.tool_upgrade.4"));
	offers.push_back(L::t("story.tool_upgrade.5"));
	const Speaker smith = keeper("cheolmin", "story.tool_upgrade.7");
	const int chosen = co_await game.ui->offer(L::t("story.tool_upgrade.6"), offers, smith);
	if (chosen < 0 || size_t(chosen) >= places.size() || !game.state) co_return;

	GameState& state = *game.state;
	Slot& slot = state.inventory[places[size_t(chosen)]];
	const ToolTier* tier = next_tier(slot);
	if (!tier) co_return;
	if (const std::string lacking = lacks(state, *tier); !lacking.empty())
		co_return game.ui->toast(L::f("story.tool_upgrade.8", lacking));
	Inventory::remove(state.inventory, tier->bars.id, tier->bars.n);
	state.money -= tier->price;
	state.tool_upgrade = ToolUpgrade{.tool = slot->id, .lv = tier->level, .days = tier->days};
	slot.reset();
	game.refresh_hud();
	co_await game.ui->say(L::t("story.tool_upgrade.9"), smith);
}

// ---- the carpenter

// What it is good for, and what it takes.
static std::string told(const auto& plan, const std::string& words) {
	std::string materials;
	for (const Amount& one: plan.in)
		materials += fmt::format("{}{} {}", materials.empty() ? " · " : ", ", DB::item_name(one.id), one.n);
	return L::f("story.house_upgrade.3", L::t(words), Text::money_text(plan.price), materials, plan.days);
}

static std::vector<std::string> yes_or_no() { return {L::t("story.house_upgrade.4"), L::t("story.open_board.9")}; }

Task<> StoryModule::upgrade_house() {
	const House& house = game.state->house;
	const HouseUpgrade* plan = buildings::next_house_upgrade(house.level);
	if (!plan) co_return game.ui->toast(L::t("story.house_upgrade.1"));
	if (house.upgrade_days > 0) co_return game.ui->toast(L::t("story.house_upgrade.2"));
	const Speaker carpenter = keeper("dasom", "story.house_upgrade.5");
	const std::string question = told(*plan, fmt::format("buildings.house_upgrades.{}.desc", plan->level));
	if (co_await game.ui->offer(question, yes_or_no(), carpenter) != 0 || !game.state) co_return;

	GameState& state = *game.state;
	if (state.house.upgrade_days > 0 || state.house.level + 1 != plan->level) co_return;
	if (state.money < plan->price) co_return game.ui->toast(L::t("story.house_upgrade.6"));
	for (const Amount& one: plan->in)
		if (Inventory::count(state.inventory, one.id) < one.n)
			co_return game.ui->toast(L::f("story.house_upgrade.7", DB::item_name(one.id)));
	for (const Amount& one: plan->in) Inventory::remove(state.inventory, one.id, one.n);
	state.money -= plan->price;
	state.house.upgrade_days = plan->days;
	game.refresh_hud();
	co_await game.ui->say(L::t("story.house_upgrade.8"), carpenter);
}

Task<> StoryModule::order_building() {
	if (game.state->construction) co_return game.ui->toast(L::t("animals.start_placement.1"));
	game.ui->close_screen();
	std::vector<std::string> owned, offers;
	for (const FarmBuilding& one: game.state->buildings) owned.push_back(one.id);
	const std::vector<std::string_view> plans = buildings::buildable(owned);
	for (const std::string_view plan: plans)
		offers.push_back(
			fmt::format("{}  ({} G)", buildings::name(plan), Text::money_text(FARM_BUILDINGS[plan].price)));
	offers.push_back(L::t("story.tool_upgrade.5"));
	const Speaker carpenter = keeper("dasom", "story.house_upgrade.5");
	const int chosen = co_await game.ui->offer(L::t("story.build_menu.1"), offers, carpenter);
	if (chosen < 0 || size_t(chosen) >= plans.size() || !game.state) co_return;
	const std::string plan(plans[size_t(chosen)]);
	const std::string question = told(FARM_BUILDINGS[plan], fmt::format("buildings.farm_buildings.{}.desc", plan));
	if (co_await game.ui->offer(question, yes_or_no(), carpenter) != 0 || !game.state) co_return;
	co_await game.ask<Animals>().start_placement(plan);
}

// ---- the ranch

Task<> StoryModule::sell_animals() {
	game.ui->close_screen();
	co_await game.ask<Animals>().open_animal_shop();
}
