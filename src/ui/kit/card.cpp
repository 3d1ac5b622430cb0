/*
 * Leaves presses to Button, but calls one off once a finger has rested on the card for 0.4
 * seconds.
 */
#include "ui/kit/card.h"

bool Card::event(const Event& event) {
	if (event.kind == Event::mouse_down) {
		by_finger = event.from_touch;
		rest.begin();
	}
	return Button::event(event);
}

void Card::frame(double seconds) {
	Button::frame(seconds);
	if (held() && by_finger && rest.reads(seconds)) Button::let_go();
	for (const auto& part: children()) part->opacity = faded ? 0.55f : 1;
}
