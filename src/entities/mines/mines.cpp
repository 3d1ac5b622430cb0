/*
 * Carries a stay on one mine floor from arriving to leaving, and keeps the streak and the pouch
 * that go with the trip. enter_map() settles the old floor, then arrive() makes a new Visit if the
 * map is a floor. From then on frame() steps the fight and hands each event first to `bodies`,
 * which shows it, and then to hear(), which reveals ladders and places chests. `bodies` keeps a
 * pointer to the fight inside the visit, so bodies.leave() has to come before the visit is reset.
 */
#include "entities/mines/mines.h"

#include "api/story.h"
#include "data/db.h"
#include "data/l10n.h"
#include "maps/maps.h"
#include "rules/farm/farmer.h"
#include "rules/mines/floor.h"
#include "rules/mines/run.h"

constexpr float CHIP_EVERY = 0.25f;         // seconds
constexpr float LAMP_FOR_EACH_RING = 1.5f;  // tiles

static std::string join(const std::vector<std::string>& parts, std::string_view between) {
	// The separator is added only when something is there already, so none stands at the start or
	// the end.
	std::string all;
	for (const std::string& part: parts) (all += all.empty() ? "" : between) += part;
	return all;
}

MinesModule::MinesModule(Game& whole) : Module(whole), bodies(whole) { Maps::set_mine_generator(MineGen::build); }

// Another game has begun: the floor of the old one is nobody's way out.
void MinesModule::before_day_start(bool first) {
	// Without a visit floor_num() is 0, so the next enter_map() pays out no pouch for a floor of
	// the old game.
	if (!first) return;
	bodies.leave();
	visit.reset();
	by_ladder = false;
}

// ---- arriving
void MinesModule::enter_map(Ctx& here) {
	// Has to be read before the visit is reset below.
	const int from = floor_num();
	// exchange() comes first so that the ladder counts for one change of map only, wherever that
	// leads. By ladder from floor 4 to 5 the trip goes on; any other way off a floor secures the
	// pouch.
	const bool one_down = std::exchange(by_ladder, false) && here.def->mine && here.def->mine->floor_num == from + 1;
	// Comes before the streak is changed, here or by MineRun::arrive(), because the streak sets
	// what the pouch is worth.
	if (from > 0 && !one_down) secure_pouch();
	bodies.leave();
	visit.reset();
	game.ui->clear_boss();
	game.ui->set_mine_chip("");
	game.player.slippery = false;
	game.map_look.lamp = LAMP_FOR_EACH_RING * float(Life::ring_bonus(here.state, "light"));
	if (here.def->mine) arrive(here, one_down);
	else if (from > 0) here.state.mines.streak = 0;
}

void MinesModule::arrive(Ctx& here, bool one_down) {
	const MineFloor& floor = *here.def->mine;
	MineRun::arrive(here.state.mines, floor.floor_num, one_down);
	const std::string opened = fmt::format("mine_chest_{}", floor.floor_num);
	here.extra->clear();
	for (const auto& [tile, object]: floor.objects) {
		if (here.map.objects.contains(tile)) continue;  // broken earlier today, and something was placed there
		const Placed* const chest = std::get_if<Placed>(&object);
		// Only a chest with treasure can be left out, and only once its flag is set. Everything
		// else is laid out anew at each arrival.
		if (!chest || chest->treasure == 0 || !here.state.flag(opened)) here.extra->set(tile, object);
	}
	visit = std::make_shared<Visit>(here, rng.raw());
	bodies.enter(visit->fight);
	if (floor.ladder_at) reveal_ladder(*floor.ladder_at, true);
	if (floor.boss && !visit->fight.boss) {  // beaten before
		reveal_ladder(floor.boss->at, true);
		place_chest(floor.boss->at + Tile{0, 2});
	}
	game.ask<Story>().on_reach_floor(floor.floor_num);
}

void MinesModule::on_map_entered(const std::string&) {
	if (!visit) return;
	const MineProgress& run = game.state->mines;
	if (MineRun::at_tier(run.streak)) {
		const std::string worth = MineRun::mult_text(MineRun::mult_for(run.streak));
		game.ui->show_banner(L::f("mines.streak.reached", run.streak, worth));
		game.sfx("combo", -4);
	}
	// At most one of these toasts is shown, the first that fits: the bottom, once in a game, then
	// a special floor, then a boss who is still there.
	if (floor_num() == MineGen::LAST && !game.state->flag("mine_bottom")) {
		game.state->set_flag("mine_bottom");
		game.ui->toast("@{mines.populate.1}", 3);
	} else if (visit->floor.special != MineSpecial::none) {
		// Doubled braces are how fmt writes single ones: for an infested floor this gives
		// "@{mines.special.infested}".
		game.ui->toast(fmt::format("@{{mines.special.{}}}", to_text(visit->floor.special)), 4);
	} else if (visit->fight.boss) {
		game.ui->toast("@{mines.boss.near}", 3);
	}
	show_chip();
}

// ---- a frame. One event may end the visit, even the day
void MinesModule::frame(float seconds) {
	// Stands before the return, so that a stroke also ends off the floors and while the world is
	// held.
	bodies.blade.advance(seconds);
	// This copy keeps the fight alive to the end of the frame. An event such as a faint can end
	// the day and reset `visit` in the middle of the loop; still() then notices that the floor is
	// no longer the current one, and the rest is skipped.
	const std::shared_ptr<Visit> now = visit;
	if (!now || !game.here || game.holds || game.ui->blocks_world()) return;
	now->fight.step(seconds, {game.player.ground(), game.player.invincible});
	for (const FightEvent& each: now->fight.take_news()) {
		if (still(now.get())) bodies.show(each);
		if (still(now.get())) hear(each);
	}
	if (still(now.get())) burn_fuses();
	if (still(now.get())) bodies.frame(seconds);
	// It starts at 0, so the first frame of a visit already shows the chip and sets the lamp.
	if (!still(now.get()) || (now->chip_rests -= seconds) > 0) return;
	now->chip_rests = CHIP_EVERY;
	show_chip();
	light_lamp();
}

void MinesModule::hear(const FightEvent& event) {
	if (const auto* const found = std::get_if<FightNews::LadderFound>(&event)) reveal_ladder(found->at);
	if (const auto* const fallen = std::get_if<FightNews::BossFell>(&event)) {
		reveal_ladder(fallen->at, true);
		place_chest(fallen->at + Tile{0, 2});
	}
}

// Rings may be changed on the way.
void MinesModule::light_lamp() {
	const float reach = LAMP_FOR_EACH_RING * float(Life::ring_bonus(*game.state, "light"));
	// An exact comparison is enough: the same rings give the same number, and the sky is lit again
	// only after a change.
	if (reach == game.map_look.lamp) return;
	game.map_look.lamp = reach;
	game.light_sky();
}

void MinesModule::show_chip() {
	const MineProgress& run = game.state->mines;
	const MineFight& fight = visit->fight;
	std::vector<std::string> parts;
	if (run.streak > 0) {
		const double mult = MineRun::mult_for(run.streak);
		parts.push_back(L::f("mines.chip.streak", run.streak) + (mult > 1 ? "  ×" + MineRun::mult_text(mult) : ""));
		if (const MineRun::Tier* const next = MineRun::next_tier(run.streak))
			parts.push_back(L::f("mines.chip.next", MineRun::mult_text(next->mult), next->streak - run.streak));
	}
	if (const int64_t count = MineRun::pouch_count(run)) parts.push_back(L::f("mines.chip.pouch", count));
	// Rounded up, so the last part of a second still reads 1 and 0 is never shown.
	if (visit->floor.special == MineSpecial::collapse)
		parts.push_back(fight.collapses_in > 0 ? L::f("mines.chip.collapse", int(std::ceil(fight.collapses_in)))
											   : L::t("mines.chip.collapsing"));
	if (visit->floor.special == MineSpecial::infested && !visit->ladder)
		parts.push_back(L::f("mines.chip.left", fight.foes.size()));
	game.ui->set_mine_chip(join(parts, "  ·  "));
}

// ---- the pouch
void MinesModule::on_item_obtained(const Stack& got) {
	if (visit && !got.own) MineRun::pick_up(game.state->mines, got.id, got.n);
}

void MinesModule::secure_pouch() {
	const std::string worth = MineRun::mult_text(MineRun::mult_for(game.state->mines.streak));
	std::vector<std::string> lines;
	int64_t bonus = 0;
	for (const ItemCount& extra: MineRun::pay_out(game.state->mines, rng)) {
		// What give() returns is not counted: of 5 with 2 returned, 3 go into the bonus and the
		// list. If nothing at all was given, there is no message and no sound.
		const int64_t given = extra.n - game.give(extra.id, extra.n, 0, {}, false);
		bonus += given;
		if (given > 0) lines.push_back(fmt::format("{} +{}", DB::item_name(extra.id), given));
	}
	if (bonus == 0) return;
	game.state->add_stat("pouch_bonus", bonus);
	game.ui->toast(L::f("mines.pouch.secured", worth, bonus), 4);
	game.ui->notify_text(join(lines, ", "), "b07a1e");
	game.sfx("cash", -2);
	game.sfx("treasure", -6);
}

void MinesModule::before_day_end(bool passed_out) {
	// Only a faint on a floor costs the pouch. The streak below ends with every day, however it
	// ends.
	if (visit && passed_out) {
		std::vector<std::string> lines;
		for (const ItemCount& lost: MineRun::lose_pouch(*game.state))
			lines.push_back(fmt::format("{} ×{}", DB::item_name(lost.id), lost.n));
		if (!lines.empty()) game.ui->notify_text(L::t("mines.pouch.lost") + join(lines, ", "), "c8553d");
	}
	game.state->mines.streak = 0;
}

bool MinesModule::swing(const Stack& weapon) { return bodies.swing(weapon); }
