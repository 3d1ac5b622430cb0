#include "ui/screen.h"

std::unique_ptr<Screen> make_bundles(UiRoot&), make_chest(UiRoot&), make_game_menu(UiRoot&), make_geode(UiRoot&),
	make_journal(UiRoot&), make_letter(UiRoot&), make_museum(UiRoot&), make_shop(UiRoot&), make_summary(UiRoot&),
	make_title(UiRoot&);

const Screens& all_screens() {
	using enum PadButton;
	static const Screens all = {
		{"inventory", make_game_menu, "bag", "ui.bag", {Key::e, Key::i, Key::escape}, {y, start}},
		{"map", make_game_menu, "map", "ui.map", {Key::m}, {back}},
		{"journal", make_journal, "quest", "ui.journal", {Key::f, Key::j}, {right_stick}},
		{"crafting", make_game_menu},
		{"skills", make_game_menu},
		{"social", make_game_menu},
		{"collections", make_game_menu},
		{"options", make_game_menu},
		{"cooking", make_game_menu},
		{"chest", make_chest},
		{"bundles", make_bundles},
		{"geode", make_geode},
		{"letter", make_letter},
		{"museum", make_museum},
		{"shop", make_shop},
		{"summary", make_summary},
		{"title", make_title},
	};
	return all;
}
