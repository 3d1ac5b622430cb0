#include "base/rounding.h"
#include "data/db.h"
#include "rules/farm/day_cycle.h"

namespace {
struct Mult {
	double mult;
	int weight;
};
constexpr Mult MULTS[] = {{1.25, 50}, {1.5, 35}, {2.0, 15}};
constexpr Goods MARKET_GROUPS[] = {
	Goods::crops, Goods::animal, Goods::artisan, Goods::forage, Goods::fish, Goods::mineral};

int64_t bonus_percent(const GameState& state, Category category) {
	const auto with = [&state](std::string_view effect, int64_t percent) {
		return state.has_profession(effect) ? percent : 0;
	};
	switch (category) {
	case Category::vegetable:
	case Category::fruit:
	case Category::flower: return with("crop_price_10", 10);
	case Category::animal: return with("animal_price_20", 20);
	case Category::artisan: return with("artisan_40", 40);
	case Category::fish: return std::max(with("fish_50", 50), with("fish_25", 25));
	case Category::bar: return with("bars_50", 50);
	case Category::gem:
	case Category::mineral: return with("gems_30", 30);
	default: return 0;
	}
}
}

Goods DayCycle::market_group(std::string_view item) {
	switch (DB::category(item)) {
	case Category::vegetable:
	case Category::fruit:
	case Category::flower: return Goods::crops;
	case Category::animal: return Goods::animal;
	case Category::artisan: return Goods::artisan;
	case Category::forage:
	case Category::resource: return Goods::forage;
	case Category::fish:
	case Category::crustacean: return Goods::fish;
	case Category::ore:
	case Category::bar:
	case Category::gem:
	case Category::mineral:
	case Category::geode: return Goods::mineral;
	default: return Goods::other;
	}
}

Goods DayCycle::bill_group(std::string_view item) {
	const Category category = DB::category(item);
	if (category == Category::seeds) return Goods::crops;
	return category == Category::trash ? Goods::fish : market_group(item);
}

int64_t DayCycle::ship_value(const GameState& state, const Stack& stack) {
	const int64_t percent = 100 + bonus_percent(state, DB::category(stack.id));
	return whole_part(DB::sell_price(stack.id, stack.q, stack.d) * percent, 100);
}

Market DayCycle::roll_market(Rng& rng) {
	const Goods group = rng.pick(MARKET_GROUPS);
	const double mult = rng.pick_weighted(MULTS)->mult;
	Goods other = group;
	while (other == group) other = rng.pick(MARKET_GROUPS);
	const bool first = rng.chance(0.5);
	return {.group = group, .mult = mult, .hint = {first ? group : other, first ? other : group}};
}
