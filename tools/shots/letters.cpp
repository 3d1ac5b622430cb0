// The letters of the farm's mailbox, one alone or a row of them.
#include "data/letters.h"
#include "front.h"

static Task<> read(UiRoot& ui, Letter letter) { (void)co_await ui.show("letter", {.with = std::move(letter)}); }

static const Shot mail("mail",
	"id=LETTER (none: a sheet) from=0 count=12 (of the table) columns=3 language=ko|en|zh|ja|es phone=1",
	[](const Wanted& wanted) {
		Front* const front = open_front(wanted);
		if (!front) return Picture();
		front->play();
		std::vector<Picture> all;
		const std::string id = wanted.text("id");
		const size_t from = size_t(wanted.number("from", 0)), count = size_t(wanted.number("count", 12));
		for (size_t row = 0; row < LETTERS.size(); ++row) {
			const LetterKind& kind = *(LETTERS.begin() + row);
			if (id.empty() ? row < from || row >= from + count : kind.id != id) continue;
			for (const Amount& gift: kind.items) front->ui.icons.icon(std::string(gift.id));
			Scope reading(front->tasks);
			reading.start(read(front->ui, *letters::find(kind.id)));
			for (int i = 0; i < 20; ++i) App::step(0.05, false);
			App::step(0.01, true);
			all.push_back(App::picture());
			front->ui.close_screen();
			App::step(0.05, false);
		}
		return all.size() == 1 ? all[0] : sheet(all, int(wanted.number("columns", 3)));
	});
