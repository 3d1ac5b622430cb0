#include "shot.h"

#include "data/l10n.h"
#include "engine/app.h"
#include "game/words.h"
#include "ui/item_slot.h"
#include "ui/kit.h"

namespace {
// Every state of a slot, on paper and on glass, in the sizes that are used.
struct SlotSheet : Program {
	Tasks tasks;
	UI::Interface root{tasks};
	SlotSheet() {
		Kit::set_theme();
		auto& page = root.page.add<UI::Column>(16).centred();
		for (const bool glass: {false, true})
			for (const float side: {64.f, 48.f})
				fill(page.add<UI::Panel>(glass ? Kit::glass() : Kit::window()), glass, side);
	}
	static void fill(UI::Widget& into, bool glass, float side) {
		auto& row = into.add<UI::Row>(6);
		const auto add = [&](Slot stack) -> ItemSlot& {
			auto& slot = row.add<ItemSlot>(GameUI::nobody()).at_least(side, side);
			slot.on_glass = glass;
			slot.set_slot(std::move(stack));
			return slot;
		};
		add({}).hot_label = "1";
		add(Stack{"parsnip", 1}).hot_label = "2";
		add(Stack{"melon", 12, 1}).selected = true;
		add(Stack{"wine", 999, 2}).hot_label = "=";
		add(Stack{"salad", 5, 3}).accent = Kit::GREEN;
		add(Stack{"watering_can", 1, 0, {.lv = 2, .water = 35}});
		add(Stack{"stone", 40}).dimmed = true;
		add({}).dimmed = true;
		add({}).index = ItemSlot::RING;
	}
	bool event(Stage stage, const Event& event) override { return root.event(stage, event); }
	void frame(double seconds) override { tasks.frame(seconds), tasks.end_frame(), root.frame(seconds); }
	void draw() override { root.draw(); }
};
}

static const Shot slots("slots", "language=ko|en|zh|ja|es", [](const Wanted& wanted) {
	connect_words();
	L::set_lang(wanted.text("language", "en"), false);
	App::close();
	if (!App::open({"", wanted.size}, [] { return std::make_unique<SlotSheet>(); })) return Picture();
	for (int i = 0; i < 3; ++i) App::step(0.1, i == 2);
	return App::picture();
});
