// The villagers, and how well the player knows them.
#include "data/l10n.h"
#include "data/secrets.h"
#include "data/villagers.h"
#include "engine/text/text_block.h"
#include "rules/village/secrets.h"
#include "state/calendar.h"
#include "ui/menu/game_menu.h"

using namespace UI;

// Builds a tab that lists the villagers: a head row with the number of secrets found, then a
// scrolling column with one card for each villager marked social. The constructor first measures
// the name column over the whole table and hands that width to add_villager, so that the hearts
// line up from card to card. Texts and marks are fixed from the state when the tab is built; the
// hearts are painted later by a callback that holds its own two numbers.
constexpr Colour HEART = "e8506a", SECRET = "8a5ab8";

namespace {
class SocialTab : public MenuTab {
public:
	explicit SocialTab(GameMenu&);

private:
	void add_villager(Widget& into, const Villager&, float name_width);
};

// Dating lifts the cap: a villager open to romance stops at 8 while the two are friends, has 10
// when dating and 14 once married.
int64_t most_hearts(const Villager& who, const Friendship& bond) {
	if (bond.status == Relation::married) return 14;
	return who.romance && bond.status == Relation::friends ? 8 : 10;
}
}

SocialTab::SocialTab(GameMenu& of) : MenuTab(of) {
	auto& head = add<Row>(6);
	head.add<Label>("@{game_menu.build_social.1}", bold(18)).growing();
	head.add<Image>(Art(icon("star"), SECRET), vec2(20)).standing(Stand::fill, Stand::centre);
	head.add<Label>(L::f("game_menu.secrets", Secrets::found_count(state), SECRETS.size()), bold(16, SECRET));
	auto& list = add<Scroll>().at_least(0, low ? 270 : 400).growing().add<Column>(6);
	float width = 110;
	for (const Villager& who: VILLAGERS)
		width = std::max(width, TextBlock::width_of(villager_name(who.id), 18, {Weight::bold}) + 10);
	for (const Villager& who: VILLAGERS)
		if (who.social) add_villager(list, who, std::ceil(width));
}

void SocialTab::add_villager(Widget& into, const Villager& who, float name_width) {
	const std::string id(who.id);
	const Friendship bond = state.npc.get(id);
	auto& card = into.add<Panel>(Kit::box(Kit::PAPER_LIGHT, Kit::WOOD_LIGHT, 1, 6));
	card.pad = {14, 7};
	auto& row = card.add<Row>(10);
	row.add<Label>(bond.met ? villager_name(who.id) : "???", bold(18, bond.met ? Kit::INK : Kit::INK_SOFT))
		.at_least(name_width);

	// Points short of a whole heart do not show, and points past the cap add nothing: nine hearts'
	// worth with a cap of 8 gives 8 full ones.
	const int64_t most = most_hearts(who, bond), full = std::min(most, bond.pts / Friendship::HEART);
	// Room for 14 hearts on each card, even when 8 are drawn, so that what follows stays in line.
	auto& hearts = row.add<Layer>().at_least(14 * 21, 20).standing(Stand::fill, Stand::centre);
	// Captured by value, since the callback runs after this function's locals are gone.
	hearts.calls().draw = [most, full](Canvas& canvas) {
		for (int64_t i = 0; i < most; ++i) {
			const Art art = i < full ? Art(icon("heart"), HEART) : Art(icon("heart_empty"), Kit::INK_SOFT.faded(0.5f));
			canvas.picture(art, {{float(i) * 21, 0}, vec2(20)});
		}
	};
	// Added with or without a star, again to keep the columns in line.
	auto& mark = row.add<Layer>().at_least(22, 22).standing(Stand::fill, Stand::centre);
	if (state.flag("secret_" + id)) {
		mark.add<Image>(Art(icon("star"), SECRET), vec2(22));
		mark.pointer = Pointer::pass;
		mark.tip = "@{game_menu.secret_found}";
	}

	// Stays empty for a friend not yet met; the label still takes up its share of the row.
	std::string told;
	if (bond.met) told = L::f("game_menu.build_social.2", Calendar::season_name(who.birthday.season), who.birthday.day);
	if (bond.status == Relation::dating) told += L::t("game_menu.build_social.3");
	if (bond.status == Relation::married) told += L::t("game_menu.build_social.4");
	row.add<Label>(told, Lettering{15}).shrinking(11).aligned(1).growing();
	row.add<Label>(L::f("game_menu.build_social.5", bond.week), Lettering{15});
	auto& talked = row.add<Layer>().at_least(20, 20).standing(Stand::fill, Stand::centre);
	if (bond.talked) talked.add<Image>(Art(icon("check"), Kit::GREEN), vec2(20));
}

std::unique_ptr<MenuTab> make_social_tab(GameMenu& menu) { return std::make_unique<SocialTab>(menu); }
