#include "ui/hud/hud_messages.h"

#include "data/db.h"
#include "data/l10n.h"
#include "ui/kit/kit.h"

using namespace UI;

void ItemPicture::draw(Canvas& canvas) {
	if (const Art art = ui.icon(id)) canvas.picture(art, {vec2(0), size});
}

// ---- the feed
constexpr double ITEM_LIFE = 3.5, TEXT_LIFE = 4, FEED_FADING = 0.5;  // seconds
constexpr double ITEM_PAUSE = 0.3, TEXT_PAUSE = 1;                   // between two that have waited: time to read
constexpr double THING_READ = 1.5;                                   // a name and a number
constexpr double LINE_READ = 2;                                      // each further line of a long text
constexpr float TEXT_SIZE = 15;

double Feed::News::life() const {
	if (!item.empty()) return ITEM_LIFE;
	const TextBlock block(L::x(text), {.size = TEXT_SIZE, .font = {Weight::bold}, .width = TEXT_W});
	return TEXT_LIFE + LINE_READ * std::max(0, block.line_count() - 1);
}

Widget& Feed::line() {
	auto& panel = add<Panel>(Kit::glass(12, 6)).pointed(Pointer::ignore);
	panel.x = Stand::start;
	panel.pad = {10, 5, 12, 5};
	panel.animation().change(panel.offset.x = -24, 0, 0.16, Ease::cubic_out);
	return panel;
}

void Feed::notify_item(const std::string& id, int64_t n, int64_t q, const StackData& data) {
	tell({.item = id, .count = n, .quality = q, .data = data});
}

void Feed::notify_text(const std::string& text, Colour colour) { tell({.text = text, .colour = colour}); }

// What has just been picked up is shown at once, but drives out nothing while others still wait for their turn.
void Feed::tell(News news) {
	if (!covered() && !news.item.empty() && raise_count(news)) return;
	for (News& other: waiting) {
		if (!news.adds_to(other)) continue;
		other.count += news.count;
		return;
	}
	const bool full = entries.size() >= most, queues = news.item.empty() || full;
	const bool waits = covered() || (queues && !waiting.empty()) || (full && most < PLENTY && !make_room());
	if (waits) waiting.push_back(std::move(news));
	else put_up(news);
}

// For what is new, where few lines have room.
bool Feed::make_room() {
	const auto gone = std::find_if(entries.begin(), entries.end(),
		[](const Entry& one) { return !one.news.item.empty() && one.stood >= THING_READ; });
	if (gone == entries.end()) return false;
	if (gone->panel) gone->panel->remove();
	entries.erase(gone);
	return true;
}

void Feed::write_count(const Entry& entry) const {
	const std::string text = fmt::format("{} ×{}", DB::item_name(entry.news.item, entry.news.data), entry.news.count);
	float& letters = entry.label->lettering.size;
	for (letters = 17; letters > 12; --letters)
		if (TextBlock::width_of(text, letters, {Weight::bold}) <= TEXT_W - 42) break;
	entry.label->text = text;
}

bool Feed::raise_count(const News& news) {
	for (Entry& entry: entries) {
		if (!news.adds_to(entry.news) || !entry.panel) continue;
		entry.news.count += news.count;
		entry.news.data = news.data;
		entry.life = news.life();
		entry.panel->opacity = 1;
		if (!news.item.empty()) write_count(entry);
		return true;
	}
	return false;
}

void Feed::put_up(const News& news) {
	Widget& panel = line();
	if (!news.item.empty()) {
		auto& row = panel.add<Row>(8);
		row.add<ItemPicture>(ui, news.item, 34.f);
		entries.push_back({panel, &row.add<Label>("", bold(17, Kit::ON_GLASS)), news, news.life()});
		return write_count(entries.back());
	}
	// Callers choose colours for paper; on dark glass they must be light.
	const Colour ink = news.colour;
	const float luminance = 0.2126f * ink.r + 0.7152f * ink.g + 0.0722f * ink.b;
	auto& label =
		panel.add<Label>(news.text, bold(TEXT_SIZE, luminance < 0.35f ? Colour(Kit::ON_GLASS) : ink.lightened(0.25f)));
	label.wrapping(TEXT_W);
	entries.push_back({panel, &label, news, news.life()});
}

void Feed::frame(double seconds) {
	const bool rests = covered();
	opacity = std::clamp(opacity + float((rests ? -seconds : seconds) / FEED_FADING), 0.f, 1.f);
	unhurried = rests || (unhurried && !waiting.empty());
	if (rests) return;
	for (Entry& entry: entries) {
		entry.life -= seconds;
		entry.stood += seconds;
		if (!entry.panel) continue;
		entry.panel->opacity = float(std::clamp(entry.life / FEED_FADING, 0.0, 1.0));
		if (entry.life <= 0) entry.panel->remove();
	}
	std::erase_if(entries, [](const Entry& entry) { return entry.life <= 0 || !entry.panel; });
	while (entries.size() > most) {
		entries.front().panel->remove();
		entries.erase(entries.begin());
	}
	pause = std::max(0.0, pause - seconds);
	if (waiting.empty() || pause > 0) return;
	if (entries.size() >= most && (most >= PLENTY || unhurried || !make_room())) return;
	News news = std::move(waiting.front());
	waiting.pop_front();
	if (!news.item.empty()) news.count = std::min(news.count, carried(news.item));
	if (!news.item.empty() && news.count <= 0) return;
	pause = news.item.empty() ? TEXT_PAUSE : ITEM_PAUSE;
	if (!raise_count(news)) put_up(news);
}

// ---- one line near the top
constexpr double TOAST_FADING = 0.4;

Toast::Toast() : Fluent(Kit::glass()), label(add<Label>("", bold(17, Kit::ON_GLASS)).aligned(0.5f)) {
	pointer = Pointer::ignore;
	visible = false;
}

void Toast::say(std::string text, float seconds) {
	label.text = std::move(text);
	left = seconds;
	opacity = 1;
	visible = seconds > 0;
}

void Toast::frame(double seconds) {
	left -= seconds;
	opacity = float(std::clamp(left / TOAST_FADING, 0.0, 1.0));
	visible = left > 0;
}

// ---- large letters across the window
Banner::Banner() : Fluent("", Kit::outlined(30, Kit::ON_GLASS, {0.05f, 0.06f, 0.05f, 0.8f}, 8)) {
	across = 0.5f;
	opacity = 0;
}

void Banner::frame(double seconds) {
	left = std::max(0.0, left - seconds);
	opacity = float(std::clamp(std::min(left, LENGTH - left) * 2.5, 0.0, 1.0));
}

void ChargeBar::draw(Canvas& canvas) {
	const Area whole{vec2(0), size}, inner = whole.grown(-2);
	canvas.box(whole, Kit::glass(5, 0));
	canvas.fill({inner.at, {std::max(inner.size.y, inner.size.x * value), inner.size.y}}, Kit::GOLD, 3);
}
