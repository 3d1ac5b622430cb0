#include "base/files.h"
#include "engine/page.h"
#include "game/elsewhere.h"
#include "game/farm_game.h"
#include "game/words.h"
#include "scene/shore.h"
#include "scene/stroll.h"
#include "scene/widgets.h"

int main(int, char**) {
	connect_words();
	return App::run({"Quenmoor"}, []() -> std::unique_ptr<Program> {
		const std::string other = Page::query("show").value_or("");  // screens to try the widgets
		if (other == "gallery") return std::make_unique<Gallery>();
		if (other == "stall") return std::make_unique<Stall>();
		if (other == "stroll") return std::make_unique<Stroll>();
		if (other == "shore") return std::make_unique<Shore>();
		// The page sees to that itself, before the program begins.
		if (Platform::build() != Platform::Build::web && !Files::claim_folder()) return std::make_unique<Elsewhere>();
		return std::make_unique<FarmGame>();
	});
}
