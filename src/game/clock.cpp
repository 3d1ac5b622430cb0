// Ten minutes go by.
#include "api/juice.h"
#include "game/lived_game.h"
#include "rules/farm/farmer.h"
#include "state/calendar.h"

bool LivedGame::time_frozen() const { return holds || ui->blocks_time() || Hooks::time_frozen(*this); }

// One step in a frame at most; what is left counts for the next, also across a pause.
void LivedGame::advance_clock(float seconds) {
	if (!here || time_frozen()) return;
	tick_time += seconds;
	if (tick_time < float(Calendar::SECONDS_PER_TICK)) return;
	tick_time -= float(Calendar::SECONDS_PER_TICK);
	ten_minutes();
}

void LivedGame::ten_minutes() {
	state->time = Calendar::add_minutes(state->time, 10);
	run_machines(10);
	if (Life::digest(*state, 10)) apply_buffs();
	show_hour();
	Hooks::tick(*this, state->time);
	if (state->time == 2400) ui->toast("@{game.ten_minutes.1}");
	if (state->time == 2500) ui->toast("@{game.ten_minutes.2}");
	if (state->time >= Calendar::DAY_END) pass_out();
	refresh_hud();
}

void LivedGame::let_pass(int64_t until) {
	while (here && state->time < until) ten_minutes();
}

void LivedGame::run_machines(int64_t minutes) {
	const FarmRules::Worked seen = FarmRules::run_machines(*state, minutes, rng, here ? here->map_id : "");
	refresh_tiles(seen.ready);
	if (!seen.ready.empty()) sfx("machine_done", -8);
	show_flow(seen.moves);
}

void LivedGame::show_flow(const std::vector<Move>& moves) {
	std::vector<Tile> changed;
	for (size_t i = 0; i < moves.size(); ++i) {
		const float after = 0.08f * float(i);
		fx.hop(moves[i].id, middle(moves[i].from, 0.6f), middle(moves[i].to, 0.6f), after);
		start_here(flow_sound(after + 0.3f));
		changed.push_back(moves[i].from);
		changed.push_back(moves[i].to);
	}
	refresh_tiles(changed);
}

Task<> LivedGame::flow_sound(float after) {
	co_await seconds(after);
	sfx("pickup", -10, ask<Juice>().run_note("flow", 1.5));
}
