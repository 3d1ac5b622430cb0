/*
 * Runs one cast, from the held button to the catch, as a state machine kept in `cast`: idle,
 * charging, casting, waiting, biting, fighting. press() answers the buttons and frame() moves on
 * the phases that run by the clock, while real_frame() alone drives the fight and hands its result
 * to settle(). Whatever ends a cast goes through stop(), which clears phase, fight, layer and line
 * together. cast.bobber stays empty until a throw finds water; once land() has checked it, the
 * later phases use it without asking again.
 */
#include "entities/fishing/fishing.h"

#include "api/festivals.h"
#include "api/juice.h"
#include "base/ground.h"
#include "data/db.h"
#include "data/l10n.h"
#include "engine/input.h"
#include "entities/fishing/reel_panel.h"
#include "world/land/ground.h"
#include "world/land/terrain.h"

// A full charge takes 1 / 1.25 = 0.8 seconds, and the way back down as long.
constexpr float SWEEP = 1.25f;                    // charges a second
constexpr float FLIGHT = 0.28f, CONTACT = 0.42f;  // of a cast: the bobber leaves the rod, and meets the water
constexpr float FLOATS = -0.1f, DIPS = -0.18f;    // height of the bobber

FishingModule::FishingModule(Game& whole) : Module(whole) {}
FishingModule::~FishingModule() {
	// The panel in this layer was given a reference to *fight, which ends with this module.
	if (layer) layer->remove();
}

// Null without a state, with an empty hand or with any other tool.
const Stack* FishingModule::rod() const {
	const Stack* const held = game.state ? game.state->hotbar_slot() : nullptr;
	return held && DB::item(held->id).tool == Tool::rod ? held : nullptr;
}

// Only the clock starts again. Bobber, ice and golden carry over from phase to phase, so a new
// cast has to be emptied first, as start_charge() does.
void FishingModule::begin(Phase phase) {
	cast.phase = phase;
	cast.time = 0;
}

// Asking for none ends only the two loops of fishing itself, so stop() can't break off a pose that
// something else has set. A loop that already runs isn't set again.
void FishingModule::loop(HumanLoop wanted) {
	HumanMotion& motion = game.player.motion();
	const HumanLoop now = motion.loop_pose();
	const bool own = now == HumanLoop::wait_bite || now == HumanLoop::reel;
	if (now != wanted && (wanted != HumanLoop::none || own)) motion.set_loop(wanted);
}

void FishingModule::stop() {
	// Lets enter_map() and before_day_end() call this whatever is going on.
	if (cast.phase == idle) return;
	if (cast.phase == charging) game.ui->set_charge(0);
	fight.reset();
	if (layer) layer->remove();
	line.take_in();
	loop(HumanLoop::none);
	// Last, because the phase is still read above. A default Cast is idle, with no bobber and no
	// aim.
	cast = {};
}

// ---- by hand
bool FishingModule::press(const Press& what) {
	// In a fight, use and release are answered with true and do nothing more: pulls() reads the
	// buttons themselves.
	const bool fights = cast.phase == fighting;
	switch (what.kind) {
	case Press::use: return fights || use(what);
	case Press::release:
		if (cast.phase == charging) {
			// Only the tile is noted here. frame() throws, once a catch that is still held up is
			// out of the hands, and until then the charge stays as it was on release.
			cast.aimed = what.at;
			return true;
		}
		return fights;
	case Press::stop:
		// Breaks off the aiming only; a line that is already out stays out.
		if (cast.phase == charging) stop();
		return false;
	default: return false;
	}
}

// A line that is out has the hand. To throw it, the tile comes first where it does for every tool; but whoever still holds
// up his last catch may aim already.
bool FishingModule::use(const Press& what) {
	if (!game.here) return false;
	if (!rod()) return what.again && fit(what.at);
	// While waiting, a press gives the cast up. When idle, a first press answers false, and one
	// with `again` set starts the charge. While charging or casting, or when idle but busy with
	// something else, the press is used up without effect.
	if (cast.phase == waiting) reel_in();
	else if (cast.phase == biting) hook();
	else if (cast.phase == idle && !what.again && !shows_catch()) return false;
	else if (cast.phase == idle && (!game.player.is_busy() || shows_catch())) start_charge();
	return true;
}

bool FishingModule::shows_catch() const { return game.player.motion().current_action() == HumanAction::hold; }

void FishingModule::start_charge() {
	// Energy is asked for here but spent in land(), so a throw that misses the water costs none.
	if (game.state->energy <= 0) return game.ui->toast("@{fishing.press.1}", 3);
	cast = {};
	begin(charging);
}

// To the side that the player means. Of water that lies aslant, that may be the one or the other.
void FishingModule::throw_line(Tile at) {
	const float charge = cast.charge;
	game.ui->set_charge(0);
	const Player& player = game.player;
	const Tile away = at - player.tile();
	// Aimed at the player's own tile there is no direction to take, so the facing counts.
	Tile way = away == Tile{0, 0} ? player.facing : Player::dir4(vec2(away.col, away.row));
	const auto water = [&](Tile side) {
		return Angling::landing(*game.here->def, player.position.x, player.position.z, side, charge);
	};
	// The part of the aim that `way` leaves out. Aimed at (3, 1) with `way` as (1, 0), it is (0,
	// 1): if the first side has no water to land in and the second has, the throw turns there. For
	// a straight aim it is zero, and there is no second try.
	const vec2 aslant = way.col == 0 ? vec2(away.col, 0) : vec2(0, away.row);
	if (aslant != vec2(0) && !water(way) && water(Player::dir4(aslant))) way = Player::dir4(aslant);
	if (!game.player.act(HumanAction::cast, {.kind = Deed::cast, .target = player.tile() + way}, 1)) return stop();
	game.sfx("cast", -6);
	// May be empty. The throw is still played to its end, and land() then tells the player.
	cast.bobber = water(way);
	begin(casting);
}

void FishingModule::hook() {
	// use() has made sure that a rod is in the hand and something bites. Slot and rod are copied
	// so that settle() books the bait on the rod that hooked the fish, whatever is selected by
	// then.
	cast.slot = size_t(game.state->hotbar);
	cast.rod = *rod();
	cast.bite = Angling::bite(*game.here, *cast.bobber, cast.golden, rng);
	loop(HumanLoop::reel);
	// What is no fish is landed at once, without a fight, and so can't be perfect or bring a
	// chest.
	if (!cast.bite.fish) return settle(true, false, false);
	const Gear gear = Angling::gear(*game.state, cast.rod, cast.bite, rng);
	fight = std::make_unique<Fight>(cast.bite.hooked(), gear, rng.raw());
	// With two fingers down, one is the hooking finger and 2 - 1 = 1 is idle. With a mouse there
	// are none, and the result stays at 0 instead of -1.
	idle_fingers = std::max(0, Input::fingers() - 1);
	begin(fighting);
	layer = game.ui->add_layer({});
	if (layer) panel = layer->add<ReelPanel>(game, *fight, cast.bite.hooked());
}

// Bait and tackle go onto the rod by being used. What stands ahead comes first.
bool FishingModule::fit(Tile ahead) {
	const Stack* const held = game.state->hotbar_slot();
	if (!held) return false;
	const Category kind = DB::category(held->id);
	if ((kind != Category::bait && kind != Category::tackle) || Angling::is_crab_pot(*game.here, ahead)) return false;
	// Taken before Angling::fit() works on the held slot, since the message needs it afterwards.
	const std::string name = DB::item_name(held->id);
	const std::optional<size_t> on = Angling::rod_for(*game.state, held->id);
	if (!on) {
		game.ui->toast(L::f("fishing.fit.no_rod", name), 2.4f);
		return true;
	}
	Angling::fit(*game.state, size_t(game.state->hotbar), *on);
	const Stack& fitted = *game.state->inventory[*on];
	game.ui->toast(L::f("fishing.fit.done", DB::item_name(fitted.id, fitted.d), name), 2.4f);
	game.sfx("click", -4);
	game.refresh_hud();
	return true;
}

// ---- by itself
void FishingModule::frame(float seconds) {
	if (cast.phase == idle || game.holds) return;
	if (!game.here) return stop();
	// Counted before the switch: a phase that begins there starts at zero, and show_line() draws
	// it in the same frame.
	cast.time += seconds;
	switch (cast.phase) {
	case charging:
		if (!rod()) return stop();
		if (cast.aimed && shows_catch()) break;
		if (cast.aimed) return throw_line(*cast.aimed);
		// Runs up and down between 0 and 1, cut off at the ends before it turns. At 0.99, a frame
		// of 0.02 seconds gives 1.015, which becomes 1, and the next such frame gives 0.975.
		cast.charge += cast.sweep * seconds * SWEEP;
		if (cast.charge >= 1) {
			cast.charge = 1;
			cast.sweep = -1;
		}
		if (cast.charge <= 0) {
			cast.charge = 0;
			cast.sweep = 1;
		}
		// Zero is what stop() and throw_line() pass when the charging is over, so an empty charge
		// is shown as 0.01.
		game.ui->set_charge(std::max(cast.charge, 0.01f));
		break;
	case casting:
		if (cast.time >= CONTACT) land();
		break;
	case waiting:
	case biting: wait_on(seconds); break;
	default: break;
	}
	// If the switch has ended the cast, there is no bobber any more, and the line that was taken
	// in isn't drawn again.
	show_line();
}

// Ice in the map's look freezes all water; without it only ponds freeze, and only in winter. Ponds
// are stored row by row, so the tile must lie on the map: with a width of 40, row 2 and column 5
// is entry 85.
static bool is_frozen(const Game& game, Tile water) {
	if (game.map_look.ice > 0) return true;
	const MapDef& def = *game.here->def;
	return game.state->season == Season::winter &&
		   Ground::ponds(def)[size_t(water.row) * size_t(def.width) + size_t(water.col)];
}

void FishingModule::land() {
	if (!cast.bobber) {
		stop();
		return game.ui->toast("@{fishing.land.1}", 2);
	}
	begin(waiting);
	// Drawn once, on landing, from the level and the bait of that moment.
	cast.left = float(Angling::wait(level(), Angling::has_bait(rod()), rng));
	loop(HumanLoop::wait_bite);
	cast.ice = is_frozen(game, *cast.bobber);
	if (cast.ice) line.cut_hole(middle(*cast.bobber, Terrain::WATER));
	game.fx.burst(cast.ice ? Burst::snow : Burst::water, middle(*cast.bobber, 0), 10, 0.8f);
	game.sfx("bobber", -6);
	game.spend_energy(Angling::energy(level()));  // which may be the last of it
}

void FishingModule::wait_on(float seconds) {
	// `left` serves both phases: first the wait for a bite, then the time to answer it.
	cast.left -= seconds;
	// The remainder is smaller than the frame only just after a multiple of 0.2, which gives five
	// bursts a second as long as frames are shorter than that. With frames of 0.016, a time of
	// 0.208 leaves 0.008 and fires; 0.224 leaves 0.024 and doesn't.
	if (cast.phase == biting && cast.golden && std::fmod(cast.time, 0.2f) < seconds)
		game.fx.burst(Burst::gold, middle(*cast.bobber, 0.15f), 3, 0.5f);
	if (cast.left > 0) return;
	if (cast.phase == waiting) return bite();
	game.ui->toast("@{fishing.process.1}", 1.6f);
	// A missed bite costs no bait, since only settle() uses it up, and only for a catch.
	reel_in();
}

void FishingModule::bite() {
	begin(biting);
	cast.golden = Angling::is_golden(*game.state, rng);
	// Golden has to be decided first, because it chooses how long the bite lasts.
	cast.left = float(cast.golden ? Angling::GOLDEN_BITE : Angling::BITE);
	const vec3 place = middle(*cast.bobber, 0);
	game.fx.emote(game.player, Emote::exclaim, 2.2f);
	game.fx.burst(Burst::water, place, 6, 0.5f);
	game.sfx("bite", -2, cast.golden ? 0.8 : 1);
	if (!cast.golden) return;
	game.fx.burst(Burst::gold, place + vec3(0, 0.2f, 0), 18, 1.1f);
	game.sfx("sparkle", -2);
	game.ask<Juice>().hitstop(0.08f);
	game.shake(0.1f);
}

void FishingModule::show_line() {
	// The comparison relies on the order of the phases in the enum: casting and all after it have
	// a line out.
	if (!cast.bobber || cast.phase < casting) return;
	const float time = cast.time;
	const auto show = [this](vec3 at, float slack, float churned = 0) {
		line.show(game.player.character(), at, slack, game.pixel(), churned);
	};
	if (cast.phase == casting) {
		// 0 when the bobber leaves the rod, 1 when it meets the water. At 0.35 seconds it is 0.5,
		// where the arc is highest, 0.6 above the straight way.
		const float part = (time - FLIGHT) / (CONTACT - FLIGHT);
		if (part <= 0) return;
		const vec3 from = game.player.position + vec3(0, 1.9f, 0), to = middle(*cast.bobber, FLOATS);
		return show(glm::mix(from, to, part) + vec3(0, std::sin(part * PI) * 0.6f, 0), 0.1f);
	}
	if (cast.phase == waiting) return show(middle(*cast.bobber, FLOATS + 0.02f * std::sin(time * 2.2f)), 0.35f);
	if (cast.phase == biting) return show(middle(*cast.bobber, DIPS + 0.05f * std::sin(time * 30)), 0.2f);
	// The fish pulls it about, as far as a hole lets it.
	const float room = cast.ice ? 0.6f : 1;
	const vec3 pulled(std::sin(time * 2.3f) * 0.3f, 0.03f * std::sin(time * 17), std::sin(time * 1.7f + 1) * 0.22f);
	// The negative half of the wave is cut to zero, so it rests between leaps. The square softens
	// the rise: at a sine of 0.5 the churn is 0.7 * 0.25 = 0.175.
	const float leaps = std::max(0.f, std::sin(time * 2.9f));  // and beats the water
	show(middle(*cast.bobber, DIPS) + pulled * vec3(room, 1, room), 0.04f, cast.ice ? 0 : 0.7f * leaps * leaps);
}

void FishingModule::reel_in() {
	game.sfx("reel", -10);
	stop();
}

// ---- the fight
// A press that began before the reel was there has no widget, and its release neither: so the buttons themselves are asked.
// A thumb that still lies where the stick was is no pull; the finger that hooked the fish is.
bool FishingModule::pulls() {
	// It can only fall. Once the idle thumb has been lifted, the next finger that comes down
	// counts as a pull.
	idle_fingers = std::min(idle_fingers, Input::fingers());
	return Input::fingers() > idle_fingers || Input::down(MouseButton::left) || Input::down(Key::c) ||
		   Input::down(Key::space);
}

void FishingModule::real_frame(double seconds) {
	if (!fight) return;
	if (layer) layer->visible = !blocked();
	if (blocked()) return;
	// The fight goes first, since the sounds below and the panel are to show this step.
	fight->advance(seconds, pulls());
	if (panel) panel->advance(float(seconds));
	const auto cue = [this](const char* sound) { game.sfx(sound, -6); };
	for (int i = 0; i < fight->ticks; ++i) cue("reel");
	for (const Reel::Event each: fight->events) {
		if (each == Reel::enter) cue("fish_hit");
		if (each == Reel::treasure) cue("treasure");
		if (each == Reel::escaped) cue("fish_escape");
		if (each == Reel::landed) cue("catch");
		if (each == Reel::landed && fight->reel.perfect) cue("perfect");
	}
	if (fight->state == Fight::play) tension();
	// The reel knows its result when the fish is landed or has escaped, but nothing is booked
	// until the fight is over, which leaves time for the outro.
	if (fight->state != Fight::over) return;
	const Reel& reel = fight->reel;
	settle(reel.caught, reel.perfect, reel.treasure_caught);
}

void FishingModule::tension() const {
	const float progress = float(fight->reel.progress);
	// Above zero only beyond 0.8 or below 0.18. Progress 0.9 gives 0.1 and a tension of 0.6, as
	// does 0.08; at 0.5 both differences are negative and nothing is asked for.
	const float near = std::max(progress - 0.8f, 0.18f - progress);  // to either end
	if (near > 0) game.ask<Juice>().tension("fish", 0.3f + near * 3);
}

// ---- what comes of it. Booked and handed over at once, whatever is shown then
void FishingModule::settle(bool caught, bool perfect, bool treasure) {
	// The cast is taken out before stop() empties it. Its phase has to stay behind, because stop()
	// does nothing for an idle cast and would leave fight and layer standing.
	const Cast done = std::exchange(cast, Cast{.phase = cast.phase});
	stop();
	if (!caught) {
		game.sfx("fish_escape", -4);
		return game.ui->toast("@{fishing.finish.1}", 1.8f);
	}
	Angling::use_bait(*game.state, done.slot, done.rod.id);
	const Angling::Catch got = Angling::land(*game.state, done.bite, perfect, rng);
	game.add_xp(Skill::fishing, got.xp);
	if (got.size > 0) praise(got, perfect);
	if (done.bite.golden) {
		const vec3 place = game.player.position + vec3(0, 1.2f, 0);
		game.ui->show_banner(L::f("fishing.golden.caught", DB::item_name(got.item.id)));
		game.sfx("jackpot", -2);
		game.ask<Juice>().hitstop(0.12f);
		game.shake(0.25f);
		game.fx.burst(Burst::gold, place, 26, 1.4f);
	}
	game.hand_over(got.item);
	game.player.show_item(got.item.id, 1.4f);
	game.sfx("catch", -2);
	// Reached only after a catch: a chest won in the fight is lost if the fish escapes.
	if (treasure) open_chest();
	game.ask<Festivals>().on_fish_caught();  // which may end the contest
}

void FishingModule::praise(const Angling::Catch& got, bool perfect) {
	const std::string name = DB::item_name(got.item.id);
	if (got.first) game.ui->notify_text(L::f("fishing.finish.2", name), "4f7fb3");
	game.ui->toast(L::f("fishing.finish.3", name, got.size, perfect ? L::t("fishing.finish.4") : ""), 2.4f);
}

void FishingModule::open_chest() {
	// What the chest holds is drawn only now, and each find is handed over as the catch was.
	for (const Stack& found: Angling::treasure(rng)) game.hand_over(found);
	game.sfx("treasure");
	game.ui->notify_text(L::t("fishing.finish.5"), "b8802b");
}
