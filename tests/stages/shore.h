#pragma once
// The whole game, for somebody who has come to fish: there is a rod in his bag, and the page is told what the line does.
#include "game/farm_game.h"

class Shore : public FarmGame {
public:
	void frame(double seconds) override;

private:
	void publish() const;
};
