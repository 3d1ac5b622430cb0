#include "shot.h"

#include "data/l10n.h"
#include "engine/app.h"
#include "front.h"
#include "stages/sample.h"
#include "stages/visit.h"
#include "ui/kit/item_slot.h"
#include "ui/kit/kit.h"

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
	void frame(double seconds) override {
		tasks.frame(seconds);
		tasks.go_on();
		root.frame(seconds);
	}
	void draw() override { root.draw(); }
};
}

static const Shot hud_slots("hud_slots", "language=ko|en|zh|ja|es", [](const Wanted& wanted) {
	App::close();
	if (!App::open({"", wanted.size}, [] { return std::make_unique<SlotSheet>(); })) return Picture();
	for (int i = 0; i < 3; ++i) App::step(0.1, i == 2);
	return App::picture();
});

// ---- the HUD over the world
static GameState moment(const std::string& state) {
	GameState game = GameState::new_game({.name = "Mina", .farm = "Stonebrook"}, 7);
	if (state == "first") return game;
	game.days_played = game.day = 12;
	game.time = 1240;
	game.money = 12450;
	game.backpack = 24;
	game.energy = 148;
	game.location.map = "farm";
	const Stack more[] = {{"parsnip", 12, 1}, {"melon_seeds", 30}, {"salad", 2, 3}, {"wine", 4, 2}, {"wood", 240}};
	for (const Stack& stack: more)
		if (const auto free = std::find(game.inventory.begin(), game.inventory.end(), Slot());
			free != game.inventory.end())
			*free = stack;
	game.buffs.push_back({.src = "salad", .minutes = 120, .text = "+2"});
	game.stats.counts["crops"] = 3;
	if (state == "mine") {
		game.location.map = "mine_35";
		game.health = 22;
		game.energy = 31;
		game.time = 2410;
		game.weather = Weather::storm;
	}
	return game;
}

static Picture world(const Wanted& wanted, const GameState& state) {
	View view;
	view.size = wanted.size;
	Visit visit(view, state.location.map.starts_with("mine") ? "mine_entrance" : "farm");
	visit.set(state.weather, state.season, state.time);
	Sample::aim(view.camera, visit.middle);
	visit.sky.follow(visit.middle, visit.middle);
	for (int i = 0; i < 100; ++i) visit.sky.step(0.05f);
	view.draw();
	return view.read();
}

static void tell(UiRoot& ui, const std::string& state) {
	if (state == "mine") {
		ui.set_boss(L::t("items.stardrop.name"), L::t("maps.names.mine_entrance"), 0.62f);
		ui.set_mine_chip("×3  ·  12  ·  0:48");
		ui.hurt_flash(0.8f);
	}
	if (state == "tip") {
		const UI::Widget* slot = ui.hud->find("Hot_7");
		Input::send({.kind = Event::mouse_move, .at = ui.widgets.to_pixels(slot->area().centre())});
	}
	if (state != "messages") return;
	ui.notify_item("wood", 15);
	ui.notify_item("parsnip", 1, 2);
	ui.notify_item("wood", 5);
	ui.notify_text(L::t("ui.step.water"), "5f9e3f");
	ui.notify_text(L::t("items.backpack.desc"), "c8553d");
	ui.toast(L::t("farm_rules.water_any.2"));
	ui.show_banner(L::t("maps.names.farm"));
	ui.set_hint(L::t("farm_rules.can_plant.2"));
	ui.set_charge(0.6f);
}

static const Shot hud("hud",
	"language=ko|en|zh|ja|es state=first|farm|messages|mine|tip season=spring|summer|fall|winter time=1200 "
	"pad=xbox|playstation|nintendo|generic phone=1 (touch, density 2.625) larger=0.7..1.4 plain=1 (without the world)",
	[](const Wanted& wanted) {
		Front* const shown = open_front(wanted);
		if (!shown) return Picture();
		UiRoot& ui = shown->ui;
		const std::string state = wanted.text("state", "farm");
		const float preferred = ui.scale_preference();  // it is kept for the next time
		ui.set_scale_preference(wanted.number("larger", 1));
		shown->play();
		GameState& game = *(shown->game.state = moment(state));
		game.season = from_text<Season>(wanted.text("season")).value_or(game.season);
		game.time = int64_t(wanted.number("time", float(game.time)));
		if (game.season == Season::winter) game.weather = Weather::snow;
		if (wanted.number("plain", 0) == 0)
			ui.widgets.page.add<UI::Image>(UI::Art::made_of(world(wanted, game))).order = -1;
		if (const std::string pad = wanted.text("pad"); !pad.empty())
			ui.set_input_mode(InputMode::pad, Gamepad::family_for(pad));
		if (ui.touch) {
			ui.touch->visible = true;
			ui.touch->set_combat(state == "mine");
		}
		App::step(0.2, false);
		ui.refresh();
		tell(ui, state);
		for (int i = 0; i < 12; ++i) App::step(0.04, true);
		ui.set_scale_preference(preferred);
		return App::picture();
	});
