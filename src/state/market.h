#pragma once
// What goods bring: the market's favourite of the day, what a night sold, and the weekly contest with the rival.
#include "state/stack.h"

struct Shipped {  // one stack that was sold overnight
	Stack stack;
	int64_t value = 0;  // of all its pieces
	void row(auto& io) { io(stack.id), io(stack.n), io(stack.q), io(stack.d), io(value); }
};

// Kinds of goods, as the market and the evening's bill know them. `other` has no market.
enum class Goods { crops, animal, artisan, forage, fish, mineral, other };
template <> struct Names<Goods> {
	static constexpr std::string_view all[] = {"crops", "animal", "artisan", "forage", "fish", "mineral", "other"};
};

struct Market {                  // of the day that is being lived
	Goods group = Goods::crops;  // sells for `mult` times its price
	double mult = 1.25;
	std::array<Goods, 2> hint = {};  // what the television says: the group and a wrong one, in any order
	Extra extra = {};
	void fields(auto& io) { io("group", group), io("mult", mult), io("hint", hint), io.rest(extra); }
};

struct ContestResult {  // of one week, known on Sunday night
	bool won = false;
	int64_t player = 0, rival = 0;  // what each has shipped
	int64_t prize = 0;
	int64_t attitude = 0;  // the rival's, 0 to 4
	bool warmer = false;   // it has just risen
	int64_t streak = 0;
	Extra extra = {};
	void fields(auto& io) {
		io("won", won), io("player", player), io("rival", rival), io("prize", prize), io("attitude", attitude);
		io("warmer", warmer), io("streak", streak), io.rest(extra);
	}
};

struct Contest {  // who ships more in a week, the player or the rival
	bool started = false;
	int64_t week_player = 0, week_rival = 0;
	std::optional<int64_t> target;  // what the rival is after this week
	double form = 1.0;
	int64_t wins = 0, losses = 0;
	int64_t streak = 0;  // wins in a row, below 0 losses in a row
	int64_t attitude = 0;
	std::optional<ContestResult> last;
	int64_t week_player_last = 0;
	bool met = false;  // has talked to the player
	Extra extra = {};
	void fields(auto& io) {
		io("started", started, false), io("week_player", week_player, 0), io("week_rival", week_rival, 0);
		io("target", target), io("form", form, 1.0), io("wins", wins, 0), io("losses", losses, 0);
		io("streak", streak, 0), io("attitude", attitude, 0), io("last", last);
		io("week_player_last", week_player_last, 0), io("met", met, false), io.rest(extra);
	}
};
