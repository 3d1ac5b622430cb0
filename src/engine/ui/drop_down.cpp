/*
 * A button that shows the chosen entry and opens a popup list of all of them. Opening builds a
 * panel with a scroll area and one button per choice, hands it to the Interface as a popup owned
 * by this button, then measures and places it with two layouts. Picking a row closes the popup,
 * stores its index and calls back if the index is a different one.
 */
#include "engine/ui/button.h"
#include "engine/ui/interface.h"

namespace UI {
constexpr float ARROW_ROOM = 24;

DropDown::DropDown(std::vector<std::string> all, int at, std::function<void(int)> call)
	: choices(std::move(all)),
	  chosen(at),
	  changed(std::move(call)) {
	across = 0;
	around_text.right = ARROW_ROOM;
	pressed_action = [this] { open(); };
}

float DropDown::width_needed() {
	// An index outside the list, such as -1, shows an empty text.
	text = chosen >= 0 && size_t(chosen) < choices.size() ? choices[size_t(chosen)] : std::string();
	float widest = 0;
	// Measures every choice, so the button need not change its width when another one is chosen.
	for (const std::string& choice: choices)
		widest = std::max(
			widest, TextBlock::width_of(Wording(choice).shown(), style_of(lettering).size, {lettering.weight}));
	return std::max(Button::width_needed(), std::ceil(widest) + around_text.sum().x + pad.sum().x);
}

void DropDown::draw(Canvas& canvas) {
	Button::draw(canvas);
	const vec2 tip(size.x - pad.right - 7, size.y / 2 + 3);
	const float up = is_open() ? -1.f : 1.f;
	const vec2 arrow[] = {tip - vec2(5.5f, 6 * up), tip, tip + vec2(5.5f, -6 * up)};
	const auto kept = canvas.keep();
	// The tip is 3 below the middle when closed; open, the arrow is flipped and would reach from 3
	// to 9 below, so it moves up by 6 to fill the same band.
	if (is_open()) canvas.move({0, -6});
	canvas.line(arrow, 2.2f, disabled ? look->text_disabled : look->text);
}

// Up and down open it too, as everywhere.
bool DropDown::event(const Event& event) {
	if (event.kind == Event::key_down && event.key == Key::down && event.alt) {
		open();
		return true;
	}
	return Button::event(event);
}

void DropDown::open() {
	Interface* in = root();
	if (!in) return;
	auto panel = std::make_unique<Panel>(theme().list);
	Panel& shown = *panel;
	shown.x = shown.y = Stand::free;
	auto& scroll = shown.add<Scroll>();
	auto& rows = scroll.add<Column>(2);
	scroll.pad = {};
	for (size_t i = 0; i < choices.size(); ++i) {
		const auto take = [this, in, index = int(i)] {
			// Closing the popup may end this widget, so its members are read only if the reference
			// still holds.
			const Ref<DropDown> self = this;
			in->close_popup();
			if (!self || std::exchange(chosen, index) == index || !changed) return;
			// A copy, because the call may destroy this widget and with it the function being run.
			const auto call = changed;
			call(index);
		};
		auto& row = rows.add<Button>(choices[i], take, theme().choice).aligned(0);
		row.lettering = lettering;
		if (int(i) == chosen) row.lettering.weight = Weight::bold;
	}
	in->open_popup(std::move(panel), *this);
	list = shown;
	// Needed before measuring: rows.needed is filled in by a layout.
	in->lay_out();

	// Below the button, or above it where there is more room.
	constexpr float GAP = 4;
	const Area own = area();
	const float window = in->size().y, under = window - own.end().y - 2 * GAP, over = own.at.y - 2 * GAP;
	const float wants = rows.needed.y + shown.pad.sum().y;
	// In a window 600 high with the button from 400 to 440, 152 is free below and 392 above: a
	// list that wants 200 goes above, one that wants 150 below.
	const bool below = wants <= under || under >= over;
	scroll.min_size = {
		std::max(own.size.x - shown.pad.sum().x, 0.f), std::min(wants, below ? under : over) - shown.pad.sum().y};
	// Once more with the height limited, since a list above the button is placed by its final
	// size.
	in->lay_out();
	shown.position = {std::clamp(own.at.x, GAP, std::max(GAP, in->size().x - shown.size.x - GAP)),
		below ? own.end().y + GAP : own.at.y - GAP - shown.size.y};
	if (chosen >= 0 && size_t(chosen) < rows.children().size()) {
		in->set_focus(rows.children()[size_t(chosen)].get());
		in->reveal(*rows.children()[size_t(chosen)]);
	}
}
}
