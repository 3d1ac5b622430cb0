#include "rules/mines/faint.h"

#include "data/db.h"
#include "rules/mines/run.h"

constexpr int64_t MOST_MONEY = 5000;

static std::vector<ItemCount> lose_slots(GameState& state, Rng& rng) {
	std::vector<ItemCount> lost;
	for (int i = 0; i < 3; ++i) {
		Slot& slot = state.inventory[size_t(rng.whole(0, state.backpack - 1))];
		if (!slot) continue;
		const Category category = DB::category(slot->id);
		if (category == Category::tool || category == Category::weapon || category == Category::special) continue;
		lost.push_back({slot->id, slot->n});
		slot.reset();
	}
	return lost;
}

std::vector<ItemCount> MineFaint::pay(GameState& state, Rng& rng) {
	state.health = 1;
	state.mines.streak = 0;
	const int64_t taken = std::min(MOST_MONEY, state.money / 10);
	state.money -= taken;
	state.mines.faint = taken;
	return MineRun::pouch_count(state.mines) > 0 ? MineRun::lose_pouch(state) : lose_slots(state, rng);
}
