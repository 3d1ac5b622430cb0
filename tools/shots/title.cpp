// The title with all that it leads to, and the picture behind it in a window of any shape.
#include "base/files.h"
#include "data/l10n.h"
#include "front.h"
#include "game/elsewhere.h"
#include "state/save_system.h"
#include "ui/title/scene.h"

namespace {
struct Wall : Program {
	Wall() { ui.page.add<TitleScene>(); }
	void frame(double seconds) override {
		tasks.frame(seconds);
		ui.frame(seconds);
		tasks.go_on();
	}
	void draw() override { ui.draw(); }
	Tasks tasks;
	UI::Interface ui{tasks};
};
}

static const Shot wall("title_scene", "frames=1 every=1 (seconds)" STRIP, [](const Wanted& wanted) {
	App::close();
	if (!App::open({"", wanted.size}, [] { return std::make_unique<Wall>(); })) return Picture();
	Film film(wanted, 1, 1);
	App::step(1);
	return film.roll([](double seconds) { App::step(seconds, false); }, App::picture);
});

static const Shot title("title",
	"language=ko|en|zh|ja|es state=title|saved|older|unread|names|looks|replace|letter phone=1 (touch, density 2.625) "
	"pad=1",
	[](const Wanted& wanted) {
		const std::string state = wanted.text("state", "title");
		const std::string file = Files::data_path("farm_save.dat");
		for (int saves = state == "older" ? 2 : state == "saved" || state == "replace"; saves > 0; --saves)
			(void)SaveSystem::save_local(
				GameState::new_game({.name = "Mina", .farm = L::t("title_screen.start_new.2")}, 7));
		if (state == "unread" || state == "older") (void)Files::replace(file, "?");
		Front* const front = open_front(wanted);
		if (!front) return Picture();
		App::step(0.1, false);
		front->ui.show_title();
		const auto press = [&](const char* name) {
			App::step(0.1, false);
			static_cast<UI::Button*>(front->ui.widgets.page.find(name))->press();
		};
		if (state == "names" || state == "looks" || state == "replace") press("Start");
		if (state == "looks") press("CreatorLook");
		if (state == "replace" || state == "letter") {
			if (state == "letter") press("Start");
			static_cast<UI::TextField*>(front->ui.widgets.page.find("NameEdit"))->set_text("Mina");
			press("StartButton");
		}
		if (wanted.number("pad", 0) > 0) front->ui.set_input_mode(InputMode::pad, L::Pad::xbox);
		std::remove(file.c_str());
		std::remove(Files::data_path("farm_save.bak").c_str());
		for (int i = 0; i < 8; ++i) App::step(0.2, i == 7);
		return App::picture();
	});

static const Shot elsewhere(
	"elsewhere", "language=ko|en|zh|ja|es: a second copy of the game", [](const Wanted& wanted) {
		App::close();
		if (!App::open({"", wanted.size}, [] { return std::make_unique<Elsewhere>(); })) return Picture();
		App::step(0.1, false);
		return App::picture();
	});
