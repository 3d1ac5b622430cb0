// Items as the interface gets them: in pictures cut from one sheet.
#include "shot.h"

#include "data/items.h"
#include "engine/app.h"
#include "engine/ui/ui.h"
#include "ui/icon_forge.h"
#include "ui/kit.h"

namespace {
struct Slots : Program {
	Slots(int columns, float side, size_t from, size_t count) {
		Kit::set_theme();
		auto& grid = ui.page.add<UI::Panel>().add<UI::Grid>(columns, vec2(6)).centred();
		for (const Item& item: ITEMS) {
			if (from > 0 && from--) continue;
			if (count-- == 0) break;
			auto& slot = grid.add<UI::Panel>(Kit::box(Kit::SLOT, Kit::SLOT_EDGE, 1, 4, 0, 4));
			icons.bind(slot.add<UI::Image>(UI::Art(), vec2(side)), std::string(item.id));
		}
	}
	void frame(double seconds) override { tasks.frame(seconds), icons.frame(), ui.frame(seconds), tasks.end_frame(); }
	void draw() override { ui.draw(); }
	Tasks tasks;
	UI::Interface ui{tasks};
	IconForge icons;
};
}

static const Shot slots("slots", "columns=14 side=44 from=0 count=126: icons of items as they are shown in slots",
	[](const Wanted& wanted) {
		App::close();
		Slots* shown = nullptr;
		const auto make = [&] {
			auto made = std::make_unique<Slots>(int(wanted.number("columns", 14)), wanted.number("side", 44),
				size_t(wanted.number("from", 0)), size_t(wanted.number("count", 126)));
			shown = made.get();
			return made;
		};
		if (!App::open({"", wanted.size}, make)) return Picture();
		do App::step(0.1, false);
		while (shown->icons.working());
		App::step(0.1);
		return App::picture();
	});
