#include "state/game_state.h"

#include "state/calendar.h"

void GameState::fields(auto& io) {
	io("version", version), io("profile", profile), io("seed", seed), io("money", money), io("earned", earned);
	io("energy", energy), io("max_energy", max_energy), io("health", health), io("max_health", max_health);
	io("inventory", inventory), io("backpack", backpack), io("hotbar", hotbar);
	io("year", year), io("season", season), io("day", day), io("time", time);
	io("weather", weather), io("tomorrow", tomorrow), io("luck", luck), io("days_played", days_played);
	io("skills", skills), io("levels", levels), io("pending_levels", pending_levels), io("professions", professions);
	io("recipes", recipes), io("maps", maps), io("buildings", buildings), io("npc", npc), io("flags", flags);
	io("mailbox", mailbox), io("mail_read", mail_read), io("quests", quests), io("quests_done", quests_done);
	io.or_empty("board", board), io("bundles", bundles), io("rooms_done", rooms_done), io("museum", museum);
	io("collections", collections), io("stats", stats), io("shipping", shipping), io("shipped_today", shipped_today);
	io.or_empty("tool_upgrade", tool_upgrade), io.or_empty("construction", construction), io("house", house);
	io("spouse", spouse), io("wedding_day", wedding_day), io("pet", pet), io.or_empty("horse", horse);
	io("mines", mines), io.or_empty("market", market), io("rival", rival), io("buffs", buffs), io("rings", rings);
	io("achievements", achievements), io("stardrops", stardrops), io("location", location);
	io("save_count", save_count), io("last_saved", last_saved);
}

std::string GameState::to_json() const { return write_record(*this); }

std::optional<GameState> GameState::from_json(std::string_view text) {
	std::optional<Value> whole = read_json(text);
	if (!whole || !whole->as<Value::Object>()) return std::nullopt;
	GameState state;
	read_value(*whole, state);
	return state;
}
