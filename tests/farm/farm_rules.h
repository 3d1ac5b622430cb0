#pragma once
// A small piece of land to try the rules of the tiles on.
#include "data/l10n.h"
#include "rules/farm/farm_rules.h"

#include <numeric>

struct Land {
	// '.' can be tilled, ',' not; '~' is water, '#' rock.
	explicit Land(
		std::string map_id = "farm", std::vector<std::string> rows = std::vector<std::string>(12, std::string(16, '.')))
		: def(std::make_shared<MapDef>()),
		  ctx{state, std::move(map_id), def, map, rng} {
		def->width = int(rows[0].size());
		def->height = int(rows.size());
		def->rows = std::move(rows);
		def->tillable = true;
	}
	Land(const Land&) = delete;

	Crop& crop(Tile tile, std::string id, int64_t grown = 100) {
		return map.soil[tile].crop.emplace(Crop{.id = std::move(id), .grown = grown, .need = 10});
	}
	Placed& place(Tile tile, std::string id) {
		FarmRules::place(ctx, tile, id);
		return std::get<Placed>(*FarmRules::obj_at(ctx, tile));
	}
	template <class T> T& put(Tile tile, T object) {
		FarmRules::put_obj(ctx, tile, std::move(object));
		return std::get<T>(map.objects[tile]);
	}
	void pass(int64_t minutes) {  // in steps as the game does it
		for (; minutes > 0; minutes -= 60) {
			FarmRules::tick_machines(map, std::min<int64_t>(60, minutes), true, state.season, rng);
			FarmRules::flow(map);
		}
	}

	GameState state;
	MapState map;
	Rng rng = Rng(1);
	std::shared_ptr<MapDef> def;
	Ctx ctx;
};

inline int64_t count(const Res& res, std::string_view id, int64_t q = -1) {
	int64_t n = 0;
	for (const Stack& stack: res.drops) n += stack.id == id && (q < 0 || stack.q == q) ? stack.n : 0;
	return n;
}

inline Res swing(Land& land, std::string_view tool, int64_t level, Tile tile) {
	return FarmRules::use_tool(land.ctx, tool, level, {tile});
}

// What the rules answer, by the end of its key.
inline std::string text(std::string_view key) { return key.empty() ? "" : L::t(fmt::format("farm_rules.{}", key)); }
