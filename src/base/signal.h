#pragma once
// Something happened: whoever cares is called at once, or waits for it in a task.
//
//   struct Dialog { Signal<int> chosen; Signal<> closed; };
//   listeners.push_back(dialog.chosen.listen([this](int index) { take(index); }));  // until the Listener is dropped
//   const std::optional<int> index = co_await dialog.chosen.next();                 // nothing when the dialog is gone
//   dialog.chosen.emit(2);
//
// A listener may do anything, even free the signal and its owner: look again after every emission.
// A task gets a copy of the value and goes on later in the same frame. It sees one emission for each wait, so whoever
// needs them all listens. When an action may emit at once, begin to wait before it:
//   auto closed = dialog.closed.next();
//   dialog.open();
//   co_await closed;
#include "base/waiting.h"

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

using Listener = std::shared_ptr<void>;  // of any signal; the owner of what is called keeps it

template <class T = std::monostate> class Signal {
public:
	Signal() = default;
	Signal(const Signal&) = delete;
	~Signal() {
		while (!waiting.alone()) static_cast<Next*>(waiting.next)->answer(std::nullopt);
	}

	template <class Call> [[nodiscard]] Listener listen(Call call) {  // the call may leave out the value
		std::function<void(const T&)> called;
		if constexpr (std::is_invocable_v<Call&, const T&>) called = std::move(call);
		else called = [call = std::move(call)](const T&) mutable { call(); };
		auto listener = std::make_shared<std::function<void(const T&)>>(std::move(called));
		std::erase_if(listeners, [](const auto& old) { return old.expired(); });
		listeners.push_back(listener);
		return listener;
	}

	void emit() requires std::is_same_v<T, std::monostate> { emit(T()); }
	void emit(T value) {
		while (!waiting.alone()) static_cast<Next*>(waiting.next)->answer(value);
		// From here on nothing of this signal is touched: it may be gone.
		const auto now = listeners;
		for (const auto& each: now)
			if (const auto listener = each.lock()) (*listener)(value);
	}

	struct Next : Wait {
		explicit Next(Signal& from) { join(from.waiting); }
		explicit Next(std::optional<T> already) : value(std::move(already)), answered(true) {}
		template <class P> bool await_suspend(std::coroutine_handle<P> self) {
			Wait::await_suspend(self);
			return !answered || root->ended;
		}
		std::optional<T> await_resume() { return value; }
		void answer(std::optional<T> with) {
			value = std::move(with);
			answered = true;
			if (root) go_on();
			else leave();
		}
		std::optional<T> value;
		bool answered = false;
	};
	Next next() { return Next(*this); }

private:
	std::vector<std::weak_ptr<std::function<void(const T&)>>> listeners;
	Link waiting;
};
