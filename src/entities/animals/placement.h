#pragma once
// A new farm building looks for its place. It lies under the mouse; with fingers where one tapped last; with a gamepad
// right ahead of the player. "Use" builds, "talk" and Escape call it off. Player and clock go on meanwhile.
//
//   placement.begin("coop");
//   const bool ordered = (co_await placement.ended.next()).value_or(false);
#include "api/module.h"
#include "rules/animals/carpentry.h"

class Placement {
public:
	explicit Placement(Game& whole) : game(whole) {}

	Signal<bool> ended;  // true: work begins there

	void begin(std::string building);
	void call_off();  // and tells
	void forget();    // another game begins
	bool going() const { return land.has_value(); }

	void frame(float seconds);
	bool press(const Press&);
	std::string hint() const;

private:
	std::optional<Tile> corner();  // nothing: at the sky
	Tile ahead() const;
	void look();
	void show();
	void build();
	void end(bool ordered);
	std::vector<Hint> pad_buttons() const;  // in place of those for the tool

	Game& game;
	std::string building;
	std::optional<Carpentry::Land> land;
	Carpentry::Place found;
	std::optional<Tile> at;
	Tile stood;  // where the player was when it was looked at
	std::optional<vec2> tapped;
	bool pointed = false;  // the mouse has been used since it began
	float age = 0;
	std::unique_ptr<Hold> bare_hands;  // they are empty meanwhile
	Ref<UI::Widget> buttons;
	Ref<Object> ghost;
	Ref<Copies> tiles;
	Ref<Shape> house;
};
