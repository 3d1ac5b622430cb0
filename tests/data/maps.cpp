// Walks every map as a player would, for every house, repair and farm building.
#include "maps/maps.h"

#include "data/buildings.h"
#include "data/l10n.h"
#include "maps/footprints.h"
#include "maps/make_way.h"

#include <doctest/doctest.h>

#include <set>

namespace {
// Each map reads two of these switches at most, so `a` and `b` in all their pairs are every look it can have.
std::vector<MapContext> contexts() {
	std::vector<MapContext> all;
	for (int64_t house = 0; house <= 3; ++house)
		for (const bool a: {false, true})
			for (const bool b: {false, true}) {
				MapContext context;
				context.house = house;
				context.greenhouse = context.hall = context.tidepools = a;
				context.bridge_quarry = context.secret_log_cleared = a;
				context.minecarts = b;
				context.weekday = b ? Weekday::fri : Weekday::sat;
				context.building_types = {"coop", "big_coop", "deluxe_coop", "barn", "big_barn", "deluxe_barn", "shed"};
				all.push_back(context);
			}
	return all;
}

std::vector<std::string> all_ids() {
	std::vector<std::string> ids(std::begin(Maps::IDS), std::end(Maps::IDS));
	for (int i = 0; i < 7; ++i) ids.push_back(fmt::format("building_{}", i));
	return ids;
}

std::set<Tile> neighbours(Tile tile) {
	return {tile + Tile{1, 0}, tile + Tile{-1, 0}, tile + Tile{0, 1}, tile + Tile{0, -1}};
}

std::set<Tile> walk(const MapDef& def, Tile from) {
	std::set<Tile> reached;
	std::vector<Tile> open = {from};
	while (!open.empty()) {
		const Tile tile = open.back();
		open.pop_back();
		if (Maps::base_solid(def, tile) || !reached.insert(tile).second) continue;
		for (const Tile next: neighbours(tile)) open.push_back(next);
	}
	return reached;
}

std::vector<Tile> tiles(Tile from, int w, int h) {
	std::vector<Tile> all;
	for (int row = 0; row < h; ++row)
		for (int col = 0; col < w; ++col) all.push_back(from + Tile{col, row});
	return all;
}
std::vector<Tile> tiles(const TileArea& area) {
	return tiles(area.from, area.to.col - area.from.col + 1, area.to.row - area.from.row + 1);
}

bool ends_with(const std::string& text, std::string_view end) {
	return text.size() >= end.size() && text.compare(text.size() - end.size(), end.size(), end) == 0;
}

void check_ways(const MapDef& def, const std::set<Tile>& reached, const MapContext& context) {
	for (const auto& anchor: def.anchors) {
		INFO(anchor.first);
		CHECK((reached.count(anchor.second) || (ends_with(anchor.first, "_bed") && anchor.first != "house_bed")));
	}
	for (const Door& door: def.doors) {
		INFO("the door to " << door.to);
		CHECK(reached.count(door.tile));
		CHECK(reached.count(Maps::door_landing(def, door.to)));
		CHECK(Maps::get_def(door.to, context)->warps.at(0).to == def.id);
	}
	for (const Warp& warp: def.warps) {
		const bool barred = warp.to == "secret_woods" && !context.secret_log_cleared;
		const auto target = Maps::get_def(warp.to, context);
		for (const Tile tile: tiles(warp.rect)) {
			INFO("the way to " << warp.to << " at " << to_key(tile));
			CHECK(bool(reached.count(tile)) != barred);
			if (!Maps::is_outdoor(def.id)) continue;
			const Tile landing = Maps::warp_landing(def.id, warp, tile, *target);
			CHECK(!Maps::base_solid(*target, landing));
			for (const Warp& back: target->warps) CHECK(!back.rect.contains(landing));
		}
	}
}

// Keys and gamepad aim straight ahead.
void check_spots(const MapDef& def, const std::set<Tile>& reached) {
	for (const Spot& spot: def.spots) {
		std::set<Tile> thing;  // with all tiles of the same kind beside it
		std::vector<Tile> open = {spot.tile};
		while (!open.empty()) {
			const Tile tile = open.back();
			open.pop_back();
			const Spot* other = def.spot_at(tile);
			if (!other || other->kind != spot.kind || !thing.insert(tile).second) continue;
			for (const Tile next: neighbours(tile)) open.push_back(next);
		}
		const bool faced = std::any_of(thing.begin(), thing.end(), [&](Tile tile) {
			const std::set<Tile> beside = neighbours(tile);
			return std::any_of(beside.begin(), beside.end(), [&](Tile from) { return reached.count(from); });
		});
		INFO(to_text(spot.kind) << " at " << to_key(spot.tile));
		CHECK(faced);
	}
}

void check_pieces(const MapDef& def) {
	std::set<Tile> covered;
	const auto cover = [&](const std::string& id, const std::vector<Tile>& ground, std::optional<Tile> door) {
		for (const Tile tile: ground) {
			INFO(id << " at " << to_key(tile));
			CHECK(covered.insert(tile).second);
			CHECK((Maps::base_solid(def, tile) || tile == door));
		}
	};
	for (const Building& building: def.buildings) {
		CHECK_MESSAGE(FOOTPRINTS.contains(building.id), building.id);
		cover(building.id, tiles(building.tile, building.w, building.h), building.door);
	}
	for (const Prop& prop: def.props) {
		const std::vector<Tile> ground = tiles(prop.tile, prop.w, prop.h);
		const auto open = [&](Tile tile) { return !Maps::base_solid(def, tile); };
		if (!prop.wall && prop.lift == 0 && std::none_of(ground.begin(), ground.end(), open))
			cover(prop.id, ground, std::nullopt);
	}
}
}

TEST_CASE("every map can be walked, whatever is built, repaired or open") {
	for (const MapContext& context: contexts()) {
		std::set<std::string> anchors;
		for (const std::string& id: all_ids()) {
			const auto def = Maps::get_def(id, context);
			INFO(
				id << ", house " << context.house << ", repaired " << context.hall << ", " << to_text(context.weekday));
			const std::set<Tile> reached = walk(*def, def->entry ? *def->entry : def->warps.back().rect.from);
			CHECK(reached.size() > 10);
			check_ways(*def, reached, context);
			check_spots(*def, reached);
			check_pieces(*def);
			for (const auto& anchor: def->anchors) {
				INFO(anchor.first);
				CHECK(anchors.insert(anchor.first).second);  // villagers know places by their name alone
			}
		}
		Maps::clear_cache();
	}
}

TEST_CASE("a traveller keeps his place along the edge") {
	const auto farm = Maps::get_def("farm"), town = Maps::get_def("town"), forest = Maps::get_def("forest");
	const auto land = [](const MapDef& from, size_t warp, Tile tile, const MapDef& to) {
		return Maps::warp_landing(from.id, from.warps[warp], tile, to);
	};
	CHECK(land(*farm, 0, {55, 21}, *town) == Tile{1, 22});
	CHECK(land(*town, 0, {0, 20}, *farm) == Tile{54, 19});
	CHECK(land(*farm, 1, {28, 43}, *forest) == Tile{28, 1});
	CHECK(land(*forest, 0, {0, 19}, *Maps::get_def("secret_woods")) == Tile{30, 13});
	CHECK(land(*farm, 0, {55, 21}, *Maps::get_def("beach")) == Tile{1, 20});  // no way back: where the warp says
	CHECK(Maps::door_landing(*town, "store") == Tile{23, 20});
	CHECK(Maps::door_landing(*town, "attic") == Tile{32, 25});  // no such door: near the middle, not in the fountain
}

TEST_CASE("what a tile is") {
	const auto farm = Maps::get_def("farm"), town = Maps::get_def("town"), greenhouse = Maps::get_def("greenhouse");
	for (const Tile outside: {Tile{-1, 0}, Tile{56, 0}, Tile{0, 44}}) {
		CHECK(Maps::tile(*farm, outside) == 'v');
		CHECK(Maps::base_solid(*farm, outside));
		CHECK(!Maps::tillable(*farm, outside));
	}
	CHECK(Maps::tillable(*farm, {30, 20}));
	CHECK(!Maps::tillable(*farm, {14, 39}));  // meadow
	CHECK(!Maps::tillable(*town, {48, 23}));
	CHECK(Maps::tillable(*greenhouse, {5, 5}));
	CHECK(Maps::water_kind(*farm, {46, 9}) == "pond");
	for (const int col: {45, 46, 47, 48}) CHECK(Maps::tile(*farm, {col, 12}) == '=');  // the road passes below the pond
	CHECK(Maps::water_kind(*Maps::get_def("beach"), {30, 34}) == "ocean");
	CHECK(Maps::anchor(*town, "town_square") == Tile{28, 27});
	CHECK(!Maps::anchor(*town, "nowhere"));
}

TEST_CASE("maps are built once, and of the mines only the last floor is kept") {
	static int built;
	built = 0;
	Maps::set_mine_generator([](int floor, const MapContext&) {
		++built;
		MapDef def;
		def.kind = MapKind::mine;
		def.mine.emplace().floor_num = floor;
		return def;
	});
	MapContext saturday;
	saturday.weekday = Weekday::sat;
	const auto farm = Maps::get_def("farm"), entrance = Maps::get_def("mine_entrance");
	CHECK(Maps::get_def("farm") == farm);
	CHECK(Maps::get_def("farm", saturday) != farm);
	for (const char* floor: {"mine_5", "mine_6", "mine_6", "mine_5"}) Maps::get_def(floor);
	CHECK(built == 3);
	CHECK(Maps::get_def("mine_5")->mine->floor_num == 5);
	CHECK(Maps::get_def("mine_entrance") == entrance);
	Maps::clear_cache();
	CHECK(farm->width == 56);  // whoever is still there keeps it
	Maps::set_mine_generator(nullptr);
}

TEST_CASE("every place and every sign has its name") {
	for (const std::string& id: all_ids()) {
		INFO(id);
		CHECK(Maps::display_name(id) != id);
		for (const Building& building: Maps::get_def(id)->buildings) {
			CHECK((building.sign.empty() || L::has(building.sign)));
			CHECK((building.params.text.empty() || L::has(building.params.text)));
		}
	}
	CHECK(Maps::display_name("mine_12") == L::f("maps.display_name.1", 12) + " · " + L::t("loot.zones.earth"));
	CHECK(Maps::display_name("attic") == "attic");
	const std::vector<FarmBuilding> built = {{.id = "silo"}, {.id = "big_coop"}, {.id = "pagoda"}};
	CHECK(Maps::display_name("building_1", built) == buildings::name("big_coop"));
	CHECK(Maps::display_name("building_2", built) == L::t("maps.display_name.2"));
}

TEST_CASE("what stood where the house grows moves aside, with all that is in it") {
	MapState map;
	Placed chest{"chest"};
	chest.items = Slots(36);
	chest.items->at(3) = Stack{"parsnip", 7};
	Tree tapped;
	tapped.tap = Tap();
	map.objects = {{{31, 6}, chest}, {{20, 20}, Placed{"keg"}}, {{31, 7}, FruitTree{"apple"}}, {{31, 8}, tapped},
		{{31, 9}, Forage{"leek"}}, {{31, 10}, Grass()}, {{30, 10}, Tree()}, {{46, 9}, Placed{"crab_pot"}},
		{{21, 8}, Debris{DebrisKind::log, 2}}, {{22, 8}, Part{{21, 8}}}, {{21, 9}, Part{{21, 8}}},
		{{22, 9}, Part{{21, 8}}}};
	map.soil = {{{31, 10}, Soil()}, {{33, 6}, Soil()}};
	map.floor = {{{30, 10}, "wood_floor"}, {{30, 12}, "wood_floor"}};
	MapContext context;
	context.house = 1;
	const auto farm = Maps::get_def("farm", context);
	make_way(map, *farm, [](Tile tile) { return tile == Tile{32, 6}; });

	std::vector<size_t> kinds;
	for (const auto& [tile, object]: map.objects) {
		kinds.push_back(object.index());
		if (tile != Tile{46, 9}) CHECK(!Maps::base_solid(*farm, tile));
	}
	std::vector<size_t> order;
	for (const MapObject& object: {MapObject(Placed()), MapObject(Placed()), MapObject(FruitTree()), MapObject(Tree()),
			 MapObject(Forage()), MapObject(Placed())})
		order.push_back(object.index());
	CHECK(kinds == order);
	const auto& [tile, moved] = *map.objects.begin();
	CHECK(tile == Tile{32, 5});  // beside the soil and what is taken
	CHECK(std::get<Placed>(moved).items->at(3)->n == 7);
	CHECK(map.soil.size() == 1);
	CHECK(map.floor.size() == 1);
}
