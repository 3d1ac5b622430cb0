// How the HUD is built. Where its parts stand: hud_layout.cpp. What they tell: hud_content.cpp.
#include "ui/hud/hud.h"

#include "api/fishing.h"
#include "base/text.h"
#include "state/inventory.h"
#include "ui/root.h"

using namespace UI;

struct Hud::Instruments : Layer {
	void set_widths() override {}
	void set_heights() override {}
};

constexpr const char* HOT_KEYS[] = {"1", "2", "3", "4", "5", "6", "7", "8", "9", "0", "-", "="};

template <class Made> static Made& free_standing(Made& widget) {
	widget.x = widget.y = Stand::free;
	return widget;
}

static Panel& glass(Widget& into, float pad = 10) {
	return free_standing(into.add<Panel>(Kit::glass(16, pad)).pointed(Pointer::ignore));
}

Hud::Hud(UiRoot& root) : ui(root), game(root.game) {
	shades = &add<Shades>();
	instruments = &add<Instruments>();
	build_corner();
	charge = &free_standing(instruments->add<ChargeBar>());
	hint_panel = &glass(*instruments);
	hint_panel->visible = false;
	hint_panel->name = "Hint";
	hint_panel->calls().event = [this](const Event& event) { return tap_hint(event); };
	hint_label = &hint_panel->add<Label>("", bold(16, Kit::ON_GLASS)).wrapping().aligned(0.5f);
	build_place();
	build_hotbar();

	feed = &free_standing(add<Feed>(root));
	feed->packed = Stand::end;
	feed->covered = [&root] { return root.covers_feed(); };
	feed->carried = [this](auto& id) { return game.state ? Inventory::count(game.state->inventory, id) : 0; };
	banner = &free_standing(add<Banner>());
	banner->wrapping();
	note = &free_standing(add<Toast>());
	note->min_size.x = 440;
	note->label.wrapping(560);
	boss = &free_standing(instruments->add<BossBox>());
	mine_chip = &free_standing(instruments->add<Panel>(Kit::box({0.12f, 0.08f, 0.05f, 0.78f}, "e8b04b", 2, 14, 0, 6)));
	mine_chip->pad = {14, 6};
	mine_chip->visible = false;
	cards.push_back(mine_chip);
	chip_text = &mine_chip->add<Label>("", bold(16, "fff0c8"));
}

Panel& Hud::add_card(Widget& into, float pad) {
	auto& card = into.add<Panel>(Kit::glass(16, pad));
	cards.push_back(&card);
	return card;
}

// A mouse means the land behind a card, and aims there. A finger doesn't: a screen's button to close it lies over the clock.
void Hud::update_input_hints() {
	stale = true;
	for (Panel* card: cards) card->pointer = ui.input_mode() == InputMode::touch ? Pointer::stop : Pointer::ignore;
}

void Hud::build_corner() {
	corner = &free_standing(instruments->add<Column>(10).at_least(236));
	auto& clock = add_card(*corner, 12).add<Column>(8);
	auto& head = clock.add<Row>(12);
	dial = &head.add<DayDial>();
	dial->y = Stand::centre;
	auto& words = head.add<Column>(0).growing();
	time = &words.add<Label>("", bold(24, Kit::ON_GLASS));
	auto& day = words.add<Row>(6);
	date = &day.add<Label>("", bold(14, Kit::ON_GLASS_SOFT));
	season = &day.add<Image>(Art(), vec2(16));
	weather = &head.add<Image>(Art(), vec2(30));
	clock.add<Separator>(Colour(1, 1, 1, 0.1f));
	auto& purse = clock.add<Row>(8);
	purse.add<Image>(Art(icon("coin"), Kit::GOLD), vec2(20));
	money = &purse.add<Label>("", bold(19, Kit::ON_GLASS)).named("Money");

	bars = &corner->add<Grid>(1, vec2(8));
	energy = &bars->add<StatBar>(StatBar::energy).growing();
	health = &bars->add<StatBar>(StatBar::health).growing();
	health->visible = false;
	buffs = &corner->add<Row>(6);
	buffs->packed = Stand::end;
}

void Hud::build_place() {
	left = &free_standing(instruments->add<Column>(14).at_least(282));
	auto& upper = left->add<Column>(10);
	auto& place = add_card(upper, 10).add<Row>(12);
	place.add<Image>(Art(icon("leaf"), Kit::GOLD), vec2(28));
	auto& words = place.add<Column>(0).growing();
	words.add<Label>("@{title.subtitle}", plain(12, Kit::ON_GLASS_SOFT));
	place_name = &words.add<Label>("", bold(22, Kit::ON_GLASS)).wrapping(218);

	auto& grid = upper.add<Grid>(3, vec2(6));
	for (const ScreenRow& screen: ui.known) {
		if (screen.keys.empty()) continue;
		const auto open = [this, name = screen.name] { press([this, name] { ui.open_menu(name); }); };
		auto& button = grid.add<Button>("", open).named("HUD_" + screen.name).at_least(90, 42).growing();
		button.with_icon(Art(icon(screen.icon), Kit::INK)).lettering = bold(14);
		button.pad = {10, 8};
		button.takes_focus = Focus::never;
		buttons.emplace_back(&screen, &button);
	}

	goal = &add_card(*left, 12);
	auto& lines = goal->add<Column>(2);
	lines.add<Label>("@{ui.today}", bold(12, Kit::GOLD));
	goal_title = &lines.add<Label>("", bold(17, Kit::ON_GLASS)).wrapping(250);
	goal_progress = &lines.add<Label>("", plain(13, Kit::ON_GLASS_SOFT)).wrapping(250).lines(3);
}

void Hud::build_hotbar() {
	// What it and its slots leave goes on to the world: there the wheel turns the slots.
	hotbar = &free_standing(instruments->add<Panel>(Kit::glass(16, 10)).pointed(Pointer::pass));
	auto& column = hotbar->add<Column>(4);
	hotbar->calls().event = [this](const Event& event) { return turn_row(event) || event.kind == Event::mouse_down; };
	auto& head = column.add<Row>(12).padded({4, 0});
	rows = &head.add<RowDots>().named("Rows");
	item_name = &head.add<Label>("", bold(15, Kit::ON_GLASS)).lines(1).growing();
	action = &head.add<Label>("", plain(13, Kit::ON_GLASS_SOFT));
	pad_tools = &head.add<InputHintRow>();
	auto& row = column.add<Row>(SLOT_GAP);
	for (int i = 0; i < int(slots.size()); ++i) {
		auto& slot = row.add<ItemSlot>(ui, i).named("Hot_" + std::to_string(i));
		slot.on_glass = slot.patient = true;
		slot.takes_focus = Focus::never;
		slot.pointer = Pointer::pass;
		slot.clicked = [this](ItemSlot& at, MouseButton, bool) {
			press([this, index = hotbar_row * 12 + at.index] { game.select_hotbar(index); });
		};
		slot.calls().event = [this](const Event& event) { return turn_row(event); };
		slot.hovered = [this](ItemSlot& at, bool on) {
			if (on && at.slot) {
				ui.tooltip->show_slot(at, *at.slot);
				ui.tooltip->stand_over(*hotbar);
			} else ui.tooltip->hide_tip();
		};
		slots[size_t(i)] = &slot;
	}
	pad_actions = &column.add<InputHintRow>();
	pad_actions->packed = Stand::centre;
	pad_actions->visible = false;
}

// As with keys: during talks, screens and scenes nothing happens.
void Hud::press(const std::function<void()>& act) const {
	if (!ui.blocks_world() && !game.holds) act();
}

// Upward to the next row, downward to the one before. Such a finger chooses no slot.
bool Hud::turn_row(const Event& finger) {
	if (!finger.from_touch || !game.state) return false;
	if (finger.kind == Event::mouse_down) finger_from = finger.at.y;
	const int64_t count = game.state->backpack / 12, now = game.state->hotbar;
	const float up = finger_from - finger.at.y;
	if (finger.kind != Event::mouse_up || count < 2 || std::abs(up) <= slots[0]->size.y / 2) return false;
	const int64_t row = (now / 12 + (up > 0 ? 1 : count - 1)) % count;
	press([&] { game.select_hotbar(row * 12 + now % 12); });
	return true;
}

// It comes in a moment and goes at once.
static void show_gently(Widget& widget, bool on) {
	if (std::exchange(widget.visible, on) != on && on)
		widget.animation().change(widget.opacity = 0, 1, 0.12, Ease::cubic_out);
}

void Hud::set_hint(std::string text) {
	if (hinted == Wording(text)) return;
	hinted = std::move(text);
	stale = true;  // gamepad hints name what a press would do
}

// It would lie over the float.
bool Hud::tells_goal() const { return has_goal && !game.ask<Fishing>().line_out(); }

// Where the panel with the next step has no room, a newcomer reads it here.
void Hud::show_hint() {
	const bool step = hint().empty() && tells_goal() && !goal->visible && !ui.blocks_time() && !game.holds;
	Wording wanted = step ? Wording(first_step) : hinted;
	if (note->visible && note->label.text.shown() == wanted.shown()) wanted = "";  // it is being said
	if (!(hint_label->text == wanted)) hint_label->text = wanted;
	show_gently(*hint_panel, !hint_label->text.shown().empty());
	const bool finger = ui.touch && ui.touch->visible && ui.input_mode() == InputMode::touch;
	hint_panel->pointer = finger ? Pointer::stop : Pointer::ignore;
	const bool offers = finger && offers_tap();
	hint_panel->style.edge = offers ? Kit::GOLD : Kit::GLASS_EDGE;
	hint_panel->style.edge_width = offers ? 2 : 1;
}

bool Hud::offers_tap() const {
	std::string_view rest = hint();
	const std::string tap = L::t("input.rc.touch");
	if (!rest.starts_with(tap)) return false;
	rest.remove_prefix(tap.size());
	return rest.starts_with(":") || rest.starts_with("：");
}

// "Tap: Sleep" doesn't say where: here, too. Nothing goes through to the ground, but a second finger still zooms.
bool Hud::tap_hint(const Event& event) {
	if (event.kind != Event::mouse_down) return false;
	if (offers_tap()) ui.touch->pressed.emit("hint");
	return true;
}

void Hud::show_all(float part) {
	instruments->visible = part > 0;
	instruments->opacity = part;
}

void Hud::show_hints(bool on, std::vector<Hint> instead) {
	if (lent_hints != instead) {
		lent_hints = std::move(instead);
		stale = true;
	}
	pad_actions->visible = on;
}

void Hud::set_charge(float part) {
	charge->value = std::clamp(part, 0.f, 1.f);
	charge->visible = part > 0;
}

void Hud::set_mine_chip(std::string text) {
	show_gently(*mine_chip, !text.empty());
	if (!text.empty()) chip_text->text = std::move(text);
}

void Hud::frame(double seconds) {
	if (game.state && std::exchange(stale, false)) fill();
	if (game.state && ui.input_mode() == InputMode::pad) fill_pad_hints(*game.state);  // each tile has its own
	if (money_shown >= 0) money->text = Text::money_text(std::llround(money_shown));
	for (size_t i = 0; i < slots.size(); ++i)
		slots[i]->hot_label = ui.input_mode() == InputMode::mouse ? HOT_KEYS[i] : "";
	fit();
	clear_sight(float(seconds));
	show_hint();
}
