#pragma once
// Days on the farm without a picture: the real game, whose interface and sounds are written down as they come.
//
//   LivedDay day("town");                                    // somebody with empty pockets, on that map
//   day.visitor.answers = {0}, Services::use_spot(day, spot, spot.tile);
//   LivedDay year(seed);                                     // a new game, with all its modules
//   year.go("farm"), year.pass(60), year.sleep();
#include "data/skills.h"
#include "game/lived_game.h"
#include "maps/maps.h"
#include "rules/farm/level_up.h"
#include "state/inventory.h"

struct Visitor : GameUI {
	explicit Visitor(Game& whole) : game(whole) {}

	Game& game;
	std::string heard;         // everything that was shown, in order
	std::vector<int> answers;  // to the next questions; without one nothing is chosen
	std::vector<std::string> offered;
	std::function<void()> meanwhile = [] {};  // happens while a question stands
	std::optional<Summary> night;             // the last one
	bool low = false;                         // the window, as on phones
	bool compact() const override { return low; }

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
		if (auto* const summary = std::any_cast<Summary>(&how.with)) {
			sleep(std::move(*summary));
			co_return std::string();
		}
		const auto* const letter = std::any_cast<Letter>(&how.with);
		heard += name + " " + (letter ? letter->title : how.of) + "; ";
		meanwhile();
		if (how.moment) how.moment();
		co_return std::string();
	}
	void sleep(Summary summary) {  // takes the first profession that is offered
		for (const LevelUp& reached: summary.levels) {
			const skills::LevelGain gain = skills::confirm_level(*game.state, reached.skill, reached.level);
			if (!gain.professions.empty()) skills::choose_profession(*game.state, gain.professions[0]);
		}
		night = std::move(summary);
	}
	bool open_menu(std::string name, Opening opening) override {
		heard += "open " + name + " " + opening.of + opening.tab + "; ";
		return true;
	}
	void toast(std::string text, float) override { heard += text + "; "; }
	void notify_text(std::string text, Colour) override { heard += text + "; "; }
};

struct LivedDay : LivedGame {
	Visitor visitor{*this};
	std::string noise;  // sounds, freezes and shakes
	std::string went;   // maps
	int saves = 0;

	explicit LivedDay(const std::string& map = "farm") {
		ui = &visitor;
		state = GameState::new_game({}, 7);
		state->inventory = Slots(GameState::SLOTS);
		enter(map);
	}
	explicit LivedDay(uint64_t seed) {
		ui = &visitor;
		rng = Rng(seed);
		own_modules = Hooks::make_modules(*this);
		new_game({});
		settle();
	}
	~LivedDay() override { end(); }

	void enter(const std::string& map) {
		here.emplace(Ctx{*state, map, Maps::get_def(map), state->map_state(map), rng});
	}
	void hold(Stack stack) { state->inventory[size_t(state->hotbar)] = std::move(stack); }
	int64_t has(std::string_view id) const { return Inventory::count(state->inventory, id); }
	std::string take_heard() { return std::exchange(visitor.heard, {}); }

	// ---- time
	void settle(double at_most = 600) {  // until no sequence owns the game
		do frame(0.1);
		while (holds && (at_most -= 0.1) > 0);
	}
	void frame(double seconds) {
		const float passed = float(seconds) * time_scale;
		tasks.frame(seconds, time_scale);
		Hooks::real_frame(*this, seconds);
		Hooks::frame(*this, passed);
		tasks.go_on();
		Object::end_frame();
	}
	void pass(int64_t minutes) {
		for (; minutes > 0; minutes -= 10) {
			ten_minutes();
			settle();
		}
	}
	void sleep() {
		start(end_day(false));
		settle();
	}
	void go(std::string map, Tile to = {-1, -1}) {
		start(warp_to(std::move(map), to, {0, 1}, true));
		settle();
	}

	// ---- what the rules answer. Nobody waits for things to fly
	void apply_result(const Res& res, Tile at) override {
		LivedGame::apply_result(res, at);
		pick_up();
	}
	void pick_up() {  // what finds no room stays where it lies
		for (Effects::Loose& drop: fx.take_drops())
			if (!fx.collect(drop.stack)) fx.drop_item(drop.stack, drop.position);
	}
	void sfx(std::string_view sound, float, double) override { noise += fmt::format("{} ", sound); }
	void shake(float amount) override { noise += fmt::format("shake {:.2f} ", amount); }
	Task<> warp_to(std::string map, Tile at, Tile facing, bool instant) override {
		went += fmt::format("{} {},{} ", map, at.col, at.row);
		return LivedGame::warp_to(std::move(map), at, facing, instant);
	}
	Task<bool> save_game() override {  // a year of files takes its time
		++saves;
		co_return true;
	}
};
