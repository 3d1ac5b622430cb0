#pragma once
// What a second copy of the game shows while another one plays with the same farms. It begins by itself after that.
#include "engine/app.h"
#include "engine/ui/ui.h"

class Elsewhere : public Program {
public:
	Elsewhere();
	bool event(Stage stage, const Event& what) override { return ui.event(stage, what); }
	void frame(double seconds) override;
	void draw() override { ui.draw(); }

private:
	Tasks tasks;
	UI::Interface ui{tasks};
	double since_asked = 0;
};
