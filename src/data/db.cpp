/*
 * Answers questions about single items: their names, how many stack, what they sell for and what
 * eating them does. Rows come from ITEMS and words from L. A derived good with a known source
 * takes its name and numbers from that source through source_of; quality then scales price and
 * energy, and health follows from energy unless the row sets its own.
 */
#include "data/db.h"

#include "base/rounding.h"
#include "data/l10n.h"

#include <algorithm>

namespace {
constexpr int price_percent[] = {100, 125, 150, 200};
constexpr int energy_percent[] = {100, 140, 180, 260};

bool has_quality(const Item& item) {
	switch (item.cat) {
	case Category::vegetable:
	case Category::fruit:
	case Category::flower:
	case Category::forage:
	case Category::fish:
	case Category::animal:
	case Category::artisan: return !item.noquality;
	default: return false;
	}
}

int with_quality(const Item& item, const int (&percent)[4], int64_t quality) {
	return has_quality(item) ? percent[std::clamp<int64_t>(quality, 0, 3)] : 100;
}

std::string key_of(std::string_view id, std::string_view end) { return fmt::format("items.{}.{}", id, end); }

// A name inside another name: Spanish begins it with a small letter.
std::string inside(std::string name) {
	// Only the letters A to Z are changed, so an accented capital stays as it is. An empty name
	// passes too, since name[0] is then the terminating null.
	if (L::current() == "es" && name[0] >= 'A' && name[0] <= 'Z') name[0] += 'a' - 'A';
	return name;
}

// Null for an item that is not derived, a stack without src or an unknown source; callers then
// keep the item's own values. A result also proves that item.dyn is set, so they use it unchecked.
const Item* source_of(const Item& item, const StackData& data) {
	return item.dyn && data.src ? ITEMS.find(*data.src) : nullptr;
}
}

std::string DB::category_name(Category category) {
	return category == Category::none ? "" : L::t(fmt::format("items.category_names.{}", to_text(category)));
}

std::string DB::item_name(std::string_view id, const StackData& data) {
	const Item* item = ITEMS.find(id);
	if (!item) return std::string(id);
	const std::string name = L::t(key_of(id, "name"));
	if (const Item* source = source_of(*item, data))
		return L::fill(L::t(key_of(id, "dyn.name")), {{"src", inside(L::t(key_of(source->id, "name")))}});
	const int64_t level = std::min<int64_t>(data.lv.value_or(0), 4);
	if (!item->upgrade || level <= 0) return name;
	return L::fill(L::raw(fmt::format("items.tool_tier.{}", level)), {{"tool", name}});
}

std::string DB::item_desc(std::string_view id) { return has_item(id) ? L::t(key_of(id, "desc")) : ""; }

int DB::stack_limit(std::string_view id) {
	const Item& item = ITEMS[id];
	if (item.stack > 0) return item.stack;
	switch (item.cat) {
	case Category::tool:
	case Category::weapon:
	case Category::ring:
	case Category::hat: return 1;
	default: return 999;
	}
}

bool DB::has_quality(std::string_view id) { return ::has_quality(ITEMS[id]); }

int64_t DB::sell_price(std::string_view id, int64_t quality, const StackData& data) {
	const Item& item = ITEMS[id];
	int64_t hundredths = item.price * 100;
	if (const Item* source = source_of(item, data))
		hundredths = source->price * item.dyn->price_percent + item.dyn->add * 100;
	// Both factors of 100 are divided out together, so no fraction is lost before: a price of 35
	// at quality 1 is 3500 * 125 / 10000 = 43.75, hence 44.
	return round_half_away(hundredths * with_quality(item, price_percent, quality), 100 * 100);
}

int64_t DB::energy_of(std::string_view id, int64_t quality, const StackData& data) {
	const Item& item = ITEMS[id];
	int64_t hundredths = item.edible.value_or(0) * 100;
	const Item* source = source_of(item, data);
	if (source && item.edible && item.dyn->energy_percent > 0 && source->edible.value_or(0) > 0)
		hundredths = *source->edible * item.dyn->energy_percent;
	if (hundredths <= 0) quality = 0;  // a better red mushroom is no more poisonous
	return round_half_away(hundredths * with_quality(item, energy_percent, quality), 100 * 100);
}

int64_t DB::health_of(std::string_view id, int64_t quality, const StackData& data) {
	const Item& item = ITEMS[id];
	// Without hp of its own an item gives 45 percent of its energy: 25 makes 11.25, hence 11.
	return item.hp > 0 ? item.hp : round_half_away(energy_of(id, quality, data) * 45, 100);
}
