// Screens and layers: which is open, who has the keys, and how large they are.
#include "on_screen.h"

#include "data/l10n.h"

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
		const auto press = [this] {
			moment();
			done.emit("again");
		};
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
	Library() : Played({}, {1280, 720}, all()) {
		front->play();
		play.frames(2);
	}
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
		ui.close_screen();
		play.frames(2);
		return name;
	};
	play.tap(Key::k);
	play.frames();
	CHECK(ui.hints() == std::vector<Hint>{{"X", "Half"}});  // the key, for who plays with keys
	ui.refresh_screen();
	CHECK(dynamic_cast<Almanac&>(*ui.current()).refreshed == 1);
	CHECK(opened() == "almanac");
	play.click(middle("HUD_almanac"));
	CHECK(opened() == "almanac");
	const int pad = play.plug_in("Xbox Wireless Controller");
	play.tap(pad, PadButton::guide);
	play.frames(10);
	CHECK(ui.hints().back() == Hint{"x", "Half"});
	play.press(pad, PadButton::down);
	play.seconds(0.5);
	play.release(pad, PadButton::down);
	play.frames();
	CHECK(dynamic_cast<Almanac&>(*ui.current()).list.scrolled.y > 50);
	CHECK(opened() == "almanac");
	play.tap(pad, PadButton::back);
	play.frames(2);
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
	ui.open_menu("inventory");
	play.seconds(0.2);
	CHECK(focus() == "parsnip");
	front->scope.start(crack(*this));
	play.frames(2);
	CHECK(focus() == "Again");
	play.tap(Key::e);
	play.tap(Key::escape);
	ui.go_back();
	play.frames();
	CHECK(ui.current_name() == "inventory");
	CHECK(answer == "none");
	play.tap(Key::space);
	play.frames(2);
	CHECK(answer == "again");
	CHECK(bursts == 1);
	CHECK(focus() == "parsnip");

	front->scope.start(crack(*this));
	play.frames(2);
	ui.close_screen();
	play.frames(2);
	CHECK(answer.empty());
	CHECK(bursts == 1);
	CHECK(!ui.blocks_world());
	play.tap(Key::e);
	play.frames(2);
	CHECK(focus() == "parsnip");
}

TEST_CASE_FIXTURE(Farm, "a module's layer: over the world as it wishes, over a screen with the keys to itself") {
	int backs = 0, keys = 0;
	const Ref<UI::Widget> clock = ui.add_layer({});
	play.frames();
	CHECK(!ui.blocks_world());
	play.click({640, 200});
	CHECK(front->presses == 1);
	play.tap(Key::e);
	play.frames(2);
	play.tap(Key::e);
	play.frames(2);
	CHECK(!ui.blocks_world());

	const auto back = [&] { ++backs; };
	const auto key = [&](const Event& event) { return event.key == Key::k && ++keys; };
	const Ref<UI::Widget> reel = ui.add_layer({.room = {2560, 700}, .blocks = true, .key = key, .back = back});
	reel->add<UI::Button>("Pull").named("Pull");
	play.frames(2);
	CHECK(ui.blocks_time());
	CHECK(reel->scale.x == 0.5f);
	CHECK(focus() == "Pull");
	play.press(Key::k);
	play.tap(Key::escape);
	play.tap(Key::e);
	play.frames();
	CHECK(keys == 1);
	CHECK(backs == 2);
	CHECK(ui.current_name().empty());
	for (const bool shown: {false, true}) {
		reel->visible = shown;
		play.frames(2);
		CHECK(ui.blocks_world() == shown);
	}
	reel->remove();
	play.frames();
	CHECK(!ui.blocks_world());

	ui.open_menu("inventory");
	play.seconds(0.2);
	const vec2 close = middle("Close");
	const Ref<UI::Widget> over = ui.add_layer({.back = back});
	play.frames(2);
	play.tap(Key::escape);
	play.tap(Key::space);
	play.click(close);
	CHECK(backs == 3);
	CHECK(ui.current_name() == "inventory");
	ui.close_screen();
	play.frames();
	CHECK(!over);
	CHECK(clock);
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
