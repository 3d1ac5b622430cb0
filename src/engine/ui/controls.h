#pragma once
// What a player reads and works with. Texts are Wordings: "@{shop.buy}" reads anew in another language.
#include "engine/ui/containers.h"
#include "engine/ui/kept_text.h"

class View;

namespace UI {
class Label : public Fluent<Label> {
public:
	explicit Label(Wording words = {}, Lettering type = {}) : text(std::move(words)), lettering(type) {}
	Wording text;
	Lettering lettering;
	float across = 0;     // where its lines stand: 0 left, 0.5 in the middle, 1 right
	float down = 0.5f;    // and all of them, in more height than they need
	float wrap = 0;       // above 0: lines are broken, and it asks for no more width than this
	int most_lines = 0;   // what is left out is shown by "…"; with 1, it needs no width of its own
	float shrink_to = 0;  // letters may become as small as this to fit the width; it then needs none of its own
	int visible_letters = 1 << 30;

	Label& wrapping(float width = 1) { return wrap = width, *this; }
	Label& lines(int most) { return most_lines = most, *this; }
	Label& shrinking(float to = 11) { return shrink_to = to, *this; }
	Label& aligned(float part) { return across = part, *this; }
	int letter_count() const { return kept.block().letter_count(); }

	const char* kind() const override { return "label"; }
	void draw(Canvas&) override;
	Words words() const override;
	float width_needed() override;
	float height_needed() override;

private:
	KeptText kept;
};

// Text, an icon, or whatever is added to it: recipe cards and rows of shops are buttons.
class Button : public Fluent<Button> {
public:
	explicit Button(Wording words = {}, std::function<void()> action = {}, Look look = theme().button);
	Wording text;
	Lettering lettering = bold();
	Art icon;  // before the text
	float icon_size = 20;
	float across = 0.5f;
	bool wrap = false;
	float shrink_to = 0;  // see Label
	Look look;
	std::function<void()> pressed_action;
	Signal<> pressed;  // after the action, for tasks that wait

	bool toggle = false, on = false;
	int group = 0;  // of the siblings with the same number, one is on

	Button& with_icon(Art art, float side = 20) { return icon = std::move(art), icon_size = side, *this; }
	Button& toggling(bool is_on) { return toggle = true, on = is_on, *this; }
	Button& grouped(int number, bool is_on) { return group = number, toggling(is_on); }
	Button& aligned(float part) { return across = part, *this; }
	Button& wrapping() { return wrap = true, *this; }
	void press();  // as if the player did

	const char* kind() const override { return "button"; }
	void draw(Canvas&) override;
	bool event(const Event&) override;
	void let_go() override;
	void focus(bool) override;
	void frame(double seconds) override;
	Words words() const override;
	float width_needed() override;
	float height_needed() override;

protected:
	bool sunk() const;         // pressed, as long as letting go would count
	Margins around_text = {};  // more room beside the text
	void draw_face(Canvas&) const;
	void draw_words(Canvas&);

private:
	float icon_room() const;
	KeptText kept;
	bool armed = false, key_held = false;
	float lit = 0;  // 0 to 1 as the pointer comes
};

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
	bool moving = true;  // false: drawn again only after renew() or with another size
	void renew() { drawn = ivec2(0); }

	const char* kind() const override { return "view"; }
	void draw(Canvas&) override;

private:
	std::unique_ptr<View> shown;
	ivec2 drawn{0};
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
	Separator() { min_size = {1, 1}; }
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

// A button that opens a list above everything.
class DropDown : public Fluent<DropDown, Button> {
public:
	DropDown(std::vector<std::string> choices, int chosen, std::function<void(int)> changed);
	std::vector<std::string> choices;
	int chosen;
	std::function<void(int)> changed;
	void open();
	bool is_open() const { return bool(list); }

	const char* kind() const override { return "drop-down"; }
	void draw(Canvas&) override;
	bool event(const Event&) override;
	float width_needed() override;

private:
	Ref<Widget> list;
};
}
