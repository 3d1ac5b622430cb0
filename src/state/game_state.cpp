/*
 * Writes the saved game to JSON, reads it back, sets up a new one and answers questions about the
 * player's hand, skills and recipes. Loading goes in stages: the text becomes a tree of values,
 * its numbers are limited, a fresh state is filled from it, and last the fields are brought into
 * the ranges that rules rely on. A new game passes through that last stage too, before it gets its
 * tools, recipes and profile.
 */
#include "state/game_state.h"

#include "base/rng.h"
#include "data/buildings.h"
#include "data/l10n.h"
#include "data/recipes.h"
#include "state/calendar.h"
#include "state/inventory.h"

#include <algorithm>

// The headers declare these extern, so other sources link to the code made here instead of making
// their own.
template class OrderedMap<Tile, MapObject>;
template class OrderedMap<Tile, Soil>;
template class OrderedMap<std::string, MapState>;

namespace {
constexpr size_t MOST_ENTRIES = 200'000;  // of all lists and maps together: a full farm has 8,000

// An int64_t holds about 9.2 * 10^18, so a number at this limit can still be multiplied by nine
// million.
constexpr int64_t LARGEST = 1'000'000'000'000;  // number: its sums and products with a price still fit

// Goes down through lists and objects on the raw tree, where it needs no knowledge of fields.
// Numbers that tidy() leaves alone, such as money, get their limit here: 5 * 10^15 becomes 10^12.
void tame(Value& value) {
	if (int64_t* whole = value.as<int64_t>()) *whole = std::clamp(*whole, -LARGEST, LARGEST);
	if (double* real = value.as<double>()) *real = std::clamp(*real, -double(LARGEST), double(LARGEST));
	if (Value::List* list = value.as<Value::List>())
		for (Value& item: *list) tame(item);
	if (Value::Object* object = value.as<Value::Object>())
		for (auto& [key, item]: *object) tame(item);
}

// A slot without an item, or with none left, is an empty slot.
void tidy(Slots& slots) {
	for (Slot& slot: slots) {
		if (slot && (slot->id.empty() || slot->n < 1)) slot.reset();
		// A slot that was just emptied must be passed over, as the lines below read through it.
		if (!slot) continue;
		slot->n = std::min<int64_t>(slot->n, 999'999);
		slot->q = std::clamp<int64_t>(slot->q, 0, 3);  // of any other nothing could be taken
	}
}

// `w` and `h` must already fit the farm: a larger one would put the upper bound below 0, and
// std::clamp is undefined when its bounds cross.
void keep_on_farm(auto& building, int64_t w, int64_t h) {
	building.x = std::clamp<int64_t>(building.x, 0, FARM_WIDTH - w);
	building.y = std::clamp<int64_t>(building.y, 0, FARM_HEIGHT - h);
}

// The size comes first, because the bounds of door and position are worked out from it. A width of
// 3 allows doors from -1 to 2.
void tidy(FarmBuilding& building) {
	building.w = std::clamp<int64_t>(building.w, 1, FARM_WIDTH);
	building.h = std::clamp<int64_t>(building.h, 1, FARM_HEIGHT);
	building.door = std::clamp<int64_t>(building.door, -1, building.w - 1);
	keep_on_farm(building, building.w, building.h);
}

// What rules rely on, whatever stood in the file.
void tidy(GameState& state) {
	state.version = GameState::VERSION;
	tidy(state.inventory);
	// Only ever grows the list, so items beyond the last regular slot are not cut off.
	if (state.inventory.size() < GameState::SLOTS) state.inventory.resize(GameState::SLOTS);
	tidy(state.shipping);
	for (auto& [id, map]: state.maps)
		for (auto& [tile, object]: map.objects)
			if (Placed* placed = std::get_if<Placed>(&object); placed && placed->items) tidy(*placed->items);
	for (FarmBuilding& building: state.buildings) tidy(building);
	if (state.construction) keep_on_farm(*state.construction, 1, 1);
	// Backpack before hotbar, and below max_health before health: the first of each pair is the
	// upper bound of the second. With a backpack of 12 the selected slot ends at 11.
	state.backpack = std::clamp<int64_t>(state.backpack, 12, GameState::SLOTS);
	state.hotbar = std::clamp<int64_t>(state.hotbar, 0, state.backpack - 1);
	state.energy = std::clamp(state.energy, -100.0, 9999.0);
	state.max_health = std::clamp<int64_t>(state.max_health, 1, 9999);
	state.health = std::clamp<int64_t>(state.health, 0, state.max_health);
	for (double* size: {&state.profile.look.height, &state.profile.look.build}) *size = std::clamp(*size, 0.5, 1.5);
	state.year = std::clamp<int64_t>(state.year, 1, 9999);
	state.day = std::clamp<int64_t>(state.day, 1, Calendar::DAYS_PER_SEASON);
	state.time = std::clamp(state.time, Calendar::DAY_START, Calendar::DAY_END);
	for (const Skill skill: {Skill::farming, Skill::fishing, Skill::foraging, Skill::mining, Skill::combat}) {
		state.skills[skill];  // stands there, even at 0
		state.levels[skill];
	}
}
}

// The quoted names are the keys in the save. A field that is not named here is not saved, and a
// renamed key no longer finds what older saves hold under the old one.
void GameState::fields(auto& io) {
	io("version", version), io("profile", profile), io("seed", seed), io("money", money), io("earned", earned);
	io("energy", energy), io("max_energy", max_energy), io("health", health), io("max_health", max_health);
	io("inventory", inventory), io("backpack", backpack), io("hotbar", hotbar);
	io("year", year), io("season", season), io("day", day), io("time", time);
	io("weather", weather), io("tomorrow", tomorrow), io("luck", luck), io("days_played", days_played);
	io("skills", skills), io("levels", levels), io("pending_levels", pending_levels), io("professions", professions);
	io("recipes", recipes), io("maps", maps), io("buildings", buildings), io("npc", npc), io("flags", flags);
	io("mailbox", mailbox), io("mail_read", mail_read), io("quests", quests), io("quests_done", quests_done);
	io.or_empty("board", board), io("bundles", bundles), io("rooms_done", rooms_done), io("museum", museum);
	io("collections", collections), io("stats", stats), io("shipping", shipping), io("shipped_today", shipped_today);
	io.or_empty("tool_upgrade", tool_upgrade), io.or_empty("construction", construction), io("house", house);
	io("spouse", spouse), io("wedding_day", wedding_day), io("pet", pet), io.or_empty("horse", horse);
	io("mines", mines), io.or_empty("market", market), io("rival", rival), io("buffs", buffs), io("rings", rings);
	io("achievements", achievements), io("stardrops", stardrops), io("owed", owed, std::vector<Stack>());
	io("location", location);
	io("save_count", save_count), io("last_saved", last_saved);
}

// Whether the id is a cooking recipe decides which list is searched. learn() makes the same
// choice, so what it adds is found here again.
bool Recipes::knows(std::string_view id) const {
	const std::vector<std::string>& known = COOKING.contains(id) ? cooking : crafting;
	return std::find(known.begin(), known.end(), id) != known.end();
}

bool Recipes::learn(std::string_view id) {
	if (knows(id)) return false;
	(COOKING.contains(id) ? cooking : crafting).emplace_back(id);
	return true;
}

std::string GameState::to_json() const { return write_record(*this); }

// Gives nothing when the text cannot be read, is not an object at its top, or holds too many
// entries.
std::optional<GameState> GameState::from_json(std::string_view text) {
	std::optional<Value> whole = read_json(text, 10 * MOST_ENTRIES);
	if (!whole || !whole->as<Value::Object>()) return std::nullopt;
	GameState state;
	// Has to run before the fields are filled, since it works on the tree and not on the state.
	tame(*whole);
	ReadLimit limit{MOST_ENTRIES};
	read_value(*whole, state, limit);
	// What was filled so far is dropped with the local state; the caller never sees half a game.
	if (limit.exceeded) return std::nullopt;
	tidy(state);
	return state;
}

GameState GameState::new_game(Profile profile, int64_t seed) {
	GameState state;
	tidy(state);
	// The shift binds before the |, which sets the lowest bit of the drawn number: 6 becomes 7,
	// and 0 becomes 1.
	state.seed = seed != 0 ? seed : int64_t(random_seed() >> 32 | 1);  // never 0
	// Each goes into the first empty slot, so the hoe lies in slot 0, which is selected at the
	// start, and the scythe in slot 4.
	for (const char* tool: {"hoe", "axe", "pickaxe", "watering_can"})
		Inventory::add(state.inventory, tool, 1, 0, {.lv = 0});
	Inventory::add(state.inventory, "scythe");
	for (const std::string_view id: recipes::start_recipes()) state.recipes.learn(id);
	state.recipes.learn("stepping_stone_path");
	for (const char* key: {"steps", "crops", "fish", "forage", "stones", "trees", "gifts", "cooked", "crafted",
			 "shipped_value", "days_married", "passed_out", "geodes", "ores"})
		state.add_stat(key, 0);
	state.pet.kind = profile.pet;
	state.pet.name = profile.pet_name.empty() ? L::t("game_state.new_game.1") : profile.pet_name;
	// Moved only now, because the pet's kind and name were still read from it above.
	state.profile = std::move(profile);
	return state;
}

// The sign is checked before the cast, which would turn -1 into a huge index. The pointer leads
// into the inventory itself: it is void once that slot is emptied or the list is resized.
Stack* GameState::hotbar_slot() {
	if (hotbar < 0 || size_t(hotbar) >= inventory.size() || !inventory[size_t(hotbar)]) return nullptr;
	return &*inventory[size_t(hotbar)];
}

// Buffs are looked up under the skill's name as text. Level 4 with buffs of 2 and 1 gives 7.
int64_t GameState::skill_level(Skill skill) const { return level(skill) + buff_total(std::string(to_text(skill))); }

int64_t GameState::buff_total(const std::string& key) const {
	int64_t total = 0;
	for (const ActiveBuff& buff: buffs) total += buff.stats.get(key);
	return total;
}

bool GameState::has_profession(std::string_view key) const {
	return std::find(professions.begin(), professions.end(), key) != professions.end();
}

Weekday GameState::weekday() const { return Calendar::weekday(day); }
int64_t GameState::absolute_day() const { return Calendar::absolute_day(year, season, day); }
