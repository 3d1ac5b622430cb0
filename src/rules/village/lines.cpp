/*
 * Picks what a villager says and answers with a text key. of_today goes down a fixed ladder:
 * birthday, invitation, life as spouse or sweetheart, clue, festival, rain, weekday, and last
 * season, hearts or default. Lists are numbered keys that one_of walks by turn, and the chances
 * come from a generator seeded by villager and day. So the same question on the same day gets the
 * same answer, as long as the state it reads stays the same.
 */
#include "rules/village/lines.h"

#include "base/rng.h"
#include "data/l10n.h"
#include "data/villagers.h"
#include "rules/story/scenes.h"
#include "rules/village/secrets.h"
#include "state/calendar.h"

namespace {
constexpr double FESTIVAL = 0.5, RAIN = 0.6, WEEKDAY = 0.35, SEASON = 0.35, HEARTS = 0.3;  // chances

std::string key_of(std::string_view villager, std::string_view situation, size_t number) {
	return fmt::format("dialogue.lines.{}.{}.{}", villager, situation, number);
}

// Rebuilding it for an earlier day gives that day's draws again, so clue can look back without
// anything being stored.
Rng draws_of(const std::string& villager, int64_t day) { return Rng(text_hash(villager) + uint64_t(day) * 7919); }

// A single line, so it needs a week between. One that falls into that pause begins no other.
std::string clue(const GameState& state, const std::string& villager, Rng& rng) {
	constexpr int64_t PAUSE = 7;  // days
	// This has to be the first draw of the day, because the loop below replays earlier days by
	// their first draw. Nothing before clue in of_today may draw from rng.
	const std::string today = Secrets::clue(state, villager, rng.real());
	int64_t next = 1;
	// Goes through the days from 1 with today's hearts and secrets. A clue on day 3 moves next to
	// 10, so days 4 to 9 stay silent and day 10 may speak again.
	while (next < state.absolute_day()) {
		Rng then = draws_of(villager, next);
		next += Secrets::clue(state, villager, then.real()).empty() ? 1 : PAUSE;
	}
	return next == state.absolute_day() ? today : std::string();
}

// What leads to an evening with him is heard within days, but not beside its own turn in its list.
std::string invitation(const GameState& state, const std::string& villager) {
	constexpr int64_t EVERY = 3;  // days
	const std::string key = Scenes::invitation(state, villager);
	const int64_t day = state.absolute_day();
	// The hash shifts the rhythm by villager: a remainder of 1 gives days 2, 5 and 8.
	if (key.empty() || (day + int64_t(text_hash(villager) % EVERY)) % EVERY != 0) return {};
	// A key ending in "dating.4" gives the situation "dating".
	const std::string list = key.substr(0, key.rfind('.')), situation = list.substr(list.rfind('.') + 1);
	const bool dating = situation == "dating";
	if ((situation == "married") != (state.spouse == villager)) return {};  // who lives with him speaks otherwise
	// The dating list moves on every second day, hence half the day as its turn.
	for (const int64_t other: {day - 1, day + 1})
		if (Lines::one_of(villager, situation, dating ? other / 2 : other) == L::k(key)) return {};
	return L::k(key);
}

// Those for the hour are as likely as those for any hour, one by one.
std::string at_home(const GameState& state, const std::string& villager, Rng& rng) {
	const int64_t day = state.absolute_day();
	const char* const hour = state.time < 1100 ? "married_morning" : state.time >= 2000 ? "married_night" : "married";
	const size_t of_hour = Lines::count(villager, hour), others = Lines::count(villager, "married");
	// With 2 lines for the hour and 6 for any hour, the first list is taken in a quarter of the
	// draws.
	const bool now = rng.real() * double(of_hour + others) < double(of_hour);
	return Lines::one_of(villager, now ? hour : "married", day);
}

std::string_view heart_tier(int64_t hearts) {
	return hearts >= 8 ? "h8" : hearts >= 6 ? "h6" : hearts >= 3 ? "h3" : "h0";
}

std::string festival_of_tomorrow(const GameState& state, const std::string& villager) {
	const Festival* const next = Calendar::festival_at(state.season, state.day + 1);
	return next ? Lines::festival(villager, next->id) : std::string();
}
}

size_t Lines::count(std::string_view villager, std::string_view situation) {
	// Numbers start at 0 and must have no gap: with 0, 1 and 3 written, it counts 2.
	size_t all = 0;
	while (L::has(key_of(villager, situation, all))) ++all;
	return all;
}

std::string Lines::one_of(std::string_view villager, std::string_view situation, int64_t turn) {
	const size_t all = count(villager, situation);
	// Turn 7 in a list of 3 gives number 1. The empty list is caught first, as a remainder by 0 is
	// undefined.
	return all == 0 ? std::string() : L::k(key_of(villager, situation, size_t(turn) % all));
}

static std::string of_festival(std::string_view villager, std::string_view list, std::string_view festival) {
	const std::string key = fmt::format("dialogue.lines.{}.{}.{}", villager, list, festival);
	return L::has(key) ? L::k(key) : std::string();
}

std::string Lines::festival(const std::string& villager, std::string_view festival) {
	return of_festival(villager, "festival", festival);
}

std::string Lines::at_the_feast(const std::string& villager, std::string_view festival) {
	return of_festival(villager, "feast", festival);
}

bool Lines::is_birthday(const GameState& state, std::string_view villager) {
	const Birthday& birthday = VILLAGERS[villager].birthday;
	return birthday.day == state.day && birthday.season == state.season;
}

std::string Lines::first_meeting(const std::string& villager) {
	std::string pages;
	for (size_t i = 0; i < count(villager, "intro"); ++i)
		pages += (pages.empty() ? "" : "|") + L::k(key_of(villager, "intro", i));
	return pages.empty() ? L::k("npc_manager.talk.1") : pages;  // the captain's
}

// The first of these that has something to say. A chance is drawn only where it can count.
std::string Lines::of_today(const GameState& state, const std::string& villager) {
	if (is_birthday(state, villager)) return L::k("npc_manager.pick_line.1");
	const int64_t day = state.absolute_day();
	const Friendship* const known = state.npc.find(villager);
	const Relation status = known ? known->status : Relation::friends;
	Rng rng = draws_of(villager, day);
	if (std::string words = invitation(state, villager); !words.empty()) return words;
	if (status == Relation::married) return at_home(state, villager, rng);
	// Whoever is in love still has a life to tell of, every second day.
	if (status != Relation::friends && day % 2 == 0) return one_of(villager, "dating", day / 2);
	if (status == Relation::friends)
		if (std::string words = clue(state, villager, rng); !words.empty()) return words;
	if (std::string words = festival_of_tomorrow(state, villager); !words.empty() && rng.chance(FESTIVAL)) return words;
	if (is_wet(state.weather) && rng.chance(RAIN))
		if (std::string words = one_of(villager, "rain", day); !words.empty()) return words;
	if (std::string words = one_of(villager, to_text(state.weekday()), day); !words.empty() && rng.chance(WEEKDAY))
		return words;
	// One draw splits three ways: below 0.35 the season, from there to 0.65 the hearts, above that
	// the default. An empty list falls to the default too.
	const double drawn = rng.real();
	std::string words;
	if (drawn < SEASON) words = one_of(villager, to_text(state.season), day);
	else if (drawn < SEASON + HEARTS)
		words = one_of(villager, heart_tier(known ? known->pts / Friendship::HEART : 0), day);
	return words.empty() ? one_of(villager, "default", day) : words;
}

// From the far side of the list: neither today's nor yesterday's.
std::string Lines::later(const GameState& state, const std::string& villager) {
	const Friendship* const known = state.npc.find(villager);
	const char* const situation = known && known->status == Relation::married ? "married" : "default";
	// With 6 lines on day 10, the day's own place is 10 % 6 = 4 and this one is 13 % 6 = 1.
	return one_of(villager, situation, state.absolute_day() + int64_t(count(villager, situation) / 2));
}
