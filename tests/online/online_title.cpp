#include "api/online.h"
#include "base/files.h"
#include "data/l10n.h"
#include "must.h"
#include "players/play.h"
#include "stages/front.h"
#include "state/save_system.h"

#include <doctest/doctest.h>

#include <filesystem>

using namespace UI;
using Beside = StoredFarm::Beside;

namespace {
// What the game server would say, after a while.
struct Elsewhere : Module, Online {
	using Module::Module;
	StoredFarm farm;
	double after = 0;  // seconds
	Search search = Search::unknown;
	std::string done;

	bool moves() const override { return true; }
	Task<StoredFarm> stored_farm(std::optional<SaveMark>, bool) override {
		co_await real_seconds(after);
		co_return farm;
	}
	Task<bool> take_over(StoredFarm) override {
		done += "taken over";
		co_return true;
	}
	void pass_over(const StoredFarm&) override { done += "passed over"; }
	Task<Found> find_farm(std::string) override { co_return {search, farm}; }
	bool has_stored(const SaveMark&) const override { return true; }
	std::string farm_code() const override { return "0123 4567 89ab cdef 0123 4567 89ab cdef 0123 4567 89ab cdef"; }
};

struct Title {
	explicit Title(StoredFarm stored = {}, double after = 0, Device device = {}, ivec2 size = {1280, 720}) {
		forget();
		GameState here = GameState::new_game({.name = "Mina", .farm = "Larkfield"}, 3);
		CHECK(SaveSystem::save_local(here));
		play = std::make_unique<Play>(Front::made(front, device), size);
		far = std::make_unique<Elsewhere>(front->game);
		far->farm = std::move(stored);
		far->after = after;
		front->game.modules.push_back(far.get());
		front->ui.show_title();
		play->seconds(0.1);
	}
	~Title() {
		front->game.modules.clear();
		play.reset();
		forget();
	}
	static void forget() {
		std::filesystem::remove_all(Files::data_path(""));
		std::filesystem::create_directories(Files::data_path(""));
	}
	void press(const char* name) {
		auto* const button = static_cast<Button*>(front->ui.widgets.page.find(name));
		CHECK_MESSAGE(button, name);
		if (button) button->press();
		play->frames(4);
	}
	std::string played() const { return front->game.state ? front->game.state->profile.farm : ""; }

	Front* front = nullptr;
	std::unique_ptr<Elsewhere> far;
	std::unique_ptr<Play> play;
};

StoredFarm stored(Beside beside) { return {"v", GameState::new_game({.name = "Jo", .farm = "Hilltop"}, 4), beside}; }
}

TEST_CASE("the farm that was played on elsewhere goes on; of two, the player chooses") {
	struct {
		Beside beside;
		double after;        // seconds, until the server answers; Continue is pressed at once
		const char* answer;  // to the question which farm
		const char *played, *done;
	} cases[] = {{Beside::same, 0, "", "Larkfield", ""}, {Beside::further, 0, "", "Hilltop", "taken over"},
		{Beside::further, 2, "", "Hilltop", "taken over"}, {Beside::further, 9, "", "Larkfield", ""},
		{Beside::other, 0, "Choice0", "Larkfield", "passed over"},
		{Beside::other, 1, "Choice1", "Hilltop", "taken over"}, {Beside::other, 0, "Choice2", "", ""},
		{Beside::other, 0, "escape", "", ""}};
	for (const auto& one: cases) {
		CAPTURE(one.after);
		CAPTURE(one.answer);
		Title title(stored(one.beside), one.after);
		title.press("Continue");
		const std::string answer = one.answer;
		title.play->until([&] { return title.front->ui.dialogue->is_open() || !title.played().empty(); }, 4);
		CHECK(title.front->ui.dialogue->is_open() == !answer.empty());
		if (answer == "escape") title.play->tap(Key::escape);
		else if (!answer.empty()) {
			title.play->seconds(0.4);
			title.press(one.answer);
		}
		title.play->until([&] { return !title.played().empty(); }, 0.5);
		CHECK(title.played() == one.played);
		CHECK(title.far->done == one.done);
	}
}

TEST_CASE("Continue keeps a press while the server answers, and names the year from the second one on") {
	StoredFarm newer = stored(Beside::further);
	newer.state->year = 2;
	Title title(newer, 0.5);
	auto* const button = static_cast<Button*>(title.front->ui.widgets.page.find("Continue"));
	MUST(button);
	CHECK(button->text.shown().ends_with("Larkfield · Spring 1"));
	title.play->point(title.front->ui.widgets.to_pixels(button->area().centre()));
	title.play->frames();
	title.play->press(MouseButton::left);
	title.play->seconds(0.6);
	CHECK(button->text.shown().ends_with("Hilltop · Spring 1, year 2"));
	title.play->release(MouseButton::left);
	title.play->until([&] { return !title.played().empty(); }, 2);
	CHECK(title.played() == "Hilltop");
}

TEST_CASE("while a farm is being opened, the title begins no other") {
	Title title(stored(Beside::same), 1);
	title.press("Continue");
	title.press("Start");  // an impatient player, who would be torn out of the creator
	CHECK(!title.front->ui.widgets.page.find("Creator")->visible);
	title.play->seconds(1.5);
	CHECK(title.played() == "Larkfield");
}

TEST_CASE("every word about the farm's move has its room") {
	struct {
		Device device;
		ivec2 size;
	} screens[] = {{{}, {1280, 720}}, {{true, 2.625f}, {2400, 1080}}};
	for (const auto& screen: screens) {
		Title title(stored(Beside::other), 0, screen.device, screen.size);
		for (const std::string_view language: L::LANGS) {
			L::set_lang(language, false);
			title.play->frames(3);
			const auto look = [&] {
				for (const Interface::Seen& seen: title.front->ui.widgets.seen()) {
					CAPTURE(language);
					CAPTURE(screen.size.x);
					CAPTURE(seen.words.text);
					CHECK((!seen.clipped && !seen.off));
				}
			};
			title.press("LoadFarm");
			look();
			for (const auto how: {Online::Search::no_code, Online::Search::no_answer, Online::Search::unknown,
					 Online::Search::no_farm, Online::Search::found}) {
				title.far->search = how;
				title.press("FetchFarm");
				look();
			}
			title.play->tap(Key::escape);
			title.play->frames(4);
			title.press("Continue");
			look();
			title.play->tap(Key::escape);
			title.play->frames(4);
		}
	}
	L::set_lang("en", false);
}
