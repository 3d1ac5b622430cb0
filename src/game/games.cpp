// New and continued games.
#include "game/lived_game.h"
#include "rules/farm/world_gen.h"

LivedGame::LivedGame() {
	fx.collect = [this](Stack& stack) { return collect(stack); };
	fx.sound = [this](std::string_view sound, float volume_db, double pitch) { sfx(sound, volume_db, pitch); };
}

void LivedGame::end() {
	scope.end();
	played.end();
	on_map.end();
	modules.clear();
	if (world) world->remove();
	own_modules.clear();
}

void LivedGame::new_game(Profile profile) { scope.start(begin_new(std::move(profile))); }
void LivedGame::continue_game(GameState saved) { scope.start(begin_saved(std::move(saved))); }

// Nothing of the old game may reach into the new one.
void LivedGame::leave_game() {
	ui->close_screen();
	cancel_click_move();
	stop_charging();
	player.cancel_action();
	fx.take_drops();
	fx.clear_world();
	if (world) world->remove();
	here.reset();
	played.stop();
	on_map.stop();
	sleeping = false;  // the night has gone with them
}

Task<> LivedGame::begin_new(Profile profile) {
	leave_game();
	state = GameState::new_game(std::move(profile), int64_t(rng.raw()));
	WorldGen::populate_farm(*state, rng);
	state->set_flag("new_game");
	Hooks::on_new_game(*this);
	co_await begin();
}

Task<> LivedGame::begin_saved(GameState saved) {
	leave_game();
	state = std::move(saved);
	co_await begin();
}

Task<> LivedGame::begin() {
	player.setup(state->profile.look);
	player.visible = true;
	player.riding = state->horse && state->horse->riding;
	apply_buffs();
	show_game();
	const Location at = state->location;
	const bool first = !at.map.empty();  // else the game ended over the night's bill, and the day has yet to begin
	Hooks::before_day_start(*this, first);
	if (first) co_await travel(at.map, at.tile, {0, 1}, true);
	else co_await travel("farmhouse", std::nullopt, {0, 1}, true);
	Hooks::on_day_started(*this, first);
	refresh_hud();
}
