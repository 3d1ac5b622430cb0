// Where widgets lie, and how lists are scrolled.
#include "widgets.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

using namespace UI;

static std::string told(const Widget& widget) {
	const Area area = widget.area();
	return fmt::format("{},{} {}x{}", area.at.x, area.at.y, area.size.x, area.size.y);
}

#define CHECK_AREA(widget, expected) CHECK(told(widget) == expected)

TEST_CASE_FIXTURE(Window800, "rows and columns share what is to spare") {
	auto& column = page.add<Column>(10).padded(20);
	auto& top = column.add<Row>(10);
	auto& narrow = top.add<Layer>().at_least(110, 30);
	auto& wide = top.add<Layer>().growing();
	auto& twice = top.add<Layer>().growing(2).at_least(0, 50);
	auto& rest = column.add<Layer>().growing();
	auto& low = column.add<Layer>().at_least(60, 40).standing(Stand::end, Stand::fill);
	root.lay_out();
	CHECK_AREA(narrow, "20,20 110x50");
	CHECK_AREA(wide, "140,20 210x50");
	CHECK_AREA(twice, "360,20 420x50");
	CHECK_AREA(rest, "20,80 760x450");
	CHECK_AREA(low, "720,540 60x40");

	// Who needs more than its share gets it; who is hidden takes no room, who is only transparent does.
	wide.min_size.x = 500;
	twice.opacity = 0;
	narrow.visible = false;
	root.lay_out();
	CHECK_AREA(wide, "20,20 500x50");
	CHECK_AREA(twice, "530,20 250x50");
}

TEST_CASE_FIXTURE(Window800, "heights follow from widths at once") {
	auto& frame = page.add<Panel>(BoxStyle{.pad = 10}).at_least(220).standing(Stand::centre, Stand::centre);
	auto& column = frame.add<Column>(0);
	auto& label = column.add<Label>("one two three four five six seven eight nine ten").wrapping();
	auto& below = column.add<Layer>().at_least(10, 10);
	root.lay_out();
	CHECK(label.size.x == 200);
	CHECK(label.size.y > 40);
	CHECK(below.position.y == label.size.y);
	CHECK(frame.size.y == label.size.y + 30);
	CHECK(frame.position == (root.size() - frame.size) * 0.5f);
	const float before = frame.size.y;
	label.text = "one";
	root.lay_out();
	CHECK(frame.size.y < before);
}

TEST_CASE_FIXTURE(Window800, "grids and wrapping rows") {
	auto& grid = page.add<Grid>(2, vec2(4)).standing(Stand::start, Stand::start);
	for (const vec2 size: {vec2(10, 20), vec2(30, 10), vec2(40, 5), vec2(5, 5)})
		grid.add<Layer>().at_least(size.x, size.y);
	auto& wrapping = page.add<WrappingRow>(vec2(4)).at_least(100).standing(Stand::start, Stand::start).moved(0, 100);
	for (int i = 0; i < 4; ++i) wrapping.add<Layer>().at_least(40, 10 + float(i));
	root.lay_out();
	CHECK_AREA(grid, "0,0 74x29");
	CHECK_AREA(*grid.children()[3], "44,24 30x5");
	CHECK_AREA(wrapping, "0,100 100x28");
	CHECK_AREA(*wrapping.children()[2], "0,115 40x13");
}

TEST_CASE_FIXTURE(Window800, "a widget that is scaled is found where it is seen") {
	auto& box = page.add<Layer>().at_least(100, 100).standing(Stand::free, Stand::free).pointed(Pointer::stop);
	box.position = {200, 200};
	box.scale = {0.5f, 2};
	auto& inner = box.add<Layer>().at_least(10, 10).standing(Stand::end, Stand::end).pointed(Pointer::stop);
	root.scale = 2;
	root.lay_out();
	CHECK_AREA(box, "225,150 50x200");
	CHECK_AREA(inner, "270,330 5x20");
	CHECK(root.at({272, 340}) == &inner);
	CHECK(root.at({210, 250}) == nullptr);
	CHECK(inner.from_root(inner.to_root({3, 4})) == vec2(3, 4));
	CHECK(root.size() == vec2(400, 300));
}

TEST_CASE_FIXTURE(Window800, "a list that is built anew keeps focus and scroll position") {
	auto& scroll = page.add<Scroll>().at_least(300, 200).standing(Stand::start, Stand::start);
	auto& list = scroll.add<Column>(4);
	int first = 0;
	const auto build = [&] {
		for (int i = first; i < 40; ++i)
			list.add<Button>("row", [] {}).named(fmt::format("row{}", i)).at_least(100, 40);
	};
	list.refill(build);
	root.set_branch(&scroll);
	root.set_focus(list.find("row20"));
	root.reveal(*root.focus());
	const vec2 scrolled = scroll.scrolled;
	CHECK(scrolled.y > 600);
	list.refill(build);
	play.frames();
	CHECK(root.focus() == list.find("row20"));
	CHECK(scroll.scrolled == scrolled);
	first = 21;  // row 20 is gone: the one in its place
	list.refill(build);
	play.frames();
	CHECK(root.focus()->place() == 18);
}

TEST_CASE_FIXTURE(Window800, "a list draws nothing above or below it, but the shadows of its first and last") {
	auto& scroll = page.add<Scroll>().at_least(300, 200).standing(Stand::start, Stand::start);
	scroll.add<Layer>().at_least(300, 600);
	for (const float at: {0.f, 200.f, 400.f}) {
		scroll.scrolled.y = at;
		root.lay_out();
		CHECK((scroll.clip_reach.top > 0) == (at == 0));
		CHECK((scroll.clip_reach.bottom > 0) == (at == 400));
		CHECK(scroll.clip_reach.left > 0);
	}
}

TEST_CASE_FIXTURE(Window800, "an arrow that leads to no widget scrolls the nearest list") {
	auto& rows = page.add<Column>(20);
	const auto list = [&]() -> Scroll& {
		auto& made = rows.add<Scroll>().at_least(200, 100);
		made.add<Layer>().at_least(10, 1000);
		return made;
	};
	Scroll &far = list(), &near = list();
	auto& button = rows.add<Button>("Close");
	root.set_branch(&page);
	root.set_focus(&button);
	play.frames();
	const auto goes = [&](Key arrow, const Scroll& moved) {
		const float before = moved.scrolled.y;
		play.tap(arrow);
		play.seconds(0.5);
		return moved.scrolled.y - before;
	};
	CHECK(goes(Key::down, near) > 50);
	CHECK(goes(Key::up, near) < -50);
	CHECK(goes(Key::right, near) == 0);
	CHECK(far.scrolled.y == 0);

	far.add<Button>("In the list").standing(Stand::start, Stand::start);
	play.tap(Key::up);
	CHECK(root.focus() != &button);
	button.disabled = true;
	CHECK(goes(Key::down, far) > 50);  // the list in which the focus is
	far.remove();
	button.visible = false;
	CHECK(goes(Key::down, near) > 50);  // nothing can be pressed at all
}

TEST_CASE_FIXTURE(Window800, "a sliding finger scrolls and presses nothing") {
	int pressed = 0;
	auto& scroll = page.add<Scroll>().at_least(300, 200).standing(Stand::start, Stand::start);
	auto& list = scroll.add<Column>(4);
	for (int i = 0; i < 40; ++i) list.add<Button>("buy", [&] { ++pressed; }).at_least(100, 40);
	play.frames();
	play.touch(0, {50, 150});
	play.frames();
	for (int i = 1; i <= 10; ++i) {
		play.drag(0, {50, 150 - 10 * i});
		play.frames();
	}
	CHECK(scroll.scrolled.y > 80);
	play.lift(0);
	play.frames();
	const float thrown = scroll.scrolled.y;
	CHECK(pressed == 0);
	play.frames(10);
	CHECK(scroll.scrolled.y > thrown);
	play.seconds(2);
	play.tap(vec2(50, 100));
	CHECK(pressed == 1);

	const float before = scroll.scrolled.y;
	play.point({50, 100});
	play.wheel(-2);
	play.seconds(0.5);
	CHECK(scroll.scrolled.y == doctest::Approx(before + 128));
}

TEST_CASE_FIXTURE(Window800, "a map is scrolled in both directions") {
	auto& scroll = page.add<Scroll>().at_least(300, 200).standing(Stand::start, Stand::start);
	scroll.sideways = true;
	auto& map = scroll.add<Layer>().at_least(1000, 900);
	auto& town = map.add<Layer>().at_least(20, 20).standing(Stand::free, Stand::free);
	town.position = {800, 700};
	root.reveal(town);
	CHECK(scroll.area().shared_with(town.area()).size == vec2(20));
	play.point({100, 100});
	play.press(Key::shift);
	play.wheel(20);
	play.seconds(1);
	play.release(Key::shift);
	CHECK(scroll.scrolled.x == 0);
	CHECK(scroll.scrolled.y > 500);
}

TEST_CASE_FIXTURE(Window800, "an open list stays in the window, however long it is") {
	std::vector<std::string> choices;
	for (int i = 0; i < 40; ++i) choices.push_back(fmt::format("choice {}", i));
	const Area window{vec2(0), root.size()};
	int chosen = -1;
	for (const Stand where: {Stand::start, Stand::end}) {
		auto& button = page.add<DropDown>(choices, 30, [&](int now) { chosen = now; }).standing(where, where);
		play.frames();
		play.click(button.area().centre());
		const Area list = root.popups.children()[0]->area();
		CHECK(list.shared_with(window) == list);
		CHECK(list.shared_with(button.area()).size.y == 0);
		CHECK(list.shared_with(root.focus()->area()).size.y > 20);  // the chosen one is in view
		play.tap(Key::down);
		play.tap(Key::enter);
		CHECK(chosen == 31);
		button.remove();
		chosen = -1;
	}
}
