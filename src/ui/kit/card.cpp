#include "ui/kit/card.h"

#include "ui/kit/item_slot.h"

bool Card::event(const Event& event) {
	if (event.kind == Event::mouse_down) {
		by_finger = event.from_touch;
		rests = 0;
	}
	return Button::event(event);
}

void Card::frame(double seconds) {
	Button::frame(seconds);
	if (held() && by_finger && (rests += seconds) >= ItemSlot::REST) Button::let_go();
	for (const auto& part: children()) part->opacity = faded ? 0.55f : 1;
}
