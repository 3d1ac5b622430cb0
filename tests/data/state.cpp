/*
 * Checks the rules of the bag, the calendar and a new game on plain state, with no game running.
 * In the two stack tests a row of a table gives the call and the expected slots as text, and works
 * on its own copy of the starting slots, so rows can't disturb one another. The save test sends a
 * whole state through JSON and back before it takes pieces out.
 */
#include "data/l10n.h"
#include "must.h"
#include "state/calendar.h"
#include "state/game_state.h"
#include "state/inventory.h"

#include <doctest/doctest.h>

namespace {
// "parsnip x3 q1, -, hoe lv0"
std::string show(const Slots& slots) {
	// A count of 1 and a quality of 0 leave no mark, but a level of 0 does, because what is tested
	// is whether the level is set.
	std::string text;
	for (const Slot& slot: slots) {
		text += text.empty() ? "" : ", ";
		if (!slot) text += "-";
		else
			text += slot->id + (slot->n > 1 ? " x" + std::to_string(slot->n) : "") +
					(slot->q > 0 ? " q" + std::to_string(slot->q) : "") +
					(slot->d.lv ? " lv" + std::to_string(*slot->d.lv) : "");
	}
	return text;
}
}

TEST_CASE("pieces fill stacks of their kind first, then empty slots") {
	// The first stack has room for one more piece, the last for 996. Five parsnips thus put 1 in
	// the first and 4 in the last, giving 999 and 7, while the gap stays empty. Of 5000, 1 + 999 +
	// 996 fit and 3004 are left.
	const Slots start = {Stack{"parsnip", 998}, {}, Stack{"parsnip", 3}};
	struct {
		const char* id;
		int64_t n, q, usable, left;
		const char* after;
	} const cases[] = {
		{"parsnip", 5, 0, -1, 0, "parsnip x999, -, parsnip x7"},
		{"parsnip", 2, 1, -1, 0, "parsnip x998, parsnip x2 q1, parsnip x3"},
		{"parsnip", 5000, 0, -1, 3004, "parsnip x999, parsnip x999, parsnip x999"},
		{"parsnip", 5, 0, 1, 4, "parsnip x999, -, parsnip x3"}, {"hoe", 2, 0, -1, 1, "parsnip x998, hoe, parsnip x3"},
		{"wood", 4, 2, -1, 0, "parsnip x998, wood x4, parsnip x3"},  // wood has no quality
	};
	for (const auto& one: cases) {
		Slots slots = start;
		// Must be asked before add fills the slots.
		const int64_t space = Inventory::space_for(slots, one.id, one.q, {}, one.usable);
		CHECK(Inventory::add(slots, one.id, one.n, one.q, {}, one.usable) == one.left);
		CHECK(show(slots) == one.after);
		// Room may exceed the pieces on offer, so the difference is cut off at 0: 5 - 1996 leaves
		// nothing, 2 hoes with room for 1 leave 1.
		CHECK(std::max<int64_t>(one.n - space, 0) == one.left);
	}
}

TEST_CASE("pieces are taken from the lowest quality, all or nothing") {
	// Three of any_egg use up the two plain eggs first, then one large egg of quality 2. With
	// min_q 1 the plain eggs don't count, so 3 can't be met and the slots stay untouched.
	const Slots start = {Stack{"large_egg", 2, 2}, Stack{"egg", 2}, Stack{"salmon", 1, 1}};
	struct {
		const char* key;
		int64_t n, min_q;
		bool done;
		const char* after;
	} const cases[] = {
		{"any_egg", 3, 0, true, "large_egg q2, -, salmon q1"},
		{"any_egg", 5, 0, false, "large_egg x2 q2, egg x2, salmon q1"},
		{"any_egg", 3, 1, false, "large_egg x2 q2, egg x2, salmon q1"},
		{"egg", 1, 0, true, "large_egg x2 q2, egg, salmon q1"},
		{"any_fish", 1, 0, true, "large_egg x2 q2, egg x2, -"},
		{"cat:animal", 4, 0, true, "-, -, salmon q1"},
	};
	for (const auto& one: cases) {
		Slots slots = start;
		CHECK(Inventory::remove(slots, one.key, one.n, one.min_q) == one.done);
		CHECK(show(slots) == one.after);
	}
	Slots slots = start;
	CHECK(Inventory::remove(slots, slots[1]->id, 2));  // the key goes away with the stack
	CHECK(show(slots) == "large_egg x2 q2, -, salmon q1");
}

TEST_CASE("whatever quality a save names, its pieces are there to be taken") {
	for (const int64_t wild: {-5, 4, 250}) {
		CAPTURE(wild);
		GameState edited = GameState::new_game({}, 7);
		edited.inventory = {Stack{"parsnip", 2, wild}};
		Placed chest{.id = "chest", .items = Slots{Stack{"egg", 3, wild}}};
		edited.maps["farm"].objects.set({3, 3}, chest);
		std::optional<GameState> loaded = GameState::from_json(edited.to_json());
		MUST(loaded);
		Slots& bag = loaded->inventory;
		CHECK(Inventory::remove(bag, "parsnip", 2));
		CHECK(Inventory::count(bag, "parsnip") == 0);
		Slots& kept = *std::get<Placed>(*loaded->maps["farm"].objects.find({3, 3})).items;
		CHECK(Inventory::remove(kept, "egg", 3));
		CHECK(!kept[0]);
		// This stack does not pass through from_json, so its odd quality reaches the bag directly.
		Inventory::add_stack(bag, {"parsnip", 1, wild});  // it lay on the ground
		CHECK(Inventory::remove(bag, "parsnip"));
		CHECK(Inventory::count(bag, "parsnip") == 0);
	}
}

TEST_CASE("the clock runs past midnight, seasons begin on a Monday") {
	// A time is hours times 100 plus minutes, and hours run on past 24: 2550 plus 20 minutes is
	// 2610.
	CHECK(Calendar::add_minutes(950, 10) == 1000);
	CHECK(Calendar::add_minutes(2550, 20) == 2610);
	CHECK(Calendar::minutes_between(2350, 2410) == 20);
	CHECK(Calendar::weekday(28) == Weekday::sun);
	// One year of four seasons of 28 days is 112 days, so the next day is 113.
	CHECK(Calendar::absolute_day(2, Season::spring, 1) == 113);
	CHECK(Calendar::festival_at(Season::summer, 28)->id == "jelly_night");
	CHECK_FALSE(Calendar::festival_at(Season::summer, 29));
	struct {
		int64_t time;
		const char *part, *hour, *minutes;
	} const cases[] = {{600, "calendar.am", "6", "00"}, {1200, "calendar.pm", "12", "00"},
		{1330, "calendar.pm", "1", "30"}, {2400, "calendar.late_night", "12", "00"},
		{2530, "calendar.late_night", "1", "30"}};
	for (const auto& one: cases)
		CHECK(Calendar::format_time(one.time) == L::f("calendar.time", L::t(one.part), one.hour, one.minutes));
}

TEST_CASE("a new game has its tools in hand and knows the first recipes") {
	GameState state = GameState::new_game({.name = "Mina", .pet = PetKind::dog, .pet_name = "Rex"}, 7);
	CHECK(show(state.inventory).find("hoe lv0, axe lv0, pickaxe lv0, watering_can lv0, scythe, -") == 0);
	CHECK(state.inventory.size() == 36);
	CHECK(state.recipes.crafting.size() == 9);
	CHECK(state.recipes.cooking == std::vector<std::string>{"fried_egg"});
	CHECK(state.pet.name == "Rex");
	// One past the last slot, 35.
	state.hotbar = 36;
	CHECK_FALSE(state.hotbar_slot());
	state.buffs = {{.stats = {{"farming", 2}}}, {.stats = {{"luck", 1}}}};
	CHECK(state.skill_level(Skill::farming) == 2);
	state.npc_state("dubong").pts = 499;
	CHECK(state.hearts("dubong") == 1);
}
