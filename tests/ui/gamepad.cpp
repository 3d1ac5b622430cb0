#include "game/gamepad.h"
#include "data/l10n.h"
#include "players/play.h"
#include "stages/front.h"
#include "stages/nights.h"

#include <doctest/doctest.h>

namespace {
struct Held {
	Front* front = nullptr;
	Play play{Front::made(front)};
	UiRoot& ui = front->ui;
	StandInGame& game = front->game;
	bool over = false;  // what somebody waited for
	static Task<> evening(Held& self) {
		co_await self.ui.show("summary", {.with = Sample::night("levels")});
		self.over = true;
	}
	static Task<> letter(Held& self) {
		co_await self.ui.show("letter", {.with = Sample::letter(true)});
		self.over = true;
	}
	std::string focus() { return ui.widgets.focus() ? ui.widgets.focus()->name : ""; }
	std::string keys() {
		std::string all;
		for (const auto& [key, down]: std::exchange(front->keys, {}))
			all += (down ? "+" : "-") + std::to_string(int(key)) + " ";
		return all;
	}
};
}

TEST_CASE("gamepads are known by their names") {
	const std::pair<const char*, L::Pad> cases[] = {{"DualSense Wireless Controller", L::Pad::playstation},
		{"Pro Controller (Switch)", L::Pad::nintendo}, {"Xbox Wireless Controller", L::Pad::xbox},
		{"USB Joystick", L::Pad::generic}, {"", L::Pad::generic}};
	for (const auto& [name, family]: cases) CHECK(Gamepad::family_for(name) == family);
}

TEST_CASE_FIXTURE(Held, "in the world, buttons are keys, and the stick walks") {
	front->play();
	const int pad = play.plug_in("Xbox Wireless Controller");
	CHECK(ui.input_mode() == InputMode::pad);
	CHECK(ui.input_family() == L::Pad::xbox);
	play.press(pad, PadButton::a);
	play.frames(2);
	CHECK(keys() == "+6 ");  // C, held as long as the button
	play.release(pad, PadButton::a);
	play.frames(2);
	CHECK(keys() == "-6 ");
	CHECK(ui.input_mode() == InputMode::pad);

	struct {
		float x, y, long_as;
	} const tilts[] = {{0.2f, 0, 0}, {0.615f, 0, 0.5f}, {0, 1, 1}, {1, 1, 1}};
	for (const auto& [x, y, length]: tilts) {
		play.tilt(pad, PadAxis::left_x, x);
		play.tilt(pad, PadAxis::left_y, y);
		play.frames(2);
		CHECK(glm::length(front->pad.vector()) == doctest::Approx(length).epsilon(0.01));
	}
	const auto arrows = [&](Event::Kind kind) {
		for (const PadButton each: {PadButton::down, PadButton::right})
			Input::send({.kind = kind, .pad = pad, .pad_button = each});
	};
	arrows(Event::pad_down);
	CHECK(front->pad.vector().x == doctest::Approx(std::sqrt(0.5f)));
	arrows(Event::pad_up);

	for (int i = 0; i < 2; ++i) play.tap(pad, PadButton::left_shoulder);
	CHECK(game.state->hotbar == 10);
}

TEST_CASE_FIXTURE(Held, "menus are walked through, and left") {
	front->play();
	const int pad = play.plug_in("DualSense");
	play.tap(pad, PadButton::y);
	play.frames(2);
	CHECK(ui.current_name() == "inventory");
	keys();
	CHECK(focus() == "parsnip");
	play.tilt(pad, PadAxis::left_x, 1);
	play.frames(3);
	CHECK(focus() == "rusty_sword");
	play.seconds(0.3);
	CHECK(focus() == "rusty_sword");
	play.seconds(0.2);
	CHECK(focus() == "wine");  // again after 0.36 s, then after each 0.12 s
	play.tilt(pad, PadAxis::left_x, 0);
	play.frames(2);
	ui.widgets.set_focus(ui.widgets.page.find("Volume"));
	play.tap(pad, PadButton::left);
	play.frames(2);
	CHECK(focus() == "Volume");  // a slider uses left and right itself
	play.tap(pad, PadButton::b);
	play.frames(2);
	CHECK(!ui.blocks_world());
	CHECK(keys() == "-41 ");  // the release alone
}

TEST_CASE_FIXTURE(Held, "whoever looks away or pulls the plug lets go of everything") {
	front->play();
	int pad = play.plug_in("Xbox Wireless Controller");
	play.press(pad, PadButton::a);
	play.frames(2);
	game.asked.clear();
	keys();
	play.focus(false);
	play.frames(2);
	CHECK(game.asked.size() > 1);
	CHECK(game.asked[0] == "no charge");  // before the key is released, or the tool would swing
	CHECK(game.asked[1] == "release");
	CHECK(!Input::down(Key::c));
	play.focus(true);
	play.release(pad, PadButton::a);
	play.frames(2);
	play.tap(pad, PadButton::x);
	play.frames();

	const int other = play.plug_in("Pro Controller (Switch)");
	CHECK(ui.input_family() == L::Pad::xbox);
	play.tap(other, PadButton::x);
	play.frames();
	CHECK(ui.input_family() == L::Pad::nintendo);
	play.unplug(other);
	CHECK(ui.input_mode() == InputMode::mouse);
	pad = play.plug_in("USB Joystick");
	CHECK(ui.input_mode() == InputMode::pad);
	play.point({300, 300});
	play.frames();
	CHECK(ui.input_mode() == InputMode::mouse);
}

TEST_CASE_FIXTURE(Held, "a night and letters with a gamepad alone") {
	front->play();
	const int pad = play.plug_in("Xbox Wireless Controller");
	const auto tap = [&](PadButton button) {
		play.tap(pad, button);
		play.frames(2);
	};
	front->scope.start(evening(*this));
	play.seconds(0.3);
	tap(PadButton::b);  // hurries, and leaves nothing
	CHECK(play.until([&] { return focus() == "Next"; }, 0.2));
	tap(PadButton::a);
	CHECK(play.until([&] { return focus() == "rancher"; }, 1));
	play.seconds(0.4);
	tap(PadButton::right);
	tap(PadButton::a);
	CHECK(game.state->professions.at(0) == "tiller");
	CHECK(play.until([&] { return focus() == "Next"; }, 1));
	tap(PadButton::start);
	tap(PadButton::y);
	CHECK(ui.current_name() == "summary");
	tap(PadButton::a);
	CHECK(play.until([&] { return over; }, 1));

	for (const PadButton closing: {PadButton::a, PadButton::b, PadButton::y}) {
		over = false;
		front->scope.start(letter(*this));
		play.seconds(0.7);
		CHECK(
			ui.hints() == std::vector<Hint>{{"a", "Select"}, {"b", "Back"}});  // nothing to choose, nothing comes next
		CHECK(focus() == "Close");
		CHECK(!over);
		tap(closing);
		CHECK(over);
		CHECK(ui.current_name().empty());
	}
}
