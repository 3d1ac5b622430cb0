#include "ui/screen.h"

std::unique_ptr<Screen> make_letter(UiRoot&), make_summary(UiRoot&), make_title(UiRoot&);

const Screens& all_screens() {
	using enum PadButton;
	static const Screens all = {
		{"inventory", nullptr, "bag", "ui.bag", {Key::e, Key::i, Key::escape}, {y, start}},
		{"map", nullptr, "map", "ui.map", {Key::m}, {back}},
		{"journal", nullptr, "quest", "ui.journal", {Key::f, Key::j}},
		{"letter", make_letter},
		{"summary", make_summary},
		{"title", make_title},
	};
	return all;
}
