#include "must.h"
#include "players/play.h"

#include "api/online.h"
#include "api/story.h"
#include "base/files.h"
#include "data/l10n.h"
#include "game/farm_game.h"
#include "game/words.h"
#include "state/inventory.h"
#include "state/save_system.h"

#include <doctest/doctest.h>

#include <filesystem>

namespace {
struct Friend : Module, Story, Online {
	using Module::Module;
	int64_t present = 0;  // brought at night
	bool sending = false;
	std::optional<Letter> letter(const std::string& id) override { return Letter{.title = id, .money = 100}; }
	void after_day_end(const Summary&) override { game.hand_over({"parsnip", present}); }
	void cloud_save(const GameState&) override { sending = true; }
	bool saving() const override { return sending; }
};

struct Errands {
	std::optional<Friend> neighbour;
	FarmGame* game = nullptr;
	Play play{[this] {
		auto made = std::make_unique<FarmGame>(Device{});
		game = made.get();
		return made;
	}};

	GameState& state() { return *game->state; }
	void begin() {
		game->modules.insert(game->modules.begin(), &neighbour.emplace(*game));  // asked before the game's own
		game->new_game({.name = "Mina", .farm = "Stonebrook"});
		state().set_flag("ev_intro");
		CHECK(settle());
	}
	int64_t has(std::string_view id) { return Inventory::count(state().inventory, id); }
	bool settle() {
		play.seconds(0.1);
		return play.until([this] { return game->here && !game->holds; }, 20);
	}
	void hold(Stack stack) {
		state().inventory[size_t(state().hotbar)] = std::move(stack);
		game->update_held();
	}
	const Spot* spot(SpotKind kind) {
		for (const Spot& one: game->here->def->spots)
			if (one.kind == kind) return &one;
		return nullptr;
	}
	void answer() {  // the first
		CHECK(play.until([this] { return game->root.dialogue->is_open(); }, 2));
		for (int press = 0; press < 2; ++press) {  // read, then chosen
			play.seconds(1);
			play.tap(Key::space);
		}
		play.seconds(0.5);
	}
};
}

TEST_CASE("places and things change the map under the player's feet") {
	Errands one;
	one.begin();
	one.state().energy = 50;
	one.hold({"parsnip", 2});
	one.play.tap(Key::space);
	one.answer();
	CHECK(one.state().energy > 50);
	CHECK(one.has("parsnip") == 1);
	one.play.seconds(2);

	one.hold({"warp_totem_mountain"});
	one.play.tap(Key::space);
	CHECK(one.settle());
	CHECK(one.game->here->map_id == "mountain");
	CHECK(one.game->player.tile() == Tile{28, 30});

	one.game->start(one.game->warp_to("forest", {5, 21}, {0, -1}, true));
	CHECK(one.settle());
	one.hold({"axe", 1, 0, {.lv = 2}});
	const Spot* log = one.spot(SpotKind::big_log);
	CHECK(log);
	if (log) one.game->hand.touch(log->tile);
	CHECK(one.settle());
	CHECK(!one.spot(SpotKind::big_log));
	CHECK(one.has("hardwood") == 10);
}

static Task<> chatter(Game& game) {
	for (const char* sentence: {"One thing.", "Another.", "And one more."}) co_await game.ui->say(sentence);
}

TEST_CASE("night falls in the middle of a talk, and what it brings is in the saved game") {
	connect_words();
	Errands one;
	one.begin();
	one.game->start(one.game->warp_to("farmhouse", {3, 7}, {0, 1}, true));  // not where he will wake
	CHECK(one.settle());
	one.neighbour->present = 3;
	one.game->start(chatter(*one.game));
	one.play.seconds(0.3);
	one.game->start(one.game->end_day(true));
	CHECK(one.play.until([&] { return one.game->root.current_name() == "summary"; }, 5));
	CHECK_FALSE(one.game->root.dialogue->is_open());
	one.play.close_window();
	one.play.seconds(0.2);  // the answer to that stands above the night's bill
	const auto seen = one.game->root.widgets.seen();
	const auto place = [&](const auto& is) { return std::find_if(seen.begin(), seen.end(), is) - seen.begin(); };
	const auto bill = place([&](const auto& any) { return any.widget == one.game->root.current(); });
	const auto toast = place([&](const auto& any) { return any.words.text == L::t("game.exit_later"); });
	CHECK(toast > bill);
	CHECK(toast < ptrdiff_t(seen.size()));
	const std::optional<GameState> early = SaveSystem::load_local().state;  // nobody has to read the bill
	for (int i = 0; i < 40 && one.game->root.current(); one.play.seconds(0.7), ++i) one.play.tap(Key::space);
	CHECK(one.settle());
	const Tile woken = one.game->player.tile();
	CHECK(one.has("parsnip") == 3);
	const std::optional<GameState> saved = SaveSystem::load_local().state;
	CHECK(saved);
	if (saved) CHECK(Inventory::count(saved->inventory, "parsnip") == 3);

	MUST(early);
	CHECK(early->day == 2);
	one.game->continue_game(*early);
	CHECK(one.settle());
	CHECK(one.game->here->map_id == "farmhouse");
	CHECK(one.game->player.tile() == woken);
	CHECK(one.has("parsnip") == 3);
}

TEST_CASE("nothing of the old game reaches into a new one") {
	Errands one;
	one.begin();
	one.state().mailbox = {"old"};
	const Spot box{.kind = SpotKind::mail};
	Services::use_spot(*one.game, box, {});
	CHECK(one.game->root.current_name() == "letter");
	one.game->new_game({.name = "Juno"});
	CHECK(one.settle());
	CHECK_FALSE(one.game->blocked());
	CHECK(one.state().money == 500);
	one.state().mailbox = {"new"};
	Services::use_spot(*one.game, box, {});
	one.play.seconds(0.5);
	one.play.tap(Key::space);
	one.play.seconds(0.5);
	CHECK(one.state().money == 600);
	CHECK(one.state().mail_read == std::vector<std::string>{"new"});
}

TEST_CASE("the program ends once the server has answered") {
	Errands one;
	one.begin();
	one.play.close_window();
	one.answer();
	for (int i = 0; i < 3; ++i) {  // he is impatient
		one.play.close_window();
		one.play.seconds(1.5);
	}
	CHECK_FALSE(one.play.over());
	one.neighbour->sending = false;
	one.play.seconds(0.1);
	CHECK(one.play.over());
}

TEST_CASE("a game that cannot be saved says so, and goes on") {
	connect_words();
	Errands one;
	one.begin();
	const std::string file = Files::data_path("farm_save.dat");
	std::filesystem::remove_all(file);
	std::filesystem::create_directories(file + "/in the way");
	const auto told = [&] {
		const auto seen = one.game->root.widgets.seen();
		return std::any_of(
			seen.begin(), seen.end(), [](const auto& any) { return any.words.text == L::t("game.exit_save_failed"); });
	};
	one.play.close_window();
	one.answer();
	CHECK(told());
	one.play.seconds(5);
	CHECK_FALSE(told());
	CHECK_FALSE(one.game->blocked());
	one.game->start(one.game->end_day(false));
	CHECK(one.play.until([&] { return one.game->root.current_name() == "summary"; }, 5));
	for (int i = 0; i < 40 && one.game->root.current(); one.play.seconds(0.5), ++i) one.play.tap(Key::space);
	CHECK(one.settle());
	CHECK(told());
	CHECK(one.state().day == 2);
	std::filesystem::remove_all(file);
}
