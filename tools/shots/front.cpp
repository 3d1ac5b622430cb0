#include "shot.h"

#include "data/l10n.h"
#include "front.h"
#include "stages/people.h"

static std::vector<std::string> floors() {
	std::vector<std::string> all;
	for (int floor = 0; floor <= 125; floor += 5) all.push_back(std::to_string(floor));
	return all;
}

static void read_to_answers(Front& front) {
	for (int i = 0; i < 9 && !front.ui.dialogue->choosing(); ++i) {
		App::step(0.1, false);
		front.ui.dialogue->read_on();
	}
}

static void act(Front& front, const std::string& state, const std::string& mood, size_t villager) {
	const std::vector<Look> people = Sample::villagers();
	const Speaker somebody{"@{common.farmer}", people[villager % people.size()]};
	const std::string words = (mood.empty() ? "" : "$" + mood) + "@{shops.store.greeting} @{items.melon_seeds.desc}";
	const std::vector<std::string> answers = {
		"@{items.parsnip_seeds.name}", "@{items.potato_seeds.name}", "@{pad.cancel}"};
	if (state == "title") return front.ui.show_title();
	front.play();
	if (state == "talk") front.say(words, somebody);
	if (state == "notice") front.say("@{items.melon_seeds.desc}");
	if (state == "ask") {
		front.ask("@{shops.store.greeting}", answers);
		read_to_answers(front);
	}
	if (state == "floors") {
		front.ask("@{pad.choose}", floors());
		read_to_answers(front);
	}
	if (state == "confirm") front.ask("@{shops.store.greeting}", {"@{pad.confirm}", "@{pad.cancel}"}, true);
	if (state == "screen" || state == "tip") front.ui.open_menu("inventory");
	if (state == "tip") {
		App::step(0.1, false);
		UI::Interface& widgets = front.ui.widgets;
		Input::send(
			{.kind = Event::mouse_move, .at = widgets.to_pixels(widgets.page.find("watering_can")->area().centre())});
	}
	if (state == "chat") {
		front.ui.add_line("Mina", "@{chat.placeholder}");
		front.ui.add_line("@{common.farmer}", L::t("shops.store.greeting"));
		front.ui.open_chat();
	}
}

static const Shot front("front",
	"language=ko|en|zh|ja|es state=title|talk|notice|ask|floors|confirm|screen|tip|chat mood=h|s|u|l|a villager=3 "
	"pad=xbox|playstation|nintendo|generic phone=1 (touch, density 2.625) frames=0 (of a strip) every=0.1 "
	"(seconds)" STRIP,
	[](const Wanted& wanted) {
		Front* const shown = open_front(wanted);
		if (!shown) return Picture();
		App::step(0.2, false);
		const std::string pad = wanted.text("pad");
		if (!pad.empty()) {
			shown->ui.set_input_mode(InputMode::pad, Gamepad::family_for(pad));
			Input::send({.kind = Event::key_down, .mark = Gamepad::MARK, .key = Key::shift});  // the focus is marked
		}
		act(*shown, wanted.text("state", "talk"), wanted.text("mood"), size_t(wanted.number("villager", 3)));
		Film film(wanted);
		if (film.frames > 0) return roll(*shown, film);
		for (int i = 0; i < 12; ++i) App::step(0.2, i == 11);
		return App::picture();
	});
