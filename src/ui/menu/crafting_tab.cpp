// What the player can craft, and cook in the farmhouse.
#include "api/story.h"
#include "base/text.h"
#include "data/db.h"
#include "data/l10n.h"
#include "data/villagers.h"
#include "rules/trade/making.h"
#include "state/inventory.h"
#include "ui/kit/card.h"
#include "ui/kit/item_slot.h"
#include "ui/menu/game_menu.h"

using namespace UI;

namespace {
// Serves both crafting and cooking; only the table of recipes differs. list() builds the cards
// anew whenever a filter changes and records them in `shown`, while refresh() only rewrites the
// cards that are there. Pressing a card leads to make(), which lets the rules decide, hands over
// the product and then refreshes. Keeping those two ways of updating apart is what holds the cards
// still under the pointer.
class CraftingTab : public MenuTab {
public:
	CraftingTab(GameMenu&, const Table<Recipe>&);
	void refresh() override;
	Widget* first_focus() override;

private:
	// The widgets belong to the grid, so these pointers hold only until list() refills it.
	struct Shown {
		const Recipe* recipe;
		Card* card;
		ItemSlot* picture;
		Label *text, *make;
	};
	void add_filters(Widget& into);
	void list();
	bool is_listed(const Recipe&, bool ready) const;
	void add_card(const Recipe&);
	void tell(const Shown&);
	void make(const Recipe&);
	// Empty while the player is in no place; the rules get it as it is.
	std::string here() const { return game.here ? game.here->map_id : std::string(); }

	// Only a reference, and cards keep references to single recipes too, so the table must outlive
	// the tab.
	const Table<Recipe>& recipes;
	Grid* grid = nullptr;
	std::vector<Shown> shown;
};

std::string how_to_learn(const Unlock& from) {
	// What `who` means depends on the source: a villager for one, a skill for another. Recipes
	// known from the start leave the switch and get the last text.
	switch (from.from) {
	case Unlock::villager: return L::f("game_menu.recipe_text.1", villager_name(from.who));
	case Unlock::skill:
		return L::f("game_menu.recipe_text.7", L::t(fmt::format("skills.{}.name", from.who)), from.level);
	case Unlock::tv: return L::t("game_menu.recipe_text.8");
	case Unlock::shop: return L::t("game_menu.recipe_text.9");
	case Unlock::mail: return L::t("game_menu.recipe_text.10");
	case Unlock::museum: return L::t("game_menu.recipe_text.11");
	case Unlock::start: break;
	}
	return L::t("game_menu.recipe_text.12");
}

std::string name_of(std::string_view ingredient) {
	// These three keys stand for a whole kind of thing, not one item, so they need words of their
	// own.
	if (ingredient == "any_fish") return L::t("game_menu.recipe_text.13");
	if (ingredient == "any_egg") return L::t("game_menu.recipe_text.14");
	if (ingredient == "any_milk") return L::t("game_menu.recipe_text.15");
	return DB::item_name(ingredient);
}

std::string recipe_text(const GameState& state, const Recipe& recipe, std::string_view between) {
	// An unknown recipe tells how to learn it in place of its ingredients.
	if (!state.recipes.knows(recipe.id)) return how_to_learn(recipe.unlock);
	std::string text;
	for (const Ingredient& each: recipe.in) {
		const int64_t has = Inventory::count_matching(state.inventory, each.key);
		if (!text.empty()) text += between;
		// Shows the full count, not capped at the need: 60 of 50 reads "60/50" and gets the star,
		// 30 of 50 reads "30/50" without it. `between` is a line break in the tooltip and a dot on
		// the card.
		text += fmt::format("{} {}/{}{}", name_of(each.key), has, each.n, has >= each.n ? "  ★" : "");
	}
	return text;
}
}

CraftingTab::CraftingTab(GameMenu& of, const Table<Recipe>& all) : MenuTab(of), recipes(all) {
	std::vector<std::string> made;
	for (const Recipe& recipe: recipes) made.emplace_back(recipe.id);
	ui.icons.prewarm(made);
	add_filters(*this);
	auto& scroll = add<Scroll>().named("RecipeScroll").at_least(0, low ? 250 : 380).growing();
	grid = &scroll.add<Grid>(3, vec2(10));
	// Needs the grid made just above.
	list();
}

void CraftingTab::add_filters(Widget& into) {
	// The filter belongs to the menu, not to this tab, so what was typed or switched on outlives
	// the tab and holds for the other tabs of this kind in the same menu.
	GameMenu::Filter& filter = menu.filter;
	auto& row = into.add<Row>(10);
	auto& search = row.add<TextField>("@{ui.recipe_search}", 24, filter.text).named("RecipeSearch").at_least(350, 44);
	search.changed = [this](const std::string& text) {
		menu.filter.text = text;
		list();
	};
	const auto toggle = [&](const char* text, const char* name, bool& value) {
		auto& button = row.add<Button>(text).toggling(value).named(name).at_least(0, 44).growing();
		button.shrink_to = 12;
		button.look = value ? Kit::chosen() : UI::theme().button;
		// Both captures refer to what lies behind the references, the button in the row and the
		// menu's own field, so they stay good after toggle() has returned.
		button.pressed_action = [this, &button, &value] {
			value = button.on;
			button.look = value ? Kit::chosen() : UI::theme().button;
			list();
		};
	};
	toggle("@{ui.recipe_ready}", "RecipeReady", filter.ready_only);
	toggle("@{ui.recipe_all}", "RecipeAll", filter.show_all);
}

// ---- the cards. They keep their places while things are made, or a quick second press would make another thing
bool CraftingTab::is_listed(const Recipe& recipe, bool ready) const {
	const GameMenu::Filter& filter = menu.filter;
	if (!filter.show_all && !state.recipes.knows(recipe.id)) return false;
	if (filter.ready_only && !ready) return false;
	// Both sides are lowered, so capitals do not matter. With nothing typed, every name matches.
	return Text::lower(DB::item_name(recipe.id)).find(Text::lower(filter.text)) != std::string::npos;
}

void CraftingTab::list() {
	grid->refill([this] {
		// Cleared together with the cards, or refresh() would write to widgets that are gone.
		shown.clear();
		// Two passes over the table, so that each half keeps the table's order. Ready here means
		// known and with all ingredients; a missing kitchen or a full bag does not move a card
		// back.
		for (const bool wanted: {true, false})  // what can be made comes first
			for (const Recipe& recipe: recipes) {
				const bool ready = state.recipes.knows(recipe.id) && Making::has_all(state.inventory, recipe);
				if (ready == wanted && is_listed(recipe, ready)) add_card(recipe);
			}
		if (shown.empty()) grid->add<Label>("@{ui.recipe_empty}", Kit::SOFT).wrapping(880).padded(20);
	});
	// The message for an empty list gets the whole width instead of a third.
	grid->columns = shown.empty() ? 1 : 3;
}

void CraftingTab::add_card(const Recipe& recipe) {
	auto& card = grid->add<Card>([this, &recipe] { make(recipe); }).named("Recipe_" + std::string(recipe.id));
	card.at_least(298, 112).growing();
	card.pad = {12, 8};
	card.read = [this, &recipe](Card& by) {
		const std::string about = DB::item_desc(recipe.id);
		ui.tooltip->show_text(by, DB::item_name(recipe.id), about + "\n\n" + recipe_text(state, recipe, "\n"));
	};
	auto& row = card.add<Row>(10);
	auto& picture =
		row.add<ItemSlot>(ui).at_least(54, 54).standing(Stand::fill, Stand::centre).pointed(Pointer::ignore);
	picture.takes_focus = Focus::never;
	picture.set_slot(Stack{std::string(recipe.id), recipe.out});
	auto& words = row.add<Column>(2).growing();
	words.packed = Stand::centre;
	words.add<Label>(DB::item_name(recipe.id), bold(16, Kit::INK)).shrinking(12);
	auto& text = words.add<Label>("", plain(low ? 15 : 12, Kit::INK_SOFT)).wrapping().lines(low ? 4 : 3);
	auto& hint = words.add<Label>("@{ui.recipe_make}  →", bold(low ? 15 : 13, Kit::FOREST));
	// The order has to match the fields of Shown. tell() then fills in the label that was left
	// empty above.
	shown.push_back({&recipe, &card, &picture, &text, &hint});
	tell(shown.back());
}

void CraftingTab::tell(const Shown& one) {
	const Making::Answer answer = Making::can_make(state, here(), *one.recipe);
	// A full bag still counts as ready, since the ingredients are there; pressing then explains
	// what is wrong. A missing kitchen fades the card.
	const bool ready = answer == Making::Answer::done || answer == Making::Answer::no_room;
	one.card->faded = !ready;
	one.make->visible = ready;
	one.text->text = Wording::plain(recipe_text(state, *one.recipe, " · "));
}

void CraftingTab::refresh() {
	for (const Shown& one: shown) {
		tell(one);
		// An open tooltip holds the old counts, so the card it tells of is read again.
		if (ui.tooltip->tells_of(*one.card)) one.card->read(*one.card);
	}
}

// Null when the filters leave no card.
Widget* CraftingTab::first_focus() { return shown.empty() ? nullptr : shown[0].card; }

// ---- making
void CraftingTab::make(const Recipe& recipe) {
	const bool dish = Making::is_dish(recipe);
	const auto refuse = [&](std::string why) {
		game.sfx("error", -8);
		ui.toast(std::move(why));
	};
	// Each answer but `done` returns from here, before anything is handed over, heard or reported
	// to the story.
	switch (Making::make(state, here(), recipe)) {
	case Making::Answer::unknown: return refuse(how_to_learn(recipe.unlock));
	case Making::Answer::no_kitchen: return refuse("@{game_menu.make.1}");
	case Making::Answer::no_room: return refuse("@{game_menu.make.2}");
	case Making::Answer::lacks: return refuse("@{game_menu.make.lacks}");
	case Making::Answer::done: break;
	}
	const std::string id(recipe.id);
	game.hand_over({.id = id, .n = recipe.out, .own = true});
	game.sfx(dish ? "cook" : "craft");
	game.ask<Story>().on_made(dish, id);
	// Comes after the handing over, so that the counts are those after the making.
	refresh();
	// The picture swells from 0.7 to full size, and back_out carries it a little past that before
	// it settles. `one` is copied into the action, because the animation runs on after this loop.
	for (const Shown& one: shown)
		if (one.recipe == &recipe)
			one.picture->animation().run(
				0.25, Ease::back_out, [one](float part) { one.picture->scale = vec2(0.7f + 0.3f * part); });
}

// The same class twice; the table decides which recipes are shown.
std::unique_ptr<MenuTab> make_crafting_tab(GameMenu& menu) { return std::make_unique<CraftingTab>(menu, CRAFTING); }
std::unique_ptr<MenuTab> make_cooking_tab(GameMenu& menu) { return std::make_unique<CraftingTab>(menu, COOKING); }
