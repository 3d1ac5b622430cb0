#pragma once
// The small instruments of the HUD: how much energy or health is left, where the sun stands, which row of the bag is open.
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

class RowDots : public UI::Fluent<RowDots> {
public:
	int64_t count = 1, open = 0;
	float radius = 4;

	const char* kind() const override { return "row dots"; }
	float width_needed() override { return radius * float(3 * count - 1); }
	void draw(UI::Canvas&) override;
};
