// His beds and trees, and what stands about.
#include "rules/animals/carpentry.h"
#include "years/settler.h"

constexpr TileArea YARD = {{7, 14}, {15, 24}};  // for machines and chests
constexpr const char* SPRINKLERS[] = {"iridium_sprinkler", "quality_sprinkler", "sprinkler"};

// ---- beds lie in squares of nine, with a sprinkler in the middle
bool Settler::waters_itself(Tile bed) const {
	// Integer division finds the square. A bed at offset (4, 5) from the corner belongs to the
	// middle at (4, 4).
	const Tile in = bed - PLOT.from, middle = PLOT.from + Tile{in.col / 3 * 3 + 1, in.row / 3 * 3 + 1};
	const Placed* const placed = std::get_if<Placed>(state.map_state("farm").objects.find(middle));
	// Outside the plot the division would still name some middle, so such a bed counts as dry.
	const int grade = placed && PLOT.contains(bed) ? DB::item(placed->id).sprinkler : 0;
	// Above grade 1 the whole square is watered; at grade 1 only the cross through the middle, so
	// the four corners still need the can.
	return grade > 1 || (grade == 1 && (bed.col == middle.col || bed.row == middle.row));
}

void Settler::lay_sprinklers() {
	const Ctx farm = at_work();
	// Makes one of a kind only when he owns none of it and can spare iron.
	for (const char* id: SPRINKLERS)
		if (fresh(60) && owns(id) == 0 && spare("iron_bar") > 0) make(id);
	for (const char* id: SPRINKLERS)
		for (int i = 0; i < 24; ++i) {
			// Eight squares across and three down: i = 10 gives offset (7, 4), the second square
			// of the second row.
			const Tile at = PLOT.from + Tile{i % 8 * 3 + 1, i / 8 * 3 + 1};
			const Soil* const soil = FarmRules::soil_at(farm, at);
			const Placed* const old = std::get_if<Placed>(FarmRules::obj_at(farm, at));
			const int grade = old ? DB::item(old->id).sprinkler : 0;
			// Skips a middle with a crop on it or a sprinkler at least as good. The fetch stands
			// last because it already moves the thing into his bag.
			if (!fresh() || (soil && soil->crop) || grade >= DB::item(id).sprinkler || !fetch(id)) continue;
			// The old sprinkler has to go first, since clear() refuses anything placed.
			if (old) use(farm, "pickaxe", at);
			if (clear(farm, at) && place(farm, at, id)) book.note(fmt::format("set up {}", DB::item_name(id)));
		}
}

// What the hall, a dish or a friend waits for comes before the money.
void Settler::sow_what_is_wanted() {
	// Shared by all the crops of this round, and lowered by what was asked for, even if fewer were
	// sown.
	int64_t beds = 12;
	const int64_t days = Calendar::DAYS_PER_SEASON - state.day;
	for (const StockRow& row: shops::stock_for("store", Daily::shopper(state))) {
		const std::string crop(DB::crop_for_seed(row.id));
		if (crop.empty() || row.price <= 0 || row.price > purse() / 6 || crops::days_to_mature(crop) > days) continue;
		int64_t grows = 0;
		for (const auto& [tile, soil]: life.here->map.soil) grows += soil.crop && soil.crop->id == crop;
		const auto best = fine.find(crop);
		// Three beds for each one still lacking in fine, presumably more than are needed since not
		// each harvest is good enough.
		const int64_t ripe = best == fine.end() ? 0 : 3 * (best->second - owns(crop, 2));
		// What already grows is taken off. With 5 wished, 1 owned, 2 growing and nothing wanted in
		// fine, 2 are sown; 6 is the most for one crop.
		const int64_t missing = std::min({std::max(wished(crop) - owns(crop), ripe) - grows, beds, int64_t(6)});
		if (missing <= 0 || !fresh(60)) continue;
		while (!over() && state.time < 900) life.pass(10);
		sow(at_work(), {row.id, row.price, missing});
		beds -= missing;
	}
}

// ---- what stands about
bool Settler::clear(const Ctx& farm, Tile tile) {
	// One object may take many blows, so it is looked up anew before each; the count and the
	// energy keep this from going on without end.
	for (int blows = 0; blows < 24 && !over() && state.energy > 8; ++blows) {
		const MapObject* const object = FarmRules::obj_at(farm, tile);
		if (!object) return true;
		const Debris* const debris = std::get_if<Debris>(object);
		const DebrisKind kind = debris ? debris->k : DebrisKind::weeds;
		// Kind falls back to weeds for anything that is not debris, so debris has to be tested
		// too, or a tree would be cut with the scythe.
		const bool grows = std::get_if<Grass>(object) || (debris && kind == DebrisKind::weeds);
		const bool rock = debris && (kind == DebrisKind::stone || kind == DebrisKind::boulder);
		// Machines, sprinklers and fruit trees end here, untouched.
		if (!grows && !debris && !std::get_if<Tree>(object)) return false;
		const char* const with = grows ? "scythe" : rock ? "pickaxe" : "axe";
		const int64_t needs = kind == DebrisKind::boulder || kind == DebrisKind::log ? 2
							  : kind == DebrisKind::stump                            ? 1
																					 : 0;
		// Boulders and logs need a tool of level 2, stumps one of level 1. Giving up before the
		// blow saves the energy.
		if (FarmRules::tool_level(tool(with)) < needs || !use(farm, with, tile)) return false;
	}
	return !FarmRules::obj_at(farm, tile);
}

bool Settler::place(const Ctx& farm, Tile at, std::string_view thing) {
	// The thing leaves the bag only after the placing has succeeded.
	return apply(FarmRules::place(farm, at, thing), at) && Inventory::remove(state.inventory, thing);
}

bool Settler::set_up(std::string_view thing) {
	const Ctx farm = at_work();
	std::vector<Tile> places;
	if (thing == "scarecrow") places = {{22, 17}, {34, 17}, {28, 20}};
	// Ten by ten tiles around the pond, from 5 before it to 4 beyond in both directions. The yard
	// is added after these and serves as a fallback.
	for (int i = 0; i < 100 && thing == "crab_pot"; ++i) places.push_back(POND + Tile{i % 10 - 5, i / 10 - 5});
	for (int row = YARD.from.row; row <= YARD.to.row; ++row)
		for (int col = YARD.from.col; col <= YARD.to.col; ++col) places.push_back({col, row});
	for (const Tile at: places) {
		const Soil* const soil = FarmRules::soil_at(farm, at);
		// Clearing is tried last, since it spends energy and changes the land.
		if ((soil && soil->crop) || std::get_if<Placed>(FarmRules::obj_at(farm, at)) || !clear(farm, at)) continue;
		if (place(farm, at, thing)) return true;
	}
	return false;
}

void Settler::cut_weeds() {
	const Ctx farm = at_work();
	// The tiles are copied out first, because cutting changes the map that is being walked
	// through. At most 40 are cut in one go.
	std::vector<Tile> weeds;
	for (const auto& [tile, object]: farm.map.objects)
		if (const Debris* one = std::get_if<Debris>(&object); one && one->k == DebrisKind::weeds) weeds.push_back(tile);
	for (size_t i = 0; i < weeds.size() && i < 40 && !over(); ++i) use(farm, "scythe", weeds[i]);
}

void Settler::gather_on_the_farm() {
	const Ctx farm = at_work();
	std::vector<Tile> ready;
	for (const auto& [tile, object]: farm.map.objects) {
		const FruitTree* const fruit = std::get_if<FruitTree>(&object);
		const Tree* const tree = std::get_if<Tree>(&object);
		const bool hangs = (fruit && fruit->fruit > 0) || (tree && tree->tap && tree->tap->ready);
		if (hangs || std::get_if<Forage>(&object) || std::get_if<Dropped>(&object)) ready.push_back(tile);
	}
	for (const Tile tile: ready)
		if (!over()) apply(FarmRules::interact(farm, tile, nullptr), tile);
}

// ---- trees
void Settler::tap_trees() {
	const Ctx farm = at_work();
	for (const char* kind: {"oak", "maple", "pine"}) {
		int tapped = 0;
		std::optional<Tile> free;
		for (const auto& [tile, object]: farm.map.objects) {
			const Tree* const one = std::get_if<Tree>(&object);
			if (!one || one->k != kind || one->stage != Tree::GROWN) continue;
			if (one->tap) ++tapped;
			else free = tile;
		}
		// Stops at two tapped trees of a kind, and adds at most one of each kind in a call.
		if (tapped > 1 || !free || !fresh() || (!fetch("tapper") && !make("tapper"))) continue;
		if (place(farm, *free, "tapper")) book.note(fmt::format("tapped a tree: {}", kind));
	}
}

// One a day, once he has a house and money to wait.
void Settler::plant_trees() {
	if (state.money < 25000 || state.house.level == 0 || state.season == Season::winter) return;
	for (const char* kind: {"apple", "pomegranate", "cherry", "peach"}) {
		const MapObjects& land = state.map_state("farm").objects;
		const bool stands = std::any_of(land.begin(), land.end(), [&](const auto& each) {
			const FruitTree* const one = std::get_if<FruitTree>(&each.second);
			return one && one->k == kind;
		});
		const std::string sapling = fmt::format("{}_sapling", kind);
		if (stands || !fresh(60)) continue;
		// Gives up for the day if the store cannot be reached or sells him none, rather than
		// trying the next kind.
		if (life.has(sapling) == 0 && (!at_counter("store") || buy_in("store", sapling) == 0)) return;
		life.go("farm");
		if (plant_tree(sapling)) book.note(fmt::format("planted a tree: {}", kind));
		return count("seeds");
	}
}

bool Settler::plant_tree(const std::string& sapling) {  // it needs the eight tiles around it
	const Ctx farm = at_work();
	// Centres are three apart both ways, so the squares of nine tiles do not overlap.
	for (int row = 37; row > 25; row -= 3)
		for (int col = 7; col < 49; col += 3) {
			bool open = !over();
			for (int i = 0; i < 9 && open; ++i) {
				// i runs through the square row by row: i = 5 is the tile to the right of the
				// centre.
				const Tile tile = {col + i % 3 - 1, row + i / 3 - 1};
				// The cheap tests come before clear(), which does real work. If a later tile
				// fails, those already cleared stay so.
				open = Maps::tile(*farm.def, tile) == '.' && !Carpentry::walled(state, tile) && clear(farm, tile);
			}
			if (open && apply(FarmRules::plant_tree(farm, {col, row}, sapling), {col, row}))
				return Inventory::remove(state.inventory, sapling);
		}
	return false;
}
