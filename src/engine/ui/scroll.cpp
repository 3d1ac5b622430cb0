#include "engine/ui/canvas.h"
#include "engine/ui/containers.h"

namespace UI {
constexpr float NOTCH = 64;    // so far a notch of the wheel moves
constexpr float ROLLING = 18;  // how quickly it follows the wheel
constexpr float SLOWING = 4;   // how quickly a thrown list comes to rest
constexpr float BAR_GAP = 6;
constexpr float OUTSIDE = 5;  // what the first and last may draw there

Scroll::Scroll() {
	clip = true;
	pointer = Pointer::pass;
}

vec2 Scroll::farthest() const { return glm::max(vec2(0), content - size); }

float Scroll::width_needed() { return sideways ? 0 : Widget::width_needed() + bar_room(); }
float Scroll::height_needed() { return 0; }
float Scroll::bar_room() const { return has_bar ? theme().bar_width + BAR_GAP : 0; }

// Or else its parts would tremble against each other.
float Scroll::whole_pixels(float way) const {
	const float pixels = density();
	return pixels > 0 ? std::round(way * pixels) / pixels : way;
}

void Scroll::set_widths() {
	const float room = size.x - (sideways ? 0 : bar_room()) - pad.sum().x;
	content.x = 0;
	for (const auto& child: children()) {
		if (!child->visible) continue;
		place_in(*child, 0, pad.left, room);
		content.x = std::max(content.x, child->position.x + child->size.x + pad.right);
	}
	scrolled.x = sideways ? std::clamp(scrolled.x, 0.f, farthest().x) : 0;
	for (const auto& child: children()) child->position.x -= whole_pixels(scrolled.x);
}

void Scroll::set_heights() {
	content.y = 0;
	for (const auto& child: children()) {
		if (!child->visible) continue;
		place_in(*child, 1, pad.top, size.y - pad.sum().y);
		content.y = std::max(content.y, child->position.y + child->size.y + pad.bottom);
	}
	// Taken into account from the next round on. What doesn't fit beside a bar may fit without one, never the other way
	// round, so this comes to rest.
	has_bar = farthest().y > 0.5f;
	scrolled.y = std::clamp(scrolled.y, 0.f, farthest().y);
	for (const auto& child: children()) child->position.y -= whole_pixels(scrolled.y);
	// Where more is hidden, it would run into what stands beside the list.
	const vec2 before = glm::max(vec2(0), OUTSIDE - scrolled);
	const vec2 after = glm::max(vec2(0), OUTSIDE - (farthest() - scrolled));
	clip_reach = {before.x, before.y, after.x, after.y};
}

void Scroll::reveal(const Widget& widget) {
	const Area seen = widget.area();
	const vec2 from = from_root(seen.at), to = from_root(seen.end());
	const vec2 margin = glm::min(vec2(12), glm::max(vec2(0), (size - (to - from)) * 0.5f));
	for (const int axis: {0, 1}) {
		// What is larger than the room shows its beginning.
		if (to[axis] + margin[axis] > size[axis]) scrolled[axis] += to[axis] + margin[axis] - size[axis];
		const float start = from[axis] - margin[axis] - std::max(0.f, to[axis] + margin[axis] - size[axis]);
		if (start < 0) scrolled[axis] += start;
	}
	speed = rolling = vec2(0);
}

// ---- bars
Area Scroll::bar(int axis) const {
	const float far = farthest()[axis];
	if (far <= 0) return {};
	const float room = size[axis], length = std::max(32.f, room * room / content[axis]), width = theme().bar_width;
	Area area;
	area.at[axis] = (room - length) * scrolled[axis] / far;
	area.at[1 - axis] = size[1 - axis] - width;
	area.size[axis] = length;
	area.size[1 - axis] = width;
	return area;
}

void Scroll::draw_over(Canvas& canvas) {
	for (const int axis: {0, 1}) {
		const Area area = bar(axis);
		if (area.size.x <= 0) continue;
		const bool holding = held_axis == axis && held_at >= 0;
		const Theme& look = theme();
		if (axis == 1) canvas.fill({{area.at.x, 0}, {area.size.x, size.y}}, look.bar.faded(0.05f), look.bar_width / 2);
		canvas.fill(area, holding ? look.bar_held : hovered() ? look.bar_hovered : look.bar, look.bar_width / 2);
	}
}

// ---- input
bool Scroll::slides(vec2 way) const {
	const int axis = std::abs(way.x) > std::abs(way.y) ? 0 : 1;
	return farthest()[axis] > 0 && (sideways || axis == 1);
}

void Scroll::step(vec2 notches) {
	const vec2 goal = glm::clamp(scrolled + rolling + notches * NOTCH, vec2(0), farthest());
	rolling = {sideways ? goal.x - scrolled.x : 0, goal.y - scrolled.y};
	speed = vec2(0);
}

bool Scroll::event(const Event& event) {
	switch (event.kind) {
	case Event::wheel: {
		const bool across = sideways && (event.shift || farthest().y <= 0);
		step(across ? vec2(-event.scroll.y - event.scroll.x, 0) : vec2(-event.scroll.x, -event.scroll.y));
		return farthest() != vec2(0);  // at its end, what it lies in does not move on
	}
	case Event::mouse_down:
		if (event.button != MouseButton::left) return false;
		speed = rolling = vec2(0);
		for (const int axis: {0, 1}) {
			const Area area = bar(axis);
			if (area.size.x <= 0 || !area.grown(BAR_GAP).has(event.at)) continue;
			held_axis = axis;
			held_at = event.at[axis] - area.at[axis];
			return true;
		}
		return event.from_touch && farthest() != vec2(0);
	case Event::mouse_move:
		if (held_at >= 0) {
			const float room = size[held_axis] - bar(held_axis).size[held_axis];
			scrolled[held_axis] = (event.at[held_axis] - held_at) / std::max(1.f, room) * farthest()[held_axis];
		} else if (event.from_touch) {
			scrolled -= event.moved;
			slid -= event.moved;
			dragging = true;
		}
		return true;
	case Event::mouse_up: let_go(); return true;
	default: return false;
	}
}

void Scroll::let_go() {
	held_at = -1;
	dragging = false;
}

// A thrown list goes on for a moment.
void Scroll::frame(double seconds) {
	const float time = std::max(float(seconds), 0.001f);
	if (dragging) {
		speed = glm::mix(speed, std::exchange(slid, vec2(0)) / time, 0.4f);
		return;
	}
	if (rolling != vec2(0)) {
		const vec2 step = glm::length(rolling) < 1 ? rolling : rolling * (1 - std::exp(-ROLLING * time));
		scrolled += step;
		rolling -= step;
	}
	if (speed == vec2(0)) return;
	scrolled += speed * time;
	speed *= std::exp(-SLOWING * time);
	if (glm::length(speed) < 8 || scrolled != glm::clamp(scrolled, vec2(0), farthest())) speed = vec2(0);
}
}
