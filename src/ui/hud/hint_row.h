#pragma once
// What the buttons do now, each drawn as it looks on the player's own gamepad.
//
//   row.present({{"a", L::t("pad.confirm")}, {"b", L::t("pad.back")}}, ui.input_family);
//
// Buttons by place: "a" is the lowest of the four, "b" the right one, "x" the left one, "y" the upper one; "ls" the left
// stick, "l3" its press, "lb_rb" the shoulder buttons, "back", "pad" any gamepad, "enter" that key. Any other text is
// shown on a key, in capitals if it is a short one.
#include "api/ui.h"
#include "data/l10n.h"
#include "engine/ui/ui.h"

class InputHintRow : public UI::Fluent<InputHintRow, UI::Line> {
public:
	InputHintRow() : Fluent(0, 20) {}
	void present(std::vector<Hint>, L::Pad family = L::Pad::generic, bool paper = false);  // paper: dark ink
	static std::string name_of(PadButton);
	static std::string printed(std::string_view button, L::Pad);                         // as the maker writes it
	std::vector<Hint> actions() const { return shown() ? hints : std::vector<Hint>(); }  // that are to be seen

	const char* kind() const override { return "hints"; }

private:
	std::vector<Hint> hints;
	L::Pad shown_family = L::Pad::none;
	bool on_paper = false;
};
