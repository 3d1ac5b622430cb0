#pragma once
// What stands over the world during play: clock, money, bars, the hotbar, and the messages that come and go.
#include "api/ui.h"
#include "ui/hint_row.h"

class UiRoot;

class Hud : public UI::Layer {
public:
	explicit Hud(UiRoot&) {}
	void refresh() {}  // from the state; comes several times a frame
	void update_input_hints() {}
	void show_pad_hints(bool) {}  // not during screens and talks

	void toast(std::string, float /*seconds*/) {}
	void show_banner(std::string) {}
	void notify_text(std::string, Colour) {}
	void notify_item(std::string, int64_t, int64_t, const StackData&) {}
	void set_hint(std::string) {}
	void set_charge(float) {}
	void set_boss(std::string, std::string, float) {}
	void clear_boss() {}
	void set_mine_chip(std::string) {}
	void hurt_flash(float) {}
	void pulse(float) {}
};
