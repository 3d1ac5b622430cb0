// Talks: one speaks at a time, the next waits.
#include "base/text.h"
#include "ui/root.h"

struct UiRoot::Turn {
	UiRoot& ui;
	Hold hold;
	~Turn() { ui.talk_over.emit(); }
};

Task<int> UiRoot::talk(DialogueBox::Talk what) {
	const int round = talks_ended;
	while (talking) {
		co_await talk_over.next();
		if (round != talks_ended) co_return -1;
	}
	const Turn turn{*this, talking.hold("talk")};
	const Ref<UI::Widget> before = widgets.focus();
	what.speaker.name = L::x(what.speaker.name);
	for (std::string& answer: what.answers) answer = L::x(answer);
	hints_due = 0;
	const int answer = co_await dialogue->run(std::move(what));
	focus_again(before);
	co_return answer;
}

static std::vector<std::string> pages_of(const std::string& text) {
	const std::string words = L::x(text);
	std::vector<std::string> pages;
	for (size_t from = 0; from <= words.size();) {
		const size_t end = std::min(words.find('|', from), words.size());
		const std::string_view page = Text::trim(std::string_view(words).substr(from, end - from));
		if (!page.empty()) pages.emplace_back(page);
		from = end + 1;
	}
	return pages;
}

Task<> UiRoot::say(std::string text, Speaker speaker) {
	set_hint("");
	co_await talk({.speaker = std::move(speaker), .pages = pages_of(text)});
}

Task<int> UiRoot::ask(std::string question, std::vector<std::string> answers, Speaker speaker) {
	co_return co_await talk(
		{.speaker = std::move(speaker), .pages = pages_of(question), .answers = std::move(answers)});
}

Task<int> UiRoot::offer(std::string question, std::vector<std::string> answers, Speaker speaker) {
	co_return co_await talk(
		{.speaker = std::move(speaker), .pages = pages_of(question), .answers = std::move(answers), .way_out = true});
}

Task<int> UiRoot::confirm(std::string question, std::vector<std::string> answers, int offered) {
	set_hint("");
	co_return co_await talk({.pages = {L::x(question)},
		.answers = std::move(answers),
		.at_once = true,
		.way_out = true,
		.offered = size_t(offered)});
}

void UiRoot::end_conversation() {
	++talks_ended;
	dialogue->stop();
	talk_over.emit();
}
