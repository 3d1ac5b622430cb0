// The night's pages and the letter, standing or as a film strip.
#include "data/l10n.h"
#include "front.h"
#include "stages/nights.h"

static Task<> sleep(UiRoot& ui, std::string kind) { co_await ui.show("summary", {.with = Sample::night(kind)}); }
static Task<> read(UiRoot& ui, bool full) { co_await ui.show("letter", {.with = Sample::letter(full)}); }

static void pass(double seconds) {
	for (; seconds > 0; seconds -= 0.05) App::step(0.05, false);
}

static const Shot night("night",
	"language=ko|en|zh|ja|es state=plain|empty|rich|won|lost|levels|letter|note phone=1 pad=1 page=0 (how often Next "
	"was pressed) at=6 (seconds after it) frames=0 (of a strip) every=0.1 (seconds)" STRIP,
	[](const Wanted& wanted) {
		Front* const front = open_front(wanted);
		if (!front) return Picture();
		front->play();
		if (wanted.number("pad", 0) > 0) front->ui.set_input_mode(InputMode::pad, L::Pad::xbox);
		for (const char* id: {"parsnip", "egg", "cauliflower", "wine", "salmon", "large_milk", "amethyst", "pumpkin",
				 "cheese", "daffodil", "wool", "hoe", "parsnip_seeds", "wood"})
			front->ui.icons.icon(id);
		pass(1);
		const std::string state = wanted.text("state", "plain");
		if (state == "letter" || state == "note") front->scope.start(read(front->ui, state == "letter"));
		else front->scope.start(sleep(front->ui, state));
		for (int page = int(wanted.number("page", 0)); page > 0; --page) {
			pass(6);
			if (auto* next = dynamic_cast<UI::Button*>(front->ui.widgets.page.find("Next"))) next->press();
		}
		pass(wanted.number("at", 6));
		Film film(wanted);
		if (film.frames > 0) return roll(*front, film);
		App::step(0.01, true);
		return App::picture();
	});
