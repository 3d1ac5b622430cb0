#pragma once
// A stick and round pads for the thumbs, where there is no keyboard. They only tell: what a press does is the game's
// business. Each follows its own finger, so all work at once.
#include "engine/ui/ui.h"

class UiRoot;

class TouchControls : public UI::Layer {
public:
	TouchControls();
	explicit TouchControls(UiRoot&) : TouchControls() {}
	Signal<std::string> pressed, released;  // "use", "talk", "roll"; and "hint", from the HUD
	vec2 vector() const;                    // of the stick, at most 1 long, y downward; 0 while hidden
	void set_combat(bool);                  // shows "roll"
	void reset();                           // lets go of everything

	// Over this part of the parent, in that part of their usual size.
	void stand(UI::Area, float part);

	// Where they end, for whoever must keep clear: units of the parent.
	float stick_right() const { return 250 * scale.x; }  // from its lower left corner, as the next
	float stick_top() const { return 222 * scale.x; }
	float pads_left() const { return 366 * scale.x; }  // of all pads, from its lower right corner
	float use_top() const { return USE_TOP * scale.x; }
	float roll_right() const { return 258 * scale.x; }
	float height() const;  // of all that are shown, from below

	void resize() override;
	void show(bool) override;

private:
	static constexpr float USE_TOP = 270;
	class Stick;
	class Pad;
	Stick* stick;
	std::vector<Pad*> pads;
};
