/*
 * Plays the real game through simulated keys, mouse, gamepad and touch, and then looks at the
 * state it leaves behind. Farmer turns a goal such as a tile or an item into input and lets the
 * game run until the effect shows or a limit is reached. Some tests set up the state or start a
 * game routine directly, to reach a situation quickly. The first test also closes the game and
 * opens a second one to see that the day was saved.
 */
#include "play.h"

#include "data/db.h"
#include "game/farm_game.h"
#include "maps/maps.h"
#include "state/inventory.h"
#include "state/save_system.h"

#include <doctest/doctest.h>

// Records the failure and leaves the test, for conditions the next lines rely on. It returns
// without a value, so it fits only functions that return void. The argument is evaluated once,
// which matters for calls like walk_to that play the game.
#define MUST(...)                                                                                                      \
	if (const bool met = bool(__VA_ARGS__); !met) {                                                                    \
		CHECK_MESSAGE(met, #__VA_ARGS__);                                                                              \
		return;                                                                                                        \
	}

namespace {
// Somebody at the keyboard and the mouse, who sees where things are.
struct Farmer {
	// Play owns the game; this just points at it. It must stay declared before play, whose
	// construction sets it: declared after, its nullptr would overwrite the pointer. The callback
	// holds this, so a Farmer must not be copied or moved.
	FarmGame* game = nullptr;
	Play play{[this] {
		auto made = std::make_unique<FarmGame>(Device{});
		game = made.get();
		return made;
	}};

	GameState& state() { return *game->state; }
	const std::string& map() { return game->here->map_id; }
	// Also guards map(), which reads through here.
	bool ready() { return game->here && !game->blocked(); }
	bool wait() {
		return play.until([this] { return ready(); }, 20);
	}

	void click(const char* name) {
		// A missing widget is reported and the click skipped, so the test goes on. The pause
		// afterwards gives the page time to react.
		UI::Widget* const widget = game->root.widgets.page.find(name);
		CHECK_MESSAGE(widget, name);
		if (widget) play.click(game->root.widgets.to_pixels(widget->area().centre())), play.seconds(0.5);
	}

	// With the right button, a screen at a time.
	bool walk_to(Tile tile) {
		const std::string from = map();
		for (int clicks = 0; clicks < 40; ++clicks) {
			// Stepping on a warp or being blocked ends the walk early. The result then says
			// whether the game became ready again, not that the tile was reached, so callers that
			// change maps check the map themselves.
			if (!ready() || map() != from) return wait();
			const vec2 goal = vec2(tile.col, tile.row) + 0.5f, here = game->player.ground();
			if (glm::distance(goal, here) < 0.2f) return true;
			// As far towards it as the picture reaches.
			const auto free = [this](vec2 point) { return game->player.is_free(point); };
			const MapDef& def = *game->here->def;
			const std::vector<vec2> way = ClickWalk::route({def.width, def.height}, here, goal, free);
			if (way.empty()) return false;
			// The seventh point of the route, or the last one if it is shorter: a route of 4
			// points gives index 3.
			const vec2 next = way[std::min(way.size() - 1, size_t(6))];
			const std::optional<vec2> seen = game->view.camera.screen_at({next.x, 0, next.y}, vec2(Window::size()));
			play.click(*seen, MouseButton::right);
			// The route is worked out afresh after each click, so a walk cut short by the limit
			// goes on from where the farmer stands. The 0.16 is tighter than the 0.2 above, so
			// stopping at a last point on the goal counts as arrival.
			play.until(
				[&] { return !ready() || map() != from || glm::distance(next, game->player.ground()) < 0.16f; }, 4);
		}
		return false;
	}
	void take(std::string_view id) {
		for (int i = 0; i < 12; ++i)
			if (const Slot& slot = state().inventory[size_t(i)]; slot && slot->id == id) {
				// Slots 0 to 8 lie on the keys 1 to 9, then come 0, minus and equal: slot 10 gives
				// last[1], minus. This counts on the number keys being consecutive in Key.
				constexpr Key last[] = {Key::n0, Key::minus, Key::equal};
				return play.tap(i < 9 ? Key(int(Key::n1) + i) : last[i - 9]);
			}
		FAIL_CHECK("not in the bag: " << id);
	}
	void use(std::string_view id) {
		take(id);
		play.tap(Key::space);
		// Waits out the movement, so that the next item isn't used while the farmer is still busy.
		play.until([this] { return !game->player.is_busy(); }, 3);
	}
	// A press of two frames, enough to turn. The two after the release let the game notice it.
	void face(Key way) { play.press(way), play.frames(2), play.release(way), play.frames(2); }
	bool leave_by(const std::string& to) {
		for (const Warp& warp: game->here->def->warps)
			if (warp.to == to) {
				const Area& way = warp.rect;
				// Aims at the middle of the warp. The result is ignored, since the warp may take
				// the farmer away before he gets there; what counts is the map afterwards.
				walk_to({(way.from.col + way.to.col) / 2, (way.from.row + way.to.row) / 2});
				return play.until([&] { return game->here && map() == to; }, 3) && wait();
			}
		return false;
	}
	bool enter(const std::string& house) {
		for (const Door& door: game->here->def->doors)
			if (door.to == house) {
				// Stands on the tile below the door and holds w until the map changes.
				walk_to(door.tile + Tile{0, 1});
				play.press(Key::w);
				play.until([&] { return map() == house; }, 3);
				play.release(Key::w);
				return wait() && map() == house;
			}
		return false;
	}
	// A free, tillable tile near the house, with free ground above it to stand on.
	Tile field() {
		// The farmer will stand one tile above and look down. No door may be right above that
		// place, because a step up there would lead into the house.
		const auto good = [this](Tile tile) {
			const Ctx& here = *game->here;
			return Maps::tillable(*here.def, tile) && !FarmRules::occupied(here, tile) && game->walkable(tile) &&
				   game->walkable(tile + Tile{0, -1}) && !here.def->door_at(tile + Tile{0, -2});
		};
		return Maps::nearest(*game->here->def, game->player.tile() + Tile{3, 3}, good).value_or(Tile());
	}
	void sleep() {
		const auto& spots = game->here->def->spots;
		const auto bed =
			std::find_if(spots.begin(), spots.end(), [](const Spot& spot) { return spot.kind == SpotKind::bed; });
		// The bed itself may not be walkable, so he goes to the nearest tile that is. The map must
		// have a bed.
		const Tile beside =
			*Maps::nearest(*game->here->def, bed->tile, [this](Tile tile) { return game->walkable(tile); });
		CHECK(walk_to(beside));
		const std::optional<vec2> seen = game->view.camera.screen_at(middle(bed->tile), vec2(Window::size()));
		play.click(*seen, MouseButton::right);
		play.until([this] { return game->root.dialogue->is_open(); }, 2);
		// Read before the question is answered, as the loop waits for the day to differ from it.
		const int64_t today = state().day;
		for (int i = 0; i < 60 && (state().day == today || !ready()); ++i)  // the question, then the day's summary
			play.seconds(0.7), play.tap(Key::space);
	}
};
}

TEST_CASE("a day on the farm, and the next morning") {
	int64_t money = 0;
	{
		Farmer one;
		one.play.seconds(1);
		one.click("Start"), one.click("NameEdit"), one.play.type("Mina"), one.click("FarmEdit"), one.play.type("Brook");
		one.click("StartButton"), one.play.seconds(1), one.click("Close");
		MUST(one.wait());
		CHECK(one.map() == "farmhouse");
		CHECK(Inventory::count(one.state().inventory, "parsnip_seeds") == 15);
		MUST(one.leave_by("farm"));

		const Tile field = one.field();
		MUST(one.walk_to(field + Tile{0, -1}));
		one.game->aim_ahead();
		one.face(Key::s);
		MUST(one.game->player.facing_tile() == field);
		const double energy = one.state().energy;
		// The order matters: seeds need tilled soil, and the water must find the crop's tile.
		one.use("hoe"), one.use("parsnip_seeds"), one.use("watering_can");
		// The reference is kept through the trip to town and the night, and read again the next
		// morning.
		const MapState& farm = one.state().map_state("farm");
		MUST(farm.soil.contains(field));
		CHECK(farm.soil.find(field)->wet);
		CHECK(farm.soil.find(field)->crop);
		CHECK(one.state().energy < energy);
		CHECK(Inventory::count(one.state().inventory, "parsnip_seeds") == 14);

		CHECK(one.leave_by("town"));
		CHECK(one.state().time > 600);
		CHECK(one.leave_by("farm"));
		MUST(one.enter("farmhouse"));
		one.sleep();
		MUST(one.state().day == 2 && one.ready());
		CHECK(one.map() == "farmhouse");
		CHECK(one.state().time == 600);
		// Watered yesterday, so the crop has grown by one day.
		CHECK(farm.soil.find(field)->crop->d == 1);
		money = one.state().money;
	}
	// No step above saves by hand; the game has to have done it.
	const std::optional<GameState> saved = SaveSystem::load_local();
	MUST(saved);
	CHECK(saved->day == 2);

	Farmer again;
	again.play.seconds(1), again.click("Continue");
	MUST(again.wait());
	CHECK(again.state().day == 2);
	CHECK(again.state().money == money);
	CHECK(again.state().profile.name == "Mina");
}

TEST_CASE("a field is tilled by one charge, sown, and harvested as one wave that is paid for overnight") {
	Farmer one;
	one.game->new_game({.name = "Mina"});
	MUST(one.wait());
	MUST(one.leave_by("farm"));
	MapState& farm = one.state().map_state("farm");
	// Clears the ground, so that the field and the tiles of the charged hoe are free.
	farm.objects.clear();
	const Tile field = one.field();
	MUST(one.walk_to(field + Tile{0, -1}));
	one.game->aim_ahead();
	one.face(Key::s);

	// At level 2, holding the key for two seconds tills 5 tiles at once.
	for (Slot& slot: one.state().inventory)
		if (slot && slot->id == "hoe") slot->d.lv = 2;
	one.take("hoe");
	one.play.press(Key::space), one.play.seconds(2), one.play.release(Key::space), one.play.seconds(1.5);
	CHECK(farm.soil.size() == 5);

	// What is taken is what lay in the hand when the gesture began.
	one.take("parsnip_seeds");
	one.play.tap(Key::space);
	// Switches at once, while the sowing is still under way: a seed must be gone, 15 - 1 = 14, and
	// the can still there.
	one.take("watering_can");
	one.play.seconds(1);
	CHECK(Inventory::count(one.state().inventory, "watering_can") == 1);
	CHECK(Inventory::count(one.state().inventory, "parsnip_seeds") == 14);

	// Puts a ripe crop on all 5 tiles, so one key press can set off the whole wave.
	for (auto& [tile, soil]: farm.soil) soil.crop = Crop{.id = "parsnip", .d = 4, .need = 4};
	const int64_t before = Inventory::count(one.state().inventory, "parsnip");
	one.play.tap(Key::x);
	CHECK(one.state().stat("chain_best") == 5);
	const bool saved = one.game->save_game();  // they are still in the air
	CHECK(saved);
	const std::optional<GameState> written = SaveSystem::load_local();
	MUST(written);
	int64_t lying = 0;
	for (const auto& [tile, object]: written->maps.find("farm")->objects)
		if (const auto* drop = std::get_if<Dropped>(&object)) lying += drop->s.n;
	// Pieces in flight are in neither place on the screen, but the file must hold them, lying on
	// the farm or in the bag. Otherwise loading it would lose the harvest.
	CHECK(lying + Inventory::count(written->inventory, "parsnip") >= before + 5);
	CHECK(one.play.until([&] { return Inventory::count(one.state().inventory, "parsnip") >= before + 5; }, 8));

	one.state().shipping = {Stack{"parsnip", 5}};
	const int64_t money = one.state().money;
	one.game->start(one.game->end_day(false));
	one.play.seconds(0.5);
	one.game->start(one.game->end_day(true));  // a second one while it runs is none
	for (int i = 0; i < 40 && !(one.state().day == 2 && one.ready()); ++i)
		one.play.seconds(0.7), one.play.tap(Key::space);
	// Exactly 2: had the second end_day counted, it would be later.
	CHECK(one.state().day == 2);
	CHECK(one.state().money > money);
}

TEST_CASE("the night ends whatever else goes on, and the window closes only after a question") {
	Farmer one;
	one.game->new_game({.name = "Mina"});
	MUST(one.wait());
	one.game->start(one.game->try_sleep());
	one.play.seconds(0.5);
	CHECK(one.game->root.dialogue->is_open());
	// A warp to town and the end of the day compete with the open question. The night must win,
	// closing the question and waking the farmer at home.
	one.game->start(one.game->warp_to("town", {20, 20}));
	one.game->start(one.game->end_day(true));
	one.play.frames(2);
	CHECK_FALSE(one.game->root.dialogue->is_open());
	for (int i = 0; i < 40 && !(one.state().day == 2 && one.ready()); ++i)
		one.play.seconds(0.7), one.play.tap(Key::space);
	CHECK(one.state().day == 2);
	CHECK(one.map() == "farmhouse");

	one.play.close_window(), one.play.seconds(1);
	CHECK_FALSE(one.play.over());
	// Escape answers no and the game goes on; space, further down, answers yes.
	one.play.tap(Key::escape), one.play.seconds(1);
	CHECK(one.ready());
	one.play.close_window(), one.play.seconds(1);
	one.play.tap(Key::space), one.play.seconds(1);
	CHECK(one.play.over());
}

TEST_CASE("a gamepad and a finger do what keys do") {
	Farmer one;
	one.game->new_game({.name = "Mina"});
	MUST(one.wait());
	const int pad = one.play.plug_in("Xbox Wireless Controller");
	// A new game begins in the farmhouse, and holding the stick down walks out of its door.
	one.play.tilt(pad, PadAxis::left_y, 1);
	CHECK(one.play.until([&] { return one.game->here && one.map() == "farm" && one.ready(); }, 5));
	one.play.tilt(pad, PadAxis::left_y, 0), one.play.seconds(0.3);
	one.state().map_state("farm").objects.clear();
	const Tile field = one.field();
	MUST(one.walk_to(field + Tile{0, -1}));
	// A slight tilt for three frames turns him towards the field without leaving the tile.
	one.play.tilt(pad, PadAxis::left_y, 0.4f), one.play.frames(3), one.play.tilt(pad, PadAxis::left_y, 0);
	one.play.seconds(0.2);
	one.take("hoe");
	one.play.tap(pad, PadButton::a), one.play.seconds(1.2);
	const size_t tilled = one.state().map_state("farm").soil.size();
	CHECK(tilled == 1);
	one.play.unplug(pad);

	// Down and to the right of the farmer, which is the tile next to the one just tilled. The hoe
	// is still in his hand, so a tap there must till one more.
	const Tile beside = one.game->player.tile() + Tile{1, 1};
	const std::optional<vec2> seen = one.game->view.camera.screen_at(middle(beside), vec2(Window::size()));
	one.play.tap(*seen), one.play.seconds(1.2);
	CHECK(one.state().map_state("farm").soil.size() == tilled + 1);
}
