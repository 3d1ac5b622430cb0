// The bag, the rings and the farmer who carries them. Stacks are taken into the hand and put down again.
#include "base/text.h"
#include "data/db.h"
#include "data/l10n.h"
#include "engine/drawing/view.h"
#include "rules/farm/farmer.h"
#include "rules/trade/bag.h"
#include "ui/kit/item_slot.h"
#include "ui/menu/game_menu.h"
#include "world/people/motion.h"

using namespace UI;

constexpr std::string_view KEYS[] = {"1", "2", "3", "4", "5", "6", "7", "8", "9", "0", "-", "="};

namespace {
// What a stack is, in large.
class DetailCard : public Fluent<DetailCard, Panel> {
public:
	DetailCard(GameUI&, bool low);
	void tell(const Slot&);

private:
	ItemSlot& picture;
	Column& words;
	Label *category, *title, *desc, *price = nullptr;
};

// It floats above the menu, and lies in no slot.
class InHand : public Fluent<InHand> {
public:
	InHand(GameUI&, const Slot& hand);
	Ref<Widget> beside;  // without a mouse
	void frame(double) override;

private:
	const Slot& held;
	ItemSlot& picture;
	GameUI& ui;
};

class InventoryTab : public MenuTab {
public:
	explicit InventoryTab(GameMenu&);
	~InventoryTab() override {
		if (floating) floating->remove();
	}
	void refresh() override;
	void put_back() override;
	void update_hints() override;
	std::vector<Hint> hints() const override {
		return {{ui.input_mode() == InputMode::mouse ? L::t("input.rc.mouse") : "x", L::t("game_menu.half")}};
	}
	Widget* first_focus() override { return bag.at(size_t(state.hotbar)); }
	bool key(const Event&) override;
	void frame(double) override;

private:
	void add_bag(Widget& into);
	void add_row(Widget& into);
	void add_farmer(Widget& into);
	ItemSlot& add_slot(Widget& into, int index, float side);
	void press(ItemSlot&, bool half, bool shift);
	void attend(ItemSlot&, bool on);
	void discard();
	void tell();

	Slot hand;
	std::vector<ItemSlot*> bag, rings;
	Label* filled;
	DetailCard* card = nullptr;
	Ref<ItemSlot> at;  // that the player was at last
	Ref<InHand> floating;
	Ref<CharacterRig> farmer;
	Ref<HumanMotion> motion;
};
}

// ---- the card
DetailCard::DetailCard(GameUI& ui, bool low)
	: Fluent(Kit::box(Kit::PAPER_LIGHT, Kit::WOOD_LIGHT, 1, 10, 0, low ? 8 : 14)),
	  picture(add<Row>(14).add<ItemSlot>(ui)),
	  words(picture.parent()->add<Column>(low ? 0.f : 2.f).growing()) {
	at_least(0, low ? 84 : 150);
	const float side = low ? 56 : 96;
	picture.at_least(side, side).standing(Stand::fill, Stand::centre).pointed(Pointer::ignore);
	picture.takes_focus = Focus::never;
	picture.show_count = false;
	words.packed = Stand::centre;
	Widget& head = low ? static_cast<Widget&>(words.add<Row>(10)) : words;
	category = &head.add<Label>("", bold(13, Kit::GOLD_DARK));
	title = &head.add<Label>("", bold(low ? 17 : 21, Kit::INK)).lines(1).growing(low ? 1.f : 0.f);
	desc = &words.add<Label>("", plain(low ? 13 : 15, Kit::INK_SOFT)).wrapping(500);
	if (!low) price = &words.add<Label>("", bold(15, Kit::GOLD_DARK)).named("Price");
}

void DetailCard::tell(const Slot& stack) {
	picture.visible = words.visible = stack.has_value();
	if (!stack) return;
	picture.set_slot(stack);
	std::string name = DB::item_name(stack->id, stack->d);
	if (stack->q >= 1 && stack->q <= 3) name += "  " + L::t(fmt::format("tooltip.fill_slot.{}", stack->q));
	title->text = name;
	category->text = DB::category_name(DB::category(stack->id));
	desc->text = DB::has_item(stack->id) ? DB::item_desc(stack->id) : "";
	const int64_t value = DB::sell_price(stack->id, stack->q, stack->d);
	if (!price) return;
	price->visible = value > 0;
	price->text = L::t("tooltip.fill_slot.18") + " " + Text::money_text(value) + " G";
}

// ---- the hand
InHand::InHand(GameUI& root, const Slot& hand) : held(hand), picture(add<ItemSlot>(root)), ui(root) {
	standing(Stand::free, Stand::free);
	order = 10;
	picture.at_least(56, 56).pointed(Pointer::ignore);
	picture.takes_focus = Focus::never;
	picture.bare = true;
}

void InHand::frame(double) {
	picture.visible = held.has_value();
	picture.slot = held;
	const Interface* in = root();
	if (!in || !parent() || !held) return;
	if (ui.input_mode() == InputMode::mouse && in->pointing())
		position = parent()->from_root(in->from_pixels(Input::pointer())) + 6.f;
	else if (beside) position = parent()->from_root(beside->area().centre()) + 4.f;
}

// ---- the tab
InventoryTab::InventoryTab(GameMenu& of) : MenuTab(of) {
	auto& halves = add<Row>(26);
	auto& left = halves.add<Column>(low ? 6.f : 12.f).at_least(low ? 620 : 656);
	auto& head = left.add<Row>();
	head.add<Label>("@{ui.backpack}", bold(16)).growing();
	filled = &head.add<Label>("", Kit::SOFT);
	add_bag(left);
	card = &left.add<DetailCard>(ui, low);
	add_row(left);
	add_farmer(halves);
	floating = menu.add<InHand>(ui, hand);
	update_hints();
	refresh();
}

ItemSlot& InventoryTab::add_slot(Widget& into, int index, float side) {
	auto& slot = into.add<ItemSlot>(ui, index).at_least(side, side);
	slot.clicked = [this](ItemSlot& on, MouseButton button, bool shift) {
		press(on, button == MouseButton::right, shift);
	};
	slot.rested = [this](ItemSlot& on) { press(on, true, false); };
	slot.hovered = [this](ItemSlot& on, bool in) { attend(on, in); };
	return slot;
}

void InventoryTab::add_bag(Widget& into) {
	auto& grid = into.add<Grid>(int(Bag::ROW), vec2(4));
	for (int i = 0; i < int(GameState::SLOTS); ++i) {
		auto& slot = add_slot(grid, i, low ? 48 : 51).named(fmt::format("Bag_{}", i));
		slot.dimmed = i >= state.backpack;
		if (slot.dimmed) {
			slot.tip = "@{game_menu.build_inventory.1}";
			slot.takes_focus = Focus::press;
		}
		slot.visible = !slot.dimmed || !low;
		bag.push_back(&slot);
	}
}

void InventoryTab::add_row(Widget& into) {
	auto& row = into.add<Row>(8);
	const char* hint = ui.input_mode() == InputMode::touch ? "@{ui.bag_hint_touch}" : "@{ui.bag_hint}";
	row.add<Label>(hint, Kit::SMALL).wrapping(300).growing();
	for (int ring = 0; ring < 2; ++ring) {
		auto& slot = add_slot(row, ItemSlot::RING + ring, 42).named(fmt::format("Ring_{}", ring));
		rings.push_back(&slot);
	}
	auto& trash = row.add<Button>("@{game_menu.build_inventory.6}", [this] { discard(); });
	trash.with_icon(icon("trash")).named("Trash").at_least(82, 42).standing(Stand::fill, Stand::centre);
	trash.lettering = bold(15);
}

void InventoryTab::add_farmer(Widget& into) {
	auto& side = into.add<Column>(low ? 2.f : 6.f).growing();
	auto& stage =
		side.add<Panel>(Kit::box(Kit::SAGE, NONE, 0, 16, 0, 0)).add<ViewImage>(vec2(low ? 282 : 270, low ? 175 : 300));
	View& view = stage.view();
	Kit::studio(view);
	view.camera = {.position = {0, 1.3f, 4.3f}, .target = {0, 0.98f, 0}, .fov = 32};
	if (state.profile.look.hat == Hat::witch)  // up to its tip
		view.camera = {.position = {0, 1.62f, 5.1f}, .target = {0, 1.3f, 0}, .fov = 32};
	auto& rig = view.scene.add<CharacterRig>(state.profile.look);
	farmer = rig;
	motion = rig.add<HumanMotion>(rig);
	motion->set_tool(Grip::empty);
	side.add<Label>(Wording::plain(state.profile.name), bold(22, Kit::INK)).lines(1).aligned(0.5f);
	auto& money = Kit::money(side, state.money, bold(18, Kit::GOLD_DARK));
	money.x = Stand::centre;
	if (low) return;
	const auto energy = int64_t(std::floor(state.energy));
	side.add<Label>(
			L::f("game_menu.build_inventory.8", energy, state.max_energy, state.health, state.max_health), Kit::SOFT)
		.shrinking()
		.aligned(0.5f);
}

void InventoryTab::frame(double seconds) {
	if (!hand) Life::miss_hat(state);  // thrown away
	if (farmer) farmer->change_hat(state.profile.look);
	if (motion) motion->advance(float(seconds));
}

void InventoryTab::refresh() {
	for (size_t i = 0; i < bag.size(); ++i) bag[i]->set_slot(state.inventory[i], int64_t(i) == state.hotbar);
	for (size_t ring = 0; ring < rings.size(); ++ring) {
		const std::string& worn = state.rings[ring];
		rings[ring]->set_slot(worn.empty() ? Slot() : Slot(Stack{worn}));
		rings[ring]->tip = worn.empty() ? "@{game_menu.build_inventory.5}" : "";  // it has a card of its own
	}
	const auto full = std::count_if(
		state.inventory.begin(), state.inventory.end(), [](const Slot& slot) { return slot.has_value(); });
	filled->text = L::f("ui.inventory_count", full, state.backpack);
	tell();
}

void InventoryTab::tell() {
	const Slot under = at && at->index < ItemSlot::RING ? at->slot : std::nullopt;
	card->tell(hand ? hand : under ? under : state.inventory.at(size_t(state.hotbar)));
}

// ---- moving stacks
void InventoryTab::press(ItemSlot& on, bool half, bool shift) {
	at = on;
	floating->beside = on;
	const bool ring = on.index >= ItemSlot::RING;
	if (ring) {
		if (!Bag::press_ring(state, hand, size_t(on.index - ItemSlot::RING))) return;
		game.apply_buffs();
	} else {
		if (on.index >= state.backpack) return;
		if (shift && !hand && on.slot) Bag::quick_move(state, size_t(on.index));
		else Bag::press(state, hand, size_t(on.index), half);
		game.sfx("click", -10);
	}
	if (hand) ui.tooltip->hide_tip();
	ItemSlot::glide(bag, [this] { refresh(); });
	game.refresh_hud();
}

void InventoryTab::put_back() {
	if (!hand) return;
	if (Slot rest = Bag::put_back(state, hand)) {
		rest->own = true;
		game.fx.drop_item(*rest, game.player.position + vec3(0.8f, 0, 0.5f));
	}
	refresh();
	game.refresh_hud();
}

void InventoryTab::discard() {
	if (!hand) return;
	if (!Bag::may_discard(*hand)) {
		game.sfx("error", -8);
		return ui.toast(L::f("game_menu.keep", DB::item_name(hand->id, hand->d)));
	}
	hand.reset();
	game.sfx("trash", -6);
	refresh();
}

// ---- what the player looks at
void InventoryTab::attend(ItemSlot& on, bool in) {
	if (in) {
		at = on;
		floating->beside = on;
	}
	if (!in || hand || on.index < ItemSlot::RING || !on.slot) ui.tooltip->hide_tip();
	else ui.tooltip->show_slot(on, *on.slot);
	if (in) tell();
}

bool InventoryTab::key(const Event& event) {
	if (event.kind != Event::key_down || event.repeat || event.key != Key::x || !at || !at->shown()) return false;
	press(*at, true, false);
	return true;
}

void InventoryTab::update_hints() {
	for (size_t i = 0; i < std::size(KEYS); ++i) bag[i]->hot_label = ui.input_mode() == InputMode::mouse ? KEYS[i] : "";
}

std::unique_ptr<MenuTab> make_inventory_tab(GameMenu& menu) { return std::make_unique<InventoryTab>(menu); }
