// A year of a player who does everything, by the rules and the words of the real game. `tools/years` lives three of them for
// several such players, and prints their diaries with a table of what came of it.
#include "years/settler.h"

#include "base/files.h"
#include "data/l10n.h"

#include <doctest/doctest.h>

// A place that nobody has filled, or a text that nobody has written: then its key is shown.
static bool is_broken(const std::string& text) {
	const bool key =
		text.find(' ') == std::string::npos && text.find('.') != std::string::npos && text[0] >= 'a' && text[0] <= 'z';
	return key || text.find_first_of("{}@") != std::string::npos;
}

TEST_CASE("whoever does everything finds something to do all year, and nothing that he is told is broken") {
	Settler one(1);
	while (one.game().year == 1) one.live_a_day();
	const GameState& state = one.game();
	const std::string diary = one.book.table(state) + "\n" + one.book.pages;
	CHECK(Files::replace(Files::data_path("years.txt"), diary));

	for (const Chronicle::Words& words: one.book.told)
		if (is_broken(words.text)) FAIL_CHECK(words.text);
	for (const Festival& feast: Calendar::FESTIVALS)
		CHECK(diary.find("was at " + L::t(feast.name)) != std::string::npos);
	CHECK(state.quests_done.size() > 12);
	CHECK(state.mail_read.size() > 30);
	CHECK(state.stat("requests") > 0);
	CHECK(state.mines.deepest >= 40);
	CHECK(state.museum.size() >= 15);
	CHECK(state.collections.fish.size() >= 12);
	CHECK(!state.buildings.empty());
	CHECK(state.house.level > 0);
	CHECK(state.earned > 50000);
	CHECK(state.earned < 1500000);
	const std::string saved = state.to_json();
	const std::optional<GameState> again = GameState::from_json(saved);
	CHECK(again);
	if (again) CHECK(again->to_json() == saved);
}
