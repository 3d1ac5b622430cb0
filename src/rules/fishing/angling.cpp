#include "rules/fishing/angling.h"

#include "base/rounding.h"
#include "data/db.h"
#include "data/loot.h"
#include "data/skills.h"
#include "maps/maps.h"
#include "rules/farm/farm_rules.h"
#include "rules/farm/farmer.h"
#include "state/inventory.h"

#include <cmath>

constexpr double SHORTEST = 1.5, LONGEST = 6;  // casts, in tiles
constexpr int GOLDEN_TRIES = 6;                // a golden bite is hardly ever an old boot
constexpr double NEAR_ANCHOR = 7;              // tiles

// ---- the cast
bool Angling::has_fish(const MapDef& def, Tile tile) {
	return Maps::is_water(def, tile) || Maps::tile(def, tile) == 'l';
}

std::optional<Tile> Angling::landing(const MapDef& def, double x, double z, Tile facing, double charge) {
	const double reach = SHORTEST + charge * (LONGEST - SHORTEST);
	const Tile own{int(std::floor(x)), int(std::floor(z))};
	Tile tile{int(std::floor(x + facing.col * reach)), int(std::floor(z + facing.row * reach))};
	for (; tile != own; tile = tile - facing)
		if (has_fish(def, tile)) return tile;
	return {};
}

double Angling::energy(int64_t level) { return std::max(1.0, 8 - 0.5 * double(level)); }

double Angling::wait(int64_t level, bool baited, Rng& rng) {
	return rng.real(1.4, 7.5) * (baited ? 0.6 : 1) * (1 - 0.03 * double(level));
}

// ---- the bite
static bool comes_without_a_fight(std::string_view id) {
	return DB::category(id) == Category::trash || id == "seaweed" || id == "green_algae" || id == "white_algae" ||
		   id == "driftwood";
}

static std::string_view anchor_near(const MapDef& def, Tile bobber) {
	std::string_view nearest;
	double least = NEAR_ANCHOR;
	for (const auto& [name, place]: def.anchors)
		if (const double away = std::hypot(place.col - bobber.col, place.row - bobber.row); away < least) {
			least = away;
			nearest = name;
		}
	return nearest;
}

static std::string_view drawn(const Ctx& here, Tile bobber, Rng& rng) {
	const std::string_view water = Maps::water_kind(*here.def, bobber);
	if (rng.chance(fish::TRASH_CHANCE)) return rng.pick(fish::trash_for(water));
	const GameState& state = here.state;
	const Fish* const fish = fish::pick(fish::available(water, state.season, state.time, state.weather,
											state.skill_level(Skill::fishing), anchor_near(*here.def, bobber)),
		rng);
	return fish ? fish->id : "green_algae";
}

bool Angling::is_golden(const GameState& state, Rng& rng) {
	return rng.chance(0.022 + std::max(0.0, Life::luck(state)) * 0.12);
}

Angling::Bite Angling::bite(const Ctx& here, Tile bobber, bool golden, Rng& rng) {
	std::string_view item = drawn(here, bobber, rng);
	for (int i = 0; golden && i < GOLDEN_TRIES && comes_without_a_fight(item); ++i) item = drawn(here, bobber, rng);
	if (comes_without_a_fight(item)) return {item};
	return {item, FISH.find(item), golden};
}

Hooked Angling::Bite::hooked() const {
	if (!fish) return {item};
	return {item, std::min(110.0, double(fish->difficulty + (golden ? 12 : 0))), fish->move, fish->legendary || golden};
}

Gear Angling::gear(const GameState& state, const Stack& rod, const Bite& bite, Rng& rng) {
	const std::string tackle = rod.d.tackle.value_or("");
	const double lured = tackle == "treasure_hunter" ? 0.05 : 0;
	const double chance =
		(fish::TREASURE_CHANCE + Life::luck(state) + lured) * (state.has_profession("treasure_x2") ? 2 : 1);
	return {.level = state.skill_level(Skill::fishing),
		.bar_bonus = tackle == "cork_bobber" ? 24.0 : 0,
		.trap = tackle == "trap_bobber",
		.lead = tackle == "lead_bobber",
		.tutorial = state.stat("fish") == 0,
		.treasure = bite.golden || rng.chance(chance)};
}

// ---- the catch
Angling::Catch Angling::land(GameState& state, const Bite& bite, bool perfect, Rng& rng) {
	Catch got{.item = {.id = std::string(bite.item)}, .xp = 3};
	if (!bite.fish) return got;
	const Fish& fish = *bite.fish;
	got.item.q = Reel::quality_for(perfect, state.skill_level(Skill::fishing), rng);
	got.size = rng.whole(fish.size.min, fish.size.max);
	if (bite.golden) {
		got.item.q = 3;
		got.size = round_half_away(got.size * 3, 2);
	}
	got.xp = skills::fish_xp(fish.difficulty, got.item.q, perfect, fish.legendary);

	got.first = !state.collections.fish.contains(got.item.id);
	FishRecord& record = state.collections.fish[got.item.id];
	++record.n;
	record.max = std::max(record.max, got.size);
	state.add_stat("fish");
	if (fish.legendary) state.add_stat("legendary");
	if (bite.golden) state.add_stat("golden_fish");
	return got;
}

std::vector<Stack> Angling::treasure(Rng& rng) {
	std::vector<Stack> found;
	for (int64_t left = rng.whole(1, 3); left > 0; --left)
		if (const auto one = loot::roll(FISHING_TREASURE, rng)) found.push_back({std::string(one->id), one->n});
	return found;
}

// ---- what hangs on the rod
bool Angling::has_bait(const Stack* rod) { return rod && rod->d.bait.value_or(0) > 0; }

void Angling::use_bait(GameState& state, size_t slot, std::string_view rod) {
	Slot& lies = state.inventory[slot];
	if (lies && lies->id == rod && has_bait(&*lies)) --*lies->d.bait;
}

std::optional<size_t> Angling::rod_for(const GameState& state, std::string_view id) {
	const Category kind = DB::category(id);
	if (kind != Category::bait && kind != Category::tackle) return {};
	std::optional<size_t> best;
	for (size_t i = 0; i < std::min(state.inventory.size(), size_t(state.backpack)); ++i) {
		if (!state.inventory[i]) continue;
		const Item& rod = DB::item(state.inventory[i]->id);
		const bool takes = kind == Category::bait ? rod.use_bait : rod.use_tackle;
		if (takes && (!best || rod.buy > DB::item(state.inventory[*best]->id).buy)) best = i;
	}
	return best;
}

bool Angling::is_crab_pot(const Ctx& here, Tile tile) {
	const Placed* const placed = std::get_if<Placed>(FarmRules::obj_at(here, tile));
	return placed && placed->id == "crab_pot";
}

void Angling::fit(GameState& state, size_t from, size_t rod) {
	Slot& slot = state.inventory[from];
	StackData& on = state.inventory[rod]->d;
	if (DB::category(slot->id) == Category::bait) {
		on.bait = on.bait.value_or(0) + slot->n;
		slot.reset();
		return;
	}
	const std::optional<std::string> old = std::exchange(on.tackle, slot->id);
	if (--slot->n == 0) slot.reset();
	if (old && DB::has_item(*old)) Inventory::add(state.inventory, *old, 1, 0, {}, state.backpack);
}
