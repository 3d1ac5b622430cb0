// Ten minutes go by.
#include "api/juice.h"
#include "game/farm_game.h"
#include "maps/maps.h"
#include "rules/farm/farm_rules.h"
#include "state/calendar.h"

bool FarmGame::time_frozen() const { return holds || ui->blocks_time() || Hooks::time_frozen(*this); }

// One step in a frame at most; what is left counts for the next, also across a pause.
void FarmGame::advance_clock(float seconds) {
	if (!here || time_frozen()) return;
	tick_time += seconds;
	if (tick_time < float(Calendar::SECONDS_PER_TICK)) return;
	tick_time -= float(Calendar::SECONDS_PER_TICK);
	ten_minutes();
}

void FarmGame::ten_minutes() {
	state->time = Calendar::add_minutes(state->time, 10);
	run_machines();
	auto& buffs = state->buffs;
	for (ActiveBuff& buff: buffs) buff.minutes -= 10;
	const auto over =
		std::remove_if(buffs.begin(), buffs.end(), [](const ActiveBuff& buff) { return buff.minutes <= 0; });
	if (over != buffs.end()) {
		buffs.erase(over, buffs.end());
		apply_buffs();
	}
	sky.apply(state->time);
	Hooks::tick(*this, state->time);
	if (state->time == 2400) ui->toast("@{game.ten_minutes.1}");
	if (state->time == 2500) ui->toast("@{game.ten_minutes.2}");
	if (state->time >= Calendar::DAY_END) pass_out();
	refresh_hud();
}

void FarmGame::run_machines() {
	for (auto& entry: state->maps) {
		const std::string& id = entry.first;
		const std::vector<Tile> ready =
			FarmRules::tick_machines(entry.second, 10, Maps::is_outdoor(id), state->season, rng);
		const std::vector<Move> moves = FarmRules::flow(entry.second);
		if (id != here->map_id) continue;
		refresh_tiles(ready);
		if (!ready.empty()) sfx("machine_done", -8);
		show_flow(moves);
	}
}

void FarmGame::show_flow(const std::vector<Move>& moves) {
	std::vector<Tile> changed;
	for (size_t i = 0; i < moves.size(); ++i) {
		const float after = 0.08f * float(i);
		fx.hop(moves[i].id, middle(moves[i].from, 0.6f), middle(moves[i].to, 0.6f), after);
		world->start(tasks, flow_sound(after + 0.3f));
		changed.push_back(moves[i].from), changed.push_back(moves[i].to);
	}
	refresh_tiles(changed);
}

Task<> FarmGame::flow_sound(float after) {
	co_await seconds(after);
	sfx("pickup", -10, ask<Juice>().run_note("flow", 1.5));
}
