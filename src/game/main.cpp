#include "engine/page.h"
#include "game/farm_game.h"
#include "game/words.h"
#include "scene/stroll.h"
#include "scene/widgets.h"

int main(int, char**) {
	connect_words();
	return App::run({"Quenmoor"}, []() -> std::unique_ptr<Program> {
		const std::string other = Page::query("show").value_or("");  // screens to try the widgets
		if (other == "gallery") return std::make_unique<Gallery>();
		if (other == "stall") return std::make_unique<Stall>();
		if (other == "stroll") return std::make_unique<Stroll>();
		return std::make_unique<FarmGame>();
	});
}
