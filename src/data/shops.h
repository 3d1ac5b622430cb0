#pragma once
// Who sells what, where and when; what they buy; what the smith asks for a better tool.
// Words: "shops.<id>.name", "shops.<id>.greeting" (not of festival stalls), "shops.tool_upgrades.<level>.name".
#include "base/ordered_map.h"
#include "data/items.h"
#include "data/look.h"
#include "data/words.h"

// What is no item: a service of the keeper, or a larger backpack.
enum class Service { none, geode, tool_upgrade, build, house_upgrade, animals, backpack24, backpack36 };
template <> struct Names<Service> {
	static constexpr std::string_view all[] = {
		"", "geode", "tool_upgrade", "build", "house_upgrade", "animals", "backpack24", "backpack36"};
};

struct StockRow {
	std::string_view id;
	int price = 0;

	// It is offered only when all of these fit.
	std::optional<Season> season;
	int min_floor = 0;      // deepest floor of the mines reached
	std::string_view flag;  // that must be set
	Skill skill = Skill::farming;
	int min_level = 0;   // of that skill
	int hearts_any = 0;  // with some villager
	std::optional<Weather> weather;
	bool once = false;
	std::string_view after;  // what must have been bought before: a once_key

	bool recipe = false;  // not the thing, but how it is made
	Service special = Service::none;
	std::string_view currency;  // the statistic that pays; empty: money
};

struct Shop {
	std::string_view id;
	std::string_view owner;         // villager; none at the travelling cart
	std::string_view map, counter;  // counter: anchor
	Range hours;                    // clock times, the last one excluded
	List<Weekday> closed;
	std::string_view festival;  // the one at which it trades
	List<Category> buys;
	List<StockRow> stock;
};

struct ToolTier {
	int level = 0;
	int price = 0;
	Amount bars;
	int days = 2;
};

extern const Table<Shop> SHOPS;
constexpr int GEODE_FEE = 25;  // the smith asks it for each that he opens
constexpr ToolTier TOOL_UPGRADES[] = {{1, 2000, {"copper_bar", 5}}, {2, 5000, {"iron_bar", 5}},
	{3, 10000, {"gold_bar", 5}}, {4, 25000, {"iridium_bar", 5}}};

struct Shopper {  // what the stock depends on
	Season season = Season::spring;
	Weather weather = Weather::sun;
	int64_t deepest_floor = 0;
	int64_t max_hearts = 0;  // the most with any villager
	OrderedMap<std::string, bool> flags;
	OrderedMap<Skill, int64_t> levels;
	std::vector<std::string> bought_once;
	std::vector<StockRow> travel_stock;  // of the cart today
};

namespace shops {
bool is_open(std::string_view shop, Weekday weekday, int64_t time);
std::vector<StockRow> stock_for(std::string_view shop, const Shopper& shopper);
bool buys(std::string_view shop, std::string_view item);
std::string_view once_key(const StockRow& row);  // how a single purchase is remembered
std::string_view festival_shop(std::string_view festival);
Look cart_keeper();
}
