#include "scene/front.h"
#include "api/online.h"
#include "data/l10n.h"
#include "game/words.h"
#include "play.h"

#include <doctest/doctest.h>

namespace {
struct Played {
	explicit Played(Device device = {}, ivec2 window = {1280, 720}) : on(device), size(window) {}
	Device on;
	ivec2 size;
	Front* front = nullptr;
	Play play{Front::made(front, on), size};
	UiRoot& ui = front->ui;
	StandInGame& game = front->game;

	vec2 middle(const char* name) {
		UI::Widget* widget = ui.widgets.page.find(name);
		CHECK(widget);
		return !widget ? vec2(-1) : ui.widgets.to_pixels(widget->area().centre());
	}
	std::string focus() { return ui.widgets.focus() ? ui.widgets.focus()->name : ""; }
};
struct Farm : Played {
	Farm() { front->play(), play.frames(); }
};
using Answers = std::vector<int>;
}

TEST_CASE_FIXTURE(Farm, "one screen is open at a time, and keys close it") {
	std::vector<std::string> closed;
	const Listener listener = ui.screen_closed.listen([&](const std::string& name) { closed.push_back(name); });
	play.tap(Key::e);
	CHECK(ui.current_name() == "inventory");
	CHECK(ui.blocks_time());
	CHECK(!ui.open_menu("map"));  // another one is open
	CHECK(ui.current_name() == "inventory");
	play.tap(Key::e);
	CHECK(!ui.blocks_world());

	// The game menu goes with E on any page, but not while somebody writes.
	CHECK(ui.open_menu("map"));
	play.click(middle("Search"));
	play.tap(Key::e);
	CHECK(ui.current_name() == "map");
	play.tap(Key::escape);
	CHECK(closed == std::vector<std::string>{"inventory", "map"});
	CHECK(!ui.open_menu("no such screen"));
	CHECK(ui.open_menu("journal"));
	CHECK(!ui.open_menu("journal"));
	CHECK(ui.current_name().empty());
}

TEST_CASE_FIXTURE(Farm, "a talk is read page by page, and a question is answered") {
	front->say("$hOne page of words.|  |A second page.");
	play.frames();
	CHECK(ui.blocks_time());
	CHECK(ui.dialogue->typing());
	play.tap(Key::space);  // the rest of the page
	CHECK(!ui.dialogue->typing());
	CHECK(front->answers.empty());
	play.tap(Key::space);
	CHECK(ui.dialogue->typing());
	play.seconds(1);
	CHECK(!game.sounds.empty());  // it ticks while it is written
	play.tap(Key::e);
	CHECK(front->answers == Answers{-9});
	CHECK(!ui.blocks_world());

	front->ask("Which one?", {"This", "That", "None"});
	play.seconds(1), play.tap(Key::enter);
	CHECK(focus() == "Choice0");
	play.tap(Key::down), play.tap(Key::space);
	front->ask("Which one?", {"This", "That", "None"});
	play.seconds(1), play.tap(Key::enter), play.seconds(0.5);
	play.click(middle("Choice2"));
	CHECK(front->answers == Answers{-9, 1, 2});
}

TEST_CASE_FIXTURE(Farm, "a confirmation is asked at once, whole, and Escape is its last answer") {
	front->ask("Leave | or stay?", {"Leave", "Stay"}, true);
	play.frames();
	CHECK(ui.dialogue->confirming());
	CHECK(!ui.dialogue->typing());
	play.tap(Key::escape);
	CHECK(front->answers == Answers{1});
}

TEST_CASE_FIXTURE(Farm, "talks wait for one another, and the night ends them all") {
	front->say("First."), front->ask("Second?", {"Yes"}), front->say("Third.");
	play.seconds(0.5), play.tap(Key::space);
	CHECK(front->answers == Answers{-9});
	CHECK(ui.dialogue->is_open());
	ui.end_conversation();
	play.frames();
	CHECK(front->answers == Answers{-9, -1, -9});
	CHECK(!ui.blocks_world());

	// Whoever asks may go before there is an answer: the next one speaks.
	front->ask("Gone?", {"Yes"});
	front->scope.stop();
	CHECK(!ui.dialogue->is_open());
	front->say("Here.");
	play.frames();
	CHECK(ui.dialogue->is_open());
}

TEST_CASE_FIXTURE(Farm, "many answers scroll inside the window") {
	front->ask("Which floor?", std::vector<std::string>(26, "Down, and then a little farther down"));
	play.seconds(1), play.tap(Key::space), play.seconds(0.5);
	const UI::Area box = ui.dialogue->find("Card")->area();
	CHECK(box.at.y >= 0);
	CHECK(box.end().y <= ui.widgets.size().y);
	for (int i = 0; i < 25; ++i) play.tap(Key::down);
	CHECK(focus() == "Choice25");
	const UI::Area last = ui.widgets.focus()->area();
	CHECK(last.end().y < box.end().y);
	play.tap(Key::space);
	CHECK(front->answers == Answers{25});
}

static Task<> read_letter(UiRoot& ui, bool& read) {
	co_await ui.show_letter({.title = "Hello"});
	read = true;
}
static Task<> watch_night(UiRoot& ui, bool& slept) {
	co_await ui.fade_out(0.1f);
	co_await ui.day_summary({});
	slept = true;
}

TEST_CASE_FIXTURE(Farm, "letters and nights end only by themselves") {
	bool read = false, slept = false;
	front->scope.start(read_letter(ui, read));
	play.seconds(0.2);
	CHECK(ui.current_name() == "letter");
	ui.close_screen();  // when the game is left: what the letter brings is not lost
	play.frames();
	CHECK(read);
	CHECK(ui.current_name().empty());

	front->scope.start(watch_night(ui, slept));
	play.seconds(1);
	CHECK(ui.current_name() == "summary");
	ui.close_screen(), ui.go_back();
	play.frames();
	play.seconds(3);
	CHECK(!slept);
	play.click(middle("Next"));
	CHECK(play.until([&] { return slept; }, 1));
	play.frames();
	CHECK(!ui.blocks_world());
	CHECK(ui.mouse_over_ui());  // the window is dark, and stays so until somebody fades in
}

TEST_CASE_FIXTURE(Played, "a letter that the title shows goes with it") {
	bool read = false;
	ui.show_title();
	front->ui.current()->start(read_letter(ui, read));
	play.seconds(0.2);
	CHECK(ui.current_name() == "letter");
	front->play();
	play.frames();
	CHECK(!ui.blocks_world());
	CHECK(!read);
}

TEST_CASE_FIXTURE(Farm, "another language: the open screen comes back on its page") {
	ui.open_menu("skills");
	const Ref<Screen> before = *ui.current();
	play.seconds(0.2);
	play.click(middle("Lang_es"));
	play.frames(2);
	CHECK(L::current() == "es");
	CHECK(!before);
	CHECK(ui.current_name() == "skills");
	CHECK(ui.current()->tab() == "skills");
	L::set_lang("en", false);
}

TEST_CASE("everything is as large as the window and the device ask for") {
	struct {
		vec2 window;
		Device device;
		float preference, scale;
	} const cases[] = {
		{{1920, 1080}, {}, 1, 1},
		{{2560, 1440}, {}, 1, 1440.f / 1100},
		{{1280, 720}, {}, 1.4f, 1.4f},
		{{900, 720}, {}, 1, 0.9f},
		{{2400, 1080}, {true, 2.625f}, 1, 2.25f},
		{{3840, 2160}, {false, 2}, 1, 2},
		{{1, 1}, {}, 1, 1},
	};
	for (const auto& [window, device, preference, scale]: cases)
		CHECK(UiRoot::scale_for(window, device, preference) == doctest::Approx(scale));
}

TEST_CASE_FIXTURE(Farm, "a screen covers the window and is drawn smaller where there is too little room") {
	ui.open_menu("inventory");
	play.frames();
	CHECK(ui.current()->size == vec2(1280, 720));
	ui.set_input_mode(InputMode::pad, L::Pad::xbox);
	play.frames();
	CHECK(ui.current()->scale.x == doctest::Approx(666.f / 670));
	CHECK(ui.current()->size == vec2(1288, 670));
	ui.set_input_mode(InputMode::mouse, L::Pad::generic);

	for (const auto& [wanted, kept]: {std::pair(1.43f, 1.4f), {0.93f, 0.95f}, {0.5f, 0.7f}, {1.f, 1.f}}) {
		ui.set_scale_preference(wanted);
		CHECK(ui.scale_preference() == doctest::Approx(kept));
	}
}

TEST_CASE_FIXTURE(Farm, "a tooltip stands by what it tells of, inside the window") {
	ui.open_menu("inventory");
	play.frames();
	CHECK(!ui.tooltip->visible);
	for (const char* name: {"parsnip", "rusty_sword", "wood"}) {
		play.point(middle(name)), play.frames(2);
		CHECK(ui.tooltip->visible);
		const UI::Area card = ui.tooltip->area();
		CHECK(card.end().x <= ui.widgets.size().x - 8);
		CHECK(card.end().y <= ui.widgets.size().y - 8);
	}
	play.point({2, 2}), play.frames(2);
	CHECK(!ui.tooltip->visible);
}

TEST_CASE_FIXTURE(Farm, "the chat: what is written, and what is an emote") {
	const auto lines = [&] { return ui.chat->children()[0]->children().size(); };
	const auto write = [&](const char* text) {
		play.tap(Key::t);
		play.type(text), play.tap(Key::enter), play.frames();
	};
	write("Anybody here?");
	CHECK(lines() == 1);
	CHECK(!ui.blocks_world());
	write("/HEART"), write("   ");
	CHECK(lines() == 1);
	play.tap(Key::t);
	CHECK(ui.blocks_world());
	CHECK(!ui.blocks_time());
	play.tap(Key::escape);
	CHECK(!ui.blocks_world());  // and no screen opened

	ui.add_line("@{common.farmer}", std::string(300, 'x') + "@{chat.me}");
	const std::string text = ui.chat->children()[0]->children()[1]->words().text;
	CHECK(text == "Farmer: " + std::string(120, 'x'));
	ui.add_line("@{chat.me}", "@{chat.me}");  // nobody writes into our texts
	CHECK(ui.chat->children()[0]->children()[2]->words().text == "@{chat.me}: @{chat.me}");
	for (int i = 0; i < 8; ++i) ui.add_line("Mina", "!");
	CHECK(lines() == 7);
	play.seconds(9.1);
	CHECK(lines() == 0);
}

TEST_CASE_FIXTURE(Farm, "a talk over a screen: nothing behind it can be pressed") {
	ui.open_menu("inventory");
	play.seconds(0.2);
	const vec2 close = middle("Close");
	front->say("Look here.|And here.");
	play.seconds(1), play.click(close);  // reads on
	CHECK(ui.dialogue->typing());
	CHECK(ui.current_name() == "inventory");
	play.seconds(1), play.tap(close);
	CHECK(!ui.dialogue->is_open());
	play.tap(close);
	CHECK(ui.current_name().empty());
}

TEST_CASE("no text is cut, and nothing lies outside the window") {
	struct {
		ivec2 window;
		Device device;
	} const windows[] = {{{1280, 720}, {}}, {{3840, 2160}, {}}, {{1000, 560}, {}}, {{2400, 1080}, {true, 2.625f}}};
	for (const auto& each: windows) {
		const ivec2 window = each.window;
		Played farm(each.device, window);
		farm.front->play();
		UiRoot& ui = farm.ui;
		const auto check = [&](const char* state) {
			farm.play.seconds(0.5);
			for (const UI::Interface::Seen& seen: ui.widgets.seen()) {
				INFO(state << " " << L::current() << " " << window.x << ": " << seen.widget->kind() << " "
						   << seen.words.text);
				CHECK(!seen.clipped);
				CHECK((!seen.off || seen.words.text.empty()));
			}
		};
		for (const std::string_view language: L::LANGS) {
			L::set_lang(language, false);
			farm.front->ask(
				"@{shops.travel_cart.greeting} @{items.melon_seeds.desc}", {"@{pad.confirm}", "@{pad.discover}"});
			ui.set_input_mode(InputMode::pad, L::Pad::playstation);
			check("talk");
			ui.dialogue->read_on(), ui.dialogue->read_on(), check("question");
			ui.end_conversation();
			ui.open_menu("inventory"), check("screen");
			ui.close_screen();
			ui.open_chat(), check("chat");
			farm.play.tap(Key::escape);
		}
		L::set_lang("en", false);
	}
}
