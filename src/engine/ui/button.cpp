/*
 * A button that can also be a switch, or one choice in a group of siblings. Mouse and keys arm it
 * on the way down and call press() on the way up, unless too_soon() refused the start. frame()
 * counts down that rest and moves the fade that draw_face() shows. draw_words() and words() rely
 * on the layout that height_needed() leaves in "kept" for the current width.
 */
#include "engine/ui/button.h"
#include "engine/ui/interface.h"

namespace UI {
constexpr float ICON_GAP = 8;

Button::Button(Wording words, std::function<void()> action, ButtonStyle looks)
	: text(std::move(words)),
	  look(std::move(looks)),
	  pressed_action(std::move(action)) {
	pointer = Pointer::stop;
	takes_focus = Focus::all;
	cursor = Window::Cursor::hand;
	pad = look->normal.pad;
}

// Who taps on and on has not read it yet.
bool Button::too_soon() {
	constexpr double QUICK = 0.25;  // seconds between two presses
	// A tap during the rest prolongs it: with 0.1 s left it goes back to 0.25, with 1 s left it
	// stays. Without a rest nothing is refused.
	if (rests > 0) rests = std::max(rests, QUICK);
	return rests > 0;
}

void Button::press() {
	if (disabled) return;
	// A group wins over toggle, and pressing the chosen button again leaves it on. The loop
	// switches this button off as well, so "on" is set after it. The action below already sees the
	// new state.
	if (group != 0 && parent()) {
		for (const auto& sibling: parent()->children())
			if (auto* other = dynamic_cast<Button*>(sibling.get()); other && other->group == group) other->on = false;
		on = true;
	} else if (toggle) {
		on = !on;
	}
	const std::function<void()> action = pressed_action;  // it may give this button another one
	if (action) action();
	pressed.emit();  // a removed button is still there until the frame ends
}

bool Button::event(const Event& event) {
	const bool chooses = event.key == Key::enter || event.key == Key::space;
	switch (event.kind) {
	case Event::mouse_down:
		if (event.button != MouseButton::left) return false;
		armed = !too_soon();
		return true;
	case Event::mouse_move: return armed;
	case Event::mouse_up:
		// Disarmed wherever the release happens, but pressed only inside: sliding off the button
		// calls it off.
		if (std::exchange(armed, false) && Area{vec2(0), size}.has(event.at)) press();
		return true;
	case Event::key_down:
		if (!chooses) return false;
		// Repeats change nothing, so a key held down gives one press, when it is released.
		if (!event.repeat) key_held = !too_soon();
		return true;
	case Event::key_up:
		// A key that went down elsewhere, before the focus came here, does not press on its
		// release.
		if (!chooses || !std::exchange(key_held, false)) return false;
		press();
		return true;
	default: return false;
	}
}

void Button::let_go() { armed = key_held = false; }
void Button::focus(bool has) {
	// The release of the key may now go to another widget. A mouse press does not depend on focus
	// and stays armed.
	if (!has) key_held = false;
}
// A chosen button of a group stays sunk only if it has toggle set too.
bool Button::sunk() const { return !disabled && ((armed && held()) || key_held || (toggle && on)); }

void Button::frame(double seconds) {
	rests = std::max(0.0, rests - seconds);
	// The whole fade takes 0.09 s; a frame of 0.03 s moves it by a third.
	const float way = float(seconds) / 0.09f;
	lit = std::clamp(lit + (hovered() && !disabled ? way : -way), 0.f, 1.f);
}

// ---- looks
static BoxStyle between(const BoxStyle& a, const BoxStyle& b, float way) {
	if (way <= 0) return a;
	// What is not mixed below comes from b as soon as the fade begins.
	BoxStyle mixed = b;
	const auto colour = [&](Colour from, Colour to) {
		// A colour that cannot be seen borrows the other's hue, so that only the opacity fades and
		// no foreign tint shows on the way.
		if (from.a <= 0) from = to.faded(0);
		return from.mixed(to.a <= 0 ? from.faded(0) : to, way);
	};
	mixed.fill = colour(a.fill, b.fill);
	mixed.edge = colour(a.edge, b.edge);
	mixed.light = colour(a.light, b.light);
	if (a.fill_below.a > 0 || b.fill_below.a > 0) mixed.fill_below = colour(a.fill_below, b.fill_below);
	mixed.edge_width = glm::mix(a.edge_width, b.edge_width, way);
	mixed.shadow = {colour(a.shadow.colour, b.shadow.colour), glm::mix(a.shadow.blur, b.shadow.blur, way),
		glm::mix(a.shadow.offset, b.shadow.offset, way)};
	return mixed;
}

void Button::draw_face(Canvas& canvas) const {
	const Area whole{vec2(0), size};
	if (disabled) canvas.box(whole, look->disabled);
	else if (sunk()) canvas.box(whole, look->pressed);
	else canvas.box(whole, between(look->normal, look->hovered, lit));
}

float Button::icon_room() const {
	if (!icon) return 0;
	return icon_size + (text.unread().empty() ? 0 : ICON_GAP);
}

float Button::width_needed() {
	// Text that may wrap or shrink adapts to the width it gets and asks for none itself.
	const float words = wrap || shrink_to > 0 || text.unread().empty()
							? 0
							: std::ceil(kept.unbroken_width(text.shown(), style_of(lettering)));
	return std::max(Widget::width_needed(), words + icon_room() + around_text.sum().x + pad.sum().x);
}

float Button::height_needed() {
	const float room = size.x - pad.sum().x - around_text.sum().x - icon_room();
	Lettering type = lettering;
	const std::string& shown = text.shown();
	const float whole = shrink_to > 0 ? kept.unbroken_width(shown, style_of(type)) : 0;
	// Text 200 wide at size 20 in a room of 150 gets size 15, but never less than shrink_to.
	if (whole > room) type.size = std::max(shrink_to, std::floor(style_of(type).size * room / whole));
	kept.lay_out(shown, style_of(type, wrap ? room : 0, 0, across));
	const float lines = shown.empty() ? 0 : std::ceil(kept.block().size().y);
	return std::max(Widget::height_needed(), std::max(lines, icon ? icon_size : 0) + pad.sum().y);
}

void Button::draw_words(Canvas& canvas) {
	const Faces& faces = *look;
	const Colour colour = disabled    ? faces.text_disabled
						  : sunk()    ? faces.text_pressed
						  : hovered() ? faces.text_hovered
									  : faces.text;
	const vec2 words = text.unread().empty() ? vec2(0) : kept.block().size();
	const Margins around(pad.left + around_text.left, pad.top, pad.right + around_text.right, pad.bottom);
	const float room = size.x - around.sum().x, needs = words.x + icon_room();
	const float sinks = sunk() && faces.normal.shadow.colour.a > 0 ? 1 : 0;
	// Wrapped lines were already placed by "across" in the layout; moving the block too would
	// shift them twice. Otherwise a room of 100 and a need of 60 at 0.5 leave 20 before it.
	float at = around.left + std::max(0.f, room - needs) * (wrap ? 0 : across);
	const float middle = around.top + (size.y - around.sum().y) / 2 + sinks;
	if (icon) {
		const Art shown = icon.drawing && icon.ink.a <= 0 ? Art(*icon.drawing, colour) : icon;
		canvas.picture(shown, {{at, middle - icon_size / 2}, vec2(icon_size)}, Colour(1, 1, 1, disabled ? 0.5f : 1));
		at += icon_room();
	}
	if (words.x <= 0) return;
	Lettering type = lettering;
	if (disabled) type.colour = NONE;
	kept.draw(canvas, {at, middle - words.y / 2}, ink_of(type, colour));
}

void Button::draw(Canvas& canvas) {
	draw_face(canvas);
	draw_words(canvas);
}

Widget::Words Button::words() const {
	Words told{text.shown()};
	if (wrap || told.text.empty()) return told;
	told.need = kept.block().size().x;
	told.have = size.x - pad.sum().x - around_text.sum().x - icon_room();
	return told;
}
}
