// Which farm goes on: this device's own, the one that the game's server keeps, or another device's, by its code.
#include "data/l10n.h"
#include "engine/app.h"
#include "state/calendar.h"
#include "ui/root.h"
#include "ui/title/screen.h"

using namespace UI;
using Beside = StoredFarm::Beside;

constexpr double PATIENCE = 3;  // seconds, with a server that may know of newer days

void TitleScreen::say(Wording words) {
	status->text = std::move(words);
	status->lettering = plain(15, Kit::INK);
}

static std::string day_of(const GameState& farm, const char* words) {
	const SaveSummary last = SaveSystem::summary(farm);
	return L::f(words, last.farm, Calendar::season_name(last.season), last.day, last.year);
}

// ---- the farm that goes on
void TitleScreen::show_farms() {
	// A further farm on the server goes before the one here. With neither, a button from an
	// earlier call is taken away and its pointer cleared, so that a later offer builds a new one.
	if (elsewhere.beside == Beside::further) offer_to_continue(*elsewhere.state);
	else if (here.state) offer_to_continue(*here.state);
	else if (Button* const old = std::exchange(continue_button, nullptr)) {
		old->remove();
		start_button->look = Kit::accent();
	}
	// Damage can go along with a farm that was loaded all the same; the text tells the two cases
	// apart.
	if (here.damaged) say(here.state ? "@{title_screen.older}" : "@{title_screen.unreadable}");
}

void TitleScreen::offer_to_continue(const GameState& farm) {
	// An existing button only gets a new text.
	if (!continue_button) build_continue();
	const char* const told = farm.year > 1 ? "online.which.farm" : "ui.save_summary";
	continue_button->text = Wording::plain(L::t("ui.continue") + "  →\n" + day_of(farm, told));
}

// Once: the server may answer while it is being pressed.
void TitleScreen::build_continue() {
	auto made = std::make_unique<Button>(
		Wording(),
		[this] {
			if (!beginning) Widget::start(go_on());
		},
		Kit::accent());
	made->named("Continue").at_least(WIDTH, 76);
	made->lettering = bold(17);
	made->shrink_to = 13;
	continue_button = static_cast<Button*>(&column->adopt(std::move(made), start_button->place()));
	const BoxStyle box = Kit::box(Kit::PAPER_LIGHT, Kit::WOOD, 1, 10, 0, 14);
	// Takes the accent from the start button, so that it is on Continue alone; show_farms gives it
	// back.
	start_button->look =
		std::make_shared<const Faces>(Faces{box, box, box, box, Kit::INK, Kit::INK, Kit::INK, Kit::INK});
}

Task<> TitleScreen::ask_elsewhere() {
	std::optional<SaveMark> mark;
	if (here.state) mark.emplace(*here.state);
	elsewhere = co_await game.ask<Online>().stored_farm(mark, here.damaged);
	// Also ends the wait in go_on, which may be running by now.
	answered = true;
	// Else the page stays as it is: its buttons would be made anew under a finger.
	if (elsewhere.beside == Beside::further && !creating && !beginning) show_farms();
}

Task<> TitleScreen::go_on() {
	// Set before the first wait: until it is cleared, a second press, a new farm and a fetch by
	// code are all turned away.
	beginning = true;
	// A search by code could otherwise still replace the farm that is about to open.
	search.stop();
	if (!answered && game.ask<Online>().moves()) {
		say("@{online.search}");
		(void)co_await until([this] { return answered; }, PATIENCE);
	}
	// False leaves the page in use, with its buttons working again.
	beginning = co_await choose();
	if (!beginning) co_return;
	co_await ui.fade_out(LEAVING);
	visible = false;
	game.continue_game(std::move(*here.state));
}

static std::string choice(const char* place, const GameState& farm) {
	return L::f(place, day_of(farm, "online.which.farm"));
}

// Leaves the farm that goes on in `here`. False: none does.
Task<bool> TitleScreen::choose() {
	// A further farm is taken without a question; only one marked as other lets the player choose.
	bool stored = elsewhere.beside == Beside::further;
	if (elsewhere.beside == Beside::other) {
		const int answer = co_await ui.confirm("@{online.which}",
			{choice("online.which.here", *here.state), choice("online.which.there", *elsewhere.state),
				"@{online.which.later}"},
			2);
		// 0 is the farm here and 1 the one there; anything else puts the choice off, and nothing
		// is changed.
		if (answer != 0 && answer != 1) co_return false;
		stored = answer == 1;
		if (!stored) game.ask<Online>().pass_over(elsewhere);
	}
	if (!stored) co_return true;
	const bool written = co_await game.ask<Online>().take_over(elsewhere);
	// The farm here is replaced only after take_over has succeeded.
	if (written) here.state = elsewhere.state;
	else say("@{game.exit_save_failed}");
	co_return written;
}

// ---- a farm from another device
// In the button's place: on a phone there is no room for both, and the answers come below.
void TitleScreen::ask_for_code() {
	Widget& button = *column->find("LoadFarm");
	// Hidden and not removed, as its place is needed for the row.
	button.visible = false;
	auto& row = static_cast<Row&>(column->adopt(std::make_unique<Row>(8.f), button.place())).named("CodeRow");
	auto& field = row.add<TextField>("@{title_screen.enter_code.1}").named("CodeEdit").at_least(210, 44).growing();
	const auto fetch = [this, &field] {
		if (beginning) return;
		// Only one search runs at a time; a new code ends the one before.
		search.stop();
		search.start(fetch_farm(field.text()));
	};
	field.submitted = [fetch](const std::string&) { fetch(); };
	row.add<Button>("@{title_screen.enter_code.2}", fetch, Kit::accent()).named("FetchFarm").at_least(100, 44);
	ui.widgets.set_focus(&field);
}

Task<> TitleScreen::fetch_farm(std::string code) {
	// Indexed by Online::Search, so the order must be that of the enum. The assertion below checks
	// the number of texts, not their order.
	constexpr const char* answers[] = {"@{title_screen.enter_code.4}", "@{online.no_answer}", "@{online.unknown}",
		"@{online.no_farm}", "@{title_screen.enter_code.3}"};
	static_assert(std::size(answers) == count_of<Online::Search>());
	Online& online = game.ask<Online>();
	say("@{online.search}");
	const Online::Found found = co_await online.find_farm(code);
	if (found.how == Online::Search::found && here.state) {
		const SaveMark own(*here.state);
		std::string question = L::f("online.replace", here.state->profile.farm);
		if (online.has_stored(own)) question = L::f("online.replace.code", question, online.farm_code());
		const bool same = own == SaveMark(*found.farm.state);
		// The same farm counts as answer 0 without a question, since nothing would be lost.
		// Otherwise only 0 brings the other farm in.
		const int answer =
			same ? 0 : co_await ui.confirm(question, {"@{online.replace.bring}", "@{title_screen.start_new.keep}"}, 1);
		if (answer != 0) co_return say("@{ui.save_note}");
	}
	say(answers[size_t(found.how)]);
	if (found.how != Online::Search::found) co_return;
	beginning = true;
	// Success leaves beginning set through the restart; failure clears it, so the page can be used
	// again.
	beginning = co_await online.move_in(code, found.farm);
	if (beginning) App::restart();
	else say("@{game.exit_save_failed}");
}
