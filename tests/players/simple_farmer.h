#pragma once
// A simple farmer who plays the real game without a window, and knows what grows. His diary is there to be read for sense.
//
//   SimpleFarmer one(12);
//   one.live_a_day();                                        // field, shop, bin, bed
//
// Who does more than that overrides `errands`.
#include "services.h"

#include "data/crops.h"
#include "data/db.h"
#include "data/shops.h"
#include "rules/farm/daily.h"
#include "rules/farm/day_cycle.h"
#include "rules/trade/shop.h"
#include "state/calendar.h"

class SimpleFarmer {
public:
	explicit SimpleFarmer(uint64_t seed) : life(seed), state(*life.state) {}
	virtual ~SimpleFarmer() = default;

	void live_a_day() {
		life.go("farm");
		if (state.day % 7 == 1) draw_plot();
		harvest(at_work());
		water(at_work());
		if (state.weekday() == Weekday::wed) gather_in_the_forest();  // the store is closed
		else plant_the_best(at_work());
		errands();
		ship();
		sleep();
	}

	GameState& game() { return state; }
	std::string diary;

protected:
	virtual void errands() {}
	virtual int64_t keeps(const Stack&) const { return 0; }   // so many of them he does not sell
	virtual bool waters_itself(Tile) const { return false; }  // a bed that costs him no strength
	virtual int64_t purse() const { return state.money; }     // for seeds

	LivedDay life;
	GameState& state;
	std::string notes;  // of today

	bool awake() const { return state.time < BEDTIME && state.energy >= 4; }

	Stack* tool(std::string_view id) {  // null: it lies at the smith
		for (Slot& slot: state.inventory)
			if (slot && slot->id == id) return &*slot;
		return nullptr;
	}
	Ctx at_work() {
		Ctx here = *life.here;
		here.can = tool("watering_can");
		return here;
	}

	bool apply(const Res& res, Tile tile) {
		if (!res.ok) return false;
		life.apply_result(res, tile);
		if (++deeds % 10 == 0) life.pass(10);  // a minute for each
		return true;
	}

	bool use(const Ctx& map, std::string_view with, Tile tile) {
		const Stack* const held = tool(with);
		return held && apply(FarmRules::use_tool(map, with, FarmRules::tool_level(held), {tile}), tile);
	}

	static constexpr TileArea PLOT = {{17, 14}, {40, 23}};  // of the large field before the house
	static constexpr Tile POND = {46, 9};
	static constexpr int64_t BEDTIME = 2200;
	static constexpr size_t TOOLS = 5;  // the first slots

	struct Offer {
		std::string_view seed;
		int64_t price = 0, count = 0;
		double gain = 0;  // a day
	};

	void harvest(const Ctx& farm) {
		for (auto& [tile, soil]: farm.map.soil) {
			if (!soil.crop) continue;
			if (soil.crop->dead || CROPS[soil.crop->id].scythe) use(farm, "scythe", tile);
			else if (FarmRules::is_ripe(*soil.crop)) apply(FarmRules::interact(farm, tile, nullptr), tile);
		}
	}

	void water_tile(const Ctx& farm, Tile tile) {
		if (!farm.can) return;
		if (farm.can->d.water == 0) {
			use(farm, "watering_can", POND);
			life.pass(10);  // there and back
		}
		use(farm, "watering_can", tile);
	}

	void water(const Ctx& farm) {
		for (const auto& [tile, soil]: farm.map.soil)
			if (soil.crop && !soil.wet && awake()) water_tile(farm, tile);
	}

	// Small things go, large ones stay: his tools are plain.
	bool clear_and_till(const Ctx& farm, Tile tile) {
		const MapObject* object = FarmRules::obj_at(farm, tile);
		const Debris* debris = std::get_if<Debris>(object);
		if (std::holds_alternative<Grass>(object ? *object : MapObject())) use(farm, "scythe", tile);
		else if (debris && debris->k == DebrisKind::weeds) use(farm, "scythe", tile);
		else if (debris && debris->k == DebrisKind::stone) use(farm, "pickaxe", tile);
		else if (debris && debris->k == DebrisKind::twig) use(farm, "axe", tile);
		return FarmRules::soil_at(farm, tile) || use(farm, "hoe", tile);
	}

	// What brings most a day, for the money in hand and the tiles that he can still tend.
	Offer best_offer(int64_t tiles) const {
		Offer best;
		const int64_t days = Calendar::DAYS_PER_SEASON - state.day;
		for (const StockRow& row: shops::stock_for("store", Daily::shopper(state))) {
			const CropKind& crop = CROPS[DB::crop_for_seed(row.id)];
			const int64_t need = crops::days_to_mature(crop.id);
			if (crop.id.empty() || row.price <= 0 || need > days) continue;
			const int64_t harvests = 1 + (crop.regrow > 0 ? (days - need) / crop.regrow : 0);
			const int64_t count = std::min(tiles, purse() / row.price);
			const int64_t income = count * (harvests * crop.yield.min * DB::sell_price(crop.id) - row.price);
			const double gain = double(income) / double(need + (harvests - 1) * crop.regrow);
			if (gain > best.gain) best = {row.id, row.price, count, gain};
		}
		return best;
	}

	void plant_the_best(const Ctx& farm) {
		if (const int64_t own = life.has("parsnip_seeds")) sow(farm, {"parsnip_seeds", 0, own});
		while (state.time < 900) life.pass(10);
		int64_t planted = 0;
		for (const auto& [tile, soil]: farm.map.soil) planted += soil.crop && !waters_itself(tile);
		const int64_t can_tend = int64_t(state.max_energy / 2.5) - planted, can_dig = int64_t(state.energy / 6);
		sow(farm, best_offer(std::min(can_tend, can_dig)));
	}

	bool buy(std::string_view seed) {
		for (const StockRow& row: shops::stock_for("store", Daily::shopper(state)))
			if (row.id == seed)
				if (const Slot bought = Trade::buy(state, row).goods)
					return Inventory::add_stack(state.inventory, *bought, state.backpack) == 0;
		return false;
	}

	void sow(const Ctx& farm, const Offer& offer) {
		int64_t left = offer.count;
		for (int row = PLOT.from.row; row <= PLOT.to.row; ++row)
			for (int col = PLOT.from.col; col <= PLOT.to.col; ++col) {
				const Tile tile = {col, row};
				const Soil* soil = FarmRules::soil_at(farm, tile);
				if (left <= 0 || !awake() || (soil && soil->crop) || !clear_and_till(farm, tile)) continue;
				if (!life.has(offer.seed) && !buy(offer.seed)) return;
				if (!apply(FarmRules::plant(farm, tile, offer.seed), tile)) continue;
				Inventory::remove(state.inventory, offer.seed);
				--left;
				if (!FarmRules::soil_at(farm, tile)->wet) water_tile(farm, tile);
			}
		if (offer.count > left) notes += fmt::format("  {} {}", offer.count - left, offer.seed);
	}

	void gather_in_the_forest() {
		life.go("forest");
		const Ctx forest = at_work();
		std::vector<Tile> places;
		for (const auto& [tile, object]: forest.map.objects)
			if (std::holds_alternative<Forage>(object)) places.push_back(tile);
		for (const Tile tile: places) apply(FarmRules::interact(forest, tile, nullptr), tile);
		notes += fmt::format("  {} from the forest", places.size());
		life.go("farm");
	}

	void ship() {
		for (int times = 0; times < 2; ++times) {  // what had no room in the bag lies about
			for (size_t i = TOOLS; i < state.inventory.size(); ++i)
				if (Slot& slot = state.inventory[i]; slot && Daily::can_ship(&*slot)) {
					Stack sold = *slot;
					sold.n -= std::min(sold.n, keeps(*slot));
					if (sold.n > 0) Daily::ship(state, sold);
					if ((slot->n -= sold.n) == 0) slot.reset();
				}
			life.pick_up();
		}
	}

	void sleep() {
		diary += fmt::format("{:6} {:2} {} {:5}  money {:6}  energy {:4.0f}  {:4}  ", to_text(state.season), state.day,
			to_text(state.weekday()), to_text(state.weather), state.money, state.energy, state.time);
		life.sleep();
		const Summary& night = *life.visitor.night;
		diary += fmt::format("sold {:5} +{:4} {:7} x{:.2f} {}", night.base_total, night.market.bonus,
			to_text(night.market.group), night.market.mult, notes);
		if (const ContestWeek* week = std::get_if<ContestWeek>(&night.rival); week && week->result)
			diary += fmt::format("  week {} to {}", week->week_player, week->week_rival);
		for (const LevelUp& up: night.levels) diary += fmt::format("  {} {}", to_text(up.skill), up.level);
		for (const std::string& message: night.messages) diary += "  " + message;
		diary += "\n";
		notes.clear();
		life.take_heard();
	}

	// Crops by the share that they have grown, 0 to 9; R ripe, x dead.
	char letter(const Ctx& farm, Tile tile) const {
		const Soil* soil = FarmRules::soil_at(farm, tile);
		if (soil && soil->crop) {
			const Crop& crop = *soil->crop;
			return crop.dead                  ? 'x'
				   : FarmRules::is_ripe(crop) ? 'R'
											  : char('0' + crop.grown * 10 / std::max<int64_t>(crop.need, 1));
		}
		if (soil) return soil->wet ? '~' : '-';
		const MapObject* object = FarmRules::obj_at(farm, tile);
		if (!object) return Maps::tile(*farm.def, tile) == '.' ? ' ' : Maps::tile(*farm.def, tile);
		if (const Debris* debris = std::get_if<Debris>(object)) return debris->size > 1 ? 'O' : to_text(debris->k)[0];
		return std::holds_alternative<Tree>(*object) ? 'T' : std::holds_alternative<Grass>(*object) ? '"' : '?';
	}

	void draw_plot() {
		const Ctx& farm = *life.here;
		for (int row = PLOT.from.row - 1; row <= PLOT.to.row + 3; ++row) {
			diary += "    ";
			for (int col = PLOT.from.col - 8; col <= PLOT.to.col + 8; ++col) diary += letter(farm, {col, row});
			diary += "\n";
		}
	}

	int64_t deeds = 0;
};
