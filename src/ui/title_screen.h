#pragma once
// The first thing that the player sees: the village's name on paper beside a living picture, and the ways into the game.
// Behind "start" waits the creator, then a letter, then the first morning.
#include "state/game_state.h"
#include "ui/creator.h"
#include "ui/screen.h"
#include "ui/title_scene.h"

class TitleScreen : public Screen {
public:
	explicit TitleScreen(UiRoot&);

	void open(const Opening&) override { show_title(); }
	bool stays() const override { return true; }
	std::vector<Hint> hints() const override;
	vec2 room_needed(bool compact) const override { return compact ? vec2(1000, 470) : vec2(1000, 640); }
	bool has_back() const override { return creating; }
	bool back() override;
	bool relocalize() override;
	void resize() override { place(); }
	void frame(double) override;

private:
	void build();
	void build_column();
	void build_around();
	void place();
	void show_title();
	void show_creator();
	void offer_to_continue();
	Task<> begin(Profile);
	Task<> go_on();

	bool low;                // what is shown was built for a low window
	bool creating = false;   // the creator is shown
	bool beginning = false;  // what comes after it goes on
	std::optional<GameState> saved;
	Newcomer newcomer;

	TitleScene* scene = nullptr;
	UI::Layer *veil = nullptr, *paper = nullptr;
	UI::Flurry* petals = nullptr;
	UI::Column* column = nullptr;
	UI::Layer* around = nullptr;  // what lies over the picture
	UI::Button *start_button = nullptr, *continue_button = nullptr;
	UI::Label* status = nullptr;
	Creator* creator = nullptr;
};
