#pragma once
// A finger that rests on something reads its card, and presses nothing when it lifts. For whatever has a card and does
// something at once: add<Readable<ItemSlot>>(…), add<Readable<UI::Button>>(…).
#include "engine/ui/ui.h"

template <class Base> class Readable : public Base {
public:
	using Base::Base;
	static constexpr double READING = 0.4;  // seconds

	bool event(const Event& event) override {
		if (event.kind == Event::mouse_down) rested = 0;
		if (event.kind == Event::mouse_up && event.from_touch && rested >= READING) {
			this->let_go();
			return true;
		}
		return Base::event(event);
	}
	void frame(double seconds) override {
		if (this->held()) rested += seconds;
		Base::frame(seconds);
	}

private:
	double rested = 0;
};
