// All letters as the player reads them.
#include "data/letters.h"
#include "data/l10n.h"
#include "players/play.h"
#include "stages/front.h"

#include <doctest/doctest.h>

static Task<> read(Front& front, Letter letter) { (void)co_await front.ui.show("letter", {.with = std::move(letter)}); }

TEST_CASE("every letter fits on its paper, in every language, and on a phone too") {
	const std::pair<Device, ivec2> windows[] = {{{}, {1280, 720}}, {{true, 2.625f}, {2400, 1080}}};
	for (const auto& [device, window]: windows) {
		Front* front = nullptr;
		Play play(Front::made(front, device), window);
		front->play();
		play.frames();
		for (const std::string_view language: L::LANGS) {
			L::set_lang(language, false);
			play.frames();
			for (const LetterKind& kind: LETTERS) {
				front->scope.start(read(*front, *letters::find(kind.id)));
				play.frames(3);
				CAPTURE(kind.id);
				CAPTURE(language);
				const Screen* const paper = front->ui.current();
				CHECK(paper);
				if (!paper) return;
				CHECK(paper->scale.x >= 0.8f);  // smaller ones are hard to read
				for (const UI::Interface::Seen& seen: front->ui.widgets.seen())
					if (seen.widget->inside(*paper)) CHECK((!seen.off && !seen.clipped));
				play.tap(Key::escape);
			}
		}
	}
}
