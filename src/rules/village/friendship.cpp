/*
 * Adds and takes friendship points; the caller hands in the limit, and cap works out the everyday
 * one.
 */
#include "rules/village/friendship.h"

#include "data/villagers.h"

int64_t Friendships::cap(const GameState& state, const std::string& villager) {
	const Friendship* friendship = state.npc.find(villager);
	const Relation status = friendship ? friendship->status : Relation::friends;
	if (state.spouse == villager) return 14 * Friendship::HEART;
	return (VILLAGERS[villager].romance && status == Relation::friends ? 8 : 10) * Friendship::HEART;
}

int64_t Friendships::add(GameState& state, const std::string& villager, int64_t points, int64_t limit) {
	int64_t& now = state.npc_state(villager).pts;
	const int64_t before = now;
	// With 2600 points and a limit of 2500, a gain of 20 leaves 2600 and answers 0.
	now = points < 0 ? std::max<int64_t>(now + points, 0) : std::max(now, std::min(now + points, limit));
	return now - before;
}
