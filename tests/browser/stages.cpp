// Smaller programs on which the page's widgets, input and sound are tried: ?show=NAME chooses one.
#include "engine/page.h"
#include "game/words.h"
#include "stages/shore.h"
#include "stages/stroll.h"
#include "stages/widgets.h"

int main(int, char**) {
	connect_words();
	return App::run({"Quenmoor"}, []() -> std::unique_ptr<Program> {
		const std::string name = Page::query("show").value_or("");
		if (name == "stall") return std::make_unique<Stall>();
		if (name == "stroll") return std::make_unique<Stroll>();
		if (name == "shore") return std::make_unique<Shore>();
		return std::make_unique<Gallery>();
	});
}
