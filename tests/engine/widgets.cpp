// What widgets do when they are pressed, typed into, and taken away.
#include "widgets.h"

#include "base/rng.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

using namespace UI;

TEST_CASE_FIXTURE(Window800, "a button needs press and release") {
	int pressed = 0;
	auto& button = page.add<Button>("Go", [&] { ++pressed; }).at_least(100, 40).standing(Stand::start, Stand::start);
	auto& over = page.add<Layer>().at_least(50, 50).standing(Stand::end, Stand::end).pointed(Pointer::stop);
	play.frames();
	play.click({50, 20});
	CHECK(pressed == 1);
	CHECK(root.focus() == nullptr);
	CHECK(button.hovered());

	play.press(MouseButton::left);
	play.frames();
	play.point({300, 300});
	play.frames();
	CHECK(!button.held());
	play.release(MouseButton::left);
	play.frames();
	CHECK(pressed == 1);
	play.press(MouseButton::left);
	play.frames();
	play.point({50, 20});
	play.release(MouseButton::left);
	play.frames();
	CHECK(pressed == 1);

	play.press(MouseButton::left);
	play.frames();
	play.focus(false);
	play.frames();  // looked away meanwhile
	root.set_focus(&button);
	play.press(Key::space);
	play.frames();
	play.focus(false);
	play.frames();
	CHECK(pressed == 1);
	play.tap(Key::space);
	CHECK(pressed == 2);

	play.press(MouseButton::left);
	play.frames();
	button.visible = false;  // the page was closed under the pointer
	play.frames();
	play.release(MouseButton::left);
	play.frames();
	CHECK(pressed == 2);
	button.visible = true;

	button.disabled = true;
	pressed = 1;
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
	play.point({50, 50});
	play.frames();
	box.position.x = 200;
	play.frames();
	box.position.x = 0;
	play.frames();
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
	play.tap(Key::right);
	play.tap(Key::down);
	CHECK(name() == "b4");
	play.tap(Key::left);
	play.tap(Key::left);
	play.tap(Key::up);
	CHECK(name() == "b0");
	play.press(Key::shift);
	play.tap(Key::tab);
	play.release(Key::shift);
	play.frames();
	CHECK(name() == "b8");

	told_focus.clear();
	grid.find("b8")->disabled = true;
	play.frames();
	CHECK(name() == "none");
	root.set_focus(grid.find("b4"));
	grid.find("b4")->remove();
	CHECK(name() == "none");
	root.set_focus(grid.find("b5"));
	grid.visible = false;
	play.frames();
	CHECK(told_focus == "-8 +4 -4 +5 -5 ");
}

TEST_CASE_FIXTURE(
	Window800, "up and down go from row to row, past no shorter one and into nothing that is scrolled away") {
	auto& all = page.add<Row>(10.f).standing(Stand::start, Stand::start);
	auto& list = all.add<Scroll>().at_least(200, 150).add<Column>(10.f);
	auto& form = all.add<Column>(10.f);
	const auto add = [](Widget& into, const char* name, float wide) {
		into.add<Button>(name).named(name).at_least(wide, 40).standing(Stand::start, Stand::start);
	};
	for (const char* name: {"l1", "l2", "l3", "l4", "l5", "l6"}) add(list, name, 200);
	Widget *rows[3], &grid = form.add<Grid>(3, vec2(10));
	for (Widget*& row: rows) row = &form.add<Row>(100.f);
	for (const char* name: {"g1", "g2", "g3", "g4"}) add(grid, name, 60);
	for (const char* name: {"a1", "a2", "a3"}) add(*rows[0], name, 40);
	for (const char* name: {"b1", "b2"}) add(*rows[1], name, 60);
	for (const char* name: {"c1", "c2", "c3"}) add(*rows[2], name, 40);
	root.set_branch(&all);
	play.frames();
	root.reveal(*list.find("l6"));
	struct {
		const char* from;
		Key arrow;
		const char* to;
	} const cases[] = {{"g1", Key::up, "g1"}, {"g2", Key::down, "g4"}, {"g4", Key::down, "a1"}, {"a3", Key::down, "b2"},
		{"c3", Key::up, "b2"}, {"c1", Key::down, "c1"}, {"l6", Key::down, "l6"}, {"l2", Key::up, "l1"}};
	for (const auto& one: cases) {
		CAPTURE(one.from);
		root.set_focus(all.find(one.from));
		root.move_focus(one.arrow);
		CHECK(root.focus()->name == one.to);
	}
}

TEST_CASE_FIXTURE(Window800, "a press beside a text field ends the typing, and with the left button nothing else") {
	auto& field = page.add<TextField>("name").standing(Stand::start, Stand::start);
	play.frames();
	play.click({50, 15});
	CHECK(root.focus() == &field);
	bare->left_over = 0;
	play.click({600, 400});
	CHECK(!root.focus());
	CHECK(bare->left_over == 1);  // the movement
	play.click({600, 400});
	CHECK(bare->left_over > 2);

	play.click({50, 15});
	bare->left_over = 0;
	play.click({600, 400}, MouseButton::right);  // but the right button means the world as well
	CHECK(!root.focus());
	CHECK(bare->left_over > 2);
}

TEST_CASE_FIXTURE(Window800, "widgets come and go from their own callbacks") {
	auto& row = page.add<Row>().standing(Stand::start, Stand::start);
	Ref<Widget> second;
	row.add<Button>("a",
		   [&] {
			   row.remove_children();
			   second = row.add<Button>("b", [&] { row.remove(); });
		   })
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
		App::restart();
		play.frames(2);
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
	play.press(Key::shift);
	play.tap(Key::left);
	play.tap(Key::left);
	play.release(Key::shift);
	const auto with_ctrl = [&](Key key) {
		play.press(Key::ctrl);
		play.tap(key);
		play.release(Key::ctrl);
		play.frames();
	};
	with_ctrl(Key::x);
	CHECK(field.text() == "한a");
	with_ctrl(Key::v);
	with_ctrl(Key::v);
	with_ctrl(Key::v);
	with_ctrl(Key::v);
	CHECK(field.text() == "한a é é é");             // no more than eight letters
	CHECK(field.words().text == "한a é é é  8/8");  // and it says so
	with_ctrl(Key::z);
	CHECK(field.text() == "한a é é");
	CHECK(field.words().text == "한a é é");
	with_ctrl(Key::a);
	play.type("b");
	play.tap(Key::home);
	play.type("a");
	play.tap(Key::del);
	CHECK(field.text() == "a");

	Input::send({.kind = Event::composition, .words = "ㅎ", .caret = 1});
	play.frames();
	CHECK(field.text() == "a");
	play.type("하");
	play.tap(Key::enter);
	CHECK(sent == "a하");
	play.click({500, 500});
	CHECK(!root.focus());
}

TEST_CASE_FIXTURE(Window800, "letters are stretched while a size changes, and made anew when it rests") {
	auto& panel = page.add<Panel>().standing(Stand::centre, Stand::centre);
	panel.add<Label>("Quenmoor");
	play.frames();
	play.look();
	play.look();
	const int made = Fonts::counts().glyphs;
	for (int i = 0; i < 10; ++i) {
		panel.scale = vec2(0.5f + 0.04f * float(i));
		play.frames();
		play.look();
	}
	CHECK(Fonts::counts().glyphs == made);
	play.frames();
	play.look();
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
		case 3:
			one.refill([&] {
				make(one);
				make(one);
			});
			break;
		case 4:
			root.set_focus(&one);
			root.reveal(one);
			break;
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
	page.remove_children();
	root.set_focus(nullptr);
}
