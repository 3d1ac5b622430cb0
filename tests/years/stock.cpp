// His animals, and what the carpenter builds.
#include "data/animals.h"
#include "data/buildings.h"
#include "maps/footprints.h"
#include "rules/animals/carpentry.h"
#include "rules/animals/herd.h"
#include "rules/farm/world_gen.h"
#include "years/settler.h"

constexpr TileArea MEADOW = {{6, 25}, {49, 39}};
constexpr int64_t RESERVE = 1500;  // for seeds and bread

// ---- animals
void Settler::mind_animals() {
	for (size_t i = 0; i < state.buildings.size() && !over(); ++i)
		if (!state.buildings[i].animals.empty()) mind_animals(i);
	Pet& pet = state.pet;
	if (pet.arrived && !std::exchange(pet.petted, true))
		pet.friendship = std::min<int64_t>(pet.friendship + 12, Herd::MOST);
}

void Settler::mind_animals(size_t building) {
	FarmBuilding& home = state.buildings[building];
	for (Animal& animal: home.animals) {
		Herd::pet(state, animal);
		const std::string_view with = ANIMALS[animal.kind].tool;
		if (!tool(with) || Herd::can_collect(animal, with) != Herd::Milking::given) continue;
		life.hand_over(Herd::collect(state, animal, life.rng));
		life.add_xp(Skill::farming, 5);
		life.spend_energy(4);
	}
	const Ctx farm = at_work(), rooms = WorldGen::ctx_for(state, Herd::rooms_of(building), life.rng);
	for (int i = 0; i < 20 && fresh(60); ++i) {  // their yard, but for the grass
		const Tile at = {int(home.x + home.door) + i % 5 - 2, int(home.y + home.h) + i / 5};
		if (!std::get_if<Grass>(FarmRules::obj_at(farm, at))) clear(farm, at);
	}
	std::vector<Tile> laid;
	for (const auto& [tile, object]: rooms.map.objects)
		if (std::get_if<Forage>(&object)) laid.push_back(tile);
	for (const Tile tile: laid) life.apply_result(FarmRules::interact(rooms, tile, nullptr), tile);
	fetch("hay", int64_t(home.animals.size()));
	Herd::fill_troughs(state, home, true);
	spend(5 + int64_t(home.animals.size()));
}

// ---- buildings
void Settler::plan_building() {
	constexpr std::string_view ORDER[] = {
		"coop", "silo", "barn", "big_coop", "big_barn", "stable", "deluxe_coop", "deluxe_barn", "well", "shed"};
	const auto has = [&](std::string_view id) {  // or what it has become
		return std::any_of(state.buildings.begin(), state.buildings.end(), [=](const FarmBuilding& one) {
			return one.id.ends_with(id) || (id.starts_with("big_") && one.id == "deluxe_" + std::string(id.substr(4)));
		});
	};
	plan.clear();
	saving = 0;
	if (state.construction) return;
	for (const std::string_view id: ORDER) {
		const FarmBuildingKind& kind = FARM_BUILDINGS[id];
		const bool lacks = std::any_of(kind.in.begin(), kind.in.end(),
			[&](const Amount& one) { return one.id != "wood" && one.id != "stone" && owns(one.id) < one.n; });
		if (has(id) || lacks) continue;
		plan = id;
		// Seeds pay sooner than hens: he only saves once a season's field is sown.
		if (state.day > 10) saving = std::min<int64_t>(kind.price, state.money * 2 / 3);
		return;
	}
}

void Settler::build() {
	if (plan.empty() || state.weekday() == Weekday::tue) return;
	const std::string wanted = plan;
	const FarmBuildingKind& kind = FARM_BUILDINGS[wanted];
	int64_t price = kind.price;
	for (const Amount& one: kind.in) price += std::max<int64_t>(0, one.n - owns(one.id)) * (one.id == "wood" ? 10 : 20);
	if (state.money < price + RESERVE) return;
	put_away();
	const bool anew = kind.upgrade_from.empty();
	const std::optional<Tile> site = anew ? site_for(wanted) : std::nullopt;
	if (anew && !site) return;
	for (const Amount& one: kind.in) fetch(one.id, one.n);
	if (!at_counter("carpenter")) return;
	for (const Amount& one: kind.in) buy_in("carpenter", one.id, one.n - life.has(one.id));
	if (const std::string no = Carpentry::refusal(state, wanted); !no.empty()) return book.note(no);
	if (!anew) {
		Carpentry::order_upgrade(state, wanted);
	} else {
		life.go("farm");
		if (!Carpentry::Land(at_work(), wanted).look(*site, {0, 0}).good()) {
			for (int i = 0; i < 25; ++i) shut.push_back(*site + Tile{i % 5 - 2, i / 5 - 2});
			return book.note("found no good place for a " + wanted);
		}
		Carpentry::order(state, wanted, *site);
	}
	book.note("ordered a " + wanted);
	count("buildings");
}

// Where it takes least work.
std::optional<Tile> Settler::site_for(std::string_view building) {
	const Tile size = FOOTPRINTS[building].size();
	const Ctx farm = at_work();
	const auto work_at = [&](Tile tile) {
		const MapObject* const there = FarmRules::obj_at(farm, tile);
		const Debris* const debris = std::get_if<Debris>(there);
		const bool large = std::get_if<Placed>(there) || std::get_if<FruitTree>(there) || (debris && debris->size > 1);
		if (large || Maps::tile(*farm.def, tile) != '.' || Carpentry::walled(state, tile)) return 1000;
		return !there ? 0 : std::get_if<Tree>(there) ? 12 : 1;
	};
	std::optional<Tile> best;
	int least = 1000;
	for (int row = MEADOW.from.row; row + size.row <= MEADOW.to.row; ++row)
		for (int col = MEADOW.from.col; col + size.col <= MEADOW.to.col; ++col) {
			int work = std::count(shut.begin(), shut.end(), Tile{col, row}) > 0 ? 1000 : 0;
			for (int i = 0; i < size.col * size.row; ++i) work += work_at({col + i % size.col, row + i / size.col});
			if (work < least) {
				least = work;
				best = Tile{col, row};
			}
		}
	for (int i = 0; best && i < size.col * size.row; ++i)
		if (!clear(farm, *best + Tile{i % size.col, i / size.col})) return {};
	return best;
}
