#pragma once
// The inside of waiting. To use it, read tasks.h and signal.h.
//
// Coroutines never resume one another: each names the next step, and one loop takes it. The page's compiler lacks tail
// calls, so the stack would otherwise grow with every awaited task.
#include "base/link.h"

#include <coroutine>
#include <exception>
#include <optional>
#include <utility>

class Tasks;

enum class Clock { world, real };  // the world's runs slower in a hit-stop; music and the interface follow the real one
struct Passed {                    // seconds from one frame to the next
	double world = 0, real = 0;
	double on(Clock clock) const { return clock == Clock::world ? world : real; }
};

// A started task with all that it awaits: a member of its scope.
struct Root : Link {
	Root(Tasks& all, std::coroutine_handle<> first) : tasks(all), outermost(first) {}
	~Root() { outermost.destroy(); }
	void run(std::coroutine_handle<> from);  // until it waits; frees this when it is done
	void end();                              // frees this, or marks it while it runs: it is then freed at its next wait

	Tasks& tasks;
	std::coroutine_handle<> outermost;
	std::coroutine_handle<> next_step;
	bool running = false, ended = false;
};

// ---- what is awaited: it lives inside the waiting coroutine, as a member of the list of whoever will say "go on",
// and leaves that list when the coroutine is destroyed
struct Wait : Link {
	bool await_ready() { return false; }
	template <class Promise> void await_suspend(std::coroutine_handle<Promise> self) {
		root = self.promise().root;
		step = self;
	}
	void go_on();  // in this frame, but never inside the caller's own call

	Root* root = nullptr;
	std::coroutine_handle<> step;
};

template <class Kind> struct TimeWait : Wait {
	template <class Promise> void await_suspend(std::coroutine_handle<Promise> self) {
		Wait::await_suspend(self);
		static_cast<Kind*>(this)->begin();
	}
	void await_resume() {}
};
struct Seconds : TimeWait<Seconds> {
	Seconds(double length, Clock by) : end(length), clock(by) {}
	void begin();
	double end;  // the length at first, then the time on its clock
	Clock clock;
};
struct NextFrame : TimeWait<NextFrame> {
	void begin();
	Passed await_resume();
};

// ---- the coroutines themselves
struct Step {
	Root* root = nullptr;
	std::coroutine_handle<> parent;  // goes on when this one is done

	struct Done {
		bool await_ready() noexcept { return false; }
		template <class Promise> void await_suspend(std::coroutine_handle<Promise> self) noexcept {
			self.promise().root->next_step = self.promise().parent;
		}
		void await_resume() noexcept {}
	};
	std::suspend_always initial_suspend() noexcept { return {}; }
	Done final_suspend() noexcept { return {}; }
	void unhandled_exception() noexcept { std::terminate(); }
};
template <class T> struct StepWith : Step {
	std::optional<T> result;
	void return_value(T value) { result.emplace(std::move(value)); }
	T take() { return std::move(*result); }
};
template <> struct StepWith<void> : Step {
	void return_void() {}
	void take() {}
};

template <class T = void> class [[nodiscard]] Task {
public:
	struct promise_type : StepWith<T> {
		Task get_return_object() { return Task(std::coroutine_handle<promise_type>::from_promise(*this)); }
	};
	Task(Task&& other) noexcept : coroutine(std::exchange(other.coroutine, nullptr)) {}
	~Task() {
		if (coroutine) coroutine.destroy();
	}

	struct Awaiter {
		Task task;
		bool await_ready() { return false; }
		template <class Promise> void await_suspend(std::coroutine_handle<Promise> parent) {
			Step& step = task.coroutine.promise();
			step.root = parent.promise().root;
			step.parent = parent;
			step.root->next_step = task.coroutine;
		}
		T await_resume() { return task.coroutine.promise().take(); }
	};
	Awaiter operator co_await() && { return Awaiter{std::move(*this)}; }  // a task runs once: a kept one is moved

private:
	friend class Scope;
	explicit Task(std::coroutine_handle<promise_type> own) : coroutine(own) {}
	std::coroutine_handle<promise_type> coroutine;
};
