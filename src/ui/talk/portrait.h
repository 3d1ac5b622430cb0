#pragma once
// Head and shoulders of somebody who talks.
#include "data/look.h"
#include "engine/ui/ui.h"

class CharacterRig;
class HumanMotion;

class Portrait : public UI::Fluent<Portrait, UI::ViewImage> {
public:
	Portrait();
	void set_look(const std::optional<Look>&);  // the same one again changes nothing
	void set_mood(char);                        // 'h' 's' 'u' 'l' 'a', or 0 for none

	const char* kind() const override { return "portrait"; }
	void frame(double seconds) override;

private:
	void show_mood();
	std::optional<Look> look;
	char mood = 0;
	float felt = 0;  // seconds of this mood
	Ref<CharacterRig> person;
	Ref<HumanMotion> motion;
};
