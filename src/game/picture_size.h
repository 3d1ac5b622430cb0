#pragma once
// How finely the world is drawn: pixels of its picture for each of the window, along a side. Large windows begin coarser.
// Where frames take too long all the same, the picture gets coarser while the game is played, as far as that helps.
//
//   finely.begin(1, 0.6f);
//   finely.frame(real_seconds);                       // of each frame in play
//   view.size = vec2(Window::size()) * finely.part();
#include <vector>

class PictureSize {
public:
	void begin(float part, float least);  // and how coarse it may get
	void frame(double real_seconds);
	float part() const { return now; }

private:
	void judge(double median);

	float now = 1, least = 1;
	float before = 1;        // the last step
	double slow_before = 0;  // seconds that a frame took then; 0: there was no step yet
	bool settled = false;
	std::vector<double> frames;
};
