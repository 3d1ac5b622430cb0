// Three years of a farmer who also reads his letters and does what is asked of him. `./test diary` leaves what he wrote in
// build/test, as diary.txt in the player's folder: to be read for sense, and for quests that wait too long.
//
// What no window-less farmer can do is taken from the tables: fish by what bites, the mines by five floors a visit.
#include "simple_farmer.h"

#include "api/story.h"
#include "base/files.h"
#include "data/buildings.h"
#include "data/bundles.h"
#include "data/fish.h"
#include "data/mines.h"
#include "data/museum.h"
#include "data/quests.h"
#include "data/recipes.h"
#include "data/villagers.h"
#include "game/services.h"
#include "rules/story/museum.h"
#include "rules/village/friendship.h"

#include <doctest/doctest.h>

namespace {
class Newcomer : public SimpleFarmer {
public:
	using SimpleFarmer::SimpleFarmer;
	std::string book;  // the days on which something happened

private:
	Story& story() { return life.ask<Story>(); }

	int64_t keeps(const Stack& stack) const override {
		if (stack.id == "fiber" || stack.id == "egg") return 50;
		if (DB::category(stack.id) == Category::bar || stack.id == "coal") return 5;
		if (state.board && state.board->accepted && state.board->item == stack.id) return state.board->count;
		if (state.backpack == 12) return 0;  // or the harvest finds no room
		if (Museum::wants(state, stack.id)) return 1;
		return state.flag("can_read_bundles") ? wanted_in_the_hall(stack) : 0;
	}

	void errands() override {
		const int64_t money = state.money;
		while (!state.mailbox.empty()) Services::use_spot(life, {.kind = SpotKind::mail}, {}), life.settle();
		for (const char* id: {"straw_hat", "winter_beanie", "cowboy_hat", "wooden_blade", "pizza"})
			Inventory::remove(state.inventory, id);  // into the chest at home
		if (state.backpack < 36 && pay(state.backpack == 12 ? 2000 : 10000, "a backpack")) state.backpack += 12;
		move_in();
		const std::vector<Quest> open = state.quests;
		for (const Quest& one: open)
			if (state.time < 2300) pursue(STORY[one.id]);
		if (state.time < 2300) visit_the_village();

		std::string today;
		const auto list = [&](const char* what, const std::vector<std::string>& all, size_t& told) {
			for (; told < all.size(); ++told) today += fmt::format("  {} {}", what, all[told]);
		};
		list("read", state.mail_read, letters), list("done", state.quests_done, quests);
		list("achieved", state.achievements, fame), list("room", state.rooms_done, rooms);
		if (std::exchange(requests, state.stat("requests")) != state.stat("requests")) today += "  a request";
		today += std::exchange(shopping, {});
		if (today.empty()) return;
		book += fmt::format("{} {:6} {:2}  {:7} G, {:+}  {}\n", state.year, to_text(state.season), state.day,
			state.money, state.money - money, today);
		notes += today;
	}

	// ---- things
	bool pay(int64_t price, std::string_view what = {}) {
		if (state.money < price + 500) return false;  // seeds for tomorrow
		state.money -= price;
		if (!what.empty()) shopping += fmt::format("  bought {}", what);
		return true;
	}
	int64_t price_of(std::string_view id) const {  // in the village; 0: nobody sells it today
		for (const std::string_view shop: {"store", "smithy", "carpenter", "ranch"})
			for (const StockRow& row: shops::stock_for(shop, Daily::shopper(state)))
				if (row.id == id && !row.recipe && row.special == Service::none) return row.price;
		return 0;
	}
	bool get(std::string_view id, int64_t n) {
		const int64_t missing = n - life.has(id);
		if (missing <= 0) return true;
		if (Inventory::space_for(state.inventory, id, 0, {}, state.backpack) < missing) return false;
		if (id.ends_with("_bar")) {  // smelted from what the smith sells
			const std::string ore = std::string(id.substr(0, id.find('_'))) + "_ore";
			const int64_t price = price_of(ore) * 5 + price_of("coal");
			if (price_of(ore) == 0 || !pay(price * missing, fmt::format("{} {}", missing, id))) return false;
		} else if (const int64_t price = price_of(id);
				   price == 0 || !pay(price * missing, fmt::format("{} {}", missing, id))) {
			return false;
		}
		life.give(std::string(id), missing);
		return life.has(id) >= n;
	}
	bool make(std::string_view id, bool cooked) {
		const auto& known = cooked ? state.recipes.cooking : state.recipes.crafting;
		const Recipe* recipe = recipes::find(id);
		if (!recipe || std::find(known.begin(), known.end(), id) == known.end()) return false;
		for (const Ingredient& part: recipe->in)
			if (!get(part.key == "any_egg" ? "egg" : part.key, part.n)) return false;
		for (const Ingredient& part: recipe->in) Inventory::remove(state.inventory, part.key, part.n);
		life.give(std::string(id), recipe->out);
		story().on_made(cooked, std::string(id));
		return true;
	}
	void order(Service wanted) { life.visitor.answers = {0}, life.start(ask_for(wanted)), life.settle(); }
	Task<> ask_for(Service wanted) { (void)co_await story().shop_service(wanted); }

	void cut_weeds() {
		life.go("farm");
		const Ctx farm = at_work();
		std::vector<Tile> weeds;
		for (const auto& [tile, object]: farm.map.objects)
			if (const Debris* one = std::get_if<Debris>(&object); one && one->k == DebrisKind::weeds)
				weeds.push_back(tile);
		for (const Tile tile: weeds)
			if (life.has("fiber") < 20 && awake()) use(farm, "scythe", tile);
	}

	// ---- quests
	void pursue(const StoryQuest& quest) {
		life.pass(20);
		if (!quest.lost.item.empty()) return bring_back(quest);
		switch (quest.goal) {
		case Goal::craft: return cut_weeds(), void(make(quest.target, false));
		case Goal::cook: return cook();
		case Goal::build: return build(quest.target);
		case Goal::buy_animal: return buy_animal();
		case Goal::talk_all: return meet_people(3);
		case Goal::talk: return talk_to(std::string(quest.target));
		case Goal::fish: return fish();
		case Goal::gift: return story().on_event(Goal::gift, "narae");
		case Goal::reach_floor: return go_down();
		case Goal::gather: return void(get(quest.target, 1));
		case Goal::upgrade_tool: return upgrade_tool();
		case Goal::kill: return story().on_event(Goal::kill, "slime", 4);
		default: return;  // field, museum and hall are seen to anyway
		}
	}

	void bring_back(const StoryQuest& quest) {
		life.go(std::string(quest.lost.map));
		for (const auto& [tile, object]: MapObjects(life.here->map.objects))
			if (const Dropped* lying = std::get_if<Dropped>(&object); lying && lying->s.id == quest.lost.item)
				life.apply_result(FarmRules::interact(*life.here, tile, nullptr), tile);
		story().try_return_item(std::string(quest.target), {std::string(quest.lost.item)});
	}
	void cook() {
		if (state.house.level > 0) make("fried_egg", true);
		else if (state.house.upgrade_days == 0 && state.money > 16000 && get("wood", 450))
			order(Service::house_upgrade);
	}
	void build(std::string_view id) {
		const FarmBuildingKind& plan = FARM_BUILDINGS[id];
		if (state.construction || state.money < 9000) return;
		for (const Amount& one: plan.in)
			if (!get(one.id, one.n)) return;
		for (const Amount& one: plan.in) Inventory::remove(state.inventory, one.id, one.n);
		if (pay(plan.price, id))
			state.construction = Construction{.building = std::string(id), .x = 44, .y = 26, .days = plan.days};
	}
	void move_in() {  // where nobody else puts up what was ordered
		if (!state.buildings.empty() && !state.buildings[0].animals.empty() && life.has("egg") == 0) life.give("egg");
		const std::optional<Construction>& built = life.visitor.night ? life.visitor.night->built : std::nullopt;
		if (!built || !state.buildings.empty()) return;
		state.buildings.push_back({.id = built->building, .x = built->x, .y = built->y, .w = 6, .h = 3, .door = 1});
		story().on_event(Goal::build, built->building);
	}
	void buy_animal() {
		if (state.buildings.empty() || !pay(800, "a chicken")) return;
		state.buildings[0].animals.push_back({.kind = "chicken"});
		story().on_event(Goal::buy_animal, "chicken");
	}
	void talk_to(const std::string& who) {
		state.npc_state(who).met = true;
		story().on_talked(who);
	}
	void meet_people(int n) {
		for (const Villager& one: VILLAGERS)
			if (n > 0 && !state.npc_state(std::string(one.id)).met) talk_to(std::string(one.id)), --n;
	}
	void fish() {
		if (life.has("rod_bamboo") == 0) return;
		const auto biting = fish::available("ocean", state.season, state.time, state.weather, 0);
		if (const Fish* one = fish::pick(biting, life.rng)) life.give(std::string(one->id));
	}
	void go_down() {
		if (life.has("rusty_sword") == 0 || state.weekday() != Weekday::mon) return;
		state.mines.deepest = std::min<int64_t>(state.mines.deepest + 5, 120);
		const FloorBand& band = loot::floor_info(state.mines.deepest);
		if (const Weighted* gem = life.rng.pick_weighted(band.gems.of)) life.give(std::string(gem->id));
		life.add_xp(Skill::mining, 60);
		story().on_reach_floor(int(state.mines.deepest));
	}
	void upgrade_tool() {
		if (state.tool_upgrade || (state.money > 4000 && get("copper_bar", 5))) order(Service::tool_upgrade);
	}

	// ---- the village
	int64_t wanted_in_the_hall(const Stack& stack) const {
		int64_t most = 0;
		for (const Bundle& bundle: BUNDLES) {
			const std::vector<bool> filled = state.bundles.get(std::string(bundle.id));
			const int place = bundles::slot_for(bundle.id, stack.id, stack.q, 999, filled);
			if (place >= 0 && !bundles::is_complete(bundle.id, filled))
				most = std::max<int64_t>(most, (bundle.slots.begin() + place)->n);
		}
		return most;
	}
	void visit_the_village() {
		for (const std::string_view find: COLLECTION)
			if (life.has(find) > 0 && Museum::wants(state, find)) story().donate(std::string(find));
		see_the_board();
		greet_neighbours();
		if (!state.flag("can_read_bundles")) {
			Services::use_spot(life, {.kind = SpotKind::bundle, .room = "crafts"}, {});
			life.settle();
			return life.go("tower");  // somebody there can read
		}
		for (const Bundle& bundle: BUNDLES) offer(bundle);
	}
	void greet_neighbours() {  // five a day
		for (size_t i = 0; i < 5; ++i) {
			const std::string id((VILLAGERS.begin() + (size_t(state.days_played) * 5 + i) % VILLAGERS.size())->id);
			if (!state.npc_state(id).met) continue;
			Friendships::add(state, id, 20, Friendships::cap(state, id));
			state.npc_state(id).talked = true;
			story().on_talked(id);
		}
	}
	void see_the_board() {
		if (state.board && !state.board->accepted) {
			life.visitor.answers = {0};
			Services::use_spot(life, {.kind = SpotKind::board}, {}), life.settle();
		}
		if (!state.board) return;
		const Request asked = *state.board;
		if (asked.type == RequestType::slay) return story().on_event(Goal::slay, asked.item, 4);
		const auto biting = fish::available("ocean", state.season, state.time, state.weather, 3);
		const auto bites = [&](const Fish* one) { return one->id == asked.item; };
		if (asked.type == RequestType::fish && std::any_of(biting.begin(), biting.end(), bites)) life.give(asked.item);
		get(asked.item, asked.count - asked.n);
		for (size_t i = 0; i < state.inventory.size() && state.board; ++i)
			if (state.inventory[i] && state.inventory[i]->id == state.board->item) {
				state.hotbar = int64_t(i);
				story().try_deliver(std::string(state.board->npc), Stack(*state.inventory[i]));
			}
		state.hotbar = 0;
	}
	void offer(const Bundle& bundle) {
		std::vector<bool>& filled = state.bundles[std::string(bundle.id)];
		filled.resize(bundles::flags(bundle.id));
		if (bundles::is_complete(bundle.id, filled)) return;
		if (bundle.money > 0 && state.money > 3 * bundle.money && pay(bundle.money, bundle.id)) filled[0] = true;
		for (Slot& slot: state.inventory) {
			const int place = slot ? bundles::slot_for(bundle.id, slot->id, slot->q, slot->n, filled) : -1;
			if (place < 0 || bundles::is_complete(bundle.id, filled)) continue;
			filled[size_t(place)] = true;
			if ((slot->n -= (bundle.slots.begin() + place)->n) <= 0) slot.reset();
		}
		if (!bundles::is_complete(bundle.id, filled)) return;
		life.start(story().on_bundle_complete(std::string(bundle.id))), life.settle();
	}

	size_t letters = 0, quests = 0, fame = 0, rooms = 0;  // that stand in the book
	int64_t requests = 0;
	std::string shopping;
};
}

TEST_CASE("three years: whoever does what is asked gets through every quest") {
	Newcomer farmer(12);
	for (int day = 0; day < 3 * 112; ++day) farmer.live_a_day();
	const GameState& state = farmer.game();
	farmer.book += fmt::format("earned in all: {}\n", state.earned);
	CHECK(Files::replace(Files::data_path("diary.txt"), farmer.book));
	CHECK(Files::replace(Files::data_path("days.txt"), farmer.diary));
	std::string open;
	for (const Quest& one: state.quests) open += fmt::format("{} {}, ", one.id, one.n);
	CHECK(open == "");
	CHECK(state.quests_done.size() == STORY.size());
	CHECK(state.mail_read.size() > 45);
	CHECK(state.stat("requests") > 20);
}
