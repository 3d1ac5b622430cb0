#include "base/animate.h"
#include "base/hold.h"
#include "base/ref.h"
#include "base/signal.h"
#include "base/tasks.h"

#include <doctest/doctest.h>

#include <memory>
#include <string>

namespace {
struct World {
	std::string said;
	Holds busy;
	Tasks tasks;
	Scope scope{tasks};
	void frames(int count, double scale = 1) {
		for (int i = 0; i < count; ++i) {
			tasks.frame(1 / 60.0, scale);
			tasks.go_on();
		}
	}
};

Task<int> next_number(int number) { co_return number + 1; }
Task<> count_to(int last, int* counted) {
	while (*counted < last) *counted = co_await next_number(*counted);
}

Task<> say_after(World* world, Seconds (*wait)(double), double length, std::string word) {
	const Hold hold = world->busy.hold("word");
	co_await wait(length);
	world->said += word;
}
}

TEST_CASE("a million awaited tasks neither grow the stack nor need a frame") {
	World world;
	int counted = 0;
	world.scope.start(count_to(1000000, &counted));
	CHECK(counted == 1000000);
	CHECK(world.scope.idle());
}

TEST_CASE("tasks go on when their time has come, by either clock, in the order of their times") {
	World world;
	world.scope.start(say_after(&world, seconds, 1, "c"));
	world.scope.start(say_after(&world, real_seconds, 0.75, "b"));
	world.scope.start(say_after(&world, seconds, 0.5, "a"));
	world.scope.start(say_after(&world, seconds, 0, "0"));
	CHECK(world.said == "");
	world.frames(1);
	CHECK(world.said == "0");
	world.frames(59);
	CHECK(world.said == "0abc");

	world.scope.start(say_after(&world, seconds, 0.1, "d"));
	world.scope.start(say_after(&world, real_seconds, 0.1, "e"));
	world.frames(30, 0);
	CHECK(world.said == "0abce");
	CHECK(world.busy.reasons() == "word");
	world.scope.stop();
	CHECK_FALSE(world.busy);
	world.frames(30);
	CHECK(world.said == "0abce");
}

namespace {
Task<> tell_frames(World* world) {
	const Passed passed = co_await next_frame();
	world->said += passed.world == 0.25 && passed.real == 0.5 ? "next " : "? ";
	const bool in_time = co_await until([world] { return world->said.size() > 20; }, 1);
	world->said += in_time ? "long" : "late ";
	world->said += co_await until([world] { return world->said.size() > 5; }, 0) ? "now" : "?";
}
}

TEST_CASE("a task can wait for a frame, and for a flag for a limited time") {
	World world;
	world.scope.start(tell_frames(&world));
	CHECK(world.said == "");
	for (const char* expected: {"next ", "next ", "next late now"}) {
		world.tasks.frame(0.5, 0.5);
		CHECK(world.said == expected);
	}
}

namespace {
struct Dialog {
	Signal<std::string> chosen;
	Signal<> closed;
};
Task<> hear(World* world, Dialog* dialog) {
	const Hold hold = world->busy.hold("dialog");
	for (;;) {
		const std::optional<std::string> word = co_await dialog->chosen.next();
		world->said += word.value_or("gone");
		if (!word) co_return;
	}
}
Task<> close_then_hear(World* world, Dialog* dialog) {
	auto closed = dialog->closed.next();
	dialog->closed.emit();
	if (co_await closed) world->said += "closed";
}
}

TEST_CASE("a signal calls its listeners at once, and resumes tasks later in the frame, with its value or its end") {
	World world;
	auto dialog = std::make_unique<Dialog>();
	world.scope.start(hear(&world, dialog.get()));
	Listener listener = dialog->chosen.listen([&](const std::string& word) { world.said += "<" + word + ">"; });
	dialog->chosen.emit("a");
	dialog->chosen.emit("b");
	CHECK(world.said == "<a><b>");
	world.tasks.go_on();
	CHECK(world.said == "<a><b>a");
	listener.reset();
	dialog->chosen.emit("c");
	dialog.reset();
	CHECK(world.said == "<a><b>a");
	CHECK(world.busy);
}

TEST_CASE("whoever waits for a sender that goes is told so") {
	World world;
	auto dialog = std::make_unique<Dialog>();
	world.scope.start(hear(&world, dialog.get()));
	world.scope.start(close_then_hear(&world, dialog.get()));
	CHECK(world.said == "closed");
	dialog.reset();
	world.tasks.go_on();
	CHECK(world.said == "closedgone");
	CHECK_FALSE(world.busy);
}

TEST_CASE("a listener may free the signal, drop others and add new ones") {
	std::string said;
	auto dialog = std::make_unique<Dialog>();
	Listener second, third, late;
	const Listener first = dialog->chosen.listen([&](const std::string& word) {
		late = dialog->chosen.listen([&] { said += "late"; });
		second.reset();
		dialog.reset();
		said += word;
	});
	second = dialog->chosen.listen([&] { said += "2"; });
	third = dialog->chosen.listen([&] { said += "3"; });
	dialog->chosen.emit("a long word that is kept outside of its object");
	CHECK(said == "a long word that is kept outside of its object3");
}

// ---- every way to end a scope while something of it is under way

namespace {
struct Room {
	explicit Room(World& world) : scope(world.tasks) {}
	Signal<> left;
	std::string name = "a name that is kept outside of its object";
	Scope scope;
};
struct Ending {
	World world;
	std::unique_ptr<Room> room = std::make_unique<Room>(world);
	Listener listener;
};
Task<int> leave(Ending* ending) {
	const Hold hold = ending->world.busy.hold("leaving");
	ending->room.reset();
	ending->world.said += "running on ";
	co_await next_number(1);
	ending->world.said += "never";
	co_return 1;
}
Task<> leave_in_a_child(Ending* ending) {
	const Hold hold = ending->world.busy.hold("parent");
	co_await leave(ending);
	ending->world.said += "never";
}
Task<> leave_after_a_frame(Ending* ending) {
	co_await next_frame();
	co_await leave(ending);
}
Task<> leave_by_signal(Ending* ending) {
	const Hold hold = ending->world.busy.hold("signal");
	auto left = ending->room->left.next();
	ending->room->left.emit();
	ending->world.said += "running on ";
	co_await left;
	ending->world.said += "never";
}
struct EndsRoom {
	Ending* ending;
	~EndsRoom() { ending->room.reset(); }
};
Task<> leave_as_it_ends(Ending* ending) {
	const Hold hold = ending->world.busy.hold("last");
	const EndsRoom ends_room{ending};
	co_await seconds(1);
}
Task<> wait_long(Ending* ending) {
	const Hold hold = ending->world.busy.hold("waiting");
	co_await ending->room->left.next();
	ending->world.said += "never";
}
Task<> restart(Ending* ending) {
	struct Restarts {
		Ending* ending;
		~Restarts() { ending->room->scope.start(restart(ending)); }
	} const restarts{ending};
	co_await seconds(1);
}
}

TEST_CASE("a scope may end at any moment, and its tasks and their holds with it") {
	struct {
		const char* how;
		void (*end)(Ending&);
		const char* said;
	} const cases[] = {
		{"while all wait", [](Ending& now) { now.room.reset(); }, ""},
		{"by its own first steps", [](Ending& now) { now.room->scope.start(leave_in_a_child(&now)); }, "running on "},
		{"by a task that is resumed",
			[](Ending& now) {
				now.room->scope.start(leave_after_a_frame(&now));
				now.world.frames(1);
			},
			"running on "},
		{"by a listener of its own signal",
			[](Ending& now) {
				now.listener = now.room->left.listen([&now] { now.room.reset(); });
				now.room->scope.start(leave_by_signal(&now));
			},
			"running on "},
		{"when a task was already told to go on",
			[](Ending& now) {
				now.room->left.emit();
				now.room.reset();
			},
			""},
		{"by a task of a larger scope", [](Ending& now) { now.world.scope.start(leave_in_a_child(&now)); },
			"running on nevernever"},
		{"by what a task lets go as it ends",
			[](Ending& now) {
				now.room->scope.start(leave_as_it_ends(&now));
				now.room->scope.start(wait_long(&now));
				now.room->scope.stop();
			},
			""},
	};
	for (const auto& each: cases) {
		CAPTURE(each.how);
		Ending now;
		now.room->scope.start(wait_long(&now));
		CHECK(now.world.busy);
		each.end(now);
		now.world.frames(2);
		CHECK_FALSE(now.room);
		CHECK(now.world.busy.reasons() == "");
		CHECK(now.world.said == each.said);
	}
}

TEST_CASE("a scope can be stopped and used again, but after its end nothing starts") {
	Ending now;
	now.room->scope.start(restart(&now));
	now.room->scope.stop();
	CHECK(now.room->scope.idle());
	now.room->scope.start(wait_long(&now));
	CHECK(now.world.busy);
	now.room->scope.end();
	now.room->scope.start(wait_long(&now));
	CHECK_FALSE(now.world.busy);
}

namespace {
struct Thing : Referable {
	int number = 7;
	void remove() { end_refs(); }
};
struct Lamp : Thing {};
}

TEST_CASE("a reference becomes nothing when its object is removed or freed, and never comes back") {
	auto lamp = std::make_unique<Lamp>();
	const Ref<Lamp> first = *lamp;
	const Ref<Thing> second = first;
	CHECK(second->number == 7);
	CHECK(second == lamp.get());
	SUBCASE("removed") {
		lamp->remove();
		CHECK_FALSE(Ref<Lamp>(*lamp));
		Lamp copy = *lamp;
		CHECK(Ref<Lamp>(copy));
	}
	SUBCASE("freed") { lamp.reset(); }
	CHECK_FALSE(first);
	CHECK(second == nullptr);
}

// ---- animation

namespace {
struct Card {
	explicit Card(Tasks& tasks) : move(tasks) {}
	float place = 10;
	Animation move;
};
Task<> follow(World* world, Card* card) {
	const bool whole = co_await card->move.finished();
	world->said += whole ? "whole " : "stopped ";
}
}

TEST_CASE("a value moves from where it is to its goal, and whoever waits hears how it ended") {
	World world;
	auto card = std::make_unique<Card>(world.tasks);
	world.scope.start(follow(&world, card.get()));
	CHECK(world.said == "whole ");
	card->move.change(card->place, 20, 1, Ease::linear);
	world.scope.start(follow(&world, card.get()));
	world.tasks.frame(0.25, 0);
	CHECK(card->place == 12.5f);

	SUBCASE("at its end") {
		world.tasks.frame(5);
		CHECK(card->place == 20);
		CHECK(world.said == "whole whole ");
		CHECK_FALSE(card->move.running());
	}
	SUBCASE("stopped") {
		card->move.stop();
		world.tasks.frame(5);
		CHECK(card->place == 12.5f);
		CHECK(world.said == "whole stopped ");
	}
	SUBCASE("begun anew") {
		card->move.change(card->place, 0, 0, Ease::back_out);
		CHECK(card->place == 0);
		world.tasks.go_on();
		CHECK(world.said == "whole stopped ");
	}
	SUBCASE("begun anew by its own steps") {
		for (const float restart: {0.5f, 1.0f}) {
			int reached = 0;
			const std::function<void(float)> step = [&](float part) {
				if (part == restart && ++reached < 3) card->move.run(1, Ease::linear, step);
			};
			card->move.run(1, Ease::linear, step);
			for (int i = 0; i < 6; ++i) world.tasks.frame(0.5);
			CHECK(reached == 3);
			CHECK_FALSE(card->move.running());
		}
	}
	SUBCASE("gone") {
		card.reset();
		world.tasks.frame(5);
		CHECK(world.said == "whole stopped ");
	}
	SUBCASE("freed by what it calls, at any step") {
		for (const float last: {0.0f, 0.5f, 1.0f}) {
			card = std::make_unique<Card>(world.tasks);
			card->move.run(1, Ease::linear, [&, last](float part) {
				if (part == last) card.reset();
			});
			world.tasks.frame(0.5);
			world.tasks.frame(0.5);
			CHECK_FALSE(card);
		}
	}
}

TEST_CASE("every curve begins at 0 and ends at 1, in its own way") {
	struct {
		Ease curve;
		double quarter, half;
	} const cases[] = {{Ease::linear, 0.25, 0.5}, {Ease::cubic_out, 0.578125, 0.875},
		{Ease::sine_in, 0.0761205, 0.2928932}, {Ease::sine_in_out, 0.1464466, 0.5},
		{Ease::back_out, 0.8174097, 1.0876975}};
	for (const auto& [curve, quarter, half]: cases) {
		CHECK(eased(curve, -1) == 0);
		CHECK(eased(curve, 0.25) == doctest::Approx(quarter));
		CHECK(eased(curve, 0.5) == doctest::Approx(half));
		CHECK(eased(curve, 1.5) == 1);
	}
}
