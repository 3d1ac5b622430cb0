// Whom he meets, and where he goes in the village.
#include "years/settler.h"

#include "data/buildings.h"
#include "data/bundles.h"
#include "data/l10n.h"
#include "data/museum.h"
#include "data/quests.h"
#include "data/recipes.h"
#include "game/services.h"
#include "rules/animals/herd.h"
#include "rules/story/museum.h"
#include "rules/story/scenes.h"
#include "rules/trade/offering.h"
#include "rules/village/gifts.h"

#include <set>

// ---- talks and gifts
std::optional<size_t> Settler::gift_for(const std::string& villager) const {
	std::optional<size_t> best;
	double most = 0;
	for (size_t i = 0; i < size_t(state.backpack); ++i) {
		const Slot& slot = state.inventory[i];
		if (!slot || !Gifts::can_give(slot->id) || slot->id == "bouquet" || slot->id == "sea_pendant" ||
			promised.count(slot->id) || DB::category(slot->id) == Category::special)
			continue;
		const Taste taste = taste_for(villager, slot->id);
		const double worth = (taste == Taste::love      ? 80
								 : taste == Taste::like ? 45
														: 0) -
							 double(DB::sell_price(slot->id, slot->q)) / 8;
		if (worth > most) most = worth, best = i;
	}
	return best;
}

void Settler::press_on(const Neighbour& who) {
	const Tile there = who.day->tile();
	if (Hooks::interact_at(life, there)) life.settle();
	life.frame(0.6);  // a press too many means nothing
}

// He goes to somebody on this map, talks, and hands over what is wanted or liked.
bool Settler::meet(std::string_view villager) {
	const std::string id(villager);
	Neighbour& who = *people->find(id);
	if (over() || who.day->map != life.here->map_id || who.day->asleep) return false;
	const Tile there = who.day->tile();
	const auto beside =
		Maps::nearest(*life.here->def, there, [&](Tile tile) { return tile != there && life.walkable(tile); });
	if (!beside || std::hypot(beside->col - there.col, beside->row - there.row) > 2.2) return false;
	life.player.position = middle(*beside);
	Friendship& known = state.npc_state(id);
	const int64_t hand = std::exchange(state.hotbar, 0);
	if (!known.talked) press_on(who), spend(4);
	const auto offer = [&](size_t slot) {
		const Stack what = *state.inventory[slot];
		state.hotbar = int64_t(slot);
		press_on(who), spend(2);
		book.note(fmt::format("gave {} to {} ({})", DB::item_name(what.id), L::t("npcs." + id + ".name"),
			to_text(taste_for(id, what.id))));
	};
	for (size_t i = 0; i < size_t(state.backpack) && !over(); ++i) {
		const Slot& slot = state.inventory[i];
		if (!slot) continue;
		const bool asked = state.board && state.board->accepted && state.board->npc == id &&
						   state.board->item == slot->id && slot->n >= state.board->count - state.board->n;
		bool lost = false;
		for (const Quest& open: state.quests)
			lost |= STORY[open.id].target == id && !STORY[open.id].lost.item.empty() &&
					STORY[open.id].lost.item == slot->id;
		const bool promise = id == sweetheart &&
							 ((slot->id == "bouquet" && known.status == Relation::friends && state.hearts(id) >= 8) ||
								 (slot->id == "sea_pendant" && known.status == Relation::dating &&
									 state.hearts(id) >= 10 && state.house.level > 0));
		if (asked || lost || promise) offer(i);
	}
	if (!over() && VILLAGERS[id].social && Gifts::refusal(state, id).empty())
		if (const auto slot = gift_for(id)) offer(*slot);
	state.hotbar = hand;
	return true;
}

void Settler::greet_everybody() {
	for (const Villager& one: VILLAGERS)
		if (const Friendship& known = state.npc_state(std::string(one.id));
			!known.talked || (!known.gifted && known.week < 2))
			meet(one.id);
}

void Settler::visit_friends() {
	for (const Quest& open: std::vector<Quest>(state.quests))
		if (const StoryQuest& quest = STORY[open.id]; quest.goal == Goal::talk && !over() && state.time < 2000) {
			people->catch_up();
			travel(people->find(quest.target)->day->map);
			meet(quest.target);
		}
	follow_hints();
	for (const char* map: {"town", "tavern"}) {
		if (over() || state.time > 2130) return;
		travel(map);
		if (!over()) greet_everybody();
	}
	for (; !over() && state.time < 2300 && state.year > 1; spend(60)) follow_hints();
}

// His friends drop a word of where they can be found: he goes there.
void Settler::follow_hints() {
	std::set<std::string> maps;
	for (const Scene& scene: scenes()) maps.insert(scene.map);
	for (const std::string& map: maps) {
		if (over() || state.time > 2400) return;
		const Scene* const scene = map == life.here->map_id ? nullptr : Scenes::next(state, map);
		if (!scene) continue;
		const std::string id = scene->id;
		travel(map);
		if (!over() && Scenes::has_played(state, id)) book.note("saw " + id);
	}
}

// A few kinds that please most of them.
void Settler::pack_gifts() {
	std::map<std::string, double> liked;
	each_chest([&](const Slots& slots) {
		for (const Slot& slot: slots) {
			if (!slot || !Gifts::can_give(slot->id) || promised.count(slot->id) ||
				DB::category(slot->id) == Category::special)
				continue;
			double sum = 0;
			for (const Villager& one: VILLAGERS) {
				const Taste taste = taste_for(one.id, slot->id);
				const double worth = (taste == Taste::love      ? 80
										 : taste == Taste::like ? 45
																: 0) -
									 double(DB::sell_price(slot->id)) / 8;
				if (worth > 0 && state.npc_state(std::string(one.id)).week < 2)
					sum += one.id == sweetheart ? 6 * worth : worth;
			}
			liked[slot->id] = sum;
		}
	});
	std::vector<std::pair<double, std::string>> best;
	for (const auto& [id, sum]: liked)
		if (sum > 0) best.emplace_back(sum, id);
	std::sort(best.rbegin(), best.rend());
	for (size_t i = 0; i < best.size() && i < 6 && free_slots() > 4; ++i)
		fetch(best[i].second, std::min<int64_t>(4, stored(best[i].second)));
}

// ---- his sweetheart
void Settler::court() {
	if (over()) return;
	if (!state.spouse.empty()) return;  // they see each other every day
	Friendship& known = state.npc_state(sweetheart);
	if (life.here->map_id == "farm") {
		for (const std::string_view loved: VILLAGERS[sweetheart].love)
			if (known.week < 2 && life.has(loved) == 0 && fetch(loved)) break;
	}
	if (known.status == Relation::friends && state.hearts(sweetheart) >= 8 && life.has("bouquet") == 0 &&
		at_counter("store"))
		buy_in("store", "bouquet");
	if (known.status == Relation::dating && state.hearts(sweetheart) >= 10 && state.house.level > 0 &&
		is_wet(state.weather) && life.has("sea_pendant") == 0 && state.money > 6000 && at_counter("fishshop"))
		buy_in("fishshop", "sea_pendant");
	people->catch_up();
	const Neighbour* const who = people->find(sweetheart);
	if (!who || who->day->asleep) return;
	travel(who->day->map);
	meet(sweetheart);
	count("presents");
}

// ---- shops
bool Settler::at_counter(const std::string& shop) {
	if (over() || has(SHOPS[shop].closed, state.weekday())) return false;
	if (state.time >= SHOPS[shop].hours.max - 30) return false;
	if (SHOPS[shop].hours.min > state.time + 200) return false;
	travel(std::string(SHOPS[shop].map));
	while (!over() && !shops::is_open(shop, state.weekday(), state.time) && state.time < SHOPS[shop].hours.max)
		life.pass(10);
	people->catch_up();
	for (int waits = 0; waits < 6 && !over() && !people->serves(shop); ++waits) life.pass(10), people->catch_up();
	if (over()) return false;
	if (!people->serves(shop)) book.note(fmt::format("nobody at the counter of {} at {}", shop, state.time));
	return people->serves(shop) && shops::is_open(shop, state.weekday(), state.time);
}

int64_t Settler::buy_in(std::string_view shop, std::string_view id, int64_t n) {
	if (n <= 0) return 0;
	for (const StockRow& row: shops::stock_for(shop, Daily::shopper(state))) {
		if (row.id != id) continue;
		const Trade::Deal deal = Trade::buy(state, row, n);
		if (deal.outcome != Trade::Outcome::bought) return 0;
		if (deal.goods) life.hand_over(*deal.goods);
		story.on_bought(std::string(id), deal.n);
		book.note(fmt::format("bought {} {}{}", deal.n, row.recipe ? "recipe " : "", DB::item_name(id)));
		return deal.n;
	}
	return 0;
}

void Settler::go_shopping() {
	if (!at_counter("store")) return;
	if (state.backpack < 24 ? state.money > 2500 : state.backpack < 36 && state.money > 14000)
		buy_in("store", "backpack");
	if (state.house.level > 0)
		for (const char* basics: {"wheat_flour", "sugar", "oil", "vinegar", "rice"})
			if (state.money > 3000) buy_in("store", basics, 3 - owns(basics));
	for (const char* shop: {"store"})
		for (const StockRow& row: shops::stock_for(shop, Daily::shopper(state)))
			if (row.recipe && !Trade::is_known(state, row) && state.money > 20 * row.price) buy_in(shop, row.id);
	meet("manseok"), meet("narae");
	count("shopping");
}

constexpr Amount BARS[] = {{"copper_bar", 5}, {"iron_bar", 5}, {"gold_bar", 5}, {"iridium_bar", 5}};
constexpr std::string_view TOOLS_IN_ORDER[] = {"pickaxe", "axe", "watering_can", "hoe"};

std::optional<std::pair<std::string_view, int64_t>> Settler::next_tool() {
	constexpr int64_t PRICES[] = {2000, 5000, 10000, 25000};
	for (int64_t level = 0; level < 4; ++level)
		for (const std::string_view id: TOOLS_IN_ORDER) {
			if (!tool(id) || FarmRules::tool_level(tool(id)) != level || (id == "hoe" && level > 0)) continue;
			if (state.money < PRICES[level] + 1500 || owns(BARS[level].id) < BARS[level].n) continue;
			if (id == "watering_can" && state.season != ::Season::winter && !is_wet(state.tomorrow)) continue;
			return std::pair(id, level);
		}
	return {};
}

void Settler::see_the_smith() {
	const bool fetches = state.tool_upgrade && state.tool_upgrade->ready;
	if (!at_counter("smithy")) return;
	if (fetches) ask_for(Service::tool_upgrade), book.note("fetched his tool");
	for (const char* metal: {"copper", "iron"})
		if (owns(fmt::format("{}_bar", metal)) < 5 && owns(fmt::format("{}_ore", metal)) < 25 && state.money > 9000)
			buy_in("smithy", fmt::format("{}_ore", metal), 25);
	if (const auto next = next_tool(); next && !state.tool_upgrade && life.has(BARS[next->second].id) >= 5) {
		const std::string_view id = next->first;
		const Stack* const one = tool(id);
		int answer = 0;  // as they lie in the bag
		for (const Slot& slot: state.inventory) {
			if (slot && &*slot == one) break;
			const bool sharpened =
				slot && std::count(std::begin(TOOLS_IN_ORDER), std::end(TOOLS_IN_ORDER), slot->id) > 0;
			answer += sharpened && slot->d.lv.value_or(0) < 4;
		}
		ask_for(Service::tool_upgrade, answer);
		if (state.tool_upgrade) book.note(fmt::format("gave his {} to the smith", id));
	}
	for (const char* geode: {"geode", "frozen_geode", "magma_geode", "omni_geode"})
		while (!over() && life.has(geode) > 0 && state.money > 500 && free_slots() > 0) {
			const int64_t before = life.has(geode);
			ask_for(Service::geode);
			if (life.has(geode) == before) break;
		}
	meet("cheolmin");
	count("smith");
}

void Settler::see_the_carpenter() {
	if (owns("wood") < 150 && state.money > 8000 && at_counter("carpenter"))
		buy_in("carpenter", "wood", 300), buy_in("carpenter", "stone", 150 - owns("stone"));
	const HouseUpgrade* const next = buildings::next_house_upgrade(state.house.level);
	if (!next || state.house.upgrade_days > 0 || state.money < next->price + 5000 || !at_counter("carpenter"))
		return count("buildings");
	for (const Amount& one: next->in) buy_in("carpenter", one.id, one.n - life.has(one.id));
	const int64_t before = state.house.upgrade_days;
	ask_for(Service::house_upgrade);
	if (state.house.upgrade_days != before) book.note("ordered a larger house");
	meet("dasom"), meet("taeo");
	count("buildings");
}

void Settler::see_the_rancher() {
	const bool any = std::any_of(ANIMALS.begin(), ANIMALS.end(),
		[&](const AnimalKind& kind) { return Herd::room_for(state, kind.id) && state.money > kind.price + 1000; });
	int64_t herd = 0;
	for (const FarmBuilding& one: state.buildings) herd += int64_t(one.animals.size());
	const bool hay = herd > 0 && owns("hay") + state.stat("hay") < 3 * herd;
	if ((!any && !hay) || !at_counter("ranch")) return;
	for (size_t i = ANIMALS.size(); i-- > 0;) {  // one or two of each
		const AnimalKind& kind = ANIMALS.begin()[i];
		int64_t own = 0;
		for (const FarmBuilding& home: state.buildings)
			own += std::count_if(
				home.animals.begin(), home.animals.end(), [&](const Animal& one) { return one.kind == kind.id; });
		while (own < (kind.id == "chicken" || kind.id == "cow" ? 3 : 2) && Herd::room_for(state, kind.id) &&
			   state.money > kind.price + 1500) {
			ask_for(Service::animals, int(i)), ++herd, ++own;
			book.note(fmt::format("bought a {}", kind.id));
		}
		if (!kind.tool.empty() && kind.tool != "dig" && !tool(kind.tool))
			for (const FarmBuilding& home: state.buildings)
				for (const Animal& one: home.animals)
					if (one.kind == kind.id && !tool(kind.tool)) buy_in("ranch", kind.tool);
	}
	if (owns("hay") + state.stat("hay") < 5 * herd)
		buy_in("ranch", "hay", std::min<int64_t>(5 * herd, (state.money - 500) / 50));
	meet("sunrye"), meet("soi");
	count("animals");
}

// ---- the hall, the museum, the board
void Settler::see_the_hall() {
	if (over()) return;
	travel("hall");
	if (!state.flag("can_read_bundles")) {
		Services::use_spot(life, {.kind = SpotKind::bundle, .room = "crafts"}, {}), life.settle();
		if (!over() && state.flag("saw_spirit")) travel("tower"), meet("mir");
		return;
	}
	for (const Bundle& bundle: BUNDLES) {
		if (Trade::is_complete(state, bundle.id)) continue;
		if (bundle.money > 0 && state.money > 2 * bundle.money + 2000) Trade::pay(state, bundle.id);
		for (size_t slot = 0; slot < size_t(state.backpack); ++slot)
			for (std::string what = state.inventory[slot] ? state.inventory[slot]->id : "";
				 Trade::offer_to(state, bundle.id, slot);)
				book.note(fmt::format("gave {} to the hall ({})", DB::item_name(what), bundle.id));
		if (!Trade::is_complete(state, bundle.id)) continue;
		life.start(story.on_bundle_complete(std::string(bundle.id))), life.settle();
	}
	spend(10);
	count("hall");
}

void Settler::see_the_museum() {
	bool any = false;
	for (const std::string_view piece: COLLECTION) any |= life.has(piece) > 0 && Museum::wants(state, piece);
	if (!any || over()) return;
	travel("museum");
	if (over()) return;
	for (const std::string_view piece: COLLECTION)
		if (life.has(piece) > 0 && Museum::wants(state, piece))
			story.donate(std::string(piece)), book.note(fmt::format("gave {} to the museum", DB::item_name(piece)));
	meet("sea");
	count("museum");
}

void Settler::see_the_board() {
	if (over()) return;
	travel("town");
	Services::use_spot(life, {.kind = SpotKind::board}, {}), life.settle();
}

// ---- what somebody misses
void Settler::find_what_was_lost() {
	for (const Quest& open: std::vector<Quest>(state.quests)) {
		const StoryQuest& quest = STORY[open.id];
		if (quest.lost.item.empty() || over()) continue;
		if (life.has(quest.lost.item) == 0) {
			travel(std::string(quest.lost.map));
			for (const auto& [tile, object]: MapObjects(life.here->map.objects))
				if (const Dropped* lying = std::get_if<Dropped>(&object); lying && lying->s.id == quest.lost.item)
					apply(FarmRules::interact(*life.here, tile, nullptr), tile);
		}
		if (life.has(quest.lost.item) == 0 || over()) continue;
		people->catch_up();
		travel(people->find(quest.target)->day->map);
		meet(quest.target);
		count("quests");
	}
}

// ---- a day among people
// What is dearest to him comes first: the bag is small.
void Settler::pack() {
	put_away();
	if (const HouseUpgrade* next = buildings::next_house_upgrade(state.house.level);
		next && state.money > next->price + 2000)
		for (const Amount& one: next->in) fetch(one.id, one.n);
	if (const auto bars = next_tool(); bars && !state.tool_upgrade) fetch(BARS[bars->second].id, BARS[bars->second].n);
	if (state.board && state.board->accepted) fetch(state.board->item, state.board->count);
	for (const Bundle& bundle: BUNDLES) {
		if (!state.flag("can_read_bundles") || Trade::is_complete(state, bundle.id)) continue;
		const std::vector<bool> given = Trade::given(state, bundle.id);
		std::map<std::string_view, int64_t> all;
		for (size_t i = 0; i < bundle.slots.size(); ++i)
			if (const BundleSlot& slot = bundle.slots.begin()[i];
				!given[i] && free_slots() > 7 && owns(slot.id, slot.quality) >= slot.n)
				fetch(slot.id, all[slot.id] += slot.n, slot.quality);
	}
	for (const std::string_view piece: COLLECTION)
		if (Museum::wants(state, piece) && free_slots() > 5) fetch(piece);
	for (const char* geode: {"geode", "frozen_geode", "magma_geode", "omni_geode"})
		if (free_slots() > 4) fetch(geode, stored(geode));
	pack_gifts();
}

void Settler::visit_the_village() {
	if (life.here->map_id == "farm") {
		pack();
	}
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
	if (!over() && life.here->map_id == "tavern")
		for (const StockRow& row: shops::stock_for("tavern", Daily::shopper(state)))
			if (row.recipe && !Trade::is_known(state, row) && state.money > 20 * row.price) buy_in("tavern", row.id);
	count("shopping");
}
