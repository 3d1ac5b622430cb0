#pragma once
// What stands on the pages of the night, before anything on them moves. Each is built into an empty column.
#include "api/ui.h"
#include "rules/farm/level_up.h"
#include "ui/hud/market_card.h"

namespace NightPages {
std::string gold(int64_t amount);  // "1,234 G"

class Bar : public UI::Fluent<Bar> {  // of the contest
public:
	explicit Bar(Colour ink) : colour(ink) { min_size = {320, 26}; }
	float fill = 0;  // 0 to 1
	Colour colour;
	void draw(UI::Canvas&) override;
};

struct Bill {
	std::vector<UI::Widget*> sales;
	MarketCard* card = nullptr;  // none when there was no market
	UI::Label* total = nullptr;
	UI::Button* next = nullptr;
};
Bill bill(UI::Column& page, GameUI&, const Summary&, const std::string& date, bool wide);  // wide: two columns

struct Race {
	struct Runner {
		Bar* bar;
		UI::Label* amount;
		int64_t total;
	};
	std::array<Runner, 2> runners;
	UI::Widget* verdict = nullptr;  // with all that is said after the race; transparent until then
	UI::Button* next = nullptr;
};
Race race(UI::Column& page, const ContestResult&);

struct NewLevel {
	std::vector<UI::Button*> choices;  // in the order of the professions; then there is no next
	UI::Button* next = nullptr;
};
NewLevel new_level(UI::Column& page, GameUI&, const LevelUp&, const skills::LevelGain&);

UI::Button& next_button(UI::Widget& page, const char* text);  // cannot be seen or pressed yet
}
