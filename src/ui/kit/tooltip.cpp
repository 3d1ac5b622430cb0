/*
 * Fills one reusable card with words and keeps it beside the widget it tells of. show_slot() and
 * show_text() write all five labels through tell(), then appear() remembers the widget and fades
 * the card in. From then on frame() places it anew or hides it once the widget is neither hovered
 * nor focused. The stand_ methods choose another place and must follow the show call, because
 * appear() resets that choice.
 */
#include "ui/kit/tooltip.h"

#include "base/text.h"
#include "data/db.h"
#include "data/l10n.h"
#include "ui/kit/kit.h"

using namespace UI;

static BoxStyle card() {
	BoxStyle style = Kit::glass(14, 14);
	style.fill = Colour(0.08f, 0.09f, 0.08f, 0.94f);
	return style;
}

// The column is made with the first label.
Tooltip::Tooltip()
	: Fluent(card()),
	  title(add<Column>(4).add<Label>(Wording(), bold(18, Kit::ON_GLASS))),
	  category(title.parent()->add<Label>(Wording(), bold(13, "e9c46a"))),
	  desc(title.parent()->add<Label>(Wording(), Lettering{15, Colour(0.98f, 0.96f, 0.92f, 0.86f)})),
	  extra(title.parent()->add<Label>(Wording(), bold(15, "9fd58a"))),
	  price_line(title.parent()->add<Label>(Wording(), bold(15, Kit::GOLD))) {
	desc.wrapping(250).at_least(240);
	extra.wrapping(250);
	standing(Stand::free, Stand::free).hidden();
	// Otherwise a card pushed under the pointer by the window's edge could take the hover from its
	// widget, and frame() would hide it.
	pointer = Pointer::ignore;
}

static std::string buffs_of(const Item& item) {
	// The order is tied to the numbered texts, which start at 5: "speed" reads number 5, "luck" 6,
	// "magnet" 15. A stat not listed shows its raw name.
	constexpr std::string_view words[] = {"speed", "luck", "farming", "fishing", "mining", "foraging", "combat",
		"attack", "defense", "max_energy", "magnet"};
	std::string line;
	for (const Buff& buff: item.buffs) {
		const auto known = std::find(std::begin(words), std::end(words), buff.stat);
		const std::string word = known == std::end(words)
									 ? std::string(buff.stat)
									 : L::t(fmt::format("tooltip.fill_slot.{}", 5 + (known - std::begin(words))));
		line += fmt::format("{}{} +{}", line.empty() ? "" : " · ", word, buff.amount);
	}
	return line;
}

static std::string effects_of(const Stack& stack) {
	const Item& item = DB::item(stack.id);
	std::string lines;
	const auto add = [&](const std::string& line) {
		if (!line.empty()) lines += (lines.empty() ? "" : "\n") + line;
	};
	// A missing, zero or negative value gets no energy line.
	if (item.edible.value_or(0) > 0)
		add(L::f("tooltip.fill_slot.4", DB::energy_of(stack.id, stack.q, stack.d),
			DB::health_of(stack.id, stack.q, stack.d)));
	add(buffs_of(item));
	if (!item.wtype.empty()) add(L::f("tooltip.fill_slot.16", item.dmg.min, item.dmg.max));
	if (stack.d.bait.value_or(0) > 0) add(fmt::format("{} ×{}", DB::item_name("bait"), *stack.d.bait));
	if (stack.d.tackle) add(DB::item_name(*stack.d.tackle));
	// Asks whether a value is there, not how large it is, so a stored 0 is told, unlike bait.
	if (stack.d.water) add(L::f("tooltip.fill_slot.17", *stack.d.water));
	return lines;
}

static void tell(Label& label, Wording text) {
	// An empty text hides its label. This has to be read before the text is moved away below.
	label.visible = !text.unread().empty();
	label.text = std::move(text);
}

void Tooltip::show_slot(
	Widget& by, const Stack& stack, const std::string& price_label, int64_t price, const std::string& price_text) {
	std::string name = DB::item_name(stack.id, stack.d);
	if (stack.q >= 1 && stack.q <= 3) name += "  " + L::t(fmt::format("tooltip.fill_slot.{}", stack.q));
	// Any price from 0 up is taken as given; a negative one asks for the item's own.
	const int64_t value = price >= 0 ? price : DB::sell_price(stack.id, stack.q, stack.d);
	const std::string label = price_label.empty() ? L::t("tooltip.fill_slot.18") : L::x(price_label);
	tell(title, name);
	tell(category, DB::category_name(DB::category(stack.id)));
	tell(desc, DB::has_item(stack.id) ? DB::item_desc(stack.id) : "");
	tell(extra, effects_of(stack));
	const std::string sum = price_text.empty() ? label + " " + Text::money_text(value) + " G" : price_text;
	// The line needs a value above 0 even when price_text replaces its words.
	tell(price_line, value > 0 ? sum : "");
	appear(by);
}

void Tooltip::show_text(Widget& by, Wording head, Wording body) {
	tell(title, std::move(head));
	tell(desc, std::move(body));
	// The card is reused, so what the last item left in these lines must be emptied.
	tell(category, {});
	tell(extra, {});
	tell(price_line, {});
	appear(by);
}

void Tooltip::appear(Widget& by) {
	about = by;
	under = nullptr;
	side = by_pointer;
	// Starts from clear only if it was hidden; going from one widget to the next keeps the card
	// lit.
	if (!std::exchange(visible, true)) opacity = 0;
	animation().change(opacity, 1, 0.1, Ease::cubic_out);
}

void Tooltip::frame(double) {
	if (about && about->shown() && (about->hovered() || about->focused())) place();
	else hide_tip();
}

void Tooltip::stand_over(Widget& widget) {
	under = widget;
	place();
}

void Tooltip::stand_beside() {
	side = beside;
	place();
}

void Tooltip::stand_below() {
	side = below_it;
	place();
}

void Tooltip::place() {
	constexpr float GAP = 8;
	const Interface* in = root();
	if (!in || !about) return;
	const vec2 window = in->size();
	if (under) {
		position = {about->area().at.x, under->area().at.y - GAP - size.y};
		position.x = std::min(position.x, window.x - GAP - size.x);
	} else if (side == below_it) {
		const Area area = about->area();
		// A widget in the upper half gets the card below it, one in the lower half above it.
		const bool upper = area.centre().y < window.y / 2;
		position = {
			std::min(area.at.x, window.x - GAP - size.x), upper ? area.end().y + GAP : area.at.y - GAP - size.y};
	} else if (about->hovered() && side == by_pointer) {
		const vec2 at = in->from_pixels(Input::pointer());
		position = at + vec2(22, 18);
		// Changes sides when the right edge is too near: pointer at 800, card 270 wide, window
		// 1000 gives 1092 > 992, so x becomes 514.
		if (position.x + size.x > window.x - GAP) position.x = at.x - 16 - size.x;
	} else {
		const Area area = about->area();
		position = {area.end().x + 12, area.at.y};
		if (position.x + size.x > window.x - GAP) position.x = area.at.x - 12 - size.x;
	}
	position.x = std::max(position.x, GAP);
	// The lower limit leaves out the footer: 720 high, footer 60, card 200 gives at most 452. The
	// top margin is applied last, so a card that is too tall keeps its beginning in view.
	position.y = std::max(GAP, std::min(position.y, window.y - below - GAP - size.y));
}
