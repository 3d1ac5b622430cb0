#pragma once
// What a script on the page may ask of the game: window.farmTest.newGame(), .warp("town", 20, 18), .state() and others.
// Answers lie on the window as JSON. Without a page there is none of this.
#include "base/tasks.h"
#include "engine/page.h"

class FarmGame;

class PageHooks {
public:
	explicit PageHooks(FarmGame&);
	void frame(double real_seconds);  // tells the state four times a second
	std::string state() const;        // as it is told

private:
	using Arguments = Value::List;
	void offer(const char* name, Page::Offered);
	void later(std::function<void()>);  // once nothing else owns the game
	Task<> when_free(std::function<void()>);
	void new_game();
	void warp(const Arguments&);
	void set_time(const Arguments&);
	void ground_point(const Arguments&) const;
	void find(const Arguments&) const;
	void texts() const;

	FarmGame& game;
	std::vector<Page::Offer> offers;
	double passed = 0;
};
