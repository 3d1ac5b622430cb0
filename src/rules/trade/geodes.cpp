#include "rules/trade/geodes.h"

#include "data/db.h"
#include "data/loot.h"

int Trade::rarity(std::string_view geode, std::string_view prize) {
	const Category kind = DB::category(prize);
	if (kind == Category::ore || kind == Category::resource || prize == "stone" || prize == "clay" || prize == "coal")
		return prize == "gold_ore" || prize == "iridium_ore" ? 1 : 0;
	int all = 0, own = 0;
	for (const Loot& each: GEODES[geode].loot) {
		all += each.weight;
		if (each.id == prize) own = each.weight;
	}
	if (own == 0) return 1;
	const double share = double(own) / all;
	return share < 0.012 ? 3 : share <= 0.03 ? 2 : 1;
}
