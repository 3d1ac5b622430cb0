#pragma once
// A value that moves to another over time. The animation is a member of the value's owner, after the value, and ends
// with it.
//
//   float opacity = 0;
//   Animation fade{tasks};
//   fade.change(opacity, 1.0f, 0.14, Ease::cubic_out);            // from what it is now
//   fade.run(0.3, Ease::back_out, [this](float part) { scale = 0.55f + 0.45f * part; });
//   co_await fade.finished();                                      // true at its end, false when stopped or gone
//
// Beginning anew stops the one before. A stopped value stays where it is.
#include "base/signal.h"
#include "base/tasks.h"

enum class Ease { linear, cubic_out, sine_in, sine_in_out, back_out };
double eased(Ease curve, double part);  // 0 to 1 in and out; back_out goes beyond 1 and returns

class Animation {
public:
	explicit Animation(Tasks& tasks, Clock by = Clock::real) : clock(by), scope(tasks) {}

	template <class T> void change(T& value, std::type_identity_t<T> to, double seconds, Ease curve) {
		run(seconds, curve,
			[&value, from = value, to](float part) { value = part == 1 ? to : from + (to - from) * part; });
	}
	void run(double seconds, Ease curve, std::function<void(float part)> apply);  // called with 0 at once, with 1 last
	void stop();
	bool running() const { return moving; }
	struct Finish : Signal<bool>::Next {
		using Next::Next;
		bool await_resume() { return Next::await_resume().value_or(false); }
	};
	Finish finished();

private:
	Task<> steps(double length, Ease curve, std::function<void(float)> apply);
	void finish(bool complete);

	Clock clock;
	bool moving = false, completed = true;
	Signal<bool> done;
	Scope scope;
};
