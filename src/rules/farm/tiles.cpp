#include "data/db.h"
#include "maps/footprints.h"
#include "maps/maps.h"
#include "rules/farm/work.h"
#include "state/inventory.h"

namespace {
MapObjects& store_of(const Ctx& ctx, Tile key) {
	return !ctx.map.objects.contains(key) && ctx.extra->contains(key) ? *ctx.extra : ctx.map.objects;
}

int size_of(const MapObject& object) {
	return std::visit(
		[](const auto& record) {
			if constexpr (requires { record.size; }) return int(std::clamp<int64_t>(record.size, 1, 3));
			else return 1;
		},
		object);
}

template <class Call> void for_parts(Tile anchor, int size, Call call) {
	for (int row = 0; row < size; ++row)
		for (int col = 0; col < size; ++col)
			if (col != 0 || row != 0) call(anchor + Tile{col, row});
}

bool covers(Tile corner, Tile size, Tile tile) {
	const Tile in = tile - corner;
	return in.col >= 0 && in.row >= 0 && in.col < size.col && in.row < size.row;
}
}

MapObject* FarmRules::obj_at(const Ctx& ctx, Tile tile) {
	MapObject* object = store_of(ctx, tile).find(tile);
	const Part* part = std::get_if<Part>(object);
	if (!part) return object;
	object = store_of(ctx, part->of).find(part->of);
	return std::get_if<Part>(object) ? nullptr : object;
}

Tile FarmRules::obj_key_at(const Ctx& ctx, Tile tile) {
	const Part* part = std::get_if<Part>(store_of(ctx, tile).find(tile));
	return part ? part->of : tile;
}

void FarmRules::put_obj(const Ctx& ctx, Tile tile, MapObject object, bool extra) {
	MapObjects& store = extra ? *ctx.extra : ctx.map.objects;
	for_parts(tile, size_of(object), [&](Tile part) { store.set(part, Part{.of = tile}); });
	store.set(tile, std::move(object));
}

void FarmRules::remove_obj(const Ctx& ctx, Tile key, Res& res) {
	MapObjects& store = store_of(ctx, key);
	const MapObject* object = store.find(key);
	for_parts(key, object ? size_of(*object) : 1, [&](Tile tile) {
		const Part* part = std::get_if<Part>(store.find(tile));
		if (part && part->of == key) store.erase(tile);  // a damaged save may have something else there
		res.changed.push_back(tile);
	});
	store.erase(key);
	res.changed.push_back(key);
}

Soil* FarmRules::soil_at(const Ctx& ctx, Tile tile) { return ctx.map.soil.find(tile); }

static bool blocks(const MapObject& object) {
	if (const Placed* placed = std::get_if<Placed>(&object)) {
		const Item& item = DB::item(placed->id);
		if (placed->id == "gate") return !placed->open;
		return item.place != Place::rug && (item.cat != Category::decor || item.fence);
	}
	if (const Tree* tree = std::get_if<Tree>(&object)) return tree->stage > Tree::SEED;
	return !std::holds_alternative<Forage>(object) && !std::holds_alternative<DigSpot>(object) &&
		   !std::holds_alternative<Dropped>(object) && !std::holds_alternative<Grass>(object);
}

bool FarmRules::blocks(const Ctx& ctx, Tile tile) {
	if (Maps::base_solid(*ctx.def, tile)) return true;
	const MapObject* object = obj_at(ctx, tile);
	if (object && ::blocks(*object)) return true;
	const Soil* soil = soil_at(ctx, tile);  // something may lie below a trellis
	return soil && soil->crop && CROPS[soil->crop->id].trellis;
}

bool FarmRules::occupied(const Ctx& ctx, Tile tile) {
	return obj_at(ctx, tile) || Maps::base_solid(*ctx.def, tile) || built_over(ctx, tile);
}

const FarmBuilding* FarmRules::building_at(const Ctx& ctx, Tile tile) {
	if (ctx.map_id != "farm") return nullptr;
	for (const FarmBuilding& building: ctx.state.buildings)
		if (covers({int(building.x), int(building.y)}, {int(building.w), int(building.h)}, tile)) return &building;
	return nullptr;
}

bool FarmRules::built_over(const Ctx& ctx, Tile tile) {
	const std::optional<Construction>& site = ctx.state.construction;
	const bool on_site =
		site && ctx.map_id == "farm" && covers({int(site->x), int(site->y)}, FOOTPRINTS[site->building].size(), tile);
	return on_site || building_at(ctx, tile);
}

// ---- answers
Res FarmRules::refusal(std::string reason) {
	Res res;
	res.msg = std::move(reason);
	return res;
}

Res FarmRules::done(Tile tile, std::string_view sound, int64_t consume) {
	Res res;
	res.ok = true;
	res.changed = {tile};
	res.sound = sound;
	res.consume = consume;
	return res;
}

void FarmRules::drop(Res& res, std::string_view id, int64_t n, int64_t q, const StackData& d) {
	if (n > 0 && !id.empty()) res.drops.push_back(Inventory::make(id, n, q, d));
}

void FarmRules::give_back(Res& res, std::string_view id) {
	Stack back = Inventory::make(id);
	back.own = true;
	res.drops.push_back(std::move(back));
}

void FarmRules::show(Res& res, TileFx name, Tile tile, std::string_view of) {
	res.fx.push_back({.name = name, .tile = tile, .of = std::string(of)});
}
