// The first page of the night: what was sold, how the week stands, what the morning brings.
#include "base/text.h"
#include "data/db.h"
#include "data/l10n.h"
#include "data/villagers.h"
#include "rules/farm/contest.h"
#include "ui/kit/item_slot.h"
#include "ui/kit/kit.h"
#include "ui/night/pages.h"

using namespace UI;

// Builds the bill page from a Summary and returns pointers to the parts that are animated
// afterwards: the rows of sales, the market card, the total and the button. Here they are only set
// to their starting state, with rows unseen and the total at 0; DaySummary::show_bill plays them.
// The helpers each add one section to the column they are given, so the order of calls in bill()
// is the order on the page. The pointers last as long as the page keeps its children.
constexpr float WIDTH = 560;
// show_bill has a list of ten notes and takes one for each row by index, so more rows need more
// notes there.
constexpr size_t MOST_ROWS = 10;
constexpr Colour ROSE = "d24a6a";

static Widget& sale(Grid& grid, GameUI& ui, const Shipped& sold) {
	auto& row = grid.add<Row>(8).at_least(266).growing();
	auto& slot = row.add<ItemSlot>(ui).at_least(34, 34).pointed(Pointer::ignore);
	slot.takes_focus = Focus::never;
	slot.show_count = false;
	// Takes over the id and `d` but not the number or `q`: the row shows those itself, as a label
	// and as a star behind the name.
	slot.set_slot(Stack{.id = sold.stack.id, .d = sold.stack.d});
	const std::string name = DB::item_name(sold.stack.id, sold.stack.d) + (sold.stack.q > 0 ? " ★" : "");
	row.add<Label>(name, plain(16)).shrinking(12).at_least(120).growing();
	row.add<Label>(fmt::format("×{}", sold.stack.n), Kit::SOFT);
	row.add<Label>(NightPages::gold(sold.value), bold(16, Kit::GOLD_DARK)).aligned(1).at_least(64);
	// Unseen, but already taking up its place, so the page does not shift when show_bill fades the
	// rows in one by one.
	row.opacity = 0;
	return row;
}

static void sales(Column& page, GameUI& ui, const Summary& summary, NightPages::Bill& bill) {
	// Without sales there is no grid and no groups, and bill.sales stays empty, so nothing is
	// played for it.
	if (summary.shipped.empty()) {
		page.add<Label>("@{day_summary.shipping.5}", plain(17, Kit::INK_SOFT)).wrapping(WIDTH);
		return;
	}
	const size_t count = summary.shipped.size();
	// A single sale gets one column, or it would stand beside an empty half.
	auto& grid = page.add<Grid>(count > 1 ? 2 : 1, vec2(28, 6));
	for (size_t i = 0; i < std::min(count, MOST_ROWS); ++i) bill.sales.push_back(&sale(grid, ui, summary.shipped[i]));
	// With 13 sales, ten get a row and this line speaks for the other 3. They still count in the
	// total, which comes from the summary.
	if (count > MOST_ROWS) page.add<Label>(L::f("day_summary.shipping.6", count - MOST_ROWS), Kit::SOFT);
	auto& groups = page.add<WrappingRow>(vec2(5, 0)).at_least(WIDTH);  // a sum stays beside its kind
	// Counts down to know the last one: of three groups, the first two see 2 and 1 and get a dot
	// behind them, the last sees 0.
	for (size_t left = summary.groups.size(); const auto& [group, value]: summary.groups) {
		const std::string name = L::t("day_cycle.group." + std::string(to_text(group)));
		groups.add<Label>(name + " " + NightPages::gold(value) + (--left > 0 ? " ·" : ""), Kit::SOFT);
	}
}

// ---- the week's contest
static std::string rival_so_far(const ContestWeek& week) {
	// The rival's sum may be withheld, depending on the day.
	const std::optional<int64_t> known = Rival::shown_rival(week.week_rival, week.weekday);
	if (!known) return L::t("day_summary.rival.unknown");
	// Until Friday the sum is given as a rough one, after that as exact gold. The comparison
	// relies on the order of the weekdays in their enum.
	if (week.weekday <= Weekday::fri) return L::f("day_summary.rival.about", Text::money_text(*known));
	return NightPages::gold(*known);
}

static void contest(Column& page, const ContestNews& news) {
	if (std::holds_alternative<ContestStarts>(news))
		page.add<Label>("@{day_summary.rival.announce}", plain(17, Kit::BLUE)).wrapping(WIDTH).named("Announced");
	const ContestWeek* week = std::get_if<ContestWeek>(&news);
	// A week that already has a result is left out here, because DaySummary gives it a page of its
	// own after the bill.
	if (!week || week->result) return;
	auto& row = page.add<Row>(8);
	row.add<Image>(Art(icon("trophy"), Kit::GOLD_DARK), vec2(20));
	row.add<Label>("@{day_summary.rival.week}", bold(16)).shrinking(12).growing();
	row.add<Label>(L::f("day_summary.rival.me", Text::money_text(week->week_player)), bold(15, Kit::GOLD_DARK));
	row.add<Layer>().at_least(8);
	row.add<Label>(L::f("day_summary.rival.them", rival_so_far(*week)), bold(15, Kit::INK_SOFT)).named("Them");
}

// ---- the morning
static void chip(WrappingRow& row, std::string_view picture, const std::string& text, Colour colour) {
	auto& badge =
		row.add<Panel>(BoxStyle{.fill = Kit::PAPER_LIGHT, .edge = colour.faded(0.45f), .edge_width = 1, .radius = 18});
	badge.pad = {12, 7};
	auto& inside = badge.add<Row>(7);
	inside.add<Image>(Art(icon(picture), colour), vec2(20));
	inside.add<Label>(text, bold(15, colour));
}

static void occasion(WrappingRow& row, const Occasion& what) {
	// For a festival `of` is the key of a text and not a villager's id, so it must not be looked
	// up as one.
	const std::string villager = what.kind == Occasion::festival ? "" : villager_name(what.of);
	switch (what.kind) {
	case Occasion::festival: return chip(row, "star", L::f("day_summary.morning.festival", L::t(what.of)), Kit::RED);
	case Occasion::birthday: return chip(row, "heart", L::f("day_summary.morning.birthday", villager), ROSE);
	case Occasion::heart: return chip(row, "heart", L::f("day_summary.morning.heart", villager), ROSE);
	}
}

static void morning(Column& page, const Preview& tomorrow) {
	auto& block = page.add<Column>(8);
	block.add<Label>("@{day_summary.morning.title}", bold(16));
	auto& row = block.add<WrappingRow>(vec2(8)).at_least(WIDTH);
	// The weather's word serves twice, as the name of the icon and as the end of the text's key,
	// so each kind of weather needs both.
	const std::string weather(to_text(tomorrow.weather));
	chip(row, weather, L::t("day_summary.morning." + weather), Kit::BLUE);
	// Counts of zero get no badge; the weather alone is sure to be there.
	if (tomorrow.ripe > 0) chip(row, "leaf", L::f("day_summary.morning.ripe", tomorrow.ripe), Kit::GREEN);
	if (tomorrow.ready > 0) chip(row, "check", L::f("day_summary.morning.ready", tomorrow.ready), Kit::GOLD_DARK);
	if (tomorrow.occasion) occasion(row, *tomorrow.occasion);
}

// ---- all of it
NightPages::Bill NightPages::bill(
	Column& page, GameUI& ui, const Summary& summary, const std::string& date, bool wide) {
	Bill bill;
	// In the narrow form both point to the page itself, and the two halves simply follow each
	// other. The code below need not know which form it fills.
	Column *left = &page, *right = &page;
	if (wide) {
		auto& halves = page.add<Row>(36);
		left = &halves.add<Column>(12).at_least(WIDTH);
		right = &halves.add<Column>(12).at_least(WIDTH);
	}
	auto& head = left->add<Column>(2);
	head.add<Label>("@{day_summary.shipping.1}", Kit::TITLE);
	head.add<Label>(L::f("day_summary.shipping.3", date), Kit::SOFT);
	if (summary.passed_out) {
		std::string carried = L::t(summary.fainted ? "day_summary.shipping.faint" : "day_summary.shipping.4");
		// The sentence about fainting or being carried home becomes a part of the longer one that
		// names the loss.
		if (summary.money_lost > 0) carried = L::f("day_summary.shipping.lost", carried, gold(summary.money_lost));
		left->add<Label>(carried, plain(17, Kit::RED)).wrapping(WIDTH).named("Carried");
	}
	sales(*left, ui, summary, bill);

	// Present only when the market pays more than usual. show_bill checks this pointer before it
	// flips the card and counts the bonus.
	if (summary.market.mult > 1) bill.card = &right->add<MarketCard>(summary.market);
	auto& total = right->add<Row>(12);
	total.add<Label>("@{day_summary.shipping.7}", Kit::HEADING).growing();
	// Starts at 0 and is counted up by show_bill, first to the plain sum and then to the one with
	// the bonus.
	bill.total = &total.add<Label>(gold(0), bold(24, Kit::GOLD_DARK)).named("Total");
	contest(*right, summary.rival);
	for (const std::string& message: summary.messages) right->add<Label>("· " + message).wrapping(WIDTH);
	morning(*right, summary.tomorrow);
	bill.next = &next_button(*right, "@{day_summary.shipping.8}");
	return bill;
}
