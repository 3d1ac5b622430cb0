/*
 * Draws panels, pictures, bars and the slider, each in its own units from 0, 0 to its size.
 * ViewImage has its View drawn into a texture first and then shows that like a picture. In the
 * slider, pointer, arrow keys and let_go all change the value through set, which keeps it on the
 * steps and reports it. Progress bars and sliders share draw_bar.
 */
#include "engine/ui/controls.h"

#include "engine/drawing/view.h"

namespace UI {
Panel::Panel(const BoxStyle& looks) : style(looks) {
	pointer = Pointer::stop;
	pad = style.pad;
}
void Panel::draw(Canvas& canvas) { canvas.box({vec2(0), size}, style); }

// ---- pictures
void Image::draw(Canvas& canvas) {
	Area area{vec2(0), size};
	// Drawings count as square. In 200 by 100, a picture of 100 by 100 keeps its size inside, 50
	// from the left; covering, it becomes 200 by 200 from -50 down, and the clip cuts it.
	const vec2 own = art.drawing ? vec2(1) : art.size();
	if (own.x <= 0 || own.y <= 0) return;
	if (fit != Fit::stretched) {
		const vec2 ratio = size / own;
		const float by = fit == Fit::inside ? std::min(ratio.x, ratio.y) : std::max(ratio.x, ratio.y);
		area = {(size - own * by) * 0.5f, own * by};
	}
	const auto kept = canvas.keep();
	if (fit == Fit::covering) canvas.clip({vec2(0), size});
	canvas.picture(art, area, tint);
}

ViewImage::ViewImage(vec2 room) : shown(std::make_unique<View>()) {
	min_size = room;
	shown->transparent = true;
}
// Stands here because the header knows View by name alone, and unique_ptr needs the whole type to
// delete it.
ViewImage::~ViewImage() = default;

void ViewImage::draw(Canvas& canvas) {
	const ivec2 pixels = glm::max(ivec2(glm::round(size * canvas.density())), ivec2(1));
	// renew() sets drawn to 0, which pixels, being at least 1, can't equal.
	if (moving || pixels != drawn) {
		// Where pixels are large, the fine lines of a small face need more of them.
		const float finer = pixels.x * pixels.y < 150'000 ? 2 : 1;
		shown->size = glm::max(ivec2(vec2(pixels) * finer * fineness), ivec2(1));
		if (shown->samples == 1) shown->stretched = pixels;
		asked = true;
		there = there || !waits || shown->prepare() == 0;
		if (!there) return;
		drawn = pixels;
		shown->draw();
	}
	canvas.picture(shown->texture(), {vec2(0), size});
}

// ---- bars
static void draw_bar(Canvas& canvas, Area area, float part, Colour colour) {
	const Theme& look = theme();
	canvas.box(area, look.track);
	if (part <= 0) return;
	BoxStyle filled = look.filled;
	if (colour.a > 0) {
		filled.fill = colour.lightened(0.12f);
		filled.fill_below = colour;
		filled.edge = colour.darkened(0.2f);
	}
	// Never narrower than its round ends.
	const float width = std::max(area.size.x * std::min(part, 1.f), std::min(area.size.x, area.size.y));
	canvas.box({area.at, {width, area.size.y}}, filled);
}

void ProgressBar::draw(Canvas& canvas) { draw_bar(canvas, {vec2(0), size}, value, colour); }

void Separator::draw(Canvas& canvas) { canvas.fill({vec2(0), size}, colour.a > 0 ? colour : theme().separator); }

Slider::Slider(float lowest, float highest, float steps, float at, std::function<void(float)> call)
	: low(lowest),
	  high(highest),
	  step(steps),
	  value(at),
	  changed(std::move(call)) {
	pointer = Pointer::stop;
	takes_focus = Focus::all;
	cursor = Window::Cursor::hand;
	min_size = {120, theme().knob_size + 8};
}

void Slider::set(float wanted) {
	// Steps count from low: with low 1 and step 2, 4.2 becomes 5. The limits come afterwards,
	// since rounding can overshoot them, and are sorted because low may be the larger.
	if (step > 0) wanted = low + std::round((wanted - low) / step) * step;
	wanted = std::clamp(wanted, std::min(low, high), std::max(low, high));
	// The value is stored before the call, so changed already finds the new one in the slider.
	if (std::abs(wanted - std::exchange(value, wanted)) > 1e-6f && changed) changed(wanted);
}

void Slider::follow(float at) {
	// The middle of the knob travels the width less one knob: with 120 and a knob of 20, a press
	// at 60 gives (60 - 10) / 100, half the range.
	const float knob = theme().knob_size, room = std::max(1.f, size.x - knob);
	set(low + (at - knob / 2) / room * (high - low));
}

bool Slider::event(const Event& event) {
	const bool arrow = event.key == Key::left || event.key == Key::right;
	switch (event.kind) {
	case Event::mouse_down:
		if (event.button != MouseButton::left) return false;
		before = value;
		follow(event.at.x);
		return true;
	case Event::mouse_move: follow(event.at.x); return true;
	case Event::mouse_up: return true;
	case Event::key_down:
		if (!arrow) return false;
		set(value + (event.key == Key::right ? 1.f : -1.f) * (step > 0 ? step : (high - low) / 20));
		return true;
	case Event::key_up: return arrow;
	default: return false;
	}
}

// A finger that came down on it wanted to scroll.
void Slider::let_go() { set(before); }

void Slider::draw(Canvas& canvas) {
	const Theme& look = theme();
	const float part = high == low ? 0 : (value - low) / (high - low), knob = look.knob_size;
	const float middle = size.y / 2, x = knob / 2 + (size.x - knob) * part;
	// The track reaches half its height beyond both ends of the knob's way, so its round ends lie
	// around them.
	const Area track{{knob / 2 - look.track_height / 2, middle - look.track_height / 2},
		{size.x - knob + look.track_height, look.track_height}};
	const bool lit = hovered() || held();
	draw_bar(canvas, track, (x - track.at.x) / track.size.x, lit ? look.filled.fill_below : NONE);
	canvas.box({vec2(x, middle) - knob / 2, vec2(knob)}, lit ? look.knob_hovered : look.knob);
	canvas.disc({x, middle}, knob * 0.14f, look.filled.fill_below);
}
}
