#pragma once
// A line of text that the player writes. In a page the browser's own field lies over it while it has the focus.
#include "engine/ui/containers.h"

namespace UI {
class TextField : public Fluent<TextField> {
public:
	explicit TextField(Wording hint = {}, int most_letters = 0, std::string text = {});
	~TextField() override;

	Wording placeholder;
	int most_letters;                                            // 0: any number
	std::string refused;                                         // letters that can be neither typed nor pasted
	std::function<void(const std::string&)> changed, submitted;  // submitted: with Enter
	Signal<std::string> entered;                                 // the same, for tasks that wait

	const std::string& text() const { return written; }
	bool full() const;                // no further letter fits: it shows their number
	void set_text(std::string_view);  // no call; the caret goes to the end
	void select_all();

	const char* kind() const override { return "text field"; }
	void draw(Canvas&) override;
	bool event(const Event&) override;
	void let_go() override;
	void focus(bool) override;
	void frame(double seconds) override;
	bool typed_in() const override { return true; }
	Words words() const override;
	float width_needed() override;
	float height_needed() override;

private:
	struct Editing;
	bool key(const Event&);
	bool command(char letter, bool shift);
	void insert(std::string_view);
	void edited();
	std::unique_ptr<Editing> editing;
	std::string written;
};
}
