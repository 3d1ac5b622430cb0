// The game's menu with its tabs, and the chest.
#include "data/l10n.h"
#include "front.h"
#include "maps/maps.h"
#include "stages/farms.h"

static void fill_chest(StandInGame& game) {
	MapState& map = game.state->map_state("farmhouse");
	game.here.emplace(Ctx{*game.state, "farmhouse", Maps::get_def("farmhouse"), map, game.rng});
	Placed chest{.id = "chest"};
	chest.items.emplace(GameState::SLOTS);
	for (size_t i = 0; i < 17; ++i) (*chest.items)[i] = game.state->inventory[(i * 7 + 12) % GameState::SLOTS];
	map.objects.set({5, 5}, chest);
}

static const Shot menus("menus",
	"language=ko|en|zh|ja|es tab=inventory|crafting|cooking|skills|social|collections|map|options|chest farm=rich|new "
	"phone=1 pad=1 press=NAME (of a button, a slot or a card; several with commas) point=NAME frames=0 (of a strip) "
	"every=0.1 (seconds)" STRIP,
	[](const Wanted& wanted) {
		Front* const front = open_front(wanted, all_screens());
		if (!front) return Picture();
		front->game.continue_game(Sample::farm(wanted.text("farm", "rich") == "rich"));
		fill_chest(front->game);
		if (wanted.number("pad", 0) > 0) {
			front->ui.set_input_mode(InputMode::pad, L::Pad::xbox);
			Input::send({.kind = Event::key_down, .mark = Gamepad::MARK, .key = Key::shift});  // the focus is marked
		}
		const std::string tab = wanted.text("tab", "inventory");
		front->ui.open_menu(tab, {.of = tab == "chest" ? "5,5" : ""});
		for (int i = 0; i < 3; ++i) App::step(0.2, false);
		Film film(wanted);
		std::string press = wanted.text("press");
		while (!press.empty()) {
			const size_t end = std::min(press.find(','), press.size());
			UI::Widget* const button = front->ui.widgets.page.find(press.substr(0, end));
			if (button) front->ui.widgets.set_focus(button);
			press.erase(0, end + 1);
			const double passed =
				press.empty() && film.frames > 0 ? 0.001 : 0.05;  // a strip shows what the last one does
			for (const Event::Kind kind: {Event::key_down, Event::key_up}) {
				Input::send({.kind = kind, .mark = Gamepad::MARK, .key = Key::space});
				App::step(passed, false);
			}
		}
		if (film.frames > 0) return roll(*front, film);
		if (const UI::Widget* widget = front->ui.widgets.page.find(wanted.text("point", "-")))
			Input::send({.kind = Event::mouse_move, .at = front->ui.widgets.to_pixels(widget->area().centre())});
		for (int i = 0; i < 60; ++i) App::step(0.1, i % 6 == 5);
		return App::picture();
	});
