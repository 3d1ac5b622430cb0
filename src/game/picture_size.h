#pragma once
// How finely the world is drawn: pixels of its picture for each of the window, along a side. Large windows begin coarser.
// Where frames take too long all the same, the picture gets coarser while the game is played, as far as that helps, and
// finer again when it was something else that had slowed it down.
//
//   finely.begin(1, 0.6f);
//   finely.enter("farm");                             // with each map: frames of two places can't be compared
//   finely.frame(real_seconds);                       // of each frame in play
//   view.size = vec2(Window::size()) * finely.part();
#include <string>
#include <vector>

class PictureSize {
public:
	void begin(float part, float least);  // and how coarse it may get
	void enter(std::string place);
	void frame(double real_seconds);
	float part() const { return now; }

private:
	void judge(double median);
	void take_step(double median);
	void take_back();
	void look_back(double median);

	struct Step {  // to a coarser picture
		float before;
		double slow;  // seconds that a frame took then
		std::string place;
	};
	float now = 1, least = 1;
	std::vector<Step> steps;
	bool unproven = false;         // whether the last step helps
	bool vain_here = false;        // a step has not, in this place
	int chances = 0;               // for such steps: the pixels may not be to blame at all
	double calm = 0, slowest = 0;  // seconds without slow frames, in this place; the longest of them
	bool finer = false;            // a finer picture was tried again, and has yet to prove itself
	bool for_good = false;         // it was too slow
	std::string place;
	std::vector<double> frames;
};
