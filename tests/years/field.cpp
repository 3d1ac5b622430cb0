// His farm: beds and sprinklers, machines, animals, buildings.
#include "years/settler.h"

#include "api/animals.h"
#include "data/buildings.h"
#include "maps/footprints.h"
#include "rules/animals/carpentry.h"
#include "rules/animals/herd.h"
#include "rules/farm/world_gen.h"

constexpr TileArea YARD = {{7, 14}, {15, 24}}, MEADOW = {{6, 25}, {49, 39}};  // machines and chests; buildings
constexpr int64_t RESERVE = 1500;                                             // for seeds and bread

// ---- beds
static std::optional<Tile> sprinkler_for(Tile bed, TileArea plot) {  // a field of squares, three by three
	const Tile in = bed - plot.from;
	const Tile middle = plot.from + Tile{in.col / 3 * 3 + 1, in.row / 3 * 3 + 1};
	return plot.contains(middle) ? std::optional(middle) : std::nullopt;
}

bool Settler::waters_itself(Tile bed) const {
	const std::optional<Tile> middle = PLOT.contains(bed) ? sprinkler_for(bed, PLOT) : std::nullopt;
	const MapObject* const there = middle ? state.map_state("farm").objects.find(*middle) : nullptr;
	const Placed* const placed = std::get_if<Placed>(there);
	const int grade = placed ? DB::item(placed->id).sprinkler : 0;
	return grade > 1 || (grade == 1 && (bed.col == middle->col || bed.row == middle->row));
}

void Settler::lay_sprinklers() {
	const Ctx farm = at_work();
	for (const char* id: {"iridium_sprinkler", "quality_sprinkler", "sprinkler"})
		if (fresh(60) && owns(id) == 0 && spare("iron_bar") > 0) make(id);
	for (const char* id: {"iridium_sprinkler", "quality_sprinkler", "sprinkler"}) {
		for (int row = PLOT.from.row + 1; row <= PLOT.to.row; row += 3)
			for (int col = PLOT.from.col + 1; col <= PLOT.to.col; col += 3) {
				const Tile at = {col, row};
				const Soil* const soil = FarmRules::soil_at(farm, at);
				const Placed* const old = std::get_if<Placed>(FarmRules::obj_at(farm, at));
				const int grade = old ? DB::item(old->id).sprinkler : 0;
				if (!fresh() || (soil && soil->crop) || grade >= DB::item(id).sprinkler || !fetch(id)) continue;
				if (old) use(farm, "pickaxe", at);
				if (!clear(farm, at) || !apply(FarmRules::place(farm, at, id), at)) continue;
				Inventory::remove(state.inventory, id);
				book.note(fmt::format("set up {}", DB::item_name(id)));
			}
	}
}

// What the hall, a dish or a friend waits for comes before the money.
void Settler::sow_what_is_wanted() {
	int64_t beds = 12;
	const int64_t days = Calendar::DAYS_PER_SEASON - state.day;
	for (const StockRow& row: shops::stock_for("store", Daily::shopper(state))) {
		const std::string crop(DB::crop_for_seed(row.id));
		if (crop.empty() || row.recipe || row.price <= 0 || row.price > purse() / 6 ||
			crops::days_to_mature(crop) > days)
			continue;
		int64_t grows = 0;
		for (const auto& [tile, soil]: life.here->map.soil) grows += soil.crop && soil.crop->id == crop;
		const auto best = fine.find(crop);
		const int64_t ripe = best == fine.end() ? 0 : 3 * (best->second - owns(crop, 2));
		const int64_t missing = std::min({std::max(wished(crop) - owns(crop), ripe) - grows, beds, int64_t(6)});
		if (missing <= 0 || !fresh(60)) continue;
		while (!over() && state.time < 900) life.pass(10);
		sow(at_work(), {row.id, row.price, missing});
		beds -= missing;
	}
}

// ---- what stands about
bool Settler::clear(const Ctx& farm, Tile tile) {
	for (int blows = 0; blows < 24 && !over() && state.energy > 8; ++blows) {
		const MapObject* const object = FarmRules::obj_at(farm, tile);
		if (!object) return true;
		const Debris* const debris = std::get_if<Debris>(object);
		const bool grows = std::get_if<Grass>(object) || (debris && debris->k == DebrisKind::weeds);
		const bool rock = debris && (debris->k == DebrisKind::stone || debris->k == DebrisKind::boulder);
		const bool wood = std::get_if<Tree>(object) || (debris && !grows && !rock);
		if (!grows && !rock && !wood) return false;
		const char* const with = grows ? "scythe" : rock ? "pickaxe" : "axe";
		const int64_t level = FarmRules::tool_level(tool(with));
		const bool hard =
			debris && ((debris->k == DebrisKind::boulder && level < 2) || (debris->k == DebrisKind::log && level < 2) ||
						  (debris->k == DebrisKind::stump && level < 1));
		if (hard || !use(farm, with, tile)) return false;
	}
	return !FarmRules::obj_at(farm, tile);
}

void Settler::cut_weeds() {
	const Ctx farm = at_work();
	std::vector<Tile> weeds;
	for (const auto& [tile, object]: farm.map.objects)
		if (const Debris* one = std::get_if<Debris>(&object); one && one->k == DebrisKind::weeds) weeds.push_back(tile);
	for (size_t i = 0; i < weeds.size() && i < 40 && !over(); ++i) use(farm, "scythe", weeds[i]);
}

bool Settler::set_up(std::string_view thing) {
	const Ctx farm = at_work();
	if (thing == "scarecrow")
		for (const Tile at: {Tile{22, 17}, {34, 17}, {28, 20}}) {
			const Soil* const soil = FarmRules::soil_at(farm, at);
			if ((soil && soil->crop) || std::get_if<Placed>(FarmRules::obj_at(farm, at)) || !clear(farm, at)) continue;
			if (apply(FarmRules::place(farm, at, thing), at)) return Inventory::remove(state.inventory, thing);
		}
	if (thing == "crab_pot")
		for (int i = 0; i < 100; ++i) {
			const Tile at = {POND.col - 5 + i % 10, POND.row - 5 + i / 10};
			if (apply(FarmRules::place(farm, at, thing), at)) return Inventory::remove(state.inventory, thing);
		}
	for (int row = YARD.from.row; row <= YARD.to.row; ++row)
		for (int col = YARD.from.col; col <= YARD.to.col; ++col) {
			const Tile at = {col, row};
			if (std::get_if<Placed>(FarmRules::obj_at(farm, at)) || !clear(farm, at)) continue;
			if (!apply(FarmRules::place(farm, at, thing), at)) continue;
			return Inventory::remove(state.inventory, thing);
		}
	return false;
}

void Settler::gather_on_the_farm() {
	const Ctx farm = at_work();
	std::vector<Tile> ready;
	for (const auto& [tile, object]: farm.map.objects) {
		const FruitTree* const tree = std::get_if<FruitTree>(&object);
		const Tree* const tapped = std::get_if<Tree>(&object);
		if (std::get_if<Forage>(&object) || std::get_if<Dropped>(&object) || (tree && tree->fruit > 0) ||
			(tapped && tapped->tap && tapped->tap->ready))
			ready.push_back(tile);
	}
	for (const Tile tile: ready)
		if (!over()) apply(FarmRules::interact(farm, tile, nullptr), tile);
}

// Three kinds of trees, three kinds of sap.
void Settler::tap_trees() {
	const Ctx farm = at_work();
	for (const char* kind: {"oak", "maple", "pine", "oak"}) {
		int tapped = 0;
		std::optional<Tile> free;
		for (const auto& [tile, object]: farm.map.objects) {
			const Tree* const one = std::get_if<Tree>(&object);
			if (!one || one->k != kind || one->s != Tree::GROWN) continue;
			if (one->tap) ++tapped;
			else free = tile;
		}
		if (tapped > 1 || !free || !fresh() || (!fetch("tapper") && !make("tapper"))) continue;
		if (apply(FarmRules::place(farm, *free, "tapper"), *free))
			Inventory::remove(state.inventory, "tapper"), book.note(fmt::format("tapped an {}", kind));
	}
}

void Settler::plant_trees() {
	if (state.money < 25000 || state.house.level == 0 || state.season == ::Season::winter) return;
	const Ctx farm = at_work();
	for (const char* kind: {"apple", "pomegranate", "cherry", "peach"}) {
		const bool stands = std::any_of(farm.map.objects.begin(), farm.map.objects.end(), [&](const auto& each) {
			const FruitTree* const one = std::get_if<FruitTree>(&each.second);
			return one && one->k == kind;
		});
		const std::string sapling = fmt::format("{}_sapling", kind);
		if (stands || !fresh(60)) continue;
		if (life.has(sapling) == 0 && (!at_counter("store") || buy_in("store", sapling) == 0)) return;
		life.go("farm");
		for (int row = MEADOW.to.row - 2; row > MEADOW.from.row; row -= 3)
			for (int col = MEADOW.from.col + 1; col < MEADOW.to.col; col += 3) {
				bool open = life.has(sapling) > 0 && !over();
				for (int i = 0; i < 9 && open; ++i) {
					const Tile tile = {col + i % 3 - 1, row + i / 3 - 1};
					open = Maps::tile(*farm.def, tile) == '.' && !Carpentry::walled(state, tile) &&
						   !std::get_if<FruitTree>(FarmRules::obj_at(farm, tile)) && clear(farm, tile);
				}
				if (open && apply(FarmRules::plant_tree(farm, {col, row}, sapling), {col, row}))
					Inventory::remove(state.inventory, sapling), book.note("planted a tree: " + std::string(kind));
			}
		count("seeds");
		return;  // one a day
	}
}

// ---- machines
void Settler::mind_machines() {
	const Ctx farm = at_work();
	std::vector<Tile> all;
	for (const auto& [tile, object]: farm.map.objects)
		if (const Placed* placed = std::get_if<Placed>(&object); placed && MACHINES.contains(placed->id))
			all.push_back(tile);
	for (const Tile tile: all) {
		Placed* const machine = std::get_if<Placed>(FarmRules::obj_at(farm, tile));
		if (!machine || over()) return;
		if (machine->ready) apply(FarmRules::interact(farm, tile, nullptr), tile);
		if (FarmRules::is_idle(*machine)) load(farm, tile, *machine);
	}
}

// With what gains most of the things that he can spare.
bool Settler::load(const Ctx& farm, Tile at, Placed& machine) {
	std::string best;
	int64_t most = 0;
	const auto look = [&](const Slots& slots) {
		for (const Slot& slot: slots) {
			const MachineRule* const rule = slot ? FarmRules::machine_rule(machine, *slot) : nullptr;
			if (!rule || rule->n == 0) continue;
			const bool ore = DB::category(slot->id) == Category::ore || slot->id == "bait";
			if (slot->n < rule->n || (ore ? owns(slot->id) : spare(slot->id)) < rule->n) continue;
			const int64_t gain = 1 +
								 std::max<int64_t>(0, DB::sell_price(rule->out, 0, {.src = slot->id}) -
														  rule->n * DB::sell_price(slot->id)) +
								 (wished(std::string(rule->out)) > owns(rule->out) ? 500 : 0);
			if (gain > most) most = gain, best = slot->id;
		}
	};
	look(state.inventory), each_chest(look);
	if (best.empty()) return false;
	fetch(best, 5);
	for (const Slot& slot: Slots(state.inventory)) {
		if (!slot || slot->id != best) continue;
		const Res res = FarmRules::interact(farm, at, &*slot);
		if (!res.ok || res.consume == 0) continue;
		apply(res, at);
		return Inventory::remove(state.inventory, best, res.consume);
	}
	return false;
}

// ---- animals
void Settler::mind_animals() {
	for (size_t i = 0; i < state.buildings.size() && !over(); ++i) {
		FarmBuilding& home = state.buildings[i];
		if (home.animals.empty()) continue;
		for (Animal& animal: home.animals) {
			Herd::pet(state, animal);
			const std::string_view with = ANIMALS[animal.kind].tool;
			if (tool(with) && Herd::can_collect(animal, with) == Herd::Milking::given) {
				life.hand_over(Herd::collect(state, animal, life.rng));
				life.add_xp(Skill::farming, 5), life.spend_energy(4);
			}
		}
		for (int place = 0; place < 20 && fresh(60); ++place)  // their yard
			if (const Tile at = {int(home.x + home.door) + place % 5 - 2, int(home.y + home.h) + place / 5};
				!std::get_if<Grass>(FarmRules::obj_at(at_work(), at)))
				clear(at_work(), at);
		const Ctx rooms = WorldGen::ctx_for(state, Herd::rooms_of(i), life.rng);
		std::vector<Tile> laid;
		for (const auto& [tile, object]: rooms.map.objects)
			if (std::get_if<Forage>(&object)) laid.push_back(tile);
		for (const Tile tile: laid) life.apply_result(FarmRules::interact(rooms, tile, nullptr), tile);
		fetch("hay", int64_t(home.animals.size()));
		Herd::fill_troughs(state, home, true);
		spend(5 + int64_t(home.animals.size()));
	}
	if (!state.pet.arrived || state.pet.petted) return;
	state.pet.petted = true, state.pet.friendship = std::min<int64_t>(state.pet.friendship + 12, Herd::MOST);
}

// ---- buildings
void Settler::plan_building() {
	const auto has = [&](std::string_view id) {
		return std::any_of(state.buildings.begin(), state.buildings.end(),
			[=](const FarmBuilding& one) { return one.id.ends_with(id); });
	};
	constexpr std::string_view ORDER[] = {
		"coop", "silo", "barn", "big_coop", "big_barn", "stable", "deluxe_coop", "deluxe_barn", "well", "shed"};
	plan.clear(), saving = 0;
	if (state.construction) return;
	for (const std::string_view id: ORDER) {
		const bool stands = id == "big_coop"   ? has("big_coop") || has("deluxe_coop")
							: id == "big_barn" ? has("big_barn") || has("deluxe_barn")
											   : has(id);
		const FarmBuildingKind& kind = FARM_BUILDINGS[id];
		const bool lacks = std::any_of(kind.in.begin(), kind.in.end(),
			[&](const Amount& one) { return one.id != "wood" && one.id != "stone" && owns(one.id) < one.n; });
		if (stands || lacks) continue;
		plan = id;
		break;
	}
	if (plan.empty()) return;
	// Seeds pay sooner than hens: he only saves once a season's field is sown.
	const int64_t price = FARM_BUILDINGS[plan].price;
	saving = state.day > 10 ? std::min(price, state.money * 2 / 3) : 0;
}

void Settler::build() {
	const FarmBuildingKind& kind = FARM_BUILDINGS[plan];
	if (plan.empty() || state.weekday() == Weekday::tue || state.construction) return;
	int64_t price = kind.price;
	for (const Amount& one: kind.in) {
		const int64_t missing = std::max<int64_t>(0, one.n - owns(one.id));
		if (missing > 0 && one.id != "wood" && one.id != "stone") return;
		price += missing * (one.id == "wood" ? 10 : 20);
	}
	if (state.money < price + RESERVE) return;
	put_away();
	for (const Amount& one: kind.in) fetch(one.id, one.n);
	const std::string wanted = plan;
	if (kind.upgrade_from.empty()) {  // he looks for the place that takes least work, and clears it
		const Tile size = FOOTPRINTS[wanted].size();
		const Ctx farm = at_work();
		std::optional<Tile> best;
		int least = 1000;
		for (int row = MEADOW.from.row; row + size.row <= MEADOW.to.row; ++row)
			for (int col = MEADOW.from.col; col + size.col <= MEADOW.to.col; ++col) {
				int work = 0;
				for (int i = 0; i < size.col * size.row; ++i) {
					const Tile tile = {col + i % size.col, row + i / size.col};
					const MapObject* const there = FarmRules::obj_at(farm, tile);
					const Debris* const debris = std::get_if<Debris>(there);
					const bool hard = std::get_if<Placed>(there) || (debris && debris->size > 1) ||
									  Maps::tile(*farm.def, tile) != '.' || Carpentry::walled(state, tile);
					work += hard ? 1000 : !there ? 0 : std::get_if<Tree>(there) ? 12 : 1;
				}
				if (std::find(shut.begin(), shut.end(), Tile{col, row}) != shut.end()) continue;
				if (work < least) least = work, best = Tile{col, row};
			}
		if (!best) return;
		for (int i = 0; i < size.col * size.row; ++i)
			if (!clear(farm, *best + Tile{i % size.col, i / size.col})) return;
		travel("carpenter");
		if (over() || !at_counter("carpenter")) return;
		for (const Amount& one: kind.in) buy_in("carpenter", one.id, one.n - life.has(one.id));
		life.go("farm");
		const Carpentry::Place place = Carpentry::Land(at_work(), wanted).look(*best, {0, 0});
		if (const std::string no = Carpentry::refusal(state, wanted); !no.empty() || !place.good()) {
			if (!place.good())
				for (int i = 0; i < 25; ++i) shut.push_back(*best + Tile{i % 5 - 2, i / 5 - 2});
			return book.note(
				fmt::format("no {} at {}: {} {} {}", wanted, to_key(*best), no, place.in_the_way.size(), place.shuts));
		}
		Carpentry::order(state, wanted, *best);
	} else {
		if (!at_counter("carpenter")) return;
		for (const Amount& one: kind.in) buy_in("carpenter", one.id, one.n - life.has(one.id));
		if (!Carpentry::refusal(state, wanted).empty()) return;
		Carpentry::order_upgrade(state, wanted);
	}
	book.note("ordered " + wanted);
	count("buildings");
}
