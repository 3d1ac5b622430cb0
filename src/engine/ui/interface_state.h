#pragma once
// What the parts of Interface share.
#include "engine/ui/interface.h"

#include <map>

namespace UI {
struct Interface::State {
	Tasks* tasks = nullptr;
	std::vector<Widget*> all;  // the visible ones, parents first; for one pass only
	bool laying_out = false;

	Ref<Widget> focus, branch, popup_owner;
	bool focus_from_press = false;  // ends at the release
	bool keys_last = false;         // the player works with keys or a gamepad: the focus is marked
	bool pointing = false;

	// Who takes a press or a finger keeps it until the release.
	struct Press {
		bool taken = false;
		Ref<Widget> holder;
		vec2 start{0};
		bool sliding = false;  // a scroll area has it
	};
	Press presses[3];
	std::map<int64_t, Ref<Widget>> fingers;

	std::vector<Ref<Widget>> hovered;  // the innermost first
	vec2 pointer{0};                   // pixels
	bool pointer_here = false;         // a finger that was lifted points at nothing
	double resting = 0;                // since it last moved, in seconds

	std::vector<Window::Field> fields;  // of text, as the page knows them
};
}
