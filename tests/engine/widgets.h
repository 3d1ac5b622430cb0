#pragma once
// A window of 800 x 600 with nothing but widgets in it.
#include "engine/ui/ui.h"
#include "players/play.h"

struct Bare : Program {
	Tasks tasks;
	UI::Interface root{tasks};
	bool event(Stage stage, const Event& event) override {
		const bool taken = root.event(stage, event);
		if (!taken && stage == Stage::rest) ++left_over;
		return taken;
	}
	void frame(double seconds) override {
		tasks.frame(seconds);
		tasks.go_on();
		root.frame(seconds);
	}
	void draw() override { root.draw(); }
	int left_over = 0;
};

struct Window800 {
	Bare* bare = nullptr;
	Play play{[this] {
				  auto made = std::make_unique<Bare>();
				  bare = made.get();
				  return made;
			  },
		{800, 600}};
	UI::Interface& root = bare->root;
	UI::Layer& page = root.page;
};
