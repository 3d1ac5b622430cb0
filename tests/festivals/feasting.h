#pragma once
// A feast without a window: somebody has come to it at its hour.
//
//   Feasting day(Calendar::FESTIVALS[0]);
//   day.visitor.answers = {0}, day.talk_to("dubong");        // and it begins
#include "must.h"
#include "players/services.h"

#include "api/festivals.h"
#include "api/villagers.h"
#include "state/calendar.h"

struct Feasting : LivedDay {
	const Festival& feast;
	explicit Feasting(const Festival& which) : LivedDay(uint64_t(5)), feast(which) {
		state->season = feast.season;
		state->day = feast.day;
		state->set_flag("ev_intro");
		Hooks::before_day_start(*this, false);
		arrive();
	}
	void arrive() {
		state->time = feast.start - 60;  // 8:40 or 21:40
		go(std::string(feast.map));
		take_heard();
	}
	bool running() { return ask<Festivals>().running(); }
	bool contest() { return ask<Festivals>().contest(); }
	std::optional<Tile> place_of(std::string_view who) {
		const Object* const body = ask<Villagers>().body(std::string(who));
		if (!body) return {};
		return tile_at(body->position);
	}
	void talk_to(std::string_view who) {
		const std::optional<Tile> at = place_of(who);
		if (!at) return;
		const Tile beside = free_place(*at, &player).value_or(*at);
		player.position = middle(beside);
		CHECK(Hooks::interact_at(*this, *at));
		settle();
	}
};
