#pragma once
// Gamepads play as keys: in the world A is the key C, in menus it is Space. So everything else knows only keys. It also
// tells the interface what the player holds in his hands: mouse, gamepad, or the screen itself.
//
//   bool event(Stage stage, const Event& event) override {
//       return (stage == Stage::gamepad && pad.event(event)) || ui.event(stage, event) || ...;
//   }
//   frame: pad.frame(seconds); player.move(keys + pad.vector(), seconds);
#include "ui/root.h"

class Gamepad {
public:
	static constexpr std::string_view MARK = "farmer_gamepad";  // on the keys that it makes up
	static constexpr float DEAD_ZONE = 0.23f;

	explicit Gamepad(UiRoot&);
	bool event(const Event&);    // all of them, before anybody else; true for what gamepads sent
	void frame(double seconds);  // walks through menus while the stick is held
	vec2 vector() const;         // to walk, at most 1 long
	void observe(const Event&);  // which device it comes from
	void reset();                // lets go of everything

	static L::Pad family_for(std::string_view name);

private:
	void adopt(int pad);
	void use(InputMode);
	InputMode without_pad() const;
	void button(PadButton, bool down);
	Key key_for(PadButton);
	bool in_menu() const;
	void send_key(Key, bool down);

	UiRoot& ui;
	Game& game;
	L::Pad family = L::Pad::generic;
	int device = -1;
	vec2 stick{0};
	bool arrows[4] = {};  // up, down, left, right
	std::map<PadButton, Key> held;
	Key last_step = Key::none;
	double until_repeat = 0;
};
