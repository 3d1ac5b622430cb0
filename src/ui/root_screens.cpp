// Screens: one at a time.
#include "ui/root.h"

#include "engine/drawing/making.h"

using namespace UI;

constexpr double OPENING = 0.14;  // seconds

Screen* UiRoot::screen(std::string_view name) {
	const auto row = std::find_if(known.begin(), known.end(), [&](const ScreenRow& each) { return each.name == name; });
	if (row == known.end()) return nullptr;
	Ref<Screen>& kept = made[row->make];
	if (!kept) {
		std::unique_ptr<Screen> fresh = row->make(*this);
		fresh->visible = false;
		kept = static_cast<Screen&>(screens->adopt(std::move(fresh)));
	}
	return kept.get();
}

// False: it went again at once, for there was nothing to show.
bool UiRoot::present(Screen& screen, std::string name, Opening how, bool at_once) {
	const Ref<Widget> before = widgets.focus();
	const Ref<Screen> shown = screen;
	tooltip->hide_tip();
	if (how.tab.empty()) how.tab = name;
	++showings;
	screen.visible = true;
	screen.opacity = 1;
	if (screen.lies_above() && current()) {
		lay_above(screen);
	} else {
		open_screen = screen;
		open_name = std::move(name);
		opened_with = how;
		focus_before = before;
	}
	widgets.set_branch(&screen);
	if (!at_once) screen.animation().change(screen.opacity = 0, 1, OPENING, Ease::cubic_out);
	screen.open(how);
	if (!shown || !shown->visible) return false;
	if (!shown->stays()) focus_first();
	return true;
}

void UiRoot::hide_current() {
	end_above();
	if (open_screen) open_screen->visible = false;
	open_screen = nullptr;
	open_name.clear();
	tooltip->hide_tip();
}

bool UiRoot::open_menu(std::string name, Opening how) {
	if (Screen* open = current()) {
		if (open_name == name || (name == "inventory" && !open->tab().empty())) close_screen();
		return false;
	}
	Screen* const wanted = screen(name);
	if (!wanted || !present(*wanted, name, std::move(how), false)) return false;
	game.sfx("menu_open", -10);
	return true;
}

bool UiRoot::open_with(Key key) {
	for (const ScreenRow& row: known)
		if (std::find(row.keys.begin(), row.keys.end(), key) != row.keys.end()) {
			open_menu(row.name);
			return true;
		}
	return false;
}

Key UiRoot::key_for(PadButton button) const {
	for (const ScreenRow& row: known)
		if (std::find(row.pad.begin(), row.pad.end(), button) != row.pad.end()) return row.keys.at(0);
	return Key::none;
}

void UiRoot::refresh_screen() {
	if (current()) open_screen->refresh();
}

void UiRoot::close_screen() {
	const Ref<Screen> open = open_screen;
	if (!open || open->stays()) return;
	if (open->is_awaited()) return open->break_off();
	const std::string name = open_name;
	open->closing();
	hide_current();
	game.sfx("menu_close", -12);
	game.refresh_hud();
	focus_again(focus_before);
	focus_before = nullptr;
	if (open) open->done.emit("");
	screen_closed.emit(name);
}

// ---- the title
void UiRoot::show_title() {
	if (Screen* title = screen("title")) present(*title, "title", {}, true);
}

void UiRoot::enter_game() {
	// With it end its tasks, and the letter that one of them may be showing.
	for (const auto& [make, kept]: made)
		if (kept && kept->stays()) kept->remove();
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
		if (screen && (ui.showings == number || ui.current() != screen.get())) ui.hide(*screen);
	}
};

void UiRoot::hide(Screen& screen) {
	if (&screen != current()) screen.visible = false;  // and tidy_layers does the rest
	else if (screen.is_awaited()) hide_current();
	else close_screen();
}

Task<std::string> UiRoot::show(std::string name, Opening how) {
	Screen* const page = screen(name);
	if (!page) {
		if (how.moment) how.moment();
		co_return std::string();
	}
	if (!page->lies_above()) close_screen();
	const bool dark = curtain->opacity > 0.5f;
	auto done = page->done.next();
	if (!present(*page, std::move(name), std::move(how), dark)) co_return std::string();
	const Showing shown{*this, *page, showings};
	if (!page->is_awaited()) game.sfx("menu_open", -10);  // the others have sounds of their own
	if (dark) darken(0, 0.3f);
	const std::string answer = (co_await done).value_or("");
	if (dark) co_await fade_out(0.25f);
	co_return answer;
}

// ---- the curtain
void UiRoot::darken(float goal, float seconds) {
	curtain->visible = true;
	curtain->ready.reset();
	curtain->animation().change(curtain->opacity, goal, seconds, Ease::linear);
}

Task<> UiRoot::fade_to(float darkness, float seconds) {
	darken(darkness, seconds);
	co_await curtain->animation().finished();
}

Task<> UiRoot::fade_in(float seconds) {
	if (stays_dark) co_return;
	if (curtain->opacity > 0) co_await make_ready();
	if (!stays_dark) co_await fade_to(0, seconds);
}

Task<> UiRoot::make_ready() {
	constexpr double AT_MOST = 60;  // seconds: a driver that never tells keeps nobody in the dark
	int all = 0;
	for (double waited = 0; waited < AT_MOST; waited += (co_await next_frame()).real) {
		Making::hurry();
		int missing = game.view.prepare(View::Part::all);
		if (Making::is_slow() && icons.working()) ++missing;  // or the first of them would stop the picture
		if (missing == 0) break;
		all = std::max(all, missing);
		curtain->ready = 1 - float(missing) / float(all);
	}
	// A little of that each time.
	for (int frames = 0; frames < 2 && game.view.prepare(View::Part::quicker) > 0; ++frames) co_await next_frame();
}

// ---- another language
void UiRoot::relocalize() {
	const Ref<Screen> open = open_screen;
	const std::string name = open_name;
	const bool stays = open && open->stays();
	Opening how = opened_with;
	if (open && !open->tab().empty()) how.tab = open->tab();
	bool dropped = false;
	for (const auto& [make, kept]: made) {
		if (!kept || (kept->visible && kept->is_awaited()) || kept->relocalize()) continue;
		if (kept == open) {
			dropped = true;
			open->closing();
		}
		kept->remove();
	}
	if (dropped) {
		hide_current();
		if (stays) show_title();
		else open_menu(name, how);
	}
	if (game.state) game.refresh_hud();
}
