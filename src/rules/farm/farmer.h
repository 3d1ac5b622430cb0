#pragma once
// The farmer: strength, meals, rings, hats and experience. What is seen and said of it is the caller's.
//
//   const Life::Strain strain = Life::spend_energy(state, res.energy);
//   for (const int64_t level: Life::gain_xp(state, Skill::farming, 8)) tell(level);
#include "state/game_state.h"

namespace Life {
constexpr int64_t ENERGY = 270;   // of a whole day, without meals and stardrops
constexpr double COLLAPSE = -15;  // energy at which the day is over

// ---- strength
struct Strain {
	bool exhausted = false;  // since now: he walks slowly until he has eaten
	bool collapsed = false;
};
Strain spend_energy(GameState& state, double amount);
void restore(GameState& state, double energy, double health);  // never takes anything away
bool is_exhausted(const GameState& state);
void fit_energy(GameState& state);  // the highest, after a change of meals or stardrops

// ---- meals and rings
void eat(GameState& state, const Stack& meal);   // its effects take the place of what it or another dish gave before
void eat_stardrop(GameState& state);             // for good
bool digest(GameState& state, int64_t minutes);  // true: an effect has ended
double ring_bonus(const GameState& state, std::string_view kind);  // "magnet", "attack", "light", ... of both rings
double luck(const GameState& state);                               // today's, and what meals add
double speed_bonus(const GameState& state);                        // tiles a second
double magnet(const GameState& state);                             // from how many tiles away things come to him

// ---- hats. One from the bag takes the place of the farmer's own, and stays in the bag
bool wears(const GameState& state, std::string_view item);
void change_hat(GameState& state, std::string_view item);  // puts it on, or takes it off: then his own is back
void miss_hat(GameState& state);                           // his own is back, too, once the bag lacks the worn one

// ---- experience. New levels wait for the night: see level_up.h
std::vector<int64_t> gain_xp(GameState& state, Skill skill, int64_t amount);
}
