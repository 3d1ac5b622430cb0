#pragma once
// The farm to walk and work on, with keys, mouse, finger and gamepad, while a day goes by in two minutes; each day brings
// another season. It stands in for the game until that can be started.
//   Space uses what is in the hand, 1 to 9 choose it, X picks up and takes, Shift rolls
#include "audio/music_box.h"
#include "engine/app.h"
#include "engine/text/sign.h"
#include "engine/window.h"
#include "stages/yard.h"

#include <map>

class Stroll : public Program {
public:
	Stroll();
	bool event(Stage, const Event&) override;
	void frame(double seconds) override;
	void draw() override;

	vec2 place() const { return yard.player.ground(); }
	Yard yard;
	float height = 13.5f;  // of the picture, in tiles
	std::string said;      // over the walker's head; Enter or a press on the walker begins and ends it

private:
	vec2 wish() const;  // where the keys and the stick point, of length 0 to 1
	bool work(Key);
	bool drag_finger(const Event&);
	bool speak(const Event&);
	Window::Field over_walker() const;
	void zoom(float by);
	void pass_time(float seconds);
	std::optional<vec2> ground_under(vec2 pixel) const;

	View& view = yard.view;
	int day = 0;
	float minutes = 120;  // since six in the morning
	TextSign* speech = nullptr;
	std::optional<vec2> goal;  // set by pointing
	vec2 stick{0};
	std::map<int64_t, vec2> fingers;
	bool speaking = false;
	MusicBox music{Sound::mixer()};
};
