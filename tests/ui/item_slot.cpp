#include "ui/kit/item_slot.h"
#include "players/play.h"
#include "ui/kit/card.h"

#include <doctest/doctest.h>

namespace {
struct Bag : Program {
	Tasks tasks;
	UI::Interface root{tasks};
	ItemSlot& slot = root.page.add<ItemSlot>(GameUI::nobody(), 7).standing(UI::Stand::start, UI::Stand::start);
	Card& card =
		root.page.add<Card>([this] { told += "card "; }).at_least(60, 60).standing(UI::Stand::end, UI::Stand::start);
	std::string told;
	double slow = 1;  // how many frames' time a frame takes
	Bag() {
		slot.clicked = [this](ItemSlot& at, MouseButton button, bool shift) {
			told += fmt::format("{}{}{} ", at.index, button == MouseButton::left ? "left" : "right", shift ? "!" : "");
		};
		slot.rested = [this](ItemSlot&) { told += "rested "; };
		slot.hovered = [this](ItemSlot&, bool on) { told += on ? "in " : "out "; };
	}
	bool event(Stage stage, const Event& event) override { return root.event(stage, event); }
	void frame(double seconds) override {
		tasks.frame(seconds);
		tasks.go_on();
		root.frame(seconds * slow);
	}
	void draw() override { root.draw(); }
};
}

TEST_CASE("a slot tells of presses by mouse, key and finger") {
	Bag* bag = nullptr;
	Play play([&] {
		auto made = std::make_unique<Bag>();
		bag = made.get();
		return made;
	});
	const auto told = [&] { return std::exchange(bag->told, {}); };
	play.frames();
	play.point({30, 30});
	play.frames();
	CHECK(told() == "in ");
	play.press(MouseButton::left);
	play.frames();
	CHECK(told() == "in 7left ");  // a press brings the focus, too
	play.release(MouseButton::left);
	play.frames();
	CHECK(told().empty());
	play.click({30, 30}, MouseButton::right);
	play.click({30, 30}, MouseButton::middle);
	CHECK(told() == "7right ");
	play.point({300, 300});
	play.frames();
	CHECK(told() == "out ");

	bag->root.set_focus(&bag->slot);
	CHECK(told() == "in ");
	play.press(Key::shift);
	play.press(Key::enter);
	play.seconds(1);
	play.release(Key::enter);
	play.release(Key::shift);
	play.tap(Key::space);
	CHECK(told() == "7left! 7left ");

	play.point({30, 30});
	play.frames();
	CHECK(told() == "in ");  // the player may have looked at another one meanwhile
	bag->root.set_focus(nullptr);
	CHECK(told().empty());
	play.point({300, 300});
	play.frames();
	CHECK(told() == "out ");
	play.touch(0, {30, 30});
	play.frames();
	CHECK(told().find("7left") == std::string::npos);
	play.drag(0, {300, 300});
	play.lift(0);
	play.frames();
	CHECK(told().find("7left") == std::string::npos);  // it was pushed away, not chosen
	play.tap(vec2(30, 30));
	CHECK(told().find("7left") != std::string::npos);
	told();

	for (const float way: {5.f, 25.f}) {  // a finger that trembles, and one that is on its way elsewhere
		play.touch(0, {20, 30});
		play.frames();
		play.drag(0, {20 + way, 30});
		play.seconds(0.6);
		CHECK((told().find("rested") != std::string::npos) == (way == 5));
		play.drag(0, {300, 300});
		play.lift(0);
		play.frames();
		CHECK(told().find("7left") == std::string::npos);
	}
}

TEST_CASE("on a slow phone a tap is no rest") {
	Bag* bag = nullptr;
	Play play([&] {
		auto made = std::make_unique<Bag>();
		bag = made.get();
		return made;
	});
	play.frames();
	bag->slow = 15;  // four frames a second
	for (const auto& [on, frames, tells]: {std::tuple<UI::Widget*, int, const char*>(&bag->slot, 2, "7left"),
			 {&bag->slot, 4, "rested"}, {&bag->card, 2, "card"}, {&bag->card, 4, ""}}) {
		bag->told.clear();
		play.touch(0, bag->root.to_pixels(on->area().centre()));
		play.frames(frames);
		play.lift(0);
		play.frames();
		for (const char* each: {"7left", "rested", "card"})
			CHECK((bag->told.find(each) != std::string::npos) == (each == std::string_view(tells)));
	}
}
