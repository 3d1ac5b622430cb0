// Ladders, the elevator, and what one hears from below.
#include "data/l10n.h"
#include "entities/mines/mines.h"
#include "rules/mines/floor.h"
#include "rules/mines/run.h"

static std::string map_of(int64_t floor) { return floor > 0 ? fmt::format("mine_{}", floor) : "mine_entrance"; }

void MinesModule::reveal_ladder(Tile near, bool quiet) {
	if (visit->ladder) return;
	visit->fight.ladder_known = true;
	if (floor_num() == MineGen::LAST) {  // there is no way down, and nobody needs to look for it
		visit->ladder = near;
		return;
	}
	const Tile at = MineGen::place_near(*game.here, near, game.player.tile());
	visit->ladder = at;
	game.here->extra->set(at, Ladder());
	game.refresh_tiles({at});
	game.fx.burst(Burst::smoke, middle(at), 8, 0.6f);
	if (!quiet) game.sfx("ladder", -4);
}

// ---- down
Task<> MinesModule::climb_down() {
	const std::shared_ptr<Visit> here = visit;
	MineProgress& run = game.state->mines;
	const MineRun::Tier* const next = MineRun::next_tier(run.streak);
	const int64_t found = MineRun::pouch_count(run);
	if (MineRun::at_tier(run.streak) && found > 0 && next && floor_num() < MineGen::LAST) {
		const std::string worth = MineRun::mult_text(MineRun::mult_for(run.streak));
		const std::string below = ladder_hint();
		const std::string question = L::f("mines.bet.ask", found, worth) + (below.empty() ? "" : " " + below);
		const std::vector<std::string> answers = {
			L::f("mines.bet.go", MineRun::mult_text(next->mult), next->streak - run.streak),
			L::f("mines.bet.secure", worth), L::t("mines.bet.stay")};
		const int answer = co_await game.ui->offer(question, answers);
		if (!still(here.get()) || answer < 0 || answer > 1) co_return;
		if (answer == 0) {
			game.sfx("heartbeat", -6);
		} else {
			secure_pouch();
			run.streak = 0;
		}
	}
	descend();
}

bool MinesModule::boss_bars_the_way() {
	const FoeRef& boss = visit->fight.boss;
	if (!boss || boss->dead) return false;
	game.ui->toast("@{mines.boss.blocks}");
	return true;
}

void MinesModule::descend() {
	if (floor_num() == MineGen::LAST) return game.ui->toast("@{mines.descend.1}");
	if (boss_bars_the_way()) return;
	game.sfx("ladder");
	by_ladder = true;
	game.start(game.warp_to(map_of(floor_num() + 1), {-1, -1}));
}

// What it names is always true: the floor is built from the same draws.
std::string MinesModule::ladder_hint() {
	const int next = floor_num() + 1;
	if (!visit || next > MineGen::LAST) return {};
	const GameState& state = *game.state;
	const int64_t day = state.absolute_day();
	if (Rng(uint64_t(state.seed) * 7 + uint64_t(day) * 31 + uint64_t(next)).chance(0.25))
		return L::t("mines.hint.unknown");
	if (MineGen::boss_floor(next) && !state.flag(fmt::format("mine_boss_{}", next))) return L::t("mines.hint.boss");
	const MineSpecial special = MineGen::special_for(next, state.seed, day);
	return L::t(special == MineSpecial::none ? "mines.hint.calm" : fmt::format("mines.hint.{}", to_text(special)));
}

// ---- the ways up
Task<> MinesModule::ride() {
	std::vector<int64_t> stops = {0};
	std::vector<std::string> answers = {L::t("mines.use_spot.1")};
	for (int64_t floor = 5; floor <= game.state->mines.elevator; floor += 5) {
		stops.push_back(floor);
		answers.push_back(L::f("mines.use_spot.2", floor));
	}
	answers.push_back(L::t("mines.use_spot.3"));
	const char* const question = stops.size() > 1 ? "mines.use_spot.4" : "mines.use_spot.5";
	const int answer = co_await game.ui->offer(L::t(question), answers);
	if (answer >= 0 && size_t(answer) < stops.size()) co_await game.warp_to(map_of(stops[size_t(answer)]), {-1, -1});
}

bool MinesModule::use_spot(const Spot& spot, Tile) {
	switch (spot.kind) {
	case SpotKind::elevator: game.start(ride()); return true;
	case SpotKind::mine_down: game.start(game.warp_to(map_of(1), {-1, -1})); return true;
	case SpotKind::mine_up: game.start(game.warp_to(map_of(0), {-1, -1})); return true;
	default: return false;
	}
}
