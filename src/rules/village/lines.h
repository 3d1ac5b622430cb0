#pragma once
// Which line a villager says. The words stand in locale/lines_<villager>.json as
// "dialogue.lines.<villager>.<situation>.<number>"; how many there are is read from there, so a new line needs no code.
//
//   co_await people.say("narae", Lines::of_today(state, "narae"));
//
// The same all day, and never yesterday's: the place in a list moves on with the day. All answer "@{key}".
#include "state/game_state.h"

namespace Lines {
std::string first_meeting(const std::string& villager);
std::string of_today(const GameState&, const std::string& villager);               // on the day's first talk
std::string later(const GameState&, const std::string& villager);                  // whoever comes back before night
std::string festival(const std::string& villager, std::string_view festival);      // on the eve
std::string at_the_feast(const std::string& villager, std::string_view festival);  // so nobody says it all again

size_t count(std::string_view villager, std::string_view situation);
std::string one_of(std::string_view villager, std::string_view situation, int64_t turn);  // empty: none is written

bool is_birthday(const GameState&, std::string_view villager);
}
