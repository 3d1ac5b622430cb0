#pragma once
// Things that take time, written as the steps a person would tell:
//
//   Task<int> Door::knock(int times) {
//       for (int i = 0; i < times; ++i) {
//           play("knock");
//           co_await seconds(0.3);
//       }
//       co_return times;
//   }
//   Task<> Door::visit(std::string who) {
//       const int heard = co_await knock(3);                                   // another task, to its end
//       if (!co_await until([this] { return open; }, 5)) co_return;
//       greet(who, heard);
//   }
//   scope.start(visit("Mira"));                                                // runs to its first wait at once
//
// Every task belongs to the scope that started it, with all that it awaits, and ends with it: its locals are destroyed
// as if it had returned. Only a task that is running just then goes on to its next co_await; so after a call that may
// end its scope it touches nothing of the owner. Better: whoever ends a scope lives in a larger one. An awaited task does
// not end with the object whose function it is: for an object that may go, await one of its signals instead.
//
// A coroutine is a named function, not a lambda with captures (they would die before it). It takes its parameters by
// value: texts as std::string, objects as Ref<T>.
#include "base/waiting.h"

#include <functional>

// ---- what a task can await, beside other tasks and signals (signal.h)
Seconds seconds(double length);  // of the world; at least until the next frame
Seconds real_seconds(double length);
NextFrame next_frame();                                        // answers the time that has Passed since the last one
Task<bool> until(std::function<bool()> flag, double at_most);  // in real seconds; true when the flag came first

class Scope {
public:
	explicit Scope(Tasks& all) : tasks(all) {}
	Scope(const Scope&) = delete;
	~Scope();  // the last member of its owner, so that the tasks go before what they use
	void start(Task<> task);
	void stop();  // ends its tasks; others may be started afterwards
	void end();   // ends its tasks and drops any that come later: for an owner that has ended
	bool idle() const { return roots.alone(); }

private:
	Tasks& tasks;
	Link roots;
	bool over = false;
	bool* freed = nullptr;  // set while stop() runs: where to tell it that the scope was destroyed meanwhile
};

// The clocks, and the tasks that are due: one for the program, outliving every scope.
class Tasks {
public:
	void frame(double real_seconds, double scale = 1);
	void go_on();  // resumes those whose signal has come; frame() does it too

private:
	friend struct Wait;
	friend struct Seconds;
	friend struct NextFrame;
	Passed now, last;
	Link due[2], at_next, ready;
};
