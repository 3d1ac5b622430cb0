#include "engine/ui/ui.h"
#include "play.h"

#include "base/rng.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

using namespace UI;

namespace {
// A window of 800 x 600 with nothing but widgets in it.
struct Bare : Program {
	Tasks tasks;
	Interface root{tasks};
	bool event(Stage stage, const Event& event) override {
		const bool taken = root.event(stage, event);
		if (!taken && stage == Stage::rest) ++left_over;
		return taken;
	}
	void frame(double seconds) override { tasks.frame(seconds), tasks.go_on(), root.frame(seconds); }
	void draw() override { root.draw(); }
	int left_over = 0;
};

struct Window800 {
	Bare* bare = nullptr;
	Play play{[this] {
				  auto made = std::make_unique<Bare>();
				  bare = made.get();
				  return made;
			  },
		{800, 600}};
	Interface& root = bare->root;
	Layer& page = root.page;
};

std::string told(const Widget& widget) {
	const Area area = widget.area();
	return fmt::format("{},{} {}x{}", area.at.x, area.at.y, area.size.x, area.size.y);
}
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
	wide.min_size.x = 500, twice.opacity = 0, narrow.visible = false;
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
	box.position = {200, 200}, box.scale = {0.5f, 2};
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

TEST_CASE_FIXTURE(Window800, "a button needs press and release") {
	int pressed = 0;
	auto& button = page.add<Button>("Go", [&] { ++pressed; }).at_least(100, 40).standing(Stand::start, Stand::start);
	auto& over = page.add<Layer>().at_least(50, 50).standing(Stand::end, Stand::end).pointed(Pointer::stop);
	play.frames();
	play.click({50, 20});
	CHECK(pressed == 1);
	CHECK(root.focus() == nullptr);
	CHECK(button.hovered());

	play.press(MouseButton::left), play.frames(), play.point({300, 300}), play.frames();
	CHECK(!button.held());
	play.release(MouseButton::left), play.frames();
	CHECK(pressed == 1);
	play.press(MouseButton::left), play.frames(), play.point({50, 20}), play.release(MouseButton::left), play.frames();
	CHECK(pressed == 1);

	play.press(MouseButton::left), play.frames(), play.focus(false), play.frames();  // looked away meanwhile
	root.set_focus(&button);
	play.press(Key::space), play.frames(), play.focus(false), play.frames();
	CHECK(pressed == 1);
	play.tap(Key::space);
	CHECK(pressed == 2);

	button.disabled = true, pressed = 1;
	play.click({50, 20});
	CHECK(pressed == 1);
	CHECK(button.hovered());

	bare->left_over = 0;
	play.click({790, 590});  // stopped, though nobody wants it
	CHECK(over.hovered());
	CHECK(bare->left_over == 1);  // the movement
	play.click({790, 300});
	CHECK(bare->left_over == 4);
}

TEST_CASE_FIXTURE(Window800, "what lies under a resting pointer is asked anew when widgets move") {
	std::string seen;
	auto& box = page.add<Layer>().at_least(100, 100).standing(Stand::free, Stand::free).pointed(Pointer::pass);
	box.calls().hover = [&](bool in) { seen += in ? "in " : "out "; };
	play.point({50, 50}), play.frames();
	box.position.x = 200, play.frames();
	box.position.x = 0, play.frames();
	box.remove();
	CHECK(seen == "in out in out ");
}

TEST_CASE_FIXTURE(Window800, "the focus moves to the nearest one that way, and is lost with its widget") {
	auto& grid = page.add<Grid>(3, vec2(10)).standing(Stand::start, Stand::start);
	std::string told_focus;
	for (int i = 0; i < 9; ++i) {
		auto& button = grid.add<Button>(fmt::format("{}", i)).named(fmt::format("b{}", i)).at_least(60, 40);
		button.calls().focus = [&, i](bool has) { told_focus += fmt::format("{}{} ", has ? "+" : "-", i); };
	}
	play.tap(Key::right);
	CHECK(!root.focus());  // no branch: arrows are for others
	root.set_branch(&grid);
	const auto name = [&] { return root.focus() ? root.focus()->name : "none"; };
	play.tap(Key::right);
	CHECK(name() == "b0");
	play.tap(Key::right), play.tap(Key::down);
	CHECK(name() == "b4");
	play.tap(Key::left), play.tap(Key::left), play.tap(Key::up);
	CHECK(name() == "b0");
	play.press(Key::shift), play.tap(Key::tab), play.release(Key::shift), play.frames();
	CHECK(name() == "b8");

	told_focus.clear();
	grid.find("b8")->disabled = true, play.frames();
	CHECK(name() == "none");
	root.set_focus(grid.find("b4"));
	grid.find("b4")->remove();
	CHECK(name() == "none");
	root.set_focus(grid.find("b5"));
	grid.visible = false, play.frames();
	CHECK(told_focus == "-8 +4 -4 +5 -5 ");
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
	root.set_focus(list.find("row20")), root.reveal(*root.focus());
	const vec2 scrolled = scroll.scrolled;
	CHECK(scrolled.y > 600);
	list.refill(build), play.frames();
	CHECK(root.focus() == list.find("row20"));
	CHECK(scroll.scrolled == scrolled);
	first = 21;  // row 20 is gone: the one in its place
	list.refill(build), play.frames();
	CHECK(root.focus()->place() == 18);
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
	root.set_branch(&page), root.set_focus(&button), play.frames();
	const auto goes = [&](Key arrow, const Scroll& moved) {
		const float before = moved.scrolled.y;
		play.tap(arrow), play.seconds(0.5);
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
	far.remove(), button.visible = false;
	CHECK(goes(Key::down, near) > 50);  // nothing can be pressed at all
}

TEST_CASE_FIXTURE(Window800, "a press beside a text field ends the typing, and nothing else") {
	auto& field = page.add<TextField>("name").standing(Stand::start, Stand::start);
	play.frames(), play.click({50, 15});
	CHECK(root.focus() == &field);
	bare->left_over = 0, play.click({600, 400});
	CHECK(!root.focus());
	CHECK(bare->left_over == 1);  // the movement
	play.click({600, 400});
	CHECK(bare->left_over > 2);
}

TEST_CASE_FIXTURE(Window800, "a sliding finger scrolls and presses nothing") {
	int pressed = 0;
	auto& scroll = page.add<Scroll>().at_least(300, 200).standing(Stand::start, Stand::start);
	auto& list = scroll.add<Column>(4);
	for (int i = 0; i < 40; ++i) list.add<Button>("buy", [&] { ++pressed; }).at_least(100, 40);
	play.frames();
	play.touch(0, {50, 150}), play.frames();
	for (int i = 1; i <= 10; ++i) play.drag(0, {50, 150 - 10 * i}), play.frames();
	CHECK(scroll.scrolled.y > 80);
	play.lift(0), play.frames();
	const float thrown = scroll.scrolled.y;
	CHECK(pressed == 0);
	play.frames(10);
	CHECK(scroll.scrolled.y > thrown);
	play.seconds(2);
	play.tap(vec2(50, 100));
	CHECK(pressed == 1);

	const float before = scroll.scrolled.y;
	play.point({50, 100}), play.wheel(-2), play.seconds(0.5);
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
	play.point({100, 100}), play.press(Key::shift), play.wheel(20), play.seconds(1), play.release(Key::shift);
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
		play.tap(Key::down), play.tap(Key::enter);
		CHECK(chosen == 31);
		button.remove(), chosen = -1;
	}
}

TEST_CASE_FIXTURE(Window800, "widgets come and go from their own callbacks") {
	auto& row = page.add<Row>().standing(Stand::start, Stand::start);
	Ref<Widget> second;
	row.add<Button>("a", [&] { row.remove_children(), second = row.add<Button>("b", [&] { row.remove(); }); })
		.at_least(80, 40);
	play.frames();
	play.click({40, 20});
	CHECK(second);
	play.click({20, 20});
	CHECK(!second);
	CHECK(page.children().empty());
}

TEST_CASE_FIXTURE(Window800, "what a widget began ends with it") {
	struct Growing : Layer {
		Task<> grow() {
			for (;;) {
				size_now += 1;
				co_await next_frame();
			}
		}
		float size_now = 0;
	};
	auto& widget = page.add<Growing>();
	widget.start(widget.grow());
	widget.opacity = 0;
	widget.animation().change(widget.opacity, 1.f, 0.2, Ease::linear);
	play.frames(6);
	CHECK(widget.size_now >= 6);
	CHECK(widget.opacity == doctest::Approx(0.5f).epsilon(0.05));
	widget.remove();
	const float reached = widget.size_now;  // its memory lasts until the frame ends
	bare->tasks.frame(0.1);
	CHECK(widget.size_now == reached);
}

TEST_CASE_FIXTURE(Window800, "the whole interface is torn down and built again") {
	page.add<TextField>("name");
	for (int i = 0; i < 3; ++i) {
		Bare* const old = bare;
		App::restart(), play.frames(2);
		CHECK(bare != nullptr);
		CHECK(bare->root.page.children().empty());
		bare->root.page.add<Button>("again");
		(void)old;
	}
}

TEST_CASE_FIXTURE(Window800, "text is written, chosen, copied and taken back") {
	std::string changes, sent;
	auto& field = page.add<TextField>("name", 8).standing(Stand::start, Stand::start).at_least(200);
	field.changed = [&](const std::string& text) { changes += text + "|"; };
	field.submitted = [&](const std::string& text) { sent = text; };
	play.frames();
	play.type("x");
	CHECK(field.text() == "");  // without the focus
	play.click({100, 15});
	CHECK(root.focus() == &field);
	play.type("한a é");
	CHECK(changes == "한|한a|한a |한a é|");
	play.tap(Key::space);  // a key alone writes nothing
	play.press(Key::shift), play.tap(Key::left), play.tap(Key::left), play.release(Key::shift);
	const auto with_ctrl = [&](Key key) {
		play.press(Key::ctrl), play.tap(key), play.release(Key::ctrl), play.frames();
	};
	with_ctrl(Key::x);
	CHECK(field.text() == "한a");
	with_ctrl(Key::v), with_ctrl(Key::v), with_ctrl(Key::v), with_ctrl(Key::v);
	CHECK(field.text() == "한a é é é");             // no more than eight letters
	CHECK(field.words().text == "한a é é é  8/8");  // and it says so
	with_ctrl(Key::z);
	CHECK(field.text() == "한a é é");
	CHECK(field.words().text == "한a é é");
	with_ctrl(Key::a), play.type("b"), play.tap(Key::home), play.type("a"), play.tap(Key::del);
	CHECK(field.text() == "a");

	Input::send({.kind = Event::composition, .words = "ㅎ", .caret = 1});
	play.frames();
	CHECK(field.text() == "a");
	play.type("하"), play.tap(Key::enter);
	CHECK(sent == "a하");
	play.click({500, 500});
	CHECK(!root.focus());
}

TEST_CASE_FIXTURE(Window800, "letters are stretched while a size changes, and made anew when it rests") {
	auto& panel = page.add<Panel>().standing(Stand::centre, Stand::centre);
	panel.add<Label>("Quenmoor");
	play.frames(), play.look(), play.look();
	const int made = Fonts::counts().glyphs;
	for (int i = 0; i < 10; ++i) panel.scale = vec2(0.5f + 0.04f * float(i)), play.frames(), play.look();
	CHECK(Fonts::counts().glyphs == made);
	play.frames(), play.look();
	CHECK(Fonts::counts().glyphs > made);
}

// Callbacks add, hide and remove whatever they like while keys, mouse and fingers go on.
TEST_CASE_FIXTURE(Window800, "nothing breaks whatever happens from within callbacks") {
	Rng rng(7);
	const auto number = [&](int below) { return int(rng.whole(0, below - 1)); };
	const auto any = [&]() -> Widget& {
		Widget* at = &page;
		while (!at->children().empty() && number(4) > 0)
			at = at->children()[size_t(number(int(at->children().size())))].get();
		return *at;
	};
	std::function<void()> act;
	const auto make = [&](Widget& in) -> Widget& {
		switch (number(9)) {
		case 0: return in.add<Row>();
		case 1: return in.add<Column>();
		case 2: return in.add<Scroll>().at_least(150, 80);
		case 3: return in.add<Grid>(3);
		case 4: return in.add<TextField>("name");
		case 5: return in.add<Slider>(0.f, 1.f, 0.1f, 0.5f, [&](float) { act(); });
		case 6: return in.add<DropDown>(std::vector<std::string>{"a", "b", "c"}, 0, [&](int) { act(); });
		case 7: return in.add<Label>("some words to wrap").wrapping(60);
		default: return in.add<Button>("press", [&] { act(); });
		}
	};
	int acts = 0;
	act = [&] {
		if (++acts % 50 > 40) return;  // acts that cause acts come to an end
		Widget& one = any();
		switch (number(7)) {
		case 0:
			if (&one != &page) one.remove();
			break;
		case 1: one.visible = &one == &page || number(3) > 0; break;
		case 2: one.disabled = &one != &page && number(3) == 0; break;
		case 3: one.refill([&] { make(one), make(one); }); break;
		case 4: root.set_focus(&one), root.reveal(one); break;
		case 5: root.set_branch(number(2) ? &one : nullptr); break;
		default: {
			Widget& added = make(one);
			added.calls().hover = [&](bool) { act(); };
			added.calls().focus = [&](bool) { act(); };
			added.calls().resize = [&] { act(); };
		}
		}
	};
	for (int i = 0; i < 1500; ++i) {
		const vec2 at(float(number(800)), float(number(600)));
		switch (number(9)) {
		case 0: play.press(MouseButton::left); break;
		case 1: play.release(MouseButton::left); break;
		case 2: play.touch(0, at); break;
		case 3: play.drag(0, at); break;
		case 4: play.lift(0); break;
		case 5: play.wheel(number(3) - 1); break;
		case 6:
			play.tap(std::vector{Key::tab, Key::down, Key::right, Key::enter, Key::escape}[size_t(number(5))]);
			break;
		case 7: act(); break;
		default: play.point(at);
		}
		play.frames();
		const Widget* focus = root.focus();
		if (focus && !(focus->shown() && !focus->disabled)) FAIL_CHECK("the focus is on what is not there");
		if (i % 100 == 0) play.look();
		if (page.children().size() > 30) page.remove_children();
	}
	CHECK(acts > 200);
	act = [] {};
	page.remove_children(), root.set_focus(nullptr);
}
