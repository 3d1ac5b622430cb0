/*
 * Brings input to the widgets. A pointer event looks for the topmost widget under it and climbs
 * through the parents until one takes it; whoever took a press or a finger also gets its later
 * moves and its release, wherever they happen. Keys start at the focus instead, and what nobody
 * takes may move it. An open popup sees events in the early stage and shuts the page off from the
 * pointer. Handlers may remove widgets, so references are checked again after calls to them.
 */
#include "engine/ui/interface_state.h"

namespace UI {
constexpr float SLIDE = 10;  // so far a finger may tremble before it scrolls

// ---- who is where
static bool takes_part(const Widget& widget) {
	// A widget that ignores the pointer but has a tip can still be hovered; climb() passes over
	// it.
	return widget.pointer != Pointer::ignore || !widget.tip.unread().empty();
}

static Widget* find_at(const Widget& in, vec2 point) {  // of the parent
	if (!in.visible) return nullptr;
	const vec2 own = in.from_parent(point);
	const bool here = Area{vec2(0), in.size}.has(own);
	// Only a clipping widget cuts off its children. Others may have children that stick out, and
	// these are still found.
	if (in.clip && !here) return nullptr;
	// The topmost first: a higher order, then the later child.
	Widget* found = nullptr;
	int order = 0;
	const auto& all = in.children();
	for (size_t i = all.size(); i-- > 0;) {
		// Counting down, a sibling must have a strictly higher order to replace the one found.
		// With orders 0, 1, 1 all under the point, the last child wins.
		if (found && all[i]->order <= order) continue;
		if (Widget* hit = find_at(*all[i], own)) {
			found = hit;
			order = all[i]->order;
		}
	}
	if (found) return found;
	return here && takes_part(in) ? const_cast<Widget*>(&in) : nullptr;
}

Widget* Interface::at(vec2 point) const {
	if (Widget* hit = find_at(popups, point)) return hit;
	// While a popup is open, a point beside it hits nothing, even with a page widget there.
	return popup_open() ? nullptr : find_at(page, point);
}

Widget* Interface::under_pointer() const { return state->hovered.empty() ? nullptr : state->hovered[0].get(); }
bool Interface::pointing() const { return state->pointing; }

// Calls hover() for whatever the pointer entered or left, also when widgets moved under a resting one.
void Interface::follow_pointer() {
	std::vector<Ref<Widget>> now;
	if (state->pointer_here)
		for (Widget* widget = at(from_pixels(state->pointer)); widget; widget = widget->parent())
			if (takes_part(*widget)) now.push_back(widget);
	// Both lists run from the innermost outward, so leaving is told from the inside out and
	// entering, in the reversed loop, from the outside in.
	const std::vector<Ref<Widget>> before = std::exchange(state->hovered, now);
	const auto tell = [](Widget& widget, bool inside) {
		// The flag in the widget keeps a change from being told twice, as when forget() has
		// already reported the leaving.
		if (std::exchange(widget.under_pointer, inside) == inside) return;
		const Ref<Widget> alive = widget;
		widget.hover(inside);
		if (alive && widget.own_calls && widget.own_calls->hover) widget.own_calls->hover(inside);
	};
	for (const Ref<Widget>& widget: before)
		if (widget && std::find(now.begin(), now.end(), widget) == now.end()) tell(*widget, false);
	for (size_t i = now.size(); i-- > 0;)
		if (now[i]) tell(*now[i], true);
	if (before.empty() != now.empty() || (!now.empty() && !(before[0] == now[0]))) {
		state->resting = 0;
		Window::cursor(now.empty() || !now[0] ? Window::Cursor::arrow : now[0]->cursor);
	}
	// A held button stops looking pressed while the pointer is off it, and does so again when it
	// comes back.
	for (State::Press& press: state->presses)
		if (press.holder)
			press.holder->holds_press =
				Area{vec2(0), press.holder->size}.has(press.holder->from_root(from_pixels(state->pointer)));
}

// ---- handing over
bool Interface::hand_to(Widget& widget, const Event& event) const {
	if (widget.disabled) return false;
	Event own = event;
	const vec2 at = from_pixels(event.at), before = from_pixels(event.at - event.moved);
	own.at = widget.from_root(at);
	// The difference of two converted points, so that the widget's own position cancels out of the
	// movement.
	own.moved = own.at - widget.from_root(before);
	const Ref<Widget> alive = widget;
	// The calls set from outside come first and can keep the event from the widget, or end it.
	if (widget.own_calls && widget.own_calls->event && widget.own_calls->event(own)) return true;
	return alive && widget.event(own);
}

// From the innermost upward, until one takes it or stops it.
bool Interface::climb(Widget* from, const Event& event, Ref<Widget>* taker) {
	// The way up is fixed before anyone is called, as a handler may take widgets out of the tree.
	std::vector<Ref<Widget>> way;
	for (Widget* widget = from; widget; widget = widget->parent()) way.push_back(widget);
	// A finger that nobody wants comes again as a press, and the wheel looks for a scroll area farther up.
	const bool goes_on = event.kind == Event::touch_down || event.kind == Event::wheel;
	bool stopped = false;
	for (const Ref<Widget>& widget: way) {
		if (!widget || widget->pointer == Pointer::ignore) continue;
		// Read before the call, after which the widget may be gone.
		const bool stops = widget->pointer == Pointer::stop;
		if (hand_to(*widget, event)) {
			if (taker) *taker = widget;
			return true;
		}
		stopped |= stops;
		// A mouse press that is stopped counts as taken although nobody holds it, so it does not
		// reach what lies behind.
		if (stopped && !goes_on) return true;
	}
	return stopped && event.kind == Event::wheel;
}

bool Interface::press(const Event& event) {
	State::Press& press = state->presses[size_t(event.button)];
	press = {.start = event.at};
	state->pointer = event.at;
	state->pointer_here = true;
	state->keys_last = false;
	// Before looking for the hit, because a touch has had no pointer here to hover with, and a
	// hover() may change what is there.
	follow_pointer();
	const Ref<Widget> hit = at(from_pixels(event.at));
	bool ends_typing = false;
	if (event.button == MouseButton::left) {
		Widget* wants = hit.get();
		while (wants && (wants->takes_focus == Focus::never || wants->disabled)) wants = wants->parent();
		if (wants) {
			set_focus(wants);
			// Has to follow set_focus(), which clears the flag. A button thus has the focus only
			// until release() takes it back, unless keep_focus() was called meanwhile; a text
			// field keeps it.
			state->focus_from_press = !wants->typed_in();
		} else if (focus() && focus()->typed_in()) {
			set_focus(nullptr);
			ends_typing = true;  // and does nothing else
		}
	}
	// After set_focus(), which turns this off.
	state->pointing = true;
	press.taken = climb(hit.get(), event, &press.holder) || ends_typing;
	if (!press.taken && event.button == MouseButton::right && focus() && focus()->typed_in())
		set_focus(nullptr);  // and means what lies there
	if (press.holder) press.holder->holds_press = true;
	return press.taken;
}

bool Interface::release(const Event& event) {
	State::Press& press = state->presses[size_t(event.button)];
	const bool taken = press.taken;
	const Ref<Widget> holder = press.holder;
	// Cleared before the holder is told, so its handler finds no press going on.
	press = {};
	state->pointer = event.at;
	// A lifted finger rests nowhere; the next follow_pointer() ends the hovering.
	if (event.from_touch) state->pointer_here = false;
	if (holder) {
		// A holder that was hidden, or a release that only means looking away, must not act as if
		// clicked.
		if (event.mark == Input::LOOKED_AWAY || !holder->shown()) holder->let_go();
		else hand_to(*holder, event);
		if (holder) holder->holds_press = false;
	}
	if (event.button == MouseButton::left && std::exchange(state->focus_from_press, false)) set_focus(nullptr);
	return taken;
}

bool Interface::moved(const Event& event) {
	if (glm::distance(event.at, state->pointer) > 1) {
		state->resting = 0;
		state->pointing = true;
	}
	state->pointer = event.at;
	state->pointer_here = true;
	bool taken = false;
	for (State::Press& press: state->presses) {
		taken |= press.taken;
		// A press that no widget took gets no moves, and they stay free for others.
		if (!press.taken) continue;
		const vec2 way = from_pixels(event.at - press.start);
		// Measured from where the press began, the longer direction alone: 4 across and 11 down
		// slides, 7 and 7 does not.
		if (event.from_touch && !press.sliding && std::max(std::abs(way.x), std::abs(way.y)) > SLIDE) {
			// The press belongs to the scroll area now, or a scrolling thumb would buy seeds.
			for (Widget* widget = at(from_pixels(press.start)); widget; widget = widget->parent()) {
				auto* scroll = dynamic_cast<Scroll*>(widget);
				if (!scroll || !scroll->slides(way)) continue;
				const Ref<Widget> before = std::exchange(press.holder, Ref<Widget>(scroll));
				press.sliding = true;
				// The former holder is told to let go, as the release will now go to the scroll
				// area.
				if (before && before.get() != scroll) {
					before->holds_press = false;
					before->let_go();
				}
				break;
			}
		}
		if (press.holder) hand_to(*press.holder, event);
	}
	return taken;
}

bool Interface::finger(const Event& event) {
	if (event.kind == Event::touch_down) {
		Ref<Widget> taker;
		// False lets the touch come again as a mouse press.
		if (!climb(at(from_pixels(event.at)), event, &taker)) return false;
		state->fingers[event.finger] = taker;
		return true;
	}
	const auto held = state->fingers.find(event.finger);
	if (held == state->fingers.end()) return false;
	const Ref<Widget> holder = held->second;
	// Forgotten before the holder is told. If the holder has gone, the finger still counts as
	// taken until it is lifted.
	if (event.kind == Event::touch_up) state->fingers.erase(held);
	if (holder) hand_to(*holder, event);
	return true;
}

// Whoever looks away lets go of everything.
void Interface::drop_all() {
	for (State::Press& press: state->presses) {
		const Ref<Widget> holder = press.holder;
		press = {};
		if (holder) {
			holder->holds_press = false;
			holder->let_go();
		}
	}
	// Emptied first, so that a let_go() cannot disturb the map being walked.
	for (const auto& [number, holder]: std::exchange(state->fingers, {}))
		if (holder) holder->let_go();
	state->pointer_here = false;
}

// ---- keys
bool Interface::key(const Event& event) {
	if (event.kind == Event::key_down) state->keys_last = true;
	Widget* const who = focus();
	if (who && event.mark == Input::LOOKED_AWAY) {
		who->let_go();
		return false;
	}
	// Typed text goes to the focused field alone and does not climb.
	if (event.kind == Event::text || event.kind == Event::composition)
		return who && who->typed_in() && hand_to(*who, event);
	std::vector<Ref<Widget>> way;
	for (Widget* widget = who; widget; widget = widget->parent()) way.push_back(widget);
	for (const Ref<Widget>& widget: way) {
		if (!widget || !hand_to(*widget, event)) continue;
		if (event.kind == Event::key_down) state->pointing = false;
		return true;
	}
	if (event.kind != Event::key_down || !branch() || event.ctrl || event.alt) return false;
	// Relies on the four arrows standing side by side in Key, from right to up.
	const bool arrow = event.key >= Key::right && event.key <= Key::up;
	if (!arrow && event.key != Key::tab) return false;
	if (arrow && (move_focus(event.key) || scroll_near(event.key))) return true;
	// Where something can have the focus, arrows and Tab are swallowed even if it did not move, as
	// at the end of a list.
	if (stops(*branch()).empty()) return false;
	if (!arrow) step_focus(event.shift);
	return true;
}

void Interface::open_popup(std::unique_ptr<Widget> popup, Widget& owner) {
	// First, because it also clears popup_owner.
	close_popup();
	state->popup_owner = owner;
	popups.adopt(std::move(popup));
}

void Interface::close_popup() {
	if (!popup_open()) return;
	// Asked before the removal, which takes the focus away. Only a focus that was inside goes back
	// to the owner.
	const bool had_focus = focus() && focus()->inside(popups);
	popups.remove_children();
	const Ref<Widget> owner = std::exchange(state->popup_owner, nullptr);
	if (had_focus && owner) set_focus(owner.get());
}

bool Interface::popup_event(const Event& event) {
	if (!popup_open()) return false;
	const bool leaves = (event.kind == Event::key_down && event.key == Key::escape) || event.kind == Event::back;
	const bool presses = event.kind == Event::mouse_down || event.kind == Event::touch_down;
	// Escape and back close it from anywhere, a press only from outside. That event is used up, so
	// it does not also press what lies beneath.
	if (!leaves && !(presses && !at(from_pixels(event.at)))) return false;
	close_popup();
	return true;
}

bool Interface::event(Stage stage, const Event& event) {
	if (stage == Stage::early) return popup_event(event);
	if (stage != Stage::widgets) return false;
	switch (event.kind) {
	case Event::mouse_down: return press(event);
	case Event::mouse_up: return release(event);
	case Event::mouse_move: return moved(event);
	case Event::wheel: return climb(at(from_pixels(event.at)), event, nullptr);
	case Event::touch_down:
	case Event::touch_move:
	case Event::touch_up: return finger(event);
	case Event::key_down:
	case Event::key_up:
	case Event::text:
	case Event::composition: return key(event);
	case Event::focus_lost: drop_all(); return false;
	default: return false;
	}
}
}
