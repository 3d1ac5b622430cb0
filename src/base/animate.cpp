/*
 * Drives a callback with an eased share of elapsed time, one call a frame, from a task held by the
 * animation's scope. A run ends in finish(), whether it got to its end or was stopped, and that
 * wakes those who wait.
 */
#include "base/animate.h"

#include <algorithm>
#include <cmath>

double eased(Ease curve, double part) {
	if (part <= 0) return 0;
	if (part >= 1) return 1;
	const double left = 1 - part, quarter_turn = std::acos(0.0);
	switch (curve) {
	case Ease::linear: return part;
	case Ease::cubic_out: return 1 - left * left * left;
	case Ease::sine_in: return 1 - std::cos(part * quarter_turn);
	case Ease::sine_in_out: return 0.5 - 0.5 * std::cos(part * 2 * quarter_turn);
	// Overshoots on the way: at part 0.5 this gives 1 - 0.338 + 0.425, about 1.09.
	case Ease::back_out: return 1 - 2.70158 * left * left * left + 1.70158 * left * left;
	}
	return part;
}

void Animation::run(double seconds, Ease curve, std::function<void(float)> apply) {
	stop();
	moving = true;
	scope.start(steps(seconds, curve, std::move(apply)));
}

// What is called may begin this animation anew or free it with its owner: nothing of it is touched after a call.
Task<> Animation::steps(double length, Ease curve, std::function<void(float)> apply) {
	double passed = 0;
	// A length of 0 skips the loop, so that only the last call with 1 is made.
	while (passed < length) {
		apply(float(eased(curve, passed / length)));
		const Passed frame = co_await next_frame();
		passed += frame.on(clock);
	}
	finish(true);
	apply(1);
}

void Animation::finish(bool complete) {
	moving = false;
	completed = complete;
	done.emit(complete);
}

void Animation::stop() {
	// Without this a late stop would turn a completed run into a stopped one.
	if (!moving) return;
	scope.stop();
	finish(false);
}

Animation::Finish Animation::finished() {
	if (moving) return Finish(done);
	// Before a first run this is true, as `completed` starts.
	return Finish(completed);
}
