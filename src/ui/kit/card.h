#pragma once
// A button with more to tell than fits on it: rows of shops, recipes. What it tells appears beside the pointer or the focus,
// and a finger that has rested there has only read.
//
//   auto& card = grid.add<Card>([this] { make(recipe); });
//   card.read = [this](Card& by) { ui.tooltip->show_text(by, name, text); };
//   card.faded = !affordable;                                // still takes focus and presses, and answers why not
#include "engine/ui/button.h"
#include "ui/kit/finger_rest.h"

class Card : public UI::Fluent<Card, UI::Button> {
public:
	explicit Card(std::function<void()> action = {}) : Fluent(Wording(), std::move(action)) {}
	std::function<void(Card&)> read;
	bool faded = false;

	const char* kind() const override { return "card"; }
	bool event(const Event&) override;
	void hover(bool in) override { tell(in); }
	void focus(bool has) override {
		Button::focus(has);
		tell(has);
	}
	void frame(double seconds) override;

private:
	void tell(bool now) {
		if (now && read) read(*this);
	}
	bool by_finger = false;
	FingerRest rest;
};
