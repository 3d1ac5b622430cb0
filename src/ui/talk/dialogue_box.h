#pragma once
// The card at the lower edge where somebody speaks, asks, and waits for an answer. Ask for talks through UiRoot: it lets
// one speak at a time.
#include "api/ui.h"
#include "ui/hud/hint_row.h"
#include "ui/talk/portrait.h"

class DialogueBox : public UI::Layer {
public:
	DialogueBox();

	struct Talk {
		Speaker speaker = {};
		std::vector<std::string> pages, answers;  // as they are to be read
		bool at_once = false;                     // a question without reading
		bool way_out = false;                     // Escape gives the last answer
		size_t offered = 0;                       // the answer that has the focus
	};
	Task<int> run(Talk);  // the answer, or -1
	void stop();          // the talk ends here, with -1

	bool is_open() const { return visible; }
	bool typing() const { return letters_shown < float(letters); }
	bool choosing() const { return visible && !answer_list->children().empty(); }
	bool has_way_out() const { return choosing() && way_out; }
	void read_on();          // the rest of the page, or the next one; nothing while there is a choice
	void step_back();        // by the way out of a question, else like reading on
	bool key(const Event&);  // what nobody took

	float below = 24;                                                   // from the card to the window's lower edge
	void darken(bool screen_behind) { veil->visible = screen_behind; }  // whose cards look like this one

	Signal<> blip;  // for every third letter
	InputHintRow& pad_hint() { return *hints; }

	const char* kind() const override { return "dialogue"; }
	bool event(const Event&) override;  // presses anywhere in the window
	void resize() override;
	void frame(double seconds) override;

private:
	class Answers;
	class Unrolling;
	struct Open;
	void begin(const Speaker&);
	void start_page(std::string);
	void offer(const Talk&);
	void answer(int which);
	bool is_double_click(vec2 place) const;

	Signal<int> pressed;  // an answer; GO_ON; STOPPED
	UI::Widget* veil = nullptr;
	UI::Panel* card = nullptr;
	UI::Panel* frame_of_portrait = nullptr;
	Portrait* portrait = nullptr;
	UI::Label *name_plate = nullptr, *text = nullptr;
	Unrolling* unrolling = nullptr;
	Answers* answers = nullptr;
	UI::Grid* answer_list = nullptr;
	UI::Widget* arrow = nullptr;
	InputHintRow* hints = nullptr;

	int letters = 0;  // of the page
	float letters_shown = 0;
	bool way_out = false;      // Escape gives the last answer
	bool read_before = false;  // pages came before the answers
	double arrow_time = 0;
	vec2 read_at{0};        // where a click has read on, in the interface
	double since_read = 0;  // seconds
	float rises = 0;        // so far it still is below its place
};
