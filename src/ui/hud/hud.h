#pragma once
// What stands over the world during play: clock, money, bars, the hotbar, and the messages that come and go. It lets
// presses through, but on its buttons, slots and bars, and never takes the focus.
#include "ui/hud/hint_row.h"
#include "ui/hud/hud_messages.h"
#include "ui/hud/hud_mood.h"
#include "ui/hud/stat_bar.h"
#include "ui/kit/item_slot.h"
#include "ui/screen.h"

class Game;
class UiRoot;

class Hud : public UI::Layer {
public:
	explicit Hud(UiRoot&);
	void refresh() { stale = true; }  // from the state; comes several times a frame, and is done once
	void update_input_hints();        // the player took up another device
	float below() const;              // between the hotbar and the window's lower edge
	float covered() const;  // part of the window, from below, where the hotbar stands; on a phone the hint, too
	vec2 middle() const;    // where the farmer is best seen, in parts of the window: between the thumbs of a phone
	void show_hints(bool on, std::vector<Hint> instead = {});  // at the hotbar; not during screens and talks
	void show_all(float part);  // 0: nothing but its notices; in between while a screen opens over it

	void toast(std::string text, float seconds) { note->say(std::move(text), seconds); }
	void show_banner(std::string text) { banner->say(std::move(text)); }
	void notify_text(std::string text, Colour colour) { feed->notify_text(text, colour); }
	void notify_item(std::string id, int64_t n, int64_t q, const StackData& data) { feed->notify_item(id, n, q, data); }
	void set_hint(std::string);
	void set_charge(float);
	void set_boss(std::string name, std::string title, float part) {
		boss->set_boss(std::move(name), std::move(title), part);
	}
	void clear_boss() { boss->clear_boss(); }
	void set_mine_chip(std::string);
	void hurt_flash(float strength) { shades->hurt_flash(strength); }
	void pulse(float strength) { shades->pulse(strength); }

	const char* kind() const override { return "hud"; }
	void frame(double seconds) override;
	void set_widths() override;
	void set_heights() override;

	// What a player reads there, for tests and for who plays by program.
	const std::string& hint() const { return hinted.shown(); }
	std::vector<Hint> actions() const { return pad_actions->actions(); }
	std::vector<Hint> tools() const { return pad_tools->actions(); }

private:
	void show_hint();
	bool offers_tap() const;
	bool tap_hint(const Event&);
	UI::Panel& add_card(Widget& into, float pad);
	void build_corner();
	void build_place();
	void build_hotbar();
	void press(const std::function<void()>& act) const;
	bool turn_row(const Event& finger);

	void fill();
	void fill_place(std::string name);
	void fill_clock(const GameState&);
	void fill_hotbar(const GameState&);
	void fill_buffs(const GameState&);
	void fill_buttons();
	void fill_pad_hints(const GameState&);
	std::string interact_text() const;
	bool offers_meal() const;

	bool in_touch_mode() const;
	bool tells_goal() const;
	float margin() const;
	float thumbs() const;        // in what part of their usual size pads and slots are drawn
	float beside_stick() const;  // from here on there is room
	void fit();
	void fit_hotbar(float room);
	void clear_sight(float seconds);
	struct Span {
		float from, to;
	};
	Span free_above(float bottom) const;
	float free_below(float width) const;
	static constexpr float SLOT_GAP = 5;
	struct Instruments;  // what a scene puts away. All stand where set_widths and set_heights say
	UI::Widget* instruments;
	float smaller = 1;  // than usual, where there is little room: all but hotbar, hint and pads

	UiRoot& ui;
	Game& game;
	bool stale = true;

	Shades* shades;
	UI::Column* corner;  // above right, from the clock down
	DayDial* dial;
	UI::Label *time, *date, *money;
	UI::Image *season, *weather;
	double money_shown = -1;
	UI::Grid* bars;
	StatBar *energy, *health;
	UI::Row* buffs;
	std::vector<std::pair<std::string, std::string>> buffs_shown;  // item id, text

	ChargeBar* charge;
	UI::Panel* hint_panel;
	UI::Label* hint_label;
	Wording hinted;

	UI::Column* left;  // above left: the place, the buttons, what to do next
	UI::Label* place_name;
	std::vector<std::pair<const ScreenRow*, UI::Button*>> buttons;
	UI::Panel* goal;
	bool has_goal = true;    // on this map
	std::string first_step;  // while the player has harvested nothing yet
	UI::Label *goal_title, *goal_progress;

	UI::Panel* hotbar;
	RowDots* rows;
	UI::Label *item_name, *action;
	std::string action_text;
	std::vector<Hint> lent_hints;
	InputHintRow *pad_tools, *pad_actions;
	std::array<ItemSlot*, 12> slots;
	int64_t hotbar_row = 0;
	float finger_from = 0;  // how far down in the slot, or in the hotbar, where it went down

	Feed* feed;
	Banner* banner;
	Toast* note;
	BossBox* boss;
	UI::Panel* mine_chip;
	std::vector<UI::Panel*> cards;  // they only tell
	UI::Label* chip_text;
};
