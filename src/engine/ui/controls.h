#pragma once
// Pictures, bars and sliders.
#include "engine/ui/canvas.h"
#include "engine/ui/containers.h"

class View;

namespace UI {
class Image : public Fluent<Image> {
public:
	enum class Fit : uint8_t { inside, covering, stretched };
	explicit Image(Art shown = {}, vec2 room = vec2(0)) : art(std::move(shown)) { min_size = room; }
	Art art;
	Fit fit = Fit::inside;
	Colour tint;

	const char* kind() const override { return "image"; }
	void draw(Canvas&) override;
};

// A world of its own: the farmer in the creator, a portrait.
class ViewImage : public Fluent<ViewImage> {
public:
	explicit ViewImage(vec2 room = vec2(0));
	~ViewImage() override;
	View& view() { return *shown; }
	float fineness = 1;  // pixels of the picture for each of the window
	bool moving = true;  // false: drawn again only after renew() or with another size
	bool waits = true;   // stays empty until all its shaders are made; false: holds up everything for them
	bool waiting() const { return asked && !there; }
	bool ready() const { return there; }
	void renew() { drawn = ivec2(0); }

	const char* kind() const override { return "view"; }
	void draw(Canvas&) override;

private:
	std::unique_ptr<View> shown;
	ivec2 drawn{0};
	bool asked = false, there = false;  // to show it
};

class ProgressBar : public Fluent<ProgressBar> {
public:
	explicit ProgressBar(float part = 0) : value(part) { min_size = {80, theme().track_height}; }
	float value;  // 0 to 1
	Colour colour = NONE;

	const char* kind() const override { return "progress"; }
	void draw(Canvas&) override;
};

class Separator : public Fluent<Separator> {
public:
	explicit Separator(Colour ink = NONE) : colour(ink) { min_size = {1, 1}; }
	Colour colour;  // none: the theme's

	const char* kind() const override { return "separator"; }
	void draw(Canvas&) override;
};

class Slider : public Fluent<Slider> {
public:
	Slider(float low, float high, float step, float value, std::function<void(float)> changed);
	float low, high, step, value;
	std::function<void(float)> changed;
	void set(float wanted);  // snapped to the steps; calls when it differs

	const char* kind() const override { return "slider"; }
	void draw(Canvas&) override;
	bool event(const Event&) override;
	void let_go() override;

private:
	void follow(float at);
	float before = 0;  // the press
};
}
