#include "ui/screen.h"

std::unique_ptr<Screen> make_bundles(UiRoot&), make_geode(UiRoot&), make_journal(UiRoot&), make_letter(UiRoot&),
	make_museum(UiRoot&), make_shop(UiRoot&), make_summary(UiRoot&), make_title(UiRoot&);

const Screens& all_screens() {
	using enum PadButton;
	static const Screens all = {
		{"inventory", nullptr, "bag", "ui.bag", {Key::e, Key::i, Key::escape}, {y, start}},
		{"map", nullptr, "map", "ui.map", {Key::m}, {back}},
		{"journal", make_journal, "quest", "ui.journal", {Key::f, Key::j}},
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
