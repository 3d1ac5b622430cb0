#include "years/settler.h"

#include "data/bundles.h"
#include "data/l10n.h"
#include "data/museum.h"
#include "data/recipes.h"
#include "game/item_use.h"
#include "game/services.h"
#include "rules/story/museum.h"
#include "rules/trade/making.h"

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
	if (auto* const letter = std::any_cast<Letter>(&how.with))
		whose.book.hear(whose.state, L::x(letter->from),
			L::fill(L::x(letter->title) + " / " + L::x(letter->text),
				{{"name", whose.state.profile.name}, {"farm", whose.state.profile.farm}}));
	return whose.life.visitor.show(std::move(name), std::move(how));
}

void Settler::Ear::toast(std::string text, float) { whose.book.hear(whose.state, "", L::x(text)); }

Settler::Settler(uint64_t seed) : SimpleFarmer(seed), story(life.ask<Story>()) {
	life.ui = &ear;
	state.profile.name = "Mina", state.profile.farm = "Clover", state.pet.name = "Rex";
	for (Module* const each: life.modules) {
		if (auto* const found = dynamic_cast<VillagersModule*>(each)) people = found;
		if (auto* const found = dynamic_cast<MinesModule*>(each)) mines = found;
	}
	std::vector<std::string_view> hearts;
	for (const Villager& one: VILLAGERS)
		if (one.romance) hearts.push_back(one.id);
	sweetheart = hearts[seed % hearts.size()];
}

// ---- a day
void Settler::live_a_day() {
	today = state.days_played, idle = 0, counted = state.money;
	book.open_page(state);
	make_wishes();
	at_home();
	if (!over()) on_the_farm();
	if (!over()) out();
	if (!over()) life.go("farm"), put_away();
	count("other");
	night();
}

void Settler::at_home() {
	if (state.weekday() == Weekday::sun || state.weekday() == Weekday::wed) {
		ear.answers = {2};
		Services::use_spot(life, {.kind = SpotKind::tv}, {}), life.settle();
		ear.answers.clear();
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
	read_letters();
	count("letters");
	mind_animals();
	harvest(at_work());
	gather_on_the_farm();
	water(at_work());
	mind_machines();
	craft();
	if (chests() > 0) tap_trees(), plant_trees();
	if (over()) return;
	lay_sprinklers();
	plan_building();
	const bool store = state.weekday() != Weekday::wed && state.season != ::Season::winter && state.day < 25;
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
	if (!feast && is_wet(state.weather) && day != Weekday::fri) {  // some only bite in the rain
		court();
		go_fishing(2400);
		return;
	}
	const bool delves = state.flag("mines_open") && state.mines.deepest < 120;
	const bool village = day == Weekday::fri || day == Weekday::sun || day == Weekday::wed;
	if (!feast && (day == Weekday::mon || day == Weekday::thu || (day == Weekday::sat && state.year > 1)) &&
		(delves || day == Weekday::mon) && state.flag("mines_open")) {
		court();
		go_mining();
		if (state.time < 1500) go_fishing(1800);
		visit_friends();
	} else if (village) {
		visit_the_village();
		if (fresh(30)) fell_trees(40);
	} else {
		court();
		walk_in_the_wild(day == Weekday::tue ? "forest" : "beach");
		go_fishing(1800);
		visit_friends();
		if (fresh(30)) life.go("farm"), fell_trees(40);
		if (!over() && (wished("midnight_carp") > owns("midnight_carp") || wished("bream") > owns("bream")))
			go_fishing(2500);
	}
	if (feast && !over()) go_to(*feast);
}

void Settler::night() {
	const int64_t before = state.money;
	const bool asleep = over();
	if (!asleep) life.sleep();
	const Summary& summary = *life.visitor.night;
	for (const auto& [kind, value]: summary.groups) book.earn("sold " + std::string(to_text(kind)), value);
	int64_t rest = summary.market.bonus;
	if (!asleep) rest = state.money - before - summary.total + summary.market.bonus;
	book.earn("market, night", rest);
	if (asleep) book.note("fell asleep where he was");
	for (const LevelUp& up: summary.levels) learned.push_back(fmt::format("{} {}", to_text(up.skill), up.level));
	for (const std::string& message: summary.messages) learned.push_back(message);
	book.note(fmt::format("sold for {} G", summary.total));
	book.close_page(state, std::exchange(learned, {}));
	life.take_heard(), life.noise.clear(), life.went.clear();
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

static const std::string& outside(const std::string& map) {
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

void Settler::count(std::string_view source) {
	book.earn(source, state.money - counted);
	counted = state.money;
}

static Task<> ask_keeper(Story& story, Service wanted) { (void)co_await story.shop_service(wanted); }

void Settler::ask_for(Service wanted, int answer) {
	ear.answers = {answer};
	life.start(ask_keeper(story, wanted)), life.settle();
	ear.answers.clear();
}

void Settler::read_letters() {
	while (!state.mailbox.empty()) Services::use_spot(life, {.kind = SpotKind::mail}, {}), life.settle();
}

// The plainest first: dear dishes are for the mines.
void Settler::eat(double until) {
	while (!over() && state.energy < until) {
		std::optional<size_t> best;
		for (size_t i = 0; i < size_t(state.backpack); ++i) {
			const Slot& slot = state.inventory[i];
			if (!slot || DB::energy_of(slot->id, slot->q, slot->d) < 10) continue;
			const auto price = [](const Stack& one) {
				return DB::sell_price(one.id, one.q, one.d) / double(DB::energy_of(one.id, one.q, one.d));
			};
			if (!best || price(*slot) < price(*state.inventory[*best])) best = i;
		}
		if (!best) return;
		ItemUse::eat(life, int(*best));
		spend(2);
	}
}

bool Settler::heal() {
	std::optional<size_t> best;
	int64_t most = 8;
	for (size_t i = 0; i < size_t(state.backpack); ++i) {
		const Slot& slot = state.inventory[i];
		const int64_t health = slot && slot->id != "stardrop" ? DB::health_of(slot->id, slot->q, slot->d) : 0;
		if (health > most && DB::sell_price(slot->id, slot->q, slot->d) < 5 * health) most = health, best = i;
	}
	if (best) ItemUse::eat(life, int(*best));
	return best.has_value();
}

// ---- what he wants to keep
void Settler::make_wishes() {
	wishes.clear(), fine.clear(), promised.clear();
	constexpr Amount MATERIALS[] = {{"wood", 500}, {"stone", 300}, {"hardwood", 150}, {"fiber", 60}, {"clay", 10},
		{"coal", 40}, {"sap", 20}, {"copper_bar", 15}, {"iron_bar", 20}, {"gold_bar", 15}, {"iridium_bar", 10},
		{"refined_quartz", 8}, {"battery_pack", 5}, {"slime", 99}, {"bat_wing", 10}, {"solar_essence", 10},
		{"void_essence", 10}, {"copper_ore", 999}, {"iron_ore", 999}, {"gold_ore", 999}, {"iridium_ore", 999},
		{"quartz", 5}, {"hay", 999}, {"acorn", 2}, {"maple_seed", 2}, {"pine_cone", 2}, {"bait", 99}, {"stardrop", 9}};
	for (const Amount& one: MATERIALS) want(one.id, one.n);
	for (const Bundle& bundle: BUNDLES) {
		const std::vector<bool> filled = state.bundles.get(std::string(bundle.id));
		if (bundles::is_complete(bundle.id, filled)) continue;
		size_t place = 0;
		for (const BundleSlot& slot: bundle.slots) {
			const bool open = place >= filled.size() || !filled[place];
			++place;
			if (!open) continue;
			if (slot.quality > 0) fine[std::string(slot.id)] = slot.n;
			else
				want(slot.id,
					slot.n > 1 && slot.n < 50 ? 2 * slot.n : slot.n);  // only pieces of one quality count together
		}
	}
	for (const std::string_view piece: COLLECTION)
		if (Museum::wants(state, piece)) want(piece, 1);
	if (state.board && state.board->accepted && state.board->type != RequestType::slay)
		want(state.board->item, state.board->count);
	for (const Amount& one: MATERIALS) wishes.erase(std::string(one.id));
	promised = wishes;
	for (const Amount& one: MATERIALS) want(one.id, one.n);
	for (const Item& one: ITEMS) {  // bread for the mines
		const int64_t energy = DB::energy_of(one.id);
		if (energy >= 20 && one.id != "stardrop" && DB::sell_price(one.id) < 2 * energy) want(one.id, 8);
	}
	for (const Table<Recipe>* table: {&CRAFTING, &COOKING})
		for (const Recipe& recipe: *table) {
			if (state.collections.cooked.contains(std::string(recipe.id)) ||
				state.collections.crafted.contains(std::string(recipe.id)))
				continue;
			for (const Ingredient& part: recipe.in)
				for (const std::string_view id: recipes::ingredient_options(part.key))
					if (id == part.key || id == "egg" || id == "milk") want(id, part.n + 1);
		}
	for (const Villager& one: VILLAGERS)
		for (const std::string_view loved: one.love)
			if (DB::sell_price(loved) < 250) want(loved, one.id == sweetheart ? 10 : 3);
}

int64_t Settler::wished(const std::string& id) const {
	const auto found = wishes.find(id);
	return found == wishes.end() ? 0 : found->second;
}

int64_t Settler::stored(std::string_view key, int64_t quality) const {
	int64_t sum = 0;
	each_chest([&](const Slots& slots) { sum += Inventory::count_matching(slots, key, quality); });
	return sum;
}
int64_t Settler::owns(std::string_view key, int64_t quality) const {
	return stored(key, quality) + Inventory::count_matching(state.inventory, key, quality);
}

bool Settler::fetch(std::string_view key, int64_t n, int64_t quality) {
	n -= Inventory::count_matching(state.inventory, key, quality);
	each_chest([&](Slots& slots) {
		for (Slot& slot: slots) {
			if (n <= 0 || !slot || slot->q < quality || !Inventory::matches(slot->id, key)) continue;
			Stack part = *slot;
			part.n = std::min(n, slot->n);
			const int64_t moved = part.n - Inventory::add_stack(state.inventory, part, state.backpack);
			n -= moved;
			if ((slot->n -= moved) <= 0) slot.reset();
		}
	});
	return n <= 0;
}

int64_t Settler::store(Stack stack) {
	each_chest([&](Slots& slots) {
		if (stack.n > 0) stack.n = Inventory::add_stack(slots, stack);
	});
	return stack.n;
}

int64_t Settler::chests() const {
	int64_t all = 0;
	each_chest([&](const Slots&) { ++all; });
	return all;
}

int64_t Settler::free_slots() const {
	return std::count_if(
		state.inventory.begin(), state.inventory.begin() + state.backpack, [](const Slot& slot) { return !slot; });
}

void Settler::put_away() {
	make_wishes();
	for (int times = 0; times < 2; ++times) {
		for (int64_t i = 0; i < state.backpack; ++i) {
			Slot& slot = state.inventory[size_t(i)];
			if (!slot) continue;
			const Category kind = DB::category(slot->id);
			if (kind == Category::weapon && slot->id != best_blade() && store(*slot) == 0) slot.reset();
			if (!slot || kind == Category::tool || kind == Category::weapon || kind == Category::special) continue;
			int64_t keep = wished(slot->id) - stored(slot->id);
			if (const auto best = fine.find(slot->id); slot->q >= 2 && best != fine.end())
				keep = std::max(keep, best->second - stored(slot->id, 2));
			Stack kept = *slot;
			kept.n = std::clamp<int64_t>(keep, 0, slot->n);
			slot->n -= kept.n;
			kept.n = kept.n > 0 ? store(kept) : 0;
			const bool building =
				slot->id == "wood" || slot->id == "stone" || slot->id == "fiber" || slot->id == "coal";
			if (!building && !chests()) slot->n += std::exchange(kept.n, 0);  // no room for treasures yet
			if (slot->n > 0 && Daily::can_ship(&*slot)) Daily::ship(state, *slot), slot->n = 0;
			if (slot->n > 0 && chests()) slot->n = store(*slot);
			if (slot->n > 0 && DB::category(slot->id) == Category::trash) slot->n = 0;
			if ((slot->n += kept.n) <= 0) slot.reset();
		}
		life.pick_up();
	}
}

// ---- what he makes
bool Settler::make(std::string_view id) {
	const Recipe* const recipe = recipes::find(id);
	if (!recipe || !Making::knows(state, *recipe)) return false;
	for (const Ingredient& part: recipe->in)
		if (owns(part.key) < part.n) return false;
	for (const Ingredient& part: recipe->in)
		if (!fetch(part.key, part.n)) return false;
	const bool dish = Making::is_dish(*recipe);
	if (Making::make(state, dish ? "farmhouse" : "farm", *recipe) != Making::Answer::done) return false;
	life.hand_over({std::string(id), recipe->out});
	story.on_made(dish, std::string(id));
	spend(3);
	book.note(fmt::format("made {}", DB::item_name(id)));
	return true;
}

// Each dish once; of what he knows, the best for the mines again and again.
void Settler::cook() {
	for (const Recipe& recipe: COOKING)
		if (!over() && free_slots() > 3 &&
			(!state.collections.cooked.contains(std::string(recipe.id)) ||
				(promised.count(std::string(recipe.id)) && owns(recipe.id) == 0)))
			make(recipe.id);
}

void Settler::craft() {
	struct Wish {
		std::string_view id;
		int64_t n;
	};
	int64_t room = 0;
	each_chest([&](const Slots& slots) { room += std::count(slots.begin(), slots.end(), Slot()); });
	if (room < 8 && (life.has("chest") > 0 || make("chest"))) set_up("chest");
	if (chests() == 0 && !over()) fell_trees(50 - life.has("wood"));
	if (chests() == 0 && !over() && make("chest")) set_up("chest");
	constexpr Wish WISHES[] = {{"crab_pot", 3}, {"scarecrow", 3}, {"furnace", 2}, {"mayonnaise_machine", 1},
		{"cheese_press", 1}, {"preserves_jar", 8}, {"bee_house", 3}, {"loom", 1}, {"oil_maker", 1},
		{"recycling_machine", 1}, {"seed_maker", 1}, {"lightning_rod", 2}, {"keg", 12}, {"crystalarium", 1},
		{"charcoal_kiln", 1}};
	if (life.has("fiber") + stored("fiber") < 40 && !over()) cut_weeds();
	for (const Wish& one: WISHES) {
		int64_t standing = 0;
		for (const auto& [tile, object]: state.map_state("farm").objects)
			if (const Placed* placed = std::get_if<Placed>(&object)) standing += placed->id == one.id;
		if (!fresh(60) || standing >= one.n) continue;
		if (life.has(one.id) > 0 || fetch(one.id) || make(one.id)) set_up(one.id);
	}
	for (const Recipe& recipe: CRAFTING)
		if (fresh(40) && free_slots() > 3 && !state.collections.crafted.contains(std::string(recipe.id))) {
			make(recipe.id);
			break;
		}
}
