#pragma once
// The dark between two places. Where it takes longer until the next one can be drawn, a row of leaves turns green.
#include "engine/ui/ui.h"

class Curtain : public UI::Fluent<Curtain> {
public:
	Curtain();
	std::optional<float> ready;  // how much of what lies behind, 0 to 1

	const char* kind() const override { return "curtain"; }
	void frame(double seconds) override;
	void draw(UI::Canvas&) override;

private:
	double waited = 0;  // seconds
};
