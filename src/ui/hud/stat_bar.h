#pragma once
// The small instruments beside the clock: how much energy or health is left, and where the sun stands.
#include "engine/ui/ui.h"

class StatBar : public UI::Fluent<StatBar, UI::Panel> {
public:
	enum Kind : uint8_t { energy, health };
	explicit StatBar(Kind);
	double value = 0, max_value = 1;
	bool narrow = false;  // without its word

	const char* kind() const override { return "stat bar"; }
	void frame(double seconds) override;
	void draw(UI::Canvas&) override;

private:
	float part() const { return float(std::clamp(value / std::max(1.0, max_value), 0.0, 1.0)); }
	Colour colour() const;
	Kind what;
	float phase = 0;  // of the pulse when energy is nearly gone
	UI::Image& mark;
	UI::Label &word, &figures;
};

class DayDial : public UI::Fluent<DayDial> {
public:
	DayDial() { min_size = {48, 28}; }
	int64_t time_value = 600;  // clock time

	const char* kind() const override { return "day dial"; }
	void draw(UI::Canvas&) override;
};
