#include "shot.h"

#include "data/l10n.h"
#include "game/words.h"
#include "scene/widgets.h"

// Runs the program for a moment and looks at its window.
template <class Shown> static Picture look(const Wanted& wanted, void (*prepare)(Shown&)) {
	connect_words();
	L::set_lang(wanted.text("language", "en"), false);
	Shown* shown = nullptr;
	App::close();
	if (!App::open({"", wanted.size}, [&] {
			auto made = std::make_unique<Shown>();
			shown = made.get();
			return made;
		}))
		return {};
	App::step(0.3, false);
	if (prepare) prepare(*shown);
	App::step(0.3, true);
	return App::picture();
}

static constexpr const char* OPTIONS = "language=ko|en|zh|ja|es";
static const Shot widgets("widgets", OPTIONS, [](const Wanted& wanted) {
	return look<Gallery>(wanted, [](Gallery& gallery) {
		gallery.ui.set_focus(gallery.ui.page.find("focused"));
		Input::send({.kind = Event::key_down, .key = Key::shift});  // the focus is marked for those who use keys
	});
});
static const Shot stall("stall", OPTIONS, [](const Wanted& wanted) {
	return look<Stall>(wanted, [](Stall& stall) {
		stall.ui.set_focus(stall.ui.page.find("Order"));
		for (const auto kind: {Event::key_down, Event::key_up}) Input::send({.kind = kind, .key = Key::space});
	});
});
