#pragma once
// A stick and buttons for the thumbs, where there is no keyboard.
#include "engine/ui/ui.h"

class UiRoot;

class TouchControls : public UI::Layer {
public:
	explicit TouchControls(UiRoot&) {}
	Signal<std::string> pressed, released;   // "use", "talk", "bag", "roll"
	vec2 vector() const { return vec2(0); }  // of the stick, at most 1 long
	void reset() {}                          // lets go of everything
	void set_combat(bool) {}                 // "roll" instead of "bag"
};
