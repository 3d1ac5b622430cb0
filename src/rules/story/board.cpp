#include "rules/story/board.h"

#include "base/text.h"
#include "data/db.h"
#include "data/l10n.h"
#include "data/mines.h"
#include "data/quests.h"
#include "data/villagers.h"
#include "rules/village/friendship.h"

constexpr const char* LAST_DAY = "request_day";  // statistic: the day on which one was finished last
constexpr int64_t CHEAP = 60;                    // of dearer things one is enough
constexpr int64_t THANKS = 150;                  // friendship

static std::vector<std::string_view> families_met(const GameState& state, const RequestKind& kind) {
	const int64_t deepest = std::max<int64_t>(state.mines.deepest, 5);
	std::vector<std::string_view> met;
	for (const std::string_view family: kind.monsters)
		for (int floor = 1; floor <= deepest; ++floor) {
			const List<Weighted>& living = loot::floor_info(floor).monsters;
			const auto is_one = [=](const Weighted& one) { return one.id.substr(0, one.id.find('_')) == family; };
			if (std::none_of(living.begin(), living.end(), is_one)) continue;
			met.push_back(family);
			break;
		}
	if (met.empty()) met.emplace_back("slime");
	return met;
}

std::optional<Request> Board::draw(const GameState& state) {
	Rng rng(uint64_t(state.seed + state.absolute_day() * 31));
	size_t row = rng.raw() % REQUESTS.size();
	while (REQUESTS.begin()[row].from_mines && !state.flag("mines_open")) row = (row + 1) % REQUESTS.size();
	const RequestKind& kind = REQUESTS.begin()[row];

	Request request;
	request.type = from_text<RequestType>(kind.type).value_or(RequestType::deliver);
	request.npc = kind.npcs.begin()[rng.raw() % kind.npcs.size()];
	request.count = rng.whole(kind.count.min, kind.count.max);
	request.days = kind.days;
	std::string name;
	if (request.type == RequestType::slay) {
		const std::vector<std::string_view> families = families_met(state, kind);
		request.item = families[rng.raw() % families.size()];
		request.reward = request.count * kind.per;
		name = L::t(fmt::format("quests.board.{}.monsters.{}", row, request.item));
	} else {
		const List<std::string_view>& pool = kind.anytime.size() > 0 ? kind.anytime : kind.items[int(state.season)];
		request.item = pool.begin()[rng.raw() % pool.size()];
		const int64_t worth = DB::sell_price(request.item);
		if (worth > CHEAP) request.count = 1;
		request.reward = std::max<int64_t>(kind.least, worth * request.count * kind.times);
		name = DB::item_name(request.item);
	}
	const auto text = [&](std::string_view part) {
		return L::fill(L::t(fmt::format("quests.board.{}.{}", row, part)),
			{{"npc", villager_name(request.npc)}, {"item", name}, {"count", fmt::format("{}", request.count)},
				{"reward", Text::money_text(request.reward)}});
	};
	request.title = text("title");
	request.desc = text("desc");
	return request;
}

void Board::refresh(GameState& state) {
	if (state.board && state.board->accepted) return;
	if (state.stat(LAST_DAY) == state.absolute_day()) return;  // a day that is loaded again brings no second one
	if (!state.board || state.days_played % 2 == 1) state.board = draw(state);
}

void Board::pass_evening(GameState& state) {
	if (state.board && state.board->accepted && --state.board->days <= 0) state.board.reset();
}

bool Board::wants(const GameState& state, std::string_view villager, std::string_view item) {
	const std::optional<Request>& open = state.board;
	return open && open->accepted && open->type != RequestType::slay && open->npc == villager && open->item == item;
}

bool Board::hunts(const GameState& state, std::string_view family) {
	const std::optional<Request>& open = state.board;
	return open && open->accepted && open->type == RequestType::slay && open->item == family;
}

std::optional<Request> Board::add(GameState& state, int64_t n) {
	if (!state.board || (state.board->n += n) < state.board->count) return {};
	const Request done = *state.board;
	state.board.reset();
	state.stats.counts[LAST_DAY] = state.absolute_day();
	state.money += done.reward;
	state.add_stat("requests");
	Friendships::add(state, done.npc, THANKS, Friendships::MOST);
	return done;
}
