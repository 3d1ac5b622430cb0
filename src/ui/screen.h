#pragma once
// A screen: a layer over the window, made when it is first opened, and kept. One file a screen, and a line in screens.cpp.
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
	using Label = UI::Label;  // the world has labels and areas, too
	using Area = UI::Area;

	explicit Screen(UiRoot&);
	UiRoot& ui;
	Game& game;

	virtual void open(const Opening&) {}
	virtual void open(const Summary&) {}  // the night's screen
	virtual void open(const Letter&) {}   // the letter's
	virtual void closing() {}             // before it is hidden: what is in the hand goes back to the bag

	// It ends only by emitting `done`: somebody waits for it.
	virtual bool is_awaited() const { return false; }
	Signal<> done;

	// What it needs to look right, in units; in a window with less it is drawn smaller. Compact: the window is low.
	virtual vec2 room_needed(bool /*compact*/) const { return {1060, 670}; }
	virtual std::string tab() const { return {}; }          // not empty: E closes it whatever it was opened as
	virtual bool early(const Event&) { return false; }      // before its widgets; true takes it
	virtual bool unclaimed(const Event&) { return false; }  // what they left, before Escape, E and I close it
	virtual void update_input_hints() {}                    // the player took up another device
	virtual bool has_back() const { return true; }          // B and the back button do something here
	virtual bool back() { return false; }                   // from a page of its own to the one before

	// After a change of language: true when it has written its words anew. Others are made anew. Text keys in labels
	// need neither.
	virtual bool relocalize() { return false; }
};

using MakeScreen = std::unique_ptr<Screen> (*)(UiRoot&);
std::map<std::string, MakeScreen, std::less<>>& known_screens();  // in screens.cpp
