/*
 * Turns one gift into friendship points and a spoken reply. The caller asks can_give and refusal
 * first, since give checks neither. give looks up the taste, scales its points by quality and
 * birthday, adds them up to the everyday limit, then marks the day and the week that refusal looks
 * at.
 */
#include "rules/village/gifts.h"

#include "data/db.h"
#include "data/l10n.h"
#include "rules/village/friendship.h"
#include "rules/village/lines.h"

namespace {
// Indexed by Taste, so the order must follow that enum's.
constexpr int64_t POINTS[] = {80, 45, 20, -20, -40};  // by taste
static_assert(std::size(POINTS) == count_of<Taste>());
constexpr int64_t QUALITY_PERCENT[] = {100, 110, 125, 150};  // of what pleases
constexpr int64_t BIRTHDAY = 8, A_WEEK = 2;

std::string reply(const GameState& state, const std::string& villager, Taste taste, int64_t turn) {
	const std::string_view kind = to_text(taste);
	std::string words = Lines::is_birthday(state, villager)
							? Lines::one_of(villager, taste <= Taste::like ? "birthday_love" : "birthday_other", turn)
							: Lines::one_of(villager, fmt::format("gift_{}", kind), turn);
	if (!words.empty()) return words;
	return L::k(taste == Taste::hate ? "npc_manager.gift.9"
									 : "npc_manager.gift.7");  // only the captain has no thanks of his own
}
}

bool Gifts::can_give(std::string_view item) {
	switch (DB::category(item)) {
	case Category::none:
	case Category::tool:
	case Category::weapon:
	case Category::ring:
	case Category::furniture:
	case Category::decor:
	case Category::hat: return false;
	default: return item != "stardrop";
	}
}

std::string_view Gifts::refusal(const GameState& state, const std::string& villager) {
	const Friendship* const known = state.npc.find(villager);
	if (!known) return {};
	// One a day holds for the spouse and on birthdays too; those lift only the weekly limit.
	if (known->gifted) return "npc_manager.gift.3";
	const bool counts = known->status != Relation::married && !Lines::is_birthday(state, villager);
	return counts && known->week >= A_WEEK ? "npc_manager.gift.4" : "";
}

Gifts::Given Gifts::give(GameState& state, const std::string& villager, const Stack& of) {
	const Taste taste = taste_for(villager, of.id);
	int64_t points = POINTS[size_t(taste)];
	// Quality leaves a loss as it is. A loved gift of quality 2 gives 80 * 125 / 100 = 100, and
	// 800 on a birthday, when a hated one costs 40 * 8 = 320.
	if (points > 0) points = points * QUALITY_PERCENT[std::clamp<int64_t>(of.q, 0, 3)] / 100;
	if (Lines::is_birthday(state, villager)) points *= BIRTHDAY;
	Friendships::add(state, villager, points, Friendships::cap(state, villager));
	Friendship& known = state.npc_state(villager);
	known.gifted = true;
	++known.week;
	state.add_stat("gifts");
	const int64_t gifts = (state.absolute_day() - 1) / 7 * A_WEEK + known.week;  // the thanks take turns
	return {taste, reply(state, villager, taste, gifts)};
}
