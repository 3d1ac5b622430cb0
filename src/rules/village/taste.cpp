/*
 * Finds a villager's taste for an item by searching lists, the item's own name before its
 * category.
 */
#include "rules/village/taste.h"

#include "data/db.h"
#include "data/villagers.h"

Taste taste_for(std::string_view villager, std::string_view item) {
	const Villager& who = VILLAGERS[villager];
	const Category kind = DB::category(item);
	const std::string whole_kind = fmt::format("cat:{}", to_text(kind));
	const std::pair<Taste, const List<std::string_view>*> lists[] = {
		{Taste::love, &who.love}, {Taste::hate, &who.hate}, {Taste::like, &who.like}, {Taste::dislike, &who.dislike}};
	// All four lists are searched for the item first, so a liked item stays liked although its
	// category is hated.
	for (const std::string_view wanted: {item, std::string_view(whole_kind)})
		for (const auto& [taste, list]: lists)
			if (has(*list, wanted)) return taste;
	return kind == Category::trash ? Taste::hate : Taste::neutral;
}
