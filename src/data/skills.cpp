#include "data/skills.h"

#include "base/rounding.h"
#include "data/l10n.h"

#include <algorithm>

namespace {
using enum Skill;

constexpr Profession rows[] = {
	{"rancher", farming, 5, "animal_price_20"},
	{"tiller", farming, 5, "crop_price_10"},
	{"coopmaster", farming, 10, "coop_master", "rancher"},
	{"shepherd", farming, 10, "shepherd", "rancher"},
	{"artisan", farming, 10, "artisan_40", "tiller"},
	{"agriculturist", farming, 10, "grow_10", "tiller"},
	{"fisher", fishing, 5, "fish_25"},
	{"trapper", fishing, 5, "trapper"},
	{"angler", fishing, 10, "fish_50", "fisher"},
	{"pirate", fishing, 10, "treasure_x2", "fisher"},
	{"mariner", fishing, 10, "crab_no_trash", "trapper"},
	{"luremaster", fishing, 10, "no_bait", "trapper"},
	{"forester", foraging, 5, "wood_25"},
	{"gatherer", foraging, 5, "forage_double"},
	{"lumberjack", foraging, 10, "hardwood", "forester"},
	{"tapper", foraging, 10, "tapper_fast", "forester"},
	{"botanist", foraging, 10, "forage_iridium", "gatherer"},
	{"tracker", foraging, 10, "tracker", "gatherer"},
	{"miner", mining, 5, "ore_plus1"},
	{"geologist", mining, 5, "gem_pairs"},
	{"blacksmith", mining, 10, "bars_50", "miner"},
	{"prospector", mining, 10, "coal_x2", "miner"},
	{"excavator", mining, 10, "geode_x2", "geologist"},
	{"gemologist", mining, 10, "gems_30", "geologist"},
	{"fighter", combat, 5, "hp_15_dmg_10"},
	{"scout", combat, 5, "crit_50"},
	{"brute", combat, 10, "dmg_15", "fighter"},
	{"defender", combat, 10, "hp_25", "fighter"},
	{"acrobat", combat, 10, "cooldown", "scout"},
	{"desperado", combat, 10, "crit_power", "scout"},
};
constexpr auto places = places_of(rows);
}

constinit const Table<Profession> PROFESSIONS(rows, places);

int64_t skills::level_for_xp(int64_t xp) {
	return std::upper_bound(std::begin(XP_TABLE), std::end(XP_TABLE), xp) - std::begin(XP_TABLE);
}

int64_t skills::harvest_xp(int64_t price) { return round_half_away(16 * std::log(0.018 * double(price) + 1)); }

int64_t skills::fish_xp(int64_t difficulty, int64_t quality, bool perfect, bool legendary) {
	const int64_t plain = std::max<int64_t>(1, (quality + 1) * 3 + difficulty / 3);
	return round_half_away(plain * (perfect ? 24 : 10) * (legendary ? 5 : 1), 10);
}

std::string skills::perk_text(Skill skill, int64_t level) {
	if (level < 1 || level > MAX_LEVEL) return "";
	return L::t(fmt::format("skills.perks.{}.{}", to_text(skill), level - 1));
}

std::vector<std::string_view> skills::professions_for(Skill skill, int64_t level, std::string_view parent) {
	std::vector<std::string_view> ids;
	for (const Profession& profession: PROFESSIONS)
		if (profession.skill == skill && profession.level == level && profession.parent == parent)
			ids.push_back(profession.id);
	return ids;
}
