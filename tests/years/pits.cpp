// The mines: he digs for the way down, fights who comes near, and turns back in time.
#include "years/settler.h"

#include "game/item_use.h"
#include "miner.h"

namespace {
// Fights as people do, but on a floor of the living game.
class Delving : public Miner {
public:
	Delving(LivedDay& day, MineFight& floor, std::string_view sword, uint64_t seed)
		: Miner(*day.here, floor, sword, seed),
		  life(day) {}

private:
	void pass(float seconds) override {
		const int64_t before = life.state->health;
		life.player.position = {at.x, 0, at.y};
		life.player.invincible = invincible;
		life.frame(double(seconds));
		if (life.state->health < before) lost += before - life.state->health, invincible = 1;
	}
	LivedDay& life;
};
}

std::string_view Settler::best_blade() const {
	std::string_view best;
	for (const Slot& slot: state.inventory)
		if (slot && DB::category(slot->id) == Category::weapon &&
			(best.empty() || DB::item(slot->id).dmg.max > DB::item(best).dmg.max))
			best = DB::item(slot->id).id;
	return best;
}

void Settler::go_mining() {
	if (best_blade().empty() || over()) return;
	if (life.here->map_id == "farm") {
		put_away();
		std::vector<std::pair<int64_t, std::string>> food;
		each_chest([&](const Slots& slots) {
			for (const Slot& slot: slots)
				if (slot && slot->id != "stardrop" && DB::sell_price(slot->id) < 5 * DB::health_of(slot->id))
					food.emplace_back(DB::health_of(slot->id), slot->id);
		});
		std::sort(food.rbegin(), food.rend());
		for (size_t i = 0; i < food.size() && i < 4; ++i)
			if (free_slots() > 5) fetch(food[i].second, std::min<int64_t>(10, owns(food[i].second)));
		if (owns("stone") >= 99) make("staircase");
		fetch("staircase", owns("staircase"));
	}
	see_the_guild();
	travel("mine_entrance");
	if (over()) return;
	const int64_t from = state.mines.deepest;
	if (state.mines.elevator >= 5) {  // later each zone in its turn
		const int64_t stops = state.mines.elevator / 5;
		ear.answers = {
			int(state.flag("mine_bottom") && stops > 23 ? 1 + (state.absolute_day() / 3 * 5) % stops : stops)};
		mines->use_spot({.kind = SpotKind::elevator}, {});
	} else {
		mines->use_spot({.kind = SpotKind::mine_down}, {});
	}
	life.settle(), ear.answers.clear();
	int floors = 0;
	while (!over() && mines->now() && state.time < 2230) {
		if (state.energy < 40) eat(80);
		if (state.energy < 15) break;
		unreached.clear();
		while (state.health < state.max_health * 2 / 3 && heal()) {
		}
		if (state.health < state.max_health / 3 || !find_ladder()) break;
		const int64_t before = mines->now() ? state.mines.deepest : 0;
		const auto ladder = [&]() -> std::optional<Tile> {
			for (const auto& [tile, object]: *life.here->extra)
				if (std::get_if<Ladder>(&object)) return tile;
			return {};
		}();
		if (!ladder) break;
		for (const auto& [tile, object]: MapObjects(*life.here->extra))
			if (const Placed* chest = std::get_if<Placed>(&object);
				chest && (chest->treasure > 0 || !chest->vault.empty())) {
				make_room();
				Hooks::interact_at(life, tile), life.settle();
				for (int i = 0; i < 20 && !over(); ++i) life.frame(0.1);
				book.note(fmt::format("opened a chest on floor {}", state.mines.deepest));
			}
		Hooks::interact_at(life, *ladder), life.settle();
		++floors;
		if (!over() && state.mines.deepest == before && state.mines.deepest == 120) break;
	}
	book.note(fmt::format("mines: floor {} to {}, {} floors, with {}, health {} of {}, energy {:.0f}, {}", from,
		state.mines.deepest, floors, best_blade(), state.health, state.max_health, state.energy, state.time));
	if (over()) return;
	life.pick_up();
	life.go("mine_entrance");
	life.pick_up();
	see_the_guild();
}

// Three slots for what a chest holds.
void Settler::make_room() {
	while (free_slots() < 3) {
		std::optional<size_t> least;
		const auto worth = [&](size_t slot) {
			return state.inventory[slot]->n * DB::sell_price(state.inventory[slot]->id, state.inventory[slot]->q);
		};
		for (size_t i = 0; i < size_t(state.backpack); ++i) {
			const Slot& slot = state.inventory[i];
			if (!slot || !Daily::can_ship(&*slot)) continue;
			if (!least || worth(i) < worth(*least)) least = i;
		}
		if (!least) return;
		state.inventory[*least].reset();
	}
}

void Settler::see_the_guild() {
	if (state.time < 1300 || state.time > 2200 || state.money < 2000 || !at_counter("guild")) return;
	const int now = DB::item(best_blade()).dmg.max;
	const StockRow* best = nullptr;
	const std::vector<StockRow> stock = shops::stock_for("guild", Daily::shopper(state));
	for (const StockRow& row: stock)
		if (DB::category(row.id) == Category::weapon && DB::item(row.id).dmg.max > now + 2 &&
			state.money > 2 * row.price && (!best || DB::item(row.id).dmg.max > DB::item(best->id).dmg.max))
			best = &row;
	if (best) buy_in("guild", best->id);
	count("guild");
}

// True: the way down is known, and nobody bars it.
bool Settler::find_ladder() {
	const auto known = [&] {
		const auto& things = *life.here->extra;
		return std::any_of(
			things.begin(), things.end(), [](const auto& one) { return std::get_if<Ladder>(&one.second); });
	};
	vec2 at = life.player.ground();
	for (int blows = 0; blows < 400 && !over() && mines->now(); ++blows) {
		if (state.health < state.max_health / 2) heal();
		if (state.energy < 30) eat(60);
		if (state.health < state.max_health / 4 || state.energy < 12 || state.time >= 2300) return false;
		MineFight& floor = *mines->now();
		const bool boss = floor.boss && !floor.boss->dead;
		const bool near = std::any_of(floor.foes.begin(), floor.foes.end(), [&](const FoeRef& foe) {
			return !foe->hidden && foe->awake &&
				   std::find(unreached.begin(), unreached.end(), foe) == unreached.end() &&
				   glm::distance(foe->at, life.player.ground()) < 4;
		});
		const bool infested = life.here->def->mine->special == MineSpecial::infested;
		if (!boss && life.has("staircase") > 0 && !known()) {
			for (size_t i = 0; i < state.inventory.size(); ++i)
				if (state.inventory[i] && state.inventory[i]->id == "staircase") {
					mines->use_consumable("staircase", int(i)), life.settle();
					book.note("used a staircase");
					break;
				}
			at = life.player.ground();
			continue;
		}
		if (boss || near || (infested && !floor.foes.empty() && unreached.empty())) {
			if (!fight()) return false;
			continue;
		}
		if (known()) return true;
		std::optional<Tile> next;
		float least = 1e9f;
		at = life.player.ground();
		for (const auto& [tile, object]: *life.here->extra) {
			const Rock* const rock = std::get_if<Rock>(&object);
			if (!rock && !std::get_if<Forage>(&object)) continue;
			const float far =
				glm::distance(at, vec2(tile.col, tile.row) + 0.5f) - (rock && !rock->drops.empty() ? 4.f : 0.f);
			if (far < least) least = far, next = tile;
		}
		if (!next) return known();
		const auto beside = Maps::nearest(*life.here->def, *next, [&](Tile tile) { return floor.open(tile); });
		if (beside) {
			const float way = glm::distance(at, middle_of(*beside));
			life.player.position = middle(*beside);
			if (way > 1.5f) real(way / Player::BASE_SPEED);
		}
		if (over() || !mines->now()) return false;
		if (std::get_if<Forage>(FarmRules::obj_at(*life.here, *next))) {
			apply(FarmRules::interact(*life.here, *next, nullptr), *next);
			continue;
		}
		const Res res = FarmRules::use_tool(*life.here, "pickaxe", FarmRules::tool_level(tool("pickaxe")), {*next});
		life.apply_result(res, *next);
		ItemUse::on_rock_broken(life, *next, res);
		real(0.45f);
	}
	return !over() && known();
}

bool Settler::fight() {
	MineFight& floor = *mines->now();
	Delving one(life, floor, best_blade(), uint64_t(state.absolute_day()));
	one.at = life.player.ground();
	one.meals = 0;
	const FoeRef king = floor.boss && !floor.boss->dead ? floor.boss : FoeRef();
	const bool infested = life.here->def->mine->special == MineSpecial::infested;
	const auto calm = [&] {
		return std::none_of(floor.foes.begin(), floor.foes.end(), [&](const FoeRef& foe) {
			return infested || (glm::distance(foe->at, one.at) < 5 && foe->awake && !foe->hidden) || foe == king;
		});
	};
	const size_t many = floor.foes.size();
	const int64_t health = state.health;
	while (!over() && mines->now() == &floor && one.time < (king ? 150 : infested ? 60 : 15) && !calm()) {
		if (state.health < state.max_health / 2 && !heal() && state.health < state.max_health / 4)
			return false;  // up, and away
		one.play(1 / 30.f);
		if ((wall_clock += 1 / 30.f) > float(Calendar::SECONDS_PER_TICK)) wall_clock = 0, life.ten_minutes();
	}
	if (king)
		book.note(fmt::format("fought the boss of floor {} for {:.0f} s: {}, health {} to {}", state.mines.deepest,
			one.time, king->dead ? "won" : fmt::format("{} of {} left", king->hp, king->max_hp), health, state.health));
	if (over() || mines->now() != &floor) return false;
	if (floor.foes.size() >= many)
		for (const FoeRef& foe: floor.foes) unreached.push_back(foe);
	life.pick_up();
	return true;
}
