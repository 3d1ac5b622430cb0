// What happens to the player: things, energy, experience.
#include "api/juice.h"
#include "data/skills.h"
#include "game/farm_game.h"
#include "game/item_use.h"
#include "state/inventory.h"

constexpr double COLLAPSE = -15;  // energy

// ---- things
int64_t FarmGame::give(const std::string& id, int64_t n, int64_t q, const StackData& data, bool notify) {
	const int64_t left = Inventory::add(state->inventory, id, n, q, data, state->backpack);
	if (notify && left < n) {
		ui->notify_item(id, n - left, q, data);
		ItemUse::on_item_obtained(*this, id, n - left, q);
	}
	if (left > 0) ui->toast("@{game.give.1}", 1.8f);
	update_held();
	refresh_hud();
	return left;
}

void FarmGame::hand_over(const Stack& stack) {
	if (!here) return owed.push_back(stack);
	Stack rest = stack;
	rest.n = give(stack.id, stack.n, stack.q, stack.d);
	if (rest.n > 0) fx.drop_item(rest, player.position);
}

bool FarmGame::collect(Stack& stack) {
	if (!state) return true;
	const int64_t left = give(stack.id, stack.n, stack.q, stack.d);
	if (left < stack.n) sfx("pickup", -6, ask<Juice>().run_note("pickup", 0.9));
	stack.n = left;
	return left == 0;
}

// ---- energy
void FarmGame::spend_energy(double amount) {
	state->energy -= amount;
	if (state->energy <= 0 && !warned_of_weakness) {
		warned_of_weakness = player.exhausted = true;
		ui->toast("@{game.spend_energy.1}");
	}
	if (state->energy <= COLLAPSE) pass_out();
	refresh_hud();
}

// A meal never takes anything away, not even when the highest energy has fallen below what one has.
void FarmGame::restore(double energy, double health) {
	state->energy = std::max(state->energy, std::min(double(state->max_energy), state->energy + energy));
	state->health = std::max(state->health, std::min(state->max_health, state->health + int64_t(health)));
	if (state->energy > 0) player.exhausted = warned_of_weakness = false;
	refresh_hud();
}

void FarmGame::apply_buffs() {
	player.speed_bonus = 0.6f * float(state->buff_total("speed"));
	fx.magnet = 2.3f + 0.8f * float(state->buff_total("magnet")) + float(ItemUse::ring_bonus(*state, "magnet"));
	state->max_energy = 270 + 34 * int64_t(state->stardrops.size()) + state->buff_total("max_energy");
}

// ---- experience
void FarmGame::add_xp(Skill skill, int64_t amount) {
	if (amount <= 0) return;
	int64_t& xp = state->skills[skill];
	const int64_t before = skills::level_for_xp(xp);
	xp += amount;
	const std::string name = L::t(fmt::format("skills.{}.name", to_text(skill)));
	for (int64_t level = before + 1; level <= skills::level_for_xp(xp); ++level) {
		state->pending_levels.push_back({skill, level});
		ui->notify_text(L::f("game.add_xp.1", name, level), "5f9e3f");
		sfx("level_up", -6);
	}
}
