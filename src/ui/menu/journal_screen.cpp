// What the farmer is working on, as the story tells it.
#include "api/story.h"
#include "ui/root.h"

using namespace UI;

namespace {
class Journal : public Screen {
public:
	explicit Journal(UiRoot&);
	void open(const Opening&) override {
		list->scrolled = vec2(0);
		refresh();
	}
	void refresh() override;
	vec2 room_needed(bool) const override { return window->needed + vec2(24, 12); }
	void frame(double) override { list->min_size.y = ui.compact() ? 300 : 420; }

private:
	void add_entry(const JournalEntry&);
	Panel* window = nullptr;
	Scroll* list = nullptr;
	Column* entries = nullptr;
};
}

constexpr float WIDTH = 680, TEXT = 610;

Journal::Journal(UiRoot& root) : Screen(root) {
	Kit::veil(*this);
	window = &add<Panel>(Kit::window(22)).centred();
	auto& page = window->add<Column>(12);
	auto& head = page.add<Row>(10);
	head.add<Image>(Art(icon("quest"), Kit::GOLD_DARK), vec2(28));
	head.add<Label>("@{journal.ready.1}", Kit::TITLE);
	list = &page.add<Scroll>().at_least(WIDTH);
	entries = &list->add<Column>(10).padded({2, 2, 12, 8});
	auto& close = page.add<Button>(
		"@{journal.ready.2}", [this] { ui.close_screen(); }, Kit::accent());
	close.named("Close").at_least(120, 42).x = Stand::end;
}

void Journal::refresh() {
	const std::vector<JournalEntry> all = game.ask<Story>().journal_entries();
	entries->refill([&] {
		for (const JournalEntry& each: all) add_entry(each);
		if (!all.empty()) return;
		auto& nothing = entries->add<Column>(16).padded({0, 70, 0, 0});
		nothing.add<Image>(Art(icon("mail"), Kit::WOOD), vec2(64)).x = Stand::centre;
		nothing.add<Label>("@{journal.open.1}", plain(17, Kit::INK_SOFT)).wrapping(420).aligned(0.5f).x = Stand::centre;
	});
}

void Journal::add_entry(const JournalEntry& entry) {
	auto& card = entries->add<Panel>(Kit::box(Kit::PAPER_LIGHT, Kit::WOOD_LIGHT, 2, 8, 2, 14));
	auto& words = card.add<Column>(4);
	words.add<Label>(entry.title, bold(19)).wrapping(TEXT);
	words.add<Label>(entry.desc, plain(16)).wrapping(TEXT).at_least(TEXT);
	if (entry.progress.empty() && entry.reward.empty()) return;
	auto& foot = words.add<Row>(24);
	if (!entry.progress.empty()) foot.add<Label>(entry.progress, bold(15, Kit::GREEN));
	if (!entry.reward.empty()) {
		auto& coins = foot.add<Row>(6);
		coins.add<Image>(Art(icon("coin"), Kit::GOLD_DARK), vec2(18));
		coins.add<Label>("@{journal.open.2}" + entry.reward, bold(15, Kit::GOLD_DARK));
	}
}

std::unique_ptr<Screen> make_journal(UiRoot& root) { return std::make_unique<Journal>(root); }
