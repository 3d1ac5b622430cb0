#pragma once
// A part of the interface: a rectangle that may draw, take input and hold others, which it owns.
//
//   auto& row = page.add<Row>(8);
//   row.add<Label>("@{shop.money}").growing();
//   row.add<Button>("@{menu.close}", [this] { close(); }).named("Close").at_least(88, 44);
//
// What a screen may change is a plain field. Layout and drawing read all fields anew in each frame, so nothing has to be
// told of a change, and an Animation can move any of them. Lengths are units of the interface.
#include "base/animate.h"
#include "base/ref.h"
#include "engine/input.h"
#include "engine/text/wording.h"
#include "engine/ui/style.h"
#include "engine/window.h"

namespace UI {
class Canvas;
class Interface;

// Where a widget stands in the room that its parent gives it. Free ones stay at their position.
enum class Stand : uint8_t { fill, start, centre, end, free };
enum class Pointer : uint8_t {
	stop,    // takes part, and nothing below it gets what it left
	pass,    // takes part; what it leaves goes on to its parent
	ignore,  // is not there for the pointer; its children may be
};
enum class Focus : uint8_t { never, press, all };  // press: only by the pointer, not by arrows, Tab and gamepad

class Widget : public Referable {
public:
	Widget();
	virtual ~Widget();
	Widget(const Widget&) = delete;
	Widget& operator=(const Widget&) = delete;

	std::string name;

	// ---- place
	vec2 min_size{0};
	Margins pad = {};  // between its edges and its children
	Stand x = Stand::fill, y = Stand::fill;
	float grow = 0;              // its share of what a row or column has to spare
	vec2 offset{0};              // moved by this from where it stands
	vec2 position{0}, size{0};   // in the parent; set by the layout, unless it stands free
	vec2 scale{1}, pivot{0.5f};  // about this part of it

	// ---- looks
	bool visible = true;  // hidden ones take no room
	float opacity = 1;    // of all below it, too
	int order = 0;        // above siblings with a lower one, and above those added earlier
	bool clip = false;    // cuts off what its children draw outside
	Margins clip_reach;   // but only so far outside: for shadows, and the mark of the focus

	// ---- input
	Pointer pointer = Pointer::ignore;
	Focus takes_focus = Focus::never;
	bool disabled = false;  // shows hovering and its tip, takes no presses, keys or focus
	Window::Cursor cursor = Window::Cursor::arrow;
	Wording tip;  // shown when the pointer rests

	// ---- calls for a single widget. A class of its own overrides the functions of the same name below.
	struct Calls {
		std::function<void(Canvas&)> draw;
		std::function<bool(const Event&)> event;
		std::function<void(bool)> hover, focus, show;
		std::function<void()> resize;
		std::function<void(double seconds)> frame;
	};
	Calls& calls();

	// ---- the tree
	template <class T = Widget, class... Args> T& add(Args&&... args) {
		return static_cast<T&>(adopt(std::make_unique<T>(std::forward<Args>(args)...)));
	}
	Widget& adopt(std::unique_ptr<Widget> child, size_t place = SIZE_MAX);
	void remove();  // gone at once from layout, drawing and events; its memory and tasks at the end of the frame
	void remove_children();
	// Removes the children and builds others. The focus stays on the one of the same name or else in the same place, and
	// scroll areas stay where they were.
	void refill(const std::function<void()>& build);
	Widget* parent() const { return above; }
	const std::vector<std::unique_ptr<Widget>>& children() const { return below; }
	Widget* find(std::string_view wanted) const;  // the first of that name anywhere below
	size_t place() const;                         // among its siblings
	bool inside(const Widget& other) const;       // or that one itself
	bool shown() const;                           // visible, as are all above it, up to the root
	Interface* root() const;

	// ---- state
	bool hovered() const { return under_pointer; }  // the pointer is on it or on a child
	bool focused() const;
	bool held() const { return holds_press; }  // pressed, and the pointer is still on it

	// ---- frames
	vec2 to_parent(vec2 point) const;
	vec2 from_parent(vec2 point) const;
	vec2 to_root(vec2 point) const;  // units of the interface, from its top left corner
	vec2 from_root(vec2 point) const;
	Area area() const;  // in the interface

	// ---- what ends when the widget is removed
	void start(Task<> task);
	Animation& animation();  // one of its own, for whatever is animated all the time: animation().change(opacity, …)

	// ---- for classes of widgets
	virtual const char* kind() const { return "widget"; }
	virtual void draw(Canvas&) {}       // below its children
	virtual void draw_over(Canvas&) {}  // above them
	// Presses, moves and fingers in its own units; keys and text while it or a child has the focus. True: taken, and
	// then the movement and release of a press or finger come here too, wherever the pointer goes.
	virtual bool event(const Event&) { return false; }
	virtual void let_go() {}  // what was pressed will not be released here: somebody else has it, or nobody
	virtual void hover(bool) {}
	virtual void focus(bool) {}
	virtual void show(bool) {}  // by itself or with a parent
	virtual void resize() {}
	virtual void frame(double seconds) { (void)seconds; }  // while it is shown; real time
	virtual bool typed_in() const { return false; }        // keeps the focus that a press gave, until one elsewhere

	struct Words {
		std::string text;
		float need = 0, have = 0;  // width; 0 where lines are broken
	};
	virtual Words words() const { return {}; }  // what is to be read on it, for tests

	// Layout in one go: every width from the inside out, then set from the outside in; then the heights.
	vec2 needed{0};  // what it asked for
	virtual float width_needed();
	virtual void set_widths();  // of the children; its own is known
	virtual float height_needed();
	virtual void set_heights();

protected:
	void place_in(Widget& child, int axis, float from, float room) const;  // as its Stand says
	float density() const { return rest_density; }                         // pixels of a unit; 0 before it was drawn

private:
	friend class Interface;
	void end();

	Widget* above = nullptr;
	std::vector<std::unique_ptr<Widget>> below;
	std::unique_ptr<Calls> own_calls;
	struct Running;
	std::unique_ptr<Running> running;
	Interface* in_root = nullptr;  // of the root's own layers only
	vec2 last_size{-1};
	float drawn_density = 0, rest_density = 0;  // see Interface::draw
	bool under_pointer = false, holds_press = false, was_shown = false;
};
}
