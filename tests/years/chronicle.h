#pragma once
// What a player writes down of his years: a page for each day, everything he was told, where his money came from, and the
// day on which each big thing happened.
//
//   book.earn("fish", 240), book.note("caught a carp");
//   book.turn_page(state, "3 from the forest");              // each night
//   std::puts(book.table(state).c_str());
#include "state/game_state.h"

#include <map>

class Chronicle {
public:
	struct Words {
		int64_t day;  // absolute
		std::string who, text;
	};
	std::vector<Words> told;
	std::string pages;
	OrderedMap<std::string, int64_t> firsts;  // what happened, and on which day

	void earn(std::string_view source, int64_t money);  // below 0: spent
	void note(std::string_view what);                   // of today
	void hear(const GameState&, std::string who, std::string text);
	void open_page(const GameState&);  // in the morning
	void close_page(const GameState&, const std::vector<std::string>& learned);

	std::string table(const GameState&) const;
	std::string rows() const;     // for a table of several players: "day TAB what", "season TAB source TAB money"
	std::string repeats() const;  // what was told most often, and how soon again

private:
	struct Season {
		std::map<std::string, int64_t, std::less<>> money;
		std::string state;  // at its end
	};
	Season& season();
	void look_back(const GameState&);

	std::vector<Season> seasons;
	std::string today, notes;
	int64_t day = 0;
	size_t heard = 0;  // words that stand on a page
};
