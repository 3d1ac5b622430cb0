#pragma once
// Shaders are made while the program runs. Where the processor draws, each of them takes up to a second, and with an
// empty cache a chip's driver is not much quicker; so a frame gives only a moment to that. Two can wait for the rest:
// a picture that is drawn again and again (View::waits), and whoever shows something else until all is there
// (View::prepare). What is drawn only once, as in tests and tools, has everything at once.
//
// A driver does its work when it links, the software renderer when something is drawn with the same blending and target
// for the first time, a browser aside, when it likes: so all three are looked at as what they take of a frame.

namespace Making {
void run(bool);  // one frame follows the other in real time
bool running();
void new_frame();
bool has_time();  // left, in this frame
void touched();   // the player does something: he is left three times as long as each step takes
void hurry();     // in this frame he can only wait
void missed();    // something had to be left for the next one
bool done();      // nothing had, in the last frame that was drawn
bool is_slow();   // it took long so far: what comes next had better be made ahead

class Step {  // what is done while it lives
public:
	Step();
	~Step();
	// The frame's time is up. On a page the work goes on in another process: that of the next ones, too.
	void all_of_it();

private:
	double begun;
};
}
