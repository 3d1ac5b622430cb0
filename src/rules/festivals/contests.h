#pragma once
// What is judged and won at the feasts. Each of these books friendship, money and tokens at once, together with the mark
// that this year's feast is over; the goods that it answers are the caller's to hand over, in the same moment.
//
//   for (const size_t slot: Contests::for_the_pot(state)) answers.push_back(name_of(state.inventory[slot]));
//   const Contests::Soup soup = Contests::fill_pot(state, slot);      // takes one piece
//   co_await game.ui->say(soup.reply, mayor);
#include "rules/village/taste.h"
#include "state/game_state.h"

namespace Contests {
bool is_over(const GameState&, std::string_view festival);  // this year's
void close(GameState&, std::string_view festival);

// ---- egg hunt, ice festival: with how many one wins, and what for
constexpr int EGGS = 26, EGGS_TO_WIN = 9, FISH_TO_WIN = 5;
std::vector<Stack> hunt_prize(GameState&, int64_t eggs);
std::vector<Stack> ice_prize(GameState&, int64_t fish);
bool has_rod(const GameState&);

// ---- blossom dance
std::vector<std::string> partners(const GameState&);  // who would say yes
void danced(GameState&, const std::string& partner);  // empty: with nobody who minds

// ---- beach potluck
std::vector<size_t> for_the_pot(const GameState&);  // slots, the best first; a few
struct Soup {
	int64_t change = 0;      // of everybody's friendship
	std::string_view reply;  // the mayor's: text key
};
Soup fill_pot(GameState&, std::optional<size_t> slot);

// ---- night of the jellyfish
void watched(GameState&);

// ---- harvest fair
struct Display {
	std::vector<size_t> slots;   // of the bag; nothing is taken
	std::vector<int64_t> worth;  // the points of each, before those for variety
	int64_t points = 0, place = 4;
	int64_t money = 0, tokens = 0;  // that this place wins
};
Display judge(const GameState&);
void award(GameState&, const Display&);
int64_t strike(GameState&, double height);  // 0 to 1 on the strength machine; answers the tokens won

// ---- spook night
bool pumpkin_found(const GameState&);  // there is one a year
void find_pumpkin(GameState&);

// ---- starlight feast. The same all year, whoever asks
struct Slip {
	std::string_view to, from;  // whom the farmer gives a present, and who gives him one
	std::string_view gift;
};
Slip draw(const GameState&);
std::vector<size_t> presents(const GameState&);  // slots with what may be given, the dearest first; a few
std::optional<Taste> exchange(
	GameState&, const Slip&, std::optional<size_t> slot);  // takes one piece; none: nothing given
}
