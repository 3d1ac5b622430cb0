#pragma once
// A screen: a layer over the window, made when it is first opened, and kept. One file a screen, and a row in the table in
// screens.cpp.
//
//   class Journal : public Screen {
//   public:
//       explicit Journal(UiRoot& root) : Screen(root) {
//           Kit::veil(*this);
//           auto& page = add<UI::Panel>().centred().add<UI::Column>(12);
//           page.add<UI::Label>("@{journal.ready.1}", Kit::TITLE);
//           ...
//       }
//       void open(const Opening&) override { fill(); }        // each time, from the state
//   };
//   std::unique_ptr<Screen> make_journal(UiRoot& root) { return std::make_unique<Journal>(root); }
//
// The root shows it, fits it into the window, gives its first button the focus, and closes it with Escape, E and I.
// A screen decides nothing: its buttons call rules, and then game.refresh_hud().
#include "api/ui.h"
#include "engine/ui/ui.h"

class Game;
class UiRoot;

class Screen : public UI::Layer {
public:
	explicit Screen(UiRoot&);
	UiRoot& ui;
	Game& game;

	virtual void open(const Opening&) {}
	virtual void refresh() {}                              // the state has changed while it is open
	virtual UI::Widget* first_focus() { return nullptr; }  // what most players want to press; none: the first of all
	virtual void closing() {}  // before it is hidden: what is in the hand goes back to the bag

	// It ends only by emitting `done`, with what the player chose: GameUI::show waits for it.
	virtual bool is_awaited() const { return false; }
	virtual void break_off() {}  // it should go: an awaited one may answer now
	Signal<std::string> done;

	virtual bool lies_above() const { return false; }  // over the open screen, not in its place; goes with it
	virtual bool stays() const { return false; }       // the title: only a game that begins ends it
	virtual bool blocks() const { return true; }       // world and clock stand still, and the keys are its own
	// A double press there spends, moves and closes nothing unawares: its second half counts, too.
	virtual bool harmless() const { return stays() || is_awaited(); }

	// What it needs to look right, in units; in a window with less it is drawn smaller. Compact: the window is low.
	virtual vec2 room_needed(bool /*compact*/) const { return {1060, 670}; }
	virtual std::string tab() const { return {}; }          // not empty: E closes it whatever it was opened as
	virtual bool early(const Event&) { return false; }      // before its widgets; true takes it
	virtual bool unclaimed(const Event&) { return false; }  // what they left, before Escape, E and I close it
	virtual void update_input_hints() {}                    // the player took up another device
	virtual std::vector<Hint> hints() const { return {}; }  // buttons of its own; keyboards show the keys that they are
	virtual bool may_hint() const { return !hints().empty(); }  // now or later: the footer's place stays free
	virtual bool has_back() const { return true; }              // B and the back button do something here
	virtual bool back() { return false; }                       // from a page of its own to the one before

	// After a change of language: true when it has written its words anew. Others are made anew. Text keys in labels
	// need neither.
	virtual bool relocalize() { return false; }
};

// A row of the table in screens.cpp: all that is known of a screen before it is opened.
struct ScreenRow {
	using Make = std::unique_ptr<Screen> (*)(UiRoot&);
	std::string name;  // for open_menu. Pages of one screen share `make`, and the page is Opening::tab
	Make make = nullptr;
	std::string icon, caption;  // a text key
	std::vector<Key> keys;  // that open it in the world; the player reads the first. It has a button on the HUD, too
	std::vector<PadButton> pad;  // that play as the first key
};
using Screens = std::vector<ScreenRow>;
const Screens& all_screens();
