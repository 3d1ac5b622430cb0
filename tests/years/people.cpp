// Whom he meets, and what passes between them.
#include "data/l10n.h"
#include "data/quests.h"
#include "rules/farm/contest.h"
#include "rules/story/scenes.h"
#include "rules/village/gifts.h"
#include "years/settler.h"

#include <set>

// ---- talks and gifts
void Settler::press_on(const Neighbour& who) {
	if (Hooks::interact_at(life, who.day->tile())) life.settle();
	life.frame(0.6);  // a press too many means nothing
}

bool Settler::meet(std::string_view villager) {
	const std::string id(villager);
	const Neighbour& who = *people->find(id);
	if (over() || who.day->map != life.here->map_id || who.day->asleep) return false;
	const Tile there = who.day->tile();
	const auto beside =
		Maps::nearest(*life.here->def, there, [&](Tile tile) { return tile != there && life.walkable(tile); });
	if (!beside || std::hypot(beside->col - there.col, beside->row - there.row) > 2.2) return false;
	life.player.position = middle(*beside);
	const int64_t hand = std::exchange(state.hotbar, 0);
	if (!state.npc_state(id).talked) {
		press_on(who);
		spend(4);
	}
	for (size_t i = 0; i < size_t(state.backpack) && !over(); ++i)
		if (state.inventory[i] && is_wanted(id, *state.inventory[i])) offer(who, i);
	std::optional<size_t> gift;
	double most = 0;
	for (size_t i = 0; i < size_t(state.backpack); ++i)
		if (const double worth = state.inventory[i] ? pleases(id, *state.inventory[i]) : 0; worth > most) {
			most = worth;
			gift = i;
		}
	if (gift && !over() && VILLAGERS[id].social && Gifts::refusal(state, id).empty()) offer(who, *gift);
	state.hotbar = hand;
	return true;
}

void Settler::offer(const Neighbour& who, size_t slot) {
	const std::string_view id = who.day->who->id;
	const std::string what = state.inventory[slot]->id;
	state.hotbar = int64_t(slot);
	press_on(who);
	spend(2);
	book.note(fmt::format("gave {} to {} ({})", DB::item_name(what), villager_name(id), to_text(taste_for(id, what))));
}

// Asked for on the board, lost, or promised.
bool Settler::is_wanted(const std::string& villager, const Stack& thing) const {
	if (const std::optional<Request>& asked = state.board; asked && asked->accepted && asked->npc == villager)
		if (asked->item == thing.id && thing.n >= asked->count - asked->n) return true;
	for (const Quest& open: state.quests)
		if (const StoryQuest& quest = STORY[open.id]; quest.target == villager && quest.lost.item == thing.id)
			return true;
	const Relation now = state.npc_state(villager).status;
	const int64_t hearts = state.hearts(villager);
	return villager == sweetheart &&
		   ((thing.id == "bouquet" && now == Relation::friends && hearts >= 8) ||
			   (thing.id == "sea_pendant" && now == Relation::dating && hearts >= 10 && state.house.level > 0));
}

double Settler::pleases(std::string_view villager, const Stack& thing) const {
	const bool kept = promised.count(thing.id) || thing.id == "bouquet" || thing.id == "sea_pendant" ||
					  DB::category(thing.id) == Category::special || !Gifts::can_give(thing.id);
	const Taste taste = taste_for(villager, thing.id);
	if (kept || taste > Taste::like) return 0;
	return (taste == Taste::love ? 80 : 45) - double(DB::sell_price(thing.id, thing.q)) / 8;
}

// A few kinds that please most of them.
void Settler::pack_gifts() {
	std::map<std::string, double> liked;
	each_chest([&](const Slots& slots) {
		for (const Slot& slot: slots)
			for (const Villager& one: VILLAGERS)
				if (slot && state.npc_state(std::string(one.id)).week < 2)
					liked[slot->id] += std::max(0., pleases(one.id, *slot)) * (one.id == sweetheart ? 6 : 1);
	});
	std::vector<std::pair<double, std::string>> best;
	for (const auto& [id, sum]: liked)
		if (sum > 0) best.emplace_back(sum, id);
	std::sort(best.rbegin(), best.rend());
	for (size_t i = 0; i < best.size() && i < 6 && free_slots() > 4; ++i)
		fetch(best[i].second, std::min<int64_t>(4, stored(best[i].second)));
}

// ---- where they are
void Settler::go_and_meet(std::string_view villager) {
	if (over()) return;
	people->catch_up();
	const Walker& who = *people->find(villager)->day;
	if (who.asleep) return;
	travel(who.map);
	meet(villager);
}

void Settler::greet_everybody() {
	if (const auto stop = Maps::anchor(*life.here->def, "bus_stop"); stop && Rival::in_town(state)) {
		for (const Tile at: {*stop + Tile{1, -1}, *stop}) {
			stand_beside(at);
			if (Hooks::interact_at(life, at)) break;
		}
		life.settle();
		life.frame(0.6);
	}
	for (const Villager& one: VILLAGERS)
		if (const Friendship& known = state.npc_state(std::string(one.id));
			!known.talked || (!known.gifted && known.week < 2))
			meet(one.id);
}

void Settler::visit_friends() {
	for (const Quest& open: std::vector<Quest>(state.quests))
		if (const StoryQuest& quest = STORY[open.id]; quest.goal == Goal::talk && state.time < 2000)
			go_and_meet(quest.target);
	follow_hints();
	for (const char* map: {"town", "tavern"}) {
		if (over() || state.time > 2130) return;
		travel(map);
		if (!over()) greet_everybody();
	}
	const bool feast = Calendar::festival_at(state.season, state.day);
	for (; !over() && state.time < 2300 && state.year > 1 && !feast; spend(60)) follow_hints();
}

// His friends drop a word of where they can be found.
void Settler::follow_hints() {
	static const auto maps = [] {
		std::set<std::string> all;
		for (const Scene& scene: scenes()) all.insert(scene.map);
		return all;
	}();
	for (const std::string& map: maps) {
		if (over() || state.time > 2400) return;
		const Scene* const scene = map == life.here->map_id ? nullptr : Scenes::next(state, map);
		if (!scene) continue;
		travel(map);
		if (!over() && Scenes::has_played(state, scene->id)) book.note("saw " + scene->id);
	}
}

void Settler::court() {
	if (over() || !state.spouse.empty()) return;
	const Friendship& known = state.npc_state(sweetheart);
	const int64_t hearts = state.hearts(sweetheart);
	for (const std::string_view loved: VILLAGERS[sweetheart].love)
		if (life.here->map_id == "farm" && known.week < 2 && fetch(loved)) break;
	if (known.status == Relation::friends && hearts >= 8 && life.has("bouquet") == 0 && at_counter("store"))
		buy_in("store", "bouquet");
	if (known.status == Relation::dating && hearts >= 10 && state.house.level > 0 && state.money > 6000 &&
		is_wet(state.weather) && life.has("sea_pendant") == 0 && at_counter("fishshop"))
		buy_in("fishshop", "sea_pendant");
	go_and_meet(sweetheart);
	count("presents");
}

void Settler::find_what_was_lost() {
	for (const Quest& open: std::vector<Quest>(state.quests)) {
		const StoryQuest& quest = STORY[open.id];
		if (quest.lost.item.empty() || over()) continue;
		if (life.has(quest.lost.item) == 0) {
			travel(std::string(quest.lost.map));
			for (const auto& [tile, object]: MapObjects(life.here->map.objects))
				if (const Dropped* lying = std::get_if<Dropped>(&object); lying && lying->s.id == quest.lost.item)
					apply(FarmRules::interact(*life.here, tile, nullptr), tile);
		}
		if (life.has(quest.lost.item) > 0) {
			go_and_meet(quest.target);
			count("quests");
		}
	}
}
