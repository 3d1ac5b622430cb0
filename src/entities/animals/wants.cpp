// What an animal does next: it sleeps, asks for food, greets, backs off, wanders or eats.
#include "entities/animals/flock.h"
#include "rules/animals/herd.h"
#include "state/calendar.h"

constexpr float SEES = 9;       // tiles from which it comes to a friend
constexpr float PATIENCE = 12;  // seconds with somebody who does nothing

static bool pecks(const Beast& beast) { return beast.shown().kind.family == CreatureFamily::bird; }

float Flock::to_player(const One& one) const { return glm::distance(one.beast.at(), game.player.ground()); }
static float beside(const Beast& beast) { return 0.75f + beast.shown().radius; }
bool Flock::has_company(const One& one) const { return rests < PATIENCE && to_player(one) < beside(one.beast); }

bool Flock::sleeps(const One& one) const {
	const int64_t now = game.state->time;
	return now >= Herd::SLEEP || Calendar::minutes_between(Calendar::DAY_START, now) < int64_t(one.temper.wakes);
}

bool Flock::hungry(const One& one) const { return !outside() && Herd::is_hungry(record(one)) && trough(one); }

void Flock::decide(One& one) {
	one.thinks = between(2, 5);
	if (sleeps(one)) return sleep(one);
	if (std::exchange(one.to_bed, false)) one.beast.rest(CreatureLoop::idle);
	if (hungry(one)) return wait_for_food(one);
	if (greet(one) || back_off(one)) return;
	if (has_company(one)) {  // petting is never a chase
		one.beast.rest(CreatureLoop::idle);
		return one.beast.look_at(game.player.ground());
	}
	wander(one);
}

void Flock::sleep(One& one) {
	if (!std::exchange(one.to_bed, true)) one.beast.go(room_near(bed(one), one));
	one.thinks = 0.5f;
	if (!one.beast.walks()) one.beast.rest(CreatureLoop::sleep);
}

// It stands at its trough, and eats as soon as something is in there.
void Flock::wait_for_food(One& one) {
	const Tile at = *trough(one);
	const vec2 place = before_trough(one);
	if (glm::distance(one.beast.at(), place) > 0.3f && one.beast.go(place)) {
		one.thinks = 1;
		return;
	}
	one.beast.look_at({place.x, float(at.row)});
	const std::vector<bool>& troughs = game.state->buildings[one.building].troughs;
	const size_t number = size_t(game.here->def->spot_at(at)->trough);
	if (number < troughs.size() && troughs[number]) return eat(one);
	one.beast.rest(CreatureLoop::idle);
	if (chance.chance(0.35)) game.fx.emote(one.beast.shown(), Emote::dots, one.beast.shown().height + 0.35f);
}

bool Flock::greet(One& one) {
	if (record(one).friendship <= Herd::FRIEND || game.player.riding || rests > PATIENCE) return false;
	const float away = to_player(one), near = beside(one.beast) + 0.15f;
	if (away < near && one.greets > 0) {
		one.greets = 0;
		one.beast.rest(CreatureLoop::idle);
		one.beast.look_at(game.player.ground());
		one.beast.motion().play(Gesture::happy);
		return true;
	}
	if (one.greets <= 0 && (one.had_you > 0 || away > SEES)) return false;
	if (one.greets <= 0) {
		one.greets = 8;
		one.had_you = between(25, 50);
	}
	const vec2 towards = one.beast.at() - game.player.ground();
	const vec2 goal = game.player.ground() + towards * (0.9f * beside(one.beast) / std::max(away, 0.01f));
	one.thinks = 0.7f;
	return one.beast.go(room_near(goal, one));
}

bool Flock::back_off(One& one) {
	const float away = to_player(one);
	if (record(one).friendship >= Herd::SHY || one.had_you > 0 || away > 2.6f || away < beside(one.beast)) return false;
	one.had_you = 3;
	const vec2 goal = one.beast.at() + (one.beast.at() - game.player.ground()) * (1.3f / std::max(away, 0.01f));
	return may_be(goal, one) && fits(goal, one) && one.beast.go(goal);
}

void Flock::wander(One& one) {
	if (chance.chance(0.45)) return eat(one);
	const One* const friendly = one.temper.follows < 0 ? nullptr : find(one.building, size_t(one.temper.follows));
	const double drawn = chance.real();
	const vec2 near = friendly && drawn < 0.6 ? friendly->beast.at() + one.temper.aside
					  : drawn < 0.85          ? haunt(one)
											  : one.beast.at();
	const float across = between(-2.5, 2.5), down = between(-2, 2);
	const vec2 goal = near + vec2(across, down) * (drawn < 0.85 ? 0.5f : 1.f);
	if (may_be(goal, one)) one.beast.go(room_near(goal, one));
}

void Flock::eat(One& one) {
	if (pecks(one.beast)) {
		one.beast.rest(CreatureLoop::idle);
		one.beast.motion().play(Gesture::peck);
		one.thinks = between(1, 2.5);
	} else if (outside() || hungry(one)) {
		one.beast.rest(CreatureLoop::graze);
		one.thinks = between(4, 9);
	} else {
		one.beast.rest(chance.chance(0.4) ? CreatureLoop::sleep : CreatureLoop::idle);  // it lies down for a while
		one.thinks = between(5, 12);
	}
}
