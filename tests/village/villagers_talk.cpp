// What villagers say, take and hide, by the rules alone.
#include "players/play.h"
#include "stages/front.h"

#include "data/l10n.h"
#include "data/scenes.h"
#include "data/villagers.h"
#include "engine/text/text_block.h"
#include "rules/farm/contest.h"
#include "rules/village/friendship.h"
#include "rules/village/gifts.h"
#include "rules/village/lines.h"
#include "rules/village/secrets.h"
#include "state/calendar.h"

#include <doctest/doctest.h>

#include <set>

namespace {
GameState on(Season season, int64_t day, int64_t time = 900) {
	GameState state = GameState::new_game({}, 7);
	state.season = season;
	state.day = day;
	state.time = time;
	return state;
}
Friendship& befriend(GameState& state, const std::string& villager, int64_t hearts) {
	Friendship& known = state.npc_state(villager);
	known.met = true;
	known.pts = hearts * Friendship::HEART;
	return known;
}
std::string situation_of(std::string_view line) {  // "@{dialogue.lines.narae.rain.1}": rain
	const size_t end = line.rfind('.'), begin = line.rfind('.', end - 1);
	return std::string(line.substr(begin + 1, end - begin - 1));
}
}

TEST_CASE("taste: the thing itself counts before its kind") {
	struct Case {
		const char *villager, *item;
		Taste taste;
	};
	for (const Case& one: {Case{"narae", "strawberry", Taste::love}, {"narae", "apple", Taste::like},
			 {"narae", "hot_pepper", Taste::dislike}, {"narae", "broken_cd", Taste::hate},
			 {"cheolmin", "tulip", Taste::dislike}, {"sunrye", "slime", Taste::dislike},
			 {"dasom", "driftwood", Taste::hate}, {"captain", "parsnip", Taste::neutral},
			 {"taeo", "broken_cd", Taste::like}, {"nobody", "parsnip", Taste::neutral}}) {
		CAPTURE(one.villager);
		CAPTURE(one.item);
		CHECK(to_text(taste_for(one.villager, one.item)) == to_text(one.taste));
	}
}

TEST_CASE("a gift counts by taste, quality and birthday, once a day and twice a week") {
	struct Case {
		const char *what, *villager;
		Stack gift;
		int64_t day, points;  // of spring
	};
	for (const Case& one: {Case{"liked, silver", "narae", {"apple", 1, 1}, 3, 49},
			 {"loved, iridium", "narae", {"strawberry", 1, 3}, 3, 120},
			 {"loved, gold", "narae", {"strawberry", 1, 2}, 3, 100},
			 {"on her birthday", "narae", {"strawberry", 1, 2}, 18, 800}, {"disliked", "narae", {"coal", 1, 3}, 3, -20},
			 {"disliked on her birthday", "narae", {"coal"}, 18, -160}, {"hated", "dasom", {"trash"}, 3, -40}}) {
		CAPTURE(one.what);
		GameState state = on(Season::spring, one.day);
		Friendship& known = befriend(state, one.villager, 3);
		const Gifts::Given given = Gifts::give(state, one.villager, one.gift);
		CHECK(known.pts == 750 + one.points);
		CHECK(L::has(given.reply.substr(2, given.reply.size() - 3)));
		CHECK(!Gifts::refusal(state, one.villager).empty());
		known.gifted = false;
		known.week = 2;
		CHECK(Gifts::refusal(state, one.villager).empty() == (one.day == 18));
		known.status = Relation::married;
		CHECK(Gifts::refusal(state, one.villager).empty());
	}
}

TEST_CASE("who gets the same gift again finds other words of thanks") {
	for (const int every: {3, 1}) {  // Mondays and Thursdays; each day
		GameState state = on(Season::spring, 1);
		state.npc_state("soi").status = every == 1 ? Relation::married : Relation::friends;
		std::string before;
		for (int day = 0; day < 60; ++day) {
			state.season = Season(day / 28);
			state.day = 1 + day % 28;
			if (state.weekday() == Weekday::mon) state.npc_state("soi").week = 0;
			if (every == 3 && day % 7 != 0 && day % 7 != 3) continue;
			const std::string thanks = Gifts::give(state, "soi", {"pancakes"}).reply;
			CHECK(thanks != before);
			before = thanks;
		}
	}
}

TEST_CASE("a secret comes out at its moment only, and once") {
	using enum Season;
	using enum Weather;
	struct Case {
		const char* villager;
		Season season;
		int64_t day, time;
		Weather weather;
		const char* map;
		Stack gift;  // n 0: a talk
		int64_t hearts;
		bool out;
	};
	const Stack talk{"", 0};
	for (const Case& one: {Case{"dubong", spring, 7, 1000, sun, "town", {"tulip"}, 2, true},
			 {"dubong", spring, 7, 1130, sun, "town", {"tulip"}, 2, false},
			 {"dubong", spring, 6, 1030, sun, "town", {"tulip"}, 2, false},
			 {"dubong", spring, 7, 1000, sun, "town", talk, 2, false},
			 {"manseok", spring, 1, 900, sun, "store", {"parsnip", 1, 3}, 2, true},
			 {"manseok", spring, 1, 900, sun, "store", {"parsnip", 1, 2}, 2, false},
			 {"cheolmin", spring, 1, 900, sun, "smithy", {"geode"}, 2, false},
			 {"cheolmin", spring, 1, 900, sun, "smithy", {"geode"}, 3, true},
			 {"dusik", spring, 1, 2350, sun, "tavern", {"omelet"}, 2, true},
			 {"dusik", spring, 1, 2400, sun, "tavern", {"omelet"}, 2, false},
			 {"jihoo", spring, 3, 900, sun, "clinic", talk, 2, false},
			 {"jihoo", spring, 3, 900, sun, "beach", talk, 2, true},
			 {"jihoo", spring, 3, 900, sun, "beach", talk, 1, false},
			 {"gyeoul", winter, 3, 1900, snow, "town", talk, 2, true},
			 {"soi", summer, 3, 1900, rain, "town", talk, 2, false},
			 {"captain", spring, 1, 900, sun, "guild", talk, 9, false}}) {
		CAPTURE(one.villager);
		CAPTURE(one.time);
		CAPTURE(one.hearts);
		GameState state = on(one.season, one.day, one.time);
		state.weather = one.weather;
		befriend(state, one.villager, one.hearts);
		const auto comes_out = [&] {
			return Secrets::comes_out(state, one.villager, one.map, one.gift.n > 0 ? &one.gift : nullptr);
		};
		CHECK(comes_out() == one.out);
		if (!one.out) continue;
		CHECK(!Secrets::clue(state, one.villager, 0.21).empty());
		CHECK(Secrets::clue(state, one.villager, 0.22).empty());
		Secrets::note(state, one.villager);
		CHECK(state.hearts(one.villager) == one.hearts + 1);
		CHECK(Secrets::found_count(state) == 1);
		CHECK(!comes_out());
		CHECK(Secrets::clue(state, one.villager, 0).empty());
	}
}

// ---- lines
TEST_CASE("whatever the rules may ask of a villager is written") {
	for (const Villager& who: VILLAGERS) {
		const std::string id(who.id);
		CAPTURE(id);
		CHECK(Lines::count(id, "default") >= 5);
		CHECK(L::has(fmt::format("npcs.{}.name", id)));
		if (!who.social) continue;
		for (const char* situation:
			{"intro", "spring", "summer", "fall", "winter", "rain", "h0", "h3", "h6", "h8", "gift_love", "gift_like",
				"gift_neutral", "gift_dislike", "gift_hate", "birthday_love", "birthday_other"})
			CHECK_MESSAGE(Lines::count(id, situation) > 0, situation);
		for (const Festival& feast: Calendar::FESTIVALS) {
			CHECK_MESSAGE(!Lines::festival(id, feast.id).empty(), feast.id);
			if (id != "dubong") CHECK_MESSAGE(!Lines::at_the_feast(id, feast.id).empty(), feast.id);  // he opens it
		}
		CHECK(SECRETS.contains(id));
		CHECK(L::has(fmt::format("secrets.{}.clue", id)));
		CHECK(L::has(fmt::format("secrets.{}.reveal", id)));
		if (!who.romance) continue;
		for (const char* situation: {"dating", "married", "married_morning", "married_night", "bouquet_yes",
				 "bouquet_no", "pendant_yes", "pendant_no"})
			CHECK_MESSAGE(Lines::count(id, situation) > 0, situation);
	}
}

// As in the dialogue box, whose letters grow smaller only for a page that has too many.
static size_t too_long(std::string_view words, vec2 room) {
	size_t found = 0;
	for (size_t from = 0; from <= words.size();) {
		const size_t end = std::min(words.find('|', from), words.size());
		std::string_view page = words.substr(from, end - from);
		if (page.starts_with('$')) page.remove_prefix(2);
		const int lines = TextBlock(page, {.size = 22, .width = room.x}).line_count();
		found += float(lines) * (22 * Fonts::LINE + 6) > std::max(room.y, 130.f) + 4;
		from = end + 1;
	}
	return found;
}

TEST_CASE("each page fits its card in full letters, in five languages, on a phone too") {
	std::vector<std::string> lines = {L::k("npc_manager.talk.1"), L::k("npc_manager.pendant.2"), L::k("rival.intro")};
	for (const Villager& who: VILLAGERS) {
		for (const char* situation: {"intro", "default", "spring", "summer", "fall", "winter", "rain", "mon", "tue",
				 "wed", "thu", "fri", "sat", "sun", "h0", "h3", "h6", "h8", "gift_love", "gift_like", "gift_neutral",
				 "gift_dislike", "gift_hate", "birthday_love", "birthday_other", "dating", "married", "married_morning",
				 "married_night", "bouquet_yes", "bouquet_no", "pendant_yes", "pendant_no"})
			for (size_t i = 0; i < Lines::count(who.id, situation); ++i)
				lines.push_back(Lines::one_of(who.id, situation, int64_t(i)));
		if (!who.social) continue;
		for (const Festival& feast: Calendar::FESTIVALS)
			for (const auto said: {Lines::festival, Lines::at_the_feast})
				lines.push_back(said(std::string(who.id), feast.id));
		for (const char* told: {"clue", "reveal"}) lines.push_back(L::k(fmt::format("secrets.{}.{}", who.id, told)));
	}
	for (int attitude = 0; attitude < 5; ++attitude)
		for (int i = 0; i < 6; ++i)
			lines.push_back(L::k(fmt::format("rival.talk.{}.{}.{}", attitude, i < 3 ? "ahead" : "behind", i % 3)));
	CHECK(lines.size() > 1500);

	vec2 room(1000);  // the smallest
	for (const auto& [device, window]:
		{std::pair(Device(), ivec2(1280, 720)), {Device{true, 2.625f}, ivec2(2400, 1080)}}) {
		Front* front = nullptr;
		Play play(Front::made(front, device), window);
		front->play();
		front->say("Hello.", {"Mina", Look()});
		play.seconds(1);
		room = glm::min(room, front->ui.dialogue->find("Words")->size);
	}
	for (const std::string_view language: L::LANGS) {
		L::set_lang(language, false);
		for (const std::string& line: lines) {
			const std::string words = L::fill(L::x(line),
				{{"name", "Minaminamina"}, {"farm", "Stonebrook"}, {"pet", "Sausage"}, {"season", "summer"}});
			CHECK_MESSAGE(too_long(words, room) == 0, language, " ", line, " ", room.x, "x", room.y);
		}
	}
	L::set_lang("en", false);
}

TEST_CASE("over two years nobody repeats yesterday's line or today's, and all kinds of lines are heard") {
	struct Case {
		Relation status;
		const char* heard;
	};
	for (const Case& one:
		{Case{Relation::friends, "clue default fall festival fri h8 pick_line rain spring summer sun wed winter"},
			{Relation::dating, "dating default fall festival fri h8 pick_line rain spring summer sun wed winter"},
			{Relation::married, "married married_morning married_night pick_line"}}) {
		GameState state = on(Season::spring, 1);
		befriend(state, "narae", 8).status = one.status;
		if (one.status == Relation::married) state.spouse = "narae";
		std::set<std::string> yesterday, kinds;
		for (int day = 0; day < 2 * 112; ++day) {
			state.year = 1 + day / 112;
			state.season = Season(day / 28 % 4);
			state.day = 1 + day % 28;
			const bool calls = state.year == 2;  // she waits for him in the evening
			for (const Scene& scene: scenes()) state.set_flag("ev_" + scene.id, !calls);
			state.weather = day % 4 == 0 ? Weather::rain : Weather::sun;
			state.time = std::array{700, 1300, 2100}[size_t(day / 2 % 3)];
			const std::string first = Lines::of_today(state, "narae"), second = Lines::later(state, "narae");
			CAPTURE(first);
			CAPTURE(second);
			CHECK(first == Lines::of_today(state, "narae"));
			CHECK(first != second);
			CHECK(!yesterday.count(first));
			CHECK(!yesterday.count(second));
			yesterday = {first, second};
			if (calls) continue;
			kinds.insert(first.ends_with("clue}")               ? "clue"
						 : first.find("festival") != first.npos ? "festival"
																: situation_of(first));
		}
		CHECK(fmt::format("{}", fmt::join(kinds, " ")) == one.heard);
	}
}

TEST_CASE("a hidden side is hinted at about every tenth day, and never twice within a week") {
	GameState state = on(Season::spring, 1);
	int64_t clues = 0, last = -99;
	for (int day = 0; day < 8 * 112; ++day) {
		state.year = 1 + day / 112;
		state.season = Season(day / 28 % 4);
		state.day = 1 + day % 28;
		befriend(state, "dasom", 3);
		if (!Lines::of_today(state, "dasom").ends_with("clue}")) continue;
		CHECK(day - last >= 7);
		last = day;
		++clues;
	}
	CHECK(8 * 112 / double(clues) == doctest::Approx(10.5).epsilon(0.1));
}

TEST_CASE("the rival waits on Saturdays, and grows warmer") {
	GameState state = on(Season::spring, 20, 950);
	CHECK(!Rival::in_town(state));
	state.time = 1000;
	CHECK(!Rival::in_town(state));  // nobody has made a bet yet
	state.rival.started = true;
	CHECK(Rival::in_town(state));
	state.time = 1700;
	CHECK(!Rival::in_town(state));
	state.time = 1200;
	state.day = 13;  // a feast
	CHECK(!Rival::in_town(state));

	state = on(Season::summer, 13);  // day 41
	state.rival = {.started = true, .week_player = 1200, .week_rival = 1200, .attitude = 2};
	CHECK(Rival::greet(state) == "rival.intro");
	CHECK(Rival::greet(state) == "rival.talk.2.behind.1");
	state.rival.week_player = 1210;
	CHECK(Rival::greet(state) == "rival.talk.2.ahead.1");
	for (int attitude = 0; attitude < 5; ++attitude)
		for (const char* standing: {"ahead", "behind"})
			for (int i = 0; i < 3; ++i) CHECK(L::has(fmt::format("rival.talk.{}.{}.{}", attitude, standing, i)));
}
