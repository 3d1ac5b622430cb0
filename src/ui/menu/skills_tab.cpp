// How far the farmer has come in each skill.
#include "base/text.h"
#include "data/l10n.h"
#include "data/skills.h"
#include "engine/text/text_block.h"
#include "ui/kit/item_slot.h"
#include "ui/menu/game_menu.h"

using namespace UI;

namespace {
class SkillsTab : public MenuTab {
public:
	explicit SkillsTab(GameMenu&);

private:
	void add_skill(Widget& into, const SkillInfo&, float name_width);
};

std::string name_of(Skill skill) { return L::t(fmt::format("skills.{}.name", to_text(skill))); }
}

SkillsTab::SkillsTab(GameMenu& of) : MenuTab(of) {
	auto& page = add<Scroll>().at_least(0, low ? 300 : 430).growing().add<Column>(low ? 8.f : 12.f);
	float width = 90;
	for (const SkillInfo& one: SKILLS)
		width = std::max(width, TextBlock::width_of(name_of(one.skill), 19, {Weight::bold}) + 10);
	for (const SkillInfo& one: SKILLS) add_skill(page, one, std::ceil(width));
	page.add<Separator>();
	std::string chosen;
	for (const std::string& id: state.professions)
		if (PROFESSIONS.contains(id)) {
			const std::string name = L::t(fmt::format("skills.professions.{}.name", id));
			chosen = chosen.empty() ? name : L::f("game_menu.and", chosen, name);
		}
	if (chosen.empty()) chosen = L::t("game_menu.build_skills.6");
	page.add<Label>(L::t("game_menu.build_skills.5") + chosen, Lettering{16}).wrapping(900);
	const auto stardrops = int64_t(state.stardrops.size());
	page.add<Label>(
			L::f("game_menu.build_skills.7", state.max_energy, state.max_health, stardrops), plain(16, Kit::INK_SOFT))
		.wrapping(900);
}

void SkillsTab::add_skill(Widget& into, const SkillInfo& one, float name_width) {
	auto& card = into.add<Panel>(Kit::box(Kit::PAPER_LIGHT, Kit::WOOD_LIGHT, 1, 8, 0, 0));
	card.pad = {14, low ? 4.f : 8.f};
	auto& row = card.add<Row>(14);
	auto& tool = row.add<ItemSlot>(ui).at_least(40, 40).standing(Stand::fill, Stand::centre).pointed(Pointer::ignore);
	tool.takes_focus = Focus::never;
	tool.bare = true;
	tool.set_slot(Stack{std::string(one.icon)});
	row.add<Label>(name_of(one.skill), bold(19, Kit::INK)).at_least(name_width);

	const int64_t level = state.level(one.skill);
	auto& pips = row.add<Layer>().at_least(10 * 34, 22).standing(Stand::fill, Stand::centre);
	pips.calls().draw = [level, colour = Colour(one.colour)](Canvas& canvas) {
		for (int64_t i = 0; i < skills::MAX_LEVEL; ++i) {
			const Area pip{{float(i) * 34, 0}, {30, 22}};
			canvas.box(
				pip, i < level ? Kit::box(Kit::GOLD, Kit::GOLD_DARK, 1, 2) : Kit::box(Kit::PAPER_DARK, NONE, 0, 2));
		}
	};
	const int64_t missing =
		level >= skills::MAX_LEVEL
			? 0
			: std::max<int64_t>(0, skills::XP_TABLE[std::max<int64_t>(0, level)] - state.skills.get(one.skill));
	const std::string next = level >= skills::MAX_LEVEL ? L::t("game_menu.build_skills.2")
														: L::f("game_menu.build_skills.3", Text::money_text(missing));
	row.add<Label>(L::f("game_menu.skill_level", level) + " · " + next, plain(16, Kit::INK_SOFT))
		.shrinking(12)
		.growing();
	if (const int64_t bonus = state.buff_total(std::string(to_text(one.skill))); bonus > 0)
		row.add<Label>(L::f("game_menu.build_skills.4", bonus), bold(15, Kit::GREEN));
}

std::unique_ptr<MenuTab> make_skills_tab(GameMenu& menu) { return std::make_unique<SkillsTab>(menu); }
