#pragma once
// What a player presses.
#include "engine/ui/containers.h"
#include "engine/ui/kept_text.h"

namespace UI {
// Text, an icon, or whatever is added to it: recipe cards and rows of shops are buttons.
class Button : public Fluent<Button> {
public:
	explicit Button(Wording words = {}, std::function<void()> action = {}, ButtonStyle look = theme().button);
	Wording text;
	Lettering lettering = bold();
	Art icon;  // before the text
	float icon_size = 20;
	float across = 0.5f;
	bool wrap = false;
	float shrink_to = 0;  // see Label
	ButtonStyle look;
	std::function<void()> pressed_action;
	Signal<> pressed;  // after the action, for tasks that wait

	bool toggle = false, on = false;
	int group = 0;  // of the siblings with the same number, one is on

	Button& with_icon(Art art, float side = 20) {
		icon = std::move(art);
		icon_size = side;
		return *this;
	}
	Button& toggling(bool is_on) {
		toggle = true;
		on = is_on;
		return *this;
	}
	Button& grouped(int number, bool is_on) {
		group = number;
		return toggling(is_on);
	}
	Button& aligned(float part) {
		across = part;
		return *this;
	}
	Button& wrapping() {
		wrap = true;
		return *this;
	}
	Button& resting() {  // at first: a quick press was meant for what stood there before
		rests = 0.4;
		return *this;
	}
	bool too_soon();  // for a press by the player
	void press();     // as if he did

	const char* kind() const override { return "button"; }
	void draw(Canvas&) override;
	bool event(const Event&) override;
	void let_go() override;
	void focus(bool) override;
	void frame(double seconds) override;
	Words words() const override;
	float width_needed() override;
	float height_needed() override;

protected:
	bool sunk() const;         // pressed, as long as letting go would count
	Margins around_text = {};  // more room beside the text
	void draw_face(Canvas&) const;
	void draw_words(Canvas&);

private:
	double rests = 0;  // seconds in which it takes no press; longer when presses come quickly
	float icon_room() const;
	KeptText kept;
	bool armed = false, key_held = false;
	float lit = 0;  // 0 to 1 as the pointer comes
};

// A button that opens a list above everything.
class DropDown : public Fluent<DropDown, Button> {
public:
	DropDown(std::vector<std::string> choices, int chosen, std::function<void(int)> changed);
	std::vector<std::string> choices;
	int chosen;
	std::function<void(int)> changed;
	void open();
	bool is_open() const { return bool(list); }

	const char* kind() const override { return "drop-down"; }
	void draw(Canvas&) override;
	bool event(const Event&) override;
	float width_needed() override;

private:
	Ref<Widget> list;
};
}
