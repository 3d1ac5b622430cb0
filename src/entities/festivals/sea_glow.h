#pragma once
// What the jellyfish throw on the people at the shore, as long as this lives.
//
//   SeaGlow glow(game.view);
//   glow.shine(0.5f, time);        // half of them are there; seconds
#include "engine/view.h"

class SeaGlow {
public:
	explicit SeaGlow(View&);
	~SeaGlow();
	SeaGlow(const SeaGlow&) = delete;
	void shine(float part, float time);

private:
	View& view;
	const DistantLight before;
};
