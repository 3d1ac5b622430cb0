/*
 * Turns fingers on the window into a direction and into named press and release signals. Held ties
 * one finger to one widget and calls down(), moved() and up(); Stick makes a vector of these,
 * while Pad emits its action through the owner. TouchControls places them from the lower corners
 * and lets go of them when they are hidden, so that no press is left without its release.
 */
#include "ui/hud/touch_controls.h"

#include "ui/kit/kit.h"

using namespace UI;

// Its part of the window: fingers there, and the clicks that come of them, never reach the world.
class Held : public Widget {
public:
	Held() {
		pointer = Pointer::stop;
		x = y = Stand::free;
	}
	bool event(const Event& event) override {
		if (event.kind == Event::touch_down) {
			if (finger < 0 && takes(event.at)) {
				finger = event.finger;
				down(event.at);
			}
		} else if (event.kind == Event::touch_move) {
			if (event.finger == finger) moved(event.at);
		} else if (event.kind == Event::touch_up) {
			if (event.finger == finger) release();
		}
		// Leans on the order of Event's kinds: one inserted between these two would be kept from
		// the world as well.
		return event.kind >= Event::mouse_down && event.kind <= Event::touch_move;
	}
	void let_go() override { release(); }
	void release() {
		// The finger is forgotten before up() runs, and a second release finds -1, so each down()
		// gets one up().
		if (std::exchange(finger, -1) >= 0) up();
	}
	bool is_held() const { return finger >= 0; }

protected:
	virtual bool takes(vec2) const { return true; }
	virtual void down(vec2 at) = 0;
	virtual void moved(vec2) {}
	virtual void up() = 0;

private:
	int64_t finger = -1;
};

class TouchControls::Stick : public Held {
public:
	static constexpr float RADIUS = 78, SIDE = 230, DEAD = 0.18f;
	Stick() {
		min_size = vec2(SIDE);
		name = "Touch_stick";
	}
	vec2 value{0};

	const char* kind() const override { return "stick"; }
	void draw(Canvas& canvas) override {
		const vec2 middle = is_held() ? centre : size * 0.5f, at = is_held() ? knob : middle;
		canvas.disc(middle, RADIUS + 8, {0.23f, 0.16f, 0.09f, 0.28f});
		canvas.ring(middle, RADIUS + 8, 3, {1, 0.95f, 0.85f, 0.55f});
		canvas.disc(at, 34, {0.96f, 0.9f, 0.76f, 0.82f});
		canvas.ring(at, 34, 3, Kit::WOOD_DARK);
	}

protected:
	void down(vec2 at) override {
		// Keeps the whole ring inside the square: a touch at (10, 200) puts the centre at (78,
		// 152), and moved() then cuts the way of 83 to 78, which gives about (-0.82, 0.58) at
		// once.
		centre = glm::clamp(at, vec2(RADIUS), vec2(SIDE - RADIUS));
		moved(at);
	}
	void moved(vec2 at) override {
		vec2 way = at - centre;
		if (const float length = glm::length(way); length > RADIUS) way *= RADIUS / length;
		knob = centre + way;
		// Up to 14 units from the centre count as rest; beyond that the value starts at 0.18, not
		// at 0.
		value = glm::length(way) > RADIUS * DEAD ? way / RADIUS : vec2(0);
	}
	void up() override { value = vec2(0); }

private:
	vec2 centre{0}, knob{0};
};

class TouchControls::Pad : public Held {
public:
	Pad(TouchControls& of, std::string what, float round, vec2 from_corner)
		: action(std::move(what)),
		  radius(round),
		  place(from_corner),
		  owner(of),
		  word("@{touch_controls." + action + "}") {
		min_size = vec2(2 * radius + 16);
		name = "Touch_" + action;
	}
	const std::string action;
	const float radius;
	const vec2 place;  // of its centre, from the window's lower right corner

	const char* kind() const override { return "pad"; }
	void draw(Canvas& canvas) override {
		const vec2 middle = size * 0.5f;
		canvas.disc(middle + vec2(0, 4), radius, {0.2f, 0.12f, 0.05f, 0.35f});
		canvas.disc(middle, radius, is_held() ? Kit::GOLD_DARK : Kit::GOLD);
		canvas.ring(middle, radius, 4, Kit::WOOD_DARK);
		const std::string& text = word.shown();
		float letters = std::floor(radius * 0.52f);
		const float room = radius * 1.7f, wide = TextBlock::width_of(text, letters, {Weight::bold});
		// With radius 60, letters of 31 and a text 150 wide, 31 * 102 / 150 gives 21. Below 9 they
		// don't go, even if the text sticks out.
		if (wide > room) letters = std::max(9.f, std::floor(letters * room / wide));
		canvas.text(text, middle + vec2(0, letters * 0.36f), bold(letters, Kit::INK), 0.5f);
	}

protected:
	bool takes(vec2 at) const override { return glm::length(at - size * 0.5f) <= radius + 10; }
	void down(vec2) override { owner.pressed.emit(action); }
	void up() override { owner.released.emit(action); }

private:
	TouchControls& owner;
	Wording word;
};

TouchControls::TouchControls() {
	stick = &add<Stick>();
	pads = {&add<Pad>(*this, "use", 60.f, vec2(185, 205)), &add<Pad>(*this, "talk", 48.f, vec2(310, 150)),
		&add<Pad>(*this, "roll", 42.f, vec2(300, 292))};
	// "roll" has to stay last: set_combat() and height() find it by pads.back().
	pads.back()->visible = false;
}

void TouchControls::resize() {
	stick->position = {20, size.y - 250};
	for (Pad* pad: pads) pad->position = size - pad->place - pad->min_size * 0.5f;
}

void TouchControls::stand(Area room, float part) {
	x = y = Stand::free;
	position = room.at;
	pivot = vec2(0);
	scale = vec2(part);
	// Divided, so that the scale fills the room again: 800 wide at 0.5 is laid out as 1600. A part
	// of 0 won't do.
	min_size = room.size / part;
}

void TouchControls::show(bool now) {
	if (!now) reset();
}

vec2 TouchControls::vector() const { return visible ? stick->value : vec2(0); }

void TouchControls::set_combat(bool on) {
	Pad& roll = *pads.back();
	if (roll.visible == on) return;
	// Before it hides, so that a held roll still emits its release. The return above keeps a
	// repeated call from ending a press.
	roll.release();
	roll.visible = on;
}

// "roll" reaches 292 + 42 = 334 from below, "use" 205 + 60 = 265: who moves a pad must look at
// these limits too.
float TouchControls::height() const { return (pads.back()->visible ? 340 : USE_TOP) * scale.x; }

void TouchControls::reset() {
	stick->release();
	for (Pad* pad: pads) pad->release();
}
