#include "engine/drawing/graphics.h"
#include "game/words.h"
#include "stages/front.h"
#include "stages/nights.h"

#include "bench.h"

static Task<> sleep(UiRoot& ui) { co_await ui.show("summary", {.with = Sample::night("rich")}); }
static Task<> read(UiRoot& ui) { co_await ui.show("letter", {.with = Sample::letter(true)}); }

static void open(Front& front, std::string_view screen) {
	if (screen == "title" || screen == "creator") {
		front.ui.show_title();
		if (screen == "creator") static_cast<UI::Button*>(front.ui.current()->find("Start"))->press();
		return;
	}
	front.play();
	if (screen == "night") front.scope.start(sleep(front.ui));
	else if (screen == "letter") front.scope.start(read(front.ui));
	else front.ui.open_menu("inventory");
}

// The picture of a view stays as it was: its own calls belong to the world.
static void stop_views(UI::Widget& in) {
	if (auto* view = dynamic_cast<UI::ViewImage*>(&in)) view->moving = false;
	for (const auto& child: in.children()) stop_views(*child);
}

FIGURE("screens: drawing calls of the fullest, views aside", 40, "") {
	int most = 0;
	for (const char* screen: {"title", "creator", "night", "letter", "sample"}) {
		Front* front = nullptr;
		connect_words();
		if (!App::open({"bench", {1280, 720}}, Front::made(front))) return NAN;
		open(*front, screen);
		for (int i = 0; i < 40; ++i) App::step(0.1, i == 38);
		stop_views(front->ui.widgets.page);
		App::step(0.1);
		most = std::max(most, Graphics::counts().calls);
		App::close();
	}
	return most;
}
