#pragma once
// The first thing that the player sees: the village's name on paper beside a living picture, and the ways into the game.
// Behind "start" waits the creator, then a letter, then the first morning. farms.cpp finds the farm that goes on: on
// this device, on the game's server, or by a code from another device.
#include "api/online.h"
#include "ui/screen.h"
#include "ui/title/creator.h"
#include "ui/title/scene.h"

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
	static constexpr float WIDTH = 380;      // of all that stands on the paper
	static constexpr float LEAVING = 0.25f;  // seconds; the game comes out of the dark

	void build();
	void build_column();
	void build_around();
	void place();
	void show_title();
	void show_creator();
	Task<> begin(Profile);

	// farms.cpp
	void show_farms();
	void offer_to_continue(const GameState&);
	void build_continue();
	void say(Wording);  // below the buttons
	Task<> ask_elsewhere();
	Task<> go_on();
	Task<bool> choose();
	void ask_for_code();
	Task<> fetch_farm(std::string code);

	bool low;                // what is shown was built for a low window
	bool creating = false;   // the creator is shown
	bool beginning = false;  // what comes after it goes on
	SaveSystem::Found here;  // on this device
	StoredFarm elsewhere;
	bool asked = false, answered = false;  // the server, about that
	Newcomer newcomer;

	TitleScene* scene = nullptr;
	UI::Layer *veil = nullptr, *paper = nullptr;
	UI::Flurry* petals = nullptr;
	UI::Column* column = nullptr;
	UI::Layer* around = nullptr;  // what lies over the picture
	UI::Button *start_button = nullptr, *continue_button = nullptr;
	UI::Label* status = nullptr;
	Creator* creator = nullptr;
	Scope search{UI::tasks()};  // for the farm of a code
};
