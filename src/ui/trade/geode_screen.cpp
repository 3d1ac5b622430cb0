// A geode is cracked, over the shop. Fee, geode and prize change hands in the one moment of the burst.
#include "api/juice.h"
#include "base/text.h"
#include "data/db.h"
#include "data/l10n.h"
#include "data/shops.h"
#include "rules/trade/geodes.h"
#include "state/inventory.h"
#include "ui/root.h"
#include "ui/trade/geode_stage.h"

using namespace UI;

constexpr Colour RARITY[] = {"d8d2c4", "7fd3f0", "f6c445", "c48cff"};
constexpr Colour GOLDEN = "f6c445", BLUE = "7fd3f0", PALE = "f4efe4";
constexpr double CALM = 0.35;  // seconds after the burst in which a hurried press doesn't pay for another one

namespace {
class GeodeScreen : public Screen {
public:
	explicit GeodeScreen(UiRoot&);
	void open(const Opening&) override;
	void frame(double seconds) override;

	bool lies_above() const override { return true; }
	bool is_awaited() const override { return true; }
	void break_off() override { leave(""); }
	vec2 room_needed(bool) const override { return {760, 620}; }
	bool early(const Event&) override;
	bool unclaimed(const Event&) override;
	bool back() override {
		step_back();
		return true;
	}

private:
	struct Step {
		double at;  // seconds from the beginning
		std::function<void()> happens;
	};
	void plan();
	double plan_strikes(double at);
	void beat();
	void hurry();
	void reveal();
	void tell_prize(bool first_find);
	void offer_another();
	void step_back();
	void leave(std::string answer);

	GeodeStage* stage = nullptr;
	Label *title = nullptr, *rank = nullptr, *found = nullptr, *note = nullptr;
	Row* buttons = nullptr;
	Button *close = nullptr, *again = nullptr;

	std::string geode;
	Stack prize;
	std::function<void()> moment;
	int rarity = 0;
	std::vector<Step> steps;  // what is still to come
	double clock = 0, calm = 0;
	bool busy = false, quick = false;
	bool thrills = false;  // a heart is still to beat before the burst
	Rng rng{random_seed()};
};
}

GeodeScreen::GeodeScreen(UiRoot& root) : Screen(root) {
	auto& night = Kit::veil(*this, 0.9f);
	night.calls().event = [this](const Event& event) {
		if (event.kind == Event::mouse_down) hurry();
		return event.kind == Event::mouse_down;
	};
	auto& column = add<Column>(6).centred();
	const auto line = [&](Lettering letters) {
		auto& label = column.add<Label>("", letters);
		label.x = Stand::centre;
		return &label;
	};
	title = line(bold(20, Kit::ON_GLASS_SOFT));
	stage = &column.add<GeodeStage>(ui).at_least(420, 320);
	rank = line(bold(18, Kit::ON_GLASS));
	found = line(Kit::outlined(32, Kit::ON_GLASS, "1a1410", 8));
	note = line(bold(16, Kit::GOLD));
	column.add<Layer>().at_least(1, 14);
	buttons = &column.add<Row>(12).at_least(0, 52);
	buttons->x = Stand::centre;
	close = &buttons->add<Button>("@{geode_reveal.close}", [this] { step_back(); }).at_least(150, 52).named("Close");
	const auto another = [this] {
		if (calm <= 0 && !busy) {
			game.sfx("click", -8);
			leave("again");
		}
	};
	again = &buttons->add<Button>("", another, Kit::accent()).at_least(260, 52).named("Again");
}

void GeodeScreen::open(const Opening& how) {
	const auto* const hidden = std::any_cast<Stack>(&how.with);
	geode = how.of.empty() ? "geode" : how.of;
	prize = hidden ? *hidden : Stack{"stone", 3};
	moment = how.moment;
	rarity = Trade::rarity(geode, prize.id);
	title->text = DB::item_name(geode);
	rank->text = found->text = note->text = "";
	close->visible = again->visible = false;
	(void)ui.icon(prize.id);  // drawn by the time it is seen
	if (quick) {              // it never went
		animation().stop();
		opacity = 1;
	}
	plan();
}

// ---- the show: strikes, a breath that is longer the rarer it is, and the burst
void GeodeScreen::plan() {
	constexpr double golden[] = {0.1, 0.25, 0.8, 0.95}, holds[] = {0.18, 0.3, 0.8, 1.25};
	const bool shines = rng.chance(golden[rarity]);
	const bool blue = !shines && rarity > 0 && rng.chance(0.6);
	stage->put(geode, shines ? GOLDEN : blue ? BLUE : PALE, rng.raw());
	busy = true;
	clock = 0;
	steps.clear();

	double at = plan_strikes(quick ? 0.12 : 0.22);
	steps.push_back({at, [this] { stage->crack_all(); }});
	const double hold = std::max(holds[rarity], shines ? 0.6 : 0.0) * (quick ? 0.7 : 1);
	const int beats = hold < 0.5 ? 0 : hold < 1 ? 1 : 2;
	thrills = beats > 0;
	for (int i = 0; i < beats; ++i) steps.push_back({at + hold * i / beats, [this] { beat(); }});
	steps.push_back({at + hold, [this] { reveal(); }});
	quick = false;
}

double GeodeScreen::plan_strikes(double at) {
	for (int hit = 0; hit < 3; ++hit, at += quick ? 0.22 : 0.36)
		steps.push_back({at, [this, hit] {
							 constexpr double notes[] = {0.85, 1, 1.2};
							 stage->strike(hit);
							 game.sfx("pick_hit", float(hit - 2), notes[hit]);
							 if (hit == 2) game.sfx("rock_break", -4, 1.15);
						 }});
	return at;
}

void GeodeScreen::frame(double seconds) {
	clock += seconds;
	calm -= seconds;
	while (!steps.empty() && steps.front().at <= clock) {
		const auto happens = steps.front().happens;
		steps.erase(steps.begin());
		happens();
	}
}

void GeodeScreen::beat() {
	thrills = false;
	game.ask<Juice>().beat(-3);
	stage->flicker();
}

// One heartbeat stays: whoever hurries still feels that something rare comes.
void GeodeScreen::hurry() {
	if (!busy) return;
	steps.clear();
	stage->crack_all();
	if (thrills) beat();
	reveal();
}

void GeodeScreen::reveal() {
	constexpr const char* sounds[] = {"chest_open", "treasure", "perfect", "jackpot"};
	busy = false;
	calm = CALM;
	stage->burst(prize.id, RARITY[rarity], rarity);
	game.sfx(sounds[rarity], -2);
	if (rarity >= 2) game.ask<Juice>().hitstop(0.08f + 0.04f * float(rarity - 2));
	const Category kind = DB::category(prize.id);
	const bool collected = kind == Category::mineral || kind == Category::gem || kind == Category::artifact;
	const bool first_find = collected && !game.state->collections.found.contains(prize.id);
	if (const auto pay = std::exchange(moment, nullptr)) pay();
	tell_prize(first_find);
	offer_another();
}

void GeodeScreen::tell_prize(bool first_find) {
	rank->text = L::t(fmt::format("geode_reveal.tier.{}", rarity));
	rank->lettering.colour = RARITY[rarity];
	const std::string name = DB::item_name(prize.id);
	found->text = prize.n > 1 ? fmt::format("{} ×{}", name, prize.n) : name;
	std::string words = first_find ? L::t("geode_reveal.new") : "";
	if (const int64_t value = DB::sell_price(prize.id) * prize.n; value > 0)
		words += (words.empty() ? "" : "  ·  ") + L::f("geode_reveal.price", Text::money_text(value));
	note->text = words;
}

void GeodeScreen::offer_another() {
	const int64_t left = Inventory::count_matching(game.state->inventory, "cat:geode");
	close->visible = true;
	again->visible = left > 0;
	again->disabled = game.state->money < GEODE_FEE;
	again->text = L::f("geode_reveal.again", left, GEODE_FEE);
	ui.widgets.set_focus(again->visible && !again->disabled ? again : close);
}

// ---- leaving
bool GeodeScreen::early(const Event& event) {
	if (!busy || event.kind != Event::key_down) return false;
	constexpr Key hurries[] = {Key::escape, Key::e, Key::i, Key::space, Key::enter, Key::c, Key::x};
	if (!event.repeat && std::find(std::begin(hurries), std::end(hurries), event.key) != std::end(hurries)) hurry();
	return true;
}

bool GeodeScreen::unclaimed(const Event& event) {
	if (event.kind != Event::key_down) return false;
	if (event.repeat) return true;
	if (event.key == Key::escape || event.key == Key::e || event.key == Key::i) step_back();
	if (event.key == Key::c || event.key == Key::x) (again->visible && !again->disabled ? again : close)->press();
	return true;
}

void GeodeScreen::step_back() {
	if (busy) return hurry();
	if (calm > 0) return;
	game.sfx("menu_close", -12);
	leave("");
}

void GeodeScreen::leave(std::string answer) {
	quick = answer == "again";
	busy = false;
	steps.clear();
	moment = nullptr;
	done.emit(std::move(answer));
}

std::unique_ptr<Screen> make_geode(UiRoot& root) { return std::make_unique<GeodeScreen>(root); }
