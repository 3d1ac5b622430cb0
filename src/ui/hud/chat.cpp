#include "ui/hud/chat.h"

#include "api/online.h"
#include "base/text.h"
#include "data/l10n.h"
#include "ui/kit/kit.h"

using namespace UI;

constexpr size_t MOST_LINES = 7;
constexpr size_t MOST_LETTERS = 120;
constexpr float FIELD = 40, GAP = 8;
constexpr double LIFE = 9, FADING = 1.5;  // seconds

Chat::Chat(Game& whole) : game(whole) {
	log = &add<Column>(2).standing(Stand::free, Stand::free);
	log->packed = Stand::end;  // where there is little room, the newest lines are seen
	input = &add<TextField>("@{chat.placeholder}", int(MOST_LETTERS)).at_least(WIDTH, FIELD);
	input->standing(Stand::free, Stand::free).hidden();
	input->submitted = [this](const std::string& text) { send(text); };
}

// ---- its place
// That of the field stays free, or the lines would jump as it opens; but not in a low window.
float Chat::below_log() const { return input->visible || room.size.y > 200 ? FIELD + GAP : 0; }

float Chat::stand(Area free) {
	room = free;
	if (log->children().empty() && !input->visible) return 0;
	return std::min(log->needed.y + below_log(), room.size.y);
}

void Chat::set_heights() {
	Layer::set_heights();
	const vec2 corner{room.at.x, room.end().y};
	log->size.y = std::min(log->needed.y, std::max(0.f, room.size.y - below_log()));
	log->position = corner - vec2(0, below_log() + log->size.y);
	input->position = corner - vec2(0, FIELD);
}

// ---- what is said
void Chat::add_line(const std::string& who, const std::string& text) {
	// Others send their names and texts: nothing in them is looked up, but for the name of somebody who has none.
	write(who == L::k("common.farmer") ? L::t("common.farmer") : who, Text::first(text, MOST_LETTERS));
}

void Chat::write(std::string_view name, std::string_view text) {
	const Lettering letters = Kit::outlined(16, "fff6de", Colour(0.15f, 0.1f, 0.05f), 5);
	auto& label = log->add<Label>(Wording::plain(fmt::format("{}: {}", name, text)), letters);
	lines.push_back({label, LIFE});
	if (lines.size() <= MOST_LINES) return;
	if (lines[0].label) lines[0].label->remove();
	lines.erase(lines.begin());
}

void Chat::frame(double seconds) {
	opened_now = false;
	for (Line& line: lines) {
		line.left -= seconds;
		if (!line.label) continue;
		line.label->wrap = room.size.x;
		const bool fits = line.label->position.y > -1;  // a line is seen whole or not at all
		line.label->opacity = fits ? float(std::clamp(line.left / FADING, 0.0, 1.0)) : 0;
		if (line.left <= 0) line.label->remove();
	}
	std::erase_if(lines, [](const Line& line) { return line.left <= 0; });
	if (input->visible && !input->focused()) close();
}

// ---- writing
void Chat::focus_input() {
	if (!game.state) return;
	input->visible = true;
	opened_now = true;
	if (Interface* in = root()) in->set_focus(input);
}

void Chat::close() {
	input->visible = false;
	if (Interface* in = root(); in && input->focused()) in->set_focus(nullptr);
}

// The T that opens the line is not written into it, and the Escape that closes it opens no bag.
bool Chat::early(const Event& event) {
	if (!input->visible) return false;
	if (event.kind == Event::text && std::exchange(opened_now, false)) return true;
	if (event.kind != Event::key_down || event.key != Key::escape) return false;
	close();
	return true;
}

static std::optional<Emote> emote_in(const std::string& text) {
	const std::string word = Text::lower(text);
	constexpr Emote emotes[] = {Emote::heart, Emote::happy, Emote::exclaim, Emote::question, Emote::music, Emote::sweat,
		Emote::angry, Emote::sleep};
	for (const Emote emote: emotes) {
		const std::string id(to_text(emote));
		if (word == "/" + id || word == Text::lower(L::t("chat.emote." + id))) return emote;
	}
	return {};
}

void Chat::send(std::string text) {
	text = std::string(Text::trim(text));
	input->set_text("");
	close();
	if (text.empty()) return;
	Online& online = game.ask<Online>();
	if (const std::optional<Emote> emote = emote_in(text)) {
		if (!online.send_emote(*emote)) game.fx.emote(game.player, *emote);
	} else if (online.online()) {
		online.send_chat(text);
	} else {
		write(L::t("chat.me"), L::f("chat.offline", text));  // its ending stands behind what was written
	}
}
