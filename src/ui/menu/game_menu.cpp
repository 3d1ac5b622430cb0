#include "ui/menu/game_menu.h"

#include "data/l10n.h"

using namespace UI;

using Page = std::unique_ptr<MenuTab>;
Page make_inventory_tab(GameMenu&), make_crafting_tab(GameMenu&), make_cooking_tab(GameMenu&),
	make_skills_tab(GameMenu&), make_social_tab(GameMenu&), make_collections_tab(GameMenu&), make_map_tab(GameMenu&),
	make_options_tab(GameMenu&);

static const struct TabRow {
	std::string id, caption, icon;
	Page (*make)(GameMenu&);
} TABS[] = {
	{"inventory", "game_menu.tabs.0.1", "bag", make_inventory_tab},
	{"crafting", "game_menu.tabs.1.1", "hammer", make_crafting_tab},
	{"skills", "game_menu.tabs.2.1", "star", make_skills_tab},
	{"social", "game_menu.tabs.3.1", "people", make_social_tab},
	{"collections", "game_menu.tabs.4.1", "trophy", make_collections_tab},
	{"map", "game_menu.tabs.5.1", "map", make_map_tab},
	{"options", "game_menu.tabs.6.1", "gear", make_options_tab},
	{"cooking", "game_menu.ready.1", "pot", make_cooking_tab},
};

MenuTab::MenuTab(GameMenu& of)
	: Column(of.ui.compact() ? 6.f : 10.f),
	  menu(of),
	  ui(of.ui),
	  game(of.game),
	  state(*of.game.state),
	  low(of.ui.compact()) {}

// ---- the frame. It is built at each opening, as the window may have another height by then
void GameMenu::build() {
	remove_children();
	buttons.clear();
	page = nullptr;
	low = ui.compact();
	Kit::veil(*this);
	auto& frame = add<Panel>(Kit::window(low ? 12 : 22)).centred().at_least(1000, low ? 448 : 630);
	auto& whole = frame.add<Column>(low ? 6.f : 12.f);
	build_head(whole);
	build_tabs(whole);
	body = &whole.add<Layer>().growing();
}

void GameMenu::build_head(Widget& into) {
	auto& head = into.add<Row>(10);
	auto& words = head.add<Column>(0).growing();
	title = &words.add<Label>("", bold(low ? 20 : 28, Kit::INK)).named("Title").lines(1);
	const Profile& farmer = game.state->profile;
	if (!low) {
		const std::string whose = L::f("game_menu.build_inventory.2", farmer.farm, farmer.name);
		words.add<Label>(Wording::plain(whose), Kit::SMALL).lines(1);
	}
	const auto button = [&](const char* text, const char* name, float width, std::function<void()> action) {
		auto& made = head.add<Button>(text, std::move(action)).named(name).at_least(width, low ? 40 : 44);
		made.y = Stand::centre;
	};
	button("@{game.exit_button}", "ExitGame", 150, [this] { game.request_exit(); });
	button("@{game_menu.ready.2}  ×", "Close", 88, [this] { ui.close_screen(); });
}

void GameMenu::build_tabs(Widget& into) {
	auto& row = into.add<Row>(6);
	for (const TabRow& tab: TABS) {
		if (tab.id == "cooking" && !cooks) continue;
		auto& button = row.add<Button>("@{" + tab.caption + "}", [this, id = tab.id] { show_tab(id); });
		button.named("Tab_" + tab.id).at_least(0, low ? 40 : 42).growing();
		button.with_icon(icon(tab.icon), 22).shrink_to = 11;
		button.lettering = bold(16);
		buttons[tab.id] = &button;
	}
}

void GameMenu::mark_tab() {
	for (const auto& [id, button]: buttons) {
		button->look = id == current_tab ? UI::theme().button : Kit::quiet();
		button->pad = {8, 8};
		button->lettering.colour = id == current_tab ? Kit::INK : Kit::INK_SOFT;
	}
}

// ---- opening and closing
void GameMenu::open(const Opening& how) {
	const bool known =
		std::any_of(std::begin(TABS), std::end(TABS), [&](const TabRow& tab) { return tab.id == how.tab; });
	cooks = how.tab == "cooking";
	build();
	show_tab(known ? how.tab : "inventory");
}

void GameMenu::show_tab(const std::string& id) {
	if (page) shown_tab()->put_back();
	current_tab = id;
	ui.tooltip->hide_tip();
	mark_tab();
	body->remove_children();
	page = nullptr;
	title->text = "";
	for (const TabRow& tab: TABS) {
		if (tab.id != id) continue;
		title->text = "@{" + (id == "inventory" ? "ui.bag_title" : tab.caption) + "}";
		page = body->adopt(tab.make(*this));
	}
}

void GameMenu::closing() {
	if (page) shown_tab()->put_back();
}

// Whoever saves calls this, too: what is in the hand lies in no slot.
void GameMenu::refresh() {
	if (!page) return;
	shown_tab()->put_back();
	shown_tab()->refresh();
}

void GameMenu::frame(double) {
	if (low == ui.compact()) return;
	closing();
	refill([this] {
		build();
		show_tab(std::string(current_tab));
	});
}

// ---- input
Widget* GameMenu::first_focus() {
	Widget* const first = page ? shown_tab()->first_focus() : nullptr;
	return first ? first : buttons.count(current_tab) ? buttons[current_tab] : nullptr;
}

bool GameMenu::unclaimed(const Event& event) { return page && shown_tab()->key(event); }

void GameMenu::update_input_hints() {
	if (page) shown_tab()->update_hints();
}

std::vector<Hint> GameMenu::hints() const {
	std::vector<Hint> all;
	if (page) all = shown_tab()->hints();
	// For all tabs, or the page would move between them as the footer comes and goes.
	if (ui.input_mode() == InputMode::mouse) all.push_back({"b", L::t("game_menu.ready.2")});
	return all;
}

std::unique_ptr<Screen> make_game_menu(UiRoot& root) { return std::make_unique<GameMenu>(root); }
