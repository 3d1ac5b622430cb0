// A chest above the bag. One press moves a stack to the other side.
#include "data/l10n.h"
#include "rules/trade/bag.h"
#include "ui/kit/item_slot.h"
#include "ui/root.h"

using namespace UI;

namespace {
class ChestScreen : public Screen {
public:
	explicit ChestScreen(UiRoot& root) : Screen(root) {}
	void open(const Opening&) override;
	void refresh() override;
	void frame(double) override {
		if (low != ui.compact())
			refill([this] {
				build();
				refresh();
			});
	}
	vec2 room_needed(bool compact) const override { return {800, compact ? 448.f : 640.f}; }
	std::vector<Hint> hints() const override {
		if (ui.input_mode() != InputMode::mouse) return {};
		return {{"b", L::t("chest_menu.ready.4")}};
	}
	Widget* first_focus() override;

private:
	Slots* chest() const;  // none: somebody took it away
	void build();
	void add_slots(Widget& into, std::vector<ItemSlot*>& slots, const char* name, void (ChestScreen::*press)(size_t));
	void take(size_t slot);
	void store(size_t slot);
	void store_all();
	void moved();

	std::optional<Tile> where;
	bool low = false;
	std::vector<ItemSlot*> inside, bag;
};
}

Slots* ChestScreen::chest() const {
	if (!game.here || !where) return nullptr;
	auto* placed = std::get_if<Placed>(game.here->map.objects.find(*where));
	if (!placed || placed->id != "chest") return nullptr;
	if (!placed->items) placed->items.emplace();
	if (placed->items->size() < GameState::SLOTS) placed->items->resize(GameState::SLOTS);
	return &*placed->items;
}

void ChestScreen::open(const Opening& how) {
	where = tile_from_key(how.of);
	if (!chest()) return ui.close_screen();
	build();
	refresh();
	game.sfx("chest_open", -6);
}

void ChestScreen::build() {
	remove_children();
	inside.clear();
	bag.clear();
	low = ui.compact();
	Kit::veil(*this);
	auto& page = add<Panel>(Kit::window(low ? 12 : 22)).centred().add<Column>(low ? 5.f : 12.f);
	page.add<Label>("@{chest_menu.ready.1}", bold(19, Kit::INK));
	add_slots(page, inside, "Chest", &ChestScreen::take);
	page.add<Separator>();
	page.add<Label>("@{chest_menu.ready.2}", bold(17, Kit::INK_SOFT));
	add_slots(page, bag, "Bag", &ChestScreen::store);
	auto& foot = page.add<Row>(12);
	foot.add<Button>(
			"@{chest_menu.ready.3}", [this] { store_all(); }, Kit::accent())
		.named("DepositAll")
		.at_least(140, 44);
	foot.add<Layer>().growing();
	foot.add<Button>("@{chest_menu.ready.4}", [this] { ui.close_screen(); }).named("Close").at_least(120, 44);
}

void ChestScreen::add_slots(
	Widget& into, std::vector<ItemSlot*>& slots, const char* name, void (ChestScreen::*press)(size_t)) {
	const float side = low ? 46 : 56;
	auto& grid = into.add<Grid>(int(Bag::ROW), vec2(4));
	for (int i = 0; i < int(GameState::SLOTS); ++i) {
		auto& slot = grid.add<ItemSlot>(ui, i).named(fmt::format("{}_{}", name, i)).at_least(side, side);
		slot.clicked = [this, press](ItemSlot& on, MouseButton, bool) { (this->*press)(size_t(on.index)); };
		slot.hovered = [this](ItemSlot& on, bool in) {
			if (in && on.slot) ui.tooltip->show_slot(on, *on.slot);
			else ui.tooltip->hide_tip();
		};
		slots.push_back(&slot);
	}
}

void ChestScreen::refresh() {
	const Slots* const stored = chest();
	if (!stored) return;
	for (size_t i = 0; i < GameState::SLOTS; ++i) {
		inside[i]->set_slot((*stored)[i]);
		bag[i]->set_slot(game.state->inventory[i]);
		bag[i]->dimmed = int64_t(i) >= game.state->backpack;
		bag[i]->takes_focus = bag[i]->dimmed ? Focus::press : Focus::all;
	}
}

Widget* ChestScreen::first_focus() {
	for (const ItemSlot* slot: bag)
		if (slot->slot && !Bag::is_kept(*slot->slot)) return bag[size_t(slot->index)];
	return inside.empty() ? nullptr : inside[0];
}

// ---- moving
void ChestScreen::moved() {
	ui.tooltip->hide_tip();
	std::vector<ItemSlot*> all = inside;
	all.insert(all.end(), bag.begin(), bag.end());
	ItemSlot::glide(all, [this] { refresh(); });
	game.refresh_hud();
}

void ChestScreen::take(size_t slot) {
	Slots* const stored = chest();
	if (!stored) return ui.close_screen();
	game.sfx("click", -10);
	if ((*stored)[slot] && !Bag::take_out(*game.state, *stored, slot)) ui.toast("@{game.give.1}");
	moved();
}

void ChestScreen::store(size_t slot) {
	Slots* const stored = chest();
	if (!stored) return ui.close_screen();
	if (int64_t(slot) >= game.state->backpack) return;
	game.sfx("click", -10);
	const Slot& wanted = game.state->inventory[slot];
	const bool kept = wanted && Bag::is_kept(*wanted);
	if (wanted && !Bag::put_in(*game.state, *stored, slot))
		ui.toast(kept ? "@{chest_menu.kept}" : "@{chest_menu.full}");
	moved();
}

void ChestScreen::store_all() {
	Slots* const stored = chest();
	if (!stored) return ui.close_screen();
	const Bag::Deposit result = Bag::put_all(*game.state, *stored);
	if (result == Bag::Deposit::full) ui.toast("@{chest_menu.full}");
	if (result == Bag::Deposit::nothing) ui.toast("@{chest_menu.nothing}");
	moved();
}

std::unique_ptr<Screen> make_chest(UiRoot& root) { return std::make_unique<ChestScreen>(root); }
