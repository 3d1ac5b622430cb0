// The screens of buying, selling and giving, for two farmers.
#include "shot.h"

#include "data/l10n.h"
#include "front.h"
#include "stages/sample.h"
#include "stages/trade.h"
#include "stages/visit.h"
#include "ui/menu/world_map.h"

static Picture view_of(const Wanted& wanted, const std::string& map) {
	static Picture last;
	static std::string shown;
	const std::string key = fmt::format("{} {}x{}", map, wanted.size.x, wanted.size.y);
	if (std::exchange(shown, key) == key) return last;
	View view;
	view.size = wanted.size;
	Visit visit(view, map);
	visit.set(Weather::sun, Season::spring, 1100);
	view.camera = {};
	Sample::aim(view.camera, visit.middle);
	visit.sky.follow(visit.middle, visit.middle);
	for (int i = 0; i < 20; ++i) visit.sky.step(0.05f);
	view.draw();
	return last = view.read();
}

static void point_at(Front& front, const std::string& name) {
	const UI::Widget* widget = front.ui.current() ? front.ui.current()->find(name) : nullptr;
	if (!widget) return;
	Input::send({.kind = Event::mouse_move, .at = front.ui.widgets.to_pixels(widget->area().centre())});
}

static const Shot trade("trade",
	"screen=shop|journal|bundles|museum|geode of=store farm=day|year language=ko|en|zh|ja|es phone=1 (touch, density "
	"2.625) prize=prismatic_shard after=2.5 (seconds, of the geode's show) pad=xbox press=NAME (a widget) point=NAME "
	"plain=1 (without the world)",
	[](const Wanted& wanted) {
		Front* const shown = open_front(wanted, all_screens());
		if (!shown) return Picture();
		UiRoot& ui = shown->ui;
		shown->play();
		shown->game.state = wanted.text("farm", "day") == "day" ? Sample::third_day() : Sample::third_year();
		if (wanted.number("plain", 0) == 0)
			ui.widgets.page.add<UI::Image>(UI::Art::made_of(view_of(wanted, "town"))).order = -1;
		ui.refresh();
		const std::string pad = wanted.text("pad");
		if (!pad.empty()) ui.set_input_mode(InputMode::pad, Gamepad::family_for(pad));
		else if (ui.device.touch) ui.set_input_mode(InputMode::touch, L::Pad::none);
		App::step(0.1, false);
		const Stack prize{wanted.text("prize", "prismatic_shard")};
		ui.open_menu(wanted.text("screen", "shop"), {.of = wanted.text("of"), .with = prize});
		const int frames = int(wanted.number("after", 1.2f) * 30);
		for (int i = 0; i < frames; ++i) App::step(1 / 30.0, i % 6 == 0 || i + 1 == frames);
		if (wanted.text("screen") == "geode") return App::picture();
		if (const std::string name = wanted.text("press"); !name.empty() && ui.current())
			if (auto* button = dynamic_cast<UI::Button*>(ui.current()->find(name))) button->press();
		App::step(0.1, true);
		point_at(*shown, wanted.text("point"));
		for (int i = 0; i < 6; ++i) App::step(0.1, true);
		return App::picture();
	});

static const Shot country("country", "language=ko|en|zh|ja|es season=spring|summer|fall|winter farm=day|year phone=1",
	[](const Wanted& wanted) {
		Front* const shown = open_front(wanted);
		if (!shown) return Picture();
		shown->play();
		GameState& state =
			*(shown->game.state = wanted.text("farm", "day") == "day" ? Sample::third_day() : Sample::third_year());
		state.season = from_text<Season>(wanted.text("season")).value_or(state.season);
		state.location.map = "farm";
		shown->game.player.position = {24.5f, 0, 14.5f};
		auto& page = shown->ui.widgets.page.add<UI::Panel>(Kit::window(22)).centred();
		page.order = 100;
		page.add<WorldMap>(shown->game).at_least(920, shown->ui.compact() ? 330 : 500);
		for (int i = 0; i < 10; ++i) App::step(0.1, i > 7);
		return App::picture();
	});
