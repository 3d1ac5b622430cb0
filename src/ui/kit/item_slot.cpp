/*
 * Shows one stack and turns mouse, finger and keys into calls of the functions its owner has set.
 * A mouse button counts when it goes down, a finger when it lifts inside, unless frame() has found
 * it resting and ended the press. Drawing goes from the place through tint and frame to the goods
 * and the key's label. glide() compares a group of slots before and after a refresh and lets the
 * goods slide over from where they were.
 */
#include "ui/kit/item_slot.h"

#include "base/text.h"
#include "rules/farm/farm_rules.h"
#include "ui/kit/kit.h"

using namespace UI;

namespace {
struct Boxes {
	BoxStyle normal, hovered, selected, empty;
};

// Paper first, glass second, since the flag itself is the index.
const Boxes& boxes(bool glass) {
	static const Boxes both[2] = {
		{Kit::box(Kit::SLOT, NONE, 0, 6), Kit::box("f8f0e0", Kit::GOLD, 2, 6),
			Kit::box({1, 0.8f, 0.35f, 0.18f}, Kit::GOLD_DARK, 4, 7), Kit::box(Kit::SLOT, NONE, 0, 6)},
		{Kit::box({0.98f, 0.95f, 0.89f, 0.86f}, NONE, 0, 8), Kit::box({1, 0.99f, 0.96f, 0.96f}, NONE, 0, 8),
			Kit::box(NONE, Kit::GOLD, 4, 9), Kit::box({1, 1, 1, 0.05f}, {1, 1, 1, 0.08f}, 1, 8)},
	};
	return both[glass];
}
}

ItemSlot::ItemSlot(GameUI& of, int number) : index(number), ui(of) {
	min_size = {60, 60};
	pointer = Pointer::stop;
	takes_focus = Focus::all;
	cursor = Window::Cursor::hand;
}

// ---- input
void ItemSlot::attend(bool arrives) {
	// hover() and focus() update their flags before they call this, so when the pointer leaves a
	// slot that still has the focus, nobody is told.
	if (!arrives && (pointed_at || has_focus)) return;
	// Called through a copy: replacing the function while it runs would destroy what is being
	// executed.
	const auto call = hovered;  // it may give this slot another one
	if (call) call(*this, arrives);
}

void ItemSlot::click(MouseButton button, bool shift) {
	const auto call = clicked;
	if (call) call(*this, button, shift);
}

void ItemSlot::frame(double seconds) {
	// Time only counts while a finger is down and still. Clearing finger_down before the call is
	// what makes the later mouse_up choose nothing. With frames of 0.25 seconds the counts are 0,
	// 0.25 and 0.5, so the third one ends it.
	if (!finger_down || finger_slides || patient || !rest.reads(seconds)) return;
	finger_down = false;
	const auto call = rested;
	if (call) call(*this);
}

bool ItemSlot::event(const Event& event) {
	switch (event.kind) {
	case Event::mouse_down:
		if (event.button == MouseButton::middle) return false;
		if (event.from_touch) {
			finger_down = true;
			finger_slides = false;
			finger_from = event.at;
			rest.begin();
		} else click(event.button, event.shift);
		return true;
	// More than a third of the width, 20 of 60, is a slide. That only stops the resting: a finger
	// that lifts inside the slot still clicks.
	case Event::mouse_move: finger_slides |= glm::distance(event.at, finger_from) > size.x / 3; return finger_down;
	case Event::mouse_up:
		// The press ends wherever the finger lifts, but clicks only inside. For a real mouse the
		// flag is false here, as its click has already happened.
		if (std::exchange(finger_down, false) && Area{vec2(0), size}.has(event.at)) click(event.button, event.shift);
		return true;
	case Event::key_down:
		if (event.key != Key::enter && event.key != Key::space) return false;
		// A key held down is still taken, but acts once.
		if (!event.repeat) click(MouseButton::left, event.shift);
		return true;
	default: return false;
	}
}

// ---- on the move
void ItemSlot::glide(const std::vector<ItemSlot*>& slots, const std::function<void()>& refresh) {
	// Counts by id alone, so stacks that differ only in quality are the same goods here. When 5 of
	// something go from slot 0 to slot 3, slot 3 rises from 0 to 5, slot 0 falls, and slot 3
	// glides from there. `refresh` must fill these same slots, not replace them.
	const auto amount = [](const Slot& in, const std::string& id) { return in && in->id == id ? in->n : 0; };
	std::vector<Slot> before;
	for (const ItemSlot* each: slots) before.push_back(each->slot);
	refresh();
	for (size_t to = 0; to < slots.size(); ++to) {
		const Slot& now = slots[to]->slot;
		if (!now || amount(before[to], now->id) >= now->n) continue;
		for (size_t from = 0; from < slots.size(); ++from)
			if (amount(before[from], now->id) > amount(slots[from]->slot, now->id)) {
				// The first slot that lost some is taken as the source, even if several were
				// merged.
				slots[to]->come_from(*slots[from]);
				break;
			}
	}
}

void ItemSlot::come_from(const ItemSlot& from) {
	const vec2 whole = from.area().centre() - area().centre();
	// Raised above its neighbours while the goods cross them, and put back when they arrive.
	order = 1;
	animation().run(0.12, Ease::cubic_out, [this, whole](float part) {
		gliding = whole * (1 - part);
		if (part >= 1) order = 0;
	});
}

// ---- looks
void ItemSlot::draw(Canvas& canvas) {
	if (!bare) draw_place(canvas);
	const Area whole{vec2(0), size};
	if (accent.a > 0) canvas.fill(whole.grown(-4), accent.faded(0.28f), 6);
	if (selected) {
		// A copy, since the style in the table is shared by all slots.
		BoxStyle frame = boxes(on_glass).selected;
		frame.edge_width = 3;
		frame.beyond = 2;
		canvas.box(whole, frame);
	}
	if (slot) {
		const auto kept = canvas.keep();
		canvas.move(gliding);
		draw_item(canvas);
	}
	if (hot_label.empty()) return;
	const Colour ink = on_glass && !slot ? Kit::ON_GLASS_SOFT : Kit::INK_SOFT.faded(0.85f);
	canvas.text(hot_label, {6, 14}, bold(10, ink));
}

void ItemSlot::draw_place(Canvas& canvas) const {
	const Area whole{vec2(0), size};
	const auto mark = [&](const char* name, float side, float opacity) {
		canvas.picture(Art(icon(name), Kit::INK_SOFT), {(size - side) * 0.5f, vec2(side)}, Colour(1, 1, 1, opacity));
	};
	const Boxes& looks = boxes(on_glass);
	// The order of the cases matters: a ring place shows its ring even on glass, and an empty
	// place on glass shows no lock even when dimmed. Whatever holds goods ends in the last case.
	if (!slot && index >= RING) {
		canvas.box(whole, looks.normal);
		mark("ring", 22, 1);
	} else if (!slot && on_glass) {
		canvas.box(whole, looks.empty);
	} else if (!slot && dimmed) {
		canvas.box(whole, Kit::box(Kit::SLOT.faded(0.45f), NONE, 0, 6));
		mark("lock", 16, 0.35f);
	} else {
		canvas.box(whole, Widget::hovered() ? looks.hovered : looks.normal);
	}
}

void ItemSlot::draw_item(Canvas& canvas) const {
	const Area inside = Area{vec2(0), size}.grown(-size.x * (selected ? 0.08f : 0.11f));
	// Asked again at each drawing, so a picture that isn't ready yet turns up later without anyone
	// telling the slot.
	if (const Art art = ui.icon(slot->id)) {
		canvas.picture(art, {inside.at + vec2(0, 2), inside.size}, Colour(0, 0, 0, dimmed ? 0.06f : 0.18f));
		canvas.picture(art, inside, Colour(1, 1, 1, dimmed ? 0.45f : 1));
	}
	if (slot->q > 0) draw_star(canvas);
	if (show_count && slot->n > 1) {
		Lettering letters = bold(std::floor(size.y * 0.27f), "fffaf0");
		letters.outline = {0.12f, 0.09f, 0.06f, 0.9f};
		letters.outline_reach = 2;
		canvas.text(std::to_string(slot->n), size - 5.f, letters, 1);
	}
	if (slot->d.water) draw_water(canvas);
}

void ItemSlot::draw_star(Canvas& canvas) const {
	const vec2 centre = size * vec2(0.2f, 0.8f);
	std::array<vec2, 10> outer, inner;
	for (size_t i = 0; i < 10; ++i) {
		// Ten points 36 degrees apart, starting at the top as y goes downward. In a slot 60 wide
		// the tips reach 7.2 and the notches between them 3.24.
		const float angle = PI / 5 * float(i), reach = size.x * 0.12f * (i % 2 ? 0.45f : 1);
		const vec2 way = vec2(std::sin(angle), -std::cos(angle)) * reach;
		outer[i] = centre + way;
		inner[i] = centre + way * 0.72f;
	}
	canvas.polygon(outer, Kit::WOOD_DARK);
	// Qualities above 3 share the last colour; draw_item() has already kept out 0 and less.
	canvas.polygon(inner, Kit::QUALITY[std::min<int64_t>(slot->q, 3)]);
}

void ItemSlot::draw_water(Canvas& canvas) const {
	// A can without a level counts as level 0, and one beyond the table as the highest, so the
	// index stays inside. Needs slot->d.water to be set, which draw_item() checks.
	const size_t level = size_t(std::clamp<int64_t>(slot->d.lv.value_or(0), 0, std::size(FarmRules::CAN_CAPACITY) - 1));
	const float part = std::clamp(float(*slot->d.water) / float(FarmRules::CAN_CAPACITY[level]), 0.f, 1.f);
	const Area track{{7, size.y - 9}, {size.x - 14, 4}};
	canvas.fill(track, {0.1f, 0.08f, 0.06f, 0.45f}, 2);
	canvas.fill({track.at, {track.size.x * part, track.size.y}}, "5aa9e6", 2);
}
