#include "ui/night/pages.h"

#include "base/text.h"
#include "data/db.h"
#include "data/l10n.h"
#include "ui/kit/item_slot.h"
#include "ui/kit/kit.h"

using namespace UI;

constexpr float WIDTH = 560;
constexpr Colour RIVAL = "6f8fb8", WARMTH = "8a5ab8";

std::string NightPages::gold(int64_t amount) { return Text::money_text(amount) + " G"; }

Button& NightPages::next_button(Widget& page, const char* text) {
	auto& button = page.add<Button>(text, nullptr, Kit::accent()).named("Next").at_least(200, 48);
	button.x = Stand::end;
	button.disabled = true;
	button.opacity = 0;
	return button;
}

// ---- the contest
void NightPages::Bar::draw(Canvas& canvas) {
	const Area whole{vec2(0), size}, inside = whole.grown(-3);
	canvas.box(whole, {.fill = Kit::PAPER_LIGHT, .edge = Kit::WOOD.faded(0.8f), .edge_width = 2, .radius = 8});
	if (fill <= 0) return;
	const vec2 filled{std::max(10.f, inside.size.x * fill), inside.size.y};
	canvas.box({inside.at, filled}, {.fill = colour, .edge = colour.darkened(0.2f), .edge_width = 1, .radius = 6});
}

static NightPages::Race::Runner runner(Column& page, const char* name, Colour colour, int64_t total) {
	auto& row = page.add<Row>(12);
	row.add<Label>(name, bold(16, Kit::INK)).shrinking(12).at_least(120);
	auto& bar = row.add<NightPages::Bar>(colour);
	bar.grow = 1;
	auto& amount = row.add<Label>(NightPages::gold(0), bold(16, Kit::GOLD_DARK)).aligned(1).at_least(120);
	return {&bar, &amount, total};
}

NightPages::Race NightPages::race(Column& page, const ContestResult& result) {
	Race race;
	auto& title = page.add<Row>(10);
	title.add<Image>(Art(icon("trophy"), Kit::GOLD_DARK), vec2(28));
	title.add<Label>("@{day_summary.rival.title}", Kit::TITLE);
	race.runners[0] = runner(page, "@{day_summary.rival.me_name}", Kit::GOLD, result.player);
	race.runners[1] = runner(page, "@{rival.name}", RIVAL, result.rival);

	auto& said = page.add<Column>(8).padded({0, 8});
	race.verdict = &said;
	said.opacity = 0;
	const std::string verdict =
		result.won ? L::f("day_summary.rival.won", Text::money_text(result.prize)) : L::t("day_summary.rival.lost");
	said.add<Label>(verdict, bold(19, result.won ? Kit::GREEN : Kit::RED)).wrapping(WIDTH).named("Verdict");
	const std::string key = fmt::format("rival.result.{}.{}", result.won ? "won" : "lost", result.attitude);
	said.add<Label>(L::f("day_summary.rival.quote", L::t("rival.name"), L::t(key))).wrapping(WIDTH).named("Quote");
	if (result.won && result.warmer) said.add<Label>("@{day_summary.rival.warmer}", plain(16, WARMTH)).wrapping(WIDTH);
	race.next = &next_button(page, "@{day_summary.shipping.8}");
	return race;
}

// ---- a new level
static Button& profession_card(Row& row, std::string_view id) {
	const std::string words = "@{skills.professions." + std::string(id);
	auto& card = row.add<Panel>(Kit::box(Kit::PAPER_LIGHT, Kit::WOOD, 2, 8, 2, 14)).at_least(270, 170).growing();
	auto& column = card.add<Column>(8);
	column.add<Label>(words + ".name}", Kit::HEADING).wrapping(240);
	auto& desc = column.add<Label>(words + ".desc}", plain(16)).wrapping(240).growing();
	desc.down = 0;
	auto& choose = column.add<Button>("@{day_summary.level_up.6}", nullptr, Kit::accent()).named(std::string(id));
	choose.at_least(0, 42);
	choose.disabled = true;
	choose.opacity = 0;
	return choose;
}

NightPages::NewLevel NightPages::new_level(
	Column& page, GameUI& ui, const LevelUp& reached, const skills::LevelGain& gain) {
	NewLevel level;
	const std::string skill(to_text(reached.skill));
	auto& head = page.add<Row>(16);
	for (const SkillInfo& info: SKILLS) {
		if (info.skill != reached.skill) continue;
		auto& badge = head.add<ItemSlot>(ui).at_least(60, 60).pointed(Pointer::ignore);
		badge.takes_focus = Focus::never;
		badge.accent = Colour(info.colour);
		badge.set_slot(Stack{std::string(info.icon)});
	}
	auto& titles = head.add<Column>(2);
	titles.y = Stand::centre;
	titles.add<Label>("@{day_summary.level_up.1}", bold(16, Kit::GOLD_DARK));
	titles.add<Label>(L::f("day_summary.level_up.2", L::t("skills." + skill + ".name"), reached.level), Kit::TITLE);

	page.add<Label>(skills::perk_text(reached.skill, reached.level)).wrapping(WIDTH);
	for (const std::string_view recipe: gain.recipes)
		page.add<Label>(L::f("day_summary.level_up.3", DB::item_name(recipe)), bold(16, Kit::GREEN)).wrapping(WIDTH);

	if (gain.professions.empty()) {
		level.next = &next_button(page, "@{day_summary.level_up.4}");
		page.min_size.x = std::max(page.min_size.x, 420.f);
		return level;
	}
	page.add<Label>("@{day_summary.level_up.5}", Kit::HEADING).wrapping(WIDTH);
	auto& cards = page.add<Row>(20);
	for (const std::string_view id: gain.professions) level.choices.push_back(&profession_card(cards, id));
	return level;
}
