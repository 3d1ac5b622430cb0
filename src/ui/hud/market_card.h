#pragma once
// Which goods the market liked best today: a card that lies face down until it is turned.
#include "engine/ui/ui.h"
#include "state/summary.h"

class MarketCard : public UI::Fluent<MarketCard> {
public:
	explicit MarketCard(const MarketBonus&);
	void flip();

	static std::string multiplier(double);  // "1.25", "1.5", "2"

private:
	UI::Panel& side(const UI::BoxStyle&);
	UI::Panel *back = nullptr, *front = nullptr;
};
