#include "rules/farm/day_cycle.h"

#include "base/rounding.h"
#include "data/buildings.h"
#include "data/db.h"
#include "data/l10n.h"
#include "maps/maps.h"
#include "rules/farm/contest.h"
#include "rules/farm/farm_rules.h"
#include "rules/farm/growth.h"
#include "rules/farm/world_gen.h"
#include "rules/story/house_move.h"
#include "rules/village/friendship.h"
#include "state/calendar.h"

#include <algorithm>

namespace {
constexpr int64_t MIDNIGHT = 2400, NEXT_MORNING = 3000;  // on the clock of the day that ends

// ---- before midnight

void sell(GameState& state, Summary& summary, Rng& rng) {
	if (!state.market) state.market = DayCycle::roll_market(rng);
	int64_t favoured = 0;
	for (const Slot& slot: state.shipping) {
		if (!slot) continue;
		const int64_t value = DayCycle::ship_value(state, *slot) * slot->n;
		summary.shipped.push_back({*slot, value});
		summary.groups[DayCycle::bill_group(slot->id)] += value;
		summary.base_total += value;
		if (DayCycle::market_group(slot->id) == state.market->group) favoured += value;
		state.collections.shipped[slot->id] += slot->n;
	}
	state.shipping.clear();
	const int64_t bonus = whole_part(double(favoured) * (state.market->mult - 1));
	summary.market = {state.market->group, state.market->mult, bonus};
	summary.total = summary.base_total + bonus;
	state.add_stat("market_bonus", bonus);
}

void pay(GameState& state, Summary& summary) {
	state.money += summary.total;
	state.earned += summary.total;
	state.add_stat("shipped_value", summary.total);
	if (!summary.passed_out) return;
	const int64_t taken = std::clamp<int64_t>(state.money / 10, 0, 1000);
	state.money -= taken;
	const std::optional<int64_t> faint = std::exchange(state.mines.faint, std::nullopt);
	summary.fainted = faint.has_value();
	summary.money_lost = taken + faint.value_or(0);
	state.add_stat("passed_out");
}

double morning_energy(const GameState& state, bool passed_out) {
	const double full = double(state.max_energy);
	if (passed_out) return full / 2;
	const int64_t late = std::max<int64_t>(Calendar::minutes_between(MIDNIGHT, state.time), 0);
	return full * (1 - double(late) / 240 * 0.5);
}

// ---- the new day

void turn_date(GameState& state) {
	state.time = Calendar::DAY_START;
	++state.days_played;
	if (++state.day <= Calendar::DAYS_PER_SEASON) return;
	state.day = 1;
	state.season = Calendar::next_season(state.season);
	if (state.season == Season::spring) ++state.year;
}

void draw_day(GameState& state, Rng& rng) {
	state.weather = state.tomorrow;
	state.tomorrow = DayCycle::roll_weather(state, rng);
	state.market = DayCycle::roll_market(rng);
	state.luck = double(round_half_away(rng.real(-0.1, 0.1) * 1000)) / 1000;
	if (state.flag("bus_desert")) state.luck = std::min(0.12, state.luck + 0.025);
}

void forget_mines(GameState& state) {
	for (auto map = state.maps.begin(); map != state.maps.end();)
		if (Maps::in_mines(map->first)) map = state.maps.erase(map);
		else ++map;
}

void wake_friends(GameState& state) {
	if (!state.spouse.empty()) state.stats.counts["days_married"] = state.absolute_day() - state.wedding_day;
	Pet& pet = state.pet;
	if (pet.arrived) {
		if (pet.bowl) pet.friendship = std::min<int64_t>(pet.friendship + 6, 1000);
		pet.bowl = is_wet(state.weather);
		pet.petted = false;
	}
	for (auto& [id, villager]: state.npc) {
		// At the limit a day without a talk costs nothing: the last heart begins exactly there, and would be lost at once.
		if (!villager.talked && villager.status == Relation::friends && villager.pts < Friendships::cap(state, id))
			villager.pts = std::max<int64_t>(villager.pts - 2, 0);
		villager.talked = villager.gifted = false;
		if (state.weekday() == Weekday::mon) villager.week = 0;
	}
}

void go_on_working(GameState& state, Summary& summary) {
	if (std::optional<ToolUpgrade>& tool = state.tool_upgrade; tool && --tool->days <= 0 && !tool->ready) {
		tool->ready = true;
		summary.messages.push_back(L::t("day_cycle.end_day.2"));
	}
	if (state.construction && --state.construction->days <= 0) summary.built.swap(state.construction);
	if (state.house.upgrade_days > 0 && --state.house.upgrade_days == 0) {
		move_house(state, state.house.level++);
		summary.messages.push_back(L::t("day_cycle.end_day.3"));
		for (const HouseUpgrade& upgrade: HOUSE_UPGRADES)
			if (upgrade.level == state.house.level)
				for (const std::string_view recipe: upgrade.recipes)
					if (state.recipes.learn(recipe))
						summary.messages.push_back(L::f("game_systems.learn_recipe.crafting", DB::item_name(recipe)));
	}
}
}

Summary DayCycle::end_day(GameState& state, bool passed_out, Rng& rng) {
	Summary summary;
	summary.passed_out = passed_out;
	sell(state, summary, rng);
	summary.rival = Rival::end_day(state, summary.total, state.weekday(), rng);
	pay(state, summary);

	// The day's meals end with it: they don't fill up the morning.
	state.max_energy -= state.buff_total("max_energy");
	state.buffs.clear();
	const double energy = morning_energy(state, passed_out);
	FarmRules::run_machines(
		state, Calendar::minutes_between(state.time, NEXT_MORNING), rng);  // still yesterday's season

	const Season season = state.season;
	turn_date(state);
	draw_day(state, rng);
	forget_mines(state);
	for (auto& [id, map]: state.maps) Growth::grow_map(state, id, state.season != season, rng);
	if (const MapState* farm = state.maps.find("farm"); farm && !farm->crows.empty())
		summary.messages.push_back(L::f("day_cycle.crows.landed", farm->crows.size()));
	WorldGen::nightly_spawns(state, rng);

	wake_friends(state);
	go_on_working(state, summary);
	summary.levels = state.pending_levels;  // each is settled when it has been shown
	state.energy = energy;
	state.health = state.max_health;
	state.shipped_today = summary.shipped;
	summary.tomorrow = preview(state);
	return summary;
}

Weather DayCycle::roll_weather(const GameState& state, Rng& rng) {
	if (state.day >= Calendar::DAYS_PER_SEASON || Calendar::festival_at(state.season, state.day + 1))
		return Weather::sun;
	struct Below {
		double chance;
		Weather weather;
	};
	static constexpr List<Below> seasons[] = {
		/* spring */ {{0.18, Weather::rain}, {0.22, Weather::storm}, {0.3, Weather::wind}},
		/* summer */ {{0.12, Weather::rain}, {0.25, Weather::storm}},
		/* fall */ {{0.18, Weather::rain}, {0.3, Weather::wind}},
		/* winter */ {{0.35, Weather::snow}},
	};
	static_assert(std::size(seasons) == count_of<Season>());
	const double drawn = rng.real();
	for (const Below& below: seasons[size_t(state.season)])
		if (drawn < below.chance) return below.weather;
	return Weather::sun;
}
