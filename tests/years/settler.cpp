#include "years/settler.h"

#include "data/l10n.h"
#include "game/item_use.h"
#include "game/services.h"

// ---- what he hears
Task<int> Settler::Ear::ask(std::string question, std::vector<std::string> offers, Speaker who) {
	whose.book.hear(whose.state, L::x(who.name), L::x(question));
	if (answers.empty()) co_return offers.empty() ? -1 : 0;
	const int answer = answers.front();
	answers.pop_front();
	co_return answer;
}

Task<> Settler::Ear::say(std::string text, Speaker who) {
	whose.book.hear(whose.state, L::x(who.name), L::x(text));
	co_return;
}

Task<std::string> Settler::Ear::show(std::string name, Opening how) {
	const Profile& reader = whose.state.profile;
	if (auto* const letter = std::any_cast<Letter>(&how.with))
		whose.book.hear(whose.state, L::x(letter->from),
			L::fill(L::x(letter->title) + " / " + L::x(letter->text), {{"name", reader.name}, {"farm", reader.farm}}));
	return whose.life.visitor.show(std::move(name), std::move(how));
}

void Settler::Ear::toast(std::string text, float) { whose.book.hear(whose.state, "", L::x(text)); }

Settler::Settler(uint64_t seed, bool only_mines) : SimpleFarmer(seed), miner(only_mines), story(life.ask<Story>()) {
	life.ui = &ear;
	state.profile.name = "Mina";
	state.profile.farm = "Clover";
	state.pet.name = "Rex";
	for (Module* const each: life.modules) {
		if (auto* const found = dynamic_cast<VillagersModule*>(each)) people = found;
		if (auto* const found = dynamic_cast<MinesModule*>(each)) mines = found;
	}
	std::vector<std::string_view> free;
	for (const Villager& one: VILLAGERS)
		if (one.romance) free.push_back(one.id);
	sweetheart = free[seed % free.size()];
}

// ---- a day
void Settler::live_a_day() {
	today = state.days_played;
	idle = 0;
	counted = state.money;
	book.open_page(state);
	if (miner && state.flag("mines_open")) mine_all_day();
	else farm_all_day();
	if (!over()) {
		life.go("farm");
		put_away();
	}
	count("other");
	night();
}

void Settler::farm_all_day() {
	make_wishes();
	at_home();
	if (!over()) on_the_farm();
	if (!over()) out();
}

void Settler::mine_all_day() {
	life.go("farm");
	life.pick_up();
	while (!state.mailbox.empty()) {
		Services::use_spot(life, {.kind = SpotKind::mail}, {});
		life.settle();
	}
	want("salad", 20);
	go_mining();
	while (!over() && state.time < 1100) life.pass(10);
	if (over()) return;
	life.go("farm");
	put_away();
	if (state.backpack < 24 && state.money > 2500) go_shopping();
	if (over() || !at_counter("tavern")) return;
	buy_in("tavern", "salad", std::min(12 - life.has("salad"), state.money / 2 / 220));
	count("meals");
	eat(200);
	while (state.health < state.max_health * 3 / 4 && heal()) {
	}
	if (state.time < 2000) go_mining();
}

void Settler::at_home() {
	if (state.weekday() == Weekday::sun || state.weekday() == Weekday::wed) {
		ear.answers = {2};  // the cooking show
		Services::use_spot(life, {.kind = SpotKind::tv}, {});
		life.settle();
		ear.answers.clear();
	}
	for (size_t i = 0; i < size_t(state.backpack); ++i)
		if (const Slot& slot = state.inventory[i]; slot && slot->id == "stardrop") {
			ItemUse::use_consumable(life, "stardrop", int(i));
			book.note("ate a stardrop");
		}
	if (state.house.level > 0) cook();
	if (state.spouse.empty()) return;
	for (const std::string_view loved: VILLAGERS[state.spouse].love)
		if (fetch(loved)) break;
	people->catch_up();
	meet(state.spouse);
}

void Settler::on_the_farm() {
	life.go("farm");
	life.pick_up();
	if (!state.spouse.empty()) meet(state.spouse);
	while (!state.mailbox.empty()) {
		Services::use_spot(life, {.kind = SpotKind::mail}, {});
		life.settle();
	}
	count("letters");
	mind_animals();
	harvest(at_work());
	gather_on_the_farm();
	water(at_work());
	mind_machines();
	craft();
	if (chests() > 0) {
		tap_trees();
		plant_trees();
	}
	if (over()) return;
	lay_sprinklers();
	plan_building();
	const bool store = state.weekday() != Weekday::wed && state.season != Season::winter && state.day < 25;
	if (store && !over() && !Calendar::festival_at(state.season, state.day)) {
		sow_what_is_wanted();
		plant_the_best(at_work());
		count("seeds");
	}
	if (!over()) build();
}

void Settler::out() {
	const Festival* const feast = Calendar::festival_at(state.season, state.day);
	if (feast && feast->start < 1500) return go_to(*feast);
	find_what_was_lost();
	const Weekday day = state.weekday();
	const bool below = day == Weekday::mon ||
					   ((day == Weekday::thu || (day == Weekday::sat && state.year > 1)) && state.mines.deepest < 120);
	if (!feast && is_wet(state.weather) && day != Weekday::fri) {  // some only bite in the rain
		court();
		return go_fishing(2400);
	}
	if (day == Weekday::fri || day == Weekday::sun || day == Weekday::wed) {
		visit_the_village();
	} else if (!feast && below && state.flag("mines_open")) {
		court();
		go_mining();
		if (state.time < 1500) go_fishing(1800);
		visit_friends();
	} else {
		court();
		walk_in_the_wild(day == Weekday::tue ? "forest" : "beach");
		go_fishing(1800);
		visit_friends();
		if (promised.count("midnight_carp") || promised.count("bream")) go_fishing(2500);
	}
	if (fresh(30)) {
		life.go("farm");
		fell_trees(40);
	}
	if (feast && !over()) go_to(*feast);
}

void Settler::night() {
	const int64_t before = state.money;
	const bool asleep = over();
	if (!asleep) life.sleep();
	const Summary& summary = *life.visitor.night;
	for (const auto& [kind, value]: summary.groups) book.earn("sold " + std::string(to_text(kind)), value);
	const int64_t bonus = summary.market.bonus;
	book.earn("market, night", asleep ? bonus : state.money - before - summary.total + bonus);
	if (asleep) book.note("fell asleep where he was");
	for (const LevelUp& up: summary.levels) learned.push_back(fmt::format("{} {}", to_text(up.skill), up.level));
	for (const std::string& message: summary.messages) learned.push_back(message);
	book.note(fmt::format("sold for {} G", summary.total));
	book.close_page(state, std::exchange(learned, {}));
	life.take_heard();
	life.noise.clear();
	life.went.clear();
}

// ---- time, ways, money
void Settler::spend(int64_t minutes) {
	for (idle += minutes; idle >= 10 && !over(); idle -= 10) life.pass(10);
}

void Settler::real(float seconds) {
	life.frame(double(seconds));
	if ((wall_clock += seconds) < float(Calendar::SECONDS_PER_TICK) || over()) return;
	wall_clock = 0;
	if (!life.time_frozen()) life.ten_minutes();
}

static const std::string& outside(const std::string& map) {  // of a house: where its door is
	static const auto houses = [] {
		std::map<std::string, std::string> all;
		for (const std::string_view id: Maps::IDS)
			if (const auto def = Maps::get_def(id); Maps::is_outdoor(id))
				for (const Door& door: def->doors) all[door.to] = id;
		return all;
	}();
	const auto found = houses.find(map);
	return found == houses.end() ? map : found->second;
}

void Settler::travel(const std::string& map) {
	if (over() || life.here->map_id == map) return;
	spend(outside(map) == outside(life.here->map_id) ? 5 : 20);
	if (over()) return;
	life.go(map);
	if (!over() && !life.time_frozen()) people->catch_up();
}

void Settler::count(std::string_view source) { book.earn(source, state.money - std::exchange(counted, state.money)); }

static Task<> ask_keeper(Story& story, Service wanted) { (void)co_await story.shop_service(wanted); }

void Settler::ask_for(Service wanted, int answer) {
	ear.answers = {answer};
	life.start(ask_keeper(story, wanted));
	life.settle();
	ear.answers.clear();
}
