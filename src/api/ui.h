#pragma once
// The interface as the game and its modules see it: talks, screens, messages, and what the HUD tells.
//
//   co_await game.ui->say("$hGood morning!|The rain was kind to your kale.", {"@{npcs.narae.name}", narae.look});
//   if (co_await game.ui->ask("@{mines.elevator.1}", floors) == -1) co_return;  // nothing was chosen
//   game.ui->toast("@{game.give.1}", 1.8f);
//   auto closed = game.ui->screen_closed.next();
//   if (game.ui->open_menu("shop", {.of = "store"})) co_await closed;           // false: another one is open, or none is so named
//
// Every text may hold "@{key}". In talks "|" parts the pages, and a page may begin with a mood for the portrait:
// $h happy, $s sad, $u surprised, $l in love, $a angry.
//
// What a call answers by itself is the neutral answer: everything is read at once, nothing is chosen, no screen opens.
#include "base/signal.h"
#include "base/tasks.h"
#include "data/letter.h"
#include "data/look.h"
#include "engine/ui/canvas.h"
#include "state/summary.h"

namespace UI {
class Widget;  // engine/ui/ui.h
}

struct Speaker {
	std::string name;          // empty: no name plate
	std::optional<Look> look;  // none: no portrait
};

struct Opening {      // of a screen
	std::string tab;  // of the game menu; empty: as the screen is named
	std::string of;   // the chest's tile, the shop's id, the hall's room
};

enum class InputMode : uint8_t { mouse, touch, pad };

class GameUI {
public:
	virtual ~GameUI() = default;

	// ---- talks. A second one waits until the first has ended; world and clock stand still meanwhile
	virtual Task<> say(std::string /*text*/, Speaker = {}) { co_return; }
	virtual Task<int> ask(std::string /*question*/, std::vector<std::string> /*answers*/, Speaker = {}) {
		co_return -1;
	}
	virtual Task<int> confirm(
		std::string /*question*/, std::vector<std::string> answers) {  // Escape takes the last one
		co_return int(answers.size()) - 1;
	}
	virtual void end_conversation() {}  // for the night: say returns, questions answer -1, waiting ones too

	// ---- screens, one at a time. Asking for the open one again closes it
	virtual bool open_menu(std::string /*name*/, Opening = {}) { return false; }  // whether it opened: see screens.cpp
	virtual void close_screen() {}
	virtual std::string current_name() const { return {}; }  // empty: none
	Signal<std::string> screen_closed;                       // its name
	virtual Task<> day_summary(Summary) { co_return; }       // leaves the window dark
	virtual Task<> show_letter(Letter) { co_return; }        // until it is put away; the caller gives what it brings
	virtual Task<> fade_out(float /*seconds*/) { co_return; }
	virtual Task<> fade_in(float /*seconds*/) { co_return; }

	// ---- what the player is at
	virtual bool blocks_world() const { return false; }   // a screen, a talk, or somebody is typing
	virtual bool blocks_time() const { return false; }    // a screen or a talk
	virtual bool mouse_over_ui() const { return false; }  // clicks there are not meant for the world
	virtual InputMode input_mode() const { return InputMode::mouse; }

	// ---- messages
	virtual void toast(std::string, float /*seconds*/ = 3) {}  // one short line; the next takes its place
	virtual void show_banner(std::string) {}                   // large, for the morning and for places
	virtual void notify_text(std::string, Colour = "203e33") {}
	virtual void notify_item(std::string /*id*/, int64_t /*n*/, int64_t /*q*/ = 0, const StackData& = {}) {}
	virtual void add_line(std::string /*who*/, std::string /*text*/) {}  // of the chat
	virtual void open_chat() {}

	// ---- what stands on the HUD until it is told otherwise
	virtual void refresh() {}              // from the state, after any change that it shows
	virtual void set_hint(std::string) {}  // what a press would do here; empty: nothing
	virtual void set_charge(float) {}      // of a tool or a cast, 0 to 1; 0 hides it
	virtual void set_boss(std::string /*name*/, std::string /*title*/, float /*health, 0 to 1*/) {}
	virtual void clear_boss() {}
	virtual void set_mine_chip(std::string) {}  // empty hides it
	virtual void hurt_flash(float) {}           // 0 to 1: the edges turn red
	virtual void pulse(float) {}                // 0 to 1: the edges darken

	// ---- for what a module draws itself: a contest's clock, a fishing rod's bar
	virtual UI::Widget* overlay() { return nullptr; }                    // above HUD and screens; add to it, and remove
	virtual UI::Art icon(const std::string& /*item_id*/) { return {}; }  // none until it has been drawn

	static GameUI& nobody() {  // for a game without an interface
		static GameUI one;
		return one;
	}
};
