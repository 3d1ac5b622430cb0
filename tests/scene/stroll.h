#pragma once
// The farm to walk about in, with keys, mouse, finger and gamepad, while a day goes by in two minutes; each day brings
// another season. It stands in for the game until that can be started.
#include "audio/music_box.h"
#include "audio/sfx.h"
#include "engine/app.h"
#include "engine/sign.h"
#include "engine/window.h"
#include "scene/people.h"
#include "scene/visit.h"

#include <map>

class Stroll : public Program {
public:
	Stroll();
	bool event(Stage, const Event&) override;
	void frame(double seconds) override;
	void draw() override;

	vec2 place() const { return {walker->position.x, walker->position.z}; }
	float height = 13.5f;  // of the picture, in tiles
	std::string said;      // over the walker's head; Enter or a press on the walker begins and ends it

private:
	vec2 wish() const;  // where the keys and the stick point, of length 0 to 1
	void walk(vec2 way, float seconds);
	bool drag_finger(const Event&);
	bool speak(const Event&);
	Window::Area over_walker() const;
	void zoom(float by);
	void pass_time(float seconds);
	std::optional<vec2> ground_under(vec2 pixel) const;

	View view;
	Visit farm{view, "farm"};
	int day = 0;
	float minutes = 120;  // since six in the morning
	Object* walker = nullptr;
	HumanMotion* motion = nullptr;
	Label* speech = nullptr;
	std::optional<vec2> goal;  // set by pointing
	vec2 stick{0};
	std::map<int64_t, vec2> fingers;
	bool speaking = false;
	Sfx sfx{Sound::mixer()};
	MusicBox music{Sound::mixer()};
};
