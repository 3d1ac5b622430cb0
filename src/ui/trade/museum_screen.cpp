// The museum's shelves: what the farmer has given, what is missing, and what he carries that belongs there.
#include "api/story.h"
#include "data/db.h"
#include "data/l10n.h"
#include "rules/story/museum.h"
#include "ui/kit/item_slot.h"
#include "ui/root.h"

using namespace UI;

constexpr double STEADY = 0.4;  // seconds without presses after a gift: the next piece has moved under the pointer

namespace {
class MuseumScreen : public Screen {
public:
	explicit MuseumScreen(UiRoot&);
	void open(const Opening&) override {
		steady = 0;
		shelves->scrolled = vec2(0);
		refresh();
	}
	void refresh() override;
	vec2 room_needed(bool) const override { return window->needed + vec2(24, 12); }
	void frame(double seconds) override {
		steady = std::max(0.0, steady - seconds);
		shelves->min_size.y = ui.compact() ? 190 : 322;
	}

private:
	std::vector<std::string> carried() const;  // each kind once
	void add_gift(const std::string& id);
	void add_piece(std::string_view id);
	void donate(const std::string& id);

	Panel* window = nullptr;
	Label *title = nullptr, *prompt = nullptr;
	ProgressBar* progress = nullptr;
	WrappingRow* gifts = nullptr;
	Scroll* shelves = nullptr;
	Grid* pieces = nullptr;
	double steady = 0;
};
}

MuseumScreen::MuseumScreen(UiRoot& root) : Screen(root) {
	Kit::veil(*this);
	window = &add<Panel>(Kit::window(22)).centred();
	auto& page = window->add<Column>(10);
	title = &page.add<Label>("", Kit::TITLE);
	progress = &page.add<ProgressBar>();
	progress->colour = Kit::GREEN;
	prompt = &page.add<Label>("", bold(16, Kit::INK_SOFT)).wrapping(880);
	gifts = &page.add<WrappingRow>(vec2(6));
	shelves = &page.add<Scroll>().at_least(900);
	pieces = &shelves->add<Grid>(14, vec2(4)).padded({4, 4, 14, 4});
	auto& close = page.add<Button>(
		"@{museum_menu.build.5}", [this] { ui.close_screen(); }, Kit::accent());
	close.named("Close").at_least(120, 42).x = Stand::end;
}

std::vector<std::string> MuseumScreen::carried() const {
	std::vector<std::string> found;
	for (size_t i = 0; i < size_t(game.state->backpack); ++i) {
		const Slot& slot = game.state->inventory[i];
		if (!slot || !Museum::wants(*game.state, slot->id)) continue;
		if (std::find(found.begin(), found.end(), slot->id) == found.end()) found.push_back(slot->id);
	}
	return found;
}

void MuseumScreen::refresh() {
	const std::vector<std::string> mine = carried();
	const size_t given = game.state->museum.size();
	title->text = L::f("museum_menu.build.1", given, COLLECTION.size());
	progress->value = float(given) / float(std::max<size_t>(COLLECTION.size(), 1));
	prompt->text = mine.empty() ? "@{museum_menu.build.3}" : "@{museum_menu.build.2}";
	gifts->visible = !mine.empty();
	gifts->refill([&] {
		for (const std::string& id: mine) add_gift(id);
	});
	pieces->refill([&] {
		for (const std::string_view id: COLLECTION) add_piece(id);
	});
}

void MuseumScreen::add_gift(const std::string& id) {
	auto& slot = gifts->add<ItemSlot>(ui).at_least(62, 62).named("Give_" + id);
	slot.set_slot(Stack{id});
	slot.clicked = [this, id](ItemSlot&, MouseButton, bool) { donate(id); };
	slot.hovered = [this](ItemSlot& at, bool on) {
		if (on) ui.tooltip->show_slot(at, *at.slot);
		else ui.tooltip->hide_tip();
	};
}

void MuseumScreen::add_piece(std::string_view id) {
	const auto& museum = game.state->museum;
	const bool given = std::find(museum.begin(), museum.end(), id) != museum.end();
	const bool known = given || game.state->collections.found.contains(std::string(id));
	auto& slot = pieces->add<ItemSlot>(ui).at_least(58, 58).named("Piece_" + std::string(id));
	slot.set_slot(Stack{std::string(id)});
	slot.dimmed = !given;
	if (!given) slot.accent = Kit::WOOD_DARK.mixed(Kit::WOOD, 0.6f);
	slot.hovered = [this, given, known](ItemSlot& at, bool on) {
		if (!on) return ui.tooltip->hide_tip();
		const std::string name = known ? DB::item_name(at.slot->id) : "???";
		ui.tooltip->show_text(at, name, given ? DB::item_desc(at.slot->id) : L::t("museum_menu.build.4"));
	};
}

void MuseumScreen::donate(const std::string& id) {
	if (steady > 0) return;
	game.ask<Story>().donate(id);
	steady = STEADY;
	ui.tooltip->hide_tip();
	refresh();
}

std::unique_ptr<Screen> make_museum(UiRoot& root) { return std::make_unique<MuseumScreen>(root); }
