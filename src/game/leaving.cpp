// Leaving the game: never without asking, and never unsaved.
#include "api/online.h"
#include "game/farm_game.h"

void FarmGame::request_exit() {
	if (state && !leaving && !holds) start(exit_game());
}

Task<> FarmGame::exit_game() {
	const Hold asked = leaving.hold("exit");
	ui->close_screen();
	cancel_click_move();
	stop_charging();
	const bool in_page = Platform::build() == Platform::Build::web;
	const int answer = co_await ui->confirm(
		in_page ? "@{game.exit_prompt_web}" : "@{game.exit_prompt}", {"@{game.exit_save}", "@{game.exit_cancel}"});
	if (answer != 0 || holds) co_return;
	const Hold last = holds.hold("exit");
	ui->toast("@{game.exit_saving}", 16);
	while (player.motion().is_acting()) co_await next_frame();
	if (!co_await save_game()) {
		ui->toast("@{game.exit_save_failed}", 5);
		co_return;
	}
	while (ask<Online>().saving()) co_await next_frame();
	if (in_page) App::restart();
	else App::quit();
}

bool FarmGame::go_on_unseen(double seconds) { return ask<Online>().go_on_unseen(seconds); }

// The window's close button. True: the program does not end yet.
bool FarmGame::close_window() {
	if (!state) return false;
	if (leaving) return true;
	if (!holds && !root.dialogue->is_open()) {
		request_exit();
		return true;
	}
	if (!leave_wish) {
		leave_wish = real_time;
		ui->toast("@{game.exit_later}");
		start(exit_later());
	} else if (real_time - *leave_wish >= 2) {  // he means it
		if (put_away() || std::exchange(told_unsaved, true)) App::quit();
		else ui->toast("@{game.exit_save_failed}", 5);
	}
	return true;
}

Task<> FarmGame::exit_later() {
	while (holds || root.dialogue->is_open()) co_await next_frame();
	leave_wish.reset();
	told_unsaved = false;
	request_exit();
}
