#pragma once
// The interface over a stand-in for the game, with sample screens, played by keys, buttons and fingers.
#include "players/play.h"
#include "stages/front.h"

#include <doctest/doctest.h>

struct Played {
	explicit Played(Device device = {}, ivec2 window = {1280, 720}, Screens all = Front::samples())
		: on(device),
		  size(window),
		  screens(std::move(all)) {}
	Device on;
	ivec2 size;
	Screens screens;
	Front* front = nullptr;
	Play play{Front::made(front, on, "en", screens), size};
	UiRoot& ui = front->ui;
	StandInGame& game = front->game;

	vec2 middle(const char* name) {
		UI::Widget* widget = ui.widgets.page.find(name);
		CHECK(widget);
		return !widget ? vec2(-1) : ui.widgets.to_pixels(widget->area().centre());
	}
	std::string focus() { return ui.widgets.focus() ? ui.widgets.focus()->name : ""; }
};
struct Farm : Played {
	Farm() {
		front->play();
		play.frames();
	}
};
