#pragma once
// Danger and mood: the edges of the window darken or turn red, and a boss shows how much of it is left.
#include "engine/ui/ui.h"

class Shades : public UI::Fluent<Shades> {
public:
	void hurt_flash(float strength) { hurt = std::max(hurt, std::clamp(strength, 0.f, 1.f)); }
	void pulse(float strength) { beat = std::max(beat, std::clamp(strength, 0.f, 1.f)); }
	bool in_danger = false;  // little health left in the mines: red comes and goes

	float vignette() const;  // opacities, 0 to 1
	float tension() const { return beat * beat; }

	const char* kind() const override { return "shades"; }
	void draw(UI::Canvas&) override;
	void frame(double seconds) override;

private:
	float hurt = 0, beat = 0;
	double time = 0;
};

// What was lost last stays in gold for a moment.
class BossBar : public UI::Fluent<BossBar> {
public:
	BossBar() { min_size.y = 22; }
	float frac = 1, trail = 1;  // health left, 0 to 1
	void restart() {
		frac = trail = 1;
		hold = 0;
	}

	const char* kind() const override { return "boss bar"; }
	void draw(UI::Canvas&) override;
	void frame(double seconds) override;

private:
	float hold = 0;  // seconds since the trail could fall
};

class BossBox : public UI::Fluent<BossBox, UI::Column> {
public:
	BossBox();
	void set_boss(std::string name, std::string title, float health);
	void clear_boss() { visible = false; }
	BossBar& bar() { return *health_bar; }
	const char* kind() const override { return "boss"; }
	void resize() override;

private:
	UI::Label *name_label, *title_label;
	BossBar* health_bar;
};
