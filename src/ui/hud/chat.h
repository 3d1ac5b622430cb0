#pragma once
// What players say to one another, at the lower left, and the line to write in. "/heart", or the same word in the player's
// language, is shown as an emote instead.
#include "engine/ui/ui.h"

class Game;

class Chat : public UI::Layer {
public:
	explicit Chat(Game&);
	void add_line(const std::string& who, const std::string& text);
	void focus_input();  // opens the line to write in; not at the title screen
	bool early(const Event&);

	float stand(UI::Area);  // the HUD says where there is room; answers how much of it is taken, from below
	static constexpr float WIDTH = 430;

	const char* kind() const override { return "chat"; }
	void frame(double seconds) override;
	void set_heights() override;

private:
	void send(std::string text);
	void write(std::string_view name, std::string_view text);
	void close();
	float below_log() const;
	Game& game;
	struct Line {
		Ref<UI::Label> label;
		double left;  // seconds
	};
	std::vector<Line> lines;
	UI::Column* log = nullptr;
	UI::TextField* input = nullptr;
	UI::Area room{vec2(0), {WIDTH, 0}};
	bool opened_now = false;
};
