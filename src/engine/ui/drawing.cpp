/*
 * Paints the whole interface: layout first, since drawing relies on positions and sizes, then the
 * page, the popups over it and the tip on top, all gathered in one painter until finish. Each
 * widget moves, stretches and fades the canvas for itself and its children, and a Kept undoes that
 * when its draw returns.
 */
#include "engine/ui/canvas.h"
#include "engine/ui/interface_state.h"
#include "engine/ui/painter.h"

namespace UI {
constexpr double TIP_AFTER = 0.5;  // seconds of rest
constexpr float DISABLED = 0.5f;   // opacity of what lies in a disabled widget

void Interface::draw() {
	lay_out();
	Atlas::shared().new_frame();
	static Painter& painter = *new Painter;  // never freed: at the end of the program the graphics are gone before it
	painter.clear();
	Canvas canvas(painter);
	canvas.state.to_pixels = mat3(scale, 0, 0, 0, scale, 0, 0, 0, 1);
	canvas.state.rest = scale;
	canvas.state.cut = {vec2(0), vec2(Window::size())};
	draw(page, canvas);
	draw(popups, canvas);
	draw_tip(canvas);
	painter.finish(Window::size());
}

void Interface::draw(Widget& widget, Canvas& canvas) {
	if (!widget.visible || widget.opacity <= 0) return;
	const auto kept = canvas.keep();
	// What slides does so by whole pixels, or its parts would tremble against each other.
	const bool free = widget.x == Stand::free || widget.y == Stand::free;
	const vec2 slid = widget.offset + (free ? widget.position : vec2(0));
	const float pixels = canvas.density();
	canvas.move(free ? vec2(0) : widget.position);
	// At rest, 3.3 units of 1.5 pixels are 4.95 pixels, rounded to 5 and turned back into units.
	canvas.move(canvas.at_rest() ? glm::round(slid * pixels) / pixels : slid);
	if (widget.scale != vec2(1)) {
		// Moving there and back keeps the pivot in place: 100 wide, with pivot 0.5 and scale 1.2,
		// the left edge goes to -10.
		const vec2 fixed = widget.pivot * widget.size;
		canvas.move(fixed);
		canvas.stretch(widget.scale);
		canvas.move(-fixed);
	}
	canvas.fade(widget.opacity);
	// Letters are made for the size at which a widget rests; while it grows or shrinks, they are stretched.
	const float density = canvas.density();
	// The same density twice in a row counts as rest. While it changes, neither branch applies and
	// the letters keep the size they had.
	if (widget.drawn_density == density) widget.rest_density = density;
	else if (widget.drawn_density == 0) widget.rest_density = widget.scale == vec2(1) ? canvas.state.rest : density;
	widget.drawn_density = density;
	// At density 0 the parent's rest stays, since Canvas::block divides by it.
	if (density > 0) canvas.state.rest = widget.rest_density > 0 ? widget.rest_density : density;
	canvas.size = widget.size;

	widget.draw(canvas);
	if (widget.own_calls && widget.own_calls->draw) widget.own_calls->draw(canvas);
	const auto& children = widget.children();
	const bool ordered =
		std::any_of(children.begin(), children.end(), [](const auto& each) { return each->order != 0; });
	{
		// Ends before draw_over, so what that draws is neither clipped by this widget nor faded as
		// disabled.
		const auto unclipped = canvas.keep();
		if (widget.clip) canvas.clip({-widget.clip_reach.start(), widget.size + widget.clip_reach.sum()});
		if (widget.disabled) canvas.fade(DISABLED);
		if (ordered) {
			std::vector<Widget*> by_order;
			for (const auto& child: children) by_order.push_back(child.get());
			std::stable_sort(
				by_order.begin(), by_order.end(), [](Widget* a, Widget* b) { return a->order < b->order; });
			for (Widget* child: by_order) draw(*child, canvas);
		} else {
			for (const auto& child: children) draw(*child, canvas);
		}
	}
	// The size isn't part of the kept state, and children have set it to theirs.
	canvas.size = widget.size;
	widget.draw_over(canvas);
	if (state->keys_last && state->focus.get() == &widget && !widget.typed_in() && focus() == &widget)
		canvas.box({vec2(0), widget.size}, theme().focus);
}

void Interface::draw_tip(Canvas& canvas) {
	const Widget* over = under_pointer();
	while (over && over->tip.shown().empty()) over = over->parent();
	if (!over || state->resting < TIP_AFTER) return;
	const Theme& look = theme();
	Lettering type = look.text;
	type.size -= 2;
	const TextBlock text(over->tip.shown(), style_of(type, 320));
	const vec2 extent = text.size() + look.tip.pad.sum(), pointer = from_pixels(state->pointer), window = size();
	vec2 at = pointer + vec2(16, 20);
	// Without room on the right the tip goes left of the pointer: at 700 in a window of 800, one
	// 200 wide starts at 488. The 8 keeps its beginning in sight.
	if (at.x + extent.x > window.x - 8) at.x = std::max(8.f, pointer.x - 12 - extent.x);
	if (at.y + extent.y > window.y - 8) at.y = std::max(8.f, pointer.y - 12 - extent.y);
	canvas.box({at, extent}, look.tip);
	canvas.block(text, at + look.tip.pad.start(), {look.tip_text});
}
}
