#include "play.h"

#include "data/db.h"
#include "game/farm_game.h"
#include "maps/maps.h"
#include "state/inventory.h"
#include "state/save_system.h"

#include <doctest/doctest.h>

#define MUST(...)                                                                                                      \
	if (const bool met = bool(__VA_ARGS__); !met) {                                                                    \
		CHECK_MESSAGE(met, #__VA_ARGS__);                                                                              \
		return;                                                                                                        \
	}

namespace {
// Somebody at the keyboard and the mouse, who sees where things are.
struct Farmer {
	FarmGame* game = nullptr;
	Play play{[this] {
		auto made = std::make_unique<FarmGame>(Device{});
		game = made.get();
		return made;
	}};

	GameState& state() { return *game->state; }
	const std::string& map() { return game->here->map_id; }
	bool ready() { return game->here && !game->blocked(); }
	bool wait() {
		return play.until([this] { return ready(); }, 20);
	}

	// With the right button, a screen at a time.
	bool walk_to(Tile tile) {
		const std::string from = map();
		for (int clicks = 0; clicks < 40; ++clicks) {
			if (!ready() || map() != from) return wait();
			const vec2 goal = vec2(tile.col, tile.row) + 0.5f, here = game->player.ground();
			if (glm::distance(goal, here) < 0.2f) return true;
			// As far towards it as the picture reaches.
			const auto free = [this](vec2 point) { return game->player.is_free(point); };
			const MapDef& def = *game->here->def;
			const std::vector<vec2> way = ClickWalk::route({def.width, def.height}, here, goal, free);
			if (way.empty()) return false;
			const vec2 next = way[std::min(way.size() - 1, size_t(6))];
			const std::optional<vec2> seen = game->view.camera.screen_at({next.x, 0, next.y}, vec2(Window::size()));
			play.click(*seen, MouseButton::right);
			play.until(
				[&] { return !ready() || map() != from || glm::distance(next, game->player.ground()) < 0.16f; }, 4);
		}
		return false;
	}
	void take(std::string_view id) {
		for (int i = 0; i < 12; ++i)
			if (const Slot& slot = state().inventory[size_t(i)]; slot && slot->id == id) {
				constexpr Key last[] = {Key::n0, Key::minus, Key::equal};
				return play.tap(i < 9 ? Key(int(Key::n1) + i) : last[i - 9]);
			}
		FAIL_CHECK("not in the bag: " << id);
	}
	void use(std::string_view id) {
		take(id);
		play.tap(Key::space);
		play.until([this] { return !game->player.is_busy(); }, 3);
	}
	void face(Key way) { play.press(way), play.frames(2), play.release(way), play.frames(2); }
	bool leave_by(const std::string& to) {
		for (const Warp& warp: game->here->def->warps)
			if (warp.to == to) {
				const Area& way = warp.rect;
				walk_to({(way.from.col + way.to.col) / 2, (way.from.row + way.to.row) / 2});
				return play.until([&] { return game->here && map() == to; }, 3) && wait();
			}
		return false;
	}
	bool enter(const std::string& house) {
		for (const Door& door: game->here->def->doors)
			if (door.to == house) {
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
		const Tile beside =
			*Maps::nearest(*game->here->def, bed->tile, [this](Tile tile) { return game->walkable(tile); });
		CHECK(walk_to(beside));
		const std::optional<vec2> seen = game->view.camera.screen_at(middle(bed->tile), vec2(Window::size()));
		play.click(*seen, MouseButton::right);
		play.until([this] { return game->root.dialogue->is_open(); }, 2);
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
		if (!one.game->state) one.game->new_game({.name = "Mina", .farm = "Stonebrook"});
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
		one.use("hoe"), one.use("parsnip_seeds"), one.use("watering_can");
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
		CHECK(farm.soil.find(field)->crop->d == 1);
		money = one.state().money;
	}
	const std::optional<GameState> saved = SaveSystem::load_local();
	MUST(saved);
	CHECK(saved->day == 2);

	Farmer again;
	if (!again.game->state) again.game->continue_game(*saved);
	MUST(again.wait());
	CHECK(again.state().day == 2);
	CHECK(again.state().money == money);
	CHECK(again.state().profile.name == saved->profile.name);
}
