#pragma once
// Who comes to the village: names, a pet, and looks, with the farmer turning on a small stage. It is a panel of the title
// screen, which keeps what was chosen while the panel is built anew for another language or window.
#include "state/people.h"
#include "ui/kit/kit.h"

class CharacterRig;
class HumanMotion;

struct Newcomer {
	Look look = {.hair = "4a3326"};
	PetKind pet = PetKind::cat;
	float turned = 0;  // seconds on the stage
};

class Creator : public UI::Fluent<Creator, UI::Panel> {
public:
	Creator(Newcomer&, bool compact);

	std::function<void()> back, start;
	void present(bool type);  // shows it; type: the name can be written at once
	void ask_for_name();      // it is empty
	Profile profile() const;  // the farmer's name may be empty; farm and pet have one in any case

	const char* kind() const override { return "creator"; }
	void frame(double seconds) override;

private:
	enum Section { basics, looks };
	void stage(UI::Widget& into);
	void add_basics(UI::Widget& into);
	void add_looks(UI::Widget& into);
	// Labels, hints and words are numbers of the panel's own texts.
	UI::Row& row(UI::Widget& into, int label, float gap);
	UI::TextField& field(UI::Widget& into, int hint, int most);
	void swatches(UI::Widget& into, int label, std::span<const std::string_view> colours, std::string& value);
	template <class Choice> void cycle(UI::Widget& into, int label, std::span<const Choice> order,
		std::string_view words, Choice& value, std::function<void()> then);
	void toggle(UI::Widget& into, bool& value, int words, float width);
	void select(Section);
	void choose_pet(PetKind);
	void dress();

	Newcomer& who;
	bool compact;
	float label_width = 96;
	UI::TextField *name_field = nullptr, *farm_field = nullptr, *favourite_field = nullptr, *pet_field = nullptr;
	UI::Widget* sections[2] = {};
	UI::Button* tabs[2] = {};
	UI::Button* pets[2] = {};
	UI::ViewImage* preview = nullptr;
	Ref<CharacterRig> person;
	Ref<HumanMotion> motion;
	float hat_off = 0;  // seconds: under a hat many hair styles look alike
};
