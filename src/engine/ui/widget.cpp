#include "engine/ui/widget.h"

#include "engine/ui/interface_state.h"

#include <cassert>

namespace UI {
struct Widget::Running {
	Animation animation{tasks()};
	Scope scope{tasks()};
};

Widget::Widget() = default;
Widget::~Widget() = default;

Widget::Calls& Widget::calls() {
	if (!own_calls) own_calls = std::make_unique<Calls>();
	return *own_calls;
}

void Widget::start(Task<> task) {
	if (ended()) return;
	if (!running) running = std::make_unique<Running>();
	running->scope.start(std::move(task));
}

Animation& Widget::animation() {
	if (!running) running = std::make_unique<Running>();
	return running->animation;
}

// ---- the tree
Widget& Widget::adopt(std::unique_ptr<Widget> child, size_t place) {
	assert(child && !child->above && !child->in_root);
	child->above = this;
	Widget& added = *child;
	below.insert(below.begin() + ptrdiff_t(std::min(place, below.size())), std::move(child));
	return added;
}

size_t Widget::place() const {
	if (!above) return 0;
	const auto& all = above->below;
	const auto found = std::find_if(all.begin(), all.end(), [this](const auto& each) { return each.get() == this; });
	return size_t(found - all.begin());
}

// Leaves the tree but for its memory: nobody refers to it any more, and its tasks end.
void Widget::end() {
	end_refs();
	if (running) {
		running->animation.stop();
		running->scope.end();
	}
	for (const auto& child: below) child->end();
}

void Widget::remove() {
	if (!above) return;
	if (Interface* in = root()) in->forget(*this);
	if (!above) return;  // whoever was told that the focus is lost removed it already
	auto& all = above->below;
	const auto self = all.begin() + ptrdiff_t(place());
	Interface::free_later(std::move(*self));
	all.erase(self);
	above = nullptr;
	end();
}

void Widget::remove_children() {
	while (!below.empty()) below.back()->remove();
}

Widget* Widget::find(std::string_view wanted) const {
	for (const auto& child: below) {
		if (child->name == wanted) return child.get();
		if (Widget* found = child->find(wanted)) return found;
	}
	return nullptr;
}

bool Widget::inside(const Widget& other) const {
	for (const Widget* each = this; each; each = each->above)
		if (each == &other) return true;
	return false;
}

Interface* Widget::root() const {
	const Widget* top = this;
	while (top->above) top = top->above;
	return top->in_root;
}

bool Widget::shown() const {
	const Widget* top = this;
	for (; top->above; top = top->above)
		if (!top->visible) return false;
	return top->visible && top->in_root;
}

bool Widget::focused() const {
	const Interface* in = root();
	return in && in->focus() == this;
}

// ---- frames
vec2 Widget::to_parent(vec2 point) const {
	const vec2 fixed = pivot * size;
	return position + offset + fixed + (point - fixed) * scale;
}

vec2 Widget::to_root(vec2 point) const {
	for (const Widget* each = this; each; each = each->above) point = each->to_parent(point);
	return point;
}

vec2 Widget::from_parent(vec2 point) const {
	const vec2 fixed = pivot * size, away = point - position - offset - fixed;
	// A widget without extent is nowhere.
	return {scale.x == 0 ? -1e9f : away.x / scale.x + fixed.x, scale.y == 0 ? -1e9f : away.y / scale.y + fixed.y};
}

vec2 Widget::from_root(vec2 point) const { return from_parent(above ? above->from_root(point) : point); }

Area Widget::area() const {
	const vec2 from = to_root(vec2(0)), to = to_root(size);
	return {from, to - from};
}

// ---- building anew
namespace {
// The way to a widget from one above it: names where there are any, else places.
struct Way {
	std::vector<std::pair<std::string, size_t>> steps;

	static Way to(const Widget& widget, const Widget& from) {
		Way way;
		for (const Widget* each = &widget; each != &from; each = each->parent())
			way.steps.emplace_back(each->name, each->place());
		return way;
	}
	Widget* follow(Widget& from) const {
		if (steps.empty()) return &from;
		if (!steps[0].first.empty())
			if (Widget* same = from.find(steps[0].first)) return same;
		Widget* at = &from;
		for (size_t i = steps.size(); i-- > 0;) {
			const auto& all = at->children();
			if (all.empty()) return nullptr;
			at = all[std::min(steps[i].second, all.size() - 1)].get();
		}
		return at;
	}
};

void find_scrolls(const Widget& in, const Widget& from, std::vector<std::pair<Way, vec2>>& into) {
	for (const auto& child: in.children()) {
		if (const auto* scroll = dynamic_cast<const Scroll*>(child.get()))
			into.emplace_back(Way::to(*child, from), scroll->scrolled);
		find_scrolls(*child, from, into);
	}
}
}

void Widget::refill(const std::function<void()>& build) {
	Interface* in = root();
	const Widget* had = in ? in->focus() : nullptr;
	const bool inner = had && had != this && had->inside(*this);
	const bool pressing = inner && in->state->focus_from_press;
	const Way way = inner ? Way::to(*had, *this) : Way();
	std::vector<std::pair<Way, vec2>> scrolls;
	find_scrolls(*this, *this, scrolls);
	const Ref<Widget> self = this;
	remove_children();
	build();
	if (!self) return;
	for (const auto& [to, scrolled]: scrolls)
		if (auto* scroll = dynamic_cast<Scroll*>(to.follow(*this))) scroll->scrolled = scrolled;
	if (!inner || in->focus()) return;
	in->focus_near(way.follow(*this), *this);
	in->state->focus_from_press = pressing;
}
}
