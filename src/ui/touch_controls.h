#pragma once
// A stick and round pads for the thumbs, where there is no keyboard. They only tell: what a press does is the game's
// business. Each follows its own finger, so all work at once.
#include "engine/ui/ui.h"

class UiRoot;

class TouchControls : public UI::Layer {
public:
	TouchControls();
	explicit TouchControls(UiRoot&) : TouchControls() {}
	Signal<std::string> pressed, released;  // "use", "talk", "roll"
	vec2 vector() const;                    // of the stick, at most 1 long, y downward; 0 while hidden
	void set_combat(bool);                  // shows "roll"
	void reset();                           // lets go of everything

	// Where they stand, for whoever must keep clear. Units.
	static constexpr float STICK_RIGHT = 250, STICK_TOP = 222;  // ends of the stick, from the lower left corner
	static constexpr float PADS_LEFT = 366, USE_TOP = 270;  // ends of all pads and of "use", from the lower right one
	float height() const;                                   // of all that are shown, from below

	void resize() override;
	void show(bool) override;

private:
	class Stick;
	class Pad;
	Stick* stick;
	std::vector<Pad*> pads;
};
