#include "rules/mines/run.h"

#include "data/db.h"
#include "state/inventory.h"

#include <cmath>

double MineRun::mult_for(int64_t streak) {
	for (const Tier& tier: STREAK_TIERS)
		if (streak >= tier.streak) return tier.mult;
	return 1;
}

const MineRun::Tier* MineRun::next_tier(int64_t streak) {
	const Tier* next = nullptr;
	for (const Tier& tier: STREAK_TIERS)
		if (tier.streak > streak) next = &tier;
	return next;
}

bool MineRun::at_tier(int64_t streak) {
	return std::any_of(
		std::begin(STREAK_TIERS), std::end(STREAK_TIERS), [=](const Tier& tier) { return tier.streak == streak; });
}

std::string MineRun::mult_text(double mult) { return fmt::format("{:g}", mult); }

void MineRun::arrive(MineProgress& run, int64_t floor, bool one_down) {
	run.streak = one_down ? run.streak + 1 : 0;
	run.deepest = std::max(run.deepest, floor);
	if (floor % 5 == 0) run.elevator = std::max(run.elevator, floor);
}

void MineRun::pick_up(MineProgress& run, const std::string& item, int64_t n) {
	const Category kind = DB::category(item);
	const bool kept = kind == Category::tool || kind == Category::weapon || kind == Category::ring ||
					  kind == Category::special;  // exists once, or nearly
	if (n <= 0 || kept || item == "stone") return;
	for (ItemCount& noted: run.pouch)
		if (noted.id == item) {
			noted.n += n;
			return;
		}
	run.pouch.push_back({item, n});
}

int64_t MineRun::pouch_count(const MineProgress& run) {
	int64_t count = 0;
	for (const ItemCount& noted: run.pouch) count += noted.n;
	return count;
}

// A part of a piece is the chance of a whole one.
std::vector<ItemCount> MineRun::pay_out(MineProgress& run, Rng& rng) {
	const double more = mult_for(run.streak) - 1;
	std::vector<ItemCount> bonus;
	for (const ItemCount& noted: std::exchange(run.pouch, {})) {
		const int64_t extra = more > 0 ? int64_t(std::floor(double(noted.n) * more + rng.real())) : 0;
		if (extra > 0) bonus.push_back({noted.id, extra});
	}
	return bonus;
}

std::vector<ItemCount> MineRun::lose_pouch(GameState& state) {
	std::vector<ItemCount> lost;
	for (const ItemCount& noted: std::exchange(state.mines.pouch, {})) {
		const int64_t n = std::min(noted.n, Inventory::count(state.inventory, noted.id));
		if (n <= 0) continue;
		Inventory::remove(state.inventory, noted.id, n);
		lost.push_back({noted.id, n});
	}
	return lost;
}
