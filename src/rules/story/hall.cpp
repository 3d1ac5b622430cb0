#include "rules/story/hall.h"

#include "data/villagers.h"
#include "rules/village/friendship.h"

static bool is_complete(const GameState& state, const Bundle& bundle) {
	const std::vector<bool>* filled = state.bundles.find(std::string(bundle.id));
	return filled && bundles::is_complete(bundle.id, *filled);
}

static void open_up(GameState& state, const HallRoom& room) {
	state.rooms_done.emplace_back(room.id);
	state.set_flag(std::string(room.unlock));
	if (room.unlock != "friendship_boost") return;
	for (const Villager& one: VILLAGERS)
		if (one.social) Friendships::add(state, std::string(one.id), Friendship::HEART, Friendships::HALL);
}

std::optional<Hall::Thanks> Hall::finish(GameState& state, std::string_view id) {
	const Bundle* bundle = BUNDLES.find(id);
	const std::string thanked = fmt::format("bundle_{}", id);
	if (!bundle || !is_complete(state, *bundle) || state.flag(thanked)) return {};
	state.set_flag(thanked);

	Thanks thanks = {.bundle = bundle};
	const std::vector<const Bundle*> all = bundles::bundles_in_room(bundle->room);
	const auto& done = state.rooms_done;
	if (std::find(done.begin(), done.end(), bundle->room) != done.end()) return thanks;
	if (!std::all_of(all.begin(), all.end(), [&](const Bundle* one) { return is_complete(state, *one); }))
		return thanks;
	thanks.room = ROOMS.find(bundle->room);
	open_up(state, *thanks.room);
	thanks.restored = done.size() >= ROOMS.size();
	if (thanks.restored) {
		state.set_flag("hall_restored");
		state.set_flag("hall_complete");
	}
	return thanks;
}
