/*
 * Keeps a running diary of a played game and turns it into text. A day begins with open_page,
 * which sets the day that money and first events are filed under, so it has to come before them.
 * During the day income, notes and spoken words pile up; close_page moves them onto the pages and
 * then looks through the game state for things reached for the first time. The reports at the end
 * only read what was gathered.
 */
#include "years/chronicle.h"

#include "data/bundles.h"
#include "rules/trade/offering.h"
#include "state/calendar.h"

#include <algorithm>
#include <set>

// Days count from 1, hence the day - 1 before each division. If a season had 28 days, day 30 would
// give season index 1, day 2, year 1.
static std::string date(int64_t day) {
	const int64_t season = (day - 1) / Calendar::DAYS_PER_SEASON;
	return fmt::format(
		"{} {} {}", to_text(Season(season % 4)), (day - 1) % Calendar::DAYS_PER_SEASON + 1, season / 4 + 1);
}

// Makes the season on demand, and blank ones for any skipped in between. Growing the vector moves
// its elements, so the reference must not be kept across another call. Before the first page day
// is 0, which falls into the first season.
Chronicle::Season& Chronicle::season() {
	const size_t now = size_t(std::max<int64_t>(day - 1, 0) / Calendar::DAYS_PER_SEASON);
	if (seasons.size() <= now) seasons.resize(now + 1);
	return seasons[now];
}

void Chronicle::earn(std::string_view source, int64_t money) {
	// A source that only ever brought 0 gets no entry, and so no row in the table.
	if (money != 0) season().money[std::string(source)] += money;
}
void Chronicle::note(std::string_view what) { notes += fmt::format("    {}\n", what); }
void Chronicle::hear(const GameState& state, std::string who, std::string text) {
	if (who.empty()) {  // a notice that comes again is read once a day
		// Only the words from heard onwards are compared, which are those not yet on a page. What
		// a person says is stored even when repeated, because repeats() counts it.
		const auto same = [&](const Words& one) { return one.text == text; };
		if (std::any_of(told.begin() + int64_t(heard), told.end(), same)) return;
	}
	told.push_back({state.absolute_day(), std::move(who), std::move(text)});
}

void Chronicle::open_page(const GameState& state) {
	day = state.absolute_day();
	today = fmt::format("{} {} ({}), {}, luck {:+.2f}, {} G", to_text(state.weekday()), date(day), day,
		to_text(state.weather), state.luck, state.money);
}

void Chronicle::close_page(const GameState& state, const std::vector<std::string>& learned) {
	// The exchange hands over the notes and leaves them empty for the next day.
	pages += today + "\n" + std::exchange(notes, {});
	for (const std::string& each: learned) pages += "  * " + each + "\n";
	// Leaves heard at the end of told, so that the next day's notices are compared with none of
	// the older ones.
	for (; heard < told.size(); ++heard) {
		const Words& one = told[heard];
		pages +=
			one.who.empty() ? fmt::format("      {}\n", one.text) : fmt::format("      {}: {}\n", one.who, one.text);
	}
	look_back(state);
}

// ---- what stays of a year
static int64_t friends(const GameState& state, int64_t hearts) {
	// Counts whoever has at least the points for that many hearts; exactly enough is enough.
	return std::count_if(state.npc.begin(), state.npc.end(),
		[=](const auto& one) { return one.second.pts >= hearts * Friendship::HEART; });
}

void Chronicle::look_back(const GameState& state) {
	// Keeps the first day only: once a key stands in firsts, later calls change nothing. The text
	// is the key, so two events with the same text share one entry.
	const auto reach = [&](const std::string& what, bool now) {
		if (now && !firsts.contains(what)) firsts[what] = day;
	};
	for (const char* made: {"chest", "scarecrow", "furnace", "sprinkler", "quality_sprinkler", "iridium_sprinkler",
			 "preserves_jar", "keg", "bee_house", "cheese_press"})
		reach(fmt::format("made a {}", made), state.collections.crafted.contains(made));
	for (const FarmBuilding& one: state.buildings) reach("built " + one.id, true);
	for (const FarmBuilding& one: state.buildings)
		for (const Animal& animal: one.animals) reach("first " + animal.kind, true);
	// Several marks can fall on one day: going from floor 18 to 41 between two pages dates both 20
	// and 40 to that day.
	for (const int64_t floor: {5, 20, 40, 60, 80, 100, 120})
		reach(fmt::format("floor {}", floor), state.mines.deepest >= floor);
	for (const std::string& room: state.rooms_done) reach("hall: " + room, true);
	reach("hall restored", state.flag("hall_restored"));
	for (int64_t level = 1; level <= 3; ++level) reach(fmt::format("house {}", level), state.house.level >= level);
	for (const int64_t slots: {24, 36}) reach(fmt::format("backpack {}", slots), state.backpack >= slots);
	// Looks at what he carries, not into chests, so an improved tool is dated by the first page
	// that closes with it in the bag.
	for (const Slot& slot: state.inventory)
		if (slot && slot->d.lv.value_or(0) > 0) reach(fmt::format("{} level {}", slot->id, *slot->d.lv), true);
	// A status is seen only as it stands when the page closes. The keys carry no name, so the
	// first person to reach one sets its day.
	for (const auto& [who, known]: state.npc) {
		reach("sweetheart", known.status == Relation::dating);
		reach("engaged", known.status == Relation::engaged);
	}
	reach("wedding", !state.spouse.empty());
	reach("first dish", !state.collections.cooked.empty());
	reach("first fish", !state.collections.fish.empty());
	for (const int64_t n: {1, 20, 40, 60, 70}) reach(fmt::format("museum {}", n), int64_t(state.museum.size()) >= n);
	for (const int64_t n: {5, 10}) {
		reach(fmt::format("a skill at {}", n),
			std::any_of(state.levels.begin(), state.levels.end(), [=](const auto& one) { return one.second >= n; }));
		// The size is tested as well, since all_of is also true for an empty or partly filled map.
		reach(fmt::format("all skills at {}", n),
			state.levels.size() == 5 && std::all_of(state.levels.begin(), state.levels.end(),
											[=](const auto& one) { return one.second >= n; }));
	}
	for (const int64_t money: {10000, 100000, 1000000})
		reach(fmt::format("earned {} G in all", money), state.earned >= money);
	for (const std::string& quest: state.quests_done) reach("quest " + quest, true);

	int64_t bundles = 0, hearts = 0;
	for (const Bundle& one: BUNDLES) bundles += Trade::is_complete(state, one.id);
	// Each person is rounded down before adding: two people with one and a half hearts each make
	// 2, not 3.
	for (const auto& [who, known]: state.npc) hearts += known.pts / Friendship::HEART;
	std::string levels;
	for (const Skill skill: {Skill::farming, Skill::mining, Skill::foraging, Skill::fishing, Skill::combat})
		levels += fmt::format("{:3}", state.level(skill));
	// Written anew at each closing, so the last page of a season leaves the state that stands for
	// its end.
	season().state = fmt::format("{:8} G |{} | {:3} hearts, {:2} friends at 5, {:2} at 8 | floor {:3} | {:2} bundles "
								 "{} rooms | museum {:2} | fish {:2} dishes {:2} made {:2} shipped {:3} | animals {:2}",
		state.money, levels, hearts, friends(state, 5), friends(state, 8), state.mines.deepest, bundles,
		state.rooms_done.size(), state.museum.size(), state.collections.fish.size(), state.collections.cooked.size(),
		state.collections.crafted.size(), state.collections.shipped.size(), [&] {
			size_t all = 0;
			for (const FarmBuilding& one: state.buildings) all += one.animals.size();
			return all;
		}());
}

std::string Chronicle::table(const GameState& state) const {
	// Gathers the sources of all seasons first, so that each gets one row, with blanks where a
	// season has no entry.
	std::set<std::string> sources;
	for (const Season& one: seasons)
		for (const auto& [source, money]: one.money) sources.insert(source);
	std::string text = fmt::format("{:14}", "");
	// Eight places, a space and a one-digit year make 10, the width of the money cells below.
	for (size_t i = 0; i < seasons.size(); ++i) text += fmt::format("{:>8} {}", to_text(::Season(i % 4)), i / 4 + 1);
	for (const std::string& source: sources) {
		text += fmt::format("\n{:14}", source);
		for (const Season& one: seasons) {
			const auto found = one.money.find(source);
			text += found == one.money.end() ? fmt::format("{:>10}", "") : fmt::format("{:10}", found->second);
		}
	}
	text += "\n\nat its end, with farming, mining, foraging, fishing, combat\n";
	for (size_t i = 0; i < seasons.size(); ++i)
		text += fmt::format("{:>6} {}  {}\n", to_text(::Season(i % 4)), i / 4 + 1, seasons[i].state);
	text += "\n";
	for (const auto& [what, when]: firsts) text += fmt::format("{:>4}  {:12} {}\n", when, date(when), what);
	text += "\nstill open:";
	for (const Quest& one: state.quests) text += fmt::format(" {} {}", one.id, one.n);
	return text + "\n";
}

// Lines with two fields are first events, those with three are money. The season is a plain index
// from 0, unlike the dates in table().
std::string Chronicle::rows() const {
	std::string text;
	for (const auto& [what, when]: firsts) text += fmt::format("{}\t{}\n", when, what);
	for (size_t i = 0; i < seasons.size(); ++i)
		for (const auto& [source, money]: seasons[i].money) text += fmt::format("{}\t{}\t{}\n", i, source, money);
	return text;
}

std::string Chronicle::repeats() const {
	struct Again {
		// Soonest starts at 1000 and can only shrink, so longer gaps are shown as 1000.
		int times = 0;
		int64_t last = 0, soonest = 1000;
		std::string who;
	};
	std::map<std::string, Again> all;
	for (const Words& one: told) {
		Again& line = all[one.text];
		// The first telling has no gap to measure. A text told on days 3, 10 and 12 gets gaps of 7
		// and 2, so times is 3 and soonest 2.
		if (line.times++ > 0) line.soonest = std::min(line.soonest, one.day - line.last);
		line.last = one.day;
		// Lines are grouped by text alone; if several people say the same, the last of them is
		// named.
		line.who = one.who;
	}
	std::vector<std::pair<std::string, Again>> sorted(all.begin(), all.end());
	// The map hands the texts over in alphabetical order, and the stable sort keeps that order
	// among equal counts.
	std::stable_sort(
		sorted.begin(), sorted.end(), [](const auto& a, const auto& b) { return a.second.times > b.second.times; });
	std::string text;
	for (const auto& [words, line]: sorted)
		if (line.times > 1)
			text += fmt::format("{:5}x  soonest after {:3} days  {}: {}\n", line.times, line.soonest, line.who, words);
	return text;
}
