#include "players/play.h"

#include "engine/events.h"
#include "engine/window.h"

#include "base/log.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

#include <chrono>

namespace {
std::string seen;  // what reached the last stage, one line
std::function<bool(Stage, const Event&)> take;
int built = 0;

std::string told(const Event& event) {
	const std::string_view touch = event.from_touch ? " by touch" : "";
	switch (event.kind) {
	case Event::key_down:
		return fmt::format(
			"key {}{}{}", int(event.key), event.repeat ? " again" : "", event.mark.empty() ? "" : " made up");
	case Event::key_up: return fmt::format("key {} up", int(event.key));
	case Event::text: return fmt::format("text {}", event.words);
	case Event::mouse_down: return fmt::format("press {},{}{}", event.at.x, event.at.y, touch);
	case Event::mouse_up: return fmt::format("release {},{}{}", event.at.x, event.at.y, touch);
	case Event::mouse_move: return fmt::format("move {},{}{}", event.at.x, event.at.y, touch);
	case Event::wheel: return fmt::format("wheel {}{}", event.notches, event.ctrl ? " ctrl" : "");
	case Event::touch_down: return fmt::format("finger {} {},{}", event.finger, event.at.x, event.at.y);
	case Event::touch_up: return fmt::format("finger {} up", event.finger);
	case Event::touch_move: return fmt::format("finger {} by {},{}", event.finger, event.moved.x, event.moved.y);
	case Event::pad_connected: return fmt::format("pad {}", event.words);
	case Event::pad_disconnected: return "pad gone";
	case Event::pad_down: return fmt::format("button {}", int(event.pad_button));
	case Event::pad_up: return fmt::format("button {} up", int(event.pad_button));
	case Event::pad_move:
		if (event.axis >= PadAxis::left_trigger) return "";  // they report where they rest
		return fmt::format("axis {} {:.2f}", int(event.axis), event.value);
	case Event::focus_lost: return "focus lost";
	case Event::back: return "back";
	case Event::resized: return fmt::format("resized {}", Window::size().x);
	case Event::quit: return "quit";
	default: return "";
	}
}

struct Listener : Program {
	int frames = 0;
	Listener() { ++built; }
	bool event(Stage stage, const Event& event) override {
		if (take && take(stage, event)) return true;
		if (stage == Stage::rest && !told(event).empty()) seen += (seen.empty() ? "" : ", ") + told(event);
		return false;
	}
	void frame(double) override { ++frames; }
	void draw() override {}
};

std::unique_ptr<Program> listener() { return std::make_unique<Listener>(); }

struct Start {
	Start() {
		seen.clear();
		take = nullptr;
		built = 0;
	}
};
}

#define CHECK_SEEN(what)                                                                                               \
	CHECK(seen == what);                                                                                               \
	seen.clear()

TEST_CASE_FIXTURE(Start, "keys, mouse and text arrive as they were given") {
	Play play(listener, {800, 600});
	play.frames();
	seen.clear();

	play.press(Key::w);
	play.frames();
	CHECK(Input::down(Key::w));
	play.release(Key::w);
	play.frames();
	CHECK(!Input::down(Key::w));
	play.type("é한");
	CHECK_SEEN("key 26, key 26 up, text é, text 한");

	play.click({100, 50});
	CHECK(Input::pointer() == vec2(100, 50));
	play.press(Key::ctrl);
	play.wheel(-1);
	play.frames();
	play.release(Key::ctrl);
	play.frames();
	CHECK_SEEN("move 100,50, press 100,50, release 100,50, key 224, wheel -1 ctrl, key 224 up");
}

TEST_CASE_FIXTURE(Start, "an event goes no further than who takes it") {
	Play play(listener, {800, 600});
	std::vector<Stage> passed;
	Stage taker = Stage::rest;
	take = [&](Stage stage, const Event& event) {
		if (event.kind == Event::key_down) passed.push_back(stage);
		return event.kind == Event::key_down && stage == taker;
	};
	const std::vector<Stage> all = {Stage::gamepad, Stage::early, Stage::widgets, Stage::rest};
	for (size_t i = 0; i < all.size(); ++i) {
		taker = all[i];
		passed.clear();
		play.tap(Key::e);
		CHECK(passed == std::vector<Stage>(all.begin(), all.begin() + i + 1));
	}
}

TEST_CASE_FIXTURE(Start, "a free finger plays the left mouse button, one at a time") {
	Play play(listener, {800, 600});
	play.frames();
	seen.clear();
	play.touch(0, {80, 60});
	play.touch(1, {400, 300});
	play.drag(0, {88, 60});
	play.lift(1);
	play.lift(0);
	play.frames();
	CHECK_SEEN("finger 0 80,60, press 80,60 by touch, finger 1 400,300, finger 0 by 8,0, move 88,60 by touch, finger 1 "
			   "up, finger 0 up, release 88,60 by touch");

	take = [](Stage stage, const Event& event) { return stage == Stage::widgets && event.kind == Event::touch_down; };
	play.tap(vec2(80, 60));
	CHECK_SEEN("finger 0 up");
}

TEST_CASE_FIXTURE(Start, "looking away lets go of everything, made-up keys too") {
	Play play(listener, {800, 600});
	play.press(Key::d);
	play.press(MouseButton::right);
	play.frames();
	Input::send({.kind = Event::key_down, .mark = "pad", .key = Key::c});
	CHECK(Input::down(Key::c));
	seen.clear();
	play.focus(false);
	play.frames();
	CHECK_SEEN("key 6 up, key 7 up, release 0,0, focus lost");
	CHECK(!Input::down(Key::c));
	CHECK(!Input::down(MouseButton::right));
}

TEST_CASE_FIXTURE(Start, "a finger that was lifted elsewhere is forgotten") {
	Play play(listener, {800, 600});
	play.touch(0, {80, 60});
	play.frames();
	play.focus(false);
	play.focus(true);
	play.frames();
	seen.clear();
	play.touch(1, {200, 100});
	play.frames();
	CHECK_SEEN("finger 1 200,100, press 200,100 by touch");
	play.lift(0);  // told late, it plays no mouse any more
	play.frames();
	CHECK_SEEN("finger 0 up");
	CHECK(Input::fingers() == 1);
}

TEST_CASE_FIXTURE(Start, "made-up keys go the whole way, at once or when the frame's work is done") {
	Play play(listener, {800, 600});
	take = [](Stage stage, const Event& event) {
		if (stage != Stage::gamepad || event.kind != Event::pad_down) return false;
		Input::send_at_frame_end({.kind = Event::key_down, .mark = "pad", .key = Key::space});
		Input::send({.kind = Event::key_down, .mark = "pad", .key = Key::escape});
		return true;
	};
	const int pad = play.plug_in("Xbox Wireless Controller");
	seen.clear();
	play.press(pad, PadButton::a);
	play.press(Key::e);
	play.frames();
	CHECK_SEEN("key 8, key 41 made up, key 44 made up");
}

TEST_CASE_FIXTURE(Start, "gamepads come, speak and go") {
	Play play(listener, {800, 600});
	play.frames();
	seen.clear();
	const int pad = play.plug_in("DualSense Wireless Controller");
	CHECK(Input::pad_name(pad) == "DualSense Wireless Controller");
	play.tap(pad, PadButton::right_shoulder);
	play.tilt(pad, PadAxis::left_x, -0.5f);
	play.frames();
	play.unplug(pad);
	CHECK_SEEN("pad DualSense Wireless Controller, button 10, button 10 up, axis 0 -0.50, axis 0 0.00, pad gone");
	CHECK(Input::pads().empty());
}

TEST_CASE_FIXTURE(Start, "the program can be built anew, and quits when nobody objects") {
	Play play(listener, {800, 600});
	const int pad = play.plug_in("Xbox Wireless Controller");
	App::restart();
	play.frames(2);
	CHECK(built == 2);
	CHECK(Input::pads().size() == 1);  // the new one finds what is plugged in
	play.unplug(pad);

	take = [](Stage, const Event& event) { return event.kind == Event::quit; };
	play.close_window();
	play.frames();
	CHECK(!play.over());
	take = nullptr;
	play.close_window();
	play.frames();
	CHECK(play.over());
}

TEST_CASE_FIXTURE(Start, "a day of frames passes quickly when nobody looks") {
	Play play(listener, {800, 600});
	const auto begun = std::chrono::steady_clock::now();
	play.frames(50000);
	const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - begun).count();
	CHECK(seconds < 60);  // at the pace of a screen it would be 833
}

TEST_CASE("without a display one sentence says so") {
	const char* names[] = {"SDL_VIDEODRIVER", "DISPLAY", "WAYLAND_DISPLAY"};
	std::vector<std::pair<const char*, std::string>> before;
	for (const char* name: names)
		if (const char* value = std::getenv(name)) {
			before.emplace_back(name, value);
			unsetenv(name);
		}
	Log::take_lines();
	CHECK(!App::open({"test"}, listener));
	const std::vector<std::string> lines = Log::take_lines();
	CHECK(lines.size() == 1);
	CHECK(lines.at(0).find("no display") != std::string::npos);
	for (const auto& [name, value]: before) setenv(name, value.c_str(), 1);
}

TEST_CASE("in real time it runs no faster than a display, and until it quits") {
	static double passed;
	static int frames, rate;
	passed = frames = 0;
	struct Short : Program {
		void frame(double seconds) override {
			passed += seconds;
			++frames;
			if (passed > 1.2) {
				rate = App::frames_per_second();
				App::quit();
			}
		}
		void draw() override {}
	};
	CHECK(App::run({"test", {64, 64}}, [] { return std::make_unique<Short>(); }) == 0);
	CHECK(rate > 10);
	CHECK(rate < 80);  // the offscreen display has no rhythm of its own
}
