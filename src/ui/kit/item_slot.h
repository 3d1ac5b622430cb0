#pragma once
// One stack of items, or the empty place for one: hotbar, bag, chests, shops, collections.
//
//   auto& slot = grid.add<ItemSlot>(ui, i).at_least(54, 54);
//   slot.clicked = [this](ItemSlot& at, MouseButton button, bool shift) { take(at.index, button, shift); };
//   slot.hovered = [this](ItemSlot& at, bool on) { if (on && at.slot) ui.tooltip->show_slot(at, *at.slot); };
//   slot.set_slot(state.inventory[i], i == state.hotbar);
//
// It decides nothing. The icon of a new item appears by itself when it has been drawn.
#include "api/ui.h"
#include "engine/ui/ui.h"
#include "state/stack.h"
#include "ui/kit/finger_rest.h"

class ItemSlot : public UI::Fluent<ItemSlot> {
public:
	static constexpr int RING = 100;  // from this index on an empty place shows a ring

	explicit ItemSlot(GameUI&, int index = -1);

	int index;
	Slot slot;
	bool selected = false;
	bool dimmed = false;  // locked, not given yet, not found yet
	bool show_count = true;
	std::string hot_label;     // the key that selects it
	Colour accent = UI::NONE;  // a tint
	bool on_glass = false;     // over the world; otherwise on paper
	bool bare = false;         // nothing but the goods

	// A press with either button, Enter or Space; fingers count when they lift, so that lists can be pushed. A finger that
	// has rested there has only read, unless `rested` does something.
	std::function<void(ItemSlot&, MouseButton, bool shift)> clicked;
	std::function<void(ItemSlot&)> rested;
	bool patient = false;  // however long a finger has rested, it chooses
	// On: pointer or focus has come, each by itself, as the player may have looked elsewhere meanwhile. Off: both are gone.
	std::function<void(ItemSlot&, bool on)> hovered;

	void set_slot(Slot shown, bool is_selected = false) {
		slot = std::move(shown);
		selected = is_selected;
	}
	// `refresh` shows the stacks where they are now: those that have moved among these slots glide there.
	static void glide(const std::vector<ItemSlot*>&, const std::function<void()>& refresh);

	const char* kind() const override { return "slot"; }
	void draw(UI::Canvas&) override;
	bool event(const Event&) override;
	void let_go() override { finger_down = false; }
	void frame(double seconds) override;
	void hover(bool in) override {
		pointed_at = in;
		attend(in);
	}
	void focus(bool has) override {
		has_focus = has;
		attend(has);
	}

private:
	void come_from(const ItemSlot&);
	void attend(bool arrives);
	void click(MouseButton, bool shift);
	void draw_place(UI::Canvas&) const;
	void draw_item(UI::Canvas&) const;
	void draw_star(UI::Canvas&) const;
	void draw_water(UI::Canvas&) const;

	GameUI& ui;
	vec2 gliding{0};  // that its goods still have to glide
	FingerRest rest;
	vec2 finger_from{0};
	bool finger_down = false, finger_slides = false, pointed_at = false, has_focus = false;
};
