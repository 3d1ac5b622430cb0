/*
 * Turns the saved state of the tiles into copies of models, with one Copies object for each model,
 * shared by all tiles. show_tile works out anew what one tile shows and marks the groups that it
 * touched; update then fills the marked groups again from the stored visuals. So refresh_tiles
 * alone changes nothing on screen until update runs, while rebuild calls it itself. The saved map
 * is held by reference and read afresh each time.
 */
#include "world/tiles/object_layer.h"

#include "base/ground.h"
#include "data/crops.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/land/foot_shade.h"
#include "world/tiles/field_pieces.h"
#include "world/tiles/tile_things.h"

ObjectLayer::ObjectLayer(
	const MapState& saved, const MapObjects* others, std::shared_ptr<const MapDef> def, std::optional<Season> outdoors)
	: Object("objects"),
	  map(saved),
	  passing(others),
	  plan(std::move(def)),
	  season(outdoors) {
	rebuild();
}

void ObjectLayer::rebuild() {
	// Marked before the visuals go: a group that gets no copies this time must still be emptied by
	// update.
	for (const auto& [model, group]: groups) changed.insert(group);
	visuals.clear();
	const auto show = [&](const auto& records) {
		for (const auto& record: records)
			if (!visuals.count(record.first)) show_tile(record.first);
	};
	show(map.objects);
	show(map.soil);
	show(map.floor);
	if (passing) show(*passing);
	update();
}

void ObjectLayer::refresh_tiles(const std::vector<Tile>& tiles) {
	// A set, because the squares overlap: two tiles side by side need 12 tiles done, not 18. The
	// corners count too, since soil looks at its diagonal neighbours.
	std::unordered_set<Tile> around;
	for (const Tile tile: tiles)
		for (int row = -1; row <= 1; ++row)
			for (int col = -1; col <= 1; ++col) around.insert(tile + Tile{col, row});
	for (const Tile tile: around) show_tile(tile);
}

void ObjectLayer::dress(Season now) {
	if (season == now) return;
	season = now;
	// The groups stay keyed by the model in leaf, so the way back from winter is simply the key
	// itself.
	for (const auto& [in_leaf, group]: groups)
		group->model = now == Season::winter ? ModelCache::bare(in_leaf) : in_leaf;
	// The things on a tile are chosen by season as well, so swapping the models isn't enough.
	rebuild();
}

static float sort_of_fertiliser(std::string_view id) {
	const Fertiliser& does = FERTILISERS[id];
	// The first effect that is above zero decides: quality goes before speed, and speed before
	// keeping wet.
	return does.quality > 0 ? 1.f : does.speed > 0 ? 2.f : does.stays_wet > 0 ? 3.f : 0.f;
}

Copies::Copy ObjectLayer::soil(Tile tile, const Soil& record) const {
	// Adds 1, 2, 4 and 8 for the sides in the order given: soil to the west and north makes 1 + 4
	// = 5. Fences count their sides in another order.
	const auto mask = [&](Tile a, Tile b, Tile c, Tile d) {
		const auto soil = [&](Tile side) { return int(map.soil.contains(tile + side)); };
		return float(soil(a) + 2 * soil(b) + 4 * soil(c) + 8 * soil(d));
	};
	return {
		placed({0, 0.01f, 0}), {record.wet ? 1 : 0, sort_of_fertiliser(record.fertiliser),
								   mask({-1, 0}, {1, 0}, {0, -1}, {0, 1}), mask({-1, -1}, {1, -1}, {-1, 1}, {1, 1})}};
}

// Light falls through grass and weeds, and twigs lie flat.
static bool keeps_light_off(const MapObject& object) {
	const Debris* debris = std::get_if<Debris>(&object);
	return !(debris && (debris->k == DebrisKind::weeds || debris->k == DebrisKind::twig)) &&
		   !std::holds_alternative<Grass>(object) && !std::holds_alternative<Ladder>(object);
}

void ObjectLayer::show_tile(Tile tile) {
	if (const auto before = visuals.find(tile); before != visuals.end()) {
		// The old groups are marked as well as the new, or what was removed from the tile would go
		// on being drawn.
		for (const Visual& visual: before->second) changed.insert(visual.group);
		visuals.erase(before);
	}
	const mat4 middle = placed(::middle(tile));
	std::vector<Visual> shown;
	const auto show = [&](const ModelRef& model, const MaterialRef& material, bool shadow, Copies::Copy copy) {
		// The first tile to show a model creates its group. The material and shadow given then
		// hold for all later copies, whatever they ask for.
		Copies*& group = groups[model];
		if (!group)
			group =
				&add<Copies>("things", season == Season::winter ? ModelCache::bare(model) : model, material, shadow);
		// Until here a place is relative to the middle of the tile.
		copy.at = middle * copy.at;
		shown.push_back({group, copy});
		changed.insert(group);
	};
	const auto show_thing = [&](const TileThing& thing) {
		show(thing.model, thing.sort == TileThing::tree ? KitMaterial::trees() : KitMaterial::shared(),
			thing.sort != TileThing::flat, {thing.at});
	};
	if (const std::string* floor = map.floor.find(tile)) show_thing(floor_of(*floor));
	if (const Soil* record = map.soil.find(tile)) {
		show(FieldPieces::soil(), FieldPieces::soil_material(), false, soil(tile, *record));
		if (record->crop) show_thing(crop_of(tile, *record->crop));
	}
	const MapObject* object = map.objects.find(tile);
	if (!object && passing) object = passing->find(tile);
	// Without a plan there is no wall; otherwise it is the tile to the north that counts.
	const bool wall = plan && Maps::tile(*plan, tile + Tile{0, -1}) == 'W';
	if (object)
		for (const TileThing& thing: things_of(tile, *object, map, wall, season)) {
			show_thing(thing);
			if (thing.sort != TileThing::solid || !keeps_light_off(*object)) continue;
			if (const auto shade = FootShade::around(*thing.model, thing.at))
				show(FootShade::plane(), FootShade::material(), false, *shade);
		}
	// Empty tiles get no entry, so update has only tiles with something on them to walk through.
	if (!shown.empty()) visuals.emplace(tile, std::move(shown));
}

void ObjectLayer::update() {
	if (changed.empty()) return;
	std::unordered_map<const Copies*, std::vector<Copies::Copy>> lists;
	// Makes an empty list for each marked group, so that one without copies is cleared rather than
	// left as it was.
	for (const Copies* group: changed) lists[group];
	for (const auto& [tile, shown]: visuals)
		for (const Visual& visual: shown)
			if (const auto list = lists.find(visual.group); list != lists.end()) list->second.push_back(visual.copy);
	// Goes through the groups because the marked pointers are const and can't be written through.
	for (const auto& [model, group]: groups)
		if (const auto list = lists.find(group); list != lists.end()) group->set(std::move(list->second));
	changed.clear();
}
