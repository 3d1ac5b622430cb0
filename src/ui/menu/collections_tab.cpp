// What has been shipped, caught, donated and cooked, and what was achieved.
#include "data/achievements.h"
#include "data/db.h"
#include "data/fish.h"
#include "data/l10n.h"
#include "data/museum.h"
#include "data/recipes.h"
#include "ui/kit/item_slot.h"
#include "ui/menu/game_menu.h"

using namespace UI;

namespace {
// The numbers are also positions in `heads` and part of the buttons' names, so the list of groups
// in the constructor must keep this order.
enum Group { shipped, fish_caught, museum, cooked, achievements };

// One page serves five groups. A head button calls show_group(), which empties the page and fills
// it with either a grid of things or the list of achievements. items(), find() and told() take no
// group but read `current`, so it must be set before any of them is asked.
class CollectionsTab : public MenuTab {
public:
	explicit CollectionsTab(GameMenu&);
	Widget* first_focus() override { return heads[current]; }

private:
	// `had` decides whether the card gives the name away, `done` whether the slot is bright and
	// counted. They differ only in the museum, for a thing found but not yet given.
	struct Find {
		bool had = false, done = false;
	};
	void show_group(Group);
	void show_items();
	void show_achievements();
	std::vector<std::string_view> items() const;
	Find find(std::string_view id) const;
	std::string told(std::string_view id) const;
	void read(ItemSlot&, bool had);

	Group current = shipped;
	// The buttons belong to their row; these pointers only serve to change looks and to give the
	// first focus.
	std::vector<Button*> heads;
	Column* page = nullptr;
};
}

CollectionsTab::CollectionsTab(GameMenu& of) : MenuTab(of) {
	constexpr std::pair<Group, const char*> groups[] = {{shipped, "@{game_menu.build_collections.4}"},
		{fish_caught, "@{game_menu.build_collections.5}"}, {museum, "@{game_menu.build_collections.6}"},
		{cooked, "@{game_menu.ready.1}"}, {achievements, "@{game_menu.build_collections.7}"}};
	auto& row = add<Row>(8);
	for (const auto& group: groups) {
		// The group is copied into the action, since the loop's variable is gone when the button
		// is pressed.
		auto& head = row.add<Button>(group.second, [this, which = group.first] { show_group(which); });
		head.named(fmt::format("Group_{}", int(group.first))).at_least(110, 40);
		heads.push_back(&head);
	}
	page = &add<Column>(8).growing();
	// Comes last, because show_group() needs both the heads and the page.
	show_group(shipped);
}

void CollectionsTab::show_group(Group group) {
	current = group;
	for (size_t i = 0; i < heads.size(); ++i) heads[i]->look = i == size_t(group) ? Kit::chosen() : UI::theme().button;
	// Hidden before the slots go, as the card may be telling of one of them.
	ui.tooltip->hide_tip();
	page->remove_children();
	if (group == achievements) show_achievements();
	else show_items();
}

// ---- things
std::vector<std::string_view> CollectionsTab::items() const {
	std::vector<std::string_view> all;
	// Only things of these six categories are listed as shipped; an item of another kind does not
	// appear, nor does it count towards the total.
	constexpr Category kinds[] = {
		Category::vegetable, Category::fruit, Category::flower, Category::forage, Category::animal, Category::artisan};
	if (current == shipped)
		for (const Item& item: ITEMS)
			if (std::find(std::begin(kinds), std::end(kinds), item.cat) != std::end(kinds)) all.push_back(item.id);
	if (current == fish_caught)
		for (const Fish& one: FISH) all.push_back(one.id);
	if (current == museum) all = COLLECTION;
	if (current == cooked)
		for (const Recipe& recipe: COOKING) all.push_back(recipe.id);
	return all;
}

CollectionsTab::Find CollectionsTab::find(std::string_view item) const {
	const std::string id(item);
	const Collections& all = state.collections;
	if (current == museum) {
		const bool given = std::find(state.museum.begin(), state.museum.end(), id) != state.museum.end();
		// A given thing counts as had even if it is not among those found.
		return {given || all.found.contains(id), given};
	}
	// The last case stands for cooked dishes. Achievements do not come here, as show_group() sends
	// them to their own list.
	const bool had = current == shipped       ? all.shipped.contains(id)
					 : current == fish_caught ? all.fish.contains(id)
											  : all.cooked.contains(id);
	return {had, had};
}

void CollectionsTab::show_items() {
	const std::vector<std::string_view> all = items();
	// Counts what is done, not what is had: with 5 finds in the museum of which 3 were given, the
	// label begins with 3.
	const auto done = std::count_if(all.begin(), all.end(), [this](std::string_view id) { return find(id).done; });
	page->add<Label>(fmt::format("{} / {}", done, all.size()), bold(17)).named("Count");
	auto& grid = page->add<Scroll>().at_least(0, low ? 200 : 340).growing().add<Grid>(15, vec2(6));
	for (const std::string_view id: all) {
		const Find seen = find(id);
		auto& slot = grid.add<ItemSlot>(ui).at_least(56, 56);
		slot.set_slot(Stack{std::string(id)});
		slot.dimmed = !seen.done;
		// Set apart by colour as well as dimmed: a find not yet given is only dimmed.
		if (!seen.had) slot.accent = "3a2a1a";
		slot.clicked = [this](ItemSlot&, MouseButton, bool) { ui.widgets.keep_focus(); };  // a finger's card stays
		// `had` is kept as it was when the grid was built; show_group() makes new slots with new
		// answers.
		slot.hovered = [this, had = seen.had](ItemSlot& on, bool in) {
			if (in) read(on, had);
			else ui.tooltip->hide_tip();
		};
	}
}

std::string CollectionsTab::told(std::string_view item) const {
	const std::string id(item);
	if (current == shipped) return L::f("game_menu.build_collections.2", state.collections.shipped.get(id));
	// Museum pieces and dishes have no numbers to tell, so they show the item's own description.
	if (current != fish_caught) return DB::item_desc(id);
	const FishRecord caught = state.collections.fish.get(id);
	// A record without a size shows "?" instead of 0.
	const std::string size = caught.max > 0 ? std::to_string(caught.max) : "?";
	// Only things already caught are told of, so a count of 0 in the record still reads as 1.
	return L::f("game_menu.build_collections.1", std::max<int64_t>(1, caught.n), size);
}

void CollectionsTab::read(ItemSlot& slot, bool had) {
	// Relies on show_items() having put a stack into each slot before it can be hovered.
	if (had) ui.tooltip->show_text(slot, DB::item_name(slot.slot->id), told(slot.slot->id));
	else ui.tooltip->show_text(slot, "???", "@{game_menu.build_collections.3}");
}

// ---- deeds
void CollectionsTab::show_achievements() {
	auto& list = page->add<Scroll>().at_least(0, low ? 230 : 370).growing().add<Column>(6);
	// Goes in the table's order, earned or not, so a row keeps its place once it is earned.
	for (const Achievement& one: ACHIEVEMENTS) {
		const bool earned =
			std::find(state.achievements.begin(), state.achievements.end(), one.id) != state.achievements.end();
		auto& row =
			list.add<Panel>(Kit::box(earned ? Kit::PAPER_LIGHT : NONE, Kit::WOOD_LIGHT, 1, 6, 0, 8)).add<Row>(14);
		auto& cup = row.add<Image>(Art(icon("trophy"), earned ? Kit::GOLD_DARK : Kit::INK_SOFT), vec2(24));
		cup.y = Stand::centre;
		const auto text = [&](const char* part) {
			// Doubled braces are how fmt writes single ones: with "name" the result is
			// "@{buildings.achievements.", the id, then ".name}", a key like those written out
			// elsewhere.
			return fmt::format("@{{buildings.achievements.{}.{}}}", one.id, part);
		};
		// The common least width lets the descriptions start in line below each other.
		row.add<Label>(text("name"), earned ? bold(17, Kit::INK) : plain(17, Kit::INK_SOFT)).at_least(300);
		row.add<Label>(text("desc"), plain(15, Kit::INK_SOFT)).wrapping(500).growing();
	}
}

// The class is local to this file; others get it only as a MenuTab.
std::unique_ptr<MenuTab> make_collections_tab(GameMenu& menu) { return std::make_unique<CollectionsTab>(menu); }
