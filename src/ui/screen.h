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
// The root shows it, fits it into the window, gives the first button the focus, and closes it with Escape, E and I.
// A screen decides nothing: its buttons call rules, and then game.refresh_hud().
#include "api/ui.h"
#include "engine/ui/ui.h"

class Game;
class UiRoot;

class Screen : public UI::Layer {
public:
	static constexpr vec2 SPACE{1060, 670};  // what a screen may count on; in smaller windows it is drawn smaller

	explicit Screen(UiRoot&);
	UiRoot& ui;
	Game& game;

	virtual void open(const Opening&) {}
	virtual void open(const Summary&) {}  // of the night's screen
	virtual void open(const Letter&) {}   // of the letter's; both emit `done` when the player has finished
	Signal<> done;

	virtual void closing() {}                       // before it is hidden: what is in the hand goes back to the bag
	virtual std::string tab() const { return {}; }  // not empty: E closes it whatever it was opened as
	virtual vec2 compact_size() const { return SPACE; }  // what it needs where the window is low: see UiRoot::compact
	virtual bool wants_key(Key) { return false; }        // keeps Escape, E or I from closing it
	virtual void update_input_hints() {}                 // the player took up another device
	virtual bool back() { return false; }                // from a page of its own to the one before
	// After a change of language: true when it wrote its words anew by itself. The others are made and opened again.
	virtual bool relocalize() { return false; }
};
