#include "stages/nights.h"

#include "data/l10n.h"
#include "rules/farm/day_cycle.h"

static void sell(Summary& night, std::initializer_list<Stack> goods) {
	const GameState state;
	for (const Stack& stack: goods) {
		const int64_t value = DayCycle::ship_value(state, stack) * stack.n;
		night.shipped.push_back({stack, value});
		night.groups[DayCycle::bill_group(stack.id)] += value;
		night.base_total += value;
	}
	night.total = night.base_total;
}

Summary Sample::night(std::string_view kind) {
	Summary night;
	night.market = {Goods::fish, 1.25, 0};
	night.tomorrow = {.ripe = 12, .weather = Weather::sun, .occasion = Occasion{Occasion::heart, "narae"}};
	night.rival = ContestWeek{3250, 2890, Weekday::thu, std::nullopt};
	if (kind == "empty") {
		night.tomorrow = {.weather = Weather::rain};
		night.rival = {};
		return night;
	}
	sell(night, {{"parsnip", 14}, {"parsnip", 3, 2}, {"egg", 4}, {"cauliflower", 2, 1}});
	if (kind == "rich") {
		sell(night, {{"wine", 6, 0, {.src = "grape"}}, {"salmon", 3, 1}, {"large_milk", 5, 3}, {"amethyst", 2},
						{"pumpkin", 40, 2}, {"cheese", 12, 2}, {"daffodil", 5}, {"wool", 7}, {"tuna", 1, 2}});
		night.market = {Goods::crops, 2, 8150};
		night.total += night.market.bonus;
		night.passed_out = true;
		night.money_lost = 1000;
		night.messages = {L::t("day_cycle.end_day.2"), L::t("day_cycle.end_day.3")};
		night.tomorrow = {.ripe = 128,
			.ready = 14,
			.weather = Weather::storm,
			.occasion = Occasion{Occasion::festival, "calendar.festivals.summer_28.name"}};
	}
	if (kind == "won" || kind == "lost") {
		const bool won = kind == "won";
		const ContestResult result{.won = won,
			.player = won ? 6420 : 2180,
			.rival = 5310,
			.prize = won ? 300 : 0,
			.attitude = 2,
			.warmer = won};
		night.rival = ContestWeek{result.player, result.rival, Weekday::sun, result};
	}
	if (kind == "levels") night.levels = {{Skill::farming, 5}, {Skill::farming, 6}};
	return night;
}

Letter Sample::letter(bool full) {
	Letter letter{.from = L::k("rival.name"), .title = "", .text = L::k("rival.result.won.2")};
	if (!full) return letter;
	letter.title = L::k("day_summary.level_up.1");
	for (const char* key: {"day_summary.rival.announce", "day_summary.level_up.5", "rival.result.lost.3"})
		letter.text += "\n\n" + L::k(key);
	letter.items = {{"parsnip_seeds", 15}, {"cheese", 2}, {"wood", 50}};
	letter.money = 1500;
	letter.recipe = "scarecrow";
	return letter;
}
