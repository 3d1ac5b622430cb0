#include "game/picture_size.h"

#include <algorithm>
#include <utility>

constexpr size_t JUDGED = 90;       // frames
constexpr double TOO_SLOW = 0.037;  // seconds: a phone that is held at 30 frames a second stays below
constexpr float STEP = 0.8f;
constexpr double HELPS = 0.9;       // of the time before
constexpr double LONG_ENOUGH = 30;  // seconds without a slow frame
constexpr double BY_ITSELF = 0.8;   // of the time that fewer pixels would take: something else was slow before

void PictureSize::begin(float part, float at_least) {
	*this = {};
	now = part;
	least = std::min(part, at_least);
	chances = 2;
}

void PictureSize::enter(std::string where) {
	if (unproven) take_back();
	place = std::move(where);
	vain_here = false;
	calm = slowest = 0;
	frames.clear();
}

void PictureSize::frame(double real_seconds) {
	frames.push_back(real_seconds);
	if (frames.size() < JUDGED) return;
	std::nth_element(frames.begin(), frames.begin() + JUDGED / 2, frames.end());
	const double median = frames[JUDGED / 2];
	frames.clear();
	judge(median);
}

void PictureSize::judge(double median) {
	if (unproven && median > steps.back().slow * HELPS) {
		take_back();
		vain_here = true;
		--chances;
		return;
	}
	unproven = false;
	if (median <= TOO_SLOW) return look_back(median);
	if (std::exchange(finer, false)) for_good = true;
	calm = slowest = 0;
	if (now > least && !vain_here && chances > 0) take_step(median);
}

void PictureSize::take_step(double median) {
	steps.push_back({now, median, place});
	now = std::max(now * STEP, least);
	unproven = true;
}

void PictureSize::take_back() {
	now = steps.back().before;
	steps.pop_back();
	unproven = false;
}

// Another program that had started, say, is long done. A chip that is quick because of the last step stays there.
void PictureSize::look_back(double median) {
	calm += median * double(JUDGED);
	slowest = std::max(slowest, median);
	if (calm < LONG_ENOUGH) return;
	const double longest = std::exchange(slowest, 0);
	calm = 0;
	finer = false;
	if (for_good || steps.empty() || steps.back().place != place) return;
	const double fewer = now / steps.back().before;
	if (longest > steps.back().slow * fewer * fewer * BY_ITSELF) return;
	take_back();
	finer = true;
}
