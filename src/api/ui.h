#pragma once
// The interface as the game and its modules see it: talks, screens, messages, and what the HUD tells.
//
//   co_await game.ui->say("$hGood morning!|The rain was kind to your kale.", {"@{npcs.narae.name}", narae.look});
//   if (co_await game.ui->offer(question, {yes, not_now}) != 0) co_return;  // Escape is "not now"; ask() has no way out
//   game.ui->toast("@{game.give.1}", 1.8f);
//   auto closed = game.ui->screen_closed.next();
//   if (game.ui->open_menu("shop", {.of = "store"})) co_await closed;           // false: another one is open, or none is so named
//   co_await game.ui->show("letter", {.with = letter});                         // read, and put away
//   if (co_await game.ui->show("geode", {.of = "omni_geode", .with = prize, .moment = pay}) == "again") crack_next();
//   const Hold scene = game.ui->hud_away.hold("scene");                         // all of the HUD but its notices
//   if (const Ref<UI::Widget> top = game.ui->add_layer({.blocks = true})) top->add<UI::Label>("…", game.ui->outlined(24, "fff6de"));
//
// Every text may hold "@{key}". In talks "|" parts the pages, and a page may begin with a mood for the portrait:
// $h happy, $s sad, $u surprised, $l in love, $a angry.
//
// What a call answers by itself is the neutral answer: everything is read at once, nothing is chosen, no screen opens.
#include "base/hold.h"
#include "base/ref.h"
#include "base/signal.h"
#include "base/tasks.h"
#include "data/letter.h"
#include "data/look.h"
#include "engine/ui/canvas.h"
#include "state/summary.h"

#include <any>

struct Event;

namespace UI {
class Widget;  // engine/ui/ui.h
}

struct Speaker {
	std::string name;          // empty: no name plate
	std::optional<Look> look;  // none: no portrait
};

struct Opening {                   // of a screen
	std::string tab;               // of the game menu; empty: as the screen is named
	std::string of;                // the chest's tile, the shop's id, the hall's room, the geode
	std::any with;                 // the night's Summary, the Letter, the Stack that the geode hides
	std::function<void()> moment;  // the geode bursts: fee, geode and prize change hands
};

struct Hint {                  // what a button does now
	std::string button, text;  // by its place, as in ui/hud/hint_row.h: "a" is the lowest; the text as it is to be read
	bool operator==(const Hint&) const = default;
};

// A layer of a module's own: a reel, a contest's clock, or nothing but the buttons of a placement. It stands over the
// HUD, or over the screen that is open just then: there it blocks, and goes when the screen goes.
struct LayerWish {
	vec2 room{0};  // what it needs to look right, in units; drawn smaller in a window with less. 0: what there is
	bool blocks = false;                       // keys, focus and "back" are its own; world and clock stand still
	std::function<bool(const Event&)> key;     // those that its widgets left; true takes one
	std::function<void()> back;                // Escape, B, the back button of a phone
	std::function<std::vector<Hint>()> hints;  // its own buttons, in the footer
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
	// A question whose last answer changes nothing: Escape gives it, too.
	virtual Task<int> offer(std::string question, std::vector<std::string> answers, Speaker who = {}) {
		return ask(std::move(question), std::move(answers), std::move(who));
	}
	virtual Task<int> confirm(std::string /*question*/, std::vector<std::string> answers, int /*offered*/ = 0) {
		co_return int(answers.size()) - 1;  // Escape takes the last one. Offered: has the focus
	}
	virtual void end_conversation() {}  // for the night: say returns, questions answer -1, waiting ones too

	// ---- screens, one at a time. Asking for the open one again closes it
	virtual bool open_menu(std::string /*name*/, Opening = {}) { return false; }  // whether it opened: see screens.cpp
	virtual void close_screen() {}
	virtual std::string current_name() const { return {}; }  // empty: none
	Signal<std::string> screen_closed;                       // its name
	virtual void refresh_screen() {}                         // the open one, after a change that it shows
	// Opens a screen in place of the present one (a geode's show above it) and waits until it has gone. Answers what the
	// player chose there, if anything. A window that was dark is dark again afterwards. Where there is no such screen,
	// `moment` comes at once.
	virtual Task<std::string> show(std::string /*name*/, Opening how = {}) {
		if (how.moment) how.moment();
		co_return std::string();
	}
	virtual Task<> fade_out(float /*seconds*/) { co_return; }
	virtual Task<> fade_in(float /*seconds*/) { co_return; }
	Holds stays_dark;  // while somebody holds it, fade_in brings no light

	// ---- what the player is at
	virtual bool blocks_world() const { return false; }   // a screen, a talk, or somebody is typing
	virtual bool blocks_time() const { return false; }    // a screen or a talk
	virtual bool mouse_over_ui() const { return false; }  // clicks there are not meant for the world
	virtual InputMode input_mode() const { return InputMode::mouse; }
	virtual bool compact() const { return false; }  // in a low window, as on phones, talks cover half of the picture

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

	Holds hud_away;  // while somebody holds it, only notices are seen

	// ---- for what a module draws itself, with the widgets of engine/ui/ui.h
	virtual Ref<UI::Widget> add_layer(LayerWish) { return {}; }  // add to it; remove() when it has done its work
	virtual UI::Lettering outlined(float size, Colour colour) const { return {size, colour}; }  // to be read there
	virtual UI::Art icon(const std::string& /*item_id*/) { return {}; }  // none until it has been drawn

	static GameUI& nobody() {  // for a game without an interface
		static GameUI one;
		return one;
	}
};
