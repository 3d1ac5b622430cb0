// Where he goes in the village.
#include "data/animals.h"
#include "data/buildings.h"
#include "data/bundles.h"
#include "data/museum.h"
#include "game/services.h"
#include "rules/animals/herd.h"
#include "rules/story/museum.h"
#include "rules/trade/offering.h"
#include "years/settler.h"

constexpr const char* GEODE_KINDS[] = {"geode", "frozen_geode", "magma_geode", "omni_geode"};
constexpr Amount BARS[] = {{"copper_bar", 5}, {"iron_bar", 5}, {"gold_bar", 5}, {"iridium_bar", 5}};  // a tool's levels
constexpr int64_t PRICES[] = {2000, 5000, 10000, 25000};
constexpr std::string_view SHARPENED[] = {"pickaxe", "axe", "watering_can", "hoe"};

void Settler::visit_the_village() {
	if (life.here->map_id == "farm") pack();
	see_the_board();
	if (!over()) greet_everybody();
	see_the_hall();
	go_shopping();
	see_the_smith();
	see_the_rancher();
	see_the_carpenter();
	see_the_museum();
	court();
	follow_hints();
	for (const char* map: {"clinic", "beach"}) {
		if (over() || state.time > 1900) break;
		travel(map);
		if (!over()) greet_everybody();
	}
	visit_friends();
	if (!over() && life.here->map_id == "tavern") {
		learn_at("tavern");
		count("shopping");
	}
}

// What is dearest to him comes first: the bag is small.
void Settler::pack() {
	put_away();
	const HouseUpgrade* const house = buildings::next_house_upgrade(state.house.level);
	if (house && state.money > house->price + 2000)
		for (const Amount& one: house->in) fetch(one.id, one.n);
	if (const auto next = next_tool(); next && !state.tool_upgrade) fetch(BARS[next->second].id, 5);
	if (state.board && state.board->accepted) fetch(state.board->item, state.board->count);
	for (const Bundle& bundle: BUNDLES) {
		if (!state.flag("can_read_bundles") || Trade::is_complete(state, bundle.id)) continue;
		const std::vector<bool> given = Trade::given(state, bundle.id);
		std::map<std::string_view, int64_t> all;
		for (size_t i = 0; i < bundle.slots.size(); ++i) {
			const BundleSlot& slot = bundle.slots.begin()[i];
			if (!given[i] && free_slots() > 7 && owns(slot.id, slot.quality) >= slot.n)
				fetch(slot.id, all[slot.id] += slot.n, slot.quality);
		}
	}
	for (const std::string_view piece: COLLECTION)
		if (Museum::wants(state, piece) && free_slots() > 5) fetch(piece);
	for (const char* geode: GEODE_KINDS)
		if (free_slots() > 4) fetch(geode, stored(geode));
	pack_gifts();
}

// ---- shops
bool Settler::at_counter(const std::string& shop) {
	const Shop& where = SHOPS[shop];
	const bool may_be_open =
		!has(where.closed, state.weekday()) && state.time < where.hours.max - 30 && state.time + 200 >= where.hours.min;
	if (over() || !may_be_open) return false;
	travel(std::string(where.map));
	while (!over() && state.time < where.hours.min) life.pass(10);
	people->catch_up();
	for (int waits = 0; waits < 6 && !over() && !people->serves(shop); ++waits) {
		life.pass(10);
		people->catch_up();
	}
	if (over()) return false;
	if (!people->serves(shop)) book.note(fmt::format("nobody at the counter of {} at {}", shop, state.time));
	return people->serves(shop) && shops::is_open(shop, state.weekday(), state.time);
}

int64_t Settler::buy_in(std::string_view shop, std::string_view id, int64_t n) {
	for (const StockRow& row: shops::stock_for(shop, Daily::shopper(state))) {
		if (row.id != id || n <= 0) continue;
		const Trade::Deal deal = Trade::buy(state, row, n);
		if (deal.outcome != Trade::Outcome::bought) return 0;
		if (deal.goods) life.hand_over(*deal.goods);
		story.on_bought(std::string(id), deal.n);
		book.note(fmt::format("bought {} {}{}", deal.n, row.recipe ? "recipe " : "", DB::item_name(id)));
		return deal.n;
	}
	return 0;
}

void Settler::learn_at(std::string_view shop) {
	for (const StockRow& row: shops::stock_for(shop, Daily::shopper(state)))
		if (row.recipe && !Trade::is_known(state, row) && state.money > 20 * row.price) buy_in(shop, row.id);
}

void Settler::go_shopping() {
	if (!at_counter("store")) return;
	if (state.backpack < 24 ? state.money > 2500 : state.backpack < 36 && state.money > 14000)
		buy_in("store", "backpack");
	for (const char* basics: {"wheat_flour", "sugar", "oil", "vinegar", "rice"})
		if (state.house.level > 0 && state.money > 3000) buy_in("store", basics, 3 - owns(basics));
	learn_at("store");
	meet("manseok");
	meet("narae");
	count("shopping");
}

// ---- services
std::optional<std::pair<std::string_view, int64_t>> Settler::next_tool() {
	for (int64_t level = 0; level < 4; ++level)
		for (const std::string_view id: SHARPENED) {
			const bool needs_it = id == "watering_can" && state.season != Season::winter && !is_wet(state.tomorrow);
			if (!tool(id) || FarmRules::tool_level(tool(id)) != level || (id == "hoe" && level > 0) || needs_it)
				continue;
			if (state.money > PRICES[level] + 1500 && owns(BARS[level].id) >= BARS[level].n)
				return std::pair(id, level);
		}
	return {};
}

void Settler::see_the_smith() {
	if (!at_counter("smithy")) return;
	if (state.tool_upgrade && state.tool_upgrade->ready) {
		ask_for(Service::tool_upgrade);
		book.note("fetched his tool");
	}
	for (const std::string metal: {"copper", "iron"})
		if (owns(metal + "_bar") < 5 && owns(metal + "_ore") < 25 && state.money > 9000)
			buy_in("smithy", metal + "_ore", 25);
	if (const auto next = next_tool(); next && !state.tool_upgrade && life.has(BARS[next->second].id) >= 5) {
		int answer = 0;  // as they lie in the bag
		for (const Slot& slot: state.inventory) {
			if (slot && slot->id == next->first) break;
			const bool offered = slot && std::count(std::begin(SHARPENED), std::end(SHARPENED), slot->id) > 0;
			answer += offered && FarmRules::tool_level(&*slot) < 4;
		}
		ask_for(Service::tool_upgrade, answer);
		if (state.tool_upgrade) book.note(fmt::format("gave his {} to the smith", next->first));
	}
	for (const char* geode: GEODE_KINDS)
		for (int64_t left = life.has(geode); left > 0 && state.money > 500 && free_slots() > 0; --left)
			ask_for(Service::geode);
	meet("cheolmin");
	count("smith");
}

void Settler::see_the_carpenter() {
	if (owns("wood") < 150 && state.money > 8000 && at_counter("carpenter")) {
		buy_in("carpenter", "wood", 300);
		buy_in("carpenter", "stone", 150 - owns("stone"));
	}
	const HouseUpgrade* const next = buildings::next_house_upgrade(state.house.level);
	if (next && state.house.upgrade_days == 0 && state.money > next->price + 5000 && at_counter("carpenter")) {
		for (const Amount& one: next->in) buy_in("carpenter", one.id, one.n - life.has(one.id));
		ask_for(Service::house_upgrade);
		if (state.house.upgrade_days > 0) book.note("ordered a larger house");
		meet("dasom");
		meet("taeo");
	}
	count("buildings");
}

void Settler::see_the_rancher() {
	std::map<std::string_view, int64_t> herd;
	int64_t all = 0;
	for (const FarmBuilding& home: state.buildings)
		for (const Animal& one: home.animals) {
			++herd[ANIMALS[one.kind].id];
			++all;
		}
	const auto buys = [&](const AnimalKind& kind) {  // a few of each
		const int64_t enough = kind.id == "chicken" || kind.id == "cow" ? 3 : 2;
		return herd[kind.id] < enough && Herd::room_for(state, kind.id) && state.money > kind.price + 1500;
	};
	const auto hay = [&] { return owns("hay") + state.stat("hay"); };
	if ((std::none_of(ANIMALS.begin(), ANIMALS.end(), buys) && hay() >= 3 * all) || !at_counter("ranch")) return;
	for (size_t i = ANIMALS.size(); i-- > 0;) {
		const AnimalKind& kind = ANIMALS.begin()[i];
		while (buys(kind)) {
			ask_for(Service::animals, int(i));
			++herd[kind.id];
			++all;
			book.note(fmt::format("bought a {}", kind.id));
		}
		if (herd[kind.id] > 0 && !tool(kind.tool)) buy_in("ranch", kind.tool);
	}
	if (hay() < 5 * all) buy_in("ranch", "hay", std::min(5 * all, (state.money - 500) / 50));
	meet("sunrye");
	meet("soi");
	count("animals");
}

// ---- the hall, the museum, the board
void Settler::see_the_hall() {
	if (over()) return;
	travel("hall");
	if (!state.flag("can_read_bundles")) {
		Services::use_spot(life, {.kind = SpotKind::bundle, .room = "crafts"}, {});
		life.settle();
		return go_and_meet("mir");
	}
	for (const Bundle& bundle: BUNDLES) {
		if (over() || Trade::is_complete(state, bundle.id)) continue;
		if (bundle.money > 0 && state.money > 2 * bundle.money + 2000) Trade::pay(state, bundle.id);
		for (size_t slot = 0; slot < size_t(state.backpack); ++slot) {
			const std::string what = state.inventory[slot] ? state.inventory[slot]->id : "";
			while (Trade::offer_to(state, bundle.id, slot))
				book.note(fmt::format("gave {} to the hall ({})", DB::item_name(what), bundle.id));
		}
		if (!Trade::is_complete(state, bundle.id)) continue;
		life.start(story.on_bundle_complete(std::string(bundle.id)));
		life.settle();
	}
	spend(10);
	count("hall");
}

void Settler::see_the_museum() {
	const auto brings = [&](std::string_view piece) { return life.has(piece) > 0 && Museum::wants(state, piece); };
	if (std::none_of(COLLECTION.begin(), COLLECTION.end(), brings)) return;
	travel("museum");
	for (const std::string_view piece: COLLECTION)
		if (!over() && brings(piece)) {
			story.donate(std::string(piece));
			book.note(fmt::format("gave {} to the museum", DB::item_name(piece)));
		}
	meet("sea");
	count("museum");
}

void Settler::see_the_board() {
	travel("town");
	if (!over()) {
		Services::use_spot(life, {.kind = SpotKind::board}, {});
		life.settle();
	}
}
