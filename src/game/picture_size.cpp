#include "game/picture_size.h"

#include <algorithm>

constexpr size_t JUDGED = 90;       // frames
constexpr double TOO_SLOW = 0.037;  // seconds: a phone that is held at 30 frames a second stays below
constexpr float STEP = 0.8f;
constexpr double HELPS = 0.9;  // of the time before

void PictureSize::begin(float part, float at_least) {
	now = before = part;
	least = std::min(part, at_least);
	slow_before = 0;
	settled = false;
	frames.clear();
}

void PictureSize::frame(double real_seconds) {
	if (settled) return;
	frames.push_back(real_seconds);
	if (frames.size() < JUDGED) return;
	std::nth_element(frames.begin(), frames.begin() + JUDGED / 2, frames.end());
	const double median = frames[JUDGED / 2];
	frames.clear();
	judge(median);
}

void PictureSize::judge(double median) {
	if (slow_before > 0 && median > slow_before * HELPS) {  // the pixels were not to blame
		now = before;
		settled = true;
		return;
	}
	slow_before = 0;
	if (median <= TOO_SLOW || now <= least) return;
	before = now;
	slow_before = median;
	now = std::max(now * STEP, least);
}
