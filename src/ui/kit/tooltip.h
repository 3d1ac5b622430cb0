#pragma once
// The card that tells what a thing is: beside the pointer, or beside the widget when it was reached with keys. It goes by
// itself when neither pointer nor focus is on that widget any more.
//
//   void hover(bool in) override { if (in && stack) ui.tooltip.show_slot(*this, *stack); }
//   void focus(bool has) override { hover(has); }
#include "engine/ui/ui.h"
#include "state/stack.h"

class Tooltip : public UI::Fluent<Tooltip, UI::Panel> {
public:
	Tooltip();
	void show_slot(UI::Widget& by, const Stack&, const std::string& price_label = {},
		int64_t price = -1,                   // -1: its own
		const std::string& price_text = {});  // in place of that line, where something else than money pays
	void show_text(UI::Widget& by, Wording title, Wording body = {});
	void hide_tip() { visible = false; }
	bool tells_of(const UI::Widget& widget) const { return visible && about.get() == &widget; }
	float below = 0;  // the footer's height, while there is one
	// What was just shown does not follow the pointer:
	void stand_over(UI::Widget&);  // it stands above that widget
	void stand_beside();           // or at the side of its own, where it covers none of a list's next rows
	void stand_below();            // or below its own (above, low in the window), where a finger finds those beside it

	const char* kind() const override { return "tooltip"; }
	void frame(double) override;
	void resize() override { place(); }

private:
	void appear(UI::Widget& by);
	void place();
	UI::Label &title, &category, &desc, &extra, &price_line;
	Ref<UI::Widget> about, under;
	enum : uint8_t { by_pointer, beside, below_it } side = by_pointer;
};
