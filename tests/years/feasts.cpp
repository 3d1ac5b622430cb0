// The eight feasts: he comes in time, greets everybody, buys a keepsake, and does what the mayor opens.
#include "api/festivals.h"
#include "data/l10n.h"
#include "rules/festivals/contests.h"
#include "years/settler.h"

void Settler::go_to(const Festival& feast) {
	life.go("farm");
	pack_the_best();
	while (!over() && state.time < feast.start - 20) life.pass(10);
	travel(std::string(feast.map));
	const auto& feasts = life.ask<Festivals>();
	if (over() || !feasts.running()) return book.note(fmt::format("found no feast at {}", state.time));
	const Neighbour& mayor = *people->find("dubong");
	for (const Villager& one: VILLAGERS) {
		const Neighbour& guest = *people->find(one.id);
		// The mayor is left out here, because talking to him opens the next part; he has his turn
		// after the shopping.
		if (&guest != &mayor && guest.day->map == life.here->map_id) {
			stand_beside(guest.day->tile());
			press_on(guest);
		}
	}
	const std::string shop(shops::festival_shop(feast.id));
	for (const StockRow& row: shops::stock_for(shop, Daily::shopper(state))) {
		const bool seeds = row.id == "strawberry_seeds";
		// With plain money he buys only if the purse holds more than eight times the price: over
		// 800 for a thing of 100. With a currency of its own, it need only exceed the price.
		const int64_t needs = row.price * (row.currency.empty() ? 8 : 1);
		if ((row.recipe || seeds || row.id == "stardrop") && Trade::purse(state, row) > needs)
			buy_in(shop, row.id, seeds ? 10 : 1);
	}
	stand_beside(mayor.day->tile());
	Hooks::interact_at(life, mayor.day->tile());
	// Ends after about 3000 rounds even if the feast never does. Each round counts as 0.1, however
	// long the fishing in it takes.
	for (float time = 0; time < 300 && !over() && feasts.running(); time += 0.1f) {
		if (feasts.contest() && feast.id == "egg_hunt") hunt_eggs(0.1f);
		else if (feasts.contest() && Contests::has_rod(state)) go_fishing_here(2600);
		else life.frame(0.1);
	}
	life.settle();
	const bool stayed = Contests::is_over(state, feast.id);
	book.note(stayed ? fmt::format("was at {}", L::t(feast.name)) : "left before the feast was over");
	count("feasts");
}

// For the pot, the table, and whoever draws his name.
void Settler::pack_the_best() {
	std::vector<std::pair<int64_t, std::string>> best;
	each_chest([&](const Slots& slots) {
		for (const Slot& slot: slots)
			if (slot && DB::has_quality(slot->id)) best.emplace_back(DB::sell_price(slot->id, slot->q), slot->id);
	});
	std::sort(best.rbegin(), best.rend());
	// Dearest first, one fetch for each slot found, while more than three slots are free. The
	// plain fetch runs only if the first one fails.
	for (size_t i = 0; i < best.size() && free_slots() > 3; ++i) fetch(best[i].second, 1, 1) || fetch(best[i].second);
}

void Settler::stand_beside(Tile tile) {
	// The tile itself is excluded, since somebody stands there. If no tile is free he stays where
	// he is.
	const auto free = Maps::nearest(*life.here->def, tile, [&](Tile one) { return one != tile && life.walkable(one); });
	if (free) life.player.position = middle(*free);
}

void Settler::hunt_eggs(float seconds) {
	const vec2 here = life.player.ground();
	std::optional<vec2> nearest;
	for (const auto& one: life.entities->children()) {
		const vec2 at(one->position.x, one->position.z);
		if (one->name == "egg" && (!nearest || glm::distance(at, here) < glm::distance(*nearest, here))) nearest = at;
	}
	if (nearest) {
		const vec2 way = *nearest - here;
		const float pace = 0.8f * Player::BASE_SPEED * seconds;  // somebody always stands in the way
		// The last step lands exactly on the egg instead of beyond it. This branch also catches a
		// distance of 0, which must not be divided by.
		const vec2 step = glm::length(way) < pace ? way : way / glm::length(way) * pace;
		life.player.position += vec3(step.x, 0, step.y);
	}
	life.frame(double(seconds));
}
