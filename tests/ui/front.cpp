#include "scene/front.h"
#include "data/l10n.h"
#include "play.h"

#include <doctest/doctest.h>

namespace {
struct Played {
	explicit Played(Device device = {}, ivec2 window = {1280, 720}, Screens all = Front::samples())
		: on(device),
		  size(window),
		  screens(std::move(all)) {}
	Device on;
	ivec2 size;
	Screens screens;
	Front* front = nullptr;
	Play play{Front::made(front, on, "en", screens), size};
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

// ---- what a new screen needs
namespace {
class Almanac : public Screen {
public:
	explicit Almanac(UiRoot& root) : Screen(root), list(add<UI::Scroll>()) {
		list.add<UI::Layer>().at_least(10, 3000);  // nothing in it can be pressed
	}
	std::vector<Hint> hints() const override { return {{"x", "Half"}}; }
	void refresh() override { ++refreshed; }
	int refreshed = 0;
	UI::Scroll& list;
};

// A show over whatever is open.
class Bang : public Screen {
public:
	explicit Bang(UiRoot& root) : Screen(root) {
		const auto press = [this] { moment(), done.emit("again"); };
		add<UI::Button>("@{pad.confirm}", press).named("Again").centred();
	}
	void open(const Opening& how) override { moment = how.moment; }
	bool is_awaited() const override { return true; }
	bool lies_above() const override { return true; }
	std::function<void()> moment;
};
template <class Kind> std::unique_ptr<Screen> make(UiRoot& root) { return std::make_unique<Kind>(root); }

struct Library : Played {
	static Screens all() {
		Screens screens = Front::samples();
		screens.push_back({"almanac", make<Almanac>, "book", "ui.map", {Key::k}, {PadButton::guide}});
		screens.push_back({"bang", make<Bang>});
		return screens;
	}
	Library() : Played({}, {1280, 720}, all()) { front->play(), play.frames(2); }
	std::string answer = "none";
	int bursts = 0;
	static Task<> crack(Library& self) {
		self.answer = "none";
		self.answer = co_await self.ui.show("bang", {.moment = [&self] { ++self.bursts; }});
	}
};
}

TEST_CASE_FIXTURE(Library, "a row in the table gives a screen its key, its gamepad button and its place on the HUD") {
	const auto opened = [&] {
		const std::string name = ui.current_name();
		ui.close_screen(), play.frames(2);
		return name;
	};
	play.tap(Key::k), play.frames();
	CHECK(ui.hints() == std::vector<Hint>{{"X", "Half"}});  // the key, for who plays with keys
	ui.refresh_screen();
	CHECK(dynamic_cast<Almanac&>(*ui.current()).refreshed == 1);
	CHECK(opened() == "almanac");
	play.click(middle("HUD_almanac"));
	CHECK(opened() == "almanac");
	const int pad = play.plug_in("Xbox Wireless Controller");
	play.tap(pad, PadButton::guide), play.frames(10);
	CHECK(ui.hints().back() == Hint{"x", "Half"});
	play.press(pad, PadButton::down), play.seconds(0.5), play.release(pad, PadButton::down), play.frames();
	CHECK(dynamic_cast<Almanac&>(*ui.current()).list.scrolled.y > 50);
	CHECK(opened() == "almanac");
	play.tap(pad, PadButton::back), play.frames(2);
	CHECK(opened() == "map");
}

TEST_CASE("the table of screens names no key twice, and nothing that is not there") {
	std::vector<Key> keys;
	std::vector<PadButton> buttons;
	for (const ScreenRow& row: all_screens()) {
		CAPTURE(row.name);
		for (const Key key: row.keys) {
			CHECK(std::find(keys.begin(), keys.end(), key) == keys.end());
			keys.push_back(key);
		}
		for (const PadButton button: row.pad) {
			CHECK(std::find(buttons.begin(), buttons.end(), button) == buttons.end());
			buttons.push_back(button);
		}
		CHECK((row.pad.empty() || !row.keys.empty()));
		if (row.keys.empty()) continue;
		CHECK(!Kit::key_name(row.keys[0]).empty());
		CHECK(L::has(row.caption));
		const std::vector<std::string_view> icons = icon_names();
		CHECK(std::find(icons.begin(), icons.end(), row.icon) != icons.end());
	}
}

TEST_CASE_FIXTURE(Library, "a show above a screen has the keys to itself, answers, and goes with the screen") {
	ui.open_menu("inventory"), play.seconds(0.2);
	CHECK(focus() == "parsnip");
	front->scope.start(crack(*this)), play.frames(2);
	CHECK(focus() == "Again");
	play.tap(Key::e), play.tap(Key::escape), ui.go_back(), play.frames();
	CHECK(ui.current_name() == "inventory");
	CHECK(answer == "none");
	play.tap(Key::space), play.frames(2);
	CHECK(answer == "again");
	CHECK(bursts == 1);
	CHECK(focus() == "parsnip");

	front->scope.start(crack(*this)), play.frames(2);
	ui.close_screen(), play.frames(2);
	CHECK(answer.empty());
	CHECK(bursts == 1);
	CHECK(!ui.blocks_world());
	play.tap(Key::e), play.frames(2);
	CHECK(focus() == "parsnip");
}

TEST_CASE_FIXTURE(Farm, "a module's layer: over the world as it wishes, over a screen with the keys to itself") {
	int backs = 0, keys = 0;
	const Ref<UI::Widget> clock = ui.add_layer({});
	play.frames();
	CHECK(!ui.blocks_world());
	play.click({640, 200});
	CHECK(front->presses == 1);
	play.tap(Key::e), play.frames(2), play.tap(Key::e), play.frames(2);
	CHECK(!ui.blocks_world());

	const auto back = [&] { ++backs; };
	const auto key = [&](const Event& event) { return event.key == Key::k && ++keys; };
	const Ref<UI::Widget> reel = ui.add_layer({.room = {2560, 700}, .blocks = true, .key = key, .back = back});
	reel->add<UI::Button>("Pull").named("Pull");
	play.frames(2);
	CHECK(ui.blocks_time());
	CHECK(reel->scale.x == 0.5f);
	CHECK(focus() == "Pull");
	play.press(Key::k), play.tap(Key::escape), play.tap(Key::e), play.frames();
	CHECK(keys == 1);
	CHECK(backs == 2);
	CHECK(ui.current_name().empty());
	for (const bool shown: {false, true}) {
		reel->visible = shown, play.frames(2);
		CHECK(ui.blocks_world() == shown);
	}
	reel->remove(), play.frames();
	CHECK(!ui.blocks_world());

	ui.open_menu("inventory"), play.seconds(0.2);
	const vec2 close = middle("Close");
	const Ref<UI::Widget> over = ui.add_layer({.back = back});
	play.frames(2), play.tap(Key::escape), play.tap(Key::space), play.click(close);
	CHECK(backs == 3);
	CHECK(ui.current_name() == "inventory");
	ui.close_screen(), play.frames();
	CHECK(!over);
	CHECK(clock);
}

TEST_CASE_FIXTURE(Farm, "messages: one short line at a time, and a card above the footer") {
	const auto toasts = [&] {
		std::string all;
		for (const UI::Interface::Seen& seen: ui.widgets.seen())
			if (seen.widget->parent() && seen.widget->parent()->kind() == std::string_view("toast"))
				all += seen.words.text;
		return all;
	};
	ui.toast("one"), play.frames();
	ui.open_menu("inventory"), ui.toast("two"), play.frames();
	CHECK(toasts() == "two");
	ui.close_screen(), ui.toast("three"), play.frames();
	CHECK(toasts() == "three");

	ui.open_menu("inventory"), ui.set_input_mode(InputMode::pad, L::Pad::xbox), play.seconds(0.2);
	ui.tooltip->show_text(*ui.widgets.focus(), "Long", "1\n2\n3\n4\n5\n6\n7\n8\n9\n10\n11\n12\n13\n14\n15\n16\n17");
	play.frames(2);
	CHECK(ui.tooltip->visible);
	CHECK(ui.tooltip->area().end().y <= ui.widgets.page.find("Hints")->area().at.y);
}

static Task<> read_letter(UiRoot& ui, bool& read) {
	co_await ui.show("letter", {.with = Letter{.title = "Hello"}});
	read = true;
}
static Task<> watch_night(UiRoot& ui, bool& slept) {
	co_await ui.fade_out(0.1f);
	co_await ui.show("summary");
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
	write(std::string(120, 'x').c_str());
	const std::string alone = L::f("chat.offline", std::string(120, 'x'));
	CHECK(ui.chat->children()[0]->children()[1]->words().text == "Me: " + alone);  // with its ending
	ui.chat->children()[0]->children()[1]->remove(), play.frames();
	write("/HEART"), write("   ");
	CHECK(lines() == 1);
	play.tap(Key::t);
	CHECK(ui.blocks_world());
	CHECK(!ui.blocks_time());
	play.tap(Key::escape);
	CHECK(!ui.blocks_world());  // and no screen opened
	play.tap(Key::t), front->presses = 0;
	play.click({640, 200});
	CHECK(!ui.blocks_world());
	CHECK(front->presses == 0);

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
