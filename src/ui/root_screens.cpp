// Screens: one at a time.
#include "ui/root.h"

using namespace UI;

constexpr double OPENING = 0.14;  // seconds

Screen* UiRoot::screen(std::string_view name) {
	const auto known = known_screens().find(name);
	if (known == known_screens().end()) return nullptr;
	Ref<Screen>& kept = made[known->second];
	if (!kept) {
		std::unique_ptr<Screen> fresh = known->second(*this);
		fresh->visible = false;
		kept = static_cast<Screen&>(screens->adopt(std::move(fresh)));
	}
	return kept.get();
}

void UiRoot::present(Screen& screen, std::string name) {
	tooltip->hide_tip();
	open_screen = screen, open_name = std::move(name);
	++showings;
	screen.visible = true, screen.opacity = 1;
	widgets.set_branch(&screen);
}

void UiRoot::hide_current() {
	if (open_screen) open_screen->visible = false;
	open_screen = nullptr, open_name.clear();
	tooltip->hide_tip();
}

bool UiRoot::open_menu(std::string name, Opening how) {
	if (Screen* open = current()) {
		if (open_name == name || (name == "inventory" && !open->tab().empty())) close_screen();
		return false;
	}
	Screen* const wanted = screen(name);
	if (!wanted) return false;
	if (how.tab.empty()) how.tab = name;
	const Ref<Widget> before = widgets.focus();
	present(*wanted, name);
	focus_before = before, opened_with = how;
	wanted->animation().change(wanted->opacity = 0, 1, OPENING, Ease::cubic_out);
	wanted->open(how);
	if (current() != wanted) return false;  // it closed itself: there was nothing to show
	focus_first();
	game.sfx("menu_open", -10);
	return true;
}

void UiRoot::close_screen() {
	Screen* const open = current();
	if (!open || open_name == "title") return;
	if (open->is_awaited()) {
		// The letter's reader still gets what it brings. A night is not cut short.
		if (open_name == "letter") open->done.emit();
		return;
	}
	const std::string name = open_name;
	open->closing();
	hide_current();
	game.sfx("menu_close", -12);
	game.refresh_hud();
	if (focus_before && focus_before->shown()) widgets.set_focus(focus_before.get());
	focus_before = nullptr;
	screen_closed.emit(name);
}

// ---- the title
void UiRoot::show_title() {
	if (Screen* title = screen("title")) present(*title, "title"), title->open(Opening{});
}

void UiRoot::enter_game() {
	// With it end its tasks, and the letter that one of them may be showing.
	if (Screen* title = known_screens().count("title") ? screen("title") : nullptr) title->remove();
	hide_current();
	hud->visible = true;
	std::vector<std::string> carried;
	if (game.state)
		for (const Slot& slot: game.state->inventory)
			if (slot) carried.push_back(slot->id);
	icons.prewarm(carried);
}

// ---- screens that somebody waits for
struct UiRoot::Showing {  // he may end before the player has finished
	UiRoot& ui;
	Ref<Screen> screen;
	int number;
	~Showing() {
		if (screen && ui.showings == number) ui.hide_current();
	}
};

Task<> UiRoot::day_summary(Summary summary) {
	if (open_name != "title") close_screen();
	Screen* const page = screen("summary");
	if (!page) co_return;
	present(*page, "summary");
	const Showing shown{*this, *page, showings};
	auto done = page->done.next();
	page->open(summary);
	darken(0, 0.3f);
	co_await done;
	co_await fade_out(0.25f);
}

Task<> UiRoot::show_letter(Letter letter) {
	if (open_name != "title") close_screen();
	Screen* const page = screen("letter");
	if (!page) co_return;
	present(*page, "letter");
	const Showing shown{*this, *page, showings};
	auto done = page->done.next();
	page->animation().change(page->opacity = 0, 1, OPENING, Ease::cubic_out);
	page->open(letter);
	focus_first();
	co_await done;
}

// ---- the curtain
void UiRoot::darken(float goal, float seconds) {
	curtain->visible = true;
	curtain->animation().change(curtain->opacity, goal, seconds, Ease::linear);
}

Task<> UiRoot::fade_to(float darkness, float seconds) {
	darken(darkness, seconds);
	co_await curtain->animation().finished();
}

// ---- another language
void UiRoot::relocalize() {
	const Ref<Screen> open = open_screen;
	const std::string name = open_name;
	Opening how = opened_with;
	if (open && !open->tab().empty()) how.tab = open->tab();
	bool dropped = false;
	for (const auto& [make, kept]: made) {
		if (!kept || (kept == open && open->is_awaited()) || kept->relocalize()) continue;
		if (kept == open) dropped = true, open->closing();
		kept->remove();
	}
	if (dropped) {
		hide_current();
		if (name == "title") show_title();
		else open_menu(name, how);
	}
	if (game.state) game.refresh_hud();
}
