/*
 * Connects the text lookup to the platform, the page and the letters: L gets the places to ask for
 * a language and use_language to carry out the choice, and Wording gets L::x with L::revision.
 */
#include "game/words.h"

#include "engine/drawing/graphics.h"
#include "engine/page.h"
#include "engine/text/font.h"
#include "engine/text/wording.h"
#include "engine/window.h"

#include "data/l10n.h"

static void use_language(const std::string& code, bool remember) {
	// Every code but "zh" and "ja" takes the Korean script, an unknown one too.
	Fonts::set_script(code == "zh" ? Script::chinese : code == "ja" ? Script::japanese : Script::korean);
	Page::call("veskoApplyLang", {code, remember});
}

void connect_words() {
	L::set_surroundings([] {
		// Read when L calls this, not when connect_words runs.
		return L::Surroundings{.table = Graphics::folder() + "/locale/strings.json",
			.environment = Platform::variable("FARM_LANG").value_or(""),
			.page = Page::value("veskoLang"),
			.system = Platform::language(),
			.use = use_language};
	});
	Wording::set_source([](const std::string& text) { return L::x(text); }, L::revision);
}
