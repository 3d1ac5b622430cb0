#include "base/tasks.h"

void Root::run(std::coroutine_handle<> from) {
	running = true;
	for (next_step = from; next_step && !ended;) std::exchange(next_step, nullptr).resume();
	running = false;
	if (ended || outermost.done()) delete this;
}

void Root::end() {
	leave();
	if (running) ended = true;
	else delete this;
}

void Wait::go_on() { join(root->tasks.ready); }

void Seconds::begin() {
	Tasks& tasks = root->tasks;
	Link& list = tasks.due[int(clock)];
	end += tasks.now.on(clock);
	// The list is sorted by time, and equal times go on in the order in which they began.
	Link* before = &list;
	while (before->prev != &list && static_cast<Seconds*>(before->prev)->end > end) before = before->prev;
	join(*before);
}

void NextFrame::begin() { join(root->tasks.at_next); }
Passed NextFrame::await_resume() { return root->tasks.last; }

Seconds seconds(double length) { return Seconds(length, Clock::world); }
Seconds real_seconds(double length) { return Seconds(length, Clock::real); }
NextFrame next_frame() { return {}; }

Task<bool> until(std::function<bool()> flag, double at_most) {
	double left = at_most;
	while (!flag()) {
		if (left <= 0) co_return false;
		const Passed passed = co_await next_frame();
		left -= passed.real;
	}
	co_return true;
}

void Tasks::frame(double real_seconds, double scale) {
	last = {real_seconds * scale, real_seconds};
	now = {now.world + last.world, now.real + last.real};
	for (const Clock clock: {Clock::world, Clock::real}) {
		// Sixty frames of a sixtieth do not add up to exactly one second.
		const double reached = now.on(clock) + 1e-6;
		Link& list = due[int(clock)];
		while (!list.alone() && static_cast<Seconds*>(list.next)->end <= reached)
			static_cast<Seconds*>(list.next)->go_on();
	}
	ready.take_all(at_next);
	go_on();
}

void Tasks::go_on() {
	while (!ready.alone()) {
		Wait& wait = static_cast<Wait&>(*ready.next);
		wait.leave();
		wait.root->run(wait.step);
	}
}

Scope::~Scope() {
	end();
	if (freed) *freed = true;
}

void Scope::start(Task<> task) {
	if (over || freed) return;
	Root* root = new Root(tasks, task.coroutine);
	task.coroutine.promise().root = root;
	root->join(roots);
	root->run(std::exchange(task.coroutine, nullptr));
}

void Scope::stop() {
	// What a task holds is let go as it ends, and whoever notices may end or free this very scope.
	bool gone = false;
	bool* const outer = std::exchange(freed, &gone);
	while (!gone && !roots.alone()) static_cast<Root*>(roots.next)->end();
	if (!gone) freed = outer;
	else if (outer) *outer = true;
}

void Scope::end() {
	over = true;
	stop();
}
