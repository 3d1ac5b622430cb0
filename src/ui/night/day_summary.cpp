// The screen between two days: what was sold, how the week's contest ended, new levels. Each page waits for the player.
// Any other key, or a press beside the window, only hurries what moves.
#include "api/juice.h"
#include "base/rounding.h"
#include "state/calendar.h"
#include "ui/night/pages.h"
#include "ui/root.h"

using namespace UI;

namespace {
// Plays the night's pages one after another as coroutines: the bill, the contest if the week has a
// result, then each new level, after which `done` is sent. A page starts with turn_page, which
// clears the old widgets, so it must come before new ones are built; then it is laid out, animated
// and held until a button is pressed. `hurried` links input and animation: a key or press sets it,
// play() then jumps to the end, and the bill and the race clear it for themselves.
class DaySummary : public Screen {
public:
	explicit DaySummary(UiRoot&);
	void open(const Opening&) override;  // `done` when all has been read

	bool is_awaited() const override { return true; }
	bool has_back() const override { return false; }
	vec2 room_needed(bool compact) const override;
	bool early(const Event&) override;
	bool event(const Event&) override;

private:
	// The pages take their data by value: a coroutine runs on long after its caller's arguments
	// are gone.
	Task<> pages(Summary);
	Task<> show_bill(Summary);
	Task<> show_race(ContestResult);
	Task<> show_level(LevelUp);

	Task<> turn_page();
	void settle() const { ui.widgets.lay_out(); }  // so that the root already fits a new page into its first frame
	Task<> play(double seconds, std::function<void(double part)> show);  // at once when the player hurries
	Task<> wait(double seconds) { return play(seconds, nullptr); }
	Task<> count(Label*, int64_t from, int64_t to, double seconds);
	Task<> pressed(UI::Button*);
	void offer(UI::Button&) const;

	UI::Panel* window;
	UI::Column* page;
	bool hurried = false;
	Signal<size_t> chosen;  // of the professions on the page
	// Declared last and so destroyed first, before the members that its tasks use.
	Scope night{UI::tasks()};
};
}

// Dusk below, stars above. Most cells of a grid hold none.
static const char* const SKY = R"(
float hash(vec2 p) { return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453); }
vec4 shade(vec2 at) {
	vec3 sky = mix(vec3(0.06, 0.08, 0.19), vec3(0.16, 0.13, 0.30), smoothstep(0.0, 0.65, at.y));
	sky = mix(sky, vec3(0.42, 0.24, 0.26), smoothstep(0.6, 1.0, at.y));
	vec2 cells = at * vec2(90.0, 56.0), cell = floor(cells);
	float chance = hash(cell);
	if (chance >= 0.985) {
		float glow = 1.0 - smoothstep(0.0, 0.18, length(fract(cells) - 0.5));
		float twinkle = 0.6 + 0.4 * sin(time * (1.0 + 2.0 * hash(cell + 3.0)) + 6.28 * chance);
		sky += vec3(1.0, 0.95, 0.85) * glow * twinkle * (1.0 - smoothstep(0.0, 0.6, at.y));
	}
	return vec4(sky, 1.0);
})";

DaySummary::DaySummary(UiRoot& root) : Screen(root) {
	pointer = Pointer::stop;
	add<Backdrop>(SKY);
	window = &add<Panel>(Kit::window(26)).centred();
	page = &window->add<Column>(12);
}

void DaySummary::open(const Opening& how) {
	// Stopped before the widgets go, since a running page still holds pointers to them.
	night.stop();
	page->remove_children();
	const auto* const summary = std::any_cast<Summary>(&how.with);
	// The cast gives null if something other than a Summary was passed. An empty one then still
	// shows a bill and comes to `done`.
	night.start(pages(summary ? *summary : Summary()));
}

vec2 DaySummary::room_needed(bool) const { return window->needed + vec2(24, 12); }

// Both only watch: what is pressed is still pressed.
bool DaySummary::early(const Event& event) {
	// Repeats do not count, or a key held down from the last page would hurry the next.
	if (event.kind == Event::key_down && !event.repeat) hurried = true;
	return false;
}
bool DaySummary::event(const Event& event) {
	if (event.kind == Event::mouse_down) hurried = true;
	return false;
}

// ---- time
Task<> DaySummary::play(double length, std::function<void(double)> show) {
	// Checks `hurried` once a frame. Whether time ran out or the player hurried, `show` is called
	// with exactly 1 at the end and with less than 1 before, so callers can put their final state
	// there. If already hurried, it does not wait for even one frame.
	for (double passed = 0; passed < length && !hurried; passed += (co_await next_frame()).real)
		if (show) show(passed / length);
	if (show) show(1);
}

Task<> DaySummary::count(Label* label, int64_t from, int64_t to, double length) {
	return play(length, [=](double part) {
		// Fast at first, then slowing: halfway through the time, 87.5% of the way is done, so a
		// count from 0 to 1000 shows 875. The last call takes `to` itself and not a rounded sum.
		const double way = 1 - std::pow(1 - part, 3);
		label->text = NightPages::gold(part == 1 ? to : from + whole_part(double(to - from) * way));
	});
}

Task<> DaySummary::turn_page() {
	// The first page has nothing to fade out, so it appears without that delay.
	if (!page->children().empty()) {
		window->animation().change(window->opacity, 0, 0.1, Ease::linear);
		co_await window->animation().finished();
	}
	page->remove_children();
	// The assignment sets the opacity to 0 and hands it on in one go. Nobody waits for this fade,
	// so the new page is built while it begins.
	window->animation().change(window->opacity = 0, 1, 0.15, Ease::cubic_out);
}

void DaySummary::offer(Button& button) const {
	// Enabled before the fade starts, so a quick player need not wait for it.
	button.disabled = false;
	button.animation().change(button.opacity, 1, 0.15, Ease::linear);
}

Task<> DaySummary::pressed(Button* button) {
	offer(*button);
	// With the focus on it, the button can be pressed by key as well. Hurrying does not skip this
	// wait.
	ui.widgets.set_focus(button);
	co_await button->pressed.next();
}

// ---- the pages
Task<> DaySummary::pages(Summary summary) {
	// Points into this coroutine's own copy of the summary, which lives until the last page is
	// done.
	const ContestWeek* week = std::get_if<ContestWeek>(&summary.rival);
	co_await show_bill(summary);
	if (week && week->result) co_await show_race(*week->result);
	for (const LevelUp& level: summary.levels) co_await show_level(level);
	done.emit("");
}

Task<> DaySummary::show_bill(Summary summary) {
	// Steps above the base note, one for each row. The pitch doubles every 12: step 7 plays at
	// about 1.5 times the speed, step 12 at twice.
	constexpr int SEMITONES[] = {0, 2, 4, 7, 9, 12, 14, 16, 19, 21};
	co_await turn_page();
	// Cleared after the page has turned, so that the press which closed the last page does not
	// hurry this one.
	hurried = false;
	const std::string date = game.state ? Calendar::date_text(game.state->season, game.state->day) : "";
	// Two halves side by side, when the screen is compact and there are at least three sales.
	const bool wide = ui.compact() && summary.shipped.size() > 2;
	const NightPages::Bill bill = NightPages::bill(*page, ui, summary, date, wide);
	settle();

	for (size_t i = 0; i < bill.sales.size(); ++i) {
		Widget& sale = *bill.sales[i];
		sale.animation().change(sale.opacity, 1, 0.1, Ease::cubic_out);
		// Once hurried, the remaining rows still appear, but at once and without their sounds.
		if (!hurried) game.sfx("tick", -10, std::exp2(SEMITONES[i] / 12.0));
		co_await wait(0.07);
	}
	// About 900 gold a second within limits: 300 takes half a second, 900 one second, and 5000
	// stops at 1.6.
	co_await count(bill.total, 0, summary.base_total, std::clamp(double(summary.base_total) / 900, 0.5, 1.6));
	if (summary.base_total > 0 && !hurried) game.sfx("cash", -2);

	if (bill.card) {
		const MarketBonus& market = summary.market;
		co_await wait(0.25);
		if (!hurried) game.ask<Juice>().beat(-6);
		// A pause between the beat and the flip, to build up tension; all the waits here vanish
		// when the player hurries.
		co_await wait(0.35);
		bill.card->flip();
		if (!hurried) game.sfx("card_flip", -2);
		co_await wait(0.3);
		if (market.bonus > 0) {
			if (!hurried) game.sfx("coin", -2);
			if (!hurried && market.mult >= 2) game.sfx("jackpot", -4);
			const double length = std::clamp(double(market.bonus) / 500, 0.4, 1.2);
			// Goes on from where the first count ended, so the bonus is seen being added.
			co_await count(bill.total, summary.base_total, summary.total, length);
		}
	}
	// Sets the final sum whichever way was taken, also when there was no card or no bonus to
	// count.
	bill.total->text = NightPages::gold(summary.total);
	co_await pressed(bill.next);
}

Task<> DaySummary::show_race(ContestResult result) {
	constexpr double LENGTH = 1.6, HEARTBEAT = 0.45;
	co_await turn_page();
	hurried = false;
	const NightPages::Race race = NightPages::race(*page, result);
	settle();
	// At least 1, because the bars are divided by it and both sides may have sold nothing.
	const double top = double(std::max<int64_t>({1, result.player, result.rival}));
	double next_beat = 0;
	co_await play(LENGTH, [&](double part) {
		for (const auto& [bar, amount, total]: race.runners) {
			// Both run at the same speed and the smaller sum stops first: with 600 against 1000,
			// they are level until 0.6 of the time, then one runs on alone.
			const double run = std::min(double(total), top * part);
			bar->fill = float(run / top);
			amount->text = NightPages::gold(whole_part(run));
		}
		// Beats fall at 0, 0.45, 0.9 and 1.35 seconds. The closing call, which also comes when
		// hurried, has none.
		if (part == 1 || part * LENGTH < next_beat) return;
		next_beat += HEARTBEAT;
		game.ask<Juice>().beat(-8);
	});

	// The verdict is revealed after the race, so it cannot give away the end.
	race.verdict->animation().change(race.verdict->opacity, 1, 0.2, Ease::cubic_out);
	game.sfx(result.won ? "achievement" : "fish_escape", -2);
	if (result.won && result.warmer) game.sfx("secret", -6);
	co_await pressed(race.next);
}

Task<> DaySummary::show_level(LevelUp reached) {
	co_await turn_page();
	// Changes the game state as the page is shown, and tells what was gained. It needs a loaded
	// state.
	const skills::LevelGain gain = skills::confirm_level(*game.state, reached.skill, reached.level);
	const NightPages::NewLevel level = NightPages::new_level(*page, ui, reached, gain);
	settle();
	game.sfx("level_up");
	// A level without a choice of profession has this button; otherwise the choices below take its
	// place.
	if (level.next) {
		co_await pressed(level.next);
		co_return;
	}
	for (size_t i = 0; i < level.choices.size(); ++i) {
		offer(level.choices[i]->resting());  // a profession is for life
		// `i` is copied, since the press comes long after the loop has ended.
		level.choices[i]->pressed_action = [this, i] { chosen.emit(i); };
	}
	ui.widgets.set_focus(level.choices[0]);
	// If the wait ends without a value, the first profession is taken. The number is an index into
	// gain.professions, so the choices on the page must be in the same order.
	const size_t choice = (co_await chosen.next()).value_or(0);
	skills::choose_profession(*game.state, gain.professions[choice]);
}

std::unique_ptr<Screen> make_summary(UiRoot& root) { return std::make_unique<DaySummary>(root); }
