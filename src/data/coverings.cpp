/*
 * Turns the two colours of a covering's model into six-digit hexadecimal text, and finds a
 * covering again by its surface and base colour.
 */
#include "data/coverings.h"

#include <fmt/format.h>

std::string Coverings::colour(const Item& item) { return fmt::format("{:06x}", item.model.c); }
std::string Coverings::accent(const Item& item) { return fmt::format("{:06x}", item.model.c2); }

const Item* Coverings::find(std::string_view surface, std::string_view wanted) {
	if (wanted.empty()) return nullptr;
	for (const Item& item: ITEMS)
		if (item.surface == surface && colour(item) == wanted) return &item;
	return nullptr;
}
