#include "shot.h"

#include "stages/widgets.h"

// Runs the program for a moment, lets the player do something, and looks at the window.
template <class Shown> static Picture look(const Wanted& wanted, void (*act)(Shown&, const std::string&)) {
	Shown* shown = nullptr;
	App::close();
	if (!App::open({"", wanted.size}, [&] {
			auto made = std::make_unique<Shown>();
			shown = made.get();
			return made;
		}))
		return {};
	App::step(0.2, false);
	act(*shown, wanted.text("state"));
	for (int i = 0; i < 5; ++i) App::step(0.2, i == 4);
	return App::picture();
}

static void tap(Key key) {
	for (const Event::Kind kind: {Event::key_down, Event::key_up}) Input::send({.kind = kind, .key = key});
}

static const Shot widgets("widgets", "language=ko|en|zh|ja|es state=focus|typing|list|tip", [](const Wanted& wanted) {
	return look<Gallery>(wanted, [](Gallery& gallery, const std::string& state) {
		UI::Interface& ui = gallery.ui;
		const auto find = [&](const char* name) { return ui.page.find(name); };
		if (state == "focus") {
			ui.set_focus(find("focused"));
			tap(Key::shift);
		}
		if (state == "typing") {
			ui.set_focus(find("typed"));
			dynamic_cast<UI::TextField*>(find("typed"))->select_all();
		}
		if (state == "list") {
			ui.set_focus(find("drop"));
			tap(Key::space);
		}
		if (state == "tip")
			Input::send({.kind = Event::mouse_move, .at = ui.to_pixels(find("focused")->area().centre())});
	});
});

static const Shot stall("stall", "language=ko|en|zh|ja|es",
	[](const Wanted& wanted) { return look<Stall>(wanted, [](Stall&, const std::string&) {}); });
