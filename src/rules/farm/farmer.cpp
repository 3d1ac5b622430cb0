#include "rules/farm/farmer.h"

#include "data/db.h"
#include "data/skills.h"

#include <cstdlib>

// ---- strength
Life::Strain Life::spend_energy(GameState& state, double amount) {
	const bool before = is_exhausted(state);
	state.energy -= amount;
	return {.exhausted = !before && is_exhausted(state), .collapsed = state.energy <= COLLAPSE};
}

// Not even when the highest energy has fallen below what he has.
void Life::restore(GameState& state, double energy, double health) {
	state.energy = std::max(state.energy, std::min(double(state.max_energy), state.energy + energy));
	state.health = std::max(state.health, std::min(state.max_health, state.health + int64_t(health)));
}

bool Life::is_exhausted(const GameState& state) { return state.energy <= 0; }

void Life::fit_energy(GameState& state) {
	state.max_energy =
		ENERGY + DB::item("stardrop").max_energy_up * int64_t(state.stardrops.size()) + state.buff_total("max_energy");
}

// ---- meals
static void add_buff(GameState& state, const Stack& meal) {
	const Item& item = DB::item(meal.id);
	if (item.buffs.size() == 0) return;
	const MealKind kind = item.cat == Category::cooking ? MealKind::food : MealKind::drink;
	std::erase_if(state.buffs, [&](const ActiveBuff& old) {
		return old.src == meal.id || (kind == MealKind::food && old.kind == MealKind::food);
	});
	ActiveBuff buff{.src = meal.id, .kind = kind, .minutes = item.buff_minutes, .text = DB::item_name(meal.id, meal.d)};
	for (const Buff& one: item.buffs) buff.stats[std::string(one.stat)] = one.amount;
	state.buffs.push_back(std::move(buff));
}

void Life::eat(GameState& state, const Stack& meal) {
	restore(state, double(DB::energy_of(meal.id, meal.q, meal.d)), double(DB::health_of(meal.id, meal.q, meal.d)));
	add_buff(state, meal);
	fit_energy(state);
}

void Life::eat_stardrop(GameState& state) {
	state.stardrops.push_back(state.days_played);
	fit_energy(state);
	state.energy = double(state.max_energy);
}

bool Life::digest(GameState& state, int64_t minutes) {
	for (ActiveBuff& buff: state.buffs) buff.minutes -= minutes;
	if (std::erase_if(state.buffs, [](const ActiveBuff& buff) { return buff.minutes <= 0; }) == 0) return false;
	fit_energy(state);
	return true;
}

// ---- rings
double Life::ring_bonus(const GameState& state, std::string_view kind) {
	double sum = 0;
	for (const std::string& ring: state.rings) {
		std::string_view rest = DB::item(ring).effect;
		while (!rest.empty()) {
			const std::string_view part = rest.substr(0, rest.find('+'));
			rest.remove_prefix(std::min(rest.size(), part.size() + 1));
			if (!part.starts_with(kind)) continue;
			const std::string number(part.substr(kind.size()));
			char* end = nullptr;
			const double amount = std::strtod(number.c_str(), &end);
			sum += number.empty() || *end ? 1 : amount;
		}
	}
	return sum;
}

double Life::luck(const GameState& state) { return state.luck + 0.02 * double(state.buff_total("luck")); }
double Life::speed_bonus(const GameState& state) { return 0.6 * double(state.buff_total("speed")); }
double Life::magnet(const GameState& state) {
	return 2.3 + 0.8 * double(state.buff_total("magnet")) + ring_bonus(state, "magnet");
}

// ---- hats
bool Life::wears(const GameState& state, std::string_view item) {
	const Look& look = state.profile.look;
	return look.own_hat && DB::category(item) == Category::hat && DB::item(item).hat == to_text(look.hat);
}

void Life::change_hat(GameState& state, std::string_view item) {
	Look& look = state.profile.look;
	const bool off = wears(state, item);
	const Hat own = look.own_hat.value_or(look.hat);
	const std::optional<Hat> wanted = off ? std::nullopt : from_text<Hat>(DB::item(item).hat);
	look.hat = wanted.value_or(own);
	look.own_hat = wanted ? std::optional(own) : std::nullopt;
}

void Life::miss_hat(GameState& state) {
	Look& look = state.profile.look;
	if (!look.own_hat) return;
	for (const Slot& slot: state.inventory)
		if (slot && wears(state, slot->id)) return;
	look.hat = *look.own_hat;
	look.own_hat.reset();
}

// ---- experience
std::vector<int64_t> Life::gain_xp(GameState& state, Skill skill, int64_t amount) {
	std::vector<int64_t> levels;
	if (amount <= 0) return levels;
	int64_t& xp = state.skills[skill];
	const int64_t before = skills::level_for_xp(xp);
	xp += amount;
	for (int64_t level = before + 1; level <= skills::level_for_xp(xp); ++level) {
		state.pending_levels.push_back({skill, level});
		levels.push_back(level);
	}
	return levels;
}
