#pragma once
// Plays the program as a player does: events come in where the window system hands them over, time goes on in steps of
// 1/60 s, and only what is looked at is drawn.
//
//   Play play([] { return std::make_unique<Game>(); });
//   play.press(Key::d), play.seconds(2), play.release(Key::d);
//   play.click({640, 300});
//   play.look().save("build/after.png");
#include "engine/app.h"

class Play {
public:
	explicit Play(App::Make, ivec2 window = {1280, 720});
	~Play();
	Play(const Play&) = delete;

	void frames(int count = 1);
	void seconds(double);
	bool until(const std::function<bool()>& reached, double at_most = 10);  // seconds; false when it never came
	bool over() const { return ended; }                                     // the program has quit
	Picture look();
	std::function<void()> watch;  // called after each frame
	int presses = 0;              // of keys, buttons and fingers so far; a directional pad only steps

	// Events wait for the next frame. tap, click and type take the frames that a player would.
	void press(Key), release(Key), tap(Key);
	void type(std::string_view text);  // as the keyboard or an input method hands it over
	void point(vec2), press(MouseButton), release(MouseButton), click(vec2, MouseButton = MouseButton::left);
	void wheel(int notches);
	void touch(int finger, vec2), drag(int finger, vec2), lift(int finger), tap(vec2);
	void focus(bool);
	void resize(ivec2);
	void close_window();

	int plug_in(const char* name);  // a gamepad; answers its number
	void unplug(int pad);
	void press(int pad, PadButton), release(int pad, PadButton), tap(int pad, PadButton);
	void tilt(int pad, PadAxis, float value);

private:
	struct Pads;
	std::unique_ptr<Pads> pads;
	vec2 pointer{0}, fingers[10] = {};
	bool ended = false;
};
