#include "base/rng.h"
#include "must.h"
#include "rules/trade/bag.h"
#include "rules/trade/making.h"
#include "state/inventory.h"

static GameState farm(int64_t backpack = 12) {
	GameState state = GameState::new_game({.name = "Mina"}, 7);
	state.inventory = Slots(GameState::SLOTS);
	state.backpack = backpack;
	return state;
}

static std::string told(const Slot& slot) { return slot ? fmt::format("{} {}", slot->n, slot->id) : "-"; }

TEST_CASE("a press takes, puts down, tops up, swaps or halves") {
	const Stack kale{"kale", 5}, much{"kale", 900}, more{"kale", 500}, full{"kale", 999}, silver{"kale", 5, 1};
	const Stack hoe{"hoe", 1, 0, {.lv = 1}}, better{"hoe", 1, 0, {.lv = 2}};
	const struct {
		Slot hand, at;
		bool half;
		const char *hand_after, *at_after;
	} cases[] = {
		{{}, kale, false, "5 kale", "-"},
		{{}, kale, true, "2 kale", "3 kale"},
		{{}, Stack{"kale"}, true, "1 kale", "-"},
		{{}, {}, false, "-", "-"},
		{kale, {}, true, "-", "5 kale"},
		{much, more, false, "401 kale", "999 kale"},
		{kale, full, false, "5 kale", "999 kale"},
		{kale, silver, false, "5 kale", "5 kale"},
		{hoe, better, false, "1 hoe", "1 hoe"},
	};
	for (const auto& one: cases) {
		GameState state = farm();
		Slot hand = one.hand;
		state.inventory[3] = one.at;
		Bag::press(state, hand, 3, one.half);
		INFO(told(one.hand) << " on " << told(one.at));
		CHECK(told(hand) == one.hand_after);
		CHECK(told(state.inventory[3]) == one.at_after);
		if (one.hand && one.at && one.hand->id == "hoe") CHECK(hand->d.lv == 2);
	}
	GameState state = farm();
	Slot hand = kale;
	CHECK(!Bag::press(state, hand, 12, false));  // beyond the backpack
	CHECK(hand == kale);
}

// Everything that there is, whoever has it.
using Pieces = std::map<std::string, int64_t>;
static void count(Pieces& all, const Slot& slot) {
	if (slot) all[fmt::format("{} {} {}", slot->id, slot->q, slot->d.lv.value_or(-1))] += slot->n;
}
static Pieces goods(const GameState& state, const Slots& chest, const Slot& hand, const Slots& dropped) {
	Pieces all;
	for (const Slots* slots: {&state.inventory, &chest, &dropped})
		for (const Slot& slot: *slots) count(all, slot);
	for (const std::string& ring: state.rings)
		if (!ring.empty()) count(all, Stack{ring});
	count(all, hand);
	return all;
}

TEST_CASE("a million presses over bag, rings and chest lose nothing and make nothing") {
	Rng rng(5);
	for (const int64_t backpack: {12, 24, 36}) {
		GameState state = farm(backpack);
		Slots chest(GameState::SLOTS), dropped;
		Slot hand;
		const Stack kinds[] = {{"kale", 700}, {"kale", 990, 1}, {"wood", 999}, {"glow_ring"}, {"magnet_ring"}, {"hoe"},
			{"rod_bamboo"}, {"watering_can", 1, 0, {.lv = 2}}, {"egg", 3, 2}};
		for (Slots* slots: {&state.inventory, &chest})
			for (size_t i = 0; i < (slots == &chest ? 34 : size_t(backpack)); ++i)
				(*slots)[i] = kinds[size_t(rng.whole(0, std::size(kinds) - 1))];
		const Pieces before = goods(state, chest, hand, dropped);
		for (int press = 0; press < 340'000; ++press) {
			const auto slot = size_t(rng.whole(0, GameState::SLOTS - 1));
			switch (rng.whole(0, 9)) {
			case 0: Bag::press_ring(state, hand, slot % 2); break;
			case 1: Bag::quick_move(state, slot); break;
			case 2: Bag::take_out(state, chest, slot); break;
			case 3: Bag::put_in(state, chest, slot); break;
			case 4:
				if (slot == 0) Bag::put_all(state, chest);
				break;
			case 5:
				if (slot < 3)
					if (const Slot rest = Bag::put_back(state, hand)) dropped.push_back(rest);
				break;
			default: Bag::press(state, hand, slot, slot % 3 == 0);
			}
			if (press % 1000 == 0) MUST(goods(state, chest, hand, dropped) == before);
		}
		CHECK(goods(state, chest, hand, dropped) == before);
		for (size_t slot = size_t(backpack); slot < GameState::SLOTS; ++slot) CHECK(!state.inventory[slot]);
	}
}

TEST_CASE("rings are worn, and nothing else is") {
	GameState state = farm();
	Slot hand = Stack{"kale"};
	CHECK(!Bag::press_ring(state, hand, 0));
	hand = Stack{"glow_ring"};
	CHECK(Bag::press_ring(state, hand, 0));
	CHECK(!hand);
	hand = Stack{"magnet_ring"};
	CHECK(Bag::press_ring(state, hand, 0));
	CHECK(told(hand) == "1 glow_ring");
	CHECK(state.rings[0] == "magnet_ring");
}

TEST_CASE("what nobody sells can't be thrown away") {
	for (const char* id: {"hoe", "axe", "pickaxe", "watering_can", "scythe"}) CHECK(!Bag::may_discard({id}));
	for (const char* id: {"kale", "glow_ring", "wood", "milk_pail"}) CHECK(Bag::may_discard({id}));
}

TEST_CASE("putting all into a chest tells why nothing moved") {
	GameState state = farm(24);
	Slots chest(GameState::SLOTS);
	state.inventory[0] = Stack{"wood", 9};
	CHECK(Bag::put_all(state, chest) == Bag::Deposit::nothing);
	state.inventory[13] = Stack{"hoe"};
	CHECK(Bag::put_all(state, chest) == Bag::Deposit::done);
	CHECK(told(state.inventory[0]) == "9 wood");
	for (Slot& slot: chest) slot = Stack{"stone", 999};
	state.inventory[13] = Stack{"egg"};
	CHECK(Bag::put_all(state, chest) == Bag::Deposit::full);
	CHECK(told(state.inventory[13]) == "1 egg");
	CHECK(!Bag::put_in(state, chest, 13));
}

TEST_CASE("a recipe takes the plainest goods, legendary fish last, and nothing when it is refused") {
	using enum Making::Answer;
	const Recipe& dish = COOKING["sashimi"];
	GameState state = farm();
	state.inventory[0] = Stack{"azure_carp"};
	state.inventory[1] = Stack{"sardine", 1, 1};
	CHECK(Making::make(state, "farmhouse", dish) == unknown);
	state.recipes.cooking.emplace_back("sashimi");
	CHECK(Making::make(state, "farm", dish) == no_kitchen);
	CHECK(Making::make(state, "farmhouse", dish) == done);
	CHECK(told(state.inventory[0]) == "1 azure_carp");
	CHECK(!state.inventory[1]);
	CHECK(state.stat("cooked") == 1);
	CHECK(state.collections.cooked.get("sashimi") == 1);

	const Recipe& chest = CRAFTING["chest"];
	state = farm();
	state.inventory[0] = Stack{"wood", 49};
	CHECK(Making::make(state, "farm", chest) == lacks);
	for (Slot& slot: state.inventory) slot = Stack{"wood", 50};
	CHECK(Making::make(state, "farm", chest) == no_room);
	CHECK(Inventory::count(state.inventory, "wood") == 50 * 36);
}
