#pragma once
// The interface over a painted meadow, with a game behind it that has a state and remembers what was asked of it.
#include "engine/app.h"
#include "game/gamepad.h"
#include "state/inventory.h"

class StandInGame : public Game {
public:
	std::vector<std::string> sounds;
	std::vector<std::string> asked;  // "select 3", "refresh", ...
	Stack given;                     // what was handed over last
	int64_t dropped = 0;             // of all that, for want of room
	void sfx(std::string_view sound, float = 0, double = 1) override { sounds.emplace_back(sound); }
	void refresh_hud() override {
		asked.emplace_back("refresh");
		ui->refresh();
	}
	void select_hotbar(int64_t slot) override {
		state->hotbar = slot;
		asked.push_back("select " + std::to_string(slot));
	}
	void stop_charging() override { asked.emplace_back("no charge"); }
	void hand_over(const Stack& stack) override {
		given = stack;
		const int64_t left = Inventory::add_stack(state->inventory, stack, state->backpack);
		dropped += left;
		if (left > 0) asked.emplace_back("no room");
	}
	void new_game(Profile made) override { enter(GameState::new_game(std::move(made), 7)); }
	void continue_game(GameState saved) override { enter(std::move(saved)); }

private:
	void enter(GameState from) {
		state = std::move(from);
		static_cast<UiRoot*>(ui)->enter_game();
	}
};

struct Front : Program {
	explicit Front(Device = {}, Screens = samples());
	static Screens samples();  // the real ones, with a page of samples in place of each that has a key
	bool event(Stage, const Event&) override;
	void frame(double seconds) override;
	void draw() override { ui.draw(); }
	void play();  // past the title
	// For App::open() and Play: one that speaks this language, and where it stands.
	static App::Make made(Front*& where, Device = {}, std::string language = "en", Screens = samples());
	bool closing = false;

	Tasks tasks;
	StandInGame game;
	UiRoot ui;
	Gamepad pad{ui};
	std::vector<std::pair<Key, bool>> keys;  // what reached the world: the key, and whether it was pressed
	int presses = 0;                         // of the mouse, that reached it
	std::vector<int> answers;                // of talks begun here
	Scope scope{tasks};

	void say(std::string text, Speaker = {});
	void ask(std::string question, std::vector<std::string> answers, bool confirm = false);
	void offer(std::string question, std::vector<std::string> answers);

private:
	Task<> tell(std::string text, Speaker);
	Task<> question(Task<int> asked);
};
