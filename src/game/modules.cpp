#include "game/modules.h"

#include "api/story.h"
#include "data/l10n.h"
#include "entities/animals/animals.h"
#include "entities/animals/crows.h"
#include "entities/animals/wild.h"
#include "entities/festivals/festivals.h"
#include "entities/fishing/fishing.h"
#include "entities/juice.h"
#include "entities/mines/mines.h"
#include "entities/online/online.h"
#include "entities/scenes/scenes.h"
#include "entities/sounds.h"
#include "entities/story/story.h"
#include "entities/tracker.h"
#include "entities/village/rival.h"
#include "entities/village/villagers.h"
#include "maps/maps.h"
#include "state/calendar.h"

// Each hook goes through them in this order: festivals before people, people before animals, the story last. As one is
// made, it may ask those before it.
std::vector<std::unique_ptr<Module>> Hooks::make_modules(Game& game) {
	std::vector<std::unique_ptr<Module>> all;
	const auto add = [&](std::unique_ptr<Module> made) {
		game.modules.push_back(made.get());
		all.push_back(std::move(made));
	};
	add(std::make_unique<MusicModule>(game));
	add(std::make_unique<SoundModule>(game));
	add(std::make_unique<JuiceModule>(game));
	add(std::make_unique<OnlineModule>(game));
	add(std::make_unique<FestivalsModule>(game));
	add(std::make_unique<VillagersModule>(game));
	add(std::make_unique<RivalModule>(game));
	add(std::make_unique<ScenesModule>(game));
	add(std::make_unique<CrowsModule>(game));
	add(std::make_unique<AnimalsModule>(game));
	add(std::make_unique<WildModule>(game));
	add(std::make_unique<FishingModule>(game));  // a rider gets off before he casts
	add(std::make_unique<MinesModule>(game));
	add(std::make_unique<TrackerModule>(game));
	add(std::make_unique<StoryModule>(game));
	return all;
}

// ---- games and days
void Hooks::on_new_game(Game& game) {
	for (Module* each: game.modules) each->on_new_game();
}

void Hooks::before_day_start(Game& game, bool first) {
	for (Module* each: game.modules) each->before_day_start(first);
}

static std::string morning_words(const GameState& state) {
	std::string words = Calendar::date_text(state.season, state.day);
	switch (state.weather) {
	case Weather::rain: words += L::t("game_systems.on_day_started.1"); break;
	case Weather::storm: words += L::t("game_systems.on_day_started.2"); break;
	case Weather::snow: words += L::t("game_systems.on_day_started.3"); break;
	default: break;
	}
	if (const Festival* today = Calendar::festival_at(state.season, state.day))
		words += L::f("game_systems.on_day_started.4", L::t(today->name));
	return words;
}

void Hooks::on_day_started(Game& game, bool first) {
	const auto is_story = [](Module* each) { return dynamic_cast<Story*>(each); };
	for (Module* each: game.modules)  // the day's letters come before anybody speaks of them
		if (is_story(each)) each->on_day_started(first);
	for (Module* each: game.modules)
		if (!is_story(each)) each->on_day_started(first);
	game.ui->show_banner(morning_words(*game.state));
	if (const size_t letters = game.state->mailbox.size())
		game.ui->notify_text(L::f("game_systems.on_day_started.5", letters), "4f7fb3");
}

void Hooks::before_day_end(Game& game, bool passed_out) {
	for (Module* each: game.modules) each->before_day_end(passed_out);
}
void Hooks::after_day_end(Game& game, const Summary& summary) {
	for (Module* each: game.modules) each->after_day_end(summary);
}

// ---- maps
void Hooks::enter_map(Game& game, Ctx& here) {
	game.ui->show_banner("");  // a room has none, and that of the place outside would seem to name it
	for (Module* each: game.modules) each->enter_map(here);
}
void Hooks::on_map_entered(Game& game, const std::string& map_id) {
	if (Maps::is_outdoor(map_id) || Maps::in_mines(map_id)) game.ui->show_banner(Maps::display_name(map_id));
	for (Module* each: game.modules) each->on_map_entered(map_id);
}

// ---- time
void Hooks::frame(Game& game, float seconds) {
	for (Module* each: game.modules) each->frame(seconds);
}
void Hooks::real_frame(Game& game, double seconds) {
	for (Module* each: game.modules) each->real_frame(seconds);
}
void Hooks::tick(Game& game, int64_t time) {
	for (Module* each: game.modules) each->tick(time);
}
bool Hooks::time_frozen(const Game& game) {
	return std::any_of(game.modules.begin(), game.modules.end(), [](Module* each) { return each->time_frozen(); });
}

// ---- tiles
bool Hooks::interact_at(Game& game, Tile tile) {
	return std::any_of(game.modules.begin(), game.modules.end(), [=](Module* each) { return each->interact_at(tile); });
}
bool Hooks::blocks(const Game& game, Tile tile) {
	return std::any_of(game.modules.begin(), game.modules.end(), [=](Module* each) { return each->blocks(tile); });
}
