#include "play.h"

#include "scene/stroll.h"

#include <doctest/doctest.h>

TEST_CASE("one walks about with every kind of input") {
	Stroll* stroll = nullptr;
	Play play([&] {
		auto made = std::make_unique<Stroll>();
		stroll = made.get();
		return made;
	});
	play.frames();
	const vec2 middle = vec2(640, 360), start = stroll->place();

	play.press(Key::d), play.seconds(1), play.release(Key::d), play.frames();
	CHECK(stroll->place().x == doctest::Approx(start.x + 4).epsilon(0.02));

	play.click(middle + vec2(0, 200)), play.seconds(2);
	CHECK(stroll->place().y > 1);
	const vec2 before = stroll->place();
	play.tap(middle - vec2(200, 0)), play.seconds(2);
	CHECK(stroll->place().x < before.x - 1);

	const int pad = play.plug_in("Xbox Wireless Controller");
	play.tilt(pad, PadAxis::left_y, -1), play.seconds(1);
	play.unplug(pad);
	CHECK(stroll->place().y < before.y - 2);

	const float height = stroll->height;
	play.wheel(3), play.frames();
	CHECK(stroll->height < height * 0.8f);
	play.touch(0, {500, 300}), play.touch(1, {700, 300}), play.drag(1, {600, 300}), play.frames();
	CHECK(stroll->height > height);
	play.lift(0), play.lift(1), play.frames();
}
