#include "engine/ui/interface_state.h"

namespace UI {
void Interface::set_branch(Widget* branch) { state->branch = branch; }

Widget* Interface::branch() const {
	if (popup_open()) return popups.children().back().get();
	Widget* set = state->branch.get();
	return set && set->shown() ? set : nullptr;
}

Widget* Interface::focus() const {
	Widget* has = state->focus.get();
	return has && has->shown() && !has->disabled ? has : nullptr;
}

void Interface::set_focus(Widget* wanted) {
	if (wanted && (wanted->ended() || wanted->disabled || wanted->takes_focus == Focus::never)) wanted = nullptr;
	const Ref<Widget> old = state->focus;
	if (old.get() == wanted) return;
	state->focus = wanted;
	state->focus_from_press = false;
	if (wanted) state->pointing = false;
	const auto tell = [](const Ref<Widget>& widget, bool has) {
		if (!widget) return;
		widget->focus(has);
		if (widget && widget->own_calls && widget->own_calls->focus) widget->own_calls->focus(has);
	};
	const Ref<Widget> taker = wanted;
	tell(old, false);
	if (taker && state->focus == taker) tell(taker, true);
}

void Interface::mark_focus() { state->keys_last = true; }
void Interface::keep_focus() { state->focus_from_press = false; }

std::vector<Widget*> Interface::stops(Widget& within) const {
	std::vector<Widget*> list;
	const auto visit = [&](const auto& self, Widget& widget) -> void {
		if (!widget.visible) return;
		if (widget.takes_focus == Focus::all && !widget.disabled) list.push_back(&widget);
		for (const auto& child: widget.children()) self(self, *child);
	};
	visit(visit, within);
	return list;
}

void Interface::step_focus(bool backwards) {
	if (!branch()) return;
	const std::vector<Widget*> all = stops(*branch());
	if (all.empty()) return;
	const auto now = std::find(all.begin(), all.end(), focus());
	const size_t count = all.size(), place = size_t(now - all.begin());
	Widget* next = now == all.end() ? all[0] : all[(place + (backwards ? count - 1 : 1)) % count];
	set_focus(next);
	reveal(*next);
}

// Up and down leave a list only for what lies wholly above or below it, not for what stands beside it.
static Area list_around(const Widget& from, const Widget& to) {
	Area border = from.area();
	for (Widget* each = from.parent(); each && !to.inside(*each); each = each->parent())
		if (dynamic_cast<Scroll*>(each)) border = each->area();
	return border;
}

static bool beyond(const Area& from, const Area& to, float sign) {
	return sign > 0 ? to.at.y >= from.end().y : to.end().y <= from.at.y;
}

// How much farther than straight ahead something is that stands in another row, above or below: all of that row can be
// reached, but a grid has columns, too, and keeps to them across one gap. None: it stands in no row of its own.
static std::optional<float> detour(Widget& from, Widget& to, float beside, bool in_line, float sign) {
	Widget *row = &from, *other = &to;
	while (row->parent() && !to.inside(*row->parent())) row = row->parent();
	while (other->parent() && !from.inside(*other->parent())) other = other->parent();
	if (!beyond(row->area(), other->area(), sign)) return std::nullopt;
	const bool leaves_column = !in_line && dynamic_cast<Grid*>(row->parent());
	return 0.3f * beside + (leaves_column ? from.size.y : 0);
}

// One beside the way counts as farther, and one that is not even in line as very far. None: it does not lie that way.
static std::optional<float> distance_to(Widget& from, Widget& to, Key arrow) {
	const bool level = arrow == Key::left || arrow == Key::right;
	const int along = level ? 0 : 1, across = level ? 1 : 0;
	const float sign = arrow == Key::right || arrow == Key::down ? 1.f : -1.f;
	const Area here = from.area(), there = to.area(), list = list_around(to, from);
	const vec2 way = there.centre() - here.centre();
	const float forward = way[along] * sign, beside = std::abs(way[across]);
	const bool scrolled_away = there.end().y <= list.at.y || there.at.y >= list.end().y;
	if (forward <= 1 || scrolled_away) return std::nullopt;
	const bool in_line = there.at[across] < here.end()[across] && there.end()[across] > here.at[across];
	if (!level && !in_line && !beyond(list_around(from, to), list, sign)) return std::nullopt;
	const std::optional<float> rows = level ? std::nullopt : detour(from, to, beside, in_line, sign);
	return forward + rows.value_or(3 * beside + (in_line ? 0 : 10000));
}

bool Interface::move_focus(Key arrow) {
	if (!branch()) return false;
	const std::vector<Widget*> all = stops(*branch());
	if (all.empty()) return false;
	lay_out();
	Widget* const now = focus();
	Widget* best = nullptr;
	if (!now || !now->inside(*branch())) {
		best = all[0];
	} else {
		float nearest = 1e30f;
		for (Widget* each: all) {
			const float away = each == now ? nearest : distance_to(*now, *each, arrow).value_or(nearest);
			if (away >= nearest) continue;
			best = each;
			nearest = away;
		}
	}
	if (!best) return false;
	set_focus(best);
	reveal(*best);
	return true;
}

static float distance(const Area& a, const Area& b) {
	return glm::length(glm::max(vec2(0), glm::max(a.at - b.end(), b.at - a.end())));
}

// What holds nothing to press is read by scrolling: the list in which the focus is, or else the nearest one.
bool Interface::scroll_near(Key arrow) {
	const vec2 way{
		float(arrow == Key::right) - float(arrow == Key::left), float(arrow == Key::down) - float(arrow == Key::up)};
	Widget* const now = focus();
	Scroll* best = nullptr;
	for (Widget* each = now; each && !best; each = each->parent()) {
		auto* list = dynamic_cast<Scroll*>(each);
		if (list && list->slides(way)) best = list;
	}
	if (best) {
		best->step(way);
		return true;
	}
	float nearest = 1e30f;
	const auto visit = [&](const auto& self, Widget& widget) -> void {
		if (!widget.visible) return;
		auto* list = dynamic_cast<Scroll*>(&widget);
		const float away = list && now ? distance(list->area(), now->area()) : 0;
		if (list && list->slides(way) && away < nearest) {
			best = list;
			nearest = away;
		}
		for (const auto& child: widget.children()) self(self, *child);
	};
	visit(visit, *branch());
	if (best) best->step(way);
	return best;
}

void Interface::reveal(const Widget& widget) {
	for (Widget* each = widget.parent(); each; each = each->parent())
		if (auto* scroll = dynamic_cast<Scroll*>(each)) {
			lay_out();
			scroll->reveal(widget);
		}
	lay_out();
}

// After a list was built anew: the widget itself, or else the nearest one in it that takes the focus.
void Interface::focus_near(Widget* wanted, Widget& within) {
	if (wanted) set_focus(wanted);
	if (focus()) return;
	const std::vector<Widget*> all = stops(within);
	if (all.empty()) return;
	Widget* best = all.back();
	for (Widget* each: all)
		if (wanted && (each->inside(*wanted) || each->place() >= wanted->place())) {
			best = each;
			break;
		}
	set_focus(best);
}

void Interface::forget(const Widget& gone) {
	const auto inside = [&](const Ref<Widget>& widget) { return widget && widget->inside(gone); };
	if (inside(state->focus)) set_focus(nullptr);
	for (const Ref<Widget>& widget: std::vector(state->hovered)) {
		if (!inside(widget) || !std::exchange(widget->under_pointer, false)) continue;
		widget->hover(false);
		if (widget && widget->own_calls && widget->own_calls->hover) widget->own_calls->hover(false);
	}
}
}
