#include "players/play.h"
#include "stages/widgets.h"

#include <doctest/doctest.h>

namespace {
struct Market {
	Stall* stall = nullptr;
	Play play{[this] {
		auto made = std::make_unique<Stall>();
		stall = made.get();
		return made;
	}};
	Market() { play.frames(2); }

	UI::Widget& find(std::string_view name) const {
		UI::Widget* found = stall->ui.page.find(name);
		if (!found) found = stall->ui.popups.find(name);
		CHECK(found);
		return *found;
	}
	vec2 middle(const UI::Widget& widget) const { return stall->ui.to_pixels(widget.area().centre()); }
	vec2 middle(std::string_view name) const { return middle(find(name)); }
	vec2 choice(size_t row) const {
		const UI::Widget* at = stall->ui.popups.children()[0].get();
		while (at->children().size() == 1) at = at->children()[0].get();
		return middle(*at->children()[row]);
	}
	std::string focus() const { return stall->ui.focus() ? stall->ui.focus()->name : "nobody"; }
	int sold() const {
		int sum = 0;
		for (const int count: stall->bought) sum += count;
		return sum;
	}
	float scrolled() const { return dynamic_cast<const UI::Scroll&>(find("Goods")).scrolled.y; }
};
}

TEST_CASE_FIXTURE(Market, "a stall with the mouse alone") {
	play.click(middle("parsnip"));
	play.click(middle("parsnip"));
	CHECK(stall->bought[0] == 2);
	CHECK(focus() == "nobody");
	play.wheel(-3);
	play.seconds(0.5);
	CHECK(scrolled() > 100);
	const float before = scrolled();
	play.click(middle("potato"));
	CHECK(stall->bought[3] == 1);
	CHECK(scrolled() == before);

	play.click(middle("Order"));
	play.click(choice(2));
	CHECK(stall->order == 2);
	play.click(middle("Order"));
	play.click({10, 10});  // beside the list
	CHECK(!stall->ui.popup_open());
	CHECK(!stall->closed);

	play.point(middle("Volume"));
	play.press(MouseButton::left);
	play.frames();
	play.point(middle("Volume") + vec2(300, 200));
	play.frames();
	play.release(MouseButton::left);
	play.frames();
	CHECK(stall->volume == 1);
	CHECK(sold() == 3);
	play.click(middle("Close"));
	CHECK(stall->closed);
}

TEST_CASE_FIXTURE(Market, "a stall with a finger alone") {
	const vec2 start = middle("cauliflower");
	play.touch(0, start);
	play.frames();
	for (int i = 1; i <= 12; ++i) {
		play.drag(0, start - vec2(0, 10 * i));
		play.frames();
	}
	play.frames(30);
	play.lift(0);
	play.frames(30);
	CHECK(sold() == 0);
	CHECK(scrolled() > 90);
	play.tap(middle("kale"));
	CHECK(stall->bought[5] == 1);
	CHECK(!find("kale").hovered());  // a lifted finger points at nothing

	play.tap(middle("Order"));
	play.tap(choice(1));
	CHECK(stall->order == 1);
	const vec2 knob = middle("Volume");
	play.touch(0, knob);
	play.frames();
	play.drag(0, knob + vec2(200, 0));
	play.frames();
	play.lift(0);
	play.frames();
	CHECK(stall->volume == 1);

	play.tap(middle("Search"));
	CHECK(focus() == "Search");
	play.type("Pum");
	CHECK(stall->searched == "Pum");
	CHECK(find("pumpkin").shown());
	play.tap(middle("Close"));
	CHECK(stall->closed);
}

TEST_CASE_FIXTURE(Market, "a stall with the keyboard alone") {
	CHECK(focus() == "parsnip");
	for (int i = 0; i < 6; ++i) play.tap(Key::down);
	CHECK(focus() == "strawberry");
	CHECK(scrolled() > 50);
	play.tap(Key::enter);
	play.tap(Key::space);  // the list is built anew each time
	CHECK(stall->bought[6] == 2);
	CHECK(focus() == "strawberry");

	for (int i = 0; i < 7; ++i) play.tap(Key::up);
	for (int i = 0; i < 30 && focus() != "Search"; ++i) play.tap(Key::tab);
	play.press(Key::e);
	play.type("e");
	play.release(Key::e);
	play.frames();
	CHECK(!stall->closed);
	CHECK(stall->searched == "e");
	play.tap(Key::backspace);
	play.tap(Key::tab);
	CHECK(stall->searched == "");
	CHECK(focus() == "Order");

	play.tap(Key::enter);
	play.tap(Key::down);
	play.tap(Key::down);
	play.tap(Key::enter);
	CHECK(stall->order == 2);
	CHECK(focus() == "Order");
	play.tap(Key::enter);
	play.tap(Key::escape);
	CHECK(!stall->ui.popup_open());
	CHECK(!stall->closed);
	CHECK(focus() == "Order");

	play.tap(Key::tab);
	play.tap(Key::right);
	play.tap(Key::right);
	play.tap(Key::left);
	CHECK(stall->volume == doctest::Approx(0.6f));
	CHECK(sold() == 2);
	play.tap(Key::e);
	CHECK(stall->closed);
}

TEST_CASE_FIXTURE(Market, "a stall with a gamepad alone") {
	const int pad = play.plug_in("Xbox Wireless Controller");
	const auto press = [&](PadButton button) {
		play.tap(pad, button);
		play.frames();
	};
	play.tilt(pad, PadAxis::left_y, 1);
	play.frames();
	play.tilt(pad, PadAxis::left_y, 0);
	play.frames();
	CHECK(focus() == "green_bean");
	press(PadButton::a);
	press(PadButton::a);
	CHECK(stall->bought[1] == 2);
	CHECK(focus() == "green_bean");
	press(PadButton::up);
	press(PadButton::up);
	for (int i = 0; i < 5 && focus() != "Search"; ++i) press(PadButton::left);
	press(PadButton::a);  // a blank that nobody typed
	CHECK(stall->searched == "");
	press(PadButton::right_shoulder);
	press(PadButton::a);
	press(PadButton::down);
	press(PadButton::a);
	CHECK(stall->order == 1);
	press(PadButton::right_shoulder);
	press(PadButton::right);
	CHECK(stall->volume == doctest::Approx(0.6f));
	press(PadButton::b);
	CHECK(stall->closed);
	CHECK(sold() == 2);
}
