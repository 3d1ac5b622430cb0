#pragma once
// The interface as a whole: its layers, who is under the pointer, who has the focus.
#include "engine/ui/containers.h"

namespace UI {
class Interface {
public:
	explicit Interface(Tasks&);  // one at a time
	~Interface();

	Layer page;       // covers the window; the game adds to it
	Layer popups;     // above it: an open list. Escape and presses beside it close it before anybody else sees them
	float scale = 1;  // pixels of a unit

	vec2 size() const;  // of the window, in units
	vec2 from_pixels(vec2 point) const { return point / scale; }
	vec2 to_pixels(vec2 point) const { return point * scale; }

	// Program::event, frame and draw hand on to these.
	bool event(Stage, const Event&);
	void frame(double seconds);  // as the last thing of the program's own frame
	void draw();
	void lay_out();  // at once, for who must know a size just now

	// ---- focus: where keys and text go. Arrows and Tab move it within the branch that is set here; without a branch
	// they are free for others.
	void set_branch(Widget*);
	Widget* branch() const;  // the open list, if there is one
	Widget* focus() const;   // nobody, when it was hidden or disabled meanwhile
	void set_focus(Widget*);
	void mark_focus();                                 // as after a key: for gamepads, whose buttons may be none
	void keep_focus();                                 // that a press gave, also when it is released
	void step_focus(bool backwards);                   // to the next one in the order of the tree, around the ends
	bool move_focus(Key arrow);                        // to the nearest one that way; false when there is none
	std::vector<Widget*> stops(Widget& within) const;  // what they reach
	void reveal(const Widget&);                        // scrolls whatever it lies in

	Widget* under_pointer() const;  // the innermost
	bool pointing() const;          // the player has moved or pressed it since the focus last moved or took a key
	Widget* at(vec2 point) const;

	void open_popup(std::unique_ptr<Widget>, Widget& owner);  // the focus returns to the owner
	void close_popup();
	bool popup_open() const { return !popups.children().empty(); }

	struct Seen {
		const Widget* widget;
		Area area;  // in pixels of the window
		Widget::Words words;
		bool clipped;  // its text is wider than its room
		bool off;      // it lies outside the window, and no scroll area brings it in
	};
	std::vector<Seen> seen() const;  // every visible widget, each before its children

private:
	friend class Widget;
	static void free_later(std::unique_ptr<Widget>);
	void forget(const Widget& removed);
	void focus_near(Widget*, Widget& within);
	bool scroll_near(Key arrow);

	bool press(const Event&), release(const Event&), moved(const Event&), finger(const Event&);
	bool key(const Event&), popup_event(const Event&);
	bool hand_to(Widget&, const Event&) const;
	bool climb(Widget* from, const Event&, Ref<Widget>* taker);
	void follow_pointer();
	void drop_all();
	void tell_text_fields();
	void draw(Widget&, Canvas&);
	void draw_tip(Canvas&);

	struct State;
	std::unique_ptr<State> state;
};

Tasks& tasks();  // of the root that is there
}
