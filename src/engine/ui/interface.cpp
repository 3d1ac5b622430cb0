/*
 * Keeps the one Interface, its layout and its frame. Each frame frees what was removed earlier,
 * tells widgets that were shown or hidden, lets them run, lays out, and only then follows the
 * pointer and reports text fields, which need the new places. Widgets given to free_later() stay
 * in memory until the next frame, so lists of plain pointers can be walked while handlers remove
 * things; ended() tells which to skip.
 */
#include "engine/ui/interface_state.h"

#include <cassert>

namespace UI {
static Interface* present = nullptr;
static Tasks* present_tasks = nullptr;
static std::vector<std::unique_ptr<Widget>>& removed() {
	static std::vector<std::unique_ptr<Widget>> list;
	return list;
}

Tasks& tasks() {
	assert(present_tasks);
	return *present_tasks;
}

Interface::Interface(Tasks& all) : state(std::make_unique<State>()) {
	// One at a time, since tasks() and the list of removed widgets are shared by all.
	assert(!present);
	present = this;
	present_tasks = &all;
	for (Widget* layer: {&page, &popups}) layer->in_root = this;
}

static void free_removed() {
	while (!removed().empty()) std::exchange(removed(), {}).clear();  // what is freed may remove more
}

Interface::~Interface() {
	set_focus(nullptr);
	if (!state->fields.empty()) Window::text_fields({});
	popups.remove_children();
	page.remove_children();
	// Before the pointers below are reset, so that a destructor may still use tasks().
	free_removed();
	present = nullptr;
	present_tasks = nullptr;
}

void Interface::free_later(std::unique_ptr<Widget> widget) { removed().push_back(std::move(widget)); }

vec2 Interface::size() const { return vec2(Window::size()) / scale; }

// ---- layout
static void collect(Widget& widget, std::vector<Widget*>& into) {
	if (!widget.visible) return;
	into.push_back(&widget);
	for (const auto& child: widget.children()) collect(*child, into);
}

void Interface::lay_out() {
	// A resize() that asks for a layout gets none at once; the second round takes care of it.
	if (state->laying_out) return;
	state->laying_out = true;
	auto& all = state->all;
	// Whoever is told of a new size may change something: once more, then.
	for (int round = 0; round < 2; ++round) {
		all.clear();
		collect(page, all);
		collect(popups, all);
		page.size = popups.size = size();
		// Parents stand before their children in the list, so counting down measures children
		// first, and the forward loop then hands sizes from parent to child. Heights come after
		// all widths are set, as that of wrapped text depends on its width.
		for (size_t i = all.size(); i-- > 0;) all[i]->needed.x = std::max(all[i]->min_size.x, all[i]->width_needed());
		for (Widget* widget: all) widget->set_widths();
		for (size_t i = all.size(); i-- > 0;) all[i]->needed.y = std::max(all[i]->min_size.y, all[i]->height_needed());
		for (Widget* widget: all) widget->set_heights();

		std::vector<Widget*> changed;
		for (Widget* widget: all)
			if (std::exchange(widget->last_size, widget->size) != widget->size) changed.push_back(widget);
		for (Widget* widget: changed) {
			if (widget->ended()) continue;  // its memory is still there
			widget->resize();
			if (widget->own_calls && widget->own_calls->resize) widget->own_calls->resize();
		}
		// After two rounds it ends regardless, so widgets that keep changing each other cannot
		// hang it.
		if (changed.empty()) break;
	}
	state->laying_out = false;
}

// ---- time
void Interface::frame(double seconds) {
	free_removed();
	const auto tell_shown = [](const auto& self, Widget& widget, bool above,
								std::vector<Ref<Widget>>& changed) -> void {
		const bool now = above && widget.visible;
		// A branch that was hidden and still is gets skipped. One just hidden is walked, since its
		// children, though visible themselves, are no longer shown.
		if (!now && !widget.was_shown) return;
		if (std::exchange(widget.was_shown, now) != now) changed.push_back(widget);
		for (const auto& child: widget.children()) self(self, *child, now, changed);
	};
	// Gathered first and told afterwards, as a show() may change the tree being walked.
	std::vector<Ref<Widget>> changed;
	tell_shown(tell_shown, page, true, changed);
	tell_shown(tell_shown, popups, true, changed);
	for (const Ref<Widget>& widget: changed) {
		if (!widget) continue;
		const bool now = widget->was_shown;
		widget->show(now);
		if (widget && widget->own_calls && widget->own_calls->show) widget->own_calls->show(now);
	}

	std::vector<Widget*> all = std::exchange(state->all, {});  // a frame() may ask for a layout
	all.clear();
	collect(page, all);
	collect(popups, all);
	for (Widget* widget: all) {
		if (widget->ended()) continue;
		widget->frame(seconds);
		if (!widget->ended() && widget->own_calls && widget->own_calls->frame) widget->own_calls->frame(seconds);
	}
	state->all = std::move(all);
	// focus() gives nothing for a hidden or disabled widget while the state still names it.
	if (state->focus && !focus()) set_focus(nullptr);  // reports that it is lost
	// A popup does not outlast its owner, nor stay when that is hidden.
	if (popup_open() && !(state->popup_owner && state->popup_owner->shown())) close_popup();
	lay_out();
	state->resting += seconds;
	follow_pointer();
	tell_text_fields();
}

// A phone's browser opens its keyboard only when the player's own tap hits a text field of the page, so it knows them all.
void Interface::tell_text_fields() {
	std::vector<Window::Field> fields;
	for (const Widget* widget: state->all) {
		if (!widget->typed_in() || widget->disabled) continue;
		const Area area = widget->area();
		// Only a field that is on top at its centre counts, which leaves out those under a popup
		// or scrolled out of sight.
		if (at(area.centre()) == widget) fields.push_back({to_pixels(area.at), to_pixels(area.size)});
	}
	const auto same = [](const Window::Field& a, const Window::Field& b) {
		return a.from == b.from && a.size == b.size;
	};
	if (std::equal(fields.begin(), fields.end(), state->fields.begin(), state->fields.end(), same)) return;
	state->fields = fields;
	Window::text_fields(std::move(fields));
}

// ---- what is there
std::vector<Interface::Seen> Interface::seen() const {
	std::vector<Seen> list;
	const Area window{vec2(0), size()};
	const auto visit = [&](const auto& self, const Widget& widget, bool scrolled, float opacity) -> void {
		if (!widget.visible) return;
		opacity *= widget.opacity;
		const Area area = widget.area();
		Seen entry{&widget, {to_pixels(area.at), to_pixels(area.size)}, widget.words(), false, false};
		// Opacity multiplies down the tree: 0.2 within 0.2 is 0.04, and such words count as
		// unseen.
		if (opacity <= 0.05f) entry.words = {};
		// Up to 2 units over the edge are let pass, and so is whatever lies in a scroll area,
		// which can be brought into view.
		entry.off = !scrolled && (area.at.x < -2 || area.at.y < -2 || area.end().x > window.size.x + 2 ||
									 area.end().y > window.size.y + 2);
		entry.clipped = entry.words.need > entry.words.have + 1.5f;
		list.push_back(std::move(entry));
		// After its own entry, so the scroll area itself is still checked against the window.
		scrolled |= dynamic_cast<const Scroll*>(&widget) != nullptr;
		for (const auto& child: widget.children()) self(self, *child, scrolled, opacity);
	};
	visit(visit, page, false, 1);
	visit(visit, popups, false, 1);
	return list;
}
}
