#pragma once
// A day on the farm without a picture: what places and things ask for is written down as it happens.
#include "api/game.h"
#include "maps/maps.h"
#include "state/inventory.h"

struct Visitor : GameUI {
	std::string heard;         // everything that was shown, in order
	std::vector<int> answers;  // to the next questions; without one nothing is chosen
	std::vector<std::string> offered;
	std::function<void()> meanwhile = [] {};  // happens while a question stands

	Task<int> ask(std::string question, std::vector<std::string> choices, Speaker) override {
		heard += "ask " + question + "; ";
		offered = std::move(choices);
		meanwhile();
		if (answers.empty()) co_return -1;
		const int answer = answers.front();
		answers.erase(answers.begin());
		co_return answer;
	}
	Task<> say(std::string text, Speaker) override {
		heard += "say " + text + "; ";
		co_return;
	}
	Task<std::string> show(std::string name, Opening how) override {
		const auto* const letter = std::any_cast<Letter>(&how.with);
		heard += name + " " + (letter ? letter->title : how.of) + "; ";
		meanwhile();
		if (how.moment) how.moment();
		co_return std::string();
	}
	bool open_menu(std::string name, Opening opening) override {
		heard += "open " + name + " " + opening.of + opening.tab + "; ";
		return true;
	}
	void toast(std::string text, float) override { heard += text + "; "; }
	void notify_text(std::string text, Colour) override { heard += text + "; "; }
};

struct LivedDay : Game {
	Visitor visitor;
	std::string noise;  // sounds, freezes and shakes
	std::string went;   // maps
	Tasks tasks;
	Scope scope{tasks};

	explicit LivedDay(const std::string& map = "farm") {
		ui = &visitor;
		state = GameState::new_game({}, 7);
		state->inventory = Slots(GameState::SLOTS);
		enter(map);
	}
	void enter(const std::string& map) {
		here.emplace(Ctx{*state, map, Maps::get_def(map), state->map_state(map), rng});
	}
	void hold(Stack stack) { state->inventory[size_t(state->hotbar)] = std::move(stack); }
	int64_t has(std::string_view id) const { return Inventory::count(state->inventory, id); }
	std::string take_heard() { return std::exchange(visitor.heard, {}); }

	void start(Task<> task) override { scope.start(std::move(task)); }
	void sfx(std::string_view sound, float, double) override { noise += fmt::format("{} ", sound); }
	void shake(float amount) override { noise += fmt::format("shake {:.2f} ", amount); }
	void hand_over(const Stack& stack) override { Inventory::add_stack(state->inventory, stack); }
	void apply_buffs() override {
		state->max_energy = 270 + 34 * int64_t(state->stardrops.size()) + state->buff_total("max_energy");
	}
	void restore(double energy, double) override {
		state->energy = std::min(double(state->max_energy), state->energy + energy);
	}
	bool take_from(int slot, const std::string& id, int64_t n) override {
		Slot& from = state->inventory[size_t(slot)];
		if (!from || from->id != id || from->n < n) return false;
		if ((from->n -= n) == 0) from.reset();
		return true;
	}
	Task<> warp_to(std::string map, Tile at, Tile, bool) override {
		went += fmt::format("{} {},{} ", map, at.col, at.row);
		co_return;
	}
	Task<> try_sleep() override {
		went += "to bed ";
		co_return;
	}
};
