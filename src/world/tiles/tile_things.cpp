#include "world/tiles/tile_things.h"

#include "base/rng.h"
#include "data/crops.h"
#include "data/items.h"
#include "models/model_cache.h"
#include "models/plants/plants.h"
#include "models/prop_models.h"
#include "world/tiles/field_pieces.h"

#include <cmath>

using Things = std::vector<TileThing>;

// The same thing on the same tile always stands the same way.
static uint64_t chance_of(Tile tile, const char* more = "") { return text_hash(to_key(tile) + more); }
static float yaw_of(uint64_t chance) { return float(chance % 628) / 100; }
// Items are made to be seen from the front.
static float facing(Tile tile) { return 0.16f * (yaw_of(chance_of(tile)) - PI); }

static TileThing prop(const std::string& id, vec3 at = {}, float yaw = 0, float scale = 1, uint64_t form = 0) {
	return {ModelCache::prop(id, {.seed = int64_t(form)}), placed(at, yaw, scale),
		PropModels::info(id).tree > 0 ? TileThing::tree : TileThing::solid};
}

// Nobody has laid them out in rows: each lies toward the nearest of some loosely strewn points, and so many lie together.
struct Heap {
	vec2 way;  // from the middle of the tile
	uint64_t chance;
};
static Heap heap_near(Tile tile) {
	constexpr float APART = 2.5f;
	const vec2 here = vec2(tile.col, tile.row) + 0.5f;
	const Tile cell{int(std::floor(here.x / APART)), int(std::floor(here.y / APART))};
	Heap nearest{vec2(99), 0};
	for (int i = 0; i < 9; ++i) {
		const Tile other = cell + Tile{i % 3 - 1, i / 3 - 1};
		const uint64_t chance = chance_of(other, "heap");
		const vec2 off = vec2(chance % 100, chance / 100 % 100) / 100.f;
		const vec2 way = (vec2(other.col, other.row) + off) * APART - here;
		if (glm::length(way) < glm::length(nearest.way)) nearest = {way, chance};
	}
	return nearest;
}
static vec3 strewn(Tile tile) {
	constexpr float MOST = 0.13f, OWN = 0.5f;
	vec2 way = heap_near(tile).way;
	const float far = glm::length(way);
	if (far > MOST) way *= MOST / far;
	const uint64_t chance = chance_of(tile, "off");
	return vec3(way.x, 0, way.y) +
		   OWN * (vec3(float(chance % 100), 0, float(chance / 100 % 100)) / 100.f - vec3(0.5f, 0, 0.5f));
}

// Each patch is of one kind, tall in its middle, with a stranger here and there.
static Things weeds(Tile tile, bool winter) {
	const uint64_t chance = chance_of(tile), form = chance_of(tile, "form");
	const Heap heap = heap_near(tile);
	const uint64_t kind = (form % 5 == 0 ? form / 5 : heap.chance / 10000) % 4;
	const float size = 1.5f - 0.25f * std::min(glm::length(heap.way), 1.6f) - 0.3f * float(chance % 100) / 100;
	return {prop(winter ? fmt::format("weeds_dry_{}", kind % 2) : fmt::format("weeds_{}", kind), strewn(tile),
		yaw_of(chance), size)};
}

static Things stones(Tile tile) {
	const uint64_t chance = chance_of(tile), form = chance_of(tile, "form");
	const float yaw = yaw_of(chance), size = 0.62f + 0.75f * std::pow(float(form % 100) / 100, 2.f);
	const vec3 at = strewn(tile) - vec3(0, float(form / 100 % 3) * 0.055f * size, 0);  // some have sunk in
	Things all = {prop("debris_stone", at, yaw, size, form / 7 % 3)};
	if (form / 300 % 5 < 2)  // and beside some lies a small one
		all.push_back(prop("debris_stone", at + vec3(std::sin(yaw), -0.1f, std::cos(yaw)) * 0.52f * size, yaw + 2,
			0.5f * size, (form / 7 + 1) % 3));
	return all;
}

static Things look_of(Tile tile, const Debris& debris, std::optional<Season> outdoors) {
	constexpr vec3 corner(0.5f, 0, 0.5f);  // the middle of two by two tiles
	const uint64_t chance = chance_of(tile);
	const float size = 0.7f + float(chance % 60) / 100;
	switch (debris.k) {
	case DebrisKind::stone: return stones(tile);
	case DebrisKind::twig: {
		// One storm has brought down all that lie together, and the same way round.
		const float yaw = yaw_of(heap_near(tile).chance / 10000) + 0.3f * (yaw_of(chance) - PI);
		Things all = {prop("debris_twig", strewn(tile), yaw, size)};
		if (chance % 7 < 2) all.push_back(prop("debris_twig", 0.5f * strewn(tile), yaw + 0.4f, 0.7f * size));
		return all;
	}
	case DebrisKind::weeds: return weeds(tile, outdoors == Season::winter);
	case DebrisKind::boulder:
		return {
			prop("boulder", corner, 0.5f * (yaw_of(chance) - PI), 0.9f + float(chance % 20) / 100, chance / 700 % 3)};
	case DebrisKind::stump:
		return {prop("big_stump", corner, 0.4f * (yaw_of(chance) - PI))};  // its cut leans to the front
	case DebrisKind::log:
		return {prop("big_log", corner, 0.24f + float(chance % 36) / 100)};  // one sees where it was cut
	}
	return {};
}

// How a trunk leans and how thick it is; around it is the same.
static mat4 lean_of_tree(Tile tile) {
	const uint64_t form = chance_of(tile, "form");
	const auto part = [&](uint64_t by) { return float(form / by % 100) / 100 - 0.5f; };
	const float wide = 1 + 0.2f * part(1);
	mat4 lean(1);
	lean[1] = vec4(0.17f * part(100), 1 + 0.32f * part(10000), 0.1f * part(1000000), 0);
	return lean * glm::scale(mat4(1), vec3(wide, 1, wide));
}

mat4 stance_of_tree(Tile tile) { return lean_of_tree(tile) * placed({}, 0.3f * yaw_of(chance_of(tile)), 1); }

static Things look_of(Tile tile, const Tree& tree, const MapState&) {
	if (tree.stage < 0) return {prop("stump_" + tree.k, {}, 0.3f * yaw_of(chance_of(tile)))};
	Things things = {prop(fmt::format("tree_{}_{}", tree.k, std::min(tree.stage, Tree::GROWN)))};
	things[0].at = stance_of_tree(tile);
	if (!tree.tap || tree.stage < Tree::GROWN) return things;
	things.push_back(prop("tapper_on_tree"));
	things.back().at = lean_of_tree(tile);
	return things;
}

static Things look_of(const FruitTree& tree, std::optional<Season> outdoors) {
	const int64_t stage = std::clamp<int64_t>(tree.age, 0, 28) * 4 / 28;
	const bool blossoms = stage == 4 && outdoors == FRUIT_TREES[tree.k].season;
	Things things = {{ModelCache::prop(fmt::format("fruit_tree_{}_{}", tree.k, stage), {.blossom = blossoms}), mat4(1),
		TileThing::tree}};
	for (int64_t i = 0; stage == 4 && i < std::min<int64_t>(tree.fruit, 3); ++i)
		things.push_back(prop("fruit_cluster_" + tree.k, {}, 2.1f * float(i)));
	return things;
}

static Things look_of(Tile tile, const Rock& rock, const MapState&) {
	return {{ModelCache::prop(rock.k, rock.params), placed({}, yaw_of(chance_of(tile)))}};
}

static Things look_of(Tile tile, const Forage& find, std::optional<Season> outdoors) {
	const bool in_snow = outdoors == Season::winter;
	if (const Model::Recipe grows = PropModels::wild_plant(find.id, in_snow))
		return {
			{ModelCache::get((in_snow ? "snowed:" : "wild:") + find.id, grows), placed({}, yaw_of(chance_of(tile)))}};
	return {{ModelCache::item(find.id), placed({}, facing(tile), 0.8f)}};
}

static Things look_of(Tile tile, const DigSpot&, const MapState&) {
	return {{ModelCache::prop("artifact_spot"), placed({}, yaw_of(chance_of(tile))), TileThing::flat}};
}

static Things look_of(Tile tile, const Dropped& dropped, const MapState&) {
	const float size = ITEMS[dropped.s.id].cat == Category::special ? 1.2f : 0.6f;  // somebody looks for those
	return {{ModelCache::item(dropped.s.id), placed({0, 0.05f, 0}, facing(tile), size)}};
}

static Things look_of(Tile tile, const Grass& grass, const MapState&) {
	Things things;
	for (int i = 0; i < std::clamp<int64_t>(grass.n, 1, 4); ++i) {
		const float yaw = 1.57f * float(i) + yaw_of(chance_of(tile));
		things.push_back(
			prop("grass_tuft", {0.22f * std::sin(yaw), 0, 0.22f * std::cos(yaw)}, yaw, 0.9f + 0.1f * float(i)));
	}
	return things;
}

static Things look_of(Tile, const GiantCrop& giant, const MapState&) {
	return {{ModelCache::giant_crop(giant.crop), placed({1, 0, 1})}};
}

static bool is_fence(const Placed& thing) { return ITEMS[thing.id].fence; }

static vec3 rests(const Item& item, const Model& model, bool wall_behind) {
	if (item.place == Place::rug) return {0, 0.03f, 0};  // above paths and floors
	if (item.on == "water") return {0, -0.35f, 0};       // its float stays above
	const bool hangs = item.place == Place::wall ? !wall_behind : item.on == "tree";
	if (!hangs) return {};
	const Box box = model.bounds();  // nothing holds it: it stands on the ground
	return {0, -box.low.y, -box.centre().z};
}

static Things look_of(Tile tile, const Placed& thing, const MapState& map, bool wall_behind) {
	Things things;
	if (is_fence(thing)) {
		things.push_back({FieldPieces::fence(thing.id, fence_mask(tile, map.objects), thing.open)});
	} else {
		const ModelRef model = ModelCache::placed(thing.id);
		things.push_back({model, placed(rests(ITEMS[thing.id], *model, wall_behind))});
	}
	if (!thing.ready) return things;
	things.push_back({ModelCache::machine_overlay("ready"), placed({0, 1.45f, 0})});
	if (thing.out) things.push_back({ModelCache::item(thing.out->id), placed({0, 1.36f, 0.05f}, 0, 0.42f)});
	return things;
}

static Things look_of(Tile, const Ladder&, const MapState&) { return {prop("mine_ladder_down")}; }

// Drawn with the thing that they belong to, or by nobody.
static Things look_of(Tile, const Part&, const MapState&) { return {}; }
static Things look_of(Tile, const UnknownKind&, const MapState&) { return {}; }

Things things_of(
	Tile tile, const MapObject& object, const MapState& map, bool wall_behind, std::optional<Season> outdoors) {
	return std::visit(
		[&](const auto& one) {
			if constexpr (requires { look_of(tile, one, map, wall_behind); })
				return look_of(tile, one, map, wall_behind);
			else if constexpr (requires { look_of(one, outdoors); }) return look_of(one, outdoors);
			else if constexpr (requires { look_of(tile, one, outdoors); }) return look_of(tile, one, outdoors);
			else return look_of(tile, one, map);
		},
		object);
}

TileThing floor_of(const std::string& item_id) {
	return {FieldPieces::floor(item_id), placed({0, 0.012f, 0}), TileThing::flat};
}

TileThing crop_of(Tile tile, const Crop& crop) {
	const auto off = [&](const char* axis) { return float(chance_of(tile, axis) % 100) / 1000 - 0.05f; };
	float yaw = yaw_of(chance_of(tile));
	if (const CropKind& kind = CROPS[crop.id]; kind.trellis) yaw = 0;  // they make a fence together
	else if (kind.flower) yaw = 0.2f * (yaw - PI);                     // they all look to the sun
	mat4 at = placed({off("x"), 0.085f, off("z")}, yaw);
	if (CROPS[crop.id].look.style == CropStyle::stalk)  // as tall as a person: there one sees that no two are alike
		at *= glm::scale(mat4(1), vec3(1, 1 + 3.2f * off("tall"), 1));
	else if (!CROPS[crop.id].trellis) at *= glm::scale(mat4(1), vec3(1 + 2 * off("size")));
	return {crop.dead ? ModelCache::dead_crop() : ModelCache::crop(crop.id, crop_stage(crop)), at};
}

int crop_stage(const Crop& crop) {
	if (crop.grown >= crop.need) return 4;
	if (crop.harvested) return 3;
	if (crop.grown <= 0) return 0;
	return 1 + std::min(int(3 * double(crop.grown) / double(crop.need)), 2);
}

int fence_mask(Tile tile, const MapObjects& all) {
	constexpr Tile sides[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
	int mask = 0;
	for (int i = 0; i < 4; ++i) {
		const MapObject* beside = all.find(tile + sides[i]);
		const Placed* thing = beside ? std::get_if<Placed>(beside) : nullptr;
		if (thing && is_fence(*thing)) mask |= 1 << i;
	}
	return mask;
}
