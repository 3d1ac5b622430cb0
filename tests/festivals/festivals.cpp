// The eight feasts on the real maps: who stands where, what may be done, and what each leaves behind.
#include "data/villagers.h"
#include "entities/festivals/feasts.h"
#include "feasting.h"
#include "must.h"
#include "rules/festivals/contests.h"

#include <set>

TEST_CASE("at every feast all eighteen have come, stand on free ground, and can be reached") {
	for (const Festival& feast: Calendar::FESTIVALS) {
		CAPTURE(feast.id);
		Feasting day(feast);
		CHECK(day.running());
		CHECK(day.state->time == feast.start);  // and waits there
		std::set<Tile> taken;
		for (const Guest& one: guests_of(feast_of(feast.id), *day.here->def)) {
			CAPTURE(one.who);
			const std::optional<Tile> at = day.place_of(one.who);
			MUST(at);
			CHECK(std::abs(at->col - one.at.col) + std::abs(at->row - one.at.row) <= 1);  // shells lie about
			CHECK(day.walkable(*at));
			CHECK(taken.insert(*at).second);
			const std::optional<Tile> beside = day.free_place(*at, nullptr, day.player.tile());
			CAPTURE(day.player.tile().col);
			CAPTURE(day.player.tile().row);
			MUST(beside);
			CHECK(std::abs(beside->col - at->col) + std::abs(beside->row - at->row) <= 2);
		}
		CHECK(taken.size() == 18);
		for (const Warp& way: day.here->def->warps) {
			const Tile out = day.free_place(way.rect.from, nullptr, day.player.tile()).value_or(Tile{-99, -99});
			CHECK(std::abs(out.col - way.rect.from.col) + std::abs(out.row - way.rect.from.row) <= 6);
		}
	}
}

TEST_CASE("a feast begins with its hour, can be left and found again, and ends with the mayor") {
	const Festival& feast = Calendar::FESTIVALS[5];  // spook night: no contest
	Feasting day(feast);
	const auto heard = [&](std::string_view key) { return day.visitor.heard.find(key) != std::string::npos; };

	Friendship& narae = day.state->npc_state("narae");
	day.talk_to("narae");
	CHECK(heard("say "));
	CHECK(narae.pts == 20);
	CHECK_FALSE(narae.met);  // she introduces herself on another day
	day.talk_to("manseok");
	CHECK(heard("open shop fest_spirit_eve"));

	const auto lamps_out = [&] { return std::get<float>(*day.view.values.get("lamps_out")); };
	CHECK(lamps_out() == 1);
	day.go("farm");
	CHECK(lamps_out() == 0);
	CHECK_FALSE(day.running());
	CHECK_FALSE(Contests::is_over(*day.state, feast.id));
	day.go("town");
	CHECK(day.running());

	day.visitor.answers = {1};
	day.talk_to("dubong");
	CHECK(day.running());
	day.visitor.answers = {0};
	day.talk_to("dubong");
	CHECK(day.here->map_id == "farm");
	CHECK(day.state->time == 2400);
	day.go("town");
	CHECK_FALSE(day.running());

	// Hours too early there is only a word about it; who then waits sees it begin.
	Feasting early(Calendar::FESTIVALS[0]);
	early.go("farm");
	early.state->time = 650;
	early.go("town");
	CHECK_FALSE(early.running());
	early.pass(130);
	CHECK(early.running());
}

TEST_CASE("each feast is played to its end, and leaves what it promised") {
	struct Case {
		size_t feast;
		std::vector<int> answers;
		const char* item;   // handed over
		bool full = false;  // the bag: then it lies beside him at home
	};
	const Case cases[] = {
		{0, {0}, "straw_hat"},
		{0, {0}, "straw_hat", true},
		{1, {0, 0}, ""},
		{2, {0, 0}, ""},
		{3, {0}, ""},
		{4, {0, 0}, ""},
		{6, {0}, "rod_training"},
		{7, {0, 0}, ""},
	};
	for (const Case& one: cases) {
		const Festival& feast = Calendar::FESTIVALS[one.feast];
		CAPTURE(feast.id);
		Feasting day(feast);
		day.give("kale", 5);
		day.state->npc_state("narae").pts = 1200;
		day.state->horse = Horse{.name = "Juno", .riding = true};
		day.player.riding = true;
		const int64_t kale = day.has("kale"), money = day.state->money;
		for (Slot& slot: day.state->inventory)
			if (one.full && !slot) slot = Stack{"wood", 999};
		day.visitor.answers = one.answers;
		day.talk_to("dubong");
		for (int i = 0; i < 2000 && day.running(); ++i) {
			day.frame(0.1);
			CHECK_FALSE((day.contest() && day.player.riding));
			if (feast.id != "egg_hunt" || !day.contest() || !day.entities) continue;
			for (const auto& each: day.entities->children())  // a quick one finds them all
				if (each->name == "egg") day.player.position = each->position;
		}
		day.settle();
		CHECK(Contests::is_over(*day.state, feast.id));
		CHECK(day.here->map_id == "farm");
		CHECK(day.state->time == (feast.end > 1500 ? 2400 : 2200));
		const std::vector<Effects::Loose> lying = day.fx.loose_drops();
		if (one.full) CHECK((lying.size() == 2 && lying[0].stack.id == one.item));
		else CHECK((*one.item == 0 || day.has(one.item) > 0));
		if (feast.id == "jelly_night" || feast.id == "harvest_fair") CHECK_FALSE(day.player.riding);
		if (feast.id == "flower_dance") CHECK(day.state->npc_state("narae").pts == 1450);
		if (feast.id == "luau") CHECK(day.has("kale") == kale - 1);
		if (feast.id == "harvest_fair") CHECK(day.state->money > money);
		if (feast.id == "harvest_fair") CHECK(day.state->stat("star_token") > 150);
	}
}

TEST_CASE("who makes room for the player steps into no stall and no table") {
	for (const Festival& feast: Calendar::FESTIVALS) {
		Feasting day(feast);
		for (const Villager& one: VILLAGERS) {
			const Object* const body = day.ask<Villagers>().body(std::string(one.id));
			if (!body || !day.walkable(tile_at(body->position))) continue;
			CAPTURE(fmt::format("{} {}", feast.id, one.id));
			for (const float side: {-0.3f, 0.3f}) {
				day.player.position = body->position + vec3(side, 0, 0);
				for (int i = 0; i < 10; ++i) day.frame(0.1);
				CHECK(day.walkable(tile_at(body->position)));
			}
		}
	}
}
