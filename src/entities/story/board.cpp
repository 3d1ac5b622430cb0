// The request board in the town square.
#include "rules/story/board.h"

#include "base/text.h"
#include "data/l10n.h"
#include "data/villagers.h"
#include "entities/story/story.h"
#include "state/calendar.h"

// Two pages: festivals, birthdays.
static std::string calendar(Season season) {
	const std::string name = Calendar::season_name(season);
	std::string festivals = L::f("story.open_board.1", name), birthdays = L::f("story.open_board.birthdays", name);
	for (const Festival& one: Calendar::FESTIVALS)
		if (one.season == season) festivals += L::f("story.open_board.2", one.day, L::t(one.name));
	std::vector<std::pair<int, std::string>> born;
	for (const Villager& one: VILLAGERS)
		if (one.birthday.day > 0 && one.birthday.season == season)
			born.emplace_back(one.birthday.day, villager_name(one.id));
	std::sort(born.begin(), born.end());
	const char* between = "\n";  // side by side: under each other they would leave room for small letters only
	for (const auto& [day, who]: born)
		birthdays += std::exchange(between, "  ·  ") + L::f("story.open_board.3", day, who);
	return festivals + "|" + birthdays;
}

Task<> StoryModule::read_board() {
	const Speaker board = {L::t("story.open_board.4")};
	co_await game.ui->say(calendar(game.state->season), board);
	if (!game.state) co_return;
	if (!game.state->board) {
		co_await game.ui->say(L::t("story.open_board.5"), board);
		co_return;
	}
	const Request offer = *game.state->board;
	if (offer.accepted) {
		co_await game.ui->say(L::f("story.open_board.6", offer.title, offer.desc), board);
		co_return;
	}
	const std::string question =
		L::f("story.open_board.7", offer.title, offer.desc, Text::money_text(offer.reward), offer.days);
	const std::vector<std::string> answers = {L::t("story.open_board.8"), L::t("story.open_board.9")};
	if (co_await game.ui->offer(question, answers) != 0 || !game.state || !game.state->board) co_return;
	game.state->board->accepted = true;
	tell({L::t("story.open_board.10"), News::TAKEN});
	game.refresh_hud();
}

bool StoryModule::try_deliver(const std::string& villager, const Stack& offered) {
	GameState& state = *game.state;
	if (!Board::wants(state, villager, offered.id)) return false;
	const std::string item = offered.id;  // the stack may go
	const int64_t n = std::clamp<int64_t>(state.board->count - state.board->n, 0, offered.n);
	if (!game.take_from(int(state.hotbar), item, n)) return false;
	if (!add_to_request(n)) game.ui->toast(L::f("story.try_deliver.1", state.board->count - state.board->n), 3);
	return true;
}

bool StoryModule::add_to_request(int64_t n) {
	const std::optional<Request> done = Board::add(*game.state, n);
	if (done) {
		tell({L::f("story.finish_board.1", Text::money_text(done->reward)), News::DONE, "achievement"});
		check_achievements();
	}
	game.refresh_hud();
	return done.has_value();
}
