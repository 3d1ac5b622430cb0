// Nobody has to aim at the middle of a door.
#include "players/farmer.h"

#include "maps/maps.h"
#include "must.h"

#include <doctest/doctest.h>

namespace {
struct Way {
	Tile tile, outwards;
};
}

static std::vector<Way> ways_out(const MapDef& def) {
	std::vector<Way> all;
	for (const Door& door: def.doors) all.push_back({door.tile, {0, -1}});
	for (const Warp& warp: def.warps) {
		const Tile inwards = Maps::inward_step(warp.rect, def.width, def.height), out{-inwards.col, -inwards.row};
		all.push_back({warp.rect.from, out});
		if (!(warp.rect.from == warp.rect.to)) all.push_back({warp.rect.to, out});
	}
	return all;
}

TEST_CASE("who meets a way out with half his feet slides into it, on every map") {
	constexpr float BESIDE = 0.4f;  // tiles from its middle
	Farmer one(Hands::board);
	one.begin();
	MUST(one.wait());
	one.state().set_flag("mines_open");
	int tried = 0;
	for (const std::string_view map: Maps::IDS)
		for (const Way& way: ways_out(*Maps::get_def(map, {})))
			for (const float side: {-BESIDE, BESIDE}) {
				one.state().time = 1000;
				one.game->start(one.game->warp_to(std::string(map), way.tile - way.outwards, way.outwards, true));
				one.play.frames(2);
				one.watch();
				const vec2 out(way.outwards.col, way.outwards.row), inside = middle_on_map(way.tile) - out;
				const vec2 from = inside + side * vec2(out.y, out.x);
				if (!one.game->walkable(tile_at(inside))) continue;
				one.game->player.position = {from.x, 0, from.y};
				one.play.seconds(0.5);  // in which nobody leaves
				const Key key = out.x > 0 ? Key::d : out.x < 0 ? Key::a : out.y > 0 ? Key::s : Key::w;
				one.play.press(key);
				const bool left = one.play.until([&] { return !one.ready() || one.map() != map; }, 1.5);
				one.play.release(key);
				CAPTURE(std::string(map));
				CAPTURE(way.tile.col);
				CAPTURE(way.tile.row);
				CAPTURE(side);
				CHECK(left);
				one.watch();
				++tried;
			}
	CHECK(tried > 100);
}
