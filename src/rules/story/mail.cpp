#include "rules/story/mail.h"

#include "data/letters.h"
#include "state/calendar.h"

template <class List> static bool holds(const List& list, std::string_view id) {
	return std::find(list.begin(), list.end(), id) != list.end();
}

static bool is_due(const GameState& state, const LetterTime& when) {
	if (when.season && (*when.season != state.season || when.day != state.day)) return false;
	if (when.year > 0 && when.year != state.year) return false;
	if (when.days > state.days_played || when.earned > state.earned) return false;
	if (when.level > state.level(when.skill)) return false;
	if (!when.flag.empty() && !state.flag(std::string(when.flag))) return false;
	if (!when.unless.empty() && state.flag(std::string(when.unless))) return false;
	if (!when.quest.empty() && !holds(state.quests_done, when.quest)) return false;
	if (when.villager.empty()) return true;
	const Friendship* friendship = state.npc.find(std::string(when.villager));
	return friendship && friendship->pts >= when.hearts * Friendship::HEART;
}

static bool has_passed(const GameState& state, const LetterTime& when) {
	return when.season && when.year == 1 && Calendar::absolute_day(1, *when.season, when.day) <= state.absolute_day();
}

template <class Check> static void post(GameState& state, Check due) {
	for (const LetterKind& letter: LETTERS)
		if (!holds(state.mailbox, letter.id) && !holds(state.mail_read, letter.id) && due(state, letter.when))
			state.mailbox.emplace_back(letter.id);
}

void Mail::deliver(GameState& state) { post(state, is_due); }
void Mail::deliver_missed(GameState& state) { post(state, has_passed); }
