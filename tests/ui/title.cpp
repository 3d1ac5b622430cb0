#include "base/files.h"
#include "data/l10n.h"
#include "engine/sound/sound.h"
#include "players/play.h"
#include "stages/front.h"
#include "state/save_system.h"

#include <doctest/doctest.h>

#include <filesystem>

using namespace UI;

namespace {
void forget_farms() {
	std::filesystem::remove_all(Files::data_path(""));
	std::filesystem::create_directories(Files::data_path(""));
}

struct Title {
	explicit Title(std::function<void()> before = {}, Device device = {}, ivec2 size = {1280, 720}) {
		forget_farms();
		if (before) before();
		play = std::make_unique<Play>(Front::made(front, device), size);
		front->ui.show_title();
		play->seconds(0.1);
	}
	~Title() {
		play.reset();
		forget_farms();
	}

	template <class Kind = Button> Kind& find(const char* name) {
		Widget* widget = front->ui.widgets.page.find(name);
		CHECK(widget);
		return static_cast<Kind&>(*widget);
	}
	void click(const char* name) {
		UiRoot& ui = front->ui;
		ui.widgets.reveal(find<Widget>(name));
		play->frames();
		play->click(ui.widgets.to_pixels(find<Widget>(name).area().centre()));
		play->frames(2);
	}
	void write(const char* field, const char* text) {
		click(field);
		play->type(text);
	}
	const std::string& written(const char* field) { return find<TextField>(field).text(); }

	Front* front = nullptr;
	std::unique_ptr<Play> play;
};

void save_larkfield() {
	GameState farm = GameState::new_game({.name = "Mina", .farm = "Larkfield"}, 3);
	farm.year = 12;
	farm.season = Season::spring;
	farm.day = 28;  // as long as a date gets
	CHECK(SaveSystem::save_local(farm));
}
}

TEST_CASE_FIXTURE(Title, "from the title through creator and letter to a new farm") {
	click("Start");
	CHECK(front->ui.widgets.focus() == &find<Widget>("NameEdit"));
	click("StartButton");  // nobody without a name
	CHECK(front->ui.current_name() == "title");
	play->type("\u3000\u3000");
	click("StartButton");  // blanks of a Japanese keyboard
	CHECK(front->ui.current_name() == "title");
	play->tap(Key::backspace);
	play->tap(Key::backspace);
	play->type(" $Mi|na {12}345678 ");
	CHECK(written("NameEdit") == " Mina 123456");
	write("PetEdit", "0123456789abc");
	CHECK(written("PetEdit") == "0123456789");
	click("Dog");
	click("CreatorLook");
	click("Before9");  // hair: backwards from the first to the last
	click("Toggle14");
	click("Toggle16");
	click("After18");
	click("Before18");
	click("Before18");
	click("Before18");
	CHECK(find("Toggle14").text.shown() == L::t("title_screen.build_creator.15"));
	click("StartButton");
	CHECK(front->ui.current_name() == "letter");
	CHECK(!front->game.state);
	click("Close");
	play->seconds(0.5);
	CHECK(front->game.state);
	if (!front->game.state) return;
	const Profile& made = front->game.state->profile;
	CHECK(made.name == "Mina 123456");
	CHECK(made.farm == L::t("title_screen.start_new.2"));
	CHECK(made.pet == PetKind::dog);
	CHECK(made.pet_name == "0123456789");
	CHECK(made.look.hair_style == HairStyle::bald);
	CHECK((made.look.dress && made.look.glasses));
	CHECK(made.look.hat == Hat::bandana);
	CHECK(front->ui.current_name().empty());
	CHECK(!front->ui.widgets.page.find("Wordmark"));
}

TEST_CASE("a saved farm goes on, or gives way when the player says so") {
	Title title(save_larkfield);
	CHECK(title.find("Continue").text.shown().find("Larkfield") != std::string::npos);
	for (int i = 0; i < 2; ++i) {
		title.click("Start");
		title.write("NameEdit", "Jo");
		title.click("StartButton");
		CHECK(title.front->ui.dialogue->is_open());
		title.play->seconds(0.5);
		CHECK(title.front->ui.widgets.focus() == &title.find<Widget>("Choice1"));  // a hurried press costs no farm
		if (i == 0) title.play->tap(Key::escape);
		else title.click("Choice0");
		CHECK(title.front->ui.current_name() == (i == 0 ? "title" : "letter"));
		if (i == 0) title.click("Back");
	}

	Title again(save_larkfield);
	again.click("Continue");
	again.play->seconds(0.5);
	CHECK(again.front->game.state);
	CHECK((again.front->game.state && again.front->game.state->profile.farm == "Larkfield"));
}

TEST_CASE("a save that can't be read is told of, and the one before it goes on") {
	const std::string last = Files::data_path("farm_save.dat"), before = Files::data_path("farm_save.bak");
	Title title([&] {
		save_larkfield();
		save_larkfield();
		CHECK(Files::replace(last, "12:nonsense"));
	});
	CHECK(title.find("Continue").text.shown().find("Larkfield") != std::string::npos);
	CHECK(title.find<UI::Label>("Status").text.shown() == L::t("title_screen.older"));

	Title lost([&] {
		for (const std::string& each: {last, before}) CHECK(Files::replace(each, "12:nonsense"));
	});
	CHECK(!lost.front->ui.widgets.page.find("Continue"));
	CHECK(lost.find<UI::Label>("Status").text.shown() == L::t("title_screen.unreadable"));
}

TEST_CASE("the player's volumes are there again at the next start") {
	const Title title(
		[] { CHECK(Files::replace(Files::data_path("settings.cfg"), "[audio]\nMaster=loud\nMusic=0.25\nSFX=7\n")); });
	Mixer& mixer = Sound::mixer();
	CHECK(mixer.volume(Mixer::master) == 1);  // what can't be read changes nothing
	CHECK(mixer.volume(Mixer::music) == 0.25f);
	CHECK(mixer.volume(Mixer::effects) == 1);
	mixer.set_volume(Mixer::music, 1);
}

TEST_CASE_FIXTURE(Title, "a gamepad alone begins a farm, and needs no letters") {
	const int pad = play->plug_in("Xbox Wireless Controller");
	const UI::Interface& widgets = front->ui.widgets;
	const auto focus = [&] { return widgets.focus() ? widgets.focus()->name : ""; };
	const auto tap = [&](PadButton button) {
		play->tap(pad, button);
		play->frames(2);
	};
	const auto go = [&](PadButton way, const char* to) {
		for (int i = 0; i < 12 && focus() != to; ++i) tap(way);
		CHECK(focus() == std::string(to));
	};
	go(PadButton::down, "Start");
	tap(PadButton::a);
	tap(PadButton::b);
	CHECK(!find<Widget>("Creator").visible);
	go(PadButton::down, "Start");
	tap(PadButton::a);
	go(PadButton::up, "CreatorLook");
	tap(PadButton::a);
	go(PadButton::down, "Value9");
	tap(PadButton::a);
	go(PadButton::down, "Back");
	go(PadButton::right, "StartButton");
	tap(PadButton::a);
	CHECK(front->ui.current_name() == "letter");
	tap(PadButton::a);
	CHECK(front->ui.current_name() == "letter");  // the second half of a double press leaves it open to be read
	play->seconds(0.7);
	tap(PadButton::a);
	play->seconds(0.5);
	CHECK(front->game.state);
	if (!front->game.state) return;
	CHECK(front->game.state->profile.name == L::t("common.farmer"));
	CHECK(front->game.state->profile.look.hair_style == HairStyle::bob);
}

TEST_CASE_FIXTURE(Title, "a window that shrinks to nothing for a moment takes no page away") {
	click("Start");
	play->type("Mina");
	for (const ivec2 size: {ivec2(1, 1), ivec2(1280, 720)}) {
		play->resize(size);
		play->frames(2);
	}
	CHECK(find<Widget>("Creator").visible);
	CHECK(written("NameEdit") == "Mina");
}

TEST_CASE_FIXTURE(Title, "with a gamepad one sees what A would press") {
	const auto marked = [&](const char* name) {  // by a ring in dark gold, just beside it on the paper
		const UI::Area area = find<Widget>(name).area();
		const vec2 beside = front->ui.widgets.to_pixels({area.at.x - 2, area.centre().y});
		return play->look().at(int(beside.x), int(beside.y))[2] < 150;
	};
	const int pad = play->plug_in("Xbox Wireless Controller");
	play->frames(2);
	CHECK(marked("Start"));
	play->tap(pad, PadButton::a);
	play->tap(pad, PadButton::b);  // to the creator and back
	play->click({640, 20});
	play->frames(2);
	CHECK(!marked("Start"));
	play->tap(pad, PadButton::right_shoulder);
	play->frames(2);
	CHECK(marked("LoadFarm"));
}

TEST_CASE_FIXTURE(Title, "looks and pet outlive a change of language; the back button leads to the title first") {
	click("Start");
	click("Dog");
	click("CreatorLook");
	click("After9");
	CHECK(front->ui.go_back());
	CHECK(!front->ui.go_back());
	L::set_lang("es", false);
	play->frames(3);
	click("Start");
	write("NameEdit", "Jo");
	click("StartButton");
	click("Close");
	play->seconds(0.5);
	CHECK(front->game.state);
	if (!front->game.state) return;
	const Profile& made = front->game.state->profile;
	CHECK(made.look.hair_style == HairStyle::bob);
	CHECK(made.pet_name == "Canela");
}

TEST_CASE("every word of the title and the creator has its room") {
	struct {
		Device device;
		ivec2 size;
	} screens[] = {{{}, {1280, 720}}, {{}, {3840, 2160}}, {{true, 2.625f}, {2400, 1080}}, {{}, {1024, 768}}};
	for (const auto& screen: screens) {
		Title title(save_larkfield, screen.device, screen.size);
		for (const std::string_view language: L::LANGS) {
			L::set_lang(language, false);
			title.play->frames(3);
			for (const char* press: {"", "Start", "CreatorLook", "StartButton"}) {  // the last one asks
				if (press == std::string_view("StartButton")) title.find<TextField>("NameEdit").set_text("Mina");
				if (*press) title.find(press).press();
				title.play->seconds(0.2);
				for (const Interface::Seen& seen: title.front->ui.widgets.seen()) {
					CAPTURE(language);
					CAPTURE(screen.size.x);
					CAPTURE(seen.words.text);
					CHECK((!seen.clipped && !seen.off));
				}
			}
			title.play->tap(Key::escape);
		}
	}
}
