// What the villagers say: all of them on one day, or one of them through a season.
#include "front.h"

#include "base/text.h"
#include "data/l10n.h"
#include "data/villagers.h"
#include "rules/village/lines.h"
#include "state/calendar.h"
#include "ui/kit/kit.h"
#include "ui/talk/portrait.h"

using namespace UI;

static GameState day_of(const Wanted& wanted) {
	GameState state = GameState::new_game({.name = "Mina", .farm = "Stonebrook"}, 7);
	state.year = int64_t(wanted.number("year", 1));
	state.day = int64_t(wanted.number("day", 1));
	state.season = from_text<Season>(wanted.text("season")).value_or(Season::spring);
	state.weather = from_text<Weather>(wanted.text("weather")).value_or(Weather::sun);
	state.time = int64_t(wanted.number("time", 1000));
	state.pet.name = "Sausage";
	for (const Villager& who: VILLAGERS) {
		Friendship& known = state.npc_state(std::string(who.id));
		known.met = wanted.text("talk") != "first";
		known.pts = int64_t(wanted.number("hearts", 0)) * Friendship::HEART;
		if (who.romance) known.status = from_text<Relation>(wanted.text("status")).value_or(Relation::friends);
	}
	return state;
}

static std::string words_of(const GameState& state, const std::string& villager, const std::string& talk) {
	const std::string line = talk == "first"   ? Lines::first_meeting(villager)
							 : talk == "again" ? Lines::later(state, villager)
											   : Lines::of_today(state, villager);
	return L::fill(L::x(line), {{"name", state.profile.name}, {"farm", state.profile.farm}, {"pet", state.pet.name},
								   {"season", Calendar::season_name(state.season)}});
}

static constexpr const char* OPTIONS =
	"season=spring day=1 year=1 weather=sun time=1000 hearts=0..14 status=dating|engaged|married talk=first|again "
	"language=en|ko|zh|ja|es; village_season: villager=narae";

static Picture sheet_of(const Wanted& wanted, int columns, void (*fill)(const Wanted&, GameState, Grid&)) {
	Wanted large = wanted;
	if (wanted.size == ivec2(1280, 720)) large.size = {1920, 1440};
	Front* const front = open_front(large);
	front->play();
	const Hold alone = front->ui.hud_away.hold("sheet");
	const Ref<Widget> layer = front->ui.add_layer({.room = {1780, 1330}, .blocks = true});
	fill(wanted, day_of(wanted), layer->add<Panel>(Kit::window(16)).centred().add<Grid>(columns, vec2(18, 8)));
	for (int i = 0; i < 8; ++i) App::step(0.1, i == 7);
	return App::picture();
}

static char take_moods(std::string& words) {  // the first page's counts
	const char mood = words.starts_with('$') ? words[1] : char(0);
	for (size_t sign = 0; (sign = words.find('$')) != words.npos;) words.erase(sign, 2);
	std::replace(words.begin(), words.end(), '|', '\n');
	return mood;
}

static const Shot village_day("village_day", OPTIONS, [](const Wanted& wanted) {
	return sheet_of(wanted, 3, [](const Wanted& asked, GameState state, Grid& grid) {
		for (const Villager& who: VILLAGERS) {
			const std::string id(who.id);
			std::string words = words_of(state, id, asked.text("talk"));
			auto& row = grid.add<Row>(12);
			auto& portrait = row.add<Portrait>();
			portrait.set_look(who.look.whole());
			portrait.set_mood(take_moods(words));
			auto& column = row.add<Column>(4);
			column.add<UI::Label>(villager_name(id), bold(17, Kit::GOLD_DARK));
			column.add<UI::Label>(words, Lettering{16, Kit::INK}).wrapping().at_least(390, 20);
		}
	});
});

// What one of them says to somebody who comes every day. Rain on every fifth.
static const Shot village_season("village_season", OPTIONS, [](const Wanted& wanted) {
	return sheet_of(wanted, 4, [](const Wanted& asked, GameState state, Grid& grid) {
		for (state.day = 1; state.day <= Calendar::DAYS_PER_SEASON; ++state.day) {
			state.weather = state.day % 5 == 0 ? Weather::rain : Weather::sun;
			std::string words = words_of(state, asked.text("villager", "narae"), asked.text("talk"));
			take_moods(words);
			auto& column = grid.add<Column>(4);
			column.add<UI::Label>(Calendar::date_text(state.season, state.day), bold(15, Kit::GOLD_DARK));
			column.add<UI::Label>(words, Lettering{15, Kit::INK}).wrapping().at_least(400, 20);
		}
	});
});
