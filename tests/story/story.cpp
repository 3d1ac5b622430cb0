// Letters, quests, requests, hall, museum and services, in the real game without its picture.
#include "players/services.h"

#include "api/story.h"
#include "data/bundles.h"
#include "data/db.h"
#include "data/l10n.h"
#include "data/museum.h"
#include "data/quests.h"
#include "game/services.h"
#include "rules/farm/farm_rules.h"
#include "rules/farm/world_gen.h"
#include "rules/story/board.h"
#include "rules/story/quests.h"

#include <doctest/doctest.h>

#include <set>

namespace {
struct Village : LivedDay {
	Village() : LivedDay(uint64_t(5)) { state->backpack = 36; }
	GameState& now = *state;
	Story& story() { return ask<Story>(); }
	void nights(int n) {
		for (; n > 0; --n) sleep();
	}
	void read_mail() {
		while (!now.mailbox.empty()) {
			Services::use_spot(*this, {.kind = SpotKind::mail}, {});
			settle();
		}
	}
	bool is_open(std::string_view quest) const {
		return std::any_of(now.quests.begin(), now.quests.end(), [=](const Quest& one) { return one.id == quest; });
	}
	bool is_done(std::string_view quest) const {
		return std::find(now.quests_done.begin(), now.quests_done.end(), quest) != now.quests_done.end();
	}
	bool has_heard(std::string_view text) const { return visitor.heard.find(text) != std::string::npos; }
	Tile find_dropped(const std::string& map, std::string_view item) {
		for (const auto& [tile, object]: now.map_state(map).objects)
			if (const Dropped* lying = std::get_if<Dropped>(&object); lying && lying->s.id == item) return tile;
		return {-1, -1};
	}
	void come_back() {  // what was saved is continued
		continue_game(GameState(now));
		settle();
	}
	void fill(std::string_view bundle) {
		now.bundles[std::string(bundle)] = std::vector<bool>(bundles::flags(bundle), true);
		start(story().on_bundle_complete(std::string(bundle)));
		settle();
	}
	void serve(Service wanted) {
		start(ask_for(wanted));
		settle();
	}

private:
	Task<> ask_for(Service wanted) { (void)co_await story().shop_service(wanted); }
};
using Ids = std::vector<std::string>;
}

TEST_CASE("the first letters bring what a newcomer needs, and a farm from before gets them too") {
	Village one;
	CHECK(one.now.mailbox == Ids{"grandma_letter", "manseok_store"});
	one.nights(4);
	one.read_mail();
	const Ids first = {"grandma_letter", "manseok_store", "mom_welcome", "gichun_rod", "sunrye_pet", "dasom_buildings",
		"mayor_hall", "mayor_mines", "dusik_tavern"};
	CHECK(one.now.mail_read == first);
	for (const char* gift: {"straw_hat", "rod_bamboo", "rusty_sword", "pizza"}) CHECK(one.has(gift) == 1);
	CHECK(one.now.flag("mines_open"));

	Village old;
	old.nights(40);
	old.now.flags.named.erase("met_grandma_letter");
	old.now.mailbox.clear();
	old.now.mail_read.clear();
	old.now.quests.clear();
	old.now.quests_done.clear();
	old.sleep();
	old.read_mail();
	for (const char* gift: {"rod_bamboo", "rusty_sword"}) CHECK(old.has(gift) == 1);
	CHECK(old.is_open("first_harvest"));
	CHECK(old.is_open("lost_axe"));
}

TEST_CASE("a day that is continued brings, counts and draws nothing a second time") {
	Village one;
	one.now.npc_state("narae").pts = 800;
	for (const int nights: {0, 1, 4, 8, 30}) {
		one.nights(nights);
		GameState before = one.now;
		one.now.npc_state("dubong").pts = 800;  // his letter comes tomorrow
		for (int times = 0; times < 2; ++times) one.come_back();
		GameState after = one.now;
		CHECK(after.mailbox == before.mailbox);
		CHECK(after.quests.size() == before.quests.size());
		CHECK(Quests::first(after)->id == Quests::first(before)->id);
		CHECK(after.board->title == before.board->title);
		CHECK(after.money == before.money);
		CHECK(after.inventory == before.inventory);
		CHECK(after.map_state("forest").objects.size() == before.map_state("forest").objects.size());
	}
}

TEST_CASE("what was lost lies where one can get at it, is one, and goes back to its owner") {
	for (const char* item: {"lost_axe", "mayor_glasses"}) {
		CAPTURE(item);
		Village one;
		one.now.professions = {"gatherer"};
		one.nights(9);
		const StoryQuest& quest = STORY[item];
		const std::string map(quest.lost.map), owner(quest.target);
		const Tile place = one.find_dropped(map, item);
		one.go(map, place);
		for (int row = 1; row <= 6; ++row)  // no crown before it: the camera looks from the south
			for (int col = -1; col <= 1; ++col)
				CHECK_FALSE(std::get_if<Tree>(FarmRules::obj_at(*one.here, place + Tile{col, row})));
		CHECK(one.player.tile() == place);
		one.apply_result(FarmRules::interact(*one.here, place, nullptr), place);
		CHECK(one.has(item) == 1);
		one.sleep();
		CHECK(one.find_dropped(map, item).col < 0);
		Inventory::remove(one.now.inventory, item);  // fainted in the mines
		one.sleep();
		CHECK(one.find_dropped(map, item) == place);
		one.give(item);
		const Stack found = {item};
		const int64_t money = one.now.money;
		one.story().on_event(Goal::gift, owner);  // an ordinary one
		CHECK(one.story().try_return_item("kongi", found) == HandIn::wrong);
		CHECK(one.has(item) == 1);
		CHECK(one.story().try_return_item(owner, found) == HandIn::returned);
		CHECK(one.story().try_return_item(owner, found) == HandIn::not_wanted);
		CHECK(one.has(item) == 0);
		CHECK(one.now.money == money + 500);
		CHECK(one.now.npc_state(owner).pts == 150);
	}
}

TEST_CASE("quests follow one another by what the player does, and pay once") {
	struct Step {
		std::string_view quest;
		std::function<void(Village&)> deed;
	};
	const Step steps[] = {
		{"first_harvest", [](Village& one) { one.story().on_harvest("parsnip"); }},
		{"first_ship",
			[](Village& one) {
				one.now.shipping = {Stack{"parsnip"}};
				one.sleep();
			}},
		{"craft_scarecrow", [](Village& one) { one.story().on_made(false, "scarecrow"); }},
		{"craft_sprinkler", [](Village& one) { one.story().on_made(false, "sprinkler"); }},
		{"intro_villagers",
			[](Village& one) {
				for (const char* id: {"narae", "soi", "kongi", "gyeoul", "gangsan", "taeo", "sea", "mir", "dusik"}) {
					one.now.npc_state(id).met = true;
					one.story().on_talked(id);
				}
				CHECK(one.is_done("intro_villagers") == one.now.npc_state("gichun").met);
				one.now.npc_state("gichun").met = true;
				one.story().on_talked("gichun");
			}},
		{"visit_beach", [](Village&) {}},  // the same talk
		{"first_fish", [](Village& one) { one.give("carp"); }},
		{"mine_floor_5",
			[](Village& one) {
				one.nights(5);
				one.story().on_reach_floor(5);
			}},
		{"smelt_copper", [](Village& one) { one.give("copper_bar"); }},
		{"slay_slimes", [](Village& one) { one.story().on_event(Goal::kill, "slime", 12); }},
		{"mine_floor_40", [](Village& one) { one.story().on_reach_floor(45); }},
	};
	Village one;
	for (const Step& step: steps) {
		CAPTURE(step.quest);
		const int64_t money = one.now.money, reward = STORY[step.quest].money;
		const bool was_open = one.is_open(step.quest);
		step.deed(one);
		CHECK(one.is_done(step.quest));
		if (was_open && step.quest != "first_ship" && step.quest != "intro_villagers")
			CHECK(one.now.money == money + reward);
		const int64_t after = one.now.money;
		step.deed(one);
		if (step.quest != "first_ship") CHECK(one.now.money == after);
	}
	// Who has a coop and hens already builds no second one.
	CHECK(one.is_open("build_coop"));
	Village farmer;
	farmer.now.buildings = {{.id = "big_coop", .animals = {{.kind = "chicken"}}}};
	farmer.now.quests = {{.id = "craft_sprinkler"}};
	farmer.story().on_made(false, "sprinkler");
	CHECK(farmer.is_done("build_coop"));
	CHECK(farmer.is_done("buy_animal"));
	CHECK(farmer.has("hay") == 30);
}

TEST_CASE("news of the night is told and cheered for in the morning, and the HUD first says how to sell") {
	Village one;
	one.story().on_harvest("parsnip");
	CHECK(one.story().journal_entries()[0].title == L::t("quests.story.first_ship.title"));
	one.now.shipping = {Stack{"parsnip"}};
	one.take_heard();
	one.noise.clear();
	one.sleep();
	CHECK(one.is_done("first_ship"));
	CHECK(one.has_heard(L::t("quests.story.first_ship.title")));
	CHECK(one.noise.find("achievement") != std::string::npos);

	std::string shown;
	for (int day = 0; day < 6; ++day) {
		CHECK(one.story().journal_entries()[0].title != shown);
		shown = one.story().journal_entries()[0].title;
		one.sleep();
	}
}

TEST_CASE("the board asks for one thing at a time, which can be had, and pays once") {
	Village one;
	GameState any = one.now;
	for (any.seed = 1; any.seed < 400; ++any.seed) {  // before the mines are open
		const std::optional<Request> request = Board::draw(any);
		CHECK(request->type != RequestType::slay);
		CHECK(request->title == Board::draw(any)->title);
		CHECK(request->title.find('{') == std::string::npos);
		if (DB::sell_price(request->item) > 60) CHECK(request->count == 1);
		CHECK(request->reward >= 100);
	}
	const Spot board{.kind = SpotKind::board};
	one.now.board = Request{.npc = "sunrye", .item = "parsnip", .count = 8, .reward = 480, .days = 2, .title = "Soup"};
	one.hold({"parsnip", 5, 1});
	CHECK_FALSE(one.story().try_deliver("sunrye", *one.now.hotbar_slot()));
	one.visitor.answers = {0};
	Services::use_spot(one, board, {});
	CHECK(one.now.board->accepted);
	CHECK(one.story().journal_entries().back().title.find("Soup") != std::string::npos);
	CHECK_FALSE(one.story().try_deliver("narae", *one.now.hotbar_slot()));
	CHECK(one.story().try_deliver("sunrye", *one.now.hotbar_slot()));
	CHECK_FALSE(one.now.hotbar_slot());
	one.sleep();
	one.hold({"parsnip", 5});
	const int64_t money = one.now.money;
	CHECK(one.story().try_deliver("sunrye", *one.now.hotbar_slot()));
	CHECK(one.now.hotbar_slot()->n == 2);
	CHECK(one.now.money == money + 480);
	CHECK(one.now.npc_state("sunrye").pts >= 150);
	one.come_back();
	CHECK_FALSE(one.now.board);

	one.now.board = Request{.type = RequestType::slay,
		.item = "bat",
		.count = 3,
		.reward = 180,
		.days = 3,
		.title = "Bats!",
		.accepted = true};
	for (int i = 0; i < 2; ++i) {
		one.story().on_event(Goal::kill, "bat");
		one.story().on_event(Goal::slay, "bat");
	}
	one.story().on_event(Goal::slay, "slime");
	CHECK(one.now.board->n == 2);
	for (const bool last: {false, true}) {
		one.take_heard();
		one.sleep();
		CHECK(one.now.board->n == 2);
		CHECK(one.has_heard("Bats!") == last);
	}
	one.sleep();  // too late
	CHECK((!one.now.board || !one.now.board->accepted));
}

TEST_CASE("whoever goes from the hall straight to the tower is not sent there the next morning") {
	Village one;
	one.go("hall");  // where the mayor and two eyes wait
	one.go("town");
	CHECK(one.is_open("meet_mir"));
	one.go("tower");
	CHECK(one.now.flag("can_read_bundles"));
	CHECK(one.is_done("meet_mir"));
	one.nights(4);
	for (const char* late: {"mir_invite", "mayor_hall"})
		CHECK(std::count(one.now.mailbox.begin(), one.now.mailbox.end(), late) == 0);
}

TEST_CASE("the hall's small folk give once for each bundle, and their rooms change the world") {
	Village one;
	const Spot plaque{.kind = SpotKind::bundle, .room = "pantry"};
	Services::use_spot(one, plaque, {});
	one.settle();
	CHECK(one.now.flag("saw_spirit"));
	one.sleep();
	CHECK(one.now.mailbox.back() == "mir_invite");
	CHECK(one.is_open("meet_mir"));
	one.now.set_flag("can_read_bundles");  // as she teaches it in her tower
	one.story().on_talked("mir");
	CHECK(one.is_done("meet_mir"));
	CHECK(one.is_open("first_bundle"));
	one.take_heard();
	Services::use_spot(one, plaque, {});
	CHECK(one.has_heard("open bundles pantry"));

	one.now.npc_state("narae").pts = 2400;
	one.now.npc_state("dusik").pts = 3000;  // nobody loses any
	int stars = 0;
	for (const HallRoom& room: ROOMS)
		for (const Bundle* bundle: bundles::bundles_in_room(room.id)) {
			CAPTURE(bundle->id);
			CHECK_FALSE(one.now.flag(std::string(room.unlock)));
			CHECK_FALSE(one.now.flag("hall_restored"));
			one.now.inventory = Slots(GameState::SLOTS);
			one.start(one.story().on_bundle_complete(std::string(bundle->id)));  // not filled yet
			CHECK(one.has(bundle->reward.id) == 0);
			one.fill(bundle->id);
			one.fill(bundle->id);
			CHECK(one.has(bundle->reward.id) == bundle->reward.n);
			stars += int(one.has("stardrop"));
		}
	CHECK(stars == 1);
	CHECK(one.now.rooms_done.size() == 6);
	CHECK(one.now.npc_state("narae").pts == 2500);
	CHECK(one.now.npc_state("dusik").pts == 3000);
	const MapContext built = WorldGen::map_ctx(one.now);
	CHECK((built.greenhouse && built.hall && built.tidepools && built.bridge_quarry && built.minecarts));
	CHECK(one.has_heard(L::t("bundles.rooms.vault.name")));
}

TEST_CASE("the museum takes one of each, and thanks for it") {
	Village one;
	one.give("ruby", 2);
	one.story().donate("parsnip");
	one.story().donate("topaz");  // there is none in the bag
	for (int times = 0; times < 2; ++times) one.story().donate("ruby");
	CHECK(one.now.museum == Ids{"ruby"});
	CHECK(one.has("ruby") == 1);
	one.now.inventory = Slots(GameState::SLOTS);
	for (const std::string_view find: COLLECTION) {
		one.give(std::string(find));
		one.story().donate(std::string(find));
	}
	CHECK(one.now.museum.size() == 70);
	for (const Milestone& reached: MILESTONES) {
		if (!reached.gift.id.empty() && reached.gift.id != "prismatic_shard")
			CHECK(one.has(reached.gift.id) == reached.gift.n);
		if (!reached.recipe.empty()) CHECK(one.now.recipes.knows(reached.recipe));
	}
	CHECK(one.has("ancient_seeds") == 1);
	const auto& fame = one.now.achievements;
	CHECK(std::count(fame.begin(), fame.end(), "complete_collection") == 1);
}

TEST_CASE("the smith takes a tool when all is there, and keeps it until there is room") {
	Village one;
	one.now.inventory = Slots(GameState::SLOTS);
	one.now.inventory[3] = Stack{"axe", 1, 0, {.lv = 0}};
	one.now.money = 1999;
	one.give("copper_bar", 3);
	one.visitor.answers = {0, 0, 0};
	one.serve(Service::tool_upgrade);
	CHECK(one.has_heard("1 G · Copper Bar ×2"));
	one.give("copper_bar", 2);
	one.serve(Service::tool_upgrade);
	CHECK(one.has("axe") == 1);
	CHECK(one.has("copper_bar") == 5);
	one.now.money = 2000;
	one.serve(Service::tool_upgrade);
	CHECK((one.has("axe") == 0 && one.has("copper_bar") == 0 && one.now.money == 0));
	one.sleep();
	one.serve(Service::tool_upgrade);
	CHECK(one.has("axe") == 0);
	one.sleep();
	CHECK(one.has_heard(L::t("story.on_day_started.1")));
	for (Slot& slot: one.now.inventory) slot = slot.value_or(Stack{"wood", 999});
	one.serve(Service::tool_upgrade);
	CHECK(one.now.tool_upgrade);
	one.now.inventory[5].reset();
	one.serve(Service::tool_upgrade);
	CHECK_FALSE(one.now.tool_upgrade);
	CHECK(one.now.inventory[5]->d.lv == 1);
}

TEST_CASE("the house grows around what stands in it") {
	Village one;
	MapState& house = one.now.map_state("farmhouse");
	house.objects.set({3, 7}, Placed{.id = "chest", .items = Slots{Stack{"ruby"}}});
	house.floor.set({4, 7}, "wood_floor");
	one.now.money = 10000;
	one.give("wood", 450);
	one.visitor.answers = {0, 0};
	one.serve(Service::house_upgrade);
	CHECK(one.now.money == 0);
	one.serve(Service::house_upgrade);  // the work has begun
	one.nights(3);
	CHECK(one.now.house.level == 1);
	const Placed* chest = std::get_if<Placed>(house.objects.find({7, 7}));
	CHECK((chest && chest->items->front()->id == "ruby"));
	CHECK(house.floor.contains({8, 7}));
	CHECK(house.objects.size() == 1);
}

TEST_CASE("a carpenter who is still busy says so before she shows her plans") {
	Village one;
	for (const bool busy: {false, true}) {
		if (busy) one.now.construction = Construction{.building = "coop", .days = 2};
		one.take_heard();
		one.serve(Service::build);
		CHECK(one.has_heard(L::t("story.build_menu.1")) != busy);
		CHECK(one.has_heard(L::t("animals.start_placement.1")) == busy);
	}
}

TEST_CASE("geodes are cracked while there is money") {
	Village one;
	one.now.money = 60;
	one.give("geode", 3);
	one.serve(Service::geode);
	CHECK(one.now.money == 35);
	CHECK(one.has("geode") == 2);
	CHECK(one.now.stat("geodes") == 1);
}

TEST_CASE("the cook shows another dish each Sunday, and the same again on Wednesday") {
	Village one;
	std::set<std::string> dishes;
	for (int week = 0; week < 16; ++week) {
		one.now.season = Season(week / 4);
		one.now.day = 7 * (week % 4 + 1);
		const CookingShow sunday = *one.story().cooking_show();
		CHECK(dishes.insert(sunday.recipe).second);
		if (week % 4 == 3) continue;
		one.now.day += 3;
		CHECK(one.story().cooking_show()->line == sunday.line);
	}
}
