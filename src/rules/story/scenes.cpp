#include "rules/story/scenes.h"

#include "base/rng.h"
#include "rules/village/friendship.h"
#include "state/calendar.h"

#include <algorithm>

constexpr int64_t COURTED = 10, MARRIED = 14;  // hearts that only a sweetheart, only the spouse has

static std::string played(std::string_view scene) { return "ev_" + std::string(scene); }
static std::string seen(const std::string& map_id) { return "seen_" + map_id; }

bool Scenes::has_played(const GameState& state, std::string_view scene) { return state.flag(played(scene)); }
void Scenes::visit(GameState& state, const std::string& map_id) { state.set_flag(seen(map_id)); }

static bool fits(const std::string& wanted, Weather today) {
	const bool snow = today == Weather::snow, wet = is_wet(today);
	if (wanted == "sun") return !wet && !snow;  // a windy day is a dry one
	if (wanted == "rain") return wet;
	return wanted != "snow" || snow;
}

// The guests are on their way, or there.
static bool feast_on(const GameState& state, const std::string& map_id) {
	const Festival* const today = Calendar::festival_at(state.season, state.day);
	return today && today->map == map_id && state.time >= today->start - 100 && state.time < today->end;
}

template <class List, class One> static bool allows(const List& list, One today) {
	return list.empty() || std::find(list.begin(), list.end(), today) != list.end();
}

static bool is_close(const GameState& state, const Scene& scene) {
	if (scene.hearts == 0) return true;
	const Friendship* const known = state.npc.find(scene.npc);
	if (!known || known->pts / Friendship::HEART < scene.hearts) return false;
	if (scene.hearts >= COURTED && known->status == Relation::friends) return false;
	return scene.hearts < MARRIED || state.spouse == scene.npc;
}

static bool may_begin(const GameState& state, const Scene& scene) {
	const std::optional<Scene::Date>& date = scene.date;
	const bool on_date = !date || (date->season == state.season && date->day == state.day &&
									  (date->year == 0 || date->year == state.year));
	return !Scenes::has_played(state, scene.id) && state.time >= scene.time[0] && state.time < scene.time[1] &&
		   fits(scene.weather, state.weather) && allows(scene.days, state.weekday()) &&
		   allows(scene.seasons, state.season) && (scene.flag.empty() || state.flag(scene.flag)) &&
		   !(scene.first_visit && state.flag(seen(scene.map))) && on_date && is_close(state, scene) &&
		   !(scene.id == "wedding" && state.spouse.empty()) && !(scene.id == "intro" && state.days_played > 1);
}

const Scene* Scenes::next(const GameState& state, const std::string& map_id) {
	if (feast_on(state, map_id)) return nullptr;
	const Scene* best = nullptr;
	for (const Scene& scene: scenes())
		if (scene.map == map_id && (!best || scene.hearts > best->hearts) && may_begin(state, scene)) best = &scene;
	return best;
}

std::string Scenes::invitation(const GameState& state, std::string_view villager) {
	const Scene* best = nullptr;
	for (const Scene& scene: scenes())
		if (scene.npc == villager && !scene.hint.empty() && !has_played(state, scene.id) && is_close(state, scene) &&
			allows(scene.seasons, state.season) && (scene.flag.empty() || state.flag(scene.flag)))
			best = &scene;
	return best ? best->hint : "";
}

std::vector<size_t> Scenes::order_of_answers(std::string_view scene, size_t answers) {
	std::vector<size_t> order(answers);
	for (size_t i = 0; i < answers; ++i) order[i] = i;
	Rng chance(text_hash(scene));
	for (size_t i = answers; i > 1; --i) std::swap(order[i - 1], order[size_t(chance.whole(0, int64_t(i) - 1))]);
	return order;
}

void Scenes::finish(GameState& state, const Scene& scene, const Gains& gains) {
	state.set_flag(played(scene.id));
	visit(state, scene.map);
	for (const auto& [villager, points]: gains.points) Friendships::add(state, villager, points, Friendships::MOST);
	for (const std::string& flag: gains.flags) state.set_flag(flag);
}
