#pragma once
// Screens made of nothing but the toolkit's widgets, to look at them and to try them out.
#include "engine/app.h"
#include "engine/ui/ui.h"

float sample_scale(ivec2 window);   // pixels of a unit
void add_meadow(UI::Widget& page);  // evening light and petals, to stand behind a window

// Every widget in every state.
struct Gallery : Program {
	Gallery();
	bool event(Stage, const Event&) override;
	void frame(double seconds) override;
	void draw() override;

	Tasks tasks;
	UI::Interface ui{tasks};

private:
	void build();
};

// A small shop: a list that is built anew at each purchase, a text field, a drop-down list and a slider. It works with
// mouse, finger, keyboard and gamepad. E closes it, unless somebody is typing.
struct Stall : Program {
	Stall();
	bool event(Stage, const Event&) override;
	void frame(double seconds) override;
	void draw() override;

	Tasks tasks;
	UI::Interface ui{tasks};
	std::vector<int> bought;  // of each thing
	std::string searched;
	int order = 0;
	float volume = 0.5f;
	bool closed = false;

private:
	void build();
	void fill();
	bool gamepad(const Event&);
	void publish() const;
	UI::Widget *window = nullptr, *list = nullptr;
	UI::Label* purse = nullptr;
	vec2 stick{0};
	Key stick_key = Key::none;
};
