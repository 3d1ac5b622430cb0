#pragma once
// Messages that come and go over the world: what was picked up, one short line, and the large letters of a new day.
#include "api/ui.h"
#include "engine/ui/ui.h"

#include <deque>

// The picture of an item, as soon as it has been drawn.
class ItemPicture : public UI::Fluent<ItemPicture> {
public:
	ItemPicture(GameUI& of, std::string item, float side) : id(std::move(item)), ui(of) { min_size = vec2(side); }
	const std::string id;

	const char* kind() const override { return "item"; }
	void draw(UI::Canvas&) override;

private:
	GameUI& ui;
};

// The newest stands lowest. While a screen, a talk or the dark covers it, its time stands still, and whatever comes waits:
// then it is shown in turn.
class Feed : public UI::Fluent<Feed, UI::Column> {
public:
	explicit Feed(GameUI& of) : Fluent(4), ui(of) {}
	static constexpr float TEXT_W = 276;
	// Lines. Where that many have room, the oldest goes at once. Where fewer have, what is new takes the place of a thing
	// that could be read, or waits.
	static constexpr size_t PLENTY = 6;
	size_t most = PLENTY;
	std::function<bool()> covered = [] { return false; };
	std::function<int64_t(const std::string& item)> carried;  // how many; what has waited may be sold again

	void notify_item(const std::string& id, int64_t n, int64_t q, const StackData&);  // adds to a line that is there
	void notify_text(const std::string& text, Colour);

	const char* kind() const override { return "feed"; }
	void frame(double seconds) override;

private:
	struct News {
		std::string item;  // none: a text
		int64_t count = 0, quality = 0;
		StackData data = {};
		std::string text = {};
		Colour colour = {};
		bool adds_to(const News& other) const {  // the same words twice are one line, too
			return item == other.item && quality == other.quality && text == other.text;
		}
		double life() const;  // seconds
	};
	struct Entry {
		Ref<UI::Widget> panel;
		UI::Label* label;  // lives as long as the panel
		News news;
		double life;  // seconds
		double stood = 0;
	};
	void tell(News);
	bool raise_count(const News&);  // of a line that is there
	bool make_room();
	void put_up(const News&);
	void write_count(const Entry&) const;
	UI::Widget& line();

	std::vector<Entry> entries;
	std::deque<News> waiting;
	double pause = 0;        // seconds until the next of them
	bool unhurried = false;  // they were told under a screen: each line has all its time
	GameUI& ui;
};

class Toast : public UI::Fluent<Toast, UI::Panel> {
public:
	Toast();
	void say(std::string text, float seconds);
	UI::Label& label;
	const char* kind() const override { return "toast"; }
	void frame(double seconds) override;

private:
	double left = 0;
};

class Banner : public UI::Fluent<Banner, UI::Label> {
public:
	Banner();
	// "": ends the last.
	void say(std::string words) {
		left = words.empty() ? 0 : LENGTH;
		text = std::move(words);
	}
	bool running() const { return left > 0; }
	const char* kind() const override { return "banner"; }
	void frame(double seconds) override;

private:
	static constexpr double LENGTH = 2.4;  // seconds
	double left = 0;
};

// How far a tool or a cast is drawn back.
class ChargeBar : public UI::Fluent<ChargeBar> {
public:
	ChargeBar() {
		min_size = {90, 10};
		visible = false;
	}
	float value = 0;  // 0 to 1
	const char* kind() const override { return "charge"; }
	void draw(UI::Canvas&) override;
};
