// Any screen of the game, by its name in the table.
#include "shot.h"

#include "front.h"

static const Shot screen("screen",
	"name=journal tab= of= (as it is opened) language=ko|en|zh|ja|es pad=xbox|playstation|nintendo|generic "
	"phone=1 (touch, density 2.625)",
	[](const Wanted& wanted) {
		Front* const shown = open_front(wanted, all_screens());
		if (!shown) return Picture();
		shown->play();
		App::step(0.2, false);
		if (const std::string pad = wanted.text("pad"); !pad.empty())
			shown->ui.set_input_mode(InputMode::pad, Gamepad::family_for(pad));
		if (!shown->ui.open_menu(wanted.text("name", "journal"), {.tab = wanted.text("tab"), .of = wanted.text("of")}))
			return Picture();
		for (int i = 0; i < 12; ++i) App::step(0.2, i == 11);
		return App::picture();
	});
